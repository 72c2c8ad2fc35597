/*
 * Builds walls, points and roads in a test world and gives the tests ways to wait, reload and
 * count. What is placed hangs below the world root, and walls and roads also refresh the path
 * graphs so that searches know of them. The constructor attaches a script to the villager's
 * definition that logs the events he hears, and the counting helpers read that log.
 */
#include "characters/yard.h"

#include <algorithm>

#include "characters/paths/astar_tools.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/graphs/flow_node.h"
#include "engine/paths/paths.h"
#include "engine/physics/box_collider.h"

namespace {

NODE(TellHeardEvents, engine::FlowNode) {
    // Yard::Fired searches the log for "has heard " and the event, so the wording here and there
    // must agree.
    WhenEvent([](const std::string& event) { LogInfo("A villager has heard ", event); });
}

}  // namespace

Yard::Yard()
    : game({{"graphs/FlowScripts/WGO Scripts/listener", R"({"ear": {"node": "TellHeardEvents"}})"}}) {
    Change<ObjectDefinition>("villager").attached_script = "listener";
}

engine::SceneObject& Yard::Place(const std::string& name, glm::vec2 place) {
    engine::SceneObject& object = engine::SceneObject::Create(name, MainGame::me->world_root.get());
    object.SetXY(place);
    return object;
}

void Yard::Wall(glm::vec2 center, glm::vec2 size) {
    auto& wall = Place("wall", center).AddComponent<engine::BoxCollider>();
    wall.SetTrigger(false);
    // Box sizes are in cells while places and the bounds below are in pixels.
    wall.SetSize(size / CELL);
    // Without this the A* graph would not know of the wall, and paths would lead straight through
    // it.
    AStarTools::UpdateAstarBounds(center - size / 2.f, center + size / 2.f);
}

Ref<GDPoint> Yard::Point(const std::string& tag, glm::vec2 place, float depth) {
    auto& point = Place(tag, place).AddComponent<GDPoint>();
    // Place sets x and y only, so the position is set again to add the depth.
    point.object().SetPosition({place, depth});
    point.gd_tag = tag;
    // Makes the new point known to the map, which is asked for points by tag.
    WorldMap::RescanGDPoints();
    return &point;
}

void Yard::Road(const std::vector<Ref<GDPoint>>& points) {
    for (std::size_t i = 1; i < points.size(); ++i) {
        points[i - 1]->next_gd_points.push_back(points[i]);
        points[i]->next_gd_points.push_back(points[i - 1]);
    }
    // The scan comes after the linking, since the graph is built from the links. With fewer than
    // two points nothing is linked.
    engine::Paths::me->Scan(AStarTools::GD_GRAPH_N);
}

void Yard::Equip(const std::string& item_id, int toolbar_index) {
    if (toolbar_index < 0) return TestWorld::Equip(item_id);
    TestWorld::Give(item_id);
    player()->EquipItem(player()->GetItemById(item_id), toolbar_index);
}

void Yard::Until(const std::function<bool()>& has_come, float limit_seconds, int line) {
    // The line is the caller's, taken by the default argument in the declaration, so a timeout
    // names the waiting test line.
    game.WaitUntil(engine::Join("what line ", line, " waits for"), has_come, limit_seconds);
}

void Yard::SaveAndLoad() {
    // Searching is off from before the save until after the load, so a walk still waiting for its
    // path is saved in just that state.
    engine::Paths::me->SetEnabled(false);
    game.Save();
    game.LeaveToMenu();
    game.Load();
    engine::Paths::me->SetEnabled(true);
}

int Yard::TimesLogged(std::string_view part) const {
    // Counts lines, not occurrences. As a part is enough, an event whose name begins with
    // another's counts for both.
    const auto holds_it = [&](const std::string& line) { return line.find(part) != std::string::npos; };
    return static_cast<int>(std::ranges::count_if(game.log(), holds_it));
}

int Yard::OnTheGround(const std::string& item_id) {
    int count = 0;
    for (const DropResGameObject* drop : All<DropResGameObject>()) {
        // A drop may be a whole stack, so its value is added. Collected drops are left out, or
        // they would count again in the bag.
        if (drop->res && drop->res->id == item_id && !drop->is_collected) count += drop->res->value;
    }
    return count;
}
