// What is declared and not built yet.
// clang-format off
#include "environment/puff_fx.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(PuffFX);
TYPE(PuffPoint);
auto PuffFX::Create(Ref<WorldGameObject> wgo, std::optional<engine::Rect> wgo_bounds ) -> Ref<PuffFX> { PENDING("PuffFX::Create"); return {}; }
auto PuffFX::Start() -> void { PENDING("PuffFX::Start"); }
