#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "fishing/fish_definition.h"
#include "foundation/text/engine_words.h"

class ReservoirsDefinition;

// A fish that lives at one distance. With weight 0 it would bite at another time, rod or bait.
struct FishWithWeight {
    Def<FishDefinition> fish;
    float weight = 0;
};

// What may bite, and how likely.
namespace FishOdds {

// One list for each distance, the nearest first.
using Lists = std::array<std::vector<FishWithWeight>, FishDefinition::DISTANCES>;

// The lists of a water for the rod and the bait of these ids; an empty bait is none.
Lists At(const ReservoirsDefinition& reservoir, bool is_night, std::string_view rod, std::string_view bait);
float TotalWeight(std::span<const FishWithWeight> fishes);
// The fish that a roll from 0 to the total weight falls on; none when nothing has a weight.
Def<FishDefinition> Pick(std::span<const FishWithWeight> fishes, float roll);
// Under which a save knows that this item, of whatever quality, was caught at that distance.
std::string KnownFishKey(std::string_view reservoir, int distance, std::string_view item_id);

}  // namespace FishOdds
