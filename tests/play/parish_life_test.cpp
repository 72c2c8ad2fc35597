// What only shows when the rules meet the real parish.

#include <gtest/gtest.h>

#include <algorithm>

#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "crafting/object_craft_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "dungeon/texture_drawer.h"
#include "engine/gui/widget.h"
#include "environment/environment_engine.h"
#include "environment/environment_preset.h"
#include "game/main_game.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/gui_elements.h"
#include "gui/hud/tutorial_gui.h"
#include "map/build_mode_logics.h"
#include "map/floating_world_game_object.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/game_gui.h"
#include "screens/menus/main_menu_gui.h"
#include "story/gs.h"
#include "story/quest_system.h"
#include "support/workshop.h"
#include "world/interaction_component.h"

namespace {

// Plays short scenes on the real parish map and checks what its data and the rules bring about
// together. A scene sets up its state directly through params, quests, goods or positions, then
// acts either as a player would, through TestPlayer, or by calling the game's own methods. After
// that it advances the world with Step or Wait, since a death, a delivery or an arrow needs game
// time before its outcome can be read. Objects are found by id, custom tag or zone, so renaming
// one of these in the map or the data breaks the scene that looks for it.
TEST(ParishLife, WhoDiesInTheCryptComesToInTheLightOfTheCottage) {
    TestWorld world({}, {.real_world = true});
    MainGame::me->TeleportToDungeonLevel(1);
    world.Step(10, 0.1f);
    // Only the number is set here. The death itself has to follow from the game's own update
    // during the next 30 steps of 0.1 seconds, and it ends in a window that Confirm must be able
    // to answer.
    world.player().set_hp(0);
    world.Step(30, 0.1f);
    ASSERT_TRUE(TestPlayer(world).Confirm());
    world.Step(40, 0.1f);
    EXPECT_EQ((*EnvironmentEngine::cur_preset)->name, "cottage");
}

TEST(ParishLife, ADoorOpensToHimWhoWalksRightUpToIt) {
    TestWorld world({}, {.real_world = true});
    TestPlayer player(world);
    for (const Ref<WorldGameObject>& door : WorldMap::GetWorldGameObjectsByObjId("door")) {
        // A tag ending in _a is approached upwards, any other downwards. For an _a door at (10,
        // 20) he is put at (10, 19) and steers by (0, 1).
        const glm::vec2 way(0, door->custom_tag.ends_with("_a") ? 1 : -1);
        world.MovePlayerTo(door->grid_pos() - way);
        player.Steer(way);
        // A full second of pushing brings him as close as the colliders allow, which is the case
        // under test. The short wait after he lets go gives the interaction component time to
        // settle on its nearest object.
        player.Wait(1);
        player.Steer({0, 0});
        player.Wait(0.3f);
        EXPECT_EQ(world.player().components().interaction().nearest(), door) << door->custom_tag;
    }
}

// Its worth stands over it all the while, so it keeps its bubble through the change.
TEST(ParishLife, AGraveThatWasJustFilledShowsItsPrompts) {
    TestWorld world({}, {.real_world = true});
    const glm::vec2 cell =
        WorldMap::GetWorldGameObjectByCustomTag("graveyard_desk")->grid_pos() + glm::vec2(-3, 2);
    world.MovePlayerTo(cell - glm::vec2(0, 1));
    const Ref<WorldGameObject> grave = world.Put("grave_filling", cell);
    ASSERT_TRUE(TestPlayer(world).Approach(grave));
    world.Wait(1);
    // At zero hp the object becomes grave_ground but stays the same object, so the reference and
    // its unique_id still serve below.
    grave->set_hp(0);
    world.Wait(1);
    ASSERT_EQ(grave->obj_id, "grave_ground");
    const Ref<InteractionBubbleGUI> bubble = InteractionBubbleGUI::GetBubble(grave->unique_id);
    ASSERT_TRUE(bubble);
    // The surviving bubble has to hang on the place that the object gives for it now, and its
    // widget has to be fully opaque, or the prompts would be there without being readable.
    EXPECT_EQ(bubble->linked_tf, grave->bubble_pos_tf());
    EXPECT_EQ(bubble->widget()->alpha(), 1);
}

TEST(ParishLife, TheBagOpenedWhileLeavingStaysBehind) {
    TestWorld world({}, {.real_world = true});
    TestPlayer player(world);
    player.Wait(1);
    ASSERT_TRUE(player.Press(GameKey::IngameMenu) && player.ChooseText("menu_to_title") && player.Confirm());
    // The bag is asked for after the confirmation but before the menu is up. The next line proves
    // that this moment was hit: if the game's window were not shown at all here, the last check
    // would pass without testing anything.
    player.Type(engine::Key::I);
    ASSERT_TRUE(world.gui().game_gui->is_shown());
    ASSERT_TRUE(player.WaitUntil("the menu", [&] { return world.gui().main_menu->is_shown(); }));
    EXPECT_FALSE(world.gui().game_gui->is_shown());
}

TEST(ParishLife, ASermonFromTheVestryChestIsUsedUp) {
    TestWorld world({}, {.real_world = true});
    TestPlayer player(world);
    const Ref<WorldGameObject> pulpit = WorldMap::GetWorldGameObjectByCustomTag("church_pulpit");
    // The sermon is put into the chests of the church's zone and not into his own bag, so the
    // pulpit has to offer and use up what lies in a store near it.
    for (const auto& chest : WorldMap::GetWorldGameObjectsByObjId("chest")) {
        if (chest->GetMyWorldZoneId() == "church") chest->AddToInventory("sermon:1", 1);
    }
    const int sermons = world.Count("sermon:1");
    // pos() is in world units and MovePlayerTo takes cells, hence the division. He ends up one
    // cell below the pulpit.
    world.MovePlayerTo(pulpit->pos() / 96.0f + glm::vec2(0, -1));
    ASSERT_TRUE(player.Interact(pulpit));
    ASSERT_TRUE(player.Choose("main_ingredient"));
    ASSERT_TRUE(player.ChooseItem("sermon:1"));
    world.gui().pray_craft->OnPrayButtonPressed();
    world.Step(2);
    EXPECT_EQ(world.Count("sermon:1"), sermons - 1);
}

TEST(ParishLife, TheDeadThatAreBroughtLieSideBySide) {
    TestWorld world({}, {.real_world = true});
    // Each delivery gets 300 steps of 0.1 seconds, half a minute, to run to its end before the
    // next is started.
    for (int dusk = 0; dusk < 3; ++dusk) {
        GS::RunFlowScript("deliver_body");
        world.Step(300, 0.1f);
    }
    std::vector<float> places;
    for (const auto& drop : DropsList::me()->drops) places.push_back(drop->object().position().x);
    ASSERT_EQ(places.size(), 3u);
    // Once sorted, two gaps are enough to speak for all three pairs. Places at 100, 170 and 240
    // give 70 and 70, and the outer pair is then further apart still.
    std::ranges::sort(places);
    EXPECT_GT(places[1] - places[0], 60);
    EXPECT_GT(places[2] - places[1], 60);
}

// Also for whoever has done all that she would have asked of him.
TEST(ParishLife, TheFirstDuskWaitsForTheEndOfMarritsTalk) {
    TestWorld world({}, {.real_world = true});
    TestPlayer player(world);
    for (const char* done : {"has_tools", "trees_felled", "rocks_broken", "made_planks", "made_a_cross"})
        world.player().SetParam(done, 1);
    const Ref<WorldGameObject> marrit = world.Find("marrit");
    world.MovePlayerTo(marrit->grid_pos() + glm::vec2(0, -2));
    ASSERT_TRUE(player.Interact(marrit));
    // The condition also moves the talk along: each time it is asked while a speech bubble is up
    // it presses the interaction key, and it is met once a list of answers appears.
    ASSERT_TRUE(player.WaitUntil("her question", [&] {
        if (!SpeechBubbleGUI::all().empty()) player.Press(GameKey::Interaction);
        return bool(MultiAnswerGUI::current());
    }));
    // Time passes with her question still open. The param made_a_cross is already 1, so a task
    // that looked at nothing else would be done by now.
    world.Wait(3);
    EXPECT_FALSE(world.save().quests->IsQuestSucced("make_a_cross"));
    ASSERT_TRUE(player.ChooseText("answer_leave"));
    world.Wait(2);
    EXPECT_TRUE(world.save().quests->IsQuestSucced("make_a_cross"));
    EXPECT_FALSE(world.character().control_enabled()) << "he watches the cart come";
    EXPECT_TRUE(player.WaitUntil(
        "his turn", [&] { return world.character().control_enabled(); }, 40));
    world.Wait(1);
    const Ref<WorldGameObject> gate = WorldMap::GetWorldGameObjectByCustomTag("lych_gate");
    // He has control again and the cart is still near the gate, so it is at the end of its first
    // way and not on a second one.
    EXPECT_TRUE(world.Find("cart")->IsInRange(gate, 2)) << "it has not been sent anew";
}

// Chapter 2 waits for it. Whoever has set a fine one before it counted gets on with the next load.
TEST(ParishLife, TheFirstGraveTakesAnyHeadstone) {
    TestWorld world({}, {.real_world = true});
    const auto begin = [&] {
        // The param outlives the task, so it is cleared before each start. Left over from the
        // stone before, it could end the new task at once, and the next stone would prove nothing.
        world.player().SetParam("set_a_headstone", 0);
        world.save().quests->StartQuest(*GameBalance::me()->GetData<QuestDefinition>("set_cross"));
    };
    for (const Def<ItemDefinition>& item : GameBalance::me()->items_data) {
        if (item->type != ItemType::GraveStone) continue;
        begin();
        // The craft is reported as finished without a grave or materials. Its id is made from the
        // item's, so each item of type GraveStone needs a craft called set_ and then the item's
        // own id.
        world.save().OnFinishedCraft(*GameBalance::me()->GetData<CraftDefinition>("set_" + item->id));
        EXPECT_FALSE(world.save().quests->IsQuestCurrent("set_cross")) << item->id;
    }
    // No craft is reported after this start, so the task is saved while open, and it is left to
    // the load to close it for the stones set earlier.
    begin();
    world.Save();
    world.Load();
    world.Wait(1);
    EXPECT_FALSE(world.save().quests->IsQuestCurrent("set_cross"));
}

TEST(ParishLife, ATaskToBuildIsDoneWhenItStandsAndNotWhenItsPlanIsTakenUp) {
    TestWorld world({}, {.real_world = true});
    world.Give("stone", 4);
    world.Give("plank", 2);
    BuildModeLogics& building = *MainGame::me->build_mode_logics;
    for (const auto& [task, desk, recipe, cell] :
         {std::tuple("lay_out_grave", "graveyard_desk", "p:grave_place", glm::vec2(31.5f, 15)),
          {"build_furnace", "yard_desk", "builder_desk:p:furnace", {16, 15}}}) {
        // The binding is copied into the lambda under its own name, because not every compiler
        // lets a lambda capture a structured binding directly.
        const auto expect = [&, task = task](const char* now, bool done) {
            world.Wait(2);
            EXPECT_EQ(world.save().quests->IsQuestSucced(task), done) << task << ": " << now;
        };
        const Ref<WorldGameObject> place = WorldMap::GetWorldGameObjectByCustomTag(desk);
        world.save().quests->StartQuest(*GameBalance::me()->GetData<QuestDefinition>(task));
        world.MovePlayerTo(place->grid_pos() + glm::vec2(0, -1));
        MainGame::me->OpenBuildObjectGUI(place);
        const auto take_up = [&, recipe = recipe] {
            building.CraftBuilding(GameBalance::me()->GetData<ObjectCraftDefinition>(recipe));
        };
        // Taking up a plan already goes through CraftBuilding, so a task that counted the craft
        // instead of the finished object would be done too early here.
        take_up();
        expect("he looks for a place", false);
        building.CancelPlacing();
        expect("he has thought better of it", false);
        take_up();
        // The plan is moved to the cell by hand, as no mouse leads it in this test. DoPlace then
        // builds wherever it floats.
        FloatingWorldGameObject::MoveCurrentFloatingObject(cell, false);
        building.DoPlace();
        expect("it stands", true);
        // Both the placing and the window are ended, so that the next round opens its desk from a
        // clean start.
        building.CancelPlacing();
        world.gui().craft->OnClosePressed();
    }
}

// The old sexton's parcel holds two.
TEST(ParishLife, TheTaskOfThreeCandlesIsNotDoneWithTwo) {
    TestWorld world({}, {.real_world = true});
    world.save().quests->StartQuest(*GameBalance::me()->GetData<QuestDefinition>("buy_candles"));
    world.Give("candle", 2);
    EXPECT_TRUE(world.save().quests->IsQuestCurrent("buy_candles"));
    world.Give("candle");
    EXPECT_FALSE(world.save().quests->IsQuestCurrent("buy_candles"));
}

TEST(ParishLife, TheArrowInTheCryptLeadsToMobsWhileTheStairsRefuseHim) {
    TestWorld world({}, {.real_world = true});
    world.save().quests->ForceQuestEnd("take_tools", true);
    world.save().quests->StartQuest(*GameBalance::me()->GetData<QuestDefinition>("clear_the_first_level"));
    TextureDrawer& crypt = *MainGame::me->dungeon_root();
    // Two seconds pass before the arrow is read, because it finds its new aim only while the game
    // runs. The arrow has to be attached to something whenever this is called.
    const auto aim = [&] {
        world.Step(20, 0.1f);
        return world.gui().tutorial_arrow->attached_wgo()->obj_id;
    };
    MainGame::me->TeleportToDungeonLevel(1);
    const std::string nearest = aim();
    EXPECT_TRUE(nearest == "rat" || nearest == "bat") << nearest;
    // An empty list stands for a level whose mobs are all dead.
    crypt.spawned_mobs.clear();
    EXPECT_EQ(aim(), "dungeon_exit2");
    MainGame::me->TeleportToDungeonLevel(2);
    const auto is_mimic = [](const Ref<WorldGameObject>& mob) { return mob->obj_id == "mimic"; };
    const Ref<WorldGameObject> mimic = *std::ranges::find_if(crypt.spawned_mobs, is_mimic);
    // Three cells away he is close to the mimic, and still the arrow has to pick something else.
    world.MovePlayerTo(mimic->grid_pos() + glm::vec2(0, -3));
    EXPECT_NE(aim(), "mimic") << "he passes for a chest";
    std::erase_if(crypt.spawned_mobs, std::not_fn(is_mimic));
    EXPECT_EQ(aim(), "mimic") << "nobody else is left";
    MainGame::me->TeleportToDungeonLevel(3);
    EXPECT_EQ(aim(), "dungeon_exit2") << "the last stairs refuse nobody";
    // Mobs are still alive on this level, so the arrow did not turn to the stairs merely for want
    // of them.
    EXPECT_FALSE(crypt.IsCleared());

    QuestSystem& quests = *world.save().quests;
    // The loop walks over a copy, since ending a quest changes the list of current ones.
    for (const Shared<QuestState>& task : std::vector(quests.GetCurrentQuests()))
        quests.ForceQuestEnd(task->definition.id, false);
    for (const char* above : {"meet_marrit", "make_planks", "first_night", "enter_the_crypt"}) {
        quests.StartQuest(*GameBalance::me()->GetData<QuestDefinition>(above));
        EXPECT_EQ(aim(), "dungeon_exit") << above;
        quests.ForceQuestEnd(above, false);
    }
}

// One line lasts while somebody lies at the gate, the next until whoever was fetched is at rest.
TEST(ParishLife, TheDeadAreRememberedUntilTheyRest) {
    TestWorld world({}, {.real_world = true});
    TestPlayer player(world);
    const glm::vec2 gate = WorldMap::GetWorldGameObjectByCustomTag("lych_gate")->grid_pos();
    const auto expect = [&](const char* now, bool at_gate, bool fetched) {
        EXPECT_EQ(world.save().quests->IsQuestCurrent("see_to_the_dead"), at_gate) << now;
        EXPECT_EQ(world.save().quests->IsQuestCurrent("lay_to_rest"), fetched) << now;
    };
    world.player().SetParam("done_set_cross", 1);
    world.Give("exhume_permit");
    world.Equip("shovel_1");
    GS::RunFlowScript("deliver_body");
    world.Step(300, 0.1f);
    expect("he has come", true, false);

    world.MovePlayerTo(gate + glm::vec2(-5, 4));
    const Ref<WorldGameObject> grave = world.Put("grave_empty", gate + glm::vec2(-5, 5.5f));
    // This body is made on the spot and did not come with the cart. Burying it must leave the task
    // about the one at the gate as it was.
    world.character().SetOverheadItem(Item::Make("body"));
    ASSERT_TRUE(player.Interact(grave));
    world.Wait(0.5f);
    ASSERT_TRUE(player.WorkUntil(grave, [&] { return grave->obj_id == "grave_ground"; }));
    expect("somebody else is buried", true, false);
    // The grave is remembered by its number and looked up again after the load, which puts new
    // objects in the place of the old.
    const std::int64_t grave_id = grave->unique_id;
    world.Save();
    world.Load();
    expect("the game is loaded", true, false);
    world.MovePlayerTo(gate + glm::vec2(-5, 4));

    // The front of the list is taken, so this relies on drops staying in the order in which they
    // fell: the one from the cart comes before the one dug up later.
    const auto lift = [&] { ASSERT_TRUE(player.Lift(DropsList::me()->drops.front())); };
    lift();
    expect("he is fetched", false, true);
    world.character().DropOverheadItem();
    const Ref<WorldGameObject> again = WorldMap::GetWorldGameObjectByUniqueId(grave_id);
    again->TryStartCraft("gr_exhume");
    ASSERT_TRUE(player.WorkUntil(again, [&] { return again->obj_id == "grave_empty"; }));
    world.character().DropOverheadItem();
    lift();
    world.MovePlayerTo(world.Find("deep_water")->grid_pos() + glm::vec2(1, 0));
    expect("he is carried to the water", false, true);
    ASSERT_TRUE(player.Interact(world.Find("deep_water")));
    world.Wait(8);
    expect("only the one who was dug up is left", false, false);
}

TEST(ParishLife, TheCartBringsOneBodyWhereverASaveCatchesIt) {
    TestWorld world({}, {.real_world = true});
    const int bodies = world.Count("body");
    GS::RunFlowScript("deliver_body");
    int loads = 0;
    // Each round runs 14 steps of 0.2 seconds, 2.8 in all, so every load catches the cart further
    // on its way. Reaching 20 loads means that it never arrived, and the check below fails.
    do {
        world.Step(14, 0.2f);
        world.Save();
        world.Load();
    } while (world.Find("cart")->cur_gd_point != "default_destroy_point" && ++loads < 20);
    EXPECT_LT(loads, 20);
    // One more than before: a load may neither lose the body nor bring it twice.
    EXPECT_EQ(world.Count("body"), bodies + 1);
}

// With the goods cleared away, and workers at hand.
struct ParishAtWork : Workshop {
    ParishAtWork() : Workshop({.real_world = true}) {}
};

TEST_F(ParishAtWork, ThePorterLeavesTheSawyerHisWood) {
    const auto tagged = [](const char* tag) { return WorldMap::GetWorldGameObjectByCustomTag(tag); };
    const Ref<WorldGameObject> saw_pit = tagged("saw_pit");
    tagged("wood_chest")->AddToInventory("wood", 11);
    SetZombieToWork(*tagged("porter_post"));
    // The porter has ten seconds alone with the wood before anyone saws. If he carried it off, the
    // pit would run short.
    world.Step(100, 0.1f);
    SetZombieToWork(*saw_pit);
    saw_pit->components().craft().EnqueueCraft(GameBalance::me()->GetData<CraftDefinition>("saw_plank"), {},
                                               11, false);
    const auto planks_in_the_yard = [&] {
        return tagged("yard_chest")->data()->GetItemsCount("plank") +
               world.Find("mf_timber_1")->data()->GetItemsCount("plank");
    };
    // Eleven logs at three planks each make 33. Planks count in either store, wherever the porter
    // has them, and the loop gives up after 300 rounds of one second.
    for (int i = 0; i < 300 && planks_in_the_yard() < 33; ++i) world.Step(10, 0.1f);
    EXPECT_EQ(planks_in_the_yard(), 33);
}

}  // namespace
