#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/rect.h"
#include "engine/gui/pivot.h"
#include "engine/scene/scene_object.h"

namespace engine {

// Gives the children of its object their places, in the order of siblings. Inactive children, and those that
// show nothing, take no room.
class LayoutGroup : public Component {
public:
    // Lays them out now; groups among the children go first.
    void Reposition();
    // Lays them out at the end of this frame.
    void RepositionLater();

    void AddChild(SceneObject& child);
    // Closes the gap that the child leaves. It stays where it is until somebody moves or destroys it.
    void RemoveChild(SceneObject& child);

    // The point of the whole that lies on the object's position.
    WidgetPivot pivot = WidgetPivot::TopLeft;
    // Where in its cell a child lies.
    WidgetPivot cell_pivot = WidgetPivot::TopLeft;

    void OnEnable() override { RepositionLater(); }

protected:
    struct Cell {
        SceneObject* child;
        Rect box;   // of the child, counted from its own position
        Rect area;  // of the cell; the first begins at (0, 0) and the others follow to the right and below
    };

    virtual Rect Measure(const SceneObject& child) const = 0;
    // Gives all cells their areas.
    virtual void Divide(std::vector<Cell>& cells) const = 0;

private:
    std::vector<Ref<SceneObject>> removed_;

    FIELDS(LayoutGroup, pivot, cell_pivot)
};

// Cells as large as what is in them: each column takes the width of its widest child, each row the height of
// its highest.
class Table final : public LayoutGroup {
public:
    std::int32_t columns = 1;  // 0: all in one row
    glm::vec2 gap{0};          // between the cells

protected:
    Rect Measure(const SceneObject& child) const override;
    void Divide(std::vector<Cell>& cells) const override;

    FIELDS(Table, columns, gap)
};

// Cells of one size. Only the widget on a child's own object counts, so frames and marks may stick out.
class Grid final : public LayoutGroup {
public:
    std::int32_t cell_width = 50;
    std::int32_t cell_height = 50;
    std::int32_t cells_per_line = 0;  // 0: all in one line
    bool vertical = false;            // lines run down instead of to the right

protected:
    Rect Measure(const SceneObject& child) const override;
    void Divide(std::vector<Cell>& cells) const override;

    FIELDS(Grid, cell_width, cell_height, cells_per_line, vertical)
};

}  // namespace engine
