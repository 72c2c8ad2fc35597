/*
 * Turns a slider that runs from 0 to 1 into one of whole numbers, and lets keys step through a
 * list of options. Open sets the range and the callback before it places the thumb, because
 * value() and SetValue reckon with that range. Moves of the thumb come in through OnSliderChanged,
 * which passes on only a number that differs from the last one; typed text and keys go through
 * SetValue, which clamps. The switcher keeps just an index, and its callback writes the label.
 */
#include "gui/smart_slider.h"

#include <charconv>
#include <limits>

#include "engine/gui/pointer.h"
#include "engine/gui/text/input_field.h"
#include "environment/sound/sounds.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

using engine::Among;

TYPE(SmartSlider, engine::Component);
TYPE(SimpleOptionsSwitcher, engine::Component);
METHODS(SimpleOptionsSwitcher, Inc, Dec);

// ---- The slider ----

void SmartSlider::Init() {
    // Open calls this each time, so the check keeps the handlers from being added twice.
    if (_slider) return;
    _slider = object().GetComponentInChildren<engine::Slider>(Among::All);
    _slider->on_change.Add({this, &SmartSlider::OnSliderChanged});
    _input_field = object().GetComponentInChildren<engine::InputField>(Among::All);
    // The field is optional, and its handlers are added only when there is one.
    if (!_input_field) return;
    _input_field->on_change.Add({this, &SmartSlider::OnInputFieldChanged});
    _input_field->on_submit.Add({this, &SmartSlider::OnInputFieldSubmit});
}

void SmartSlider::Open(int value, int min, int max, Callback<int> on_value_changed, bool input_field_enabled,
                       bool game_keys_enabled, int step_for_game_keys) {
    Init();
    _min = min;
    // A max below min leaves a range of a single number: 5 and 3 become 5 to 5.
    _max = std::max(min, max);
    // New steps move the thumb, and nobody has asked for that value.
    _opening = true;
    // Both ends count as stops, so 0 to 10 needs 11 of them. Without auto_steps the 0 lets the
    // thumb stand anywhere.
    _slider->SetSteps(auto_steps ? _max - _min + 1 : 0);
    _opening = false;
    // Forgets the number of the last opening, so that the same number isn't mistaken for one
    // already reported.
    _prev_value = std::numeric_limits<int>::min();
    if (min_counter) min_counter->SetText(std::to_string(_min));
    if (max_counter) max_counter->SetText(std::to_string(_max));
    _on_value_changed = std::move(on_value_changed);
    set_input_field_enabled(input_field_enabled);
    this->game_keys_enabled = game_keys_enabled;
    // A step of 0 would leave the keys without effect, so it becomes 1. A negative step stays and
    // turns the two keys round.
    _step_for_game_keys = step_for_game_keys ? step_for_game_keys : 1;
    SetValue(value, false);
    // Writes the number that the slider really took, not the one asked for: 15 in a range of 0 to
    // 10 shows as 10. The parameter hides the method of the same name, hence this->.
    if (_input_field) _input_field->SetText(std::to_string(this->value()));
}

// The fraction is spread over the range and rounded: with 10 to 20, a thumb at 0.34 gives 10 + 3 =
// 13.
int SmartSlider::value() const { return _min + RoundToInt(double(_max - _min) * _slider->value()); }

void SmartSlider::SetValue(int new_value, bool invoke_callback) {
    // A range of one number would divide by zero, so the thumb goes to 0. Otherwise 15 in 10 to 20
    // becomes 0.5, and 25 is first clamped to 20 and becomes 1.
    _slider->SetValue(_max == _min ? 0 : float(std::clamp(new_value, _min, _max) - _min) / (_max - _min));
    // This report isn't compared with _prev_value, so it is made even if the number is the same as
    // before.
    if (invoke_callback) Report();
}

int SmartSlider::number_of_steps() const { return _slider->steps(); }
void SmartSlider::set_number_of_steps(int steps) { _slider->SetSteps(steps); }

void SmartSlider::set_input_field_enabled(bool enabled) {
    _input_field_enabled = enabled;
    // Without its collider the field can't be hit by the pointer; the flag also makes both
    // handlers of the field return at once.
    auto* collider = _input_field ? _input_field->object().GetComponent<engine::GuiCollider>() : nullptr;
    if (collider) collider->SetEnabled(enabled);
}

