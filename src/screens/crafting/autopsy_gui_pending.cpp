// What is declared and not built yet.
// clang-format off
#include "screens/crafting/autopsy_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Each body here passes its own name to PENDING and touches neither its arguments nor the window's
// fields, so nothing gets drawn, listed or taken out by these definitions.
auto AutopsyGUI::Init() -> void { PENDING("AutopsyGUI::Init"); }
auto AutopsyGUI::Open(const Ref<WorldGameObject>& craft_obj) -> void { PENDING("AutopsyGUI::Open"); }
auto AutopsyGUI::Hide(bool play_hide_sound ) -> void { PENDING("AutopsyGUI::Hide"); }
auto AutopsyGUI::RemoveBodyPartFromBody(Item& body, const Item& item) -> void { PENDING("AutopsyGUI::RemoveBodyPartFromBody"); }
auto AutopsyGUI::OnBodyItemOver(BaseItemCellGUI& cell) -> void { PENDING("AutopsyGUI::OnBodyItemOver"); }
auto AutopsyGUI::OnBodyItemPress(BaseItemCellGUI& cell) -> void { PENDING("AutopsyGUI::OnBodyItemPress"); }
// The braces after PENDING give a value-initialised ItemFilterResult whatever the item is, so the
// answer says nothing about whether the body already has that part.
auto AutopsyGUI::InsertionFilter(const ItemPtr& item) const -> ItemFilterResult { PENDING("AutopsyGUI::InsertionFilter"); return {}; }
auto AutopsyGUI::OnItemForInsertionPicked(const ItemPtr& item) -> void { PENDING("AutopsyGUI::OnItemForInsertionPicked"); }
auto AutopsyGUI::OnAboveWindowClosed() -> void { PENDING("AutopsyGUI::OnAboveWindowClosed"); }
auto AutopsyGUI::OnPressedBack() -> bool { PENDING("AutopsyGUI::OnPressedBack"); return {}; }
// An empty Def stands for a craft that the player does not know. GetExtractCraftDefinition and
// GetInsertCraftDefinition both end here, so with this body both answer none for every part.
auto AutopsyGUI::FindCraft(const std::string& kind, const ItemPtr& item) const -> Def<CraftDefinition> { PENDING("AutopsyGUI::FindCraft"); return {}; }
auto AutopsyGUI::ListPart(ItemPtr part) -> void { PENDING("AutopsyGUI::ListPart"); }
auto AutopsyGUI::Extract(const ItemPtr& part) -> void { PENDING("AutopsyGUI::Extract"); }
