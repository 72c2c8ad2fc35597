/*
 * Checks what a component sees of keys, mouse, touches and gamepad from frame to frame. The Hand
 * writes one group of signs per update, and a test compares the whole record with an expected
 * text. InputTest sets the state of Input directly, while DevicesTest opens a window and sends SDL
 * events or a virtual gamepad through it, so that the translation of the system's events is
 * covered as well.
 */
#include <SDL2/SDL.h>
#include <gmock/gmock.h>

#include "engine/app/window.h"
#include "engine/input/input.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// What a component sees of the devices while it is updated, frame by frame.
class Hand : public Component {
public:
    std::string seen;
    void Update() override {
        // P is the frame in which something goes down, h a later one in which it is held, and a
        // dot means it is up.
        const auto note = [&](bool down, bool went_down) { seen += went_down ? 'P' : down ? 'h' : '.'; };
        note(Input::IsDown(Key::E), Input::WentDown(Key::E));
        note(Input::IsDown(Key::Mouse0), Input::WentDown(Key::Mouse0));
        // The sign for the gamepad exists only while one is connected, so the length of a group
        // tells that too.
        if (const Gamepad* gamepad = Input::gamepad()) {
            note(gamepad->IsDown(Gamepad::A), gamepad->WentDown(Gamepad::A));
        }
        // The letter is picked by the number of the phase, so the string must keep the order of
        // the enum. S is a finger that rests.
        for (const Touch& touch : Input::touches()) seen += "BMSEC"[static_cast<int>(touch.phase)];
        seen += ' ';
    }
    FIELDS(Hand, seen)
};
TYPE(Hand, Component);

class InputTest : public testing::Test {
protected:
    // The first frame starts the hand. What it recorded there is dropped, so the text begins with
    // the test's own frames.
    InputTest() : hand(SceneObject::Create("hand").AddComponent<Hand>()) {
        game.Step();
        hand.seen.clear();
    }
    // Declared before the hand, because members are built in this order and the hand needs a
    // running game.
    TestGame game;
    Hand& hand;
};

TEST_F(InputTest, AKeyGoesDownInOneFrameAndIsHeldAfterwards) {
    Input::SetKey(Key::E, true);
    game.Step();
    Input::SetKey(Key::E, true);  // the system repeats it
    game.Step(2);
    Input::SetKey(Key::E, false);
    game.Step();
    // The repeated key makes no second P: one frame of pressing, two of holding, one of release.
    EXPECT_EQ(hand.seen, "P. h. h. .. ");
}

TEST_F(InputTest, ATapWithinAFrameIsStillAPressAndARelease) {
    Input::SetKey(Key::Mouse0, true);
    Input::SetKey(Key::Mouse0, false);
    Input::SetTouch(7, Touch::Phase::Began, {10, 10});
    Input::SetTouch(7, Touch::Phase::Ended, {10, 10});
    // Both changes arrive before the first frame, yet they are spread over two: the press and B
    // come first, the release and E in the next, and in the third the finger is gone.
    game.Step(3);
    EXPECT_EQ(hand.seen, ".PB ..E .. ");
}

TEST_F(InputTest, AFingerKeepsItsNumberWhileItMoves) {
    Input::SetTouch(3, Touch::Phase::Began, {1, 1});
    game.Step();
    Input::SetTouch(3, Touch::Phase::Moved, {5, 6});
    Input::SetTouch(4, Touch::Phase::Moved, {9, 9});  // never came down
    // The move shows in the first of the two frames and the finger rests in the second. The finger
    // that never came down leaves no letter at all.
    game.Step(2);
    EXPECT_EQ(Input::touches().at(0).position, glm::vec2(5, 6));
    Input::SetTouch(3, Touch::Phase::Cancelled, {5, 6});
    game.Step(2);
    EXPECT_EQ(hand.seen, "..B ..M ..S ..C .. ");
}

TEST_F(InputTest, AGamepadMayComeAndGo) {
    Input::ConnectGamepad(true);
    Input::SetGamepad(Gamepad::A, true);
    // A button number out of range must be ignored. The axis in the next line is cut to 1, and can
    // be read without waiting for a frame.
    Input::SetGamepad(99, true);
    Input::SetGamepadAxis(Gamepad::Vertical, 3);
    EXPECT_EQ(Input::gamepad()->Axis(Gamepad::Vertical), 1);
    game.Step(2);
    Input::ConnectGamepad(false);
    game.Step();
    EXPECT_EQ(hand.seen, "..P ..h .. ");
}

