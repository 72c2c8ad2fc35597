#pragma once

#include "engine/core/enum.h"

namespace engine {

// How something gets from its start to its end. `Out` slows down at the end, `In` begins slowly.
enum class Ease { Linear, OutQuad, InCubic, OutCubic, InOutCubic, OutElastic, OutBounce };
ENUM(Ease, Linear, OutQuad, InCubic, OutCubic, InOutCubic, OutElastic, OutBounce);

// What tweens use when nothing else is asked for.
constexpr Ease DEFAULT_EASE = Ease::OutQuad;

// The part of the way that is done after this part of the time, both from 0 to 1. An elastic way goes beyond
// its end before it settles there.
float Eased(Ease ease, float time);

}  // namespace engine
