#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class SpriteRenderer;
class Texture;
}  // namespace engine
class GameMapSettings;

// Marks the root of the world, below which all its objects stand.
class World : public engine::Component {
public:
    // Finds it in the loaded scenes and hands it to the main game.
    static void InitWorldOnApplicationStart();
    // Takes the players out that the scene brought; the first one ever says where a player starts.
    void FindAndRemovePlayerPrefab();
    // In cells.
    static glm::vec3 player_default_pos();

    FIELDS(World)
};

// Holds the pictures and the settings that the map of the world is made from. It does nothing in a running
// game.
class EditorGameMap : public engine::Component {
public:
    Shared<engine::Texture> texture;
    Shared<GameMapSettings> settings;
    Ref<engine::SpriteRenderer> texture_renderer;
    Shared<engine::Texture> map_colors_texture;

    FIELDS(EditorGameMap, texture, settings, texture_renderer, map_colors_texture)
};
