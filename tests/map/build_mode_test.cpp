#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "crafting/crafts_inventory.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "engine/gui/widget.h"
#include "engine/physics/box_collider.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "environment/camera_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_engine.h"
#include "gui/gui_elements.h"
#include "input/game_key.h"
#include "map/build_grid.h"
#include "map/build_mode_logics.h"
#include "map/build_screens.h"
#include "map/floating_world_game_object.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "screens/crafting/craft_item_gui.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/dock_point.h"
#include "world/world_game_object.h"

using Device = TestPlayer::Device;
using Floating = FloatingWorldGameObject;
using Mode = BuildModeLogics::Mode;

namespace {

const TestWorld::Content YARD{{"world", R"("yard": {"layer": 19, "at": [2, 0], "WorldZone": {"id": "t_yard"},
                          "BoxCollider": {"size": [9, 5], "is_trigger": true}})"},
                              {"world_zones", R"([{"id": "t_yard", "calc_method": "Sum"}])"},
                              {"objects", R"([
        {"id": "t_desk", "interaction_type": "Builder", "interaction_1": {"hint": "build"}, "zone_id": "t_yard",
         "custom_icon": "i_wood"},
        {"id": "t_fence", "has_craft": true}, {"id": "t_hut"}, {"id": "t_hut_place"}])"},
                              {"templates/objects/t_fence", R"({"template": "objects/paling"})"},
                              {"put_remove", R"([
        {"id": "t_desk:p:t_fence", "out_obj": "t_fence", "builder_ids": ["t_desk"], "needs": ["3 wood"],
         "energy": 5, "custom_name": "paling", "icon": "i_wood"},
        {"id": "t_desk:p:t_hut_place", "out_obj": "t_hut_place", "builder_ids": ["t_desk"], "needs": ["2 stone"],
         "energy": 5, "custom_name": "chest", "icon": "i_stone"},
        {"id": "t_desk:r:t_fence", "build_type": "Remove", "out_obj": "t_fence", "output": ["wood"], "craft_time": 1},
        {"id": "t_desk:r:t_hut_place", "build_type": "Remove", "out_obj": "t_hut_place"}])"}};

class Building : public testing::TestWithParam<Device> {
protected:
    TestWorld world{YARD};
    TestPlayer player{world, GetParam()};
    Ref<WorldGameObject> desk = world.Put("t_desk", {0, 1});

    static BuildModeLogics& logics() { return *MainGame::me->build_mode_logics; }
    static glm::vec2 camera() { return MainGame::me->world_cam->object().position(); }

    void Choose(const char* text_id) {
        if (!logics().IsBuilding()) player.Interact(desk);
        world.Wait(1);
        const auto* row = player.FindText(text_id)->GetComponentInParent<CraftItemGUI>();
        player.Choose(GetParam() == Device::Gamepad ? &row->object() : row->object().FindChild("btn_craft"));
        world.Step(3);
    }
    // With the device's own way of pointing. In removal a click or tap also marks.
    void PointAt(glm::vec2 cell) {
        const glm::vec2 place = cell * 96.0f;
        if (GetParam() != Device::Gamepad)
            return player.ClickAt(MainGame::me->world_cam->WorldToScreen({place, 0}));
        for (int steps = 0; steps < 40; ++steps) {
            const glm::vec2 way = place - glm::vec2(Floating::cur_floating_pos());
            if (std::abs(way.x) > 1) player.Press(way.x > 0 ? GameKey::Right : GameKey::Left);
            if (std::abs(way.y) > 1) player.Press(way.y > 0 ? GameKey::Up : GameKey::Down);
        }
    }
    void Mark(glm::vec2 cell) {
        PointAt(cell);
        if (GetParam() == Device::Gamepad) player.Press(GameKey::Interaction);
    }
    // Out of the mode and out of the menu; the camera is the player's again, and he can walk.
    void ExpectWayOut() {
        if (logics().IsNowActive()) player.Press(GameKey::Back);
        EXPECT_EQ(logics().mode(), Mode::None);
        EXPECT_FALSE(Floating::IsFloating());
        ASSERT_TRUE(logics().IsBuilding());
        player.CloseWindow();
        EXPECT_FALSE(logics().IsBuilding() || BuildGrid::me()->object().active());
        EXPECT_TRUE(player.WalkTo({-300, -100}));
        world.Wait(2);
        EXPECT_LT(glm::distance(camera(), world.player().pos()), 100);
    }
};

