#include "engine/graphs/behaviour_tree_owner.h"

namespace engine {

TYPE(BehaviourTreeOwner, GraphOwner);

void BehaviourTreeOwner::SetTree(Shared<BehaviourTree> tree) {
    // What the old one does at its end may start the new one already.
    const std::shared_ptr<BehaviourTask> old = std::exchange(*root_, nullptr);
    tree_ = std::move(tree);
    *state_ = GraphState::Stopped;
    if (old) old->Abort();
}

void BehaviourTreeOwner::StartGraph() {
    if (!tree_) return;
    if (!*root_) *root_ = tree_->MakeFor(*this);
    *state_ = GraphState::Running;
}

void BehaviourTreeOwner::PauseGraph() {
    if (*state_ == GraphState::Running) *state_ = GraphState::Paused;
}

void BehaviourTreeOwner::StopGraph() {
    *state_ = GraphState::Stopped;
    const std::shared_ptr<BehaviourTask> root = *root_;  // a task may take the tree away
    if (root) root->Abort();
}

void BehaviourTreeOwner::Update() {
    if (*state_ != GraphState::Running) return;
    const std::shared_ptr<BehaviourTask> root = *root_;
    root->Tick();
}

}  // namespace engine
