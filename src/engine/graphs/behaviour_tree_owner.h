#pragma once

#include "engine/graphs/behaviour_tree.h"

namespace engine {

// Lives by a behaviour tree: goes through it each frame, and begins again when it has come to its end.
class BehaviourTreeOwner final : public GraphOwner {
public:
    const Shared<BehaviourTree>& tree() const { return tree_; }
    // Takes another tree, or none, and aborts the present one. The new one waits to be started.
    void SetTree(Shared<BehaviourTree> tree);

    GraphState state() const override { return *state_; }
    void StartGraph() override;
    void PauseGraph() override;
    void StopGraph() override;

    void Update() override;

private:
    Shared<BehaviourTree> tree_;
    Fresh<std::shared_ptr<BehaviourTask>> root_;  // once it has been started
    Fresh<GraphState> state_;

    FIELDS(BehaviourTreeOwner, tree_)
};

}  // namespace engine
