/*
 * Shows the credits either as a list to scroll by hand or as a roll that starts over at its end.
 * Both ways go through Begin, which sets the mode that Update and Hide then go by. Hiding the
 * rolling ones ends the game through the in-game menu, while the plain list just closes.
 */
#include "screens/menus/credits_gui.h"

#include "engine/core/time.h"
#include "engine/render/screen.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "screens/menus/in_game_menu_gui.h"
#include "screens/menus/main_menu_gui.h"

TYPE(CreditsLine, engine::Component);
TYPE(CreditsGUI, BaseGUI);
METHODS(CreditsGUI, OpenScrolling);

void CreditsGUI::Open() { Begin(false); }

void CreditsGUI::OpenScrolling() {
    // A second call would throw the roll back to its beginning.
    if (_scrolling) return;
    Begin(true);
    // The start depends on the screen and on the first line: with a height of 1080 and that line
    // at 200 it is -270 - 200 - 10 = -480.
    _y0 = RoundEven(-0.25f * static_cast<float>(engine::Screen::height()) -
                    first_line->object().local_position().y - 10);
    Place(_y0);
    GUIElements::me->ingame_menu->SetControllsActive(false);
}

void CreditsGUI::Begin(bool scrolling) {
    BaseGUI::Open();
    _scrolling = scrolling;
    ExtentionTools::SetActive(black, scrolling);
    Place(0);
    // While they roll, the list must not pull them back.
    engine::ScrollView& list = *object().GetComponentInChildren<engine::ScrollView>();
    list.SetEnabled(!scrolling);
    scrolling ? list.object().SetLocalPosition(glm::vec3(0)) : list.ScrollToTop();
}

void CreditsGUI::Place(float y) {
    _y = y;
    // Only the shown position is rounded. The exact one stays in _y, or steps of less than a pixel
    // would be lost in every frame.
    obj->SetLocalPosition({0, RoundEven(y), 0});
}

void CreditsGUI::Update() {
    BaseGUI::Update();
    if (!_scrolling) return;
    constexpr float PAUSE = 50;  // pixels between the end and the new beginning
    const float y = _y + engine::Time::delta() * scroll_speed;
    // With a start of -480 the roll begins anew once it has passed 50 + 480 = 530.
    Place(y > PAUSE - _y0 ? _y0 : y);
}

void CreditsGUI::Hide(bool play_hide_sound) {
    BaseGUI::Hide(play_hide_sound);
    // Clears the mode before the game is ended, so a further Hide on the way stops here.
    if (!std::exchange(_scrolling, false)) return;
    GUIElements::me->ingame_menu->SetControllsActive(true);
    GUIElements::me->ingame_menu->ReturnToMainMenu();
}

void CreditsGUI::OnClosePressed() { GUIElements::me->main_menu->OnBackFromCredits(); }
