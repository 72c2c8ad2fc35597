/*
 * Plays small worlds step by step to check things dropped on the ground, bread bought and sold,
 * and scripts that start by day. Drops moves physics, the collector, decay and the game on
 * together, then counts what lies and what is carried. Trade writes stock and offers directly and
 * lets the trade reckon and exchange them. Logics registers definitions, calls Init and lets time
 * pass while a script counts its runs. Some tests save and load halfway and expect the same
 * outcome as without it.
 */
#include <gmock/gmock.h>

#include <functional>

#include "characters/player_character.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/logic_definition.h"
#include "data/drops/drop_collector_component.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/game_logics.h"
#include "data/inventory.h"
#include "data/items_durability_manager.h"
#include "data/trading.h"
#include "data/vendor.h"
#include "engine/physics/physics.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "map/world_map.h"
#include "story/gs.h"
#include "support/small_world.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

using Drop = DropResGameObject;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

constexpr float FRAME = 1 / 60.0f;
constexpr glm::vec3 HERE(0);

// ---- Things on the ground ----

class Drops : public testing::Test, protected SmallWorld {
protected:
    DropCollectorComponent collector;

    Drops() {
        collector.Init(player);
        collector.StartComponent();
        WorldMap::RescanWGOsList();
    }

    // Works on a copy of the shared list, without empty references and drops already collected.
    // AllOf depends on that: a collected drop still in the list would be counted a second time
    // beside the bag.
    static std::vector<Ref<Drop>> Lying() {
        std::vector<Ref<Drop>> drops = DropsList::me()->drops;
        std::erase_if(drops, [](const Ref<Drop>& drop) { return !drop || drop->is_collected; });
        return drops;
    }
    static std::vector<int> Stacks() {
        std::vector<int> counts;
        for (const Ref<Drop>& drop : Lying()) counts.push_back(drop->res->value);
        return counts;
    }
    int AllOf(const std::string& id) const {
        int count = player->data()->GetItemsCount(id);
        for (const Ref<Drop>& drop : Lying()) count += drop->res->id == id ? drop->res->value : 0;
        return count;
    }
    // One frame of the world, with a player who takes what touches him.
    void Step(int frames = 1) {
        for (int frame = 0; frame < frames; ++frame) {
            engine::Physics::Step();
            collector.UpdateComponent(FRAME);
            const auto feet = engine::Shape::Circle(player->object().position(), 20);
            for (auto* other : engine::Physics::Find(feet, VornConsts::DROPS_MASK))
                collector.OnTriggerStay(*other);
            ItemsDurabilityManager::EveryFrameUpdate(FRAME);
            game.Step();
        }
    }
    void SaveAndLoad() {
        // The scene is emptied between writing and reading, so what Lying finds afterwards comes
        // from the bytes of the save. The list is rescanned last, once the restored drops exist.
        GameSave save;
        WorldMap::ToGameSave(save);
        const Shared<GameSave> loaded = GameSave::FromBinary(save.ToBinary());
        DropsList::me()->RemoveAllDropsFromTheScene();
        WorldMap::FromGameSave(*loaded);
        WorldMap::RescanDropItemsList();
    }
    void Clear() {
        DropsList::me()->RemoveAllDropsFromTheScene();
        player->data()->inventory.clear();
        // Far from HERE, so that nothing is picked up until a test brings the player near.
        player->object().SetXY({-500, -500});
    }
};

// Five stones fall singly, but six make stacks of 4 and 2, as a stack of stones ends at 4. Logs
// stay single even at six. The last argument asks for stacks outright, so 3 stones make one.
TEST_F(Drops, FewFallOneByOneAndManyInStacks) {
    const struct {
        const char* id;
        int count;
        bool stacked;
        std::vector<int> stacks;
    } cases[] = {{"stone", 5, false, {1, 1, 1, 1, 1}},  {"stone", 6, false, {4, 2}}, {"stone", 3, true, {3}},
                 {"log", 6, false, {1, 1, 1, 1, 1, 1}}, {"forgotten", 7, true, {7}}, {"stone", 0, false, {}}};
    game.ExpectError("i_forgotten");
    for (const auto& c : cases) {
        Clear();
        Drop::Drop(HERE, Item::Make(c.id, c.count), root, Direction::None, 1, -1, true, c.stacked);
        EXPECT_EQ(Stacks(), c.stacks) << c.count << " " << c.id;
    }
}

