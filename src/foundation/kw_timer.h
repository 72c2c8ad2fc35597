#pragma once

#include <cstdint>

#include "foundation/text/engine_words.h"

// A call that comes later: after some seconds of game time, or when a condition holds. This is the handle to
// it; most callers keep none. A handle of a call that is over does nothing. Calls outlive the loading of
// scenes, but not the objects they belong to.
class KwTimer {
public:
    KwTimer() = default;

    // Calls back once after so many seconds, in the next frame at the earliest. 0 seconds pass even while the
    // game time stands still.
    static KwTimer AddTimer(double seconds, Callback<> callback);
    // Each frame calls `on_update` and then asks the condition; when it holds, calls `on_done` and ends.
    static KwTimer AddConditionalChecker(Function<bool()> condition, Callback<> on_update,
                                         Callback<> on_done);

    void Stop();
    // Puts the call off by so many seconds.
    void AddTime(double seconds);
    // Whether the call is still to come.
    explicit operator bool() const;

    static void StopAllTimers();
    // Makes all calls that wait now.
    static void ForceAllTimersComplete();

private:
    explicit KwTimer(std::int64_t id) : _id(id) {}

    std::int64_t _id = 0;
};
