/*
 * Draws a container of entries as a stack of rows, each a copy of the template for the entry's
 * class, and keeps the bubble at its target. Show stores the container and Redraw compares its
 * entries with the recorded shapes: equal ones are drawn again in their rows, others lead to a
 * full rebuild. InitWidgetsContainer has to fill the shared widget_prefabs first, since an entry
 * without a template gets no row. Sizes are taken after the rows are drawn, and the places after
 * the sizes.
 */
#include "gui/bubbles/widgets_bubble.h"

#include <cmath>
#include <unordered_map>

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/widgets.h"
#include "world/world_game_object.h"

using engine::Among;
using Stack = SimpleUITable::Alignment;

TYPE(BubbleWidgetBase, engine::Component);
TYPE(WidgetsBubbleGUI, BaseBubbleGUI);

namespace {

// By the class of the entries that they draw.
engine::PerRun<std::unordered_map<std::type_index, Ref<BubbleWidgetBase>>> widget_prefabs;

// None for an entry that is not drawn.
Ref<BubbleWidgetBase> PrefabFor(const BubbleWidgetData& entry) {
    // typeid of a reference to a polymorphic object gives its real class, which is the key that
    // GetWidgetType supplied.
    const auto found = widget_prefabs->find(typeid(entry));
    return entry.IsEmpty() || found == widget_prefabs->end() ? nullptr : found->second;
}

// The stack at the top or at the bottom, kept to this side.
Stack ToSide(Stack centred, BubbleAlignment side) {
    // The tens of a code say top or bottom and the units say the side, so a centred code with
    // units 0 can simply have the side added. SetStackAlignment takes it apart again.
    return static_cast<Stack>(static_cast<int>(centred) + static_cast<int>(side));
}

}  // namespace

// The object of a row needs a widget, since the link is dereferenced here.
engine::Widget& BubbleWidgetBase::ui_widget() const { return *object().GetLink<engine::Widget>(); }
glm::vec2 BubbleWidgetBase::GetSize() { return ui_widget().size(); }

void WidgetsBubbleGUI::Init() {
    ui_table = object().GetComponentInChildren<engine::Table>(Among::All);
    simple_table = object().GetComponentInChildren<SimpleUITable>(Among::All);
    // Rows that came with the object are collected first, because Clear destroys only what is in
    // this list.
    bubble_widgets = AllBelow<BubbleWidgetBase>(object());
    Clear();
    BaseBubbleGUI::Init();
}

void WidgetsBubbleGUI::InitWidgetsContainer() {
    widget_prefabs->clear();
    for (BubbleWidgetBase* prefab : object().GetComponentsInChildren<BubbleWidgetBase>(Among::All)) {
        // A template that is switched off stays unknown, and its entries get no row. Of two for
        // the same class, emplace keeps the first.
        if (prefab->object().active_self()) widget_prefabs->emplace(prefab->GetWidgetType(), prefab);
    }
    object().SetActive(false);
}

// ---- Its rows ----

BubbleWidgetDataContainer& WidgetsBubbleGUI::data() {
    // With a world object this is its own container, so changes made there show at the next Redraw
    // without another Show.
    return _data.linked_wgo() ? _data.linked_wgo()->bubble() : _data;
}

void WidgetsBubbleGUI::Show(const BubbleWidgetDataContainer& container, bool force_redraw) {
    // Compared before _data is overwritten. Two containers without a world object count as equal
    // here, and their shapes then decide.
    if (force_redraw || container.linked_wgo() != _data.linked_wgo()) _drawn = false;
    _data = container;
    Redraw();
}

void WidgetsBubbleGUI::Redraw() {
    if (!initialized) Init();
    KeepsShape() ? Refresh() : Rebuild();
    // Places the bubble in the same call, not only in the next frame.
    Update();
}

WidgetsBubbleGUI::Shape WidgetsBubbleGUI::ShapeOf(const BubbleWidgetData& entry) {
    // Emptiness is part of the shape because an entry that gets filled needs a row that it did not
    // have.
    return {typeid(entry), entry.widget_id, entry.IsEmpty()};
}

bool WidgetsBubbleGUI::KeepsShape() {
    // Length and order count too: text then bar differs from bar then text, while a new wording of
    // the same text keeps the rows.
    return _drawn && data().alignment == _drawn_alignment &&
           std::ranges::equal(data().data_list, _drawn_shapes,
                              [](const auto& entry, const Shape& shape) { return ShapeOf(*entry) == shape; });
}

void WidgetsBubbleGUI::Refresh() {
    std::size_t next = 0;
    for (const Shared<BubbleWidgetData>& entry : data().data_list) {
        // next counts rows, not entries: if the second of three entries is empty, the third is
        // drawn in row 1. The plate keeps the size from the last Rebuild.
        if (PrefabFor(*entry)) bubble_widgets.at(next++)->BaseDraw(entry);
    }
    Reposition();
}

void WidgetsBubbleGUI::Rebuild() {
    Clear();
    // Sorting comes before the shapes are recorded, so that they match the order of the rows.
    SortWidgets();
    Ref<engine::SceneObject> stack =
        simple_table ? &simple_table->object() : ExtentionTools::ObjectOf(ui_table);
    if (!stack) {
        LogError(object().name(), " widget hasn't any table");
        stack = &object();
    }
    for (const Shared<BubbleWidgetData>& entry : data().data_list) {
        // Recorded even for an entry without a row, since KeepsShape compares all entries.
        _drawn_shapes.push_back(ShapeOf(*entry));
        const Ref<BubbleWidgetBase> prefab = PrefabFor(*entry);
        if (!prefab) continue;
        const Ref<BubbleWidgetBase> row = bubble_widgets.emplace_back(ExtentionTools::Copy(prefab, stack));
        // The fonts are set before the row is drawn and measured, so its size belongs to the final
        // font.
        KwL::EnsureChildLabelsHasCorrectFont(&row->object(), false);
        KwL::ApplyCustomFontSettings(&row->object());
        row->BaseDraw(entry);
    }
    _drawn = true;
    _drawn_alignment = data().alignment;
    AlignStack();
    UpdateSizeAndWidgetsPositions();
    // The shifts were just computed, and LateUpdate computes them once more.
    _recalc_on_late_update = true;
}

