/*
 * Tests path finding from the bare grid search up to seekers that report paths over several
 * frames. The search is compared on random maps with a plain one that looks at every cell. The
 * other tests build a DrawnWorld, which turns lines of text into walls and three graphs, and ask
 * its seeker for paths. The bits 1, 2 and 4 of a mask choose the drawn grid, the signposts and the
 * finer grid, while Scan() takes their index 0, 1 or 2.
 */
#include "engine/paths/paths.h"

#include <gmock/gmock.h>

#include <glm/common.hpp>
#include <queue>
#include <random>

#include "engine/paths/grid_graph.h"
#include "engine/paths/point_graph.h"
#include "engine/physics/box_collider.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Costs are whole numbers, a thousand per cell, so sums can be compared exactly; 1414 stands for
// the square root of two.
constexpr int STRAIGHT = 1000;
constexpr int DIAGONAL = 1414;

// A diagonal step also needs the two cells beside it: from (1, 1) to (2, 2) both (2, 1) and (1, 2)
// must be free. For a straight step these are the two ends themselves. Steps off the map are asked
// for too, and IsFree has to refuse them.
bool CanStep(const FreeCells& cells, glm::ivec2 from, glm::ivec2 to) {
    return cells.IsFree(to) && cells.IsFree({to.x, from.y}) && cells.IsFree({from.x, to.y});
}

// What the shortest way costs, found by looking at every cell; -1 when there is none.
int PlainSearch(const FreeCells& cells, glm::ivec2 start, glm::ivec2 goal) {
    const auto place = [&](glm::ivec2 cell) { return cell.y * cells.width() + cell.x; };
    std::vector<int> costs(std::size_t(cells.width()) * cells.height(), -1);
    // The queue hands out its greatest entry first, so costs are stored as negative numbers to get
    // the cheapest cell.
    std::priority_queue<std::tuple<int, int, int>> open;
    open.emplace(0, start.x, start.y);
    while (!open.empty()) {
        const auto [cost, x, y] = open.top();
        open.pop();
        const glm::ivec2 cell(x, y);
        if (cell == goal) return -cost;
        // The first time a cell comes out it has its least cost, so later entries for it are
        // dropped. This also drops the step to the cell itself, which the loop below makes at i =
        // 4.
        if (costs[place(cell)] >= 0) continue;
        costs[place(cell)] = -cost;
        for (int i = 0; i < 9; ++i) {
            const glm::ivec2 step(i % 3 - 1, i / 3 - 1);
            if (!CanStep(cells, cell, cell + step)) continue;
            open.emplace(cost - (step.x && step.y ? DIAGONAL : STRAIGHT), x + step.x, y + step.y);
        }
    }
    return -1;
}

}  // namespace

