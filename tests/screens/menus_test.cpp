#include <filesystem>

#include "characters/player_character.h"
#include "engine/app/system.h"
#include "engine/core/files.h"
#include "foundation/text/kwl.h"
#include "furnished_world.h"
#include "game/game_settings.h"
#include "gui/dialog_gui.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/touch_input_gui.h"
#include "input/vorn_input.h"
#include "platform/platform_data.h"
#include "platform/platform_specific.h"
#include "screens/menus/credits_gui.h"
#include "screens/menus/in_game_menu_gui.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/menus/news_gui.h"
#include "screens/menus/options_menu_gui.h"
#include "screens/menus/rate_us_gui.h"
#include "screens/sleep_gui.h"

namespace {

using World = FurnishedWorld;
using engine::Key;

// One step to the right, or to the left.
void Turn(TestPlayer& you, const std::string& entry, bool forwards = true) {
    if (you.device() != Device::Gamepad)
        return static_cast<void>(you.Choose(entry + (forwards ? "/next" : "/previous")));
    you.PointAt(you.Find(entry)) && you.Press(forwards ? GameKey::SliderInc : GameKey::SliderDec);
}

TEST(GameMenus, LeadFromTheTitleIntoAGameAndOutWithEachDevice) {
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        TestWorld world;
        world.LeaveToMenu();
        TestPlayer you(world, device);
        you.ChooseText("menu_options") && you.CloseWindow();
        you.ChooseText("menu_play") && you.ChooseText("new game");
        you.WaitUntil(
            "the game begins",
            [] { return MainGame::game_started && TestWorld::character().control_enabled(); }, 30);
        you.Wait(2);

        you.Press(GameKey::IngameMenu) && you.ChooseText("menu_controls") && you.CloseWindow();
        you.ChooseText("menu_to_title") && you.Decline();
        you.Wait(0.1f);
        you.Press(GameKey::IngameMenu) && you.ChooseText("menu_to_title") && you.Confirm();
        you.WaitUntil("the title is back", [&] { return world.gui().main_menu->is_shown_and_top(); });
        you.Wait(1);
        EXPECT_FALSE(*MainGame::game_started);
        you.ChooseText("menu_exit");
        EXPECT_TRUE(engine::App::quitting());
    }
}

TEST(GameMenus, TheTouchThatWakesTheFingersIsForTheEntryBelowIt) {
    World world;
    world.you.Press(GameKey::IngameMenu) && world.you.ChooseText("menu_options");
    world.Wait(0.5f);
    const glm::vec2 place = TestPlayer::PlaceOf(*world.you.Find("back_button"));
    for (const auto phase : {engine::Touch::Phase::Began, engine::Touch::Phase::Ended}) {
        engine::Input::SetTouch(0, phase, place);
        world.Step();
    }
    EXPECT_TRUE(world.gui().ingame_menu->is_shown_and_top());
}

TEST(GameMenus, ClosingTheProgramAsksFirstAndLeavesTheSecondTime) {
    World world;
    for (const bool answered : {true, false}) {
        engine::App::Close();
        world.Wait(0.3f);
        EXPECT_FALSE(engine::App::quitting());
        ASSERT_TRUE(world.gui().dialog->is_shown_and_top());
        if (answered) world.you.Decline(), world.ExpectFreedom();
    }
    engine::App::Close();
    EXPECT_TRUE(engine::App::quitting());
}

TEST(GameMenus, VolumeAndLanguageCountAtOnce) {
    World world(Device::Gamepad);
    world.you.Press(GameKey::IngameMenu) && world.you.ChooseText("menu_options");
    world.you.Press(GameKey::SliderDec);  // of the first one, which has the focus
    Turn(world.you, "slider_music", false);
    Turn(world.you, "language_switcher", false);
    const GameSettings stored = PlatformSpecific::LoadGameSettings();
    EXPECT_EQ(stored.volume_music, 90);
    EXPECT_EQ(stored.volume_master, 90);
    EXPECT_EQ(stored.language, OptionsMenuGUI::Languages().back());
    EXPECT_TRUE(world.you.FindText("Borderless"));

    world.you.CloseWindow();
    EXPECT_TRUE(MainGame::paused());
    world.you.Press(GameKey::Select);
    EXPECT_TRUE(world.gui().options->is_shown_and_top()) << "the focus was where it had been";
}

