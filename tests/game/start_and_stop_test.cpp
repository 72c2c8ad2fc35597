// New games, saves that come back, what goes wrong on the way, and death.

#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <set>

#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/pray_logics.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "engine/core/json.h"
#include "engine/gui/text/label.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "environment/environment_engine.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/time_of_day.h"
#include "foundation/text/kwl.h"
#include "game/dungeon_visit.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/save_slot_data.h"
#include "game/saves/serializable_game_map.h"
#include "game/saves/serializable_wgo.h"
#include "game/saves/smart_serializer.h"
#include "game/saves/world_patches.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/loading_gui.h"
#include "gui/widgets.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/menus/save_slots_menu_gui.h"
#include "story/gs.h"
#include "story/quest_system.h"
#include "support/save_folder.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

// Small content with one thing of each sort that a save must carry. The "world" text has no outer
// braces, so a test can append entries that begin with a comma. Both twins share one tag, so only
// their names tell them apart. The long craft_time keeps t_bake unfinished while a test saves or
// pauses.
const TestWorld::Content YARD = {
    {"objects",
     R"([{"id": "t_box", "inventory_size": 4}, {"id": "t_kiln", "has_craft": true, "inventory_size": 4},
                    {"id": "t_rock", "hp": 5}])"},
    {"craft", R"([{"id": "t_bake", "craft_in": ["t_kiln"], "needs": ["2 wood"], "output": ["stone"],
                   "craft_time": 600, "is_auto": true}])"},
    {"world",
     R"("rock": {"at": [-3, 0], "template": "wgo prefab", "active": true, "WorldGameObject": {"obj_id": "t_rock"}},
                 "box": {"SimplifiedWGO": {"swgo": {"obj_id": "t_box", "position": [0, 300, 0], "custom_tag": "box"}}},
                 "barrel": {"at": [4, 4], "SimplifiedNonWGO": {"prefab": "scenery/barrel"}},
                 "twin 1": {"GDPoint": {"gd_tag": "twin"}}, "twin 2": {"GDPoint": {"gd_tag": "twin"}},
                 "far": {"at": [6, 0], "GDPoint": {"gd_tag": "far"}})"},
};

// Looks the name up at each call, so after a load it reads from the world root then in place. The
// name must be in the world, as the result is dereferenced at once.
engine::SceneObject& InWorld(std::string_view name) { return *MainGame::me->world_root->FindChild(name); }

// All of the world that must come back from a save, a line for each thing.
std::vector<std::string> Picture(bool with_ids = true) {
    // Both calls bring the save up to date with the live scene first; without them the lines would
    // tell of an earlier moment. Two pictures can then be compared as plain lists, and a failure
    // prints the line that differs.
    GameSave& save = TestWorld::save();
    save.PrepareForSave();
    save.map->SaveSceneToMe(false);
    std::vector<std::string> lines;
    for (const SerializableWGO& thing : save.map->wgos()) {
        // Positions are rounded to steps of 48, so tiny shifts do not count: the box at y 300
        // gives 6.25 and is written as 6. Without ids a 0 stands in their place, for comparing two
        // separate games whose ids may differ.
        lines.push_back(
            engine::Join(thing.obj_id, " ", thing.custom_tag, " #", with_ids ? thing.unique_id : 0, " at ",
                         RoundToInt(thing.position.x / 48), ",", RoundToInt(thing.position.y / 48), " hp ",
                         thing.item->hp(), " ", thing.craft.cur_craft_id, " ",
                         thing.movement_component.target_gd_point_tag));
    }
    for (const auto& point : save.gd_points) lines.push_back(engine::ToJson(point));
    // Totals for each kind of item catch what was lost or doubled, wherever it lies.
    for (const auto& [id, count] : TestWorld::CountAll()) lines.push_back(engine::Join(count, " ", id));
    lines.push_back(engine::Join("time ", RoundToInt(MainGame::game_time() * 100), " ",
                                 EnvironmentEngine::me->data->state));
    return lines;
}

