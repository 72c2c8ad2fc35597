#pragma once

#include <string>
#include <vector>

#include "crafting/object_craft_definition.h"

// A list of recipes: ids, and recipes of its own that no table has.
class CraftsInventory {
public:
    bool is_building = false;
    CraftType craft_type = CraftType::None;

private:
    std::vector<std::string> _craft_ids;
    std::vector<Def<ObjectCraftDefinition>> additional_crafts;

    FIELDS(CraftsInventory, _craft_ids, additional_crafts, is_building, craft_type)
};
