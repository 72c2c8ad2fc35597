#pragma once

#include <string>

#include "engine/scene/component.h"
#include "foundation/engine_words.h"

// A part of the world with its things and people: the graveyard, the church, a garden.
class WorldZone : public engine::Component {
public:
    // The enabled zone with this id, or none.
    static Ref<WorldZone> GetZoneByID(const std::string& zone_id, bool null_is_error = false);

    // What all its things are worth to it.
    float GetTotalQuality() const;

    FIELDS(WorldZone)
};
