#pragma once

#include <string>

#include "gui/base_gui.h"

class SaveSlotData;

// Darkens the screen and lets time run ten times as fast, while the player gets energy and health back.
class RestGUI : public BaseGUI {
public:
    enum class State : int { Resting, PlayingAppearing, PlayingDisappearing };

    float anim_time = 1;  // of each fade

    State state() const { return _state; }
    void Hide(bool play_hide_sound = true) override;
    bool OnPressedBack() override;
    void Update() override;

protected:
    struct Rules {
        float energy_k;  // gained in a second of the game
        float hp_k;
        bool wakes_by_itself;  // when both are full
        bool saves;
        const char* quest_key;  // fired when it has faded out
    };

    explicit RestGUI(const Rules& rules) : _rules(rules) {}

    void Begin(Callback<> on_appeared, Callback<> on_ended, Callback<> on_after_save);
    // Counts only while the player rests, not during a fade.
    void End();
    virtual void OnEnded();

private:
    void OnAppeared();
    // Answers whether both are full.
    bool Restore();
    void OnSaved(const Shared<SaveSlotData>& slot);
    void FadeOut();

    Rules _rules;
    State _state = State::PlayingAppearing;
    Ref<engine::SceneObject> _stop_button;
    Callback<> _on_appeared, _on_ended, _on_after_save;
    float _added_energy = 0;  // since it was last shown
    float _added_hp = 0;
    std::string _save_problem;  // what the player has to be told after this night

    FIELDS(RestGUI, anim_time, _stop_button)
};

// Sleep in a bed. It ends by itself when the player is rested, and saves the game.
class SleepGUI final : public RestGUI {
public:
    static constexpr float ENERGY_K = 0.75f;
    static constexpr float HP_K = 0.5f;

    SleepGUI() : RestGUI({ENERGY_K, HP_K, true, true, "wake_up"}) {}

    // Who is neither tired nor troubled can't sleep: then only the third callback is called.
    void Open(Callback<> on_appeared, Callback<> on_wake_up, Callback<> on_doesnt_need_sleep,
              Callback<> on_after_save);
    void WakeUp() { End(); }
    void OnWakeUpButtonPressed() { End(); }

private:
    void OnEnded() override;

    FIELDS(SleepGUI)
};

// Sitting and letting the hours pass, until the player has had enough. Nothing is saved.
class WaitingGUI final : public RestGUI {
public:
    static constexpr float ENERGY_K = 0.25f;
    static constexpr float HP_K = 0.25f;

    WaitingGUI() : RestGUI({ENERGY_K, HP_K, false, false, "stop_waiting"}) {}

    void Open(Callback<> on_started_waiting, Callback<> on_ended_waiting, Callback<> on_after_save = nullptr);
    void StopWaiting() { End(); }
    void OnStopWaitingButtonPressed() { End(); }

    FIELDS(WaitingGUI)
};