// Leaves a trace in each part that Picture reads: stock in a box, lost hp, a craft under way,
// things dropped, a point switched off and a later time of day. The wood is given before the
// craft, which needs 2 of the 5.
void PlayAWhile(TestWorld& world) {
    world.Find("t_box")->AddToInventory("plank", 7);
    world.Find("t_rock")->set_hp(2);
    world.Give("wood", 5);
    const auto kiln = world.Put("t_kiln", {0, -3});
    EXPECT_TRUE(
        kiln->components().craft().CraftAsPlayer(GameBalance::me()->GetData<CraftDefinition>("t_bake")));
    kiln->DropItem(Item::Make("stone", 3));
    InWorld("twin 2").SetActive(false);
    TimeOfDay::me->SetTimeK(0.8f);
    world.Wait(1);
}

// A save is loaded twice, first over the remains of another game in the same run, then in a
// program that has played none. State that leaks between games fails the first, and state that
// only a played game sets up fails the second.
TEST(SavedGame, ComesBackAsItWas) {
    std::vector<std::string> saved;
    Files files;
    {
        TestWorld world(YARD);
        PlayAWhile(world);
        world.Save();
        saved = Picture();
        files = world.folder().Read();

        world.LeaveToMenu();
        world.NewGame();
        world.Put("t_box");
        world.Give("stone", 9);
        world.LeaveToMenu();
        // The files go back only after the second game has been left, so that Load reads the first
        // game whatever the second one wrote.
        world.folder().Write(files);
        world.Load();
        EXPECT_EQ(Picture(), saved) << "after another game";
        EXPECT_TRUE(InWorld("twin 1").active_self());
        EXPECT_FALSE(InWorld("twin 2").active_self());
    }
    TestWorld world(YARD, {.at_main_menu = true});
    world.folder().Write(files);
    world.Load();
    EXPECT_EQ(Picture(), saved) << "as the first game";

    // A copy, taken before Put, so the new rock is not in it. Its id must differ from those of all
    // loaded things, or two things would answer to one id.
    const auto before = world.save().map->wgos();
    const std::int64_t id = world.Put("t_rock")->unique_id;
    EXPECT_EQ(std::ranges::count(before, id, &SerializableWGO::unique_id), 0);
}

TEST(SavedGame, TheStarterWorldComesBackAndBeginsAlike) {
    TestWorld world({}, {.real_world = true});
    // A multiset, so that two things of the same id and tag count as two, and a doubled or missing
    // one shows. Empty entries in the list of objects are passed over.
    const auto kinds = [] {
        std::multiset<std::string> ids;
        for (const auto& wgo : WorldMap::objs()) {
            if (wgo) ids.insert(wgo->obj_id + " " + wgo->custom_tag);
        }
        return ids;
    };
    const auto first = kinds();
    EnvironmentEngine::me->EnableTime(true);  // the first afternoon waits for the story
    TimeOfDay::me->SetTimeK(0.995f);
    // Forty steps of 0.1 carry the clock from 0.995 over the end of the day, so the save is made
    // on day 2, after the world has done whatever a new day brings.
    world.Step(40, 0.1f);
    ASSERT_EQ(world.save().day, 2);
    world.Save();
    const auto saved = std::pair(kinds(), world.CountAll());
    world.Load();
    EXPECT_EQ(std::pair(kinds(), world.CountAll()), saved);

    world.LeaveToMenu();
    world.NewGame();
    EXPECT_EQ(kinds(), first);
    EXPECT_EQ(EnvironmentEngine::me->data->state, EnvironmentEngine::State::Inside);
}

TEST(SavedGame, KeepsWhatIsCarriedAndNothingTwice) {
    TestWorld world(YARD);
    world.character().SetOverheadItem(Item::Make("body"));
    const auto box = world.Find("t_box");
    box->DestroyMe();
    // No step lies between DestroyMe and this call, so the box must be left out of the save from
    // the moment it is destroyed, not from the next frame on.
    world.save().map->SaveSceneToMe(false);
    EXPECT_EQ(std::ranges::count(world.save().map->wgos(), "t_box", &SerializableWGO::obj_id), 0);

    world.Save();
    // Saving must not take the body out of the player's hands. The counts before and after the
    // load show that it is not stored both as carried and as lying about.
    EXPECT_TRUE(world.character().has_overhead());
    EXPECT_EQ(world.Count("body"), 1);
    world.Load();
    EXPECT_EQ(world.Count("body"), 1);
}

