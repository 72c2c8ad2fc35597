#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graphs/parameter.h"

// Behaviour trees are made of tasks. A game writes its own as classes with a field list:
//
//     class Flee : public ActionTask {
//     public:
//         Parameter<float> speed = 2;
//
//         void OnStart() override { walker().RunAway(speed(), Callback<>(this, &Flee::OnAway)); }
//         void OnAway() { EndAction(true); }
//         void OnStop() override { walker().Halt(); }
//
//         FIELDS(Flee, speed)
//     };

namespace engine {

enum class Outcome { Running, Succeeded, Failed };

// A part of a behaviour tree. Each owner has tasks of its own.
class BehaviourTask : public Tracked {
public:
    virtual ~BehaviourTask() = default;

    // Begins the task, or goes on with it.
    virtual Outcome Tick() = 0;
    // Ends it in the middle, if it runs.
    virtual void Abort() {}
    // Whether it only answers a question, and so can be asked at any time.
    virtual bool is_condition() const { return false; }

    // The object that owns the tree.
    SceneObject& object() const { return owner_->object(); }

protected:
    // Makes the task and those below it work for this owner.
    virtual void Enter(GraphOwner& owner);
    std::unique_ptr<BehaviourTask> Copy() const;
    // Logs the exception that is being handled as one of this task.
    void LogTaskFailure() const;

    // A running task that is stopped before any other action starts.
    struct GivingWay {
        BehaviourTask* running;
        GivingWay* outer;
    };
    static inline GivingWay* giving_way_ = nullptr;

private:
    friend class BehaviourTree;
    friend class BehaviourTreeReader;
    friend class CompositeTask;

    const RecordType* type_ = nullptr;
    Ref<GraphOwner> owner_;

    FIELDS(BehaviourTask)
};

// Does something that may take time. It runs until it says itself that it has ended, also from a callback, or
// until the tree turns to something else. A function that throws makes it fail.
class ActionTask : public BehaviourTask {
public:
    virtual void OnStart() {}
    virtual void OnTick() {}  // each frame while it runs, from the first one on
    virtual void OnStop() {}  // after its end, however it came

    bool running() const { return state_ == State::Running; }

    Outcome Tick() final;
    void Abort() final;

protected:
    // Does nothing when it does not run any more.
    void EndAction(bool success);

private:
    enum class State { Idle, Running, Ended };

    void Do(void (ActionTask::*function)());

    State state_ = State::Idle;
    bool success_ = false;

    FIELDS(ActionTask)
};

// Answers a question, each time it is asked.
class ConditionTask : public BehaviourTask {
public:
    virtual bool OnCheck() = 0;

    Outcome Tick() final;
    bool is_condition() const final { return true; }

    FIELDS(ConditionTask)
};

// Runs the tasks below it one after the other, as long as they end with `go_on`.
class CompositeTask : public BehaviourTask {
public:
    // Goes on asking the tasks before the running one in each frame: when one of them changes its answer, the
    // running one is aborted.
    bool watch;

    Outcome Tick() final;
    void Abort() final;

protected:
    CompositeTask(Outcome go_on, bool watch) : watch(watch), go_on_(go_on) {}
    CompositeTask(const CompositeTask& other);
    void Enter(GraphOwner& owner) final;

private:
    friend class BehaviourTreeReader;

    static constexpr std::size_t NONE = -1;

    Outcome go_on_;
    std::size_t current_ = NONE;
    std::vector<std::unique_ptr<BehaviourTask>> children_;

    FIELDS(CompositeTask, watch)
};

// Does the first thing that works. By default it turns to a better one as soon as that works again.
class Selector final : public CompositeTask {
public:
    Selector() : CompositeTask(Outcome::Failed, true) {}

    FIELDS(Selector)
};

// Does one thing after the other, until one fails. With `watch` its conditions have to stay true.
class Sequence final : public CompositeTask {
public:
    Sequence() : CompositeTask(Outcome::Succeeded, false) {}

    FIELDS(Sequence)
};

}  // namespace engine
