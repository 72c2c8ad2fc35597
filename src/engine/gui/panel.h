#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/shared.h"
#include "engine/gui/gui_rect.h"
#include "engine/gui/painter.h"

namespace engine {

class Camera;
class Widget;

// Draws all widgets on its object and below it, down to the next panels. Panels with a greater depth lie in
// front of others. One may clip what it shows; pointers reach only what is inside of the clip.
class Panel final : public GuiRect {
public:
    int depth() const { return depth_; }
    void SetDepth(int depth) { SetLook(depth_, depth); }
    float alpha() const override { return alpha_; }
    void SetAlpha(float alpha) override { SetLook(alpha_, alpha); }

    bool clips() const { return clips_; }
    // Where it clips, in its own coordinates; without a clip, the area of the panel above or the screen.
    Rect box() const override;
    void SetClip(const Rect& area);
    // Over this width, contents fade out towards the edges of the clip.
    glm::vec2 softness() const { return softness_; }
    // From now on the clip keeps its present place when the panel's object moves, as in a scroll view.
    void KeepClipInPlace();

    // How far something has to move to lie within the clip and its soft edges. What is larger than the clip
    // only has to fill it.
    glm::vec2 OffsetInto(const Rect& box) const;

    // The part of the clip that lies within the clips of the panels above, in world coordinates. Without any
    // clip it is endless.
    Rect WorldClip() const;

    // Draws what it shows for the camera that is drawing.
    void Draw(Batch& batch, const Camera& camera) const;

    // What it drew last, back to front.
    const std::vector<Widget*>& widgets() const { return look_->widgets; }

protected:
    void SetBox(const Rect& box) override;

private:
    friend class Gui;

    glm::vec2 clip_shift() const;

    struct Look {
        bool known = false;
        float alpha = 1;
        std::vector<Widget*> widgets;
        Painter painter;
    };
    // Brings its look up to date with its widgets and its opacity in all.
    void Build();
    void Forget() {
        look_->known = false;
        look_->widgets.clear();
    }

    int depth_ = 0;
    float alpha_ = 1;
    bool clips_ = false;
    glm::vec2 clip_center_{0};
    glm::vec2 clip_size_{100};
    glm::vec2 softness_{0};
    bool clip_stays_ = false;
    glm::vec2 clip_home_{0};  // where the object lay when the clip came to stay
    Fresh<Look> look_;

    FIELDS(Panel, depth_, alpha_, clips_, clip_center_, clip_size_, softness_)
};

}  // namespace engine