TEST_P(Building, PaysOnceForAFreePlaceAndNothingForABusyOne) {
    world.Give("wood", 7);
    world.Put("t_hut", {3, -1});
    Choose("paling");
    ASSERT_EQ(logics().mode(), Mode::Placing);
    for (const glm::vec2 no_place : {glm::vec2(3, -1), glm::vec2(2, 3)}) {
        PointAt(no_place);
        EXPECT_FALSE(*Floating::can_be_built);
        player.Press(GameKey::Interaction);
        EXPECT_EQ(world.Count("wood"), 7);
    }

    // Across it reaches into the hut; turned, it fits beside it.
    PointAt({3.6667f, -1});
    EXPECT_FALSE(*Floating::can_be_built);
    player.Press(GameKey::RotateRight);
    EXPECT_TRUE(*Floating::can_be_built);
    const Ref<WorldGameObject> fence = Floating::cur_floating()->wobj();
    world.player().set_energy(4);
    player.Press(GameKey::Interaction);
    EXPECT_EQ(world.Count("wood"), 7) << "too tired";
    EXPECT_TRUE(world.Logged("ShowEffectBubble: Not enough"));
    world.player().set_energy(12);
    player.Press(GameKey::Interaction);
    EXPECT_EQ(world.Count("wood"), 4);
    EXPECT_EQ(world.player().energy(), 7);
    EXPECT_LT(glm::distance(fence->pos(), {352, -96}), 1);
    EXPECT_EQ(BuildGrid::me()->ValueAt({352, -64}), 1);

    // The next one begins on the first, and the very first press costs nothing.
    ASSERT_EQ(logics().mode(), Mode::Placing);
    player.Press(GameKey::Interaction);
    EXPECT_EQ(world.Count("wood"), 4);
    PointAt({2, 1});
    player.Press(GameKey::Interaction);
    EXPECT_EQ(world.Count("wood"), 1);
    EXPECT_EQ(world.player().energy(), 2);
    EXPECT_EQ(logics().mode(), Mode::None);
    ExpectWayOut();
    EXPECT_EQ(WorldMap::GetWorldGameObjectsByObjId("t_fence").size(), 2u);
}

TEST_P(Building, ASiteGivesAllBackAtOnceAndABuildingGoesWithTheLastStroke) {
    world.Give("stone", 2);
    world.Equip("hammer_1");
    const Ref<WorldGameObject> fence = world.Put("t_fence", {2, -1});
    Choose("chest");
    EXPECT_EQ(Floating::cur_floating()->wobj()->obj_id, "t_hut");
    PointAt({4, 1});
    player.Press(GameKey::Interaction);
    ASSERT_TRUE(world.Find("t_hut_place"));
    EXPECT_EQ(world.Count("stone"), 0);
    EXPECT_EQ(world.player().energy(), 100) << "a site is work for later";

    Choose("_remove_");
    ASSERT_EQ(logics().mode(), Mode::Removing);
    Mark({4, 1});
    EXPECT_FALSE(world.Find("t_hut_place"));
    EXPECT_EQ(world.Count("stone"), 2);
    for (const bool marked : {true, false, true}) {
        Mark({2, -1});
        EXPECT_EQ(fence->is_removing(), marked);
    }
    ExpectWayOut();
    EXPECT_EQ(fence->object().parent(), MainGame::me->world_root.get());

    EXPECT_TRUE(player.WorkUntil(
        fence, [&] { return !fence; }, 10));
    EXPECT_EQ(world.Count("wood"), 1);
}

TEST_P(Building, TheFarEndOfALargeZoneCanBeReachedAndTheViewStopsThere) {
    WorldZone::GetZoneByID("t_yard")->object().GetComponent<engine::BoxCollider>()->SetSize({40, 5});
    world.Give("wood", 3);
    world.Put("t_hut", {20, 0});
    Choose("paling");
    for (int push = 0; push < 70; ++push) {
        if (GetParam() == Device::Gamepad) player.Press(GameKey::Right);
        if (GetParam() == Device::KeyboardAndMouse) player.ClickAt({1270, 360});
        if (GetParam() == Device::Fingers && push < 5) player.Drag({900, 400}, {300, 400});
        world.Step(2, 0.05f);
    }
    EXPECT_NEAR(MainGame::me->world_cam->view().max.x, 23 * 96, 4);
    EXPECT_EQ(BuildGrid::me()->ValueAt({20 * 96, 0}), 1);
    ExpectWayOut();
}

TEST_P(Building, ABusyPlaceStaysBusyWhenTheViewHasLeftIt) {
    world.Give("wood", 3);
    const Ref<WorldGameObject> hut = world.Put("t_hut", {3, -1});
    Choose("paling");
    PointAt({3, -1});
    CameraTools::AddToCameraTargets(&world.Put("t_hut", {40, 0})->object(), true);
    world.WaitUntil("the hut's sleep", [&] { return !hut->active(); });
    player.Press(GameKey::Interaction);
    EXPECT_EQ(world.Count("wood"), 3);
}

