// What is declared and not built yet.
// clang-format off
#include "fishing/fishing_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(FishingGUI);
auto FishingGUI::Open(const Ref<WorldGameObject>& fishing_spot) -> void { PENDING("FishingGUI::Open"); }
