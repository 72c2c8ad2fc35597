#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/callback.h"
#include "engine/scene/scene_object.h"

namespace engine {

// For components beside a collider that react to the mouse, to touches and to the focus of a gamepad. A touch
// that goes down counts as hovering too.
class PointerTarget {
public:
    virtual ~PointerTarget() = default;
    virtual void OnHover([[maybe_unused]] bool over) {}
    virtual void OnPress([[maybe_unused]] bool down) {}
    // Pressed and released on the same object, without a list being dragged in between.
    virtual void OnClick() {}
    // Whenever the pointer moves while it is pressed, even when it has left the object.
    virtual void OnDrag() {}
    // Whether drags are its own; otherwise they move the list that it lies in.
    virtual bool TakesDrags() const { return false; }
};

// The mouse and the fingers on the interface. Each press, with all that follows from it, belongs to the
// front-most collider under it, which hides those behind.
class Pointer {
public:
    static constexpr std::int32_t LEFT = -1, RIGHT = -2, MIDDLE = -3;
    // In pixels of the interface; on a phone it is 7 mm. What reacts and is smaller feels a finger as if it
    // were that large, but takes nothing from its neighbours.
    static constexpr float FINGERTIP = 36;

    // A mouse button or a finger.
    struct Touch {
        std::int32_t id = LEFT;  // one of the above, or the number of the finger
        glm::vec2 position{0};   // on the screen, in pixels
        glm::vec2 world{0};      // in the world, as the camera of the interface sees it
        Ref<SceneObject> pressed;
    };
    // The one that an event is about.
    static const Touch& current();
    // Whether a press or a release is being told right now; afterwards `current` is only the last one.
    static bool delivering();

    // To what a press there would belong, or none.
    static SceneObject* FindTarget(const Touch& touch);

    // Fires for every click and tap, with the object that was hit or nullptr.
    static Event<SceneObject*>& clicked();

    // What was pressed last.
    static SceneObject* selected();
    static void Select(SceneObject* object);

    // What the mouse is on. The focus of a gamepad hovers by calling this.
    static SceneObject* hovered();
    static void Hover(SceneObject* object);

    // For colliders: another object may lie under the resting mouse now.
    static void LookAgain();

    // From now on, objects that lie behind this window feel nothing; nullptr ends it.
    static void BlockBehind(const Ref<SceneObject>& window);
    static bool IsBlocked(const SceneObject& object);

    // For the frame, after the early updates: tells all that has happened since the last one.
    static void Dispatch();
};

}  // namespace engine
