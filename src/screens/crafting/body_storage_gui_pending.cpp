// What is declared and not built yet.
// clang-format off
#include "screens/crafting/body_storage_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto BodyStorageGUI::Open(const Ref<WorldGameObject>& craft_obj) -> void { PENDING("BodyStorageGUI::Open"); }
auto BodyStorageGUI::OnPressedBack() -> bool { PENDING("BodyStorageGUI::OnPressedBack"); return {}; }
