// What each node does with its inputs: which outputs fire, in which order, and what changes.

#include <gmock/gmock.h>

#include <functional>
#include <set>

#include "characters/mob_spawner.h"
#include "characters/player_character.h"
#include "characters/player_component.h"
#include "characters/spawner_definition.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/item.h"
#include "dungeon/texture_drawer.h"
#include "engine/audio/audio.h"
#include "engine/audio/playlist.h"
#include "engine/core/per_run.h"
#include "engine/graphs/flow_graph.h"
#include "environment/environment_engine.h"
#include "environment/smart_weather_state.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/time_of_day.h"
#include "game/saves/game_save.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/corner_talk_gui.h"
#include "gui/hud/hud.h"
#include "map/chunked_game_object.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "screens/crafting/craft_gui.h"
#include "screens/menus/rate_us_gui.h"
#include "story/gs.h"
#include "story/known_npc_list.h"
#include "story/my_flow_node.h"
#include "story/story_stage.h"
#include "support/test_player.h"
#include "world/components_manager.h"

using engine::Join;
using testing::ElementsAre;

namespace {

engine::PerRun<Shared<ItemList>> kept_items;

NODE(TestKeepItems, MyFlowNode) {
    Do([items = Input<Shared<ItemList>>("items")] { *kept_items = items(); });
}

// Counts in a variable of its script.
NODE(TestCount, MyFlowNode) {
    Do([this, first = Input<bool>("first"), count = Output<int>("count")] {
        count = first() ? 1 : GetVariable<int>("count") + 1;
        SetVariable("count", count());
    });
}

// One node, entered once. Its graph runs on the box, or for nobody.
struct NodeCase {
    const char* kind;
    const char* inputs;
    const char* fired;  // the outputs, with commas between
    std::vector<const char*> errors = {};
    bool global = false;
};
constexpr bool GLOBAL = true;

// What the inputs of a node may read from.
constexpr const char* SOURCES = R"(
    "player": {"node": "Flow_GetPlayer"},
    "box": {"node": "Flow_FindWGO", "in": {"custom_tag": "box"}},
    "npc": {"node": "Flow_FindWGO", "in": {"custom_tag": "npc"}},
    "boxes": {"node": "Flow_FindWGOsList", "in": {"wgo_obj_id": "test_box"}},
    "point": {"node": "Flow_FindGDPoint", "in": {"GD tag": "point"}},
    "no_object": {"node": "Flow_GetNullGameObject"},
    "no_list": {"node": "Flow_IsWGOsListNotNull"})";

class Nodes : public StoryStage {
protected:
    Ref<WorldGameObject> box = Put("test_box", {2, 0}, "box");
    Ref<WorldGameObject> npc = Put("test_npc", {4, 0}, "npc");

    // Enters the node and answers what has fired after so many frames. `shown` names an output that is
    // written down after all others.
    std::string Enter(const std::string& kind, const std::string& inputs, bool global = false, int frames = 0,
                      const std::string& shown = {}) {
        std::string ways, notes;
        for (const std::string& key : KeysOf(kind).flow_outputs) {
            ways += Join(ways.empty() ? "" : ",", '"', key, R"(": "on )", key, '"');
            notes += Join(R"("on )", key, R"(": {"node": "TestNote", "in": {"text": ")", key, R"("}},)");
        }
        if (!shown.empty()) notes += Join(R"("show": {"node": "TestNote", "in": {)", shown, "}},");
        Play(Join("{", notes, R"("start": {"node": "OnStart", "then": "it"},
            "it": {"node": ")",
                  kind, R"(", "in": {)", inputs, R"(}, "then": {)", ways, "}},",
                  shown.empty() ? "" : R"("afterwards": {"node": "OnStart", "then": "show"},)", SOURCES, "}"),
             global ? nullptr : box);
        Step(frames);
        return TakeNotes();
    }
    // The same with one of its values after a "=".
    std::string Shows(const std::string& kind, const std::string& inputs, const std::string& as,
                      const std::string& output) {
        return Enter(kind, inputs, false, 0, Join('"', as, R"(": {"from": "it.)", output, R"("})"));
    }

    // What a node without "In" gives, in a graph on the box.
    std::string Reads(const std::string& kind, const std::string& inputs, const std::string& as) {
        Play(Join(R"({"start": {"node": "OnStart", "then": "show"}, )", SOURCES, R"(,
            "it": {"node": ")",
                  kind, R"(", "in": {)", inputs, R"(}},
            "show": {"node": "TestNote", "in": {")",
                  as, R"(": {"from": "it"}}}})"),
             box);
        return TakeNotes();
    }
    // What fires next, however long it takes.
    std::string Later() {
        std::string notes;
        WaitUntil(
            "an output fires", [&] { return !(notes = TakeNotes()).empty(); }, 20);
        return notes;
    }

    void Check(const std::vector<NodeCase>& cases) {
        for (const NodeCase& c : cases) {
            SCOPED_TRACE(Join(c.kind, " ", c.inputs));
            for (const char* error : c.errors) ExpectError(error);
            const std::size_t before = log().size();
            EXPECT_EQ(Enter(c.kind, c.inputs, c.global), c.fired);
            const std::vector<std::string> all = log(), lines(all.begin() + before, all.end());
            for (const char* error : c.errors)
                EXPECT_THAT(lines, testing::Contains(testing::HasSubstr(error)));
        }
    }

    static int OnGround(const std::string& id) {
        int count = 0;
        for (auto* drop : engine::Scenes::FindComponents<DropResGameObject>(engine::Among::All)) {
            if (drop->res && drop->res->id == id) count += drop->res->value;
        }
        return count;
    }
};

}  // namespace

TEST_F(Nodes, Logic) {
    Check({
        {"Flow_RandomInt",
         R"j("min (inclusive)": 5, "max (exclusive)": 5)j",
         "",
         {"Wrong random bounds: min = 5, max = 5"}},
        {"Flow_RandomFloat", R"("min": 6, "max": 5)", "", {"Wrong random bounds: min = 6, max = 5"}},
        {"Flow_RendomFlow", R"("chance": 0)", "false"},
        {"Flow_RendomFlow", R"("chance": 1.1)", "true"},
        {"Flow_LastLetterAorB", R"("Custom Tag": "_A_b")", "Last Letter Is B,Out"},
        {"Flow_LastLetterAorB", R"("Custom Tag": "__")", "Out", {"has no letter"}},
        {"Flow_GetRandomString", "", "out", {"has no strings"}},
        {"Flow_FireEvent", R"("event": "x")", "Out", {"WGO is null", "WGO #1 is null"}, GLOBAL},
        {"Flow_RunScript",
         R"("Script name": "none")",
         "Out",
         {"no script \"none\"", "Error loading resource", "No flow script: none",
          "Error loading graph: none"}},
    });
    EXPECT_EQ(Shows("Flow_RandomFloat", R"("min": 5, "max": 5)", "number", "random"), "Out,=5");
    EXPECT_EQ(Shows("Flow_ConditionFloatValue", R"("if true": 1, "if false": 2)", "number", "result"),
              "Out,=2");
    EXPECT_EQ(Shows("Flow_LastLetterAorB", R"("Custom Tag": "grave_A__")", "text", "Changed out string"),
              "Last Letter Is A,Out,grave_A");
}

TEST_F(Nodes, ALoopRunsItsBodyAtLeastOnce) {
    for (const auto& [loops, expected] : {std::pair{0, "=0,done"}, {3, "=0,=1,=2,done"}}) {
        Play(Join(R"({"start": {"node": "OnStart", "then": "loop"},
            "loop": {"node": "Flow_CustomForIterator", "in": {"Loops": )",
                  loops, R"(}, "then": {"Do": "body", "Done": "done"}},
            "body": {"node": "TestNote", "in": {"number": {"from": "loop"}}, "then": "loop.Iterate"},
            "done": {"node": "TestNote", "in": {"text": "done"}}})"));
        EXPECT_EQ(TakeNotes(), expected);
    }
}

TEST_F(Nodes, ARandomTextIsNeverTheException) {
    Play(R"({"start": {"node": "OnStart", "then": "loop"},
        "loop": {"node": "Flow_CustomForIterator", "in": {"Loops": 30}, "then": {"Do": "pick"}},
        "pick": {"node": "Flow_GetRandomString", "fields": {"strings": ["a", "b", "c"]}, "in": {"exeption": "b"}, "then": "note"},
        "note": {"node": "TestNote", "in": {"text": {"from": "pick"}}, "then": "loop.Iterate"}})");
    const std::string picks = TakeNotes();
    EXPECT_THAT(std::set(picks.begin(), picks.end()), ElementsAre(',', 'a', 'c'));
}

