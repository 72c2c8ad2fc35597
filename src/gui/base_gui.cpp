#include "gui/base_gui.h"

#include "characters/player_component.h"
#include "crafting/buffs_logics.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "environment/sound/sounds.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/bubbles/tooltip.h"
#include "gui/button_tips.h"
#include "gui/gamepad_navigation.h"
#include "gui/localized_label.h"
#include "gui/pixel_perfect.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "gui/window_parts.h"
#include "input/vorn_input.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

using engine::Among;
using engine::Time;

TYPE(BaseGUI, engine::Component);
METHODS(BaseGUI, OnClosePressed, SoundOnMouseOverCloseButton, SoundOnMouseOverButton);
TYPE(BaseGameGUI, BaseGUI);

namespace {

struct Windows {
    std::vector<Ref<BaseGUI>> stack;
    std::int64_t changed_at_frame = -1;
    Event<BaseGUI&> opened;
    Event<BaseGUI&> closed;
};
engine::PerRun<Windows> windows;

// In the order in which they are asked.
constexpr std::pair<GameKey, bool (BaseGUI::*)()> KEYS[] = {
    {GameKey::Select, &BaseGUI::OnPressedSelect},
    {GameKey::Back, &BaseGUI::OnPressedBack},
    {GameKey::Option1, &BaseGUI::OnPressedOption1},
    {GameKey::Option2, &BaseGUI::OnPressedOption2},
    {GameKey::SliderDec, &BaseGUI::OnPressedSliderDec},
    {GameKey::SliderInc, &BaseGUI::OnPressedSliderInc},
    {GameKey::PrevTab, &BaseGUI::OnPressedPrevTab},
    {GameKey::NextTab, &BaseGUI::OnPressedNextTab},
    {GameKey::PrevSubTab, &BaseGUI::OnPressedPrevSubTab},
    {GameKey::NextSubTub, &BaseGUI::OnPressedNextSubTab},
    {GameKey::Left, &BaseGUI::OnPressedLeft},
    {GameKey::Right, &BaseGUI::OnPressedRight},
    {GameKey::Up, &BaseGUI::OnPressedUp},
    {GameKey::Down, &BaseGUI::OnPressedDown},
};

void OnStackChanged() {
    engine::RemoveGone(windows->stack);
    windows->changed_at_frame = Time::frame();
    const Ref<BaseGUI> top = BaseGUI::active_gui();
    engine::Pointer::BlockBehind(ExtentionTools::ObjectOf(top));
    for (const Ref<BaseGUI>& window : windows->stack) {
        if (window->button_tips()) window->button_tips()->SetCovered(window != top);
    }
}

bool MoveFocus(const Ref<GamepadNavigationController>& controller, Direction direction) {
    if (!VornInput::gamepad_active() || !controller || !controller->is_enabled()) return false;
    controller->Navigate(direction);
    return true;
}

// The first one that is switched on, or else the first.
ButtonTipsStr* FindButtonTips(const engine::SceneObject& window) {
    const auto all = window.GetComponentsInChildren<ButtonTipsStr>(Among::All);
    for (ButtonTipsStr* tips : all) {
        if (tips->object().active_self()) return tips;
    }
    return all.empty() ? nullptr : all.front();
}

// What the player has done in a window may have changed what he can do outside.
void LookAtTheWorldAgain() {
    if (!MainGame::game_started || !MainGame::me || !MainGame::me->player) return;
    if (const Ref<PlayerComponent> player = MainGame::me->player_component()) player->RedrawQualities();
    MainGame::me->player->components().interaction().RedrawCurrentInteractiveHint();
    BuffsLogics::CheckBuffsGiveConditions();
}

}  // namespace

// ---- All windows ----

Event<BaseGUI&>& BaseGUI::on_window_opened() { return windows->opened; }
Event<BaseGUI&>& BaseGUI::on_window_closed() { return windows->closed; }
const std::vector<Ref<BaseGUI>>& BaseGUI::opened_windows() { return windows->stack; }

void BaseGUI::HideAll() {
    for (const Ref<BaseGUI>& window : std::vector(opened_windows())) {
        if (window) window->Hide(false);
    }
}

bool BaseGUI::AnyOpen(bool (BaseGUI::*question)() const) {
    return std::ranges::any_of(windows->stack,
                               [&](const Ref<BaseGUI>& window) { return window && (*window.*question)(); });
}

Ref<BaseGUI> BaseGUI::active_gui() { return ExtentionTools::LastElement(windows->stack); }
bool BaseGUI::all_guis_closed() { return windows->stack.empty(); }
bool BaseGUI::for_gamepad() { return VornInput::gamepad_active(); }

void BaseGUI::FollowInputMethod() {
    if (all_guis_closed()) return;
    if (for_gamepad()) {
        // The press that has woken the gamepad only shows its focus.
        for (const GameKey key : {GameKey::Select, GameKey::Option1, GameKey::Option2})
            VornInput::WaitForRelease(key);
        VornInput::WaitForReleaseNavigationKeys();
    }
    for (const Ref<BaseGUI>& window : std::vector(opened_windows())) {
        if (window) window->OnInputSourceChanged();
    }
}

