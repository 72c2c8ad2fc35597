#pragma once

#include "engine/gui/gui_event.h"
#include "engine/gui/pointer.h"
#include "engine/gui/widget.h"
#include "engine/render/sprite.h"

namespace engine {

enum class ButtonState { Normal, Hover, Pressed, Disabled };
ENUM(ButtonState, Normal, Hover, Pressed, Disabled);

// How a button shows a state: in another colour, or by a picture of its own in the normal colour.
struct ButtonLook {
    Color color;
    Shared<Sprite> sprite;
    void FromText(const std::string& text) { color.FromText(text); }
    FIELDS(ButtonLook, color, sprite)
};

// Something to click on. It gives a widget the look of its state: the target, or the one on its own object.
class Button final : public Component, public PointerTarget {
public:
    Ref<Widget> target;
    // For clicks with the left mouse button and for taps, while it is usable.
    GuiEvent on_click;
    // Leaves the opacity of the widget to others, who fade it.
    bool keeps_alpha = false;

    // Normal is the colour that the widget has at first.
    const Color& color(ButtonState state) const;
    void SetColor(ButtonState state, const Color& color);

    // An unusable button still hides what lies behind it.
    bool usable() const { return usable_; }
    void SetUsable(bool usable);

    ButtonState state() const { return state_; }
    // Shows a state until the pointer changes it, at once or with the usual change of colour.
    void SetState(ButtonState state, bool at_once);

    void OnHover(bool over) override;
    void OnPress(bool down) override;
    void OnClick() override;

    void Awake() override;
    void Update() override;
    void OnDisable() override;

private:
    Widget* widget() const { return target ? target.get() : object().GetComponent<Widget>(); }

    template <class Self>
    static auto& Look(Self& self, ButtonState state);
    const Color& shown_color() const;
    void Tint(Widget& shown, const Color& color) const;

    ButtonLook normal_;
    ButtonLook hover_{{1, 0.93f, 0.78f}};
    ButtonLook pressed_{{0.78f, 0.72f, 0.62f}};
    ButtonLook disabled_{{0.55f, 0.55f, 0.55f}};
    bool usable_ = true;

    ButtonState state_ = ButtonState::Normal;
    bool knows_normal_ = false;
    Color from_;        // the colour that is changing
    float passed_ = 1;  // how much of the change is over

    FIELDS(Button, target, on_click, keeps_alpha, hover_, pressed_, disabled_, usable_)
};

}  // namespace engine
