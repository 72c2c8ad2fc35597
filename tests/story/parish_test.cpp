// The scripts and quests of the game itself, in a small parish that has what they look for.

#include <gmock/gmock.h>

#include <set>

#include "characters/player_character.h"
#include "crafting/craft_definition.h"
#include "crafting/pray_logics.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/inventory.h"
#include "data/item.h"
#include "data/vendor.h"
#include "engine/graphs/flow_script_controller.h"
#include "environment/environment_engine.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/gui_elements.h"
#include "gui/text_windows.h"
#include "map/world_map.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/menus/credits_gui.h"
#include "story/gs.h"
#include "story/known_npc_list.h"
#include "story/quest_list_gui.h"
#include "story/story_stage.h"
#include "support/test_player.h"
#include "world/components_manager.h"

using engine::Join;

namespace {

// Plays the game's scripts to their end and checks what they leave behind in the player, the save
// and the world. Scripts find their objects and points by id or tag, so a test first puts these in
// place and only then starts the script, through PlayThrough, an attached graph or an action of
// the player. The constructor gives the stage one dialogue of its own; the other scripts are named
// by the tests. Results are read back from parameters, item counts, inventories and the windows
// shown.
class Parish : public StoryStage {
protected:
    // The answers are numbered from zero: "#0" prices "put" at 5 wood, "#1" prices "take" at 2.5
    // wood with a reward, and only "out_1" leads on. Control is taken before the talk and given
    // back by "release", after the task is set, so a player who has not paid stays held.
    Parish()
        : StoryStage({{"graphs/FlowScripts/test_dialogue", R"({
        "start": {"node": "OnStart", "then": "stay"},
        "stay": {"node": "Flow_PlayerEnable", "then": "greet"},
        "greet": {"node": "Flow_Talk", "in": {"Text": "talk"}, "then": {"On Finished": "ask"}},
        "ask": {"node": "Flow_MultiAnswer", "fields": {"answers": ["put", "take", "@answer_eel"]},
                "in": {"#0": {"from": "dear"}, "#1": {"from": "cheap"}}, "then": {"out_1": "task"}},
        "dear": {"node": "Flow_Answer", "in": {"price": {"from": "five"}, "lock": {"from": "nothing"}}},
        "cheap": {"node": "Flow_Answer", "in": {"price": {"from": "two"}, "lock": {"from": "nothing"}, "reward": {"from": "liking"}}},
        "five": {"node": "Flow_SmartRes", "in": {"res_type": "Item", "id": "test_wood", "v": 5}},
        "two": {"node": "Flow_SmartRes", "in": {"res_type": "Item", "id": "test_wood", "v": 2.5}},
        "liking": {"node": "Flow_SmartRes", "in": {"res_type": "GameRes", "id": "_rel", "v": 10}},
        "nothing": {"node": "Flow_SmartRes"},
        "task": {"node": "Flow_SetTaskState", "in": {"Task": "errand"}, "then": {"On Finished": "release"}},
        "release": {"node": "Flow_PlayerEnable", "in": {"Enable player": true}, "then": "end"},
        "end": {"node": "Flow_EndScript"}})"}}) {}

    // Runs a script of the game, on an object or for nobody, to its end.
    void PlayThrough(const std::string& name, Ref<WorldGameObject> owner = nullptr,
                     float limit_seconds = 10) {
        // Without an owner the script lives on the shared global object and is flagged as global.
        // With one it sits on that object, which the script's nodes can then work on.
        const Ref<CustomScript> script =
            CustomFlowScript::Create(owner ? &owner->object() : GS::global_scripts(), name, !owner);
        // The Ref turns null when the script component is destroyed, and that is the only sign of
        // the end used here. The name is part of the message, so a timeout tells which script
        // hung.
        WaitUntil(
            "the end of " + name, [&] { return !script; }, limit_seconds);
    }
};

}  // namespace

TEST_F(Parish, AnAnswerCostsItsPriceAndOneThatIsTooDearCannotBeChosen) {
    TestPlayer person(*this);
    Give("test_wood", 3);
    const Ref<WorldGameObject> npc = Put("test_npc");
    npc->AttachFlowScript("test_dialogue");
    ASSERT_TRUE(WaitUntil("the answers", [] { return bool(MultiAnswerGUI::current()); }));
    Wait(1);
    // The graph names three answers but connects a Flow_Answer to two of them; "@answer_eel" has
    // none and is not offered.
    EXPECT_EQ(MultiAnswerGUI::current()->answers().size(), 2u);
    person.ChooseText("put");
    // Three pieces of wood do not cover a price of 5, so the window stays open with nothing chosen
    // and the script goes on holding the player.
    EXPECT_FALSE(MultiAnswerGUI::current()->is_chosen());
    EXPECT_FALSE(character().control_enabled());

    person.ChooseText("take");
    WaitUntil("control", [] { return character().control_enabled(); });
    // A price of 2.5 takes two whole pieces: 3 - 2 = 1.
    EXPECT_EQ(Count("test_wood"), 1);
    // The reward's id is "_rel"; the id of the person spoken to is appended, so the 10 points
    // belong to test_npc alone.
    EXPECT_EQ(player()->GetParam("_rel_test_npc"), 10);
    EXPECT_EQ(save().known_npcs->GetOrCreateNPC("test_npc").GetQuestState("errand"), NPCTaskState::Visible);
    EXPECT_TRUE(person.WalkTo({-96, 0}));
}

TEST_F(Parish, AQuestSurvivesALoadPaysOnceAndStartsTheNext) {
    Define<QuestDefinition>(
        R"({"id": "first", "start_key": ["game_start"], "start_trigger": 1, "one_time_quest": true,
        "quest_visible": true, "success_trigger": "$goal > 0", "rew_on_success_params": {"pay": 3}})");
    Define<QuestDefinition>(
        R"({"id": "second", "start_key": ["quest_finished"], "start_trigger": 1, "quest_visible": true})");
    // Both quests are defined while the stage's game is already running, so a new game has to
    // begin for "game_start" to reach the first one.
    LeaveToMenu();
    NewGame();
    Save();
    Load();
    // Only "first" is listed, and once, although the save was loaded while it ran. "second" still
    // waits for a finished quest.
    EXPECT_EQ(gui().quest_list->lines().size(), 1u);
    // This satisfies "$goal > 0": the first quest pays 3 and its end starts the second. The save
    // and load that follow would show a repeated payment as 6, or a one-time quest that came back.
    player()->SetParam("goal", 1);
    Save();
    Load();
    EXPECT_EQ(player()->GetParam("pay"), 3);
    ASSERT_EQ(save().quests->GetCurrentQuests().size(), 1u);
    EXPECT_TRUE(save().quests->IsQuestCurrent("second"));
}

