#pragma once

#include "data/item_ptr.h"
#include "world/world_game_object_component.h"

namespace engine {
class BoxCollider;
}
class DropResGameObject;
class ObjectDefinition;

// The player's reach: a box before him, and as far to all sides. What he looks at, or else the nearest thing,
// shows its prompt and is the one he uses or works on; of the big things on the ground before him, the
// nearest lights up.
class InteractionComponent : public WorldGameObjectComponent {
public:
    Ref<DropResGameObject> nearest_drop;

    const Ref<WorldGameObject>& nearest() const { return _nearest; }
    Def<ObjectDefinition> nearest_definition() const;
    // The nearest if its work prompt is shown, and the work key takes him there.
    Ref<WorldGameObject> wgo_hilighted_for_work() const;
    // Whether some tool works on it, and whether it answers the interaction key.
    bool nearest_has_action() const;
    bool nearest_has_interaction() const;
    bool has_no_target() const { return !_target_obj; }
    // The key would lift a big thing from the ground first, so only that one shows it.
    bool key_lifts() const { return _key_lifts; }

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

    void UpdateEnableState(ObjType obj_type) override;
    void StartComponent() override;
    bool HasUpdate() const override { return true; }
    void UpdateComponent(float delta_time) override;

private:
    // What is before him, or else around him; also `nearest_drop`.
    Ref<WorldGameObject> FindNearestInteractionObj();
    void Offer(const Ref<WorldGameObject>& thing);

    Ref<engine::BoxCollider> _collider;
    Ref<WorldGameObject> _nearest;
    Ref<WorldGameObject> _target_obj;
    bool _key_lifts = false;
    double _interaction_start_time = 0;
};

// Beside a collider: the player's reach doesn't notice it.
class SkipInteraction : public engine::Component {
    FIELDS(SkipInteraction)
};
