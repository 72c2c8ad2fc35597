#pragma once

#include <glm/vec2.hpp>

#include "data/item_ptr.h"
#include "engine/core/rect.h"
#include "support/test_game.h"

class MainGame;
class WorldGameObject;
class WorldZone;

// An empty world with a player who stands still, and the few things of tests/fixtures/map to put into it. It
// has no windows and no clock: time passes only for what a test steps.
class SmallWorld {
public:
    OtherContent content{"map"};
    TestGame game;
    Ref<MainGame> main;
    Ref<engine::SceneObject> root;
    Ref<WorldGameObject> player;

    SmallWorld();

    Ref<WorldGameObject> Spawn(const std::string& obj_id, glm::vec2 at = {0, 0}, const std::string& tag = {});
    // Zones are made before their members.
    Ref<WorldZone> AddZone(const std::string& id, const engine::Rect& area,
                           engine::SceneObject* parent = nullptr);
    engine::SceneObject& AddBox(const engine::Rect& area, int layer, engine::SceneObject* parent = nullptr);
    void MoveCamera(glm::vec2 to);
};
