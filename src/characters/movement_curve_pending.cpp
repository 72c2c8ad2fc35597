// What is declared and not built yet.
// clang-format off
#include "characters/movement_curve.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(MovementCurve);
