// What is declared and not built yet.
// clang-format off
#include "screens/crafting/grave_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These bodies call PENDING with the name of their method and leave their parameters unused, which
// is why the warning about that is turned off above. What grave_gui.cpp defines must not be linked
// from here as well, since a program may hold only one definition of each method.
auto GraveGUI::Init() -> void { PENDING("GraveGUI::Init"); }
auto GraveGUI::Open(const Ref<WorldGameObject>& grave_wgo) -> void { PENDING("GraveGUI::Open"); }
// The default value of the parameter stays in the class, because C++ does not allow it to be given
// a second time.
auto GraveGUI::Hide(bool play_hide_sound ) -> void { PENDING("GraveGUI::Hide"); }
auto GraveGUI::Redraw() -> void { PENDING("GraveGUI::Redraw"); }
auto GraveGUI::OnGravePartPressed(const Ref<engine::Button>& button, const ItemPtr& item, ItemType type) -> void { PENDING("GraveGUI::OnGravePartPressed"); }
// It is static in the class, and that word may not be repeated on a definition outside it.
auto GraveGUI::GravePartsFilter(const ItemPtr& item, ItemType type) -> ItemFilterResult { PENDING("GraveGUI::GravePartsFilter"); return {}; }
auto GraveGUI::OnResourcePickerClosed(const ItemPtr& item) -> void { PENDING("GraveGUI::OnResourcePickerClosed"); }
// An empty result is what OnResourcePickerClosed takes as no craft found.
auto GraveGUI::FindGravePartPutCraft(const Item& item) const -> Def<CraftDefinition> { PENDING("GraveGUI::FindGravePartPutCraft"); return {}; }
auto GraveGUI::FindBodyExhumeCraft() -> Def<CraftDefinition> { PENDING("GraveGUI::FindBodyExhumeCraft"); return {}; }
auto GraveGUI::OnBodyExtractPressed() -> void { PENDING("GraveGUI::OnBodyExtractPressed"); }
auto GraveGUI::FillBodyDescription(const ItemPtr& body, engine::SpriteWidget& icon, engine::Label& hdr, engine::Label& descr, engine::Label* value) -> void { PENDING("GraveGUI::FillBodyDescription"); }
auto GraveGUI::CanCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids, int amount, const OverrideNeeds& override_needs) -> bool { PENDING("GraveGUI::CanCraft"); return {}; }
// False is also what OnCraft answers when a start has been refused.
auto GraveGUI::OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item, const MultiqualityIds& multiquality_ids, int amount, const OverrideNeeds& override_needs) -> bool { PENDING("GraveGUI::OnCraft"); return {}; }
auto GraveGUI::OnAboveWindowClosed() -> void { PENDING("GraveGUI::OnAboveWindowClosed"); }
auto GraveGUI::OnPressedBack() -> bool { PENDING("GraveGUI::OnPressedBack"); return {}; }
auto GraveGUI::is_busy() const -> bool { PENDING("GraveGUI::is_busy"); return {}; }
auto GraveGUI::RedrawButtons() -> void { PENDING("GraveGUI::RedrawButtons"); }
// The empty value is 0, the same quality that an empty place has.
auto GraveGUI::DrawPartCell(BaseItemCellGUI& cell, const ItemPtr& part, ItemType type) -> float { PENDING("GraveGUI::DrawPartCell"); return {}; }
auto GraveGUI::RedrawSkulls(float parts_quality) -> void { PENDING("GraveGUI::RedrawSkulls"); }
auto GraveGUI::Exhume() -> void { PENDING("GraveGUI::Exhume"); }
auto AdditionalGraveItemGUI::Clear() -> void { PENDING("AdditionalGraveItemGUI::Clear"); }
