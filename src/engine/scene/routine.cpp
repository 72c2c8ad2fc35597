#include "engine/scene/routine.h"

#include <algorithm>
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
    std::int64_t since;  // the frame in which it began to wait
};
std::vector<std::unique_ptr<Running>> routines;

void Resume(Running& running) {
    const Component& owner = *running.owner;
    try {
        running.routine.Resume();
    } catch (...) {
        LogFailure(Join(owner.object().name(), " (", owner.type().name, ")"));
    }
    running.since = Time::frame();
    if (running.routine.done()) running.owner = nullptr;
}

template <class IsDue>
void ResumeAll(IsDue is_due) {
    // Routines may start and end others; those started now have just run to their first wait.
    const std::size_t count = routines.size();
    for (std::size_t i = 0; i < count; ++i) {
        Running& running = *routines[i];
        if (running.owner && is_due(running, running.routine.wait())) Resume(running);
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
    if (!owner.object().active()) return;
    Running& running = *routines.emplace_back(new Running{&owner, std::move(routine), Time::frame()});
    Resume(running);
}

void RoutineList::End(const Component& owner) {
    for (const auto& running : routines) {
        if (running->owner == &owner) running->owner = nullptr;
    }
}

void RoutineList::ResumeAfterUpdates() {
    ResumeAll([](const Running& running, const Routine::Wait& wait) {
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
