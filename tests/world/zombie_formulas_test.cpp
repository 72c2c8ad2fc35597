/*
 * Takes one zombie worker through a whole shift in a mine, mostly by evaluating formula strings
 * against a bench. The steps build on each other: the worker is created from a risen zombie and
 * put into stock, then held overhead, linked to the mine and taken out again. The shaft's
 * `zombies_inside` must follow, going to 1 and back to 0.
 */
#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "characters/worker.h"
#include "data/item.h"
#include "expressions/smart_expression.h"
#include "game/saves/game_save.h"
#include "game/saves/saved_workers_list.h"
#include "map/world_map.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

TEST(ZombieFormulas, OneGoesDownTheMineAndComesBackIntoTheHands) {
    TestWorld world(
        {{"objects", R"([{"id": "t_shaft"}, {"id": "mine_zombie_bench", "has_craft": true,
                                     "interaction_type": "Craft", "can_insert_zombie": true}])"},
         {"craft", R"([{"id": "mine_zombie_bench_iron_production", "craft_in": ["mine_zombie_bench"],
                                    "craft_time": 1000, "output": ["stone"]}])"}});
    const auto shaft = world.Put("t_shaft", {-3, 0}, "mine_zombie");
    const auto bench = world.Put("mine_zombie_bench");
    const auto holds = [&](const char* formula) {
        return SmartExpression::ParseExpression(formula)->EvaluateBoolean(bench);
    };
    const auto risen = world.Put("zombie", {0, -2});
    const Shared<Worker> worker = world.save().workers->CreateNewWorker(risen, "zombie", Item::Make("body"));
    ASSERT_EQ(WorldMap::RemoveZombieWorkerToStock(risen), "");
    // One false `or` shows that both halves are false: there is nobody to send down and nobody to
    // fetch.
    EXPECT_FALSE(holds("LinkOverheadWorkerToMine() or TakeLinkedWorkerFromMine()")) << "nobody is there";

    world.character().SetOverheadItem(worker->GetOverheadItem());
    ASSERT_TRUE(holds("CanLinkOverheadZombieWorker()"));
    world.ExpectError("FATAL ERROR: mine_zombie_bench has no craft!");
    EXPECT_TRUE(holds("LinkOverheadWorkerToMine()"));
    EXPECT_FALSE(world.character().GetOverheadItem());
    EXPECT_EQ(shaft->GetParam("zombies_inside"), 1);
    world.WaitUntil("his work", [&] { return holds("HasLinkedZombieWorker()"); });

    // The hands are full on purpose, so that taking the worker back has to deal with an item
    // already held overhead.
    world.character().SetOverheadItem(Item::Make("body"));
    const int bodies = world.Count("body");
    EXPECT_TRUE(holds("TakeLinkedWorkerFromMine()"));
    // Compares the worker and not the item, so the one who comes back must be the one who was
    // sent.
    EXPECT_EQ(world.character().GetOverheadItem()->worker(), worker);
    EXPECT_EQ(world.Count("body"), bodies) << "what he carried lies on the ground";
    EXPECT_FALSE(bench->has_linked_worker());
    EXPECT_EQ(shaft->GetParam("zombies_inside"), 0);
}

}  // namespace
