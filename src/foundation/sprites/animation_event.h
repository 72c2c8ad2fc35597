#pragma once

#include "engine/gui/gui_event.h"

// Passes on what an animation calls: its clip names OnEvent to OnEvent5, and content says here what that
// means.
class AnimationEvent : public engine::Component {
public:
    engine::GuiEvent on_event;
    engine::GuiEvent on_event2;
    engine::GuiEvent on_event3;
    engine::GuiEvent on_event4;
    engine::GuiEvent on_event5;

    void OnEvent() { on_event.Fire(object()); }
    void OnEvent2() { on_event2.Fire(object()); }
    void OnEvent3() { on_event3.Fire(object()); }
    void OnEvent4() { on_event4.Fire(object()); }
    void OnEvent5() { on_event5.Fire(object()); }

    FIELDS(AnimationEvent, on_event, on_event2, on_event3, on_event4, on_event5)
};
