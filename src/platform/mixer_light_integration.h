#pragma once

#include "data/item_ptr.h"
#include "engine/scene/component.h"

// Where a streaming service would learn what happens in the game. None is set up.
class MixerLightIntegration : public engine::Component {
public:
    int enable_mode = 0;

    static bool IsAvailable() { return false; }
    static void Init() {}
    static void ApplyEnableMode(int) {}
    static void StartMixer() {}
    static void StopMixer() {}
    static void OnStartPlayingGame() {}
    static void OnStopPlayingGame() {}
    static void ProcessBody(const ItemPtr&) {}

    FIELDS(MixerLightIntegration, enable_mode)
};

// Where the viewers of a stream would play along.
class MixerPlaysController : public engine::Component {
    FIELDS(MixerPlaysController)
};
