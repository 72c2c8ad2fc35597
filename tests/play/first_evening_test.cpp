// From the title to a loaded game, in the starter world and by the player's own hands.

#include <gtest/gtest.h>

#include "characters/player_character.h"
#include "environment/environment_engine.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/loading_gui.h"
#include "map/world_map.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/sleep_gui.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

// With TOMBREL_SCREENS set, the test leaves pictures of its way in build/screens.
void Look(const std::string& name) {
    // Without the variable getenv gives null, and nothing is drawn or written.
    if (std::getenv("TOMBREL_SCREENS")) TestGame::Screenshot("first_evening_" + name);
}

// The loading screen may still cover a game that has started, so both are asked.
bool IsPlaying() { return MainGame::game_started && !LoadingGUI::is_shown(); }

Ref<WorldGameObject> Tagged(const std::string& tag) { return WorldMap::GetWorldGameObjectByCustomTag(tag); }

bool IsIndoors() { return EnvironmentEngine::me->data->state == EnvironmentEngine::State::Inside; }

// Passed means that indoors and outdoors have changed places and that he can move again. A door
// between two rooms would never satisfy this.
bool GoThrough(TestPlayer& player, const std::string& door) {
    // Has to be read before the door is used, or there would be nothing to compare with.
    const bool was_indoors = IsIndoors();
    if (!player.Interact(Tagged(door))) return false;
    return player.WaitUntil("the other side of " + door, [&] {
        return IsIndoors() != was_indoors && TestWorld::character().control_enabled();
    });
}

// One long evening in which each step needs the one before, hence ASSERT for the way and EXPECT
// for what is only looked at.
TEST(FirstEvening, NewGameWorkSleepLeaveAndLoad) {
    TestWorld world({}, {.real_world = true, .at_main_menu = true});
    TestPlayer player(world);
    player.Wait(0.5f);
    Look("title");
    ASSERT_TRUE(player.ChooseText("menu_play"));
    ASSERT_TRUE(player.Choose("new game"));
    player.Wait(0.35f);
    Look("loading");
    ASSERT_TRUE(player.WaitUntil("the intro", [&] { return world.Logged("StartPlayingGame 3"); }));
    // Well into the intro the game must not count as started. The second run of steps takes the
    // test further before it waits for play.
    world.Step(70, 0.1f);
    EXPECT_FALSE(*MainGame::game_started);
    Look("intro");
    world.Step(65, 0.1f);
    ASSERT_TRUE(player.WaitUntil("play", IsPlaying));
    player.Wait(1);
    Look("start");

    EXPECT_TRUE(IsIndoors());
    world.Equip("axe_1");
    ASSERT_TRUE(GoThrough(player, "tp_cottage_b"));
    const Ref<WorldGameObject> tree = Tagged("first_tree");
    // The tree isn't replaced: the same object changes its obj_id, so the reference and its
    // unique_id stay good for the stump.
    ASSERT_TRUE(player.WorkUntil(tree, [&] { return tree->obj_id == "stump"; }));
    player.Wait(0.3f);
    Look("felled");
    player.Wait(2);
    // Loading builds the world again, so the stump is remembered by its id and looked up afresh
    // after it.
    const std::int64_t stump = tree->unique_id;
    const int wood = world.Count("wood");
    EXPECT_GT(wood, 0);
    EXPECT_LT(world.player().energy(), 100);

    ASSERT_TRUE(GoThrough(player, "tp_cottage_a"));
    ASSERT_TRUE(player.Interact(Tagged("home_bed")));
    ASSERT_TRUE(player.WaitUntil(
        "the save", [&] { return world.Logged("Autosave: done"); }, 30));
    ASSERT_TRUE(player.WaitUntil("morning", [&] { return !world.gui().sleep_gui->is_shown(); }));
    // Taken once the save is done and he is awake. After loading, the clock has to be within 0.01
    // of this, the second of waiting included.
    const float saved_at = MainGame::game_time();

    ASSERT_TRUE(player.Press(GameKey::IngameMenu));
    ASSERT_TRUE(player.ChooseText("menu_to_title"));
    ASSERT_TRUE(player.Confirm());
    // The menu may be there behind the loading screen, so the test waits for that to go before it
    // chooses anything.
    ASSERT_TRUE(player.WaitUntil(
        "the menu", [&] { return world.gui().main_menu->is_shown() && !LoadingGUI::is_shown(); }));
    Look("title_again");
    ASSERT_TRUE(player.ChooseText("menu_play"));
    player.Wait(0.1f);
    Look("saves");
    ASSERT_TRUE(player.Choose("slot 1"));
    ASSERT_TRUE(player.WaitUntil("play again", IsPlaying));
    player.Wait(1);
    Look("loaded");

    EXPECT_NEAR(MainGame::game_time(), saved_at, 0.01f);
    EXPECT_EQ(world.Count("wood"), wood);
    EXPECT_EQ(WorldMap::GetWorldGameObjectByUniqueId(stump)->obj_id, "stump");
    EXPECT_TRUE(IsIndoors());
    // Shows that the loaded game can also be played: the door answers and he gets control back.
    EXPECT_TRUE(GoThrough(player, "tp_cottage_b"));
}

}  // namespace
