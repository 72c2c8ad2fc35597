#pragma once

#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "game/custom_update_behaviour.h"
#include "game/ordered_list.h"

class WorldGameObject;

// Drives the world, once a frame while a game is on: physics, every enabled world object, a slice of each
// list of small things, and then crafts, wear and buffs. A pause stops all but the late pass.
class CustomUpdateManager : public engine::Component {
public:
    enum class UpdateType : int { Regular, Late };

    // A list of which only so many entries have their turn in one frame. One joins it when enabled and leaves
    // it when disabled: `regular_updates->AddToList(this, this)`.
    class UpdateLoop {
    public:
        UpdateLoop(UpdateType type, int per_frame, int room);

        // The loop takes the argument of its own kind.
        void AddToList(const Ref<ICustomUpdateBehaviour>& regular,
                       const Ref<ICustomLateUpdateBehaviour>& late);
        void RemoveFromList(const Ref<ICustomUpdateBehaviour>& regular,
                            const Ref<ICustomLateUpdateBehaviour>& late);

    private:
        friend class CustomUpdateManager;

        UpdateType updateType;
        OrderedList<ICustomUpdateBehaviour> updateList;
        OrderedList<ICustomLateUpdateBehaviour> lateUpdateList;
        int maxUpdatesPerLoop;
        int index = 0;  // whose turn is next
    };

    static Ref<CustomUpdateManager> me;
    // The enabled world objects; each adds and removes itself: `wgos->Add(this)`.
    static engine::PerRun<OrderedList<WorldGameObject>> wgos;
    static engine::PerRun<UpdateLoop> regular_updates;
    static engine::PerRun<UpdateLoop> late_updates;
    // Short lists, for what moves before the player's eyes.
    static engine::PerRun<UpdateLoop> high_prio_updates;
    static engine::PerRun<UpdateLoop> high_prio_late_updates;

    static void Init();
    static void CustomFixedUpdate(float step);
    // Gives the next slice of a list its turn.
    static void RunUpdateLoop(UpdateLoop& loop);

    void Update() override;
    void LateUpdate() override;

    FIELDS(CustomUpdateManager)
};
