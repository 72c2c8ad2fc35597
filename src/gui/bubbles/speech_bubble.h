#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/color.h"
#include "environment/sound/voice_id.h"
#include "gui/bubbles/base_bubble.h"
#include "gui/bubbles/speech_bubble_type.h"

// A line that somebody says or thinks. It is written letter by letter, stays long enough to be read and
// fades; Select, Back and a click hurry it. A speaker has one at a time, and a window that opens sweeps all
// away. However it ends, it calls back once.
class SpeechBubbleGUI : public BaseBubbleGUI {
public:
    static constexpr float LETTER_ANIM_APPEAR_TIME = 0.02f;
    static constexpr float TOTAL_TIME = 1.5f;
    static constexpr float ONE_SYMBOL_TIME = 0.0845f;
    static constexpr float EASTERN_SYMBOL_K = 4;

    Shared<engine::Sprite> spr_corner_talk;
    Shared<engine::Sprite> spr_corner_think;
    Shared<engine::Sprite> spr_back_say;
    Shared<engine::Sprite> spr_back_square;
    engine::Color color_normal;
    engine::Color color_player;

    // Shows the text of this id over an object. Does nothing as long as there is no template.
    static void ShowMessage(std::int64_t speaker_id, const std::string& txt,
                            const Ref<engine::SceneObject>& link, Callback<> on_disappeared = nullptr,
                            bool show_to_left = false, bool use_world_cam = true,
                            SpeechBubbleType type = SpeechBubbleType::Talk, bool is_player = false,
                            VoiceID voice = VoiceID::None);
    // What this speaker is saying, or none; what all are saying.
    static Ref<SpeechBubbleGUI> Of(std::int64_t speaker_id);
    static std::vector<Ref<SpeechBubbleGUI>> all();
    // Whether a line is on the screen that could be hurried.
    static bool IsAnyInSight();
    // The keys that hurry a line and choose an answer: with the keyboard, that for interacting is one as
    // well.
    static bool IsSelectPressed();
    // So recently that his next press may still be meant for the talk.
    static bool WasJustHurried();
    // For the end of a game: all lines go, and none calls back.
    static void DestroyAll();

    // The text of an id with the colours of speech.
    static std::string SpeechText(const std::string& s);
    // How long so many characters take to read.
    static float CalculateWaitTime(int message_len);

    // On the template.
    void Init() override;
    const std::string& text() const { return txt; }
    bool is_writing() const { return _animating; }
    void SetColor(const engine::Color& c);
    void ForceHide(bool without_anims = false);
    void DestroyBubble() override;

    void Update() override;

private:
    void Dress(SpeechBubbleType type, bool is_player);
    void Begin(const std::string& msg);
    bool is_in_sight() const;
    bool TakeHurry() const;
    void Write(bool hurried);

    Ref<engine::Label> _label;
    std::string txt;
    std::int64_t _speaker_id = 0;
    VoiceID _voice = VoiceID::None;
    bool _animating = false;
    bool _disappearing = false;
    double _start_time = 0;
    float _hold_time = 0;  // what is left for reading

    FIELDS(SpeechBubbleGUI, spr_corner_talk, spr_corner_think, spr_back_say, spr_back_square, color_normal,
           color_player)
};
