// What is declared and not built yet.
// clang-format off
#include "gui/gamepad_navigation.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The empty braces make an empty Ref, so a caller tests the result before it reaches through it.
// The static keyword stands in the header alone, since C++ does not accept it on a member defined
// outside its class.
auto GamepadNavigationController::current() -> Ref<GamepadNavigationController> { PENDING("GamepadNavigationController::current"); return {}; }
auto GamepadNavigationController::focused_item() const -> Ref<GamepadNavigationItem> { PENDING("GamepadNavigationController::focused_item"); return {}; }
// For an int the empty braces mean 0, which as an index is the first entry of a list, not the -1
// of an absent one.
auto GamepadNavigationController::focused_item_index() const -> int { PENDING("GamepadNavigationController::focused_item_index"); return {}; }
// The overload without a parameter is inline in the header and sets _is_enabled; this one has no
// assignment to that flag in its own body.
auto GamepadNavigationController::Enable(OpenMethod method) -> void { PENDING("GamepadNavigationController::Enable"); }
auto GamepadNavigationController::Disable() -> void { PENDING("GamepadNavigationController::Disable"); }
auto GamepadNavigationController::ReinitItems(bool focus_on_first_active) -> void { PENDING("GamepadNavigationController::ReinitItems"); }
// The default of -1 belongs to the declaration; C++ forbids giving it a second time here. The same
// holds for the other defaulted parameters below. The value handed back is false.
auto GamepadNavigationController::FocusOnFirstActive(int group ) -> bool { PENDING("GamepadNavigationController::FocusOnFirstActive"); return {}; }
auto GamepadNavigationController::SetFocusedItem(int index, bool animate_auto_scroll ) -> void { PENDING("GamepadNavigationController::SetFocusedItem"); }
// Both overloads pass the same text to PENDING, so the text alone does not tell whether the index
// or the item version was called.
auto GamepadNavigationController::SetFocusedItem(const Ref<GamepadNavigationItem>& item, bool animate_auto_scroll ) -> void { PENDING("GamepadNavigationController::SetFocusedItem"); }
auto GamepadNavigationController::SelectFocusedItem() -> void { PENDING("GamepadNavigationController::SelectFocusedItem"); }
auto GamepadNavigationController::Navigate(Direction direction) -> void { PENDING("GamepadNavigationController::Navigate"); }
auto GamepadNavigationController::RememberFocused(const Ref<GamepadNavigationItem>& item) -> void { PENDING("GamepadNavigationController::RememberFocused"); }
auto GamepadNavigationController::HaveSavedFocusForGroup(int group) -> bool { PENDING("GamepadNavigationController::HaveSavedFocusForGroup"); return {}; }
auto GamepadNavigationController::RestoreFocus(int group ) -> void { PENDING("GamepadNavigationController::RestoreFocus"); }
auto GamepadNavigationController::RestoreSelection(int group) -> void { PENDING("GamepadNavigationController::RestoreSelection"); }
// The list comes by reference, so that its entries can be changed in place. This body writes
// neither to the list nor to an index.
auto GamepadNavigationController::RemoveNullsAndSetIndexes(std::vector<Ref<GamepadNavigationItem>>& list) -> void { PENDING("GamepadNavigationController::RemoveNullsAndSetIndexes"); }
auto GamepadNavigationController::FindNearest(const GamepadNavigationItem& from, Direction direction) const -> Ref<GamepadNavigationItem> { PENDING("GamepadNavigationController::FindNearest"); return {}; }
auto GamepadNavigationItem::Init(int index, GamepadNavigationController& controller, float gui_scale) -> void { PENDING("GamepadNavigationItem::Init"); }
auto GamepadNavigationItem::SetCallbacks(Callback<> on_focus, Callback<> on_unfocus, Callback<> on_select) -> void { PENDING("GamepadNavigationItem::SetCallbacks"); }
// Value initialisation gives the point (0, 0), the same for each item.
auto GamepadNavigationItem::pos() const -> glm::vec2 { PENDING("GamepadNavigationItem::pos"); return {}; }
auto GamepadNavigationItem::Focus(bool animate_auto_scroll ) -> void { PENDING("GamepadNavigationItem::Focus"); }
auto GamepadNavigationItem::UnFocus() -> void { PENDING("GamepadNavigationItem::UnFocus"); }
auto GamepadNavigationItem::SetFocus(bool focused) -> void { PENDING("GamepadNavigationItem::SetFocus"); }
auto GamepadNavigationItem::Select() -> void { PENDING("GamepadNavigationItem::Select"); }
auto GamepadNavigationItem::GetCustomDirectionItem(Direction direction) -> Ref<GamepadNavigationItem> { PENDING("GamepadNavigationItem::GetCustomDirectionItem"); return {}; }
auto GamepadNavigationItem::SetCustomDirectionItem(const Ref<GamepadNavigationItem>& item, Direction direction) -> void { PENDING("GamepadNavigationItem::SetCustomDirectionItem"); }
auto GamepadNavigationItem::CorrectDirection(glm::vec2 from, Direction direction) const -> bool { PENDING("GamepadNavigationItem::CorrectDirection"); return {}; }
auto GamepadNavigationItem::CorrectGrid(glm::vec2 from, Direction direction) const -> bool { PENDING("GamepadNavigationItem::CorrectGrid"); return {}; }
// Yields 0, the smallest distance there can be, whatever point and direction are passed.
auto GamepadNavigationItem::CalcDistToCurrentPos(glm::vec2 from, Direction direction) const -> float { PENDING("GamepadNavigationItem::CalcDistToCurrentPos"); return {}; }
// usable() asks this last, after _active and active(). With false from here, these two alone
// decide its result.
auto GamepadNavigationItem::object_destroying() const -> bool { PENDING("GamepadNavigationItem::object_destroying"); return {}; }
// Returns a pointer to one of the Ref fields, so that a caller can both read and replace the
// neighbour. A null pointer is not the same as a pointer to an empty Ref: test the pointer first,
// then the Ref.
auto GamepadNavigationItem::Neighbour(Direction direction) -> Ref<GamepadNavigationItem>* { PENDING("GamepadNavigationItem::Neighbour"); return {}; }
auto GamepadSelectableButton::Init() -> void { PENDING("GamepadSelectableButton::Init"); }
// on_over may be left out by the caller; the header then supplies nullptr for it.
auto GamepadSelectableButton::SetCallbacks(Callback<> on_press, Callback<> on_over ) -> void { PENDING("GamepadSelectableButton::SetCallbacks"); }
auto GamepadSelectableButton::SetEnabled(bool enabled) -> void { PENDING("GamepadSelectableButton::SetEnabled"); }
auto GamepadSelectableButton::OnButtonSelect() -> void { PENDING("GamepadSelectableButton::OnButtonSelect"); }
auto GamepadSelectableButton::OnOver() -> void { PENDING("GamepadSelectableButton::OnOver"); }
auto GamepadSelectableButton::OnOut() -> void { PENDING("GamepadSelectableButton::OnOut"); }
