/*
 * Plays out small routines through the same windows and buttons that a player uses, with gamepad,
 * mouse or fingers as the Road has them. The handling of things in the bag comes together in one
 * helper, which opens the page, acts on one item and closes the windows again. The rest string
 * together steps of the Road. A step that doesn't work out ends in Road::Must, so callers get no
 * result to check.
 */
#include "play/habits.h"

#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "gui/gui_elements.h"
#include "gui/menus.h"
#include "play/road.h"
#include "screens/sleep_gui.h"
#include "world/world_game_object.h"

namespace {

// The verb is both the text in the item's menu and the choice of the gamepad's button.
void ChooseInBag(Road& road, const std::string& item_id, std::string_view verb) {
    road.you.Steer({0, 0});
    road.OpenPage(GameTabType::Inventory);
    const Ref<engine::SceneObject> cell = road.you.FindCell(item_id);
    // With a gamepad the cell is only pointed at and a button does the deed. Otherwise the click
    // opens a menu, from which the verb is chosen.
    Road::Must(road.has_gamepad() ? road.you.PointAt(cell) : road.you.RightClick(cell));
    road.Look(engine::Join("bag_", verb));
    // Any other verb falls to Option1, so equip and unequip share it.
    const GameKey button = verb == "use"       ? GameKey::Select
                           : verb == "destroy" ? GameKey::Option2
                                               : GameKey::Option1;
    Road::Must(road.has_gamepad() ? road.you.Press(button) : road.you.ChooseText(verb));
    // Only destroying is asked about again. Unanswered, the question would stand in the way of
    // closing the windows.
    if (verb == "destroy") Road::Must(road.you.Confirm());
    road.CloseWindows();
}

}  // namespace

void Habits::Equip(Road& road, const std::string& item_id) {
    Road::Must(Road::Has(item_id) > 0, "he has a " + item_id);
    const auto is_it = [&](const ItemPtr& item) { return item && item->id == item_id; };
    // A place on the belt may be empty, which is why is_it checks the pointer first.
    if (std::ranges::none_of(road.world.player().data()->secondary_inventory, is_it))
        ChooseInBag(road, item_id, "equip");
}

void Habits::Eat(Road& road, const std::string& item_id) { ChooseInBag(road, item_id, "use"); }

void Habits::Unequip(Road& road, const std::string& item_id) { ChooseInBag(road, item_id, "unequip"); }

void Habits::ThrowAway(Road& road, const std::string& item_id) {
    // Each round throws away one stack. If some are left after five rounds it fails instead of
    // going on forever; with none at the start it does nothing.
    for (int stacks = 0; Road::Has(item_id) > 0; ++stacks) {
        Road::Must(stacks < 5, item_id + " can be thrown away");
        ChooseInBag(road, item_id, "destroy");
    }
}

void Habits::EmptyPockets(Road& road) {
    road.Use(Road::Tagged("home_chest"));
    // Walks over a copy, because PutAway takes things out of the very inventory that is being
    // read.
    for (const ItemPtr& item : std::vector(road.world.player().data()->inventory.entries())) {
        const ItemDefinition& kind = *item->definition();
        if (!kind.can_be_used && !kind.player_cant_throw_out && !kind.has_durability) road.PutAway(item->id);
    }
    road.CloseWindows();
}

void Habits::RestFor(Road& road, float energy) {
    if (road.world.player().energy() < energy) road.Sleep();
}

void Habits::GetUp(Road& road) {
    // The button counts only once he rests, so the state is awaited before it is pressed.
    road.Await("his rest", [&] { return road.world.gui().waiting_gui->state() == RestGUI::State::Resting; });
    Road::Must(road.has_fingers() ? road.you.ChooseText("rest_stop") : road.you.Press(GameKey::Interaction));
    road.Await("the end of his rest", Road::IsFree);
}

void Habits::Write(Road& road, const std::string& craft_id) {
    const Road::Thing desk = Road::Tagged("writing_desk");
    road.Use(desk);
    road.OrderWithQuality(craft_id);
    road.WorkOff(desk);
}

void Habits::Mix(Road& road, const std::string& powder, const std::string& fluid,
                 const std::string& essence) {
    const Road::Thing table = Road::Nearest("alchemy_table");
    road.Use(table);
    // The cells are filled in a fixed order: powder, fluid, essence.
    road.Pick("cell_1", powder);
    road.Pick("cell_2", fluid);
    road.Pick("cell_3", essence);
    road.Look("alchemy");
    Road::Must(road.you.Choose("craft_button"));
    road.WorkOff(table);
}

void Habits::LightThePyre(Road& road) {
    const Road::Thing pyre = Road::Tagged("pyre");
    // He comes with the body in his hands, so the pyre is used once with it and once more before
    // the order.
    road.Use(pyre);
    road.Use(pyre);
    road.Order("pyre_light");
    // Returns when the fire has caught, not when it has burnt down.
    road.Work(pyre, [&] { return pyre->obj_id == "pyre_burning"; });
}