TEST_F(Nodes, Finding) {
    Check({
        {"Flow_IsWGONotNull", "", "WGO Is NULL"},
        {"Flow_IsWGONotNull", R"("WGO": {"from": "npc"})", "WGO Is Not NULL"},
        {"Flow_IsWGOsListNotNull", R"("WGO List": {"from": "no_list"})", "WGOs List Is NULL"},
        {"Flow_GetCurrentWGO", "", "", {"FollowWGO error: WGO is null"}, GLOBAL},
        {"Flow_IsWGOInRange", R"("WGO #2": {"from": "npc"}, "Range": 2)", "Out of range,Out"},
        {"Flow_IsWGOInRange", R"("WGO #2": {"from": "npc"}, "Range": 2.1)", "In range,Out"},
        {"Flow_IsWGOInRange", R"("Range": 2)", "", {"WGO #2 is not set"}},
        {"Flow_DoesWGOOnCoordsExist", R"("WGO obj_id": "test_box", "'X' coordinate": 193.9)", "True,Out"},
        {"Flow_DoesWGOOnCoordsExist", R"("WGO obj_id": "test_box", "'X' coordinate": 194)", "False,Out"},
    });
    Put("test_box", {3, 3}, "other");
    const auto filtered = [&](const char* by) {
        return Shows("Flow_FilterWGOsList", Join(R"("WGOs List": {"from": "boxes"})", by), "list",
                     "WGOs List");
    };
    EXPECT_EQ(filtered(""), "Out,[]");
    EXPECT_EQ(filtered(R"(, "wgo_name": "test_box")"), "Out,[box other]");
    EXPECT_EQ(filtered(R"(, "wgo_name": "test_box", "custom_tag": "other")"), "Out,[other]");
}

TEST_F(Nodes, AConnectedIdCountsForOneObjectButNotForAList) {
    ExpectError("Flow_FindWGOsList: no input parameters set");
    Play(R"({"start": {"node": "OnStart", "then": "id"},
        "id": {"node": "Flow_AddToString", "in": {"String 1": "test_", "String 2": "npc"}, "then": "note"},
        "one": {"node": "Flow_FindWGO", "in": {"obj_id": {"from": "id"}, "custom_tag": "box"}},
        "all": {"node": "Flow_FindWGOsList", "in": {"wgo_obj_id": {"from": "id"}}},
        "note": {"node": "TestNote", "in": {"object": {"from": "one"}, "list": {"from": "all"}}}})");
    EXPECT_EQ(TakeNotes(), "npc");
}

TEST_F(Nodes, EachReadingPopsAnotherMemberOfTheZonesOwnList) {
    const Ref<WorldZone> zone = WorldZone::GetZoneByID("test_zone");
    ASSERT_EQ(zone->GetZoneWGOs().size(), 2u);
    Play(R"({"start": {"node": "OnStart", "then": "zone"},
        "zone": {"node": "Flow_GetObjectsInZone", "in": {"zone_id": "test_zone"}, "then": "next"},
        "pop": {"node": "Flow_PopRandomWGOFromList", "in": {"List": {"from": "zone"}}},
        "next": {"node": "Flow_IsWGONotNull", "in": {"WGO": {"from": "pop"}}, "then": {"WGO Is Not NULL": "note"}},
        "note": {"node": "TestNote", "in": {"object": {"from": "next"}}, "then": "next"}})");
    EXPECT_THAT(TakeNotes(), testing::AnyOf("box,npc", "npc,box"));
    EXPECT_TRUE(zone->GetZoneWGOs().empty());
}

TEST_F(Nodes, ZonesAndPoints) {
    const Ref<GDPoint> point = Point("point", {0, 2});
    save().known_world_zones.push_back("test_zone");
    Check({
        {"Flow_GetObjectsInZone", "", "Out", {"Zone ID can not be null!"}},
        {"Flow_GetObjectsInZone",
         R"("zone_id": "x")",
         "Out",
         {"no zone \"x\"", "Could't find zone [x]", "Not found zone with ID \"x\""}},
        {"Flow_IsKnownWorldZone", R"("zone_id": "test_zone")", "Is known"},
        {"Flow_IsKnownWorldZone", "", "Is NOT known"},
        {"Flow_GetCurGDPoint", "", "Empty"},
        {"Flow_GetFishingPoint", "", "Out", {"object tag = test_box_point"}},
        {"Flow_DisableGDPoint", "", "Out", {"GDPoint is null!"}},
        {"Flow_DisableGDPoint", R"("GDPoint": {"from": "point"})", "Out"},
    });
    EXPECT_FALSE(point->object().active_self());
}

TEST_F(Nodes, TheThreeComparisonsDiffer) {
    for (const auto& object : {player(), box}) {
        object->SetParam("near", 2.000005f);
        object->SetParam("half", 2.5f);
        object->SetParam("low", 0.5f);
        object->SetParam("minus", -1);
    }
    player()->SetParam("_rel_test_box", 10.005f);
    Check({
        {"Flow_PlayerParamCompare", R"("param": "near", "value": 2)", "=="},
        {"Flow_ParamCompare", R"("param": "near", "value": 2)", "==,>"},
        {"Flow_PlayerParamCompare", R"("param": "half", "value": 3)", "!=,<"},
        {"Flow_ParamCompare", R"("param": "half", "value": 2)", "!=,>"},
        {"Flow_PlayerParamCompareInt", R"("param": "half", "value": 2)", "=="},
        {"Flow_PlayerParamCompare", R"("param": "_rel", "value": 10)", "!=,>"},
        {"Flow_CompareRelation", R"("Value": 10)", "rel == value"},
        {"Flow_CompareRelation", R"("npc_id": "test_npc", "Value": 10)", "rel < value"},
        {"Flow_PlayerFlag", R"("param": "low")", "== 0"},
        {"Flow_PlayerFlag", R"("param": "half")", ">= 1"},
        {"Flow_ParamFlag", R"("param": "minus")", ""},
        {"Flow_ParamCompare", "", "", {"WGO is null"}, GLOBAL},
        {"Flow_AddRelation", R"("Value": 5)", "Out", {"needs an NPC id"}, GLOBAL},
        {"Flow_AddRelation", R"("Value": 200)", "Out"},
    });
    EXPECT_FLOAT_EQ(player()->GetParam("_rel_test_box"), 210.005f);
}

TEST_F(Nodes, SettingAParameterChecksTheQuestsAndAddingDoesNot) {
    save().quests->StartQuest(*Define<QuestDefinition>(R"({"id": "q", "success_trigger": "$done > 0"})"));
    Enter("Flow_AddPlayerParam", R"("Param name": "done", "Value": 1)");
    EXPECT_TRUE(save().quests->IsQuestCurrent("q"));
    Enter("Flow_SetPlayerParam", R"("Param name": "other", "Value": 1)");
    EXPECT_TRUE(save().quests->IsQuestSucced("q"));
}

TEST_F(Nodes, ObjectsAndTheirParameters) {
    const Ref<WorldGameObject> other = Put("test_box", {3, 3});
    const float hp = player()->hp();
    Check({
        {"Flow_SetWGOParam", R"("Param name": "x")", "Out", {"WGO is null"}, GLOBAL},
        {"Flow_SetWGOsListParam", "", "", {"WGOs list is null!"}},
        {"Flow_SetWGOsListParam", R"("WGOs List": {"from": "boxes"}, "Param name": "x", "Value": 4)", "Out"},
        {"Flow_AddWGOParam", R"("Param name": "x", "Value": -6)", "Out"},
        {"Flow_SetWGOsListState", "", "", {"WGOs List is null"}},
        {"Flow_ChangeWGOsList", "", ""},
        {"Flow_DestroyWGOsListIfNotNull", "", ""},
        {"Flow_DestroyWGOIfNotNull", "", "Out"},
        {"Flow_AddScriptToWGO", "", "", {"WGO is null"}},
        {"Flow_AddScriptToWGO", R"j("WGO": {"from": "box"}, "Script": ":SetPpar(\"y\", WGOpar(\"x\"))")j",
         "Out"},
        {"Flow_DoDamageToWGO", R"("damage": 0.5)", "", {"Wrong damage!"}},
        {"Flow_DoDamageToWGO", R"("damage": 10)", "Out"},
        {"Flow_AddInteractionEvent", R"("Event": "a")", "Out"},
        {"Flow_AddInteractionEvent", R"("Event": "b")", "Out"},
        {"Flow_RemoveInteractionEvent", R"("Event": "a")", "Out"},
    });
    EXPECT_EQ(other->GetParam("x"), 4);
    EXPECT_EQ(player()->GetParam("y"), -2);
    EXPECT_LT(player()->hp(), hp);
    EXPECT_THAT(box->custom_interaction_events, ElementsAre("b"));

    EXPECT_EQ(Enter("Flow_ChangeWGO", R"("obj_id": "0")"), "Out");
    EXPECT_TRUE(!box || box->is_removed());
}

