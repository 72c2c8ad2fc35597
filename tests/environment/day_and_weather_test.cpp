/*
 * Checks how the clock and the weather of the environment engine turn time into what the camera
 * shows. Several tests stop the clock, set the share of the day by hand, update the weather and
 * then read a weather state or the camera's effects. Weather is given as entries with a start, a
 * rise, a value and a fall, on three lines: nature, local and forced. Sky and the clock are
 * reached through global pointers, so a test that uses them needs its TestWorld first, and clears
 * old entries with ResetStates when it plays several scenes in one world.
 */
#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "engine/render/ambient_light.h"
#include "engine/scene/scene_object.h"
#include "environment/colour_tables.h"
#include "environment/environment_engine.h"
#include "environment/environment_preset.h"
#include "environment/smart_controller.h"
#include "environment/smart_weather_state.h"
#include "environment/time_of_day.h"
#include "environment/weather_preset.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/world_zone.h"
#include "story/gs.h"
#include "story/quest_system.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

using State = EnvironmentEngine::State;

namespace {

EnvironmentEngine& Sky() { return *EnvironmentEngine::me; }
SmartWeatherState& Rain() { return *Sky().FindStateByType(WeatherType::Rain); }

const TestWorld::Content STORM = {{"data/Weather/t_storm", R"({"type": "WeatherPreset", "preset_atoms": [
    {"type": "Rain", "value": 1}, {"type": "Fog", "value": 0.5},
    {"type": "LUT", "value": 0.75, "lut_texture": "colors_overcast"}]})"}};

// Start 1 is the first midnight: whole numbers count the days from 1, and the rest is the share of
// the day.
void Bring(const std::string& weather) {
    for (const auto& entry :
         SwitchableWeatherState::GetStatesFromPreset(1, *WeatherPreset::GetPreset(weather))) {
        Sky().AddLocalWeatherState(entry);
    }
}

// All that the camera does to the picture for the weather.
std::string WeatherInThePicture() {
    const engine::SceneObject& camera = MainGame::me->object();
    const auto* rain = camera.GetComponent<engine::ScreenRain>();
    std::string picture = rain->enabled() ? engine::FormatText("rain {0:0.#}", {rain->fade}) : "dry";
    if (MainGame::me->world_root->FindChild("fog objects")->active_self()) picture += ", fog";
    for (const auto& grading : camera.GetComponent<LUTController>()->color_effects) {
        if (grading->enabled())
            picture += engine::Join(", ", grading->blend_table->name, " ", grading->blend);
    }
    return picture;
}

TEST(DayClock, ADayLasts450SecondsAndEndsOnce) {
    TestWorld world(
        {{"quests", R"([{"id": "t_midnight", "start_key": ["end_of_day"], "start_trigger": 1}])"}});
    // From noon, 224 of 450 seconds reach 0.998 of the day, just short of midnight. The other 226
    // complete one whole day, to noon of the second: 2.5.
    TimeOfDay::me->SetTimeK(0.5f);
    world.Step(224, 1);
    EXPECT_EQ(world.save().day, 1);
    EXPECT_FALSE(world.Logged("#weather#"));
    world.Step(226, 1);
    EXPECT_NEAR(MainGame::game_time(), 2.5f, 0.001f);
    EXPECT_TRUE(world.save().quests->IsQuestCurrent("t_midnight"));
    EXPECT_EQ(std::ranges::count_if(
                  world.log(), [](const auto& line) { return line.starts_with("#weather#Weather for"); }),
              4);

    GS::SetPlayerEnable(false, false);
    const float stopped_at = MainGame::game_time();
    world.Step(10, 1);
    EXPECT_EQ(MainGame::game_time(), stopped_at);
}

TEST(DayClock, AtMidnightQuestsComeBeforeWeatherAndVendors) {
    TestWorld world(
        {{"quests", R"([{"id": "t_midnight", "start_key": ["end_of_day"], "start_trigger": 1}])"}});
    TimeOfDay::me->SetTimeK(1);
    world.Step();
    const auto log = world.log();
    auto line = log.begin();
    for (const char* step : {"Start Quest id = t_midnight", "Weather for night: [2:", "vendors level up"}) {
        // Each search starts at the line found before, so the three must come in this order; after
        // a miss the later ones fail as well.
        line = std::find_if(line, log.end(),
                            [&](const std::string& text) { return text.find(step) != std::string::npos; });
        EXPECT_NE(line, log.end()) << step;
    }
}

