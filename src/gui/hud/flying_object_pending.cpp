// What is declared and not built yet.
// clang-format off
#include "gui/hud/flying_object.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Each of these bodies passes the name of its method to PENDING and does no more with its
// arguments: no icon is copied, no buff is given and no callback is run from here. The two
// factories that return a Ref follow the call with an empty one, so a caller that gets this far
// has to reckon with a null icon.
auto FlyingObject::CreateBuffFlyingObject(const Def<BuffDefinition>& buff, glm::vec2 world_pos, std::optional<float> duration ) -> Ref<FlyingObject> { PENDING("FlyingObject::CreateBuffFlyingObject"); return {}; }
auto FlyingObject::CreateFlyingGUISprite(const std::string& gui_sprite_name, const Ref<engine::SceneObject>& start_pos) -> Ref<FlyingObject> { PENDING("FlyingObject::CreateFlyingGUISprite"); return {}; }
auto FlyingObject::DestroyAll() -> void { PENDING("FlyingObject::DestroyAll"); }
auto FlyingObject::StartSmoothFly(const Ref<engine::SceneObject>& destination, float fly_duration) -> void { PENDING("FlyingObject::StartSmoothFly"); }
auto FlyingObject::StartSmoothFlyAndBounce(const Ref<engine::SceneObject>& destination, float fly_duration) -> void { PENDING("FlyingObject::StartSmoothFlyAndBounce"); }
auto FlyingObject::StartSmoothFlyAndBounceToAMovingObject(TweenToAMovingTarget::GetTransformDelegate get_target, float fly_duration) -> void { PENDING("FlyingObject::StartSmoothFlyAndBounceToAMovingObject"); }
auto FlyingObject::OnReachedDestination() -> void { PENDING("FlyingObject::OnReachedDestination"); }
auto FlyingObject::Update() -> void { PENDING("FlyingObject::Update"); }
auto FlyingObject::LateUpdate() -> void { PENDING("FlyingObject::LateUpdate"); }
// Create() returns a reference, which cannot be empty as a Ref can. With no icon to refer to, it
// throws after PENDING, and so the function never reaches its end without a value.
auto FlyingObject::Create(glm::vec3 world_pos, const std::string& sprite_name) -> FlyingObject& { PENDING("FlyingObject::Create"); throw std::logic_error("not built yet"); }
auto FlyingObject::FlyTo(glm::vec3 place, float fly_duration) -> void { PENDING("FlyingObject::FlyTo"); }
auto FlyingObject::HopAnd(Callback<> then) -> void { PENDING("FlyingObject::HopAnd"); }
