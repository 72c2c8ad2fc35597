/*
 * Checks that a crafting station neither makes nor loses goods however a craft ends, and that
 * work, queue, follow-ups and surveys go on as they should. The tests write their recipes as JSON,
 * save for one that goes through the game's own, and start them directly or through the queue.
 * From there Finish completes a repetition at once, while the tests of work let time pass instead.
 * Most results are totals of goods, compared with what the recipe should have changed.
 */
#include "crafting/craft_component.h"

#include "crafting/crafts_inventory.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "support/workshop.h"

namespace {

class Crafting : public Workshop {
protected:
    // Asked of the bench each time, because tests put another station in its place or load the
    // world anew.
    CraftComponent& craft() { return bench->components().craft(); }

    // One repetition by the player's hands.
    void Finish() {
        // Full progress lets the next call complete the repetition without any working time. A
        // result window, such as that of a survey, has to be confirmed before the craft is over.
        bench->set_progress(1);
        craft().FinishCurrentCraft();
        if (GUIElements::me->dialog->is_shown()) TestPlayer(world).Confirm();
    }

    // Hands over the address of bench, so that it refers to the loaded station afterwards.
    void SaveAndLoad() { Workshop::SaveAndLoad(&bench); }

    const BubbleWidgetItemData* BubbleItem() { return bench->bubble().GetData<BubbleWidgetItemData>(); }

