#pragma once

#include <cstdint>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

// A thing of the world that can't be touched: a wall, a floor, a pillar, the place of a spawner.
class WorldSimpleObject : public engine::Component {
public:
    enum class WSOType : int {
        Nothing = -1,
        WallStraight,
        WallCorner,
        Floor,
        Spawner,
        InteriorFence,
        InteriorColumn
    };

    WSOType wso_type = WSOType::Nothing;
    std::int64_t unique_id = -1;

    FIELDS(WorldSimpleObject, wso_type)
};
ENUM(WorldSimpleObject::WSOType, Nothing, WallStraight, WallCorner, Floor, Spawner, InteriorFence,
     InteriorColumn);
