/*
 * Ties a component to its world object and scene object, switches it on and off, and paces its
 * updates. Init sets the links before it enables, so OnEnabled can already use them.
 * StartComponent turns a count of frames into seconds, which DelayedUpdate then counts down.
 * Lookups of other components go through the linked world object, so that link must be set first.
 */
#include "world/world_game_object_component.h"

#include "engine/physics/body.h"
#include "foundation/unique_id.h"
#include "game/main_game.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

WorldGameObjectComponentBase::WorldGameObjectComponentBase() : _unique_id(UniqueID::GetUniqueID()) {}

void WorldGameObjectComponentBase::Init(Ref<WorldGameObject> wobj) {
    // Once both links are set, a repeated Init changes nothing, and so does not switch a disabled
    // component back on.
    if (_wgo && _go) return;
    if (wobj) ForceSetGameObjectLinks(wobj, nullptr);
    set_enabled(true);
}

void WorldGameObjectComponentBase::set_enabled(bool value) {
    if (value == _enabled) return;
    // Stored before the hook runs, so enabled() already gives the new value inside it.
    _enabled = value;
    value ? OnEnabled() : OnDisabled();
}

ComponentsManager& WorldGameObjectComponentBase::components() const { return _wgo->components(); }

void WorldGameObjectComponentBase::ForceSetGameObjectLinks(Ref<WorldGameObject> wgo,
                                                           Ref<engine::SceneObject> go) {
    _wgo = wgo;
    // A given scene object wins; two nulls clear both links.
    _go = go || !wgo ? go : &wgo->object();
}

void WorldGameObjectComponent::StartComponent() {
    // At sixty frames a second, 30 gives 0.5 seconds.
    _update_delay = _update_every_frame < 2 ? 0 : static_cast<float>(_update_every_frame) / 60;
    started = true;
}

int WorldGameObjectComponent::CompareTo(const WorldGameObjectComponent& other) const {
    const int own = GetExecutionOrder(), others = other.GetExecutionOrder();
    return (own > others) - (own < others);
}

engine::Body* WorldGameObjectComponent::body() const {
    // A body that was not found is looked up again at the next call.
    if (!_body && go()) _body = go()->GetComponent<engine::Body>();
    return _body.get();
}

Ref<WorldGameObject> WorldGameObjectComponent::FindObjectForInteraction() const {
    return components().interaction().nearest();
}

void WorldGameObjectComponent::RedrawCurrentInteractiveHint() const {
    if (!MainGame::game_started) return;
    LogInfo("RedrawCurrentInteractiveHint");
    if (const Ref<WorldGameObject> nearest = FindObjectForInteraction()) nearest->RedrawBubble();
}

bool WorldGameObjectComponent::DelayedUpdate(float delta_time) {
    if (_update_every_frame <= 1) return false;
    _left_update_delay -= delta_time;
    if (_left_update_delay > 0) return true;
    // The overshoot is dropped: with a delay of 0.5 and steps of 0.2, the third step runs, after
    // 0.6 seconds.
    _left_update_delay = _update_delay;
    return false;
}
