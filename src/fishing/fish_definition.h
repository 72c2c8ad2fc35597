#pragma once

#include <string>
#include <vector>

#include "data/balance_base_object.h"

// A fish: where it lives, when and at what it bites.
class FishDefinition : public BalanceBaseObject {
public:
    struct WeightData {
        std::string data_name;  // a reservoir
        float weight = 0;
        FIELDS(WeightData, data_name, weight)
    };
    struct BaitData {
        std::string bait_name;
        float weight_k = 0;
        float wait_time = 0;  // seconds until it bites
        FIELDS(BaitData, bait_name, weight_k, wait_time)
    };

    std::string item_id;      // what a catch gives
    std::string fish_preset;  // how it moves on the line
    std::vector<WeightData> base_weight;
    std::vector<float> time_of_day_mods;  // by night, by day
    std::vector<float> distance_mods;     // near, middle, far
    std::vector<float> rod_mods;          // by the level of the rod
    BaitData no_bait_mod;
    std::vector<BaitData> baits_mod;

    FIELDS(FishDefinition, item_id, fish_preset, base_weight, time_of_day_mods, distance_mods, rod_mods,
           no_bait_mod, baits_mod)
};
