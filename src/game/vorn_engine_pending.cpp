// What is declared and not built yet.
// clang-format off
#include "game/vorn_engine.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto VornEngine::Init(Ref<engine::SceneObject> world_root, Shared<VornEngineCallbacks> custom_callbacks) -> void { PENDING("VornEngine::Init"); }
auto VornEngine::_OnItemChanged(Def<ItemDefinition> item) -> void { PENDING("VornEngine::_OnItemChanged"); }
