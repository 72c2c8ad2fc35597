#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

class BaseCharacterComponent;

// What a character can see: a fan before it that turns as it does. It lies on a child of the visual part, off
// the layer of walls, and keeps its outline in a trigger there. Lengths count cells, angles degrees.
class VisibilitySector : public engine::Component {
public:
    static constexpr int DELTA_STEP = 20;  // between two points of the arc

    float size = 0;         // how far it reaches
    float start_width = 0;  // of its base
    int angle = 0;          // with 90 it looks ahead
    int delta = 0;          // half its opening

    void Init(Ref<BaseCharacterComponent> ch) { _ch = ch; }
    // Whether the point is in the fan, and no wall is between.
    bool IsTouching(glm::vec3 other_pos, bool ignore_obstacles);
    // Builds the outline from the settings. The first test does it too.
    void SetRawPositions();
    // The outline as it is before any turn, pointing down.
    const std::vector<glm::vec2>& raw_dots() const { return _raw_dots; }

private:
    std::vector<glm::vec2> _raw_dots;
    Ref<BaseCharacterComponent> _ch;
    std::optional<float> _angle;  // by which the trigger is turned

    FIELDS(VisibilitySector, size, start_width, angle, delta)
};