TEST(SavedGame, KeepsAFortuneOnTheGroundAndWhatOnlyAnotherContentKnows) {
    TestWorld world;
    world.Save();
    // The drops are added to the save itself and written back, since this world was given no
    // content that defines t_relic. They then pass through one load and one save of the game.
    const auto save = GameSave::FromBinary(world.folder().Read().at("1.dat"));
    for (const ItemPtr& thing : {Item::Make("t_relic", 3), Item::Make("money", 1'000'000)})
        save->drops.push_back({thing, glm::vec3(600, 0, 0), ""});
    world.folder().Write("1.dat", SmartSerializer::Serialize(save.get()));
    world.Load();
    world.Save();
    const auto drops = GameSave::FromBinary(world.folder().Read().at("1.dat"))->drops;
    ASSERT_EQ(drops.size(), 2u);
    // Compared as text and in order, so an unknown item must keep its amount of 3 and the money
    // must not be split or capped.
    for (const int i : {0, 1}) EXPECT_EQ(drops[i].res->ToString(), save->drops[i].res->ToString());
}

TEST(SavedGame, AWalkerGoesOn) {
    TestWorld world(YARD);
    // Asked for anew at each use, because the load stands between the order to go and the arrival.
    // For the same reason the villager is found again by name below and legs is not used after the
    // load.
    const auto goal = [] { return WorldMap::GetGDPointByGDTag("far"); };
    auto& legs = world.Put("villager", {2, 0})->components().character();
    legs.GoTo(&goal()->object());
    legs.SetSpeed(1);
    world.Wait(1);
    world.Save();
    world.Load();
    // Makes sure that he is still on his way after the load; had he arrived before the save, the
    // wait below would prove nothing.
    EXPECT_LT(world.Find("villager")->pos().x, 500);
    world.WaitUntil(
        "his arrival",
        [&] { return glm::distance(world.Find("villager")->pos(), glm::vec2(goal()->pos())) < 40; }, 20);
}

// The last game is left in as much disorder as possible: in a dungeon, time stopped, the player
// disabled, a script waiting and a rain of items under way. The new one must look like the first
// and stay so while it runs.
TEST(NewGame, KnowsNothingOfTheLastOne) {
    TestWorld::Content content = YARD;
    content["world"] += R"(, "faith_drop_point": {"at": [6, 6], "GDPoint": {}})";
    // Goes in right after the opening bracket of the list, hence the comma at its own end.
    content["craft"].insert(1, R"({"id": "t_sermon", "output": ["300 candle"]}, )");
    content["graphs/FlowScripts/t_late"] = R"({"start": {"node": "OnStart", "then": "dusk"},
        "dusk": {"node": "Flow_SetPseudoTime", "in": {"Time": 0.5}, "then": "wait"},
        "wait": {"node": "Wait", "in": {"Seconds": 2}, "then": "stop"},
        "stop": {"node": "Flow_SetWeatherGlobalState", "in": {"state": "Inside"}}})";
    content["graphs/FlowScripts/t_time_before"] = R"({"start": {"node": "OnStart", "then": "back"},
        "back": {"node": "Flow_SetPseudoTime", "in": {"Time": -2}}})";
    TestWorld world(content);
    const auto first = Picture(false);
    PlayAWhile(world);
    MainGame::me->TeleportToDungeonLevel(1);
    EnvironmentEngine::me->EnableTime(false);
    // The script has waited for at most 1 of its 2 seconds when the game is left. If it lived on,
    // it would set the state to Inside during the new game, which is why that one runs for 2
    // seconds before the state is checked.
    GS::RunFlowScript("t_late");
    GS::SetPlayerEnable(false, true);
    world.Wait(0.5f);
    ASSERT_TRUE(DungeonVisit::IsOn());
    PrayLogics::CalculatePray("sunday_service", GameBalance::me()->GetData<CraftDefinition>("t_sermon"), 0);
    // The 300 candles come down over time, so after half a second some are there and the rest are
    // still to come. A drop that outlived the game would put candles into the next.
    PrayLogics::DropPrayItems();  // a minute long
    world.Wait(0.5f);
    EXPECT_GT(world.Count("candle"), 0);

    world.LeaveToMenu();
    world.NewGame();
    EXPECT_EQ(Picture(false), first);
    EXPECT_FALSE(DungeonVisit::IsOn());
    EXPECT_FALSE(*EnvironmentEngine::cur_preset);
    EXPECT_FALSE(EnvironmentEngine::me->IsTimeStopped());
    EXPECT_TRUE(SmartAudioEngine::me()->ovr_musics().empty());
    EXPECT_TRUE(TestPlayer(world).WalkTo({100, 0}));
    world.Wait(2);
    EXPECT_EQ(EnvironmentEngine::me->data->state, EnvironmentEngine::State::RealTime);
    EXPECT_EQ(world.Count("candle"), 0);
    EnvironmentEngine::me->EnableTime(false);
    GS::RunFlowScript("t_time_before");
    world.Wait(0.1f);
    // The last game showed 0.5 through t_late. Here -2 must lead to nothing of that, and the time
    // stays at 1.
    EXPECT_EQ(TimeOfDay::me->time_of_day, 1) << "no other time was shown in this game";
}

