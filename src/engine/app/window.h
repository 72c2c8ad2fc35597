#pragma once

#include <string>
#include <vector>

namespace engine {

// The window of the game with everything that the system says through it: size, keys, pointer, fingers,
// gamepads. There is one at a time.
class Window {
public:
    struct Size {
        int width;
        int height;
        friend bool operator==(const Size&, const Size&) = default;
    };
    enum class Mode { Window, FullScreen };

    // Opens it with a drawing context, or draws into nothing but memory when hidden. Gives the reason when
    // that fails, else an empty text.
    static std::string Open(const std::string& title, Size size, bool hidden);
    static void Close();
    static bool open();

    // For the frame: hands what has happened since the last call to Input, Screen and App.
    static void Poll();
    // For the frame: shows what was drawn.
    static void Present();

    // The sizes that the screen can be switched to, largest first.
    static std::vector<Size> sizes();
    // Asked for the present size, a window that has filled the screen gets back the one that it had before.
    static void SetMode(Mode mode, Size size);
    static Mode mode();
    // From now on it doesn't fill the screen, whoever asks. A hidden one never does.
    static void StayWindow();
    // How many refreshes of the screen a frame lasts; 0 draws as fast as it can.
    static void SetVerticalSync(int refreshes);
    // The screen neither dims nor sleeps while the game runs.
    static void KeepAwake();
};

}  // namespace engine
