/*
 * Builds the road graph out of the designer's points below the world object. A scan clears the
 * graph, resets every point, marks those at either end of a link, and only then makes nodes and
 * adds them. InitNode follows the links by itself, so a node may exist before the scan's loop
 * comes to its point.
 */
#include "characters/paths/gd_point_graph.h"

#include <cmath>

#include "engine/scene/scene_object.h"
#include "game/main_game.h"
#include "map/gd_point.h"
#include "world/world.h"

TYPE(GDPointGraph, engine::PointGraph);

namespace {

constexpr int NODE_UNITS = 1000;  // in a pixel

glm::ivec3 NodePosition(const GDPoint& point) {
    // Doubles keep the thousandths that a float would lose at large coordinates.
    const glm::dvec3 at = glm::dvec3(point.object().position()) * double{NODE_UNITS};
    // Depths that come to less than one pixel, negative ones too, are flattened to 0: 0.9 gives
    // 900 units and so 0, while 1000 stays 1000000.
    const int z = RoundToInt(at.z);
    return {RoundToInt(at.x), RoundToInt(at.y), z < NODE_UNITS ? 0 : z};
}

void MarkWaypoints(GDPoint& point) {
    for (const Ref<GDPoint>& next : point.next_gd_points) {
        point.is_graph_waypoint = true;
        if (next) {
            next->is_graph_waypoint = true;
        } else {
            LogError("GDPoint ", point.object().name(), " has a null next_gd_point!");
        }
    }
}

}  // namespace

void GDPointGraph::ScanInternal() {
    Clear();
    if (!MainGame::me || !MainGame::me->world)
        return LogInfo("GDPointGraph: ScanInternal skipping, has no world");

    const auto points = MainGame::me->world->object().GetComponentsInChildren<GDPoint>(engine::Among::All);
    // The reset needs a loop of its own: marking reaches other points, and a later reset would
    // wipe out such a mark.
    for (GDPoint* point : points) {
        point->is_graph_waypoint = false;
        point->DeInitNode();
    }
    for (GDPoint* point : points) MarkWaypoints(*point);
    for (GDPoint* point : points) {
        if (!point->is_graph_waypoint) continue;
        point->InitNode();
        AddNode(point->node(), NodePosition(*point));
    }
    LogInfo("GDPointGraph: ScanInternal finished correctly! Nodes count: ", points.size(), " (", node_count(),
            "/", node_count(), ")");
}

void GDPoint::InitNode() {
    // Ends the recursion where roads form a ring, because a point stores its node before it
    // follows its links.
    if (node()) return;
    *_node = Shared<GDPointNode>::Make(this);
    for (const Ref<GDPoint>& next : next_gd_points) {
        if (!next) {
            LogError("Found a null next_gd_point at object name = ", object().name());
            continue;
        }
        next->InitNode();
        // The cost is the distance rounded up to a whole number, so 12.3 costs 13.
        node()->Connect(next->node().get(), static_cast<std::uint32_t>(std::ceil(Distance(next))));
    }
}
