#pragma once

#include <glm/vec2.hpp>

#include "characters/base_character_component.h"
#include "foundation/direction.h"
#include "story/my_flow_node.h"

// Base of the nodes that turn a character.
class FacingNode : public MyFlowNode {
protected:
    // The ways to say where he looks. The first that is given counts; with none he stays as he is, and Turn
    // answers false.
    struct Facing {
        WGOInput to_wgo;
        ValueInput<Direction> direction;
        ValueInput<glm::vec2> vector;  // counts only when it stands in the graph

        bool Turn(BaseCharacterComponent& character) const {
            if (const Ref<WorldGameObject> other = to_wgo()) {
                character.LookAt(other);
            } else if (const Direction way = direction(); way != Direction::None) {
                character.LookAt(way);
            } else if (!vector.IsDefault()) {
                character.LookAt(vector());
            } else {
                return false;
            }
            return true;
        }
    };

    Facing InputFacing() {
        return {InputWGO("Direction to WGO"), Input<Direction>("Direction Enum"),
                Input<glm::vec2>("Direction Vector2")};
    }

    FIELDS(FacingNode)
};
