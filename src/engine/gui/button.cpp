#include "engine/gui/button.h"

#include <algorithm>

#include "engine/core/time.h"

namespace engine {
namespace {

constexpr float CHANGE_TIME = 0.1f;

}  // namespace

TYPE(Button, Component);

void Button::Awake() {
    if (const Widget* shown = widget(); shown && !std::exchange(knows_normal_, true))
        normal_ = shown->color();
    SetState(usable_ ? state_ : ButtonState::Disabled, true);
}

void Button::OnDisable() { SetState(usable_ ? ButtonState::Normal : ButtonState::Disabled, true); }

const Color& Button::color(ButtonState state) const {
    switch (state) {
        case ButtonState::Hover:
            return hover_;
        case ButtonState::Pressed:
            return pressed_;
        case ButtonState::Disabled:
            return disabled_;
        default:
            return normal_;
    }
}

void Button::SetColor(ButtonState state, const Color& color) {
    const_cast<Color&>(this->color(state)) = color;
    if (state == ButtonState::Normal) knows_normal_ = true;
    if (state == state_) SetState(state, true);
}

void Button::SetUsable(bool usable) {
    if (usable == usable_) return;
    usable_ = usable;
    SetState(usable ? ButtonState::Normal : ButtonState::Disabled, true);
}

void Button::SetState(ButtonState state, bool at_once) {
    state_ = state;
    Widget* shown = widget();
    if (!shown) return;
    from_ = shown->color();
    passed_ = at_once ? 1 : 0;
    if (at_once) shown->SetColor(color(state));
}

void Button::Update() {
    Widget* shown = passed_ < 1 ? widget() : nullptr;
    if (!shown) return;
    passed_ = std::min(1.0f, passed_ + Time::unscaled_delta() / CHANGE_TIME);
    shown->SetColor(Mix(from_, color(state_), passed_));
}

void Button::OnHover(bool over) {
    if (usable_) SetState(over ? ButtonState::Hover : ButtonState::Normal, false);
}

void Button::OnPress(bool down) {
    if (!usable_ || Pointer::current().id < Pointer::LEFT) return;
    const bool over = Pointer::hovered() == &object();
    SetState(down ? ButtonState::Pressed : over ? ButtonState::Hover : ButtonState::Normal, false);
}

void Button::OnClick() {
    if (usable_ && Pointer::current().id >= Pointer::LEFT) on_click.Fire(object());
}

}  // namespace engine
