/*
 * Starts the game from the command line and runs its frames until the player, a signal or a frame
 * limit ends it. `main` prepares the streams, reads the options and either answers at once or
 * hands over to `Play`, which opens the window, loads the first scene and loops. The signals for
 * ending only set a flag that is checked between frames, so the screenshot and the closing of the
 * window still take place. The process returns 0 when all went well, 1 when something failed and 2
 * for arguments it can't read.
 */
#include <fcntl.h>

#include <charconv>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <string>
#include <string_view>

#include "engine/app/app.h"
#include "engine/app/window.h"
#include "engine/audio/audio.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "engine/resources/resources.h"
#include "engine/scene/scene.h"
#include "game/game_loader.h"
#include "game/game_settings.h"
#include "network/custom_network_manager.h"
#include "platform/platform_specific.h"

namespace {

constexpr const char* HELP =
    "tombrel                      starts the game\n"
    "  --headless                 without a display\n"
    "  --frames N                 ends after N frames of 1/60 s, which are the same in every run\n"
    "  --screenshot FILE.png      writes what the player sees at the end\n"
    "  --size WIDTHxHEIGHT        of the window\n"
    "  --host [ADDRESS:]PORT      for debugging: others may join the game that you start\n"
    "  --join ADDRESS:PORT        for debugging: the game that you start joins that host\n"
    "  --help                     tells this\n"
    "  --pack                     only prepares the pictures\n";

struct Options {
    bool headless = false;
    bool pack = false;
    bool help = false;
    // Tells a size that was asked for from the default one, as asking for one keeps the game in a
    // window.
    bool size_given = false;
    int frames = 0;  // 0: until the player ends it
    std::string screenshot;
    std::optional<engine::Endpoint> endpoint;
    CustomNetworkManager::Role role = CustomNetworkManager::Role::Host;
    engine::Window::Size size{1280, 720};
};

// Takes a number off the front of `text` and leaves the rest there. From "1280x720" the first call
// reads 1280 and leaves "x720"; once the x is removed, the second reads 720 and leaves nothing.
// Zero, negative numbers and those too large for an int give false.
bool ReadNumber(std::string_view& text, int& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(end - text.data());
    return error == std::errc() && number > 0;
}

// On false, `options` may already hold the arguments before the bad one.
bool Read(int count, char** arguments, Options& options) {
    for (int i = 1; i < count; ++i) {
        const std::string_view name = arguments[i];
        if (name == "--headless") {
            options.headless = true;
        } else if (name == "--pack") {
            options.pack = true;
        } else if (name == "--help") {
            options.help = true;
        } else if (i + 1 == count) {
            // The options above stand alone and all others need a value, so a last argument that
            // gets here is refused, known or not.
            return false;
        } else if (std::string_view value = arguments[++i]; name == "--screenshot") {
            options.screenshot = value;
        } else if (name == "--host" || name == "--join") {
            // Only one endpoint is taken: `--host` together with `--join`, or one of them twice,
            // is an error.
            if (options.endpoint || !(options.endpoint = engine::Endpoint::Parse(value))) return false;
            if (name == "--join") options.role = CustomNetworkManager::Role::Guest;
        } else if (name == "--frames") {
            // What is left after the number makes it invalid, so "60x" is refused.
            if (!ReadNumber(value, options.frames) || !value.empty()) return false;
        } else if (name == "--size") {
            options.size_given = true;
            if (!ReadNumber(value, options.size.width) || !value.starts_with('x')) return false;
            value.remove_prefix(1);
            if (!ReadNumber(value, options.size.height) || !value.empty()) return false;
        } else {
            return false;
        }
    }
    return true;
}

// The first files that are opened would take the numbers of closed streams, and the log be written into them.
void OpenClosedStreams() {
    for (const int number : {0, 1, 2}) {
        // `open` gives the lowest free number. Going up from 0, each closed stream therefore gets
        // its own number back.
        if (fcntl(number, F_GETFD) < 0) open("/dev/null", O_RDWR);
    }
}

// A type that a signal handler may write while the loop reads it. It keeps the number of the
// signal, so that `main` can raise the same one; 0 means none came.
volatile std::sig_atomic_t end_signal = 0;

void EndAfterThisFrame(int signal) { end_signal = signal; }

int Play(const Options& options) {
    engine::App app(options.frames ? std::optional(1) : std::nullopt);
    const std::string problem = engine::Window::Open("Tombrel", options.size, options.headless);
    if (!problem.empty()) {
        std::fprintf(stderr, "No window can be opened here (%s); --headless runs without one.\n",
                     problem.c_str());
        return 1;
    }
    // `std::signal` returns the earlier handling. Where that was to ignore the signal, ignoring is
    // put back.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
        // Started with nohup, the game stays when its terminal is closed.
        if (std::signal(signal, EndAfterThisFrame) == SIG_IGN) std::signal(signal, SIG_IGN);
    }
    if (!options.headless) engine::Audio::OpenDevice();
    if (options.size_given || options.headless) engine::Window::StayWindow();
    PlatformSpecific::ApplyFullScreenMode(GameSettings::me().screen_mode, options.size.width,
                                          options.size.height, 0);
    engine::Window::SetVerticalSync(0);
    if (options.endpoint) CustomNetworkManager::Request(options.role, *options.endpoint);
    engine::Scenes::Load(Preloader::SCENE);

