#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <string_view>

#include "gui/widgets_fwd.h"

namespace engine {
class SpriteRenderer;
}

// Measures texts in the label beside it, which is never seen. There is one for each font.
class LabelSizeCalculator : public engine::Component {
public:
    // How large the text would be in that label.
    static glm::vec2 Calc(const engine::Label& target_label, const std::string& text);
    static void ApplyLanguageChange();

    void Start() override;

private:
    Ref<engine::Label> label;

    FIELDS(LabelSizeCalculator)
};

// Writes a few characters in the world, a picture for each; they end at the place of the template.
class SpriteText : public engine::Component {
public:
    Ref<engine::SpriteRenderer> prefab;
    float padding = 10 / 96.0f;  // from one character to the next
    std::string sprite_prefix = "sprfont_";

    void SetText(std::string_view txt);

    FIELDS(SpriteText, prefab, padding, sprite_prefix)
};