bool SmartSlider::is_typing() const { return _input_field && _input_field->selected(); }
void SmartSlider::Report() { CallCopy(_on_value_changed, value()); }

void SmartSlider::OnSliderChanged() {
    // The order matters: while opening, the exchange isn't reached and _prev_value stays.
    // Otherwise it takes the new number and gives back the old one to compare. In 0 to 10, a move
    // from 0.31 to 0.34 is 3 both times and ends here.
    if (_opening || std::exchange(_prev_value, value()) == value()) return;
    // Text that is being typed is left alone, or the field would change under the player's hands.
    if (_input_field && !is_typing()) _input_field->SetText(std::to_string(value()));
    Report();
    // The callback runs first, so that a sound it plays takes the place of the click.
    if (!Sounds::WasAnySoundPlayedThisFrame()) Sounds::OnGUIClick();
}

void SmartSlider::OnInputFieldChanged() {
    if (!_input_field_enabled) return;
    const std::string& text = _input_field->text();
    int typed = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), typed);
    // Only text that is a number from start to end counts. An empty field, a lone minus, "5a" or a
    // number too large for an int changes nothing, and the player can go on typing.
    if (error != std::errc() || end != text.data() + text.size()) return;
    // Compares after clamping: at 10 in a range of 0 to 10, typing 99 asks for no change.
    if (std::clamp(typed, _min, _max) != value()) SetValue(typed);
}

void SmartSlider::OnInputFieldSubmit() {
    if (!_input_field_enabled) return;
    // The selection has to end first, because OnSliderChanged doesn't write into a field that is
    // still selected.
    _input_field->Select(false);
    OnSliderChanged();
}

void SmartSlider::Update() {
    if (!game_keys_enabled || is_typing() || engine::Pointer::IsBlocked(object())) return;
    const std::pair<GameKey, int> steps[] = {{GameKey::SliderInc, _step_for_game_keys},
                                             {GameKey::SliderDec, -_step_for_game_keys},
                                             {GameKey::PrevTab, -GAMEPAD_FAST_SLIDER_CHANGE_VALUE},
                                             {GameKey::NextTab, GAMEPAD_FAST_SLIDER_CHANGE_VALUE}};
    for (const auto& [key, step] : steps) {
        // One step a frame at most, and the earlier key in the list wins. The fast steps are 10
        // whatever step was given to Open; SetValue stops them at the ends, so 95 + 10 in 0 to 100
        // gives 100.
        if (VornInput::GetKeyDown(key)) return ChangeValue(step);
    }
}

// ---- The switcher ----

void SimpleOptionsSwitcher::Init(int current_option_index, int max_option_index,
                                 const std::string& current_option_name,
                                 Callback<int, engine::Label&> on_changed, bool call_onchanged_on_init) {
    if (!label) label = object().GetComponentInChildren<engine::Label>(Among::All);
    // The caller gives the first name, since the callback doesn't run here unless it is asked to.
    label->SetText(current_option_name);
    _on_changed = std::move(on_changed);
    _current_option_index = current_option_index;
    _max_option_index = max_option_index;
    if (call_onchanged_on_init) CallCopy(_on_changed, _current_option_index, *label);
}

void SimpleOptionsSwitcher::Inc() {
    // The max index is itself an option: with a max of 3 there are four, and 3 goes on to 0. Dec
    // goes the other way, from 0 to 3.
    SwitchTo(_current_option_index < _max_option_index ? _current_option_index + 1 : 0);
}
void SimpleOptionsSwitcher::Dec() {
    SwitchTo(_current_option_index > 0 ? _current_option_index - 1 : _max_option_index);
}

void SimpleOptionsSwitcher::SwitchTo(int index) {
    // Stored before the callback runs, so that a callback which switches again starts from the new
    // index.
    _current_option_index = index;
    // Without a label the callback isn't called, though the index has moved on.
    if (label) CallCopy(_on_changed, index, *label);
    LogInfo("new index = ", index);
}

void SimpleOptionsSwitcher::Update() {
    if (!game_keys_enabled || engine::Pointer::IsBlocked(object())) return;
    if (VornInput::GetKeyDown(GameKey::SliderInc)) {
        // When both keys go down in the same frame, only the increase counts.
        Inc();
    } else if (VornInput::GetKeyDown(GameKey::SliderDec)) {
        Dec();
    }
}
