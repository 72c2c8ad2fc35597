// What is declared and not built yet.
// clang-format off
#include "world/wgo_mark.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(WGOMark);
TYPE(WGOSpriteInCanBeRemovedMode);
auto WGOMark::Draw(MarkType type) -> void { PENDING("WGOMark::Draw"); }