TEST(DayClock, BlendsTheColourTablesOfTheHours) {
    TimeOfDay clock;
    clock.lut_times = {0.2f, 0.5f, 0.8f};
    for (int i = 0; i < 3; ++i) clock.lut_textures.push_back(Shared<engine::Texture>::Make(1, 1));
    // From 0.2 to 0.5 the first table gives way to the second, so 0.35 is half-way. The last
    // change runs from 0.8 to midnight, not to 0.2: 0.9 is half of it, and 0.1 shows it complete.
    // At 0.2005 plain division gives 0.0017, more than the tolerance, yet 0 is expected: so small
    // a blend counts as none.
    for (const auto& [time, first, blend] :
         {std::tuple(0.35f, 0, 0.5f), {0.9f, 2, 0.5f}, {0.1f, 2, 1.0f}, {0.2005f, 0, 0.0f}}) {
        const auto tables = clock.CalculateLutBlend(time);
        EXPECT_EQ(tables.t1, clock.lut_textures[first]) << time;
        EXPECT_EQ(tables.t2, clock.lut_textures[(first + 1) % 3]) << time;
        EXPECT_NEAR(tables.blend, blend, 0.001f) << time;
    }
}

TEST(Weather, FollowsItsThreeLines) {
    TestWorld world;
    Sky().DisableAutoTime();
    // Times are hundredths of the first day.
    const auto day = [](float time) { return 1 + time / 100; };
    const auto rain = [&](const char* name, float start, float attack, float value) {
        return SwitchableWeatherState{
            .preset_name = name, .t_start = day(start), .t_atk = attack / 100, .value = value};
    };
    const auto nature = [&] { Sky().AddNatureWeatherState(rain("a", 10, 10, 1)); };
    // Returns the removal for later, so time is captured by value; a reference to it would dangle.
    const auto call_off = [&](float time) {
        return [&, time] { Sky().TryRemoveNatureWeatherState("a", day(time), 0.1f); };
    };
    struct Moment {
        float time, level;
        std::function<void()> then;
    };
    // Rain a rises from 10 to 20, hence 0.5 at 15, and asking twice changes nothing. Called off at
    // 40 it falls for 10, so 47.5 leaves 0.25. Called off while it comes, it turns round without
    // reaching 1 and falls at the same speed: 0.5 at 15, 0.2 at 18. Called back there, it climbs
    // on from 0.2 and has 0.5 at 21.
    const std::map<std::string, std::vector<Moment>> timelines = {
        {"it comes, stays and goes",
         {{5, 0, nature},
          {9, 0},
          {15, 0.5f},
          {15, 0.5f},
          {30, 1, call_off(40)},
          {39, 1},
          {47.5f, 0.25f},
          {51, 0}}},
        {"called off while it comes",
         {{5, 0, nature}, {14, 0.4f, call_off(14.9f)}, {15, 0.5f}, {18, 0.2f}, {21, 0}}},
        {"and called back",
         {{5, 0, nature},
          {14, 0.4f, call_off(14.9f)},
          {15, 0.5f},
          {18, 0.2f, [&] { Sky().AddNatureWeatherState(rain("a", 18, 10, 1)); }},
          {21, 0.5f},
          {60, 1}}},
        {"local over nature, forced over both",
         {{5, 0, nature},
          {25, 1, [&] { Sky().AddLocalWeatherState(rain("b", 30, 10, 3)); }},
          {35, 2,
           [&] {
               // The local rain changes 1 into 3 between 30 and 40, so 35 gives 2. This entry then
               // goes to 0 from 40 to 50, stays until 60 and lets go by 70: 1.5 at 45 and again at
               // 65. The local one lasts underneath and is back at 3 by 75.
               Sky().AddForcedWeatherState(
                   {.t_flat = 0.1f, .t_dec = 0.1f, .t_start = day(40), .t_atk = 0.1f, .value = 0});
           }},
          {45, 1.5f},
          {55, 0},
          {65, 1.5f},
          {75, 3, [&] { Sky().TryRemoveLocalWeatherState("b", day(80), 0.1f); }},
          {85, 2},
          {95, 1}}},
    };
    for (const auto& [name, moments] : timelines) {
        Sky().ResetStates();
        for (const Moment& moment : moments) {
            TimeOfDay::me->SetTimeK(moment.time / 100);
            Sky().UpdateWeather();
            EXPECT_NEAR(Rain().value, moment.level, 0.001f) << name << ", at " << moment.time;
            // Comes after the check, so it changes later moments and not its own.
            if (moment.then) moment.then();
        }
    }
}

