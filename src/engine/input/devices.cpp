/*
 * Translates SDL events and polled gamepad state into calls on Input, which keeps the result.
 * Handle takes one event at a time and converts its key, button or place before passing it on.
 * Gamepad buttons and axes are polled instead: ReadGamepad reads the one open controller, which
 * TakeGamepad picks anew whenever a controller comes or goes. ReadLayout asks SDL what each key
 * writes and runs again when the keymap changes. The functions of Gamepad and Input at the end go
 * the other way, from the game to the device.
 */
#include "engine/input/devices.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/input/input.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

// Null while no gamepad is open. TakeGamepad alone opens and closes it, and whoever uses it checks
// for null first.
SDL_GameController* controller = nullptr;

// Looks the key up in a table that is built on the first call. Scancodes that no row or pair names
// stay Key::None, which is 0, and Input ignores that key. The index is not checked, so the code
// has to be below SDL_NUM_SCANCODES.
Key KeyOf(SDL_Scancode code) {
    static const auto keys = [] {
        std::array<Key, SDL_NUM_SCANCODES> table{};
        // Maps a run of scancodes to a run of keys, which works only while both enums count on in
        // the same order. From A, i = 2 puts Key::C at SDL_SCANCODE_C. Moving a letter within Key
        // would shift the bindings without an error.
        const auto row = [&](int first, int count, Key key) {
            for (int i = 0; i < count; ++i) table[first + i] = static_cast<Key>(static_cast<int>(key) + i);
        };
        row(SDL_SCANCODE_A, 26, Key::A);
        // SDL puts 0 after 9, but Key has Alpha0 before Alpha1, so the row covers 1 to 9 and 0 has
        // its own pair below. The keypad is split for the same reason.
        row(SDL_SCANCODE_1, 9, Key::Alpha1);
        row(SDL_SCANCODE_KP_1, 9, Key::Keypad1);
        row(SDL_SCANCODE_F1, 12, Key::F1);
        constexpr std::pair<SDL_Scancode, Key> OTHERS[] = {
            {SDL_SCANCODE_0, Key::Alpha0},
            {SDL_SCANCODE_RETURN, Key::Return},
            {SDL_SCANCODE_ESCAPE, Key::Escape},
            {SDL_SCANCODE_BACKSPACE, Key::Backspace},
            {SDL_SCANCODE_TAB, Key::Tab},
            {SDL_SCANCODE_SPACE, Key::Space},
            {SDL_SCANCODE_MINUS, Key::Minus},
            {SDL_SCANCODE_EQUALS, Key::Equals},
            {SDL_SCANCODE_LEFTBRACKET, Key::LeftBracket},
            {SDL_SCANCODE_RIGHTBRACKET, Key::RightBracket},
            {SDL_SCANCODE_BACKSLASH, Key::Backslash},
            {SDL_SCANCODE_SEMICOLON, Key::Semicolon},
            {SDL_SCANCODE_APOSTROPHE, Key::Quote},
            {SDL_SCANCODE_GRAVE, Key::BackQuote},
            {SDL_SCANCODE_COMMA, Key::Comma},
            {SDL_SCANCODE_PERIOD, Key::Period},
            {SDL_SCANCODE_SLASH, Key::Slash},
            {SDL_SCANCODE_CAPSLOCK, Key::CapsLock},
            {SDL_SCANCODE_PRINTSCREEN, Key::Print},
            {SDL_SCANCODE_SCROLLLOCK, Key::ScrollLock},
            {SDL_SCANCODE_PAUSE, Key::Pause},
            {SDL_SCANCODE_INSERT, Key::Insert},
            {SDL_SCANCODE_HOME, Key::Home},
            {SDL_SCANCODE_PAGEUP, Key::PageUp},
            {SDL_SCANCODE_DELETE, Key::Delete},
            {SDL_SCANCODE_END, Key::End},
            {SDL_SCANCODE_PAGEDOWN, Key::PageDown},
            {SDL_SCANCODE_RIGHT, Key::RightArrow},
            {SDL_SCANCODE_LEFT, Key::LeftArrow},
            {SDL_SCANCODE_DOWN, Key::DownArrow},
            {SDL_SCANCODE_UP, Key::UpArrow},
            {SDL_SCANCODE_NUMLOCKCLEAR, Key::NumLock},
            {SDL_SCANCODE_KP_0, Key::Keypad0},
            {SDL_SCANCODE_KP_PERIOD, Key::KeypadPeriod},
            {SDL_SCANCODE_KP_DIVIDE, Key::KeypadDivide},
            {SDL_SCANCODE_KP_MULTIPLY, Key::KeypadMultiply},
            {SDL_SCANCODE_KP_MINUS, Key::KeypadMinus},
            {SDL_SCANCODE_KP_PLUS, Key::KeypadPlus},
            {SDL_SCANCODE_KP_ENTER, Key::KeypadEnter},
            {SDL_SCANCODE_APPLICATION, Key::Menu},
            {SDL_SCANCODE_LCTRL, Key::LeftControl},
            {SDL_SCANCODE_LSHIFT, Key::LeftShift},
            {SDL_SCANCODE_LALT, Key::LeftAlt},
            {SDL_SCANCODE_LGUI, Key::LeftCommand},
            {SDL_SCANCODE_RCTRL, Key::RightControl},
            {SDL_SCANCODE_RSHIFT, Key::RightShift},
            {SDL_SCANCODE_RALT, Key::RightAlt},
            {SDL_SCANCODE_RGUI, Key::RightCommand},
        };
        for (const auto& [code, key] : OTHERS) table[code] = key;
        return table;
    }();
    return keys[code];
}

