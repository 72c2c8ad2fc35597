#include "data/definitions/game_balance.h"
#include "engine/render/sprite.h"
#include "foundation/text/kwl.h"
#include "furnished_world.h"
#include "gui/dialog_gui.h"
#include "gui/widgets.h"
#include "screens/game_gui.h"
#include "screens/map_gui.h"
#include "screens/npcs_list_gui.h"
#include "screens/tech_tree_gui.h"
#include "screens/tech_tree_items.h"
#include "screens/tech_unlock_dialog_gui.h"

namespace {

using World = FurnishedWorld;

bool Knows(const char* tech) { return std::ranges::count(World::save().unlocked_techs, tech) > 0; }

TEST(GameWindow, KeysSwitchItsTabs) {
    World world;
    const GameGUI& window = *world.gui().game_gui;
    const auto expect_after = [&](GameKey key, GameTabType tab) {
        world.you.Press(key);
        EXPECT_EQ(window.current_tab_type(), tab) << engine::Join(key);
        EXPECT_EQ(BaseGUI::opened_windows().size(), 2) << engine::Join(key);
        EXPECT_TRUE(MainGame::paused());
    };
    expect_after(GameKey::Techs, GameTabType::Techs);
    expect_after(GameKey::Map, GameTabType::Map);
    expect_after(GameKey::Map, GameTabType::Map);
    world.you.Choose("tab_NPCs");
    world.you.RightClick(world.you.Find("tab_Map"));
    world.you.Press(GameKey::GameGUI);
    world.ExpectFreedom();

    world.you.Use(Device::Gamepad);
    expect_after(GameKey::GameGUI, GameTabType::NPCs);
    expect_after(GameKey::NextTab, GameTabType::Map);
    expect_after(GameKey::NextTab, GameTabType::Inventory);
    expect_after(GameKey::PrevTab, GameTabType::Map);
}

TEST(TechPage, AreBoughtAndLightTheirLinesWithEachDevice) {
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        World world(device);
        TestPlayer& you = world.you;
        const auto line = [&] {
            return you.Find("t_root -> t_leaf")
                ->GetComponentInChildren<engine::SpriteWidget>()
                ->sprite()
                ->name;
        };
        world.player().SetParam("r", 4);
        world.gui().tech_tree->OpenTech("t_root");
        world.Step();
        EXPECT_EQ(line(), "tech_line");

        you.Choose("t_leaf") && you.Confirm() && you.Decline();
        EXPECT_FALSE(Knows("t_leaf"));
        you.Choose("t_secret");
        EXPECT_EQ(world.gui().dialog->label_1->text(), KwL::L("tech_is_hidden"));
        you.Confirm();

        you.Choose("t_root") && you.Confirm();
        EXPECT_TRUE(Knows("t_root"));
        EXPECT_EQ(world.player().GetParamInt("r"), 1);
        EXPECT_EQ(line(), "tech_line_act");
        you.CloseWindow();
        world.ExpectFreedom();
    }
}

TEST(TechPage, BranchKeysGoRoundAndSkipTheUnseenOne) {
    World world(Device::Gamepad);
    world.gui().tech_tree->OpenTech("t_root");
    world.Step();
    world.you.Press(GameKey::PrevSubTab);
    EXPECT_GT(world.gui().tech_tree->current_branch(), 1);
    world.you.Press(GameKey::NextSubTub);
    EXPECT_EQ(world.gui().tech_tree->current_branch(), 1);
}

TEST(TechPage, GiftsWaitForEachOtherAndEscapeTakesThemToo) {
    World world;
    const auto told = Shared<std::string>::Make();
    for (const std::string id : {"t_root", "t_leaf"}) {
        const auto tech = GameBalance::me()->GetData<TechDefinition>(id);
        world.gui().tech_dialog->Open(
            tech, [told, id] { *told += id + " "; }, true, false, id == "t_root");
    }
    world.Step();
    world.you.Press(GameKey::Back);
    EXPECT_EQ(*told, "t_root ");
    world.you.Confirm();
    EXPECT_EQ(*told, "t_root t_leaf ");
    EXPECT_TRUE(Knows("t_root") && Knows("t_leaf"));
    EXPECT_TRUE(world.gui().tech_tree->is_shown_and_top());
}

TEST(MapPage, ShowsOnlyKnownZonesAndMovesWithTheKeys) {
    World world;
    world.save().known_world_zones = {"mere"};
    world.you.Press(GameKey::Map);
    const engine::SceneObject& page = world.gui().map->object();
    for (const MapZoneGUI* zone : page.GetComponentsInChildren<MapZoneGUI>(engine::Among::All)) {
        EXPECT_EQ(zone->active(), zone->object().name() == "mere");
        if (zone->hidden) EXPECT_NE(zone->active(), zone->hidden->active());
    }
    const engine::ScrollView& view = *page.GetComponentInChildren<engine::ScrollView>();
    world.you.Steer({0, 1});
    world.Wait(1);
    EXPECT_LT(view.object().local_position().y, 0);
    EXPECT_FALSE(view.exceeds_range());
}

TEST(PeoplePage, ListsWhoIsKnownWithTheirOpenTasks) {
    World world(Device::Gamepad);
    using enum NPCTaskState;
    world.save().known_npcs->npcs = {{"t_friend", {{Visible, "open"}, {Complete, "done"}}},
                                     {"t_vendor", {}},
                                     {"gone", {}},
                                     {"player", {}}};
    for (int i = 0; i < 20; ++i) world.save().known_npcs->npcs[0].tasks.push_back({Unknown, "more"});
    world.gui().game_gui->OpenAtTab(GameTabType::NPCs);
    world.Step();

    const auto entries = world.gui().npcs_list->object().GetComponentsInChildren<NPCItemGUI>();
    ASSERT_EQ(entries.size(), 2);
    EXPECT_FALSE(entries[0]->go_relation->active());
    EXPECT_EQ(entries[1]->char_spr->sprite()->name, "char_marrit");
    const auto tasks = entries[1]->object().GetComponentsInChildren<NPCListQuestText>();
    ASSERT_EQ(tasks.size(), 21);
    EXPECT_EQ(tasks[0]->txt->text(), "(*) task_open");

    const float before = tasks.back()->object().position().y;
    world.you.Press(GameKey::Down);
    world.Wait(0.5f);
    EXPECT_GT(tasks.back()->object().position().y, before);
}

}  // namespace
