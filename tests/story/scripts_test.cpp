// How scripts begin and end, and the zones that start them.

#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "engine/camera/camera_letterbox.h"
#include "engine/graphs/flow_script_controller.h"
#include "engine/physics/box_collider.h"
#include "environment/camera_tools.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/time_of_day.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/widgets.h"
#include "map/world_map.h"
#include "story/flow_script_engine.h"
#include "story/gd_zone.h"
#include "story/gs.h"
#include "story/my_flow_node.h"
#include "story/story_stage.h"
#include "world/world_simple_object.h"

using engine::Join;
using testing::ElementsAre;

namespace {

// Checks when scripts begin, how they end or break off, and what they must give back: control,
// HUD, letterbox and scenery. Small graphs are written inline and report through TestNote;
// TakeNotes returns what was noted since the last call, joined by commas. Most tests start a
// graph, advance the frames and then compare the notes and the state of the player. The last two
// cover zones, which start scripts when the player enters or crosses them and fade sounds with
// distance.
class Scripts : public StoryStage {
protected:
    static Shared<engine::FlowGraph> Noting(const std::string& text, const char* start = "OnStart") {
        return engine::FlowGraph::Read(Join(R"({"start": {"node": ")", start, R"(", "then": "note"},
            "note": {"node": "TestNote", "in": {"text": ")",
                                            text, R"("}, "then": "end"},
            "end": {"node": "Flow_EndScript"}})"),
                                       "test");
    }
};

}  // namespace

TEST_F(Scripts, BeginAfterTheirCreationAndCallBackLastAndOnce) {
    // The callbacks keep their own share of the list, so it lives as long as any of them does.
    const auto finished = Shared<std::vector<std::string>>::Make();
    const auto note = [=](const std::string& name) { finished->push_back(name); };
    const Ref<CustomFlowScript> script =
        CustomFlowScript::Create(nullptr, Noting("ran"), true, note, "short");
    // Creating a script does not run it; its graph starts in a later step.
    EXPECT_EQ(TakeNotes(), "");
    const Ref<CustomFlowScript> stopped =
        CustomFlowScript::Create(nullptr, Noting("never"), true, note, "stopped");
    stopped->TerminateMe();
    // Stopping twice must call back once. The callback is called although the graph never got to
    // its note.
    stopped->TerminateMe();

    // The errors are announced before the call that causes them. A script that cannot be loaded
    // returns false and never calls back, so "missing" is absent from the list below.
    ExpectError("Error loading resource");
    ExpectError("No flow script: missing");
    ExpectError("Error loading graph: missing");
    EXPECT_FALSE(GS::RunFlowScript("missing", note));
    Step(2);
    EXPECT_EQ(TakeNotes(), "ran");
    EXPECT_THAT(*finished, ElementsAre("stopped", "short"));
    EXPECT_FALSE(script);
}

TEST_F(Scripts, WhatComesAfterTheScriptOrItsObjectDoesNothing) {
    const Ref<WorldGameObject> npc = Put("test_npc", {2, 0});
    // "Out" ends the script at once, while the bars are still moving, so "On Finished" comes when
    // there is no script left to continue.
    Play(R"({"start": {"node": "OnStart", "then": "bars"},
        "bars": {"node": "Flow_CameraLetterbox", "then": {"Out": "end", "On Finished": "note"}},
        "note": {"node": "TestNote", "in": {"text": "late"}}, "end": {"node": "Flow_EndScript"}})");
    // Here the owner itself is destroyed while it talks; the end of the talk must not reach the
    // note either.
    Play(R"({"start": {"node": "OnStart", "then": "event"},
        "event": {"node": "Flow_FireEvent", "in": {"event": "x"}, "then": "talk"},
        "talk": {"node": "Flow_Talk", "in": {"Text": "talk"}, "then": {"On Finished": "note", "Out": "die"}},
        "die": {"node": "Flow_DestroyWGO"}, "note": {"node": "TestNote", "in": {"text": "late"}}})",
         npc);
    Step(100, 0.1f);
    EXPECT_EQ(TakeNotes(), "");
}

