// What is declared and not built yet.
// clang-format off
#include "environment/camera_tools.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These members also have bodies in camera_tools.cpp. A program may hold just one definition of
// such a function, so the two sources can't both be linked into it. Should PENDING return, the
// caller gets an empty Ref and has to test it before use.
auto CameraTools::camera_rig() -> Ref<engine::CameraRig> { PENDING("CameraTools::camera_rig"); return {}; }
auto CameraTools::tf() -> Ref<engine::SceneObject> { PENDING("CameraTools::tf"); return {}; }
auto CameraTools::cinematics() -> Ref<engine::CameraCinematics> { PENDING("CameraTools::cinematics"); return {}; }
auto CameraTools::transitions_fx() -> Ref<engine::CameraFade> { PENDING("CameraTools::transitions_fx"); return {}; }
auto CameraTools::letterbox() -> Ref<engine::CameraLetterbox> { PENDING("CameraTools::letterbox"); return {}; }
auto CameraTools::ReCache() -> void { PENDING("CameraTools::ReCache"); }
auto CameraTools::Init() -> void { PENDING("CameraTools::Init"); }
auto CameraTools::ResetStates() -> void { PENDING("CameraTools::ResetStates"); }
// The default for on_ended stands in the header alone; to repeat it here would not compile, as C++
// lets a default argument be given once in a scope.
auto CameraTools::PlayCinematics(Ref<engine::SceneObject> tf, float ease_in_duration, float hold_duration, Callback<> on_ended ) -> void { PENDING("CameraTools::PlayCinematics"); }
auto CameraTools::StopCinematics() -> void { PENDING("CameraTools::StopCinematics"); }
auto CameraTools::Fade(Callback<> on_complete , std::optional<float> time ) -> void { PENDING("CameraTools::Fade"); }
auto CameraTools::UnFade(Callback<> on_complete , std::optional<float> time ) -> void { PENDING("CameraTools::UnFade"); }
auto CameraTools::PlayFade(bool fade_in, Callback<> on_complete, std::optional<float> time) -> void { PENDING("CameraTools::PlayFade"); }
auto CameraTools::TweenLetterbox(bool show) -> void { PENDING("CameraTools::TweenLetterbox"); }
auto CameraTools::AddToCameraTargets(Ref<engine::SceneObject> transform, bool remove_others ) -> void { PENDING("CameraTools::AddToCameraTargets"); }
auto CameraTools::RemoveFromCameraTargets(Ref<engine::SceneObject> transform, float duration ) -> void { PENDING("CameraTools::RemoveFromCameraTargets"); }
auto CameraTools::MoveToPos(glm::vec2 pos) -> void { PENDING("CameraTools::MoveToPos"); }
auto CameraTools::StoreCameraTargets() -> void { PENDING("CameraTools::StoreCameraTargets"); }
auto CameraTools::RestoreCameraTargets() -> void { PENDING("CameraTools::RestoreCameraTargets"); }
auto CameraTools::CameraFlyTo(Ref<engine::SceneObject> target, Callback<> on_finished ) -> void { PENDING("CameraTools::CameraFlyTo"); }
auto CameraTools::CameraFlyBack(Callback<> on_finished ) -> void { PENDING("CameraTools::CameraFlyBack"); }
