// What is declared and not built yet.
// clang-format off
#include "game/save_game_fixer.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto SaveGameFixer::UnstuckWGO(WorldGameObject& wgo) -> void { PENDING("SaveGameFixer::UnstuckWGO"); }
auto SaveGameFixer::OnAfterAllInits() -> void { PENDING("SaveGameFixer::OnAfterAllInits"); }
