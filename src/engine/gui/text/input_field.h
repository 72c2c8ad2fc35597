#pragma once

#include <cstdint>
#include <string>

#include "engine/gui/gui_event.h"
#include "engine/gui/pointer.h"
#include "engine/gui/text/label.h"

namespace engine {

// A line of text that the player can change after pressing on it. While it is edited, keys belong to it: the
// game's own have to rest.
class InputField final : public Component, public PointerTarget {
public:
    Ref<Label> label;

    const std::string& text() const { return text_; }
    void SetText(std::string text);
    bool digits_only = false;
    std::int32_t most_letters = 0;  // 0: any number
    // A number outside of these is brought between them when the player is done.
    std::int32_t least = 0;
    std::int32_t greatest = 0;  // 0: any

    bool selected() const { return Pointer::selected() == &object(); }
    void Select(bool selected);
    // The field that is being edited, or nullptr.
    static InputField* edited();

    GuiEvent on_change;  // whenever the text changes, whoever changes it
    GuiEvent on_submit;  // when the player is done: after Return, Escape or pressing elsewhere

    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    void Type(std::string_view typed);
    void Submit();
    void Redraw();

    std::string text_;
    bool editing_ = false;
    float blinking_ = 0;

    FIELDS(InputField, label, text_, digits_only, most_letters, least, greatest, on_change, on_submit)
};

}  // namespace engine
