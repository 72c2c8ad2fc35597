// What is declared and not built yet.
// clang-format off
#include "screens/crafting/resource_based_craft_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the methods of the item-picking window and of the embalming table bodies that pass their
// own name to PENDING and touch no member. Where a result is due, an empty one follows: false,
// null, or an empty text or list. A program may hold only one definition of each method, so these
// lines can't be linked together with other bodies for the same methods.
auto ResourceBasedCraftGUI::Init() -> void { PENDING("ResourceBasedCraftGUI::Init"); }
auto ResourceBasedCraftGUI::Open(const Ref<WorldGameObject>& station, CraftType allowed_type) -> void { PENDING("ResourceBasedCraftGUI::Open"); }
auto ResourceBasedCraftGUI::Hide(bool play_hide_sound ) -> void { PENDING("ResourceBasedCraftGUI::Hide"); }
auto ResourceBasedCraftGUI::Redraw() -> void { PENDING("ResourceBasedCraftGUI::Redraw"); }
auto ResourceBasedCraftGUI::OnChooseItem() -> void { PENDING("ResourceBasedCraftGUI::OnChooseItem"); }
auto ResourceBasedCraftGUI::ChooseItem() -> void { PENDING("ResourceBasedCraftGUI::ChooseItem"); }
// False means that the item can't be picked.
auto ResourceBasedCraftGUI::IsItemAllowed(const ItemPtr& item) const -> bool { PENDING("ResourceBasedCraftGUI::IsItemAllowed"); return {}; }
auto ResourceBasedCraftGUI::OnResourcePickerClosed(const ItemPtr& item) -> void { PENDING("ResourceBasedCraftGUI::OnResourcePickerClosed"); }
// False keeps a caller that asks first from starting a craft.
auto ResourceBasedCraftGUI::CanCraft() -> bool { PENDING("ResourceBasedCraftGUI::CanCraft"); return {}; }
auto ResourceBasedCraftGUI::OnCraft() -> void { PENDING("ResourceBasedCraftGUI::OnCraft"); }
auto ResourceBasedCraftGUI::OnCraftButtonPressed() -> void { PENDING("ResourceBasedCraftGUI::OnCraftButtonPressed"); }
auto ResourceBasedCraftGUI::Update() -> void { PENDING("ResourceBasedCraftGUI::Update"); }
auto ResourceBasedCraftGUI::Redraw(const Def<ItemDefinition>& specific_item) -> void { PENDING("ResourceBasedCraftGUI::Redraw"); }
auto ResourceBasedCraftGUI::DrawText() -> void { PENDING("ResourceBasedCraftGUI::DrawText"); }
// Callers read null as an ordinary station without a sermon.
auto ResourceBasedCraftGUI::sermon() const -> PrayCraftGUI* { PENDING("ResourceBasedCraftGUI::sermon"); return {}; }
auto ResourceBasedCraftGUI::CraftFor(const std::string& need_id) const -> Def<CraftDefinition> { PENDING("ResourceBasedCraftGUI::CraftFor"); return {}; }
auto ResourceBasedCraftGUI::ShownNeeds() const -> std::vector<ItemPtr> { PENDING("ResourceBasedCraftGUI::ShownNeeds"); return {}; }
// An empty set is also the regular answer when no particular quality was picked.
auto ResourceBasedCraftGUI::ChosenQualities() const -> MultiqualityIds { PENDING("ResourceBasedCraftGUI::ChosenQualities"); return {}; }
auto ResourceBasedCraftGUI::RestoreLastCraft() -> void { PENDING("ResourceBasedCraftGUI::RestoreLastCraft"); }
auto BodyCraftGUI::Open(const Ref<WorldGameObject>& station) -> void { PENDING("BodyCraftGUI::Open"); }
auto BodyCraftGUI::CanCraft() -> bool { PENDING("BodyCraftGUI::CanCraft"); return {}; }
// An empty text means that nothing stands in the way, so it is the false of CanCraft above, not
// this, that holds a craft back.
auto BodyCraftGUI::CheckEmbalmAvailability() const -> std::string { PENDING("BodyCraftGUI::CheckEmbalmAvailability"); return {}; }
auto BodyCraftGUI::DrawText() -> void { PENDING("BodyCraftGUI::DrawText"); }
