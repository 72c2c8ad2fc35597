#include "gui/hud/corner_talk_gui.h"

#include "gui/bubbles/speech_bubble.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"

TYPE(CornerTalkGUI, BaseGUI);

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
    if (appeared) return ShowMessage(locale, std::move(on_complete), voice);
    const Callback<> displaced = std::exchange(_waiting, std::move(on_complete));
    Slide(0, appearing_duration, appearing_delay,
          {this, [locale, voice](CornerTalkGUI& self) {
               self.appeared = true;
               self.ShowMessage(locale, std::exchange(self._waiting, nullptr), voice);
           }});
    displaced();
}

void CornerTalkGUI::ShowMessage(const std::string& locale, Callback<> on_complete, VoiceID voice) {
    SpeechBubbleGUI::ShowMessage(object().id(), locale, _corner_point_transform, std::move(on_complete), true,
                                 false, SpeechBubbleType::Talk, false, voice);
}

void CornerTalkGUI::Hide(bool) {
    if (!is_shown()) return BaseGUI::Hide(false);
    appeared = false;
    Slide(offscreen_x, disappearing_duration, 0,
          {this, [](CornerTalkGUI& self) { self.BaseGUI::Hide(false); }});
    CallOnce(_waiting);
}

void CornerTalkGUI::Dismiss() {
    appeared = false;
    _waiting = nullptr;
    WidgetTweenExtensions::StopTweens(*speaker_gfx);
    speaker_gfx->object().SetLocalPosition({offscreen_x, 0, 0});
    if (is_shown()) BaseGUI::Hide(false);
}

void CornerTalkGUI::Slide(int x, float duration, float delay, Callback<> on_complete) {
    const glm::vec3 from = speaker_gfx->object().local_position();
    WidgetTweenExtensions::ChangePos(*speaker_gfx, from, {x, from.y, from.z}, duration,
                                     std::move(on_complete), delay);
}
