#pragma once

#include <string>

#include "gui/widgets_fwd.h"

// A slider of whole numbers, with a field to type the number into and keys that step it.
class SmartSlider : public engine::Component {
public:
    static constexpr int GAMEPAD_FAST_SLIDER_CHANGE_VALUE = 10;

    Ref<engine::Label> min_counter;
    Ref<engine::Label> max_counter;
    bool auto_steps = false;  // stops only at whole numbers
    bool game_keys_enabled = false;

    void Init();
    void Open(int value, int min, int max, Callback<int> on_value_changed, bool input_field_enabled = false,
              bool game_keys_enabled = false, int step_for_game_keys = 1);

    int value() const;
    // Keeps it in the range.
    void SetValue(int new_value, bool invoke_callback = true);
    void ChangeValue(int delta) { SetValue(value() + delta); }
    // How many places it stops at; 0 and 1 are any.
    int number_of_steps() const;
    void set_number_of_steps(int steps);
    bool input_field_enabled() const { return _input_field_enabled; }
    void set_input_field_enabled(bool enabled);

    void OnSliderChanged();
    void OnInputFieldChanged();
    void OnInputFieldSubmit();

    void Update() override;

private:
    bool is_typing() const;
    void Report();

    Ref<engine::Slider> _slider;
    Ref<engine::InputField> _input_field;
    int _min = 0;
    int _max = 0;
    int _step_for_game_keys = 1;
    int _prev_value = 0;  // as it was reported last
    bool _input_field_enabled = false;
    bool _opening = false;
    Callback<int> _on_value_changed;

    FIELDS(SmartSlider, min_counter, max_counter, auto_steps)
};

// A choice among numbered options that goes round. The callback writes the name of the option into the label.
class SimpleOptionsSwitcher : public engine::Component {
public:
    Ref<engine::Label> label;  // left out, the first one below
    bool game_keys_enabled = false;

    void Init(int current_option_index, int max_option_index, const std::string& current_option_name,
              Callback<int, engine::Label&> on_changed, bool call_onchanged_on_init = false);
    void Inc();
    void Dec();

    void Update() override;

private:
    void SwitchTo(int index);

    int _current_option_index = 0;
    int _max_option_index = 0;
    Callback<int, engine::Label&> _on_changed;

    FIELDS(SimpleOptionsSwitcher, label)
};
