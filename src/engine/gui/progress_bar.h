#pragma once

#include <cstdint>

#include "engine/gui/gui_event.h"
#include "engine/gui/pointer.h"
#include "engine/gui/sprite_widget.h"

namespace engine {

// Shows a value from 0 to 1: as much of the foreground as it says, and a thumb at its end. Both are optional.
// The widget on its own object is the track.
class ProgressBar : public Component {
public:
    float value() const { return value_; }
    // Keeps it between 0 and 1 and on the steps.
    void SetValue(float value);

    // How many places it can stop at; 0 and 1 are any.
    std::int32_t steps() const { return steps_; }
    void SetSteps(std::int32_t steps);

    // Where it grows to; Radial is none for a bar.
    FillDirection direction = FillDirection::Right;
    Ref<SpriteWidget> foreground;
    Ref<Widget> thumb;

    // Fires whenever the value changes, whoever changes it.
    GuiEvent on_change;

    void OnEnable() override { Redraw(); }

protected:
    bool vertical() const { return direction == FillDirection::Up || direction == FillDirection::Down; }
    bool backwards() const { return direction == FillDirection::Left || direction == FillDirection::Down; }
    void Redraw();

private:
    float value_ = 0;
    std::int32_t steps_ = 0;

    FIELDS(ProgressBar, value_, steps_, direction, foreground, thumb, on_change)
};

// A bar whose value is set by pressing and dragging on it. As the bar of a scroll view, it grows down, or to
// the right.
class Slider final : public ProgressBar, public PointerTarget {
public:
    // Makes the thumb as long as this share of the track.
    void SetThumbShare(float share);

    bool TakesDrags() const override { return true; }
    void OnPress(bool down) override;
    void OnDrag() override;

    FIELDS(Slider)
};

}  // namespace engine
