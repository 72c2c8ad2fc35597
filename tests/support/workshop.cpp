/*
 * Builds a small stock of goods and a zone, starts a world with them, and offers craft tests short
 * ways to add recipes, place stations, employ workers and see where goods ended up. The
 * constructor empties bag, hands, objects and ground, so later counts hold just what a test brings
 * in. Recipes and definitions go into the shared GameBalance, while objects are put into the
 * running world and found again through WorldMap. Loading replaces the objects, so references have
 * to be fetched again by unique id.
 */
#include "support/workshop.h"

#include "characters/player_character.h"
#include "characters/worker.h"
#include "crafting/craft_component.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "game/main_game.h"
#include "game/saves/saved_workers_list.h"
#include "map/gd_point.h"
#include "support/record_reader.h"
#include "world/dock_point.h"

namespace {

const TestWorld::Content CONTENT = {
    {"items", R"([
        {"id": "ore", "type": "Item", "stack_count": 5, "icon": "i_iron_ore"},
        {"id": "bar", "type": "Item", "stack_count": 5, "icon": "i_iron_ingot"},
        {"id": "pin", "type": "Item", "stack_count": 5, "icon": "i_nail"},
        {"id": "gem:1", "type": "Item", "stack_count": 5, "icon": "i_marble", "quality": 1, "quality_type": "Stars"},
        {"id": "gem:2", "type": "Item", "stack_count": 5, "icon": "i_marble", "quality": 2, "quality_type": "Stars"},
        {"id": "gem:3", "type": "Item", "stack_count": 5, "icon": "i_marble", "quality": 3, "quality_type": "Stars"},
        {"id": "saw", "type": "Item", "icon": "i_chisel", "has_durability": true},
        {"id": "rib", "type": "BodyUniversalPart", "icon": "i_bone"}])"},
    {"world_zones",
     R"([{"id": "yard", "calc_method": "Sum", "transport_items": ["wood", "box_goods", "plank"]}])"},
    {"world",
     R"("yard": {"layer": 19, "WorldZone": {"id": "yard"}, "BoxCollider": {"size": [40, 20], "is_trigger": true}})"},
};

}  // namespace

Workshop::Workshop(const TestWorld::Setup& setup) : world(CONTENT, setup) { ClearGoods(); }

void Workshop::Read(const std::string& fields, void* record, const engine::RecordType& type) {
    ReadRecord("{" + fields + "}", record, type);
}

Def<CraftDefinition> Workshop::Recipe(const std::string& fields, const std::string& station) {
    const auto recipe = Shared<CraftDefinition>::Make();
    Read(fields, recipe.get(), CraftDefinition::Type());
    // The id is part of the fields, so it is known once they are read. For a known id, the new
    // fields and the station are ignored.
    if (auto known = GameBalance::me()->GetDataOrNull<CraftDefinition>(recipe->id)) return known;
    recipe->craft_in = {station};
    for (const auto* list : {&recipe->needs, &recipe->output, &recipe->output_to_wgo}) {
        for (const ItemPtr& item : *list) {
            item->self_chance.default_value = 1;
            item->InitMultiqualityItems();
        }
    }
    GameBalance::me()->AddData(Def<CraftDefinition>(recipe));
    // The record goes in first, then the caches are rebuilt, then stations that already stand
    // refill their lists. A recipe can therefore be added before or after its station is spawned.
    GameBalance::me()->CreateCaches();
    for (const auto& object : WorldMap::GetWorldGameObjectsByObjId(station))
        object->components().craft().FillCraftsList();
    return recipe;
}

Ref<WorldGameObject> Workshop::Spawn(const std::string& obj_id, const std::string& tag) {
    const int place = _spawned++;
    // Three columns at x -4, 0 and 4, three rows at y 2, -1 and -4. The fifth object has place 4
    // and lands at (0, -1); the tenth is back on the first one's place.
    return world.Put(obj_id, {place % 3 * 4 - 4, 2 - place / 3 % 3 * 3}, tag);
}

engine::SceneObject& Workshop::AddPoint(const std::string& tag) {
    engine::SceneObject& point = engine::SceneObject::Create(tag, MainGame::me->world_root.get());
    point.AddComponent<GDPoint>().gd_tag = tag;
    // Tag and component have to be there before the map scans for points.
    WorldMap::RescanGDPoints();
    return point;
}

void Workshop::StandAt(WorldGameObject& station) {
    const DockPoint& dock = *station.RefindDockPoints().at(0);
    // Dock positions are in world units, 96 to a cell: 192 becomes cell 2. The station needs at
    // least one dock.
    world.MovePlayerTo(glm::vec2(dock.object().position()) / 96.0f);
    world.character().LookAt(dock.GetActionDir());
    world.Step(20);
}

ItemPtr Workshop::RaiseWorker() {
    const Ref<WorldGameObject> zombie = world.Put("zombie", {0, -8});
    const Shared<Worker> worker =
        save().workers->CreateNewWorker(zombie, "zombie", save().GenerateBody(1, 3));
    EXPECT_EQ(WorldMap::RemoveZombieWorkerToStock(zombie), "");
    return worker->GetOverheadItem();
}

void Workshop::SetZombieToWork(WorldGameObject& station) {
    Ref<WorldGameObject> zombie;
    bool success = false;
    // An empty text means no error. On failure the ASSERT leaves before the zombie is touched
    // below.
    ASSERT_EQ(WorldMap::SpawnZombieWorkerFromStock(&station, RaiseWorker(), zombie, success), "");
    zombie->SetParam(Worker::WORKING_K, 1);
}

void Workshop::SaveAndLoad(Ref<WorldGameObject>* to_find_again) {
    // Read before the load, while the old reference still points to the object of the running
    // game.
    const std::int64_t id = to_find_again ? (*to_find_again)->unique_id : 0;
    world.Save();
    world.Load();
    if (to_find_again) *to_find_again = WorldMap::GetWorldGameObjectByUniqueId(id);
}

void Workshop::Give(const Goods& goods) {
    for (const auto& [id, count] : goods) EXPECT_TRUE(bag().AddItem(id, count)) << id;
}

TestWorld::Goods Workshop::CountIn(const Item& holder) {
    Goods goods;
    // Stacks of one id are summed, so 5 and 2 ore give 7. Goods inside other goods are not looked
    // into.
    for (const ItemPtr& item : holder.inventory) goods[item->id] += item->value;
    return goods;
}

std::vector<ItemPtr> Workshop::OnTheGround() {
    std::vector<ItemPtr> items;
    for (const auto& drop : DropsList::me()->drops) {
        if (drop && !drop->is_collected) items.push_back(drop->res);
    }
    return items;
}

void Workshop::ClearGoods() {
    bag().inventory.clear();
    bag().secondary_inventory.clear();
    TestWorld::character().SetOverheadItem(nullptr);
    for (const auto& object : WorldMap::objs()) {
        if (object) object->data()->inventory.clear();
    }
    // Runs over a copy, so that removing a drop cannot disturb the loop.
    for (const auto& drop : std::vector(DropsList::me()->drops)) {
        if (drop && !drop->is_collected) drop->RemoveFromWorld();
    }
}
