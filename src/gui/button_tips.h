#pragma once

#include <string_view>
#include <vector>

#include "gui/widgets_fwd.h"
#include "input/game_key_tip.h"

// The line of a window that says which key does what: `Print({GameKeyTip::Select(…), GameKeyTip::Back(…)})`.
class ButtonTipsStr : public engine::Component {
public:
    Ref<engine::Label> label;  // left out, the one beside it

    void Clear();
    // Makes way for the line of a window on top, and keeps its text.
    void SetCovered(bool covered);
    void Print(const std::vector<GameKeyTip>& tips, std::string_view separator = "   ");
    void Print(const GameKeyTip& tip);
    // Closing and going back need no words: the line stays as it is.
    void PrintClose([[maybe_unused]] bool gamepad_only = true) {}
    void PrintBack([[maybe_unused]] bool gamepad_only = true) {}

private:
    const Ref<engine::Label>& FindLabel();

    FIELDS(ButtonTipsStr, label)
};
