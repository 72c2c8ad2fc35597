#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"

// A fish: where it lives, when and at what it bites.
class FishDefinition : public BalanceBaseObject {
public:
    static constexpr int DISTANCES = 3;

    struct WeightData {
        Id<Named::Reservoir> data_name;  // a reservoir
        float weight = 0;

        // "mere=5; river=0.5". A piece that can't be read is logged and skipped.
        static std::vector<WeightData> ParseWeightDatas(std::string text);

        FIELDS(WeightData, data_name, weight)
    };
    struct BaitData {
        Id<Named::Item> bait_name;
        float weight_k = 0;
        float wait_time = 0;  // seconds until it bites
        FIELDS(BaitData, bait_name, weight_k, wait_time)
    };

    Id<Named::Item> item_id;  // what a catch gives
    std::string fish_preset;  // how it moves on the line
    std::vector<WeightData> base_weight;
    std::vector<float> time_of_day_mods;  // by night, by day
    std::vector<float> distance_mods;     // near, middle, far
    std::vector<float> rod_mods;          // by the level of the rod
    BaitData no_bait_mod;
    std::vector<BaitData> baits_mod;

    // How likely it is to bite, against the other fish there; 0 after an error. Distances count from 1, and
    // an empty bait is none.
    float GetTotalWeight(std::string_view reservoir_name, bool is_night, int distance, int rod_lvl,
                         std::string_view bait) const;
    // About how many seconds it takes to bite.
    float GetWaitTime(std::string_view bait) const;
    bool LivesIn(std::string_view reservoir_name) const;
    bool HasRodFactor(int rod_lvl) const { return rod_lvl >= 0 && rod_lvl < std::ssize(rod_mods); }
    // Whether it has a factor for each time of day and each distance; if not, the log says so.
    bool CheckFactors() const;

    FIELDS(FishDefinition, item_id, fish_preset, base_weight, time_of_day_mods, distance_mods, rod_mods,
           no_bait_mod, baits_mod)
};
