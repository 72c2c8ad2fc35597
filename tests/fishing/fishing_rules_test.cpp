/*
 * Checks the arithmetic of fishing without its window. The first half turns a fish, a water, a
 * distance, a rod and a bait into a weight, gathers the weights into one list per distance and
 * draws a fish from such a list. The second half moves the player's bar and the fish step by step
 * until the fish is landed or lost. The tests share a pond and a perch with easy factors, which
 * they copy or change as they need.
 */
#include "data/definitions/game_balance.h"
#include "data/definitions/small_definitions.h"
#include "fishing/fish_odds.h"
#include "fishing/pulling.h"
#include "support/test_game.h"

namespace {

constexpr float FRAME = 1 / 60.0f;

class FishingRules : public testing::Test {
protected:
    FishingRules() {
        pond.id = "pond";
        // The third distance is closed here, although the perch has a factor for it.
        pond.dist_avaliables = {true, true, false};
        perch.id = "perch";
        perch.base_weight = {{"pond", 5}};
        // The first factor is for the night, the second for the day.
        perch.time_of_day_mods = {2, 1};
        perch.distance_mods = {1, 0.5f, 0.2f};
        // Rods count from 0 and distances from 1, so rod 1 takes the second factor here, while
        // distance 1 takes the first one above.
        perch.rod_mods = {0, 1, 2};
        // The last number is the waiting time. A bait that is not in baits_mod, such as cheese,
        // falls back to this entry for both weight and wait.
        perch.no_bait_mod = {"", 1, 10};
        perch.baits_mod = {{"worm", 3, 4}};
    }

    static Def<FishDefinition> Defined(const FishDefinition& fish) {
        return Shared<FishDefinition>::Make(fish);
    }

