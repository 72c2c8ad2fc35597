// What is declared and not built yet.
// clang-format off
#include "game/custom_update_manager.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The members below are also defined in custom_update_manager.cpp, so a program can link only one
// of the two files.
TYPE(CustomUpdateManager);
CustomUpdateManager::UpdateLoop::UpdateLoop(UpdateType type, int per_frame, int room) {}
// Neither list changes: the body holds nothing but PENDING with the method's name.
auto CustomUpdateManager::UpdateLoop::AddToList(const Ref<ICustomUpdateBehaviour>& regular, const Ref<ICustomLateUpdateBehaviour>& late) -> void { PENDING("UpdateLoop::AddToList"); }
auto CustomUpdateManager::UpdateLoop::RemoveFromList(const Ref<ICustomUpdateBehaviour>& regular, const Ref<ICustomLateUpdateBehaviour>& late) -> void { PENDING("UpdateLoop::RemoveFromList"); }
auto CustomUpdateManager::Init() -> void { PENDING("CustomUpdateManager::Init"); }
auto CustomUpdateManager::CustomFixedUpdate(float step) -> void { PENDING("CustomUpdateManager::CustomFixedUpdate"); }
auto CustomUpdateManager::RunUpdateLoop(UpdateLoop& loop) -> void { PENDING("CustomUpdateManager::RunUpdateLoop"); }
// No object, physics step or list gets a turn from this body.
auto CustomUpdateManager::Update() -> void { PENDING("CustomUpdateManager::Update"); }
auto CustomUpdateManager::LateUpdate() -> void { PENDING("CustomUpdateManager::LateUpdate"); }
