// Chapter 2: old graves, the village, the garden and the first iron.

#include "gui/menus.h"
#include "play/road.h"
#include "world/world_game_object.h"

namespace {

// Works for a grave that already has a headstone part to mend. The part's cell is chosen first, as
// the order for the mending is placed from there, and then the work is done at the grave itself.
void MendHeadstone(Road& road, const Road::Thing& grave) {
    road.Use(grave);
    Road::Must(road.you.Choose("part_cell_prefab"));
    road.Order("fix_grave_craft_cross");
    road.WorkOff(grave);
}

void TidyTheChurchyard(Road& road) {
    road.Task("hear_marrit");
    road.Talk("marrit");
    road.Talk("marrit", {"answer_sticks"});
    road.Gather();

    road.Task("quarry_stone");
    road.Clear(Road::Nearest("rock_big"));
    road.Task("mend_a_grave");
    MendHeadstone(road, Road::Tagged("sunken_grave"));
    road.Task("tidy_churchyard");
    MendHeadstone(road, Road::Tagged("leaning_grave"));
    road.Look("churchyard");
}

void GoToMarket(Road& road) {
    road.Task("sell_paper");
    road.Talk("osk");
    road.Look("osk", 0.8f);
    road.Answer("answer_trade");
    // The paper is sure to be there, but the part depends on the seed of the run. If skin was cut
    // out in chapter 1, he offers one paper and one skin.
    Road::Goods goods{{"burial_paper", 1}};
    for (const char* part : {"flesh", "skin", "bone"}) {
        if (Road::Has(part)) goods[part] = 1;
    }
    road.Trade(goods, {{"bread", 3}, {"seeds", 4}});

    road.Task("eat_bread");
    TestPlayer& you = road.you;
    road.OpenPage(GameTabType::Inventory);
    Road::Must(you.PointAt(you.FindCell("plank")));
    road.Look("bag");
    // The gamepad has to point at the bread before the option key means the bread, and && leaves
    // out the key if the pointing fails. The other devices choose the item directly, and fingers
    // need the equip button after that.
    Road::Must(road.has_gamepad() ? you.PointAt(you.FindCell("bread")) && you.Press(GameKey::Option1)
                                  : you.ChooseItem("bread"));
    if (road.has_fingers()) Road::Must(you.Choose("_button_equip"));
    road.Look("quick_slots");
    // Here the slot is chosen for the bread while the bag is open. After the windows are closed,
    // the same slot is used again, now to eat.
    Road::Must(road.has_gamepad() ? you.Press(GameKey::Toolbar1) : you.Choose("slot_1"));
    road.CloseWindows();
    Road::Must(road.has_fingers() ? you.Choose("slot_1") : you.Press(GameKey::Toolbar1));

    road.Task("meet_brenna");
    road.Talk("brenna");
    road.Look("brenna", 0.8f);
    // This is the way on for somebody who has neither tools nor money.
    const float purse = Road::Param("money");
    road.Answer("answer_bellows");
    Road::Must(Road::Param("money") > purse, "the bellows pay");
    road.Answer("answer_leave");

    // Who wanted what, and which is the way home?
    road.OpenPage(GameTabType::NPCs);
    road.Look("people");
    road.OpenPage(GameTabType::Map);
    road.Glance("map");
}

void SmeltIron(Road& road) {
    road.Task("learn_smelting");
    road.Learn("tech_smelting");
    // The tech may be learnt a little before the quest marks it as done, so the mark is awaited
    // before he goes for ore.
    road.Await(
        "the quest to notice", [] { return Road::Param("done_learn_smelting") > 0; }, 6);
    road.Task("quarry_ore");
    road.Clear(Road::Nearest("rock_iron"));

    road.Task("build_furnace");
    road.Build(Road::Tagged("yard_desk"), "builder_desk:p:furnace", {16, 15});
    road.Task("smelt_iron");
    road.Use(Road::Nearest("furnace"));
    // Coal is ordered ahead of the two ingots, so the fire has its fuel first.
    road.Order("stoke_coal");
    road.Order("iron_ingot", 2);
    road.Look("furnace");
    // Both counts must reach 2, the number ordered: the ingots that exist in the world and the
    // quest's own count of what was smelted.
    road.Await(
        "the iron", [] { return TestWorld::Count("iron_ingot") > 1 && Road::Param("smelted") > 1; }, 60);
    road.Gather();
}

}  // namespace

// What is sown here is needed later: chapter 3 checks that the carrots have grown, and chapter 4
// harvests both beds for the stew.
void PlayMarketDay(Road& road) {
    TidyTheChurchyard(road);
    GoToMarket(road);

    road.Task("sow");
    // The empty bed is looked up anew for the second seed, since the first one is no longer empty
    // by then.
    for (const char* seed : {"sow_carrot", "sow_cabbage"}) road.Craft(Road::Nearest("garden_empty"), seed);
    road.Look("garden");

    SmeltIron(road);
    road.Task("second_night");
    road.Sleep();
    road.Done("second_night");
}
