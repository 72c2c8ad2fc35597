// The update lists, and the lists of what the player has reached.

#include <gmock/gmock.h>

#include "crafting/craft_definition.h"
#include "data/item.h"
#include "engine/scene/scene_object.h"
#include "game/custom_update_manager.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/relation_gui.h"
#include "story/known_npc_list.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

using testing::ElementsAre;
using UpdateLoop = CustomUpdateManager::UpdateLoop;

namespace {

// The loop calls this with no arguments, so action must be set before the first frame; an empty
// std::function would throw when called.
struct Entry : engine::Tracked, ICustomUpdateBehaviour {
    std::function<void()> action;
    void CustomUpdate() override { action(); }
};

// A list of three in a frame, whose entries are named by letters.
struct Letters {
    UpdateLoop loop{CustomUpdateManager::UpdateType::Regular, 3, 0};
    // The loop keeps pointers to these entries. A std::map doesn't move its elements as it grows,
    // so the pointers stay valid while more letters are added.
    std::map<char, Entry> entries;
    std::string visited;

    void Add(std::string_view names) {
        for (const char name : names) {
            // A letter that is added twice has one entry here but two places in the loop. The name
            // is captured by value, because the loop variable is gone when the action runs.
            entries[name].action = [this, name] { visited += name; };
            loop.AddToList(&entries[name], nullptr);
        }
    }
    void Remove(std::string_view names) {
        // A letter that was never added gets a new entry here, so the loop is asked to remove
        // something it doesn't hold. The case "ab" with "x" rests on this.
        for (const char name : names) loop.RemoveFromList(&entries[name], nullptr);
    }
    std::string Run(int frames) {
        // The bar follows each frame, so a frame that visits nobody still shows. The text is
        // emptied on return, and the next call starts afresh.
        for (int i = 0; i < frames; ++i, visited += '|') CustomUpdateManager::RunUpdateLoop(loop);
        return std::exchange(visited, {});
    }
};

TEST(UpdateLists, AreVisitedInSlices) {
    const struct {
        const char *added, *removed_after_a_frame, *frames;
    } cases[] = {
        {"", "", "||||"},
        {"abc", "", "abc|abc|abc|abc|"},
        {"abcd", "", "abc|d|abc|d|"},
        {"abcde", "abc", "abc||de|de|"},
        {"aba", "a", "aba|ba|ba|ba|"},
        {"ab", "x", "ab|ab|ab|ab|"},
    };
    // With slices of three, "abcd" takes two frames, abc and then d. If abc leave "abcde" after
    // the first frame, the next one visits nobody, and de follow from the third on. Removing a
    // from "aba" takes out just the first of its two places.
    for (const auto& one : cases) {
        Letters list;
        list.Add(one.added);
        std::string frames = list.Run(1);
        list.Remove(one.removed_after_a_frame);
        EXPECT_EQ(frames + list.Run(3), one.frames) << one.added;
    }
}

TEST(UpdateLists, GoOnPastEntriesThatLeaveOrFail) {
    TestGame game;
    game.ExpectError("broken");
    Letters list;
    list.Add("abc");
    // This action takes out its own entry and the next one while the loop stands on it, and then
    // throws. Still c must be reached in the same frame.
    list.entries['a'].action = [&] {
        list.Remove("ab");
        throw std::runtime_error("broken");
    };
    EXPECT_EQ(list.Run(2), "c|c|");
}

TEST(Progress, TechsAreBoughtInOrderAndPaidOnce) {
    TestWorld world(
        {{"perks", R"([{"id": "t_perk", "output_res": {"t_luck": 2}}])"},
         {"techs", R"([{"id": "t_first", "price": {"r": 3}, "crafts": ["@brick"], "perks": ["t_perk"]},
                                   {"id": "t_second", "price": {"r": 3}, "_parents": ["t_first"], "hidden": true}])"}});
    GameSave& save = world.save();
    world.player().SetParam("r", 5);
    // The 5 r would cover the price of 3, but the parent t_first isn't unlocked yet.
    EXPECT_FALSE(save.BuyTech("t_second"));
    EXPECT_TRUE(save.BuyTech("t_first"));
    EXPECT_FALSE(save.BuyTech("t_first"));
    // Now the parent is there, but the 2 r that are left don't cover 3.
    EXPECT_FALSE(save.BuyTech("t_second"));
    EXPECT_EQ(world.player().GetParam("r"), 2);
    EXPECT_THAT(save.unlocked_crafts, ElementsAre("brick"));

    // Unlocking a tech again must not apply its perk again, or t_luck would be 4.
    save.UnlockTech("t_first");
    EXPECT_EQ(world.player().GetParam("t_luck"), 2);
    save.UnlockTech("t_second");
    EXPECT_THAT(save.revealed_techs, ElementsAre("t_second"));
}

TEST(Progress, AFinishedCraftIsNotedAndTeachesTheZombies) {
    TestWorld world;
    CraftDefinition craft;
    craft.id = "mix:_:a";
    craft.craft_type = CraftType::MixedCraft;
    craft.one_time_craft = true;
    craft.needs = {Item::Make("r"), Item::Make("powder:salt:"), Item::Make("ash")};
    world.save().OnFinishedCraft(craft);
    // The craft is noted under a name made from its needs: "powder:salt:" gives salt, "ash" gives
    // ash, and "r" leaves no part.
    EXPECT_THAT(world.save().unlocked_crafts, ElementsAre("mix_salt_ash"));
    EXPECT_TRUE(world.save().IsCraftVisible(craft));
    // Both crafts are made once only, and the ids differ in the "_" part. With it the craft stays
    // visible after it is finished, without it the craft disappears.
    craft.id = "mix:a";
    world.save().OnFinishedCraft(craft);
    EXPECT_FALSE(world.save().IsCraftVisible(craft));
}

TEST(Progress, ATaskCallsBackOnceOnEveryWay) {
    using enum NPCTaskState;
    TestWorld world({{"objects", R"([{"id": "t_aunt", "type": "NPC", "npc_in_list": true}])"}});
    const auto aunt = world.Put("t_aunt");
    for (const bool list_is_seen : {false, true}) {
        if (list_is_seen) world.gui().relation->Open(aunt, false);
        const std::string task = list_is_seen ? "seen" : "unseen";
        // The states follow one another on the same task, so each row starts from the result of
        // the one before. Unknown doesn't hide a visible task, and Visible doesn't reopen a
        // complete one.
        for (const auto& [set, result] :
             {std::pair(Visible, Visible), {Unknown, Visible}, {Complete, Complete}, {Visible, Complete}}) {
            const auto calls = Shared<int>::Make(0);
            world.save().SetTaskState("t_aunt", task, set, [calls] { ++*calls; });
            // Thirty steps pass before the count is read, so a callback that comes late or comes
            // twice is noticed.
            world.Step(30, 0.1f);
            EXPECT_EQ(*calls, 1) << task;
            EXPECT_EQ(world.save().known_npcs->GetOrCreateNPC("t_aunt").GetQuestState(task), result) << task;
        }
    }
    EXPECT_TRUE(world.Logged("Create flying object"));
}

}  // namespace
