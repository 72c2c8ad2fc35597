#pragma once

#include <cstdint>

namespace engine {

// The clock of the running game. Each value stands still for the whole frame, so all code of a frame agrees
// on the time; only `real_now` goes on.
class Time {
public:
    static float delta() { return state_.delta; }                    // scaled seconds since the last frame
    static float unscaled_delta() { return state_.unscaled_delta; }  // the same at scale 1
    static double now() { return state_.now; }                       // scaled seconds since the start
    static double unscaled_now() { return state_.unscaled_now; }
    static std::int64_t frame() { return state_.frame; }
    static double real_now();  // seconds since the program started, whatever the wall clock does
    // In a repeatable run nothing knows the wall clock: `real_now` is `unscaled_now`, and work is counted.
    static bool repeatable() { return state_.repeatable; }

    static float scale() { return state_.scale; }
    static void SetScale(float scale) { state_.scale = scale; }
    // The length of one step of the physics.
    static float fixed_step() { return state_.fixed_step; }
    static void SetFixedStep(float seconds) { state_.fixed_step = seconds; }
    static double fixed_now() { return state_.fixed_now; }

    // For the frame: moves the clock on. The physics counts its own steps.
    static void Advance(float seconds);
    static void CountFixedStep() { state_.fixed_now += state_.fixed_step; }
    static void Restart(bool repeatable = false);

private:
    struct State {
        float delta = 0, unscaled_delta = 0;
        double now = 0, unscaled_now = 0;
        std::int64_t frame = 0;
        float scale = 1;
        float fixed_step = 1 / 60.0f;
        double fixed_now = 0;
        bool repeatable = false;
    };
    static State state_;
};

// How much of a long work is done in one frame: as much as fits into so many seconds, or in a repeatable run
// so many pieces.
class WorkBudget {
public:
    WorkBudget(double seconds, int pieces) : end_(Time::real_now() + seconds), pieces_(pieces) {}

    // Whether there is room for one more piece.
    bool Take() { return Time::repeatable() ? pieces_-- > 0 : Time::real_now() < end_; }

private:
    double end_;
    int pieces_;
};

}  // namespace engine
