// Quests, their list on the HUD, and the people the player knows.

#include <gmock/gmock.h>

#include "data/definitions/object_definition.h"
#include "engine/gui/text/label.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/tutorial_gui.h"
#include "story/known_npc_list.h"
#include "story/quest_list_gui.h"
#include "story/story_stage.h"

using engine::Join;
using testing::ElementsAre;

namespace {

// Tests how quests start, end, pay and survive a load, how the HUD lists them and points an arrow
// at their targets, and under which names people are remembered. Quest adds a definition and sets
// the quest system up again; a key then starts the quests that wait for it, and changes to the
// player's parameters set off their triggers. The order of events is read from the log through
// History, so it can be compared as one short string.
class Quests : public StoryStage {
protected:
    QuestSystem& quests() { return *save().quests; }

    // Begins on a key and has these fields besides.
    void Quest(const std::string& id, const std::string& key, const std::string& fields = {}) {
        // The key goes between quotes unchecked, so a caller can splice in several: the text go",
        // "go becomes ["go", "go"]. The fields are bare JSON members, and the comma before them is
        // added only if there are some.
        Define<QuestDefinition>(Join(R"({"id": ")", id, R"(", "start_trigger": 1, "start_key": [")", key,
                                     R"("])", fields.empty() ? "" : ", ", fields, "}"));
        quests().InitQuestSystem();
    }
    // "+id" for each start, "-id" for each success and "!id" for each failure.
    std::string History() const {
        std::string history;
        for (const std::string& line : log()) {
            for (const auto& [words, sign] : {std::pair<std::string, char>{"Start Quest id = ", '+'},
                                              {"OnQuestSucceed ", '-'},
                                              {"OnQuestFailed ", '!'}}) {
                // Only ids of a single character count, which keeps quests with longer ids out of
                // the history.
                if (line.starts_with(words) && line.size() == words.size() + 1)
                    history += Join(sign, line.back());
            }
        }
        return history;
    }
    void SaveAndLoadQuests() {
        // Only the quests are replaced by their saved copy; the player and the world stay as they
        // are. The system must be initialised again before the copy is used.
        save().quests = GameSave::FromBinary(save().ToBinary())->quests;
        quests().InitQuestSystem();
    }
};

}  // namespace

TEST_F(Quests, StartInTheirOrderAndEndInTheOtherBeforeTheNextStarts) {
    Quest("a", "go", R"("success_trigger": "$done > 0")");
    Quest("b", "go", R"("success_trigger": "$done > 0", "fail_trigger": "$done > 0")");
    Quest("c", "quest_finished", R"("one_time_quest": true)");
    EXPECT_FALSE(quests().CheckKeyQuests("other"));
    EXPECT_TRUE(quests().CheckKeyQuests("go"));
    // Both quests are already running, so the key has nothing left to start.
    EXPECT_FALSE(quests().CheckKeyQuests("go"));
    player()->SetParam("done", 1);
    // Quests are ended from the last to the first. Both triggers of "b" hold and failure wins,
    // giving "!b". "c" starts once, after both have ended, although two quests finished.
    EXPECT_EQ(History(), "+a+b!b-a+c");
}

TEST_F(Quests, OneThatEndsAnotherPaysOnce) {
    Quest("a", "go", R"("success_trigger": "$second > 0", "rew_on_success_params": {"pay": 1})");
    // The key is listed twice on purpose: "b" must still start only once.
    Quest("b", R"(go", "go)", R"("success_trigger": "$first > 0", "success_expressions": ["$second = 1"],
                                 "rew_on_success_params": {"pay": 10})");
    quests().CheckKeyQuests("go");
    // Ending "b" sets $second, which ends "a" while "b" is still being dealt with. Each pays once:
    // 10 + 1 = 11. The next change of $first finds nothing left to pay.
    player()->SetParam("first", 1);
    player()->SetParam("first", 2);
    EXPECT_EQ(History(), "+a+b-b-a");
    EXPECT_EQ(player()->GetParam("pay"), 11);
}

