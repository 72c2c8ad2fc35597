#pragma once

#include <vector>

#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

class SimplifiedObject;

// Turns the placeholders of the world into the full objects before play begins, in as many frames as it takes
// to keep the loading screen moving.
class GameAwakenerEngine : public engine::Component {
public:
    static inline engine::PerRun<bool> prewarm_finished{[] { return true; }};
    static inline engine::PerRun<int> left_objects_to_prewarm;
    static inline engine::PerRun<int> was_objects_to_prewarm;

    static Ref<GameAwakenerEngine> me();
    static void Init();
    // Collects the placeholders, and begins to restore them.
    static void ScanMap();
    static void PreWarm();
    static void Stop();

    void Update() override;

private:
    std::vector<Ref<SimplifiedObject>> _objs;
    std::size_t _prewarm_iterator = 0;

    FIELDS(GameAwakenerEngine)
};
