// What is declared and not built yet.
// clang-format off
#include "gui/hud/corner_talk_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives these methods of CornerTalkGUI bodies that do nothing but pass their own name to PENDING:
// the arguments go unused, and `on_complete` is not called from here. The names are plain strings,
// so renaming a method means changing its string as well.
auto CornerTalkGUI::Init() -> void { PENDING("CornerTalkGUI::Init"); }
auto CornerTalkGUI::Say(const std::string& locale, Callback<> on_complete, const std::string& sprite , VoiceID voice ) -> void { PENDING("CornerTalkGUI::Say"); }
auto CornerTalkGUI::ShowMessage(const std::string& locale, Callback<> on_complete, VoiceID voice) -> void { PENDING("CornerTalkGUI::ShowMessage"); }
auto CornerTalkGUI::Hide(bool play_hide_sound ) -> void { PENDING("CornerTalkGUI::Hide"); }
auto CornerTalkGUI::Dismiss() -> void { PENDING("CornerTalkGUI::Dismiss"); }
auto CornerTalkGUI::Slide(int x, float duration, float delay, Callback<> on_complete) -> void { PENDING("CornerTalkGUI::Slide"); }
