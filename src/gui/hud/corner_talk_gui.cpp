/*
 * Lets a portrait slide in from offscreen and speak through a speech bubble. Say() puts its line
 * into the single place `_waiting`, and SpeakUp() takes it out once the portrait has arrived and
 * the sleep window is closed. Update() tries this in each frame, so a line held back by sleep
 * comes out by itself. Hide() slides the portrait out before it closes the window, while Dismiss()
 * drops everything at once.
 */
#include "gui/hud/corner_talk_gui.h"

#include "gui/bubbles/speech_bubble.h"
#include "gui/gui_elements.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "screens/sleep_gui.h"

TYPE(CornerTalkGUI, BaseGUI);

namespace {

// From the corner, where fingers have their buttons.
int RestingX() { return VornInput::touch_active() ? -138 : 0; }

}  // namespace

void CornerTalkGUI::Init() {
    _corner_point_transform =
        &object().GetComponentInChildren<BubbleCornerPoint>(engine::Among::All)->object();
    Dismiss();
    BaseGUI::Init();
}

void CornerTalkGUI::Say(const std::string& locale, Callback<> on_complete, const std::string& sprite,
                        VoiceID voice) {
    if (!is_shown()) Open();
    SetPicture(speaker_gfx, sprite.empty() ? "ui_phone_call_red_eye" : sprite);
    // The new line is in place before the displaced one calls back, so a callback that calls Say()
    // again finds the current state and not a half-changed one.
    const std::optional<Line> displaced =
        std::exchange(_waiting, Line{locale, voice, std::move(on_complete)});
    if (!appeared) {
        Slide(RestingX(), appearing_duration, appearing_delay, {this, [](CornerTalkGUI& self) {
                                                                    self.appeared = true;
                                                                    self.SpeakUp();
                                                                }});
    }
    SpeakUp();
    if (displaced) displaced->on_complete();
}

void CornerTalkGUI::SpeakUp() {
    if (!appeared || !_waiting || GUIElements::me->sleep_gui->is_shown()) return;
    // Taken out before it is shown, or the next Update() would say the same line again.
    const Line line = *std::exchange(_waiting, std::nullopt);
    SpeechBubbleGUI::ShowMessage(object().id(), line.text, _corner_point_transform, line.on_complete, true,
                                 false, SpeechBubbleType::Talk, false, line.voice);
}

void CornerTalkGUI::Update() {
    BaseGUI::Update();
    // Set in each frame, so that the portrait moves between 0 and -138 when touch input begins or
    // ends during a talk.
    if (appeared) speaker_gfx->object().SetLocalPosition({RestingX(), 0, 0});
    SpeakUp();
}

void CornerTalkGUI::Hide(bool) {
    if (!is_shown()) return BaseGUI::Hide(false);
    appeared = false;
    Slide(offscreen_x, disappearing_duration, 0,
          {this, [](CornerTalkGUI& self) { self.BaseGUI::Hide(false); }});
    if (const auto unsaid = std::exchange(_waiting, std::nullopt)) unsaid->on_complete();
}

void CornerTalkGUI::Dismiss() {
    appeared = false;
    _waiting.reset();
    // A slide still running would move the portrait away from `offscreen_x` again.
    WidgetTweenExtensions::StopTweens(*speaker_gfx);
    speaker_gfx->object().SetLocalPosition({offscreen_x, 0, 0});
    if (is_shown()) BaseGUI::Hide(false);
}

void CornerTalkGUI::Slide(int x, float duration, float delay, Callback<> on_complete) {
    const glm::vec3 from = speaker_gfx->object().local_position();
    WidgetTweenExtensions::ChangePos(*speaker_gfx, from, {x, from.y, from.z}, duration,
                                     std::move(on_complete), delay);
}
