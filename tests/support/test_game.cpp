/*
 * Drives the game frame by frame for a test and judges its log at the end. Step calls the app with
 * a fixed frame time while the sink gathers the lines, and the destructor holds them against the
 * announced errors. An announced error must appear, and an unannounced one fails the test.
 */
#include "support/test_game.h"

#include "engine/app/window.h"
#include "engine/render/screen.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <iostream>
#include <span>

using namespace engine;

namespace {

// Processor time, which other programs on the machine don't add to.
double MillisecondsOfThread() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

void TellOfSlowFrame(double milliseconds, std::span<const LogLine> its_log) {
    std::cout << "slow frame: " << milliseconds << " ms";
    // Shows at most four lines, each cut at its first line break or after 70 characters, whichever
    // comes first.
    for (const LogLine& line : its_log.first(std::min<std::size_t>(its_log.size(), 4)))
        std::cout << " | " << line.text.substr(0, std::min<std::size_t>(line.text.find('\n'), 70));
    std::cout << std::endl;
}

}  // namespace

TestGame::~TestGame() {
    for (const std::string& part : expected_errors_) {
        EXPECT_TRUE(Logged(part)) << "this error was expected and did not come: " << part;
    }
    for (const LogLine& line : sink_.lines) {
        // One announced part excuses every line that contains it, however often it comes.
        const bool expected =
            std::any_of(expected_errors_.begin(), expected_errors_.end(),
                        [&](const auto& part) { return line.text.find(part) != std::string::npos; });
        if (line.level >= LogLevel::Error && !expected)
            ADD_FAILURE() << "error in the log: " << line.text << "\n" << line.place;
    }
}

void TestGame::Screenshot(const std::string& name) {
    if (std::getenv("TOMBREL_NO_PICTURES")) return;
    std::filesystem::create_directories("build/screens");
    // Drawing without a graphics card is slow, so no other frame is drawn.
    const bool has_window = Window::open();
    // A window opened here is closed again below, so that later frames go undrawn; one that was
    // open already stays open.
    if (!has_window) {
        ASSERT_EQ(Window::Open("test", {Screen::width(), Screen::height()}, true), "");
    }
    App::SaveScreenshot("build/screens/" + name + ".png");
    if (!has_window) Window::Close();
}

void TestGame::Step(int frames, float seconds) {
    // Read once for the whole process. It is a limit in milliseconds: with 20, a frame that takes
    // 25 is reported.
    static const char* const slow = std::getenv("TOMBREL_SLOW_FRAMES");
    for (int i = 0; i < frames; ++i) {
        const double start = slow ? MillisecondsOfThread() : 0;
        // Counted before the frame, so that the report shows only the lines which this frame
        // added.
        const std::size_t lines = sink_.lines.size();
        app_.Frame(seconds);
        if (const double took = slow ? MillisecondsOfThread() - start : 0; slow && took > std::atof(slow))
            TellOfSlowFrame(took, std::span(sink_.lines).subspan(lines));
    }
}

std::vector<std::string> TestGame::log() const {
    std::vector<std::string> lines;
    for (const LogLine& line : sink_.lines) lines.push_back(line.text);
    return lines;
}

bool TestGame::Logged(std::string_view part) const {
    return std::any_of(sink_.lines.begin(), sink_.lines.end(),
                       [&](const LogLine& line) { return line.text.find(part) != std::string::npos; });
}
