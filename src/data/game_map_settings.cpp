/*
 * Finds the map colour for a kind of ground; the first zone of that kind wins.
 */
#include "data/game_map_settings.h"

TYPE(GameMapSettings, engine::Asset);
TYPE(GameMapSettings::GameMapZoneDescription);

glm::vec4 GameMapSettings::GetColorOfType(GameMapZoneType t) const {
    for (const GameMapZoneDescription& zone : zones) {
        if (zone.zone_type == t) return zone.color;
    }
    return {0, 1, 1, 1};
}