TEST_F(Nodes, AnObjectThatHasLeftTheWorldIsNone) {
    Play(R"({"start": {"node": "OnStart", "then": "keep"},
        "npc": {"node": "Flow_FindWGO", "in": {"custom_tag": "npc"}},
        "keep": {"node": "Flow_IsWGONotNull", "in": {"WGO": {"from": "npc"}}, "then": {"WGO Is Not NULL": "destroy"}},
        "destroy": {"node": "Flow_DestroyWGO", "in": {"WGO": {"from": "keep"}}, "then": "again"},
        "again": {"node": "Flow_IsWGONotNull", "in": {"WGO": {"from": "keep"}}, "then": {"WGO Is NULL": "note"}},
        "note": {"node": "TestNote", "in": {"text": "gone"}}})");
    EXPECT_EQ(TakeNotes(), "gone");
}

TEST_F(Nodes, CraftsAndTechs) {
    Define<CraftDefinition>(R"({"id": "test_craft", "output": ["r", "test_wood", "b"]})");
    Define<TechDefinition>(R"({"id": "test_a"})");
    Define<TechDefinition>(R"({"id": "test_b"})");
    Check({
        {"Flow_StartCraftByName", "", "", {"craft name is empty"}},
        {"Flow_StartCraftWGO", "", "", {"WGO is null!"}},
        {"Flow_StartCraftWGO", R"("WGO": {"from": "box"})", "Out", {"Item is null!"}},
        {"Flow_RevealCrafth", "", "Out", {"craft_id is null!"}},
        {"Flow_RevealCrafth",
         R"("craft_id": "x")",
         "Out",
         {"no recipe \"x\"", "craft with id \"x\" not found!"}},
        {"Flow_RevealCrafth", R"("craft_id": "test_craft", "silent?": true)", "Out"},
        {"Flow_UnlockTech", R"("tech id": "x")", "Out", {"no tech \"x\"", "No such tech: x"}},
        // The second dialog waits for the first.
        {"Flow_UnlockTech", R"("tech id": "test_a")", ""},
        {"Flow_UnlockTech", R"("tech id": "test_b")", ""},
    });
    EXPECT_THAT(save().completed_one_time_crafts, testing::Contains("test_craft"));
    for (const char* tech : {"test_a", "test_b"}) {
        TestPlayer(*this).Confirm();
        Step(30);
        EXPECT_EQ(TakeNotes(), "Out");
        EXPECT_THAT(save().unlocked_techs, testing::Contains(tech));
    }
}

TEST_F(Nodes, TheCameraReportsLater) {
    EXPECT_EQ(Enter("Flow_CameraFade", R"("Time": 0.5, "immediate": true)", false, 10), "Middle,Out");
    Step(40);
    EXPECT_EQ(TakeNotes(), "On Finished");
    for (const auto& [kind, inputs] : {std::pair{"Flow_CameraLetterbox", R"("Show": true)"},
                                       {"Flow_CameraFly", R"("Target GO": {"from": "npc"})"},
                                       {"Flow_CameraFly", ""}}) {
        EXPECT_EQ(Enter(kind, inputs, false, 50), "Out") << kind;
        Step(20);
        EXPECT_EQ(TakeNotes(), "On Finished") << kind;
    }
    EXPECT_EQ(Enter("Flow_CameraShake", "", false, 10), "Immediate");
    Step(60);
    EXPECT_EQ(TakeNotes(), "Finished");
    Check({{"Flow_CharSleep", "", "On Doesnt Need Sleep,Out"},
           {"Flow_StartFishing", "", "", {"WGO is null", "Fishing spot is null!"}, GLOBAL}});
}

TEST_F(Nodes, Inventories) {
    Check({
        {"Flow_AddItemToWGO", R"("Item": "5 test_wood")", "", {"WGO is null"}},
        {"Flow_AddItemToWGOsList", R"("WGOs List": {"from": "boxes"}, "Item": "5 test_wood")", "Out"},
        {"Flow_HasItemInInventory", R"("Item ID": "test_wood")", "Yes"},
        {"Flow_HasItemInInventory", R"("Item": "test_body", "Item ID": "test_wood")", "No"},
        {"Flow_HasItemInInventory", "", "No", {"Item is null!"}},
        {"Flow_HasItemInInventory", "", "No", {"WGO is null", "WGO is null!"}, GLOBAL},
        {"Flow_RemoveItemFromInventory", "", "", {"Item is null!"}},
        {"Flow_RemoveItemFromInventory", R"("Item ID": "test_wood", "Items Count": 6)", "Out"},
        {"Flow_RemoveItemFromInventory", R"("Item ID": "test_wood")", "Out"},
        {"Flow_RemoveItemFromInventory", R"("Item": "4 test_wood")", "Out"},
    });
    EXPECT_EQ(Shows("Flow_HasItemCountInInventory", R"("Item ID": "test_wood")", "number", "Item count"),
              "Out,=1");

    box->AddToInventory("test_cross", 1);
    Enter("Flow_SetDurabilityFoItems", R"("durability": 0.25)");
    EXPECT_EQ(box->GetItemById("test_cross")->durability(), 0.25f);
    EXPECT_EQ(box->GetItemById("test_wood")->durability(), 1);
}

TEST_F(Nodes, SharingOutLosesAndDoublesNothing) {
    Put("test_box", {0, 4}, "outside")->AddToInventory("test_wood", 3);
    Play(
        R"({"start": {"node": "OnStart", "then": "it"}, "outside": {"node": "Flow_FindWGO", "in": {"custom_tag": "outside"}},
        "it": {"node": "Flow_PutInventoryToZoneWGOs", "in": {"WGO": {"from": "outside"}, "drop tail": true, "clear inventory": true}}})");
    EXPECT_EQ(OnGround("test_wood"), 3) << "outside of all zones";

    const Ref<WorldGameObject> store = Put("test_store", {3, 0});
    box->AddToInventory("test_wood", 14);
    Enter("Flow_PutInventoryToZoneWGOs", R"("WGO": {"from": "box"}, "drop tail": true)");
    EXPECT_EQ(store->data()->GetItemsCount("test_wood"), 10);
    EXPECT_EQ(OnGround("test_wood"), 3 + 4);
    EXPECT_TRUE(box->data()->inventory.empty());
}

TEST_F(Nodes, DropsAndBodies) {
    Check({
        {"Flow_DropItem", R"("Item": "5 test_wood", "Amount": 2)", "Out"},
        {"Flow_DropItem", R"("Item": "5 test_wood", "Amount": 0)", "Out"},
        {"Flow_DropItem", R"("Res_id": "test_wood")", "Out"},
        {"Flow_DropItemAndFly",
         R"("Res_id": "test_wood", "Amount": 1, "GDP tag": "x")",
         "Out",
         {"GD point not found", "Trying to drop test_wood to the null GD point"}},
        {"Flow_DropBody",
         R"("Tier min": 90, "Tier max": 91, "dec durability [0..100]": 5)",
         "Out",
         {"Couldn't generate body"}},
        {"Flow_AddBodyToWGO", "", "Out", {"Deprecated method"}},
        {"Flow_GetBodyFromInventory", "", "No"},
        {"Flow_ExhumeBodyFromWGO", "", "", {"Body not found in WGO inventory"}},
        {"Flow_PlayerThrowBody", "", "Out", {"nothing to throw"}},
    });
    EXPECT_EQ(OnGround("test_wood"), 2 + 5 + 1 + 1);

    box->AddToInventory("test_cross", 1);
    box->data()->inventory.push_back(Item::Make("test_body"));
    Check({{"Flow_GetBodyFromInventory", "", "Yes"}, {"Flow_ExhumeBodyFromWGO", "", "Out"}});
    EXPECT_EQ(OnGround("test_body"), 1);
    EXPECT_EQ(box->data()->inventory.size(), 1u);
}

