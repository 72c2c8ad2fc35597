#pragma once

#include <concepts>
#include <optional>
#include <string_view>

namespace engine {

// The float or double that a whole text stands for, "-1.5e3", with a point on every machine. None for
// anything else, white space and a leading plus included, and for what is too large.
template <std::floating_point T>
std::optional<T> ReadNumber(std::string_view text);

}  // namespace engine
