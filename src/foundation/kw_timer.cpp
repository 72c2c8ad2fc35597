/*
 * Keeps calls that wait for a moment of game time or for a condition, and makes them from the
 * frame update of one component. Both ways of adding a call end in Schedule, which numbers the
 * entry and appends it; Update then visits the entries in that order. An entry that is over is
 * only marked as no longer waiting, and leaves the list at the start of the next pass. A handle
 * holds just the number and looks its entry up anew each time.
 */
#include "foundation/kw_timer.h"

#include <algorithm>
#include <deque>

#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/scene/scene.h"

namespace {

struct Entry {
    std::int64_t id;
    double end_time;
    Function<bool()> condition;
    Callback<> on_update;
    Callback<> callback;
    bool checker;
    bool waiting = true;
    bool just_added = true;
};

struct Timers {
    // In the order of their ids. A deque, since callbacks add to it while one of its functions runs; entries
    // that are over leave it at the start of a pass.
    std::deque<Entry> entries;
    std::int64_t last_id = 0;

    // The binary search needs ascending ids, which holds since Schedule counts up and appends. The
    // first id given out is 1, so the 0 of an empty handle finds nothing.
    Entry* Find(std::int64_t id) {
        const auto found =
            std::lower_bound(entries.begin(), entries.end(), id,
                             [](const Entry& entry, std::int64_t id) { return entry.id < id; });
        return found != entries.end() && found->id == id && found->waiting ? &*found : nullptr;
    }
};

engine::PerRun<Timers> timers;

void Complete(Entry& entry) {
    if (!entry.waiting) return;
    // Cleared before the call, so that a callback which forces all timers to complete does not
    // make its own call again.
    entry.waiting = false;
    engine::Guarded("timer", [&] { entry.callback(); });
}

void Visit(Entry& entry) {
    if (!entry.waiting) return;
    if (entry.checker) {
        bool done = false;
        const bool went_well = engine::Guarded("checker", [&] {
            entry.on_update();
            done = entry.condition();
        });
        if (done) {
            Complete(entry);
        } else if (!went_well || !entry.condition) {
            // A checker whose guarded calls did not go well ends without its callback, instead of
            // trying again in each frame.
            entry.waiting = false;
        }
    } else if (entry.just_added) {
        // The first visit only clears the mark, so even a timer of 0 seconds calls back at its
        // second visit.
        entry.just_added = false;
    } else if (engine::Time::now() >= entry.end_time) {
        Complete(entry);
    }
}

// Drives all timers, once a frame.
class KwTimerHelper : public engine::Component {
public:
    void Update() override {
        std::erase_if(timers->entries, [](const Entry& entry) { return !entry.waiting; });
        // Entries that callbacks add lie beyond this count and wait for the next pass. The loop
        // goes by index because push_back makes the iterators of a deque invalid, though not
        // references to its entries.
        const std::size_t count = timers->entries.size();
        for (std::size_t i = 0; i < count; ++i) Visit(timers->entries[i]);
    }

    static inline Ref<KwTimerHelper> me;

    FIELDS(KwTimerHelper)
};
TYPE(KwTimerHelper, engine::Component);

std::int64_t Schedule(Entry entry) {
    if (!KwTimerHelper::me) {
        engine::SceneObject& object = engine::SceneObject::Create("KwTimerHelper");
        engine::Scenes::KeepAcrossLoads(object);
        KwTimerHelper::me = &object.AddComponent<KwTimerHelper>();
    }
    entry.id = ++timers->last_id;
    timers->entries.push_back(std::move(entry));
    return timers->last_id;
}

}  // namespace

KwTimer KwTimer::AddTimer(double seconds, Callback<> callback) {
    if (callback == nullptr) {
        LogError("Trying to add timer with void delegate!");
        return {};
    }
    return KwTimer(Schedule(
        {.end_time = engine::Time::now() + seconds, .callback = std::move(callback), .checker = false}));
}

KwTimer KwTimer::AddConditionalChecker(Function<bool()> condition, Callback<> on_update, Callback<> on_done) {
    // Asked before the condition is moved away below. Without a condition the entry becomes a
    // timer with end time 0, and `on_update` is not called.
    const bool checker = static_cast<bool>(condition);
    return KwTimer(Schedule({.end_time = 0,
                             .condition = std::move(condition),
                             .on_update = std::move(on_update),
                             .callback = std::move(on_done),
                             .checker = checker}));
}

void KwTimer::Stop() {
    if (Entry* entry = timers->Find(_id)) entry->waiting = false;
}

void KwTimer::AddTime(double seconds) {
    // Moves an end time of 12 to 15 for 3 seconds. A checker does not look at its end time, so
    // this leaves it as it was.
    if (Entry* entry = timers->Find(_id)) entry->end_time += seconds;
}

KwTimer::operator bool() const { return timers->Find(_id) != nullptr; }

void KwTimer::StopAllTimers() {
    // Only marks the entries, since a callback may call this while Update still goes through the
    // list.
    for (Entry& entry : timers->entries) entry.waiting = false;
}

void KwTimer::ForceAllTimersComplete() {
    const std::size_t count = timers->entries.size();
    // Checkers are completed too, without asking their condition.
    for (std::size_t i = 0; i < count; ++i) Complete(timers->entries[i]);
}
