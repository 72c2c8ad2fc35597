/*
 * Lets something go wrong before a given task and then gets the player out of it by means that the
 * game itself offers. Suffer finds the mishap by the quest's id in a table; most lose, sell or
 * break what the task needs and earn, buy or make it again. SleepOnIt puts a night and a loaded
 * save before a task and brings him back to where the task can go on. The mishaps leave him ready
 * for the task, and Road::Must stops the test where that fails.
 */
#include "play/mishaps.h"

#include "characters/player_character.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/base_gui.h"
#include "play/habits.h"
#include "play/road.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

namespace {

// At Brenna's bellows, with a night's sleep whenever he is out of breath.
void Earn(Road& road, float silver) {
    // The silver is the sum to have in the purse, not the sum to earn. With enough at hand no
    // shift is worked, and after twelve without success the test fails.
    for (int shifts = 0; Road::Param("money") < silver; ++shifts) {
        Road::Must(shifts < 12, "a few shifts pay enough");
        Habits::RestFor(road, 30);
        road.Talk("brenna", {"answer_bellows", "answer_leave"});
    }
}

void Deal(Road& road, const std::string& vendor, const Road::Goods& sell, const Road::Goods& buy) {
    // Pell opens his trade with an answer of his own.
    road.Talk(vendor, {vendor == "pell" ? "answer_tackle" : "answer_trade"});
    road.Trade(sell, buy);
}

// Works for the price and buys, so that the purse is no lighter than before.
void Replace(Road& road, const std::string& vendor, const Road::Goods& goods, float price) {
    // With 3 in the purse and a price of 5 he works until he has 8, so 3 are left if the goods
    // cost no more than the price given here.
    Earn(road, Road::Param("money") + price);
    Deal(road, vendor, {}, goods);
    Habits::RestFor(road, 90);
}

// Shows that a player without tool and money can still get the tool back.
void SellAndSquander(Road& road, const std::string& vendor, const std::string& tool, float price) {
    Habits::Unequip(road, tool);
    Deal(road, vendor, {{tool, 1}}, {});
    Road::Must(Road::Has(tool) == 0, "the " + tool + " is sold");
    // Takes away what the sale brought in. Replace then starts from 0 and has to earn the full
    // price.
    road.world.player().SetParam("money", 0);
    Replace(road, vendor, {{tool, 1}}, price);
    Habits::Equip(road, tool);
}

void BreakThePickaxe(Road& road) {
    const ItemPtr pickaxe = road.world.player().GetEquippedTool(ItemType::Pickaxe);
    // Worn almost to nothing, so that the work on the rock breaks it within the test.
    pickaxe->set_durability(0.001f);
    // The work goes on until a window opens, which is then confirmed. Only after that is the belt
    // checked for the missing tool.
    road.Work(Road::Tagged("first_rock"), [] { return !BaseGUI::all_guis_closed(); });
    Road::Must(road.you.Confirm() && !road.world.player().GetEquippedTool(ItemType::Pickaxe), "it breaks");
    // Equip goes by the id alone, so no broken pickaxe may lie in the bag beside the new one.
    Habits::ThrowAway(road, "pickaxe_1");
    Replace(road, "brenna", {{"pickaxe_1", 1}}, 6);
    Habits::Equip(road, "pickaxe_1");
}

// With neither food nor energy left, sleep alone has to bring him back above 99.
void RunOutOfStrength(Road& road) {
    Habits::ThrowAway(road, "apple");
    road.world.player().set_energy(0);
    road.Sleep();
    Road::Must(road.world.player().energy() > 99, "the bed is all that it takes");
}

// With no stick left to build the next one of.
void PullDownTheWorkbench(Road& road) {
    const Road::Thing desk = Road::Tagged("yard_desk"), bench = Road::Tagged("working_table");
    // Read while the bench still stands. Its position divided by the size of the grid gives the
    // cell, so the new one goes to the same spot.
    const glm::vec2 cell = bench->pos() / float(VornConsts::GRID_SIZE);
    road.PullDown(desk, bench);
    road.Harvest("tree_pine", "wood", 6);
    // Comes after the felling, so that sticks picked up on the way go too. What he builds with has
    // to come from the two crafts below.
    Habits::ThrowAway(road, "stick");
    for (int i = 0; i < 2; ++i) road.Craft(desk, "yard_desk:sticks");
    road.Build(desk, "p:working_table", cell);
}

void AwaitTheCart(Road& road) {
    // Bodies may already lie about, so the cart has come when there are more than before, not when
    // there is one.
    const int bodies = TestWorld::Count("body");
    road.Use(Road::Nearest("seat"));
    road.Await(
        "the next cart", [&] { return TestWorld::Count("body") > bodies; }, 90);
    Habits::GetUp(road);
    Road::Must(road.you.WalkTo(Road::Tagged("lych_gate")->pos(), 100));
    road.Lift("body");
}

void DrownTheFirstBody(Road& road) {
    road.Use(Road::Nearest("deep_water"));
    // Waits for the hands to be empty as well: he has to have let go of this body before he can
    // lift the next.
    road.Await("the end of the throw",
               [&] { return Road::IsFree() && !road.world.character().has_overhead(); });
    AwaitTheCart(road);
}

// A save keeps each task as it was begun, and this one used to ask for more.
void ComeFromAnOlderGame(Road& road) {
    for (const Shared<QuestState>& quest : road.world.save().quests->GetCurrentQuests()) {
        // Changes the copy of the definition that the running quest holds. Only that goes into the
        // save, so after loading the old condition should come back with it.
        if (quest->definition.id == "tidy_churchyard")
            quest->definition.success_trigger.FromText("GetZoneQ(\"graveyard\") >= 6");
    }
    road.world.Save();
    road.world.Load();
    road.you.Wait(1);
}

// The pyre is good for a paper too.
void LoseTheBurialPaper(Road& road) {
    Habits::ThrowAway(road, "burial_paper");
    road.Harvest("tree_pine", "wood", 4);
    AwaitTheCart(road);
    const Road::Thing pyre = Road::Tagged("pyre");
    Habits::LightThePyre(road);
    // LightThePyre returns while the object is pyre_burning. Its old id means that the fire is out
    // and the remains can be gathered.
    road.Await(
        "the ashes", [&] { return pyre->obj_id == "pyre"; }, 40);
    road.Gather();
    Habits::RestFor(road, 90);
}

void LoseTheSermon(Road& road) {
    // Each quality is an id of its own. ThrowAway does nothing for those that he doesn't have.
    for (const char* sermon : {"sermon:1", "sermon:2", "sermon:3"}) Habits::ThrowAway(road, sermon);
    Replace(road, "osk", {{"paper", 3}, {"candle", 1}}, 4);
    Habits::Write(road, "story");
    Habits::Write(road, "sermon");
}

void EatTheMushrooms(Road& road) {
    while (Road::Has("mushroom") > 0) Habits::Eat(road, "mushroom");
    // Bought only after the last one is eaten, so the two that he ends up with are new.
    Replace(road, "osk", {{"mushroom", 2}}, 1);
}

void LosePermitsAndTinctures(Road& road) {
    Habits::ThrowAway(road, "exhume_permit");
    Habits::ThrowAway(road, "potion_violet");
    Habits::EmptyPockets(road);
    // Two of each ingredient are enough for the two mixes below, which use one powder, one oil and
    // one essence each.
    Replace(road, "osk", {{"exhume_permit", 2}, {"powder_ash", 2}, {"drop_oil", 2}, {"alchemy_3_violet", 2}},
            11);
    for (int i = 0; i < 2; ++i) Habits::Mix(road, "powder_ash", "drop_oil", "alchemy_3_violet");
    // This is the chest that EmptyPockets fills, so the balm is fetched from it at the end.
    road.Take(Road::Tagged("home_chest"), {"balm"});
}

// It can be neither sold nor thrown away, but it can be mislaid.
void MislayTheClapper(Road& road) {
    road.Use(Road::Tagged("morgue_chest"));
    // The cell is looked for in the player's panel, since the chest's window shows both sides. If
    // the clapper isn't on him, there is nothing to move.
    if (Road::Has("clapper") > 0)
        Road::Must(road.you.ShiftClick(road.you.FindCell("clapper", "player_panel")));
    road.CloseWindows();
    Road::Must(Road::Has("clapper") == 0, "the clapper stays behind");
}

// Keyed by the quest before which it happens. The lambdas capture nothing, so they turn into plain
// function pointers and can carry the tool and its price.
const std::map<std::string, void (*)(Road&)> MISHAPS{
    {"fell_a_tree", [](Road& road) { SellAndSquander(road, "brenna", "axe_1", 5); }},
    {"break_a_rock", BreakThePickaxe},
    {"make_planks", RunOutOfStrength},
    {"make_a_cross", PullDownTheWorkbench},
    {"examine_body", DrownTheFirstBody},
    {"tidy_churchyard", ComeFromAnOlderGame},
    {"sell_paper", LoseTheBurialPaper},
    {"preach", LoseTheSermon},
    {"catch_a_fish", [](Road& road) { SellAndSquander(road, "pell", "fishing_rod_1", 4); }},
    {"study_a_mushroom", EatTheMushrooms},
    {"dig_somebody_up", LosePermitsAndTinctures},
    {"enter_the_crypt", [](Road& road) { SellAndSquander(road, "brenna", "sword_1", 7); }},
    {"bring_the_clapper", MislayTheClapper},
};

// These are done by going to bed, or come up in the crypt, as the screen fades to the first dusk, or
// with a page that waits for him at the door.
const std::set<std::string> NO_BEDTIME{"first_night",           "second_night",           "first_sermon_done",
                                       "clear_the_first_level", "clear_the_second_level", "find_the_sexton",
                                       "meet_the_cart",         "lay_out_grave"};

}  // namespace