    Ref<WorldGameObject> bench = Spawn("working_table");
};

// ---- No goods appear or vanish ----

struct Kind {
    // A recipe with the way it is started, and the change in goods that one repetition makes. The
    // change leaves out what comes back: a worn saw is still a saw, and a rib put into a body is
    // still counted.
    const char* name;
    const char* recipe;
    TestWorld::Goods change;  // by one repetition
    int amount = 1;
    MultiqualityIds chosen = {};
    // The id of an item from the bag that is handed to the craft itself, not just found by its
    // needs.
    const char* particular = nullptr;
};

// Some rows differ only in what they take: the chosen gem:2 goes in one, while without a choice
// three repetitions use up the three gem:1. Scaffold puts a bar into the station at the start and
// takes it out at the end, so only the ore is gone.
const Kind KINDS[] = {
    {"Plain", R"("id": "t", "needs": ["2 ore"], "output": ["bar"])", {{"ore", -2}, {"bar", 1}}},
    {"Batch",
     R"("id": "t", "needs": ["2 ore", "pin"], "output": ["bar"])",
     {{"ore", -2}, {"pin", -1}, {"bar", 1}},
     3},
    {"ChosenQuality",
     R"("id": "t", "needs": ["gem"], "output": ["bar"])",
     {{"gem:2", -1}, {"bar", 1}},
     2,
     {"gem:2"}},
    {"AnyQuality", R"("id": "t", "needs": ["gem"], "output": ["bar"])", {{"gem:1", -1}, {"bar", 1}}, 3},
    {"WornTool",
     R"("id": "t", "needs": ["ore", "saw"], "output": ["bar"], "dur_needs_item": 0.25, "dur_needs_item_index": 1)",
     {{"ore", -1}, {"bar", 1}},
     2},
    {"ToolAndQuality",
     R"("id": "t", "craft_type": "ResourcesBasedCraft", "needs": ["gem", "saw"], "output": ["bar"], "dur_needs_item": 0.25, "dur_needs_item_index": 1)",
     {{"gem:2", -1}, {"bar", 1}},
     1,
     {"gem:2"}},
    {"ParticularItem",
     R"("id": "t", "needs": ["saw", "ore"], "output": ["bar"])",
     {{"saw", -1}, {"ore", -1}, {"bar", 1}},
     1,
     {},
     "saw"},
    {"Extract", R"("id": "ex:t", "needs": ["pin"], "output": ["rib"])", {{"pin", -1}}, 1, {}, "rib"},
    {"Insert", R"("id": "insert:t", "needs": ["rib"])", {}, 1, {}, "rib"},
    {"Survey",
     R"("id": "t", "craft_type": "Survey", "needs": ["gem", "pin"], "output": ["bar"])",
     {{"pin", -1}, {"bar", 1}},
     1,
     {"gem:2"}},
    {"SurveyWithTool",
     R"("id": "t", "craft_type": "Survey", "needs": ["rib", "saw"], "dur_needs_item": 0.25, "dur_needs_item_index": 1)",
     {},
     1,
     {},
     "rib"},
    {"Transfer", R"("id": "t", "needs": ["2 ore"], "transfer_needs_to_wgo": true)", {}, 3},
    {"TransferOfThisVeryThing",
     R"("id": "t", "needs": ["saw"], "transfer_needs_to_wgo": true)",
     {},
     1,
     {},
     "saw"},
    {"Scaffold",
     R"("id": "t", "needs": ["ore"], "output_to_wgo_on_start": ["bar"], "output_to_wgo": [{"id": "bar", "value": -1}])",
     {{"ore", -1}}},
};

// The test walks from 0 to RecipeLost by number, so RecipeLost has to stay last.
enum class Ending {
    Finished,
    Refused,
    Cancelled,
    CancelledWhileIdle,
    Removed,
    Overwritten,
    LoadedAndFinished,
    LoadedAndCancelled,
    RecipeLost
};

class CraftEndings : public Crafting, public testing::WithParamInterface<Kind> {
protected:
    // Answers how many repetitions have given their output.
    int Play(const Kind& kind, Ending ending);
};

// Plays one craft to the given ending. The caller multiplies the kind's change by the returned
// count, so a repetition that was begun but not finished must not be counted and has to give back
// its goods.
int CraftEndings::Play(const Kind& kind, Ending ending) {
    // A copy, because the endings Refused and RecipeLost change the recipe.
    const auto recipe = Shared<CraftDefinition>::Make(*Recipe(kind.recipe));
    const ItemPtr particular = kind.particular ? bag().GetItemWithID(kind.particular) : nullptr;
    // The autopsy window hands over a part that has left its body.
    if (recipe->IsBodyPartExtractionCraft()) bag().RemoveThisItem(particular);
    const auto start = [&](const Def<CraftDefinition>& what) {
        return craft().CraftAsPlayer(what, particular, kind.chosen, {}, true, kind.amount);
    };
    if (ending == Ending::Refused) {
        world.ExpectError("Not enough needs_from_wgo");
        // The station holds only a body, so a need for a pin from the station itself makes the
        // start fail.
        recipe->needs_from_wgo = {Item::Make("pin")};
        EXPECT_FALSE(start(recipe));
        // The rib was taken from the bag before the start. After a refusal it goes back, or the
        // totals would lack it.
        if (recipe->IsBodyPartExtractionCraft()) bag().inventory.push_back(particular);
        return 0;
    }
    EXPECT_TRUE(start(recipe));
    int done = 0;
    // With several repetitions one is finished first, so the ending strikes when output has been
    // given and the next repetition has already taken its goods.
    if (kind.amount > 1) Finish(), ++done;
    switch (ending) {
        case Ending::LoadedAndFinished:
            SaveAndLoad();
            [[fallthrough]];
        case Ending::Finished:
        case Ending::CancelledWhileIdle:
            // Goes on from the count reached above: with an amount of 3 and one done, two are
            // left.
            for (; done < kind.amount; ++done) Finish();
            if (ending != Ending::CancelledWhileIdle) break;
            // After the last repetition nothing is under way. Cancelling then may only log an
            // error and must not hand out goods a second time.
            world.ExpectError("current_craft is null");
            craft().Cancel();
            break;
        case Ending::LoadedAndCancelled:
            SaveAndLoad();
            [[fallthrough]];
        case Ending::Cancelled:
            craft().Cancel();
            break;
        case Ending::Removed:
            // Starting the removal already ends the craft and returns its goods; calling the
            // removal off must not bring it back.
            craft().StartRemovalCraft(Shared<ObjectCraftDefinition>::Make());
            craft().CancelRemovalCraft();
            break;
        case Ending::Overwritten:
            // A new craft is started over the running one, which has to give back its goods first.
            // The new recipe has no needs and no output, so finishing it leaves the totals alone.
            EXPECT_TRUE(craft().Craft(Recipe(R"("id": "nothing")")));
            Finish();
            break;
        default:
            // Without its recipe nobody knows what the station was given.
            if (recipe->transfer_needs_to_wgo || !recipe->output_to_wgo_on_start.empty())
                return craft().Cancel(), done;
            // The id changes only after the start, so the save names a recipe that the loaded game
            // cannot find.
            recipe->id = "forgotten";
            SaveAndLoad();
            world.Step(2);
    }
    return done;
}

TEST_P(CraftEndings, LeaveJustWhatTheRecipeSays) {
    for (int ending = 0; ending <= static_cast<int>(Ending::RecipeLost); ++ending) {
        SCOPED_TRACE(ending);
        ClearGoods();
        // The stock covers the greediest kinds: three repetitions of Batch use 6 ore and 3 pins,
        // and AnyQuality needs all three gem:1.
        Give({{"ore", 7}, {"pin", 4}, {"gem:1", 3}, {"gem:2", 2}, {"saw", 1}, {"rib", 1}});
        const ItemPtr body = Item::Make("body");
        // The body is given room, so that the Insert recipe can put its rib there.
        body->SetInventorySize(9);
        bench->data()->inventory.push_back(body);
        Goods expected = AllGoods();

        const int done = Play(GetParam(), static_cast<Ending>(ending));
        for (const auto& [id, count] : GetParam().change) expected[id] += count * done;
        // Goods used up to the last piece stand at 0 here, while AllGoods has no entry for them,
        // so the maps would differ without this.
        std::erase_if(expected, [](const auto& entry) { return entry.second == 0; });
        EXPECT_EQ(AllGoods(), expected);
        EXPECT_FALSE(craft().is_crafting());
        EXPECT_TRUE(craft().used_items().empty());
    }
}

// The kind's name becomes part of the test's name, so it has to be unique and may hold only
// letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(, CraftEndings, testing::ValuesIn(KINDS),
                         [](const auto& info) { return info.param.name; });

