// The baits of the fishing window: which there are, which is on the hook, and using one up.

#include <algorithm>
#include <ranges>

#include "data/definitions/item_definition.h"
#include "data/definitions/small_definitions.h"
#include "data/item.h"
#include "fishing/fishing_gui.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/item_cell.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "world/world_game_object.h"

namespace {

const std::string& IdOf(const ItemPtr& item) { return item->id; }

// Where the save keeps the last bait of a reservoir, or nullptr.
std::string* FindLastBait(GameSave& save, const std::string& reservoir) {
    // The two lists are parallel: the bait at an index belongs to the reservoir at the same index.
    // With unequal lengths the pairs can't be told.
    if (save.last_bait_reservoirs.size() != save.last_bait_baits.size()) {
        LogError("#fishing# The lists of the last baits differ in length, and are emptied.");
        save.last_bait_reservoirs.clear();
        save.last_bait_baits.clear();
    }
    const auto found = std::ranges::find(save.last_bait_reservoirs, reservoir);
    if (found == save.last_bait_reservoirs.end()) return nullptr;
    // Points into the vector, so it must not be used after the list has grown.
    return &save.last_bait_baits[found - save.last_bait_reservoirs.begin()];
}

}  // namespace

ItemPtr FishingGUI::selected_bait() const {
    // The number is an index into _avaliable_baits, so it has to be set anew whenever that list is
    // rebuilt.
    return _cur_bait_num == NO_BAIT ? nullptr : _avaliable_baits.at(_cur_bait_num);
}

std::string FishingGUI::selected_bait_id() const { return selected_bait() ? selected_bait()->id : ""; }

void FishingGUI::RecalcAvaliableBaits() {
    _avaliable_baits.clear();
    // The old index may mean another bait in the new list, so the choice falls back to no bait.
    // LoadLastBait can restore it afterwards.
    _cur_bait_num = NO_BAIT;
    for (const ItemPtr& item : MainGame::me->player->data()->inventory) {
        if (item->definition() && item->definition()->type == ItemType::Bait)
            _avaliable_baits.push_back(item);
    }
    const std::string ids = ExtentionTools::JoinToString(std::views::transform(_avaliable_baits, IdOf), ", ");
    LogInfo("#fishing# Recalculated avaliable baits: count=", _avaliable_baits.size(),
            ids.empty() ? "" : "\n{" + ids + "}");
}

void FishingGUI::CycleBait(int step) {
    const int choices = static_cast<int>(_avaliable_baits.size()) + 1;
    // The choices form a ring in which no bait has position 0. With two baits there are three
    // choices, so a step of -1 from no bait gives (0 - 1 + 3) % 3 = 2, the last bait. Adding the
    // count keeps the sum from going negative for steps back of up to one full round.
    _cur_bait_num = (_cur_bait_num - NO_BAIT + step + choices) % choices + NO_BAIT;
    RedrawSelectedBait();
    // The bait changes the weights, so the lists and the percentages on the bar follow.
    UpdateFishesWithWeights(true);
}

void FishingGUI::RedrawSelectedBait() {
    const ItemPtr bait = selected_bait();
    bait_name->SetText(bait ? bait->definition()->GetItemName() : KwL::L("no_bait"));
    bait_decription->SetText(bait ? bait->definition()->GetItemDescription() : KwL::L("no_bait_descr"));
    bait_cell_gui->DrawItem(bait ? bait : Item::empty());
    // Comes after both texts are set, so that the table is arranged around the new ones.
    RepositionTableOn(*bait_text_container);
    LogInfo("#fishing# Changed bait to \"", bait ? bait->id : "no_bate", "\"");
}

void FishingGUI::LoadLastBait() {
    const std::string* last = FindLastBait(*MainGame::me->save, reservoir_data->id);
    // Searches the list that RecalcAvaliableBaits built, so that has to run before. A remembered
    // bait that the player no longer carries gives NO_BAIT. Nothing is redrawn here.
    const auto found = last ? std::ranges::find(_avaliable_baits, *last, IdOf) : _avaliable_baits.end();
    _cur_bait_num =
        found == _avaliable_baits.end() ? NO_BAIT : static_cast<int>(found - _avaliable_baits.begin());
}

void FishingGUI::SaveLastBait() {
    GameSave& save = *MainGame::me->save;
    if (std::string* last = FindLastBait(save, reservoir_data->id)) {
        *last = selected_bait_id();
    } else {
        // Both lists grow together, since FindLastBait empties them when their lengths differ.
        // Fishing without bait is remembered too, as an empty id.
        save.last_bait_reservoirs.push_back(reservoir_data->id);
        save.last_bait_baits.push_back(selected_bait_id());
    }
}

// The bait must not be null, as even the error messages read its id. It is taken by value, so this
// copy remains when RecalcAvaliableBaits clears the list.
void FishingGUI::RemoveBait(ItemPtr bait) {
    if (_avaliable_baits.empty())
        return LogError("FISHING ERROR: avaliable baits list is empty! Can not remove bait \"", bait->id,
                        "\"");
    if (!Contains(_avaliable_baits, bait))
        return LogError("FISHING ERROR: Can not remove bait: _avaliable_baits not contains \"", bait->id,
                        "\"");

    const float wear = bait->definition()->durability_decrease_on_use_speed;
    // A bait that would reach 0 is used up instead. With durability 1 and a wear of 0.4 it goes to
    // 0.6, then to 0.2, and the third use removes it.
    if (bait->definition()->has_durability && bait->durability() > wear) {
        bait->set_durability(bait->durability() - wear);
        return LogInfo("#fishing# Removed ", wear, " durability from bait \"", bait->id,
                       "\" from player inventory.");
    }
    MainGame::me->player->data()->RemoveItem(bait, 1);
    // Also resets the choice to no bait, even if more of the same bait is left.
    RecalcAvaliableBaits();
    LogInfo("#fishing# Removed bait \"", bait->id, "\" from player inventory. New bait: No_Bait");
}
