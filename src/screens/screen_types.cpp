/*
 * Holds the TYPE lines for the component classes of the screens, and no other code. They follow
 * the order of the screen headers above, with the two classes for the controls at the end. These
 * lines carry the class name alone; where a screen's own source has a TYPE line too, that one also
 * names the base class.
 */
#include "engine/render/sprite.h"
#include "gui/widgets.h"
#include "input/controls_gui.h"
#include "screens/chest_gui.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/credits_gui.h"
#include "screens/equip_to_toolbar_gui.h"
#include "screens/game_gui.h"
#include "screens/in_game_menu_gui.h"
#include "screens/inventory_gui.h"
#include "screens/inventory_panel_gui.h"
#include "screens/inventory_widget.h"
#include "screens/item_count_gui.h"
#include "screens/live_streaming_gui.h"
#include "screens/main_menu_gui.h"
#include "screens/map_gui.h"
#include "screens/news_gui.h"
#include "screens/npcs_list_gui.h"
#include "screens/options_menu_gui.h"
#include "screens/perk_buff_item_gui.h"
#include "screens/rate_us_gui.h"
#include "screens/sleep_gui.h"
#include "screens/tech_tree_gui.h"
#include "screens/tech_unlock_dialog_gui.h"
#include "screens/title_screen.h"
#include "screens/transfer_gui.h"
#include "screens/vendor_gui.h"

TYPE(ChestGUI);
TYPE(CraftResourcesSelectGUI);
TYPE(CreditsLine);
TYPE(CreditsGUI);
TYPE(EquipToToolbarGUI);
// A nested class is written with its outer class, since its short name isn't visible at this
// level.
TYPE(GameGUI::TabData);
TYPE(GameGUI);
TYPE(GamePageGUI);
TYPE(InGameMenuGUI);
TYPE(InventoryGUI::ToolbeltSlot);
TYPE(InventoryGUI);
TYPE(InventoryPanelGUI);
TYPE(InventoryWidget);
TYPE(CustomInventoryWidget);
TYPE(CustomInventoryItem);
TYPE(ItemCountGUI);
TYPE(LiveStreamingGUI);
TYPE(MainMenuGUI);
TYPE(MapZoneGUI);
TYPE(MapCloud);
TYPE(MapGUI);
TYPE(NewsItemGUI);
TYPE(NewsGUI);
TYPE(NPCListQuestText);
TYPE(NPCItemGUI);
TYPE(NPCsListGUI);
TYPE(OptionsMenuGUI);
TYPE(PerkBuffItemGUI);
TYPE(RateUsGUI);
// The base of the two pages below; all three are declared in sleep_gui.h.
TYPE(RestGUI);
TYPE(SleepGUI);
TYPE(WaitingGUI);
TYPE(TechTreeGUI);
TYPE(TechUnlockDialogGUI);
TYPE(TitleScreen);
TYPE(TitleScreenCamera);
TYPE(TransferGUI);
TYPE(VendorGUI);
TYPE(ControlKeyLineGUI);
TYPE(ControlsGUI);
