// What is declared and not built yet.
// clang-format off
#include "screens/inventory_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Each body hands its qualified name to PENDING as text. The compiler does not check it, so it has
// to follow a rename by hand.
auto InventoryGUI::Init() -> void { PENDING("InventoryGUI::Init"); }
auto InventoryGUI::Open() -> void { PENDING("InventoryGUI::Open"); }
// The default value of play_hide_sound is given in the class, and giving it again here would not
// compile.
auto InventoryGUI::Hide(bool play_hide_sound ) -> void { PENDING("InventoryGUI::Hide"); }
auto InventoryGUI::OnAboveWindowClosed() -> void { PENDING("InventoryGUI::OnAboveWindowClosed"); }
auto InventoryGUI::Redraw() -> void { PENDING("InventoryGUI::Redraw"); }
auto InventoryGUI::RedrawToolbelt() -> void { PENDING("InventoryGUI::RedrawToolbelt"); }
auto InventoryGUI::RedrawBuffsAndPerks() -> void { PENDING("InventoryGUI::RedrawBuffsAndPerks"); }
auto InventoryGUI::UpdateButtonTips() -> void { PENDING("InventoryGUI::UpdateButtonTips"); }
// The result is a reference, and empty braces would bind it to a temporary that dies on return.
// Throwing needs no object to refer to.
auto InventoryGUI::selected_item() const -> const ItemPtr& { PENDING("InventoryGUI::selected_item"); throw std::logic_error("not built yet"); }
// The empty braces make a vector of zeros.
auto InventoryGUI::head_pos() const -> glm::vec3 { PENDING("InventoryGUI::head_pos"); return {}; }
// The caller's item is not written here, which fits the answer false: no cell of the belt has the
// focus.
auto InventoryGUI::IsToolbeltItemFocused(ItemPtr& item) const -> bool { PENDING("InventoryGUI::IsToolbeltItemFocused"); return {}; }
// The default struct is also the answer for an item that does not belong to the player.
auto InventoryGUI::GetSelectedItemActionStates(const ItemPtr& item) const -> BubbleWidgetTouchActions::ActionsStateStruct { PENDING("InventoryGUI::GetSelectedItemActionStates"); return {}; }
auto InventoryGUI::UseItem() -> void { PENDING("InventoryGUI::UseItem"); }
auto InventoryGUI::OnDestroyItem() -> void { PENDING("InventoryGUI::OnDestroyItem"); }
auto InventoryGUI::DestroyItem() -> void { PENDING("InventoryGUI::DestroyItem"); }
auto InventoryGUI::OnItemPressedItem(ItemPtr item) -> void { PENDING("InventoryGUI::OnItemPressedItem"); }
auto InventoryGUI::OnItemEquip(ItemPtr item) -> void { PENDING("InventoryGUI::OnItemEquip"); }
// The item comes by value, so the callee has its own pointer, however the caller's changes.
auto InventoryGUI::StartEquipment(ItemPtr item, bool from_inventory) -> void { PENDING("InventoryGUI::StartEquipment"); }
auto InventoryGUI::EquipCurrentItem(int toolbar_index) -> void { PENDING("InventoryGUI::EquipCurrentItem"); }
auto InventoryGUI::OnToolbarClicked(int index) -> void { PENDING("InventoryGUI::OnToolbarClicked"); }
auto InventoryGUI::OnEquipmentBackClicked() -> void { PENDING("InventoryGUI::OnEquipmentBackClicked"); }
// False for a key handler, should PENDING return; the same holds for the two options below.
auto InventoryGUI::OnPressedSelect() -> bool { PENDING("InventoryGUI::OnPressedSelect"); return {}; }
auto InventoryGUI::OnPressedOption1() -> bool { PENDING("InventoryGUI::OnPressedOption1"); return {}; }
auto InventoryGUI::OnPressedOption2() -> bool { PENDING("InventoryGUI::OnPressedOption2"); return {}; }
auto InventoryGUI::IniGamepadAndTooltips() -> void { PENDING("InventoryGUI::IniGamepadAndTooltips"); }
auto InventoryGUI::OnItemOut() -> void { PENDING("InventoryGUI::OnItemOut"); }
auto InventoryGUI::OnItemPressed() -> void { PENDING("InventoryGUI::OnItemPressed"); }
// The cell comes as a reference, so there has to be one; null cannot be passed.
auto InventoryGUI::OnToolbeltItemOver(BaseItemCellGUI& cell) -> void { PENDING("InventoryGUI::OnToolbeltItemOver"); }
auto InventoryGUI::ShowContextMenu(const ItemPtr& item) -> void { PENDING("InventoryGUI::ShowContextMenu"); }
// False here means that the item is not the player's own.
auto InventoryGUI::IsOwn(const ItemPtr& item) const -> bool { PENDING("InventoryGUI::IsOwn"); return {}; }
auto InventoryGUI::CanDestroySelected() const -> bool { PENDING("InventoryGUI::CanDestroySelected"); return {}; }
auto InventoryGUI::RedrawAndPointAgain() -> void { PENDING("InventoryGUI::RedrawAndPointAgain"); }
// Like selected_item this returns a reference, and there is no entry that it could refer to, so it
// ends in a throw.
auto InventoryGUI::AddEntry(const engine::SceneObject& before, bool first) -> PerkBuffItemGUI& { PENDING("InventoryGUI::AddEntry"); throw std::logic_error("not built yet"); }
