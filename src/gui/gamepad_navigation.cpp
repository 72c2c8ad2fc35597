/*
 * Moves a focus between the items of a window by direction and passes presses to the focused one.
 * Enable gathers the items below the controller, Navigate picks the next, and SetFocusedItem takes
 * the focus from the others before giving it. The focus itself is a flag in each item, while the
 * controller keeps the list and the last focused item of each group. A GamepadSelectableButton
 * hooks its frame and its press into the item beside it through callbacks.
 */
#include "gui/gamepad_navigation.h"

#include <glm/geometric.hpp>
#include <optional>

#include "foundation/lists.h"
#include "gui/base_gui.h"
#include "gui/tables.h"
#include "gui/widgets.h"

TYPE(GamepadNavigationSettings);
TYPE(GamepadNavigationController, engine::Component);
TYPE(GamepadNavigationItem, engine::Component);
TYPE(GamepadSelectableButton, engine::Component);
METHODS(GamepadSelectableButton, OnButtonSelect);

namespace {

using NavItem = GamepadNavigationItem;

// The axis that a direction runs along, and which way; what is no direction has the sign 0.
struct Way {
    // Also the index into a glm::vec2: 0 is x, 1 is y.
    int axis = 0;
    float sign = 0;
};

Way WayOf(Direction direction) {
    switch (direction) {
        case Direction::Right:
            return {0, 1};
        case Direction::Up:
            return {1, 1};
        case Direction::Left:
            return {0, -1};
        case Direction::Down:
            return {1, -1};
        default:
            return {};
    }
}

}  // namespace

// ---- The controller. Callbacks of items may read the items anew, so the list is walked as a copy. ----

Ref<GamepadNavigationController> GamepadNavigationController::current() {
    const Ref<BaseGUI> top = BaseGUI::active_gui();
    return top ? top->gamepad_controller() : nullptr;
}

Ref<NavItem> GamepadNavigationController::focused_item() const {
    for (const Ref<NavItem>& item : selectable_items) {
        if (item && item->is_focused()) return item;
    }
    return nullptr;
}

int GamepadNavigationController::focused_item_index() const {
    const Ref<NavItem> item = focused_item();
    return item ? item->index() : -1;
}

// None keeps the list as it is and only drops the focus. GetAll reads the items without focusing
// one, other methods also focus the first usable item, and GetAllAndSelect presses it as well.
void GamepadNavigationController::Enable(OpenMethod method) {
    _is_enabled = true;
    // Done while the old list is still there. Once the list is cleared, focused_item could not
    // find this one, and it would keep its frame.
    if (const Ref<NavItem> item = focused_item()) item->UnFocus();
    if (method != OpenMethod::None) ReinitItems(method != OpenMethod::GetAll);
    if (method == OpenMethod::GetAllAndSelect) SelectFocusedItem();
}

void GamepadNavigationController::Disable() {
    if (!std::exchange(_is_enabled, false)) return;
    for (const Ref<NavItem>& item : std::vector(selectable_items)) {
        if (item) item->UnFocus();
    }
    selectable_items.clear();
}

void GamepadNavigationController::ReinitItems(bool focus_on_first_active) {
    selectable_items.clear();
    for (NavItem* item : object().GetComponentsInChildren<NavItem>()) {
        if (item->object().destroying()) continue;
        // The size before the item is added is its index, so skipped items leave no gaps.
        item->Init(static_cast<int>(selectable_items.size()), *this, object().scale().x);
        selectable_items.emplace_back(item);
    }
    if (focus_on_first_active) FocusOnFirstActive();
}

void GamepadNavigationController::RemoveNullsAndSetIndexes(std::vector<Ref<NavItem>>& list) {
    // Goes first, since the loop below uses each entry without a null check.
    engine::RemoveGone(list);
    for (int i = 0; i < std::ssize(list); ++i) list[i]->set_index(i);
}

bool GamepadNavigationController::FocusOnFirstActive(int group) {
    for (int i = 0; i < std::ssize(selectable_items); ++i) {
        const Ref<NavItem> item = selectable_items[i];
        // A group below 0 stands for any group.
        if (!item) {
            LogError("Found a null item while selecting group = ", group);
        } else if (item->usable() && (group < 0 || item->group == group)) {
            SetFocusedItem(i);
            return true;
        }
    }
    LogWarning(object().name(), ": no selectable_items");
    return false;
}

void GamepadNavigationController::SetFocusedItem(int index, bool animate_auto_scroll) {
    const std::vector<Ref<NavItem>> items = selectable_items;
    if (items.empty()) return;
    // An index out of range falls back to the first item: with 5 items, -1 and 5 both give 0.
    const Ref<NavItem> target = items[index < 0 || index >= std::ssize(items) ? 0 : index];
    for (const Ref<NavItem>& item : items) {
        if (item && item != target) item->UnFocus();
    }
    // Asked only now, because the callbacks of the items that lost the focus may have changed the
    // target. If it is gone or inactive, nothing is focused.
    if (!target || !target->is_active()) return;
    target->Focus(animate_auto_scroll);
    RememberFocused(target);
}

