/*
 * Plays through the input layer with keyboard and mouse, gamepad or fingers, and finds what to
 * press in the live GUI. The Find methods give scene objects, PointAt scrolls or moves the focus
 * to them, and Choose presses them; game frames are stepped in between so that the input is taken
 * in. Failures are added to the test and come back as false or null, which the next call accepts,
 * so calls can be nested. Fingers that are down are kept in a map, which only Touch may change if
 * it is to agree with the input.
 */
#include "support/test_player.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/gui/gui_root.h"
#include "engine/render/screen.h"
#include "foundation/text/kwl.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/input_sources.h"
#include "input/key_bindings.h"
#include "input/touch_input_gui.h"

using engine::GuiCollider;
using engine::Input;
using engine::Key;
using engine::SceneObject;
using Phase = engine::Touch::Phase;

namespace {

// Each key has a finger of its own, with the key's number.
constexpr int POINTING_FINGER = 100, STEERING_FINGER = 101;

// Gives false in each case, so that a caller can report and return in one statement.
template <class... Parts>
bool Fail(const Parts&... parts) {
    ADD_FAILURE() << engine::Join("The player ", parts...);
    return false;
}

int ActionOf(GameKey key) { return GamePadController::ActionOf(KeyBindings::GamepadButton(key)); }

// A mouse button bound to the key goes before its keyboard key.
Key KeyboardKeyOf(GameKey key) {
    for (const KeyBindings::MouseBinding& mouse : KeyBindings::mouse_bindings) {
        if (mouse.click == key) return mouse.button;
    }
    return KeyBindings::KeyboardKey(key);
}

TouchInputGUI* TouchPanel() { return GUIElements::me ? GUIElements::me->touch_gui.get() : nullptr; }

// Two pairs of keys share a button, so the second key of a pair is looked up under the first.
// Hidden buttons are passed over, and null means that there is nothing to touch at the moment.
const TouchButtonGUI* TouchButtonOf(GameKey key) {
    if (key == GameKey::GameGUI) key = GameKey::Inventory;
    if (key == GameKey::RotateRight) key = GameKey::RotateLeft;
    for (const TouchController::Binding& binding : TouchController::bindings()) {
        const TouchButtonGUI* button = TouchPanel() ? (TouchPanel()->*binding.button).get() : nullptr;
        if (binding.key == key && button && button->active()) return button;
    }
    return nullptr;
}

// What a search gives in the top window, or else in all of the GUI.
SceneObject* Search(const std::function<SceneObject*(SceneObject&)>& search) {
    // The top window goes first, so a thing of the same name elsewhere is found only when the
    // window has none.
    const Ref<BaseGUI> window = BaseGUI::active_gui();
    if (SceneObject* found = window ? search(window->object()) : nullptr) return found;
    return GUIElements::me ? search(GUIElements::me->object().root()) : nullptr;
}

// Searches depth first, without entering inactive children. Each part of the path may lie at any
// depth below the one before: "list/close" also finds a "close" that is several levels under
// "list". If the rest of a path is not found under a matching child, the whole path is tried
// further down.
SceneObject* FindActive(SceneObject& below, std::string_view path) {
    const std::size_t slash = path.find('/');
    for (SceneObject* child : below.live_children()) {
        if (!child->active()) continue;
        SceneObject* found = nullptr;
        if (child->name() == path.substr(0, slash)) {
            found = slash == path.npos ? child : FindActive(*child, path.substr(slash + 1));
        }
        if (found || (found = FindActive(*child, path))) return found;
    }
    return nullptr;
}

// The part of a thing that is for the pointer, or for the focus: in it, or else around it.
template <class T>
T* PartOf(const SceneObject& thing) {
    T* inside = thing.GetComponentInChildren<T>();
    return inside ? inside : thing.GetComponentInParent<T>();
}

// Turns GuiRoot::ToWorld around by means of two known points, which works as long as it is linear
// on each axis. If 0 maps to -2 and 1000 to 2, the world's 0 becomes (0 + 2) / 4 * 1000 = 500.
glm::vec2 OnScreen(glm::vec2 world) {
    const glm::vec2 corner = engine::GuiRoot::ToWorld({0, 0});
    constexpr float FAR = 1000;
    return (world - corner) / (engine::GuiRoot::ToWorld({FAR, FAR}) - corner) * FAR;
}

}  // namespace

