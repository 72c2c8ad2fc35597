// What layouts can name of the stations' windows: their classes, and the methods that buttons call.

#include "gui/bubbles/tooltip.h"
#include "gui/gamepad_navigation.h"
#include "gui/item_cell.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widgets.h"
#include "screens/crafting/autopsy_gui.h"
#include "screens/crafting/body_storage_gui.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/craft_item_gui.h"
#include "screens/crafting/craft_queue_gui.h"
#include "screens/crafting/grave_gui.h"
#include "screens/crafting/mixed_craft_gui.h"
#include "screens/crafting/porter_station_gui.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/crafting/resource_based_craft_gui.h"
#include "screens/crafting/resurrection_gui.h"
#include "screens/inventory_widget.h"

// Makes the station windows and their parts known by name, so that layouts can refer to them. TYPE
// ties a class to a base class, and METHODS lists which of its methods a layout may call. The
// entries hold no logic and only repeat names from the classes, so a renamed class or method has
// to be changed here and in the layouts that use it.
TYPE(BaseCraftGUI, BaseGUI);
TYPE(CraftGUI, BaseCraftGUI);
TYPE(CraftTabGUI, engine::Component);
METHODS(CraftTabGUI, OnTabClicked);
TYPE(CraftItemGUI, engine::Component);
METHODS(CraftItemGUI, OnOver, OnCraftPressed, OnOpenDetailsButtonPressed, OnAmountPlus, OnAmountMinus,
        OnMouseOvered, OnMouseOuted, OnMouseOveredAdditionalButtons, OnMouseOutedAdditionalButtons);
TYPE(CraftItemPerkGUI, engine::Component);
TYPE(CraftIngredientButtonsPair, engine::Component);
METHODS(CraftIngredientButtonsPair, OnPreviousPressed, OnNextPressed);

TYPE(CraftQueueGUI, engine::Component);
TYPE(CraftQueueItemGUI, engine::Component);
METHODS(CraftQueueItemGUI, OnDecreasePressed, OnIncreasePressed, OnInfinityButtonPressed, OnDeletePressed,
        OnOver, OnOut, OnOverSideButton, OnOutSideButton, OnOverInfinityButton, OnOutInfinityButton,
        OnPressed);
TYPE(CraftNeedsBubbleGUIOLD, engine::Component);

TYPE(MixedCraftGUI, BaseCraftGUI);
METHODS(MixedCraftGUI, OnCraftPressed);
TYPE(MixedCraftPresetGUI, engine::Component);
METHODS(MixedCraftPresetGUI, OnCloseButtonPressed);

TYPE(ResourceBasedCraftGUI, BaseCraftGUI);
METHODS(ResourceBasedCraftGUI, OnCraftButtonPressed);
// Only DropBody is added for this window. Its craft button can use OnCraftButtonPressed of the
// base, which reaches the overridden CanCraft.
TYPE(BodyCraftGUI, ResourceBasedCraftGUI);
METHODS(BodyCraftGUI, DropBody);
// A plain component, not a window: it sits on the same object as a ResourceBasedCraftGUI, which
// finds it there.
TYPE(PrayCraftGUI, engine::Component);
TYPE(PrayReportGUI, DialogGUI);
TYPE(PrayReportItemGUI, engine::Component);

TYPE(BodyPanelGUI, engine::Component);
TYPE(BodyPanelSkullBarGUI, engine::Component);
TYPE(BodyPartGUI, engine::Component);
TYPE(GraveGUI, BaseGUI);
METHODS(GraveGUI, OnBodyExtractPressed, OnFenceExtractPressed);
TYPE(AdditionalGraveItemGUI, engine::Component);
TYPE(AutopsyGUI, BaseGUI);
METHODS(AutopsyGUI, DropBody);
TYPE(BodyStorageGUI, BaseGUI);
METHODS(BodyStorageGUI, DropBody_1, DropBody_2);
// The class has further bases, but BaseGUI is the one named here.
TYPE(ResurrectionGUI, BaseGUI);
METHODS(ResurrectionGUI, OnPressedResurrect, DropBody);
TYPE(PorterStationGUI, BaseGameGUI);
METHODS(PorterStationGUI, TakeWorker);
