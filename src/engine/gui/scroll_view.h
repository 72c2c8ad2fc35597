#pragma once

#include <glm/vec2.hpp>

#include "engine/core/shared.h"
#include "engine/gui/panel.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Slider;

enum class ScrollMovement { Vertical, Horizontal, Both };
ENUM(ScrollMovement, Vertical, Horizontal, Both);

// A list or map that is larger than the window to it. It stands beside a clipping panel and moves its object
// with everything below, while the clip keeps its place; whatever else moves the object scrolls it too. The
// mouse wheel, a drag on anything in it, and its bars scroll it.
class ScrollView final : public Component {
public:
    ScrollMovement movement = ScrollMovement::Vertical;
    bool moves(int axis) const {
        return movement == ScrollMovement::Both || (movement == ScrollMovement::Horizontal) == (axis == 0);
    }

    // How long it glides on when it is let go, in hundredths of a second.
    float momentum_amount = 35;
    // Pixels for one step of the mouse wheel.
    float wheel_step = 40;

    Ref<Slider> horizontal_bar;
    Ref<Slider> vertical_bar;

    Panel& panel() const;

    // Shows the beginning: its top, and from the left where it moves that way.
    void ResetPosition();
    // The same without moving sideways.
    void ScrollToTop();
    // By steps of the mouse wheel: up, or to the left in a horizontal list. It glides there.
    void Scroll(float steps);
    // Moves the contents by pixels at once, as far as they go.
    void MoveBy(glm::vec2 pixels);
    // Ends all gliding where it is.
    void Stop();

    // Whether the contents lie where they should not come to rest.
    bool exceeds_range() const;
    // Puts them back at once; answers whether there was need to.
    bool RestrictWithinBounds();
    // For every frame in which a tween may move it: one that has carried it past its edge ends there.
    void StopTweenAtEdge();
    void UpdateBars();

    // For the pointer: the one that an object lies in, or that shows this point of the world.
    static ScrollView* At(const SceneObject* object, glm::vec2 point);
    static bool IsBar(const SceneObject& object);
    void Hold();
    void Drag(glm::vec2 way);  // in the world
    void LetGo();

    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    Rect contents() const;
    // How far the contents have to move to lie right.
    glm::vec2 Excess() const;
    // The part of a way that there is something to scroll for: what is all in sight stays.
    glm::vec2 Scrollable(glm::vec2 way) const;
    void Shift(glm::vec2 way);
    void FollowBars();

    bool held_ = false;
    bool moving_ = false;
    glm::vec2 speed_{0};   // pixels in a second
    glm::vec2 coming_{0};  // what the wheel has still to move

    bool updating_bars_ = false;
    std::int64_t bars_version_ = -1;
    mutable std::int64_t contents_version_ = -1;
    mutable Rect contents_;

    FIELDS(ScrollView, movement, momentum_amount, wheel_step, horizontal_bar, vertical_bar)
};

}  // namespace engine