// Each case is played five times: once without a save, as no frame is -1, and with one at four
// different moments. The sum is checked after every frame, so even a brief loss or doubling fails.
TEST_F(Drops, NothingIsLostOrMadeWheneverTheGameIsSaved) {
    const auto drop = [&](const ItemPtr& item) { Drop::Drop(HERE, item, root); };
    const auto come = [&] { player->object().SetXY({100, 0}); };
    const struct {
        const char* name;
        std::function<void(const ItemPtr& one)> begin;
        // First what bag and ground hold together, then what the bag holds at the end. With 13
        // wood carried and 25 dropped, 38 in all, the bag takes 20 and 18 stay lying.
        int sum, in_bag;
    } cases[] = {
        {"merging",
         [&](const ItemPtr& one) {
             // The same item is handed in thirteen times. Were it kept instead of copied, merging
             // would change its count, which is why the test later expects it to be 1.
             for (int i = 0; i < 13; ++i) drop(one);
         },
         13, 0},
        {"collecting", [&](const ItemPtr& one) { drop(one), drop(one->Copy(14)), come(); }, 15, 15},
        {"a full bag",
         [&](const ItemPtr& one) { player->AddToInventory("wood", 13), drop(one->Copy(25)), come(); }, 38,
         20},
        {"flying",
         [&](const ItemPtr& one) {
             Drop::DropAndFly(HERE, one->Copy(3), root, {900, 0}, true);
         },
         3, 0},
        {"flying nowhere",
         [&](const ItemPtr& one) {
             Drop::DropAndFly(HERE, one, root, {0, 0}), come();
         },
         1, 1},
    };
    for (const auto& c : cases) {
        for (const int saved_at : {-1, 5, 46, 52, 181}) {
            SCOPED_TRACE(engine::Join(c.name, ", saved at ", saved_at));
            Clear();
            const ItemPtr of_a_recipe = Item::Make("wood");
            c.begin(of_a_recipe);
            for (int frame = 0; frame < 260; ++frame) {
                Step();
                if (frame == saved_at) SaveAndLoad();
                ASSERT_EQ(AllOf("wood"), c.sum) << frame;
            }
            EXPECT_EQ(player->data()->GetItemsCount("wood"), c.in_bag);
            EXPECT_EQ(of_a_recipe->value, 1);
            for (const Ref<Drop>& lying : Lying()) EXPECT_LT(std::abs(lying->pos().x), 1000);
        }
    }
}

TEST_F(Drops, NeighboursJoinAsFarAsAStackGoes) {
    for (const auto& [id, count, x] :
         {std::tuple("wood", 3, 0), {"wood", 5, 40}, {"stone", 3, 20}, {"stone", 3, 60}, {"wood", 1, 400}}) {
        Drop::Restore({x, 0, 0}, Item::Make(id, count), root);
    }
    // 170 frames are about 2.8 seconds and 190 about 3.2; joining falls in between. Then 3 + 5
    // wood make 8, 3 + 3 stones make 4 and 2, and the wood at 400 is too far off to join.
    Step(170);
    EXPECT_EQ(Stacks().size(), 5u);
    Step(20);
    EXPECT_THAT(Stacks(), UnorderedElementsAre(8, 4, 2, 1));
}

TEST_F(Drops, AWallTurnsAThrowAside) {
    // The wall begins 14 to the right and is 16 high, enough to stop the throw. The drop goes
    // towards negative y instead, with x hardly changed.
    AddBox({{14, -8}, {60, 8}}, VornConsts::DEFAULT_LAYER);
    const Ref<Drop> drop = Drop::Drop(HERE, Item::Make("wood"), root, Direction::Right);
    Step(120);
    EXPECT_NEAR(drop->pos().x, 0, 1);
    EXPECT_LT(drop->pos().y, -Drop::DROP_OFFSET);
}

// However near the wall is, and however thick.
TEST_F(Drops, WhatIsPutDownBeforeAWallStaysOnThisSide) {
    for (const int thickness : {6, 200}) {
        for (int gap = 14; gap < 60; gap += 3) {
            SCOPED_TRACE(engine::Join(thickness, " thick, ", gap, " away"));
            Clear();
            // At 800 high the wall leaves no way round, so a drop found beyond the gap has gone
            // through it or been put behind it.
            const Ref<engine::SceneObject> wall =
                &AddBox({{gap, -400}, {gap + thickness, 400}}, VornConsts::DEFAULT_LAYER);
            Drop::Drop(HERE, Item::Make("body"), root, Direction::Right, 3, gap % 2);
            Drop::Drop(HERE, Item::Make("wood", 3), root);
            Step(120);
            for (const Ref<Drop>& drop : Lying()) EXPECT_LT(drop->pos().x, gap);
            engine::Destroy(wall);
            game.Step();
        }
    }
}

