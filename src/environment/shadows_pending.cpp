// What is declared and not built yet.
// clang-format off
#include "environment/shadows.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "environment/dynamic_lights.h"
#include "environment/shadows.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These entries stand at file scope, outside any function, one for each component type declared in
// the header.
TYPE(ObjectShadow);
TYPE(ObjectDynamicShadowChild);
TYPE(ObjectDynamicShadow);
TYPE(ShadowsPool);
TYPE(DynamicShadows);
// The text passed to PENDING repeats the method's qualified name by hand, so a renamed method
// needs its text changed too.
auto ObjectShadow::Update() -> void { PENDING("ObjectShadow::Update"); }
auto ObjectDynamicShadowChild::SetShadowByNumber(const ObjectDynamicShadow& owner, int n, glm::vec2 pos) -> void { PENDING("ObjectDynamicShadowChild::SetShadowByNumber"); }
auto ObjectDynamicShadowChild::SetShadow(std::optional<glm::vec2> light_pos, glm::vec2 pos) -> void { PENDING("ObjectDynamicShadowChild::SetShadow"); }
auto ObjectDynamicShadowChild::SetShadowAngle(float angle, float distance, std::optional<float> override_alpha) -> void { PENDING("ObjectDynamicShadowChild::SetShadowAngle"); }
// Virtual is written in the class only; the language doesn't allow it on a definition out here.
auto ObjectDynamicShadowChild::SetShadowSprite(const Shared<engine::Sprite>& spr) -> void { PENDING("ObjectDynamicShadowChild::SetShadowSprite"); }
// A reference can't be made from empty braces, so this body ends in a throw where others return a
// default value.
auto ObjectDynamicShadowChild::renderer() const -> engine::SpriteRenderer& { PENDING("ObjectDynamicShadowChild::renderer"); throw std::logic_error("not built yet"); }
// Throws for the same reason: there is no list here to refer to.
auto ObjectDynamicShadow::all() -> OrderedList<ObjectDynamicShadow>& { PENDING("ObjectDynamicShadow::all"); throw std::logic_error("not built yet"); }
// The default for force_immediate stands in the header and must not be repeated here.
auto ObjectDynamicShadow::EnsureObjectHasShadows(bool force_immediate ) -> void { PENDING("ObjectDynamicShadow::EnsureObjectHasShadows"); }
auto ObjectDynamicShadow::InstantiateAdditionalShadows(int total_n, bool force_immediate) -> void { PENDING("ObjectDynamicShadow::InstantiateAdditionalShadows"); }
auto ObjectDynamicShadow::ReallyInstantiateAdditionalShadows(int total_n) -> void { PENDING("ObjectDynamicShadow::ReallyInstantiateAdditionalShadows"); }
auto ObjectDynamicShadow::SetShadowSprite(const Shared<engine::Sprite>& spr) -> void { PENDING("ObjectDynamicShadow::SetShadowSprite"); }
auto ObjectDynamicShadow::CheckLightsRange(const std::vector<Ref<DynamicLight>>& lights) -> void { PENDING("ObjectDynamicShadow::CheckLightsRange"); }
// An empty optional is the answer for no light at that number.
auto ObjectDynamicShadow::GetLight(int n) const -> std::optional<glm::vec2> { PENDING("ObjectDynamicShadow::GetLight"); return {}; }
auto ObjectDynamicShadow::OnEnable() -> void { PENDING("ObjectDynamicShadow::OnEnable"); }
auto ObjectDynamicShadow::OnDisable() -> void { PENDING("ObjectDynamicShadow::OnDisable"); }
auto ObjectDynamicShadow::OnDestroy() -> void { PENDING("ObjectDynamicShadow::OnDestroy"); }
auto ObjectDynamicShadow::OnBecameVisible() -> void { PENDING("ObjectDynamicShadow::OnBecameVisible"); }
auto ObjectDynamicShadow::Update() -> void { PENDING("ObjectDynamicShadow::Update"); }
auto ObjectDynamicShadow::LateUpdate() -> void { PENDING("ObjectDynamicShadow::LateUpdate"); }
// The braces give 0 and both callbacks are let go unused, so there is nothing under that number to
// force or drop.
auto ObjectDynamicShadowsManager::QueueShadowCreation(Callback<> action, Callback<> on_done) -> std::int64_t { PENDING("ObjectDynamicShadowsManager::QueueShadowCreation"); return {}; }
auto ObjectDynamicShadowsManager::ForceShadowAction(std::int64_t action) -> void { PENDING("ObjectDynamicShadowsManager::ForceShadowAction"); }
auto ObjectDynamicShadowsManager::Drop(std::int64_t action) -> void { PENDING("ObjectDynamicShadowsManager::Drop"); }
auto ObjectDynamicShadowsManager::TerminateQueue() -> void { PENDING("ObjectDynamicShadowsManager::TerminateQueue"); }
auto ShadowsPool::Init() -> void { PENDING("ShadowsPool::Init"); }
// Gives an empty Ref, so a caller has to test it before reaching for the shadow.
auto ShadowsPool::GetShadow() -> Ref<ObjectDynamicShadowChild> { PENDING("ShadowsPool::GetShadow"); return {}; }
// The count isn't read, so no shadows are added whatever its value.
auto ShadowsPool::CreateObjects(int n) -> void { PENDING("ShadowsPool::CreateObjects"); }
auto ShadowsPool::Update() -> void { PENDING("ShadowsPool::Update"); }
// The list is left in the order it came in, and the empty Ref means that no light was found.
auto DynamicShadows::GetNearestLight(glm::vec2 pos, int n, std::vector<Ref<engine::SceneObject>>& lights_list) -> Ref<engine::SceneObject> { PENDING("DynamicShadows::GetNearestLight"); return {}; }
