#pragma once

#include "engine/core/fields.h"

// A picture of the world, from which its scene can be built again.
class SerializableGameMap {
public:
    // Takes the scene as it is now.
    void SaveSceneToMe(bool at_game_start);

    FIELDS(SerializableGameMap)
};
