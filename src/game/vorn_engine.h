#pragma once

#include <string>

#include "engine/core/per_run.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

class ItemDefinition;

// Hears what VornEngine has to tell.
class VornEngineCallbacks {
public:
    virtual ~VornEngineCallbacks() = default;
    // Either may be none.
    virtual void OnCurrentItemChanged(Def<ItemDefinition> /*item*/, Def<ItemDefinition> /*prev_item*/) {}
};

// Knows the root of the world and the item that is selected, and tells when that is another one.
class VornEngine {
public:
    static constexpr int LAYER_INTERACTION_COLLIDERS = 8;

    static void Init(Ref<engine::SceneObject> world_root, Shared<VornEngineCallbacks> custom_callbacks);
    static Shared<VornEngineCallbacks> callbacks() { return *_callbacks; }
    static Ref<engine::SceneObject> world_root() { return _world_root; }

    static void _OnItemChanged(Def<ItemDefinition> item);
    // Nothing is selected any more, and nobody is told.
    static void CancelCurrentItem() { _cur_item->clear(); }

private:
    static inline engine::PerRun<Shared<VornEngineCallbacks>> _callbacks;
    static inline engine::PerRun<std::string> _cur_item;
    static inline Ref<engine::SceneObject> _world_root;
};
