#include "engine/core/curve.h"

#include <algorithm>
#include <charconv>

#include "engine/core/log.h"
#include "engine/core/random.h"

namespace engine {
namespace {

// The numbers of "2" or "[1, 2]"; fewer than `least` or more than `most` are an error in the log.
std::vector<float> ReadNumbers(const std::string& text, std::size_t least, std::size_t most) {
    std::vector<float> numbers;
    for (const char *at = text.data(), *end = at + text.size(); at < end;) {
        float number = 0;
        const auto [next, error] = std::from_chars(at, end, number);
        if (error == std::errc()) numbers.push_back(number);
        at = next == at ? at + 1 : next;
    }
    if (numbers.size() >= least && numbers.size() <= most) return numbers;
    LogError("expected ", least, " to ", most, " numbers: ", text);
    return {};
}

// The place between two neighbouring keys; `share` is 0 at the first of them and 1 at the second.
template <class Key>
struct Between {
    const Key& a;
    const Key& b;
    float share;
};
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

void CurveKey::FromText(const std::string& text) {
    const std::vector<float> numbers = ReadNumbers(text, 2, 4);
    if (numbers.empty()) return;
    *this = {numbers[0], numbers[1]};
    if (numbers.size() < 4) return;
    in_slope = numbers[2];
    out_slope = numbers[3];
    straight = false;
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    const auto [a, b, t] = Find(keys, time);
    const float span = b.time - a.time, rise = b.value - a.value;
    const float start = a.straight ? rise : a.out_slope * span, end = b.straight ? rise : b.in_slope * span;
    // A cubic that leaves and reaches the keys with their slopes.
    return a.value + t * (start + t * (3 * rise - 2 * start - end + t * (start + end - 2 * rise)));
}

Color Gradient::Evaluate(float time) const {
    if (keys.empty()) return {};
    const auto [a, b, t] = Find(keys, time);
    return Mix(a.color, b.color, t);
}

float Range::Pick() const { return min == max ? min : RandomFloat(min, max); }

void Range::FromText(const std::string& text) {
    const std::vector<float> numbers = ReadNumbers(text, 1, 2);
    if (!numbers.empty()) *this = {numbers.front(), numbers.back()};
}

}  // namespace engine
