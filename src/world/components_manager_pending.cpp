// What is declared and not built yet.
// clang-format off
#include "world/components_manager.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "map/auras.h"
#include "map/auras.h"
#include "characters/base_character_component.h"
#include "world/animator_sync.h"
#include "world/world_game_object.h"
#include "world/world_game_object_component.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Goes with the FIELDS line in the class body of CustomInteractionHint. ComponentsManager derives
// from nothing and has no such line, so it is not handled as a scene component.
TYPE(CustomInteractionHint);
// Leaves the nine parts as they are: none is linked or enabled by this call, so a caller can't
// count on them afterwards.
auto ComponentsManager::Link() -> void { PENDING("ComponentsManager::Link"); }
// A reference has to be bound to a living object and there is none to give, so the body ends in a
// throw and not in a return. The getters below that give references do the same; a caller who
// wants to go on has to catch std::logic_error.
auto ComponentsManager::character() const -> BaseCharacterComponent& { PENDING("ComponentsManager::character"); throw std::logic_error("not built yet"); }
auto ComponentsManager::hp() const -> HPActionComponent& { PENDING("ComponentsManager::hp"); throw std::logic_error("not built yet"); }
auto ComponentsManager::combat() const -> CombatComponent& { PENDING("ComponentsManager::combat"); throw std::logic_error("not built yet"); }
auto ComponentsManager::kick() const -> KickComponent& { PENDING("ComponentsManager::kick"); throw std::logic_error("not built yet"); }
auto ComponentsManager::animated_behaviour() const -> AnimatedBehaviour& { PENDING("ComponentsManager::animated_behaviour"); throw std::logic_error("not built yet"); }
auto ComponentsManager::timer() const -> TimerComponent& { PENDING("ComponentsManager::timer"); throw std::logic_error("not built yet"); }
auto ComponentsManager::interaction() const -> InteractionComponent& { PENDING("ComponentsManager::interaction"); throw std::logic_error("not built yet"); }
// DockPoint::craft() takes the address of what this gives, so an exception from here passes
// through it to whoever asked the dock point.
auto ComponentsManager::craft() const -> CraftComponent& { PENDING("ComponentsManager::craft"); throw std::logic_error("not built yet"); }
auto ComponentsManager::tool() const -> ToolComponent& { PENDING("ComponentsManager::tool"); throw std::logic_error("not built yet"); }
// Unlike a reference, a Shared has an empty state, so this can return one where the getters above
// have to throw. The caller has to test it before use.
auto ComponentsManager::aura_receiver() const -> Shared<AuraReceiver> { PENDING("ComponentsManager::aura_receiver"); return {}; }
auto ComponentsManager::aura_emitter() const -> Shared<AuraEmitter> { PENDING("ComponentsManager::aura_emitter"); return {}; }
// Not const, unlike the getters above, yet it too gives a reference and so ends in a throw.
auto ComponentsManager::animator() -> CustomNetworkAnimatorSync& { PENDING("ComponentsManager::animator"); throw std::logic_error("not built yet"); }
auto ComponentsManager::PreStartComponents() -> void { PENDING("ComponentsManager::PreStartComponents"); }
auto ComponentsManager::StartComponents() -> void { PENDING("ComponentsManager::StartComponents"); }
auto ComponentsManager::InitAllComponents() -> void { PENDING("ComponentsManager::InitAllComponents"); }
auto ComponentsManager::UpdateComponentsSet() -> void { PENDING("ComponentsManager::UpdateComponentsSet"); }
auto ComponentsManager::RefreshComponentsEnableState() -> void { PENDING("ComponentsManager::RefreshComponentsEnableState"); }
auto ComponentsManager::FixedUpdate(float physic_delta_time) -> void { PENDING("ComponentsManager::FixedUpdate"); }
auto ComponentsManager::Update(float delta_time) -> void { PENDING("ComponentsManager::Update"); }
auto ComponentsManager::LateUpdate() -> void { PENDING("ComponentsManager::LateUpdate"); }
// For a bool the empty braces mean false: the caller is told that no action was done, whatever
// object and time it passed.
auto ComponentsManager::DoAction(Ref<WorldGameObject> other_obj, float delta_time) -> bool { PENDING("ComponentsManager::DoAction"); return {}; }
auto ComponentsManager::Interact(Ref<WorldGameObject> other_obj, bool interaction_start, float delta_time) -> void { PENDING("ComponentsManager::Interact"); }
auto ComponentsManager::PrepareForInteraction(Ref<BaseCharacterComponent> for_whom) -> void { PENDING("ComponentsManager::PrepareForInteraction"); }
auto ComponentsManager::UnprepareForInteraction() -> void { PENDING("ComponentsManager::UnprepareForInteraction"); }
// The optional has three states: true, false and no value, and the last is not the same as false.
// Here none of them has an effect, and neither of the two bubble flags is changed.
auto ComponentsManager::RefreshBubblesData(std::optional<bool> show_interaction_buttons) -> void { PENDING("ComponentsManager::RefreshBubblesData"); }
// Static, so it can be called without a manager. The result is an empty string, without even the
// text that was passed in.
auto ComponentsManager::KeyPrompt(GameKey key, const std::string& text) -> std::string { PENDING("ComponentsManager::KeyPrompt"); return {}; }
// Gives false for every object, with or without a definition.
auto ComponentsManager::HasDefinition() const -> bool { PENDING("ComponentsManager::HasDefinition"); return {}; }
auto ComponentsManager::CheckCharacterStuff(bool is_character) -> void { PENDING("ComponentsManager::CheckCharacterStuff"); }
// The empty string is the same for all objects; a CustomInteractionHint beside the object is not
// looked at.
auto ComponentsManager::InteractionHint() const -> std::string { PENDING("ComponentsManager::InteractionHint"); return {}; }
