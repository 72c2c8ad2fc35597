/*
 * Judges whether a building leaves the player room to walk and to stand. CanReach lays the walls
 * of the world and of the building on a grid, numbers the connected free areas and compares the
 * number at the player with those at the docks. ShutsOffNeighbour needs no grid: it tests a circle
 * of the player's size at each neighbouring dock against the building's walls. Both take those
 * walls from WallsOf and the usable docks from FreeDocks.
 */
#include "map/room_to_work.h"

#include <algorithm>

#include "characters/paths/astar_tools.h"
#include "characters/player_character.h"
#include "engine/paths/cell_areas.h"
#include "engine/physics/cell_grid.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/chunk_manager.h"
#include "map/world_zone.h"
#include "world/dock_point.h"
#include "world/world_game_object.h"

namespace {

using Walls = std::vector<engine::Collider*>;

// Those of a floating building are switched off.
Walls WallsOf(const WorldGameObject& building) {
    Walls walls = building.object().GetComponentsInChildren<engine::Collider>();
    std::erase_if(walls, [](const engine::Collider* collider) {
        return collider->trigger() || collider->object().layer() != VornConsts::DEFAULT_LAYER;
    });
    return walls;
}

std::vector<glm::vec2> FreeDocks(const WorldGameObject& thing) {
    std::vector<glm::vec2> places;
    for (const DockPoint* dock : thing.object().GetComponentsInChildren<DockPoint>()) {
        const glm::vec2 place = dock->object().position();
        if (dock->IsFreeForPlayer() && ChunkManager::IsAwakeAt(place)) places.push_back(place);
    }
    return places;
}

// The ground as it would be with more walls on it.
class OpenGround {
public:
    // The walls of the world and the new ones have to be on the grid before the free cells are
    // read from it, and the areas are numbered last. After that a question about a way costs two
    // lookups instead of a search for a path.
    OpenGround(const engine::Rect& area, const Walls& new_walls) : _first(area.min) {
        // The cast drops a part of a cell that is left over at the far edges.
        const glm::ivec2 size(area.size() / STEP);
        engine::CellGrid walls(_first, size.x, size.y, STEP, WIDTH);
        for (const engine::Collider* wall :
             engine::Physics::Find(engine::Shape::Box(area), VornConsts::WALLS_MASK)) {
            if (!wall->trigger()) walls.Cover(wall->shape());
        }
        for (const engine::Collider* wall : new_walls) walls.Cover(wall->shape());

        engine::FreeCells free(size.x, size.y);
        for (int y = 0; y < size.y; ++y) {
            for (int x = 0; x < size.x; ++x) {
                if (walls.covered(x, y)) free.Set({x, y}, false);
            }
        }
        _areas.Number(free);
    }

    // Both places may lie close to a wall.
    bool HasWay(glm::vec2 from, glm::vec2 to) const { return AreaAt(from) == AreaAt(to); }

private:
    static constexpr float STEP = AStarTools::SMALL_ASTAR_NODE_SIZE;
    // Narrower than the player by a step, so that no gap is missed between two of them.
    static constexpr float WIDTH = 2 * PlayerCharacter::PLAYER_RADIUS - STEP;

    std::uint32_t AreaAt(glm::vec2 place) const {
        const std::optional<glm::ivec2> cell = _areas.Nearest((place - _first) / STEP + 0.5f);
        // The difference is turned into steps from the corner: a place 2.6 steps along gives 3.1
        // after the half is added.
        return cell ? _areas.At(*cell) : 0;
    }

    glm::vec2 _first;
    engine::CellAreas _areas;
};

}  // namespace

bool RoomToWork::CanReach(const WorldGameObject& building, const WorldZone& zone) {
    // Without dock points there is no place that has to be reached. A building that has docks, but
    // none that is free, fails two lines on.
    if (!building.object().GetComponentInChildren<DockPoint>()) return true;
    const std::vector<glm::vec2> docks = FreeDocks(building);
    if (docks.empty()) return false;
    const glm::vec2 player = MainGame::me->player->object().position();
    // The zone is stretched to take in the player, who may stand outside it, and then grown by two
    // grid cells, so that a way may also run around the outer edge.
    engine::Rect area = zone.GetBounds();
    area.Add(player);
    const OpenGround ground(area.Grown(2 * VornConsts::GRID_SIZE), WallsOf(building));
    return std::ranges::any_of(docks, [&](glm::vec2 dock) { return ground.HasWay(player, dock); });
}

bool RoomToWork::ShutsOffNeighbour(const WorldGameObject& building) {
    const Walls walls = WallsOf(building);
    // Nothing can be covered without walls, and the rectangle below would have nothing in it.
    if (walls.empty()) return false;
    engine::Rect around;
    for (const engine::Collider* wall : walls) around.Add(wall->shape().bounds());
    const auto is_covered = [&](glm::vec2 dock) {
        const auto body = engine::Shape::Circle(dock, PlayerCharacter::PLAYER_RADIUS);
        return std::ranges::any_of(walls, [&](const auto* wall) { return wall->shape().Overlaps(body); });
    };
    // A player at a dock just outside the walls' bounds can still touch them, so the search
    // reaches one radius further.
    const auto docks_near = engine::Physics::Find(
        engine::Shape::Box(around.Grown(PlayerCharacter::PLAYER_RADIUS)), 1 << VornConsts::DOCKS_LAYER);
    return std::ranges::any_of(docks_near, [&](const engine::Collider* dock) {
        const auto* neighbour = dock->object().GetComponentInParent<WorldGameObject>();
        if (!neighbour) return false;
        const std::vector<glm::vec2> docks = FreeDocks(*neighbour);
        // A neighbour that had no free dock before loses nothing. It has to be ruled out first,
        // because all_of is true for an empty list. All free docks of the neighbour are asked,
        // also those far from the building, so one open place on the other side is enough.
        return !docks.empty() && std::ranges::all_of(docks, is_covered);
    });
}