TEST(SavedGame, ADamagedOneGivesWayToTheOneBeforeAndThePlayerIsTold) {
    TestWorld world(YARD);
    TestPlayer player(world);
    // The second save makes the first one the save before: 1.dat holds day 6, and day 5 is what
    // the game must fall back on.
    for (const int day : {5, 6}) {
        world.save().day = day;
        world.Save();
    }
    const Files good = world.folder().Read();
    const std::string& sealed = good.at("1.dat");
    constexpr std::size_t SECTOR = 512;
    // The damage is done at bytes 1024 to 1535 or to the last 512, so the file has to be long
    // enough for both to hit its content.
    ASSERT_GT(sealed.size(), 4 * SECTOR);
    // As older versions have written it, with a change that the game itself would never make.
    const auto unsealed = [&](const std::function<void(GameSave&)>& change) {
        const auto save = GameSave::FromBinary(sealed);
        change(*save);
        return SmartSerializer::Serialize(save.get());
    };
    const auto with_zeros = [](std::string bytes) { return bytes.replace(2 * SECTOR, SECTOR, SECTOR, '\0'); };
    std::string flipped = sealed;
    // Turns over a single bit in the middle; the length stays the same and only the seal can be
    // relied on to tell.
    flipped[sealed.size() / 2] ^= 4;
    const std::pair<const char*, std::string> cases[] = {
        {"a sector of zeros", with_zeros(sealed)},
        {"a sector of zeros, without a seal", with_zeros(unsealed([](GameSave&) {}))},
        {"a cut end", sealed.substr(0, sealed.size() - SECTOR)},
        {"a flipped bit", flipped},
        {"a place that is no number", unsealed([](GameSave& save) { save.player_position.x = NAN; })},
        {"an endless amount", unsealed([](GameSave& save) { save._inventory->SetParam("hp", INFINITY); })},
        {"a mountain of wood", unsealed([](GameSave& save) {
             save.drops.push_back({Item::Make("wood", INT32_MAX), glm::vec3(0), ""});
         })},
        {"a box larger than the world", unsealed([](GameSave& save) {
             save.map->FromJSON(R"({"_wgos": [{"obj_id": "t_box", "scale": [1, 1e9, 1]}]})");
         })},
    };
    world.ExpectError("Error reading save file");
    world.ExpectError("Couldn't find a field to deserialize");  // zeros are the name of none
    for (const auto& [damage, bytes] : cases) {
        SCOPED_TRACE(damage);
        // The good files go back first, so that each case has its save of day 5 and nothing left
        // over from the case before; then 1.dat alone is spoilt.
        world.folder().Write(good);
        world.folder().Write("1.dat", bytes);
        world.Load();
        EXPECT_EQ(world.save().day, 5);
        EXPECT_EQ(world.gui().dialog->label_1->text(), KwL::L("BackupPrompt", 5));
        ASSERT_TRUE(player.Confirm());
        EXPECT_FALSE(world.gui().dialog->is_shown());
        world.Save();
        // The next save must not wipe out the damaged file: its bytes are kept, unchanged, under
        // another name.
        EXPECT_EQ(world.folder().Read().at("1.dat.kept"), bytes);
    }
    // The last case ended with a save, so 1.dat is sound again and no message may come up.
    world.Load();
    EXPECT_FALSE(world.gui().dialog->is_shown());
}

