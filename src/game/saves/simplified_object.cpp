/*
 * Exchanges the light placeholders of a scene for full objects. RestoreAll calls Restore on each
 * one it finds: a SimplifiedWGO builds the world object on its own scene object and removes only
 * itself, while a SimplifiedNonWGO clones its prefab and destroys the object it stood on. Both
 * pass through CommonRestore, which copies the display settings and starts the chunk.
 */
#include "game/saves/simplified_object.h"

#include "engine/render/sprite_renderer.h"
#include "map/chunked_game_object.h"
#include "world/ground.h"
#include "world/look/round_and_sort_component.h"
#include "world/optimized_collider.h"

using engine::SceneObject;

TYPE(SimplifiedObject, engine::Component);
TYPE(SimplifiedWGO, SimplifiedObject);
TYPE(SimplifiedNonWGO, SimplifiedObject);

namespace {

// Ground never moves, and nobody bumps into it.
void SettleGround(SceneObject& ground) {
    if (auto* collider = ground.GetComponent<OptimizedCollider2D>()) engine::Destroy(collider);
    if (auto* sorter = ground.GetComponent<RoundAndSortComponent>()) {
        // One last forced update, as this component won't sort the ground once it is gone.
        sorter->DoUpdateStuff(true);
        engine::Destroy(sorter);
    }
}

}  // namespace

void SimplifiedObject::RestoreAll(SceneObject& root) {
    // The list is complete before the first Restore, which adds and destroys objects.
    const auto placeholders = root.GetComponentsInChildren<SimplifiedObject>(engine::Among::All);
    LogInfo("Restoring objects on scene: ", placeholders.size());
    for (SimplifiedObject* placeholder : placeholders) placeholder->Restore();
}

void SimplifiedObject::CommonRestore(SceneObject& o) {
    o.SetLayer(go_layer);
    o.SetName(object().name());
    if (auto* snap = o.GetComponent<SnapToGridComponent>()) {
        snap->grid_divider = sg_grid_divider;
        snap->fine_tune_z = sg_fine_tune_z;
    }
    if (auto* picture = o.GetComponent<engine::SpriteRenderer>()) {
        picture->sorting_layer = spr_sorting_layer_id;
        picture->sorting_order = spr_sorting_order;
    }
    chunk = o.GetComponent<ChunkedGameObject>();
    if (chunk) chunk->Start();
}

Ref<SceneObject> SimplifiedWGO::Restore() {
    // The flag is set before any work, so a second call doesn't add the components twice.
    if (std::exchange(_restored, true)) return nullptr;
    auto& sorter = object().AddComponent<RoundAndSortComponent>();
    sorter.floor_line = floor_line;
    sorter.fine_tune_z = fine_tune_z;
    // CommonRestore looks for this component, so it must be there before.
    object().AddComponent<ChunkedGameObject>();
    auto& wgo = object().AddComponent<WorldGameObject>();
    wgo.ForceDeinitComponents();
    CommonRestore(object());
    wgo.RestoreFromSerializedObject(swgo, false);
    engine::Destroy(this);
    return &object();
}

Ref<SceneObject> SimplifiedNonWGO::Restore() {
    if (object().destroying()) return nullptr;
    // What is culled starts hidden, until the camera comes near.
    if (prefab->GetComponent<ChunkedGameObject>()) prefab->SetActive(false);
    SceneObject& copy = prefab->Clone(object().parent());
    copy.SetLocalPosition(object().local_position());
    copy.SetLocalScale(object().local_scale());
    copy.SetLocalRotation(object().local_rotation());
    CommonRestore(copy);
    if (chunk) {
        chunk->ResetAtTheBeginning();
        chunk->Init();
    }
    // Only now, as the name and the place were still read from it. From here on destroying() turns
    // away a second call.
    engine::Destroy(&object());
    if (copy.GetComponent<Ground>()) SettleGround(copy);
    return &copy;
}