TEST_F(Scripts, ASceneRunsThroughAndGivesControlBack) {
    const Ref<WorldGameObject> npc = Put("test_npc", {2, 0});
    const Ref<WorldGameObject> door = Put("test_box", {-5, 5}, "far");
    Point("point", {2, 2});
    // "point" has no place in the flow: "walk" and "fly" ask it for a value when they run. The
    // second flight has no target and brings the camera back.
    const Ref<CustomFlowScript> scene = Play(R"({"start": {"node": "OnStart", "then": "bars"},
        "bars": {"node": "Flow_PlayerEnable", "in": {"Affect cinematic": true}, "then": "walk"},
        "point": {"node": "Flow_FindGDPoint", "in": {"GD tag": "point"}},
        "walk": {"node": "Flow_GoTo", "in": {"target": {"from": "point"}}, "then": {"Came to dest": "fly"}},
        "fly": {"node": "Flow_CameraFly", "in": {"Target GO": {"from": "point"}}, "then": {"On Finished": "back"}},
        "back": {"node": "Flow_CameraFly", "then": {"On Finished": "fade"}},
        "fade": {"node": "Flow_CameraFade", "in": {"Time": 0.3}, "then": {"On Finished": "jump"}},
        "jump": {"node": "Flow_TeleportToWGO", "in": {"Destination Tag": "far"}, "then": {"On Finished": "release"}},
        "release": {"node": "Flow_PlayerEnable", "in": {"Enable player": true, "Affect cinematic": true}, "then": "end"},
        "end": {"node": "Flow_EndScript"}})",
                                             npc);
    EXPECT_FALSE(MainGame::me->player_char->control_enabled());
    // At sixty frames a second this allows 15 seconds, and it stops as soon as the script is gone.
    for (int frame = 0; frame < 900 && scene; ++frame) Step();
    EXPECT_FALSE(scene);
    EXPECT_EQ(npc->cur_gd_point, "point");
    // One cell is 96 units, so the jump must land him within a cell of the door.
    EXPECT_LT(glm::distance(player()->pos(), door->pos()), 96);
    EXPECT_TRUE(MainGame::me->player_char->control_enabled());
}

TEST_F(Scripts, ASceneThatBreaksOffGivesControlBack) {
    // The speaker is looked up when needed, because each round puts a new one.
    const auto speaker = [&] { return WorldMap::GetWorldGameObjectByCustomTag("speaker"); };
    // Three ways to break off: the flow runs out without reaching "end", the speaker is removed in
    // the middle of his talk, and his scene object is destroyed directly during a wait. Each text
    // first closes the node "bars" and then adds one of its own.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {R"("then": "wait"}, "wait": {"node": "Wait", "in": {"Seconds": 0.5}})", [] {}},
        {R"("then": "talk"}, "talk": {"node": "Flow_Talk", "in": {"Text": "talk"}, "then": {"On Finished": "end"}})",
         [&] { speaker()->DestroyMe(); }},
        {R"("then": "wait"}, "wait": {"node": "Wait", "in": {"Seconds": 99}, "then": "end"})",
         [&] { engine::Destroy(&speaker()->object()); }},
    };
    for (const auto& [middle, end] : ways) {
        SCOPED_TRACE(middle);
        const Ref<WorldGameObject> npc = Put("test_npc", {2, 0}, "speaker");
        Play(engine::Join(R"({"start": {"node": "OnStart", "then": "bars"},
            "bars": {"node": "Flow_PlayerEnable", "in": {"Affect cinematic": true}, )",
                          middle, R"(, "end": {"node": "Flow_EndScript"}})"),
             npc);
        // Twenty frames are a third of a second, so even the wait of 0.5 seconds is still running
        // and the scene holds everything.
        Step(20);
        EXPECT_FALSE(character().control_enabled());
        EXPECT_EQ(gui().hud->panel->alpha(), 0);
        end();
        Step(60);
        EXPECT_TRUE(character().control_enabled());
        EXPECT_EQ(gui().hud->panel->alpha(), 1);
        EXPECT_EQ(CameraTools::letterbox()->amount(), 0);
        // After the first way the speaker is still there; he must go, or the next round could find
        // him by the same tag.
        if (npc) npc->DestroyMe();
        Step();
    }
}