TEST(GameMenus, AnotherScreenModeStaysOnlyWhenThePlayerSaysSo) {
    for (const bool in_game : {true, false}) {
        SCOPED_TRACE(in_game);
        World world;
        TestPlayer& you = world.you;
        in_game ? static_cast<void>(you.Press(GameKey::IngameMenu)) : world.LeaveToMenu();
        you.ChooseText("menu_options");
        const auto expect_the_page_again = [&] {
            EXPECT_TRUE(world.gui().options->is_shown_and_top());
            EXPECT_EQ(BaseGUI::opened_windows().size(), in_game ? 2 : 1);
            EXPECT_TRUE(!in_game || MainGame::paused());
            EXPECT_EQ(GameSettings::me().screen_mode, 0);
        };
        const auto try_another = [&] { Turn(you, "screen_mode_switcher"), you.CloseWindow(); };

        try_another();
        you.Decline();
        expect_the_page_again();
        try_another();
        you.Wait(9.5f);
        EXPECT_TRUE(world.gui().dialog->is_shown());
        you.Wait(1);
        expect_the_page_again();

        try_another();
        you.Confirm();
        you.Wait(11);
        EXPECT_EQ(PlatformSpecific::LoadGameSettings().screen_mode, 1);
        in_game ? world.ExpectFreedom() : static_cast<void>(you.Choose("play"));
    }
}

TEST(GameMenus, TheControlsPageRebindsAKey) {
    World world;
    TestPlayer& you = world.you;
    you.Press(GameKey::IngameMenu) && you.ChooseText("menu_controls");
    you.Choose("Attack/key") && you.Choose("Work/key");
    you.RightClick(you.Find("(frame)"));  // which closes the page at other times, as the next keys do
    you.Type(Key::Return);
    you.Choose("Map/key");
    you.Type(Key::Escape);
    const auto signs = [] {
        return GameKeyTip::GetIcon(GameKey::Attack) + GameKeyTip::GetIcon(GameKey::Work) +
               GameKeyTip::GetIcon(GameKey::Map);
    };
    EXPECT_EQ(signs(), "[Space] [Return] [M] ");
    EXPECT_EQ(you.Find("Work/key_value")->GetComponent<engine::Label>()->text(), "Return ");
    EXPECT_TRUE(you.FindText("controls_hint"));
    you.Choose("Map/key");
    you.Type(Key::Return);
    EXPECT_TRUE(you.FindText("controls_shared_key"));
    EXPECT_EQ(you.Find("Work/key_value")->GetComponent<engine::Label>()->text(),
              you.Find("Map/key_value")->GetComponent<engine::Label>()->text());
    you.Choose("reset");
    EXPECT_EQ(signs(), "[Space] [F] [M] ");
    KwL::LoadLanguageResource("es");
    EXPECT_EQ(signs(), "[Espacio] [F] [M] ");
}

TEST(GameMenus, TheEndCreditsRollAndEndTheGame) {
    World world;
    CreditsGUI& credits = *world.gui().credits;
    credits.OpenScrolling();
    const float start = credits.obj->local_position().y;
    world.Wait(2);
    EXPECT_NEAR(credits.obj->local_position().y - start, 2 * credits.scroll_speed, 2);
    world.you.CloseWindow();
    EXPECT_FALSE(*MainGame::game_started);
    EXPECT_EQ(BaseGUI::opened_windows().size(), 1);

    world.NewGame();
    world.you.Press(GameKey::IngameMenu) && world.you.ChooseText("menu_continue");
    world.ExpectFreedom();
}

TEST(GameMenus, NewsAreReadAndDrawn) {
    TestGame game;
    game.ExpectError("this is no date");
    const auto news = NewsItemData::ReadAll(R"json({
        "info": {"url": "link"},
        "upcoming": {"version": "2.0", "progress": 40, "date": "01.01.2020", "items": []},
        "1.9": {"visible": false, "date": "02.03.2026", "items": []},
        "1.6": {"date": "31.02.2026", "items": []},
        "1.5": {"date": "7.3.2026", "items": ["(+) bells", "(!) rats"]}})json");
    ASSERT_EQ(news.size(), 4);
    EXPECT_EQ(*NewsGUI::update_url, "link");
    EXPECT_EQ(*NewsGUI::last_ver, 1.5f);

    auto& entry = *engine::Resources::LoadTemplate("gui/main_menu")
                       ->GetComponentInChildren<NewsItemGUI>(engine::Among::All);
    entry.Draw(news[1]);
    EXPECT_EQ(entry.eta->text(), "ETA: 1 d");
    entry.Draw(news[3]);
    EXPECT_EQ(entry.release_date->text(), "07 Mar 2026");
    EXPECT_EQ(entry.items->text(), "[ffff00][+][-] bells\n[ff0000][!][-] rats\n");
}

// Gives the callbacks in the order in which they came.
std::string Sleep(World& world) {
    const auto heard = Shared<std::string>::Make();
    const auto note = [heard](const char* word) { return Callback<>([heard, word] { *heard += word; }); };
    world.gui().sleep_gui->Open(note("asleep "), note("awake"), note("not tired"), note("saved "));
    world.WaitUntil("the player wakes", [&] { return !world.gui().sleep_gui->is_shown(); });
    return *heard;
}

