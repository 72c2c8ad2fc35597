/*
 * Plays the intro before a new game and tells the caller when it is over. ShowIntro keeps the
 * caller's callback, shows the object and fires the animator's "start" trigger; the state
 * behaviour on the last state then leads to OnIntroAnimationFinished, which hides the object and
 * runs the callback. Both static methods reach the instance through _me, which is set by Awake or
 * found by ShowIntro.
 */
#include "game/intro.h"

#include "engine/animation/animator.h"
#include "engine/animation/state_behaviour.h"
#include "engine/audio/audio.h"
#include "engine/audio/listener.h"
#include "engine/gui/text/typewriter.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/scene/scene.h"
#include "foundation/resolution_config.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "screens/menus/title_screen.h"

TYPE(Intro, engine::Component);
METHODS(Intro, ShowSubtitleText, SubtitleTextDisappear);

namespace {

// On the last state of the intro's animator.
class OnIntroAnimationFinished : public engine::StateBehaviour {
public:
    void OnStateEnter(engine::Animator&, const engine::AnimatorStateInfo&) override {
        Intro::OnIntroAnimationFinished();
    }

    FIELDS(OnIntroAnimationFinished)
};
TYPE(OnIntroAnimationFinished, engine::StateBehaviour);

}  // namespace

void Intro::Awake() {
    LogInfo("Intro.Awake");
    _me = this;
    object().SetLayerBelow(object().layer());
    if (_ui_camera) {
        _ui_camera->orthographic_size =
            ResolutionConfig::GetResolutionConfigOrNull(engine::Screen::width(), engine::Screen::height())
                .ui_camera_size;
    }
    // Without a MainGame the intro stays active with its own listener; with one it is hidden until
    // ShowIntro.
    if (!MainGame::me) return;
    LogInfo("Loaded from the MainGame");
    if (auto* ears = intro_camera->object().GetComponent<engine::Listener>()) engine::Destroy(ears);
    object().SetActive(false);
}

void Intro::ShowIntro(Callback<> on_finished) {
    if (!need_show_first_intro) return on_finished();
    // Covers the case that Awake has not set _me yet.
    if (!_me) _me = engine::Scenes::FindComponent<Intro>(engine::Among::All);
    if (!_me) {
        LogInfo("ShowIntro, me is null");
        return on_finished();
    }
    engine::Audio::StopPlaylists();
    _me->_on_finished = std::move(on_finished);
    _me->subtitle_text->object().SetActive(false);
    _me->object().SetActive(true);
    _me->animator->SetTrigger("start");
}

void Intro::OnIntroAnimationFinished() {
    LogInfo("OnIntroAnimationFinished");
    if (!MainGame::me || !_me) return;
    _me->object().SetActive(false);
    // The field is emptied before the call, so a callback that starts another intro doesn't lose
    // the new callback.
    std::exchange(_me->_on_finished, nullptr)();
}

void Intro::ShowSubtitleText(const std::string& lng_id) {
    KwL::EnsureLabelHasCorrectFont(subtitle_text, true);
    subtitle_text->SetText(KwL::L(lng_id));
    if (auto* typewriter = subtitle_text->object().GetComponent<engine::Typewriter>())
        typewriter->SetEnabled(false);
    subtitle_text->object().SetActive(true);
    WidgetTweenExtensions::ChangeAlpha(*subtitle_text, 0, 1, 0.3f);
}

void Intro::SubtitleTextDisappear() {
    // Starts from the present alpha, so a line that is still fading in doesn't jump to full first.
    WidgetTweenExtensions::ChangeAlpha(*subtitle_text, subtitle_text->alpha(), 0, 1);
}
