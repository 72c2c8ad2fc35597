#include "gui/window_parts.h"

#include "foundation/lists.h"
#include "gui/base_gui.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/widgets.h"

TYPE(PlatformDependentElement, engine::Component);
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