// Of two saws the worn one must be taken, which shows in the untouched 1 of the saw left behind.
// Finishing takes 0.25 off, so 0.6 becomes 0.35. Cancelling gives 0.1 back as it was. At 0.1 a
// finished craft uses the saw up, and nothing drops.
TEST_F(Crafting, TheMostWornToolWearsAndCancellingMendsNothing) {
    const auto recipe = Recipe(R"("id": "t", "needs": ["saw"], "dur_needs_item": 0.25)");
    const auto run = [&](float durability, bool finish) {
        ClearGoods();
        Give({{"saw", 2}});
        bag().inventory[1]->set_durability(durability);
        EXPECT_TRUE(craft().CraftAsPlayer(recipe));
        EXPECT_EQ(bag().inventory[0]->durability(), 1);
        // Loading in between makes the saw's durability pass through the save.
        SaveAndLoad();
        finish ? Finish() : craft().Cancel();
        // The saw comes back by dropping to the ground; -1 says that none did.
        return OnTheGround().empty() ? -1 : OnTheGround()[0]->durability();
    };
    EXPECT_NEAR(run(0.6f, true), 0.35f, 1e-5);
    EXPECT_NEAR(run(0.1f, false), 0.1f, 1e-5);
    EXPECT_EQ(run(0.1f, true), -1);
}

// Two repetitions need 4 ore and there are 3, so the whole order is refused, though one would have
// been possible. Neither goods nor the saw's durability may be touched by a refusal.
TEST_F(Crafting, NothingBeginsWithoutItsGoodsOrAtABusyStation) {
    Give({{"ore", 3}, {"saw", 1}});
    const Goods before = AllGoods();
    EXPECT_FALSE(craft().CraftAsPlayer(
        Recipe(R"("id": "a", "needs": ["saw", "2 ore"], "dur_needs_item": 0.5)"), nullptr, {}, {}, false, 2));
    // The bench holds no body into which the rib could go.
    EXPECT_FALSE(craft().CraftAsPlayer(Recipe(R"("id": "insert:a")"), Item::Make("rib")));
    EXPECT_EQ(AllGoods(), before);
    EXPECT_EQ(bag().GetItemWithID("saw")->durability(), 1);

    const auto recipe = Recipe(R"("id": "b", "needs": ["ore"])");
    EXPECT_TRUE(craft().CraftAsPlayer(recipe));
    EXPECT_FALSE(craft().CraftAsPlayer(recipe));
    // One ore is gone for the craft that runs, and none for the one refused meanwhile.
    EXPECT_EQ(bag().GetItemsCount("ore"), 2);
}