TEST_F(Quests, ATriggerMayChangeThePlayer) {
    Quest("a", "go", R"("success_trigger": "$counter > 0")");
    Quest("b", "go", R"("success_trigger": "$counter += 1")");
    quests().CheckKeyQuests("go");
    // Evaluating the trigger of "b" raises $counter to 1, and that change ends "a" before "b"
    // itself is ended. A counter of 1 shows that the trigger was evaluated just once.
    EXPECT_EQ(History(), "+a+b-a-b");
    EXPECT_EQ(player()->GetParam("counter"), 1);
}

TEST_F(Quests, ARepeatableOneThatRanAtTheLoadStartsAgainAndAOneTimeOneDoesNot) {
    Quest("a", "go", R"("success_trigger": "$done > 0")");
    Quest("b", "go", R"("one_time_quest": true, "rew_on_fail_params": {"fine": 2})");
    quests().CheckKeyQuests("go");
    SaveAndLoadQuests();
    player()->SetParam("done", 1);
    quests().ForceQuestEnd("b", false);
    // The quest is no longer running, so this must do nothing; a second failure would raise the
    // fine to 4.
    quests().ForceQuestEnd("b", false);
    // Without this reset "a" would find its trigger already true when it starts again.
    player()->SetParam("done", 0);
    quests().CheckKeyQuests("go");
    EXPECT_EQ(History(), "+a+b-a!b+a");
    EXPECT_EQ(player()->GetParam("fine"), 2);
}

TEST_F(Quests, TheListShowsTheVisibleOnesAndPointsAtTheNearestTargetOfTheFirst) {
    QuestListGUI& list = *GUIElements::me->quest_list;
    const auto effects = [&] { return list.object().children().size(); };
    // The list has children of its own, so effects are counted as the difference from this number.
    const std::size_t at_rest = effects();
    Put("test_box", {9, 0});
    const Ref<WorldGameObject> near = Put("test_box", {0, 2}), tagged = Put("test_npc", {3, 3}, "tagged");
    // This quest is not marked visible: it gets no line, and its target does not draw the arrow
    // though it started first.
    Quest("a", "go", R"("arrow_wgo_custom_tag": "tagged")");
    Quest("b", "go", R"("quest_visible": true, "arrow_wgo_obj_id": "test_box")");
    Quest("c", "go", R"("quest_visible": true, "arrow_wgo_custom_tag": "tagged")");
    quests().CheckKeyQuests("go");
    ASSERT_EQ(list.lines().size(), 2u);
    EXPECT_EQ(list.lines()[0]->txt->text(), "(quest) qt_b");
    EXPECT_EQ(GUIElements::me->tutorial_arrow->attached_wgo(), near);

    quests().ForceQuestEnd("b", true);
    Step();
    EXPECT_EQ(GUIElements::me->tutorial_arrow->attached_wgo(), tagged);
    EXPECT_EQ(effects(), at_rest + 2) << "each has had its effect once";
    // Sixty steps of 0.1 make six seconds, enough for the effects to be gone.
    Step(60, 0.1f);
    EXPECT_EQ(effects(), at_rest);
}

TEST_F(Quests, TheArrowLeadsOnInTheStoryBeforeTheDailyRound) {
    const Ref<WorldGameObject> gate = Put("test_box"), neighbour = Put("test_npc", {3, 3});
    Quest("a", "go", R"("quest_visible": true, "arrow_wgo_obj_id": "test_box")");
    Quest("b", "go", R"("quest_visible": true, "arrow_wgo_obj_id": "test_npc", "one_time_quest": true)");
    quests().CheckKeyQuests("go");
    // "b" is a one-time quest and goes before the repeatable "a", although "a" was defined first.
    EXPECT_EQ(GUIElements::me->tutorial_arrow->attached_wgo(), neighbour);
    quests().ForceQuestEnd("b", true);
    Step();
    EXPECT_EQ(GUIElements::me->tutorial_arrow->attached_wgo(), gate);
}

