// The map of the parish: what stops the player, and what follows when it is changed in Tiled.

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <nlohmann/json.hpp>
#include <set>

#include "characters/player_character.h"
#include "data/definitions/object_definition.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/render/tile_map.h"
#include "engine/resources/resources.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/build_grid.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "play/road.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

namespace {

// Tests the parish map through what the game makes of it: colliders, camera, build grid,
// interactions and zones. Some tests send a player against fences, posts and doors, others ask
// physics directly by flooding outwards from a point. Two of them also read the Tiled file itself,
// one to compare reachable places with the painted ground, the other to move houses and load the
// changed map. World positions grow upwards and are in units of MAP_CELL per cell, while Tiled
// counts downwards from the upper left, so the two have to be converted wherever they meet.
constexpr float MAP_CELL = VornConsts::GRID_SIZE;

nlohmann::json ParishMap() {
    for (const engine::ContentFile& file : engine::Resources::Files("maps")) {
        if (file.name == "parish") return nlohmann::json::parse(file.ReadText());
    }
    // Without a map of that name the caller gets a JSON null.
    return {};
}

// Every place, a quarter of a cell apart, to which somebody thinner than the keeper can get from here. What
// can be felled or walks away does not count as a wall.
std::vector<glm::vec2> AllPlacesReachedFrom(glm::vec2 start) {
    const auto is_wall = [](engine::Collider* met) {
        return !met->trigger() && !met->object().GetComponentInParent<WorldGameObject>();
    };
    // Stops a flood that has found a gap in the edge. The caller then sees places beyond the map
    // and fails on them, where otherwise the search might never end.
    constexpr std::size_t MORE_THAN_THE_MAP = 100'000;
    std::vector<glm::vec2> reached{start};
    std::set<std::pair<long, long>> tried;
    // The result is also the queue: places found are appended and searched from in their turn. The
    // loop goes by index because appending may move the vector's storage.
    for (std::size_t i = 0; i < reached.size() && i < MORE_THAN_THE_MAP; ++i) {
        for (const glm::vec2 step : {glm::vec2(1, 0), {-1, 0}, {0, 1}, {0, -1}}) {
            const glm::vec2 next = reached[i] + step * (MAP_CELL / 4);
            // Rounding to whole units, counted from the start, makes a place reached by two ways
            // the same one despite small float errors. Blocked places are remembered too, so none
            // is asked about twice.
            if (!tried.emplace(std::lround(next.x - start.x), std::lround(next.y - start.y)).second) continue;
            // The radius is half a step, so the circles of neighbouring places touch, and even a
            // thin wall straight across the way cannot slip between them.
            const auto met = engine::Physics::Find(engine::Shape::Circle(next, MAP_CELL / 8), ~0u);
            if (std::ranges::none_of(met, is_wall)) reached.push_back(next);
        }
    }
    return reached;
}

TEST(ParishMap, WaterWallsAndTheEdgeStopThePlayer) {
    TestWorld world({}, {.real_world = true});
    const nlohmann::json map = ParishMap();
    const std::vector<std::uint32_t> ground = map["layers"][0]["data"];
    const int width = map["width"];
    // As Tiled counts: cells from the upper left corner.
    const auto on_map = [](glm::vec2 place) {
        // The world's origin lies at (2, 42) in Tiled's cells. A place at 10 cells right and 12 up
        // comes out as (12, 30).
        return glm::vec2(place.x / MAP_CELL + 2, 42 - place.y / MAP_CELL);
    };
    // By the colour that is painted there; the jetty lies over some.
    constexpr std::uint32_t WATER = 0xff855c4a;
    const auto tiles = engine::Resources::Load<engine::TileSet>("ground");
    const auto is_in_water = [&](glm::vec2 at) {
        constexpr std::uint32_t MIRRORED = 0xf0000000;
        // The top four bits of a cell in Tiled are flags for mirroring and turning. What remains
        // counts from 1, with 0 for an empty cell, so an empty cell ends up as -1 here.
        const int tile = int(ground.at(int(at.y) * width + int(at.x)) & ~MIRRORED) - 1;
        // The fraction of the cell becomes a pixel in the tile: with tiles of 32 pixels, 12.25
        // gives pixel 8.
        const glm::ivec2 within = (at - glm::floor(at)) * float(tiles->tile_size);
        const bool is_on_jetty = at.x > 63 && at.x < 67.2f && at.y > 29.4f && at.y < 30.6f;
        // The test for an empty cell comes first and keeps a negative tile out of the picture
        // lookup. In a set of 10 columns, tile 23 is in column 3 of row 2.
        return tile >= 0 && !is_on_jetty &&
               tiles->picture.At(tile % tiles->columns * tiles->tile_size + within.x,
                                 tile / tiles->columns * tiles->tile_size + within.y) == WATER;
    };
    for (const glm::vec2 place : AllPlacesReachedFrom(Road::Tagged("lych_gate")->pos())) {
        const glm::vec2 at = on_map(place);
        // This has to come before the question about water, which looks the cell up in the ground
        // layer and needs it to be on the map.
        ASSERT_TRUE(at.x > 3 && at.x < 85 && at.y > 3 && at.y < 65)
            << "off the map at " << at.x << ", " << at.y;
        ASSERT_FALSE(is_in_water(at)) << at.x << ", " << at.y;
    }
    for (const char* door : {"tp_cottage_b", "tp_church_b", "tp_mortuary_b"})
        EXPECT_LT(AllPlacesReachedFrom(Road::Tagged(door)->pos()).size(), 14u * 9 * 16) << door;
}

TEST(ParishMap, TheViewRestsOnARoomWhereverThePlayerStandsInIt) {
    TestWorld world({}, {.real_world = true});
    for (const char* door : {"tp_cottage_b", "tp_church_b", "tp_mortuary_b"}) {
        const glm::vec2 middle = Road::Tagged(door)->pos();
        std::vector<float> seen;
        for (const float aside : {-3.0f, 3.0f}) {
            world.MovePlayerTo(middle / MAP_CELL + glm::vec2(aside, 1));
            // The camera gets time to come to rest before it is read.
            world.Wait(2);
            seen.push_back(MainGame::me->world_cam->object().position().x);
        }
        EXPECT_NEAR(seen[0], seen[1], 1) << door;
        EXPECT_LE(seen[0], middle.x + 1) << door << ", and the HUD has room on the left";
    }
}

TEST(ParishMap, NoPostCatchesAWalker) {
    TestWorld world({}, {.real_world = true});
    TestPlayer you(world);
    const auto gate = glm::vec2(Road::Tagged("lych_gate")->pos()) / MAP_CELL;
    // The second value is where he starts, in cells from the gate, the third how he steers. (0.8,
    // 0.6) has length 1, as the straight ways do.
    for (const auto& [past, from, way] :
         {std::tuple("the fence, leaning on it", glm::vec2(-5, 2), glm::vec2(0.8f, 0.6f)),
          {"the fence, leaning on it", {5, 2}, {-0.8f, 0.6f}},
          {"the left post of the gate", {-1.2f, 1}, {0, 1}},
          {"the right post of the gate", {1.2f, 1}, {0, 1}}}) {
        world.MovePlayerTo(gate + from);
        you.Steer(way);
        you.Wait(4);
        you.Steer({0, 0});
        EXPECT_GT(world.player().pos().y / MAP_CELL, gate.y + 5) << past << " from " << from.x;
    }
}

TEST(ParishMap, TheCornersOfFencesAreClosed) {
    TestWorld world({}, {.real_world = true});
    TestPlayer you(world);
    for (const auto& [fence, side, inwards] :
         {std::tuple("the churchyard, on the left", glm::vec2(27, 22.3f), 1.0f),
          {"the churchyard, on the right", {53, 22.3f}, -1.0f},
          {"the work yard", {6, 20.3f}, 1.0f}}) {
        world.MovePlayerTo(side - glm::vec2(inwards, 0));
        you.Steer({inwards, 0});
        you.Wait(1);
        you.Steer({0, 0});
        // The factor makes one comparison fit both sides. Stopped at 26.5 before the left fence at
        // 27 he gets -0.5, and at 53.5 before the right one at 53 also -0.5.
        EXPECT_LT((world.player().pos().x / MAP_CELL - side.x) * inwards, 0) << fence;
    }
}

TEST(ParishMap, NothingIsBuiltOnTheLanes) {
    TestWorld world({}, {.real_world = true});
    world.MovePlayerTo({40, 14});
    for (const auto& [what, cell, is_free] : {std::tuple("grass", glm::vec2(31.5f, 15), true),
                                              {"the lane to the crypt", {34.2f, 15}, false},
                                              {"the lane to the church", {40, 17}, false},
                                              {"the lane to the mere", {50, 12}, false},
                                              {"the porter's way into the yard", {18, 12}, false},
                                              {"the yard beside it", {18, 13}, true}}) {
        // The two free cells guard against a grid that calls everything busy.
        EXPECT_EQ(!BuildGrid::IsCellBusy(cell * MAP_CELL), is_free) << what;
    }
}

TEST(ParishMap, AStepAwayFromAnythingSomethingAnswers) {
    constexpr float STEP = 75;
    TestWorld world({}, {.real_world = true});
    std::set<std::string> seen;
    int places = 0;
    // A copy is walked, since the steps below may add or remove objects.
    for (const Ref<WorldGameObject>& thing : std::vector(WorldMap::objs())) {
        // The insertion stands last, so a kind is marked as seen only by a thing that passes the
        // other conditions, and each kind is tried once.
        if (!thing || thing->is_player() || !thing->obj_def || thing->obj_def->IsNotInteractive(thing) ||
            !seen.insert(thing->obj_id).second)
            continue;
        for (const Direction side : {Direction::Left, Direction::Right, Direction::Up, Direction::Down}) {
            const glm::vec2 way = VecTools::ToVec(side);
            glm::vec2 beside = thing->pos();
            const auto is_blocked = [&] {
                const auto body = engine::Shape::Circle(beside, PlayerCharacter::PLAYER_RADIUS);
                return !engine::Physics::Find(body, VornConsts::WALLS_MASK).empty();
            };
            while (is_blocked()) beside += way * 4.0f;
            // If the first free spot is more than a cell from the thing's position, that side is
            // left out.
            if (glm::distance(beside, thing->pos()) > MAP_CELL) continue;
            ++places;
            world.MovePlayerTo((beside + way * STEP) / MAP_CELL);
            for (const Direction look : {side, Direction::Up}) {
                world.character().LookAt(look);
                world.Step(6);
                // Anything may answer, not only this thing, as its neighbours can be nearer.
                EXPECT_TRUE(world.character().components().interaction().nearest())
                    << engine::Join(thing->obj_id, ", from ", side, ", looking ", look);
            }
        }
    }
    // Keeps the test from passing because nearly every side was skipped.
    EXPECT_GT(places, 80);
}

TEST(ParishMap, AHouseThatIsMovedTakesItsDoorAndItsPeopleAlong) {
    const std::map<std::string, glm::vec2> moves{{"home", {3, -1}}, {"stall", {-5, 4}}};
    glm::vec2 door, osk, post;
    const auto post_of_osk = [] {
        return glm::vec2(WorldMap::GetGDPointByGDTag("osk_stall")->object().position());
    };
    nlohmann::json map;
    {
        // The first world only supplies the old positions and the map. It is gone before the
        // second one is built.
        TestWorld world({}, {.real_world = true});
        door = Road::Tagged("tp_cottage_a")->pos(), osk = Road::Nearest("osk")->pos(), post = post_of_osk();
        map = ParishMap();
    }
    for (nlohmann::json& thing : map["layers"][3]["objects"]) {
        const auto move = moves.find(thing.value("name", ""));
        if (move == moves.end()) continue;
        // A cell is 32 pixels in Tiled, whose y grows downwards, hence the minus below. The home's
        // (3, -1) becomes 96 to the right and 32 down.
        thing["x"] = thing["x"].get<float>() + 32 * move->second.x;
        thing["y"] = thing["y"].get<float>() - 32 * move->second.y;
    }

    TestWorld world({{"maps/parish.tmj", map.dump()}}, {.real_world = true});
    const auto expect_moved = [&](glm::vec2 now, glm::vec2 before, const char* house) {
        EXPECT_LT(glm::distance(now, before + moves.at(house) * MAP_CELL), 4) << house;
    };
    expect_moved(Road::Nearest("osk")->pos(), osk, "stall");
    expect_moved(post_of_osk(), post, "stall");

    TestPlayer you(world);
    ASSERT_TRUE(you.Interact(Road::Tagged("tp_cottage_b")));
    world.Step(25, 0.1f);
    expect_moved(world.player().pos(), door, "home");
    // He walks to where the door used to be, so the old site has to be open ground now.
    ASSERT_TRUE(you.WalkTo(door, 20));
    ASSERT_TRUE(you.Interact(Road::Tagged("tp_cottage_a")));
    world.Step(25, 0.1f);
    EXPECT_EQ(world.player().GetMyWorldZoneId(), "home");
}

}  // namespace
