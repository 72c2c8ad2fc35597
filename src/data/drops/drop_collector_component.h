#pragma once

#include "world/world_game_object_component.h"

namespace engine {
class Collider;
}

class DropResGameObject;

// Picks things up for the player: a few times a second it calls those that are in reach, and it takes each
// one that touches him.
class DropCollectorComponent : public WorldGameObjectComponent {
public:
    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    bool HasUpdate() const override { return true; }

    // For everything that comes to touch the player or goes on touching him.
    void OnTriggerEnter(engine::Collider& other);
    void OnTriggerStay(engine::Collider& other) { OnTriggerEnter(other); }
    // Takes as much of it as there is room for.
    void CheckDrop(Ref<DropResGameObject> drop);
};
