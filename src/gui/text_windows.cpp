/*
 * Runs windows that show one text, looked up by its id, and tell whoever opened them once they
 * close, plus a key combination that shows screen and camera sizes. Both Open methods go through
 * ShowText, which sets the text and stores the callback before the window opens. The shared Update
 * waits for the answer and calls OnClosePressed, which hides the window and then runs the stored
 * callback.
 */
#include "gui/text_windows.h"

#include "engine/app/window.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/text/label.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "input/game_key_tip.h"

TYPE(BaseTextWindowGUI, BaseGUI);
TYPE(TextWindowGUI, BaseTextWindowGUI);
TYPE(CinematicTextGUI, BaseTextWindowGUI);

void BaseTextWindowGUI::ShowText(const std::string& txt_id, Callback<> on_closed) {
    text->SetText(KwL::L(txt_id));
    // A callback still stored from an earlier opening is replaced here and is not called.
    _on_closed = std::move(on_closed);
    Open();
    PrintTips({GameKeyTip(GameKey::Select, "ok")});
}

void BaseTextWindowGUI::OnClosePressed() {
    // Taken first: who hears of the closing may open the window again.
    const Callback<> on_closed = std::exchange(_on_closed, nullptr);
    // Hidden before the callback runs, or this call would hide a window that the callback has just
    // opened again.
    Hide(true);
    on_closed();
}

void BaseTextWindowGUI::Update() {
    BaseGUI::Update();
    // The answer is taken only while the window is shown and on top, so a window underneath leaves
    // it for the one above. The call is virtual, so a TextWindowGUI logs first.
    if (is_shown_and_top() && TakeOnlyAnswer()) OnClosePressed();
}

void TextWindowGUI::Open(const std::string& txt_id, Callback<> on_closed) {
    LogInfo("Open text window ", txt_id);
    ShowText(txt_id, std::move(on_closed));
}

void TextWindowGUI::OnClosePressed() {
    LogInfo("OnClosePressed");
    BaseTextWindowGUI::OnClosePressed();
}

void CinematicTextGUI::Open(const std::string& txt_id, Callback<> on_closed) {
    // Comes first, as ShowText prints a tip for Select before the one for Interaction follows.
    ShowText(txt_id, std::move(on_closed));
    // It has no button, so the key is named for each device.
    PrintTips({GameKeyTip(GameKey::Interaction, "ok", true, false)});
}

void CustomDebugInfoPanel::Update() {
    using engine::Input, engine::Key, engine::Screen;
    // F6 has to go down while Right Shift is already held; the other way round nothing happens.
    // GUIElements::me is tested because its dialog is used below.
    if (!GUIElements::me || !Input::WentDown(Key::F6) || !Input::IsDown(Key::RightShift)) return;
    const MainGame& game = *MainGame::me;
    // A window of 1280 by 720 gives the first line "Res: 1280x720, Window". A mode other than
    // FullScreen is called Window.
    GUIElements::me->dialog->OpenOK(
        engine::Join("Res: ", Screen::width(), "x", Screen::height(), ", ",
                     engine::Window::mode() == engine::Window::Mode::FullScreen ? "FullScreen" : "Window",
                     "\nCam sizes: W=", game.world_cam->orthographic_size,
                     "; G=", game.gui_cam->orthographic_size, "; GH=", game.ui_root->manual_height));
}
