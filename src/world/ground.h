#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/component.h"
#include "game/custom_update_behaviour.h"

enum class GroudType : int { None, Grass, Dirt, Sand, Swamp, Rocks, Shit, Rug = 100, Wood };
ENUM(GroudType, None, Grass, Dirt, Sand, Swamp, Rocks, Shit, Rug, Wood);

// Beside a picture and a collider: what this floor is made of, for steps and footprints.
class Ground : public engine::Component {
public:
    using GroudType = ::GroudType;

    GroudType type = GroudType::None;

    FIELDS(Ground, type)
};

// Keeps a picture that lies flat on the ground behind all that stands, wherever it is moved.
class GroundObject : public engine::Component, public ICustomUpdateBehaviour {
public:
    static float GetGroundZ(glm::vec2 pos);
    // One that can't move any more is placed a last time.
    void set_can_move(bool value);

    void OnEnable() override;
    void OnDisable() override;
    void CustomUpdate() override;

private:
    bool _can_move = true;

    FIELDS(GroundObject)
};
