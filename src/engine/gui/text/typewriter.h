#pragma once

#include "engine/gui/text/label.h"

namespace engine {

// Writes the text of the label beside it letter by letter, again whenever it becomes active or the text
// changes. Switched off, it shows all of it.
class Typewriter final : public Component {
public:
    float letters_per_second = 40;

    void OnEnable() override { Restart(); }
    void Update() override;
    void OnDisable() override;

private:
    void Restart();

    float passed_ = 0;
    std::string text_;

    FIELDS(Typewriter, letters_per_second)
};

}  // namespace engine