std::ostream& operator<<(std::ostream& out, TestPlayer::Device device) {
    // Indexed by the value of the device, so the names have to stay in the order of the enum.
    constexpr const char* NAMES[] = {"KeyboardAndMouse", "Gamepad", "Fingers"};
    return out << NAMES[static_cast<int>(device)];
}

TestPlayer::TestPlayer(TestGame& game, Device device) : _game(game), _device(device) { Use(device); }

void TestPlayer::Use(Device device) {
    // Whatever was held with the old device is let go first, or it would stay down with nobody to
    // release it.
    for (int key = 0; key < engine::KEYS; ++key) Input::SetKey(static_cast<Key>(key), false);
    // Goes through a copy, because Touch erases each lifted finger from the map.
    for (const auto& [finger, place] : std::map(_fingers)) Touch(finger, Phase::Ended, place);
    Input::ConnectGamepad(device == Device::Gamepad);
    _device = device;
    // Ends with an input from the new device, which has to be set by then because both calls read
    // it. The cast gives both branches the type void.
    device == Device::Fingers ? ClickAt({1, 1}) : static_cast<void>(Press(GameKey::ShowWGOQualities));
}

// ---- Waiting ----

void TestPlayer::Wait(float seconds) { _game.Step(RoundToInt(seconds * 60)); }

bool TestPlayer::WaitUntil(std::string_view what, const std::function<bool()>& has_come,
                           float limit_seconds) {
    // The condition is asked before the count is checked, so it gets a last chance after the final
    // frame. A limit of 2 s allows 120 frames, and a limit of 0 asks once without stepping.
    for (int frames = RoundToInt(limit_seconds * 60); !has_come(); --frames) {
        if (frames == 0) return Fail("has waited ", limit_seconds, " s in vain for this: ", what);
        _game.Step();
    }
    return true;
}

// ---- Keys ----

bool TestPlayer::Press(GameKey key) {
    if (!Hold(key)) return false;
    // The buttons of the touch panel are heard a frame later.
    _game.Step(_device == Device::Fingers ? 2 : 1);
    Release(key);
    // Shows the game the key as released before anything else is pressed.
    _game.Step();
    return true;
}

// Only sets the input and steps no frame; the key stays down until Release. A finger gets the
// number of its key, by which Release finds it again. When the current device has nothing for the
// key, the test fails and nothing is pressed.
bool TestPlayer::Hold(GameKey key) {
    if (_device == Device::KeyboardAndMouse && KeyboardKeyOf(key) != Key::None) {
        Input::SetKey(KeyboardKeyOf(key), true);
    } else if (_device == Device::Gamepad && ActionOf(key) >= 0) {
        Input::SetGamepad(ActionOf(key), true);
    } else if (_device == Device::Fingers && key == GameKey::LeftClick) {
        Touch(static_cast<int>(key), Phase::Began, {1, 1});
    } else if (_device == Device::Fingers && TouchButtonOf(key)) {
        Touch(static_cast<int>(key), Phase::Began, PlaceOf(TouchButtonOf(key)->object()));
    } else {
        return Fail("has nothing to press for ", key);
    }
    return true;
}

void TestPlayer::Release(GameKey key) {
    const auto finger = _fingers.find(static_cast<int>(key));
    if (finger != _fingers.end()) Touch(finger->first, Phase::Ended, finger->second);
    if (_device == Device::KeyboardAndMouse) Input::SetKey(KeyboardKeyOf(key), false);
    if (_device == Device::Gamepad) Input::SetGamepad(ActionOf(key), false);
}

