#pragma once

#include <string>

#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Animator;
class Camera;
class Label;
}  // namespace engine

class TitleScreenCamera;

// The pictures and lines before a new game. Its animation calls for the subtitles and says when it is over.
class Intro : public engine::Component {
public:
    static inline engine::PerRun<bool> need_show_first_intro;

    Ref<TitleScreenCamera> intro_camera;
    Ref<engine::Label> subtitle_text;
    Ref<engine::Animator> animator;

    // Calls back at its end; at once when it is not wanted.
    static void ShowIntro(Callback<> on_finished);
    static void OnIntroAnimationFinished();

    void ShowSubtitleText(const std::string& lng_id);
    void SubtitleTextDisappear();

    void Awake() override;

private:
    static inline Ref<Intro> _me;

    Ref<engine::Camera> _ui_camera;
    Callback<> _on_finished;

    FIELDS(Intro, intro_camera, subtitle_text, animator, _ui_camera)
};