// What the system says, on its way through the window.
class DevicesTest : public InputTest {
protected:
    DevicesTest() { EXPECT_EQ(Window::Open("test", {200, 100}, true), ""); }
    ~DevicesTest() override { Window::Close(); }

    // Starts from a zeroed event and sets its type before the change fills in the rest. SDL copies
    // the event into its queue, so the local one may go.
    static void Push(Uint32 type, auto change) {
        SDL_Event event{};
        event.type = type;
        change(event);
        SDL_PushEvent(&event);
    }
};

TEST_F(DevicesTest, EventsOfTheSystemArrive) {
    const Uint32 window = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
    Push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.scancode = SDL_SCANCODE_E; });
    Push(SDL_MOUSEBUTTONDOWN, [&](SDL_Event& event) {
        event.button = {.windowID = window, .button = SDL_BUTTON_LEFT, .x = 50, .y = 25};
        // The type shares its memory with the button data, and the assignment above sets it to 0,
        // so it has to be written again.
        event.type = SDL_MOUSEBUTTONDOWN;
    });
    Push(SDL_FINGERDOWN, [](SDL_Event& event) {
        event.tfinger.fingerId = 5;
        event.tfinger.x = 0.5f;
        event.tfinger.y = 0.25f;
    });
    game.Step();
    // SDL counts y from the top and Input from the bottom: in a window 100 high, 25 becomes 75.
    // The finger comes in fractions of the window, so 0.5 and 0.25 become 100 and 75.
    EXPECT_EQ(Input::mouse(), glm::vec2(50, 75));
    EXPECT_EQ(Input::touches().at(0).position, glm::vec2(100, 75));
    game.Step();
    // Losing the focus lets go of the mouse button and cancels the finger, while the key still
    // reads as held.
    Push(SDL_WINDOWEVENT, [](SDL_Event& event) { event.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    game.Step(2);
    EXPECT_EQ(hand.seen, "PPB hhS h.C h. ") << "a call takes the screen from under the finger";
}

TEST_F(DevicesTest, AGamepadIsFoundAndRead) {
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");  // a hidden window never has the focus
    const int place = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                                SDL_CONTROLLER_BUTTON_MAX, 0);
    ASSERT_GE(place, 0) << SDL_GetError();
    // The device has to be noticed and opened by the engine first, since SDL finds a joystick by
    // its instance id only once it is open.
    game.Step(2);
    ASSERT_TRUE(Input::gamepad());
    SDL_Joystick* stick = SDL_JoystickFromInstanceID(SDL_JoystickGetDeviceInstanceID(place));
    SDL_JoystickSetVirtualButton(stick, SDL_CONTROLLER_BUTTON_A, 1);
    // For SDL the least value of this axis is up, while Input reports up as 1, so the sign is
    // turned on the way.
    SDL_JoystickSetVirtualAxis(stick, SDL_CONTROLLER_AXIS_LEFTY, SDL_JOYSTICK_AXIS_MIN);
    // The trigger is an axis for SDL but is read as a button here; the left one stays at rest and
    // must not count as down.
    SDL_JoystickSetVirtualAxis(stick, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, SDL_JOYSTICK_AXIS_MAX);
    hand.seen.clear();
    game.Step(2);
    EXPECT_EQ(hand.seen, "..P ..h ");
    EXPECT_EQ(Input::gamepad()->Axis(Gamepad::Vertical), 1) << "up";
    EXPECT_TRUE(Input::gamepad()->IsDown(Gamepad::RT));
    EXPECT_FALSE(Input::gamepad()->IsDown(Gamepad::LT));
    Input::gamepad()->Vibrate(1, 1);
    SDL_JoystickDetachVirtual(place);
    game.Step(2);
    EXPECT_FALSE(Input::gamepad());
}

TEST(Keys, AreKnownByTheirNames) {
    for (const auto& [key, name] : {std::pair(Key::Space, "Space"),
                                    {Key::Alpha1, "Alpha1"},
                                    {Key::LeftShift, "LeftShift"},
                                    {Key::Mouse1, "Mouse1"}}) {
        EXPECT_EQ(EnumName(key), name);
    }
    // Holds the described names and the number of keys together, so a key missing from the
    // description is noticed.
    EXPECT_EQ(DescribeEnum(Key()).values.size(), KEYS);
}

}  // namespace