void TestPlayer::Steer(glm::vec2 direction) {
    const float length = glm::length(direction);
    // Only longer directions are shortened, so a gamepad or a finger can still push the stick part
    // of the way.
    if (length > 1) direction /= length;
    if (_device == Device::Fingers) return SteerByFinger(direction);
    if (_device == Device::Gamepad) {
        Input::SetGamepadAxis(engine::Gamepad::Horizontal, direction.x);
        return Input::SetGamepadAxis(engine::Gamepad::Vertical, direction.y);
    }
    // Keys know no halfway, so an axis counts when it has more than 0.383 of the length. For (0.9,
    // 0.3) the limit is about 0.36 and only Right goes down; (1, 1) becomes 0.71 on both axes and
    // presses two keys. A zero direction releases all four.
    const float counts = std::min(length, 1.0f) * 0.383f;  // half way to a diagonal
    Input::SetKey(KeyboardKeyOf(GameKey::Left), direction.x < -counts);
    Input::SetKey(KeyboardKeyOf(GameKey::Right), direction.x > counts);
    Input::SetKey(KeyboardKeyOf(GameKey::Down), direction.y < -counts);
    Input::SetKey(KeyboardKeyOf(GameKey::Up), direction.y > counts);
}

void TestPlayer::SteerByFinger(glm::vec2 direction) {
    const StickUI* stick = TouchPanel() ? TouchPanel()->stick().get() : nullptr;
    // No direction, or no visible stick, means lifting the steering finger if it is down.
    if (direction == glm::vec2(0) || !stick || !stick->active()) {
        if (_fingers.contains(STEERING_FINGER))
            Touch(STEERING_FINGER, Phase::Ended, _fingers[STEERING_FINGER]);
        return;
    }
    const SceneObject& base = *stick->object().parent();
    if (!_fingers.contains(STEERING_FINGER)) {
        // One that has just lifted is still on the screen for this frame.
        if (std::ranges::count(Input::touches(), STEERING_FINGER, &engine::Touch::number)) _game.Step();
        Touch(STEERING_FINGER, Phase::Began, OnScreen(base.position()));
        // The touch begins in the middle of the stick and gets a frame there, so that the move
        // below is seen as a separate step.
        _game.Step();
    }
    // Taken in the space of the base, so its scale is included: a direction of length 1 ends at
    // the stick's full radius.
    Touch(STEERING_FINGER, Phase::Moved, OnScreen(base.ToWorld({direction * stick->radius(), 0})));
}

void TestPlayer::Type(Key key) {
    for (const bool down : {true, false}) {
        Input::SetKey(key, down);
        _game.Step();
    }
}

// ---- Windows ----

Ref<SceneObject> TestPlayer::Find(std::string_view name) const {
    SceneObject* found = Search([&](SceneObject& below) { return FindActive(below, name); });
    if (!found) Fail("sees nothing that is called ", name);
    return found;
}

Ref<SceneObject> TestPlayer::FindText(std::string_view text_id) const {
    // Answers on offer are compared by their id, before any label is compared by its translated
    // text.
    if (const Ref<MultiAnswerGUI> column = MultiAnswerGUI::current()) {
        for (const Ref<MultiAnswerOptionGUI>& answer : column->answers()) {
            if (answer->answer_id() == text_id) return &answer->object();
        }
    }
    const std::string text = KwL::L(text_id);
    SceneObject* found = Search([&](SceneObject& below) -> SceneObject* {
        SceneObject* contains = nullptr;
        for (const engine::Label* label : below.GetComponentsInChildren<engine::Label>()) {
            // A label with exactly this text wins over an earlier one that merely contains it:
            // "Play" is preferred to "Play again". This holds within one search only, so a partial
            // match in the top window still beats an exact one elsewhere.
            if (label->text() == text) return &label->object();
            if (!contains && label->text().find(text) != text.npos) contains = &label->object();
        }
        return contains;
    });
    if (!found) Fail("can't read \"", text, "\" anywhere");
    return found;
}

Ref<SceneObject> TestPlayer::FindCell(std::string_view item_id, std::string_view below) const {
    const auto search = [&](SceneObject& place) -> SceneObject* {
        for (const BaseItemCellGUI* cell : place.GetComponentsInChildren<BaseItemCellGUI>()) {
            if (cell->item_id() == item_id) return &cell->object();
        }
        return nullptr;
    };
    const Ref<SceneObject> part = below.empty() ? nullptr : Find(below);
    // With a named part the search stays inside it, and a part that was not found gives null
    // instead of a search through everything.
    SceneObject* found = below.empty() ? Search(search) : part ? search(*part) : nullptr;
    if (!found) Fail("sees no cell with ", item_id);
    return found;
}