TEST_F(Scripts, ASceneGivesBackOnlyWhatItHasTaken) {
    // After giving back, the script stays for nine more seconds, so what is tested is the giving
    // and not the clean-up at a script's end.
    const auto hold_for = [&](float seconds, const std::string& cinematic) {
        Play(engine::Join(R"({"start": {"node": "OnStart", "then": "take"},
            "take": {"node": "Flow_PlayerEnable", "in": {"Affect cinematic": )",
                          cinematic, R"(}, "then": "wait"}, "wait": {"node": "Wait", "in": {"Seconds": )",
                          seconds, R"(}, "then": "give"},
            "give": {"node": "Flow_PlayerEnable", "in": {"Enable player": true, "Affect cinematic": )",
                          cinematic,
                          R"(}, "then": "stay"}, "stay": {"node": "Wait", "in": {"Seconds": 9}}})"));
    };
    for (const bool film_lasts_longer : {true, false}) {
        SCOPED_TRACE(film_lasts_longer);
        hold_for(film_lasts_longer ? 4 : 1, "true");
        hold_for(film_lasts_longer ? 1 : 4, "false");
        // After three seconds the script of one second has given back and the one of four has not.
        // Control stays taken because one holder is left, but the bars remain only if that holder
        // is the cinematic one.
        Wait(3);
        EXPECT_FALSE(character().control_enabled());
        EXPECT_EQ(CameraTools::letterbox()->amount() > 0, film_lasts_longer);
        // After six seconds both have given back. They are still waiting when the second round
        // starts, but hold nothing.
        Wait(3);
        EXPECT_TRUE(character().control_enabled());
        EXPECT_EQ(CameraTools::letterbox()->amount(), 0);
    }
}

TEST_F(Scripts, TheNextGameKnowsNothingOfAScene) {
    SceneObject& permanent = SceneObject::Create("permanent");
    SceneObject::Create("graph", &permanent)
        .AddComponent<engine::FlowScriptController>()
        .SetGraph(Noting("once", "StartDelayedEvent"));
    permanent.AddComponent<FlowScriptEngine>();
    // The graph's start event comes from here, so its controller must already exist.
    FlowScriptEngine::StartAllBehaviours();
    const Ref<CustomFlowScript> scene = Play(R"({"start": {"node": "OnStart", "then": "bars"},
        "bars": {"node": "Flow_PlayerEnable", "in": {"Affect cinematic": true}, "then": "day"},
        "day": {"node": "Flow_WaitDay", "in": {"speed": 0.1}, "then": {"Immediate": "wait", "Finished": "note"}},
        "wait": {"node": "Wait", "in": {"Seconds": 1}, "then": "note"},
        "note": {"node": "TestNote", "in": {"text": "late"}}})");
    // Five frames are far less than the wait of one second, so the scene is left with "late" still
    // to come.
    Step(5);
    EXPECT_EQ(TakeNotes(), "once");

    LeaveToMenu();
    NewGame();
    const float time = TimeOfDay::me->time_of_day;
    Step(120);
    EXPECT_FALSE(scene);
    // The delayed start must not be repeated by a new game, and the old scene must not reach its
    // note.
    EXPECT_EQ(TakeNotes(), "once");
    // 120 frames are two seconds, which move the clock by 2 / 225, about 0.009. A Flow_WaitDay
    // left over from the old game would add to that.
    EXPECT_NEAR(TimeOfDay::me->time_of_day, time + 2 / 225.0f, 0.002f) << "only the clock moves the sun";
    EXPECT_TRUE(MainGame::me->player_char->control_enabled());
}

TEST_F(Scripts, SceneryEndsWithItsGame) {
    const auto count = [] {
        return MainGame::me->world_root->GetComponentsInChildren<WorldSimpleObject>(engine::Among::All)
            .size();
    };
    // The world may have scenery of its own, so only the difference from this number counts.
    const std::size_t before = count();
    Point("test_place", {2, 0});
    Play(R"({"start": {"node": "OnStart", "then": "build"},
        "build": {"node": "Flow_SpawnWSO", "in": {"Point": {"from": "place"}, "WSO id": "crypt_pillar"}, "then": "end"},
        "place": {"node": "Flow_FindGDPoint", "in": {"GD tag": "test_place"}},
        "end": {"node": "Flow_EndScript"}})");
    Step(3);
    // The script has ended by itself, yet what it built stays until the game is left.
    EXPECT_EQ(count(), before + 1);
    LeaveToMenu();
    NewGame();
    EXPECT_EQ(count(), before);
}

