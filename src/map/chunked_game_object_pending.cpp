// What is declared and not built yet.
// clang-format off
#include "map/chunked_game_object.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "environment/dynamic_lights.h"
#include "world/world_object_part.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(ChunkedGameObject);
auto ChunkedGameObject::SerializeChunk() const -> SerializableWGO::SerializableChunk { PENDING("ChunkedGameObject::SerializeChunk"); return {}; }
auto ChunkedGameObject::DeserializeChunk(const SerializableWGO& data) -> void { PENDING("ChunkedGameObject::DeserializeChunk"); }
auto ChunkedGameObject::Init() -> void { PENDING("ChunkedGameObject::Init"); }
auto ChunkedGameObject::bounds() -> engine::Rect { PENDING("ChunkedGameObject::bounds"); return {}; }
auto ChunkedGameObject::GetChunk(glm::vec2 position) -> glm::ivec2 { PENDING("ChunkedGameObject::GetChunk"); return {}; }
auto ChunkedGameObject::RecalculateChunk() -> void { PENDING("ChunkedGameObject::RecalculateChunk"); }
auto ChunkedGameObject::ForceRecalculateChunk() -> void { PENDING("ChunkedGameObject::ForceRecalculateChunk"); }
auto ChunkedGameObject::UpdateVisibility() -> void { PENDING("ChunkedGameObject::UpdateVisibility"); }
auto ChunkedGameObject::OnJustSpawnedWGO() -> void { PENDING("ChunkedGameObject::OnJustSpawnedWGO"); }
auto ChunkedGameObject::ResetAtTheBeginning() -> void { PENDING("ChunkedGameObject::ResetAtTheBeginning"); }
auto ChunkedGameObject::RescanAStar(bool need_update_cached_components) -> void { PENDING("ChunkedGameObject::RescanAStar"); }
auto ChunkedGameObject::SetCachedComponents() -> void { PENDING("ChunkedGameObject::SetCachedComponents"); }
auto ChunkedGameObject::dynamic_light() -> Ref<DynamicLight> { PENDING("ChunkedGameObject::dynamic_light"); return {}; }
auto ChunkedGameObject::OnEnable() -> void { PENDING("ChunkedGameObject::OnEnable"); }
auto ChunkedGameObject::Start() -> void { PENDING("ChunkedGameObject::Start"); }
auto ChunkedGameObject::OnDestroy() -> void { PENDING("ChunkedGameObject::OnDestroy"); }
auto ChunkedGameObject::OnMoved() -> void { PENDING("ChunkedGameObject::OnMoved"); }
auto ChunkedGameObject::LateEnable() -> void { PENDING("ChunkedGameObject::LateEnable"); }
auto ChunkedGameObject::KeepAwake(bool& reason, bool value) -> void { PENDING("ChunkedGameObject::KeepAwake"); }
auto ChunkedGameObject::Measure() -> void { PENDING("ChunkedGameObject::Measure"); }
auto ChunkedGameObject::OnShown() -> void { PENDING("ChunkedGameObject::OnShown"); }
auto ChunkedGameObject::DestroyOutOfSight() -> void { PENDING("ChunkedGameObject::DestroyOutOfSight"); }
