// What is declared and not built yet.
// clang-format off
#include "gui/bubbles/speech_bubble.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// A member function may have only one body in a program, so a stub has to leave here when its real
// body is linked in. The default arguments stand in the header alone, since a definition cannot
// repeat them.
auto SpeechBubbleGUI::ShowMessage(std::int64_t speaker_id, const std::string& txt, const Ref<engine::SceneObject>& link, Callback<> on_disappeared , bool show_to_left , bool use_world_cam , SpeechBubbleType type , bool is_player , VoiceID voice ) -> void { PENDING("SpeechBubbleGUI::ShowMessage"); }
// An empty Ref means none, which callers already have to expect for a speaker with no line.
auto SpeechBubbleGUI::Of(std::int64_t speaker_id) -> Ref<SpeechBubbleGUI> { PENDING("SpeechBubbleGUI::Of"); return {}; }
// An empty list reads as nobody speaking, and a loop over it does nothing.
auto SpeechBubbleGUI::all() -> std::vector<Ref<SpeechBubbleGUI>> { PENDING("SpeechBubbleGUI::all"); return {}; }
auto SpeechBubbleGUI::DestroyAll() -> void { PENDING("SpeechBubbleGUI::DestroyAll"); }
auto SpeechBubbleGUI::SpeechText(const std::string& s) -> std::string { PENDING("SpeechBubbleGUI::SpeechText"); return {}; }
// Empty braces make a float of 0, so the return gives no reading time, whatever message_len is.
auto SpeechBubbleGUI::CalculateWaitTime(int message_len) -> float { PENDING("SpeechBubbleGUI::CalculateWaitTime"); return {}; }
auto SpeechBubbleGUI::Init() -> void { PENDING("SpeechBubbleGUI::Init"); }
auto SpeechBubbleGUI::SetColor(const engine::Color& c) -> void { PENDING("SpeechBubbleGUI::SetColor"); }
auto SpeechBubbleGUI::ForceHide(bool without_anims ) -> void { PENDING("SpeechBubbleGUI::ForceHide"); }
auto SpeechBubbleGUI::DestroyBubble() -> void { PENDING("SpeechBubbleGUI::DestroyBubble"); }
auto SpeechBubbleGUI::Update() -> void { PENDING("SpeechBubbleGUI::Update"); }
auto SpeechBubbleGUI::Dress(SpeechBubbleType type, bool is_player) -> void { PENDING("SpeechBubbleGUI::Dress"); }
auto SpeechBubbleGUI::Begin(const std::string& msg) -> void { PENDING("SpeechBubbleGUI::Begin"); }
// Empty braces make a bool false: the return reports that no hurry was taken.
auto SpeechBubbleGUI::TakeHurry() const -> bool { PENDING("SpeechBubbleGUI::TakeHurry"); return {}; }
auto SpeechBubbleGUI::Write(bool hurried) -> void { PENDING("SpeechBubbleGUI::Write"); }
