/*
 * Steers the world camera through components on the object of the CameraRig, which is looked up
 * when needed and kept. Cinematics, fades and flights share the per-run Steering, which holds what
 * must be undone or called back later. PlayCinematics and PlayFade refuse a second run while one
 * is on, yet still call back. A flight stores the rig's targets and swaps in its own, and
 * CameraFlyBack brings the stored ones back.
 */
#include "environment/camera_tools.h"

#include "engine/camera/camera_cinematics.h"
#include "engine/camera/camera_fade.h"
#include "engine/camera/camera_letterbox.h"
#include "engine/camera/camera_rig.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

using engine::SceneObject;

namespace {

// What has to outlast a single call. ResetStates swaps in a fresh one, which drops the cached rig,
// the waiting callback and the stored targets together.
struct Steering {
    Ref<engine::CameraRig> rig;
    std::vector<Ref<SceneObject>> cinematic_targets;
    bool playing_transition = false;
    Callback<> after_transition;
    std::vector<engine::CameraTarget> stored_targets;
    bool flown_to_target = false;
};
engine::PerRun<Steering> steering;

// Calls back by the clock, not by the camera's arrival; one second outlasts the 0.7 that
// AddToCameraTargets blends for. Without a callback no timer is set.
void AfterTheFlight(Callback<> on_finished) {
    constexpr float FLIGHT_SECONDS = 1;
    if (on_finished) KwTimer::AddTimer(FLIGHT_SECONDS, std::move(on_finished));
}

}  // namespace

Ref<engine::CameraRig> CameraTools::camera_rig() {
    if (!steering->rig) ReCache();
    return steering->rig;
}

Ref<SceneObject> CameraTools::tf() { return &camera_rig()->object(); }

Ref<engine::CameraCinematics> CameraTools::cinematics() {
    return tf()->GetComponent<engine::CameraCinematics>();
}

Ref<engine::CameraFade> CameraTools::transitions_fx() { return tf()->GetComponent<engine::CameraFade>(); }

Ref<engine::CameraLetterbox> CameraTools::letterbox() {
    return &tf()->GetOrAddComponent<engine::CameraLetterbox>();
}

void CameraTools::ReCache() {
    steering->rig = MainGame::me->object().GetComponentInChildren<engine::CameraRig>(engine::Among::All);
}

void CameraTools::Init() { steering->flown_to_target = false; }

void CameraTools::ResetStates() {
    // Taken off first, so that stopping the cinematic can't call it. StopCinematics must run
    // before steering is replaced, since it reads the targets to remove from there.
    cinematics()->finished = nullptr;
    StopCinematics();
    steering = Steering();
    if (const auto fade = transitions_fx()) {
        fade->SetEnabled(false);
        fade->SetEnabled(true);
        fade->In(nullptr, 0);
    }
    letterbox()->TweenTo(0, 0);
    camera_rig()->SetTargets({});
}

void CameraTools::PlayCinematics(Ref<SceneObject> tf, float ease_in_duration, float hold_duration,
                                 Callback<> on_ended) {
    engine::CameraCinematics& lead = *cinematics();
    if (lead.playing()) {
        LogError("Cinematics already playing!");
        return on_ended();
    }
    if (tf) {
        // Remembered so that StopCinematics can take off what was added here.
        steering->cinematic_targets.push_back(tf);
        lead.AddTarget(*tf, ease_in_duration, hold_duration);
    }
    lead.finished = [on_ended] {
        cinematics()->finished = nullptr;
        StopCinematics();
        on_ended();
    };
    lead.Play();
}

void CameraTools::StopCinematics() {
    for (const auto& target : std::exchange(steering->cinematic_targets, {})) {
        if (target) cinematics()->RemoveTarget(*target);
    }
    cinematics()->Stop();
}

void CameraTools::Fade(Callback<> on_complete, std::optional<float> time) {
    PlayFade(true, on_complete, time);
}

void CameraTools::UnFade(Callback<> on_complete, std::optional<float> time) {
    PlayFade(false, on_complete, time);
}

// Here fade_in means into black, so true runs the fade's Out and false its In. The flag and the
// callback are set before that, so that done finds them even if the fade ends within the call.
void CameraTools::PlayFade(bool fade_in, Callback<> on_complete, std::optional<float> time) {
    const auto fade = transitions_fx();
    if (steering->playing_transition || !fade) {
        LogError(fade ? "Can't PlayFade: Cinematics already playing!" : "null transition fx!");
        return on_complete();
    }
    steering->playing_transition = true;
    steering->after_transition = std::move(on_complete);
    const auto done = [] {
        steering->playing_transition = false;
        // The callback is taken out and the flag cleared before it runs, so it can start the next
        // fade itself without being refused or having the new callback overwritten.
        std::exchange(steering->after_transition, nullptr)();
    };
    fade_in ? fade->Out(done, time) : fade->In(done, time);
}

// Holds through a whole UnFade as well, until its callback is due.
bool CameraTools::IsFaded() {
    return steering->playing_transition || (transitions_fx() && transitions_fx()->darkness() > 0);
}

void CameraTools::TweenLetterbox(bool show) {
    LogInfo("Camera letterbox = ", show);
    letterbox()->TweenTo(show ? cinematics()->letterbox_amount : 0, cinematics()->letterbox_seconds);
}

void CameraTools::AddToCameraTargets(Ref<SceneObject> transform, bool remove_others) {
    constexpr float INFLUENCE = 10000, BLEND_SECONDS = 0.7f;
    if (remove_others) camera_rig()->SetTargets({});
    if (transform) camera_rig()->AddTarget(*transform, INFLUENCE, INFLUENCE, BLEND_SECONDS);
}

void CameraTools::RemoveFromCameraTargets(Ref<SceneObject> transform, float duration) {
    if (transform) camera_rig()->RemoveTarget(*transform, duration);
}

void CameraTools::MoveToPos(glm::vec2 pos) { camera_rig()->MoveTo(pos); }

void CameraTools::StoreCameraTargets() {
    steering->stored_targets = camera_rig()->targets();
    LogInfo("Store camera targets: Count = ", steering->stored_targets.size());
}

void CameraTools::RestoreCameraTargets() {
    if (steering->stored_targets.empty()) {
        AddToCameraTargets(&MainGame::me->player->object());
    } else {
        camera_rig()->SetTargets(std::exchange(steering->stored_targets, {}));
    }
    LogInfo("Restore camera targets.Count = ", camera_rig()->targets().size());
}

void CameraTools::CameraFlyTo(Ref<SceneObject> target, Callback<> on_finished) {
    // Targets are stored on the first flight alone: after flights to A and then B, CameraFlyBack
    // returns to what was followed before A, not to A.
    if (std::exchange(steering->flown_to_target, true)) {
        LogInfo("Camera change target object second time!");
    } else {
        StoreCameraTargets();
    }
    AddToCameraTargets(target);
    AfterTheFlight(std::move(on_finished));
}

void CameraTools::CameraFlyBack(Callback<> on_finished) {
    if (std::exchange(steering->flown_to_target, false)) {
        RestoreCameraTargets();
    } else {
        LogError("Call CameraFlyBack when camera not changed target!");
    }
    AfterTheFlight(std::move(on_finished));
}