// The search skips nearly all cells; it must find ways as short as one that skips none.
TEST(GridSearch, FindsTheShortestWayOnRandomMaps) {
    // The fixed seed repeats the same numbers in each run, so a failing map can be found again by
    // its number.
    std::mt19937 random(7);
    // Search and areas are used again for each map, so anything left over from a map of another
    // size would show up as a wrong way.
    GridSearch search;
    CellAreas areas;
    for (int map = 0; map < 1000; ++map) {
        SCOPED_TRACE(map);
        // Long, narrow maps, lying and standing by turns.
        const glm::ivec2 size = map % 2 ? glm::ivec2(1 + random() % 140, 1 + random() % 12)
                                        : glm::ivec2(1 + random() % 12, 1 + random() % 140);
        const auto any_cell = [&] { return glm::ivec2(random() % size.x, random() % size.y); };
        FreeCells cells(size.x, size.y);
        // The count goes down by two, so at most about half of the cells are blocked, and fewer
        // where the same cell is drawn twice.
        for (int blocked = random() % (size.x * size.y); blocked > 0; blocked -= 2)
            cells.Set(any_cell(), false);
        const glm::ivec2 start = any_cell();
        const glm::ivec2 goal = any_cell();
        // Freed after the walls are set, since either may have been blocked. Both may be the same
        // cell, and the way then costs 0.
        cells.Set(start, true);
        cells.Set(goal, true);

        search.Start(cells, start, goal);
        // Works in tiny portions, so a search is interrupted and taken up again many times before
        // it ends.
        while (!search.Continue(3)) {
        }
        const std::vector<glm::ivec2> way = search.Way();
        ASSERT_TRUE(way.empty() || (way.front() == start && way.back() == goal));
        int cost = way.empty() ? -1 : 0;
        for (std::size_t i = 1; i < way.size(); ++i) {
            const glm::ivec2 step = glm::abs(way[i] - way[i - 1]);
            // The way has to be made of single steps that are allowed; the right cost alone would
            // not prove that.
            ASSERT_TRUE(std::max(step.x, step.y) == 1 && CanStep(cells, way[i - 1], way[i]));
            cost += step.x && step.y ? DIAGONAL : STRAIGHT;
        }
        ASSERT_EQ(cost, PlainSearch(cells, start, goal));

        areas.Number(cells);
        // Two cells must have the same area exactly when a way joins them.
        ASSERT_EQ(areas.At(start) == areas.At(goal), !way.empty());
    }
}

namespace {

using Drawing = std::vector<std::string>;

using Points = std::vector<glm::vec3>;

// The side of a drawn place in the world, so column 2 reaches from 20 to 30.
constexpr float NODE = 10;

// Placed nodes with one-way links between them.
class Signposts : public PointGraph {
public:
    struct Link {
        int from;
        int to;
        std::uint32_t cost;
    };
    std::vector<glm::vec2> points;
    std::vector<Link> links;

    void ScanInternal() override {
        Clear();
        // Links name their ends by index into the points, so the nodes are kept in the same order
        // until they are connected.
        std::vector<Shared<PointNode>> nodes;
        for (const glm::vec2 point : points) {
            nodes.push_back(Shared<PointNode>::Make());
            // Nodes store their position in whole thousandths, so a point at 5 is handed over as
            // 5000.
            AddNode(nodes.back(), {point * 1000.f, 0});
        }
        // Only the first node learns of the link, which makes it one-way.
        for (const Link& link : links) nodes[link.from]->Connect(nodes[link.to].get(), link.cost);
    }

    FIELDS(Signposts)
};
TYPE(Signposts, PointGraph);

// Adds its order as a point at the end of a path.
class Stamp : public PathModifier {
public:
    int order = 0;

    int Order() const override { return order; }
    void Apply(Path& p) override { p.points.push_back({order, 0, 0}); }

    FIELDS(Stamp, order)
};
TYPE(Stamp, PathModifier);

// A world drawn as text, '#' being a wall, and the three graphs of the game in it: the world as it is drawn,
// a chain of points, and a finer grid.
class DrawnWorld {
public:
    // The width is taken from the first line, so all lines must be at least that long.
    explicit DrawnWorld(const Drawing& drawing) : size(drawing[0].size(), drawing.size()) {
        for (int y = 0; y < size.y; ++y) {
            for (int x = 0; x < size.x; ++x) {
                if (drawing[y][x] == '#') AddWall({x, y});
            }
        }
        SceneObject& host = SceneObject::Create("paths");
        // Inactive until the graphs have their settings, so that the first scan already works with
        // them.
        host.SetActive(false);
        // The order in which the graphs are added gives them their index and mask.
        world = &host.AddComponent<GridGraph>();
        signposts = &host.AddComponent<Signposts>();
        fine = &host.AddComponent<GridGraph>();
        for (GridGraph* grid : {world.get(), fine.get()}) {
            // The finer grid has twice as many nodes on each side, each half as large, and so
            // covers the same ground.
            const int finer = grid == world.get() ? 1 : 2;
            // Puts the lower left corner of the drawing at the origin: four columns are 40 wide
            // with their middle at 20.
            grid->center = glm::vec3(size, 0) * NODE / 2.f;
            grid->width = size.x * finer;
            grid->depth = size.y * finer;
            grid->node_size = NODE / finer;
            grid->diameter = 0.5f;
        }
        paths = &host.AddComponent<Paths>();
        host.SetActive(true);
        game.Step();
        seeker = &SceneObject::Create("walker").AddComponent<Seeker>();
    }

