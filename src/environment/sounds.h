#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>

// The sounds of the game by name.
class Sounds {
public:
    // With a position it is fainter the farther away it is.
    static void PlaySound(const std::string& snd, std::optional<glm::vec2> pos = std::nullopt);
};
