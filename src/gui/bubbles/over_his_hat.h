#pragma once

#include <glm/vec3.hpp>
#include <optional>

// Keeps what is written over a thing out of the player's face. While he stands at the thing it rises over his
// hat; it comes down when he has stepped aside. Heights are the world's.
class OverHisHat {
public:
    // How far what stands at this point has to be lifted in this frame: while it is up, to this height at
    // least.
    float Lift(glm::vec3 point, bool is_up, float height);

    // The top of his hat, or of what he carries there.
    static float Top();
    // The same with the keys above it for what he stands at.
    static float TopOfKeys();
    // Whether what stands at this point would lie on him or on these keys.
    static bool Hides(glm::vec3 point);
    // What belongs to another thing is not shown there while he has keys.
    static bool HidesKeys(glm::vec3 point);

private:
    bool _is_up = false;
    std::optional<float> _lift;
};