TEST_F(Nodes, AnItemInAGraphIsNotSharedBetweenItsScripts) {
    const auto graph = engine::FlowGraph::Read(R"({"start": {"node": "OnStart", "then": "before"},
        "item": {"node": "RelayItemInput", "in": {"Value": "5 test_wood"}},
        "before": {"node": "TestNote", "in": {"item": {"from": "item"}}, "then": "drop"},
        "drop": {"node": "Flow_DropItem", "in": {"Item": {"from": "item"}, "Amount": 2}, "then": "after"},
        "after": {"node": "TestNote", "in": {"item": {"from": "item"}}}})",
                                               "test");
    for (int i = 0; i < 2; ++i) CustomFlowScript::Create(&box->object(), graph, false);
    Step();
    EXPECT_EQ(TakeNotes(), "5 test_wood,2 test_wood,5 test_wood,2 test_wood");
}

TEST_F(Nodes, OnlyCratesAreSold) {
    box->AddToInventory("test_wood", 1);
    box->data()->inventory.push_back(Item::Make("box_goods", 3));
    const float price = box->GetItemById("box_goods")->definition()->base_price;
    EXPECT_EQ(Shows("Flow_ProcessMerchantTraiding", R"("Pallet": {"from": "box"})", "number", "total money"),
              Join("Out,=", 3 * price));
    ASSERT_EQ(box->data()->inventory.size(), 1u);
    EXPECT_EQ(box->data()->inventory[0]->id, "test_wood");
}

TEST_F(Nodes, OutsideTheDungeon) {
    Check({
        {"Flow_TryLoadNextDungeonLevel", "", "", {"not from dungeon!"}},
        {"Flow_TryGetCurrentDungeonLevelNum", "", "Dungeon is NOT loaded"},
        {"Flow_SaveAndExitDungeon", "", "", {"Destination WGO is null!!!"}},
        {"Flow_RemoveGhosts", "", "Out"},
    });
}

TEST_F(Nodes, GhostsRiseOverDarkGravesAndLeaveDecayOnAll) {
    MovePlayerTo({60, -2});
    std::vector<Ref<WorldGameObject>> graves;
    for (const float dark : {1.0f, 0.0f, 2.0f}) {
        graves.push_back(Put("grave_ground", {58 + 2 * graves.size(), 0}));
        graves.back()->data()->inventory.push_back(Item::Make("test_body"));
        graves.back()->GetBodyFromInventory()->SetParam("dark", dark);
    }
    EXPECT_EQ(Enter("Flow_TrySpawnGhosts", "", GLOBAL), "Correct");
    EXPECT_EQ(WorldMap::GetWorldGameObjectsByObjId("ghost").size(), 2u);
    EXPECT_NE(graves[0]->custom_tag, graves[2]->custom_tag);

    Enter("Flow_RemoveGhosts", "", GLOBAL);
    EXPECT_TRUE(WorldMap::GetWorldGameObjectsByObjId("ghost").empty());
    for (const auto& grave : graves) EXPECT_EQ(grave->GetParam("decay"), 2);
}

TEST_F(Nodes, CarriedItems) {
    Check({
        {"Flow_ItemNameCompare", "", "=="},
        {"Flow_ItemNameCompare", R"("param": "test_wood")", "!="},
        {"Flow_ItemNameCompare", R"("Item": "test_wood", "param": "test_wood")", "=="},
        {"Flow_IsItemWorkerZombie", "", "False", {"The item is null or empty!"}},
        {"Flow_IsItemWorkerZombie", R"("Item": {"id": "test_body", "value": 1, "worker_unique_id": 3})",
         "True"},
        {"Flow_HasEquippedItem", R"("Equip type": "Axe")", "No"},
        {"Flow_SetOverhead", R"("Item ID": "test_body")", "Out"},
        {"Flow_GetOverhead", "", "Has overhead,Out"},
        {"Flow_SetOverhead", "", "Out"},
        {"Flow_GetOverhead", "", "No overhead,Out"},
        {"Flow_SetCarryingItem", "", "Out", {"character is null!"}},
    });
}

TEST_F(Nodes, AWalkKeepsTheWalkerAwakeUntilItEnds) {
    Point("point", {4, 2});
    const auto& chunk = *npc->object().GetComponent<ChunkedGameObject>();
    constexpr const char* TO_POINT = R"("WGO": {"from": "npc"}, "target": {"from": "point"}, "method": )";
    Check({
        {"Flow_GoTo", R"("WGO": {"from": "npc"})", "Out", {"GoTo: target is null"}},
        {"Flow_GoTo", R"("target": {"from": "point"})", "Out", {"Can't move a non-character WGO"}},
        {"Flow_GoTo", Join(TO_POINT, R"("GDGraph")").c_str(), "", {"Error with GDPoint point"}},
        {"Flow_FollowWGO", R"("WGO": {"from": "npc"})", "", {"WGO #2 is null"}},
        {"Flow_StopAnyMovement", "", "Out", {"WGO is not character!"}},
    });
    EXPECT_FALSE(chunk.active_now_because_of_movement());

    EXPECT_EQ(Enter("Flow_GoTo", Join(TO_POINT, R"("Direct")"), false, 30), "Out");
    EXPECT_TRUE(chunk.active_now_because_of_movement());
    EXPECT_EQ(npc->GetParam("speed"), 1.2f);
    Step(180);
    EXPECT_EQ(TakeNotes(), "Came to dest");
    EXPECT_EQ(npc->cur_gd_point, "point");
    EXPECT_FALSE(chunk.active_now_because_of_movement());
}

TEST_F(Nodes, TheFirstGivenDirectionCounts) {
    for (const auto& [inputs, facing] : {
             std::pair{R"("Direction to WGO": {"from": "box"}, "Direction Enum": "Up")", Direction::Left},
             {R"("Direction Enum": "Up", "Direction Vector2": [1, 0])", Direction::Up},
             {R"("Direction Vector2": [1, 0], "Direction to GameObject": {"from": "box"})", Direction::Right},
             {R"("Direction Enum": "None")", Direction::Right},
         }) {
        Enter("Flow_SetCharacterDirection", Join(R"("WGO": {"from": "npc"}, )", inputs));
        EXPECT_EQ(npc->components().character().anim_direction(), facing) << inputs;
    }
}

TEST_F(Nodes, SpawningAndTheStock) {
    const Ref<GDPoint> point = Point("point", {0, 3});
    const Ref<GDPoint> stock = Point("test_stock", {6, 6});
    Check({
        {"Flow_SpawnWGO", R"("Object id": "test_box")", "Out", {"Couldn't spawn: test_box at null"}},
        {"Flow_SpawnNPC",
         R"("Point": {"from": "point"}, "Object id": "test_box")",
         "Out",
         {"Character Component is null!"}},
        {"Flow_SpawnWSO", R"("Point": {"from": "point"}, "WSO id": "x")", "Out", {"Couldn't spawn: x"}},
        {"Flow_SpawnNPCFromStock", "", "", {"Tag and name are null!"}},
        {"Flow_SpawnNPCFromStock",
         R"("obj_id": "test_npc", "gd_point": "x")",
         "",
         {"GD point not found", "Can't find GD point: x"}},
        {"Flow_SpawnNewWorker", "", "", {"worker_id is null!"}},
        {"Flow_TransformedGetWorker", "", "Fail", {"input item is null!"}},
        {"Flow_RemoveNPCToStock", R"("WGO": {"from": "npc"}, "GD Point Tag": "test_stock")", "Out"},
    });
    EXPECT_EQ(npc->pos(), glm::vec2(stock->pos()));
    EXPECT_EQ(Enter("Flow_SpawnNPCFromStock", R"("custom_tag": "npc", "gd_point": "point")"), "Out");
    EXPECT_EQ(npc->pos(), glm::vec2(point->pos()));
    EXPECT_EQ(npc->cur_gd_point, "point");

    Enter(
        "Flow_SpawnNPC",
        R"("Point": {"from": "point"}, "Object id": "test_npc", "Custom tag": "new", "Direction Enum": "Left")",
        false, 12);
    EXPECT_EQ(WorldMap::GetWorldGameObjectByCustomTag("new")->components().character().anim_direction(),
              Direction::Left);
}

