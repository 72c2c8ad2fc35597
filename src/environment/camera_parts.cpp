#include "environment/camera_parts.h"

#include "engine/camera/camera_boundary.h"
#include "engine/physics/box_collider.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "foundation/extention_tools.h"
#include "game/game_loader.h"
#include "game/vorn_consts.h"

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
    if (_initialized || !GameLoader::camera_initialized) return;
    _initialized = true;
    const engine::Rect box =
        Ref<engine::BoxCollider>(object().GetComponent<engine::BoxCollider>())->shape().bounds();
    auto& area = engine::SceneObject::Create(object().name());
    area.SetPosition({box.center(), 0});
    area.SetLocalScale({box.size(), 1});
    area.SetParent(&object(), engine::Keep::WorldPlace);

    const engine::Rect sides = box.Grown(offset * VornConsts::GRID_SIZE);
    auto& boundary = area.AddComponent<engine::CameraBoundary>();
    boundary.left = sides.min.x;
    boundary.bottom = sides.min.y;
    boundary.right = sides.max.x;
    boundary.top = sides.max.y;
    boundary.ease = ease_type;
    boundary.seconds = transition_time;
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
    own->far_plane = -camera_1->z_shift;
}