// SDL counts left, middle, right, while Key has left, right, middle, so adding an offset would
// swap two buttons. Further buttons become None, which SetKey drops.
Key KeyOfButton(int button) {
    switch (button) {
        case SDL_BUTTON_LEFT:
            return Key::Mouse0;
        case SDL_BUTTON_RIGHT:
            return Key::Mouse1;
        case SDL_BUTTON_MIDDLE:
            return Key::Mouse2;
        default:
            return Key::None;
    }
}

// From shares of the window, counted from the top left.
glm::vec2 OnScreen(float x, float y) { return {x * Screen::width(), (1 - y) * Screen::height()}; }

// The system tells the pointer's place in units that are larger than a pixel on some screens.
void MovePointer(Uint32 window, int x, int y) {
    // Both stay 0 when the id no longer belongs to a window. The pointer then keeps its last
    // place, and nothing is divided by zero.
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
    // Dividing by the window's size in its own units cancels them out. In a window of 800 x 600
    // units on a screen of 1600 x 1200 pixels, (200, 150) gives shares of 0.25 and 0.25, and so
    // the pixel (400, 900) from the bottom left.
    if (width && height) Input::SetMouse(OnScreen(float(x) / width, float(y) / height));
}

// Nobody tells what fingers and buttons do while another window, or a call, has the screen.
void LetGo() {
    // SetTouch changes known fingers in place and adds one only for Began, so the list doesn't
    // move under this loop.
    for (const Touch& touch : Input::touches()) {
        Input::SetTouch(touch.number, Touch::Phase::Cancelled, touch.position);
    }
    // Keyboard keys are left out because SDL itself reports held keys as released when the
    // keyboard focus goes.
    for (const Key button : {Key::Mouse0, Key::Mouse1, Key::Mouse2}) Input::SetKey(button, false);
}

// Takes the first device that SDL knows as a game controller and that opens; when opening fails,
// the pointer stays null and the loop tries the next. The old handle is closed first, even if the
// same gamepad is then taken again.
void TakeGamepad() {
    if (controller) SDL_GameControllerClose(controller);
    controller = nullptr;
    for (int i = 0; i < SDL_NumJoysticks() && !controller; ++i) {
        if (SDL_IsGameController(i)) controller = SDL_GameControllerOpen(i);
    }
    // This also clears all buttons and axes. A button held through the change therefore counts as
    // going down once more at the next ReadGamepad.
    Input::ConnectGamepad(controller != nullptr);
}

}  // namespace

void Devices::Handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) LetGo();
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // A held key repeats as further SDL_KEYDOWN events. SetKey doesn't count these as new
            // presses, because the key is already down.
            Input::SetKey(KeyOf(event.key.keysym.scancode), event.type == SDL_KEYDOWN);
            // Backspace brings no SDL_TEXTINPUT event, so it is put among the typed text here, in
            // the order of typing. Repeats count too, so holding it takes back several letters.
            if (event.type == SDL_KEYDOWN && event.key.keysym.scancode == SDL_SCANCODE_BACKSPACE) {
                Input::AddText("\b");
            }
            break;
        case SDL_TEXTINPUT:
            Input::AddText(event.text.text);
            break;
        case SDL_KEYMAPCHANGED:
            ReadLayout();
            break;
        case SDL_MOUSEMOTION:
            MovePointer(event.motion.windowID, event.motion.x, event.motion.y);
            break;
        case SDL_MOUSEWHEEL:
            Input::TurnWheel(event.wheel.preciseY);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // The place goes in before the button, so that a click counts where it happened even
            // if no motion event came ahead of it.
            MovePointer(event.button.windowID, event.button.x, event.button.y);
            Input::SetKey(KeyOfButton(event.button.button), event.type == SDL_MOUSEBUTTONDOWN);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const Touch::Phase phase = event.type == SDL_FINGERDOWN     ? Touch::Phase::Began
                                       : event.type == SDL_FINGERMOTION ? Touch::Phase::Moved
                                                                        : Touch::Phase::Ended;
            const SDL_TouchFingerEvent& finger = event.tfinger;
            // SDL gives fingers as shares from 0 to 1 with y pointing down, so unlike the mouse
            // they need no window size.
            Input::SetTouch(finger.fingerId, phase, OnScreen(finger.x, finger.y));
            break;
        }
        // The event's number means a device index when one is added but an instance id when one is
        // removed. Choosing again from scratch needs neither.
        case SDL_CONTROLLERDEVICEADDED:
        case SDL_CONTROLLERDEVICEREMOVED:
            TakeGamepad();
            break;
        default:
            break;
    }
}

