// What is declared and not built yet.
// clang-format off
#include "story/gs.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Each function here does no more than call PENDING with its own name; Spawn follows that with an
// empty reference, so a caller that goes on must be ready for null.
auto GS::Spawn(const std::string& obj_id, Ref<engine::SceneObject> pos, const std::string& custom_tag ) -> Ref<WorldGameObject> { PENDING("GS::Spawn"); return {}; }
auto GS::SetPlayerEnable(bool player_enabled, bool affect_cinematic) -> void { PENDING("GS::SetPlayerEnable"); }
auto GS::AddCameraTarget(Ref<engine::SceneObject> target) -> void { PENDING("GS::AddCameraTarget"); }
auto GS::RemoveCameraTarget(Ref<engine::SceneObject> target) -> void { PENDING("GS::RemoveCameraTarget"); }
