/*
 * Runs the state machines of the active animators, once a frame. UpdateAll closes the gaps in the
 * shared list and calls Advance on each animator, which moves the time on, looks for a transition,
 * picks the clip for the state, shows it and at last calls the events passed. Begin resets the
 * parameters, state and time once per activation, and Find calls it too, so a parameter can be set
 * before OnEnable has run. Callbacks may switch the object off midway, which is why Advance and
 * Take compare the activation they started in with the present one.
 */
#include "engine/animation/animator.h"

#include <algorithm>
#include <cmath>

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "engine/core/text.h"
#include "engine/core/time.h"

namespace engine {
namespace {

// All that run, in the order of their activation, with holes where one has left.
PerRun<std::vector<Animator*>> animators;

// Just before the start, so that an event at the start is called.
constexpr double BEFORE = -1e-4;

}  // namespace

TYPE(StateBehaviour);
TYPE(Animator, Component);

// ---- Life ----

void Animator::OnEnable() {
    animators->push_back(this);
    *place_ = static_cast<std::uint32_t>(animators->size());
    Begin();
}

// Leaves a hole instead of erasing, since UpdateAll may be walking the list and the others' places
// count from its front.
void Animator::OnDisable() { (*animators)[*place_ - 1] = nullptr; }

void Animator::UpdateAll() {
    std::vector<Animator*>& all = *animators;
    std::size_t kept = 0;
    for (Animator* animator : all) {
        if (animator) {
            all[kept++] = animator;
            *animator->place_ = static_cast<std::uint32_t>(kept);
        }
    }
    all.resize(kept);
    // The list may get new holes meanwhile, and new members, which show their beginning already.
    for (std::size_t i = 0; i < kept; ++i) {
        if (Animator* animator = all[i]) animator->Advance();
    }
}

bool Animator::Begin() {
    if (!initialized()) return false;
    // Since is true when this activation has been set up already, so repeated calls keep the
    // values set meanwhile.
    if (Since(*begun_)) return true;
    *begun_ = object().activations();
    *entered_ = false;
    if (!controller_) controller_ = controller;
    values_.clear();
    for (const AnimatorParameter& parameter : controller_->parameters) values_.push_back(parameter.value);
    // Filled only while empty: a later activation finds the same copies, with whatever they have
    // stored.
    if (behaviours_->empty()) {
        for (const auto& state : controller_->states) {
            Behaviours& behaviours = behaviours_->emplace_back();
            for (const auto& behaviour : state.behaviours) behaviours.push_back(behaviour.Copy());
        }
    }
    state_ = 0;
    time_ = start.Pick();
    // With a start of 0.3, an event at 0.2 counts as passed, and a looping clip calls it first in
    // the next loop.
    called_ = time_ + BEFORE;
    ChooseClip();
    Show();
    return true;
}

// ---- Parameters ----

const std::vector<AnimatorParameter>& Animator::parameters() const {
    static const std::vector<AnimatorParameter> none;
    return initialized() ? known()->parameters : none;
}

bool Animator::HasParameter(std::string_view name) const {
    return std::ranges::any_of(parameters(), [&](const auto& parameter) { return parameter.name == name; });
}

float* Animator::Find(std::string_view name) {
    if (!Begin()) return nullptr;
    for (std::size_t i = 0; i < values_.size(); ++i) {
        if (controller_->parameters[i].name == name) return &values_[i];
    }
    return nullptr;
}

void Animator::Set(std::string_view name, float value) {
    if (float* parameter = Find(name)) *parameter = value;
}

void Animator::SetFloat(std::string_view name, float value) { Set(name, value); }
void Animator::SetInteger(std::string_view name, std::int32_t value) { Set(name, static_cast<float>(value)); }
void Animator::SetBool(std::string_view name, bool value) { Set(name, value); }
void Animator::SetTrigger(std::string_view name) { Set(name, 1); }
void Animator::ResetTrigger(std::string_view name) { Set(name, 0); }

float Animator::GetFloat(std::string_view name) {
    const float* parameter = Find(name);
    return parameter ? *parameter : 0;
}
std::int32_t Animator::GetInteger(std::string_view name) { return RoundToInt(GetFloat(name)); }

// ---- States ----

void Animator::Advance() {
    if (!Begin()) return;
    const std::uint32_t activation = *begun_;
    if (std::exchange(*entered_, true)) {
        // In loops, not seconds: 0.1 s at speed 2 in a clip of 0.5 s adds 0.4.
        time_ += Time::delta() * controller_->states[state_].speed / controller_->clips[clip_].seconds;
    } else {
        Tell(&StateBehaviour::OnStateEnter);
    }
    const Clip& shown = controller_->clips[clip_];
    // Both ends, and the clip above, are taken before Take can reset the time, so that the events
    // of the old state's last stretch are still called.
    const double from = std::exchange(called_, time_), to = time_;
    if (const AnimatorController::Transition* way = FindWay()) {
        Take(*way);
    } else {
        Tell(&StateBehaviour::OnStateUpdate);
    }
    if (!Since(activation)) return;  // a callback has switched it off
    ChooseClip();
    Show();
    CallEvents(shown, from, to);
}

const AnimatorController::Transition* Animator::FindWay() const {
    for (const auto& way : controller_->any) {
        // A way from any state into the present one needs a trigger; on a lasting condition it
        // would begin the state again each frame.
        if ((way.to != state_ || way.triggered) && Allows(way)) return &way;
    }
    for (const auto& way : controller_->states[state_].next) {
        if (Allows(way)) return &way;
    }
    return nullptr;
}

bool Animator::Allows(const AnimatorController::Transition& way) const {
    if (time_ < way.after) return false;
    return std::ranges::all_of(way.conditions, [&](const AnimatorController::Condition& condition) {
        using enum AnimatorController::Condition::Test;
        const float value = values_[condition.parameter];
        switch (condition.test) {
            case Is:
                return value == condition.value;
            case IsNot:
                return value != condition.value;
            case Above:
                return value > condition.value;
            case Below:
                return value < condition.value;
        }
        return false;
    });
}

void Animator::Take(const AnimatorController::Transition& way) {
    const std::uint32_t activation = *begun_;
    // Told while state_ is still the old one, so that the behaviours of the state being left get
    // the call.
    Tell(&StateBehaviour::OnStateExit);
    if (!Since(activation)) return;
    // Only the triggers that this way asked for are used up; others stay set for a later one.
    for (const auto& condition : way.conditions) {
        if (controller_->parameters[condition.parameter].kind == AnimatorParameterKind::Trigger) {
            values_[condition.parameter] = 0;
        }
    }
    state_ = way.to;
    time_ = 0;
    called_ = BEFORE;
    Tell(&StateBehaviour::OnStateEnter);
}

void Animator::Tell(void (StateBehaviour::*what)(Animator&, const AnimatorStateInfo&)) {
    const Behaviours& behaviours = behaviours_->at(state_);
    if (behaviours.empty()) return;
    const AnimatorController::State& state = controller_->states[state_];
    const AnimatorStateInfo info{state.name, static_cast<float>(time_),
                                 controller_->clips[clip_].seconds / state.speed};
    for (const auto& behaviour : behaviours) {
        Guarded(object().name(), [&] { (behaviour.get()->*what)(*this, info); });
    }
}

// ---- Clips ----

void Animator::ChooseClip() {
    const AnimatorController::Motion* motion = &controller_->states[state_].motion;
    // The nearest number wins at each level, the earlier on a tie: with choices at 0 and 1, a
    // value of 0.3 takes the first, and so does 0.5.
    while (!motion->choices.empty()) {
        const float value = values_[motion->parameter];
        motion = &std::ranges::min_element(motion->choices, {}, [&](const auto& choice) {
                      return std::abs(choice.first - value);
                  })->second;
    }
    if (motion->clip == clip_) return;
    static const std::vector<Track> none;
    const std::vector<Track>& before = clip_ == NONE ? none : controller_->clips[clip_].tracks;
    const std::vector<Track>& after = controller_->clips[motion->clip].tracks;
    const auto same = [](const Track& track) {
        return [&](const Track& other) { return track.ChangesSame(other); };
    };
    // What both clips change is known already; what only the old one did goes back to how it was.
    std::vector<TrackTarget> targets;
    for (const Track& track : after) {
        const auto known = std::ranges::find_if(before, same(track));
        targets.push_back(known == before.end() ? TrackTarget(track, object())
                                                : targets_[known - before.begin()]);
    }
    for (std::size_t i = 0; i < before.size(); ++i) {
        if (std::ranges::none_of(after, same(before[i]))) targets_[i].Restore(before[i]);
    }
    // Replaced only now, since the loop above restores through the old targets by the old clip's
    // indices. From here on each target has the index of its track, as Show expects.
    targets_ = std::move(targets);
    clip_ = motion->clip;
}

void Animator::Show() {
    const Clip& clip = controller_->clips[clip_];
    // At 2.25 a looping clip shows 0.25, and one that doesn't loop shows its end, 1.
    const double time = clip.loop ? time_ - std::floor(time_) : std::min(time_, 1.0);
    for (std::size_t i = 0; i < targets_.size(); ++i) {
        targets_[i].Apply(clip.tracks[i], static_cast<float>(time));
    }
}

void Animator::CallEvents(const Clip& clip, double from, double to) {
    // How often the event has come up to this time.
    const auto count = [&](const ClipEvent& event, double time) {
        // For an event at 0.5 in a looping clip, time 0.4 gives 0 and time 1.6 gives 2. Such a
        // step calls the event once, however many loops it covers.
        const double times = std::max(std::floor(time - event.time) + 1, 0.0);
        return clip.loop ? times : std::min(times, 1.0);
    };
    for (const ClipEvent& event : clip.events) {
        if (count(event, to) <= count(event, from)) continue;
        bool called = false;
        // Goes up from the object and stops at the nearest holder with a component that takes the
        // call; the other components of that holder are still asked.
        for (SceneObject* holder = &object(); holder && !called; holder = holder->parent()) {
            // Loops over a copy, as the method called may add or remove components.
            for (Component* component : std::vector(holder->components())) {
                const auto call = [&] { called |= component->CallMethod(event.method, event.argument); };
                // A failed call counts as made, so that no missing method is logged for it.
                if (!Guarded(object().name(), call)) called = true;
            }
        }
        if (!called) LogError(object().name(), " has no method ", event.method, " for its animation to call");
    }
}

}  // namespace engine
