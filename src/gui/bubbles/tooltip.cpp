/*
 * Opens and closes the bubbles that explain parts of a window. A Tooltip holds the entries, and
 * its Show turns them into a copy of the template bubble, which is also listed in open_bubbles so
 * that all can be closed together. TooltipsManager keeps one current_tooltip and changes it on
 * clicks, on scrolling or, with a gamepad, as the focus moves. Both ways of opening share the hit
 * test in FindOveredTooltip. GUIElements::me and its template must exist before the first bubble
 * is shown.
 */
#include "gui/bubbles/tooltip.h"

#include "engine/animation/tween.h"
#include "engine/core/per_run.h"
#include "engine/input/input.h"
#include "foundation/text/kwl.h"
#include "gui/base_gui.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

using engine::Among;

TYPE(TooltipBubbleGUI, WidgetsBubbleGUI);
TYPE(Tooltip, engine::Component);
TYPE(TooltipBlocker, engine::Component);
TYPE(TooltipsManager, engine::Component);

namespace {

// Show adds to this list and DestroyBubble takes out, so neither may run while a loop walks over
// the list itself.
engine::PerRun<std::vector<Ref<TooltipBubbleGUI>>> open_bubbles;

int PanelDepthOf(const engine::SceneObject& object) {
    // An object without a panel counts as depth 0, level with a panel of that depth.
    const auto* panel = object.GetComponentInParent<engine::Panel>();
    return panel ? panel->depth() : 0;
}

bool CanOpen(const Tooltip& tooltip) {
    // With a gamepad this is asked in every frame, so the card of a focused cell closes while its
    // list scrolls and opens again once the list rests.
    return tooltip.available && tooltip.has_info() && !tooltip.IsScrolling() &&
           !tooltip.IsClippedByScrollView();
}

// A click that opens or closes a window is not meant for what lies under the pointer afterwards.
bool HasChangedWindows(const engine::SceneObject& clicked) {
    return engine::Pointer::current().pressed != &clicked || !clicked.active() ||
           engine::Pointer::IsBlocked(clicked);
}

}  // namespace

// ---- The bubble ----

Ref<TooltipBubbleGUI> TooltipBubbleGUI::Show(const BubbleWidgetDataContainer& data,
                                             const Ref<engine::GuiCollider>& tooltip_collider) {
    // Tooltip::Show has already tested this for its own calls; other callers must be ready for a
    // null result.
    if (!data.has_data()) {
        LogError("no tooltip data");
        return nullptr;
    }
    LogInfo("Show");
    TooltipBubbleGUI& bubble = CopyOf(*GUIElements::me->tooltip_bubble);
    open_bubbles->emplace_back(&bubble);
    // The link comes before the rows are shown, because showing also places the bubble, and
    // without a collider it would be placed at the mouse.
    bubble.LinkColliderForGamepad(tooltip_collider);
    // The actions are removed from this copy, so the tooltip still has them when it is shown
    // without a gamepad.
    BubbleWidgetDataContainer shown = data.GetCopy();
    // Its keys do what these buttons do.
    if (VornInput::gamepad_active()) shown.RemoveData<BubbleWidgetActionsData>();
    // The base is named because the static Show of this class hides the inherited one. True forces
    // the rows to be built anew.
    bubble.WidgetsBubbleGUI::Show(shown, true);
    return &bubble;
}

void TooltipBubbleGUI::ChangeAvaibility(bool available) {
    // True only returns: bubbles closed earlier do not come back.
    if (available) return;
    // The list is emptied before the loop, since DestroyBubble erases from the same list and would
    // invalidate the iterators.
    for (const Ref<TooltipBubbleGUI>& bubble : std::exchange(*open_bubbles, {})) {
        if (bubble) bubble->DestroyBubble();
    }
}

void TooltipBubbleGUI::DestroyBubble() {
    std::erase(*open_bubbles, this);
    // At alpha 0 it is out of sight at once, however long the base takes to remove it.
    widget()->SetAlpha(0);
    WidgetsBubbleGUI::DestroyBubble();
}

// ---- The part that tells ----

void Tooltip::Init() { _scroll_view = object().GetComponentInParent<engine::ScrollView>(Among::All); }

void Tooltip::SetText(const std::string& text, UITextStyles::TextStyle style) {
    SetData({Shared<BubbleWidgetTextData>::Make(text, style)});
}

void Tooltip::SetData(BubbleWidgetDataContainer::Entries tooltip_datas) {
    // The list around it is looked up again with each new content, so a part that was moved since
    // is measured against the list it is in now.
    Init();
    data.SetData(std::move(tooltip_datas));
    available = true;
    // The card of what has the gamepad's focus opens again, with what there is to tell now.
    if (BaseGUI::for_gamepad()) Hide();
}

// Keeps the entries that are there and, unlike SetData, leaves an open card alone.
void Tooltip::AddData(Shared<BubbleWidgetData> tooltip_data) {
    Init();
    data.AddData(std::move(tooltip_data));
    available = true;
}

bool Tooltip::IsScrolling() const { return _scroll_view && engine::Tween::Moves(_scroll_view->object()); }

