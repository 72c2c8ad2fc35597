#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/graphs/behaviour_task.h"
#include "foundation/text/engine_words.h"

class BaseCharacterComponent;
class WorldGameObject;

// Whom the tasks of a behaviour tree act for, and on. The tree lies on the visual part of a world object.
// What is missing throws, which makes the task fail.
class TaskActor {
public:
    // None when the tree is no part of a world object.
    Ref<WorldGameObject> self_wgo();
    BaseCharacterComponent& self_ch();
    static Ref<WorldGameObject> player_wgo();
    // From itself to the player, in cells.
    glm::vec2 WayToPlayer();
    const std::string& self_name() const;

protected:
    ~TaskActor() = default;
    virtual engine::SceneObject& tree_object() const = 0;

private:
    Ref<WorldGameObject> _self_wgo;
};

// The base of all that a mob or a villager does.
class WGOBehaviourAction : public engine::ActionTask, public TaskActor {
protected:
    engine::SceneObject& tree_object() const final { return object(); }

    FIELDS(WGOBehaviourAction)
};

// The base of all that it asks itself.
class WGOBehaviourCondition : public engine::ConditionTask, public TaskActor {
protected:
    engine::SceneObject& tree_object() const final { return object(); }

    FIELDS(WGOBehaviourCondition)
};
