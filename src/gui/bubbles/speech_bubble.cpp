/*
 * Shows what characters say, letter by letter, with at most one current line per speaker.
 * ShowMessage copies the template, registers the copy under the speaker, dresses it, begins the
 * text and only then hides the speaker's previous line. Update first writes the text, then counts
 * down the hold time and hides the line; a press completes the writing, and a later one ends the
 * line. The template, the current lines, the last depth and the time of the last hurry are shared
 * in speech, so Init must run on the template before a message can show.
 */
#include "gui/bubbles/speech_bubble.h"

#include <map>

#include "characters/player_character.h"
#include "engine/core/time.h"
#include "engine/gui/text/text_icon.h"
#include "engine/gui/text/text_markup.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "environment/sound/smart_speech_engine.h"
#include "environment/sound/sounds.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/base_gui.h"
#include "gui/localized_label.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

using engine::Among;
using engine::Time;

TYPE(SpeechBubbleGUI, BaseBubbleGUI);

namespace {

struct Speech {
    Ref<SpeechBubbleGUI> prefab;
    std::map<std::int64_t, Ref<SpeechBubbleGUI>> by_speaker;
    int last_depth = 0;
    // Below zero means that no line has been hurried yet.
    double hurried_at = -1;
};
engine::PerRun<Speech> speech;

// How many pictures the first letters of a text are, or -1 when there are no more letters. An icon is one
// letter, a space is one without a picture, and colours take no time.
int PicturesIn(std::string_view text, int letters) {
    engine::MarkupReader reader(text);
    int pictures = 0;
    for (; reader.Next(); --letters) {
        // Tested before the letter is counted, so a text that is just used up gives -1. For "ab
        // c", 3 letters give 2 pictures and 4 give -1.
        if (letters == 0) return pictures;
        const std::string_view word = reader.BracketedWord();
        // Only a word that names a known icon is skipped as one letter; other brackets are read
        // letter by letter.
        if (!word.empty() && engine::FindTextIcon(word).sprite) reader.SkipBracketedWord();
        pictures += reader.character() != ' ' && reader.character() != '\n';
    }
    return -1;
}

engine::SpriteWidget* TailOf(const Ref<engine::SceneObject>& corner) {
    return corner->GetComponentInChildren<engine::SpriteWidget>(Among::All);
}

}  // namespace

// ---- All lines ----

void SpeechBubbleGUI::Init() {
    speech->prefab = this;
    _label = object().GetComponentInChildren<engine::Label>(Among::All);
    BaseBubbleGUI::Init();
    BaseGUI::on_window_opened().Add({this, [](SpeechBubbleGUI&, BaseGUI&) {
                                         for (const Ref<SpeechBubbleGUI>& line : all()) line->ForceHide(true);
                                     }});
}

// Looks up with find, since operator[] would add an empty entry for a silent speaker.
Ref<SpeechBubbleGUI> SpeechBubbleGUI::Of(std::int64_t speaker_id) {
    const auto found = speech->by_speaker.find(speaker_id);
    return found == speech->by_speaker.end() ? nullptr : found->second;
}

// A list of its own, so lines can be destroyed and erased from the map while a caller walks it. It
// holds the latest line of each speaker, not older ones that still fade.
std::vector<Ref<SpeechBubbleGUI>> SpeechBubbleGUI::all() {
    std::vector<Ref<SpeechBubbleGUI>> lines;
    for (const auto& [speaker, line] : speech->by_speaker) {
        if (line) lines.push_back(line);
    }
    return lines;
}

bool SpeechBubbleGUI::IsAnyInSight() {
    return std::ranges::any_of(all(),
                               [](const auto& line) { return !line->_disappearing && line->is_in_sight(); });
}

bool SpeechBubbleGUI::IsSelectPressed() {
    return VornInput::GetKeyDown(GameKey::Select) ||
           (VornInput::GetKeyDown(GameKey::Interaction) && !VornInput::GetKeyDown(GameKey::RightClick));
}

bool SpeechBubbleGUI::WasJustHurried() {
    constexpr double TIME_TO_LOOK_UP = 0.7;
    return speech->hurried_at >= 0 && Time::unscaled_now() - speech->hurried_at < TIME_TO_LOOK_UP;
}

// The callback is dropped first, so nobody is told that the line has gone. The copies are gone
// through because the map no longer knows replaced lines.
void SpeechBubbleGUI::DestroyAll() {
    for (const auto& line : CopiesOf(speech->prefab)) {
        line->on_disappeared = nullptr;
        line->DestroyBubble();
    }
}

std::string SpeechBubbleGUI::SpeechText(const std::string& s) {
    return LocalizedLabel::ColorizeTags(KwL::L(s), LocalizedLabel::TextColor::SpeechBubble);
}

float SpeechBubbleGUI::CalculateWaitTime(int message_len) {
    // An empty message still waits TOTAL_TIME.
    return message_len * ONE_SYMBOL_TIME * (KwL::IsEastern() ? EASTERN_SYMBOL_K : 1) + TOTAL_TIME;
}

