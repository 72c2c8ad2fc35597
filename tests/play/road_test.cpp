// The game plays itself. The whole road takes minutes, so it is only played when asked for:
//
//     TOMBREL_ROAD=<seed>     plays it, and keeps each chapter's save in build/road/<chapter>
//     TOMBREL_CHAPTERS=2-3    only these, from the save that the chapter before has left there
//     TOMBREL_SCREENS=1       leaves a picture of each window and place in build/screens; or a size,
//     1920x1080 TOMBREL_LANGUAGE=de     plays in that language

#include "play/road.h"

#include <iostream>

#include "game/main_game.h"
#include "play/kept_saves.h"
#include "play/mishaps.h"

namespace {

using Device = TestPlayer::Device;

constexpr void (*CHAPTERS[])(Road&) = {
    PlayTheFirstDusk, PlayMarketDay, PlayTheFirstSermon, PlayPellsFavour, PlayLightSleepers, PlayTheClapper,
};

// Gives the saves that the chapter leaves; none when the player got stuck.
Files Play(int chapter, const Files& saves, Device device, std::uint64_t seed, Sights* sights = nullptr,
           decltype(Road::detour) detour = nullptr) {
    SCOPED_TRACE(engine::Join("chapter ", chapter));
    Road road(saves, device, seed);
    road.album = device == Device::KeyboardAndMouse ? engine::Join("road_", chapter)
                                                    : "road_" + testing::PrintToString(device);
    road.detour = detour;
    if (detour) road.album = engine::Join("detour_", chapter);
    try {
        road.Begin();
        CHAPTERS[chapter - 1](road);
        std::cout << "chapter " << chapter << " ends on day " << MainGame::game_time() << " with "
                  << Road::Param("money") << " silver" << std::endl;
        if (sights) sights->Add(road.sights);
        return road.world.folder().Read();
    } catch (const Road::Stuck&) {
        const std::vector<std::string> log = road.world.log();
        for (std::size_t i = log.size() - std::min<std::size_t>(log.size(), 100); i < log.size(); ++i)
            std::cout << "    " << log[i] << '\n';
        ADD_FAILURE() << "stuck on day " << MainGame::game_time() << " with " << Road::Param("energy")
                      << " energy: see build/screens/road_stuck.png";
        road.world.Screenshot("road_stuck");
        return {};
    }
}

class TheRoad : public testing::Test {
protected:
    void SetUp() override {
        const char* asked = std::getenv("TOMBREL_ROAD");
        if (!asked) GTEST_SKIP() << "TOMBREL_ROAD is not set";
        seed = std::strtoull(asked, nullptr, 10);
    }

    std::uint64_t seed = 0;
};

TEST_F(TheRoad, LeadsFromTheTitleToTheCredits) {
    int first = 1, last = std::ssize(CHAPTERS);
    if (const char* asked = std::getenv("TOMBREL_CHAPTERS")) std::sscanf(asked, "%d-%d", &first, &last);
    Files saves = first > 1 ? KeptSaves::Of(first - 1) : Files();
    Sights sights;
    for (int chapter = first; chapter <= last; ++chapter) {
        ASSERT_TRUE(chapter == 1 || !saves.empty()) << "there is no save to begin chapter " << chapter;
        saves = Play(chapter, saves, Device::KeyboardAndMouse, seed, &sights);
        if (!saves.empty()) KeptSaves::Keep(chapter, saves);
    }
    if (first == 1 && last == std::ssize(CHAPTERS) && !saves.empty()) sights.ExpectAllSeen();
}

// Nobody gets stuck for good. Each chapter begins from the save that the plain road has left.
class TheRoughRoad : public TheRoad, public testing::WithParamInterface<int> {
protected:
    void PlayWith(decltype(Road::detour) detour) {
        const Files saves = GetParam() > 1 ? KeptSaves::Of(GetParam() - 1) : Files();
        if (GetParam() > 1 && saves.empty()) GTEST_SKIP() << "the chapter before has left no save";
        Play(GetParam(), saves, Device::KeyboardAndMouse, seed, nullptr, detour);
    }
};

TEST_P(TheRoughRoad, GoesOnAfterMishaps) { PlayWith(Mishaps::Suffer); }
TEST_P(TheRoughRoad, GoesOnFromEveryBedtime) { PlayWith(Mishaps::SleepOnIt); }

INSTANTIATE_TEST_SUITE_P(Chapter, TheRoughRoad, testing::Range<int>(1, std::size(CHAPTERS) + 1),
                         testing::PrintToStringParamName());

class TheWholeRoad : public TheRoad, public testing::WithParamInterface<Device> {};

TEST_P(TheWholeRoad, IsPlayedWithOneDeviceAlone) {
    Files saves;
    for (int chapter = 1; chapter <= std::ssize(CHAPTERS); ++chapter) {
        saves = Play(chapter, saves, GetParam(), seed);
        ASSERT_FALSE(saves.empty());
    }
}

INSTANTIATE_TEST_SUITE_P(, TheWholeRoad, testing::Values(Device::Gamepad, Device::Fingers),
                         testing::PrintToStringParamName());

}  // namespace