// Null is accepted without a new failure, so the result of a Find method can be passed straight
// in. Fingers have no way to hover, so for them only the scrolling is done.
bool TestPlayer::PointAt(const Ref<SceneObject>& thing) {
    if (!thing) return false;
    if (_device == Device::Gamepad) return MoveFocusTo(thing);
    if (!ScrollTo(thing)) return false;
    if (_device == Device::KeyboardAndMouse) Input::SetMouse(PlaceOf(*thing));
    _game.Step();
    return true;
}

bool TestPlayer::Choose(const Ref<SceneObject>& thing) {
    // An answer that is still fading in can't be given.
    const Ref<MultiAnswerOptionGUI> answer = thing ? thing->GetComponent<MultiAnswerOptionGUI>() : nullptr;
    // Things that are not answers count as seen at once.
    const auto is_seen = [&] { return !answer || answer->label->alpha() >= 0.5f; };
    if (!WaitUntil("the answer", is_seen)) return false;
    if (!PointAt(thing)) return false;
    if (_device == Device::Gamepad) return Press(GameKey::Select);
    // The place is worked out anew after PointAt, which may have scrolled the thing elsewhere.
    ClickAt(PlaceOf(*thing));
    return true;
}

bool TestPlayer::RightClick(const Ref<SceneObject>& thing) {
    if (!PointAt(thing)) return false;
    ClickAt(PlaceOf(*thing), Key::Mouse1);
    return true;
}

bool TestPlayer::ShiftClick(const Ref<SceneObject>& thing) {
    Input::SetKey(Key::LeftShift, true);
    const bool chosen = Choose(thing);
    // Reached after a failed choice too, so that Shift never stays down for later input.
    Input::SetKey(Key::LeftShift, false);
    return chosen;
}

bool TestPlayer::ChooseOption(int index) {
    const Ref<BaseGUI> window = BaseGUI::active_gui();
    if (!window || !window->object().GetComponentInChildren<DialogButtonsGUI>())
        return Fail("is not being asked anything");
    // A gamepad doesn't go through the buttons: 0 is Select and any other index is Back.
    if (_device == Device::Gamepad) return Press(index == 0 ? GameKey::Select : GameKey::Back);
    const auto buttons = window->object().GetComponentsInChildren<DialogButtonGUI>();
    return index < std::ssize(buttons) ? Choose(&buttons[index]->object()) : Fail("has no option ", index);
}

bool TestPlayer::CloseWindow() {
    if (_device == Device::Gamepad) return Press(GameKey::Back);
    SceneObject* button = Search([](SceneObject& below) {
        // In each place that is searched, "close" is preferred and "back_button" is the second
        // choice.
        SceneObject* close = FindActive(below, "close");
        return close ? close : FindActive(below, "back_button");
    });
    return button ? Choose(button) : Fail("sees no button that closes the window");
}

bool TestPlayer::ScrollTo(const Ref<SceneObject>& thing) {
    // The thing must not be null here; PointAt has checked it.
    const GuiCollider* collider = PartOf<GuiCollider>(*thing);
    if (!collider) return Fail("can't press ", thing->name());
    const engine::ScrollView* list = thing->GetComponentInParent<engine::ScrollView>();
    for (int tries = 0; list && tries < 100; ++tries) {
        const engine::Rect clip = list->panel().WorldClip();
        // The distance from the middle of the visible part, measured in its size: 0 is the middle
        // and 0.5 the edge. Under 0.48 on both axes the centre can be pressed. In a list 200 high,
        // a thing 150 below the middle gives -0.75, and the wheel turns by -1.
        const glm::vec2 way = (collider->bounds().center() - clip.center()) / clip.size();
        if (std::max(std::abs(way.x), std::abs(way.y)) < 0.48f) return true;
        const glm::vec2 middle = OnScreen(clip.center());
        if (_device == Device::Fingers || list->movement == engine::ScrollMovement::Both) {
            // The content follows the finger, so the drag goes away from the thing: what lies
            // above is fetched by pulling down.
            Drag(middle, OnScreen(clip.center() - glm::normalize(way) * clip.size() * 0.4f));
        } else {
            Input::SetMouse(middle);
            Input::TurnWheel((list->moves(1) ? way.y : -way.x) > 0 ? 1 : -1);
        }
        // The list needs time to come to rest, or the next measurement would be taken in motion.
        Wait(0.5f);
    }
    // Without a list there was nothing to scroll, which counts as success.
    return !list || Fail("can't scroll to ", thing->name());
}