void SpeechBubbleGUI::ShowMessage(std::int64_t speaker_id, const std::string& txt,
                                  const Ref<engine::SceneObject>& link, Callback<> on_disappeared,
                                  bool show_to_left, bool use_world_cam, SpeechBubbleType type,
                                  bool is_player, VoiceID voice) {
    if (!speech->prefab) return;
    // Looked up before the map entry is overwritten, and hidden only after the new line has taken
    // it, so that the old line's end can't erase the new one.
    const Ref<SpeechBubbleGUI> before = Of(speaker_id);
    SpeechBubbleGUI& line = CopyOf(*speech->prefab, link);
    speech->by_speaker[speaker_id] = &line;
    line._speaker_id = speaker_id;
    line._voice = voice;
    line._use_world_cam = use_world_cam;
    line.try_show_to_left = show_to_left;
    line.on_disappeared = std::move(on_disappeared);
    line.Dress(type, is_player);
    line.Begin(txt);
    if (before) before->ForceHide();
}

// ---- One line ----

void SpeechBubbleGUI::Dress(SpeechBubbleType type, bool is_player) {
    try_bottom_center = type == SpeechBubbleType::InfoBox;
    // A newer line lies over the older ones.
    const int depth = speech->last_depth += 3;
    back_spr->SetSprite(try_bottom_center ? spr_back_square : spr_back_say);
    back_spr->SetDepth(depth);
    for (const Ref<engine::SceneObject>& corner : corners) {
        engine::SpriteWidget* tail = TailOf(corner);
        if (!tail) continue;
        tail->SetSprite(try_bottom_center                 ? nullptr
                        : type == SpeechBubbleType::Think ? spr_corner_think
                                                          : spr_corner_talk);
        tail->SetDepth(depth + 1);
    }
    _label->SetDepth(depth + 2);
    SetColor(is_player ? color_player : color_normal);
}

void SpeechBubbleGUI::SetColor(const engine::Color& c) {
    back_spr->SetColor(c);
    for (const Ref<engine::SceneObject>& corner : corners) {
        if (engine::SpriteWidget* tail = TailOf(corner)) tail->SetColor(c);
    }
}

void SpeechBubbleGUI::Begin(const std::string& msg) {
    txt = SpeechText(msg);
    _label->SetText(txt);
    // Nothing is visible yet, but the label already holds the whole text when the shifts are
    // reckoned.
    _label->ShowFirst(0);
    RecalcShifts();
    StartAppear();
    _animating = true;
    _start_time = Time::unscaled_now();
    // Counts the finished text in UTF-16 units, including the markup that SpeechText has added.
    // The time starts to run only when the writing is done.
    _hold_time = CalculateWaitTime(static_cast<int>(engine::Utf16Length(txt)));
    LateUpdate();
    Update();
}

bool SpeechBubbleGUI::is_in_sight() const {
    const engine::Camera& camera = *MainGame::me->gui_cam;
    const engine::Rect box = back_spr->box();
    const glm::vec2 low = camera.WorldToScreen(back_spr->object().ToWorld({box.min, 0}));
    const glm::vec2 high = camera.WorldToScreen(back_spr->object().ToWorld({box.max, 0}));
    // A box that is partly on the screen counts: on a screen 1920 wide a left edge at 1900 is in
    // sight, one at 1920 is not.
    return high.x > 0 && high.y > 0 && low.x < engine::Screen::width() && low.y < engine::Screen::height();
}

bool SpeechBubbleGUI::TakeHurry() const {
    if (!IsSelectPressed() && !VornInput::GetKeyDown(GameKey::Back) &&
        !engine::Input::WentDown(engine::Key::Mouse0)) {
        return false;
    }
    // What is said far away takes no key from the player, unless he has to wait for its end.
    const Ref<BaseCharacterComponent> player = MainGame::me->player_char;
    if (!is_in_sight() && player && player->control_enabled()) return false;
    // Cleared even when the answer is false, so the press that started the line reaches nothing
    // else either.
    VornInput::ClearAllKeysDown();
    // The press that has started the line does not skip it.
    return Time::unscaled_now() > _start_time;
}

void SpeechBubbleGUI::Update() {
    // A line that fades leaves the keys to the one that follows it.
    if (MainGame::paused() || _disappearing) return;
    const bool hurried = TakeHurry();
    if (hurried) speech->hurried_at = Time::unscaled_now();
    if (_animating) return Write(hurried);
    _hold_time -= Time::unscaled_delta();
    if (hurried || _hold_time <= 0) ForceHide();
}

void SpeechBubbleGUI::Write(bool hurried) {
    const int letters = engine::ToInt((Time::unscaled_now() - _start_time) / LETTER_ANIM_APPEAR_TIME);
    // A hurry takes the same -1 as a text that has run out: the whole text shows and the writing
    // ends.
    const int shown = hurried ? -1 : PicturesIn(txt, letters);
    _label->ShowFirst(shown);
    _animating = shown >= 0;
    if (!SmartSpeechEngine::me()) return;
    const bool in_the_world = linked_tf && _use_world_cam;
    // Called in each frame of the writing, the last one included. The volume follows the speaker's
    // place only for a linked line in the world; otherwise it is full.
    SmartSpeechEngine::me()->PlayVoiceSound(
        _voice, in_the_world ? Sounds::CalcSoundVolume(glm::vec2(linked_tf->position())) : 1);
}

void SpeechBubbleGUI::ForceHide(bool without_anims) {
    _animating = false;
    // A line that already fades keeps its fade, even if it is now asked to go without one.
    if (std::exchange(_disappearing, true)) return;
    if (without_anims) alpha_anim_time = 0;
    StartDisappear();
}

void SpeechBubbleGUI::DestroyBubble() {
    _disappearing = true;
    object().SetActive(false);
    BaseBubbleGUI::DestroyBubble();
    // By now a newer line may be registered for the speaker, and then the entry is not this line's
    // to erase.
    if (Of(_speaker_id) == this) speech->by_speaker.erase(_speaker_id);
}
