#pragma once

#include "engine/animation/easing.h"
#include "engine/camera/camera_boundary.h"
#include "engine/core/rect.h"
#include "engine/render/image_effect.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// Keeps the picture within the box collider beside it, as long as the camera's target is in there.
class CameraBounds : public engine::Component {
public:
    float offset = 1;  // by so many cells the picture may reach beyond the box
    // And by so many more on the left and below, where the HUD would hide what stands by the wall.
    glm::vec2 hud_room{0};
    float hud_room_above = 0;  // for the name of the place
    float transition_time = 1;
    engine::Ease ease_type = engine::Ease::OutQuad;

    void Awake() override;
    void Update() override;

private:
    void MakeRoomForHud();

    engine::Rect _sides;
    Ref<engine::CameraBoundary> _boundary;

    FIELDS(CameraBounds, offset, hud_room, hud_room_above, transition_time, ease_type)
};

// On a second camera, which sees only what is in front of a character: keeps it at his depth.
class SmartTransparentCamera : public engine::Component {
public:
    Ref<engine::SceneObject> character;
    float z_shift = -0.7f;

    void Update() override;

    FIELDS(SmartTransparentCamera, character, z_shift)
};

// Draws that camera's part of the world so that the character shows through.
class SmartTransparentCamera2 : public engine::MaterialEffect {
public:
    Ref<SmartTransparentCamera> camera_1;
    float range = 1;

    void SetValues(engine::Material& values) override;
    void Update() override;

    FIELDS(SmartTransparentCamera2, camera_1, range)
};
