/*
 * Decides which build cells are covered by comparing collider shapes with a box in each cell.
 * Questions about the world ask Physics for the colliders in an area, drop those that do not
 * count, and let the rest cover a CellGrid or answer for a single cell. Questions about one object
 * walk its scene tree instead, so they also work while it is culled or being placed. Both ways
 * rest on CountedLayer, which picks the one layer that counts for an object.
 */
#include <algorithm>
#include <cmath>

#include "engine/physics/cell_grid.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/vorn_consts.h"
#include "map/build_grid.h"
#include "map/floating_world_game_object.h"
#include "map/world_zone.h"
#include "world/world_game_object.h"

using engine::Among;
using engine::Collider;
using engine::Physics;
using engine::SceneObject;
using engine::Shape;

namespace {

constexpr float CELL = BuildGrid::BUILD_GRID_SIZE;

// The box leaves 1.6 free on each side of a 32 wide cell, so neighbours may touch or slightly
// overlap. The cell centred on 0 is tested from -14.4 to 14.4, and a wall that starts at 15 leaves
// it free.
Shape BoxOfCell(glm::vec2 pos) { return Shape::Box(pos, BuildGrid::GRID_CHECK_BOX_SIZE); }

// Hands over the colliders on an object and below it that would be in the world if the object were, until the
// function answers true. Those of a floating object are all switched off, and count all the same.
template <class Visit>
bool AnyShownCollider(const SceneObject& object, bool floating, Visit visit) {
    for (engine::Component* component : object.components()) {
        Collider* collider = component->As<Collider>();
        if (collider && (floating || collider->enabled()) && visit(*collider)) return true;
    }
    // Asks for the child's own switch, not whether its parents are active, so a culled object
    // still yields its colliders while a hidden child is left out with everything below it.
    return std::ranges::any_of(object.children(), [&](const SceneObject* child) {
        return child->active_self() && !child->destroying() && AnyShownCollider(*child, floating, visit);
    });
}

template <class Visit>
bool AnyShownCollider(const WorldGameObject& wgo, Visit visit) {
    return AnyShownCollider(wgo.object(), wgo.object().GetComponent<FloatingWorldGameObject>() != nullptr,
                            visit);
}

// One shown build collider anywhere on the object is enough to make its default layer stop
// counting.
int CountedLayer(Ref<WorldGameObject> wgo) {
    return BuildGrid::WGOHasBuildCollider(wgo) ? VornConsts::BUILD_COLLIDERS_LAYER
                                               : VornConsts::DEFAULT_LAYER;
}

// What takes up ground within a shape.
BuildGrid::Colliders FindObstacles(const Shape& shape) {
    // Searches both masks, because the layer that counts is known only once a collider's owner is
    // found.
    BuildGrid::Colliders found =
        Physics::Find(shape, VornConsts::WALLS_MASK | VornConsts::BUILD_COLLIDERS_MASK);
    std::erase_if(found, [](const Collider* collider) {
        return BuildGrid::SkipCollider(*collider) ||
               collider->object().GetComponentInParent<FloatingWorldGameObject>();
    });
    return found;
}

// The colliders of the sub-zone or, without one, of the zone within a shape.
BuildGrid::Colliders FindZone(const Shape& shape, const std::string& zone_id,
                              const std::string& sub_zone_id) {
    BuildGrid::Colliders found = Physics::Find(shape, VornConsts::ZONES_MASK);
    std::erase_if(found, [&](const Collider* collider) {
        // A sub-zone is matched by its id alone; zone_id and the zone's availability matter only
        // without one.
        if (!sub_zone_id.empty()) {
            const auto* sub_zone = collider->object().GetComponent<WorldSubZone>();
            return !sub_zone || sub_zone->sub_zone_id != sub_zone_id;
        }
        const auto* zone = collider->object().GetComponent<WorldZone>();
        return !zone || zone->id != zone_id || !zone->IsAvailableForBuild();
    });
    return found;
}

void Cover(engine::CellGrid& cells, const BuildGrid::Colliders& colliders) {
    for (const Collider* collider : colliders) cells.Cover(collider->shape());
}

}  // namespace

bool BuildGrid::IsCellBusy(glm::vec2 pos) { return !FindObstacles(BoxOfCell(pos)).empty(); }