    SceneObject& AddWall(glm::ivec2 place) {
        SceneObject& wall = SceneObject::Create("wall");
        wall.SetXY(PointAt(place));
        // A little smaller than its place, so that it doesn't touch the neighbouring ones.
        wall.AddComponent<BoxCollider>().SetSize(glm::vec2(NODE * 0.9f));
        return wall;
    }

    // The middle of a place in the drawing: column and row.
    glm::vec2 PointAt(glm::ivec2 place) const {
        // Lines are written from the top while y grows upwards. Of four lines the last has its
        // middle at y = 5 and the first at 35.
        return (glm::vec2(place.x, size.y - 1 - place.y) + 0.5f) * NODE;
    }

    // The path as it is reported, or an error after a second.
    Path Find(glm::vec2 start, glm::vec2 end, int graph_mask) {
        // Stays as it is if the seeker never reports, so a test sees the reason instead of an
        // empty path.
        Path found{.error_text = "no report"};
        seeker->StartPath(start, end, graph_mask, [&found](Path& path) { found = path; });
        for (int i = 0; i < 60 && seeker->searching(); ++i) game.Step();
        return found;
    }

    TestGame game;
    glm::ivec2 size;
    Ref<GridGraph> world;
    Ref<Signposts> signposts;
    Ref<GridGraph> fine;
    Ref<Paths> paths;
    Ref<Seeker> seeker;
};

}  // namespace

// S and G are start and goal, o the nodes between them. X is a goal in a wall. Where the goal can't be
// reached, the path ends at E.
TEST(Paths, FollowTheDrawnMaps) {
    const struct {
        const char* what;
        Drawing drawing;
    } cases[] = {
        {"straight across", {"...G", "..o.", ".o..", "S..."}},
        {"through a door", {"..#...", "..#...", "SoooG.", "..#..."}},
        {"not past the corners of a wall", {".ooo.", ".o#o.", ".S#G."}},
        {"not between two corners", {"S#....", "o.#...", ".oooG."}},
        {"out of a dead end", {"..###..", ".S..#G.", ".o###o.", ".ooooo."}},
        {"a goal in a wall", {"SooE#X#"}},
        {"a goal in another area", {"...#..", "SoE#.G", "...#.."}},
        {"already there", {"G"}},
    };
    for (const auto& [what, drawing] : cases) {
        SCOPED_TRACE(what);
        Drawing walls = drawing;
        glm::ivec2 start(0), goal(0);
        for (int y = 0; y < int(walls.size()); ++y) {
            for (int x = 0; x < int(walls[y].size()); ++x) {
                char& place = walls[y][x];
                if (place == 'S') start = {x, y};
                if (place == 'G' || place == 'X') goal = {x, y};
                // Leaves only walls and free places. A goal drawn as X is also a wall; the other
                // signs belong to the expected result.
                place = place == '#' || place == 'X' ? '#' : '.';
            }
        }
        DrawnWorld map(walls);
        const Path path = map.Find(map.PointAt(start), map.PointAt(goal), 1);
        ASSERT_EQ(path.error_text, "");

        Drawing drawn = walls;
        const auto draw = [&](const Node& node, char sign) {
            // Cuts a node's middle down to its column: 25 / 10 gives 2.
            const glm::ivec2 place(node.point() / NODE);
            drawn[walls.size() - 1 - place.y][place.x] = sign;
        };
        for (const Node& node : path.nodes) draw(node, 'o');
        // Later signs replace earlier ones. The goal is drawn last, so E stays visible only where
        // the path ended somewhere else, and a path of a single node shows as G.
        draw(path.nodes.front(), 'S');
        draw(path.nodes.back(), 'E');
        drawn[goal.y][goal.x] = walls[goal.y][goal.x] == '#' ? 'X' : 'G';
        EXPECT_EQ(drawn, drawing);
        EXPECT_EQ(path.points.front(), glm::vec3(map.PointAt(start), 0));
        // There is one point per node, but never fewer than two, because start and destination are
        // both kept when they share a node.
        EXPECT_EQ(path.points.size(), std::max<std::size_t>(path.nodes.size(), 2));
    }
}

