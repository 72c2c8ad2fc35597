/*
 * Carries values from their start to a target, or shakes them, a bit each frame. A Tween is a
 * handle with an id; the work is in a Running, kept in a list sorted by id. Proceed walks the
 * list: Advance counts the time, GoTo writes the value, and End calls on_done and lets a chained
 * tween take the place. Ended ones are marked as `over` and stay listed until Proceed erases them,
 * so callbacks can start, stop or complete tweens during the walk.
 */
#include "engine/animation/tween.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>
#include <memory>
#include <vector>

#include "engine/core/guard.h"
#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/sprite_renderer.h"

namespace engine {

struct Tween::Running {
    // Start fills the first five fields by position, so their order matters.
    std::uint32_t id;
    Reader get;
    Writer set;
    glm::vec4 target;
    float seconds;
    Ref<SceneObject> moved = nullptr;  // whose place it changes
    Ease ease = DEFAULT_EASE;
    bool whole = false;
    bool turns = false;    // the target is an angle, and the shorter way leads there
    Shaking shaking = {};  // with a strength, it shakes and has no target
    Callback<float> on_step = {};
    Callback<> on_done = {};
    std::unique_ptr<Running> next = nullptr;

    bool begun = false;
    glm::vec4 from{0};
    std::vector<glm::vec4> swings = {};  // away from the start and back to it
    float time = 0;
    bool completing = false;
    bool over = false;

