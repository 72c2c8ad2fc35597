/*
 * Places rows below one another, takes rows out of their lists, and scrolls a list to a chosen
 * part. SimpleUITable measures its active children first and then places them, because the start
 * of the stack depends on its whole height. RepositionTableOn picks the layout that an object has,
 * and UITableOrGrid calls on it. PanelAutoScroll looks up its widget and list once, then moves the
 * list only as far as is needed.
 */
#include "gui/tables.h"

#include <cmath>

#include "engine/animation/tween.h"
#include "foundation/lists.h"
#include "gui/pixel_perfect.h"
#include "gui/widgets.h"

using engine::SceneObject;
using engine::Widget;

TYPE(SimpleUITable, engine::Component);
TYPE(UITableOrGrid, engine::Component);
TYPE(PerfectTableItem, engine::Component);
TYPE(PanelAutoScroll, engine::Component);
TYPE(ScrollWithKeyboard, engine::Component);

namespace {

// Rounds an odd half up, so 7 gives 4 and 6 gives 3; rows then lie on whole numbers.
int HalfUp(int length) { return (length + 1) / 2; }

// A text lies lower by half the space between its lines.
int DropOf(const Widget& row) {
    const auto* label = row.As<engine::Label>();
    // Rounds down, also below zero: a spacing of 5 gives 2, one of -3 gives -2. What isn't a label
    // doesn't drop.
    return label ? engine::ToInt(std::floor(label->spacing().y / 2)) : 0;
}

}  // namespace

Ref<Widget> SimpleUITable::widget() const { return object().GetComponent<Widget>(); }

void SimpleUITable::Reposition() {
    std::vector<Widget*> rows;
    int widest = 0, total = 0;
    const auto children = object().live_children();
    for (const SceneObject* child : children) {
        // Inactive children, those being destroyed and those without a widget take no room.
        Widget* row = child->active_self() && !child->destroying() ? child->GetComponent<Widget>() : nullptr;
        if (!row) continue;
        rows.push_back(row);
        widest = std::max(widest, row->width());
        total += row->height() + (child == children.back() ? 0 : offset);
    }
    // With no rows nothing is changed, and the widget beside the table keeps its height too.
    if (rows.empty()) return;

    // The value serves as two indices, tens for the height and units for the side: TopLeft is 11,
    // so top is 0 and side is -1. NotSet is -1 and would index outside the arrays, so it is laid
    // out as BottomRight.
    const int code = static_cast<int>(alignment == Alignment::NotSet ? Alignment::BottomRight : alignment);
    // Where the upper edge lies above the position. Rows of 20 and 30 with an offset of 4 make 54,
    // so the stack starts at 27 when centred, at 0 for Top and at 54 for Bottom.
    const int tops[] = {RoundToInt(total / 2.0), 0, total};
    const int sides[] = {0, -1, 1};
    const int top = tops[code / 10], side = sides[code % 10];
    int y = top;
    for (Widget* row : rows) {
        const glm::ivec2 half(HalfUp(row->width()), HalfUp(row->height()));
        const glm::vec2 pivot = engine::PivotPoint(row->pivot());
        // The first part lines the rows up within the widest, which stays centred on the position;
        // the second allows for the row's pivot. Aligned left, a row 40 wide below one of 100 has
        // its middle at -30 and its left edge at -50.
        float x = (HalfUp(widest) - half.x) * side + (2 * pivot.x - 1) * half.x;
        if (dont_change_x) x = RoundEven(row->object().local_position().x);
        // Here y is the row's upper edge. A pivot at the top lies right on it, one in the middle
        // half a height lower: from 27, a row 20 high with a centre pivot goes to 17.
        row->object().SetLocalPosition({x, y - 2 * (1 - pivot.y) * half.y - DropOf(*row), 0});
        y -= row->height() + offset;
    }
    // After the loop y lies one offset too low, since each row adds one. In the example it goes
    // 27, 3, -31, and 27 + 31 - 4 gives the 54 again.
    if (resize_widget_height && widget()) widget()->SetHeight(top - y - offset);
}

