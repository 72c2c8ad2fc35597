#pragma once

#include "engine/core/enum.h"

// The four ways that characters face and things are thrown. The last two are requests: keep the facing as it
// is, and aim at the player.
enum class Direction : int { None, Right, Up, Left, Down, IgnoreDirection, ToPlayer };
ENUM(Direction, None, Right, Up, Left, Down, IgnoreDirection, ToPlayer);
