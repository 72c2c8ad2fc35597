// What is declared and not built yet.
// clang-format off
#include "gui/smart_slider.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The class defines ChangeValue and input_field_enabled() in its own body, so they don't appear
// here. ChangeValue relies on value() and SetValue, whichever definitions are linked.
auto SmartSlider::Init() -> void { PENDING("SmartSlider::Init"); }
// The defaults of the last three parameters stand in the class and can't be repeated here.
auto SmartSlider::Open(int value, int min, int max, Callback<int> on_value_changed, bool input_field_enabled , bool game_keys_enabled , int step_for_game_keys ) -> void { PENDING("SmartSlider::Open"); }
// The braces give 0, which needn't lie between _min and _max.
auto SmartSlider::value() const -> int { PENDING("SmartSlider::value"); return {}; }
auto SmartSlider::SetValue(int new_value, bool invoke_callback ) -> void { PENDING("SmartSlider::SetValue"); }
// Here the 0 from the braces has a meaning of its own: the slider may stop anywhere.
auto SmartSlider::number_of_steps() const -> int { PENDING("SmartSlider::number_of_steps"); return {}; }
auto SmartSlider::set_number_of_steps(int steps) -> void { PENDING("SmartSlider::set_number_of_steps"); }
auto SmartSlider::set_input_field_enabled(bool enabled) -> void { PENDING("SmartSlider::set_input_field_enabled"); }
auto SmartSlider::OnSliderChanged() -> void { PENDING("SmartSlider::OnSliderChanged"); }
auto SmartSlider::OnInputFieldChanged() -> void { PENDING("SmartSlider::OnInputFieldChanged"); }
auto SmartSlider::OnInputFieldSubmit() -> void { PENDING("SmartSlider::OnInputFieldSubmit"); }
auto SmartSlider::Update() -> void { PENDING("SmartSlider::Update"); }
auto SmartSlider::is_typing() const -> bool { PENDING("SmartSlider::is_typing"); return {}; }
auto SmartSlider::Report() -> void { PENDING("SmartSlider::Report"); }
// The name comes in by const reference, while the callback is taken by value, so that a definition
// can move it into the field.
auto SimpleOptionsSwitcher::Init(int current_option_index, int max_option_index, const std::string& current_option_name, Callback<int, engine::Label&> on_changed, bool call_onchanged_on_init ) -> void { PENDING("SimpleOptionsSwitcher::Init"); }
auto SimpleOptionsSwitcher::Inc() -> void { PENDING("SimpleOptionsSwitcher::Inc"); }
auto SimpleOptionsSwitcher::Dec() -> void { PENDING("SimpleOptionsSwitcher::Dec"); }
auto SimpleOptionsSwitcher::Update() -> void { PENDING("SimpleOptionsSwitcher::Update"); }
auto SimpleOptionsSwitcher::SwitchTo(int index) -> void { PENDING("SimpleOptionsSwitcher::SwitchTo"); }
