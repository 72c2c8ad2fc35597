/*
 * Owns the single SDL window and its OpenGL ES context, and connects them with the rest of the
 * engine. Open must succeed before polling or presenting does anything. Each frame, Poll sends
 * events to App, Screen and Devices, and Present swaps the buffers and then rests as long as the
 * pacer says. Changes of window state or vertical sync start the pacer afresh, because what it has
 * measured may no longer hold.
 */
#include "engine/app/window.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <string_view>
#include <thread>

#include "engine/app/app.h"
#include "engine/app/frame_pacer.h"
#include "engine/input/devices.h"
#include "engine/render/graphics.h"
#include "engine/render/screen.h"

namespace engine {
namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
// -1 means not chosen yet, so a first request for 0 still reaches SDL.
int vertical_sync = -1;
bool stays_window = false;
FramePacer pacer;

// Takes the size in pixels, which on high-density displays differs from the window's own units.
void TakeSize() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    Screen::Resize(width, height);
}

// On another display, in another mode or in sight again, the window may have got a vertical sync or lost it.
void WatchPaceAnew() {
    // Zeroed, so that a failed query leaves a rate of 0, which the pacer takes as unknown.
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode);
    pacer = FramePacer(mode.refresh_rate);
}

}  // namespace

std::string Window::Open(const std::string& title, Size size, bool hidden) {
    Close();
    // SDL picks its video driver during SDL_Init, so the hint has to come before it.
    if (hidden) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Without a session, the libraries that SDL tries complain on their own.
    const auto without = [](const char* variable) { return !std::getenv(variable); };
    if (!hidden && std::string_view(SDL_GetPlatform()) == "Linux" && without("DISPLAY") &&
        without("XDG_RUNTIME_DIR") && without("SDL_VIDEODRIVER")) {
        return "no display";
    }
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // it would take them for a closed window
    if (SDL_Init(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER) != 0) return SDL_GetError();
    SDL_StopTextInput();  // while text is typed, an input method may keep any key for itself
    // Where there is no display, SDL draws unseen without saying so.
    if (!hidden && without("SDL_VIDEODRIVER") &&
        std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
        Close();
        return "no display";
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // pictures are sorted before they are drawn
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.width,
                              size.height, flags);
    if (window) context = SDL_GL_CreateContext(window);
    // Covers a failed window as well, since Close has left the context null.
    if (!context) {
        // Copied before Close, whose SDL calls may change the error text.
        const std::string reason = SDL_GetError();
        Close();
        return reason;
    }
    Graphics::Start();
    TakeSize();
    float dpi = 0;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dpi, nullptr, nullptr) == 0)
        Screen::SetDpi(dpi);
    if (!hidden) Devices::ReadLayout();
    // The swap interval belongs to the old context, so the next request must not be skipped as
    // unchanged.
    vertical_sync = -1;
    stays_window = hidden;
    return {};
}

void Window::Close() {
    if (context) {
        // Graphics stops while its context still exists; then context, window and SDL go, each
        // before what it rests on. The null pointers let Close run again, as Open does at its
        // start and on failure.
        Graphics::Stop();
        SDL_GL_DeleteContext(context);
    }
    if (window) SDL_DestroyWindow(window);
    context = nullptr;
    window = nullptr;
    SDL_Quit();
}

bool Window::open() { return window; }

void Window::Poll() {
    if (!window) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // The pointer crossing the window's edge changes nothing about the display, and would
        // restart the pacer's count of frames for no reason.
        if (event.type == SDL_WINDOWEVENT && event.window.event != SDL_WINDOWEVENT_ENTER &&
            event.window.event != SDL_WINDOWEVENT_LEAVE) {
            WatchPaceAnew();
        }
        if (event.type == SDL_QUIT) {
            // Only a request: a listener of the closing event can refuse it, and the loop goes on
            // either way.
            App::Close();
        } else if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
            TakeSize();
        } else {
            Devices::Handle(event);
        }
    }
    Devices::ReadGamepad();
}

void Window::Present() {
    if (!window) return;
    SDL_GL_SwapWindow(window);
    // Nothing else slows the game down while it is out of sight.
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED) SDL_Delay(50);
    // Neither an unset nor a switched-off vertical sync is paced.
    if (vertical_sync <= 0) return;
    using Seconds = std::chrono::duration<double>;
    // Read after the swap, so time spent waiting for the display counts as part of the frame. A
    // steady clock doesn't jump when the system time is set.
    const Seconds now = std::chrono::steady_clock::now().time_since_epoch();
    std::this_thread::sleep_for(Seconds(pacer.RestAfterFrame(now.count())));
}

std::vector<Window::Size> Window::sizes() {
    std::vector<Size> sizes;
    // SDL answers with a negative number on failure; the first display then stands in.
    const int display = window ? std::max(0, SDL_GetWindowDisplayIndex(window)) : 0;
    for (int i = 0; window && i < SDL_GetNumDisplayModes(display); ++i) {
        SDL_DisplayMode mode;
        if (SDL_GetDisplayMode(display, i, &mode) != 0) continue;
        const Size size{mode.w, mode.h};
        // SDL lists a size once for each refresh rate, so 1920 by 1080 at 60 and at 144 would
        // otherwise appear twice.
        if (std::ranges::find(sizes, size) == sizes.end()) sizes.push_back(size);
    }
    return sizes;
}

void Window::SetMode(Mode mode, Size size) {
    if (!window) return;
    // Compared before switching: from a filled 1920 by 1080, a request for 1280 by 720 sets that
    // size, while one for 1920 by 1080 leaves the size that SDL restores.
    const bool other_size = size != Size{Screen::width(), Screen::height()};
    SDL_SetWindowFullscreen(window,
                            mode == Mode::FullScreen && !stays_window ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    if (mode == Mode::Window && other_size) SDL_SetWindowSize(window, size.width, size.height);
    // Screen knows the new size at once, without waiting for the event in the next Poll.
    TakeSize();
}

Window::Mode Window::mode() {
    // The desktop kind of full screen contains this bit too, so one test finds both.
    return window && (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) ? Mode::FullScreen : Mode::Window;
}

void Window::StayWindow() { stays_window = true; }

void Window::SetVerticalSync(int refreshes) {
    // Repeating the same value must not restart the pacer's watch.
    if (!window || refreshes == vertical_sync) return;
    vertical_sync = refreshes;
    SDL_GL_SetSwapInterval(refreshes);
    WatchPaceAnew();
}

void Window::KeepAwake() { SDL_DisableScreenSaver(); }

}  // namespace engine
