#pragma once

#include "engine/render/sorting_layer.h"
#include "engine/scene/scene_object.h"
#include "game/saves/serializable_wgo.h"

class ChunkedGameObject;

// Stands in the scene for an object that is made only when a game starts, so that the scene loads quickly.
class SimplifiedObject : public engine::Component {
public:
    // What the full object gets.
    int sg_grid_divider = 1;
    int sg_fine_tune_z = 0;
    int go_layer = 0;
    engine::SortingLayer spr_sorting_layer_id;
    int spr_sorting_order = 0;
    Ref<ChunkedGameObject> chunk;  // of the full object, once it is there

    // Makes the full object in its place; none when that has been done.
    virtual Ref<engine::SceneObject> Restore() { return nullptr; }
    // All below an object, at once.
    static void RestoreAll(engine::SceneObject& root);

protected:
    void CommonRestore(engine::SceneObject& o);

    FIELDS(SimplifiedObject, sg_grid_divider, sg_fine_tune_z, go_layer, spr_sorting_layer_id,
           spr_sorting_order)
};

// Becomes the world object of its record.
class SimplifiedWGO : public SimplifiedObject {
public:
    float floor_line = 0;
    int fine_tune_z = 0;
    SerializableWGO swgo;

    Ref<engine::SceneObject> Restore() override;
    bool restored() const { return _restored; }

private:
    bool _restored = false;

    FIELDS(SimplifiedWGO, floor_line, fine_tune_z, swgo)
};

// Gives way to a copy of a piece of scenery.
class SimplifiedNonWGO : public SimplifiedObject {
public:
    Ref<engine::SceneObject> prefab;

    Ref<engine::SceneObject> Restore() override;

    FIELDS(SimplifiedNonWGO, prefab)
};
