// What is declared and not built yet.
// clang-format off
#include "screens/crafting/base_craft_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These bodies only pass their names to PENDING and, where a result is due, follow with an empty
// one: a null pointer or false.
auto StationWindows::PlayersGoods() -> Shared<MultiInventory> { PENDING("PlayersGoods"); return {}; }
auto StationWindows::PlayerHas(const std::vector<ItemPtr>& needs) -> bool { PENDING("PlayerHas"); return {}; }
// False is the answer for a craft that has not begun, so a caller that tests it takes the path of
// a refused start.
auto StationWindows::StartAsPlayer(const Ref<WorldGameObject>& station, const Def<CraftDefinition>& craft, const ItemPtr& particular_item , const MultiqualityIds& multiquality_ids , const OverrideNeeds& override_needs , bool ignore_crafts_list , int amount ) -> bool { PENDING("StartAsPlayer"); return {}; }
auto StationWindows::ShowTips(const BaseGUI& window, bool shown) -> void { PENDING("ShowTips"); }
auto StationWindows::Focus(const BaseGUI& window, const Ref<GamepadNavigationItem>& item ) -> void { PENDING("Focus"); }
auto StationWindows::SetUsable(const Ref<engine::Button>& button, bool usable) -> void { PENDING("SetUsable"); }
auto BaseCraftGUI::Open() -> void { PENDING("BaseCraftGUI::Open"); }
// Null is also what stands for a station that is gone, so callers already have to expect it.
auto BaseCraftGUI::craft_component() const -> Ref<CraftComponent> { PENDING("BaseCraftGUI::craft_component"); return {}; }
// False means that the window counts as one of a station and not of a builder's desk.
auto BaseCraftGUI::IsBuildMode() const -> bool { PENDING("BaseCraftGUI::IsBuildMode"); return {}; }
// False reads as a recipe that can't be afforded, whichever recipe is asked about.
auto BaseCraftGUI::CanCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids, int amount, const OverrideNeeds& override_needs) -> bool { PENDING("BaseCraftGUI::CanCraft"); return {}; }
auto BaseCraftGUI::OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item, const MultiqualityIds& multiquality_ids, int amount, const OverrideNeeds& override_needs) -> bool { PENDING("BaseCraftGUI::OnCraft"); return {}; }
auto BaseCraftGUI::OnClosePressed() -> void { PENDING("BaseCraftGUI::OnClosePressed"); }
auto BaseCraftGUI::OnPressedBack() -> bool { PENDING("BaseCraftGUI::OnPressedBack"); return {}; }
auto BaseCraftGUI::Update() -> void { PENDING("BaseCraftGUI::Update"); }
// Leaves crafts, craftery_wgo and _station_id as they were, so the window is bound to no new
// station.
auto BaseCraftGUI::CommonOpen(const Ref<WorldGameObject>& o, CraftType allowed_type) -> void { PENDING("BaseCraftGUI::CommonOpen"); }
auto BaseCraftGUI::OnBuild(const Def<CraftDefinition>& craft) -> bool { PENDING("BaseCraftGUI::OnBuild"); return {}; }
