/*
 * Drives components through the phases of a frame, with one list of pointers for each phase.
 * BeginFrame has to come first: it closes the gaps and fixes how many members the early updates
 * and updates visit, while starts and late updates follow their lists as they grow. Routines go on
 * after the updates and at the frame's end, and destroyed objects are finished last.
 */
#include "engine/scene/stage.h"

#include "engine/core/time.h"
#include "engine/scene/destruction.h"
#include "engine/scene/routine_list.h"
#include "engine/scene/scene_object.h"

namespace engine {

Stage::List Stage::lists_[PHASES];

void Stage::BeginFrame() {
    for (int phase = 0; phase < PHASES; ++phase) {
        List& list = lists_[phase];
        if (list.holes) {
            std::erase(list.members, nullptr);
            // Closing a gap moves the members behind it, so their stored places must follow: of A,
            // null, B, B goes from place 2 to 1.
            for (std::uint32_t i = 0; i < list.members.size(); ++i) list.members[i]->places_[phase] = i;
            list.holes = false;
        }
        list.count = list.members.size();
    }
}

void Stage::RunStarts() {
    auto& starting = lists_[static_cast<int>(Phase::Start)].members;
    // The list may grow while it runs.
    for (std::size_t i = 0; i < starting.size(); ++i) {
        if (starting[i]) starting[i]->EnsureStarted();
    }
    starting.clear();
}

void Stage::RunEarlyUpdates() {
    List& list = lists_[static_cast<int>(Phase::EarlyUpdate)];
    for (std::size_t i = 0; i < list.count; ++i) {
        if (Component* component = list.members[i]) component->Call(&Component::EarlyUpdate);
    }
}

void Stage::RunUpdates() {
    List& list = lists_[static_cast<int>(Phase::Update)];
    for (std::size_t i = 0; i < list.count; ++i) {
        if (Component* component = list.members[i]) component->Call(&Component::Update);
    }
    RoutineList::ResumeAfterUpdates();
}

void Stage::RunLateUpdates() {
    // Components activated during the updates get their start before the late updates run.
    RunStarts();
    const auto frame = static_cast<std::uint32_t>(Time::frame());
    List& list = lists_[static_cast<int>(Phase::LateUpdate)];
    for (std::size_t i = 0; i < list.members.size(); ++i) {
        Component* component = list.members[i];
        if (!component) continue;
        component->EnsureStarted();
        // Who is switched off and on meanwhile stands in the list again.
        if (!component->active() || component->late_frame_ == frame) continue;
        // Marked before the call, so a component that switches itself off and on in its own
        // LateUpdate is skipped at its new place.
        component->late_frame_ = frame;
        component->Call(&Component::LateUpdate);
    }
}

void Stage::EndDestroyed() { Destruction::Finish(); }

void Stage::EndFrame() {
    RoutineList::ResumeAtFrameEnd();
    EndDestroyed();
}

}  // namespace engine
