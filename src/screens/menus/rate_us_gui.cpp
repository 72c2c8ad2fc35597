/*
 * Lets the player pick a number of stars and sends him to the store or to a mail. Init ties the
 * stars to Choose, which keeps the number and redraws them; Submit acts on that number. Submit,
 * Later and Close all end in Finish, which notes whether to ask again and hides the window.
 */
#include "screens/menus/rate_us_gui.h"

#include "engine/app/system.h"
#include "engine/render/sprite.h"
#include "foundation/kw_commons.h"
#include "game/main_game.h"
#include "gui/gamepad_navigation.h"
#include "gui/widgets.h"
#include "platform/platform_data.h"
#include "platform/platform_specific.h"
#include "world/world_game_object.h"

TYPE(RateUsGUI, BaseGUI);
METHODS(RateUsGUI, Submit, Later, Close);

namespace {

engine::PerRun<bool> was_opened_in_current_session;

void OpenStorePage() {
    const PlatformData& data = PlatformData::me();
    const std::string app = engine::System::identifier();
    // The web page is the fallback, for a missing app link or one that could not be opened.
    if (!data.store_app_link.empty() && PlatformSpecific::OpenAddress(data.store_app_link, app)) return;
    PlatformSpecific::OpenAddress(data.store_web_link, app);
}

void BeginMail() {
    const std::string& to = PlatformData::me().REVIEW_EMAIL;
    if (to.empty()) return static_cast<void>(PlatformSpecific::OpenAddress(to));
    KwCommons::SendEmail(to, "Tombrel Review ", "");
}

}  // namespace

void RateUsGUI::Init() {
    for (int i = 0; i < std::ssize(_buttons); ++i)
        _buttons[i]->on_click.Add({this, [i](RateUsGUI& self) { self.Choose(i + 1); }});
    for (GamepadNavigationItem* item :
         object().GetComponentsInChildren<GamepadNavigationItem>(engine::Among::All)) {
        // The gamepad presses the same button as the pointer, so both end in the same handlers.
        item->SetCallbacks(nullptr, nullptr,
                           {item->object().GetComponent<engine::Button>(), &engine::Button::OnClick});
    }
    BaseGUI::Init();
}

void RateUsGUI::Open() {
    // The exchange marks the run as asked in the same step; a second Open in this run does
    // nothing.
    if (std::exchange(*was_opened_in_current_session, true)) return;
    BaseGUI::Open();
    // Clears the stars and locks the submit button until one is chosen.
    Choose(0);
    if (for_gamepad()) gamepad_controller()->ReinitItems(true);
}

void RateUsGUI::Choose(int stars) {
    _selected_value = stars;
    for (int i = 0; i < std::ssize(_sprites); ++i)
        _sprites[i]->SetSprite(i < stars ? _selected_sprite : _not_selected_image);
    _submit_button->SetUsable(stars > 0);
}

void RateUsGUI::Submit() {
    // Just the full number of stars leads to the store: with five buttons 5 does, 4 begins a mail.
    _selected_value == std::ssize(_buttons) ? OpenStorePage() : BeginMail();
    Finish(false);
}

void RateUsGUI::Finish(bool ask_again) {
    MainGame::me->player->SetParam("rate_us", ask_again ? 1 : 0);
    Hide();
}

bool RateUsGUI::OnPressedBack() {
    // Going back counts as "later", so the question may return.
    Later();
    return true;
}
