#pragma once

#include <algorithm>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/scene_object.h"
#include "gui/widgets_fwd.h"

// Stacks the widgets of its children from top to bottom, when it is told to.
class SimpleUITable : public engine::Component {
public:
    // Which point of the stack lies on its position: the tens say how high, the units how far to the side.
    enum class Alignment : int {
        NotSet = -1,
        Center,
        Left,
        Right,
        Top = 10,
        TopLeft,
        TopRight,
        Bottom = 20,
        BottomLeft,
        BottomRight
    };

    int offset = 0;  // between two rows
    Alignment alignment = Alignment::Center;
    bool dont_change_x = false;
    bool resize_widget_height = false;  // of the widget beside it, to that of the stack

    void Reposition();
    Ref<engine::Widget> widget() const;

    FIELDS(SimpleUITable, offset, alignment, dont_change_x, resize_widget_height)
};
ENUM(SimpleUITable::Alignment, NotSet, Center, Left, Right, Top, TopLeft, TopRight, Bottom, BottomLeft,
     BottomRight);

// Lays out the Table, Grid or SimpleUITable on an object; false when it has none.
bool RepositionTableOn(engine::SceneObject& object);
// Destroys a row, and takes it out at once, so that no table and no focus sees it for the rest of the frame.
void DestroyRow(engine::SceneObject& row);

// Stands for the Table, Grid or SimpleUITable beside it, whichever there is.
class UITableOrGrid : public engine::Component {
public:
    void Reposition();

    void DestroyChildren(const std::vector<Ref<engine::SceneObject>>& exceptions = {});
    // Only those that have such a component.
    template <class T>
    void DestroyChildren(const std::vector<Ref<T>>& exceptions = {}) {
        for (engine::SceneObject* child : std::vector(object().children())) {
            const T* row = child->GetComponent<T>();
            if (row && std::find(exceptions.begin(), exceptions.end(), row) == exceptions.end()) {
                DestroyRow(*child);
            }
        }
    }

    FIELDS(UITableOrGrid)
};

// Keeps a row on tenths of a pixel, at its own size.
class PerfectTableItem : public engine::Component {
public:
    void Update() override;

    FIELDS(PerfectTableItem)
};

// Scrolls the list that its widget lies in until all of the widget shows.
class PanelAutoScroll : public engine::Component {
public:
    static constexpr float AUTO_SCROLL_TIME = 0.4f;

    // Once. Without a list it takes the nearest one above.
    void Init(const Ref<engine::ScrollView>& scroll_view = nullptr);
    // Whether there is something to scroll.
    bool avaible();
    void Perform(bool with_animation = true);

private:
    glm::vec2 _offset{0};  // what stays free at the edges of the list
    Ref<engine::Widget> _widget;
    Ref<engine::ScrollView> _scroll_view;
    bool _initialized = false;

    FIELDS(PanelAutoScroll, _offset)
};

// Lets the direction keys scroll the list beside it while its window is used without a gamepad.
class ScrollWithKeyboard : public engine::Component {
public:
    enum class KeyboardScrollType : int { Vertical, Horizontal };

    KeyboardScrollType scroll_type = KeyboardScrollType::Vertical;
    float scroll_sensivity = 0.1f;

    Ref<engine::ScrollView> scroll_view() const;

    FIELDS(ScrollWithKeyboard, scroll_type, scroll_sensivity)
};
ENUM(ScrollWithKeyboard::KeyboardScrollType, Vertical, Horizontal);
