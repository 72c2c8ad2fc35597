#pragma once

#include <vector>

#include "crafting/craft_needs.h"
#include "crafting/craft_types.h"
#include "gui/base_gui.h"

class CraftComponent;
class CraftDefinition;
class CraftItemGUI;
class CraftsInventory;
class MultiInventory;
class WorldGameObject;

// What a row of a recipe asks of the window that crafts.
class CraftInterface {
public:
    virtual ~CraftInterface() = default;

    virtual bool CanCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids,
                          int amount, const OverrideNeeds& override_needs) = 0;
    // Answers whether something has begun.
    virtual bool OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item,
                         const MultiqualityIds& multiquality_ids, int amount,
                         const OverrideNeeds& override_needs) = 0;
    virtual void OnRightClick() = 0;
};

// What it asks of the window that shows it.
class CraftGUIInterface {
public:
    virtual ~CraftGUIInterface() = default;

    // None when the row's prompts are not wanted.
    virtual Ref<ButtonTipsStr> GetButtonTips() = 0;
    virtual Ref<GamepadNavigationController> GetGamepadController() = 0;
    virtual std::vector<Ref<CraftItemGUI>> GetItemsList() = 0;
    virtual Ref<WorldGameObject> GetCrafteryWGO() = 0;
};

// What all windows of stations share, whichever class they derive from.
namespace StationWindows {

// The inventories that the player crafts from, as they are now.
Shared<MultiInventory> PlayersGoods();
bool PlayerHas(const std::vector<ItemPtr>& needs);
// Starts a craft from them and answers whether it has begun. When it has not, that is logged and nothing was
// taken.
bool StartAsPlayer(const Ref<WorldGameObject>& station, const Def<CraftDefinition>& craft,
                   const ItemPtr& particular_item = nullptr, const MultiqualityIds& multiquality_ids = {},
                   const OverrideNeeds& override_needs = {}, bool ignore_crafts_list = false, int amount = 1);
// What the player is told about the thing before him may have changed.
void RedrawInteractionHint();

}  // namespace StationWindows

// The base of the windows in which the player chooses among the recipes of a station, or of a builder's desk.
// It knows what may be listed and what can be afforded; the goods are taken by the station, or by build mode.
// The world goes on behind it.
class BaseCraftGUI : public BaseGUI, public CraftInterface {
public:
    std::vector<Def<CraftDefinition>> crafts;  // what it lists
    Ref<WorldGameObject> craftery_wgo;
    Shared<CraftsInventory> crafts_inventory;  // where they come from; none for the station's own
    Ref<UniversalObjectInfoGUI> object_info;

    // Throws: there is nothing to show without a station.
    void Open() override;
    // Turns to another station, and stays as it is.
    void OverrideSettings(const Ref<WorldGameObject>& wgo);
    // None once the station is gone.
    Ref<CraftComponent> craft_component() const;
    Shared<MultiInventory> multi_inventory() const { return StationWindows::PlayersGoods(); }
    bool IsBuildMode() const;

    bool CanCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids, int amount,
                  const OverrideNeeds& override_needs) override;
    // Closes when it has begun, unless the recipe keeps it open.
    bool OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item,
                 const MultiqualityIds& multiquality_ids, int amount,
                 const OverrideNeeds& override_needs) override;
    virtual void Redraw() {}

    void OnClosePressed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    void OnRightClick() override { OnClosePressed(); }
    // Closes when its station is gone, or has turned into something else.
    void Update() override;

protected:
    // Shows the window for a station, and finds the recipes of this type that the player knows.
    void CommonOpen(const Ref<WorldGameObject>& o, CraftType allowed_type);

private:
    bool OnBuild(const Def<CraftDefinition>& craft);

    std::string _station_id;  // what it was when the window opened

    FIELDS(BaseCraftGUI, object_info)
};
