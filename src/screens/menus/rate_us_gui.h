#pragma once

#include <vector>

#include "gui/base_gui.h"

// Asks after a night's sleep how the player likes the game, once in a run at most. Five stars lead to the
// store, fewer to a mail to the makers. The player's parameter "rate_us" says whether to ask again.
class RateUsGUI : public BaseGUI {
public:
    void Init() override;
    void Open() override;

    void Submit();
    void Later() { Finish(true); }
    void Close() { Finish(false); }
    bool OnPressedBack() override;

private:
    void Choose(int stars);
    void Finish(bool ask_again);

    std::vector<Ref<engine::Button>> _buttons;  // the stars
    std::vector<Ref<engine::SpriteWidget>> _sprites;
    Shared<engine::Sprite> _selected_sprite, _not_selected_image;
    Ref<engine::Button> _submit_button;
    int _selected_value = 0;

    FIELDS(RateUsGUI, _buttons, _sprites, _selected_sprite, _not_selected_image, _submit_button)
};
