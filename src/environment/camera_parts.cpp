/*
 * Confines the camera to a box with room left for the HUD, and keeps a second camera at a
 * character's depth. CameraBounds builds its boundary once, when the camera is ready, and from
 * then on refreshes just the sides that depend on the HUD. SmartTransparentCamera follows the
 * character in depth, and SmartTransparentCamera2 takes its far plane from that one's shift and
 * its zoom from the camera beside it.
 */
#include "environment/camera_parts.h"

#include <algorithm>

#include "characters/player_holds.h"
#include "engine/physics/box_collider.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "foundation/extention_tools.h"
#include "game/game_loader.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "input/vorn_input.h"

TYPE(CameraBounds, engine::Component);
TYPE(SmartTransparentCamera, engine::Component);
TYPE(SmartTransparentCamera2, engine::MaterialEffect);

void CameraBounds::Awake() {
    constexpr float STEP = 0.1f;
    const Ref<engine::BoxCollider> box = object().GetComponent<engine::BoxCollider>();
    box->SetOffset(ExtentionTools::Round(box->offset(), STEP));
    box->SetSize(ExtentionTools::Round(box->size(), STEP));
}

void CameraBounds::Update() {
    if (!GameLoader::camera_initialized) return;
    if (_boundary) return MakeRoomForHud();
    const engine::Rect box =
        Ref<engine::BoxCollider>(object().GetComponent<engine::BoxCollider>())->shape().bounds();
    auto& area = engine::SceneObject::Create(object().name());
    area.SetPosition({box.center(), 0});
    area.SetLocalScale({box.size(), 1});
    area.SetParent(&object(), engine::Keep::WorldPlace);

    _sides = box.Grown(offset * VornConsts::GRID_SIZE);
    _boundary = &area.AddComponent<engine::CameraBoundary>();
    // The right side stays as set here, since MakeRoomForHud moves left, bottom and top alone.
    _boundary->right = _sides.max.x;
    _boundary->ease = ease_type;
    _boundary->seconds = transition_time;
    MakeRoomForHud();
}

void CameraBounds::MakeRoomForHud() {
    const bool is_film = PlayerHolds::IsHeld() && PlayerHolds::is_cinematic();
    glm::vec2 room = is_film ? glm::vec2(0) : hud_room * VornConsts::GRID_SIZE_VECTOR2;
    if (VornInput::touch_active()) room.x /= 2;  // there are buttons on the right, too
    // Beside a room in the middle of a wide picture, the HUD has its room anyway.
    const float free = MainGame::me->world_cam->view().size().x - _sides.size().x;
    // With the area centred, widening it by x shows (free + x) / 2 beyond its left side, so x need
    // not exceed twice the HUD's width less free. If the HUD takes 32 units and 40 are free, 64 -
    // 40 = 24 will do, for (40 + 24) / 2 = 32; from 64 free units on it is 0.
    room.x = std::min(room.x, std::max(2 * hud_room.x * VornConsts::GRID_SIZE - free, 0.0f));
    _boundary->left = _sides.min.x - room.x;
    _boundary->bottom = _sides.min.y - room.y;
    _boundary->top = _sides.max.y + (is_film ? 0 : hud_room_above * VornConsts::GRID_SIZE);
}

void SmartTransparentCamera::Update() {
    if (character) object().SetPosition({glm::vec2(object().position()), character->position().z + z_shift});
}

void SmartTransparentCamera2::SetValues(engine::Material& values) { values.SetFloat("_Range", range); }

void SmartTransparentCamera2::Update() {
    if (!camera_1) return;
    const Ref<engine::Camera> own = object().GetComponent<engine::Camera>();
    const Ref<engine::Camera> other = camera_1->object().GetComponent<engine::Camera>();
    if (engine::ToInt(own->orthographic_size) != engine::ToInt(other->orthographic_size)) {
        own->orthographic_size = other->orthographic_size;
    }
    own->near_plane = -2000;
    // The default shift of -0.7 gives a far plane of 0.7, the distance SmartTransparentCamera
    // keeps from the character.
    own->far_plane = -camera_1->z_shift;
}
