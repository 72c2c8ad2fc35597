/*
 * Keeps the game's clock in one shared state, which Advance moves on by a frame.
 */
#include "engine/core/time.h"

#include <chrono>

namespace engine {

Time::State Time::state_;

// Scale and fixed step go back to their defaults too.
void Time::Restart(bool repeatable) { state_ = State{.repeatable = repeatable}; }

double Time::real_now() {
    if (state_.repeatable) return state_.unscaled_now;
    using Clock = std::chrono::steady_clock;
    static const Clock::time_point start = Clock::now();
    return std::chrono::duration<double>(Clock::now() - start).count();
}

void Time::Advance(float seconds) {
    ++state_.frame;
    state_.unscaled_delta = seconds;
    // The scale counts for this frame alone; time already summed stays.
    state_.delta = seconds * state_.scale;
    state_.unscaled_now += state_.unscaled_delta;
    state_.now += state_.delta;
}

}  // namespace engine
