#pragma once

#include "engine/scene/component.h"
#include "environment/environment_engine_data.h"
#include "foundation/text/engine_words.h"

namespace engine {
class ScreenRain;
}

class SmartController;

// A channel of the weather: it follows `value` at its own pace and hands what it has reached to its
// controller. Saves know it by the name of its object.
class SmartWeatherState : public engine::Component {
public:
    using WeatherType = ::WeatherType;

    Ref<SmartController> controller;
    float value = 0;
    float forced_value = 0;  // what it stays at while the weather is forced
    float nature_value = 0;  // what nature alone asks for
    float speed = 0.25f;     // in a second
    float max = 5;
    WeatherType type = WeatherType::Rain;

    float cur_amount() const { return _cur_amount; }
    void SetValueImmidiate(float v);
    // While it is off, its controller gets 0.
    void SetEnabled(bool enabled);
    SerializedWeatherState Serialize() const;
    void Deserialize(const SerializedWeatherState& record);

    void Update() override;

private:
    float _cur_amount = 0;
    bool _enabled = true;
    bool _previously_enabled = true;

    FIELDS(SmartWeatherState, controller, value, forced_value, speed, max, type)
};

// A simpler weather that comes, stays a while and goes when it is told to. Below the EnvironmentEngine it is
// driven by the clock.
class WeatherState : public engine::Component {
public:
    static constexpr float FADE_IN_TIME = 10;
    static constexpr float FADE_OUT_TIME = 10;
    static constexpr float STAY_TIME = 10;

    enum class State : int { Off, FadeIn, On, FadeOut };
    enum class SetMethod : int { Fade, ImmidiateOff, ImmidiateOn };

    WeatherType type = WeatherType::Rain;

    float amount() const { return _amount; }
    void Set(SetMethod method);
    void DoFadeIn(float seconds) { Begin(State::FadeIn, seconds); }
    void DoFadeOut(float seconds) { Begin(State::FadeOut, seconds); }
    void SetWeatherAmount(float a);
    void StateUpdate(float dt);

protected:
    // Shows an amount from 0 to 1.
    virtual void WeatherAmountDelegate(float) {}

private:
    void Begin(State state, float seconds);

    State _state = State::Off;
    float _time_left = 0;
    float _time_total = 10;
    float _cur_stay_time = 0;
    float _amount = 0;

    FIELDS(WeatherState, type)
};

class RainWeatherState : public WeatherState {
public:
    Ref<engine::ScreenRain> rain;

protected:
    void WeatherAmountDelegate(float a) override;

    FIELDS(RainWeatherState, rain)
};

class SmartControllerWeatherState : public WeatherState {
public:
    Ref<SmartController> controller;

protected:
    void WeatherAmountDelegate(float a) override;

    FIELDS(SmartControllerWeatherState, controller)
};
