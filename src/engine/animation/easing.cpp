/*
 * Bends a share of time into a share of the way with a formula for each ease, after limiting the
 * time to 0 through 1.
 */
#include "engine/animation/easing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {
namespace {

float Cube(float x) { return x * x * x; }

float Elastic(float t) {
    // The wave dies away as 2^(-10t). At 0.15 the sine is 1 and the result about 1.35.
    constexpr float PERIOD = 0.3f;
    return std::exp2(-10 * t) * std::sin((t - PERIOD / 4) * 2 * std::numbers::pi_v<float> / PERIOD) + 1;
}

// Four parabolas, each lower than the one before.
float Bounce(float t) {
    // STRENGTH is LENGTH squared, so each parabola meets the next one at 1; the second spans
    // 1/2.75 to 2/2.75 and dips to 0.75 between.
    constexpr float STRENGTH = 7.5625f, LENGTH = 2.75f;
    if (t < 1 / LENGTH) return STRENGTH * t * t;
    if (t < 2 / LENGTH) return STRENGTH * (t - 1.5f / LENGTH) * (t - 1.5f / LENGTH) + 0.75f;
    if (t < 2.5f / LENGTH) return STRENGTH * (t - 2.25f / LENGTH) * (t - 2.25f / LENGTH) + 0.9375f;
    return STRENGTH * (t - 2.625f / LENGTH) * (t - 2.625f / LENGTH) + 0.984375f;
}

}  // namespace

float Eased(Ease ease, float time) {
    const float t = std::clamp(time, 0.0f, 1.0f);
    // Keeps the ends exact: Elastic(1) alone would give about 1.0005.
    if (t == 0 || t == 1) return t;
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::OutQuad:
            return t * (2 - t);
        case Ease::InCubic:
            return Cube(t);
        case Ease::OutCubic:
            return 1 - Cube(1 - t);
        case Ease::InOutCubic:
            return t < 0.5f ? 4 * Cube(t) : 1 - Cube(2 - 2 * t) / 2;
        case Ease::OutElastic:
            return Elastic(t);
        case Ease::OutBounce:
            return Bounce(t);
    }
    return t;
}

}  // namespace engine