TEST_F(Quests, TheArrowToTheCryptsStairsLeadsToItsDoorWhileNobodyIsBelow) {
    const Ref<WorldGameObject> door = Put("crypt_door");
    Quest("a", "go", R"("quest_visible": true, "arrow_wgo_obj_id": "dungeon_exit2")");
    quests().CheckKeyQuests("go");
    EXPECT_EQ(GUIElements::me->tutorial_arrow->attached_wgo(), door);
    const Ref<WorldGameObject> stairs = Put("dungeon_exit2", {5, 0});
    // The new stairs become the target when the list is redrawn.
    GUIElements::me->quest_list->Redraw();
    EXPECT_EQ(GUIElements::me->tutorial_arrow->attached_wgo(), stairs);
}

TEST_F(Quests, TheArrowToWhatIsNotBuiltLeadsToItsPlotOrToADeskThatOffersIt) {
    const auto target = [&](const std::string& obj_id) {
        QuestDefinition quest;
        quest.id = "a";
        quest.quest_visible = true;
        quest.arrow_wgo_obj_id = obj_id;
        quests().StartQuest(quest);
        // The target is read before the quest is ended, since its end takes the arrow away again.
        Ref<WorldGameObject> aim = GUIElements::me->tutorial_arrow->attached_wgo();
        quests().ForceQuestEnd("a", true);
        return aim;
    };
    const auto far = Put("builder_desk", {9, 0}), near = Put("yard_desk", {0, 3});
    EXPECT_EQ(target("chest"), near) << "both offer it";
    EXPECT_EQ(target("furnace"), nullptr) << "nobody has told him how";
    save().UnlockCraft("builder_desk:p:furnace");
    // The craft is unlocked under the name of builder_desk, yet yard_desk offers it too and is
    // nearer.
    EXPECT_EQ(target("furnace"), near);
    // Distance decides only among desks that offer the thing, so here the farther one is right.
    EXPECT_EQ(target("grave_empty_place"), far);
    EXPECT_EQ(target("grave_empty"), far);
    const auto plot = Put("grave_empty_place", {12, 0});
    // A plot that exists goes before any desk, even at 12 cells against 9.
    EXPECT_EQ(target("grave_empty"), plot);
}

TEST_F(Quests, PeopleAreKnownByTheEndOfTheirAliases) {
    for (const auto& [id, alias] :
         {std::pair{"mask", "cloak"}, {"cloak", "test_npc"}, {"hen", "egg"}, {"egg", "hen"}}) {
        // The names form a chain, mask to cloak to test_npc, and a circle of hen and egg.
        // "test_npc" already has its prefix, which the check of the first letter keeps from being
        // doubled.
        Define<ObjectDefinition>(Join(R"({"id": "test_)", id, R"(", "sort_n": 5, "npc_alias": ")",
                                      alias[0] == 't' ? "" : "test_", alias, R"("})"));
    }
    KnownNPCList people;
    people.GetOrCreateNPC("test_mask").SetQuestState("task", NPCTaskState::Visible);
    people.GetOrCreateNPC("test_npc").SetQuestState("task", NPCTaskState::Complete);
    people.GetOrCreateNPC("nobody").SetQuestState("task", NPCTaskState::Visible);
    // An id without a definition can be asked for, but what is set on it is not kept.
    EXPECT_EQ(people.GetOrCreateNPC("nobody").GetQuestState("task"), NPCTaskState::Unknown);
    EXPECT_EQ(people.GetOrCreateNPC("test_cloak").GetQuestState("task"), NPCTaskState::Complete);
    // All three names of the chain lead to one entry with one task, whose state the second call
    // overwrote.
    EXPECT_EQ(people.npcs.at(0).tasks.size(), 1u);

    ExpectError("go in a circle");
    // A circle has no end, so an error is logged and the person is kept under the id asked for.
    people.GetOrCreateNPC("test_hen");
    people.GetOrCreateNPC("player");
    people.Sort();
    std::vector<std::string> ids;
    for (const KnownNPC& npc : people.npcs) ids.push_back(npc.npc_id);
    EXPECT_THAT(ids, ElementsAre("player", "test_hen", "test_npc"));
}
