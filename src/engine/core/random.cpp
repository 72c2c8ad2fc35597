#include "engine/core/random.h"

#include <cmath>
#include <numbers>
#include <random>

namespace engine {
namespace {

// Spreads a counter over all 64 bits (the finaliser of splitmix).
std::uint64_t Mix(std::uint64_t value) {
    value += 0x9E3779B97F4A7C15u;
    value = (value ^ value >> 30) * 0xBF58476D1CE4E5B9u;
    value = (value ^ value >> 27) * 0x94D049BB133111EBu;
    return value ^ value >> 31;
}

std::uint64_t& State() {
    static std::uint64_t state = std::random_device{}() * 0x1'0000'0001u;
    return state;
}

std::uint64_t Draw() { return Mix(State()++); }

double Share(std::uint64_t bits) { return static_cast<double>(bits >> 11) * 0x1p-53; }

std::int32_t InRange(std::uint64_t bits, std::int32_t least, std::int32_t end) {
    if (end <= least) return least;
    const auto size = static_cast<std::uint64_t>(std::int64_t{end} - least);
    return static_cast<std::int32_t>(least + static_cast<std::int64_t>((bits >> 32) * size >> 32));
}

}  // namespace

void SeedRandom(std::uint64_t seed) { State() = Mix(seed); }

float RandomFloat(float least, float most) {
    // The upper bound belongs to it, so the share runs from 0 to 1 inclusive.
    const double share = static_cast<double>(Draw() >> 40) / 0xFFFFFF;
    return static_cast<float>(least + (double{most} - least) * share);
}

std::int32_t RandomInt(std::int32_t least, std::int32_t end) { return InRange(Draw(), least, end); }

float RandomShare() { return static_cast<float>(Draw() >> 40) * 0x1p-24f; }

glm::vec2 RandomDirection() {
    const double angle = 2 * std::numbers::pi * Share(Draw());
    return {std::cos(angle), std::sin(angle)};
}

glm::vec2 RandomInCircle() {
    // Within one expression, each compiler would draw the two in an order of its own.
    const auto distance = static_cast<float>(std::sqrt(Share(Draw())));
    return RandomDirection() * distance;
}

double SeededRandom::NextShare() { return Share(Mix(seed_ << 32 ^ drawn_++)); }

std::int32_t SeededRandom::NextInt(std::int32_t least, std::int32_t end) {
    return InRange(Mix(seed_ << 32 ^ drawn_++), least, end);
}

}  // namespace engine