// The walls leave a square of 40 by 40 around HERE with no way out, so the body ends exactly where
// it was dropped.
TEST_F(Drops, BetweenFourWallsAThingStaysAtOnesFeet) {
    for (const engine::Rect& wall : {engine::Rect({20, -90}, {90, 90}),
                                     {{-90, -90}, {-20, 90}},
                                     {{-90, 20}, {90, 90}},
                                     {{-90, -90}, {90, -20}}})
        AddBox(wall, VornConsts::DEFAULT_LAYER);
    const Ref<Drop> drop = Drop::Drop(HERE, Item::Make("body"), root, Direction::Up, 3);
    Step(120);
    EXPECT_EQ(drop->pos(), HERE);
}

TEST_F(Drops, ABodyStaysWhereItIsAndLightsUpAlone) {
    const Ref<Drop> first = Drop::Restore(HERE, Item::Make("body"), root);
    const Ref<Drop> second = Drop::Restore({200, 0, 0}, Item::Make("body"), root);
    player->object().SetXY({60, 0});
    Step(100);
    EXPECT_NEAR(first->pos().x, 0, 0.01f);
    for (const Ref<Drop>& lit : {first, second, Ref<Drop>()}) {
        DropsList::me()->SetHighlighted(lit);
        EXPECT_EQ(Drop::currently_higlighted_obj, lit);
    }
}

// The omen's script raises "runs" when it is dropped, and restoring it from the save must not
// raise it again. The body is a child of level and goes with it, so a single drop is left to save.
TEST_F(Drops, LoadingStartsNoScriptAndWhatWentWithItsParentIsForgotten) {
    Drop::Drop(HERE, Item::Make("omen"), root);
    engine::SceneObject& level = engine::SceneObject::Create("level", root.get());
    Drop::Drop(HERE, Item::Make("body"), &level);
    engine::Destroy(Ref<engine::SceneObject>(&level));
    Step(3);
    EXPECT_EQ(WorldMap::drop_items().size(), 1u);
    SaveAndLoad();
    Step(3);
    EXPECT_THAT(Stacks(), ElementsAre(1));
    EXPECT_EQ(player->GetParam("runs"), 1);
}

TEST_F(Drops, BodiesRotByWhereTheyAreAndCooldownsRunOut) {
    game.Step();
    AddZone("yard", {{900, -100}, {1100, 100}});
    const auto fresh = [] {
        const ItemPtr body = Item::Make("body");
        body->set_durability(1);
        return body;
    };
    const ItemPtr on_ground = Drop::Restore(HERE, fresh(), root)->res;
    const ItemPtr in_yard = Drop::Restore({1000, 0, 0}, fresh(), root)->res;
    std::vector<ItemPtr> buried;
    for (int i = 0; i < 10; ++i)
        Spawn("grave_ground", {0, 500})->data()->inventory.push_back(buried.emplace_back(fresh()));
    main->player_char->SetOverheadItem(fresh());
    player->SetParam("_cooldown_tea", 1.5f);

    // 129 frames are 2.15 seconds, yet decay and cooldowns move by whole seconds. The cooldown
    // goes from 1.5 to -0.5, a body on the ground or overhead loses 0.01 twice, in the yard 0.02
    // twice and in a grave 0.0025 twice.
    Step(129);
    EXPECT_NEAR(on_ground->durability(), 0.98f, 1e-4);
    EXPECT_NEAR(main->player_char->GetOverheadItem()->durability(), 0.98f, 1e-4);
    EXPECT_NEAR(in_yard->durability(), 0.96f, 1e-4);
    for (const ItemPtr& body : buried) EXPECT_NEAR(body->durability(), 0.995f, 1e-4);
    EXPECT_NEAR(player->GetParam("_cooldown_tea"), -0.5f, 1e-3);

    ItemsDurabilityManager::Stop();
    Step(30);
    EXPECT_NEAR(on_ground->durability(), 0.98f, 1e-4);
}

// ---- Trade ----

class Trade : public testing::Test, protected SmallWorld {
protected:
    Trading trade{Spawn("grocer")};
    // Refers into trade, so it has to stay declared after it: members are initialised in order of
    // declaration.
    Vendor& vendor = *trade.trader;

    // The stock is what the vendor has besides the bread that the player wants.
    void Offer(int stock, int sold, int bought) {
        // Old bread goes first so that the stock is exact. The offers are filled by hand, without
        // taking bread from either side, and a count of 0 leaves an offer empty.
        vendor.inventory->RemoveItem("bread", vendor.GetItemsCount("bread"));
        if (stock > 0) vendor.inventory->AddItem("bread", stock);
        for (const auto& [offer, count] : {std::pair(trade.player_offer, sold), {vendor.cur_offer, bought}}) {
            offer->inventory.clear();
            if (count > 0) offer->inventory.push_back(Item::Make("bread", count));
        }
    }
};