TEST_F(Scripts, AZoneNoticesThePlayerAndHowHeCrossesIt) {
    SceneObject& place = SceneObject::Create("zone");
    place.SetLayer(VornConsts::GD_ZONES_LAYER);
    place.SetPosition({500, 0, 0});
    auto& collider = place.AddComponent<engine::BoxCollider>();
    // Around x = 500 this covers 400 to 600 across and -100 to 100 in height, so (450, 0) is
    // inside and (800, 0) is to the right of it.
    collider.SetSize({200, 200});
    collider.SetTrigger(true);
    auto& zone = place.AddComponent<GDZone>();
    zone.on_enter = {.flow_script = Noting("in"), .ovr_music = "dungeon"};
    SmartAudioEngine::me()->sounds.emplace_back().id = "water";
    // The reference is taken after the sound has been added, since adding another could move the
    // elements of the list.
    SmartAudioSound& water = SmartAudioEngine::me()->sounds.back();
    // One assignment names the sound's group and puts the same name into the zone's loops, which
    // ties the two together.
    zone.sound_loops = {water.sound_group = "dungeon_loop"};
    zone.on_exit.flow_script = Noting("out");
    zone.on_crossed_to_right.flow_script = Noting("right");
    zone.on_crossed_to_down.flow_script = Noting("down");
    const auto go = [&](glm::vec2 to) {
        player()->PlaceAtPos(to);
        Step(3);
        return TakeNotes();
    };

    EXPECT_EQ(go({450, 0}), "in");
    EXPECT_THAT(SmartAudioEngine::me()->ovr_musics(), ElementsAre("dungeon"));
    Wait(1);
    const float loudness = water._cur_weight;
    EXPECT_GT(loudness, 0);
    EXPECT_EQ(go({800, 0}), "out,right");
    EXPECT_LT(water._cur_weight, loudness);
    EXPECT_EQ(go({500, 0}), "in");
    // He leaves by 40 to the right and 300 down; the larger distance decides, so only "down" is
    // noted after "out".
    EXPECT_EQ(go({540, 300}), "out,down");

    // Play stops while he is inside.
    EXPECT_EQ(go({500, 0}), "in");
    place.SetActive(false);
    // A zone that is switched off notes no exit. It must also forget that he was inside, or his
    // next entry would go unnoticed.
    EXPECT_EQ(go({0, 0}), "");
    place.SetActive(true);
    EXPECT_EQ(go({500, 0}), "in");
}

TEST(Zones, SoundsFadeBesideTheLine) {
    TestGame game;
    auto& zone = SceneObject::Create("shore").AddComponent<GDZone>();
    zone.dist_p2 = {10, 0};
    // The bounds depend on the end of the line, so they are worked out anew after it is changed.
    zone.RecalculateBounds();
    // The line runs ten cells along y = 0. Beside it the volume is full at half a cell, half at
    // two cells and nothing at four; the last point lies beyond the line's end.
    for (const auto& [cell, volume] :
         {std::pair{glm::vec2(5, 0.5f), 1.0f}, {{5, -2}, 0.5f}, {{5, 4}, 0}, {{20, 0}, 0.5f}}) {
        // The table is in cells and the zone works in units of 96 to a cell: (5, -2) becomes (480,
        // -192).
        EXPECT_FLOAT_EQ(zone.CalculateDistanceK(cell * 96.0f), volume) << cell.x << ", " << cell.y;
    }
}
