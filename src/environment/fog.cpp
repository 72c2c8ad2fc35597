/*
 * Builds the fog sheet and keeps it before the camera. Set only stores a target, which LateUpdate
 * takes over and hands to the shared material. InitFog must run first, since it creates both
 * Fog::me and the parent of the sheets.
 */
#include "environment/fog.h"

#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "game/main_game.h"
#include "map/chunked_game_object.h"

using engine::SceneObject;

TYPE(FogObject, engine::Component);
TYPE(Fog, AbstractControllerComponent);

void FogObject::InitFog(Ref<FogObject> prefab) {
    if (!prefab) return LogError("Fog object not found on a scene");
    SceneObject& holder = Fog::SpawnNewFog();
    prefab->object().GetOrAddComponent<ChunkedGameObject>().always_active = true;
    SceneObject& copy = prefab->object().Clone(&holder);
    Fog::me->OnNewFogObjectCreated(*copy.GetComponent<FogObject>());
    copy.SetLocalPosition({10, 0, 0});
}

SceneObject& Fog::SpawnNewFog() {
    me = &SceneObject::Create("Fog", MainGame::me->world_root.get()).AddComponent<Fog>();
    me->_sub_go = &SceneObject::Create("fog objects", &me->object());
    return *me->_sub_go;
}

void Fog::OnNewFogObjectCreated(FogObject& tile) {
    const Ref<engine::SpriteRenderer> picture = tile.object().GetComponent<engine::SpriteRenderer>();
    if (!_mat) {
        _mat = picture->material;
        // On a new Fog the amount is still 0, so this hides the sheets at once.
        ApplyCurrentAmount();
    }
    picture->color = {1, 1, 1, 0.65f};
    // A sheet of scale 1 by 1 becomes 5 by 13.2.
    const glm::vec3 scale = tile.object().local_scale();
    tile.object().SetLocalScale({scale.x * 5, (scale.y + 0.1f) * 12, scale.z});
}

void Fog::ApplyCurrentAmount() {
    // Only the parent of the sheets is switched off, not the Fog itself, so LateUpdate goes on and
    // can show them again.
    _sub_go->SetActive(_cur_amount > 0.01f);
    if (_mat) _mat->SetFloat("_Multiply", _cur_amount);
}

void Fog::LateUpdate() {
    _cur_amount = _target_amount;
    _sub_go->SetPosition(MainGame::me->world_cam->object().position() + glm::vec3(-960, 0, 4000));
    ApplyCurrentAmount();
}
