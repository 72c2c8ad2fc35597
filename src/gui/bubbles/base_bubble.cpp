#include "gui/bubbles/base_bubble.h"

#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/relation_gui.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"

TYPE(BubbleCornerPoint, engine::Component);
TYPE(SpeechBubbleCornerPoint, BubbleCornerPoint);
TYPE(BubbleRealtimeUpdater, engine::Component);
TYPE(BaseBubbleGUI, engine::Component);

namespace {

// Whether something that ends up and to the right at this point of the screen would lie over it.
bool ReachesRelationPanel(glm::vec2 point) {
    const Ref<RelationGUI>& panel = GUIElements::me->relation;
    if (!panel || !panel->active()) return false;
    const engine::SceneObject& object = panel->object();
    const glm::vec3 corner = object.ToWorld({engine::GuiRect::BoundsBelow(object, object).min, 0});
    const glm::vec2 way = point - glm::vec2(MainGame::me->gui_cam->WorldToScreen(corner));
    return way.x > 0 && way.y > 0;
}

}  // namespace

void BubbleCornerPoint::CalcShift(const engine::Camera& gui_cam) {
    if (!top_parent_tf) return;
    shift = top_parent_tf->position() - object().position();
    pixel_shift = gui_cam.WorldToScreen({shift, 0}) - gui_cam.WorldToScreen({0, 0, 0});
}

void SpeechBubbleCornerPoint::OnEnable() {
    LogError("SpeechBubbleCornerPoint is obsolete, Use BubbleCornerPoint instead");
}

Ref<engine::Widget> BaseBubbleGUI::widget() const { return object().GetComponent<engine::Widget>(); }

void BaseBubbleGUI::Init() {
    points.clear();
    for (const Ref<engine::SceneObject>& corner : corners) {
        points.emplace_back(corner->GetComponentInChildren<BubbleCornerPoint>(engine::Among::All))
            ->Init(object());
    }
    current_corner_index = -1;
    object().SetActive(false);
    initialized = true;
}

BaseBubbleGUI& BaseBubbleGUI::MakeCopy(const Ref<engine::SceneObject>& link) {
    BaseBubbleGUI& copy = *ExtentionTools::Copy(Ref<BaseBubbleGUI>(this));
    KwL::EnsureChildLabelsHasCorrectFont(&copy.object(), false);
    KwL::ApplyCustomFontSettings(&copy.object());
    copy.linked_tf = link;
    return copy;
}

void BaseBubbleGUI::RecalcShifts() {
    engine::GuiRect::UpdateAnchorsBelow(object());
    for (const Ref<BubbleCornerPoint>& point : points) point->CalcShift(*MainGame::me->gui_cam);
}

void BaseBubbleGUI::UpdateBubble(glm::vec3 world_pos, bool use_world_cam, glm::vec3 alternative_world_pos) {
    if (std::ssize(points) <= RU) return;
    const engine::Camera& gui_cam = *MainGame::me->gui_cam;
    const engine::Camera& cam = use_world_cam ? *MainGame::me->world_cam : gui_cam;
    const glm::vec3 lower_pos = alternative_world_pos == glm::vec3(0) ? world_pos : alternative_world_pos;

    // Where it would end, grown up and to the right, and grown down.
    const glm::vec2 size = points[LD]->pixel_shift - points[RU]->pixel_shift;
    const glm::vec2 far = glm::vec2(cam.WorldToScreen(world_pos)) + size;
    const float bottom = cam.WorldToScreen(lower_pos).y - size.y;
    const bool up = stays_above || (try_show_down ? bottom < 0 : far.y < engine::Screen::height());
    if (!try_show_down && !up && !use_world_cam) offset = std::max(0.0f, -bottom);
    // It leaves the side that it likes when that is the only one without room.
    const bool fits_right = far.x < engine::Screen::width(), fits_left = far.x - 2 * size.x >= 0;
    const bool likes_left = try_show_to_left || (up && use_world_cam && ReachesRelationPanel(far));
    UpdateCornerPoint(up, fits_right && !(likes_left && fits_left));

    glm::vec2 shift = points[current_corner_index]->shift;
    if (offset != 0) {
        corners[current_corner_index]->SetActive(false);
        shift += gui_cam.ScreenToWorld(glm::vec2(0, RoundEven(offset))) - gui_cam.ScreenToWorld(glm::vec2(0));
    }
    ExtentionTools::SetGUIPosToWorldPos(object(), up ? world_pos : lower_pos, cam, gui_cam, shift);
}

void BaseBubbleGUI::UpdateCornerPoint(bool up, bool right) {
    int corner = up ? (right ? LD : RD) : (right ? LU : RU);
    if (try_bottom_center && std::ssize(corners) > BOTTOM_CENTER) corner = BOTTOM_CENTER;
    if (std::exchange(current_corner_index, corner) == corner) return;
    for (int i = 0; i < std::ssize(corners); ++i) corners[i]->SetActive(i == corner);
}

void BaseBubbleGUI::LateUpdate() {
    if (linked_tf) UpdateBubble(linked_tf->position() + glm::vec3(0, lift, 0), _use_world_cam);
}

void BaseBubbleGUI::DestroyBubble() {
    if (alive()) engine::Destroy(&object());
}

void BaseBubbleGUI::StartAppear() { WidgetTweenExtensions::ChangeAlpha(*widget(), 0, 1, alpha_anim_time); }

void BaseBubbleGUI::StartDisappear() {
    WidgetTweenExtensions::ChangeAlpha(*widget(), widget()->alpha(), 0, alpha_anim_time,
                                       {this, &BaseBubbleGUI::Disappear});
}

void BaseBubbleGUI::Disappear() {
    DestroyBubble();
    CallOnce(on_disappeared);
}
