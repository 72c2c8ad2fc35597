#pragma once

#include <string>

#include "gui/base_gui.h"

// A window with one text. Who opened it is told once that it has closed.
class BaseTextWindowGUI : public BaseGUI {
public:
    Ref<engine::Label> text;

    void OnClosePressed() override;
    void Update() override;

protected:
    void ShowText(const std::string& txt_id, Callback<> on_closed);

private:
    Callback<> _on_closed;

    FIELDS(BaseTextWindowGUI, text)
};

// A letter or a note.
class TextWindowGUI : public BaseTextWindowGUI {
public:
    void Open(const std::string& txt_id, Callback<> on_closed = nullptr);
    void OnClosePressed() override;

    FIELDS(TextWindowGUI)
};

// Words that fill the screen between two scenes.
class CinematicTextGUI : public BaseTextWindowGUI {
public:
    void Open(const std::string& txt_id, Callback<> on_closed = nullptr);

    FIELDS(CinematicTextGUI)
};

// Right Shift and F6 show the sizes of the screen and the cameras.
class CustomDebugInfoPanel {
public:
    // Call it in every frame.
    static void Update();
};
