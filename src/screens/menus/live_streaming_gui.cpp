/*
 * Opens the streaming menu with its mark set by whether the integration is available, and on
 * closing returns to the main menu without restarting the music.
 */
#include "screens/menus/live_streaming_gui.h"

#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "platform/mixer_light_integration.h"
#include "screens/menus/main_menu_gui.h"

TYPE(LiveStreamingGUI, BaseMenuGUI);
METHODS(LiveStreamingGUI, OnBackBtnClicked, OnPressedMixer);

void LiveStreamingGUI::Open() {
    BaseMenuGUI::Open();
    ExtentionTools::SetActive(_mixer_mark, MixerLightIntegration::IsAvailable());
}

void LiveStreamingGUI::OnClosePressed() {
    Hide();
    GUIElements::me->main_menu->Open(false);
}
