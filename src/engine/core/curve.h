#pragma once

#include <limits>
#include <string>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/fields.h"

namespace engine {

// A point of a curve. Content writes [time, value] or, with the slopes on both sides, [time, value, in, out].
struct CurveKey {
    float time = 0;
    float value = 0;
    // Where there is none, a straight line leads to the neighbour.
    float in_slope = std::numeric_limits<float>::quiet_NaN();
    float out_slope = std::numeric_limits<float>::quiet_NaN();

    FIELDS(CurveKey, time, value, in_slope, out_slope)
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

    void FromText(const std::string& number);
    FIELDS(Range, min, max)
};

}  // namespace engine
