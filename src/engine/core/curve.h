#pragma once

#include <string>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/fields.h"

namespace engine {

// A point of a curve. Content writes [time, value] or, with the slopes on both sides, [time, value, in, out].
struct CurveKey {
    float time = 0;
    float value = 0;
    float in_slope = 0;
    float out_slope = 0;
    bool straight = true;  // no slopes are given: straight lines lead to the neighbours

    void FromText(const std::string& numbers);
    FIELDS(CurveKey, time, value, in_slope, out_slope, straight)
};

// A value that changes along a line, drawn by a designer: [[0, 0.2], [0.5, 1], [1, 0.2]].
class Curve {
public:
    std::vector<CurveKey> keys;  // by rising time

    // Before the first and after the last key it stays at their value; without keys it is 0.
    float Evaluate(float time) const;

    FIELDS(Curve, keys)
};

struct GradientKey {
    float time = 0;
    Color color;
    FIELDS(GradientKey, time, color)
};

// A colour that changes along a line: [{"time": 0, "color": "ffbd00"}, …].
class Gradient {
public:
    std::vector<GradientKey> keys;  // by rising time

    // Beyond its ends it keeps their colours; without keys it is white.
    Color Evaluate(float time) const;

    FIELDS(Gradient, keys)
};

// A number that is drawn anew each time, between two bounds. Content writes 2 or [1, 3].
struct Range {
    float min = 0;
    float max = 0;

    Range() = default;
    Range(float constant) : min(constant), max(constant) {}
    Range(float min, float max) : min(min), max(max) {}

    float Pick() const;

    void FromText(const std::string& numbers);
    FIELDS(Range, min, max)
};

}  // namespace engine