TEST_F(Parish, ADoorLeadsInAndOut) {
    const Ref<WorldGameObject> outside = Put("door", {0, 1}, "tp_mortuary_a"),
                               inside = Put("door", {-40, -40}, "tp_mortuary_b");
    TestPlayer person(*this);
    // The order matters: the second trip starts at the inner door, where the first has left the
    // player. Going in must set the state to Inside and coming out must return it to RealTime.
    for (const auto& [from, to, state] : {std::tuple{outside, inside, EnvironmentEngine::State::Inside},
                                          {inside, outside, EnvironmentEngine::State::RealTime}}) {
        ASSERT_TRUE(person.Interact(from));
        Wait(3);
        EXPECT_LT(glm::distance(player()->pos(), to->pos()), 48);
        EXPECT_EQ(EnvironmentEngine::me->data->state, state);
    }
    // A door's script that never ended would still be found here, even though the player had
    // arrived.
    EXPECT_EQ(engine::Scenes::FindComponent<CustomScript>(engine::Among::All), nullptr);
}

TEST_F(Parish, TheBedSavesTheGameHoweverFreshHeIs) {
    for (const float energy : {80.0f, 100.0f}) {
        player()->set_energy(energy);
        // The marker tells whether sleeping saved. It is set before the script and cleared after
        // it, so only a save made in between can bring it back. In the second round a bed that did
        // not save would load the first round's 80 instead of 100.
        player()->SetParam("saved_with", energy);
        PlayThrough("sleep", Put("bed"), 60);
        player()->SetParam("saved_with", 0);
        Load();
        EXPECT_EQ(player()->GetParam("saved_with"), energy);
    }
}

