#pragma once

#include <string>

#include "engine/gui/pointer.h"
#include "gui/bubbles/widgets_bubble.h"

// The bubble of a tooltip.
class TooltipBubbleGUI : public WidgetsBubbleGUI {
public:
    // None when there is nothing to show.
    static Ref<TooltipBubbleGUI> Show(const BubbleWidgetDataContainer& data,
                                      const Ref<engine::GuiCollider>& tooltip_collider);
    // False closes all that are open.
    static void ChangeAvaibility(bool available);

    void DestroyBubble() override;

    FIELDS(TooltipBubbleGUI)
};

// What a part of a window tells when it is clicked or tapped. It stands beside a widget and a collider, and
// its bubble goes when the part does.
class Tooltip : public engine::Component {
public:
    bool available = true;  // each new content sets it again
    BubbleAlignment alignment = BubbleAlignment::Left;
    BubbleWidgetDataContainer data;
    std::string init_text;  // the id of a text that it always shows

    void Init();
    void SetText(const std::string& text, UITextStyles::TextStyle style = UITextStyles::TextStyle::Usual);
    void SetData(BubbleWidgetDataContainer::Entries tooltip_datas);
    void AddData(Shared<BubbleWidgetData> tooltip_data);
    void ClearData() { data.ClearData(); }
    // Recipes explain themselves in their row: it has nothing to tell afterwards.
    void SetCraftDefinition(const Def<CraftDefinition>&) { SetData({}); }
    bool has_info() const { return data.has_data(); }

    bool IsScrolling() const;
    // Whether more than a third of it lies outside of its list.
    bool IsClippedByScrollView() const;

    bool is_shown() const { return linked_tooltip && linked_tooltip->alive(); }
    void Show();
    void Hide();

    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<TooltipBubbleGUI> linked_tooltip;
    Ref<engine::ScrollView> _scroll_view;

    FIELDS(Tooltip, available, alignment, init_text)
};

// No tooltip opens where its collider lies.
class TooltipBlocker : public engine::Component {
    FIELDS(TooltipBlocker)
};

// Hears every click: it closes the open tooltip, and opens the one that it hits unless that was the open one.
// With a gamepad, the tooltip of what has the focus is open.
class TooltipsManager : public engine::Component {
public:
    static inline Ref<TooltipsManager> me;

    Ref<Tooltip> current_tooltip;  // which the last click opened

    // Under the touch, or under the gamepad's focus.
    static Ref<Tooltip> FindOveredTooltip(const engine::Pointer::Touch& touch);
    void OnWidgetClickHandler(engine::SceneObject* clicked);
    static void HideCurrentTooltip();
    // An open tooltip stays as it is.
    static void Redraw() {}

    void Awake() override;
    void Update() override;

private:
    void FollowFocus();

    FIELDS(TooltipsManager)
};
