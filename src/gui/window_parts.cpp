#include "gui/window_parts.h"

#include "foundation/lists.h"
#include "gui/base_gui.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

TYPE(PlatformDependentElement, engine::Component);
TYPE(RoomForFingers, engine::Component);
TYPE(AlwaysActiveOrInactive, engine::Component);
TYPE(GUIElementsVisibilityFixer, engine::Component);
TYPE(FitToChildren, engine::Component);
TYPE(SeparatorGUI, engine::Component);
TYPE(DiskIndicatorGUI, engine::Component);
TYPE(UIChangingSprite, engine::Component);
METHODS(UIChangingSprite, ChangeSprite);

void PlatformDependentElement::Init(bool for_gamepad) {
    if (!ignore) object().SetActive(platform_pc && (for_gamepad ? controller_gamepad : controller_mouse));
}

void RoomForFingers::MakeBelow(const engine::SceneObject& object) {
    const bool wanted = VornInput::touch_active();
    for (auto* part : object.GetComponentsInChildren<RoomForFingers>(engine::Among::All)) {
        if (std::exchange(part->_made, wanted) != wanted) part->Make(wanted ? 1 : -1);
    }
}

void RoomForFingers::Make(float sign) {
    object().SetLocalPosition(object().local_position() + glm::vec3(shift * sign, 0));
    if (auto* widget = object().GetComponent<engine::Widget>(); widget && grow != glm::vec2(0))
        widget->SetSize(widget->size() + glm::ivec2(grow * sign));
    if (auto* table = object().GetComponent<engine::Table>()) table->gap += gap * sign;
    if (auto* grid = object().GetComponent<engine::Grid>()) {
        grid->cell_width += static_cast<int>(gap.x * sign);
        grid->cell_height += static_cast<int>(gap.y * sign);
    }
}

void AlwaysActiveOrInactive::UpdateState() {
    if (object().active_self() != should_be_active) object().SetActive(should_be_active);
}

void GUIElementsVisibilityFixer::Awake() {
    for (BaseGUI* window : object().GetComponentsInChildren<BaseGUI>()) {
        if (!Contains(dont_disable, &window->object())) window->object().SetActive(false);
    }
    for (const Ref<engine::SceneObject>& hidden : force_disable) ExtentionTools::Deactivate(hidden);
    if (auto* speech = object().GetComponentInChildren<SpeechBubbleGUI>()) speech->object().SetActive(false);
}

void FitToChildren::LateUpdate() {
    engine::Rect all;
    for (const engine::SceneObject* child : object().live_children()) {
        if (child->active_self()) all.Add(engine::GuiRect::BoundsBelow(*child, object()));
    }
    object().GetLink<engine::Widget>()->SetSize(glm::ceil(all.size() / 2.0f) * 2.0f);
}

void UIChangingSprite::ChangeSprite(int n) {
    object().GetLink<engine::SpriteWidget>()->SetSprite(sprites.at(n));
}
