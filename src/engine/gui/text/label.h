#pragma once

#include <string>

#include "engine/gui/text/text_layout.h"
#include "engine/gui/widget.h"

namespace engine {

// What a label does when its text has another size than its box.
enum class LabelOverflow {
    Fixed,   // the box stays; lines end at its width, and all of them show
    Free,    // the box follows the text; lines end at the overflow width, if there is one
    Height,  // the width stays, the height follows
};
ENUM(LabelOverflow, Fixed, Free, Height);

enum class LabelEffect { None, Shadow, Outline };
ENUM(LabelEffect, None, Shadow, Outline);

// Shows a text in a bitmap font, with colours and icons (see MarkupReader). Sizes that are asked for fit the
// present text.
class Label final : public Widget {
public:
    const std::string& text() const { return text_; }
    void SetText(std::string text);

    const Shared<BitmapFont>& font() const { return font_; }
    void SetFont(Shared<BitmapFont> font) { SetStyle(font_, std::move(font)); }
    // 0 is the font's own size.
    int font_size() const { return font_size_; }
    void SetFontSize(int size) { SetStyle(font_size_, size); }
    // Between characters and between lines. Fractions count when float spacing is on.
    glm::vec2 spacing() const { return spacing_; }
    void SetSpacing(glm::vec2 spacing) { SetStyle(spacing_, spacing); }
    bool float_spacing() const { return float_spacing_; }
    void SetFloatSpacing(bool on) { SetStyle(float_spacing_, on); }

    // Automatic follows the pivot.
    LabelAlignment alignment() const { return alignment_; }
    void SetAlignment(LabelAlignment alignment) { SetStyle(alignment_, alignment); }
    LabelOverflow overflow() const { return overflow_; }
    void SetOverflow(LabelOverflow overflow) { SetStyle(overflow_, overflow); }
    int overflow_width() const { return overflow_width_; }
    void SetOverflowWidth(int width) { SetStyle(overflow_width_, width); }

    LabelEffect effect() const { return effect_; }
    void SetEffect(LabelEffect effect) { SetLook(effect_, effect); }
    const Color& effect_color() const { return effect_color_; }
    void SetEffectColor(const Color& color) { SetLook(effect_color_, color); }
    glm::vec2 effect_distance() const { return effect_distance_; }
    void SetEffectDistance(glm::vec2 distance) { SetLook(effect_distance_, distance); }

    // Marks are shown as they are written, for texts that somebody types in.
    void SetPlain(bool plain) { SetStyle(plain_, plain); }
    // Shows only so many characters and icons; the others keep their places. -1: all.
    void ShowFirst(int count) { SetLook(shown_, count); }

    glm::ivec2 size() const override;
    void SetSize(glm::ivec2 size) override;
    const TextLayout& layout() const;

    void Paint(Painter& painter) const override;

private:
    template <class T>
    void SetStyle(T& field, std::type_identity_t<T> value) {
        if (field == value) return;
        field = std::move(value);
        set_ = false;
        Note(true, true);
    }
    TextStyle style() const;

    std::string text_;
    Shared<BitmapFont> font_;
    int font_size_ = 0;
    glm::vec2 spacing_{0};
    bool float_spacing_ = false;
    LabelAlignment alignment_ = LabelAlignment::Automatic;
    LabelOverflow overflow_ = LabelOverflow::Free;
    int overflow_width_ = 0;
    LabelEffect effect_ = LabelEffect::None;
    Color effect_color_{0, 0, 0, 1};
    glm::vec2 effect_distance_{1};
    bool plain_ = false;
    int shown_ = -1;

    // The text as it was set last.
    mutable bool set_ = false;
    mutable WidgetPivot set_for_ = WidgetPivot::Center;
    mutable TextLayout layout_;

    FIELDS(Label, text_, font_, font_size_, spacing_, float_spacing_, alignment_, overflow_, overflow_width_,
           effect_, effect_color_, effect_distance_, plain_)
};

}  // namespace engine
