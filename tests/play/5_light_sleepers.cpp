// Chapter 5: from a mushroom to balm, from two graves to a sawyer and a porter, and their planks to market.

#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "map/world_map.h"
#include "play/habits.h"
#include "play/road.h"
#include "screens/crafting/grave_gui.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

// At a station whose window has one cell to fill.
void Treat(Road& road, const std::string& station, const std::string& item_id) {
    // This only starts the craft. The caller has to do the work at the station afterwards, and
    // decides how it ends.
    road.Use(Road::Nearest(station));
    road.Pick("main_ingredient", item_id);
    road.Look(station);
    Road::Must(road.you.Choose("craft_button"));
}

void MakeBalm(Road& road) {
    road.Task("study_a_mushroom");
    Treat(road, "study_desk", "mushroom");
    // The study ends with a window of results, so he works until one opens. The mortar has no such
    // window here and is simply worked off.
    road.Work(Road::Nearest("study_desk"), [] { return !BaseGUI::all_guis_closed(); });
    road.Look("studied");
    Road::Must(road.you.Confirm());
    road.Gather();

    road.Task("grind_a_mushroom");
    Treat(road, "mortar", "mushroom");
    road.WorkOff(Road::Nearest("mortar"));

    road.Task("mix_a_balm");
    Habits::Mix(road, "powder_salt", "drop_oil", "alchemy_3_green");
}

// The grave with somebody in it that has least on it.
Road::Thing PlainestGrave() {
    // Graves without a body are dropped from this list first. The check for an empty list must
    // come before the search, as std::ranges::min needs at least one element. Among equals the
    // first is taken.
    WorldMap::Objects graves = WorldMap::GetWorldGameObjectsByObjId("grave_ground");
    std::erase_if(graves, [](const Road::Thing& grave) { return !grave->GetBodyFromInventory(); });
    Road::Must(!graves.empty(), "somebody is buried");
    return std::ranges::min(graves, {},
                            [](const Road::Thing& grave) { return grave->data()->inventory.size(); });
}

void DigSomebodyUp(Road& road) {
    const Road::Thing grave = PlainestGrave();
    // Cell 0 of the grave's window holds the headstone and cell 1 the fence. What is missing is
    // skipped. A part with the id "grave_cross_wood" would be taken off by the order
    // "rem_grave_cross_wood". The grave is used anew for each part, since the work in between
    // closes the last visit.
    for (const auto& [cell, type] : {std::pair{0, ItemType::GraveStone}, {1, ItemType::GraveFence}}) {
        const ItemPtr part = grave->data()->GetItemOfType(type);
        if (!part) continue;
        road.Use(grave);
        Road::Must(road.you.Choose(&road.world.gui().grave->part_cells().at(cell)->object()));
        road.Order("rem_" + part->id);
        road.WorkOff(grave);
    }
    road.Use(grave);
    Road::Must(road.you.Choose("btn_remove_body"));
    road.Look("exhume");
    Road::Must(road.you.Confirm());
    // The handle stays the same while the grave's obj_id changes, so the digging is over when it
    // reads "grave_empty".
    road.Work(grave, [&] { return grave->obj_id == "grave_empty"; });
    road.you.Wait(1);
    // The body may already be in his hands after the digging. He lifts it only if they are empty.
    if (!road.world.character().has_overhead()) road.Lift("body");
}

// Who has to wait lies on the slab, and keeps.
void LayAsideAndFetch(Road& road) {
    const Road::Thing slab = Road::Tagged("corpse_bed");
    // The first use lays down the body he carries, the second opens the slab's window. The button
    // then gives a body back, so he leaves with full hands, as EmbalmAndWake needs.
    road.Use(slab);
    road.Use(slab);
    road.Look("slab");
    Road::Must(road.you.Choose("btn_remove_body"));
}

