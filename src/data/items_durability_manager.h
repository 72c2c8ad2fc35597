#pragma once

#include <vector>

#include "data/item_ptr.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

class WorldGameObject;

// Lets things rot and the player's cooldowns run out. Every tenth frame it wears what he carries, what lies
// on the ground and, spread over some frames, what lies in the objects of the world.
class ItemsDurabilityManager : public engine::Component {
public:
    static constexpr int FRAMES_PERIOD = 10;
    static constexpr int BREAK_WGOS_CYCLE_INTO_FRAMES = 4;

    // Begins to watch these very lists, which have to stay where they are.
    static void Init(const std::vector<Ref<WorldGameObject>>& wgos_list,
                     const std::vector<ItemPtr>& drops_list);
    static void Stop();
    // Once in each frame in which the world goes on.
    static void EveryFrameUpdate(float delta_time);

private:
    void DoRecalc(float delta_time);
    engine::Routine DoRecalcStep(float delta_time);

    static inline Ref<ItemsDurabilityManager> _me;

    const std::vector<Ref<WorldGameObject>>* _objs = nullptr;
    const std::vector<ItemPtr>* _drop_items = nullptr;
    bool _inited = false;
    int _frames = 0;
    float _delta_time = 0;
    bool _running = false;   // the objects are being worked through
    float _stored_time = 0;  // of the passes that came meanwhile

    FIELDS(ItemsDurabilityManager)
};