TEST(Weather, NeverMakesTheSkyJumpFromOneToTheNext) {
    TestWorld world;
    Sky().DisableAutoTime();
    constexpr float SECOND = TimeOfDay::FromSecondsToTimeK(1), CHANGE = 1.5f;
    const auto plan = [](const std::string& weather, float start) {
        for (const auto& entry :
             SwitchableWeatherState::GetStatesFromPreset(start, *WeatherPreset::GetPreset(weather))) {
            Sky().AddNatureWeatherState(entry);
        }
    };
    // Days count from 1, while SetTimeK takes the share of the day. The blends are added up, so
    // one table handing over evenly to another counts as no change.
    const auto darkness_at = [](float time) {
        TimeOfDay::me->SetTimeK(time - 1);
        Sky().UpdateWeather();
        float sum = 0;
        for (const auto& grading : MainGame::me->object().GetComponent<LUTController>()->color_effects) {
            if (grading->enabled()) sum += grading->blend;
        }
        return sum;
    };
    const auto weathers = {"clear", "mist", "fog", "overcast", "drizzle", "rain"};
    for (const char* from : weathers) {
        for (const char* to : weathers) {
            Sky().ResetStates();
            plan(from, 1.2f);
            // The removal goes by name, so it has to come before the new entry: from and to are
            // the same weather in six of the 36 pairs.
            Sky().TryRemoveNatureWeatherState(from, CHANGE, 10 * SECOND);
            plan(to, CHANGE);
            float before = darkness_at(CHANGE - SECOND), largest_step = 0;
            // Samples are a tenth of a second apart, from one second before the change to 20 after
            // it. With steps under 0.02 a blend from 0 to 1 needs more than 50 of them, over five
            // seconds.
            for (float time = CHANGE - SECOND; time < CHANGE + 20 * SECOND; time += SECOND / 10) {
                const float now = darkness_at(time);
                largest_step = std::max(largest_step, std::abs(now - before));
                before = now;
            }
            EXPECT_LT(largest_step, 0.02f) << from << ", then " << to;
        }
    }
}

TEST(Weather, ShowsOutdoorsOnlyComesBackFromASaveAndEndsWithTheGame) {
    TestWorld world(STORM);
    Bring("t_storm");
    world.Step(20, 0.1f);
    EXPECT_NEAR(Rain().cur_amount(), 0.5f, 0.03f);
    world.Step(25, 0.1f);
    const std::string storm = "rain 1, fog, colors_overcast 0.75";
    EXPECT_EQ(WeatherInThePicture(), storm);

    // Indoors the weather is hidden but not forgotten, so it is back in full two steps after the
    // return.
    Sky().SetEngineGlobalState(State::Inside);
    world.Step(2);
    EXPECT_EQ(WeatherInThePicture(), "dry");
    Sky().SetEngineGlobalState(State::RealTime);
    world.Step(2);
    EXPECT_EQ(WeatherInThePicture(), storm);

    world.Save();
    world.Load();
    EXPECT_EQ(WeatherInThePicture(), storm);
    world.LeaveToMenu();
    world.NewGame();
    EXPECT_EQ(WeatherInThePicture(), "dry");
    EXPECT_EQ(MainGame::me->object().GetComponents<LUTController>().size(), 1u);
}

