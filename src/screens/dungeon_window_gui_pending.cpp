// What is declared and not built yet.
// clang-format off
#include "screens/dungeon_window_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "gui/gamepad_navigation.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Both classes of the header have their TYPE line here, ahead of the method bodies.
TYPE(DungeonLevelGUIItem);
TYPE(DungeonWindowGUI);
// The text given to PENDING is a plain string, so a renamed method needs it changed by hand.
auto DungeonLevelGUIItem::SetDungeonLevel(int level) -> void { PENDING("DungeonLevelGUIItem::SetDungeonLevel"); }
// ButtonState needs no class prefix, since a parameter list after the qualified name is looked up
// inside the class.
auto DungeonLevelGUIItem::SetState(ButtonState new_state) -> void { PENDING("DungeonLevelGUIItem::SetState"); }
auto DungeonLevelGUIItem::OnPressed() -> void { PENDING("DungeonLevelGUIItem::OnPressed"); }
auto DungeonWindowGUI::Open() -> void { PENDING("DungeonWindowGUI::Open"); }
auto DungeonWindowGUI::OnClosePressed() -> void { PENDING("DungeonWindowGUI::OnClosePressed"); }
// The empty braces make false, should PENDING return.
auto DungeonWindowGUI::OnPressedBack() -> bool { PENDING("DungeonWindowGUI::OnPressedBack"); return {}; }
auto DungeonWindowGUI::OnEnterToDungeon(int level) -> void { PENDING("DungeonWindowGUI::OnEnterToDungeon"); }
auto DungeonWindowGUI::RemoveGUIItems() -> void { PENDING("DungeonWindowGUI::RemoveGUIItems"); }
