#include "engine/graphs/behaviour_tree_owner.h"

namespace engine {

TYPE(BehaviourTreeOwner, GraphOwner);

void BehaviourTreeOwner::SetTree(Shared<BehaviourTree> tree) {
    StopGraph();
    tree_ = std::move(tree);
    root_->reset();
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
    if (*root_) (*root_)->Abort();
}

void BehaviourTreeOwner::Update() {
    if (*state_ != GraphState::Running) return;
    const std::shared_ptr<BehaviourTask> root = *root_;  // a task may take the tree away
    root->Tick();
}

}  // namespace engine