// What it is at is shown over it, and that must not cost it its look.
TEST_F(Crafting, AStationIsWholeAfterLoadingWhateverItHasBegun) {
    // Stations are remembered by unique id, because pointers to them do not outlast loading.
    std::map<std::int64_t, std::string> begun;
    for (const Def<CraftDefinition>& recipe : GameBalance::me()->craft_data) {
        SCOPED_TRACE(recipe->id);
        save().completed_one_time_crafts.push_back(recipe->id);  // before, a mixture shows no more than "?"
        bench = Spawn(recipe->craft_in.at(0));
        craft().other_obj = bench;
        // What the recipe needs from the player is put into the station as well, so that either
        // kind of need is met there.
        for (const auto* needs : {&recipe->needs, &recipe->needs_from_wgo}) {
            for (const ItemPtr& need : *needs)
                bench->data()->inventory.push_back(Item::Make(need->IdsToCount().at(0), need->value));
        }
        EXPECT_TRUE(craft().Craft(recipe, nullptr, {}, {}, true));
        // A craft may be over as soon as it is started; only those still running are checked after
        // loading.
        if (craft().is_crafting()) begun[bench->unique_id] = recipe->id;
    }
    // Guards against a loop that has begun next to nothing and would let the checks below pass
    // idly.
    EXPECT_GT(begun.size(), 100u);

    world.Save();
    world.Load();
    for (const auto& [id, recipe] : begun) {
        SCOPED_TRACE(recipe);
        bench = WorldMap::GetWorldGameObjectByUniqueId(id);
        // The station must have been found and have its look, without which it could not be seen.
        ASSERT_TRUE(bench && bench->wop);
        EXPECT_TRUE(craft().is_crafting());
    }
}

// ---- Work ----

TEST_F(Crafting, ThePlayerWorksPaysEnergyAndTheGoodsDrop) {
    Give({{"ore", 2}});
    ASSERT_TRUE(craft().CraftAsPlayer(
        Recipe(R"("id": "t", "needs": ["ore"], "output": ["bar"], "craft_time": 1, "energy": 6)"), nullptr,
        {}, {}, false, 2));
    ASSERT_TRUE(BubbleItem());
    EXPECT_EQ(BubbleItem()->item_id, "bar");
    EXPECT_EQ(BubbleItem()->counter, 2);
    EXPECT_TRUE(bench->bubble().GetData<BubbleWidgetProgressData>());
    world.Step(60);
    EXPECT_EQ(bench->progress(), 0);

    const float energy = player().energy();
    TestPlayer person(world);
    StandAt(*bench);
    person.Hold(GameKey::Work);
    ASSERT_TRUE(person.WaitUntil("both bars", [&] { return !craft().is_crafting(); }));
    EXPECT_EQ(AllGoods(), (Goods{{"bar", 2}}));
    EXPECT_NEAR(energy - player().energy(), 12, 3);
}

// Time is used up in steps of half a second. After 1.2 s two steps are done, 1 s of 2, so heat
// stands at 50 and 0.2 s is carried over. With 0.9 s more that makes 1.1, again two steps, and the
// first bar is done.
TEST_F(Crafting, AnAutomaticCraftBurnsItsFireAndGoesOnInHalfSeconds) {
    bench->data()->AddItem("pin", 5);
    ASSERT_TRUE(craft().CraftAsPlayer(
        Recipe(R"("id": "t", "needs_from_wgo": ["2 pin"], "output": ["bar"], "is_auto": true,
        "craft_time": 2, "game_res_to_mirror_name": "heat", "game_res_to_mirror_max": 100)"),
        nullptr, {}, {}, false, 2));
    // An automatic craft cannot be worked on by hand.
    EXPECT_FALSE(craft().DoAction(&player(), 1));
    CraftComponent::UpdateAllCrafts(1.2f);
    EXPECT_EQ(bench->GetParam("heat"), 50);
    CraftComponent::UpdateAllCrafts(0.9f);
    // Each repetition takes 2 of the 5 pins as it begins. The second has already begun, so 1 is
    // left, and cancelling does not bring back what is burning.
    EXPECT_EQ(AllGoods(), (Goods{{"bar", 1}, {"pin", 1}}));
    craft().Cancel();
    EXPECT_EQ(AllGoods(), (Goods{{"bar", 1}, {"pin", 1}}));
}

