#pragma once

#include <glm/vec2.hpp>

// The chunks that the pictures and lights of an object reach into.
struct ChunkExtent {
    int x_min = 0;
    int x_max = 0;
    int y_min = 0;
    int y_max = 0;

    friend bool operator==(const ChunkExtent&, const ChunkExtent&) = default;
};

// The chunks around the camera in which objects are awake.
struct ChunkView {
    glm::ivec2 camera{0};
    glm::ivec2 radius{18, 12};

    bool Sees(const ChunkExtent& extent) const {
        return extent.x_max - camera.x > -radius.x && extent.x_min - camera.x < radius.x &&
               extent.y_max - camera.y > -radius.y && extent.y_min - camera.y < radius.y;
    }
};
