#pragma once

#include <string>

#include "engine/scene/component.h"
#include "foundation/engine_words.h"

// The window that tells the player something or asks him, and waits for his answer.
class DialogGUI : public engine::Component {
public:
    void OpenOK(const std::string& text, Callback<> on_hide = nullptr);

    FIELDS(DialogGUI)
};
