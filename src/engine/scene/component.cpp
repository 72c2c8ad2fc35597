/*
 * Keeps the life of a component in order: which callbacks are due, and in which phase lists of the
 * Stage it stands. Refresh compares what the flags ask for with running_, and on a change enters
 * or leaves the lists before it calls OnEnable or OnDisable. Flags are set before the callback
 * they belong to, so a callback that leads back here doesn't run twice.
 */
#include "engine/scene/component.h"

#include "engine/core/guard.h"
#include "engine/core/text.h"
#include "engine/scene/routine_list.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/stage.h"

namespace engine {

TYPE(Component);

// One count for all classes asked for, so each gets its own index into the `casts` of a component
// type.
int NextCastNumber() {
    static int next = 0;
    return next++;
}

void Component::Call(void (Component::*function)()) {
    try {
        (this->*function)();
    } catch (...) {
        LogFailure(engine::Join(object_->name(), " (", type_->name, ")"));
    }
}

void Component::SetEnabled(bool enabled) {
    if (enabled == enabled_) return;
    enabled_ = enabled;
    // Without an object only the wish is stored.
    if (object_) Refresh();
}

void Component::EnsureAwake() {
    if (awake_ || ended_ || !object_->active()) return;
    awake_ = true;
    Call(&Component::Awake);
}

void Component::EnsureStarted() {
    if (started_ || !running_) return;
    started_ = true;
    Leave(Phase::Start);
    Call(&Component::Start);
}

void Component::Refresh() {
    const bool should_run = awake_ && enabled_ && !ended_ && object_->active();
    if (should_run == running_) return;
    running_ = should_run;
    if (should_run) {
        for (Phase phase : {Phase::EarlyUpdate, Phase::Update, Phase::LateUpdate}) Join(phase);
        // Once started, it doesn't enter this list again, however often it is disabled and
        // enabled.
        if (!started_) Join(Phase::Start);
        Call(&Component::OnEnable);
    } else {
        for (int phase = 0; phase < PHASES; ++phase) Leave(static_cast<Phase>(phase));
        Call(&Component::OnDisable);
    }
}

void Component::End() {
    if (ended_) return;
    // Set before Refresh, which then finds that it should not run, so OnDisable comes before
    // OnDestroy.
    ended_ = true;
    Refresh();
    RoutineList::End(*this);
    if (awake_) Call(&Component::OnDestroy);
}

void Component::Join(Phase phase) {
    std::uint32_t& place = places_[static_cast<int>(phase)];
    if (place != NOWHERE || !type_->component->runs[static_cast<int>(phase)]) return;
    auto& list = Stage::lists_[static_cast<int>(phase)];
    place = static_cast<std::uint32_t>(list.members.size());
    list.members.push_back(this);
}

void Component::Leave(Phase phase) {
    std::uint32_t& place = places_[static_cast<int>(phase)];
    if (place == NOWHERE) return;
    auto& list = Stage::lists_[static_cast<int>(phase)];
    // A hole instead of an erase: the other members know their places by index, and these would
    // shift.
    list.members[place] = nullptr;
    list.holes = true;
    place = NOWHERE;
}

void Component::StartRoutine(Routine routine) {
    if (!ended_ && object_->active()) RoutineList::Start(*this, std::move(routine));
}

}  // namespace engine
