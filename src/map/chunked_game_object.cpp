#include "map/chunked_game_object.h"

#include "characters/combat/projectile_object.h"
#include "engine/physics/collider.h"
#include "engine/render/point_light.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "environment/dynamic_lights.h"
#include "environment/shadows.h"
#include "game/vorn_consts.h"
#include "map/chunk_manager.h"
#include "world/optimized_collider.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

using engine::Among;

TYPE(ChunkedGameObject, engine::Component);

namespace {

// Adds what the pictures and lights of an object and of all below it cover. Shadows don't count, nor do
// lights that would be off if the object were shown.
void AddReach(const engine::SceneObject& object, bool shown, engine::Rect& reach) {
    if (!object.GetComponent<ObjectDynamicShadowChild>()) {
        for (const engine::Component* component : object.components()) {
            if (const auto* picture = component->As<engine::SpriteRenderer>()) reach.Add(picture->bounds());
            const auto* light = component->As<engine::PointLight>();
            if (light && shown && light->enabled()) reach.Add(light->bounds());
        }
    }
    for (const engine::SceneObject* child : object.children()) {
        if (!child->destroying()) AddReach(*child, shown && child->active_self(), reach);
    }
}

}  // namespace

void ChunkedGameObject::KeepAwake(bool& reason, bool value) {
    reason = value;
    if (value && !object().active()) object().SetActive(true);
}

SerializableWGO::SerializableChunk ChunkedGameObject::SerializeChunk() const {
    if (_active_now_because_of_movement) LogInfo("TO: data.active_now_bacause_of_action ", object().name());
    return {always_active, _active_now_because_of_movement, _active_now_because_of_events,
            _active_now_because_of_work};
}

void ChunkedGameObject::DeserializeChunk(const SerializableWGO& data) {
    if (data.chunk.active_now_because_of_movement) {
        LogInfo("FROM: data.active_now_bacause_of_action ", object().name());
    }
    set_active_now_because_of_movement(data.chunk.active_now_because_of_movement);
    set_active_now_because_of_events(data.chunk.active_now_because_of_events);
    set_active_now_because_of_work(data.chunk.active_now_because_of_work);
    always_active = data.chunk.always_active;
}

void ChunkedGameObject::Init() {
    if (!*_inited) ForceRecalculateChunk();
}

void ChunkedGameObject::Measure() {
    *_inited = true;
    SetCachedComponents();
    const glm::vec2 position = object().position();
    engine::Rect reach = engine::Rect::Around(position, VornConsts::GRID_SIZE_VECTOR2);
    AddReach(object(), true, reach);
    _bounds = {reach.min - position, reach.max - position};
}

engine::Rect ChunkedGameObject::bounds() {
    Init();
    return _bounds;
}

glm::ivec2 ChunkedGameObject::GetChunk(glm::vec2 position) {
    return {RoundToInt(position.x / CHUNK_SIZE), RoundToInt(position.y / CHUNK_SIZE)};
}

void ChunkedGameObject::RecalculateChunk() {
    const glm::ivec2 chunk = GetChunk(object().position());
    const glm::ivec2 low = chunk + glm::ivec2(glm::ceil(_bounds.min / float{CHUNK_SIZE}));
    const glm::ivec2 high = chunk + glm::ivec2(glm::ceil(_bounds.max / float{CHUNK_SIZE}));
    extent = {low.x, high.x, low.y, high.y};
    if (chunk == glm::ivec2(chunk_x, chunk_y)) return;
    chunk_x = chunk.x;
    chunk_y = chunk.y;
    ChunkManager::UpdateChunkCoord(*this);
}

void ChunkedGameObject::ForceRecalculateChunk() {
    Measure();
    RecalculateChunk();
    ChunkManager::UpdateChunkCoord(*this);
}

void ChunkedGameObject::UpdateVisibility() {
    if (destroyed || pending_to_remove || obj_visible == _obj_really_visible) return;
    if (!obj_visible && _cached_wgo_component) _cached_wgo_component->PreDisable();
    _obj_really_visible = obj_visible;
    object().SetActive(obj_visible);
    if (obj_visible) {
        OnShown();
    } else if (destroy_instead_of_turnong_off) {
        DestroyOutOfSight();
    }
}

void ChunkedGameObject::OnShown() {
    if (std::exchange(*_was_shown, true)) return;
    GraphicsObjectOptimizer{&object()};
    RescanAStar(true);
    if (auto* shadow = object().GetComponentInChildren<ObjectDynamicShadow>(Among::All)) {
        shadow->EnsureObjectHasShadows(true);
    }
}

void ChunkedGameObject::DestroyOutOfSight() {
    ChunkManager::OnDestroyObject(Ref<ChunkedGameObject>(this));
    destroyed = true;
    if (auto* projectile = object().GetComponent<ProjectileObject>()) {
        projectile->OnOutOfScreen();
    } else {
        LogError("Found object, that can not destroy from chunk manager (because need instructions here)!");
    }
}

void ChunkedGameObject::OnJustSpawnedWGO() {
    obj_visible = _obj_really_visible = false;
    Start();
}

void ChunkedGameObject::ResetAtTheBeginning() { obj_visible = _obj_really_visible = object().active_self(); }

void ChunkedGameObject::RescanAStar(bool need_update_cached_components) {
    OptimizedCollider2D::InitAll(object());
    if (need_update_cached_components) SetCachedComponents();
    engine::Rect walls;
    for (const Ref<engine::Collider>& collider : _cached_collider2D_components) {
        if (collider && collider->object().layer() == VornConsts::DEFAULT_LAYER)
            walls.Add(collider->bounds());
    }
    if (!walls.empty()) ChunkManager::RecalcAStarBounds(walls.Grown(1.0f / 12));
}

void ChunkedGameObject::SetCachedComponents() {
    _cached_wgo_component = object().GetComponent<WorldGameObject>();
    const std::vector<engine::Collider*> colliders = object().GetComponentsInChildren<engine::Collider>();
    _cached_collider2D_components.assign(colliders.begin(), colliders.end());
}

Ref<DynamicLight> ChunkedGameObject::dynamic_light() {
    if (!std::exchange(_dyn_light_cached, true)) {
        _dyn_light = object().GetComponentInChildren<DynamicLight>(Among::All);
    }
    return _dyn_light;
}

void ChunkedGameObject::OnEnable() { StartRoutine(WaitForLateEnable()); }

engine::Routine ChunkedGameObject::WaitForLateEnable() {
    for (int frame = 0; frame < 3; ++frame) co_await engine::FrameEnd();
    LateEnable();
}

void ChunkedGameObject::LateEnable() { OptimizedCollider2D::InitAll(object()); }

void ChunkedGameObject::Start() {
    if (std::exchange(*_started, true)) return;
    RecalculateChunk();
    SetCachedComponents();
    UpdateVisibility();
    ChunkManager::OnAddNewObject(this);
}

void ChunkedGameObject::OnDestroy() { ChunkManager::OnDestroyObject(Ref<ChunkedGameObject>(this)); }

void ChunkedGameObject::OnMoved() {
    if (*_inited) ChunkManager::NoteMove(*this);
}
