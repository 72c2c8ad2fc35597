// What is declared and not built yet.
// clang-format off
#include "screens/sleep_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Placeholder bodies for sleeping and waiting. Each passes its own name to PENDING; none moves
// _state on, changes the speed of time or keeps a callback. The two that return a bool give false.
auto RestGUI::OnPressedBack() -> bool { PENDING("RestGUI::OnPressedBack"); return {}; }
auto RestGUI::Update() -> void { PENDING("RestGUI::Update"); }
auto RestGUI::Begin(Callback<> on_appeared, Callback<> on_ended, Callback<> on_after_save) -> void { PENDING("RestGUI::Begin"); }
auto RestGUI::End() -> void { PENDING("RestGUI::End"); }
auto RestGUI::OnEnded() -> void { PENDING("RestGUI::OnEnded"); }
auto RestGUI::OnAppeared() -> void { PENDING("RestGUI::OnAppeared"); }
// To a caller this false means that energy or health isn't full yet.
auto RestGUI::Restore() -> bool { PENDING("RestGUI::Restore"); return {}; }
auto RestGUI::ShowGains() -> void { PENDING("RestGUI::ShowGains"); }
auto RestGUI::OnSaved(bool saved) -> void { PENDING("RestGUI::OnSaved"); }
auto RestGUI::FadeOut() -> void { PENDING("RestGUI::FadeOut"); }
// None of the four callbacks is called from here, so a caller that waits for one of them to go on
// hears nothing.
auto SleepGUI::Open(Callback<> on_appeared, Callback<> on_wake_up, Callback<> on_doesnt_need_sleep, Callback<> on_after_save) -> void { PENDING("SleepGUI::Open"); }
auto SleepGUI::OnEnded() -> void { PENDING("SleepGUI::OnEnded"); }
auto WaitingGUI::Open(Callback<> on_started_waiting, Callback<> on_ended_waiting, Callback<> on_after_save ) -> void { PENDING("WaitingGUI::Open"); }
