#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/animation/animator_controller.h"
#include "engine/core/curve.h"

namespace engine {

// Animates its object and those below it by a state machine. It lives only while its object is active:
// before, it has no parameters and forgets what it is told, and each activation begins anew in the first
// state.
class Animator final : public Component {
public:
    // It keeps the one that it has at its first activation.
    Shared<AnimatorController> controller;
    // Where in its first clip it begins, from 0 to 1. With [0, 1] no two lamps flicker alike.
    Range start;

    bool initialized() const { return known() && object().active(); }
    // None while it is not initialized.
    const std::vector<AnimatorParameter>& parameters() const;
    bool HasParameter(std::string_view name) const;

    // An unknown name changes nothing, and reads as 0.
    void SetFloat(std::string_view name, float value);
    void SetInteger(std::string_view name, std::int32_t value);
    void SetBool(std::string_view name, bool value);
    void SetTrigger(std::string_view name);
    void ResetTrigger(std::string_view name);
    float GetFloat(std::string_view name);
    std::int32_t GetInteger(std::string_view name);
    bool GetBool(std::string_view name) { return GetFloat(name) != 0; }

    void OnEnable() override;
    void OnDisable() override;

    // For the frame: moves all animators on.
    static void UpdateAll();

private:
    static constexpr std::size_t NONE = -1;

    const Shared<AnimatorController>& known() const { return controller_ ? controller_ : controller; }
    bool Begin();  // if that is due; false while it is not initialized
    // Whether its object has stayed active since this activation.
    bool Since(std::uint32_t activation) const {
        return object().active() && object().activations() == activation;
    }
    float* Find(std::string_view name);
    void Set(std::string_view name, float value);

    void Advance();
    const AnimatorController::Transition* FindWay() const;
    bool Allows(const AnimatorController::Transition& way) const;
    void Take(const AnimatorController::Transition& way);
    void Tell(void (StateBehaviour::*what)(Animator&, const AnimatorStateInfo&));
    void ChooseClip();
    void Show();
    void CallEvents(const Clip& clip, double from, double to);

    Shared<AnimatorController> controller_;  // the one it keeps

    std::vector<float> values_;  // of the parameters
    std::size_t state_ = 0;
    double time_ = 0;    // in the state, in loops of its clip
    double called_ = 0;  // up to here the events of the clip have been called
    std::size_t clip_ = NONE;
    std::vector<TrackTarget> targets_;  // of its tracks

    using Behaviours = std::vector<std::unique_ptr<StateBehaviour>>;
    Fresh<std::vector<Behaviours>> behaviours_;  // of each state
    Fresh<std::uint32_t> begun_;                 // in which activation of its object
    Fresh<bool> entered_;                        // the first state has been told so
    Fresh<std::uint32_t> place_;                 // in the list of all, from 1 on

    FIELDS(Animator, controller, start)
};

}  // namespace engine
