#pragma once

#include <vector>

#include "engine/core/per_run.h"

namespace engine {

class Camera;
class Renderer;

// What there is to draw in the running game.
struct RendererList {
    std::vector<Renderer*> all;  // active ones
    std::vector<Camera*> cameras;
    int groups = 0;  // active sorting groups

    static RendererList& Now();
};

}  // namespace engine
