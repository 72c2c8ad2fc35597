#pragma once

#include <glm/vec3.hpp>
#include <optional>

// Keeps what is written over a thing out of the player's face. While he stands at the thing it rises over his
// hat; it comes down when he has stepped aside. Places and sizes are the world's.
class OverHisHat {
public:
    // How far what stands at this point has to be lifted in this frame: while it is up, to this height at
    // least.
    float Lift(glm::vec3 point, bool is_up, float height);

    // The top of his hat, or of what he carries there.
    static float Top();
    // The same with the keys above it for what he stands at.
    static float TopOfKeys();
    // Whether something so wide would lie there on him or on these keys.
    static bool Covers(glm::vec3 point, float width);
    // Whether a text that is not for him has to give way.
    static bool Hides(glm::vec3 point, float width);

private:
    bool _is_up = false;
    std::optional<float> _lift;
};
