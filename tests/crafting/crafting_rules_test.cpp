/*
 * Checks the rules of crafting, technologies, timed buffs and sermons by running them against a
 * small live world. A test writes its definitions as JSON fields, acts on the player, the save or
 * a placed object, and reads the outcome back from return values, player parameters or the
 * interface. The groups share one fixture, Workshop, under different names, so that each prefixes
 * its tests with its own subject. Order matters inside a test: definitions come before the calls
 * that name their ids, technologies are linked once all of them exist, and effects that take time
 * need world.Step before they are checked.
 */
#include "crafting/buff_definition.h"
#include "crafting/buffs_gui.h"
#include "crafting/buffs_logics.h"
#include "crafting/craft_needs.h"
#include "crafting/player_buff.h"
#include "crafting/pray_event_definition.h"
#include "crafting/pray_logics.h"
#include "crafting/tech_definition.h"
#include "crafting/tech_points.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/perk_definition.h"
#include "engine/gui/text/label.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/tooltip.h"
#include "gui/gui_elements.h"
#include "support/workshop.h"

namespace {

// ---- Recipes ----

using CraftRecipes = Workshop;

// The first usable output gives the name, and "r" is not usable: with "r" and "bar" the name is
// "bar", with "r" alone it falls back to the id. An id with a "p:" part names the thing placed, so
// "desk:p:chest:2" gives "chest" even though it outputs "bar". A custom_name beats both.
TEST_F(CraftRecipes, AreNamedByTheirIdOrByWhatTheyMake) {
    for (const auto& [recipe, name] : {std::pair{R"("id": "a", "output": ["r", "bar"])", "bar"},
                                       {R"("id": "b", "output": ["r"])", "b"},
                                       {R"("id": "desk:p:chest:2", "output": ["bar"])", "chest"},
                                       {R"("id": "p:well")", "well"},
                                       {R"("id": "mix:mf_alchemy:ore", "output": ["bar"])", "bar"},
                                       {R"("id": "a:b:c", "custom_name": "own")", "own"}}) {
        EXPECT_EQ(Recipe(recipe)->GetNameNonLocalized(), name);
    }
}

// The two answers are independent: craft_after_finish forbids amounts but still allows the queue,
// while a forced one_time_craft with NeverEnqueue does the reverse. When force_multi_craft and
// disable_multi_craft are both set, disabling wins.
TEST_F(CraftRecipes, AllowAmountsAndQueuesUnlessSomethingFollows) {
    const struct {
        const char* fields;
        bool multiple, queue;
    } cases[] = {
        {R"("output": ["bar"])", true, true},
        {R"("output": ["gem"])", false, false},
        {R"("end_script": "x")", false, false},
        {R"("craft_after_finish": "x")", false, true},
        {R"("change_wgo": "x", "enqueue_type": "CanEnqueue")", true, true},
        {R"("dur_needs_item": 0.5, "enqueue_type": "CanEnqueue")", false, true},
        {R"("one_time_craft": true, "force_multi_craft": true, "enqueue_type": "NeverEnqueue")", true, false},
        {R"("force_multi_craft": true, "disable_multi_craft": true)", false, true},
    };
    // The counter n gives each recipe an id of its own, t0, t1 and so on, because an id can be
    // added only once.
    for (int n = 0; const auto& [fields, multiple, queue] : cases) {
        const auto recipe = Recipe(engine::Join(R"("id": "t)", n++, R"(", )", fields));
        EXPECT_EQ(recipe->CanCraftMultiple(), multiple) << fields;
        EXPECT_EQ(recipe->CanEnqueue(), queue) << fields;
    }
}

// The expected odds agree with a mean of the gems' stars, less the difficulty, plus what perks and
// buffs add. That sum is poured into three slots of at most 1 each, lowest quality first.
TEST_F(CraftRecipes, WeighGoodsPerksAndBuffsAgainstTheirDifficulty) {
    Define<PerkDefinition>(R"("id": "knack", "stars": 0.5)");
    Define<BuffDefinition>(R"("id": "mood", "craft_q": 0.25, "length": 1, "is_hidden": true)");
    const auto recipe =
        Recipe(R"("id": "t", "needs": ["gem", "ore", "gem:3"], "output": ["gem"], "difficulty": 0.25,
                                  "linked_perks": ["knack"], "linked_buffs": ["mood"])");
    const auto odds = [&](const MultiqualityIds& chosen) {
        return recipe->GetMultiqualityResult(chosen)->quality_probabilities();
    };
    using Odds = std::array<float, 3>;
    // The chosen gem:1 and the fixed gem:3 average 2 stars; less 0.25 that is 1.75, hence 1, 0.75,
    // 0. The ore has no stars and does not pull the mean down.
    EXPECT_EQ(odds({"gem:1"}), (Odds{1, 0.75f, 0}));
    // With nothing chosen only gem:3 counts, 3 - 0.25 = 2.75. An empty choice, as in the next
    // check, counts as 0 stars instead: (0 + 3) / 2 - 0.25 = 1.25.
    EXPECT_EQ(odds({}), (Odds{1, 1, 0.75f}));
    EXPECT_EQ(odds({""}), (Odds{1, 0.25f, 0}));
    save().UnlockPerk("knack");
    BuffsLogics::AddBuff("mood");
    // The knack adds 0.5 and the mood 0.25 to the earlier 1.75, which makes 2.5.
    EXPECT_EQ(odds({"gem:1"}), (Odds{1, 1, 0.5f}));
    // An output without qualities has no odds, so the result is null and must be tested before
    // use.
    EXPECT_FALSE(Recipe(R"("id": "plain", "output": ["bar"])")->GetMultiqualityResult({}));
}

TEST_F(CraftRecipes, TellWhatTheySpend) {
    const Ref<WorldGameObject> station = Spawn("working_table");
    // The station gets its own copy of the definition, so that changing tool_actions below does
    // not alter the one other objects of this kind share.
    const auto kind = Shared<ObjectDefinition>::Make(*station->obj_def);
    station->obj_def = kind;
    kind->tool_actions = {};
    station->data()->AddItem("fire", 5);
    const auto oven = Recipe(
        R"("id": "a", "energy": 0.4, "is_auto": true, "craft_time": 65, "needs_from_wgo": ["2 fire"])");
    // Needs grow with the amount but the time does not: two pieces take 2 * 2 = 4 of the 5 fire,
    // three take 6, more than the station holds, and the number turns red.
    EXPECT_EQ(oven->GetSpendTxt(station, 2), "[c](time)[/c]1:05\n[c](fire2)[/c]4");
    EXPECT_EQ(oven->GetSpendTxt(station, 3), "[c](time)[/c]1:05\n[c](fire2)[ff1111]6[-][/c]");

    const auto work = Recipe(R"("id": "b", "energy": 6.5, "craft_time": 9)");
    // Without a station there are no tool actions to look at, so only the energy is told. The
    // craft_time of 9 is left out because this recipe is not automatic.
    EXPECT_EQ(work->GetSpendTxt(nullptr), "[c](en)[/c]6");
    kind->tool_actions = {{ItemType::Hand, ItemType::Axe}, {1, 0.5f}};
    EXPECT_EQ(work->GetSpendTxt(station), "[c](en)[/c]6\n[c][ff1111](axe_s)[-][/c]");
    Define<ItemDefinition>(R"("id": "hatchet", "type": "Axe", "efficiency": 1.25, "tool_energy_k": 0.5)");
    Give({{"hatchet", 1}});
    // Relies on the hatchet being the first item in the bag.
    player().EquipItem(bag().inventory[0]);
    // The tool scales both numbers: energy 6.5 * 0.5 = 3.25 is shown as 3, and efficiency 1.25
    // times the station's 0.5 for axes is 0.625, shown as 62%.
    EXPECT_EQ(work->GetSpendTxt(station), "[c](en)[/c]3\n[c](axe_s)[/c]\n62%");
}

// ---- Techs ----

using TechRules = Workshop;
using enum TechDefinition::TechState;

// Walks one chain, root to secret to leaf, through its states. A leaf that is not marked hidden
// itself still counts as Hidden while its parent is, and revealing the parent makes both merely
// Unavailable until the parent before them is bought.
TEST_F(TechRules, FollowTheirParentsPricesAndSecrets) {
    const auto recipe = Recipe(R"("id": "t", "needs_unlock": true)");
    Define<PerkDefinition>(R"("id": "knack", "output_res": {"luck": 1})");
    const auto root = Define<TechDefinition>(
        R"("id": "root", "price": {"r": 2}, "crafts": ["t"], "perks": ["knack", "@knack"])");
    const auto secret = Define<TechDefinition>(R"("id": "secret", "hidden": true, "_parents": ["root"])");
    const auto leaf = Define<TechDefinition>(R"("id": "leaf", "_parents": ["secret"])");
    TechDefinition::LinkTechs();
    const auto states = [&] { return std::array{root->GetState(), secret->GetState(), leaf->GetState()}; };

    player().SetParam("r", 1);
    EXPECT_EQ(states(), (std::array{Unavailable, Hidden, Hidden}));
    player().SetParam("r", 2);
    save().RevealHiddenTech("secret");
    EXPECT_EQ(states(), (std::array{AvailableForPurchase, Unavailable, Unavailable}));
    EXPECT_TRUE(recipe->IsLocked());
    ASSERT_TRUE(save().BuyTech("root"));
    // The secret has no price, so buying its parent is enough to make it available.
    EXPECT_EQ(states(), (std::array{Purchased, AvailableForPurchase, Unavailable}));
    EXPECT_FALSE(recipe->IsLocked());
    EXPECT_EQ(player().GetParam("luck"), 1);
    // Three unlocks are listed, but one whose id starts with "@" is granted without being shown.
    EXPECT_EQ(root->GetVisibleUnlocksList().size(), 2);
}

// The cycle is broken by dropping one link: b loses its parent a and can be bought, while a still
// waits for b.
TEST_F(TechRules, ACycleAMissingParentAndTooManyUnlocksAreNamed) {
    const auto a = Define<TechDefinition>(
        R"("id": "a", "_parents": ["b", "nobody"], "phrases": ["1", "@2", "3", "4", "5", ""])");
    const auto b = Define<TechDefinition>(R"("id": "b", "_parents": ["a"])");
    for (const char* error :
         {"its own ancestor", "no tech definition with id: nobody", "empty id", "Can't draw more than 3"}) {
        world.ExpectError(error);
    }
    TechDefinition::LinkTechs();
    EXPECT_EQ(a->GetState(), Unavailable);
    EXPECT_EQ(b->GetState(), AvailableForPurchase);
    // Of the six phrases "@2" is hidden and only three can be drawn, so the list is 1, 3, 4 and
    // ends with "4".
    EXPECT_EQ(a->GetVisibleUnlocksList().back()->id, "4");
    EXPECT_TRUE(world.Logged("its own ancestor"));
}

TEST_F(TechRules, ASermonTellsTheRangeOfItsQualities) {
    for (int q : {1, 2}) {
        Define<ItemDefinition>(
            engine::Join(R"("id": "homily:)", q, R"(", "type": "Preach", "icon": "i_sermon")"));
        // The digit q is pasted into the fields, so quality 1 gets k_money 0.1, needs_quality 10
        // and 1 faith, and quality 2 gets 0.2, 20 and 2.
        Recipe(engine::Join(R"("id": "pray:homily:)", q, R"(", "k_faith": 0.5, "k_money": 0.)", q,
                            R"(, "needs_quality": )", q * 10, R"(, "output": [")", q, R"( faith"])"));
    }
    // The output "homily" carries no quality, so the tooltip has to gather homily:1 and homily:2
    // into ranges. Equal ends collapse: k_faith is 0.5 for both and reads "+50%".
    Recipe(R"("id": "t", "output": ["r", "homily"], "icon": "i_sermon")");
    Tooltip& tooltip = engine::SceneObject::Create("cell").AddComponent<Tooltip>();
    TechUnlock("t", TechUnlock::TechUnlockType::Craft).GetTooltip(&tooltip);
    std::string told;
    for (const auto& row : tooltip.data.data_list) {
        if (const auto text = row.As<BubbleWidgetTextData>()) told += text->text + '\n';
    }
    for (const char* part : {"(cross)10-20", "+10-20%", "+50%", "(x1-2)"})
        EXPECT_NE(told.find(part), told.npos) << part << told;
}

TEST_F(TechRules, OrbsDriftToThePlayerAndCountAtTheHud) {
    // Dropping on either side catches a pull that works in one direction only. The count is read
    // anew in each round because the points of the first round stay with the player.
    for (const float side : {-1, 1}) {
        const float before = player().GetParam("r");
        TechPointsDrop::Drop(player().pos3() + glm::vec3(side * 150, 0, 0), 2, 0, 1);
        world.Step(30);
        ASSERT_EQ(TechPointDrop::all().size(), 3);
        for (const auto& orb : TechPointDrop::all())
            EXPECT_LT(std::abs(orb->object().position().x - player().pos().x), 150);
        ASSERT_TRUE(TestPlayer(world).WaitUntil(
            "the orbs", [] { return TechPointDrop::all().empty(); }, 3));
        // The orbs are gone before their points are counted; the parameter reaches its full value
        // only some steps later.
        EXPECT_LT(player().GetParam("r"), before + 2);
        world.Step(80);
        EXPECT_EQ(player().GetParam("r"), before + 2);
    }
    EXPECT_EQ(player().GetParam("b"), 2);
    EXPECT_EQ(player().GetParam("g"), 0);
}

// At a distance of 400 the orbs are out of reach of the pull that works at 150, so the orb must
// still exist after many steps.
TEST_F(TechRules, FarOrbsLieStillAndAreSaved) {
    TechPointsDrop::Drop(player().pos3() + glm::vec3(0, -400, 0), Item::Make("g", 1));
    world.Step(180);
    // The position is copied before loading, since the orb has to be looked up again afterwards.
    const glm::vec2 place = TechPointDrop::all().at(0)->object().position();
    SaveAndLoad();
    ASSERT_EQ(TechPointDrop::all().size(), 1);
    EXPECT_EQ(TechPointDrop::all()[0]->letter(), "g");
    EXPECT_NEAR(TechPointDrop::all()[0]->object().position().y, place.y, 1);
}

// ---- Buffs ----

using PlayerBuffs = Workshop;

TEST_F(PlayerBuffs, ShowTheirTimeSurviveALoadAndLeaveNothingBehind) {
    Define<BuffDefinition>(R"("id": "t", "custom_icon": "i_ale", "length": 0.05, "res": {"luck": 0.25},
                              "tick_period": 1, "se_tick": "$ticks += 1", "se_start": "$begun += 1", "se_finish": "$ended += 1")");
    BuffsLogics::AddBuff("t", 1);
    // With true the length is added to what is left, 1 + 89 = 90 minutes, which the timer shows as
    // just under an hour and a half.
    BuffsLogics::AddBuff("t", 89, true);
    world.Step(30);
    EXPECT_EQ(GUIElements::me->buffs->icons().at(0)->txt_timer->text(), "1:29:59");
    // Without a length the buff goes back to its own 0.05 minutes, about 3 seconds. That lets it
    // end within the steps below and explains the roughly three ticks.
    BuffsLogics::AddBuff("t");
    SaveAndLoad();
    EXPECT_EQ(GUIElements::me->buffs->icons().size(), 1);
    EXPECT_EQ(player().GetParam("luck"), 0.25f);

    world.Step(200);
    EXPECT_TRUE(GUIElements::me->buffs->icons().empty());
    EXPECT_EQ(player().GetParam("luck"), 0);
    // Adding the buff three times and loading it once must not start it again, so the start script
    // ran once and luck was given once.
    EXPECT_EQ(player().GetParam("begun"), 1);
    EXPECT_EQ(player().GetParam("ended"), 1);
    EXPECT_NEAR(player().GetParam("ticks"), 3, 1);
}

TEST_F(PlayerBuffs, ComeByThemselvesEndEachOtherAndGoWithTheirDefinition) {
    Define<BuffDefinition>(
        R"("id": "a", "is_hidden": true, "length": 9, "condition_player_res": {"luck": 10}, "res": {"calm": 1})");
    // The raw string needs the "-" delimiter because the script itself contains a bracket followed
    // by a quote, which would end a plain one.
    Define<BuffDefinition>(R"-("id": "b", "is_hidden": true, "se_finish": "RemoveBuff(\"a\")")-");
    player().SetParam("luck", 10);
    world.Step(65);
    player().SetParam("luck", 0);
    world.Step(65);
    // The buff came by itself while luck was 10 and stays when luck falls: the condition only
    // starts it.
    EXPECT_EQ(player().GetParam("calm"), 1);

    // A length of 0 ends b in the next step, and its finish script removes a during that same
    // update. The buff without a definition must go in that step too.
    BuffsLogics::AddBuff("b", 0);
    save().buffs.push_back(Shared<PlayerBuff>::Make(PlayerBuff{"forgotten", 99}));
    world.Step();
    EXPECT_TRUE(save().buffs.empty());
    EXPECT_EQ(player().GetParam("calm"), 0);
}

// ---- Sermons ----

using Sermons = Workshop;

// The chance is quality / needs_quality, kept within 0 and 100: 15 / 20 gives 75%, 45 / 20 is cut
// to 100. The basic income is the same whether or not the sermon succeeds.
TEST_F(Sermons, SucceedByTheChurchAndOnlyThenGiveMore) {
    Define<PrayEventDefinition>(R"("id": "mass", "people": 2.5, "faith": 5, "money": 10)");
    const auto sermon = Recipe(
        R"("id": "t", "needs_quality": 20, "k_faith": 0.5, "k_money": 0.125, "output": ["5 faith", "150 money", "2 bar"])");
    for (const auto& [quality, percent] : {std::pair{-3.0f, 0}, {0, 0}, {15, 75}, {45, 100}}) {
        int successes = 0;
        for (int i = 0; i < 400; ++i) {
            const auto result = PrayLogics::CalculatePray("mass", sermon, quality);
            successes += result.success;
            ASSERT_EQ(result.success_percent, percent);
            ASSERT_EQ(std::tuple(result.people, result.faith, result.money), std::tuple(2, 5, 10.0f));
            // Faith is 5 from the output plus 5 * 0.5, cut down to 7. Money items count in
            // hundredths, so 150 of them are 1.5, and 10 * 0.125 adds 1.25.
            ASSERT_EQ(result.faith_bonus, result.success ? 7 : 0);
            ASSERT_EQ(result.money_bonus, result.success ? 2.75f : 0);
        }
        // At 75% the share of 400 rolls varies by about 2 points, so 8 leaves ample room; 0 and
        // 100 must be met exactly.
        EXPECT_NEAR(successes / 4.0, percent, percent % 100 ? 8 : 0);
    }
    EXPECT_EQ(PrayLogics::CalculatePray("mass", Recipe(R"("id": "easy")"), 0).success_percent, 100);
    world.ExpectError("CalculatePray");
    EXPECT_EQ(PrayLogics::CalculatePray("mass", nullptr, 9).people, 0);
    EXPECT_FALSE(PrayLogics::CalculatePray("riot", sermon, 99).success);
}

TEST_F(Sermons, TheListenersSharesAddUpExactly) {
    for (const int hundredths : {0, 1, 100, 1007, 7654321}) {
        std::vector<Ref<WorldGameObject>> listeners{Spawn("chest"), nullptr, Spawn("chest"), Spawn("chest")};
        // Each remaining entry must hold about a third, so the null listener has to be gone from
        // the list after this call. The last argument is the percentage handed out, which is why
        // the next call with 0 changes nothing.
        PrayLogics::SpreadMoneyIncome(listeners, static_cast<float>(hundredths) / 100, 100);
        PrayLogics::SpreadMoneyIncome(listeners, 5, 0);
        PrayLogics::SpreadFaithIncome(listeners, 7);
        int money = 0, faith = 0;
        for (const auto& listener : listeners) {
            // Shares are compared as whole hundredths, so that float noise cannot hide a lost or
            // invented coin.
            const int share = RoundToInt(listener->GetParam("_money") * 100.0);
            EXPECT_NEAR(share, hundredths / 3, 2);
            money += share;
            faith += listener->GetParamInt("_faith");
        }
        EXPECT_EQ(money, hundredths);
        EXPECT_EQ(faith, 7);
    }
    // Two null entries leave nobody to share among, and the call has to cope with a count of zero.
    std::vector<Ref<WorldGameObject>> nobody(2);
    PrayLogics::SpreadFaithIncome(nobody, 3);
}

TEST_F(Sermons, ListenersSitFirstAndStandWhereThereIsRoom) {
    const Ref<WorldGameObject> pew = world.Put("pew", {3, 0});
    const Ref<engine::SceneObject> back = &AddPoint("church_plc_2"), front = &AddPoint("church_plc");
    // This point lies on the candle stand, so it is occupied and must not be handed out.
    AddPoint("church_plc").SetXY(world.Put("candle_stand", {-3, 0})->pos());
    // The list is built from what stands in the world now, so the pew and the points have to be
    // placed first.
    PrayLogics::InitPrayPlacesList();
    for (int seat = 0; seat < 3; ++seat)
        EXPECT_EQ(PrayLogics::GetPrayPlace()->GetComponentInParent<WorldGameObject>(), pew.get());
    // The point "church_plc" comes before "church_plc_2" although it was added later. Once the
    // places run out, the last one is given again instead of null.
    EXPECT_EQ(PrayLogics::GetPrayPlace(), front);
    EXPECT_EQ(PrayLogics::GetPrayPlace(), back);
    EXPECT_EQ(PrayLogics::GetPrayPlace(), back);
}

}  // namespace
