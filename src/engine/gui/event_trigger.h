#pragma once

#include "engine/gui/gui_event.h"
#include "engine/gui/pointer.h"

namespace engine {

// Tells others what a pointer does on its object. Pointer::current() says which button or finger it was.
class EventTrigger final : public Component, public PointerTarget {
public:
    GuiEvent on_hover_over;
    GuiEvent on_hover_out;
    GuiEvent on_press;
    GuiEvent on_release;

    void OnHover(bool over) override { (over ? on_hover_over : on_hover_out).Fire(object()); }
    void OnPress(bool down) override { (down ? on_press : on_release).Fire(object()); }

    FIELDS(EventTrigger, on_hover_over, on_hover_out, on_press, on_release)
};

}  // namespace engine
