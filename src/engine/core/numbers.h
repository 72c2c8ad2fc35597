#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

namespace engine {

// The nearest whole number; halves go to the even one. All rounding of values in the game goes through here.
inline double RoundEven(double value) { return std::nearbyint(value); }
inline float RoundEven(float value) { return std::nearbyint(value); }

// A whole number without surprises: cut towards zero, kept within the range, 0 for what is no number.
inline std::int32_t ToInt(double value) {
    if (std::isnan(value)) return 0;
    if (value <= std::numeric_limits<std::int32_t>::min()) return std::numeric_limits<std::int32_t>::min();
    if (value >= std::numeric_limits<std::int32_t>::max()) return std::numeric_limits<std::int32_t>::max();
    return static_cast<std::int32_t>(value);
}
inline std::int32_t RoundToInt(double value) { return ToInt(RoundEven(value)); }

}  // namespace engine
