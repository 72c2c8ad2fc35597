// How characters move: the player by his keys, and everybody by orders.

#include <set>

#include "characters/character_idle.h"
#include "characters/ground_physics.h"
#include "characters/paths/astar_searcher.h"
#include "characters/skin_changer.h"
#include "characters/yard.h"
#include "engine/render/sprite_renderer.h"
#include "game/vorn_consts.h"
#include "world/look/animator_sync.h"
#include "world/world_object_part.h"

namespace {

using glm::vec2;

// Each pass measures a distance over one second, so it equals the speed: 3.7 cells a second
// sideways and 2.96, which is 0.8 of that, downwards. Both must hold at 20, 60 and 240 frames a
// second, so a step has to scale with the frame time.
TEST(Steering, ThePlayerIsAsFastAtAnyFrameRate) {
    Yard yard;
    for (const int rate : {20, 60, 240}) {
        for (const auto& [dir, cells] : {std::pair(vec2(1, 0), 3.7f), {vec2(0, -1), 2.96f}}) {
            yard.keys.Steer(dir);
            // Three frames pass before the start is read, so the turn from the previous direction
            // is not part of the measured second.
            yard.game.Step(3, 1.f / static_cast<float>(rate));
            const vec2 start = At(yard.player());
            // As many frames as the rate, each 1/rate long, make one second: 60 frames of 1/60 s,
            // for instance.
            yard.game.Step(rate, 1.f / static_cast<float>(rate));
            EXPECT_NEAR(glm::distance(start, At(yard.player())) / CELL, cells, 0.01f) << rate;
            EXPECT_EQ(yard.keeper().anim_state(), CharAnimState::Walking);
            EXPECT_EQ(yard.keeper().anim_direction(), dir.x > 0 ? Direction::Right : Direction::Down);
        }
    }
    yard.keys.Steer({0, 0});
    yard.game.Step(2);
    EXPECT_EQ(yard.keeper().anim_state(), CharAnimState::Idle);
}

// The wall is 40 wide around x = 100, so its near face is at x = 80, and he comes to rest with his
// position 13 short of it, at 67. That y still passes 250 shows that only the blocked part of a
// diagonal step is lost.
TEST(Steering, ThePlayerSlidesAlongAWall) {
    Yard yard;
    yard.Wall({100, 0}, {40, 2000});
    yard.keys.Steer({1, 1});
    yard.Run(1.5f);
    EXPECT_NEAR(At(yard.player()).x, 80 - 13, 3);
    EXPECT_GT(At(yard.player()).y, 250);
}

// The modifier is set once, before the loop. The first pass has to glide more than 10 pixels after
// the key is released and the second must not, so the passes depend on their order.
TEST(Steering, OnIceHeGlidesOnUntilTheModifiersHaveFaded) {
    Yard yard;
    using Modifier = MovementComponent::Modifier;
    yard.keeper().SetMovementModifiers({}, Modifier{0.98f, 0.5f}, {}, {});
    for (const bool glides : {true, false}) {
        yard.keys.Steer({1, 0});
        yard.game.Step(5);
        yard.keys.Steer({0, 0});
        // Two frames go by before the position is noted, so the last driven step does not count as
        // gliding.
        yard.game.Step(2);
        const float let_go = At(yard.player()).x;
        yard.Run(1);
        EXPECT_EQ(At(yard.player()).x - let_go > 10, glides);
        // Walking back brings him near the start and takes up the time in which the modifiers fade
        // before the second pass.
        yard.keys.Steer({-1, 0});
        yard.Run(2);
    }
}

// The angle for the animator and the facing are two separate results: at (1.05, 0.95) the angle is
// 0 while he faces Up. Ties go to the even quarter turn, so 45 degrees gives 0 and 135 gives 180.
// The rows share one villager and run in order, and the last one, a zero vector, has to keep what
// the row before it left.
TEST(Facing, TheAnimatorGetsQuarterTurns) {
    Yard yard;
    BaseCharacterComponent& villager = CharacterOf(yard.Spawn("villager", {300, 0}));
    EXPECT_EQ(villager.anim_direction(), Direction::Down);
    for (const auto& [dir, angle, facing] : {std::tuple(vec2(1, 1), 0.f, Direction::Up),
                                             {vec2(1.05f, 0.95f), 0, Direction::Up},
                                             {vec2(-1, 1), 180, Direction::Up},
                                             {vec2(-2, -0.1f), -180, Direction::Left},
                                             {vec2(0), -180, Direction::Left}}) {
        villager.LookAt(dir);
        EXPECT_EQ(villager.components().animator().stored_state.GetParameterFloat("direction_angle"), angle);
        EXPECT_EQ(villager.anim_direction(), facing);
    }
}

TEST(Walks, HoweverOneEndsThePlayerHasHisKeysAndHisSpeedBack) {
    enum class End { Arrival, FailedSearch, Stuck, Stop, OtherMove, NoRoad };
    using enum End;
    for (const End end : {Arrival, FailedSearch, Stuck, Stop, OtherMove, NoRoad}) {
        SCOPED_TRACE(static_cast<int>(end));
        Yard yard;
        const bool fails = end == FailedSearch || end == Stuck || end == NoRoad;
        // Expected errors are announced before the walk begins, since a failure may be logged as
        // soon as the order is given.
        if (fails) yard.game.ExpectError("Failed pathfinding! [player]");
        if (end == NoRoad) yard.game.ExpectError("Nearest GDPoint is null!");
        // This wall covers x from 150 to 250, so the goal lies inside it before any search begins.
        if (end == FailedSearch) yard.Wall({200, 0}, {100, 100});

        // Whoever is called back sends him on.
        Counter arrived, failed, went_on;
        // The callback orders a new walk while the old one is still being wound up. If the old
        // walk tidied up after calling back, it would take speed, control or callback from the new
        // one, and went_on would stay at 0. Copies of a Counter share one count, so capturing by
        // value is enough.
        const auto send_on = [keeper = Ref<BaseCharacterComponent>(&yard.keeper()),
                              went_on](Counter counter) -> Callback<> {
            return [=] {
                counter();
                keeper->GoTo(vec2(-100, 0), {.on_complete = went_on, .from_script = true});
            };
        };
        yard.keeper().GoTo(vec2(200, 0),
                           {.on_complete = send_on(arrived),
                            .on_failed = send_on(failed),
                            .with_cinematic = true,
                            .speed = 1.5f,
                            .goto_method = end == NoRoad ? GoToMethod::GDGraph : GoToMethod::AStar,
                            .from_script = true});
        yard.game.Step(10);
        // Put up ten frames after the order, this wall covers x from 110 to 130 and y from -300 to
        // 300. It cuts off a walk that was possible when it was ordered, unlike the wall of
        // FailedSearch.
        if (end == Stuck) yard.Wall({120, 0}, {20, 600});
        if (end == Stop) yard.keeper().StopMovement();
        if (end == OtherMove) yard.keeper().GoToVector({0, 1}, 0.1f);
        yard.Run(4);

        EXPECT_EQ(arrived.count(), end == Arrival);
        EXPECT_EQ(failed.count(), fails);
        // Nobody is called back after Stop or OtherMove, so nobody sends him on either.
        EXPECT_EQ(went_on.count(), end == Arrival || fails);
        if (went_on.count()) {
            EXPECT_LT(glm::distance(At(yard.player()), vec2(-100, 0)), 0.01f);
        }
        EXPECT_EQ(yard.player()->GetParam("speed"), VornConsts::PLAYER_SPEED);
        // A walk by the keys succeeds only if the cinematic has handed control back.
        EXPECT_TRUE(yard.keys.WalkTo({-200, -200}));
    }
}

// The second goal is 4 pixels from the first and counts as the same place, so that order is
// dropped together with its callback. The distance check allows 5 pixels and could not tell the
// goals apart; the two counters do.
TEST(Walks, AVillagerGoesRoundAWallAndKeepsTheFirstOrderForAPlace) {
    Yard yard;
    const Ref<WorldGameObject> villager = yard.Spawn("villager", {-200, 200});
    yard.Wall({0, 200}, {40, 200});
    Counter first, second;
    CharacterOf(villager).GoTo(vec2(200, 200), {.on_complete = first, .speed = 3});
    yard.game.Step(5);
    CharacterOf(villager).GoTo(vec2(204, 200), {.on_complete = second});
    yard.Until([&] {
        // Checked at every poll, because a walk straight through the wall would end at the same
        // place.
        EXPECT_FALSE(GroundPhysics::IsWallAt(At(villager)));
        return first.count() > 0;
    });
    EXPECT_LT(glm::distance(At(villager), vec2(200, 200)), 5);
    EXPECT_EQ(second.count(), 0);
    EXPECT_EQ(CharacterOf(villager).anim_state(), CharAnimState::Idle);
}

// The whole road from the villager's place is about 954 pixels, 583 of them between door and hall.
// Being carried over that stretch leaves about 371, which fits the limit of two seconds.
TEST(Walks, RoadsLeadThroughAJumpPointToAPose) {
    Yard yard;
    // The door is the only point here with a depth other than 0.
    const Ref<GDPoint> door = yard.Point("door", {200, 200}, 1500), bench = yard.Point("bench", {-300, -200});
    bench->idle_animation = 2;
    bench->direction = Direction::Up;
    yard.Road({yard.Point("gate", {0, 200}), yard.Point("step", {150, 200}), door,
               yard.Point("hall", {-300, -100}), bench});
    const Ref<WorldGameObject> villager = yard.Spawn("villager", {-50, 250});
    Counter arrived;
    CharacterOf(villager).GoTo(
        &bench->object(),
        {.on_complete = arrived, .speed = 3, .goto_method = GoToMethod::GDGraph, .target_gd_point = bench});
    float farthest = 0;
    // Walking all of it would take longer.
    yard.Until(
        [&] {
            farthest = std::max(farthest, At(villager).x);
            return arrived.count() > 0;
        },
        2);
    // He has to come close to the step at x = 150 first; cutting across from the gate towards the
    // bench would not take him that far right.
    EXPECT_GT(farthest, 140);
    EXPECT_LT(glm::distance(At(villager), vec2(-300, -200)), 5);
    // On arrival he takes three things from the point: its tag, its direction and its
    // idle_animation, which the animator gets as sub_state.
    EXPECT_EQ(villager->cur_gd_point, "bench");
    EXPECT_EQ(CharacterOf(villager).anim_direction(), Direction::Up);
    EXPECT_EQ(villager->components().animator().GetInteger("sub_state"), 2);
}

TEST(Walks, ADesignerCanTryAWayWithoutAWalker) {
    Yard yard;
    auto& tester = yard.Place("tester", {0, 200}).AddComponent<PathSearchTester>();
    tester.to = &yard.Place("goal", {300, 200});
    tester.SearchPath();
    // The tester's result is read from the log here, so the test polls for exactly one line
    // telling of success.
    yard.Until([&] { return yard.TimesLogged("On path complete. Error = False") == 1; });
}

// The player stands at the origin behind a wall that reaches from y = -200 to 200. The range is
// one cell, so the report is due within 96 pixels of him.
TEST(Walks, AFollowerReportsOnceWhenItIsNear) {
    Yard yard;
    const Ref<WorldGameObject> villager = yard.Spawn("villager", {400, 0});
    yard.Wall({200, 0}, {40, 400});
    Counter near;
    CharacterOf(villager).SetSpeed(3);
    CharacterOf(villager).FollowTarget(yard.player(), 1, near, false, "caught_up");
    yard.game.Step(5);
    // An order given during the pursuit must not end it: he still has to come near the player, not
    // (500, 300).
    CharacterOf(villager).GoTo(vec2(500, 300));
    yard.Until([&] {
        EXPECT_FALSE(GroundPhysics::IsWallAt(At(villager)));
        return near.count() > 0;
    });
    EXPECT_LT(glm::length(At(villager)), CELL);
    // The villager stays within range for another second, which would show a report repeated on
    // each frame.
    yard.Run(1);
    EXPECT_EQ(near.count(), 1);
    EXPECT_EQ(yard.Fired("caught_up"), 1);

    // Where it searched last is no walk that is under way.
    CharacterOf(villager).GoTo(vec2(0, 0), {.on_complete = near, .goto_method = GoToMethod::Direct});
    // If the last searched place were taken for a walk under way, this order would be dropped like
    // a duplicate and the count would stay at 1.
    yard.Until([&] { return near.count() == 2; });
}

TEST(Walks, GoOnAfterLoadingAndFireTheirEventOnce) {
    for (const GoToMethod method : {GoToMethod::AStar, GoToMethod::GDGraph, GoToMethod::Direct}) {
        // With 0 frames the game is saved right after the order, with 30 in the middle of the
        // walk.
        for (const int frames : {0, 30}) {
            SCOPED_TRACE(engine::Join(method, " after ", frames));
            Yard yard;
            yard.Road({yard.Point("a", {-200, 200}), yard.Point("b", {300, 200})});
            // This reference belongs to the world before loading, so the checks further down look
            // the villager up again.
            BaseCharacterComponent& walker = CharacterOf(yard.Spawn("villager", {-200, 200}));
            walker.SetSpeed(1);
            walker.GoTo(vec2(300, 200),
                        {.speed = 2, .goto_method = method, .event_on_complete = "came_home"});
            yard.game.Step(frames);
            yard.SaveAndLoad();
            EXPECT_EQ(yard.Fired("came_home"), 0);
            yard.Run(4);
            EXPECT_LT(glm::distance(At(yard.Find("villager")), vec2(300, 200)), 5);
            EXPECT_EQ(yard.Fired("came_home"), 1);
            // The walk's own speed of 2 must not be saved as the villager's; afterwards he has his
            // 1 again.
            EXPECT_EQ(yard.Find("villager")->GetParam("speed"), 1);
        }
    }
}

// How far it goes in all, and how far from home at most.
std::pair<float, float> Roam(Yard& yard, const Ref<WorldGameObject>& who, vec2 home, int seconds) {
    float way = 0, farthest = 0;
    // Twenty steps of 0.05 s make one second.
    for (int frame = 0; frame < seconds * 20; ++frame) {
        const vec2 before = At(who);
        yard.game.Step(1, 0.05f);
        // The way is summed step by step, so going out and coming back count in full, while
        // farthest keeps only the greatest distance from home.
        way += glm::distance(before, At(who));
        farthest = std::max(farthest, glm::distance(home, At(who)));
    }
    return {way, farthest};
}

TEST(Idles, StrollAndHopNearHomeAlsoAfterLoading) {
    for (const std::string mob : {"rat", "bat"}) {
        SCOPED_TRACE(mob);
        Yard yard;
        yard.player()->life().Die();  // so nobody minds him
        const vec2 home(250, 0);
        Ref<WorldGameObject> idler = yard.Spawn(mob, home);
        const auto [way, farthest] = Roam(yard, idler, home, 15);
        EXPECT_GT(way, 3 * CELL);
        // One cell is allowed beyond the idle radius.
        EXPECT_LT(farthest, (CharacterOf(idler).idle()->radius + 1) * CELL);

        // Saving waits for a stroll or hop under way, so loading has to deal with an unfinished
        // move and not just a rest.
        yard.Until([&] { return CharacterOf(idler).idle()->state() == IdleState::Moving; });
        yard.SaveAndLoad();
        yard.player()->life().Die();
        EXPECT_GT(Roam(yard, yard.Find(mob), home, 15).first, 3 * CELL);
    }
}

// A radius of 0 leaves no place to go. The idler must report that and not move at all, so the way
// is compared with exactly 0.
TEST(Idles, WithoutAFreePointOneStays) {
    Yard yard;
    yard.player()->life().Die();
    const Ref<WorldGameObject> rat = yard.Spawn("rat", {250, 0});
    CharacterOf(rat).idle()->radius = 0;
    yard.game.ExpectError("No free point for idle movement");
    EXPECT_EQ(Roam(yard, rat, {250, 0}, 5).first, 0);
}

TEST(Skins, DressEveryFrameOfAWalk) {
    Yard yard;
    const Ref<WorldGameObject> villager = yard.Spawn("villager", {-200, 200});
    // Without a name this reads the figure itself, otherwise the named child. A renderer that is
    // disabled or has no sprite gives an empty string, which is how a missing pack shows.
    const auto part = [&](const char* name) {
        engine::SceneObject& figure = villager->GetWOP()->object();
        const auto& renderer =
            *(name ? figure.FindChild(name) : &figure)->GetComponent<engine::SpriteRenderer>();
        return renderer.enabled() && renderer.sprite ? renderer.sprite->name : "";
    };
    CharacterOf(villager).GoToVector({1, 0}, 10);
    CharacterOf(villager).SetSpeed(1);
    yard.game.Step(2);
    // Each row holds the skin, the number its body and head sprites begin with, and the number for
    // the pack, empty where none may be seen.
    for (const auto& [skin, set, pack] :
         {std::tuple("osk", "002", ""), {"zombie_1_backpack_full", "020", "023"}}) {
        villager->ApplySkin(skin);
        std::set<std::string> bodies;
        for (int frame = 0; frame < 60; ++frame) {
            yard.game.Step();
            bodies.insert(part(nullptr));
            EXPECT_TRUE(part(nullptr).starts_with(engine::Join(set, "_bdy_right_walk"))) << part(nullptr);
            EXPECT_TRUE(part("head").starts_with(engine::Join(set, "_hed_right")));
            EXPECT_EQ(part("pack").substr(0, 3), pack);
        }
        // Sixty frames have to show six different body sprites. Together with the prefix check
        // this proves that every picture of the walk was replaced, not just the first.
        EXPECT_EQ(bodies.size(), 6u);
    }
}

}  // namespace
