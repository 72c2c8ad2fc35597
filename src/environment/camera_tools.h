#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

namespace engine {
class CameraCinematics;
class CameraFade;
class CameraLetterbox;
class CameraRig;
}  // namespace engine

// How the game steers the camera of the world. There is one fade and one cinematic at a time. Whatever is
// given a callback calls it exactly once, also when it is refused.
class CameraTools {
public:
    static Ref<engine::CameraRig> camera_rig();
    static Ref<engine::SceneObject> tf();
    static Ref<engine::CameraCinematics> cinematics();
    static Ref<engine::CameraFade> transitions_fx();
    static Ref<engine::CameraLetterbox> letterbox();
    static void ReCache();
    // For the start of a game.
    static void Init();
    // For its end: no fade, no bars, no cinematic and no target stay, and nobody is called back.
    static void ResetStates();

    // Goes to an object, stays with it and comes back.
    static void PlayCinematics(Ref<engine::SceneObject> tf, float ease_in_duration, float hold_duration,
                               Callback<> on_ended = nullptr);
    static void StopCinematics();

    // To black and back; without a time as fast as the scene says.
    static void Fade(Callback<> on_complete = nullptr, std::optional<float> time = std::nullopt);
    static void UnFade(Callback<> on_complete = nullptr, std::optional<float> time = std::nullopt);
    static void PlayFade(bool fade_in, Callback<> on_complete, std::optional<float> time);
    // Whether the picture is darker than it should be, or about to be.
    static bool IsFaded();
    static void TweenLetterbox(bool show);

    static void AddToCameraTargets(Ref<engine::SceneObject> transform, bool remove_others = true);
    static void RemoveFromCameraTargets(Ref<engine::SceneObject> transform, float duration = 0);
    static void MoveToPos(glm::vec2 pos);
    // With nothing stored, the camera follows the player again.
    static void StoreCameraTargets();
    static void RestoreCameraTargets();
    // Both call back after a second.
    static void CameraFlyTo(Ref<engine::SceneObject> target, Callback<> on_finished = nullptr);
    static void CameraFlyBack(Callback<> on_finished = nullptr);
};
