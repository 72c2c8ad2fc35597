// What is declared and not built yet.
// clang-format off
#include "screens/options_menu_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Placeholder bodies for the options page. Each one passes its own qualified name to PENDING and
// does no other work, so no setting is read, applied or stored here. The arguments stay unused,
// which is why the warning about unused parameters is off for the whole file.
auto OptionsMenuGUI::Open() -> void { PENDING("OptionsMenuGUI::Open"); }
auto OptionsMenuGUI::OnClosePressed() -> void { PENDING("OptionsMenuGUI::OnClosePressed"); }
auto OptionsMenuGUI::OnPressedBack() -> bool { PENDING("OptionsMenuGUI::OnPressedBack"); return {}; }
auto OptionsMenuGUI::OnPressedLog() -> void { PENDING("OptionsMenuGUI::OnPressedLog"); }
auto OptionsMenuGUI::UpdateLocalizedLabels() -> void { PENDING("OptionsMenuGUI::UpdateLocalizedLabels"); }
auto OptionsMenuGUI::ShowVideoOptionsConfirmationWindow(Callback<> on_closed) -> void { PENDING("OptionsMenuGUI::ShowVideoOptionsConfirmationWindow"); }
auto OptionsMenuGUI::UpdateTimerInVideoSettingsDialog(float time_left) -> void { PENDING("OptionsMenuGUI::UpdateTimerInVideoSettingsDialog"); }
// The empty braces give a value-initialized Video, not settings that were read from anywhere.
auto OptionsMenuGUI::StoredVideo() -> Video { PENDING("OptionsMenuGUI::StoredVideo"); return {}; }
auto OptionsMenuGUI::SetUpVolumes() -> void { PENDING("OptionsMenuGUI::SetUpVolumes"); }
auto OptionsMenuGUI::SetUpLanguages() -> void { PENDING("OptionsMenuGUI::SetUpLanguages"); }
auto OptionsMenuGUI::SetUpVideo() -> void { PENDING("OptionsMenuGUI::SetUpVideo"); }
// The pointer to member picks one int field of Video, so the same function can serve a switcher
// for whichever of these fields the caller names.
auto OptionsMenuGUI::SetUpSwitcher(const Ref<MenuItemGUI>& switcher, std::span<const char* const> names, int Video::*setting) -> void { PENDING("OptionsMenuGUI::SetUpSwitcher"); }
auto OptionsMenuGUI::CountDown() -> void { PENDING("OptionsMenuGUI::CountDown"); }
auto OptionsMenuGUI::KeepVideo() -> void { PENDING("OptionsMenuGUI::KeepVideo"); }
auto OptionsMenuGUI::RevertVideo() -> void { PENDING("OptionsMenuGUI::RevertVideo"); }