INSTANTIATE_TEST_SUITE_P(, Building, testing::ValuesIn(TestPlayer::DEVICES),
                         testing::PrintToStringParamName());

TEST(BuildPlan, IsRedWhereThePlayerCouldNotGetToItOrToItsNeighbour) {
    TestWorld::Content content = YARD;
    // A pen that is open below.
    content["world"] += R"(, "left": {"at": [-0.9, 0], "BoxCollider": {"size": [0.1, 2]}},
                             "right": {"at": [0.9, 0], "BoxCollider": {"size": [0.1, 2]}},
                             "back": {"at": [0, 1], "BoxCollider": {"size": [1.9, 0.1]}})";
    TestWorld world(content);
    world.Put("t_hut", {4, -1});
    world.Put("working_table", {4, 1.5f});
    MainGame::me->build_mode_logics->SetCurrentBuildZone("t_yard");
    Floating::CreateFloatingWorldObjectById("furnace");
    constexpr glm::vec2 IN_THE_PEN(0, 0), OUTSIDE(2, 0);
    for (const auto& [why, player, place, is_free] :
         {std::tuple("there is room before it", IN_THE_PEN, glm::vec2(4, 0), true),
          {"nobody could stand before it", IN_THE_PEN, {4, -1 / 3.0f}, false},
          {"nobody could stand before the table", IN_THE_PEN, {4, 1 / 3.0f}, false},
          {"he would be shut in behind it", IN_THE_PEN, {0, -1}, false},
          {"he can walk to it", OUTSIDE, {0, -1}, true}}) {
        world.MovePlayerTo(player);
        Floating::MoveCurrentFloatingObject(place * 96.0f);
        EXPECT_EQ(*Floating::can_be_built, is_free) << why;
    }
}

TEST(BuildPlan, IsFreeInANeatBlockOfGraves) {
    TestWorld::Content content = YARD;
    content["world"] = R"("yard": {"layer": 19, "at": [3, 2], "WorldZone": {"id": "t_yard"},
                                   "BoxCollider": {"size": [12, 10], "is_trigger": true}})";
    TestWorld world(content);
    world.MovePlayerTo({-2, -2});
    MainGame::me->build_mode_logics->SetCurrentBuildZone("t_yard");
    Floating::CreateFloatingWorldObjectById("grave_empty");
    for (int i = 0; i < 15; ++i) {
        const glm::vec2 place = glm::vec2(i % 5, i / 5) * (5 / 3.0f);
        Floating::MoveCurrentFloatingObject(place * 96.0f);
        EXPECT_TRUE(*Floating::can_be_built) << place.x << ' ' << place.y;
        world.Put(i == 7 ? "grave_empty_place" : "grave_ground", place);
    }
    Floating::StopCurrentFloating();
    MainGame::me->build_mode_logics->SetCurrentBuildZone("");

    // The one in the middle can be dug from wherever he stops beside it.
    TestPlayer player(world);
    world.Equip("shovel_1");
    const Ref<WorldGameObject> plot = world.Find("grave_empty_place");
    for (const float aside : {-0.83f, 0.83f}) {
        for (const float y : {0.2f, 0.5f, 0.8f, 1.1f}) {
            SCOPED_TRACE(engine::Join(aside, " ", y));
            world.player().set_energy(100);
            world.MovePlayerTo(plot->grid_pos() + glm::vec2(aside, y));
            world.character().LookAt(aside < 0 ? Direction::Right : Direction::Left);
            world.Wait(0.3f);
            const float hp = plot->hp();
            player.Hold(GameKey::Work);
            world.Wait(1);
            player.Release(GameKey::Work);
            EXPECT_LT(plot->hp(), hp);
            plot->set_hp(4);
            world.Wait(0.7f);
        }
    }
}

// The plan shows the finished building.
TEST(BuildPlan, HasItsDocksWhereTheSiteHasThem) {
    TestWorld world;
    const auto docks = [&](const std::string& id) {
        const Ref<WorldGameObject> thing = world.Put(id);
        std::vector<std::pair<float, float>> places;
        for (const Ref<DockPoint>& dock : thing->dock_points()) {
            const glm::vec2 place = dock->object().position() - thing->object().position();
            places.emplace_back(place.x, place.y);
        }
        thing->DestroyMe();
        return places;
    };
    int sites = 0;
    for (const auto& building : GameBalance::me()->objs_data) {
        const std::string site = building->id + "_place";
        if (!GameBalance::me()->GetDataOrNull<ObjectDefinition>(site)) continue;
        ++sites;
        EXPECT_THAT(docks(site), testing::UnorderedElementsAreArray(docks(building->id))) << site;
    }
    EXPECT_GE(sites, 2);
}