TEST_F(Nodes, NoIdlePointIsGivenTwice) {
    const std::string book = R"("Stock WGO": {"from": "box"}, "Points Prefix": "village_idle_")";
    Check({
        {"Flow_GetIdlePoint", "", "Not Found", {"Stock WGO not connected!"}},
        {"Flow_GetIdlePoint", book.c_str(), "", {"Max idle points with prefix \"village_idle_\""}},
        {"Flow_TryFreeIdlePoint", book.c_str(), "Error", {"point to free not set!"}},
        {"Flow_TryFreeIdlePoint", (book + R"(, "Free Point Num": 1)").c_str(), "Error", {"already free"}},
        {"Flow_TryFreeIdlePoint",
         (book + R"(, "NPC": {"from": "npc"})").c_str(),
         "Error",
         {"is not idle point!"}},
        {"Flow_FreeAllIdlePoints", R"("prefix": "None")", "Out", {"Wrong IdlePointPrefix: None"}},
        {"Flow_IsCurGDPointIsIdlePoint", R"("NPC": {"from": "npc"})", "Not Idle Point"},
    });
    box->SetParam("max_idle_points", 3);
    std::set<std::string> given;
    for (int i = 0; i < 3; ++i) given.insert(Shows("Flow_GetIdlePoint", book, "text", "Point Name"));
    EXPECT_THAT(given, ElementsAre("Found,village_idle_1", "Found,village_idle_2", "Found,village_idle_3"));
    EXPECT_EQ(Enter("Flow_GetIdlePoint", book), "Not Found");

    npc->cur_gd_point = "village_idle_2";
    EXPECT_EQ(Shows("Flow_IsCurGDPointIsIdlePoint", R"("NPC": {"from": "npc"})", "number", "Point Num"),
              "Is Idle Point,=2");
    EXPECT_EQ(Shows("Flow_GetIdlePoint", book + R"(, "NPC": {"from": "npc"})", "text", "Point Name"),
              "Found,village_idle_2");
    EXPECT_EQ(Enter("Flow_TryFreeIdlePoint", book + R"(, "Free Point Num": 3)"), "Done");
    EXPECT_EQ(Shows("Flow_GetIdlePoint", book, "text", "Point Name"), "Found,village_idle_3");
}

TEST_F(Nodes, Teleports) {
    const Ref<WorldGameObject> door = Put("test_box", {-4, 4}, "tp_cellar_b");
    Define<QuestDefinition>(R"({"id": "q", "start_key": ["tp_cellar"], "start_trigger": 1})");
    save().quests->InitQuestSystem();
    Check({{"Flow_TeleportToWGO",
            R"("Destination Tag": "x")",
            "",
            {"World Object not found", "Error finding WGO by tag: x", "Can't find destination tag: x"}}});

    EXPECT_EQ(Enter("Flow_TeleportToWGO", R"("Destination Tag": "tp_cellar_b")", false, 200),
              "Out,Middle,On Finished");
    EXPECT_LT(glm::distance(player()->pos(), door->pos()), 96);
    EXPECT_TRUE(save().quests->IsQuestCurrent("q"));
    EXPECT_EQ(Enter("Flow_TeleportToWGO", R"("Who": {"from": "npc"}, "Destination Tag": "box")", GLOBAL, 200),
              "Out");
}

TEST_F(Nodes, ALineAndItsAnimationKeepTheirOrder) {
    Check({{"Flow_Talk",
            R"("Text": "talk")",
            "Out",
            {"WGO is null", "Trying to talk with a null WGO: talk"},
            GLOBAL}});
    // An animation that never begins counts as over after a second.
    const std::string line = R"("WGO": {"from": "npc"}, "Text": "talk", "Anim": "wave", "Anim play": )";
    EXPECT_EQ(Enter("Flow_Talk", line + R"("Before")", false, 30), "");
    Step(60);
    EXPECT_EQ(TakeNotes(), "Out");
    Step(600);
    EXPECT_EQ(TakeNotes(), "On Finished");
    EXPECT_EQ(Enter("Flow_Talk", line + R"("After")"), "Out");
    Step(700);
    EXPECT_EQ(TakeNotes(), "On Finished");
    EXPECT_EQ(save().known_npcs->npcs.back().npc_id, "test_npc");
}

TEST_F(Nodes, PhrasesAndTasks) {
    Check({
        {"Flow_AddPhraseToBlacklist", "", "Out", {"Phrase ID is null or empty!"}},
        {"Flow_AddPhraseToBlacklist", R"("Phrase ID": "talk")", "Out"},
        {"Flow_BlackListPhrase", R"("Phrase": "b")", "Out"},
        {"Flow_AddPhraseToBlacklist", R"("Phrase ID": "talk", "remove": true)", "Out"},
        {"Flow_StartQuest", R"("Quest ID": "x")", "Out", {"Couldn't add quest id = x"}},
        {"Flow_SetTaskState", R"("Task": "t")", "Out", {"needs an NPC id"}, GLOBAL},
        {"Flow_SetTaskState", R"("Task": "t", "State": "Complete")", "On Finished,Out"},
        {"Flow_SetTaskState", R"("Task": "t")", "On Finished,Out"},
    });
    EXPECT_THAT(save().black_list_of_phrases, ElementsAre("b"));
    EXPECT_EQ(save().known_npcs->GetOrCreateNPC("test_box").GetQuestState("t"), NPCTaskState::Complete);
}

TEST_F(Nodes, TheThreeScalesOfTime) {
    Enter("Flow_TimeEnable", "");
    const float& shown = TimeOfDay::me->time_of_day;
    for (const auto& [k, part] :
         {std::pair{0.1f, "Night"}, {0.25f, "Morning"}, {0.5f, "Daytime"}, {0.75f, "Evening"}}) {
        Enter("Flow_SetTime", Join(R"("Time": )", k));
        EXPECT_EQ(Enter("Flow_GetTimeOfDay", ""), part);
    }
    const float now = MainGame::game_time();
    Enter("Flow_SetPseudoTime", R"("Time": -0.25)");
    EXPECT_EQ(shown, -0.25f);
    EXPECT_EQ(MainGame::game_time(), now) << "buffs and weather end by the clock";
    Enter("Flow_SetPseudoTime", R"("Time": -2)");
    EXPECT_EQ(shown, 0.5f);
    Enter("Flow_ForceTimeOfDay", R"("Time": "Night")");
    EXPECT_EQ(shown, 0);
}

TEST_F(Nodes, WaitingTurnsOneDayFromAnyHour) {
    Enter("Flow_TimeEnable", "");
    for (const float start : {0.0f, 0.999f, 1.0f}) {
        TimeOfDay::me->time_of_day = start;
        EXPECT_EQ(Enter("Flow_WaitDay", R"("speed": 4)", false, 25), "Immediate") << start;
        Step(8);
        EXPECT_EQ(TakeNotes(), "Finished") << start;
    }
}

TEST_F(Nodes, Weather) {
    Check({
        {"Flow_SetWeather", "", "Out", {"outdated flow block"}},
        {"Flow_PlayMusic", "", "Out", {"depricated"}},
        {"Flow_AddForcedWeatherState", R"j("value": 5.1, "start_time (Time K)": 1)j", "", {"wrong value."}},
        {"Flow_AddForcedWeatherState",
         R"j("value": 5, "start_time (Time K)": 0.9)j",
         "",
         {"wrong start time."}},
        {"Flow_AddForcedWeatherState", R"j("value": 5, "start_time (Time K)": 9, "flat_time (sec)": 225)j",
         "Out"},
        {"Flow_AddLocalWeatherState", "", "", {"Preset name is empty!", "Weather preset is null!"}},
        {"Flow_AddNatureWeatherState", R"("preset name": "rain")", "", {"Wrong remove time for preset rain"}},
        {"Flow_AddNatureWeatherState",
         R"j("preset name": "rain", "remove time (in days)": 9, "dec time (sec)": 0.2)j",
         "",
         {"Wrong dec_time for preset rain: 0.2}"}},
        {"Flow_AddLocalWeatherState", R"("preset name": "rain")", "Out"},
        {"Flow_RemoveLocalWeatherState",
         R"j("preset name": "rain", "start time (in days)": 9, "dec time (sec)": 2)j", "Out"},
    });
    const EnvironmentEngineData& weather = *EnvironmentEngine::me->data;
    ASSERT_EQ(weather.forced_weather_line.size(), 1u);
    EXPECT_EQ(weather.forced_weather_line[0].t_flat, 0.5f);
    ASSERT_FALSE(weather.local_weather_line.empty());
    EXPECT_NEAR(weather.local_weather_line[0].t_start, MainGame::game_time(), 0.01);
    EXPECT_EQ(weather.local_weather_line[0].t_dec, 0.1f);
}

