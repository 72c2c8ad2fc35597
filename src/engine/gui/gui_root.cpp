/*
 * Ties each enabled interface root to the camera that shows it and fits its scale to the height of
 * the screen. Adjust picks the camera and enters Draw in that camera's list; screen(), ToWorld and
 * IsSeen read the camera it left in drawn_by_, so their answers are as old as the last AdjustAll.
 * The static functions go through the shared list of roots, which OnEnable and OnDisable keep.
 */
#include "engine/gui/gui_root.h"

#include <algorithm>
#include <glm/common.hpp>
#include <utility>

#include "engine/core/per_run.h"
#include "engine/gui/gui.h"
#include "engine/gui/panel.h"
#include "engine/gui/placement.h"
#include "engine/render/renderer_list.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

PerRun<std::vector<GuiRoot*>> roots;

}  // namespace

TYPE(GuiRoot, Component);

void GuiRoot::Awake() { object().GetOrAddComponent<Panel>(); }

void GuiRoot::OnEnable() { roots->push_back(this); }

void GuiRoot::OnDisable() {
    std::erase(*roots, this);
    // Draw dereferences drawn_by_, so the entry has to leave the camera's list before the
    // reference is emptied.
    if (drawn_by_) drawn_by_->drawing.Remove(this);
    drawn_by_ = nullptr;
}

Rect GuiRoot::screen() const {
    // With size 0.5 a screen of 1280 x 720 gives 640 x 360 around the middle, so max is (320,
    // 180).
    const float size = drawn_by_ ? drawn_by_->orthographic_size : 0.5f;
    return Rect::Around({0, 0}, glm::trunc(glm::vec2(Screen::width(), Screen::height()) * size));
}

bool GuiRoot::IsSeen() {
    return std::ranges::any_of(*roots, [](const GuiRoot* root) { return bool(root->drawn_by_); });
}

glm::vec2 GuiRoot::ToWorld(glm::vec2 screen_point) {
    for (const GuiRoot* root : *roots) {
        if (root->drawn_by_) return root->drawn_by_->ScreenToWorld(screen_point);
    }
    return {0, 0};
}

void GuiRoot::AdjustAll() {
    for (GuiRoot* root : *roots) root->Adjust();
}

void GuiRoot::Adjust() {
    object().SetLocalScale(glm::vec3(2.0f / std::max(1, Screen::height())));
    Camera* last = camera.get();
    for (Camera* other : RendererList::Now().cameras) {
        // Of cameras with equal order the later one in the list wins. A camera that was set is
        // kept, whatever the others have.
        if (!camera && (!last || other->order >= last->order)) last = other;
    }
    if (last != drawn_by_.get()) {
        if (drawn_by_) drawn_by_->drawing.Remove(this);
        drawn_by_ = last;
        if (last) last->drawing.Add({this, &GuiRoot::Draw});
    }
    // What is tied to the edges of the screen follows them.
    if (std::exchange(last_screen_, screen()).max == screen().max) return;
    if (auto* panel = object().GetComponent<Panel>()) panel->Refresh();
}

void GuiRoot::Draw(Batch& batch) {
    // What was destroyed since the layout is gone from the picture.
    Gui::BuildPanels();
    for (const Panel* panel : Gui::panels()) {
        if (panel->object().IsBelow(object())) panel->Draw(batch, *drawn_by_);
    }
}

}  // namespace engine
