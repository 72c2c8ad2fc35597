// What is declared and not built yet.
// clang-format off
#include "data/drop_res_game_object.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The parameters keep their names although the body uses none of them, which is why the
// unused-parameter warning is switched off above. If control comes back from PENDING, the empty
// braces give an empty Ref, so a caller has to test the result before using it.
auto DropResGameObject::Drop(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent, Direction direction , float force_factor , int selected_curve , bool check_walls , bool force_stacked_drop ) -> Ref<DropResGameObject> { PENDING("DropResGameObject::Drop"); return {}; }
// Passes the same text to PENDING as the overload for a single item, so the text alone does not
// tell the two apart.
auto DropResGameObject::Drop(glm::vec3 pos, const std::vector<ItemPtr>& res, Ref<engine::SceneObject> tf, Direction direction ) -> void { PENDING("DropResGameObject::Drop"); }
// Ends in an empty Ref like the single-item Drop, whatever the destination.
auto DropResGameObject::DropAndFly(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent, glm::vec2 dest_global_pos, bool fly_without_collider ) -> Ref<DropResGameObject> { PENDING("DropResGameObject::DropAndFly"); return {}; }
auto DropResGameObject::Restore(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent) -> Ref<DropResGameObject> { PENDING("DropResGameObject::Restore"); return {}; }
// Empty braces make false for a bool, so the answer is "no overlap" for each point, direction and
// radius.
auto DropResGameObject::IsOverlapingSomething(glm::vec3 pos, glm::vec3 dir, float radius) -> bool { PENDING("DropResGameObject::IsOverlapingSomething"); return {}; }
// Empty braces make a vector of zeros, so the place given is the origin and not where the object
// stands.
auto DropResGameObject::pos() const -> glm::vec3 { PENDING("DropResGameObject::pos"); return {}; }
// The Ref is empty here, so it must not be dereferenced without a test.
auto DropResGameObject::col() const -> Ref<engine::CircleCollider> { PENDING("DropResGameObject::col"); return {}; }
// Gives 0, the value that empty braces make for a float.
auto DropResGameObject::bounce_curve_factor() const -> float { PENDING("DropResGameObject::bounce_curve_factor"); return {}; }
// A reference has to refer to a real object, so empty braces cannot serve as they do for the other
// results. The throw ends the function instead, and a caller can catch it as std::logic_error or
// std::exception.
auto DropResGameObject::kick_component() -> KickComponent& { PENDING("DropResGameObject::kick_component"); throw std::logic_error("not built yet"); }
auto DropResGameObject::UpdateMe() -> void { PENDING("DropResGameObject::UpdateMe"); }
auto DropResGameObject::FixedUpdateMe(float delta_time) -> void { PENDING("DropResGameObject::FixedUpdateMe"); }
auto DropResGameObject::SetFlyDestination(glm::vec2 dest_global_pos, bool fly_without_collider ) -> void { PENDING("DropResGameObject::SetFlyDestination"); }
auto DropResGameObject::MakeObjectMove(glm::vec2 dir) -> void { PENDING("DropResGameObject::MakeObjectMove"); }
auto DropResGameObject::OnKickedDropStoped() -> void { PENDING("DropResGameObject::OnKickedDropStoped"); }
auto DropResGameObject::RedrawStackCounter() -> void { PENDING("DropResGameObject::RedrawStackCounter"); }
auto DropResGameObject::ProcessDropCollectorRangeCheck(Ref<WorldGameObject> collector_wgo, glm::vec3 char_global_pos) -> void { PENDING("DropResGameObject::ProcessDropCollectorRangeCheck"); }
auto DropResGameObject::UnsuccessfullPickup(Ref<WorldGameObject> obj) -> void { PENDING("DropResGameObject::UnsuccessfullPickup"); }
auto DropResGameObject::CollectDrop(Ref<WorldGameObject> player) -> void { PENDING("DropResGameObject::CollectDrop"); }
// Answers false for each inventory owner, without looking at the item or at the room there is.
auto DropResGameObject::CanPickupWithInteraction(Ref<BaseCharacterComponent> inventory_owner) const -> bool { PENDING("DropResGameObject::CanPickupWithInteraction"); return {}; }
// False means that nothing was picked up, and that holds: neither the drop nor the inventory is
// touched here.
auto DropResGameObject::TryPickupWithInteraction(Ref<BaseCharacterComponent> inventory_owner) -> bool { PENDING("DropResGameObject::TryPickupWithInteraction"); return {}; }
auto DropResGameObject::SetInteractionHilight(bool interaction) -> void { PENDING("DropResGameObject::SetInteractionHilight"); }
auto DropResGameObject::RemoveFromWorld() -> void { PENDING("DropResGameObject::RemoveFromWorld"); }
auto DropResGameObject::DestroyLinkedHint() -> void { PENDING("DropResGameObject::DestroyLinkedHint"); }
auto DropResGameObject::OnDestroy() -> void { PENDING("DropResGameObject::OnDestroy"); }
// Throw is a type nested in the class. It can stand unqualified here because the parameter list
// comes after the qualified method name, from where on names are looked up in the class.
auto DropResGameObject::DropAll(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent, const Throw& how) -> Ref<DropResGameObject> { PENDING("DropResGameObject::DropAll"); return {}; }
auto DropResGameObject::DoDrop(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent, const Throw& how) -> Ref<DropResGameObject> { PENDING("DropResGameObject::DoDrop"); return {}; }
// Takes the curve and the bounce flag singly, where DoDrop takes a whole Throw; the result is an
// empty Ref all the same.
auto DropResGameObject::Make(glm::vec3 pos, const ItemPtr& item, Ref<engine::SceneObject> parent, int selected_curve, bool do_bounce) -> Ref<DropResGameObject> { PENDING("DropResGameObject::Make"); return {}; }
auto DropResGameObject::ShowPicture() -> void { PENDING("DropResGameObject::ShowPicture"); }
auto DropResGameObject::BeginLanding(int selected_curve, bool do_bounce) -> void { PENDING("DropResGameObject::BeginLanding"); }
auto DropResGameObject::LandTowards(const Throw& how) -> void { PENDING("DropResGameObject::LandTowards"); }
auto DropResGameObject::LandAnywhere(bool check_walls) -> void { PENDING("DropResGameObject::LandAnywhere"); }
auto DropResGameObject::Slide(glm::vec2 direction, float force) -> void { PENDING("DropResGameObject::Slide"); }
// Gives the zero vector each time, so there is nothing random in the result.
auto DropResGameObject::RandPos() const -> glm::vec3 { PENDING("DropResGameObject::RandPos"); return {}; }
// False puts each item among those that are not big, whatever its definition says.
auto DropResGameObject::is_big() const -> bool { PENDING("DropResGameObject::is_big"); return {}; }
auto DropResGameObject::PlayBounce() -> void { PENDING("DropResGameObject::PlayBounce"); }
auto DropResGameObject::StopBounce() -> void { PENDING("DropResGameObject::StopBounce"); }
auto DropResGameObject::DoTryMerging() -> void { PENDING("DropResGameObject::DoTryMerging"); }
auto DropResGameObject::TakeUnitsFrom(DropResGameObject& other) -> void { PENDING("DropResGameObject::TakeUnitsFrom"); }
auto DropResGameObject::PerformDropMovementLogics() -> void { PENDING("DropResGameObject::PerformDropMovementLogics"); }
auto DropResGameObject::SetDropCollectingState(bool for_collect) -> void { PENDING("DropResGameObject::SetDropCollectingState"); }
auto DropResGameObject::ChangeKickableState(bool now_kickable) -> void { PENDING("DropResGameObject::ChangeKickableState"); }
