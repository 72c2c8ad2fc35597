/*
 * Runs one search at a time for all seekers, in small pieces spread over the frames. Update works
 * off graph updates first, then starts the search of the first in waiting_ and continues it until
 * a path or an error is reported. seeker_ and searched_ tell whose search runs and in which graph.
 * Scan and FlushUpdates change graphs at once, so they call StopSearch first.
 */
#include "engine/paths/paths.h"

#include <algorithm>
#include <cfloat>
#include <glm/geometric.hpp>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// The rest of the millisecond is for what began just before the end, such as putting a very long path
// together.
constexpr double FRAME_SECONDS = 0.0006;
constexpr int FRAME_PIECES = 40;
// Frames. An endless stream of updates can't keep the searches waiting for longer.
constexpr int LONGEST_WAIT = 10;

}  // namespace

TYPE(Paths, Component);

Ref<Paths> Paths::me;
PerRun<bool> Paths::can_scan_on_startup([] { return true; });

void Paths::Awake() {
    me = this;
    for (Graph* graph : object().GetComponentsInChildren<Graph>(Among::All)) {
        // A node names its graph by this index into graphs_, so null entries are skipped but never
        // taken out.
        graph->index_ = static_cast<int>(graphs_.size());
        graphs_.push_back(graph);
    }
}

void Paths::Start() {
    if (scan_on_startup && can_scan_on_startup) Scan();
}

void Paths::Scan(int only_specific_graph) {
    LogInfo("A* scan, graph = ", only_specific_graph);
    StopSearch();
    for (const Ref<Graph>& graph : graphs_) {
        if (!graph || (only_specific_graph != ALL_GRAPHS && only_specific_graph != graph->index())) continue;
        graph->ScanInternal();
        graph->NumberAreas();
    }
}

void Paths::UpdateArea(const Rect& box, int only_specific_graph) {
    for (const Ref<Graph>& graph : graphs_) {
        if (!graph) continue;
        graph->UpdateArea(box);
        // Each graph notes the box; the argument only picks whose areas are numbered with the
        // update. The |= keeps what an earlier call asked for.
        graph->areas_due_ |= only_specific_graph == ALL_GRAPHS || only_specific_graph == graph->index();
    }
}

void Paths::FlushUpdates() {
    StopSearch();
    while (ContinueUpdates()) {
    }
}

// Does a small part of the updates; false when there was nothing left.
bool Paths::ContinueUpdates() {
    for (const Ref<Graph>& graph : graphs_) {
        if (!graph) continue;
        if (graph->ContinueUpdate()) return true;
        // Reached only when the graph has nothing more to test, so its areas are numbered once
        // after all its blocks.
        if (std::exchange(graph->areas_due_, false)) {
            graph->NumberAreas();
            return true;
        }
    }
    return false;
}

Node Paths::GetNearest(glm::vec2 point, int graph_mask) {
    Node nearest;
    float least = FLT_MAX;
    for (const Ref<Graph>& graph : graphs_) {
        // Each graph has the bit of its index: 5 lets in graphs 0 and 2, and -1 all of them.
        if (!graph || !(graph_mask >> graph->index() & 1)) continue;
        const Node node = graph->GetNearest(point, 0);
        const float distance = glm::distance(glm::vec2(node.point()), point);
        if (!node || distance >= least) continue;
        least = distance;
        nearest = node;
    }
    return nearest;
}

void Paths::Update() {
    WorkBudget budget(FRAME_SECONDS, FRAME_PIECES);
    std::size_t turns = waiting_.size();  // who asks from here on has a turn in the next frame
    while (budget.Take()) {
        if (searched_) {
            if (searched_->ContinueSearch()) FinishSearch();
        } else if (frames_waited_ >= LONGEST_WAIT || !ContinueUpdates()) {
            // Either no update was left or the wait grew too long. The count starts afresh, so
            // updates get their turn again before the search after this one.
            frames_waited_ = 0;
            if (turns == 0) return;
            --turns;
            StartNextSearch();
        }
    }
    if (!searched_ && !waiting_.empty()) ++frames_waited_;
}

void Paths::Enqueue(Seeker& seeker) {
    if (seeker_ == &seeker) {
        searched_ = nullptr;
        seeker_ = nullptr;
    }
    // A seeker already in line keeps its place, and its newer request is what gets searched.
    if (std::find(waiting_.begin(), waiting_.end(), &seeker) == waiting_.end()) waiting_.push_back(&seeker);
}

// The search that is running begins again later.
void Paths::StopSearch() {
    // It goes to the head of the line, its request still in place.
    if (searched_ && seeker_) waiting_.insert(waiting_.begin(), seeker_);
    searched_ = nullptr;
    seeker_ = nullptr;
}

void Paths::StartNextSearch() {
    // Another Paths may have taken over and answered.
    std::erase_if(waiting_, [](const Ref<Seeker>& seeker) { return !seeker || !seeker->searching(); });
    if (waiting_.empty()) return;
    seeker_ = waiting_.front();
    waiting_.erase(waiting_.begin());
    const Seeker::Request& request = **seeker_->request_;
    const Node start = GetNearest(request.start, request.graph_mask);
    if (!start) return Report({.error_text = "There is no node to start from"});
    const Ref<Graph> graph = graphs_[start.graph];
    // Only the start's area is looked through, so a destination in another area gives way to the
    // nearest node in this one.
    const Node goal = graph->GetNearest(request.end, start.area);
    if (!goal) return Report({.error_text = "The destination is no place"});
    graph->StartSearch(start, goal);
    searched_ = graph;
}

void Paths::FinishSearch() {
    const Ref<Graph> graph = std::exchange(searched_, nullptr);
    if (!seeker_ || !seeker_->searching()) return;
    Path path{.nodes = graph->GetWay()};
    if (path.nodes.empty()) return Report({.error_text = "No way leads to the destination"});
    path.points.reserve(path.nodes.size() + 1);
    for (const Node& node : path.nodes) path.points.push_back(node.point());
    // Start and goal in one node still give two points, since the first and the last are set apart
    // below by what the request wanted.
    if (path.points.size() == 1) path.points.push_back(path.points.front());
    const Seeker::Request& request = **seeker_->request_;
    path.points.front() = graph->GetEnd(path.nodes.front(), request.start);
    path.points.back() = graph->GetEnd(path.nodes.back(), request.end);
    Report(std::move(path));
}

// seeker_ is emptied before the call, since the callback may ask for a path or a scan, and both
// look at it.
void Paths::Report(Path path) { std::exchange(seeker_, nullptr)->Report(std::move(path)); }

}  // namespace engine
