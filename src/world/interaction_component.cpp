#include "world/interaction_component.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>

#include "characters/base_character_component.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/animation/widget_tween.h"
#include "engine/core/time.h"
#include "engine/gui/widget.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/physics.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/interaction_bubble.h"
#include "input/vorn_input.h"
#include "platform/stats.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

// How much a cell of distance counts against a turn of the head, in radians.
constexpr float COST_OF_A_CELL = 0.5f;
constexpr float WALKING_STEP = 0.01f;

std::vector<engine::Collider*> Touched(const engine::Collider& box, std::uint32_t layers) {
    return engine::Physics::Find(engine::Shape::Box(box.shape().bounds()), layers);
}

// The things in reach that can be used. As soon as one is met by a trigger, only those count.
std::vector<Ref<WorldGameObject>> ThingsTouchedBy(const engine::Collider& box, const WorldGameObject* self) {
    std::vector<Ref<WorldGameObject>> found;
    bool by_trigger = false;
    for (const engine::Collider* collider : Touched(box, VornConsts::OBJ_MASK)) {
        if ((by_trigger && !collider->trigger()) || collider->object().GetComponent<SkipInteraction>())
            continue;
        auto* thing = collider->object().GetComponentInParent<WorldGameObject>();
        if (!thing || thing == self || thing->is_removed || !thing->obj_def ||
            thing->obj_def->IsNotInteractive(thing))
            continue;
        if (collider->trigger() && !std::exchange(by_trigger, true)) found.clear();
        found.emplace_back(thing);
    }
    return found;
}

}  // namespace

TYPE(SkipInteraction, engine::Component);

void InteractionComponent::UpdateEnableState(ObjectDefinition::ObjType) { set_enabled(wgo()->is_player()); }

void InteractionComponent::StartComponent() {
    WorldGameObjectComponent::StartComponent();
    const auto boxes = go()->GetComponentsInChildren<engine::BoxCollider>(engine::Among::Shown);
    const auto reach = std::ranges::find(boxes, VornConsts::INTERACTION_LAYER,
                                         [](auto* box) { return box->object().layer(); });
    _collider = reach == boxes.end() ? nullptr : *reach;
    if (_nearest) _nearest->UnprepareForInteraction();
    _nearest = nullptr;
    _collisions.clear();
}

void InteractionComponent::set_nearest(Ref<WorldGameObject> value) { _nearest = value; }

Def<ObjectDefinition> InteractionComponent::nearest_definition() const {
    return _nearest ? _nearest->obj_def : nullptr;
}

bool InteractionComponent::nearest_has_action() const {
    return nearest_definition() && !_nearest->obj_def->tool_actions.no_actions();
}

bool InteractionComponent::nearest_has_interaction() const {
    return nearest_definition() &&
           _nearest->obj_def->interaction_type != ObjectDefinition::InteractionType::None;
}

// ---- What is in reach ----

void InteractionComponent::UpdateComponent(float) {
    if (!_collider) return;
    _collider->object().SetAngle(static_cast<float>(components().character().anim_direction()) * 90);
    FindNearestInteractionObj();
    FindNearestDrop();
    DropsList::me()->SetHighlighted(nearest_drop);
    if (!_collisions.empty()) return UpdateInteractionNearest();
    if (_nearest) _nearest->UnprepareForInteraction();
    _nearest = nullptr;
}

void InteractionComponent::FindNearestInteractionObj() {
    const std::vector<Ref<WorldGameObject>> found = ThingsTouchedBy(*_collider, wgo().get());
    std::vector<Ref<WorldGameObject>> left;
    std::erase_if(_collisions, [&](const Ref<WorldGameObject>& known) {
        if (known && std::ranges::count(found, known)) return false;
        left.push_back(known);
        return true;
    });
    for (const Ref<WorldGameObject>& thing : left) {
        if (thing) thing->UnprepareForInteraction();
    }
    for (const Ref<WorldGameObject>& thing : found) {
        if (!std::ranges::count(_collisions, thing)) _collisions.push_back(thing);
    }
}

