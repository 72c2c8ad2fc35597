#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

// Marks the root of the world, below which all its objects stand.
class World : public engine::Component {
public:
    // Finds it in the loaded scenes and hands it to the main game.
    static void InitWorldOnApplicationStart();
    // Takes the players out that the scene brought; the first one ever says where a player starts.
    void FindAndRemovePlayerPrefab();
    // In cells.
    static glm::vec3 player_default_pos();

    FIELDS(World)
};