TEST_F(Parish, ASermonFillsTheChurchAndSharesOutAllThatItEarns) {
    MovePlayerTo({60, 42});
    const Ref<WorldGameObject> pulpit = Put("church_pulpit", {60, 43}, "church_pulpit");
    const Ref<WorldGameObject> box = Put("alms_box", {57, 40}, "donat_box_inside");
    Point("church_entry", {60, 37});
    Point("faith_drop_point", {62, 41});
    // Three places carry the tag "church_plc" and the fourth "church_plc_2"; they stand in a row
    // from x = 58.5 to 61.5.
    for (int i = 0; i < 4; ++i) Point(i < 3 ? "church_plc" : "church_plc_2", {58.5f + i, 39.5f});
    Give("sermon:1");
    // The window must be open on the pulpit before a sermon is picked, and the sermon picked
    // before the button is pressed.
    gui().pray_craft->Open(pulpit);
    gui().pray_craft->OnResourcePickerClosed(player()->GetItemById("sermon:1"));
    gui().pray_craft->OnPrayButtonPressed();

    std::size_t most_listeners = 0;
    // The listeners are gone by the time the report shows, so their number is sampled each time
    // the wait asks its question and the highest is kept.
    const auto has_ended = [&] {
        most_listeners = std::max(most_listeners, WorldMap::GetWorldGameObjectsByObjId("villager").size());
        return gui().pray_report->is_shown();
    };
    ASSERT_TRUE(WaitUntil("the report", has_ended, 60));
    const PrayLogics::PrayResult& result = PrayLogics::last_pray_result();
    EXPECT_EQ(most_listeners, static_cast<std::size_t>(result.people));
    EXPECT_EQ(Count("faith"), result.faith + result.faith_bonus);
    EXPECT_EQ(Count("sermon:1"), 0);
    EXPECT_FALSE(Find("villager"));
    EXPECT_TRUE(character().control_enabled());

    const float money = player()->GetParam("money");
    // With no earnings the comparison of money below would hold even if the box paid nothing.
    ASSERT_GT(result.money, 0);
    gui().pray_report->Hide();
    // The second visit must find the box empty; a box that paid again would exceed the sum of
    // money and bonus.
    for (int i = 0; i < 2; ++i) PlayThrough("alms_box", box);
    EXPECT_NEAR(player()->GetParam("money") - money, result.money + result.money_bonus, 0.011f);
}

TEST_F(Parish, TheCartBringsOneBodyAndGoesBack) {
    const Ref<WorldGameObject> cart = Put("cart", {-60, 60});
    Point("cart_start", {-16, -3});
    Point("cart_stop", {-3, -3});
    PlayThrough("deliver_body");
    // The end of the script does not prove that the cart has left, so its last point is awaited
    // separately.
    WaitUntil(
        "the cart's return", [&] { return cart->cur_gd_point == "default_destroy_point"; }, 40);
    EXPECT_EQ(Count("body"), 1);
}

TEST_F(Parish, ABodyWakesAsOneWorkerWhoCanBeSetToWork) {
    const Ref<WorldGameObject> table = Put("waking_table", {-2, 1}), pit = Put("saw_pit", {3, 3});
    table->data()->inventory.push_back(save().GenerateBody(1, 1));
    PlayThrough("wake_zombie", table);
    EXPECT_EQ(Count("body"), 0);
    const Ref<WorldGameObject> zombie = Find("zombie");
    ASSERT_TRUE(zombie);

    Wait(2);
    // The woken worker lies on the ground as a drop. The search takes whatever drop it finds, so
    // the scene must hold no other. The worker has to be carried overhead before place_zombie can
    // hand him to the pit.
    ASSERT_TRUE(TestPlayer(*this).Lift(engine::Scenes::FindComponent<DropResGameObject>()));
    PlayThrough("place_zombie", pit);
    // It must be the same object that woke on the table, not a new worker made for the pit.
    EXPECT_EQ(pit->linked_worker(), zombie);
    EXPECT_FALSE(character().GetOverheadItem());
}

