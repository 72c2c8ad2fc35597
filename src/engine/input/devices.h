#pragma once

union SDL_Event;

namespace engine {

// Turns what the system reports of keyboard, mouse, fingers and gamepads into the state of Input.
class Devices {
public:
    static void Handle(const SDL_Event& event);
    // Notes what is written on the keys of the player's keyboard.
    static void ReadLayout();
    // Puts the gamepad's buttons and stick in; once a frame, after the events.
    static void ReadGamepad();
};

}  // namespace engine
