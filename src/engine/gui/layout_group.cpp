/*
 * Places the children of an object in cells. Reposition first lets the groups further down finish,
 * then measures the children, has the subclass divide the room into cells and moves the children
 * there. Table and Grid differ in two steps alone: Measure, which says how large a child counts,
 * and Divide, which fills in the areas of the cells.
 */
#include "engine/gui/layout_group.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/gui/gui.h"
#include "engine/gui/placement.h"
#include "engine/gui/widget.h"

namespace engine {

TYPE(LayoutGroup, Component);
TYPE(Table, LayoutGroup);
TYPE(Grid, LayoutGroup);

namespace {

// Goes down each branch until it meets a group and leaves the rest to that group's own Reposition.
// Inner groups thus have their final size before an outer one measures them.
void RepositionBelow(const SceneObject& object) {
    for (SceneObject* child : object.live_children()) {
        if (!child->active_self()) continue;
        if (auto* group = child->GetComponent<LayoutGroup>()) {
            group->Reposition();
        } else {
            RepositionBelow(*child);
        }
    }
}

}  // namespace

void LayoutGroup::Reposition() {
    RepositionBelow(object());
    RemoveGone(removed_);

    std::vector<Cell> cells;
    for (SceneObject* child : object().live_children()) {
        if (!child->active_self() || std::ranges::find(removed_, child) != removed_.end()) continue;
        const Rect box = Measure(*child);
        if (!box.empty()) cells.push_back({child, box, {}});
    }
    // Divide relies on this: with no cells, a count of 0 per row would become a division by zero.
    if (cells.empty()) return;
    Divide(cells);

    Rect whole;
    for (const Cell& cell : cells) whole.Add(cell.area);
    const glm::vec2 origin = whole.min + PivotPoint(pivot) * whole.size();
    for (const Cell& cell : cells) {
        const glm::vec2 room = cell.area.size() - cell.box.size();
        // Rounding keeps the children on whole pixels. The box counts from the child's position,
        // so its min is taken off: a box from (-10, -10) to (10, 10) whose corner belongs at (0,
        // -20) puts the child at (10, -10).
        const glm::vec2 corner = glm::roundEven(cell.area.min - origin + PivotPoint(cell_pivot) * room);
        cell.child->SetLocalPosition({corner - cell.box.min, cell.child->local_position().z});
    }
}

void LayoutGroup::RepositionLater() { Gui::LayOutLater(this); }

void LayoutGroup::AddChild(SceneObject& child) {
    std::erase(removed_, &child);
    child.SetParent(&object());
    Reposition();
}

void LayoutGroup::RemoveChild(SceneObject& child) {
    // It is still a child of this object, so it has to be remembered to be left out. AddChild
    // strikes it from the list again.
    removed_.emplace_back(&child);
    Reposition();
}

Rect Table::Measure(const SceneObject& child) const {
    Placement turned = Placement::Of(child);
    // The child's turn and scale count towards its size, but its present place must not, or each
    // layout would depend on the one before.
    turned.origin = {0, 0};
    return turned(GuiRect::BoundsBelow(child, child));
}

void Table::Divide(std::vector<Cell>& cells) const {
    // Two columns, a gap of (5, 5) and boxes of 10 x 10, 20 x 30 and 40 x 10 give widths of 40 and
    // 20. The first cell reaches from (0, -30) to (40, 0), the second begins at x = 45, and the
    // next row has its top at -35.
    const std::size_t in_row = columns > 0 ? columns : cells.size();
    std::vector<float> widths(std::min(in_row, cells.size()));
    for (std::size_t i = 0; i < cells.size(); ++i) {
        widths[i % in_row] = std::max(widths[i % in_row], cells[i].box.size().x);
    }
    float top = 0;
    for (std::size_t row = 0; row < cells.size(); row += in_row) {
        const std::size_t end = std::min(row + in_row, cells.size());
        float height = 0;
        for (std::size_t i = row; i < end; ++i) height = std::max(height, cells[i].box.size().y);
        float left = 0;
        for (std::size_t i = row; i < end; ++i) {
            cells[i].area = {{left, top - height}, {left + widths[i - row], top}};
            left += widths[i - row] + gap.x;
        }
        top -= height + gap.y;
    }
}

Rect Grid::Measure(const SceneObject& child) const {
    const auto* widget = child.GetComponent<Widget>();
    return widget ? widget->box() : Rect{{0, 0}, {0, 0}};
}

void Grid::Divide(std::vector<Cell>& cells) const {
    const int in_line = cells_per_line > 0 ? cells_per_line : static_cast<int>(cells.size());
    for (int i = 0; i < static_cast<int>(cells.size()); ++i) {
        int column = i % in_line;
        int row = i / in_line;
        if (vertical) std::swap(column, row);
        // y points up, so row 0 lies between -cell_height and 0. With cells of 50 x 50 and three
        // per line, number 5 has its corner at (100, -100), or at (50, -150) if vertical.
        const glm::vec2 corner(column * cell_width, -(row + 1) * cell_height);
        cells[i].area = {corner, corner + glm::vec2(cell_width, cell_height)};
    }
}

}  // namespace engine
