#pragma once

#include <optional>
#include <string>
#include <vector>

#include "crafting/multiquality_craft_result.h"
#include "data/item_ptr.h"
#include "foundation/text/engine_words.h"

class CraftDefinition;

// What a station is making: a recipe, so many times, and the goods that were taken for it. There is one for
// each repetition, so what comes later can tell by it whether it is still meant.
struct CraftRun {
    Def<CraftDefinition> craft;
    int amount = 1;                   // repetitions, with the one in progress
    std::vector<ItemPtr> used_items;  // for all these
    ItemPtr particular_item;          // it and the tool are on that list too
    ItemPtr tool;                     // wears
    std::string multiquality_item_id;
    std::optional<MultiqualityCraftResult> multiquality_result;
    bool output_given = false;      // the repetition is over but for its scripts
    bool worker_is_paused = false;  // until there is room for what he has made

    // The wear may go below 0 until the repetition is over, so that undoing it gives exactly what there was.
    void WearTool(float share) const;
    // Takes the share of the repetition in progress off the goods, once.
    void StrikeOff();
    // The next repetition, with what is left.
    CraftRun Next() const;
};
