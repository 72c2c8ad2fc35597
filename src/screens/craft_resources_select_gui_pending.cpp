// What is declared and not built yet.
// clang-format off
#include "screens/craft_resources_select_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto CraftResourcesSelectGUI::Init() -> void { PENDING("CraftResourcesSelectGUI::Init"); }
auto CraftResourcesSelectGUI::Open(Ref<WorldGameObject> obj, const ItemFilterDelegate& filter_delegate, ResourceSelectResultDelegate result_delegate) -> void { PENDING("CraftResourcesSelectGUI::Open"); }
auto CraftResourcesSelectGUI::Hide(bool play_hide_sound ) -> void { PENDING("CraftResourcesSelectGUI::Hide"); }
// The const is part of the signature and has to match the header. Empty braces give an empty Ref,
// so a caller must test it before calling through it.
auto CraftResourcesSelectGUI::current_item_gui() const -> Ref<BaseItemCellGUI> { PENDING("CraftResourcesSelectGUI::current_item_gui"); return {}; }
// An empty ItemPtr is also what the result callback gets when nothing was picked.
auto CraftResourcesSelectGUI::current_item() const -> ItemPtr { PENDING("CraftResourcesSelectGUI::current_item"); return {}; }
// Empty braces make false here, and OnItemSelect takes that for a cell that can't be chosen.
auto CraftResourcesSelectGUI::current_item_is_selectable() const -> bool { PENDING("CraftResourcesSelectGUI::current_item_is_selectable"); return {}; }
auto CraftResourcesSelectGUI::OnPressedBack() -> bool { PENDING("CraftResourcesSelectGUI::OnPressedBack"); return {}; }
auto CraftResourcesSelectGUI::OnItemOver() -> void { PENDING("CraftResourcesSelectGUI::OnItemOver"); }
auto CraftResourcesSelectGUI::OnItemSelect() -> void { PENDING("CraftResourcesSelectGUI::OnItemSelect"); }