TEST_F(Trade, EveryUnitHasItsOwnPrice) {
    // A positive balance is money for the player. Prices follow the stock: two loaves bring 2.00
    // when the vendor has 5 but 1.04 when he has 40, and three cost 3.08 beside a stock of 17 but
    // 10.21 beside none.
    for (const auto& [stock, sold, bought, balance] : {std::tuple(5, 2, 0, 2.0f),
                                                       {40, 2, 0, 1.04f},
                                                       {17, 0, 3, -3.08f},
                                                       {0, 0, 3, -10.21f},
                                                       {20, 0, 0, 0.0f}}) {
        Offer(stock, sold, bought);
        EXPECT_EQ(trade.GetTotalBalance(), balance) << stock;
    }
    EXPECT_EQ(trade.GetSingleItemCostInPlayerInventory("wood"), 0);
    EXPECT_EQ(trade.SellableItemsFilter(Item::Make("ham")), ItemFilterResult::Inactive);
    EXPECT_EQ(trade.BuyableItemsFilter(Item::Make("bread")), ItemFilterResult::Active);
}

TEST_F(Trade, WhoHasExactlyEnoughCanPayAndTheSumsStay) {
    int units = 0;
    for (int stock = 0; stock < 30; ++stock) {
        for (int bought = 1; bought < 6; ++bought) {
            Offer(stock, 1, bought);
            player->data()->inventory.clear();
            // Reckoned in whole hundredths and divided last, so the exact comparisons below hold
            // only if the trade rounds its sums the same way. One hundredth less must be refused,
            // and the exact price leaves the player with 0.
            const int bronze = RoundToInt(-trade.GetTotalBalance() * 100);
            vendor.set_cur_money(5);
            trade.set_player_money(static_cast<float>(bronze - 1) / 100);
            ASSERT_FALSE(trade.CanAcceptOffer());
            trade.set_player_money(static_cast<float>(bronze) / 100);
            trade.DoAcceptOffer();
            ASSERT_EQ(trade.player_money(), 0);
            ASSERT_EQ(vendor.cur_money(), static_cast<float>(500 + bronze) / 100);
            ASSERT_EQ(player->data()->GetItemsCount("bread"), bought);
            ASSERT_EQ(vendor.GetItemsCount("bread"), stock + 1);
            ASSERT_TRUE(trade.player_offer->inventory.empty() && vendor.cur_offer->inventory.empty());
            // Both directions count: 2 + 3 + 4 + 5 + 6 = 20 units for each stock, hence 600 after
            // 30 stocks.
            units += bought + 1;
        }
    }
    EXPECT_EQ(player->GetParam("traded"), units);
}

TEST_F(Trade, ARefusedOneChangesNothingEvenWithoutTheCheck) {
    player->AddToInventory("stone", 8);
    trade.set_player_money(50);
    const struct {
        int stock, sold, bought;
        const char* error;
    } cases[] = {
        {10, 9, 0, nullptr}, {50, 1, 0, "Can not add player's offer"}, {10, 0, 1, "to players's inventory"}};
    for (const auto& c : cases) {
        Offer(c.stock, c.sold, c.bought);
        EXPECT_FALSE(trade.CanAcceptOffer());
        if (c.error) game.ExpectError(c.error);
        // The first offer goes through the check and is turned down without an error. The others
        // switch the check off, so the exchange itself fails with an error, and money, stock and
        // both offers must still be as they were.
        trade.DoAcceptOffer(c.error == nullptr);
        EXPECT_EQ(
            std::tuple(trade.player_money(), vendor.cur_money(), vendor.GetItemsCount("bread"),
                       trade.player_offer->GetItemsCount("bread"), vendor.cur_offer->GetItemsCount("bread")),
            std::tuple(50.0f, 5.0f, c.stock, c.sold, c.bought));
    }
}

// ---- What comes on schedule ----

class Logics : public testing::Test, protected SmallWorld {
protected:
    static LogicDefinition& Define(const char* id, float start, float period,
                                   std::vector<Id<Named::Script>> scripts) {
        const auto logic = Shared<LogicDefinition>::Make();
        logic->id = id;
        logic->start_time = start;
        logic->period_time = period;
        logic->execute_scripts = std::move(scripts);
        GameBalance::me()->AddData<LogicDefinition>(logic);
        return *logic;
    }
    // Fetched afresh at each call, since a test replaces main->save and a kept reference would
    // belong to the old one.
    GameLogics& logics() { return *main->save->game_logics; }
    // Lets so many seconds of this day pass. Answers how often the counting script has run so far.
    int RunsAfter(int day, float seconds) {
        main->save->day = day;
        for (float passed = 0; passed < seconds; passed += 0.1f) {
            logics().Update();
            game.Step(1, 0.1f);
        }
        return player->GetParamInt("runs");
    }
};