TEST_F(Nodes, TheWeekRunsThroughTheSinsBackwards) {
    for (const auto& [day, sin] :
         {std::pair{6, "Sloth - Astrologer"}, {7, "Pride - Bishop"}, {11, "Wrath - Inquisitor"}}) {
        save().day = day;
        EXPECT_EQ(Enter("Flow_GetDayOfWeek", ""), sin);
    }
    Check({{"Flow_SpreadFaithIncome", "", "Out", {"prayers list is null"}},
           {"Flow_CalculatePrayEvent", "", "Out", {"no sermon was chosen"}}});
}

TEST_F(Nodes, ValuesAreWorkedOutAtEachReading) {
    save().day = 9;
    player()->SetParam("half", 2.5f);
    box->SetParam("weight", 7);
    const struct {
        const char *kind, *inputs, *as, *value;
    } cases[] = {
        {"Flow_GetPlayerParam", R"("param": "half")", "number", "=2.5"},
        {"Flow_GetPlayerParamInt", R"("param": "half")", "number", "=2"},
        {"Flow_GetWGOParam", R"("param": "weight", "wgo": {"from": "box"})", "number", "=7"},
        {"Flow_GetDayN", "", "number", "=9"},
        {"Flow_GetCurWGO", "", "object", "box"},
        {"Flow_CreateItem", R"("item_id": "test_wood", "value": 3)", "item", "3 test_wood"},

    };
    for (const auto& test : cases) EXPECT_EQ(Reads(test.kind, test.inputs, test.as), test.value) << test.kind;

    const_cast<ObjectDefinition&>(*box->obj_def).quality_type = ObjectDefinition::QualityType::Shown;
    const_cast<ObjectDefinition&>(*box->obj_def).quality = 4;
    EXPECT_EQ(Reads("Flow_GetQualityOfZone", R"("zone_id": "test_zone")", "number"), "=4");
    ExpectError("no zone \"x\"");
    ExpectError("Could't find zone [x]");
    EXPECT_EQ(Reads("Flow_GetQualityOfZone", R"("zone_id": "x")", "number"), "=0");
}

TEST_F(Nodes, RelaysAndListsCarryTheVeryThing) {
    box->AddToInventory("test_wood", 2);
    Play(R"({"start": {"node": "OnStart", "then": "new"},
        "new": {"node": "Flow_CreateWGOsList", "then": "remark"},
        "remark": {"node": "Flow_DebugLogWGO", "then": "note"},
        "self": {"node": "Flow_GetCurWGO"},
        "one_in": {"node": "RelayWGOInput", "fields": {"identifier": "one"}, "in": {"Value": {"from": "self"}}},
        "all_in": {"node": "RelayWGOsListInput", "fields": {"identifier": "all"}, "in": {"Value": {"from": "new"}}},
        "one": {"node": "RelayWGOOutput", "fields": {"identifier": "one"}},
        "all": {"node": "RelayWGOsListOutput", "fields": {"identifier": "all"}},
        "note": {"node": "TestNote", "in": {"object": {"from": "one"}, "list": {"from": "all"}}, "then": "count"},
        "held": {"node": "Flow_GetWGOItemList"},
        "count": {"node": "TestKeepItems", "in": {"items": {"from": "held"}}}})",
         box);
    EXPECT_EQ(TakeNotes(), "box[]");
    box->AddToInventory("test_cross", 1);
    ASSERT_TRUE(*kept_items);
    EXPECT_EQ((*kept_items)->size(), 2u);
}

TEST_F(Nodes, VariablesBelongToTheirScript) {
    Play(R"({"start": {"node": "OnStart", "then": "one"},
        "one": {"node": "TestCount", "in": {"first": true}, "then": "two"},
        "two": {"node": "TestCount", "then": "note"},
        "note": {"node": "TestNote", "in": {"number": {"from": "two"}}}})");
    EXPECT_EQ(TakeNotes(), "=2");
    Check({{"TestCount", "", "", {"Variable not found: count"}}});
}

TEST_F(Nodes, OneTurnsToWhereTheOtherComesFrom) {
    for (const auto& [invert, facing] : {std::pair{"false", Direction::Up}, {"true", Direction::Down}}) {
        npc->components().character().LookAt(glm::vec2(1, 1));
        character().LookAt(Direction::Left);
        Play(Join(R"({"start": {"node": "OnStart", "then": "turn"}, )", SOURCES, R"(,
            "way": {"node": "Flow_GetDirection", "in": {"Char WGO": {"from": "npc"}, "invert": )",
                  invert, R"(}},
            "turn": {"node": "Flow_SetCharacterDirection", "in": {"WGO": {"from": "player"}, "Direction Enum": {"from": "way"}}}})"));
        EXPECT_EQ(character().anim_direction(), facing);
    }
}

TEST_F(Nodes, EachPointOfATagCanBeDrawn) {
    Point("seat", {0, 2});
    Point("seat", {0, 4});
    Play(R"({"start": {"node": "OnStart", "then": "loop"},
        "loop": {"node": "Flow_CustomForIterator", "in": {"Loops": 12}, "then": {"Do": "spawn"}},
        "seats": {"node": "Flow_FindGDPoints", "in": {"GD tag": "seat"}},
        "seat": {"node": "Flow_PopRandomGOFromList", "in": {"List": {"from": "seats"}}},
        "spawn": {"node": "Flow_SpawnWGO", "in": {"Point": {"from": "seat"}, "Object id": "test_store"}, "then": "loop.Iterate"}})");
    std::set<float> rows;
    for (const auto& store : WorldMap::GetWorldGameObjectsByObjId("test_store")) rows.insert(store->pos().y);
    EXPECT_THAT(rows, ElementsAre(2 * 96, 4 * 96));
}

TEST_F(Nodes, SwitchesOfThePlayerAndTheHud) {
    player()->SetParam("_cooldown_test_wood", 30);
    Check({
        {"Flow_ShowWGOQuality", "", "Out"},
        {"Flow_LockTeleports", R"("Lock": true, "Lock Param": 3)", "Out"},
        {"Flow_ResetItemCooldown", R"("item id": "test_wood")", "Out"},
        {"Flow_HUDEnable", "", "Out"},
        {"Flow_DisablePlayerAnimation", R"("disable": true)", "Out"},
    });
    EXPECT_FALSE(MainGame::me->player_component()->show_wgo_qualities);
    EXPECT_EQ(player()->GetParam("lock_tp") * player()->GetParam("lock_tp_param"), 3);
    EXPECT_LE(player()->GetParam("_cooldown_test_wood"), 0);
    EXPECT_FALSE(gui().hud->object().active_self());
    EXPECT_TRUE(Logged("Player anim state: Disabled"));

    GS::SetPlayerEnable(false, false);
    Check({
        {"Flow_ShowWGOQuality", R"("Enable": true)", "Out"},
        {"Flow_LockTeleports", "", "Out"},
        {"Flow_HUDEnable", R"("Enable HUD": true)", "Out"},
        {"Flow_PlayerEnable", "", "Out"},
        {"Flow_DisablePlayerAnimation", R"("disable": true)", "Out"},
    });
    EXPECT_TRUE(MainGame::me->player_component()->show_wgo_qualities);
    EXPECT_EQ(player()->GetParam("lock_tp"), 0);
    EXPECT_TRUE(gui().hud->object().active_self());
    EXPECT_EQ(character().anim_state(), CharAnimState::Disabled);
    Enter("Flow_DisablePlayerAnimation", "");
    EXPECT_EQ(character().anim_state(), CharAnimState::Idle);
}

