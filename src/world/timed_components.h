#pragma once

#include "data/item_types.h"
#include "world/world_game_object_component.h"

// What paces a jump or an attack: it tells how far that has come, from 0 to 1, and when it is through. The
// clock and the animator can both do that; a caller picks one.
class PacingComponent : public WorldGameObjectComponent {
public:
    Event<float> on_update;
    Event<> on_loop;

    // Adds one call to each of the two events, or takes one away. Only methods can be taken away again.
    virtual void SetCallbacks(Callback<float> update, Callback<> loop);
    void RemoveCallbacks(const Callback<float>& update, const Callback<>& loop);
};

// Paces by the clock, one run at a time. At its end comes `on_loop`, then `on_update` with 1.
class TimerComponent : public PacingComponent {
public:
    // Refuses 0 seconds, and a second run.
    void Play(float time);
    // The callbacks stay.
    void ClearTimer() { _target_time = _played_time = 0; }
    bool is_running() const { return _target_time != 0; }

    void SetCallbacks(Callback<float> update, Callback<> loop) override;
    bool HasUpdate() const override { return true; }
    void UpdateComponent(float delta_time) override;
    int GetExecutionOrder() const override { return -1; }

private:
    float _target_time = 0;
    float _played_time = 0;
};

// Paces by the animator: the behaviours of its states fire these events, whether this is enabled or not.
class AnimatedBehaviour : public PacingComponent {
public:
    Event<> on_first_loop;
    Event<> on_exit;
    // A swing of a tool of that type has ended, and whether it was a miss.
    Event<ItemType, bool> on_item_loop;
    Event<ItemType, bool> on_item_first_loop;

    void UpdateEnableState(ObjType obj_type) override;
};
