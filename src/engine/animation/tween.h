#pragma once

#include <cstdint>
#include <glm/vec3.hpp>

#include "engine/animation/easing.h"
#include "engine/animation/field_numbers.h"
#include "engine/core/callback.h"
#include "engine/scene/scene_object.h"

namespace engine {

class SpriteRenderer;

// A value on its way to another one, in the game's time:
//
//     Tween::MoveLocalY(picture, 0, 1).With(Ease::OutBounce).OnDone(Callback<>(this, &Drop::OnLanded));
//
//     Tween::Value(Function<float()>(&fog, &Fog::density), Callback<float>(&fog, &Fog::SetDensity), 1, 0.3f);
//
// It starts from where the value is when its time begins, runs whether its object is active or not, and ends
// without a word when that is gone. This is a handle: copies mean the same tween.
class Tween {
public:
    Tween() = default;

    // A float, whole number, vector or colour that one function reads and another one sets.
    template <class T>
    static Tween Value(Function<T()> get, Callback<T> set, std::type_identity_t<T> target, float seconds) {
        return Start(ReaderOf(std::move(get)), WriterOf(std::move(set)), ReadNumbers(&target, TypeOf<T>()),
                     seconds);
    }

    // These move an object.
    static Tween Move(SceneObject& object, const glm::vec3& target, float seconds);
    static Tween MoveY(SceneObject& object, float y, float seconds);
    static Tween MoveLocal(SceneObject& object, const glm::vec3& target, float seconds);
    static Tween MoveLocalY(SceneObject& object, float y, float seconds);
    // To an angle around z, the shorter way round.
    static Tween Turn(SceneObject& object, float degrees, float seconds);

    // The opacity of a picture.
    static Tween Fade(SpriteRenderer& picture, float alpha, float seconds);

    // Shakes around the present value, weaker and weaker: by up to this much on each axis, so many times a
    // second, each time in about the opposite direction; `randomness` is by how many degrees that differs.
    struct Shaking {
        glm::vec3 strength;
        float seconds;
        int vibrations = 10;
        float randomness = 90;
    };
    static Tween Shake(Function<glm::vec3()> get, Callback<glm::vec3> set, const Shaking& shaking);
    static Tween ShakeAngles(SceneObject& object, const Shaking& shaking);  // in degrees

    // ---- How it goes ----

    Tween With(Ease ease) const;
    Tween InWholeSteps() const;                   // the value is rounded
    Tween OnStep(Callback<float> on_step) const;  // told the elapsed share of its time, 0 to 1
    Tween OnDone(Callback<> on_done) const;
    // Another one follows at its end. From then on this handle stands for both.
    Tween Then(Tween next) const;

    // ---- While it runs ----

    bool running() const;
    void Stop() const;      // where it is, without OnDone
    void Complete() const;  // jumps to the end, with OnDone

    // All that move this object.
    static void StopAll(const SceneObject& object);
    static void CompleteAll(const SceneObject& object);
    static bool Moves(const SceneObject& object);

    // For the frame.
    static void Proceed();

    struct Running;  // the tween itself

private:
    using Reader = Function<glm::vec4()>;
    using Writer = Function<bool(const glm::vec4&)>;  // false when its owner is gone

    template <class T>
    static Reader ReaderOf(Function<T()> get) {
        return [get = std::move(get)] {
            const T value = get();
            return ReadNumbers(&value, TypeOf<T>());
        };
    }
    template <class T>
    static Writer WriterOf(Callback<T> set) {
        return [set = std::move(set)](const glm::vec4& numbers) {
            if (!set) return false;
            T value{};
            WriteNumbers(&value, TypeOf<T>(), numbers);
            set(value);
            return true;
        };
    }

    Tween Moving(SceneObject& object) const;
    static Tween Start(Reader get, Writer set, const glm::vec4& target, float seconds);
    explicit Tween(std::uint32_t id) : id_(id) {}
    Running* Find() const;

    std::uint32_t id_ = 0;
};

}  // namespace engine