TEST_F(Nodes, WhatIsDoneToAListIsDoneToEachMember) {
    const Ref<WorldGameObject> other = Put("test_box", {3, 3});
    for (const auto& member : {box, other}) member->AddToInventory("test_wood", 2);
    const auto on_boxes = [&](const char* kind, const std::string& more = {}) {
        EXPECT_EQ(Enter(kind, R"("WGOs List": {"from": "boxes"})" + more, GLOBAL), "Out") << kind;
    };
    on_boxes("Flow_ClearWGOsListInventory");
    EXPECT_EQ(Count("test_wood"), 0);
    on_boxes("Flow_AddScriptToWGOsList", R"j(, "Script": ":AddPpar('runs', 1)")j");
    EXPECT_EQ(player()->GetParam("runs"), 2);

    on_boxes("Flow_SetWGOsListState");
    EXPECT_FALSE(box->object().active_self() || other->object().active_self());
    EXPECT_EQ(Enter("Flow_SetWGOState", R"("WGO": {"from": "box"}, "State": true)", GLOBAL), "Out");
    EXPECT_TRUE(box->object().active_self());

    on_boxes("Flow_DestroyWGOsListIfNotNull");
    EXPECT_FALSE(Find("test_box"));
}

TEST_F(Nodes, ACraftThatIsRefusedHoldsNoScriptUp) {
    Define<CraftDefinition>(R"({"id": "set_test_cross", "craft_time": 5})");
    const Def<CraftDefinition> carve = Define<CraftDefinition>(R"({"id": "test_carve", "craft_time": 5})");
    CraftComponent& crafter = box->components().craft();
    Check({
        {"Flow_StartCraftWGO",
         R"("WGO": {"from": "box"}, "Item": "test_wood")",
         "Out",
         {"craft set_test_wood not found"}},
        {"Flow_StartCraftWGO",
         R"("WGO": {"from": "box"}, "Item": "test_cross")",
         "Out",
         {"craft set_test_cross not found"}},
        {"Flow_StartCraftWGOsList", "", "", {"WGOs List is null!"}},
        {"Flow_OpenCraft", "", "Out", {"Can not open craft"}, GLOBAL},
    });
    EXPECT_FALSE(crafter.is_crafting());

    crafter.crafts = {GameBalance::me()->GetData<CraftDefinition>("set_test_cross"), carve};
    EXPECT_EQ(Enter("Flow_StartCraftWGOsList", R"("WGOs List": {"from": "boxes"}, "Item": "test_cross")"),
              "Out");
    EXPECT_EQ(crafter.craft_index(), 0);
    crafter.crafts = {carve};
    EXPECT_EQ(Enter("Flow_StartCraftByName", R"("craft name": "test_carve")", false, 10), "Out");
    EXPECT_EQ(crafter.current_craft(), carve);
}

TEST_F(Nodes, AStationOpensItsWindowAndSaysWhatItTakes) {
    box = Put("working_table", {2, 3});
    EXPECT_EQ(Enter("Flow_OpenCraft", ""), "Out");
    EXPECT_TRUE(gui().craft->is_shown());
    TestPlayer(*this).CloseWindow();

    box = Put("grave_empty", {-3, 3});
    Check({
        {"Flow_CanInsertItemIntoWGO", R"("Item": "test_body")", "Yes"},
        {"Flow_CanInsertItemIntoWGO", R"("Item": "test_wood")", "No"},
        {"Flow_CanInsertItemIntoWGO", R"("Item": "test_body")", "No", {"WGO is null"}, GLOBAL},
    });
}

TEST_F(Nodes, SecretsAreRevealedSilentlyOrAfterTheirDialog) {
    Define<TechDefinition>(R"({"id": "test_a", "hidden": true})");
    Define<TechDefinition>(R"({"id": "test_b", "hidden": true})");
    Check({
        {"Flow_UnlockCraft", R"("Craft id": "brick")", "Out"},
        {"Flow_RevealTech", R"("tech id": "test_a", "silent?": true)", "Out"},
        {"Flow_RevealTech", R"("tech id": "test_b")", ""},
    });
    EXPECT_THAT(save().unlocked_crafts, testing::Contains("brick"));
    EXPECT_THAT(save().revealed_techs, ElementsAre("test_a"));
    TestPlayer(*this).Confirm();
    EXPECT_EQ(Later(), "Out");
    EXPECT_THAT(save().revealed_techs, ElementsAre("test_a", "test_b"));
    EXPECT_THAT(save().unlocked_techs, testing::Not(testing::Contains("test_b")));
}

