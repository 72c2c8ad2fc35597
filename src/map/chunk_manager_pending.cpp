// What is declared and not built yet.
// clang-format off
#include "map/chunk_manager.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "map/chunked_game_object.h"
#include "map/culling_worker.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(ChunkManager);
auto ChunkManager::Init() -> void { PENDING("ChunkManager::Init"); }
auto ChunkManager::Init(Shared<CullingWorker> worker) -> void { PENDING("ChunkManager::Init"); }
auto ChunkManager::RecalculateResolution(int w, int h) -> void { PENDING("ChunkManager::RecalculateResolution"); }
auto ChunkManager::view() -> const ChunkView& { PENDING("ChunkManager::view"); throw std::logic_error("not built yet"); }
auto ChunkManager::ClearChunksList() -> void { PENDING("ChunkManager::ClearChunksList"); }
auto ChunkManager::RescanAllObjects() -> void { PENDING("ChunkManager::RescanAllObjects"); }
auto ChunkManager::ForceRefreshChunkGrid() -> void { PENDING("ChunkManager::ForceRefreshChunkGrid"); }
auto ChunkManager::IsChunkVisible(const ChunkedGameObject& o) -> bool { PENDING("ChunkManager::IsChunkVisible"); return {}; }
auto ChunkManager::OnAddNewObject(Ref<ChunkedGameObject> go) -> void { PENDING("ChunkManager::OnAddNewObject"); }
auto ChunkManager::OnDestroyObject(Ref<ChunkedGameObject> go) -> void { PENDING("ChunkManager::OnDestroyObject"); }
auto ChunkManager::OnDestroyObject(Ref<WorldGameObject> wgo) -> void { PENDING("ChunkManager::OnDestroyObject"); }
auto ChunkManager::RemovePedingTempObjects() -> void { PENDING("ChunkManager::RemovePedingTempObjects"); }
auto ChunkManager::RecalcAStarBounds(const engine::Rect& b) -> void { PENDING("ChunkManager::RecalcAStarBounds"); }
auto ChunkManager::Update() -> void { PENDING("ChunkManager::Update"); }
auto ChunkManager::UpdateChunkCoord(ChunkedGameObject& o) -> void { PENDING("ChunkManager::UpdateChunkCoord"); }
auto ChunkManager::Unfile(ChunkedGameObject& o) -> void { PENDING("ChunkManager::Unfile"); }
auto ChunkManager::RemoveEntry(std::vector<Ref<ChunkedGameObject>>& pool, std::size_t place) -> void { PENDING("ChunkManager::RemoveEntry"); }
auto ChunkManager::NoteMove(ChunkedGameObject& o) -> void { PENDING("ChunkManager::NoteMove"); }
auto ChunkManager::FollowMoves() -> void { PENDING("ChunkManager::FollowMoves"); }
auto ChunkManager::ApplyPass() -> void { PENDING("ChunkManager::ApplyPass"); }
auto ChunkManager::BeginPass(glm::vec2 camera_pos) -> void { PENDING("ChunkManager::BeginPass"); }
