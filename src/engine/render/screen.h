#pragma once

#include "engine/core/callback.h"
#include "engine/core/per_run.h"
#include "engine/core/rect.h"

namespace engine {

// The screen that the game is seen on. Points on it are in pixels, (0, 0) is the bottom left corner.
class Screen {
public:
    static int width() { return state->width; }
    static int height() { return state->height; }

    // Dots per inch; 0 when the system does not know.
    static float dpi() { return state->dpi; }

    // The part that no notch or rounded corner hides.
    static const Rect& safe_area() { return state->safe_area; }

    // Fires with the new width and height when the size has changed.
    static Event<int, int>& resized() { return state->resized; }

    // For the window, and for tests that want a certain size. The whole of it is safe until SetSafeArea.
    static void Resize(int width, int height);
    static void SetSafeArea(const Rect& area);
    static void SetDpi(float dpi);

private:
    struct State {
        int width = 1280;
        int height = 720;
        float dpi = 0;
        Rect safe_area{{0, 0}, {1280, 720}};
        Event<int, int> resized;
    };
    static PerRun<State> state;
};

}  // namespace engine
