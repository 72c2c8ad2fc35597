#pragma once

#include <glm/vec2.hpp>

#include "engine/core/enum.h"

// The numbers that hold everywhere in the game: its version, the grid, the layers of the world and a few
// speeds and distances.
struct VornConsts {
    enum class GameSaveSerializer : int { JSON, Binary };

    static constexpr float VERSION = 1.129f;
    static constexpr float VERSION_INT = 1129;

    static constexpr bool ALPHA_BUILD = false;
    static constexpr bool BUILD_FOR_TRAILER = false;
    static constexpr bool FORCE_MOBS_LAYER = true;
    static constexpr bool REALTIME_UPDATE_GRAPH_FOR_MOBS = true;
    static constexpr bool SHOW_AUTOCRAFT_ONLY_IF_PLAYER_IS_NEAR = false;
    static constexpr bool DASH_AVAILABLE = false;
    static constexpr bool CRAFT_TASK_SYSTEM = true;
    static constexpr GameSaveSerializer GAME_SERIALIZER = GameSaveSerializer::Binary;

    static constexpr float FIXED_DELTA_TIME = 1.0f / 60;
    static constexpr float SLEEP_TIME_SCALE = 10;

    // A cell of the world in its units.
    static constexpr int GRID_SIZE = 96;
    static constexpr int GRID_SIZE_HALF = 48;
    // A pixel of the world's art in the same units.
    static constexpr int ART_PIXEL = 3;
    static constexpr glm::vec2 GRID_SIZE_VECTOR2{96, 96};
    static constexpr glm::vec2 GRID_SIZE_VECTOR2_08{76.8f, 76.8f};

    // Things on the ground: how far the player reaches (in cells), and from where they fly to him (in
    // pixels).
    static constexpr float INTERACTIVE_DROPS_RADUIS = 1.8f;
    static constexpr float INTERACTIVE_DROPS_RADUIS_SQR = 3.24f;
    static constexpr float INTERACTIVE_DROPS_MAGNET_SPEED_K = 1.3f;
    static constexpr float DROPS_MAGNET_RADIUS = 270;
    static constexpr float TECHPOINT_COLLECT_DELAY = 0.7f;
    static constexpr float TECH_POINTS_MAGNET_RADIUS = 200;

    static constexpr int DEFAULT_LAYER = 0;
    static constexpr int INTERACTION_LAYER = 8;
    static constexpr int CHAR_LAYER = 9;
    static constexpr int DOCKS_LAYER = 11;
    static constexpr int LIGHT_LAYER = 12;
    static constexpr int WIDGET_LAYER = 13;
    static constexpr int DROP_LAYER = 14;
    static constexpr int COMBAT_LAYERS = 15;
    static constexpr int VISUAL_FX = 16;
    static constexpr int CAMERA_BOUNDS_LAYER = 17;
    static constexpr int GROUND_LAYER = 18;
    static constexpr int ZONES_LAYER = 19;
    static constexpr int GD_ZONES_LAYER = 21;
    static constexpr int GD_LOGICS_LAYER = 22;
    static constexpr int BUILD_COLLIDERS_LAYER = 23;

    static constexpr int WALLS_MASK = 1 << DEFAULT_LAYER;
    static constexpr int CAMERA_BOUNDS_MASK = 1 << CAMERA_BOUNDS_LAYER;
    static constexpr int DROPS_MASK = 1 << DROP_LAYER;
    static constexpr int ZONES_MASK = 1 << ZONES_LAYER;
    static constexpr int BUILD_COLLIDERS_MASK = 1 << BUILD_COLLIDERS_LAYER;
    static constexpr int WIDGET_MASK = 1 << WIDGET_LAYER;
    static constexpr int PROJECTILE_MASK = 1 << DEFAULT_LAYER | 1 << CHAR_LAYER | 1 << VISUAL_FX;
    static constexpr int OBJ_MASK = PROJECTILE_MASK | 1 << INTERACTION_LAYER;

    static constexpr float PI2 = 6.2831855f;
    static constexpr float PI_DIV_2 = 1.5707964f;

    static constexpr float PLAYER_SPEED = 3.7f;
    static constexpr int BODY_DURABILITY_THAT_COUNTS_AS_100 = 90;
    static constexpr float ZOMBIE_RESURRECT_PERCENTAGE = 0.9f;
    static constexpr bool editor_updates_allowed = true;
};