TEST(Paths, EndExactlyAtTheDestinationWhenItIsFree) {
    DrawnWorld map({"....#"});
    // The ends are the exact places asked for, and only the nodes between them appear with their
    // middles.
    EXPECT_EQ(map.Find({3, 4}, {38, 1}, 1).points, (Points{{3, 4, 0}, {15, 5, 0}, {25, 5, 0}, {38, 1, 0}}));
    // This destination lies in the wall, so the path ends in the middle of the nearest free node
    // instead.
    EXPECT_EQ(map.Find({3, 4}, {42, 1}, 1).points.back(), glm::vec3(35, 5, 0));
    EXPECT_EQ(map.Find({3, 4}, {8, 8}, 1).points, (Points{{3, 4, 0}, {8, 8, 0}}));
    // Neither can be turned into a place on a grid, so the request has to fail with a message.
    for (const float nowhere : {NAN, 1e30f}) {
        EXPECT_EQ(map.Find({3, 4}, {nowhere, 5}, 1).error_text, "The destination is no place");
    }
}

TEST(Paths, EachMaskSearchesItsOwnGraph) {
    DrawnWorld map({"......", "......"});
    map.signposts->points = {{5, 5}, {50, 15}, {20, 15}};
    // Going through the second point costs 3 + 3 = 6, less than the 7 of the direct link, so the
    // search must take the detour.
    map.signposts->links = {{0, 1, 3}, {1, 2, 3}, {0, 2, 7}};
    map.paths->Scan(1);

    EXPECT_EQ(map.Find({5, 5}, {55, 5}, 1).nodes.size(), 6);
    // Nodes of the finer grid are 5 wide, so the same 60 units take 12 of them.
    EXPECT_EQ(map.Find({3, 3}, {58, 3}, 4).nodes.size(), 12);
    // On a graph of points the path begins and ends at the nodes themselves, not at the places
    // asked for.
    EXPECT_EQ(map.Find({5, 6}, {22, 15}, 2).points, (Points{{5, 5, 0}, {50, 15, 0}, {20, 15, 0}}));
    // The links lead only the other way.
    EXPECT_EQ(map.Find({20, 15}, {5, 5}, 2).error_text, "No way leads to the destination");
    EXPECT_EQ(map.Find({5, 5}, {55, 5}, 8).error_text, "There is no node to start from");

    // A second link between the same points only changes the cost.
    map.signposts->links.push_back({0, 2, 5});
    map.paths->Scan(1);
    // The direct link now costs 5 and beats the 6 of the detour.
    EXPECT_EQ(map.Find({5, 5}, {20, 15}, 2).points, (Points{{5, 5, 0}, {20, 15, 0}}));
}

