#include "support/test_game.h"

#include "engine/app/window.h"
#include "engine/render/screen.h"

#include <algorithm>
#include <filesystem>
#include <iostream>

using namespace engine;

TestGame::~TestGame() {
    for (const std::string& part : expected_errors_) {
        EXPECT_TRUE(Logged(part)) << "this error was expected and did not come: " << part;
    }
    for (const LogLine& line : sink_.lines) {
        const bool expected =
            std::any_of(expected_errors_.begin(), expected_errors_.end(),
                        [&](const auto& part) { return line.text.find(part) != std::string::npos; });
        if (line.level >= LogLevel::Error && !expected)
            ADD_FAILURE() << "error in the log: " << line.text << "\n" << line.place;
    }
}

void TestGame::Screenshot(const std::string& name) {
    std::filesystem::create_directories("build/screens");
    // Drawing without a graphics card is slow, so no other frame is drawn.
    const bool has_window = Window::open();
    if (!has_window) {
        ASSERT_EQ(Window::Open("test", {Screen::width(), Screen::height()}, true), "");
    }
    App::SaveScreenshot("build/screens/" + name + ".png");
    if (!has_window) Window::Close();
}

void TestGame::Step(int frames, float seconds) {
    for (int i = 0; i < frames; ++i) app_.Frame(seconds);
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