TEST(Places, BringTheirOwnLight) {
    TestWorld world({{"data/Environment presets/t", R"({"type": "EnvironmentPreset", "lut": "colors_overcast",
                        "ambient_light_override": true, "ambient_grd": [{"time": 0, "color": "0000ff"}]})"}});
    const auto preset = [] {
        return *EnvironmentEngine::cur_preset ? (*EnvironmentEngine::cur_preset)->name : "";
    };
    Sky().SetEngineGlobalState(State::Inside);
    EXPECT_EQ(preset(), "inside");
    // The second part of the tag names the preset. With the ending b that is t, while tp_t_a below
    // leads to the usual inside.
    Sky().ChangeEnvironment("tp_t_hatch_2_b");
    EXPECT_EQ(preset(), "t");
    EXPECT_LT(engine::AmbientLight::color().r, 0.1f);
    world.Wait(1);
    const engine::ColorGrading& grading = *Sky().lut->lut;
    // Once a blend is over, the picture comes wholly from one of the two slots. Which one it is
    // may vary, so blend tells where to look.
    ASSERT_THAT(grading.blend, testing::AnyOf(0, 1));
    EXPECT_EQ((grading.blend ? grading.blend_table : grading.table)->name, "colors_overcast");

    world.ExpectError("Unknown teleport_tag format: tp_a");
    Sky().ChangeEnvironment("tp_a");
    Sky().ChangeEnvironment("tp_t_a");
    EXPECT_EQ(preset(), "inside");
    Sky().SetEngineGlobalState(State::RealTime);
    EXPECT_EQ(preset(), "");
}

TEST(Places, WithoutTheUsualPresetItIsSaidOnce) {
    // The file holds another type, so it can't be loaded as an environment preset. Five more steps
    // must not report it again.
    TestWorld world({{"data/Environment presets/inside", R"({"type": "WeatherPreset"})"}});
    world.ExpectError("inside");
    Sky().SetEngineGlobalState(State::Inside);
    world.Step(5);
    EXPECT_EQ(std::ranges::count(world.log(), "Couldn't load env.preset = inside"), 1);
}

TEST(Weather, TheOlderKindTurnsRoundWhereItIs) {
    WeatherState weather;
    weather.Set(WeatherState::SetMethod::ImmidiateOn);
    // Five of ten seconds out leave 0.5, and 2.5 back in give 0.75, with no jump to either end.
    // Another 2.5 bring it to 1, and after the next 20 seconds it is gone by itself.
    weather.DoFadeOut(10);
    weather.StateUpdate(5);
    weather.Set(WeatherState::SetMethod::Fade);
    weather.StateUpdate(2.5f);
    EXPECT_FLOAT_EQ(weather.amount(), 0.75f);
    for (const float seconds : {2.5f, 10.0f, 10.0f}) weather.StateUpdate(seconds);
    EXPECT_EQ(weather.amount(), 0);
}

// Only with TOMBREL_SCREENS set: pictures of the starter world in build/screens.
TEST(Weather, Pictures) {
    if (!std::getenv("TOMBREL_SCREENS")) GTEST_SKIP();
    TestWorld world({}, {.real_world = true});
    Sky().SetEngineGlobalState(State::RealTime);
    Sky().ApplyEnvironmentPreset(nullptr);
    world.MovePlayerTo(glm::vec2(WorldZone::GetZoneByID("graveyard")->GetBounds().center()) / 96.0f +
                       glm::vec2(0, 4));
    Sky().DisableAutoTime();
    for (const auto& [name, time] : {std::pair("dawn", 0.24f),
                                     {"noon", 0.5f},
                                     {"sunset", 0.74f},
                                     {"evening", 0.86f},
                                     {"night", 0.02f},
                                     {"rain", 0.5f},
                                     {"fog", 0.3f}}) {
        TimeOfDay::me->SetTimeK(time);
        Sky().ResetStates();
        // The name is a plain char pointer, so == without std::string would compare addresses.
        if (name == std::string("rain") || name == std::string("fog")) Bring(name);
        world.Step(40, 0.5f);
        world.Screenshot(engine::Join("sky_", name));
    }
}

}  // namespace
