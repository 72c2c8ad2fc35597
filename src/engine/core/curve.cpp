/*
 * Evaluates curves and gradients over time and picks numbers from ranges. Both kinds of keys go
 * through Find, which answers two neighbours and the share between them; outside of the keys the
 * nearest one holds.
 */
#include "engine/core/curve.h"

#include <algorithm>
#include <cmath>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/read_number.h"

namespace engine {
namespace {

// The place between two neighbouring keys; `share` is 0 at the first of them and 1 at the second.
template <class Key>
struct Between {
    const Key& a;
    const Key& b;
    float share;
};
// Needs at least one key, and keys sorted by time. The next key is strictly later than the time,
// so the division is never by 0. At a time that several keys share, the last one counts.
template <class Key>
Between<Key> Find(const std::vector<Key>& keys, float time) {
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return {keys.front(), keys.front(), 0};
    if (next == keys.end()) return {keys.back(), keys.back(), 0};
    const Key& before = *(next - 1);
    return {before, *next, (time - before.time) / (next->time - before.time)};
}

}  // namespace

TYPE(CurveKey);
TYPE(Curve);
TYPE(GradientKey);
TYPE(Gradient);
TYPE(Range);

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    const auto [a, b, t] = Find(keys, time);
    const float span = b.time - a.time, rise = b.value - a.value;
    // The span turns a slope into a rise over the whole stretch. NaN stands for a straight line:
    // with both NaN the higher terms vanish and a.value + t * rise remains.
    const float start = std::isnan(a.out_slope) ? rise : a.out_slope * span;
    const float end = std::isnan(b.in_slope) ? rise : b.in_slope * span;
    // A cubic that leaves and reaches the keys with their slopes.
    return a.value + t * (start + t * (3 * rise - 2 * start - end + t * (start + end - 2 * rise)));
}

Color Gradient::Evaluate(float time) const {
    if (keys.empty()) return {};
    const auto [a, b, t] = Find(keys, time);
    return Mix(a.color, b.color, t);
}

// Equal ends give that value without drawing a random number.
float Range::Pick() const { return min == max ? min : RandomFloat(min, max); }

void Range::FromText(const std::string& text) {
    const std::optional<float> number = ReadNumber<float>(text);
    if (!number) return LogError("no number: \"", text, "\"");
    *this = *number;
}

}  // namespace engine