TEST(Paths, ObstaclesCountFromTheNextBoxUpdateOn) {
    DrawnWorld map({".....", ".....", "....."});
    const auto steps = [&](int mask) {
        return map.Find(map.PointAt({0, 0}), map.PointAt({4, 0}), mask).nodes.size();
    };
    std::vector<Ref<SceneObject>> walls;
    for (int y = 0; y < 3; ++y) walls.push_back(&map.AddWall({2, y}));

    // Play begins without obstacles.
    map.world->collision_testing = false;
    map.paths->Scan();
    // Switching the test on again changes no node yet: the way still runs straight through the
    // walls until a box is updated.
    map.world->collision_testing = true;
    EXPECT_EQ(steps(1), 5);
    EXPECT_EQ(steps(4), 3) << "the other grid sees the wall";

    // Two requests for one box are one piece of work.
    const Rect upper_two{map.PointAt({2, 1}), map.PointAt({2, 0})};
    map.paths->UpdateArea(upper_two, 0);
    map.paths->UpdateArea(upper_two, 2);
    // The first call does the work for both requests, which leaves the second with nothing.
    EXPECT_TRUE(map.world->ContinueUpdate());
    EXPECT_FALSE(map.world->ContinueUpdate());
    EXPECT_EQ(steps(1), 7) << "through the lowest node, which lies outside of the box";

    // The wall is gone from the world, but the grid remembers it until its box is updated again.
    walls[0]->SetActive(false);
    EXPECT_EQ(steps(1), 7);
    map.paths->UpdateArea(upper_two);
    // Carries out what is waiting at once instead of over the coming frames.
    map.paths->FlushUpdates();
    EXPECT_EQ(map.paths->GetNearest(map.PointAt({2, 0}), 1).point(), glm::vec3(map.PointAt({2, 0}), 0));
    EXPECT_EQ(steps(1), 5);
}

TEST(Paths, AGridWithTooManyNodesMakesThemLarger) {
    DrawnWorld map({"..."});
    GridGraph& grid = *map.fine;
    grid.width = 6000;
    grid.depth = 1000;
    grid.node_size = 8;
    grid.diameter = 4;
    // Six million nodes of size 8 are asked for. The scan may write fewer and larger ones into the
    // grid's own fields, but the ground stays 48000 wide and the diameter, which counts in nodes,
    // still means 32 units.
    map.paths->Scan(2);
    EXPECT_LE(grid.width * grid.depth, GridGraph::MAX_NODES);
    EXPECT_EQ(grid.width * grid.node_size, 6000 * 8);
    EXPECT_EQ(grid.diameter * grid.node_size, 4 * 8);
    // Ten units inside the far corner of the ground, which must still be reached although the
    // nodes have changed.
    const glm::vec2 corner = glm::vec2(grid.center) + glm::vec2(23990, 3990);
    EXPECT_EQ(map.Find(grid.center, corner, 4).points.back(), glm::vec3(corner, 0));
}

TEST(Paths, OnlyTheNewestRequestOfASeekerReports) {
    DrawnWorld map({"....."});
    std::string reports;
    const auto ask = [&](char name, float x) {
        map.seeker->StartPath({5, 5}, {x, 5}, 1,
                              [&, name](Path& path) { reports += name + std::to_string(path.nodes.size()); });
    };
    // The second request replaces the first before a frame passes, so "a" never reports and "b"
    // does so once, with its four nodes.
    ask('a', 25);
    ask('b', 35);
    // A report never comes from within the call that asks for the path.
    EXPECT_EQ(reports, "");
    EXPECT_TRUE(map.seeker->searching());
    map.game.Step();
    EXPECT_EQ(reports, "b4");
    EXPECT_FALSE(map.seeker->searching());
    map.game.Step(3);
    EXPECT_EQ(reports, "b4");

    ask('c', 25);
    // The seeker goes while its request is waiting, and the callback must not be called after
    // that.
    DestroyNow(*map.seeker);
    map.game.Step(3);
    EXPECT_EQ(reports, "b4");
}

