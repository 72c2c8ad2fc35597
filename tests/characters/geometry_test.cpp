// What characters work out without a world: sides and crossings, the shapes of paths, shots and view fans.

#include <cmath>

#include "characters/combat/combat_component.h"
#include "characters/ground_physics.h"
#include "characters/paths/astar_tools.h"
#include "characters/paths/path_modifiers.h"
#include "characters/paths/vector_math_xy.h"
#include "characters/tasks/shot_directions.h"
#include "characters/visibility_sector.h"
#include "engine/paths/grid_graph.h"
#include "engine/paths/paths.h"
#include "engine/physics/box_collider.h"
#include "foundation/text/vector_text.h"
#include "support/test_game.h"

namespace {

using engine::SceneObject;
using glm::vec2;
using glm::vec3;
using Points = std::vector<vec3>;
using Smooth = SimpleSmoothModifierXY;

// Takes the points by value, so a shared constant such as detour can go through a modifier more
// than once, and returns whatever Apply left in the path.
Points Modified(engine::PathModifier& modifier, Points points) {
    engine::Path path;
    path.points = std::move(points);
    modifier.Apply(path);
    return path.points;
}

// Compares x and y only, with a tolerance of 0.001. The size check comes first because the loop
// indexes both lists by one counter; when it fails, it leaves this helper only and the calling
// test goes on. A NaN coordinate fails too, since no comparison with NaN holds.
void ExpectPoints(const Points& found, const std::vector<vec2>& wanted) {
    ASSERT_EQ(found.size(), wanted.size());
    for (std::size_t i = 0; i < found.size(); ++i)
        EXPECT_LT(glm::distance(vec2(found[i]), wanted[i]), 0.001f) << engine::Join(i, ": ", found[i]);
}

template <class T>
T& Make() {
    return SceneObject::Create("thing").AddComponent<T>();
}

void Wall(vec2 center, vec2 size) {
    auto& wall = Make<engine::BoxCollider>();
    wall.SetTrigger(false);
    wall.SetSize(size);
    wall.object().SetXY(center);
}

TEST(VectorMathXY, TellsSidesAndCrossings) {
    using namespace VectorMathXY;
    // Going from a to b, towards +x, the point right lies at y = -1 and its negation on the left.
    // The point on is past b and at another height, so it is colinear only for a check that takes
    // the endless line and ignores z.
    const vec3 a(0), b(4, 0, 0), on(9, 0, 5), right(1, -1, 0);
    EXPECT_TRUE(RightXY(a, b, right) && IsClockwiseXY(a, b, right) && !RightOrColinearXY(a, b, -right));
    EXPECT_TRUE(RightOrColinearXY(a, b, on) && IsClockwiseMarginXY(a, b, on) && IsColinearXY(a, b, on));
    EXPECT_FALSE(RightXY(a, b, on) || IsClockwiseXY(a, b, on));

    bool meets = false;
    // The crossing at x = 1 is a quarter of the way along the first segment, so its height is a
    // quarter of 8, which is 2. The second segment merely touches with its end at y = 0, and that
    // counts as meeting.
    EXPECT_EQ(SegmentIntersectionPointXY(a, vec3(4, 0, 8), {1, 0, 0}, {1, 3, 0}, &meets), vec3(1, 0, 2));
    EXPECT_TRUE(meets);
    // Begun at y = 1, the upright segment misses the first one. The factor below treats both as
    // endless lines and still finds the crossing, at 1 / 4 = 0.25.
    EXPECT_FALSE(SegmentsIntersectXY(a, b, {1, 1, 0}, {1, 3, 0}));
    EXPECT_EQ(LineIntersectionFactorXY(a, b, {1, 1, 0}, {1, 3, 0}), 0.25f);
    // Parallel lines have no crossing, which this overload reports as -1.
    EXPECT_EQ(LineIntersectionFactorXY(a, b, {0, 1, 0}, {5, 1, 0}), -1);

    // Nodes lie so far apart that their products need 64 bits.
    const glm::ivec3 start(0), end(4'000'000, 0, 0), below(1'000'000, -1'000'000, 0),
        above(1'000'000, 3'000'000, 0);
    float along_first = 0, along_second = 0;
    EXPECT_TRUE(LineIntersectionFactorXY(start, end, below, above, along_first, along_second));
    // The first segment is met after 1 of its 4 million units; the second climbs from -1 to 3
    // million and reaches y = 0 after 1 of its 4.
    EXPECT_EQ(vec2(along_first, along_second), vec2(0.25f, 0.25f));
    EXPECT_TRUE(SegmentsIntersectXY(start, end, below, above));
    // These overlap between end / 2 and end, but segments on one line do not count as crossing.
    EXPECT_FALSE(SegmentsIntersectXY(start, end, end / 2, end * 2));
    // The ray starts at y = 3'000'000 and points further up, away from the line at y = 0. The
    // answer is NaN, which needs isnan because NaN equals nothing, not even itself.
    EXPECT_TRUE(std::isnan(LineRayIntersectionFactorXY(start, end, above, above + (above - below))));
}

TEST(PathModifiers, SmoothInFourWays) {
    TestGame game;
    const Points line{{0, 0, 0}, {10, 0, 0}}, corner{{0, 0, 0}, {8, 0, 0}, {8, 8, 0}};
    const Points stutter{{0, 0, 0}, {0, 0, 0}, {4, 0, 0}};
    using enum Smooth::SmoothType;
    // One subdivision adds the midpoints (4, 0) and (8, 4) to the corner path. Smoothing then
    // pulls (8, 0) towards (6, 2), the mean of those neighbours: strength 0.5 goes half way, to
    // (7, 1), while 5 acts like 1 and stops at (6, 2). Bezier keeps the given points and bulges
    // outside the corner. Thirteen offset iterations hand the path back as it came. In the last
    // case the doubled first point must not add a point of its own.
    const struct {
        Smooth::SmoothType type;
        bool uniform;
        int iterations;
        float strength;
        const Points& path;
        std::vector<vec2> wanted;
    } cases[] = {
        {Simple, true, 0, 0, line, {{0, 0}, {2, 0}, {4, 0}, {6, 0}, {8, 0}, {10, 0}}},
        {Simple, false, 1, 0.5f, corner, {{0, 0}, {4, 0}, {7, 1}, {8, 4}, {8, 8}}},
        {Simple, false, 1, 5, corner, {{0, 0}, {4, 0}, {6, 2}, {8, 4}, {8, 8}}},
        {Bezier, false, 0, 0, corner, {{0, 0}, {4, -1.2f}, {8, 0}, {9.2f, 4}, {8, 8}}},
        {OffsetSimple, false, 1, 0, corner, {{0, 0}, {8, -0.2f}, {8.2f, 0}, {8, 8}}},
        {OffsetSimple, false, 13, 0, corner, {{0, 0}, {8, 0}, {8, 8}}},
        {CurvedNonuniform, false, 0, 0, stutter, {{0, 0}, {1.95f, 0}, {4, 0}}},
    };
    for (const auto& test : cases) {
        // Prints the index of the failing case. The loop variable has to stay a reference, or this
        // pointer difference would mean nothing.
        SCOPED_TRACE(&test - cases);
        auto& smoother = Make<Smooth>();
        smoother.smoothType = test.type;
        smoother.uniformLength = test.uniform;
        smoother.subdivisions = 1;
        smoother.iterations = test.iterations;
        smoother.strength = test.strength;
        ExpectPoints(Modified(smoother, test.path), test.wanted);
        // A single point has no segment to divide and must come back as it is under each setting.
        ExpectPoints(Modified(smoother, {{3, 4, 0}}), {{3, 4}});
    }
}

TEST(PathModifiers, CutWhatOneCanSeePast) {
    TestGame game;
    const Points detour{{0, 0, 0}, {0, 50, 0}, {0, 100, 0}, {50, 100, 0}, {100, 100, 0}};
    auto& modifier = Make<RaycastModifierXY>();
    ExpectPoints(Modified(modifier, detour), {{0, 0}, {100, 100}});
    // The box covers x 10 to 100 and y 0 to 90. It blocks the diagonal but leaves 10 units beside
    // both legs of the detour, so only the corner (0, 100) has to stay.
    Wall({55, 45}, {90, 90});
    ExpectPoints(Modified(modifier, detour), {{0, 0}, {0, 100}, {100, 100}});
}

TEST(PathModifiers, PullAPathTightRoundAWall) {
    TestGame game;
    SceneObject& paths = engine::Resources::LoadTemplate("paths")->Clone(nullptr);
    paths.GetComponent<engine::Paths>()->scan_on_startup = false;
    Wall({100, 0}, {20, 100});
    // The wall must stand before this refresh, or the grid would not know of it.
    AStarTools::RefreshPlayerGraph({0, 0}, {200, 0});
    SceneObject& walker = Make<FunnelModifierXY>().object();
    // Shared with the callback, which may run in a later frame. If no path arrives the list stays
    // empty, and the size check below stops the test before back() is called.
    const auto found = std::make_shared<Points>();
    // The mask has one bit per graph, so the search keeps to the player's graph.
    walker.AddComponent<engine::Seeker>().StartPath({0, 0}, {200, 0}, 1 << AStarTools::PLAYER_GRAPH_N,
                                                    [found](engine::Path& path) { *found = path.points; });
    game.Step(10);

    // The wall spans y -50 to 50 across the straight way, so at least one turn is needed. The
    // upper bound shows the tightening: a walk of 200 units from node to node would have far more
    // points.
    ASSERT_GE(found->size(), 3u);
    EXPECT_LE(found->size(), 8u);
    EXPECT_EQ(found->back(), vec3(200, 0, 0));
    for (std::size_t i = 1; i < found->size(); ++i)
        EXPECT_FALSE(GroundPhysics::IsWallBetween((*found)[i - 1], (*found)[i]));
}

TEST(AStarTools, LaysThePlayersGridAroundHisWalk) {
    TestGame game;
    SceneObject& paths = engine::Resources::LoadTemplate("paths")->Clone(nullptr);
    auto& grid = *paths.FindChild("player")->GetComponent<engine::GridGraph>();
    // A huge walk goes first to show that the next refresh sets centre and size afresh.
    AStarTools::RefreshPlayerGraph({0, 0}, {90'000, 90'000});
    AStarTools::RefreshPlayerGraph({0, 0}, {100, 40});
    // The middle of the walk, (50, 20), snaps to multiples of 16. Halves go to the even multiple:
    // below, 8 is 0.5 steps and becomes 0, while 24 is 1.5 steps and becomes 32.
    EXPECT_EQ(grid.center, vec3(48, 16, 0));
    // 38 by 30 nodes of 8 units cover 304 by 240, about 100 units beyond the walk on every side.
    EXPECT_EQ(vec3(grid.width, grid.depth, grid.node_size), vec3(38, 30, 8));
    AStarTools::RefreshPlayerGraph({8, 24}, {8, 24});
    EXPECT_EQ(grid.center, vec3(0, 32, 0));

    AStarTools::RefreshGraph(AStarTools::GD_GRAPH_N, {0, 0}, {1, 1});
    // With three graphs the last index is 2. Unusable indices end in a log line, not a crash.
    AStarTools::RefreshGraph(3, {0, 0}, {1, 1});
    EXPECT_TRUE(game.Logged("no grid graph") && game.Logged("because current graphs length = 3"));
}

TEST(ShotDirections, SpreadAroundAndInFans) {
    using namespace ShotDirections;
    // Around steps by 360 / 3 from the given direction, so 210 reads as -150. An odd fan begins in
    // the middle and alternates sides; an even one has no middle shot and starts half a step off,
    // at -90 - 5 and -90 + 5. DominantAxis prefers the vertical on a tie and points up for a zero
    // vector.
    const std::pair<std::vector<vec2>, std::vector<float>> cases[] = {
        {Around({0, 2}, 3), {90, -150, -30}},
        {Fan({1, 0}, 5, 10), {0, 10, -10, 20, -20}},
        {Fan({0, -1}, 4, 10), {-95, -85, -105, -75}},
        {{DominantAxis({0.6f, -0.8f}), DominantAxis({0.9f, 0.1f}), DominantAxis({0.7f, 0.7f}),
          DominantAxis({0, 0})},
         {-90, 0, 90, 90}},
    };
    for (const auto& [shots, angles] : cases) {
        ASSERT_EQ(shots.size(), angles.size());
        for (std::size_t i = 0; i < shots.size(); ++i) {
            EXPECT_NEAR(GroundPhysics::AngleOf(shots[i]), angles[i], 0.01f);
            EXPECT_NEAR(glm::length(shots[i]), 1, 0.001f);
        }
    }
}

TEST(CombatCollider, TurnsWithTheCharacter) {
    TestGame game;
    auto& blade = Make<CombatCollider>();
    // Facings snap to quarter turns and then gain 90; both 45 and -45 snap to 0. With the exact
    // setting -30.7 still loses its fraction and gives -30 + 90 = 60.
    for (const auto& [facing, exact, turn] :
         {std::tuple(44.f, false, 90.f), {-45, false, 90}, {45, false, 90}, {-30.7f, true, 60}}) {
        blade.do_not_round_rotation = exact;
        blade.RotateCollider(facing);
        EXPECT_NEAR(blade.object().angle(), turn, 0.01f) << facing;
    }
}

TEST(VisibilitySector, SeesWhatIsInItsFanAndNotBehindAWall) {
    TestGame game;
    auto& fan = Make<VisibilitySector>();
    fan.object().SetLayer(15);
    // Scale times size gives the reach: 96 * 3 = 288 units.
    fan.object().SetLocalScale(vec3(96));
    fan.size = 3;
    fan.angle = 90;
    for (const auto& [delta, points] : {std::pair(0, 4u), {50, 8u}, {60, 10u}}) {
        fan.delta = delta;
        fan.SetRawPositions();
        EXPECT_EQ(fan.raw_dots().size(), points);
    }
    Wall({100, 50}, {10, 40});
    // Both points lie about 27 degrees off the axis, inside the 45 allowed to each side, and about
    // 224 units away. Only the line to the upper one runs through the wall, at (100, 50).
    EXPECT_TRUE(fan.IsTouching({200, -100, 0}, false));
    EXPECT_FALSE(fan.IsTouching({200, 100, 0}, false));
    // With true as the last argument walls are ignored, so the failures below come from the fan's
    // shape alone: one point is behind it, the other beyond 288.
    EXPECT_TRUE(fan.IsTouching({200, 100, 0}, true));
    EXPECT_FALSE(fan.IsTouching({-50, 0, 0}, true) || fan.IsTouching({300, 0, 0}, true));
}

}  // namespace