// From a body in his hands to a worker in his hands.
void EmbalmAndWake(Road& road) {
    const Road::Thing embalming = Road::Nearest("embalming_table"), waking = Road::Nearest("waking_table");
    // This use lays the body on the table. Treat uses the table once more, and that opens the
    // window for the balm.
    road.Use(embalming);
    Treat(road, "embalming_table", "balm");
    road.WorkOff(embalming);
    road.Use(embalming);
    Road::Must(road.you.Choose("btn_remove_body"));
    road.Use(waking);
    road.Use(waking);
    road.Look("waking");
    Road::Must(road.you.Choose("resurrect_btn"));
    // His turn may come back before the body has left the table, so both are awaited before the
    // worker is lifted.
    road.Await("the waking", [&] { return Road::IsFree() && !waking->GetBodyFromInventory(); });
    road.you.Wait(1);
    road.Lift("working_zombie_pseudoitem");
}

void OrderPlanks(Road& road) {
    road.Harvest("tree_pine", "wood", 3);
    // The wood goes into the chest before the order is given, so that the sawyer finds something
    // to saw. The pit is then opened a second time to show the queue.
    road.Use(Road::Tagged("wood_chest"));
    road.PutAway("wood");
    road.CloseWindows();
    road.Use(Road::Tagged("saw_pit"));
    road.Order("saw_plank", 2);
    road.CloseWindows();
    road.Use(Road::Tagged("saw_pit"));
    road.Glance("queue");
    road.Look("sawyer");
    road.Await("the first planks", [] { return Road::Param("planks_sawn") > 0; });
}

int PlanksInTheYard() {
    // Counts the chest and the timber store together, so planks carried from one to the other
    // leave the sum as it was. It grows only by planks from elsewhere.
    return Road::Tagged("yard_chest")->data()->GetItemsCount("plank") +
           Road::Nearest("mf_timber_1")->data()->GetItemsCount("plank");
}

}  // namespace

// The same two helpers are run twice, and the worker they leave in his hands goes first to the saw
// pit and then to the porter's post. The second digging finds another grave, as the first one is
// empty by now.
void PlayLightSleepers(Road& road) {
    road.Task("visit_crake");
    road.Talk("crake");
    road.Look("fen");
    road.Gather();
    MakeBalm(road);
    road.Task("report_to_crake");
    road.Talk("crake");
    road.Look("waking_taught", 1);
    Road::Must(road.you.Confirm());
    road.Gather();

    road.Task("dig_somebody_up");
    DigSomebodyUp(road);
    road.Task("embalm_a_body");
    LayAsideAndFetch(road);
    EmbalmAndWake(road);
    road.Task("man_the_saw_pit");
    road.Use(Road::Tagged("saw_pit"));
    road.Task("order_planks");
    Habits::RestFor(road, 50);
    OrderPlanks(road);

    road.Task("wake_a_porter");
    Habits::RestFor(road, 40);
    DigSomebodyUp(road);
    EmbalmAndWake(road);
    road.Task("man_the_post");
    // Counted before the porter starts, so that his first load is included: from 4 planks the wait
    // below runs until there are 10.
    const int planks = PlanksInTheYard();
    // The first use hands over the worker he carries, the second opens the post's window for the
    // glance.
    road.Use(Road::Tagged("porter_post"));
    road.Use(Road::Tagged("porter_post"));
    road.Glance("porter_post");

    road.Task("pack_a_crate");
    road.GoTo(Road::Tagged("working_table"));
    road.Await(
        "the porter", [&] { return PlanksInTheYard() >= planks + 6; }, 60);
    road.Look("porter");
    road.Craft(Road::Tagged("working_table"), "box_goods");
    road.Task("send_a_crate");
    road.Lift("box_goods");
    road.Use(Road::Tagged("market_pallet"));
    road.Look("pallet");
    road.Task("hear_marrit_out");
    // The task is still open when he sleeps. Chapter 6 begins with the same one.
    road.Sleep();
}