bool BaseGUI::IsLastClickRightButton() {
    return engine::Pointer::delivering() && engine::Pointer::current().id == engine::Pointer::RIGHT;
}

bool BaseGUI::IsLastClickByFinger() {
    return engine::Pointer::delivering() && engine::Pointer::current().id >= 0;
}

bool BaseGUI::TakeOnlyAnswer() {
    for (const GameKey key : {GameKey::Select, GameKey::Back, GameKey::Interaction}) {
        if (!VornInput::GetKeyDown(key)) continue;
        VornInput::ClearKeyDown(key);
        return !SpeechBubbleGUI::WasJustHurried();
    }
    return false;
}

// ---- Opening and closing ----

void BaseGUI::Init() {
    _gamepad_controller = object().GetComponent<GamepadNavigationController>();
    _button_tips = FindButtonTips(object());
    for (Tooltip* tooltip : object().GetComponentsInChildren<Tooltip>(Among::All)) tooltip->Init();
    Hide(true);
    _keys_bound = true;
}

void BaseGUI::Open() { Open(true); }

void BaseGUI::Open(bool play_open_sound) {
    LogInfo("<color=green>Open GUI:</color> ", type().name);
    if (_is_shown) LogWarning("window ", object().name(), " is already opened");
    _open_frame = Time::frame();
    _is_shown = true;
    object().SetActive(true);
    VornInput::WaitForReleaseNavigationKeys();
    InitPlatformDependentStuff();
    // Only now: a touch that wakes the fingers later is meant for what lies below it.
    RoomForFingers::MakeBelow(object());
    UpdateLocalizedLabels();
    UpdatePixelPerfect();
    if (add_to_opened_stack) PutOnTop(play_open_sound);
    windows->opened.Fire(*this);
    _keyboard_scrolls = AllBelow<ScrollWithKeyboard>(object());
}

void BaseGUI::PutOnTop(bool play_open_sound) {
    if (play_open_sound) Sounds::OnWindowOpened();
    if (const Ref<BaseGUI> top = active_gui(); top && top != this) top->OnHiddenByAnotherGUI();
    std::erase(windows->stack, this);
    windows->stack.emplace_back(this);
    OnStackChanged();
}

void BaseGUI::Hide(bool play_hide_sound) {
    if (MainGame::game_started) LogInfo("<color=green>Hide GUI:</color> ", type().name);
    _hide_frame = Time::frame();
    object().SetActive(false);
    _is_shown = false;
    VornInput::ClearAllKeysDown();
    VornInput::WaitForReleaseMouseKeys();
    if (_gamepad_controller) _gamepad_controller->Disable();
    if (_button_tips) _button_tips->Clear();
    if (std::erase(windows->stack, this)) OnStackChanged();
    if (add_to_opened_stack) {
        windows->closed.Fire(*this);
        if (play_hide_sound && MainGame::game_started) Sounds::OnClosePressed();
        if (const Ref<BaseGUI> top = active_gui()) top->OnAboveWindowClosed();
    }
    Callback<> on_hide = _on_hide;
    CallOnce(_call_on_hide_only_one_time ? _on_hide : on_hide);
    LookAtTheWorldAgain();
}

void BaseGUI::OnClosePressed() { Hide(true); }

bool BaseGUI::CloseByKey() {
    OnClosePressed();
    return true;
}

void BaseGUI::SetOnHide(Callback<> on_hide, bool call_only_one_time) {
    _on_hide = std::move(on_hide);
    _call_on_hide_only_one_time = call_only_one_time;
}

bool BaseGUI::is_shown_and_top() const { return _is_shown && active_gui() == this; }
bool BaseGUI::is_just_opened() const { return Time::frame() - _open_frame < 2; }
bool BaseGUI::is_just_hided() const { return Time::frame() - _hide_frame < 2; }

void BaseGUI::OnHiddenByAnotherGUI() {
    if (_gamepad_controller) _gamepad_controller->Disable();
}

void BaseGUI::OnInputSourceChanged() {
    InitPlatformDependentStuff();
    if (_button_tips) _button_tips->Redraw();
    is_shown_and_top() ? OnAboveWindowClosed() : OnHiddenByAnotherGUI();
    RecalcAllAnchors();
}

// ---- The gamepad ----

void BaseGUI::FocusOn(const Ref<GamepadNavigationItem>& item) {
    if (!for_gamepad() || !_gamepad_controller || !is_shown_and_top()) return;
    _gamepad_controller->Enable(GamepadNavigationController::OpenMethod::GetAll);
    if (item && item->usable()) {
        _gamepad_controller->SetFocusedItem(item);
    } else if (!_gamepad_controller->selectable_items.empty()) {
        _gamepad_controller->FocusOnFirstActive();
    }
}