void GamepadNavigationController::SetFocusedItem(const Ref<NavItem>& item, bool animate_auto_scroll) {
    // An item that is null or not in the list gives the end, thus an index equal to the size,
    // which the other overload turns into the first item.
    const auto place = item ? std::ranges::find(selectable_items, item) : selectable_items.end();
    SetFocusedItem(static_cast<int>(place - selectable_items.begin()), animate_auto_scroll);
}

void GamepadNavigationController::SelectFocusedItem() {
    if (const Ref<NavItem> item = focused_item()) item->Select();
}

void GamepadNavigationController::RememberFocused(const Ref<NavItem>& item) {
    if (item) _last_focused_items[item->group] = item;
}

bool GamepadNavigationController::HaveSavedFocusForGroup(int group) {
    const Ref<NavItem> item = _last_focused_items[group];
    if (item && item->usable()) return true;
    // Looking up an unknown group adds an empty entry; this takes it out again, along with items
    // that are no longer usable.
    _last_focused_items.erase(group);
    return false;
}

void GamepadNavigationController::RestoreFocus(int group) {
    if (HaveSavedFocusForGroup(group)) return SetFocusedItem(_last_focused_items[group]);
    LogWarning("no saved last focus for group ", group, ", trying to select any in this group");
    FocusOnFirstActive(group);
}

void GamepadNavigationController::RestoreSelection(int group) {
    RestoreFocus(group);
    SelectFocusedItem();
}

void GamepadNavigationController::Navigate(Direction direction) {
    if (direction == Direction::None) return;
    // FindNearest uses the entries without a null check, so those that are gone have to be dropped
    // first.
    RemoveNullsAndSetIndexes(selectable_items);
    const Ref<NavItem> from = focused_item();
    if (!from) return SetFocusedItem(0);

    const Ref<NavItem> neighbour = from->GetCustomDirectionItem(direction);
    // A neighbour set by hand goes before the search, but only if it is in the list; otherwise
    // SetFocusedItem would jump to the first item.
    if (neighbour && Contains(selectable_items, neighbour)) {
        return SetFocusedItem(neighbour);
    }
    const Ref<NavItem> nearest = FindNearest(*from, direction);
    if (!nearest) return;
    // On entering another group, the focus goes back to where it last was there, and not to the
    // nearest item.
    if (restore_last_in_group && nearest->group != from->group && HaveSavedFocusForGroup(nearest->group)) {
        return RestoreFocus(nearest->group);
    }
    SetFocusedItem(nearest);
}

Ref<NavItem> GamepadNavigationController::FindNearest(const NavItem& from, Direction direction) const {
    const GamepadNavigationSettings& settings =
        WayOf(direction).axis ? vertical_settings : horizontal_settings;
    const glm::vec2 origin = from.pos();
    // What is in line comes before what is beside it, and that before other groups, however near they are.
    enum Rank { InLine, OffLine, OtherGroup };
    // Pairs compare by rank first and by distance only within the same rank: an item in line at
    // 300 beats one off line at 20.
    std::optional<std::pair<Rank, float>> best;
    Ref<NavItem> nearest;
    for (const Ref<NavItem>& item : selectable_items) {
        const bool same_group = item->group == from.group;
        if (item->is_focused() || !item->usable() || (settings.stay_in_group && !same_group) ||
            (settings.stay_in_sub_group && item->sub_group != from.sub_group) ||
            !item->CorrectDirection(origin, direction)) {
            continue;
        }
        Rank rank = item->CorrectGrid(origin, direction) ? InLine : OffLine;
        // Overrides the grid test, so with this setting an item of another group comes last even
        // when it is in line.
        if (settings.try_stay_in_sub_group && !same_group) rank = OtherGroup;
        const std::pair score(rank, item->CalcDistToCurrentPos(origin, direction));
        // On equal scores the item that comes earlier in the list stays.
        if (best && !(score < *best)) continue;
        best = score;
        nearest = item;
    }
    return nearest;
}

// ---- An item ----

void GamepadNavigationItem::Init(int index, GamepadNavigationController& controller, float gui_scale) {
    _index = index;
    _controller = &controller;
    _auto_scroll = &object().GetOrAddComponent<PanelAutoScroll>();
    _auto_scroll->Init();
    const auto* widget = object().GetComponent<engine::Widget>();
    // Scaled because it is compared with positions from object().position(). A widget of 80 by 40
    // at scale 0.5 gives 20 and 10; without a widget, a size of 10 by 10 is taken.
    _half_size = (widget ? glm::vec2(widget->size()) : glm::vec2(10)) * gui_scale * 0.5f;
}

void GamepadNavigationItem::SetCallbacks(Callback<> on_focus, Callback<> on_unfocus, Callback<> on_select) {
    _on_focus = std::move(on_focus);
    _on_unfocus = std::move(on_unfocus);
    _on_pressed = std::move(on_select);
}

