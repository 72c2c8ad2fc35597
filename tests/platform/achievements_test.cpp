/*
 * Tests how achievements are counted, saved and reported, and which amounts Stats complains of.
 * CheckKeyQuests moves the counters on, and what is completed goes to a RecordingService, which
 * keeps each report as text, such as "store_first 100". PlatformSpecific::Init has to come before
 * anything can be reported, so the tests choose when to call it.
 */
#include "data/definitions/game_balance.h"
#include "engine/app/game_service.h"
#include "engine/core/json.h"
#include "game/saves/smart_serializer.h"
#include "platform/achievements_system.h"
#include "platform/platform_specific.h"
#include "platform/stats.h"
#include "support/test_game.h"

namespace {

using Reports = std::vector<std::string>;

class RecordingService : public engine::GameService {
public:
    bool signed_in = false;
    Reports reports;

    // Answers at once, so the user is signed in without a frame being run.
    void Authenticate(Callback<bool> on_answer) override { on_answer(signed_in = true); }
    bool authenticated() const override { return signed_in; }
    void ReportProgress(const std::string& id, double percent, Callback<bool> on_answer) override {
        reports.push_back(engine::Join(id, " ", percent));
        on_answer(true);
    }
};

class Achievements : public testing::Test {
protected:
    // The members are built before this body runs, in the order of their declaration, so the
    // content is in place before the game and both before the balance is loaded.
    Achievements() {
        GameBalance::LoadGameBalance();
        engine::GameService::Use(service);
    }

    OtherContent content{"achievements"};
    TestGame game;
    std::shared_ptr<RecordingService> service = std::make_shared<RecordingService>();
    AchievementsSystem progress;
};

TEST_F(Achievements, CountUpAcrossASaveAndAreReportedOnce) {
    PlatformSpecific::Init();
    progress.CheckKeyQuests("buried");
    progress.CheckKeyQuests("buried");
    progress.CheckKeyQuests("something else");
    EXPECT_EQ(service->reports, Reports{"store_first 100"});

    // The loaded system goes on from the saved counts: three more calls add one new report, and
    // the first achievement is not reported again.
    AchievementsSystem loaded;
    SmartSerializer::DeserializeInto(loaded, SmartSerializer::Serialize(&progress));
    for (int i = 0; i < 3; ++i) loaded.CheckKeyQuests("buried");
    EXPECT_EQ(service->reports, (Reports{"store_first 100", "store_third 100"}));
    EXPECT_FALSE(loaded.IsCompleted("never"));
}

TEST_F(Achievements, AreCompletedEvenWhenNobodyCanBeTold) {
    progress.CheckKeyQuests("buried");
    // Signing in later does not make up for the report that was missed, since the achievement is
    // already completed.
    PlatformSpecific::Init();
    progress.CheckKeyQuests("buried");
    progress.CheckKeyQuests("fished");
    EXPECT_TRUE(progress.IsCompleted("first"));
    EXPECT_TRUE(progress.IsCompleted("unlisted"));
    EXPECT_EQ(service->reports, Reports{});
    EXPECT_TRUE(game.Logged("Achievement: User without auth"));
    EXPECT_TRUE(game.Logged("no id for unlisted"));
}

TEST_F(Achievements, BearListsOfDifferentLengths) {
    game.ExpectError("Achievements: there are 2 entries and 1 counterparts");
    engine::FromJson(R"({"_completed": ["third", "first"], "_completed_n": [2]})", progress, "test");
    progress.CheckKeyQuests("buried");
    EXPECT_TRUE(progress.IsCompleted("first"));
    EXPECT_TRUE(progress.IsCompleted("third"));
}

TEST(Stats, WarnOnlyOfAmountsThatAreNone) {
    TestGame game;
    Stats::PlayerAddMoney(2, "osk");
    Stats::PlayerDecMoney(0, "osk");
    // The whole log is compared, so a line about the amount of 2 would fail the test too.
    EXPECT_EQ(game.log(), Reports{"PlayerDecMoney: Stats error: can't send a zero or negative number, "
                                  "trader_name = osk, amount = 0"});
}

}  // namespace
