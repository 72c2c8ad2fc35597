/*
 * Carries progress to whoever listens, by a pair of events that the clock version fires itself. A
 * run begins in Play, advances in UpdateComponent and ends when its target time is set back to 0,
 * which also marks the timer as idle.
 */
#include "world/timed_components.h"

#include "data/definitions/object_definition.h"
#include "foundation/extention_tools.h"
#include "world/world_game_object.h"

void PacingComponent::SetCallbacks(Callback<float> update, Callback<> loop) {
    on_update.Add(std::move(update));
    on_loop.Add(std::move(loop));
}

void PacingComponent::RemoveCallbacks(const Callback<float>& update, const Callback<>& loop) {
    on_update.RemoveOne(update);
    on_loop.RemoveOne(loop);
}

void TimerComponent::Play(float time) {
    if (is_running()) return LogError("Timer is allready started");
    // A target of 0 means idle, so such a run could never be told from none.
    if (ExtentionTools::EqualsTo(time, 0)) return LogError("Cannot start timer with 0 time");
    _target_time = time;
    _played_time = 0;
}

void TimerComponent::SetCallbacks(Callback<float> update, Callback<> loop) {
    if (!is_running()) LogWarning("Registering callbacks for not started timer");
    PacingComponent::SetCallbacks(std::move(update), std::move(loop));
}

void TimerComponent::UpdateComponent(float delta_time) {
    if (!is_running()) return;
    _played_time += delta_time;
    if (_played_time < _target_time) return on_update.Fire(_played_time / _target_time);
    // Who hears of the end may clear the timer and start the next run, which is none of this one's business.
    const auto runs_anew = [&] { return is_running() && _played_time < _target_time; };
    // With a target of 2, 1.5 played and a step of 0.6, 2.1 ends the run: listeners get 1, not
    // 1.05. The timer still counts as running here, so a listener must clear it before Play.
    on_loop.Fire();
    if (!runs_anew()) on_update.Fire(1);
    if (!runs_anew()) ClearTimer();
}

void AnimatedBehaviour::UpdateEnableState(ObjectDefinition::ObjType obj_type) {
    set_enabled(obj_type == ObjectDefinition::ObjType::Mob || obj_type == ObjectDefinition::ObjType::NPC ||
                wgo()->is_player());
}
