#pragma once

#include <glm/vec2.hpp>

#include "characters/base_character_component.h"
#include "foundation/direction.h"
#include "story/my_flow_node.h"

// Base of the nodes that turn a character.
class FacingNode : public MyFlowNode {
protected:
    // The ways to say where he looks. The first that is given counts; with none he stays as he is.
    struct Facing {
        WGOInput to_wgo;
        ValueInput<Direction> direction;
        ValueInput<glm::vec2> vector;  // counts only when it stands in the graph
        ValueInput<SceneObject> to_object;

        void Turn(BaseCharacterComponent& character) const {
            if (const Ref<WorldGameObject> other = to_wgo()) return character.LookAt(other);
            if (const Direction way = direction(); way != Direction::None) return character.LookAt(way);
            if (!vector.IsDefault()) return character.LookAt(vector());
            if (const Ref<SceneObject> object = to_object()) character.LookAt(object);
        }
    };

    Facing InputFacing() {
        return {InputWGO("Direction to WGO"), Input<Direction>("Direction Enum"),
                Input<glm::vec2>("Direction Vector2"), Input<SceneObject>("Direction to GameObject")};
    }

    FIELDS(FacingNode)
};
