#pragma once

#include <string>
#include <vector>

#include "crafting/object_craft_definition.h"

// A list of recipes: ids, and recipes of its own that no table has.
class CraftsInventory {
public:
    std::vector<Def<ObjectCraftDefinition>> additional_crafts;
    bool is_building = true;                 // its ids are those of building recipes
    CraftType craft_type = CraftType::None;  // the only kind that a window lists of it

    // An id may be in it twice; removing takes out the first.
    void AddCraft(std::string id) { _craft_ids.push_back(std::move(id)); }
    void RemoveCraft(const std::string& id);
    // Unknown ids are left out, with a warning.
    std::vector<Def<CraftDefinition>> GetCraftsList() const;
    // The same for building recipes, followed by the additional ones.
    std::vector<Def<ObjectCraftDefinition>> GetObjectCraftsList() const;

private:
    std::vector<std::string> _craft_ids;

    FIELDS(CraftsInventory, _craft_ids, additional_crafts, is_building, craft_type)
};