bool Tooltip::IsClippedByScrollView() const {
    const auto* widget = object().GetComponent<engine::Widget>();
    // Outside of a list, or without a widget to measure, nothing counts as clipped.
    if (!_scroll_view || !widget) return false;
    const glm::vec2 outside =
        glm::abs(_scroll_view->panel().OffsetInto(widget->BoxIn(_scroll_view->object())));
    // For a widget of 90 by 30, 30 outside to the side still passes and 31 does not; up or down
    // the limit is 10. The absolute value makes opposite sides count alike.
    return outside.x > widget->width() / 3.0f || outside.y > widget->height() / 3.0f;
}

void Tooltip::Show() {
    if (is_shown() || !available || !has_info()) return;
    // The alignment has to be in the container before Show copies it.
    data.alignment = alignment;
    linked_tooltip = TooltipBubbleGUI::Show(data, object().GetComponent<engine::GuiCollider>());
}

void Tooltip::Hide() {
    // The link is cleared before the bubble goes, so is_shown is false at once and a second call
    // does nothing.
    if (const Ref<TooltipBubbleGUI> bubble = std::exchange(linked_tooltip, nullptr)) bubble->DestroyBubble();
}

void Tooltip::OnEnable() {
    // With an id set, each enabling replaces the entries by that text; an empty id leaves them as
    // they are.
    if (!init_text.empty()) SetText(KwL::L(init_text));
}

void Tooltip::OnDisable() {
    Hide();
    // If it stayed current, the first click after it is enabled again would count as the second
    // one and open nothing.
    if (TooltipsManager::me && TooltipsManager::me->current_tooltip == this)
        TooltipsManager::me->current_tooltip = nullptr;
}

// ---- The clicks ----

void TooltipsManager::Awake() {
    me = this;
    engine::Pointer::clicked().Add({this, &TooltipsManager::OnWidgetClickHandler});
}

void TooltipsManager::Update() {
    if (VornInput::gamepad_active()) return FollowFocus();
    if (!current_tooltip) return;
    // It would lie over the list that is being scrolled and take the wheel from it, follow its cell out of
    // the window, or seem to tell of what is pointed at by now.
    const engine::SceneObject* hovered = engine::Pointer::hovered();
    // Pointing at nothing, or at a part without a tooltip, leaves the open one alone.
    const auto* pointed = hovered ? hovered->GetComponent<Tooltip>() : nullptr;
    const bool points_elsewhere = pointed && pointed->has_info() && current_tooltip != pointed;
    if (engine::Input::wheel() == 0 && !current_tooltip->IsClippedByScrollView() && !points_elsewhere) return;
    HideCurrentTooltip();
    current_tooltip = nullptr;
}

void TooltipsManager::FollowFocus() {
    const Ref<Tooltip> found = FindOveredTooltip(engine::Pointer::current());
    // The same tooltip still has to be opened when its bubble is gone, as after SetData has hidden
    // it.
    if (found == current_tooltip && (!found || found->is_shown())) return;
    HideCurrentTooltip();
    current_tooltip = found;
    if (found) found->Show();
}

void TooltipsManager::OnWidgetClickHandler(engine::SceneObject* clicked) {
    // A row of the context menu has put the menu away by now, but the click was not meant for what lay
    // behind.
    const bool on_bubble = clicked && clicked->GetComponentInParent<BaseBubbleGUI>(Among::All);
    // A spent click still closes the open tooltip, but opens none.
    const bool is_spent = on_bubble || (clicked && HasChangedWindows(*clicked));
    const Ref<Tooltip> found = is_spent ? nullptr : FindOveredTooltip(engine::Pointer::current());
    HideCurrentTooltip();
    // A click on A opens A, a second one finds A again and leaves none, and a click on B changes
    // from A to B.
    current_tooltip = found == current_tooltip ? nullptr : found;
    if (current_tooltip) current_tooltip->Show();
}

// Leaves current_tooltip set: callers hide first and then assign the next one, or the old bubble
// would stay open.
void TooltipsManager::HideCurrentTooltip() {
    if (me && me->current_tooltip) me->current_tooltip->Hide();
}

Ref<Tooltip> TooltipsManager::FindOveredTooltip(const engine::Pointer::Touch& touch) {
    if (!BaseGUI::active_gui() || ContextMenuBubbleGUI::IsOpen()) return nullptr;
    glm::vec2 point = touch.world;
    if (BaseGUI::for_gamepad()) {
        const Ref<GamepadNavigationController> focus = GamepadNavigationController::current();
        if (!focus || !focus->focused_item()) return nullptr;
        // With a gamepad the touch is ignored and the place of the focused item is tested.
        point = focus->focused_item()->pos();
    }
    const std::vector<engine::GuiCollider*> hits = engine::GuiCollider::AllAt(point);
    int top_depth = 0;
    for (const engine::GuiCollider* hit : hits) {
        // One blocker at this point is enough, whatever the depth of its panel.
        if (hit->object().GetComponent<TooltipBlocker>()) return nullptr;
        // The first pass must finish before the second can compare. As it starts at 0, hits in
        // panels of negative depth are passed over.
        top_depth = std::max(top_depth, PanelDepthOf(hit->object()));
    }
    for (const engine::GuiCollider* hit : hits) {
        // With hits at depths 10 and 20 only those at 20 are asked, so a window does not let the
        // tooltips of the one below shine through.
        if (PanelDepthOf(hit->object()) < top_depth || engine::Pointer::IsBlocked(hit->object())) continue;
        if (auto* tooltip = hit->object().GetComponent<Tooltip>(); tooltip && CanOpen(*tooltip))
            return tooltip;
    }
    return nullptr;
}
