// What is declared and not built yet.
// clang-format off
#include "screens/chest_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto ChestGUI::Init() -> void { PENDING("ChestGUI::Init"); }
auto ChestGUI::Open(Ref<WorldGameObject> chest_obj) -> void { PENDING("ChestGUI::Open"); }
// The default for play_hide_sound belongs to the declaration in the header; C++ doesn't allow it
// to be given again here.
auto ChestGUI::Hide(bool play_hide_sound ) -> void { PENDING("ChestGUI::Hide"); }
// Empty braces make an int of 0, which MoveSelected would take for a full bag when the move is
// towards the player.
auto ChestGUI::GetMaxMoveCount(const ItemPtr& item, bool to_chest) const -> int { PENDING("ChestGUI::GetMaxMoveCount"); return {}; }
auto ChestGUI::MoveItem(ItemPtr item, int count, bool to_chest) -> void { PENDING("ChestGUI::MoveItem"); }
auto ChestGUI::OnItemOver() -> void { PENDING("ChestGUI::OnItemOver"); }
auto ChestGUI::OnCustomItemOver() -> void { PENDING("ChestGUI::OnCustomItemOver"); }
auto ChestGUI::OnItemSelect() -> void { PENDING("ChestGUI::OnItemSelect"); }
auto ChestGUI::OnPressedOption1() -> bool { PENDING("ChestGUI::OnPressedOption1"); return {}; }
auto ChestGUI::Update() -> void { PENDING("ChestGUI::Update"); }
// A reference must refer to a real panel, so there is no empty value to return as in the methods
// above; the throw takes the place of the return.
auto ChestGUI::panel(bool players) const -> InventoryPanelGUI& { PENDING("ChestGUI::panel"); throw std::logic_error("not built yet"); }
auto ChestGUI::MoveSelected(Amount amount) -> void { PENDING("ChestGUI::MoveSelected"); }
auto ChestGUI::PrintTips() -> void { PENDING("ChestGUI::PrintTips"); }
auto ChestGUI::OnCountWindowClosed() -> void { PENDING("ChestGUI::OnCountWindowClosed"); }