// Refuses each step on a path with ".dat" in it, so the .info file of a slot can still be written
// while its save cannot. It is handed to nobody: it works for as long as the object lives.
struct FullDisk : engine::FileWatch {
    bool Allows(engine::FileStep, const std::string& path) override {
        return path.find(".dat") == std::string::npos;
    }
};

TEST(StartOfPlay, EveryFailureEndsInAMessageAndTheMenu) {
    TestWorld world;
    TestPlayer player(world);
    world.Save();
    world.LeaveToMenu();
    const Files good = world.folder().Read();
    GameSave questless;
    questless.quests = nullptr;

    // Chooses a row and follows the failure to its end: a message with no loading screen left over
    // it, no game started, and the main menu once it is confirmed. A failed ASSERT leaves only
    // this lambda, so the rows after it are still tried.
    const auto try_row = [&](const char* row, const char* error) {
        SCOPED_TRACE(error);
        world.ExpectError(error);
        ASSERT_TRUE(player.ChooseText("menu_play") && player.Choose(row));
        ASSERT_TRUE(player.WaitUntil("a message", [&] { return world.gui().dialog->is_shown(); }));
        EXPECT_FALSE(LoadingGUI::is_shown());
        EXPECT_FALSE(*MainGame::game_started);
        ASSERT_TRUE(player.Confirm());
        EXPECT_TRUE(world.gui().main_menu->is_shown());
    };
    // The set of files replaces the whole folder, so the slot is still listed by its .info while
    // its save is gone.
    world.folder().Write({{"1.info", good.at("1.info")}});
    try_row("slot 1", "Save file not found");
    world.folder().Write("1.dat", "rubbish");
    try_row("slot 1", "Error reading save file");
    // Can be read without an error, but has no quests, so this failure comes later than that of
    // the rubbish: on starting play, not on reading.
    world.folder().Write("1.dat", SmartSerializer::Serialize(&questless));
    try_row("slot 1", "there is no QuestSystem");
    {
        const FullDisk disk;
        try_row("new game", "Error writing save file");
    }
    // After four failed starts an ordinary one must still work, up to walking.
    world.folder().Write(good);
    world.Load();
    EXPECT_TRUE(player.WalkTo({100, 0}));
}

TEST(SlotList, BelongsToOneProgramAtATime) {
    TestWorld world;
    world.Save();
    world.LeaveToMenu();
    TestPlayer player(world);
    {
        // Stands for the other program while its scope lasts. The list must not open until the
        // lock is let go at the closing brace.
        engine::FolderLock of_other_program;
        ASSERT_TRUE(of_other_program.Take(engine::DataFolder()) && player.ChooseText("menu_play"));
        EXPECT_EQ(world.gui().dialog->label_1->text(), KwL::L("SavesInUsePrompt"));
        EXPECT_FALSE(world.gui().saves->is_shown());
        ASSERT_TRUE(player.Confirm());
    }
    ASSERT_TRUE(player.ChooseText("menu_play"));
    // Slot 1 and the row for a new game. The open list now holds the lock itself, so the attempt
    // on the next line has to fail.
    EXPECT_EQ(world.gui().saves->rows().size(), 2u);
    EXPECT_FALSE(engine::FolderLock().Take(engine::DataFolder()));
}

