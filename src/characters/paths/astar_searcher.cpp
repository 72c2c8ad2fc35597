/*
 * Wraps the object's seeker so that one character has one search at a time. Find stores the
 * destination and callbacks and starts the seeker, whose answer comes to OnPathComplete and ends
 * in one of the two callbacks. The _finding flag decides whether an answer is still wanted. The
 * tester at the end uses a seeker directly and only logs.
 */
#include "characters/paths/astar_searcher.h"

#include <glm/geometric.hpp>

#include "characters/paths/path_modifiers.h"
#include "engine/paths/seeker.h"
#include "engine/scene/scene_object.h"
#include "world/world_game_object.h"

TYPE(PathSearchTester, engine::Component);
METHODS(PathSearchTester, SearchPath);

AStarSearcher::AStarSearcher(Ref<WorldGameObject> wgo)
    : _wgo(wgo), _seeker(wgo->object().GetComponent<engine::Seeker>()) {
    // An object with its own seeker keeps its own smoothing, or none; only a newly added seeker
    // brings the default.
    if (_seeker) return;
    LogInfo("Seeker is missing on ", wgo->object().name(), ", adding one");
    _seeker = &wgo->object().AddComponent<engine::Seeker>();
    if (!wgo->object().GetComponentInChildren<SimpleSmoothModifierXY>(engine::Among::All))
        AddDefaultSeekerModifier(wgo->object());
}

// Does not look for an existing smoother, so the caller has to.
void AStarSearcher::AddDefaultSeekerModifier(engine::SceneObject& go) {
    auto& smoother = go.AddComponent<SimpleSmoothModifierXY>();
    smoother.subdivisions = 2;
    smoother.iterations = 12;
    smoother.strength = 5;
    smoother.uniformLength = false;
}

void AStarSearcher::EnablePathSmoother(bool enabled) {
    auto* smoother = _wgo->object().GetComponentInChildren<SimpleSmoothModifierXY>(engine::Among::All);
    if (!smoother) return LogError("No path smoother found");
    smoother->SetEnabled(enabled);
}

void AStarSearcher::Find(glm::vec2 dest, Callback<> on_completed, Callback<> on_failed, int graph_mask) {
    Find(_wgo->object().position(), dest, std::move(on_completed), std::move(on_failed), graph_mask);
}

void AStarSearcher::Find(glm::vec2 start_pos, glm::vec2 dest, Callback<> on_completed, Callback<> on_failed,
                         int graph_mask) {
    // The path found before stays readable through path() until this search is answered.
    _finding = true;
    _dest = dest;
    _on_completed = std::move(on_completed);
    _on_failed = std::move(on_failed);
    _seeker->StartPath(start_pos, dest, graph_mask, {this, &AStarSearcher::OnPathComplete});
}

void AStarSearcher::SetDest(glm::vec2 dest) {
    // An answer that still arrives is then ignored by OnPathComplete.
    _finding = false;
    _path.reset();
    _dest = dest;
    _on_completed = _on_failed = nullptr;
}

void AStarSearcher::OnPathComplete(engine::Path& p) {
    if (!_finding || !_wgo) return;
    if (p.error()) {
        LogInfo("#path# Path finding failed");
        return OnPathFailed(p.error_text);
    }
    // Only the player is held to this: an end 17 pixels off still passes, one 20 off fails.
    const float short_by = glm::distance(glm::vec2(p.nodes.back().point()), _dest);
    if (_wgo->is_player() && short_by > PLAYER_TOLERANCE)
        return OnPathFailed(engine::Join("end point is too far, mag = ", short_by));
    _finding = false;
    _path = std::move(p.points);
    _on_completed();
}

void AStarSearcher::OnPathFailed(const std::string& error_message) {
    LogWarning(error_message);
    // The callback may ask for another way.
    const Callback<> on_failed = std::move(_on_failed);
    // Must stand between the two: earlier it would drop the callback, later it would wipe a search
    // that the callback began.
    Clear();
    on_failed();
}

void PathSearchTester::SearchPath() {
    // A mask of -1 has every bit set, so all graphs may be used.
    object().GetOrAddComponent<engine::Seeker>().StartPath(object().position(), to->position(), -1,
                                                           {this, &PathSearchTester::OnPathComplete});
}

// Only an error counts as failure here; a way that ends short of `to` is still logged as complete.
void PathSearchTester::OnPathComplete(engine::Path& p) {
    LogInfo("On path complete. Error = ", p.error(), ", state = ", p.error() ? "Error" : "Complete");
}
