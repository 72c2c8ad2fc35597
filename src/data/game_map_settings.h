#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/resources/asset.h"

// The colours in which the kinds of ground are painted on a map of the world.
class GameMapSettings : public engine::Asset {
public:
    enum class GameMapZoneType : int { Ground = 0, Sand = 50, Gravel = 100, Water = 200, Rocks = 255 };
    struct GameMapZoneDescription {
        GameMapZoneType zone_type = GameMapZoneType::Ground;
        glm::vec4 color{0};  // red, green, blue, alpha
        FIELDS(GameMapZoneDescription, zone_type, color)
    };

    std::vector<GameMapZoneDescription> zones;

    // Cyan for a kind without a colour.
    glm::vec4 GetColorOfType(GameMapZoneType t) const;

    FIELDS(GameMapSettings, zones)
};
ENUM(GameMapSettings::GameMapZoneType, Ground, Sand, Gravel, Water, Rocks);
