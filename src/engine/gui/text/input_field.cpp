/*
 * Turns the pointer's selection into an editing session. Update compares the selection with
 * editing_ and, when they differ, switches the keyboard, edited_one and the cursor together, and
 * submits once editing has ended. Typed characters go through Type into SetText, which redraws the
 * label and fires on_change. The label only gets a copy of text_, with a cursor appended during
 * editing.
 */
#include "engine/gui/text/input_field.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <utility>

#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "engine/core/read_number.h"
#include "engine/core/text.h"
#include "engine/core/time.h"
#include "engine/input/input.h"

namespace engine {
namespace {

constexpr float BLINK_TIME = 1;

PerRun<Ref<InputField>> edited_one;

}  // namespace

TYPE(InputField, Component);

InputField* InputField::edited() { return edited_one->get(); }

void InputField::OnEnable() { Redraw(); }

void InputField::OnDisable() {
    if (selected()) Pointer::Select(nullptr);
    // With editing_ cleared here, the next Update sees no change, so a field that is disabled
    // while edited doesn't submit.
    if (!std::exchange(editing_, false)) return;
    edited_one = nullptr;
    Input::ShowKeyboard(false);
}

void InputField::SetText(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    Redraw();
    on_change.Fire(object());
}

void InputField::Select(bool selected) {
    if (selected != this->selected()) Pointer::Select(selected ? &object() : nullptr);
}

void InputField::Update() {
    if (selected() != editing_) {
        editing_ = selected();
        edited_one = editing_ ? Ref<InputField>(this) : nullptr;
        blinking_ = 0;
        Input::ShowKeyboard(editing_);
        Redraw();
        if (!editing_) Submit();
    }
    if (editing_) {
        if (!Input::text().empty()) Type(Input::text());
        for (const Key key : {Key::Return, Key::KeypadEnter, Key::Escape}) {
            // This only takes the selection away; the next Update notices that and submits, so
            // Escape keeps the typed text just as Return does.
            if (Input::WentDown(key)) Select(false);
        }
        blinking_ = std::fmod(blinking_ + Time::unscaled_delta(), BLINK_TIME);
        // The cursor is the last letter of the label.
        if (label) {
            const auto letters = static_cast<int>(label->layout().glyphs.size());
            // For "ab|" there are three glyphs: -1 shows them all in the first half of a blink, 2
            // hides the cursor in the second. The layout stays the same, so nothing moves.
            label->ShowFirst(blinking_ < BLINK_TIME / 2 ? -1 : letters - 1);
        }
    }
}

void InputField::Type(std::string_view typed) {
    // In UTF-8 the bytes after a character's first have the form 10xxxxxx, so counting the others
    // counts characters, and a backspace removes bytes up to and including a first one.
    const auto is_first_byte = [](char byte) { return (byte & 0xC0) != 0x80; };
    std::string text = text_;
    while (!typed.empty()) {
        const char32_t letter = NextCharacter(typed);
        if (letter == '\b') {
            while (!text.empty() && !is_first_byte(text.back())) text.pop_back();
            if (!text.empty()) text.pop_back();
        } else if (letter >= ' ' && (!digits_only || (letter >= '0' && letter <= '9')) &&
                   (!most_letters || std::ranges::count_if(text, is_first_byte) < most_letters)) {
            AppendCharacter(text, letter);
        }
    }
    blinking_ = 0;
    SetText(std::move(text));
}

void InputField::Submit() {
    if (digits_only && greatest) {
        const std::int32_t number = ToInt(ReadNumber<double>(text_).value_or(0));
        // The inner min keeps the lower bound from exceeding the upper one, which std::clamp
        // requires. With 1 and 50, "99" becomes "50". A change fires on_change before on_submit.
        SetText(std::to_string(std::clamp(number, std::min(least, greatest), greatest)));
    }
    on_submit.Fire(object());
}

void InputField::Redraw() {
    if (!label) return;
    label->SetPlain(true);
    label->SetText(editing_ ? text_ + "|" : text_);
    // Drops the count that the blinking left behind, which belonged to the previous text.
    label->ShowFirst(-1);
}

}  // namespace engine
