#pragma once

#include <gtest/gtest.h>

#include <string>
#include <string_view>
#include <vector>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/scene/scene.h"

// The content of a fixture in place of the game's.
struct OtherContent {
    explicit OtherContent(const std::string& name) { engine::Resources::SetRoot(FIXTURES + name); }
    ~OtherContent() { engine::Resources::SetRoot({}); }
};

// A fresh game without window or sound. The test fails on every error in the log that it did not announce.
class TestGame {
public:
    // The same seed plays the same game.
    explicit TestGame(std::uint64_t seed = 1) : app_(seed) {}
    ~TestGame();

    // Runs this many frames.
    void Step(int frames = 1, float seconds = 1 / 60.0f);

    // All lines of the log so far, without their levels.
    std::vector<std::string> log() const;
    bool Logged(std::string_view part) const;
    // Announces an error whose text contains this.
    void ExpectError(std::string part) { expected_errors_.push_back(std::move(part)); }

    // Writes what the player sees to build/screens/<name>.png, unless TOMBREL_NO_PICTURES is set.
    static void Screenshot(const std::string& name);

private:
    engine::Log::Sink sink_;
    engine::App app_;
    std::vector<std::string> expected_errors_;
};