bool BuildGrid::IsCellBusy(glm::vec2 pos, std::span<Collider* const> target_colliders) {
    const Shape box = BoxOfCell(pos);
    // Tests the shapes directly instead of asking Physics, so switched off colliders can be
    // tested. The overlap comes first, as SkipCollider may have to walk the whole owner.
    return std::ranges::any_of(target_colliders, [&](const Collider* collider) {
        return collider->shape().Overlaps(box) && !SkipCollider(*collider);
    });
}

bool BuildGrid::SkipCollider(const Collider& collider, Ref<WorldGameObject> owner) {
    if (!owner) owner = collider.object().GetComponentInParent<WorldGameObject>(Among::All);
    // A collider with no world object above it is not skipped, whatever its layer.
    return owner && collider.object().layer() != CountedLayer(owner);
}

bool BuildGrid::WGOHasBuildCollider(Ref<WorldGameObject> wgo) {
    return wgo && AnyShownCollider(*wgo, [](const Collider& collider) {
               return collider.object().layer() == VornConsts::BUILD_COLLIDERS_LAYER;
           });
}

BuildGrid::Colliders BuildGrid::CountedColliders(WorldGameObject& wgo) {
    const int layer = CountedLayer(&wgo);
    Colliders counted;
    AnyShownCollider(wgo, [&](Collider& collider) {
        if (collider.object().layer() == layer) counted.push_back(&collider);
        // Answering false keeps the walk going to the last collider.
        return false;
    });
    return counted;
}

std::vector<glm::ivec2> BuildGrid::CellsOf(WorldGameObject& wgo, glm::vec2 origin) {
    const Colliders colliders = CountedColliders(wgo);
    engine::Rect bounds;
    for (const Collider* collider : colliders) bounds.Add(collider->shape().bounds());
    if (bounds.empty()) return {};

    // Cells are centred on multiples of 32, so rounding outwards and adding 1 takes in both end
    // cells. Bounds from -48 to 48 give low -2 and size 5; the outer two cells then stay
    // uncovered, since their boxes end at 49.6 from the origin, and cells -1 to 1 remain.
    const glm::ivec2 low(glm::floor((bounds.min - origin) / CELL));
    const glm::ivec2 size = glm::ivec2(glm::ceil((bounds.max - origin) / CELL)) - low + 1;
    engine::CellGrid grid(origin + glm::vec2(low) * CELL, size.x, size.y, CELL, GRID_CHECK_BOX_SIZE.x);
    Cover(grid, colliders);
    std::vector<glm::ivec2> cells;
    for (int column = 0; column < size.x; ++column) {
        for (int row = size.y - 1; row >= 0; --row) {
            if (grid.covered(column, row)) cells.push_back(low + glm::ivec2(column, row));
        }
    }
    return cells;
}

std::vector<glm::ivec2> BuildGrid::CellsWithin(float radius) {
    // Two cells of the overlay are less than 200 apart on either axis, so a longer reach would add
    // nothing there. A radius of 2 gives 13 cells, a radius of 0 just the totem's own.
    const int reach = std::min(engine::ToInt(std::abs(radius)), 2 * SCAN_AREA_SIZE);
    std::vector<glm::ivec2> cells;
    for (int x = -reach; x <= reach; ++x) {
        for (int y = -reach; y <= reach; ++y) {
            if (static_cast<float>(x * x + y * y) <= radius * radius) cells.emplace_back(x, y);
        }
    }
    return cells;
}

bool BuildGrid::IsCellInZone(glm::vec2 pos, const std::string& zone_id, const std::string& sub_zone_id) {
    return !FindZone(BoxOfCell(pos), zone_id, sub_zone_id).empty();
}

void BuildGrid::CoverBusyCells(engine::CellGrid& cells) {
    // One query for the whole grid replaces one for each cell.
    Cover(cells, FindObstacles(Shape::Box(cells.bounds())));
}

void BuildGrid::CoverLanes(engine::CellGrid& cells) {
    Colliders lanes = Physics::Find(Shape::Box(cells.bounds()), VornConsts::BUILD_COLLIDERS_MASK);
    // A lane is a build collider that belongs to no world object. Inactive owners are searched
    // too, or a collider of a culled object could pass for a lane.
    std::erase_if(lanes, [](const Collider* collider) {
        return collider->object().GetComponentInParent<WorldGameObject>(Among::All) != nullptr;
    });
    Cover(cells, lanes);
}

void BuildGrid::CoverZoneCells(engine::CellGrid& cells, const std::string& zone_id,
                               const std::string& sub_zone_id) {
    Cover(cells, FindZone(Shape::Box(cells.bounds()), zone_id, sub_zone_id));
}
