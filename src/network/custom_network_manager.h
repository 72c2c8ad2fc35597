#pragma once

#include "engine/core/per_game.h"
#include "engine/scene/scene_object.h"
#include "foundation/engine_words.h"

// Lets several people play in one world. An ordinary game switches it off and only asks it what a player is
// made from.
class CustomNetworkManager : public engine::Component {
public:
    static inline Ref<CustomNetworkManager> me;
    static inline engine::PerGame<bool> is_running;

    Ref<engine::SceneObject> player_prefab;

    void Awake() override { me = this; }

    FIELDS(CustomNetworkManager, player_prefab)
};