TEST(LogicSchedule, GivesTheNextBoundaryAndNeverThePresentOne) {
    // A moment that is itself a boundary gives the following one, so 2 leads to 3. With period 0
    // there is just the start: 1.5 leads to 4, while 6, already past it, comes back as it is.
    for (const auto& [now, start, period, next] : {std::tuple(0.5f, 2.0f, 1.0f, 2.0f),
                                                   {2, 2, 1, 3},
                                                   {3.7f, 2, 1, 4},
                                                   {3.2f, 2, 0.5f, 3.5f},
                                                   {1.5f, 4, 0, 4},
                                                   {6, 4, 0, 6}}) {
        EXPECT_EQ(LogicData::NextTimeAfter(now, start, period), next) << now;
    }
    float time = 1.7f;
    // 1.7 has no exact float, so results fed back in may lie a little beside the boundary. A
    // rounding slip would show as a step of 0 or 1 instead of 0.5, a run repeated or skipped.
    for (int run = 0; run < 1000; ++run) {
        const float before = std::exchange(time, LogicData::NextTimeAfter(time, 1.7f, 0.5f));
        ASSERT_NEAR(time - before, 0.5f, 0.001f) << before;
    }
}

TEST_F(Logics, ADailyOneRunsOnceADayAcrossSleepPauseAndASaveInMidScript) {
    Define("daily", 2, 1, {"count"});
    logics().Init();
    EXPECT_EQ(RunsAfter(1, 2), 0);
    EXPECT_EQ(RunsAfter(2, 2), 1);
    MainGame::SetPausedMode(true);
    // Day 5 arrives during the pause and nothing runs. Afterwards a single run follows, not one
    // each for days 3, 4 and 5.
    EXPECT_EQ(RunsAfter(5, 2), 1);
    MainGame::SetPausedMode(false);
    EXPECT_EQ(RunsAfter(5, 0.5f), 2);

    // The script is still running when the save is made. The loaded logics get their own Init, and
    // must neither run day 5 again nor miss day 6.
    ASSERT_TRUE(logics().GetLogicByID("daily")->executing());
    main->save = GameSave::FromBinary(main->save->ToBinary());
    logics().Init();
    EXPECT_EQ(RunsAfter(5, 2), 2);
    EXPECT_EQ(RunsAfter(6, 2), 3);
    EXPECT_EQ(RunsAfter(7, 2), 4);
}

TEST_F(Logics, GroupsOfScriptsFollowEachOtherAlsoPastOneThatIsMissing) {
    // A ">" ends a group. The first two scripts start together, the missing one is passed over
    // with an error, and the last two follow one after the other, so the count goes 2, 3, 4.
    Define("once", 3, 0, {"count", "count", ">", "missing", ">", "count", ">", "count"});
    game.ExpectError("missing");
    logics().Init();
    EXPECT_EQ(RunsAfter(2, 1), 0);
    EXPECT_EQ(RunsAfter(3, 0.5f), 2);
    EXPECT_FALSE(logics().ForceExecute("once"));
    EXPECT_EQ(RunsAfter(3, 1.1f), 3);
    EXPECT_EQ(RunsAfter(9, 5), 4);
    EXPECT_FALSE(logics().GetLogicByID("once")->executing());
}

TEST_F(Logics, OnlyPlainForcingGetsPastConditionAndBlackList) {
    Define("banned", 2, 0, {"count"}).condition.FromText("1");
    Define("waiting", 2, 0, {"count"}).condition.FromText("$ready");
    logics().Init();
    EXPECT_TRUE(logics().AddToBlackList("banned"));
    EXPECT_FALSE(logics().ForceExecuteCond("banned") || logics().ForceExecuteCond("waiting"));
    EXPECT_EQ(RunsAfter(3, 1), 0);
    player->SetParam("ready", 1);
    // Its start on day 2 has passed, but the waiting logic is not lost: it runs once "ready" is
    // set.
    EXPECT_EQ(RunsAfter(3, 2), 1);
    EXPECT_TRUE(logics().ForceExecute("banned"));
    EXPECT_EQ(RunsAfter(3, 2), 2);
}

}  // namespace