    void Begin();
    void Advance(float seconds);
    void GoTo(float share);
    void End();
};

namespace {

// In the order of their ids.
PerRun<std::vector<std::unique_ptr<Tween::Running>>> tweens;
PerRun<std::uint32_t> last_id;
// Those whose place a following one has taken; their own functions may still be running.
PerRun<std::vector<std::unique_ptr<Tween::Running>>> replaced;

auto PlaceOf(std::uint32_t id) {
    return std::ranges::lower_bound(*tweens, id, {}, [](const auto& tween) { return tween->id; });
}

// The turning points of a shake that fades out.
std::vector<glm::vec4> Swings(const Tween::Shaking& shaking) {
    // Half a second at 10 vibrations makes 5 stretches: from 0 over four turning points, at 1,
    // 0.8, 0.6 and 0.4 of the strength, back to 0.
    const int count = std::max(2, RoundToInt(shaking.seconds * static_cast<float>(shaking.vibrations)));
    std::vector<glm::vec4> swings{glm::vec4(0)};
    float angle = Chance(0.5f) ? 0 : 180;
    for (int i = 1; i < count; ++i) {
        const float turn = glm::radians(angle + RandomFloat(-shaking.randomness, shaking.randomness) / 2);
        const glm::vec3 way(std::cos(turn), std::sin(turn), i % 2 ? 1 : -1);
        swings.emplace_back(
            shaking.strength * way * (1 - static_cast<float>(i - 1) / static_cast<float>(count)), 0);
        angle += 180;
    }
    swings.emplace_back(0);
    return swings;
}

}  // namespace

// ---- The way of one value ----

void Tween::Running::Begin() {
    begun = true;
    // Read on the first step rather than in Start, so a chained tween sets out from where the one
    // before left the value.
    from = get();
    // From 350 to 10, the remainder of -340 is 20, so the target becomes 370.
    if (turns) target.x = from.x + std::remainder(target.x - from.x, 360.0f);
    if (shaking.strength != glm::vec3(0)) swings = Swings(shaking);
}

void Tween::Running::Advance(float passed) {
    // The frame in which it begins may have been a long one; it shows the start.
    if (!begun) {
        Begin();
    } else {
        time += passed;
    }
    // A length of 0 fails the comparison and goes straight to 1, without a division.
    GoTo(time < seconds ? time / seconds : 1);
}

void Tween::Running::GoTo(float share) {
    glm::vec4 value;
    if (swings.empty()) {
        value = glm::mix(from, target, Eased(ease, share));
    } else {
        const float place = share * static_cast<float>(swings.size() - 1);
        // With 6 points, a share of 0.5 is place 2.5, between points 2 and 3. The limit keeps a
        // share of 1 on the last stretch, so that swing + 1 still exists.
        const std::size_t swing = std::min(static_cast<std::size_t>(place), swings.size() - 2);
        value =
            from + glm::mix(swings[swing], swings[swing + 1], Eased(ease, place - static_cast<float>(swing)));
    }
    if (whole) value = {RoundEven(value.x), RoundEven(value.y), RoundEven(value.z), RoundEven(value.w)};
    // A writer that returns false ends the tween here, without on_done and without what was
    // chained to it.
    if (!set(value)) over = true;
    if (!over && !completing) {
        const Callback<float> step = on_step;  // what it does may replace it
        step(share);
    }
    // `over` is asked again because the step may have stopped or completed this tween; a second
    // End would call on_done twice.
    if (!over && share >= 1) End();
}

void Tween::Running::End() {
    over = true;
    if (next) {
        // The follower takes over the id and the place in the list, so the handle now stands for
        // it and the list stays sorted. This object moves to `replaced`, as on_done below is still
        // its own.
        next->id = id;
        std::unique_ptr<Running>& place = *PlaceOf(id);
        std::unique_ptr<Running> following = std::move(next);
        std::swap(place, following);
        replaced->push_back(std::move(following));
    }
    on_done();
}

// ---- All of them ----

Tween Tween::Start(Reader get, Writer set, const glm::vec4& target, float seconds) {
    const std::uint32_t id = ++*last_id;
    // The new id is the highest, so appending keeps the order that the searches rely on. Behind a
    // pointer, a Running stays where it is when a callback starts another tween and the vector
    // grows.
    tweens->emplace_back(new Running{id, std::move(get), std::move(set), target, seconds});
    return Tween(id);
}

Tween::Running* Tween::Find() const {
    const auto found =
        std::ranges::lower_bound(*tweens, id_, {}, [](const auto& tween) { return tween->id; });
    return found == tweens->end() || (*found)->id != id_ || (*found)->over ? nullptr : found->get();
}

void Tween::Proceed() {
    // Callbacks may start and end others; those started now come last and wait for the next frame.
    const std::size_t count = tweens->size();
    for (std::size_t i = 0; i < count; ++i) {
        Running& tween = *(*tweens)[i];
        // `tween` is still the one that ran, even when its follower has taken the slot, so a
        // failure in on_done doesn't end the follower.
        if (!tween.over && !Guarded("tween", [&] { tween.Advance(Time::delta()); })) tween.over = true;
    }
    std::erase_if(*tweens, [](const auto& tween) { return tween->over; });
    replaced->clear();
}

// ---- What moves ----

Tween Tween::Moving(SceneObject& object) const {
    Find()->moved = &object;
    return *this;
}

Tween Tween::Move(SceneObject& object, const glm::vec3& target, float seconds) {
    return Value(Function<glm::vec3()>(&object, &SceneObject::position),
                 Callback<glm::vec3>(&object, &SceneObject::SetPosition), target, seconds)
        .Moving(object);
}

Tween Tween::MoveLocal(SceneObject& object, const glm::vec3& target, float seconds) {
    return Value(Function<glm::vec3()>(&object, &SceneObject::local_position),
                 Callback<glm::vec3>(&object, &SceneObject::SetLocalPosition), target, seconds)
        .Moving(object);
}

Tween Tween::MoveY(SceneObject& object, float y, float seconds) {
    // x is read anew at each step, so something else can move the object sideways meanwhile.
    const auto set = [](SceneObject& moved, float now) { moved.SetXY({moved.position().x, now}); };
    return Value(Function<float()>(&object, [](SceneObject& moved) { return moved.position().y; }),
                 Callback<float>(&object, set), y, seconds)
        .Moving(object);
}

Tween Tween::MoveLocalY(SceneObject& object, float y, float seconds) {
    const auto set = [](SceneObject& moved, float now) {
        const glm::vec3& place = moved.local_position();
        moved.SetLocalPosition({place.x, now, place.z});
    };
    return Value(Function<float()>(&object, [](SceneObject& moved) { return moved.local_position().y; }),
                 Callback<float>(&object, set), y, seconds)
        .Moving(object);
}

Tween Tween::Turn(SceneObject& object, float degrees, float seconds) {
    const Tween turn = Value(Function<float()>(&object, &SceneObject::angle),
                             Callback<float>(&object, &SceneObject::SetAngle), degrees, seconds);
    turn.Find()->turns = true;
    return turn.Moving(object);
}

Tween Tween::Fade(SpriteRenderer& picture, float alpha, float seconds) {
    // Moving isn't called, so StopAll, CompleteAll and Moves pass this one by.
    return Value(Function<float()>(&picture, [](SpriteRenderer& shown) { return shown.color.a; }),
                 Callback<float>(&picture, [](SpriteRenderer& shown, float now) { shown.color.a = now; }),
                 alpha, seconds);
}

Tween Tween::Shake(Function<glm::vec3()> get, Callback<glm::vec3> set, const Shaking& shaking) {
    const Tween shake = Value(std::move(get), std::move(set), {}, shaking.seconds);
    shake.Find()->shaking = shaking;
    return shake;
}

Tween Tween::ShakeAngles(SceneObject& object, const Shaking& shaking) {
    return Shake(Function<glm::vec3()>(&object, &SceneObject::local_angles),
                 Callback<glm::vec3>(&object, &SceneObject::SetLocalAngles), shaking)
        .Moving(object);
}

// ---- Handles ----

Tween Tween::With(Ease ease) const {
    if (Running* tween = Find()) tween->ease = ease;
    return *this;
}

Tween Tween::InWholeSteps() const {
    if (Running* tween = Find()) tween->whole = true;
    return *this;
}

Tween Tween::OnStep(Callback<float> on_step) const {
    if (Running* tween = Find()) tween->on_step = std::move(on_step);
    return *this;
}

Tween Tween::OnDone(Callback<> on_done) const {
    if (Running* tween = Find()) tween->on_done = std::move(on_done);
    return *this;
}

Tween Tween::Then(Tween next) const {
    Running* last = Find();
    Running* following = next.Find();
    if (!last || !following || last == following) return *this;
    while (last->next) last = last->next.get();
    // Moved with its callbacks, its progress and its own chain. The old record is then marked as
    // over, so the handle `next` finds nothing any more; this one stands for the whole chain.
    last->next = std::make_unique<Running>(std::move(*following));
    following->over = true;
    return *this;
}

bool Tween::running() const { return Find(); }

void Tween::Stop() const {
    // Skips End, so on_done isn't called and the rest of the chain doesn't run.
    if (Running* tween = Find()) tween->over = true;
}

void Tween::Complete() const {
    // End puts the next of the chain under the same id, so this goes on until the whole chain is
    // at its end. on_done is called on the way, on_step isn't.
    while (Running* tween = Find()) {
        if (std::exchange(tween->completing, true)) return;
        if (!tween->begun) tween->Begin();
        tween->GoTo(1);
    }
}

void Tween::StopAll(const SceneObject& object) {
    for (const auto& tween : *tweens) {
        if (tween->moved == &object) tween->over = true;
    }
}

void Tween::CompleteAll(const SceneObject& object) {
    // Goes by index and asks for the size each time, as on_done may start tweens; new ones on this
    // object are completed too.
    for (std::size_t i = 0; i < tweens->size(); ++i) {
        if ((*tweens)[i]->moved == &object) Tween((*tweens)[i]->id).Complete();
    }
}

bool Tween::Moves(const SceneObject& object) {
    return std::ranges::any_of(*tweens,
                               [&](const auto& tween) { return !tween->over && tween->moved == &object; });
}

}  // namespace engine