TEST(Resting, SleepRunsTenfoldEndsByItselfAndSaves) {
    World world;
    EXPECT_EQ(Sleep(world), "not tired");
    world.Give("t_nut", 7);
    world.player().set_energy(static_cast<float>(world.save().max_energy) - 15);
    world.player().set_hp(static_cast<float>(world.save().max_hp) - 5);
    const double before = engine::Time::unscaled_now();
    EXPECT_EQ(Sleep(world), "asleep saved awake");
    EXPECT_NEAR(engine::Time::unscaled_now() - before, 1 + 2 + 1, 0.2);
    EXPECT_TRUE(world.Logged("Autosave: done"));
    world.ExpectFreedom();

    world.Load();
    EXPECT_EQ(world.bag().GetItemsCount("t_nut"), 7);
    EXPECT_EQ(world.player().energy(), world.save().max_energy);
    EXPECT_EQ(world.player().hp(), world.save().max_hp);
}

TEST(Resting, ThePlayerIsToldWhenTheDiskFails) {
    World world;
    world.ExpectError("rror");
    const std::string folder = engine::DataFolder();
    engine::SetDataFolder("/dev/null/no_folder");
    world.player().set_energy(99);
    EXPECT_EQ(Sleep(world), "asleep saved awake");
    engine::SetDataFolder(folder);
    EXPECT_FALSE(world.Logged("Autosave: done"));
    EXPECT_EQ(world.gui().dialog->label_1->text(), KwL::L("SaveErrorPrompt"));
    world.you.Confirm();
    world.ExpectFreedom();
}

TEST(Resting, WaitingLastsUntilItIsStopped) {
    World world;
    world.player().set_energy(50);
    world.player().SetParam("sleep_k_add", 1);
    world.gui().waiting_gui->Open(nullptr, nullptr);
    world.Wait(3);
    EXPECT_NEAR(world.player().energy(), 60, 0.3);
    world.Wait(9);
    EXPECT_EQ(world.player().energy(), world.save().max_energy);
    EXPECT_EQ(engine::Time::scale(), 10);
    world.you.Press(GameKey::Interaction);
    world.ExpectFreedom();
    EXPECT_FALSE(world.Logged("Autosave"));
}

TEST(RatePrompt, ComesOnceAndOpensOnlyAddressesThatAreSetUp) {
    const struct {
        const char* star;
        bool set_up;
        std::vector<std::string> opened;
    } cases[] = {
        {"star_5", false, {}},
        {"star_2", false, {}},
        {"star_5", true, {"https://app.test/org.tombrel.game", "https://web.test/org.tombrel.game"}},
        {"star_2", true, {"mailto:a@b.test?subject=Tombrel%20Review%20&body="}},
    };
    for (const auto& one : cases) {
        World world(Device::Gamepad);
        std::vector<std::string> opened;
        engine::System::SetAddressOpener(
            [&](const std::string& address) { return opened.push_back(address), false; });
        if (one.set_up) {
            PlatformData::me().store_app_link = "https://app.test/";
            PlatformData::me().store_web_link = "https://web.test/";
            PlatformData::me().REVIEW_EMAIL = "a@b.test";
        }
        world.player().SetParam("rate_us", 1);
        world.player().set_energy(99);
        Sleep(world);
        world.you.Choose("_submit_button");
        world.you.Choose(one.star) && world.you.Choose("_submit_button");
        EXPECT_EQ(opened, one.opened);
        EXPECT_EQ(world.player().GetParamInt("rate_us"), 0);
        world.gui().rate_us_gui->Open();
        EXPECT_TRUE(BaseGUI::all_guis_closed());
    }
}

TEST(TouchPanel, ComesWithTheFirstFingerAndFeelsTwoAtOnce) {
    World world;
    const StickUI& stick = *world.gui().touch_gui->stick();
    EXPECT_FALSE(stick.active());
    world.you.Use(Device::Fingers);
    world.you.Steer({0.5f, 0});
    world.you.Hold(GameKey::Work);
    world.Step(2);
    EXPECT_TRUE(VornInput::GetKeyDown(GameKey::Work));
    world.Step();
    EXPECT_TRUE(VornInput::GetKey(GameKey::Work) && !VornInput::GetKeyDown(GameKey::Work));
    EXPECT_NEAR(VornInput::GetDirection().x, 0.5, 0.03);

    world.you.Release(GameKey::Work);
    world.Step(2);
    EXPECT_FALSE(VornInput::GetKey(GameKey::Work));
    EXPECT_NEAR(VornInput::GetDirection().x, 0.5, 0.03);

    // A window takes the joystick from under the finger.
    world.you.Press(GameKey::IngameMenu);
    world.Step();
    EXPECT_EQ(VornInput::GetDirection(), glm::vec2(0));
    world.you.Steer({0, 0});
    world.you.CloseWindow();
    world.ExpectFreedom();
    world.you.Use(Device::KeyboardAndMouse);
    EXPECT_FALSE(stick.active());
}

}  // namespace
