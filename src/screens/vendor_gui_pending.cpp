// What is declared and not built yet.
// clang-format off
#include "screens/vendor_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the trade window bodies that pass their own name to PENDING and touch no goods, money or
// panels. Where a caller expects a value and control gets past PENDING, it receives an empty one,
// so the results carry no information about the offer or the selection. No state is shared between
// these bodies, and they need no order of calls.
auto VendorGUI::Init() -> void { PENDING("VendorGUI::Init"); }
auto VendorGUI::Open(Ref<WorldGameObject> vendor_obj) -> void { PENDING("VendorGUI::Open"); }
auto VendorGUI::Hide(bool play_hide_sound ) -> void { PENDING("VendorGUI::Hide"); }
auto VendorGUI::Redraw() -> void { PENDING("VendorGUI::Redraw"); }
auto VendorGUI::FinishOffer() -> void { PENDING("VendorGUI::FinishOffer"); }
auto VendorGUI::ResetOrderAndRedraw() -> void { PENDING("VendorGUI::ResetOrderAndRedraw"); }
auto VendorGUI::OnClosePressed() -> void { PENDING("VendorGUI::OnClosePressed"); }
// Empty braces make a bool false, here and in the two option handlers below.
auto VendorGUI::OnPressedSelect() -> bool { PENDING("VendorGUI::OnPressedSelect"); return {}; }
auto VendorGUI::OnPressedOption1() -> bool { PENDING("VendorGUI::OnPressedOption1"); return {}; }
auto VendorGUI::OnPressedOption2() -> bool { PENDING("VendorGUI::OnPressedOption2"); return {}; }
// A reference has to refer to a real inventory, so there is no empty value to return as elsewhere;
// the throw ends the path instead.
auto VendorGUI::GoodsAt(Place place) const -> MultiInventory& { PENDING("VendorGUI::GoodsAt"); throw std::logic_error("not built yet"); }
auto VendorGUI::Opposite(Place place) -> Place { PENDING("VendorGUI::Opposite"); return {}; }
auto VendorGUI::is_offer_empty() const -> bool { PENDING("VendorGUI::is_offer_empty"); return {}; }
auto VendorGUI::Select(Place place, const Ref<BaseItemCellGUI>& cell) -> void { PENDING("VendorGUI::Select"); }
auto VendorGUI::OnItemSelect() -> void { PENDING("VendorGUI::OnItemSelect"); }
// The empty value is 0 here, which reads as nothing to move.
auto VendorGUI::MovableCount() const -> int { PENDING("VendorGUI::MovableCount"); return {}; }
auto VendorGUI::MoveSelected(Amount amount) -> void { PENDING("VendorGUI::MoveSelected"); }
auto VendorGUI::Move(Place from, const ItemPtr& item, int count) -> void { PENDING("VendorGUI::Move"); }
auto VendorGUI::MoveBackToShelf(const ItemPtr& item, int count) -> bool { PENDING("VendorGUI::MoveBackToShelf"); return {}; }
// Comes out as 0.0 for any item and count.
auto VendorGUI::PriceOf(Place from, const std::string& item_id, int count) const -> float { PENDING("VendorGUI::PriceOf"); return {}; }
auto VendorGUI::ResetOrder() -> void { PENDING("VendorGUI::ResetOrder"); }
auto VendorGUI::OpenVendorPanel() -> void { PENDING("VendorGUI::OpenVendorPanel"); }
auto VendorGUI::DrawPrices() -> void { PENDING("VendorGUI::DrawPrices"); }
auto VendorGUI::PrintTips() -> void { PENDING("VendorGUI::PrintTips"); }
auto VendorGUI::RestoreFocus() -> void { PENDING("VendorGUI::RestoreFocus"); }
