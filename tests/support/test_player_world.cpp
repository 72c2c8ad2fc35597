/*
 * Moves the player character through the world and has him use things there, by steering and
 * pressing keys alone. A walk is planned over a square mesh tested against the physics, followed
 * frame by frame, and planned anew from wherever he got stuck. Going up to a thing builds on this:
 * places around it are tried in turn, and the game's own choice of target decides whether he has
 * reached it. Interacting, working and lifting start only after that has succeeded. It all reads
 * MainGame::me, so a game has to be running.
 */
#include <algorithm>
#include <glm/geometric.hpp>
#include <optional>
#include <queue>

#include "characters/player_character.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "foundation/text/vector_text.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "support/test_player.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

namespace {

using engine::SceneObject;
using glm::vec2;

// In pixels: the mesh on which ways are planned, the room that he keeps or can do with, and how near he steps
// to a thing.
constexpr float MESH = 16, ELBOW_ROOM = 16, SQUEEZED = 12, ARMS_LENGTH = 34;
// The mesh has no edge, so this limit ends the search for a goal that can't be reached. Blocked
// spots count towards it too.
constexpr std::size_t MOST_SPOTS = 400'000;
constexpr int TRIES = 6, PATIENCE = 30;  // new plans for one walk, and frames without getting on

SceneObject& Keeper() { return MainGame::me->player->object(); }
PlayerCharacter& Character() { return *MainGame::me->player_char; }
vec2 Here() { return Keeper().position(); }

// With both ends the same this tests a single spot. Triggers don't stop him, and his own colliders
// are left out, or he would block himself.
bool IsFree(vec2 from, vec2 to, float room = ELBOW_ROOM) {
    const auto way = engine::Shape::Line(from, to, room);
    return std::ranges::none_of(
        engine::Physics::Find(way, ~VornConsts::DROPS_MASK),
        [](engine::Collider* met) { return !met->trigger() && !met->object().IsBelow(Keeper()); });
}

// The points of a free way from where he stands to near the goal; none when there is no way.
std::optional<std::vector<vec2>> PlanWay(vec2 goal, float within) {
    using Spot = std::pair<int, int>;
    // Blocked spots are kept too, so that the physics is asked only once for each. The huge cost
    // lets the first way to a free spot win.
    struct Visit {
        bool free;
        float cost = 1e30f;
        Spot from{};
    };
    const vec2 start = Here();
    // Spots count mesh steps from where he stands: (2, -1) is 32 pixels along x and -16 along y
    // from him.
    const auto place = [&](Spot spot) { return start + vec2(spot.first, spot.second) * MESH; };
    // His own spot is entered as free without a test, so that a plan can begin even where he
    // stands too close to something.
    std::map<Spot, Visit> visits{{{}, {true, 0}}};
    std::priority_queue<std::pair<float, Spot>> open;
    for (open.push({}); !open.empty() && visits.size() < MOST_SPOTS;) {
        Spot spot = open.top().second;
        open.pop();
        // The goal seldom lies on a spot, but is at most about 11.3 pixels, half a mesh diagonal,
        // from the nearest one. A smaller distance than one mesh step might never be met.
        if (glm::distance(place(spot), goal) <= std::max(within, MESH)) {
            // Built from the goal backwards and then reversed. The start is left out, since he is
            // there already.
            std::vector<vec2> way{goal};
            for (; spot != Spot(); spot = visits[spot].from) way.push_back(place(spot));
            return std::vector(way.rbegin(), way.rend());
        }
        // Runs over the block of nine around the spot: 0 gives (-1, -1) and 5 gives (1, 0). The
        // middle one, 4, is the spot itself and drops out below, since its cost is no lower.
        for (int i = 0; i < 9; ++i) {
            const Spot next(spot.first + i % 3 - 1, spot.second + i / 3 - 1);
            // He may have walked into a gap whose sides were not yet awake.
            const float room = glm::distance(start, place(next)) < 5 * MESH ? SQUEEZED : ELBOW_ROOM;
            if (!visits.contains(next)) visits[next] = {IsFree(place(next), place(next), room)};
            const float cost = visits[spot].cost + glm::distance(place(spot), place(next));
            if (!visits[next].free || cost >= visits[next].cost) continue;
            visits[next] = {true, cost, spot};
            // The queue yields the greatest value first, hence the minus signs. With 32 pixels
            // walked and 100 left the value is -152. Weighting what is left by 1.2 drives the
            // search towards the goal, though the way may be a little longer than the shortest.
            open.push({-cost - 1.2f * glm::distance(place(next), goal), next});
        }
    }
    return std::nullopt;
}

struct Stand {
    vec2 place;
    Direction facing;
};

// Where one can stand before a thing: at its dock points, or else on its four sides. The nearest come first.
std::vector<Stand> StandsAt(const SceneObject& thing) {
    std::vector<Stand> docks, sides;
    for (const DockPoint* point : thing.GetComponentsInChildren<DockPoint>())
        docks.push_back({point->object().position(), point->GetActionDir()});
    for (const engine::Collider* collider : thing.GetComponentsInChildren<engine::Collider>()) {
        // Colliders of the dock points are not the body of the thing, and would give sides of
        // their own.
        if (collider->object().layer() == VornConsts::DOCKS_LAYER || !collider->active()) continue;
        const engine::Rect bounds = collider->bounds();
        for (const Direction facing : {Direction::Up, Direction::Left, Direction::Right, Direction::Down})
            sides.push_back(
                {bounds.center() - VecTools::ToVec(facing) * (bounds.size() / 2.f + ARMS_LENGTH), facing});
    }
    // Sorted apart, so that a dock point comes before a side even when the side is nearer.
    for (auto* stands : {&docks, &sides})
        std::ranges::stable_sort(*stands, {},
                                 [](const Stand& stand) { return glm::distance(stand.place, Here()); });
    docks.insert(docks.end(), sides.begin(), sides.end());
    std::erase_if(docks, [](const Stand& stand) { return !IsFree(stand.place, stand.place); });
    return docks;
}

// Hands back the condition, so that it can stand inside a return or a chain of conditions. The
// message parts are evaluated even on success.
template <class... Parts>
bool Unless(bool done, const Parts&... failure) {
    if (!done) ADD_FAILURE() << engine::Join("The player, at ", Here(), ", ", failure...);
    return done;
}

}  // namespace

