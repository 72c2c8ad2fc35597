// What is declared and not built yet.
// clang-format off
#include "world/world_simple_object.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(WorldSimpleObject);
