// Chapter 1: from the cottage to the first burial.

#include "gui/base_gui.h"
#include "play/road.h"
#include "world/world_game_object.h"

namespace {

void MakeACross(Road& road) {
    road.Task("fell_a_tree");
    road.Clear(Road::Tagged("first_tree"));
    road.Task("break_a_rock");
    road.Clear(Road::Tagged("first_rock"));
    road.Look("first_rock");

    const Road::Thing bench = Road::Tagged("working_table");
    road.Task("make_planks");
    road.Craft(bench, "plank", 2);
    road.Task("make_a_cross");
    road.Craft(bench, "grave_cross_wood");
    road.Look("yard");
}

// Nobody has said yet how the game is saved, so he looks, and thinks better of leaving.
void TryThePauseMenu(Road& road) {
    TestPlayer& you = road.you;
    Road::Must(you.Press(GameKey::IngameMenu));
    road.Look("pause");
    Road::Must(you.ChooseText("menu_options"));
    road.Glance("options");
    Road::Must(you.ChooseText("menu_to_title"));
    road.Look("really_leave");
    Road::Must(you.Decline());
    road.Await("his turn again", Road::IsFree);
}

void ReceiveTheBody(Road& road) {
    const int buried = TestWorld::Count("body");
    road.Task("meet_the_cart");
    road.Await("dusk", [] { return Road::Param("cart_comes") > 0 && Road::IsFree(); });
    Road::Must(road.you.WalkTo(Road::Tagged("lych_gate")->pos() + glm::vec2(0, 200), 50));
    road.Await("the body", [&] { return TestWorld::Count("body") > buried; });
    road.Look("body_arrived");
    road.Look("cart", 1.5f);
    road.Lift("body");

    road.Task("examine_body");
    const Road::Thing table = Road::Tagged("autopsi_table");
    road.Use(table);
    road.Look("mortuary");
    road.Use(table);
    road.Look("autopsy");
    Road::Must(road.you.ChooseItem("flesh"));
    road.Look("cut_out");
    Road::Must(road.you.Confirm());
    road.WorkOff(table);
}

void BuryIt(Road& road) {
    road.Task("lay_out_grave");
    road.Use(Road::Tagged("tp_mortuary_b"));
    road.Await("the page on building", [] { return !BaseGUI::all_guis_closed(); });
    road.Glance("how_to_build");
    const Road::Thing grave = road.Build(Road::Tagged("graveyard_desk"), "p:grave_place", {34.2f, 15});
    road.Task("dig_grave");
    road.Clear(grave);

    road.Task("fetch_body");
    road.Use(Road::Tagged("autopsi_table"));
    Road::Must(road.you.Choose("btn_remove_body"));
    road.Task("lay_body");
    road.Use(grave);
    road.Look("open_grave");
    road.Task("fill_grave");
    road.Clear(grave);
    Road::Must(grave->GetBodyFromInventory() && Road::Has("burial_paper"), "the burial is in order");

    road.Task("set_cross");
    road.Use(grave);
    road.Look("grave");
    road.Pick("part_cell_prefab", "grave_cross_wood");
    road.WorkOff(grave);
    road.Look("first_grave");
}

}  // namespace

void PlayTheFirstDusk(Road& road) {
    road.Task("take_tools");
    road.Look("cottage");
    road.Take(Road::Tagged("home_chest"), {"axe_1", "pickaxe_1", "shovel_1", "hammer_1", "apple"});

    road.Task("meet_marrit");
    road.Use(Road::Tagged("tp_cottage_b"));
    road.Await("the page of controls", [] { return !BaseGUI::all_guis_closed(); });
    road.Look("controls");
    road.CloseWindows();
    road.Talk("marrit");
    road.Look("marrit", 0.8f);
    road.Answer("answer_bell");
    road.Answer("answer_leave");

    TryThePauseMenu(road);
    MakeACross(road);
    ReceiveTheBody(road);
    BuryIt(road);

    road.Task("first_night");
    road.Sleep();
    road.Done("first_night");
}
