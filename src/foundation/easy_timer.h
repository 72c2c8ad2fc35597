#pragma once

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

// A call that comes later and belongs to the scene in which it was made: it ends with the scene. It can count
// the time that passes for the player, whatever the game's clock does.
class EasyTimer : public engine::Component {
public:
    // None, with an error, without a callback. It may call back in this very frame.
    static Ref<EasyTimer> Add(double seconds, Callback<> callback, bool depends_on_scale = true);

    void Stop();
    // Calls back now.
    void OnComplete();

    // Both are for all timers on active objects.
    static void StopAllTimers();
    static void ForceAllTimersComplete();

    void Update() override;

private:
    double Now() const;

    Callback<> _delegate;
    double _end_time = 0;
    bool _depends_on_scale = true;
    bool _active = true;

    FIELDS(EasyTimer)
};
