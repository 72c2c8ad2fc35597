// What is declared and not built yet.
// clang-format off
#include "world/world_game_object_component.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

WorldGameObjectComponentBase::WorldGameObjectComponentBase() {}
// Sets no links and does not reach set_enabled, so a component stays disabled after it.
auto WorldGameObjectComponentBase::Init(Ref<WorldGameObject> wobj) -> void { PENDING("WorldGameObjectComponentBase::Init"); }
auto WorldGameObjectComponentBase::set_enabled(bool value) -> void { PENDING("WorldGameObjectComponentBase::set_enabled"); }
// A reference has no empty value to hand back, so this one ends in a throw where the others return
// a default.
auto WorldGameObjectComponentBase::components() const -> ComponentsManager& { PENDING("WorldGameObjectComponentBase::components"); throw std::logic_error("not built yet"); }
auto WorldGameObjectComponentBase::ForceSetGameObjectLinks(Ref<WorldGameObject> wgo, Ref<engine::SceneObject> go) -> void { PENDING("WorldGameObjectComponentBase::ForceSetGameObjectLinks"); }
auto WorldGameObjectComponent::StartComponent() -> void { PENDING("WorldGameObjectComponent::StartComponent"); }
// The default is 0, so any two components compare as equal, whatever their execution order.
auto WorldGameObjectComponent::CompareTo(const WorldGameObjectComponent& other) const -> int { PENDING("WorldGameObjectComponent::CompareTo"); return {}; }
// Null is also the answer for a scene object without a body, so callers have to allow for it
// anyway.
auto WorldGameObjectComponent::body() const -> engine::Body* { PENDING("WorldGameObjectComponent::body"); return {}; }
// An empty Ref reads as nothing being near enough to interact with.
auto WorldGameObjectComponent::FindObjectForInteraction() const -> Ref<WorldGameObject> { PENDING("WorldGameObjectComponent::FindObjectForInteraction"); return {}; }
auto WorldGameObjectComponent::RedrawCurrentInteractiveHint() const -> void { PENDING("WorldGameObjectComponent::RedrawCurrentInteractiveHint"); }
// False means that the update is not skipped, so _update_every_frame has no effect here.
auto WorldGameObjectComponent::DelayedUpdate(float delta_time) -> bool { PENDING("WorldGameObjectComponent::DelayedUpdate"); return {}; }
