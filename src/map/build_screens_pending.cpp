// What is declared and not built yet.
// clang-format off
#include "map/build_screens.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "crafting/craft_definition.h"
#include "crafting/crafts_inventory.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(BuildModeGUI);
TYPE(BuildToolbar);
TYPE(BuildSelectionGUI);
auto BuildModeGUI::Open() -> void { PENDING("BuildModeGUI::Open"); }
auto BuildModeGUI::RedrawPlacing(bool can_place, bool can_be_rotated) -> void { PENDING("BuildModeGUI::RedrawPlacing"); }
auto BuildModeGUI::RedrawRemoving(bool waiting_for_removing, bool can_be_removed) -> void { PENDING("BuildModeGUI::RedrawRemoving"); }
auto BuildItemGUI::InitPrefab() -> void { PENDING("BuildItemGUI::InitPrefab"); }
auto BuildItemGUI::Init(const Def<CraftDefinition>& definition, bool can_craft, bool for_gamepad) -> void { PENDING("BuildItemGUI::Init"); }
auto BuildItemGUI::OnOver() -> void { PENDING("BuildItemGUI::OnOver"); }
auto BuildItemGUI::OnOut() -> void { PENDING("BuildItemGUI::OnOut"); }
auto BuildItemGUI::OnItemSelect() -> void { PENDING("BuildItemGUI::OnItemSelect"); }
auto BuildItemGUI::Select() -> void { PENDING("BuildItemGUI::Select"); }
auto BuildItemGUI::InitIcon() -> void { PENDING("BuildItemGUI::InitIcon"); }
auto BuildsGUI::Init() -> void { PENDING("BuildsGUI::Init"); }
auto BuildsGUI::Open(const Shared<CraftsInventory>& crafts_inventory, Ref<WorldGameObject> build_desk) -> void { PENDING("BuildsGUI::Open"); }
auto BuildsGUI::OpenFromGameGUI() -> void { PENDING("BuildsGUI::OpenFromGameGUI"); }
auto BuildsGUI::CloseFromGameGUI() -> void { PENDING("BuildsGUI::CloseFromGameGUI"); }
auto BuildsGUI::Hide(bool play_hide_sound ) -> void { PENDING("BuildsGUI::Hide"); }
auto BuildsGUI::OnClosePressed() -> void { PENDING("BuildsGUI::OnClosePressed"); }
auto BuildsGUI::OnPressedBack() -> bool { PENDING("BuildsGUI::OnPressedBack"); return {}; }
auto BuildsGUI::UpdateTip(bool can_craft) -> void { PENDING("BuildsGUI::UpdateTip"); }
auto BuildsGUI::LateUpdate() -> void { PENDING("BuildsGUI::LateUpdate"); }
auto BuildToolbar::SwitchTool(int dir) -> void { PENDING("BuildToolbar::SwitchTool"); }
auto BuildToolbar::AnimateAppear() -> void { PENDING("BuildToolbar::AnimateAppear"); }
auto BuildToolbar::AnimateToolbarsSwap(Ref<engine::GuiRect> show, Ref<engine::GuiRect> hide) -> void { PENDING("BuildToolbar::AnimateToolbarsSwap"); }
