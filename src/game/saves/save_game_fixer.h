#pragma once

#include "engine/core/per_run.h"

class WorldGameObject;

// Frees those who were saved in the middle of a walk that they can't take up again.
class SaveGameFixer {
public:
    // For each object that comes out of a save.
    static void UnstuckWGO(WorldGameObject& wgo);
    // When all of them are in place.
    static void OnAfterAllInits();

private:
    static inline engine::PerRun<bool> _need_reset_donkey_flag;
};
