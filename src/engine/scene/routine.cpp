/*
 * Runs coroutines in slices on behalf of components. Start lists a routine and runs it to its
 * first wait; two passes, one after the updates and one at the end of the frame, ask the live
 * entries whether their wait is over and resume those that are due. A co_await leaves its Wait in
 * the promise, where the passes read it. An entry without an owner is dead: Drop marks it, and the
 * end of a pass takes it off the list.
 */
#include "engine/scene/routine.h"

#include <algorithm>
#include <map>
#include <memory>

#include "engine/core/text.h"
#include "engine/core/time.h"
#include "engine/scene/routine_list.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

struct Running {
    Component* owner;  // nullptr once it has ended
    Routine routine;
    std::int64_t since;    // the frame in which it began to wait
    bool at_work = false;  // it runs or is asked whether it may go on
};
std::vector<std::unique_ptr<Running>> routines;
std::multimap<const Component*, Running*> by_owner;

// What it holds may still use the owner, so it goes now and not with its place in the list.
void Drop(Running& running) {
    const auto [first, last] = by_owner.equal_range(std::exchange(running.owner, nullptr));
    const auto entry = std::find_if(first, last, [&](const auto& other) { return other.second == &running; });
    if (entry != last) by_owner.erase(entry);
    // A coroutine must not be destroyed while it runs, so one at work is only marked here. Resume
    // calls Drop again when it is back; with the owner gone that call finds no entry and just
    // frees the routine.
    if (!running.at_work) const Routine ended = std::move(running.routine);
}

template <class IsDue>
void Resume(Running& running, IsDue is_due) {
    const Component& owner = *running.owner;
    running.at_work = true;
    try {
        // Asking a condition may itself end the routine, so the owner is checked again before
        // going on.
        if (is_due(running, running.routine.wait()) && running.owner) {
            running.since = Time::frame();
            running.routine.Resume();
        }
    } catch (...) {
        LogFailure(Join(owner.object().name(), " (", owner.type().name, ")"));
    }
    running.at_work = false;
    if (!running.owner || running.routine.done()) Drop(running);
}

template <class IsDue>
void ResumeAll(IsDue is_due) {
    // Routines may start and end others; those started now have just run to their first wait.
    const std::size_t count = routines.size();
    // Each Running has its own allocation, so the reference holds even if a Start inside makes the
    // vector grow.
    for (std::size_t i = 0; i < count; ++i) {
        Running& running = *routines[i];
        if (running.owner) Resume(running, is_due);
    }
    std::erase_if(routines, [](const auto& running) { return !running->owner; });
}

}  // namespace

void Routine::Wait::await_suspend(Handle handle) { handle.promise().wait = std::move(*this); }

void Routine::Resume() {
    handle_.resume();
    if (handle_.promise().failure) std::rethrow_exception(std::exchange(handle_.promise().failure, nullptr));
}

Routine::Wait Seconds(double seconds) {
    return {.until = Routine::Until::Time, .time = Time::now() + seconds};
}

void RoutineList::Start(Component& owner, Routine routine) {
    Running& running = *routines.emplace_back(new Running{&owner, std::move(routine), Time::frame()});
    by_owner.emplace(&owner, &running);
    Resume(running, [](const Running&, const Routine::Wait&) { return true; });
}

void RoutineList::End(const Component& owner) {
    // Freeing a routine runs destructors that may change the map, so each turn searches afresh
    // instead of stepping an iterator.
    for (auto found = by_owner.find(&owner); found != by_owner.end(); found = by_owner.find(&owner)) {
        Drop(*found->second);
    }
}

void RoutineList::ResumeAfterUpdates() {
    ResumeAll([](const Running& running, const Routine::Wait& wait) {
        // A wait that began in this frame lets the frame pass, so NextFrame can't go on twice in
        // one.
        if (running.since == Time::frame()) return false;
        switch (wait.until) {
            case Routine::Until::NextFrame:
                return true;
            case Routine::Until::Time:
                return Time::now() >= wait.time;
            case Routine::Until::Condition:
                return wait.condition();
            default:
                return false;
        }
    });
}

void RoutineList::ResumeAtFrameEnd() {
    ResumeAll(
        [](const Running&, const Routine::Wait& wait) { return wait.until == Routine::Until::FrameEnd; });
}

}  // namespace engine
