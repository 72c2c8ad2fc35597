#pragma once

#include "crafting/craft_definition.h"

// The recipe for putting an object into the world, or for taking it away.
class ObjectCraftDefinition : public CraftDefinition {
public:
    enum class BuildType : int { Put, Remove, None };

    Id<Named::Object> out_obj;
    BuildType build_type = BuildType::Put;
    std::vector<Id<Named::Object>> builder_ids;  // the desks that offer it
    bool enabled = true;
    std::string sub_zone_id;  // the part of the zone it has to stand in

    FIELDS(ObjectCraftDefinition, out_obj, build_type, builder_ids, enabled, sub_zone_id)
};
ENUM(ObjectCraftDefinition::BuildType, Put, Remove, None);