TEST(SlotList, DropsWhatWasNeverSavedAndDeletesOnRequest) {
    for (const auto device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        TestWorld world;
        world.Save();
        world.LeaveToMenu();
        // This second game is left without a save. It must not stay in the list, so the two rows
        // below are slot 1 and the new game.
        world.NewGame();
        world.LeaveToMenu();
        TestPlayer player(world, device);
        ASSERT_TRUE(player.ChooseText("menu_play"));
        EXPECT_EQ(world.gui().saves->rows().size(), 2u);
        EXPECT_FALSE(world.folder().Read().contains("2.dat"));

        // A gamepad has no button of the row to click: it points at the row and presses a key,
        // while the other devices choose the button inside it.
        if (device == TestPlayer::Device::Gamepad) {
            ASSERT_TRUE(player.PointAt(player.Find("slot 1")) && player.Press(GameKey::Option2));
        } else {
            ASSERT_TRUE(player.Choose("slot 1/delete_button"));
        }
        ASSERT_TRUE(player.Confirm());
        EXPECT_EQ(world.gui().saves->rows().size(), 1u);
        EXPECT_FALSE(world.folder().Read().contains("1.dat"));

        // While the loading screen of the way out is still fading.
        LoadingGUI::Show();
        LoadingGUI::Hide();
        // No step has passed since Hide, so the loading screen is still on its way out. The row
        // left at 0 is that of the new game, and starting it must not be undone by the end of that
        // fade.
        world.gui().saves->rows().at(0)->OnSlotSelect();
        player.WaitUntil("play", [] { return MainGame::game_started && !LoadingGUI::is_shown(); });
    }
}

TEST(SlotList, TheClickThatWakesTheMouseIsForTheGameBelowIt) {
    TestWorld world;
    world.Save();
    world.LeaveToMenu();
    Files files = world.folder().Read();
    // Copies slot 1 to 2 through 10, so that the last row lies at the end of a list of ten saves.
    for (int n = 2; n <= 10; ++n) {
        for (const char* ending : {".info", ".dat"})
            files[engine::Join(n, ending)] = files.at(engine::Join(1, ending));
    }
    world.folder().Write(files);
    TestPlayer player(world, TestPlayer::Device::Gamepad);
    ASSERT_TRUE(player.ChooseText("menu_play"));
    // Kept as a string, since the rows may not outlive the start of play. It has the form "slot "
    // and the file name, which the last check puts together again.
    const std::string last = world.gui().saves->rows().back()->object().name();
    ASSERT_TRUE(player.PointAt(player.Find(last)));
    world.Wait(1);
    // The gamepad has been in use until now, so this click is the first sign of the mouse. It must
    // already count for the row under it, and for no other.
    player.ClickAt(TestPlayer::PlaceOf(*player.Find(last)));
    ASSERT_TRUE(player.WaitUntil("play", [] { return *MainGame::game_started; }));
    EXPECT_EQ("slot " + MainGame::me->save_slot->filename_no_extension, last);
}

TEST(Death, CostsPointsAndGivesControlBackAtTheRespawnPoint) {
    // The quest starts on the key player_respawn_1, so finding it current at the end proves that
    // the respawn was announced to the quests.
    TestWorld world(
        {{"quests", R"([{"id": "t_again", "start_key": ["player_respawn_1"], "start_trigger": 1}])"}});
    TestPlayer player(world);
    WorldGameObject& keeper = world.player();
    // The losses agree with a tenth, halves going to the even number: 2.5 of 25 becomes 2, 1.5 of
    // 15 becomes 2, and 0.4 of 4 becomes 0. A loss of 0 is not named in the message, which
    // therefore goes from (r) to (b).
    keeper.SetParam("_r", 25);
    keeper.SetParam("_g", 4);
    keeper.SetParam("_b", 15);
    MainGame::me->TeleportToDungeonLevel(1);
    world.Wait(0.2f);
    keeper.set_hp(0);
    ASSERT_TRUE(player.WaitUntil("the message", [&] { return world.gui().dialog->is_shown(); }));
    EXPECT_TRUE(world.gui().dialog->label_1->text().ends_with(" (r)2 (b)2"))
        << world.gui().dialog->label_1->text();
    EXPECT_EQ(keeper.GetParamInt("_r"), 23);
    // By the time the message is up the player is already out of the dungeon, before anything is
    // confirmed.
    EXPECT_FALSE(DungeonVisit::IsOn());

    ASSERT_TRUE(player.Confirm());
    ASSERT_TRUE(player.WaitUntil("control",
                                 [&] { return world.character().control_enabled() && !keeper.is_dead(); }));
    EXPECT_EQ(keeper.hp(), 100);
    EXPECT_LT(glm::length(keeper.pos()), 1);
    EXPECT_TRUE(world.save().quests->IsQuestCurrent("t_again"));
    EXPECT_TRUE(player.WalkTo({100, 0}));
}