// Most quests may have no entry here, and for them nothing happens.
void Mishaps::Suffer(Road& road, const std::string& quest_id) {
    if (MISHAPS.contains(quest_id)) MISHAPS.at(quest_id)(road);
}

// Goes to bed, loads what the night has saved, and checks that the task has survived. Where he was
// and what he carried are noted first, because the night changes both.
void Mishaps::SleepOnIt(Road& road, const std::string& quest_id) {
    if (NO_BEDTIME.contains(quest_id)) return;
    SCOPED_TRACE("the night before " + quest_id);
    // Only ever lowers the energy: 100 becomes 90, and 40 stays 40. It is done again after
    // loading, since sleep has restored him.
    const auto tire = [] { TestWorld::player().set_energy(std::min(TestWorld::player().energy(), 90.0f)); };
    // Empty hands give an empty text, so the two moments can be compared without a null.
    const auto carried = [] {
        const ItemPtr load = TestWorld::character().GetOverheadItem();
        return load ? load->id : "";
    };
    const bool was_at_home = road.world.player().GetMyWorldZoneId() == "home";
    const std::string load = carried();
    road.GoTo(Road::Tagged("home_bed"));
    tire();
    road.Sleep();
    // Nothing is saved here by hand: the game has to come back from the save that going to bed has
    // made.
    road.world.Load();
    road.you.Wait(1);
    tire();
    Road::Must(road.world.save().quests->IsQuestCurrent(quest_id), "the task is still there");
    // Only if his hands no longer hold what they held before the night does he pick it up again.
    if (carried() != load) road.Lift(load);
    // The bed is at home, so one who came from elsewhere is brought back to the cottage's outer
    // door.
    if (!was_at_home) road.GoTo(Road::Tagged("tp_cottage_a"));
}