void WidgetsBubbleGUI::Clear() {
    // The list is empty before the first row is destroyed; a row that is gone already is skipped.
    for (const Ref<BubbleWidgetBase>& row : std::exchange(bubble_widgets, {})) {
        if (row) DestroyRow(row->object());
    }
    _drawn = false;
    _drawn_shapes.clear();
}

Ref<BubbleWidgetBase> WidgetsBubbleGUI::GetWidget(std::type_index entry_class) const {
    for (const Ref<BubbleWidgetBase>& row : bubble_widgets) {
        if (row->GetWidgetType() == entry_class) return row;
    }
    return nullptr;
}

// ---- Their places ----

void WidgetsBubbleGUI::AlignStack() { SetStackAlignment(ToSide(Stack::Top, data().alignment)); }

void WidgetsBubbleGUI::MakeBottomAligned() {
    SetStackAlignment(ToSide(Stack::Bottom, data().alignment));
    UpdateSizeAndWidgetsPositions();
}

void WidgetsBubbleGUI::SetStackAlignment(Stack alignment) {
    if (simple_table) simple_table->alignment = alignment;
    // NotSet names no pivot and must not reach the lookup below.
    if (!ui_table || alignment == Stack::NotSet) return;
    using enum engine::WidgetPivot;
    constexpr engine::WidgetPivot PIVOTS[3][3] = {
        {Center, Left, Right}, {Top, TopLeft, TopRight}, {Bottom, BottomLeft, BottomRight}};
    const int code = static_cast<int>(alignment);
    // Code 21 gives row 2 and column 1, which is BottomLeft; code 10 gives Top.
    ui_table->cell_pivot = PIVOTS[code / 10][code % 10];
}

void WidgetsBubbleGUI::UpdateSizeAndWidgetsPositions() {
    UpdateSize();
    Reposition();
    RecalcShifts();
}

void WidgetsBubbleGUI::UpdateSize() {
    // Starting from the least width, a bubble without rows ends up at 16 by 6.
    glm::vec2 stack(MIN_WIDTH, 0);
    for (const Ref<BubbleWidgetBase>& row : bubble_widgets) {
        if (!row->object().active_self()) continue;
        const glm::vec2 size = row->GetSize();
        stack = {std::max(stack.x, size.x), stack.y + size.y};
    }
    // The width is that of the widest row and the height is rounded up to an even number: rows of
    // 40 by 10 and 25.5 by 7 give 40 by 18.
    widget()->SetSize(
        {engine::ToInt(std::ceil(stack.x)), std::max(MIN_HEIGHT, 2 * engine::ToInt(std::ceil(stack.y / 2)))});
}

void WidgetsBubbleGUI::Reposition() {
    for (const Ref<BubbleWidgetBase>& row : bubble_widgets) {
        auto* label = row->object().GetComponent<engine::Label>();
        // Other alignments leave the label's pivot as it is.
        if (label && data().alignment == Alignment::Left) label->SetPivot(engine::WidgetPivot::Left);
    }
    if (simple_table) {
        simple_table->Reposition();
    } else if (ui_table) {
        ui_table->Reposition();
    }
}

// ---- What it follows ----

void WidgetsBubbleGUI::LinkColliderForGamepad(const Ref<engine::GuiCollider>& collider) {
    // A null collider is ignored, so a bubble without an earlier link goes on following the mouse.
    if (collider) linked_collider = collider;
}

void WidgetsBubbleGUI::LinkTransform(const Ref<engine::SceneObject>& target) {
    linked_tf = target;
    // Run at once, so that the bubble need not wait for the end of the frame to be placed.
    LateUpdate();
}

void WidgetsBubbleGUI::UpdateWidgets() {
    for (const Ref<BubbleWidgetBase>& row : bubble_widgets) row->UpdateWidget();
}

void WidgetsBubbleGUI::Update() {
    UpdateWidgets();
    // Otherwise Follow would pull it away from its world object to the mouse or a collider.
    if (!linked_tf) Follow();
}

void WidgetsBubbleGUI::Follow() {
    if (!linked_collider)
        return UpdateBubble({MainGame::me->gui_cam->ScreenToWorld(engine::Input::mouse()), 0}, false);
    // The optional tells a link that was never made from one whose collider is gone; in the second
    // case the bubble goes too.
    if (!*linked_collider) return DestroyBubble();
    const engine::Rect area = (*linked_collider)->bounds();
    // Passes the middle of the upper and of the lower edge: a collider from (10, 5) to (30, 15)
    // gives (20, 15) and (20, 5).
    UpdateBubble({area.center().x, area.max.y, 0}, false, {area.center().x, area.min.y, 0});
}

void WidgetsBubbleGUI::LateUpdate() {
    // The exchange clears the request, so this happens once after each Rebuild.
    if (std::exchange(_recalc_on_late_update, false)) RecalcShifts();
    BaseBubbleGUI::LateUpdate();
}
