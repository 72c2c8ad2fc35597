#pragma once

#include <vector>

#include "engine/core/per_run.h"
#include "engine/paths/seeker.h"

namespace engine {

// The graphs in which paths are found, and all searches in them. It lies on an object of the scene; the
// graphs on that object and below are numbered in their order.
//
// Searches and box updates share a millisecond a frame, however many there are. The graphs stand still while
// a search goes through them, and a search waits for the updates that were asked for before it.
class Paths : public Component {
public:
    static constexpr int ALL_GRAPHS = -1;

    static Ref<Paths> me;
    // Switched off, it keeps a starting Paths from scanning, for a game that scans when play begins.
    static PerRun<bool> can_scan_on_startup;

    bool scan_on_startup = true;

    Paths() = default;
    Paths(const Paths& other) : Component(other), scan_on_startup(other.scan_on_startup) {}

    const std::vector<Ref<Graph>>& graphs() const { return graphs_; }

    // Builds one graph, or all, anew, now. The others stay as they are.
    void Scan(int only_specific_graph = ALL_GRAPHS);

    // Soon tests the nodes within a box anew, in every graph that obstacles matter to, and each of them once
    // however often it was asked for. The areas of one graph, or of all, are numbered along with it; the
    // others when somebody needs them.
    void UpdateArea(const Rect& box, int only_specific_graph = ALL_GRAPHS);
    // Does now what is left of the updates.
    void FlushUpdates();

    // The walkable node nearest to a point, of the graphs in a mask.
    Node GetNearest(glm::vec2 point, int graph_mask = -1);

    void Awake() override;
    void Start() override;
    // Goes on with updates and searches, and reports the paths that were found.
    void Update() override;

private:
    friend class Seeker;

    void Enqueue(Seeker& seeker);
    void StopSearch();
    void StartNextSearch();
    void FinishSearch();
    void Report(Path path);
    bool ContinueUpdates();

    std::vector<Ref<Graph>> graphs_;
    std::vector<Ref<Seeker>> waiting_;
    Ref<Seeker> seeker_;     // whose search is running,
    Ref<Graph> searched_;    // and where
    int frames_waited_ = 0;  // for updates, while somebody wants to search

    FIELDS(Paths, scan_on_startup)
};

}  // namespace engine
