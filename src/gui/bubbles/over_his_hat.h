#pragma once

#include <glm/vec3.hpp>
#include <optional>

// Keeps what is written over a thing out of the player's face. While he stands at the thing it rises over his
// hat; it comes down when he has stepped aside.
class OverHisHat {
public:
    // How far it has to be lifted in this frame, if it stands at this point of the world.
    float Lift(glm::vec3 point, bool is_at_hand) { return Lift(point, is_at_hand, point.y); }
    // The same for what stands over something else that may be over him, at this height.
    float Lift(glm::vec3 point, bool is_at_hand, float height_of_other);

private:
    bool _is_up = false;
    std::optional<float> _lift;
};
