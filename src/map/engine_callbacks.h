#pragma once

#include "game/vorn_engine.h"

// Lets a thing that can be placed float before the player while he holds it.
class EngineCallbacks : public VornEngineCallbacks {
public:
    void OnCurrentItemChanged(Def<ItemDefinition> item, Def<ItemDefinition> prev_item) override;
};