TEST(Paths, ModifiersChangeAFoundPathInTheirOrder) {
    DrawnWorld map({"..."});
    for (int order : {50, 10, 30, 40}) map.seeker->object().AddComponent<Stamp>().order = order;
    // The third one, with order 30, is switched off. The others must act as 10, 40, 50, whatever
    // the order they were added in.
    map.seeker->object().GetComponents<Stamp>()[2]->SetEnabled(false);
    EXPECT_EQ(map.Find({5, 5}, {15, 5}, 1).points,
              (Points{{5, 5, 0}, {15, 5, 0}, {10, 0, 0}, {40, 0, 0}, {50, 0, 0}}));
    // The signposts have no points here, so the search fails, and no stamp may be added to it.
    EXPECT_EQ(map.Find({5, 5}, {15, 5}, 2).points, Points{}) << "a failed search stays as it is";
}

// Searches that take many frames, while the world changes under them.
TEST(Paths, EverySeekerGetsItsTurn) {
    std::mt19937 random(3);
    // 150 by 150 places with up to 4000 walls, crossed from corner to corner by 20 seekers at
    // once.
    Drawing drawing(150, std::string(150, '.'));
    for (int i = 0; i < 4000; ++i) drawing[random() % 150][random() % 150] = '#';
    DrawnWorld map(drawing);
    int reports = 0;
    for (int i = 0; i < 20; ++i) {
        auto& seeker = SceneObject::Create("walker").AddComponent<Seeker>();
        seeker.StartPath({0, 0}, {1500, 1500}, 1, [&](Path& path) { reports += !path.error(); });
    }
    for (int frame = 0; frame < 2000 && reports < 20; ++frame) {
        // Asks for an update of the whole world in each frame, which must not keep the searches
        // from going on.
        map.paths->UpdateArea({{0, 0}, {1500, 1500}});
        if (frame == 5) {
            // The grid becomes smaller while searches are under way, so nodes they have already
            // seen may no longer exist.
            map.world->width = map.world->depth = 100;
            map.paths->Scan(0);
        }
        map.game.Step();
    }
    EXPECT_EQ(reports, 20);
}

TEST(Paths, GridsKnowLinesOfSightAndPortals) {
    DrawnWorld map({"....", ".#..", "...."});
    // The wall covers 10 to 20 in both directions. The line from {5, 15} to {15, 25} only touches
    // its corner at (10, 20), and that already counts as blocked.
    const struct {
        glm::vec2 from, to;
        bool blocked;
    } lines[] = {
        {{5, 5}, {35, 5}, false},  {{25, 25}, {25, 5}, false}, {{15, 5}, {35, 15}, false},
        {{5, 15}, {35, 15}, true}, {{15, 5}, {15, 25}, true},  {{5, 5}, {25, 25}, true},
        {{5, 15}, {15, 25}, true},  // past a corner
        {{25, 5}, {45, 5}, true},   // out of the grid
    };
    for (const auto& [from, to, blocked] : lines) {
        SCOPED_TRACE(testing::Message() << from.x << "," << from.y << " to " << to.x << "," << to.y);
        EXPECT_EQ(map.world->Linecast(from, to), blocked);
        // The answer must not depend on the direction.
        EXPECT_EQ(map.world->Linecast(to, from), blocked);
    }

    // Left and right are meant as seen when walking from the first node to the second.
    const auto portal = [&](glm::vec2 from, glm::vec2 to) {
        const Portal found =
            map.world->GetPortal(map.world->GetNearest(from, 0), map.world->GetNearest(to, 0)).value();
        return Points{found.left, found.right};
    };
    EXPECT_EQ(portal({5, 5}, {15, 5}), (Points{{10, 10, 0}, {10, 0, 0}}));
    EXPECT_EQ(portal({5, 15}, {5, 5}), (Points{{10, 10, 0}, {0, 10, 0}}));
    // Diagonal neighbours share just the corner (30, 10), so the portal runs across it, between
    // the middles of the two cells beside the step.
    EXPECT_EQ(portal({25, 5}, {35, 15}), (Points{{25, 15, 0}, {35, 5, 0}}));
}
