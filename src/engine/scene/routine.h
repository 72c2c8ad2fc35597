#pragma once

#include <coroutine>
#include <exception>
#include <utility>

#include "engine/core/callback.h"

namespace engine {

// A function that waits in the middle and goes on in a later frame:
//
//     Routine Door::Creak() {
//         Open();
//         co_await Seconds(0.5f);
//         Sounds::Play("creak");
//     }
//     StartRoutine(Creak());
//
// It belongs to the component that starts it and ends when its object is deactivated or destroyed, so `this`
// stays valid in it. Arguments are taken by value.
class Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    // What it waits for: a number of frames' ends, the next update, scaled seconds, or a condition.
    enum class Until { Started, FrameEnd, NextFrame, Time, Condition };
    struct Wait {
        Until until = Until::Started;
        double time = 0;
        Function<bool()> condition;

        bool await_ready() const { return false; }
        void await_suspend(Handle handle);
        void await_resume() const {}
    };

    struct promise_type {
        Wait wait;
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
    };

    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    // Goes on to the next wait. What the routine throws ends it and comes out here.
    void Resume();
    bool done() const { return !handle_ || handle_.done(); }
    const Wait& wait() const { return handle_.promise().wait; }

private:
    explicit Routine(Handle handle) : handle_(handle) {}

    Handle handle_;
};

// Waits for the end of this frame, after drawing.
inline Routine::Wait FrameEnd() { return {.until = Routine::Until::FrameEnd}; }
inline Routine::Wait NextFrame() { return {.until = Routine::Until::NextFrame}; }
Routine::Wait Seconds(double seconds);
// Waits until this answers true; asked once a frame.
inline Routine::Wait WaitUntil(Function<bool()> condition) {
    return {.until = Routine::Until::Condition, .condition = std::move(condition)};
}

}  // namespace engine
