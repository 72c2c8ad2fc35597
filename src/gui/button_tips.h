#pragma once

#include <string>
#include <vector>

#include "gui/widgets_fwd.h"
#include "input/game_key_tip.h"

// The line of a window that says which key does what: `Print({GameKeyTip::Select(…), GameKeyTip::Back(…)})`.
class ButtonTipsStr : public engine::Component {
public:
    Ref<engine::Label> label;         // left out, the one beside it
    Ref<engine::SpriteWidget> plate;  // if it has one: behind the line while that is seen

    void Clear();
    // Says the same for the device that is in use now.
    void Redraw();
    // Makes way for the line of a window on top, and keeps its text.
    void SetCovered(bool covered);
    void Print(std::vector<GameKeyTip> tips, std::string separator = "   ");
    void Print(const GameKeyTip& tip) { Print(std::vector{tip}); }
    // Closing and going back need no words: the line stays as it is.
    void PrintClose([[maybe_unused]] bool gamepad_only = true) {}
    void PrintBack([[maybe_unused]] bool gamepad_only = true) {}

private:
    std::vector<GameKeyTip> _tips;
    std::string _separator;

    const Ref<engine::Label>& FindLabel();
    void ShowPlate();

    FIELDS(ButtonTipsStr, label, plate)
};
