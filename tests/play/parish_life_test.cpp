// What only shows when the rules meet the real parish.

#include <gtest/gtest.h>

#include "environment/environment_engine.h"
#include "environment/environment_preset.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "map/world_map.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/game_gui.h"
#include "screens/menus/main_menu_gui.h"
#include "story/gs.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

TEST(ParishLife, WhoDiesInTheCryptComesToInTheLightOfTheCottage) {
    TestWorld world({}, {.real_world = true});
    MainGame::me->TeleportToDungeonLevel(1);
    world.Step(10, 0.1f);
    world.player().set_hp(0);
    world.Step(30, 0.1f);
    ASSERT_TRUE(TestPlayer(world).Confirm());
    world.Step(40, 0.1f);
    EXPECT_EQ((*EnvironmentEngine::cur_preset)->name, "cottage");
}

TEST(ParishLife, TheBagOpenedWhileLeavingStaysBehind) {
    TestWorld world({}, {.real_world = true});
    TestPlayer player(world);
    player.Wait(1);
    ASSERT_TRUE(player.Press(GameKey::IngameMenu) && player.ChooseText("menu_to_title") && player.Confirm());
    player.Type(engine::Key::I);
    ASSERT_TRUE(world.gui().game_gui->is_shown());
    ASSERT_TRUE(player.WaitUntil("the menu", [&] { return world.gui().main_menu->is_shown(); }));
    EXPECT_FALSE(world.gui().game_gui->is_shown());
}

TEST(ParishLife, ASermonFromTheVestryChestIsUsedUp) {
    TestWorld world({}, {.real_world = true});
    TestPlayer player(world);
    const Ref<WorldGameObject> pulpit = WorldMap::GetWorldGameObjectByCustomTag("church_pulpit");
    for (const auto& chest : WorldMap::GetWorldGameObjectsByObjId("chest")) {
        if (chest->GetMyWorldZoneId() == "church") chest->AddToInventory("sermon:1", 1);
    }
    const int sermons = world.Count("sermon:1");
    world.MovePlayerTo(pulpit->pos() / 96.0f + glm::vec2(0, -1));
    ASSERT_TRUE(player.Interact(pulpit));
    ASSERT_TRUE(player.Choose("main_ingredient"));
    ASSERT_TRUE(player.ChooseItem("sermon:1"));
    world.gui().pray_craft->OnPrayButtonPressed();
    world.Step(2);
    EXPECT_EQ(world.Count("sermon:1"), sermons - 1);
}

TEST(ParishLife, TheCartBringsOneBodyWhereverASaveCatchesIt) {
    TestWorld world({}, {.real_world = true});
    const int bodies = world.Count("body");
    GS::RunFlowScript("deliver_body");
    int loads = 0;
    do {
        world.Step(14, 0.2f);
        world.Save();
        world.Load();
    } while (world.Find("cart")->cur_gd_point != "default_destroy_point" && ++loads < 20);
    EXPECT_LT(loads, 20);
    EXPECT_EQ(world.Count("body"), bodies + 1);
}

}  // namespace