TEST_F(Parish, CratesArePaidOnce) {
    const Ref<WorldGameObject> pallet = Put("market_pallet", {2, 0}, "market_pallet");
    const float before = player()->GetParam("money");
    float worth = 0;
    for (const char* crate : {"box_goods", "box_vegetables_gold"}) {
        pallet->data()->inventory.push_back(Item::Make(crate));
        worth += pallet->data()->inventory.back()->definition()->base_price;
        PlayThrough("sell_crates");
    }
    // One crate is sold per round. If the first were sold again with the second, the total would
    // be 3.
    EXPECT_EQ(pallet->GetParam("total_crates_sold"), 2);
    // The report pays for the crates sold so far, so the second one must add nothing to the sum of
    // the two base prices.
    for (int i = 0; i < 2; ++i) PlayThrough("crate_report", pallet);
    EXPECT_EQ(player()->GetParam("money") - before, worth);
}

TEST_F(Parish, OskGetsRidOfWhatNobodyBuysFromHim) {
    Vendor& osk = *Put("osk")->vendor();
    osk.inventory->AddItem("torch", 2);  // as in older saves
    // Six parts come in and one bread goes out each day. AddItem fails once there is no room, so
    // 150 days pass only if the end of the day clears out old stock, and bread remains only if it
    // is restocked.
    for (int day = 1; day <= 150; ++day) {
        for (const char* part : {"skull", "bone", "skin", "flesh", "fat", "blood"})
            ASSERT_TRUE(osk.inventory->AddItem(part, 1)) << "on day " << day;
        osk.inventory->RemoveItem("bread", 1);
        osk.OnEndOfDay();
    }
    EXPECT_GT(osk.GetItemsCount("bread"), 0);
    EXPECT_EQ(osk.GetItemsCount("torch"), 0);
}

TEST_F(Parish, VillagersNeverShareAnIdlePoint) {
    std::vector<Ref<WorldGameObject>> villagers;
    for (const auto& [group, y] : {std::pair{"village", 3}, {"tavern", -3}}) {
        Put("idle_stock", {-6, y}, Join(group, "_idle_stock"));
        // Each group gets six points in a zigzag: in the village n = 1 lies at (-3.5, 4) and n = 2
        // at (-2, 3). Twelve points for six villagers leave free ones to move to.
        for (int n = 1; n <= 6; ++n) Point(Join(group, "_idle_", n), {n * 1.5f - 5, y + n % 2});
    }
    for (int i = 0; i < 6; ++i) villagers.push_back(Put("villager", {i * 1.5f - 4, 1.5f}));
    engine::SceneObject::Create("village").AddComponent<engine::FlowScriptController>().SetGraph(
        engine::Resources::Load<engine::FlowGraph>("permanent/village"));

    std::set<std::string> visited;
    for (int second = 0; second < 30; ++second) {
        Wait(1);
        std::set<std::string> taken;
        for (const auto& villager : villagers) {
            // A villager without a current point is skipped. For the others insert reports false
            // when the name is already taken in this same second.
            EXPECT_TRUE(villager->cur_gd_point.empty() || taken.insert(villager->cur_gd_point).second);
        }
        visited.merge(taken);
    }
    // More points visited than there are villagers means that somebody moved; people who stood
    // still would pass the check above without proving anything.
    EXPECT_GT(visited.size(), villagers.size());
}

TEST_F(Parish, TheBellBringsEverybodyTogetherAndEndsTheGame) {
    std::vector<Ref<WorldGameObject>> guests;
    for (const std::string name : {"marrit", "osk", "brenna", "pell", "crake", "villager_1"}) {
        guests.push_back(Put(name == "villager_1" ? "villager" : name, {-20, 0}, name));
        // The guest is already in the list, so the points run from x = 3 for the first to x = 8
        // for the sixth. All start at x = -20, which is why a positive x shows that they came.
        Point("bell_" + name, {2.0f + static_cast<float>(guests.size()), 4});
    }
    Point("bell_ringer", {2, 5});
    Put("bell")->AttachFlowScript("ending");
    TestPlayer person(*this);
    Wait(3);
    for (const auto& guest : guests) EXPECT_GT(guest->pos().x, 0) << guest->obj_id;
    WaitUntil("the last words", [] { return gui().cinematic_text->is_shown(); });
    // The game counts as over while the last words are still on screen; closing them brings the
    // credits.
    EXPECT_FALSE(*MainGame::game_started);
    person.CloseWindow();
    WaitUntil("the credits", [] { return gui().credits->is_shown(); });
    EXPECT_EQ(engine::Scenes::FindComponent<CustomScript>(engine::Among::All), nullptr);
}
