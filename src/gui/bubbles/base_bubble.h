#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "foundation/extention_tools.h"
#include "gui/tables.h"

// On a bubble: the tip of one of its tails. On a world object: the point that its bubbles stand on.
class BubbleCornerPoint : public engine::Component {
public:
    // How the rows over a world object are stacked on this point; left out, upwards and centred.
    SimpleUITable::Alignment bubble_custom_align = SimpleUITable::Alignment::NotSet;
    // From here to the bubble's own position, in the world of the GUI and on the screen.
    glm::vec2 shift{0};
    glm::vec2 pixel_shift{0};

    void Init(engine::SceneObject& top_parent) { top_parent_tf = &top_parent; }
    void CalcShift(const engine::Camera& gui_cam);

private:
    Ref<engine::SceneObject> top_parent_tf;

    FIELDS(BubbleCornerPoint, bubble_custom_align)
};

// What marked the tails of speech bubbles once. It only complains of still being there.
class SpeechBubbleCornerPoint : public BubbleCornerPoint {
public:
    void OnEnable() override;

    FIELDS(SpeechBubbleCornerPoint)
};

// A mark that templates of bubbles may carry.
class BubbleRealtimeUpdater : public engine::Component {
    FIELDS(BubbleRealtimeUpdater)
};

// Something of the GUI that stands beside a point of the world or of the screen. It grows to the side where
// there is room, with the tail of that corner on the point, and fades in and out.
class BaseBubbleGUI : public engine::Component {
public:
    // Its corners: left and right, down and up. The last one may be left out.
    static constexpr int LD = 0, RD = 1, LU = 2, RU = 3, BOTTOM_CENTER = 4;

    float alpha_anim_time = 0.2f;
    std::vector<Ref<engine::SceneObject>> corners;  // each with a BubbleCornerPoint on it or below
    Ref<engine::SpriteWidget> back_spr;
    bool try_show_to_left = false;
    bool try_show_down = false;
    bool try_bottom_center = false;
    bool stays_above = false;            // even where the screen ends, so as not to cover what it belongs to
    Ref<engine::SceneObject> linked_tf;  // what it follows
    float lift = 0;                      // how far above that, in its world
    Callback<> on_disappeared;

    // Finds its corners and hides it. Copies need none.
    virtual void Init();
    // Places it at a point; while it grows downwards, at the second one, unless that is zero.
    virtual void UpdateBubble(glm::vec3 world_pos, bool use_world_cam,
                              glm::vec3 alternative_world_pos = glm::vec3(0));
    virtual void DestroyBubble();
    // Measures it anew, after its size has changed.
    void RecalcShifts();
    void OnContentChanged() { RecalcShifts(); }

    void StartAppear();
    // Fades it out, destroys it and calls back.
    void StartDisappear();

    int corner() const { return current_corner_index; }
    // The widget that holds all of it.
    Ref<engine::Widget> widget() const;
    // Whether it is still there in the next frame.
    bool alive() const { return !object().destroying(); }

    void LateUpdate() override;

protected:
    // A shown copy of a template, in the fonts of the language, that follows this object.
    template <class T>
    static T& CopyOf(T& prefab, const Ref<engine::SceneObject>& link = nullptr) {
        return static_cast<T&>(prefab.MakeCopy(link));
    }

    bool initialized = false;
    bool _use_world_cam = true;  // whether what it follows is a thing of the world

private:
    BaseBubbleGUI& MakeCopy(const Ref<engine::SceneObject>& link);
    void UpdateCornerPoint(bool up, bool right);
    void Disappear();

    std::vector<Ref<BubbleCornerPoint>> points;
    int current_corner_index = -1;
    float offset = 0;  // pixels of the screen by which it is pushed up to be seen whole

    FIELDS(BaseBubbleGUI, alpha_anim_time, corners, back_spr, try_show_to_left, try_show_down, stays_above)
};