TEST_F(Nodes, AQuestIsEndedEitherWay) {
    for (const char* id : {"won", "lost"}) {
        Define<QuestDefinition>(Join(R"({"id": ")", id, R"("})"));
        Enter("Flow_StartQuest", Join(R"("Quest ID": ")", id, '"'));
    }
    Check({
        {"Flow_FinishQuest", R"("Quest ID": "won", "T-Success\nF-Fail": true)", "Out"},
        {"Flow_FinishQuest", R"("Quest ID": "lost")", "Out"},
        {"Flow_FinishQuest", R"("Quest ID": "won")", "Out"},
    });
    EXPECT_TRUE(save().quests->IsQuestSucced("won") && save().quests->IsQuestFaild("lost"));
    EXPECT_FALSE(save().quests->IsQuestFaild("won"));
}

TEST_F(Nodes, AStoryIsAsGoodAsItsWeights) {
    for (const char* stars : {"1", "2", "3"}) {
        if (!GameBalance::me()->GetDataOrNull<ItemDefinition>(Join("story:", stars)))
            Define<ItemDefinition>(
                Join(R"({"id": "story:)", stars, R"(", "stack_count": 9, "icon": "i_wood"})"));
    }
    Check({
        {"Flow_DropStory", "", "Out"},
        {"Flow_DropStory", R"("Story brnz": 1)", "Out"},
        {"Flow_DropStory", R"("Story gold": 1)", "Out"},
        {"Flow_SetTaskState", R"("Task": "t", "State": "Complete", "Story silv": 1)", "On Finished,Out"},
    });
    const auto stories = [] { return std::array{Count("story:1"), Count("story:2"), Count("story:3")}; };
    EXPECT_THAT(stories(), ElementsAre(1, 0, 1));
    player()->SetParam("p_journalist", 1);
    Enter("Flow_SetTaskState", R"("Task": "t", "State": "Complete", "Story silv": 1)");
    EXPECT_THAT(stories(), ElementsAre(1, 1, 1));
}

TEST_F(Nodes, AFollowerArrivesUnlessHeIsStopped) {
    constexpr const char* AFTER_PLAYER = R"("WGO": {"from": "npc"}, "WGO to follow": {"from": "player"})";
    MovePlayerTo({4, 4});
    Check({{"Flow_FollowWGO", R"("WGO to follow": {"from": "player"})", "Out", {"non-character"}}});
    EXPECT_EQ(box->components().character().movement_state(), MovementState::None);

    BaseCharacterComponent& follower = npc->components().character();
    follower.SetSpeed(3);
    for (const char* stop : {"Flow_StopFollowWGO", "Flow_StopAnyMovement"}) {
        EXPECT_EQ(Enter("Flow_FollowWGO", AFTER_PLAYER, false, 5), "Out");
        EXPECT_TRUE(follower.IsInMovingState());
        EXPECT_EQ(Enter(stop, R"("WGO": {"from": "npc"})", false, 120), "Out");
        EXPECT_GT(glm::distance(npc->pos(), player()->pos()), 3 * 96) << stop;
    }
    EXPECT_EQ(Enter("Flow_FollowWGO", AFTER_PLAYER), "Out");
    EXPECT_EQ(Later(), "Came to dest");
    EXPECT_NEAR(glm::distance(npc->pos(), player()->pos()), 1.2f * 96, 8);
}

TEST_F(Nodes, AnchorsAndJumpsToPoints) {
    const Ref<GDPoint> point = Point("point", {0, 3});
    Check({
        {"Flow_TrySetAnchorToChar", R"("WGO": {"from": "npc"}, "Anchor": {"from": "no_object"})",
         "Mistake Happen"},
        {"Flow_TrySetAnchorToChar", R"("Anchor": {"from": "point"})", "Mistake Happen"},
        {"Flow_TrySetAnchorToChar", R"("WGO": {"from": "box"}, "Anchor": {"from": "point"})",
         "Mistake Happen"},
        {"Flow_TrySetAnchorToChar", R"("WGO": {"from": "npc"}, "Anchor": {"from": "point"})",
         "Correctly Added"},
        {"Flow_TeleportWGOToGDPoint",
         R"("GD Point Tag": "x")",
         "Out",
         {"GD point not found", "Can't find GD point: x"}},
        {"Flow_TeleportWGOToGDPoint", R"("GD Point Tag": "point")", "Out"},
    });
    EXPECT_EQ(npc->components().character().anchor_obj(), &point->object());
    EXPECT_EQ(player()->pos(), glm::vec2(point->pos()));
    Enter("Flow_TeleportWGOToGDPoint", R"("Who": {"from": "npc"}, "GD Point Tag": "point")");
    EXPECT_EQ(npc->cur_gd_point, "point");
}

TEST_F(Nodes, WhoHasSteppedInSomethingSlidesForAWhile) {
    TestPlayer keys(*this);
    const auto slide = [&] {
        keys.Steer({-1, 0});
        Step(30);
        keys.Steer({0, 0});
        Step(2);
        const float x = player()->pos().x;
        Step(30);
        return x - player()->pos().x;
    };
    const float usual = slide();
    Enter("PlayerSteppedOnShit", R"("acceleration": 0.2, "friction": 0.6, "decrease speed": 0.01)");
    EXPECT_GT(slide(), usual + 20);
}

TEST_F(Nodes, SpawnersReplaceTheirMobsOneAfterTheOther) {
    Define<SpawnerDefinition>(
        R"({"id": "nest", "mobs": [{"mob_name": "test_store", "weight": 1, "mobs_count": 1}]})");
    for (const char* tag : {"cellar", "cellar", "attic"}) {
        auto& spawner =
            engine::SceneObject::Create("nest", MainGame::me->world_root.get()).AddComponent<MobSpawner>();
        spawner.spawner_id = "nest";
        spawner.custom_tag = tag;
    }
    WorldMap::RescanSpawnersList();
    const auto mobs = [] { return WorldMap::GetWorldGameObjectsByObjId("test_store"); };
    EXPECT_EQ(Enter("Flow_ActivateSpawners", R"("Custom tag": "cellar")", false, 2), "Out");
    ASSERT_EQ(mobs().size(), 1u);
    const Ref<WorldGameObject> first = mobs()[0];
    Step(10);
    EXPECT_EQ(mobs().size(), 2u);
    Enter("Flow_ActivateSpawners", R"("Custom tag": "cellar")", false, 12);
    EXPECT_EQ(mobs().size(), 2u);
    EXPECT_TRUE(!first || first->is_removed());
}

TEST_F(Nodes, AZoneSortsItsMembersAnewAfterAChange) {
    const Ref<WorldZone> zone = WorldZone::GetZoneByID("test_zone");
    EXPECT_EQ(Enter("Flow_PreRefreshZone", R"("zone id": "test_zone")"), "Out");
    zone->object().SetXY({1 * 96, 0});
    EXPECT_EQ(Enter("Flow_PostRefreshZone", R"("zone id": "test_zone")"), "Out");
    EXPECT_THAT(zone->GetZoneWGOs(), testing::Contains(box));
    EXPECT_THAT(zone->GetZoneWGOs(), testing::Not(testing::Contains(npc)));
    Check({{"Flow_PostRefreshZone", R"("zone id": "x")", "Out", {"no zone \"x\"", "Could't find zone [x]"}}});
}

TEST_F(Nodes, ACinematicAndACallFromTheCornerReportTheirEnd) {
    EXPECT_EQ(Enter("Flow_CameraCinematics", R"("Hold duration": 0.5)", false, 80), "Out");
    EXPECT_EQ(Later(), "On Finished");

    EXPECT_EQ(Enter("Flow_CornerTalk", R"("Text": "talk")", false, 30), "Out");
    EXPECT_EQ(Later(), "On Finished");
    EXPECT_TRUE(gui().corner_talk->is_shown());
    EXPECT_EQ(Enter("Flow_CornerTalkHide", "", false, 60), "Out");
    EXPECT_FALSE(gui().corner_talk->is_shown());
    EXPECT_FALSE(character().PlayerControlIsDisabled());
}

TEST_F(Nodes, TextsAndWaitingGoOnWhenThePlayerHasHadEnough) {
    TestPlayer keys(*this, TestPlayer::Device::Gamepad);
    for (const char* inputs : {R"("Text": "talk")", R"("Text": "talk", "Cinematic": true)"}) {
        EXPECT_EQ(Enter("Flow_ShowTextWindow", inputs, false, 120), "Out");
        keys.Press(GameKey::Select);
        EXPECT_EQ(Later(), "On Closed") << inputs;
    }
    EXPECT_EQ(Enter("Flow_CharWait", ""), "Out");
    EXPECT_EQ(Later(), "On Started Waiting");
    keys.Press(GameKey::Back);
    EXPECT_EQ(Later(), "On Ended Waiting");
    EXPECT_FALSE(character().PlayerControlIsDisabled());
}

TEST_F(Nodes, ThePlayerIsAskedForHisOpinionOnce) {
    for (const bool first : {true, false}) {
        EXPECT_EQ(Enter("Flow_ShowRateUsWindow", ""), "Out");
        EXPECT_EQ(gui().rate_us_gui->is_shown(), first);
        if (first) gui().rate_us_gui->Hide();
    }
}

TEST_F(Nodes, ALevelIsLoadedAndOnlyLeadsOnWhenItIsCleared) {
    EXPECT_EQ(Enter("Flow_LoadDungeon", R"("Dunge level": 1)", GLOBAL, 35), "");
    EXPECT_EQ(Later(), "Out");
    EXPECT_EQ(Enter("Flow_TryGetCurrentDungeonLevelNum", "", GLOBAL, 0, R"("number": {"from": "it"})"),
              "Dungeon is loaded,=1");
    EXPECT_EQ(Enter("Flow_TryLoadNextDungeonLevel", "", GLOBAL), "No");
}

TEST_F(Nodes, ForcedWeatherHoldsOnlyWhileNatureIsOff) {
    const auto amount = [](WeatherType type) {
        for (const auto& channel : EnvironmentEngine::me->states) {
            if (channel->type == type) return channel->cur_amount();
        }
        return -1.f;
    };

    EXPECT_EQ(Enter("Flow_SetWeatherImmediate", R"("Rain": 2, "Fog": 1)"), "Out");
    EXPECT_NEAR(amount(WeatherType::Rain), 2, 0.05f);
    EXPECT_NEAR(amount(WeatherType::Fog), 1, 0.05f);

    Enter("Flow_DisableWeather", "");
    Enter("Flow_SetWeatherForced", R"("Rain": 3)", false, 60);
    EXPECT_EQ(amount(WeatherType::Rain), 3);
    EXPECT_EQ(amount(WeatherType::Fog), 0);
    Enter("Flow_DisableWeather", R"("Enable weather": true)", false, 60);
    EXPECT_LT(amount(WeatherType::Rain), 3);

    EXPECT_EQ(
        Enter(
            "Flow_AddNatureWeatherState",
            R"j("preset name": "rain", "start time (in days)": 50, "remove time (in days)": 51, "dec time (sec)": 45)j"),
        "Out");
    const auto& rain = EnvironmentEngine::me->data->nature_weather_line.back();
    EXPECT_EQ(rain.t_start, 50);
    EXPECT_EQ(rain.t_dec, 0.1f);
}

TEST_F(Nodes, MusicAndAmbienceBeginAndEnd) {
    SmartAudioEngine& music = *SmartAudioEngine::me();
    const engine::Playlist& ambience = engine::Audio::GetPlaylist("ambient");
    music.min_ovr_music_time = 0;
    Check({
        {"Flow_OvrMusic", R"("play?": true)", "Out", {"no music to play"}},
        {"Flow_OvrMusic", R"("music id": "dungeon", "play?": true)", "Out"},
        {"Flow_PlayAmbient", R"("sound": "dungeon_loop")", "Out"},
    });
    EXPECT_THAT(music.ovr_musics(), ElementsAre("dungeon"));
    EXPECT_EQ(ambience.sound(), "dungeon_loop");
    Check({{"Flow_OvrMusic", R"("music id": "dungeon")", "Out"}, {"Flow_PlayAmbient", "", "Out"}});
    EXPECT_TRUE(music.ovr_musics().empty());
    EXPECT_FALSE(ambience.playing());
}