bool GamepadNavigationItem::object_destroying() const { return object().destroying(); }
glm::vec2 GamepadNavigationItem::pos() const { return object().position(); }

void GamepadNavigationItem::Focus(bool animate_auto_scroll) {
    if (_is_focused) return;
    // The flag is set before the callback, so one that asks the controller for the focused item
    // already gets this one.
    SetFocus(true);
    if (_auto_scroll) _auto_scroll->Perform(animate_auto_scroll);
    CallCopy(_on_focus);
}

void GamepadNavigationItem::UnFocus() {
    if (!_is_focused) return;
    SetFocus(false);
    CallCopy(_on_unfocus);
}

void GamepadNavigationItem::SetFocus(bool focused) {
    _is_focused = focused;
    ExtentionTools::SetActive(focus_frame, focused);
}

void GamepadNavigationItem::Select() { CallCopy(_on_pressed); }

Ref<NavItem>* GamepadNavigationItem::Neighbour(Direction direction) {
    const Way way = WayOf(direction);
    // The first index is the axis, the second is 1 for the positive way: Up is {1, 1} and gives
    // up_item. The entries point at the fields themselves, so the same table serves reading and
    // writing.
    Ref<NavItem>* const sides[2][2] = {{&left_item, &right_item}, {&down_item, &up_item}};
    return way.sign ? sides[way.axis][way.sign > 0] : nullptr;
}

Ref<NavItem> GamepadNavigationItem::GetCustomDirectionItem(Direction direction) {
    const Ref<NavItem>* item = Neighbour(direction);
    // An unusable neighbour counts as none, and Navigate then searches for the nearest.
    return item && *item && (*item)->usable() ? *item : nullptr;
}

void GamepadNavigationItem::SetCustomDirectionItem(const Ref<NavItem>& item, Direction direction) {
    if (Ref<NavItem>* place = Neighbour(direction)) *place = item;
}

bool GamepadNavigationItem::CorrectDirection(glm::vec2 from, Direction direction) const {
    const auto [axis, sign] = WayOf(direction);
    const glm::vec2 way = pos() - from;
    // The center has to lie further along the way than half of this item's own size. With a half
    // width of 20, going right from x 100, an item at 115 is refused and one at 130 is taken. A
    // sign of 0 gives 0, which is not enough.
    return glm::length(way) >= 0.00001f && way[axis] * sign > _half_size[axis];
}

bool GamepadNavigationItem::CorrectGrid(glm::vec2 from, Direction direction) const {
    const auto [axis, sign] = WayOf(direction);
    const glm::vec2 way = glm::abs(pos() - from);
    // In line means further along the way than across it, and across by no more than half the
    // size. With halves of 20 and 10, going right, an offset of 60 and 8 passes, 60 and 15 does
    // not.
    return sign && way[axis] > way[1 - axis] && way[1 - axis] <= _half_size[1 - axis];
}

float GamepadNavigationItem::CalcDistToCurrentPos(glm::vec2 from, Direction direction) const {
    const auto [axis, sign] = WayOf(direction);
    glm::vec2 edge = pos();
    // Measures to the middle of the side that faces the start, so large items are not put at a
    // disadvantage. Going right from x 100 to an item at 130 with a half width of 20, the edge is
    // at 110 and the distance 10.
    edge[axis] -= sign * _half_size[axis];
    return glm::distance(edge, from);
}

// ---- A button ----

void GamepadSelectableButton::Init() {
    ui_button = object().GetComponentInChildren<engine::Button>(engine::Among::All);
    // Init may run many times, since SetCallbacks calls it each time. The color is read only at
    // the first, so that one set later is not taken for the normal one.
    if (!std::exchange(_inited, true)) _normal_color = ui_button->color(engine::ButtonState::Normal);
    // The item has to sit on this same object, as it is used without a check.
    navigation_item = object().GetComponent<NavItem>();
    navigation_item->SetCallbacks({this, &GamepadSelectableButton::OnOver},
                                  {this, &GamepadSelectableButton::OnOut},
                                  {this, &GamepadSelectableButton::OnButtonSelect});
    OnOut();
}

void GamepadSelectableButton::SetCallbacks(Callback<> on_press, Callback<> on_over) {
    Init();
    _on_press = std::move(on_press);
    _on_over = std::move(on_over);
}

void GamepadSelectableButton::SetEnabled(bool enabled) {
    if (!_inited) Init();
    if (enabled) ui_button->SetColor(engine::ButtonState::Normal, _normal_color);
    ui_button->SetUsable(enabled);
}

void GamepadSelectableButton::OnButtonSelect() {
    // Asked at the press, so SetEnabled(false) stops the callback without touching the navigation
    // item.
    if (ui_button && ui_button->usable()) CallCopy(_on_press);
}

void GamepadSelectableButton::OnOver() {
    ExtentionTools::Activate(gamepad_frame);
    CallCopy(_on_over);
}

void GamepadSelectableButton::OnOut() { ExtentionTools::Deactivate(gamepad_frame); }