    TestGame game;
    ReservoirsDefinition pond;
    FishDefinition perch;
};

TEST_F(FishingRules, AWeightIsTheProductOfItsFactors) {
    // The night case multiplies 5 by 2 for the night, 0.2 for distance 3, 2 for rod 2 and 1 for no
    // bait, which makes 4. The worm makes 5 * 3 = 15. Input that matches nothing gives the weight
    // 0 and an error, whereas rod 0 gives 0 in silence, since that is its real factor.
    const struct {
        const char* water;
        bool night;
        int distance, rod;
        const char* bait;
        float weight;
        const char* error = nullptr;
    } cases[] = {
        {"pond", false, 1, 1, "", 5},
        {"pond", false, 2, 1, "", 2.5f},
        {"pond", true, 3, 2, "", 4},
        {"pond", false, 1, 0, "", 0},
        {"pond", false, 1, 1, "worm", 15},
        {"pond", false, 1, 1, "cheese", 5},
        {"", false, 1, 1, "", 0, "Reservoir is null!"},
        {"sea", false, 1, 1, "", 0, "Not found reservoir \"sea\" in fish \"perch\""},
        {"pond", false, 4, 1, "", 0, "Fishing distance is wrong: \"4\""},
        {"pond", false, 1, 3, "", 0, "Fishing rod is wrong: \"3\""},
    };
    for (const auto& c : cases) {
        if (c.error) game.ExpectError(c.error);
        EXPECT_FLOAT_EQ(perch.GetTotalWeight(c.water, c.night, c.distance, c.rod, c.bait), c.weight);
        EXPECT_TRUE(!c.error || game.Logged(c.error));
    }
    EXPECT_EQ(perch.GetWaitTime("worm"), 4);
    EXPECT_EQ(perch.GetWaitTime("cheese"), 10);
}

TEST_F(FishingRules, ListsHoldWhatCouldEverBiteAndPassOverTheRestInSilence) {
    FishDefinition herring = perch, shy = perch, clumsy = perch;
    herring.base_weight = {{"sea", 1}};
    shy.distance_mods = {0, 1, 1};
    clumsy.rod_mods = {1};
    // With rod 1 the herring drops out because it has no weight for the pond, and the clumsy fish
    // because it has no factor for that rod. The shy fish stays with weight 0 at distance 1, which
    // gives {5, 0}. With rod 0 at distance 2 the clumsy fish comes to 5 * 0.5 = 2.5.
    GameBalance::me()->fishes_data = {Defined(perch), Defined(herring), Defined(shy), Defined(clumsy)};
    const auto weights = [&](const char* rod, int distance) {
        std::vector<float> found;
        const FishOdds::Lists lists = FishOdds::At(pond, false, rod, "");
        for (const FishWithWeight& entry : lists[distance - 1]) found.push_back(entry.weight);
        return found;
    };
    using Weights = std::vector<float>;
    EXPECT_EQ(weights("fishing_rod_1", 1), (Weights{5, 0}));
    EXPECT_EQ(weights("fishing_rod_0", 2), (Weights{0, 0, 2.5f}));
    EXPECT_EQ(weights("fishing_rod_1", 3), Weights());

    game.ExpectError("can not parse rod_lvl \"gold\"");
    EXPECT_EQ(weights("fishing_rod_gold", 1), Weights());
    game.ExpectError("The fish \"perch\" needs");
    // A fish with too few distance factors is reported and left out, unlike one with too few rod
    // factors.
    perch.distance_mods.pop_back();
    GameBalance::me()->fishes_data = {Defined(perch)};
    EXPECT_EQ(weights("fishing_rod_1", 1), Weights());
}

TEST_F(FishingRules, EveryRollDrawsAFishWithAWeight) {
    // The weights add up to 4. Rolls below 1 belong to index 1 and the rest to index 2. Roll 0
    // must not pick the weightless first entry, nor roll 4, the full sum, the weightless last one.
    const std::vector<FishWithWeight> fishes{
        {Defined(perch), 0}, {Defined(perch), 1}, {Defined(perch), 3}, {Defined(perch), 0}};
    for (const auto& [roll, index] : {std::pair{0.0f, 1}, {0.99f, 1}, {1, 2}, {3.99f, 2}, {4, 2}})
        EXPECT_EQ(FishOdds::Pick(fishes, roll), fishes[index].fish) << roll;
    // With only the weightless first entry to choose from, the result is empty.
    EXPECT_FALSE(FishOdds::Pick({fishes.data(), 1}, 0));
}

TEST_F(FishingRules, WeightsAreReadFromText) {
    game.ExpectError("Wrong weights data!");
    game.ExpectError("can not parse \"well=deep\"");
    const auto weights =
        FishDefinition::WeightData::ParseWeightDatas("pond = 5;;&#xd\nsea; well=deep; river=2e-1;");
    // Of the six pieces between semicolons only "pond = 5" and "river=2e-1" become entries. Spaces
    // around names and numbers are dropped, and the bad pieces do not stop the reading of those
    // after them.
    ASSERT_EQ(weights.size(), 2u);
    EXPECT_EQ(weights[0].data_name, "pond");
    EXPECT_FLOAT_EQ(weights[1].weight, 0.2f);
}

TEST_F(FishingRules, TheBarIsKickedLiftedStoppedAndBounces) {
    const auto preset = Shared<FishingRodPreset>::Make();
    preset->gravity = 20;
    preset->force = 60;
    preset->impulse = 8;
    preset->mass = 2;
    FishingRodLogic rod(preset);
    // Each step lasts one second. The kick gives a speed of 8 / 2 = 4; after that, holding adds 60
    // / 2 - 20 = 10 a second, so the speeds are 14 and 24. The next step would reach 76 and is
    // stopped at 70. Falling then starts from rest: 20 down, then 40 down.
    const std::pair<bool, float> seconds[] = {
        {false, 0},  {true, 4},                // the kick alone
        {true, 18},  {true, 42},  {true, 70},  // the top takes all speed
        {false, 50}, {false, 10}, {false, 0}, {false, 15},
    };
    for (const auto& [held, pos] : seconds) EXPECT_FLOAT_EQ(rod.CalculateRodPos(held, 1), pos);
}

TEST_F(FishingRules, AFishIsLandedInTheBarAndLostOutside) {
    const struct {
        float bar, buff;
        bool landed;
        int frames;
    } cases[] = {{0, 0, true, 20}, {70, 0, false, 60}, {70, 2, false, 60}};
    const auto preset = Shared<FishPreset>::Make();
    // Without amplitude the fish keeps its place, so the position of the bar alone decides the
    // outcome.
    preset->amplitude = 0;
    preset->amp_offset_y = -0.8f;
    for (const auto& c : cases) {
        FishLogic fish(preset);
        FishLogic::Result result;
        int frames = 0;
        for (; !result.fail && !result.success; ++frames)
            result = fish.CalculateFishPos(c.bar, 30, FRAME, c.buff);
        EXPECT_EQ(result.success, c.landed);
        // Adding up 1/60 in floats can end a frame early or late. A buff of 2 does not put off the
        // loss: it takes a second either way.
        EXPECT_NEAR(frames, c.frames, 1);
    }

    // Inside the bar 0.3 seconds bring 0.9, or 3 a second, which agrees with the 20 frames above.
    // Outside, 0.2 seconds cost 0.3, and a buff of 2 halves that to 0.15.
    FishLogic fish(preset);
    EXPECT_FLOAT_EQ(fish.CalculateFishPos(0, 6, 0.3f).progress, 0.9f)
        << "the first step counts where it started";
    EXPECT_FLOAT_EQ(fish.CalculateFishPos(0, 6, 0.2f).progress, 0.6f);
    EXPECT_FLOAT_EQ(fish.CalculateFishPos(0, 6, 0.2f, 2).progress, 0.45f);
    // The fish shares the preset with the test, so the change takes effect at its next step.
    preset->amp_offset_y = 4;
    EXPECT_FLOAT_EQ(fish.CalculateFishPos(0, 6, FRAME).fish_pos, 100);
    preset->amp_offset_y = 1;
    EXPECT_FLOAT_EQ(FishLogic(preset).CalculateFishPos(0, 6, FRAME).fish_pos, 62.5f);
}

// Somebody who sees the screen a quarter of a second late, and only follows the fish.
TEST_F(FishingRules, ANewcomerLandsTheCommonFishAndAnIdlerNone) {
    const auto lands = [](const std::string& fish_id, bool tries) {
        const std::string path = FISHING_PRESETS_PATH;
        FishingRodLogic rod(engine::Resources::Load<FishingRodPreset>(path + "fishing_rod_1"));
        FishLogic fish(engine::Resources::Load<FishPreset>(
            path + GameBalance::me()->GetData<FishDefinition>(fish_id)->fish_preset));
        // Fifteen frames of 1/60 make the quarter of a second: in frame n the player acts on what
        // was pushed in frame n - 15.
        std::vector<bool> seen(15, false);
        FishLogic::Result result;
        // The limit is 30 seconds of game time. A round still undecided by then counts as not
        // landed.
        for (std::size_t frame = 0; frame < 30 * 60 && !result.fail && !result.success; ++frame) {
            const float bar = rod.CalculateRodPos(tries && seen[frame], FRAME);
            result = fish.CalculateFishPos(bar, rod.rect_size(), FRAME);
            // The bar's position is its lower edge, so half its size is added to compare the fish
            // with the middle.
            seen.push_back(result.fish_pos > bar + rod.rect_size() / 2);
        }
        return result.success;
    };
    EXPECT_TRUE(lands("fish", true));
    for (const Def<FishDefinition>& fish : GameBalance::me()->fishes_data)
        EXPECT_FALSE(lands(fish->id, false)) << fish->id;
}

}  // namespace
