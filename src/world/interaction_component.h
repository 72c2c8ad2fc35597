#pragma once

#include <vector>

#include "data/item_ptr.h"
#include "world/world_game_object_component.h"

namespace engine {
class BoxCollider;
}
class DropResGameObject;

// The player's reach: a box before him. Of the things that it touches, the one he faces shows its prompt and
// is the one he uses or works on; of the big things on the ground, the nearest lights up.
class InteractionComponent : public WorldGameObjectComponent {
public:
    Ref<DropResGameObject> nearest_drop;

    const Ref<WorldGameObject>& nearest() const { return _nearest; }
    void set_nearest(Ref<WorldGameObject> value);
    Def<ObjectDefinition> nearest_definition() const;
    // Whether some tool works on it, and whether it answers the interaction key.
    bool nearest_has_action() const;
    bool nearest_has_interaction() const;
    bool has_no_target() const { return !_target_obj; }

    using WorldGameObjectComponent::Interact;
    // Uses the nearest thing; false when there is none. The seconds are counted until StopInteraction.
    bool Interact(bool interaction_start);
    void StopInteraction() { _interaction_start_time = 0; }
    // Shows the nearest thing's prompt anew.
    void UpdateNearestHint();

    // The equipped tool that works on it, or none.
    ItemPtr GetWorkToolTypeForObj(Ref<WorldGameObject> wobj) const;
    ItemPtr GetWorkToolTypeForNearest() const;
    bool CanWorkWith(Ref<WorldGameObject> wobj) const;

    void UpdateEnableState(ObjectDefinition::ObjType obj_type) override;
    void StartComponent() override;
    bool HasUpdate() const override { return true; }
    void UpdateComponent(float delta_time) override;

private:
    void FindNearestInteractionObj();
    void FindNearestDrop();
    void UpdateInteractionNearest();
    Ref<WorldGameObject> FindCurrentInteractionNearest() const;

    Ref<engine::BoxCollider> _collider;
    std::vector<Ref<WorldGameObject>> _collisions;  // in the order of their coming
    Ref<WorldGameObject> _nearest;
    Ref<WorldGameObject> _target_obj;
    double _interaction_start_time = 0;
};

// Beside a collider: the player's reach doesn't notice it.
class SkipInteraction : public engine::Component {
    FIELDS(SkipInteraction)
};
