/*
 * Finds which fish may bite at each distance of a reservoir and draws one of them. At keeps fish
 * of weight 0 in its lists if other conditions would make them bite, so the bar can show them,
 * while Pick passes over them. The roll for Pick has to be drawn against the TotalWeight of the
 * same list.
 */
#include "fishing/fish_odds.h"

#include <charconv>
#include <optional>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/small_definitions.h"
#include "engine/core/text.h"

namespace {

constexpr std::string_view ROD_PREFIX = "fishing_rod_";
constexpr float HARDLY_EVER = 0.01f;
constexpr int PROBED_ROD_LEVELS = 3;

// "fishing_rod_2" gives 2. The whole rest must be a number, so "fishing_rod_2b" gives nothing.
// Without the prefix the number is empty, which is logged a second time and gives nothing.
std::optional<int> RodLevel(std::string_view rod) {
    if (!rod.starts_with(ROD_PREFIX)) LogError("Wrong equipped fishing rod: \"", rod, "\"");
    const std::size_t prefix = rod.find(ROD_PREFIX);
    const std::string_view number = rod.substr(prefix == rod.npos ? rod.size() : prefix + ROD_PREFIX.size());
    const char* const end = number.data() + number.size();
    int level = 0;
    const auto [stop, error] = std::from_chars(number.data(), end, level);
    if (error == std::errc() && stop == end) return level;
    LogError("Wrong equipped fishing rod: can not parse rod_lvl \"", number, "\"");
    return {};
}

// No bait, and every bait there is.
std::vector<std::string_view> AllBaits() {
    std::vector<std::string_view> baits{""};
    for (const Def<ItemDefinition>& item : GameBalance::me()->items_data) {
        if (item->type == ItemType::Bait) baits.push_back(item->id);
    }
    return baits;
}

// Tries night and day, the lowest rod levels that the fish has factors for, and each bait, until
// one combination gives a weight above 0.
bool EverBites(const FishDefinition& fish, std::string_view reservoir, int distance) {
    const std::vector<std::string_view> baits = AllBaits();
    for (const bool is_night : {true, false}) {
        for (int level = 0; level < PROBED_ROD_LEVELS && fish.HasRodFactor(level); ++level) {
            for (const std::string_view bait : baits) {
                if (fish.GetTotalWeight(reservoir, is_night, distance, level, bait) > 0) return true;
            }
        }
    }
    return false;
}

}  // namespace

FishOdds::Lists FishOdds::At(const ReservoirsDefinition& reservoir, bool is_night, std::string_view rod,
                             std::string_view bait) {
    Lists lists;
    const std::optional<int> level = RodLevel(rod);
    if (!level) return lists;
    for (const Def<FishDefinition>& fish : GameBalance::me()->fishes_data) {
        // LivesIn comes first because GetTotalWeight logs an error for a reservoir that the fish
        // doesn't name.
        if (!fish->LivesIn(reservoir.id) || !fish->CheckFactors()) continue;
        for (int distance = 1; distance <= FishDefinition::DISTANCES; ++distance) {
            if (!reservoir.dist_avaliables[distance - 1]) continue;
            // A rod level without a factor means weight 0 here, without the error that
            // GetTotalWeight would log. The fish can still be listed through EverBites.
            const float weight = fish->HasRodFactor(*level)
                                     ? fish->GetTotalWeight(reservoir.id, is_night, distance, *level, bait)
                                     : 0;
            if (weight >= HARDLY_EVER || EverBites(*fish, reservoir.id, distance))
                lists[distance - 1].push_back({fish, weight});
        }
    }
    return lists;
}

float FishOdds::TotalWeight(std::span<const FishWithWeight> fishes) {
    float total = 0;
    for (const FishWithWeight& entry : fishes) total += entry.weight;
    return total;
}

// With weights 2, 0 and 3, a roll of 1 picks the first fish and a roll of 2 the third. A roll of 5
// passes the whole list without a break and keeps the last fish that has a weight.
Def<FishDefinition> FishOdds::Pick(std::span<const FishWithWeight> fishes, float roll) {
    Def<FishDefinition> picked;
    float passed = 0;
    for (const auto& [fish, weight] : fishes) {
        if (weight > 0) picked = fish;
        if ((passed += weight) > roll) break;
    }
    return picked;
}

// The bar and the record of a catch both build their keys here, and saves hold them, so a changed
// format would no longer match old entries.
std::string FishOdds::KnownFishKey(std::string_view reservoir, int distance, std::string_view item_id) {
    return engine::Join(reservoir, ":", distance, ":",
                        ItemDefinition::StaticGetNameWithoutQualitySuffix(item_id));
}
