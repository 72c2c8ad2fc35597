#include "screens/crafting/porter_station_gui.h"

#include <algorithm>

#include "characters/player_character.h"
#include "characters/porter_station.h"
#include "characters/worker.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "gui/gamepad_navigation.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widgets.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "screens/crafting/base_craft_gui.h"
#include "screens/crafting/body_panel_gui.h"
#include "screens/inventory_widget.h"

namespace {

// The marks of the entries.
constexpr int CARRIED = 1;
constexpr int LEFT_BEHIND = 2;

// A big thing takes two cells.
ItemPtr ListGoods(const std::vector<Id<Named::Item>>& ids, const std::vector<std::string>& blacklist) {
    const ItemPtr goods = Item::empty();
    for (const std::string& id : ids) {
        const ItemPtr entry = Item::Make(id, Contains(blacklist, id) ? LEFT_BEHIND : CARRIED);
        goods->inventory.push_back(entry);
        if (entry->definition() && entry->definition()->is_big()) goods->inventory.push_back(Item::empty());
    }
    goods->SetInventorySize(static_cast<int>(goods->inventory.size()));
    return goods;
}

}  // namespace

void PorterStationGUI::Open(const Ref<WorldGameObject>& porter_station_wgo) {
    const Ref<WorldZone> zone = porter_station_wgo->GetMyWorldZone();
    if (!zone || !zone->definition()) return LogError("World zone is null for porter station");
    _wgo = porter_station_wgo;
    const PorterStation& station = *_wgo->porter_station();
    BaseGUI::Open();
    universal_info->Draw(_wgo->GetUniversalObjectInfo());

    _goods = ListGoods(zone->definition()->transport_items, station.blacklist);
    inventory_widget->SetCallbacks(
        {this, [](PorterStationGUI& self, BaseItemCellGUI&) { self.PrintSelectTips(); }}, nullptr,
        {this, &PorterStationGUI::OnItemClicked});
    inventory_widget->Open(Shared<Inventory>::Make(_goods, "transfer_items"));
    for (const Ref<BaseItemCellGUI>& cell : inventory_widget->items) {
        RedrawItemSelectionState(*cell);
        if (cell->id_empty()) cell->gamepad_item()->set_active(false);
    }

    body_panel->DrawWorker(_wgo->linked_worker(), "txt_no_linked_worker");
    ExtentionTools::SetActive(body_panel->btn_remove_body,
                              _wgo->has_linked_worker() && station.state == PorterState::Waiting);
    BindButton(body_panel->btn_remove_body);
    FocusOn();
}

void PorterStationGUI::Hide(bool play_hide_sound) {
    inventory_widget->Clear();
    BaseGUI::Hide(play_hide_sound);
}

void PorterStationGUI::RedrawItemSelectionState(BaseItemCellGUI& itm) {
    SetText(itm.container().counter, !itm.id_empty() && itm.item()->value == CARRIED ? "(check)" : "");
}

void PorterStationGUI::OnItemClicked(BaseItemCellGUI& itm) {
    if (itm.id_empty()) return;
    itm.item()->value = itm.item()->value == CARRIED ? LEFT_BEHIND : CARRIED;
    RedrawItemSelectionState(itm);
}

void PorterStationGUI::OnClosePressed() {
    if (_wgo) {
        std::vector<std::string>& blacklist = _wgo->porter_station()->blacklist;
        blacklist.clear();
        for (const ItemPtr& entry : _goods->inventory) {
            if (entry->value == LEFT_BEHIND) blacklist.push_back(entry->id);
        }
    } else {
        LogError("PorterStationGUI.OnClosePressed error: _station is null!");
    }
    Hide(true);
}

void PorterStationGUI::TakeWorker() {
    if (!_wgo || !_wgo->has_linked_worker()) return LogError("TakeWorker error: WGO has not linked worker!");
    const Ref<WorldGameObject> porter = _wgo->linked_worker();
    if (!porter) return LogError("TakeWorker error: worker_wgo is null!");
    const std::string problem = WorldMap::RemoveZombieWorkerToStock(porter);
    if (!problem.empty()) return LogError(problem);
    PlayerCharacter& player = *MainGame::me->player_char;
    if (player.has_overhead()) player.DropOverheadItem();
    player.SetOverheadItem(porter->worker()->GetOverheadItem());
    OnClosePressed();
}
