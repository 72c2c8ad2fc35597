/*
 * Turns mouse buttons and fingers into presses, drags, clicks and hovering for the objects of the
 * interface. Dispatch compares what is down now with the list of held touches: known ones go to
 * Move, missing ones to Release, new ones to Press, and after that the mouse hovers and the wheel
 * scrolls. Tell carries the events to the PointerTarget components of an object. Handlers can
 * destroy or change objects at any step, which is why targets are kept as Ref and looked at again
 * before use.
 */
#include "engine/gui/pointer.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/core/guard.h"
#include "engine/core/per_run.h"
#include "engine/gui/gui.h"
#include "engine/gui/gui_collider.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/panel.h"
#include "engine/gui/scroll_view.h"
#include "engine/input/input.h"

namespace engine {
namespace {

// A press turns into the dragging of a list once it has gone this far, in pixels of the screen.
constexpr float MOUSE_PLAY = 6;
constexpr float FINGER_PLAY = 16;

// One press from down to up. touch holds the last known point and the pressed object; the latter
// is emptied when the press turns into dragging a list. view is empty if there is no list to
// scroll or the target takes drags itself.
struct Held {
    Pointer::Touch touch;
    glm::vec2 start{0};
    Ref<ScrollView> view;
    bool dragging = false;
};

struct PointerState {
    Pointer::Touch current;
    bool delivering = false;
    Event<SceneObject*> clicked;
    Ref<SceneObject> selected;
    Ref<SceneObject> hovered;
    Ref<SceneObject> window;
    std::vector<Held> held;
    glm::vec2 mouse{0};
    // What the mouse is on follows it only while it was the last to hover.
    bool mouse_hovers = false;
    // Gui::version() at the last look, compared in FollowMouse; LookAgain puts -1 here so that the
    // next comparison finds a change.
    std::int64_t version = -1;
};
PerRun<PointerState> pointers;

template <class... Args>
void Tell(const Ref<SceneObject>& object, void (PointerTarget::*event)(Args...), Args... args) {
    if (!object) return;
    // A handler may remove components.
    const std::vector<Ref<Component>> components(object->components().begin(), object->components().end());
    for (const Ref<Component>& component : components) {
        auto* target = component && component->active() ? component->As<PointerTarget>() : nullptr;
        if (target) Guarded(object->name(), [&] { (target->*event)(args...); });
    }
}

bool TakesDrags(const SceneObject* object) {
    return object && std::ranges::any_of(object->components(), [](const Component* component) {
               const auto* target = component->active() ? component->As<PointerTarget>() : nullptr;
               return target && target->TakesDrags();
           });
}

bool Reacts(const SceneObject& object) {
    return std::ranges::any_of(object.components(), [](const Component* component) {
        return component->active() && component->As<PointerTarget>();
    });
}

// Among all panels, back to front.
auto PanelOf(const SceneObject& object) {
    return std::ranges::find(Gui::panels(), object.GetComponentInParent<Panel>());
}

bool Blocked(const SceneObject& object) {
    const SceneObject* window = pointers->window.get();
    if (!window || !window->active() || object.IsBelow(*window)) return false;
    // Within the window's own panel, what is not part of the window counts as behind it too. Only
    // panels further to the front stay within reach.
    return PanelOf(object) <= PanelOf(*window);
}

SceneObject* FrontAt(glm::vec2 world) {
    for (const GuiCollider* collider : GuiCollider::AllAt(world)) {
        if (!Blocked(collider->object())) return &collider->object();
    }
    return nullptr;
}

// The nearest of what feels the fingertip, and lies on what is under its middle or in place of it. Lists are
// dragged: their bars are too thin, and only in the way.
SceneObject* FrontUnderFinger(glm::vec2 world) {
    SceneObject* front = FrontAt(world);
    // With the bar out of the way, neither its panel nor the bar itself limits the search below.
    if (front && ScrollView::IsBar(*front)) front = nullptr;
    std::vector<std::pair<float, SceneObject*>> felt;
    for (const GuiCollider* collider : GuiCollider::AllAt(world, Pointer::FINGERTIP)) {
        SceneObject& object = collider->object();
        if (!Reacts(object) || Blocked(object) || ScrollView::IsBar(object) ||
            (front && PanelOf(object) < PanelOf(*front))) {
            continue;
        }
        const Rect bounds = collider->bounds();
        // The distance is 0 if the fingertip's middle is within the bounds, otherwise the way to
        // their nearest point.
        felt.emplace_back(glm::distance(world, glm::clamp(world, bounds.min, bounds.max)), &object);
    }
    // Of a row and the button in it, the button is meant.
    SceneObject* found = front;
    const SceneObject* row = front && Reacts(*front) ? front : nullptr;
    // Each round looks only below what the last one found, so it ends at the latest at the bottom
    // of the tree. For a row at distance 0 with a button 5 away in it, the row is found first,
    // then the button although it is further off, and the next round finds nothing and returns the
    // button.
    while (true) {
        float least = FLT_MAX;
        for (const auto& [distance, object] : felt) {
            if (distance >= least || (row && (object == row || !object->IsBelow(*row)))) continue;
            least = distance;
            found = object;
        }
        if (found == row || least == FLT_MAX) return found;
        row = found;
    }
}

// The list that a pointer scrolls here.
ScrollView* ViewAt(glm::vec2 world, const SceneObject* front) {
    ScrollView* view = ScrollView::At(front, world);
    return view && !Blocked(view->object()) ? view : nullptr;
}

void Press(const Pointer::Touch& pressed) {
    Held held{.touch = pressed, .start = pressed.position};
    const Ref<SceneObject> front = Pointer::FindTarget(pressed);
    held.touch.pressed = front;
    // An object that takes drags itself, such as one that is pulled, keeps the list beneath it
    // from moving.
    if (!TakesDrags(front.get())) held.view = ViewAt(pressed.world, front.get());
    if (held.view) held.view->Hold();
    pointers->held.push_back(held);
    pointers->current = held.touch;
    Pointer::Select(front.get());
    // Fingers hover only while they are down; Release ends it. The mouse hovers through
    // FollowMouse instead.
    if (pressed.id >= 0) Pointer::Hover(front.get());
    Tell(front, &PointerTarget::OnPress, true);
}

void Move(Held& held, const Pointer::Touch& now) {
    const glm::vec2 way = now.world - held.touch.world;
    if (way == glm::vec2(0)) return;
    held.touch.position = now.position;
    held.touch.world = now.world;
    pointers->current = held.touch;
    const float play = now.id < 0 ? MOUSE_PLAY : FINGER_PLAY;
    // Measured from where the press began, not from the last step, so slow movement counts as
    // well. A mouse at 6 pixels still clicks, at 7 it drags.
    if (held.view && !held.dragging && glm::distance(now.position, held.start) > play) {
        held.dragging = true;
        // The object learns that it is no longer pressed, but gets no click. With pressed emptied,
        // OnDrag below and OnPress in Release reach nobody, and the movement belongs to the list.
        Tell(std::exchange(held.touch.pressed, nullptr), &PointerTarget::OnPress, false);
    }
    if (held.dragging && held.view) held.view->Drag(way);
    Tell(held.touch.pressed, &PointerTarget::OnDrag);
}

void Release(const Held& held) {
    const Ref<SceneObject> pressed = held.touch.pressed;
    pointers->current = held.touch;
    if (held.view) held.view->LetGo();
    Tell(pressed, &PointerTarget::OnPress, false);
    // OnClick needs the same object under the pointer as at the press. The clicked event fires in
    // any case without dragging, with what is there now, even if that is nothing.
    if (!held.dragging) {
        const Ref<SceneObject> front = Pointer::FindTarget(held.touch);
        if (front == pressed) Tell(pressed, &PointerTarget::OnClick);
        pointers->clicked.Fire(front.get());
    }
    if (held.touch.id >= 0) Pointer::Hover(nullptr);
    // While something was held, FollowMouse took over new versions without hovering, so the mouse
    // has to look again even if it rests.
    Pointer::LookAgain();
}

// All buttons and fingers that are down.
std::vector<Pointer::Touch> TouchesNow() {
    std::vector<Pointer::Touch> touches;
    for (const Touch& finger : Input::touches()) {
        if (finger.phase == Touch::Phase::Ended || finger.phase == Touch::Phase::Cancelled) continue;
        // Without the top bit the number cannot be negative, and the sign of an id is what tells
        // fingers from mouse buttons here.
        touches.push_back({static_cast<std::int32_t>(finger.number & 0x7fffffff), finger.position});
    }
    // The first finger moves the mouse too.
    if (!Input::touches().empty()) return touches;
    constexpr std::pair<Key, std::int32_t> BUTTONS[] = {
        {Key::Mouse0, Pointer::LEFT}, {Key::Mouse1, Pointer::RIGHT}, {Key::Mouse2, Pointer::MIDDLE}};
    for (const auto& [key, id] : BUTTONS) {
        if (Input::IsDown(key)) touches.push_back({id, Input::mouse()});
    }
    return touches;
}

void FollowMouse() {
    // Stored before the test for fingers: they move the mouse too, and this must not pass for a
    // movement of the mouse later.
    const bool moved = std::exchange(pointers->mouse, Input::mouse()) != Input::mouse();
    if (!Input::touches().empty()) return;
    pointers->mouse_hovers |= moved;
    const bool changed = std::exchange(pointers->version, Gui::version()) != Gui::version();
    if (!pointers->mouse_hovers || !(moved || changed) || !pointers->held.empty()) return;
    Pointer::Hover(FrontAt(GuiRoot::ToWorld(Input::mouse())));
    // Hover has just cleared this, as it does for callers other than the mouse.
    pointers->mouse_hovers = true;
}

void TurnWheel() {
    if (Input::wheel() == 0) return;
    const glm::vec2 world = GuiRoot::ToWorld(Input::mouse());
    if (ScrollView* view = ViewAt(world, FrontAt(world))) view->Scroll(Input::wheel());
}

}  // namespace

const Pointer::Touch& Pointer::current() { return pointers->current; }
bool Pointer::delivering() { return pointers->delivering; }
SceneObject* Pointer::FindTarget(const Touch& touch) {
    return touch.id >= 0 ? FrontUnderFinger(touch.world) : FrontAt(touch.world);
}
Event<SceneObject*>& Pointer::clicked() { return pointers->clicked; }
SceneObject* Pointer::selected() { return pointers->selected.get(); }
void Pointer::Select(SceneObject* object) { pointers->selected = object; }
SceneObject* Pointer::hovered() { return pointers->hovered.get(); }
void Pointer::LookAgain() { pointers->version = -1; }

void Pointer::BlockBehind(const Ref<SceneObject>& window) {
    // The new window may cover what the mouse rests on, or free what was blocked, without any
    // movement.
    pointers->window = window;
    LookAgain();
}

bool Pointer::IsBlocked(const SceneObject& object) { return Blocked(object); }

void Pointer::Hover(SceneObject* object) {
    pointers->mouse_hovers = false;
    const Ref<SceneObject> next = object;
    const Ref<SceneObject> last = std::exchange(pointers->hovered, next);
    if (last == next) return;
    Tell(last, &PointerTarget::OnHover, false);
    // The handler that was told of the end may have hovered something else; next is then no longer
    // current and must not hear of it.
    if (pointers->hovered == next) Tell(next, &PointerTarget::OnHover, true);
}

void Pointer::Dispatch() {
    // Without a camera there are no points in the world, so held touches wait unchanged.
    if (!GuiRoot::IsSeen()) return;
    std::vector<Touch> now = TouchesNow();
    for (Touch& touch : now) touch.world = GuiRoot::ToWorld(touch.position);

    pointers->delivering = true;
    // Handlers may change anything, but only this function changes the list.
    for (std::size_t i = 0; i < pointers->held.size();) {
        const auto same = std::ranges::find(now, pointers->held[i].touch.id, &Touch::id);
        if (same != now.end()) {
            Move(pointers->held[i++], *same);
            // What remains in now after the loop was not held before and is a new press.
            now.erase(same);
            continue;
        }
        // A copy, taken off the list before any handler of the release runs.
        const Held released = pointers->held[i];
        pointers->held.erase(pointers->held.begin() + static_cast<std::ptrdiff_t>(i));
        Release(released);
    }
    for (const Touch& touch : now) Press(touch);
    pointers->delivering = false;
    FollowMouse();
    TurnWheel();
}

}  // namespace engine
