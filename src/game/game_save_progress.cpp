/*
 * Keeps the lists of what the player has unlocked, along with the toolbar. The lists are plain
 * vectors of ids searched from end to end, and additions go through AddOnce so that an id is not
 * entered twice. The toolbar has a fixed place for each index, and an emptied slot is an empty
 * string, so taking something off does not move its neighbours.
 */
#include "game/game_save.h"

#include <algorithm>

#include "data/item_definition.h"

namespace {

bool Contains(const std::vector<std::string>& list, const std::string& id) {
    return std::find(list.begin(), list.end(), id) != list.end();
}

void AddOnce(std::vector<std::string>& list, const std::string& id) {
    if (!Contains(list, id)) list.push_back(id);
}

}  // namespace

void GameSave::UnlockTech(const std::string&) { PENDING("the progress of the player"); }

void GameSave::RevealHiddenTech(const std::string&) { PENDING("the progress of the player"); }

bool GameSave::CanBuyTech(const std::string&) const {
    PENDING("the progress of the player");
    return {};
}

bool GameSave::BuyTech(const std::string&) {
    PENDING("the progress of the player");
    return {};
}

void GameSave::UnlockAllTechsForTest() { PENDING("the progress of the player"); }

// A leading '@' is cut off before the id is compared, so "@saw" and "saw" end up as one entry
// "saw". What the target already holds stays in its order.
void GameSave::CopyLists(const std::vector<std::string>& from, std::vector<std::string>& to) {
    for (const std::string& id : from) AddOnce(to, id.starts_with('@') ? id.substr(1) : id);
}

void GameSave::UnlockPerk(const std::string&) { PENDING("the progress of the player"); }

void GameSave::UnlockPhrase(const std::string& phrase) { AddOnce(unlocked_phrases, phrase); }

void GameSave::AddPhraseToBlackList(const std::string& phrase) { AddOnce(black_list_of_phrases, phrase); }

void GameSave::UnlockCraft(const std::string& craft_id) { AddOnce(unlocked_crafts, craft_id); }

// Removes each equal entry; an id that was not unlocked changes nothing.
void GameSave::LockCraft(const std::string& craft_id) { std::erase(unlocked_crafts, craft_id); }

bool GameSave::IsCraftVisible(const CraftDefinition&) const {
    PENDING("the progress of the player");
    return {};
}

bool GameSave::IsWorkAvailible(const ObjectDefinition&) const {
    PENDING("the progress of the player");
    return {};
}

// A survey counts if it was done for this very id or for the id without its quality suffix, so one
// survey of the plain item answers for its qualities.
bool GameSave::IsSurveyComplete(const std::string& item_id) const {
    return Contains(completed_one_time_crafts, "surv:" + item_id) ||
           Contains(completed_one_time_crafts,
                    "surv:" + ItemDefinition::StaticGetNameWithoutQualitySuffix(item_id));
}

// The kind of craft makes no difference to the answer.
bool GameSave::IsSurveyComplete(CraftSubType, const std::string& item_id) const {
    return IsSurveyComplete(item_id);
}

void GameSave::OnFinishedCraft(const CraftDefinition&) { PENDING("the progress of the player"); }

void GameSave::OnMetNPC(const std::string&) { PENDING("the progress of the player"); }

void GameSave::OnEnteredWorldZone(const WorldZone&) { PENDING("the progress of the player"); }

void GameSave::SetTaskState(const std::string&, const std::string&, NPCTaskState, Callback<>) {
    PENDING("the progress of the player");
}

void GameSave::SetToolbarEquipped(const std::string& item_id, int index) {
    if (index < 0 || index >= std::ssize(equipped_items)) return;
    // Comes after the range check, so a bad index leaves the item where it was. Clearing the old
    // slot first keeps an item in one slot at most: moving it from 0 to 2 empties 0 and replaces
    // what 2 held.
    UnEquip(item_id);
    equipped_items[index] = item_id;
}

void GameSave::UnEquip(const std::string& item_id) {
    for (std::string& slot : equipped_items) {
        if (slot == item_id) slot.clear();
    }
}

void GameSave::UnEquip(int index) {
    if (index >= 0 && index < std::ssize(equipped_items)) equipped_items[index].clear();
}

// Gives the first matching slot, or -1, which GetEquippedItem and UnEquip accept as an index
// without harm.
int GameSave::GetEquippedIndex(const std::string& item_id) const {
    const auto slot = std::find(equipped_items.begin(), equipped_items.end(), item_id);
    return slot == equipped_items.end() ? -1 : static_cast<int>(slot - equipped_items.begin());
}

std::string GameSave::GetEquippedItem(int index) const {
    return index >= 0 && index < std::ssize(equipped_items) ? equipped_items[index] : std::string();
}
