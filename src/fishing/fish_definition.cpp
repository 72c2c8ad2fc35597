/*
 * Reads the weight lists of a fish and works out from its factors how readily and how soon it
 * bites. GetTotalWeight multiplies the base weight of the reservoir by one factor each for time of
 * day, distance, rod and bait, so a single factor of 0 rules the fish out. Bad arguments are
 * logged and also give 0. A bait that the fish has no entry for counts as no bait, both for the
 * weight and for the wait.
 */
#include "fishing/fish_definition.h"

#include <algorithm>
#include <ranges>

#include "engine/core/read_number.h"
#include "engine/core/text.h"
#include "foundation/text/engine_words.h"

TYPE(FishDefinition, BalanceBaseObject);
TYPE(FishDefinition::WeightData);
TYPE(FishDefinition::BaitData);

std::vector<FishDefinition::WeightData> FishDefinition::WeightData::ParseWeightDatas(std::string text) {
    // Spaces inside names vanish too. Of "&#xd;" the semicolon remains, which merely ends a piece;
    // the empty pieces this leaves are skipped below.
    for (const char* filler : {" ", "\n", "&#xd", "\r", "\t"}) engine::ReplaceAll(text, filler, "");
    std::vector<WeightData> weights;
    for (const auto part : std::views::split(text, ';')) {
        const std::string_view piece(part.begin(), part.end());
        if (piece.empty()) continue;
        if (std::ranges::count(piece, '=') != 1) {
            LogError("Wrong weights data!");
            continue;
        }
        WeightData data{std::string(piece.substr(0, piece.find('=')))};
        std::string_view number = piece.substr(data.data_name.size() + 1);
        // A leading plus is dropped before the number is read, so "mere=+5" gives 5.
        if (number.starts_with('+')) number.remove_prefix(1);
        if (const std::optional<float> weight = engine::ReadNumber<float>(number)) {
            data.weight = *weight;
            weights.push_back(std::move(data));
        } else {
            LogError("Wrong weights data: can not parse \"", piece, "\"");
        }
    }
    return weights;
}

float FishDefinition::GetTotalWeight(std::string_view reservoir_name, bool is_night, int distance,
                                     int rod_lvl, std::string_view bait) const {
    // Logs, then yields 0 through the comma operator, so that each check can return in one
    // statement.
    const auto fail = [](const auto&... why) { return LogError(why...), 0.0f; };
    if (reservoir_name.empty()) return fail("Reservoir is null!");
    // Of entries that name the same, the last one counts.
    const auto base =
        std::ranges::find(base_weight.rbegin(), base_weight.rend(), reservoir_name, &WeightData::data_name);
    if (base == base_weight.rend())
        return fail("Not found reservoir \"", reservoir_name, "\" in fish \"", id, "\"");
    if (distance < 1 || distance > DISTANCES) return fail("Fishing distance is wrong: \"", distance, "\"");
    if (!HasRodFactor(rod_lvl)) return fail("Fishing rod is wrong: \"", rod_lvl, "\"");
    // Together with the checks of distance and rod, this keeps the indexes below within their
    // lists.
    if (!CheckFactors()) return 0;

    const auto liked = std::ranges::find(baits_mod.rbegin(), baits_mod.rend(), bait, &BaitData::bait_name);
    const BaitData& on_hook = bait.empty() || liked == baits_mod.rend() ? no_bait_mod : *liked;
    // A base of 5, a night factor of 2, a distance factor of 0.5, a rod factor of 1 and a bait
    // factor of 2 give 10.
    return base->weight * time_of_day_mods[is_night ? 0 : 1] * distance_mods[distance - 1] *
           rod_mods[rod_lvl] * on_hook.weight_k;
}

float FishDefinition::GetWaitTime(std::string_view bait) const {
    const auto liked = std::ranges::find(baits_mod, bait, &BaitData::bait_name);
    return (bait.empty() || liked == baits_mod.end() ? no_bait_mod : *liked).wait_time;
}

bool FishDefinition::LivesIn(std::string_view reservoir_name) const {
    return std::ranges::count(base_weight, reservoir_name, &WeightData::data_name) > 0;
}

bool FishDefinition::CheckFactors() const {
    // Longer lists pass; the surplus factors are not read by GetTotalWeight.
    if (time_of_day_mods.size() >= 2 && std::ssize(distance_mods) >= DISTANCES) return true;
    LogError("The fish \"", id, "\" needs two factors for the time of day and three for the distance");
    return false;
}