void BaseGUI::GiveFocusBack() {
    InitPlatformDependentStuff();
    if (!_is_shown || !for_gamepad() || !_gamepad_controller) return;
    _gamepad_controller->ReinitItems(false);
    _gamepad_controller->RestoreFocus();
    if (!_gamepad_controller->focused_item()) _gamepad_controller->FocusOnFirstActive();
}

void BaseGUI::BindButton(const Ref<engine::Button>& button) {
    auto* item = button ? button->object().GetComponent<GamepadNavigationItem>() : nullptr;
    if (!item) return;
    const Callback<> on_focus(this, [button](BaseGUI& self) {
        self.PrintSelectTips("select", button->usable());
        Sounds::OnGUIHover();
    });
    const Callback<> on_select(button, [](engine::Button& self) {
        if (self.usable()) self.on_click.Fire(self.object());
    });
    item->SetCallbacks(on_focus, nullptr, on_select);
}

void BaseGUI::PrintTips(const std::vector<GameKeyTip>& tips) {
    if (_button_tips) _button_tips->Print(tips);
}

void BaseGUI::PrintSelectTips(const std::string& select_text, bool active) {
    if (select_text.empty()) return PrintTips({GameKeyTip::Close()});
    PrintTips({GameKeyTip::Select(select_text, active), GameKeyTip::Close()});
}

// ---- Its parts ----

Ref<engine::GuiRect> BaseGUI::ui_rect() const { return object().GetComponent<engine::GuiRect>(); }

void BaseGUI::InitPlatformDependentStuff() {
    if (_gamepad_controller) for_gamepad() ? _gamepad_controller->Enable() : _gamepad_controller->Disable();
    for (auto* part : object().GetComponentsInChildren<PlatformDependentElement>(Among::All)) {
        part->Init(for_gamepad());
    }
}

void BaseGUI::UpdateLocalizedLabels() {
    LocalizedLabel::LocalizeAllBelow(object());
    KwL::EnsureChildLabelsHasCorrectFont(&object(), true);
}

void BaseGUI::UpdatePixelPerfect() {
    for (auto* part : object().GetComponentsInChildren<PixelPerfectGUI>()) part->LateUpdate();
}

void BaseGUI::RecalcAllAnchors() {
    DoRecalcAllAnchors();
    _need_recalc_anchors = true;
}

void BaseGUI::DoRecalcAllAnchors() {
    UpdateAllAnchors();
    for (engine::Table* table : object().GetComponentsInChildren<engine::Table>()) {
        table->Reposition();
        table->RepositionLater();
    }
    UpdateAllAnchors();
}

void BaseGUI::UpdateAllAnchors() { engine::GuiRect::UpdateAnchorsBelow(object()); }

void BaseGUI::SoundOnMouseOverCloseButton() { Sounds::OnGUIHover(Sounds::ElementType::ItemCell); }
void BaseGUI::SoundOnMouseOverButton() { Sounds::OnGUIHover(Sounds::ElementType::Unknown); }

// ---- Keys ----

bool BaseGUI::OnPressedSelect() {
    const Ref<GamepadNavigationController> focus = _gamepad_controller;
    if (!focus || !focus->is_enabled() || !focus->auto_select) return false;
    focus->SelectFocusedItem();
    return true;
}

bool BaseGUI::OnPressedLeft() { return MoveFocus(_gamepad_controller, Direction::Left); }
bool BaseGUI::OnPressedRight() { return MoveFocus(_gamepad_controller, Direction::Right); }
bool BaseGUI::OnPressedUp() { return MoveFocus(_gamepad_controller, Direction::Up); }
bool BaseGUI::OnPressedDown() { return MoveFocus(_gamepad_controller, Direction::Down); }

void BaseGUI::Update() {
    if (!_keys_bound || !is_shown_and_top()) return;
    for (const auto& [key, handler] : KEYS) {
        if (VornInput::GetKeyDown(key) && (this->*handler)()) VornInput::ClearKeyDown(key);
        if (!is_shown_and_top()) return;
    }
    // The click that has brought this window to the top must not close it as well.
    const bool right_click = engine::Input::WentDown(engine::Key::Mouse1);
    if (right_click && windows->changed_at_frame != Time::frame() && CanCloseWithRightClick()) OnRightClick();
    if (!for_gamepad()) ScrollByKeys();
}

void BaseGUI::ScrollByKeys() {
    for (const Ref<ScrollWithKeyboard>& scroll : _keyboard_scrolls) {
        if (!scroll || !scroll->scroll_view()) continue;
        const glm::vec2 way = VornInput::GetDirection() * scroll->scroll_sensivity;
        // Steps of a list count upwards, and to the left.
        const float steps =
            scroll->scroll_type == ScrollWithKeyboard::KeyboardScrollType::Vertical ? way.y : -way.x;
        if (!ExtentionTools::EqualsTo(steps, 0)) scroll->scroll_view()->Scroll(steps);
    }
}

void BaseGUI::LateUpdate() {
    if (std::exchange(_need_recalc_anchors, false)) DoRecalcAllAnchors();
}
