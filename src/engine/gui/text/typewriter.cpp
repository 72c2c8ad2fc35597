/*
 * Reveals a label's text by turning the time in passed_ into a number of shown glyphs, and starts
 * over when the text differs from the copy in text_.
 */
#include "engine/gui/text/typewriter.h"

#include "engine/core/numbers.h"
#include "engine/core/time.h"

namespace engine {

TYPE(Typewriter, Component);

void Typewriter::Restart() {
    passed_ = 0;
    if (auto* label = object().GetComponent<Label>()) {
        text_ = label->text();
        label->ShowFirst(0);
    }
}

void Typewriter::Update() {
    auto* label = object().GetComponent<Label>();
    if (!label) return;
    if (label->text() != text_) Restart();
    passed_ += Time::unscaled_delta() * letters_per_second;
    // At 40 letters per second, half a second shows 20. Spaces take no time, as the layout has no
    // glyphs for them.
    const int shown = ToInt(passed_);
    label->ShowFirst(shown < static_cast<int>(label->layout().glyphs.size()) ? shown : -1);
}

void Typewriter::OnDisable() {
    if (auto* label = object().GetComponent<Label>()) label->ShowFirst(-1);
}

}  // namespace engine
