#pragma once

#include "gui/base_gui.h"

// A line of the credits: what was done, and by whom.
class CreditsLine : public engine::Component {
public:
    Ref<engine::Label> left, right;

    FIELDS(CreditsLine, left, right)
};

// Who has made the game: a list to scroll through, or at the end of a game one that rolls by for ever.
class CreditsGUI : public BaseGUI {
public:
    Ref<engine::SceneObject> obj;  // what rolls
    Ref<engine::Widget> first_line;
    Ref<engine::SceneObject> black;
    float scroll_speed = 0.1f;  // pixels in a second

    void Open() override;
    // Closing these ends the game.
    void OpenScrolling();
    void Hide(bool play_hide_sound = true) override;

    // Its close button does the same as Back.
    void OnClosePressed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    void Update() override;

private:
    void Begin(bool scrolling);
    void Place(float y);

    float _y = 0;
    float _y0 = 0;
    bool _scrolling = false;

    FIELDS(CreditsGUI, obj, first_line, black, scroll_speed)
};
