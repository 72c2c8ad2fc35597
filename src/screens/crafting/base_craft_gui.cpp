/*
 * Lists the recipes of a station or builder's desk, judges whether they can be afforded, and
 * starts them. CommonOpen binds the window to a station and fills the crafts list; CanCraft then
 * checks room, goods and condition, and OnCraft hands the recipe to the station's CraftComponent
 * or, in build mode, to OnBuild. The station can vanish while the window is open, so the component
 * is looked up afresh each time and Update closes the window once it is gone.
 */
#include "screens/crafting/base_craft_gui.h"

#include <stdexcept>

#include "crafting/craft_component.h"
#include "crafting/crafts_inventory.h"
#include "data/inventory.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/universal_object_info_gui.h"
#include "map/build_grid.h"
#include "map/build_mode_logics.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"

// ---- What all windows of stations share ----

Shared<MultiInventory> StationWindows::PlayersGoods() {
    return MainGame::me->player->GetMultiInventoryForInteraction();
}

bool StationWindows::PlayerHas(const std::vector<ItemPtr>& needs) {
    return PlayersGoods()->IsEnoughItems(needs);
}

bool StationWindows::StartAsPlayer(const Ref<WorldGameObject>& station, const Def<CraftDefinition>& craft,
                                   const ItemPtr& particular_item, const MultiqualityIds& multiquality_ids,
                                   const OverrideNeeds& override_needs, bool ignore_crafts_list, int amount) {
    // The checks run left to right, so the components of a null or removed station are never
    // touched; both cases end in the same log line as a refused craft.
    const bool started =
        station && !station->is_removed() &&
        station->components().craft().CraftAsPlayer(craft, particular_item, multiquality_ids, override_needs,
                                                    ignore_crafts_list, amount);
    if (!started) LogError("Craft not started");
    return started;
}

void StationWindows::RedrawInteractionHint() {
    if (!MainGame::game_started || !MainGame::me->player) return;
    MainGame::me->player->components().interaction().RedrawCurrentInteractiveHint();
}

// ---- The base of the crafting windows ----

void BaseCraftGUI::Open() {
    throw std::logic_error("Can't call Open() for a craft gui without any parameter.");
}

Ref<CraftComponent> BaseCraftGUI::craft_component() const {
    // Not kept in a field, so callers get null as soon as the station is removed and must test for
    // it on each use.
    return craftery_wgo && !craftery_wgo->is_removed() ? &craftery_wgo->components().craft() : nullptr;
}

bool BaseCraftGUI::IsBuildMode() const { return crafts_inventory && crafts_inventory->is_building; }

void BaseCraftGUI::OverrideSettings(const Ref<WorldGameObject>& wgo) {
    // Both fields change together: Update compares _station_id with the live obj_id, so a station
    // set without it would make the window close.
    craftery_wgo = wgo;
    _station_id = wgo->obj_id;
}

void BaseCraftGUI::CommonOpen(const Ref<WorldGameObject>& o, CraftType allowed_type) {
    LogInfo("Open craft: ", o->obj_id);
    OverrideSettings(o);
    // The qualified call is needed because this class's own Open() hides the base one and throws.
    BaseGUI::Open(true);
    if (object_info) object_info->Draw(o->GetUniversalObjectInfo());
    crafts.clear();
    if (!craft_component()) return LogError("WorkbenchComponent not found in object ", o->ToString());

    if (IsBuildMode()) {
        for (const auto& building : crafts_inventory->GetObjectCraftsList()) crafts.push_back(building);
    } else {
        crafts = crafts_inventory ? crafts_inventory->GetCraftsList() : craft_component()->crafts;
    }
    const GameSave& save = *MainGame::me->save;
    // The window's own vector is filtered, which leaves the list it was copied from whole.
    std::erase_if(crafts, [&](const Def<CraftDefinition>& craft) {
        if (craft->craft_type != allowed_type || !save.IsCraftVisible(*craft)) return true;
        // Only what has been studied can be taken apart.
        return allowed_type == CraftType::AlchemyDecompose &&
               (craft->needs.empty() || !save.IsSurveyComplete(CraftSubType::Alchemy, craft->needs[0]->id));
    });
}

bool BaseCraftGUI::CanCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids,
                            int amount, const OverrideNeeds& override_needs) {
    if (!craft || !craftery_wgo) return false;
    const auto building = craft.As<const ObjectCraftDefinition>();
    // A building depends on its enabled flag alone, any other recipe on the station having room
    // for the whole amount.
    if (building ? !building->enabled : craft_component() && !craft_component()->HasRoomFor(*craft, amount))
        return false;
    // Override needs replace only what the player pays. What the station itself must hold is still
    // read from the recipe, and the condition is evaluated last, once all goods suffice.
    return multi_inventory()->IsEnoughItems(override_needs ? *override_needs : craft->needs,
                                            MultiInventory::AllFromFirst, multiquality_ids, amount) &&
           craftery_wgo->data()->IsEnoughItems(craft->needs_from_wgo, amount) &&
           craft->condition.EvaluateBoolean(craftery_wgo);
}

bool BaseCraftGUI::OnCraft(const Def<CraftDefinition>& chosen, const ItemPtr& try_use_particular_item,
                           const MultiqualityIds& multiquality_ids, int amount,
                           const OverrideNeeds& override_needs) {
    const Def<CraftDefinition> craft = chosen;  // the window forgets its own when it closes
    LogInfo("OnCraft ", craft->id);
    if (!CanCraft(craft, multiquality_ids, 1, override_needs)) {
        LogError("Can't start a craft: ", craft->id);
        return false;
    }
    // Build mode gets the recipe alone; the particular item, the quality choices and the amount
    // are not passed on.
    if (IsBuildMode()) return OnBuild(craft);
    if (!StationWindows::StartAsPlayer(craftery_wgo, craft, try_use_particular_item, multiquality_ids,
                                       override_needs, false, amount)) {
        return false;
    }
    // The component is asked for again after the start: if the station is gone by now, the window
    // hides even when the recipe would keep it open.
    if (craft->dont_close_window_on_craft && craft_component()) {
        Redraw();
    } else {
        Hide(true);
    }
    return true;
}

bool BaseCraftGUI::OnBuild(const Def<CraftDefinition>& craft) {
    if (craft->id == CraftDefinition::REMOVE_ID) {
        Hide(true);
        BuildGrid::ShowBuildGrid(false);
        MainGame::me->EnterBuildMode(true);
        return true;
    }
    BuildModeLogics& build_mode = *MainGame::me->build_mode_logics;
    // Build mode has an inventory of its own, which need not be the player's goods that CanCraft
    // has looked at, so the needs are checked once more against it.
    if (!build_mode.multi_inventory() || !build_mode.multi_inventory()->IsEnoughItems(craft->needs))
        return false;
    build_mode.CraftBuilding(craft);
    return true;
}

void BaseCraftGUI::OnClosePressed() {
    Hide(true);
    // Read after Hide, so this relies on Hide leaving crafts_inventory in place.
    if (!IsBuildMode()) return;
    MainGame::me->build_mode_logics->SetCurrentBuildZone("");
    StationWindows::RedrawInteractionHint();
}

void BaseCraftGUI::Update() {
    // The null test comes first, so obj_id is read only while the station exists. Closing skips
    // the base update for this frame.
    if (is_shown_and_top() && (!craft_component() || craftery_wgo->obj_id != _station_id))
        return OnClosePressed();
    BaseGUI::Update();
}
