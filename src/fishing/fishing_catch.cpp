// The fish of the fishing window: which one bites, and what catching it brings.

#include <algorithm>

#include "crafting/craft_definition.h"
#include "crafting/give_back.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/small_definitions.h"
#include "data/item.h"
#include "environment/sound/sounds.h"
#include "environment/time_of_day.h"
#include "fishing/distance_bar.h"
#include "fishing/fishing_gui.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/hud/drop_collect_gui.h"
#include "platform/achievements_system.h"
#include "platform/stats.h"
#include "world/world_game_object.h"

namespace {

// Share by which a wait may differ either way: 10 seconds become 9 to 11.
constexpr float WAIT_SPREAD = 0.1f;

// The recipe that cuts this fish up, or none.
Def<CraftDefinition> FilletCraftFor(const std::string& fish) {
    const GameBalance& balance = *GameBalance::me();
    // The recipe for the green frog doesn't follow the "_fillet" pattern, so its id is spelled
    // out.
    const std::string id =
        fish == "fish_frog_green" ? "raw_meat_sliced_from_fish_frog_green" : fish + "_fillet";
    if (const auto named = balance.GetDataOrNull<CraftDefinition>(id)) return named;
    const auto is_fish = [&](const ItemPtr& item) { return item->id == fish; };
    const auto is_fillet = [](const ItemPtr& item) {
        return item->id.find("fillet_fish") != std::string::npos;
    };
    // When no recipe has the expected id, the first one that needs the fish and puts out an item
    // with "fillet_fish" in its id is taken.
    for (const Def<CraftDefinition>& craft : balance.craft_data) {
        if (std::ranges::any_of(craft->needs, is_fish) && std::ranges::any_of(craft->output, is_fillet))
            return craft;
    }
    return nullptr;
}

// Answers whether it is new there.
bool Note(std::vector<std::string>& known, const std::string& entry) {
    if (Contains(known, entry)) return false;
    known.push_back(entry);
    return true;
}

}  // namespace

// Needs the reservoir and the equipped rod to be set, as both are dereferenced. CycleBait calls it
// with a redraw, GetRandomFish without.
void FishingGUI::UpdateFishesWithWeights(bool update_gui) {
    fishes_with_weights = FishOdds::At(*reservoir_data, TimeOfDay::me->is_night(), _equipped_fishing_rod->id,
                                       selected_bait_id());
    if (update_gui) distance_choosing_bar->UpdateBar(fishes_with_weights);
}

Def<FishDefinition> FishingGUI::GetRandomFish(float& waiting_time) {
    // Night may have fallen since the lists were last built, so they are renewed before the draw.
    UpdateFishesWithWeights(false);
    waiting_time = 0;
    // The throwing distance counts from 1 and the lists from 0.
    const std::vector<FishWithWeight>& fishes = fishes_with_weights.at(_throwing_distance_int - 1);
    const float total = FishOdds::TotalWeight(fishes);
    const float roll = engine::RandomFloat(0, total);
    const Def<FishDefinition> fish = FishOdds::Pick(fishes, roll);
    // Nothing here has a weight above 0; the caller gets null and a waiting time of 0.
    if (!fish) return nullptr;
    waiting_time =
        fish->GetWaitTime(selected_bait_id()) * engine::RandomFloat(1 - WAIT_SPREAD, 1 + WAIT_SPREAD);

    std::vector<std::string> biting;
    for (const FishWithWeight& entry : fishes) {
        // The lists also hold fish that can't bite right now, which the log leaves out.
        if (entry.weight > 0) biting.push_back(entry.fish->id);
    }
    LogInfo("#fishing# Total_weight=", total, ", rand=", roll, " => fish=", fish->id,
            ", waiting_time=", waiting_time, "\n Available fishes: {",
            ExtentionTools::JoinToString(biting, ", "), "}");
    return fish;
}

// Expects _fish to be set. The records below are made whether or not the bag took the fish; only
// the pickup notice and its sound depend on that.
void FishingGUI::GiveCatch() {
    GameSave& save = *MainGame::me->save;
    const std::string id = _fish->id, name = ItemDefinition::StaticGetNameWithoutQualitySuffix(id);
    save.achievements->CheckKeyQuests("fishing_success");
    if (WorldGameObject& player = *MainGame::me->player; GiveBack::ToBag(_fish, player, player)) {
        DropCollectGUI::OnDropCollected(_fish);
        Sounds::PlaySound("pickup");
    }
    Stats::DesignEvent(engine::Join("Fishing:", reservoir_data->id, ":", id));

    // Two records are kept: this one by name alone, for the first catch anywhere, and the one
    // below for each reservoir and distance.
    if (Note(save.known_fishes_clear, name)) {
        save.achievements->CheckKeyQuests("new_fish");
        save.achievements->CheckKeyQuests("new_fish_" + name);
    }
    // The bar looks up the same key, so the fish shows its picture at this distance the next time
    // the bar is updated. A fish already known here ends the method before the recipe.
    if (!Note(save.known_fishes, FishOdds::KnownFishKey(reservoir_data->id, _throwing_distance_int, id)))
        return;
    // Looked up by the name without quality suffix, so a catch of whatever quality leads to the
    // same recipe. A fish without a recipe unlocks nothing.
    if (const Def<CraftDefinition> fillet = FilletCraftFor(name)) save.unlocked_crafts.push_back(fillet->id);
}
