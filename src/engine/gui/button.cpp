/*
 * Gives a widget the colour or picture of the button's state. The pointer's calls and SetUsable
 * end in SetState, which swaps the picture and either tints at once or leaves the colour to
 * Update, which blends it over the next frames. Until the first SetState that finds a widget, the
 * normal look is unknown and is taken from that widget.
 */
#include "engine/gui/button.h"

#include <algorithm>
#include <utility>

#include "engine/core/time.h"
#include "engine/gui/sprite_widget.h"

namespace engine {
namespace {

constexpr float CHANGE_TIME = 0.1f;

}  // namespace

TYPE(ButtonLook);
TYPE(Button, Component);

void Button::Awake() { SetState(usable_ ? state_ : ButtonState::Disabled, true); }

void Button::OnDisable() { SetState(usable_ ? ButtonState::Normal : ButtonState::Disabled, true); }

template <class Self>
auto& Button::Look(Self& self, ButtonState state) {
    switch (state) {
        case ButtonState::Hover:
            return self.hover_;
        case ButtonState::Pressed:
            return self.pressed_;
        case ButtonState::Disabled:
            return self.disabled_;
        default:
            return self.normal_;
    }
}

const Color& Button::color(ButtonState state) const {
    // Until the normal colour has been taken over, the widget itself is the only one that knows
    // it.
    if (state == ButtonState::Normal && !knows_normal_ && widget()) return widget()->color();
    return Look(*this, state).color;
}

const Color& Button::shown_color() const {
    return Look(*this, state_).sprite ? normal_.color : color(state_);
}

void Button::Tint(Widget& shown, const Color& color) const {
    shown.SetColor(keeps_alpha ? color.WithAlpha(shown.alpha()) : color);
}

void Button::SetColor(ButtonState state, const Color& color) {
    // Marks the colour as known, so that SetState doesn't replace it with that of the widget.
    if (state == ButtonState::Normal) knows_normal_ = true;
    Look(*this, state).color = color;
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
    // Windows set their buttons before these have ever been seen.
    auto* picture = shown->As<SpriteWidget>();
    // Happens once, and has to come before the first Tint, which would overwrite the colour to be
    // remembered.
    if (!std::exchange(knows_normal_, true)) normal_.color = shown->color();
    if (picture && !normal_.sprite) normal_.sprite = picture->sprite();
    if (picture && (hover_.sprite || pressed_.sprite || disabled_.sprite)) {
        picture->SetSprite(Look(*this, state).sprite ? Look(*this, state).sprite : normal_.sprite);
    }
    // A change that is cut short goes on from the colour reached so far, without a jump.
    from_ = shown->color();
    passed_ = at_once ? 1 : 0;
    if (at_once) Tint(*shown, shown_color());
}

void Button::Update() {
    Widget* shown = passed_ < 1 ? widget() : nullptr;
    if (!shown) return;
    // With 0.1 seconds for a change, a frame of 0.025 adds 0.25, so four such frames complete it.
    passed_ = std::min(1.0f, passed_ + Time::unscaled_delta() / CHANGE_TIME);
    Tint(*shown, Mix(from_, shown_color(), passed_));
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