TEST(Pause, StopsClockCraftsAndWalking) {
    TestWorld world(YARD);
    TestPlayer player(world);
    PlayAWhile(world);
    // Clock, craft and place in one value, so that a single comparison covers all three. The craft
    // is automatic and goes on without the player working at it.
    const auto state = [&] {
        return std::tuple(MainGame::game_time(), world.Find("t_kiln")->progress(), world.player().pos().x);
    };
    // The stick is pushed before the pause and never released, so it is the pause that holds the
    // player still, and he walks on afterwards without new input.
    player.Steer({1, 0});
    MainGame::SetPausedMode(true);
    const auto paused = state();
    world.Wait(1.5f);
    EXPECT_EQ(state(), paused);
    MainGame::SetPausedMode(false);
    world.Wait(1.5f);
    EXPECT_GT(std::get<0>(state()), std::get<0>(paused));
    EXPECT_GT(std::get<1>(state()), std::get<1>(paused));
    EXPECT_GT(std::get<2>(state()), std::get<2>(paused));
}

TEST(WorldCamera, FollowsTheSizeOfTheWindow) {
    TestWorld world;
    // The size is half the height in units: 601 pixels of 1.5 units are 901.5, so 450.75. An odd
    // height shows that nothing is rounded to whole pixels.
    engine::Screen::Resize(1000, 601);
    // A pixel of the art, three units, covers two of the screen.
    EXPECT_EQ(MainGame::me->world_cam->orthographic_size, 601 * 1.5f / 2);
}

TEST(WorldCamera, AtHalfResolutionBubblesAndTheMouseKeepTheirPlaces) {
    TestWorld world;
    const engine::Camera& camera = *MainGame::me->world_cam;
    const glm::vec3 place(100, 50, 0);
    const auto on_screen = [&] { return camera.WorldToScreen(place); };
    const glm::vec3 before = on_screen();
    engine::Screen::Resize(1920, 1080);
    const glm::vec3 on_larger = on_screen();
    MainGame::me->EnableHalfResolutionMode();
    // It moves by whole pixels of the art, of which each covers two or three of the screen.
    constexpr float PIXEL = 3;
    // Both ways are checked, from the world to the screen for bubbles and back for the mouse. The
    // camera now draws fewer pixels, but places must still be given in those of the window.
    EXPECT_LT(glm::distance(on_screen(), on_larger), PIXEL);
    EXPECT_LT(glm::distance(camera.ScreenToWorld(on_larger), place), PIXEL);
    engine::Screen::Resize(1280, 720);
    // Back at 1280 by 720 the place must be where it was at the start, and the camera draws half
    // of each side, 640 by 360.
    EXPECT_LT(glm::distance(on_screen(), before), PIXEL);
    EXPECT_EQ(camera.pixels(), glm::vec2(640, 360));
}

TEST(Calendar, TheFeastDressesTheWorldOnceAndUndressesIt) {
    TestWorld world;
    // The date takes effect through a save and a load, so each call goes on with the world that
    // the one before has left. Objects are counted by the start of their id, and empty entries are
    // skipped.
    const auto decorations_at = [&](DateTime::Parts date) {
        GlobalEventBase::fixed_now = DateTime(date);
        world.Save();
        world.Load();
        return std::ranges::count_if(
            WorldMap::objs(), [](const auto& wgo) { return wgo && wgo->obj_id.starts_with("helloween"); });
    };
    EXPECT_EQ(decorations_at({2031, 10, 29}), 0);
    // One minute past midnight is inside, midnight itself was not. The next call loads a world
    // that is already dressed and still finds 34, not 68; its earlier year shows that only day and
    // month matter. On the twelfth all of them are gone again.
    EXPECT_EQ(decorations_at({2031, 10, 29, 0, 1}), 34);
    EXPECT_EQ(decorations_at({2016, 11, 11, 23, 59}), 34);
    EXPECT_EQ(decorations_at({2031, 11, 12}), 0);
}

}  // namespace
