/*
 * Settings text is handed to a game run by TestGame, or left behind by one, and what comes through
 * is read from GameSettings::me(), PlatformSpecific or the state of the engine. The text is kept
 * in Preferences under the key "settings" and is put there before the game that reads it starts.
 * Where a test touches stored settings, its SaveFolder is declared first, so that it is destroyed
 * only after the game.
 */
#include <gtest/gtest.h>

#include "engine/audio/audio.h"
#include "engine/gui/widget.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/kwl.h"
#include "game/game_settings.h"
#include "gui/gui_elements.h"
#include "platform/platform_specific.h"
#include "support/save_folder.h"
#include "support/test_game.h"

using engine::Input;
using engine::Key;
using engine::Preferences;

TEST(Settings, OutliveTheRun) {
    const SaveFolder folder;
    {
        TestGame game;
        GameSettings& settings = GameSettings::me();
        EXPECT_EQ(settings.volume_speech, 100);
        EXPECT_EQ(settings.cursor_mode, GameSettings::CursorMode::Software);
        settings.volume_music = 50;
        settings.language = "de";
        settings.keys_binding_json = "of an earlier day";  // gives way to the bindings that hold
        settings.ApplyVolume();
        using engine::Channel, engine::Mixer;
        EXPECT_NEAR(engine::Audio::mixer().Gain(Channel::Music), Mixer::Factor(-20.2f), 0.001f);
        EXPECT_NEAR(engine::Audio::mixer().Gain(Channel::Speech), Mixer::Factor(9), 0.02f);
    }
    // The game ended with the scope above, so this is what it left behind. The text is compared
    // whole: a new, renamed or moved field changes it. The cursor_mode of 2 is the Software found
    // at the start.
    EXPECT_EQ(
        Preferences::Get("settings"),
        R"({"volume_master":100,"volume_music":50,"volume_sfx":100,"volume_speech":100,"screen_mode":0,)"
        R"("cursor_mode":2,"language":"de","res_x":0,"res_y":0,"vsync_mode":0,)"
        R"("keys_binding_json":""})");
    TestGame game;
    EXPECT_EQ(GameSettings::me().volume_music, 50);
}

TEST(Settings, TakeTheDefaultsForWhatCannotBeRead) {
    const SaveFolder folder;
    struct Case {
        const char* stored;
        const char* error;
        int volume_sfx;
    };
    // An empty text is no error. The third lacks its closing brace and is reported by line, the
    // fourth is sound JSON with a wrong type and is reported by field, and 7 is JSON but no
    // object.
    const Case cases[] = {
        {"", nullptr, 100},
        {R"({"volume_sfx":30})", nullptr, 30},
        {R"({"volume_sfx":30)", "Error loading game settings: line 1", 100},
        {R"({"volume_sfx":"loud"})", "Error loading game settings at volume_sfx", 100},
        {"7", "Error loading game settings", 100},
    };
    for (const Case& one : cases) {
        ASSERT_TRUE(Preferences::Set("settings", one.stored));
        TestGame game;
        if (one.error) game.ExpectError(one.error);
        EXPECT_EQ(GameSettings::me().volume_sfx, one.volume_sfx) << one.stored;
        EXPECT_EQ(GameSettings::me().volume_master, 100);
    }
}

TEST(Settings, HeldKeysResetTheVideo) {
    const SaveFolder folder;
    ASSERT_TRUE(Preferences::Set("settings", R"({"screen_mode":2,"res_x":640,"res_y":480,"volume_sfx":30})"));
    TestGame game;
    // Before each key the width is still 640, so two held keys are not yet enough; the third
    // brings the reset.
    for (const Key key : {Key::RightShift, Key::LeftAlt, Key::LeftControl}) {
        EXPECT_EQ(PlatformSpecific::LoadGameSettings().res_x, 640);
        Input::SetKey(key, true);
        game.Step();  // one after the other, and held
    }
    const GameSettings settings = PlatformSpecific::LoadGameSettings();
    EXPECT_EQ(settings.screen_mode, 0);
    EXPECT_EQ(settings.res_x, 1920);
    EXPECT_EQ(settings.res_y, 1080);
    EXPECT_EQ(settings.volume_sfx, 30);
}

TEST(Settings, ApplyToTheRunningGame) {
    const SaveFolder folder;
    TestGame game;
    engine::Screen::Resize(1600, 900);
    GameSettings& settings = GameSettings::me();
    settings.ApplyScreenMode();
    EXPECT_EQ(settings.res_x, 1600);
    EXPECT_TRUE(game.Logged("Applied resolution: ResolutionConfig [1600x900"));

    settings.language = "de";
    settings.ApplyLanguageChange();
    EXPECT_EQ(KwL::GetCurLng(), "de");
    // French is loaded behind the back of the settings, whose language is still "de". If the
    // second call loaded German again, it would show here.
    KwL::LoadLanguageResource("fr");
    settings.ApplyLanguageChange();  // nothing new
    EXPECT_EQ(KwL::GetCurLng(), "fr");
}

TEST(Platform, KeepsTheGuiBesideTheNotch) {
    TestGame game;
    GUIElements::me = &engine::SceneObject::Create("gui").AddComponent<GUIElements>();
    engine::Widget& gui = engine::SceneObject::Create("screen size").AddComponent<engine::Widget>();
    GUIElements::me->screen_size_widget = &gui;
    engine::Screen::Resize(1600, 900);  // two pixels for each of the GUI
    gui.SetWidth(800);
    PlatformSpecific::ApplyScreenSafeZones();
    EXPECT_EQ(gui.width(), 800);
    engine::Screen::SetSafeArea({{88, 0}, {1600, 900}});
    // A second call must not narrow the widget further: taking 88 off twice would leave 624, not
    // 712.
    for (int call = 0; call < 2; ++call) PlatformSpecific::ApplyScreenSafeZones();
    EXPECT_EQ(gui.width(), 800 - 88);
}
