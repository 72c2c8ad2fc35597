#pragma once

#include <optional>
#include <string>

#include "environment/sound/voice_id.h"
#include "gui/base_gui.h"

// Somebody who is not there and speaks from a corner of the screen, but not to a sleeper. Each line calls
// back once, also when the next one or the end of the talk comes before it was shown.
class CornerTalkGUI : public BaseGUI {
public:
    int offscreen_x = 0;  // where the portrait waits
    float appearing_duration = 0.3f;
    float appearing_delay = 0.2f;
    float disappearing_duration = 0.3f;
    Ref<engine::SpriteWidget> speaker_gfx;

    void Init() override;
    // Slides the portrait in if need be, and speaks.
    void Say(const std::string& locale, Callback<> on_complete, const std::string& sprite = {},
             VoiceID voice = VoiceID::None);
    // Slides it out first.
    void Hide(bool play_hide_sound = true) override;
    // For the end of a game: at once, and without calling back.
    void Dismiss();

    void Update() override;

private:
    struct Line {
        std::string text;
        VoiceID voice = VoiceID::None;
        Callback<> on_complete;
    };

    void SpeakUp();
    void Slide(int x, float duration, float delay, Callback<> on_complete);

    bool appeared = false;
    std::optional<Line> _waiting;  // for the portrait, or for a sleeper
    Ref<engine::SceneObject> _corner_point_transform;

    FIELDS(CornerTalkGUI, offscreen_x, appearing_duration, appearing_delay, disappearing_duration,
           speaker_gfx)
};
