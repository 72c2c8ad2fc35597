/*
 * Moves weather amounts over time and passes them to what shows them. A SmartWeatherState walks
 * its reached amount towards `value` on each Update and writes it to its controller. A
 * WeatherState fades in, stays and fades out by a countdown that runs only in StateUpdate, and
 * hands each new amount to its subclass, which sets the rain or a controller.
 */
#include "environment/smart_weather_state.h"

#include <algorithm>
#include <cmath>

#include "engine/core/time.h"
#include "environment/smart_controller.h"

TYPE(SmartWeatherState, engine::Component);
TYPE(WeatherState, engine::Component);
TYPE(RainWeatherState, WeatherState);
TYPE(SmartControllerWeatherState, WeatherState);

void SmartWeatherState::SetValueImmidiate(float v) {
    // Target and reached amount become equal, so Update has no way left to walk, unless v is above
    // `max` and gets lowered there.
    value = _cur_amount = v;
    if (controller) controller->value = v;
}

void SmartWeatherState::SetEnabled(bool enabled) {
    _enabled = enabled;
    Update();
}

void SmartWeatherState::Update() {
    constexpr float NEAR = 0.01f;
    if (!controller) return;
    value = std::min(value, max);
    const float way = value - _cur_amount;
    const bool is_near = std::abs(way) < NEAR;
    // Once the target is reached the controller is left alone, but a change of the enabled flag
    // still has to get through to it.
    if (is_near && _enabled == _previously_enabled) return;
    const float step = speed * engine::Time::delta();
    // At speed 0.25 and a frame of 0.1 s the step is 0.025, so 0.5 on the way to 1 becomes 0.525.
    // The last step lands on the value itself and can't swing past it.
    _cur_amount = is_near || std::abs(way) <= step ? value : _cur_amount + std::copysign(step, way);
    _previously_enabled = _enabled;
    // The reached amount goes on moving while the channel is off, so switching it on shows where
    // it has got to by then.
    controller->value = _enabled ? _cur_amount : 0;
}

SerializedWeatherState SmartWeatherState::Serialize() const {
    // Designated initialisers have to follow the order in which SerializedWeatherState declares
    // its members.
    return {.name = object().name(),
            .controller_value = controller ? controller->value : 0,
            .value = value,
            .forced_value = forced_value,
            .nature_value = nature_value,
            .cur_amount = _cur_amount,
            .speed = speed,
            .max = max,
            .type = type,
            .enabled = _enabled,
            .previously_enabled = _previously_enabled};
}

void SmartWeatherState::Deserialize(const SerializedWeatherState& record) {
    object().SetName(record.name);
    if (controller) controller->value = record.controller_value;
    value = record.value;
    forced_value = record.forced_value;
    nature_value = record.nature_value;
    _cur_amount = record.cur_amount;
    speed = record.speed;
    max = record.max;
    type = record.type;
    // Set directly, because SetEnabled would run Update and move the restored amount.
    _enabled = record.enabled;
    _previously_enabled = record.previously_enabled;
}

void WeatherState::Begin(State state, float seconds) {
    _state = state;
    _time_left = _time_total = seconds;
}

void WeatherState::SetWeatherAmount(float a) {
    _amount = a;
    WeatherAmountDelegate(std::clamp(a, 0.0f, 1.0f));
}

void WeatherState::Set(SetMethod method) {
    _cur_stay_time = STAY_TIME;
    if (method != SetMethod::Fade) {
        _state = method == SetMethod::ImmidiateOn ? State::On : State::Off;
        SetWeatherAmount(_state == State::On ? 1 : 0);
    } else if (_state == State::Off) {
        DoFadeIn(FADE_IN_TIME);
    } else if (_state == State::On) {
        // The stay starts afresh; repeated calls don't add up.
        _time_left = STAY_TIME;
    } else if (_state == State::FadeOut) {
        // Has to be read before DoFadeIn overwrites both times. With 4 of 10 seconds of the fade
        // out left, 0.4 still shows, so the fade in keeps 6 of its 10 seconds and goes on from 0.4
        // instead of dropping to 0.
        const float reached = _time_total > 0 ? std::clamp(_time_left / _time_total, 0.0f, 1.0f) : 0;
        DoFadeIn(FADE_IN_TIME);
        _time_left *= 1 - reached;
    }
}

void WeatherState::StateUpdate(float dt) {
    _time_left -= dt;
    const bool over = _time_left <= 0;
    // A fade of no length counts as finished, which also avoids dividing by zero.
    const float left = over || _time_total <= 0 ? 0 : _time_left / _time_total;
    if (_state == State::FadeIn) {
        SetWeatherAmount(1 - left);
        if (over) Begin(State::On, _cur_stay_time);
    } else if (_state == State::On) {
        if (over) DoFadeOut(FADE_OUT_TIME);
    } else if (_state == State::FadeOut) {
        SetWeatherAmount(left);
        if (over) _state = State::Off;
    }
}

void RainWeatherState::WeatherAmountDelegate(float a) { RainControllerComponent::SetRain(rain, a); }

void SmartControllerWeatherState::WeatherAmountDelegate(float a) {
    controller->value = a;
    // Run at once, so the new amount shows without waiting for the controller's own turn.
    controller->Update();
}