bool TestPlayer::MoveFocusTo(const Ref<SceneObject>& thing) {
    if (!thing) return false;
    const Ref<GamepadNavigationItem> goal = PartOf<GamepadNavigationItem>(*thing);
    if (!goal || !goal->controller()) return Fail("can't reach ", thing->name(), " by keys");

    // The step that leads most towards it, of those that were tried least from here.
    const std::pair<GameKey, glm::vec2> STEPS[] = {
        {GameKey::Up, {0, 1}}, {GameKey::Down, {0, -1}}, {GameKey::Left, {-1, 0}}, {GameKey::Right, {1, 0}}};
    std::map<std::pair<int, GameKey>, float> tried;
    // The goal is checked at each step, because a press can make it vanish.
    for (int steps = 0; steps < 300 && goal; ++steps) {
        const Ref<GamepadNavigationItem> here = goal->controller()->focused_item();
        if (here == goal) return true;
        // -1 stands for having no focus yet. All directions then score alike, and the first of
        // those tried least is taken.
        const int index = here ? here->index() : -1;
        const glm::vec2 way = here ? glm::normalize(goal->pos() - here->pos()) : glm::vec2(0);
        const auto& best = *std::ranges::max_element(STEPS, {}, [&](const auto& step) {
            // Directions differ by at most 2 in their product, so the 3 for each earlier try
            // outweighs any of them. With the goal straight above, Up scores 1 and then -2, so
            // from the same item Left, Right and Down follow before Up is tried again. This leads
            // around dead ends.
            return glm::dot(way, step.second) - 3 * tried[{index, step.first}];
        });
        ++tried[{index, best.first}];
        Press(best.first);
    }
    return Fail("can't get the focus to ", thing ? thing->name() : "what is gone by now");
}

// ---- The screen ----

glm::vec2 TestPlayer::PlaceOf(const SceneObject& thing) {
    const GuiCollider* collider = PartOf<GuiCollider>(thing);
    return OnScreen(collider ? collider->bounds().center() : glm::vec2(thing.position()));
}

void TestPlayer::Touch(int finger, Phase phase, glm::vec2 place) {
    // The first finger to come down also acts as the mouse. It is chosen while the map is still
    // empty, so this has to stand before the map is changed; further fingers leave the mouse
    // alone.
    if (_fingers.empty()) _first_finger = finger;
    if (phase == Phase::Ended) {
        _fingers.erase(finger);
    } else {
        _fingers[finger] = place;
    }
    Input::SetTouch(finger, phase, place);
    if (finger != _first_finger) return;
    Input::SetMouse(place);
    Input::SetKey(Key::Mouse0, phase != Phase::Ended);
}

void TestPlayer::PressAt(glm::vec2 place, bool down, Key button) {
    if (_device == Device::Fingers && button == Key::Mouse0) {
        // Repeated presses without a release are one touch that moves, which is what Drag relies
        // on.
        const Phase still_down = _fingers.contains(POINTING_FINGER) ? Phase::Moved : Phase::Began;
        Touch(POINTING_FINGER, down ? still_down : Phase::Ended, place);
    } else {
        Input::SetMouse(place);
        Input::SetKey(button, down);
    }
    _game.Step();
}

void TestPlayer::ClickAt(glm::vec2 place, Key button) {
    PressAt(place, true, button);
    PressAt(place, false, button);
    // One more frame after the release, for what is heard a frame late.
    _game.Step();
}

void TestPlayer::Drag(glm::vec2 from, glm::vec2 to) {
    constexpr int STEPS = 6;
    // Seven presses at even distances, both ends included; the first one begins the touch and the
    // others move it.
    for (int i = 0; i <= STEPS; ++i) PressAt(from + (to - from) * (static_cast<float>(i) / STEPS), true);
    Wait(0.2f);  // so that it doesn't glide on
    PressAt(to, false);
}
