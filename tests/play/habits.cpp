#include "play/habits.h"

#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "play/road.h"
#include "world/world_game_object.h"

namespace {

void ChooseInBag(Road& road, const std::string& item_id, const char* verb) {
    road.you.Steer({0, 0});
    Road::Must(road.you.Press(GameKey::Inventory));
    road.you.Wait(0.2f);
    Road::Must(road.you.RightClick(road.you.FindCell(item_id)));
    road.Look(engine::Join("bag_", verb));
    Road::Must(road.you.ChooseText(verb));
    road.CloseWindows();
}

}  // namespace

void Habits::Equip(Road& road, const std::string& item_id) {
    Road::Must(Road::Has(item_id) > 0, "he has a " + item_id);
    const auto is_it = [&](const ItemPtr& item) { return item && item->id == item_id; };
    if (std::ranges::none_of(road.world.player().data()->secondary_inventory, is_it))
        ChooseInBag(road, item_id, "equip");
}

void Habits::Eat(Road& road, const std::string& item_id) { ChooseInBag(road, item_id, "use"); }

void Habits::EmptyPockets(Road& road) {
    road.Use(Road::Tagged("home_chest"));
    for (const ItemPtr& item : std::vector(road.world.player().data()->inventory.entries())) {
        const ItemDefinition& kind = *item->definition();
        if (!kind.can_be_used && !kind.player_cant_throw_out && !kind.has_durability)
            Road::Must(road.you.ShiftClick(road.you.FindCell(item->id, "player_panel")));
    }
    road.CloseWindows();
}

void Habits::RestFor(Road& road, float energy) {
    if (road.world.player().energy() < energy) road.Sleep();
}
