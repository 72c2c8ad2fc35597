// What is declared and not built yet.
// clang-format off
#include "map/gd_point.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto GDPoint::InitNode() -> void { PENDING("GDPoint::InitNode"); }