TEST(BuildMenu, StaysOpenWhenTheViewLeavesTheDesk) {
    TestWorld world({}, {.real_world = true, .window = {1280, 720}});
    TestPlayer player(world);
    const Ref<WorldGameObject> desk = WorldMap::GetWorldGameObjectByCustomTag("graveyard_desk");
    world.MovePlayerTo(desk->grid_pos() - glm::vec2(0, 1));
    player.Interact(desk);
    world.Wait(2);
    EXPECT_TRUE(player.CloseWindow());
    EXPECT_FALSE(world.character().PlayerControlIsDisabled());
}

TEST(BuildsPage, ListsEachRecipeOnceAndKeepsTheZoneForTheOneThatIsChosen) {
    TestWorld world(YARD);
    world.Give("wood", 3);
    const auto known = Shared<CraftsInventory>::Make();
    known->AddCraft("t_desk:p:t_fence");
    known->AddCraft("t_desk:p:t_hut_place");
    BuildModeLogics& logics = *MainGame::me->build_mode_logics;
    BuildsGUI& page = *world.gui().builds;
    const Ref<WorldGameObject> desk = world.Put("t_desk");
    page.Open(known, desk);
    page.build_items()[0]->Select();
    EXPECT_FALSE(logics.IsNowActive());

    logics.SetCurrentBuildZone("t_yard");
    page.Open(known, desk);
    ASSERT_EQ(page.build_items().size(), 2u);
    page.build_items()[1]->Select();
    EXPECT_FALSE(logics.IsNowActive());
    page.build_items()[0]->Select();
    page.CloseFromGameGUI();
    EXPECT_EQ(logics.mode(), Mode::Placing);
    EXPECT_TRUE(logics.IsBuilding());
}

TEST(PlaceableItem, FloatsBesideThePlayerWhileItIsTheCurrentOne) {
    TestWorld world({{"items", R"([{"id": "t_stool", "can_be_placed_on": [1], "icon": "i_wood"},
                                   {"id": "t_bench", "can_be_placed_on": [1], "icon": "i_wood"}])"},
                     {"objects", R"([{"id": "t_stool"}, {"id": "t_bench"}])"}});
    const auto choose = [&](const char* id) {
        VornEngine::_OnItemChanged(GameBalance::me()->GetData<ItemDefinition>(id));
        world.Step(2);
    };
    for (const auto& [facing, x] : {std::pair(Direction::Left, -96), {Direction::Up, 0}}) {
        world.character().LookAt(facing);
        choose("t_stool");
        const Ref<WorldGameObject> stool = Floating::cur_floating()->wobj();
        EXPECT_EQ(stool->obj_id, "t_stool");
        EXPECT_EQ(stool->pos(), glm::vec2(x, 0));
        choose("t_stool");
        EXPECT_EQ(Floating::cur_floating()->wobj(), stool);
        choose("wood");
        EXPECT_FALSE(Floating::IsFloating() || stool);
    }
    choose("t_stool");
    choose("t_bench");
    EXPECT_FALSE(world.Find("t_stool"));
    VornEngine::_OnItemChanged(nullptr);
    EXPECT_FALSE(Floating::IsFloating());
}

TEST(BuildToolbar, GoesRoundItsToolsAndSwapsBarsOneAfterTheOther) {
    TestGame game;
    auto& toolbar = engine::SceneObject::Create("toolbar").AddComponent<BuildToolbar>();
    toolbar.SwitchTool(-1);
    EXPECT_EQ(toolbar.GetCurrentBuildMode(), BuildToolbar::BuildMode::Remove);
    toolbar.SwitchTool(1);
    EXPECT_EQ(toolbar.GetCurrentBuildMode(), BuildToolbar::BuildMode::Build);

    auto& rising = engine::SceneObject::Create("rising").AddComponent<engine::Widget>();
    auto& sinking = engine::SceneObject::Create("sinking").AddComponent<engine::Widget>();
    const auto heights = [&] {
        return std::pair(rising.bottom_anchor().absolute, sinking.bottom_anchor().absolute);
    };
    toolbar.AnimateToolbarsSwap(&rising, &sinking);
    game.Step(6);
    EXPECT_THAT(heights(), testing::Pair(-30, testing::Lt(20)));
    game.Step(30);
    EXPECT_EQ(heights(), std::pair(20, -30));
}

}  // namespace
