#pragma once

#include "engine/core/enum.h"

// The mark over an object while the player removes things.
enum class MarkType : int { None, CanBeRemoved, IsRemoving };
ENUM(MarkType, None, CanBeRemoved, IsRemoving);
