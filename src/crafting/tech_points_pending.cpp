// What is declared and not built yet.
// clang-format off
#include "crafting/tech_points.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The Ref that follows PENDING is empty, so a caller gets no orb from it and has to test the
// result before using it.
auto TechPointDrop::Spawn(const Ref<TechPointDrop>& prefab, TechPointType type) -> Ref<TechPointDrop> { PENDING("TechPointDrop::Spawn"); return {}; }
// A reference has to refer to a real list, and this body has none to give, so it ends in
// std::logic_error. A loop over all() therefore gets an exception here and not an empty list.
auto TechPointDrop::all() -> const std::vector<Ref<TechPointDrop>>& { PENDING("TechPointDrop::all"); throw std::logic_error("not built yet"); }
auto TechPointDrop::DestroyAll() -> void { PENDING("TechPointDrop::DestroyAll"); }
auto TechPointDrop::Init(std::string type) -> void { PENDING("TechPointDrop::Init"); }
auto TechPointDrop::Collect() -> void { PENDING("TechPointDrop::Collect"); }
auto TechPointDrop::DestroyMe() -> void { PENDING("TechPointDrop::DestroyMe"); }
auto TechPointDrop::Update() -> void { PENDING("TechPointDrop::Update"); }
auto TechPointDropOnAnimDisappeared::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) -> void { PENDING("TechPointDropOnAnimDisappeared::OnStateExit"); }
auto TechPointsSpawner::Spawn(int r, int g, int b) -> void { PENDING("TechPointsSpawner::Spawn"); }
auto TechPointsSpawner::SpawnTechPoint(TechPointType type) -> void { PENDING("TechPointsSpawner::SpawnTechPoint"); }
auto TechPointsSpawner::OnDoneSpawning() -> void { PENDING("TechPointsSpawner::OnDoneSpawning"); }
auto TechPointsSpawner::Update() -> void { PENDING("TechPointsSpawner::Update"); }
auto TechPointsDrop::Drop(glm::vec3 pos, const ItemPtr& item) -> void { PENDING("TechPointsDrop::Drop"); }
auto TechPointsDrop::Drop(glm::vec3 pos, int r, int g, int b) -> void { PENDING("TechPointsDrop::Drop"); }
// The two overloads above return nothing, while this one returns a Ref, here an empty one. The
// body doesn't invoke the callback itself, so work that waits for the arrival can't rely on it.
// Its default of nullptr stands in the header alone, because C++ takes a default argument only
// once in a scope.
auto TechPointsDrop::Drop(glm::vec3 pos, const std::string& tech_branch_letter, Callback<> on_reached_destinaion ) -> Ref<TechPointsDrop> { PENDING("TechPointsDrop::Drop"); return {}; }
auto TechPointsDrop::DestroyAllTechspointsBeforeGameExit() -> void { PENDING("TechPointsDrop::DestroyAllTechspointsBeforeGameExit"); }
auto TechPointsDrop::StartFly(glm::vec2 to) -> void { PENDING("TechPointsDrop::StartFly"); }
auto TechPointsDrop::OnReachedDestination(bool redraw_hud) -> void { PENDING("TechPointsDrop::OnReachedDestination"); }
