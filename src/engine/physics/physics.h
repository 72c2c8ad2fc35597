#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/callback.h"
#include "engine/physics/shape.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Collider;

// The world of all colliders: who is where, and what moves next. Nothing moves by itself; the game asks for
// each step. Questions are answered by exact forms as they are at that moment, without a step.
class Physics {
public:
    // All colliders that overlap the shape and whose object is on one of the layers (bit n is layer n),
    // triggers included, in the order in which they came into the world.
    static std::vector<Collider*> Find(const Shape& shape, std::uint32_t layers);

    // The rectangle around all colliders of an object and those below it.
    static Rect Bounds(const SceneObject& object, Among among = Among::Active);

    // Moves all bodies by the fixed step of the clock, then tells who met and who parted.
    static void Step();
    // Fires at the start of each step, with its length in seconds.
    static Event<float>& stepping();
};

}  // namespace engine
