// Chapter 1: from the cottage to the first burial.

#include "engine/gui/text/label.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "map/world_map.h"
#include "play/road.h"
#include "story/quest_list_gui.h"
#include "world/world_game_object.h"

namespace {

// The line of the task names the keys of his own device: of keyboard, gamepad or fingers.
void ReadTheKey(Road& road, const std::array<const char*, 3>& signs) {
    // The device is cast to an index, so the three signs must stand in the order of the device
    // values: keyboard, gamepad, fingers. An index outside 0 to 2 makes at() throw instead of
    // reading past the end.
    const std::string sign = signs.at(static_cast<int>(road.you.device()));
    const auto& lines = road.world.gui().quest_list->lines();
    // The size is tested first, so an empty list fails the check without lines[0] being touched. A
    // second task in the list fails it as well.
    Road::Must(
        lines.size() == 1 && lines[0]->active() && lines[0]->txt->text().find(sign) != std::string::npos,
        "the task shows " + sign);
}

void MakeACross(Road& road) {
    road.Task("fell_a_tree");
    // Read before the tree is cleared, while the list still shows the task of felling it.
    ReadTheKey(road, {"[F]", "(Y)", "(tap_hammer)"});
    road.Clear(Road::Tagged("first_tree"));
    road.Task("break_a_rock");
    road.Clear(Road::Tagged("first_rock"));
    road.Look("first_rock");

    road.Task("make_planks");
    road.Craft(Road::Nearest("working_table"), "plank", 2);
    road.Task("make_a_cross");
    road.Craft(Road::Nearest("working_table"), "grave_cross_wood");
    road.Look("yard");
}

// Nobody has said yet how the game is saved, so he looks, and thinks better of leaving.
void TryThePauseMenu(Road& road) {
    // The steps go one window deeper at a time: menu, options, the question about leaving. The
    // question is declined, so the chapter goes on in the same world, and the wait at the end
    // gives him his turn back before the next helper moves him.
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
    // Counted before the task is awaited, so a body that comes in the meantime still counts as
    // new. With 0 bodies before, the wait ends at 1.
    const int buried = TestWorld::Count("body");
    road.Task("meet_the_cart");
    // Wherever he stands, he sees it come.
    road.Await("the body", [&] { return TestWorld::Count("body") > buried; });
    road.Look("body_arrived");
    road.Await("his turn again", Road::IsFree);
    // The goal is not the gate itself but a point 180 units from it along y.
    Road::Must(road.you.WalkTo(Road::Tagged("lych_gate")->pos() + glm::vec2(0, 180), 50));
    road.Lift("body");

    road.Task("examine_body");
    // He comes with the body in his hands and uses the table twice. After the second use there are
    // parts to choose from.
    const Road::Thing table = Road::Tagged("autopsi_table");
    road.Use(table);
    road.Look("mortuary");
    road.Use(table);
    road.Look("autopsy");
    // Whatever he takes out, the graves that the next chapter mends make the churchyard worth enough.
    constexpr std::array PARTS{"flesh", "skin", "bone"};
    // The seed picks the part, so runs with other seeds take other ways: seed 7 gives 7 % 3 = 1,
    // the skin. The market of chapter 2 therefore has to ask which part he holds.
    Road::Must(road.you.ChooseItem(PARTS[road.seed % PARTS.size()]));
    road.Look("cut_out");
    Road::Must(road.you.Confirm());
    road.WorkOff(table);
}

void BuryIt(Road& road) {
    road.Task("lay_out_grave");
    road.Use(Road::Tagged("tp_mortuary_b"));
    // The page is not opened by a step of this play, so the code waits until some window is open.
    road.Await("the page on building", [] { return !BaseGUI::all_guis_closed(); });
    road.Glance("how_to_build");
    road.Build(Road::Tagged("graveyard_desk"), "p:grave_place", {31.5f, 15});
    road.Task("dig_grave");
    road.Clear(Road::Nearest("grave_empty_place"));

    road.Task("fetch_body");
    // The body has lain on the table since the autopsy. Its button there puts it back into his
    // hands, and the empty grave is used with it next.
    road.Use(Road::Tagged("autopsi_table"));
    Road::Must(road.you.Choose("btn_remove_body"));
    road.Task("lay_body");
    road.Use(Road::Nearest("grave_empty"));
    road.Look("open_grave");
    road.Task("fill_grave");
    // The grave's obj_id changes with its state, so "grave_filling" no longer finds it once it is
    // filled in. The unique id is noted first and leads back to the same grave.
    const std::int64_t grave_id = Road::Nearest("grave_filling")->unique_id;
    road.Clear(Road::Nearest("grave_filling"));

    road.Task("set_cross");
    const Road::Thing grave = WorldMap::GetWorldGameObjectByUniqueId(grave_id);
    // Checked before the cross is set: the body must lie in the grave's own inventory, and the
    // paper must be there, for chapter 2 sells it.
    Road::Must(grave->GetBodyFromInventory() && Road::Has("burial_paper"), "the burial is in order");
    road.Use(grave);
    road.Look("grave");
    road.Pick("part_cell_prefab", "grave_cross_wood");
    road.WorkOff(grave);
    road.Look("first_grave");
}

}  // namespace

// The helpers hang together by what they leave behind: MakeACross provides the cross that BuryIt
// sets, and ReceiveTheBody leaves the body on the table from which BuryIt fetches it. Their order
// cannot be changed.
void PlayTheFirstDusk(Road& road) {
    road.Task("take_tools");
    road.Look("cottage");
    // Both readings are of the same task, so its one line has to name the key for walking and the
    // key for using things.
    ReadTheKey(road, {"WASD", "(LS)", "(tap_stick)"});
    ReadTheKey(road, {"[E]", "(A)", "(tap_hand)"});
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