bool TestPlayer::WalkTo(vec2 place, float within) {
    return Unless(TryWalkTo(place, within), "can't walk to ", place);
}

// Only rounds that arrive or gain less than a grid cell use up a try, so a long way may be planned
// anew more often than that. Steering lasts until it is ended, so he is stopped after each round
// before his place is judged.
bool TestPlayer::TryWalkTo(vec2 place, float within) {
    const auto is_there = [&] { return glm::distance(Here(), place) <= within; };
    // Things wake up as he comes near, and people step into his way.
    for (int tries = 0; tries < TRIES && !is_there();) {
        const vec2 start = Here();
        const auto way = PlanWay(place, within);
        if (!way) break;
        const bool arrived = FollowWay(*way, within);
        Steer(vec2(0));
        _game.Step(2);
        if (arrived || glm::distance(start, Here()) < VornConsts::GRID_SIZE) ++tries;
    }
    return is_there();
}

// True means he came near enough, false that one point took too many frames; the count starts
// afresh at each point.
bool TestPlayer::FollowWay(const std::vector<vec2>& way, float within) {
    for (const vec2& point : way) {
        // Aims closer than the caller asks, 6 pixels for 10, so that he may still slide a little
        // when let go. The address tells the last point, so the loop has to go by reference.
        const float near_enough = &point == &way.back() ? within * 0.6f : MESH * 0.6f;
        for (int frames = 0; glm::distance(Here(), point) > near_enough; ++frames) {
            if (glm::distance(Here(), way.back()) <= within * 0.6f) return true;
            if (frames > PATIENCE) return false;
            // Worked out anew each frame, since he may drift off the line. He is still farther off
            // than near_enough here, so the vector to normalize is never zero.
            Steer(glm::normalize(point - Here()));
            _game.Step();
        }
    }
    return true;
}

// Steering also moves him, so it stops as soon as he looks the right way, and isn't begun if he
// does already.
bool TestPlayer::Face(Direction direction) {
    for (int frames = 0; frames < PATIENCE && Character().anim_direction() != direction; ++frames) {
        Steer(VecTools::ToVec(direction));
        _game.Step();
    }
    Steer(vec2(0));
    _game.Step(2);
    return Unless(Character().anim_direction() == direction, "can't turn ", direction);
}

bool TestPlayer::TryApproach(const Ref<SceneObject>& thing, const std::function<bool()>& is_before_him) {
    // From afar it is switched off, and has no sides.
    if (thing && !thing->active()) TryWalkTo(thing->position(), 3 * VornConsts::GRID_SIZE);
    // Twice, since it may walk meanwhile.
    for (int round = 0; round < 2 && thing && !is_before_him(); ++round) {
        // The stands are worked out afresh in each round, from where the thing and he are by then.
        for (const Stand& stand : StandsAt(*thing)) {
            if (TryWalkTo(stand.place, 10) && Face(stand.facing) && is_before_him()) return true;
        }
    }
    return thing && is_before_him();
}

bool TestPlayer::Approach(const Ref<WorldGameObject>& thing) {
    if (!Unless(static_cast<bool>(thing), "is to go to something that isn't there")) return false;
    // Copied before the walk, so that the message doesn't need the thing, which may be gone by
    // then.
    const std::string id = thing->obj_id;
    return Unless(TryApproach(thing), "can't get at ", id);
}

bool TestPlayer::TryApproach(const Ref<WorldGameObject>& thing) {
    const auto is_before_him = [&] { return Character().FindObjectForInteraction() == thing; };
    return thing && TryApproach(&thing->object(), is_before_him);
}

bool TestPlayer::Interact(const Ref<WorldGameObject>& thing) {
    return Approach(thing) && Press(GameKey::Interaction);
}

bool TestPlayer::WorkUntil(const Ref<WorldGameObject>& thing, const std::function<bool()>& is_done,
                           float limit_seconds) {
    if (!Approach(thing) || !Hold(GameKey::Work)) return false;
    const bool done = WaitUntil("the work on " + thing->obj_id + " is done", is_done, limit_seconds);
    // Let go even when the work took too long, or the key would stay down for the rest of the
    // test. For the same reason done is looked at last: the swing is waited for either way.
    Release(GameKey::Work);
    _game.Step(2);
    return WaitUntil("the swing ends",
                     [] { return MainGame::paused() || !Character().playing_animation(); }) &&
           done;
}

// For drops the highlighted one decides, not the object for interaction. The hands are checked
// right after the key press, with no further wait.
bool TestPlayer::Lift(const Ref<DropResGameObject>& drop) {
    const auto is_before_him = [&] { return DropResGameObject::currently_higlighted_obj == drop; };
    return Unless(drop && TryApproach(&drop->object(), is_before_him),
                  "can't get at the thing on the ground") &&
           Press(GameKey::Interaction) && Unless(Character().has_overhead(), "has not lifted it");
}