// The zombie takes ore from the chest, not from the player's bag, and puts the saws there. Two
// places hold the ore and one saw, so he has to pause with 2 repetitions left and go on by himself
// once there is room.
TEST_F(Crafting, AZombieWorksOffTheQueueIntoTheChestAndWaitsForRoom) {
    const Ref<WorldGameObject> chest = Spawn("chest");
    bench = Spawn("saw_pit");
    SetZombieToWork(*bench);
    chest->data()->SetInventorySize(2);
    chest->data()->AddItem("ore", 5);
    Give({{"ore", 5}});
    craft().EnqueueCraft(
        Recipe(R"("id": "t", "needs": ["ore"], "output": ["saw", "r"], "craft_time": 0.1)", "saw_pit"), {}, 3,
        false);
    world.Step(120);
    EXPECT_EQ(chest->data()->GetItemsCount("saw"), 1);
    EXPECT_TRUE(craft().worker_is_paused());
    EXPECT_TRUE(BubbleItem()->cap_limit);
    EXPECT_EQ(BubbleItem()->counter, 2);

    chest->data()->SetInventorySize(9);
    world.Step(180);
    EXPECT_EQ(CountIn(*chest->data()), (Goods{{"ore", 2}, {"saw", 3}}));
    // The player has ore too, and it must be untouched.
    EXPECT_EQ(CountIn(bag()), (Goods{{"ore", 5}}));
    EXPECT_FALSE(craft().is_crafting());
}

// ---- The queue ----

TEST_F(Crafting, TheQueuePassesOverWhatLacksGoodsAndARefusedStartKeepsItsCount) {
    Give({{"ore", 2}});
    const auto lacking = Recipe(R"("id": "a", "needs": ["pin"])");
    const auto possible = Recipe(R"("id": "b", "needs": ["ore"])");
    craft().EnqueueCraft(lacking, {}, 2, true);
    craft().EnqueueCraft(possible, {}, 2, false);
    // The first entry lacks its pin, and so far nothing has set off the second.
    EXPECT_FALSE(craft().is_crafting());
    craft().EnqueueCraft(possible, {}, 3, true);
    EXPECT_EQ(craft().current_craft(), possible);
    SaveAndLoad();
    ASSERT_EQ(craft().craft_queue.size(), 2);
    // Orders for the same recipe share an entry: 2 + 3 = 5, and one of them has begun, so 4
    // remain. The lacking entry before it is passed over but kept.
    EXPECT_EQ(craft().craft_queue[1]->n, 4);

    craft().craft_queue.clear();
    craft().Cancel();
    world.ExpectError("Can't take durability");
    // The recipe wants to wear an item but names none, so the start fails and the entry must keep
    // its count of 2.
    craft().EnqueueCraft(Recipe(R"("id": "c", "dur_needs_item": 0.5)"), {}, 2, true);
    EXPECT_EQ(craft().craft_queue.at(0)->n, 2);
}

// A craft without time finishes within the call that starts it, and the queue then starts the next
// one, so all three are made before EnqueueCraft returns.
TEST_F(Crafting, InstantCraftsCountDownAndCannotGoOnForEver) {
    const auto instant = Recipe(
        R"("id": "t", "is_auto": true, "craft_time": 0, "craft_time_is_zero": true, "output_res_wgo": {"made": 1})");
    craft().EnqueueCraft(instant, {}, 3, false);
    EXPECT_EQ(bench->GetParam("made"), 3);
    world.ExpectError("iterator is too big");
    // This entry does not count down although its number is 1. Without a limit the queue would go
    // on for ever; it stops with an error after 501 rounds.
    craft().craft_queue.push_back(Shared<CraftQueueItem>::Make(CraftQueueItem{"t", 1, true}));
    craft().TryStartCraftFromQueue(false);
    EXPECT_EQ(bench->GetParam("made"), 3 + 501);
}

// ---- What follows ----

