// What is declared and not built yet.
// clang-format off
#include "screens/crafting/mixed_craft_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "screens/crafting/mixed_craft_gui.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto MixedCraftPresetGUI::Init(MixedCraftGUI& mixed_craft_gui, OnItemAction on_over, OnItemAction on_out, OnItemAction on_select) -> void { PENDING("MixedCraftPresetGUI::Init"); }
auto MixedCraftPresetGUI::Open() -> void { PENDING("MixedCraftPresetGUI::Open"); }
auto MixedCraftPresetGUI::Hide() -> void { PENDING("MixedCraftPresetGUI::Hide"); }
auto MixedCraftPresetGUI::ClearItems() -> void { PENDING("MixedCraftPresetGUI::ClearItems"); }
auto MixedCraftPresetGUI::GetSelectedItems() const -> std::vector<ItemPtr> { PENDING("MixedCraftPresetGUI::GetSelectedItems"); return {}; }
auto MixedCraftPresetGUI::ui_widget() const -> Ref<engine::Widget> { PENDING("MixedCraftPresetGUI::ui_widget"); return {}; }
auto MixedCraftPresetGUI::OnCloseButtonPressed() -> void { PENDING("MixedCraftPresetGUI::OnCloseButtonPressed"); }
auto MixedCraftGUI::Init() -> void { PENDING("MixedCraftGUI::Init"); }
auto MixedCraftGUI::Open(const Ref<WorldGameObject>& station, const std::string& preset_name, bool allow_empty, ItemFilter filter) -> void { PENDING("MixedCraftGUI::Open"); }
auto MixedCraftGUI::OpenAsAlchemy(const Ref<WorldGameObject>& station, const std::string& preset_name) -> void { PENDING("MixedCraftGUI::OpenAsAlchemy"); }
auto MixedCraftGUI::Hide(bool play_hide_sound ) -> void { PENDING("MixedCraftGUI::Hide"); }
auto MixedCraftGUI::IsASubWindow() const -> bool { PENDING("MixedCraftGUI::IsASubWindow"); return {}; }
auto MixedCraftGUI::AlchemyItemPickerFilter(const ItemPtr& item) const -> ItemFilterResult { PENDING("MixedCraftGUI::AlchemyItemPickerFilter"); return {}; }
auto MixedCraftGUI::OnItemOver(BaseItemCellGUI& item_gui) -> void { PENDING("MixedCraftGUI::OnItemOver"); }
auto MixedCraftGUI::OnItemSelect(BaseItemCellGUI& item_gui) -> void { PENDING("MixedCraftGUI::OnItemSelect"); }
auto MixedCraftGUI::OnResourcePickerClosed(const ItemPtr& item) -> void { PENDING("MixedCraftGUI::OnResourcePickerClosed"); }
auto MixedCraftGUI::ReturnItemsToInventory() -> void { PENDING("MixedCraftGUI::ReturnItemsToInventory"); }
auto MixedCraftGUI::MixedId(const std::string& station_id, std::vector<std::string> parts) -> std::string { PENDING("MixedCraftGUI::MixedId"); return {}; }
auto MixedCraftGUI::GetCraftDefinitionId(bool for_empty, bool& do_override_needs) const -> std::string { PENDING("MixedCraftGUI::GetCraftDefinitionId"); return {}; }
auto MixedCraftGUI::GetCraftDefinition(bool for_empty, bool& do_override_needs) const -> Def<CraftDefinition> { PENDING("MixedCraftGUI::GetCraftDefinition"); return {}; }
auto MixedCraftGUI::IsCraftAllowed() const -> bool { PENDING("MixedCraftGUI::IsCraftAllowed"); return {}; }
auto MixedCraftGUI::OnCraftButtonOver() -> void { PENDING("MixedCraftGUI::OnCraftButtonOver"); }
auto MixedCraftGUI::OnCraftPressed() -> void { PENDING("MixedCraftGUI::OnCraftPressed"); }
auto MixedCraftGUI::OnClosePressed() -> void { PENDING("MixedCraftGUI::OnClosePressed"); }
auto MixedCraftGUI::OnPressedPrevTab() -> bool { PENDING("MixedCraftGUI::OnPressedPrevTab"); return {}; }
auto MixedCraftGUI::OnPressedNextTab() -> bool { PENDING("MixedCraftGUI::OnPressedNextTab"); return {}; }