void InteractionComponent::FindNearestDrop() {
    nearest_drop = nullptr;
    for (const engine::Collider* collider : Touched(*_collider, VornConsts::DROPS_MASK)) {
        auto* drop = collider->object().GetComponent<DropResGameObject>();
        if (!drop || !drop->res || drop->res->is_tech_point()) continue;
        if (!drop->res->definition() || drop->res->definition()->is_small()) continue;
        if (!nearest_drop || drop->dist_sqr_to_player <= nearest_drop->dist_sqr_to_player)
            nearest_drop = drop;
    }
}

Ref<WorldGameObject> InteractionComponent::FindCurrentInteractionNearest() const {
    const float facing = VecTools::Atan2(VecTools::ToVec(components().character().anim_direction()));
    return *std::ranges::min_element(_collisions, {}, [&](const Ref<WorldGameObject>& thing) {
        const glm::vec2 way = wgo()->DirTo(glm::vec2(thing->object().position()));
        const float turn = std::remainder(VecTools::Atan2(way) - facing, 2 * std::numbers::pi_v<float>);
        return std::abs(turn) + COST_OF_A_CELL * glm::length(way);
    });
}

void InteractionComponent::UpdateInteractionNearest() {
    const Ref<WorldGameObject> chosen = FindCurrentInteractionNearest();
    if (chosen == _nearest) return;
    _nearest = chosen;
    for (const Ref<WorldGameObject>& other : _collisions) {
        if (other != chosen) other->UnprepareForInteraction();
    }
    BaseCharacterComponent& character = components().character();
    character.wgo_hilighted_for_work = nullptr;
    // Nothing offers itself to somebody who only passes by.
    if (character.average_step() > WALKING_STEP && VornInput::GetDirection() != glm::vec2(0)) {
        _nearest = nullptr;
    } else {
        chosen->PrepareForInteraction(&character);
    }
}

// ---- Using it ----

bool InteractionComponent::Interact(bool interaction_start) {
    if (_interaction_start_time <= 0) _interaction_start_time = engine::Time::now();
    const Ref<WorldGameObject> target = _target_obj = _nearest;
    if (!target) return false;
    LogInfo("Interact on = ", go()->name(), ", found target = ", target->object().name());
    const std::string id = target->obj_id;
    MainGame::me->save->quests->CheckKeyQuests("interact_" + id);
    Stats::DesignEvent("Interact:" + id);
    if (!target->is_removed) {
        target->Interact(wgo(), interaction_start,
                         static_cast<float>(engine::Time::now() - _interaction_start_time));
    }
    return true;
}

void InteractionComponent::UpdateNearestHint() {
    const Ref<WorldGameObject> thing = _nearest;
    if (!thing || thing->is_removed || !wgo()->is_player() || !MainGame::game_started) return;
    thing->UnprepareForInteraction();
    thing->PrepareForInteraction(&components().character());
    const Ref<InteractionBubbleGUI> bubble = InteractionBubbleGUI::GetBubble(thing->unique_id);
    if (!bubble) return;
    if (auto* fade = bubble->object().GetComponent<engine::TweenAlpha>()) engine::DestroyNow(*fade);
    if (auto* widget = bubble->object().GetComponent<engine::Widget>()) widget->SetAlpha(1);
}

ItemPtr InteractionComponent::GetWorkToolTypeForObj(Ref<WorldGameObject> wobj) const {
    if (!wobj || !wobj->obj_def || !MainGame::me->save->IsWorkAvailible(*wobj->obj_def)) return nullptr;
    for (const ItemType type : wobj->obj_def->tool_actions.action_tools) {
        if (ItemPtr tool = wgo()->GetEquippedTool(type)) return tool;
    }
    return nullptr;
}

ItemPtr InteractionComponent::GetWorkToolTypeForNearest() const { return GetWorkToolTypeForObj(_nearest); }

bool InteractionComponent::CanWorkWith(Ref<WorldGameObject> wobj) const {
    return static_cast<bool>(GetWorkToolTypeForObj(wobj));
}
