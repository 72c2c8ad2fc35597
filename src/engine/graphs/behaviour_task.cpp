/*
 * Runs a behaviour tree as a recursive tick. A tree is made with Copy and tied to its owner with
 * Enter before the first Tick; then calls go down through the composites to actions and
 * conditions, and an Outcome comes back up. Between frames a composite keeps its running child in
 * current_ and an action keeps its state_. They meet in the static list giving_way_: a composite
 * puts its running child there while it asks an earlier one, and an action that starts aborts what
 * is listed.
 */
#include "engine/graphs/behaviour_task.h"

#include "engine/core/guard.h"
#include "engine/core/text.h"

namespace engine {

TYPE(ParameterBase);
TYPE(BehaviourTask);
TYPE(ActionTask, BehaviourTask);
TYPE(ConditionTask, BehaviourTask);
TYPE(CompositeTask, BehaviourTask);
TYPE(Selector, CompositeTask);
TYPE(Sequence, CompositeTask);

const Blackboard::Value* ParameterBase::Find() const {
    return variable.empty() || !owner || !owner->blackboard ? nullptr : owner->blackboard->Find(variable);
}

std::unique_ptr<BehaviourTask> BehaviourTask::Copy() const {
    // The record functions work on the whole object, so the pointer goes from this base to the
    // most derived object and back. type_ must be set by then.
    void* copy = type_->copy(dynamic_cast<const void*>(this));
    return std::unique_ptr<BehaviourTask>(static_cast<BehaviourTask*>(type_->As(copy, Type())));
}

void BehaviourTask::Enter(GraphOwner& owner) {
    owner_ = &owner;
    void* self = dynamic_cast<void*>(this);
    for (const Field& field : type_->fields) {
        if (field.type->kind != Kind::Record || !field.type->record().Is(ParameterBase::Type())) continue;
        void* parameter = field.type->record().As(field.In(self), ParameterBase::Type());
        static_cast<ParameterBase*>(parameter)->owner = &owner;
    }
}

void BehaviourTask::LogTaskFailure() const { LogFailure(Join(object().name(), ", task ", type_->name)); }

void ActionTask::Do(void (ActionTask::*function)()) {
    try {
        (this->*function)();
    } catch (...) {
        LogTaskFailure();
        EndAction(false);
    }
}

Outcome ActionTask::Tick() {
    if (state_ == State::Idle) {
        // What gives way stops before OnStart, so its OnStop can't undo what this OnStart sets up.
        for (const GivingWay* next = giving_way_; next; next = next->outer) next->running->Abort();
        // Set before OnStart, which may call EndAction: that ignores a task that is not running.
        state_ = State::Running;
        Do(&ActionTask::OnStart);
    }
    if (state_ == State::Running) Do(&ActionTask::OnTick);
    if (state_ == State::Running) return Outcome::Running;
    // Idle here means that an Abort came from inside OnStart or OnTick. It counts as failed,
    // whatever success_ still holds.
    const bool ended = std::exchange(state_, State::Idle) == State::Ended;
    return ended && success_ ? Outcome::Succeeded : Outcome::Failed;
}

void ActionTask::Abort() {
    if (std::exchange(state_, State::Idle) == State::Running) Do(&ActionTask::OnStop);
}

void ActionTask::EndAction(bool success) {
    if (state_ != State::Running) return;
    // Changed before OnStop, so that an EndAction from inside OnStop, or from Do when OnStop
    // throws, returns at once and the outcome stands.
    state_ = State::Ended;
    success_ = success;
    Do(&ActionTask::OnStop);
}

Outcome ConditionTask::Tick() {
    try {
        return OnCheck() ? Outcome::Succeeded : Outcome::Failed;
    } catch (...) {
        LogTaskFailure();
        return Outcome::Failed;
    }
}

CompositeTask::CompositeTask(const CompositeTask& other)
    : BehaviourTask(other), watch(other.watch), go_on_(other.go_on_) {
    for (const auto& child : other.children_) children_.push_back(child->Copy());
}

void CompositeTask::Enter(GraphOwner& owner) {
    BehaviourTask::Enter(owner);
    for (const auto& child : children_) child->Enter(owner);
}

Outcome CompositeTask::Tick() {
    const std::size_t running = current_;
    // With child 2 running and `watch` set, children 0 and 1 are asked again before 2 goes on;
    // without `watch` the loop begins at 2.
    for (std::size_t i = running == NONE || watch ? 0 : running; i < children_.size(); ++i) {
        const bool asked_again = running != NONE && i < running;
        // What a sequence has done is done; only its conditions can change.
        if (asked_again && go_on_ == Outcome::Succeeded && !children_[i]->is_condition()) continue;
        // Set before the child's tick, so that an Abort from inside finds it.
        if (!asked_again) current_ = i;
        GivingWay giving_way{children_[asked_again ? running : i].get(), giving_way_};
        if (asked_again) giving_way_ = &giving_way;
        const Outcome outcome = children_[i]->Tick();
        giving_way_ = giving_way.outer;
        if (current_ == NONE) {  // the tree was stopped from inside
            // If child i was asked again, that Abort reached the running child and not this one,
            // which may have started meanwhile.
            children_[i]->Abort();
            return Outcome::Failed;
        }
        if (outcome == go_on_) continue;
        // In a Selector with child 2 running, child 0 takes over by answering Running: 2 is
        // aborted and current_ becomes 0. If an action below 0 has aborted 2 already, this does
        // nothing more.
        if (asked_again) children_[running]->Abort();
        current_ = outcome == Outcome::Running ? i : NONE;
        return outcome;
    }
    // Also reached without children: an empty Sequence succeeds, an empty Selector fails.
    current_ = NONE;
    return go_on_;
}

void CompositeTask::Abort() {
    const std::size_t running = std::exchange(current_, NONE);
    if (running != NONE) children_[running]->Abort();
}

}  // namespace engine
