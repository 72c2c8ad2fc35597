// What is declared and not built yet.
// clang-format off
#include "screens/crafting/resurrection_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Supplies bodies for the resurrection window that only pass their name to PENDING. The false from
// CanCraftZombie reads as "can't start", and the false from OnPressedBack is likewise just an
// empty result.
auto ResurrectionGUI::Init() -> void { PENDING("ResurrectionGUI::Init"); }
auto ResurrectionGUI::Open(const Ref<WorldGameObject>& craft_obj) -> void { PENDING("ResurrectionGUI::Open"); }
auto ResurrectionGUI::CanCraftZombie() const -> bool { PENDING("ResurrectionGUI::CanCraftZombie"); return {}; }
auto ResurrectionGUI::OnPressedResurrect() -> void { PENDING("ResurrectionGUI::OnPressedResurrect"); }
auto ResurrectionGUI::OnPressedBack() -> bool { PENDING("ResurrectionGUI::OnPressedBack"); return {}; }