TEST_F(Crafting, AFollowUpBeginsOnTheReplacedStationBeforeTheQueue) {
    // The follow-up is a recipe of the saw pit, so it can begin only once the bench has been
    // replaced.
    const auto next = Recipe(R"("id": "next")", "saw_pit");
    ASSERT_TRUE(craft().CraftAsPlayer(Recipe(
        R"-("id": "t", "change_wgo": "saw_pit", "craft_after_finish": "next", "end_script": ":AddPpar(\"told\", 1)")-")));
    craft().EnqueueCraft(Recipe(R"("id": "waiting")"), {}, 1, true);
    Finish();
    EXPECT_EQ(bench->obj_id, "saw_pit");
    EXPECT_EQ(player().GetParam("told"), 1);
    // The follow-up does not start in the same moment. The save falls into this gap, so the
    // waiting follow-up has to be saved too.
    EXPECT_FALSE(craft().is_crafting());
    SaveAndLoad();
    world.Step(10);
    EXPECT_EQ(craft().current_craft(), next);
    // The queued craft still waits, as the follow-up goes first.
    EXPECT_EQ(craft().craft_queue.size(), 1);
}

TEST_F(Crafting, AFullStationTakesNothingForWhatItCannotHold) {
    const auto feed = Recipe(
        R"("id": "t", "needs": ["ore"], "is_auto": true, "craft_time": 0, "craft_time_is_zero": true, "output_to_wgo": ["4 pin"])");
    const auto slow = Recipe(R"("id": "u", "needs": ["ore"], "output_to_wgo": ["saw"])");
    Give({{"ore", 5}});
    // Adds saws until the station refuses one, so it is full whatever its size.
    const auto fill_up = [&] {
        while (bench->AddToInventory("saw", 1)) {
        }
    };
    ASSERT_TRUE(craft().CraftAsPlayer(slow));
    fill_up();
    const int saws = AllGoods()["saw"];
    Finish();
    // The station was filled after the craft had begun. Its saw no longer fits there but must
    // still turn up somewhere in the totals.
    EXPECT_EQ(AllGoods()["saw"], saws + 1);

    // Four pins do not fit, so neither the direct start nor the queue may take an ore. Once the
    // station is emptied, the queued entry runs and takes just one.
    EXPECT_FALSE(craft().CraftAsPlayer(feed));
    craft().EnqueueCraft(feed, {}, 1, true);
    EXPECT_EQ(bag().GetItemsCount("ore"), 4);
    bench->data()->inventory.clear();
    craft().TryStartCraftFromQueue(true);
    EXPECT_EQ(CountIn(*bench->data()), (Goods{{"pin", 4}}));
    EXPECT_EQ(bag().GetItemsCount("ore"), 3);
}

TEST_F(Crafting, ASurveyIsDoneOnceItsResultWasSeenAndClosedByEscape) {
    Give({{"ore", 1}});
    ASSERT_TRUE(craft().CraftAsPlayer(
        Recipe(R"("id": "t", "craft_type": "Survey", "needs": ["ore"], "output": ["bar"])")));
    bench->set_progress(1);
    // Finish is not used here, because it would confirm the result window at once.
    craft().FinishCurrentCraft();
    // Hiding all windows does not count as having seen the result; closing with the Back key does.
    BaseGUI::HideAll();
    EXPECT_TRUE(craft().is_crafting()) << "the next step of work shows it again";
    craft().FinishCurrentCraft();
    world.Step(2);
    TestPlayer(world).Press(GameKey::Back);
    EXPECT_FALSE(craft().is_crafting());
    EXPECT_EQ(AllGoods(), (Goods{{"ore", 1}, {"bar", 1}}));

    // This survey has nothing to show. It must end with an error and not stay open for ever.
    world.ExpectError("Couldn't show survey complete window");
    ASSERT_TRUE(craft().CraftAsPlayer(Recipe(R"("id": "u", "craft_type": "Survey")")));
    Finish();
    EXPECT_FALSE(craft().is_crafting());
}

// For a difficulty of -2.4 the expected share of gem:3 is 0.4, and the rest are gem:2. Over 1000
// draws the count of gem:3 strays by about 15, so a margin of 50 is more than three times that.
TEST_F(Crafting, QualitiesComeByTheirChances) {
    ASSERT_TRUE(craft().CraftAsPlayer(Recipe(R"("id": "t", "output": ["gem"], "difficulty": -2.4)")));
    SaveAndLoad();
    Goods drawn;
    for (int i = 0; i < 1000; ++i) ++drawn[craft().DropMultiqualityOutput(true).at(0)->id];
    EXPECT_NEAR(drawn["gem:3"], 400, 50);
    EXPECT_EQ(drawn["gem:2"] + drawn["gem:3"], 1000);
}

}  // namespace