void Devices::ReadLayout() {
    for (int i = 0; i < SDL_NUM_SCANCODES; ++i) {
        const auto code = static_cast<SDL_Scancode>(i);
        const SDL_Keycode character = SDL_GetKeyFromScancode(code);
        // For a key without a character SDL returns its scancode with the mask bit set, as for F1,
        // and that becomes 0. On a French layout the scancode of W gives 'z'. Scancodes without a
        // Key end up at None, which SetCharacter skips.
        Input::SetCharacter(KeyOf(code), character & SDLK_SCANCODE_MASK ? 0 : character);
    }
}

void Devices::ReadGamepad() {
    if (!controller) return;
    constexpr std::pair<SDL_GameControllerButton, Gamepad::Action> BUTTONS[] = {
        {SDL_CONTROLLER_BUTTON_A, Gamepad::A},
        {SDL_CONTROLLER_BUTTON_B, Gamepad::B},
        {SDL_CONTROLLER_BUTTON_X, Gamepad::X},
        {SDL_CONTROLLER_BUTTON_Y, Gamepad::Y},
        {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, Gamepad::LB},
        {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, Gamepad::RB},
        {SDL_CONTROLLER_BUTTON_BACK, Gamepad::Back},
        {SDL_CONTROLLER_BUTTON_START, Gamepad::Start},
        {SDL_CONTROLLER_BUTTON_DPAD_UP, Gamepad::Up},
        {SDL_CONTROLLER_BUTTON_DPAD_DOWN, Gamepad::Down},
        {SDL_CONTROLLER_BUTTON_DPAD_LEFT, Gamepad::Left},
        {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, Gamepad::Right},
    };
    // EndFrame has kept the previous buttons for comparison, so a button newly set here makes
    // WentDown true for one frame. Reading twice in a frame would not disturb that.
    for (const auto& [button, action] : BUTTONS) {
        Input::SetGamepad(action, SDL_GameControllerGetButton(controller, button));
    }
    const auto axis = [](SDL_GameControllerAxis which) {
        // A stick's lowest value is -32768, which comes out slightly below -1; SetGamepadAxis
        // clamps it.
        return static_cast<float>(SDL_GameControllerGetAxis(controller, which)) / 32767;
    };
    // Triggers are axes in SDL but buttons here: 16383 is still up, 16384 is down.
    Input::SetGamepad(Gamepad::LT, axis(SDL_CONTROLLER_AXIS_TRIGGERLEFT) > 0.5f);
    Input::SetGamepad(Gamepad::RT, axis(SDL_CONTROLLER_AXIS_TRIGGERRIGHT) > 0.5f);
    // A worn stick doesn't come to rest in the middle.
    constexpr float DEAD_ZONE = 0.2f;
    // SDL counts down as positive, Gamepad counts up as positive, hence the minus.
    glm::vec2 stick{axis(SDL_CONTROLLER_AXIS_LEFTX), -axis(SDL_CONTROLLER_AXIS_LEFTY)};
    // The length of both axes counts, so the zone is round: (0.1, 0.1) has length 0.14 and becomes
    // 0, while (0.15, 0.15) has 0.21 and stays. Values outside are not rescaled, so the stick
    // starts at about 0.2 rather than at 0.
    if (std::hypot(stick.x, stick.y) < DEAD_ZONE) stick = glm::vec2(0);
    Input::SetGamepadAxis(Gamepad::Horizontal, stick.x);
    Input::SetGamepadAxis(Gamepad::Vertical, stick.y);
}

void Gamepad::Vibrate(float strength, float seconds) {
    // Clamped before the cast, because a float outside the range of Uint16 has no defined result
    // there. A strength of 0.5 gives 32767, and 0.25 seconds become 250 milliseconds.
    const auto power = static_cast<Uint16>(std::clamp(strength, 0.0f, 1.0f) * 65535);
    if (controller)
        SDL_GameControllerRumble(controller, power, power,
                                 static_cast<Uint32>(std::max(seconds, 0.0f) * 1000));
}

// Starting text input also turns SDL_TEXTINPUT events on, and stopping it turns them off, so while
// hidden no typed letters reach Input, on a desktop either. Without SDL's video part nothing
// happens.
void Input::ShowKeyboard(bool shown) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) shown ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Input::ShowPointer(bool shown) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_ShowCursor(shown ? SDL_ENABLE : SDL_DISABLE);
}

}  // namespace engine
