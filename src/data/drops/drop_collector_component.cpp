/*
 * Finds drops for its owner in two ways: UpdateComponent has the DropsList check which are in
 * reach, and the trigger calls pass touched ones to CheckDrop.
 */
#include "data/drops/drop_collector_component.h"

#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "world/world_game_object.h"

void DropCollectorComponent::StartComponent() {
    // Set before the base class starts, so that its start already finds this value.
    _update_every_frame = 4;
    WorldGameObjectComponent::StartComponent();
}

void DropCollectorComponent::UpdateComponent(float delta_time) {
    // The check runs when DelayedUpdate answers false.
    if (!DelayedUpdate(delta_time)) DropsList::me()->CheckDrops(wgo());
}

void DropCollectorComponent::OnTriggerEnter(engine::Collider& other) {
    // What was touched may be no drop at all; CheckDrop turns the null away.
    CheckDrop(other.object().GetComponent<DropResGameObject>());
}

// With room for 3 of a stack of 5, a copy of 3 is added and 2 stay on the ground. The drop shrinks
// only if AddItem succeeds, so no units are lost.
void DropCollectorComponent::CheckDrop(Ref<DropResGameObject> drop) {
    if (!drop || drop->is_collected) return;
    const int count = wgo()->CanCollectDrop(drop);
    if (count < 1) {
        drop->UnsuccessfullPickup(wgo());
    } else if (count >= drop->res->value) {
        drop->CollectDrop(wgo());
    } else if (wgo()->data()->AddItem(drop->res->Copy(count))) {
        drop->res->value -= count;
        drop->RedrawStackCounter();
    }
}
