#pragma once

#include <optional>
#include <typeindex>
#include <vector>

#include "gui/bubbles/base_bubble.h"
#include "gui/bubbles/bubble_widget_data.h"

// Draws one kind of entry in a bubble.
class BubbleWidgetBase : public engine::Component {
public:
    // The class of the entries that it draws.
    virtual std::type_index GetWidgetType() const = 0;
    virtual void BaseDraw(const Shared<BubbleWidgetData>& entry) = 0;
    virtual glm::vec2 GetSize();
    // In every frame.
    virtual void UpdateWidget() {}

    engine::Widget& ui_widget() const;

    FIELDS(BubbleWidgetBase)
};

// A bubble with a stack of rows: a widget for each entry of a container, on a plate that fits them. While the
// entries keep their kinds and their order, the widgets stay and are only drawn again.
class WidgetsBubbleGUI : public BaseBubbleGUI {
public:
    using Alignment = BubbleAlignment;
    static constexpr int MIN_WIDTH = 16;
    static constexpr int MIN_HEIGHT = 6;

    void Init() override;
    // For the one that holds the templates of the rows: makes them known and hides them.
    void InitWidgetsContainer();

    // The container of a world object is followed; any other is copied.
    void Show(const BubbleWidgetDataContainer& container, bool force_redraw = false);
    void Redraw();
    void Clear();
    // What it shows.
    BubbleWidgetDataContainer& data();

    void UpdateSizeAndWidgetsPositions();
    void Reposition();
    // Lets the stack stand on its position, at the side that the container asks for.
    void MakeBottomAligned();

    // It follows the mouse unless it is given an object of the world, or a part of a window, which serves any
    // device.
    void LinkColliderForGamepad(const Ref<engine::GuiCollider>& collider);
    void LinkTransform(const Ref<engine::SceneObject>& target);

    const std::vector<Ref<BubbleWidgetBase>>& widgets() const { return bubble_widgets; }
    // The first widget that draws entries of this class, or none.
    Ref<BubbleWidgetBase> GetWidget(std::type_index entry_class) const;
    bool HasWidgetOfType(std::type_index entry_class) const { return bool(GetWidget(entry_class)); }

    void Update() override;
    void LateUpdate() override;

protected:
    // Before the widgets are made.
    virtual void SortWidgets() {}
    // After that.
    virtual void AlignStack();
    void SetStackAlignment(SimpleUITable::Alignment alignment);
    void UpdateWidgets();

private:
    // What decides the widget of an entry.
    struct Shape {
        std::type_index kind;
        BubbleWidgetID id;
        bool empty;
        bool operator==(const Shape&) const = default;
    };
    static Shape ShapeOf(const BubbleWidgetData& entry);
    bool KeepsShape();
    void Refresh();
    void Rebuild();
    void UpdateSize();
    void Follow();

    BubbleWidgetDataContainer _data;
    Ref<engine::Table> ui_table;
    Ref<SimpleUITable> simple_table;
    std::vector<Ref<BubbleWidgetBase>> bubble_widgets;
    std::optional<Ref<engine::GuiCollider>> linked_collider;
    bool _recalc_on_late_update = false;

    bool _drawn = false;
    std::vector<Shape> _drawn_shapes;
    BubbleAlignment _drawn_alignment{};

    FIELDS(WidgetsBubbleGUI)
};