    bool loading = true;
    double before = engine::Time::real_now();
    const auto goes_on = [&](int frame) {
        // Checked before each frame: with `--frames 3`, frames 0, 1 and 2 run. A signal that comes
        // during a frame lets it finish.
        return !end_signal && !engine::App::quitting() && (!options.frames || frame < options.frames);
    };
    for (int frame = 0; goes_on(frame); ++frame) {
        const double now = engine::Time::real_now();
        // A machine that was asleep or busy loading does not make the world jump.
        const float seconds = options.frames ? 1 / 60.0f : static_cast<float>(std::min(now - before, 0.1));
        // Taken before the frame runs, so the time the frame needs is part of the next step. After
        // a pause of 5 s the world moves on by 0.1 s and the rest is dropped, because `before` has
        // caught up with the clock.
        before = now;
        app.Frame(seconds);
        // While the game loads, waiting for the screen would only delay the menu.
        if (loading && *GameLoader::camera_initialized) {
            // Makes this switch happen once; from here on the frames wait for the screen, unless
            // there is none.
            loading = false;
            engine::Window::SetVerticalSync(options.headless ? 0 : 1);
        }
    }
    // The picture must be taken while the window is still open. If it can't be saved, the program
    // returns 1, though the game itself ran.
    const bool fine = options.screenshot.empty() || engine::App::SaveScreenshot(options.screenshot);
    engine::Window::Close();
    return fine ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    // Comes first, before anything can open a file.
    OpenClosedStreams();
    std::signal(SIGPIPE, SIG_IGN);  // whoever reads the log may go away, and the game goes on
    Options options;
    if (!Read(count, arguments, options)) {
        std::fputs(HELP, stderr);
        return 2;
    }
    // Answered before the folder is looked for, so the help works without the content.
    if (options.help) {
        std::fputs(HELP, stdout);
        return 0;
    }
    if (!std::filesystem::is_directory(engine::Resources::root())) {
        std::fputs("The folder \"content\" is missing.\n", stderr);
        return 1;
    }
    if (options.pack) {
        engine::PackSprites();
        return 0;
    }

    const int result = Play(options);
    if (end_signal) {  // ends as whoever has sent it expects
        // With the handler still in place, raising would just set the flag again. The default
        // handling ends the process by the signal itself, so that a shell, for example, sees an
        // interrupted program and not an ordinary return.
        std::signal(end_signal, SIG_DFL);
        std::raise(end_signal);
    }
    return result;
}