bool RepositionTableOn(SceneObject& object) {
    // A layout group goes first; a SimpleUITable on the same object is then not touched.
    if (auto* group = object.GetComponent<engine::LayoutGroup>()) {
        group->Reposition();
        group->RepositionLater();
        return true;
    }
    auto* table = object.GetComponent<SimpleUITable>();
    if (table) table->Reposition();
    return table;
}

void DestroyRow(SceneObject& row) {
    row.SetActive(false);
    row.SetParent(nullptr);
    // A row whose destruction has already begun is only hidden and taken out, not destroyed again.
    if (!row.destroying()) engine::Destroy(&row);
}

void UITableOrGrid::Reposition() {
    if (!RepositionTableOn(object())) LogError("No table/grid component found on object ", object().name());
}

void UITableOrGrid::DestroyChildren(const std::vector<Ref<SceneObject>>& exceptions) {
    for (SceneObject* child : object().children()) {
        if (!Contains(exceptions, child)) DestroyRow(*child);
    }
}

void PerfectTableItem::Update() {
    SnapToGrid(object(), 0.1f);
    const glm::vec3 place = object().local_position();
    // SnapToGrid leaves the depth and the scale alone, so both are put right here, and written
    // only when they differ.
    if (place.z != 0) object().SetLocalPosition({place.x, place.y, 0});
    if (object().local_scale() != glm::vec3(1)) object().SetLocalScale(glm::vec3(1));
}

void PanelAutoScroll::Init(const Ref<engine::ScrollView>& scroll_view) {
    // The first call decides, even if it finds nothing. A list of one's own must be given before
    // avaible() or Perform(), because these call Init without one.
    if (std::exchange(_initialized, true)) return;
    _widget = object().GetComponent<Widget>();
    _scroll_view = scroll_view ? scroll_view.get()
                               : object().GetComponentInParent<engine::ScrollView>(engine::Among::All);
}

bool PanelAutoScroll::avaible() {
    Init();
    return _widget && _scroll_view;
}

void PanelAutoScroll::Perform(bool with_animation) {
    if (!avaible()) return;
    SceneObject& list = _scroll_view->object();
    // A scroll still under way would go on moving the list towards its old target, so it is
    // stopped before the place is read.
    engine::Tween::StopAll(list);
    if (_scroll_view->movement == engine::ScrollMovement::Both) return;
    // The frame around what has just got the focus has its size only from now on.
    engine::GuiRect::UpdateAnchorsBelow(object());
    // A list that nobody has touched doesn't spring back by itself.
    _scroll_view->RestrictWithinBounds();

    const int axis = _scroll_view->moves(0) ? 0 : 1;
    const engine::Panel& panel = _scroll_view->panel();
    // The soft edge of the panel counts as covered, so the widget has to stay clear of it as well.
    const float margin = (panel.softness() + _offset)[axis];
    const engine::Rect clip = panel.box(), box = engine::GuiRect::BoundsBelow(object(), list);
    // What is too large shows its upper end, or its right one.
    float way = clip.max[axis] - margin - box.max[axis];
    // Positive means that the upper end is already clear, and then the lower end decides. With a
    // clip of 0 to 100 and a margin of 10, a box of 95 to 105 gives -15, one of -5 to 25 gives 15,
    // and one of 20 to 50 gives 0.
    if (way > 0) way = std::max(0.0f, clip.min[axis] + margin - box.min[axis]);
    if (std::abs(way) < 0.001f) return;

    glm::vec3 target = list.local_position();
    // Only the axis that scrolls changes; the list keeps its place on the other one.
    target[axis] += way;
    if (!with_animation) return list.SetLocalPosition(target);
    engine::Tween::MoveLocal(list, target, AUTO_SCROLL_TIME).With(engine::Ease::OutCubic).InWholeSteps();
}

Ref<engine::ScrollView> ScrollWithKeyboard::scroll_view() const {
    return object().GetComponent<engine::ScrollView>();
}
