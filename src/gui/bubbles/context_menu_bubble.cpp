/*
 * Opens a list of options as a bubble at the mouse and puts it away again. The Show overloads
 * narrow down to the one that takes a container, which hands over to Open on the single menu held
 * by GUIElements. Choosing a row, pressing beside the rows, pressing a key and the window events
 * all end in OnHide, which drops the window handlers and tells the caller.
 */
#include "gui/bubbles/context_menu_bubble.h"

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "game/main_game.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

TYPE(ContextMenuBubbleGUI, WidgetsBubbleGUI);
METHODS(ContextMenuBubbleGUI, OnBackClicked);

namespace {

// Does to the front-most thing under the mouse what the pointer would have done without the menu.
void PassThePressOn() {
    // The first collider that is not blocked takes the press, even if it has neither trigger nor
    // usable button, so nothing behind it is reached.
    for (const engine::GuiCollider* collider :
         WidgetTweenExtensions::GetCollidersUnderMouse(*MainGame::me->gui_cam)) {
        const engine::SceneObject& object = collider->object();
        if (engine::Pointer::IsBlocked(object)) continue;
        if (auto* trigger = object.GetComponent<engine::EventTrigger>()) {
            trigger->on_hover_over.Fire(object);
            trigger->on_press.Fire(object);
        }
        if (auto* button = object.GetComponent<engine::Button>(); button && button->usable())
            button->on_click.Fire(object);
        return;
    }
}

}  // namespace

Ref<ContextMenuBubbleGUI> ContextMenuBubbleGUI::Show(const std::vector<std::string>& options,
                                                     const std::vector<Callback<>>& opt_delegates,
                                                     Callback<> on_hide) {
    return Show(Shared<BubbleWidgetDataOptions>::Make(options, opt_delegates), std::move(on_hide));
}

Ref<ContextMenuBubbleGUI> ContextMenuBubbleGUI::Show(const Shared<BubbleWidgetDataOptions>& options_data,
                                                     Callback<> on_hide) {
    BubbleWidgetDataContainer data(Alignment::Left);
    data.AddData(options_data);
    return Show(data, std::move(on_hide));
}

Ref<ContextMenuBubbleGUI> ContextMenuBubbleGUI::Show(const BubbleWidgetDataContainer& data,
                                                     Callback<> on_hide) {
    // Leaves before the menu is touched: one that is already open stays open, and the new on_hide
    // is not called.
    if (!data.has_data()) {
        LogError("no tooltip data");
        return nullptr;
    }
    GUIElements::me->context_menu_bubble->Open(data, std::move(on_hide));
    return GUIElements::me->context_menu_bubble;
}

bool ContextMenuBubbleGUI::IsOpen() {
    return GUIElements::me && GUIElements::me->context_menu_bubble &&
           GUIElements::me->context_menu_bubble->is_shown();
}

void ContextMenuBubbleGUI::Open(const BubbleWidgetDataContainer& data, Callback<> on_hide) {
    // The press that has opened it must not close it.
    VornInput::ClearAllKeysDown();
    // Must come before _on_hide is replaced below, so that the earlier caller is told. It also
    // takes off the old window handlers, which would otherwise be added twice.
    if (_is_shown) OnHide();
    if (auto* options = data.GetData<BubbleWidgetDataOptions>())
        options->on_hide = {this, &ContextMenuBubbleGUI::OnHide};
    const Callback<BaseGUI&> close(this, [](ContextMenuBubbleGUI& self, BaseGUI&) { self.OnHide(); });
    BaseGUI::on_window_opened().Add(close);
    BaseGUI::on_window_closed().Add(close);
    _is_shown = try_show_down = true;
    object().SetActive(true);
    WidgetsBubbleGUI::Show(data, true);
    _on_hide = std::move(on_hide);
    UpdateBubble({MainGame::me->gui_cam->ScreenToWorld(engine::Input::mouse()), 0}, false);
}

void ContextMenuBubbleGUI::OnHide() {
    object().SetActive(false);
    BaseGUI::on_window_opened().Remove(this);
    BaseGUI::on_window_closed().Remove(this);
    _is_shown = false;
    // Comes last, so a callback that opens the menu again finds _is_shown false and does not set
    // off a second hide.
    CallCopy(_on_hide);
}

void ContextMenuBubbleGUI::OnBackClicked() {
    // The menu has to be inactive before PassThePressOn looks up what lies under the mouse.
    OnHide();
    if (VornInput::GetKeyDown(GameKey::RightClick)) PassThePressOn();
}

void ContextMenuBubbleGUI::Update() {
    UpdateWidgets();
    // Clicks are left to the rows and to OnBackClicked. A key that goes down in the same frame as
    // a click therefore does not close the menu here.
    if (VornInput::AnyKeyDown() && !VornInput::AnyClick()) OnHide();
}
