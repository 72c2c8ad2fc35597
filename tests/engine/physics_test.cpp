/*
 * Checks the collision shapes, the cell grid and the physics simulation against worked-out
 * results. The first two tests look at geometry by itself. The others make a TestGame, build a
 * scene with MakeBox and MakeWalker, ask for forces, velocities or target places, and let
 * Physics::Step carry them out before positions are read. The trigger tests add a Guest, whose
 * string of signs and names keeps the order of the calls, so a single comparison shows both which
 * calls came and when.
 */
#include <gtest/gtest.h>

#include <glm/geometric.hpp>
#include <iomanip>
#include <random>

#include "engine/core/time.h"
#include "engine/physics/body.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/cell_grid.h"
#include "engine/physics/circle_collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/polygon_collider.h"
#include "engine/physics/trigger_listener.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// An outline with an inward corner: a base from y 0 to 10 and an arm over x 20 to 30. The hollow
// above the base belongs to its bounds but not to the shape, so a test that treats it as convex
// gives wrong answers.
const Shape kHook({{0, 0}, {30, 0}, {30, 30}, {20, 30}, {20, 10}, {0, 10}});

// The cases sit close to the limit on purpose. The corner (5, 5) of the box is about 4.243 away
// from the disc at (8, 8), so a radius of 4.2 misses and 4.3 hits. The box turned by 45 degrees
// ends at x + y = 7.07 along the diagonal, while the nearest corner of the small one is (4, 4)
// with a sum of 8. Touching counts as overlap.
TEST(Shapes, OverlapExactly) {
    struct {
        const char* what;
        Shape a, b;
        bool overlap;
    } cases[] = {
        {"boxes that share a border", Shape::Box({0, 0}, {10, 10}), Shape::Box({10, 0}, {10, 10}), true},
        {"boxes with a gap", Shape::Box({0, 0}, {10, 10}), Shape::Box({10.1f, 0}, {10, 10}), false},
        {"the same turned box twice", Shape::Box({5, 5}, {10, 4}, 30), Shape::Box({5, 5}, {10, 4}, 30), true},
        {"a turned box whose bounds reach further", Shape::Box({0, 0}, {10, 10}, 45),
         Shape::Box({6, 6}, {4, 4}), false},
        {"a small box deep in a large turned one", Shape::Box({0, 0}, {90, 90}, 45),
         Shape::Box({5, 5}, {1, 1}), true},
        {"a disc beyond a corner", Shape::Box({0, 0}, {10, 10}), Shape::Circle({8, 8}, 4.2f), false},
        {"a disc over a corner", Shape::Box({0, 0}, {10, 10}), Shape::Circle({8, 8}, 4.3f), true},
        {"a box in the hollow of a hook", kHook, Shape::Box({10, 20}, {18, 18}), false},
        {"a box in the arm of a hook", kHook, Shape::Box({25, 20}, {4, 4}), true},
        {"a line through a gap", kHook, Shape::Line({10, 40}, {10, 11}), false},
        {"a line through an arm", kHook, Shape::Line({10, 20}, {40, 20}), true},
        {"a thick line beside a wall", Shape::Box({0, 0}, {10, 10}), Shape::Line({-9, 9}, {9, 9}, 3.9f),
         false},
        {"a thick line along a wall", Shape::Box({0, 0}, {10, 10}), Shape::Line({-9, 9}, {9, 9}, 4), true},
        {"a point on a border", Shape::Box({0, 0}, {10, 10}), Shape::Point({5, 0}), true},
        {"a shape without points", Shape::Box({0, 0}, {10, 10}), Shape(), false},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.a.Overlaps(c.b), c.overlap) << c.what;
        EXPECT_EQ(c.b.Overlaps(c.a), c.overlap) << c.what << ", the other way round";
        // An outline of one corner without a radius is a point, and for a point Contains has to
        // agree with Overlaps.
        if (c.b.outline().size() == 1 && c.b.radius() == 0) {
            EXPECT_EQ(c.a.Contains(c.b.outline()[0]), c.overlap) << c.what;
        }
    }
}

TEST(CellGrid, CoversWhatBoxesCellByCellWouldFind) {
    // The seed is fixed, so a round that fails can be run again with the same shapes.
    std::mt19937 random(7);
    auto pick = [&](float low, float high) { return low + (high - low) * float(random() % 10007) / 10006.f; };
    for (int round = 0; round < 400; round++) {
        glm::vec2 center(pick(-50, 700), pick(-50, 500));
        std::vector<glm::vec2> star;
        // Nine corners, each 0.698 radians further, make 6.282, just short of a full turn. The
        // outline therefore closes without crossing itself, while the random lengths give it
        // inward corners.
        for (int i = 0; i < 9; i++) {
            float angle = i * 0.698f, length = pick(10, 250);
            star.push_back(center + length * glm::vec2(std::cos(angle), std::sin(angle)));
        }
        // All five shapes are built in each round though one is used, so the draws a round takes
        // don't depend on which shape is its turn. 400 rounds give each kind 80 turns.
        Shape shapes[] = {Shape::Box(center, {pick(1, 200), pick(1, 200)}),
                          Shape::Circle(center, pick(1, 150)),
                          Shape::Box(center, {pick(1, 200), pick(1, 200)}, pick(0, 360)),
                          Shape::Line(center, star[0], pick(1, 60)), Shape(star)};
        const Shape& shape = shapes[round % 5];

        CellGrid grid({16, 48}, 20, 12, 32, 28.8f);
        grid.Cover(shape);
        // The loops go one cell beyond the grid on every side. Cells out there must answer false
        // even where the shape reaches them, rather than read past the edge.
        for (int column = -1; column <= 20; column++) {
            for (int row = -1; row <= 12; row++) {
                bool in_grid = column >= 0 && row >= 0 && column < 20 && row < 12;
                // This is the slow answer the grid has to match. Cells lie 32 apart but their
                // boxes are 28.8 wide, so a thin shape can pass through the gap of 3.2 between two
                // cells and cover neither.
                Shape box = Shape::Box({16 + 32 * column, 48 + 32 * row}, {28.8f, 28.8f});
                EXPECT_EQ(grid.covered(column, row), in_grid && shape.Overlaps(box))
                    << "round " << round << ", cell " << column << ", " << row;
            }
        }
    }
}

// A layer mask with all bits set. Layer n is bit n, as in the search for 1 << 9 below.
constexpr std::uint32_t ALL = ~0u;

BoxCollider& MakeBox(const char* name, glm::vec2 place, glm::vec2 size, SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create(name, parent);
    object.SetXY(place);
    auto& box = object.AddComponent<BoxCollider>();
    box.SetSize(size);
    return box;
}

// The body comes before the collider here, while TriggersTellBothSidesOfEachPair adds it
// afterwards. Colliders have to find their body in either order.
Body& MakeWalker(const char* name, glm::vec2 place, float radius, BodyType type = BodyType::Dynamic) {
    SceneObject& object = SceneObject::Create(name);
    object.SetXY(place);
    auto& body = object.AddComponent<Body>();
    body.SetBodyType(type);
    object.AddComponent<CircleCollider>().SetRadius(radius);
    return body;
}

// Joins the names without a separator, in the order of the search, so "ab" also says that a came
// first.
std::string Names(const std::vector<Collider*>& colliders) {
    std::string names;
    for (const Collider* collider : colliders) names += collider->object().name();
    return names;
}

TEST(Physics, FindsCollidersAsTheyAreNow) {
    TestGame game;
    SceneObject& holder = SceneObject::Create("holder");
    BoxCollider& a = MakeBox("a", {0, 0}, {10, 10}, &holder);
    BoxCollider& b = MakeBox("b", {100, 0}, {10, 10});
    // No step is taken between most of these changes and the searches after them: Find has to
    // notice moves, scales, sizes and switches by itself.
    const auto at = [](float x, float y) { return Names(Physics::Find(Shape::Point({x, y}), ALL)); };
    EXPECT_EQ(at(4, 4), "a");

    b.object().SetXY({4, 4});
    EXPECT_EQ(at(4, 4), "ab");
    holder.SetPosition({50, 0, 0});
    EXPECT_EQ(at(4, 4), "b");
    holder.SetLocalScale({-2, 1, 1});
    // The offset goes through the scale of the parent: 50 + -2 * 10 puts the middle at x = 30, and
    // the width of 10 becomes 20. The box then spans 20 to 40 and holds the point at 22. A
    // negative scale must not turn the size negative.
    a.SetOffset({10, 0});
    EXPECT_EQ(at(22, 0), "a");
    a.SetEnabled(false);
    EXPECT_EQ(at(22, 0), "");
    // A collider that is off has empty bounds, so searches pass it by, but its shape can still be
    // asked for.
    EXPECT_TRUE(a.bounds().empty());
    EXPECT_EQ(a.shape().bounds().size(), glm::vec2(20, 10));
    a.SetEnabled(true);
    holder.SetActive(false);
    EXPECT_EQ(at(22, 0), "");
    holder.SetActive(true);
    holder.SetLocalScale({1, 1, 1});
    holder.SetPosition({0, 0, 0});
    a.SetOffset({0, 0});
    a.SetSize({3, 3});
    EXPECT_EQ(at(4, 4), "b");
    a.SetSize({30, 30});
    EXPECT_EQ(at(4, 4), "ab") << "the order stays that of their coming";

    a.object().SetLayer(9);
    EXPECT_EQ(Names(Physics::Find(Shape::Point({4, 4}), 1 << 9)), "a");
    // The clone must bring its own collider into the search, at its own place, and leave the first
    // one where it was.
    SceneObject& copy = holder.Clone(nullptr);
    copy.SetPosition({1000, 0, 0});
    EXPECT_EQ(at(1000, 0), "a");
    Destroy(&a.object());
    // Destroy is followed by a step of the game before the search, so the test doesn't ask for the
    // object to be gone at once.
    game.Step();
    EXPECT_EQ(at(4, 4), "b");
}

TEST(Physics, WalkersArriveUnlessSomethingIsInTheirWay) {
    struct {
        const char* what;
        BodyType type;
        glm::vec2 to;
        float step;
        glm::vec2 arrives;
    } cases[] = {
        {"a free way", BodyType::Dynamic, {-3, 80}, 1 / 60.0f, {-3, 80}},
        {"a long free way", BodyType::Dynamic, {-3000, 500}, 1 / 60.0f, {-3000, 500}},
        {"a slow clock", BodyType::Dynamic, {-300, 50}, 1 / 12.0f, {-300, 50}},
        {"against a wall", BodyType::Dynamic, {70, 0}, 1 / 60.0f, {40, 0}},
        {"slanting against a wall", BodyType::Dynamic, {70, 30}, 1 / 60.0f, {40, 30}},
        {"far beyond a wall", BodyType::Dynamic, {1000, 0}, 1 / 60.0f, {40, 0}},
        {"through a wall", BodyType::Kinematic, {70, 0}, 1 / 60.0f, {70, 0}},
        {"a static body", BodyType::Static, {-50, 0}, 1 / 60.0f, {0, 0}},
    };
    for (const auto& c : cases) {
        TestGame game;
        // A target is reached within one step whatever its length, so the speed has to be derived
        // from the step. The slow clock with 1/12 s shows this.
        Time::SetFixedStep(c.step);
        // The wall begins at 50 and is laid in bricks.
        for (int i = -10; i < 10; ++i) MakeBox("brick", {60, 20 * i}, {20, 20});
        Body& walker = MakeWalker("walker", {0, 0}, 10, c.type);
        // Strong drag must not make a walker fall short of its target.
        walker.SetDrag(50);
        // The second call replaces the first. If targets added up or the first one won, the walker
        // would head for (500, 500).
        walker.MoveTo({500, 500});
        walker.MoveTo(c.to);
        Physics::Step();
        // A radius of 10 against a wall that begins at 50 stops the middle at x = 40, even for a
        // target of 1000 in a single step. The slanting walker loses its way in x but keeps the
        // full 30 in y.
        EXPECT_NEAR(walker.position().x, c.arrives.x, 1) << c.what;
        EXPECT_NEAR(walker.position().y, c.arrives.y, 1) << c.what;
        const glm::vec2 there = walker.position();
        Physics::Step();
        // A target lasts for one step. What speed it took to get there must not carry the walker
        // on in the next.
        EXPECT_LT(glm::distance(walker.position(), there), 0.5f) << c.what << ", then it stands";
    }
}

TEST(Physics, WalkersSlideAlongBricks) {
    TestGame game;
    for (int i = 0; i < 40; ++i) MakeBox("brick", {60, 20 * i}, {20, 20});
    Body& walker = MakeWalker("walker", {0, 0}, 10);
    for (int i = 0; i < 300; ++i) {
        // Each step pushes the walker 2 into the wall and 2 along it. After 300 steps it should be
        // near y = 600. Catching on the joints between bricks, which come every 20 units, would
        // leave it well behind.
        walker.MoveTo(walker.position() + glm::vec2(2, 2));
        Physics::Step();
    }
    EXPECT_NEAR(walker.position().x, 40, 1);
    EXPECT_NEAR(walker.position().y, 600, 10);
}

TEST(Physics, ForcesLastOneStepAndDragStops) {
    TestGame game;
    Body& orb = MakeWalker("orb", {0, 0}, 5);
    orb.SetMass(2);
    orb.AddImpulse({120, 0});
    // An impulse works at once, before any step: 120 / 2 gives a speed of 60, which is 1 unit in a
    // step of 1/60 s.
    EXPECT_NEAR(orb.velocity().x, 60, 0.01f);
    Physics::Step();
    EXPECT_NEAR(orb.position().x, 1, 0.01f);
    orb.AddForce({0, 7200});
    Physics::Step();
    // The force gives 7200 / 2 / 60 = 60 in the first step. The second step is there to show that
    // it is used up: if it were kept, the speed would be 120.
    Physics::Step();
    EXPECT_NEAR(orb.velocity().y, 60, 0.01f);
    orb.SetVelocity({0, 0});
    const glm::vec2 place = orb.position();
    Physics::Step();
    EXPECT_EQ(orb.position(), place);
    orb.SetDrag(50);
    orb.AddImpulse({0, 100});
    // The impulse starts the orb at a speed of 50, which would take it 25 units in these 30 steps.
    // Drag must hold it under 2.
    for (int i = 0; i < 30; ++i) Physics::Step();
    EXPECT_LT(orb.position().y - place.y, 2);
    EXPECT_NEAR(orb.velocity().y, 0, 0.1f);
}

TEST(Physics, SleepersStayWhereTheyLie) {
    TestGame game;
    MakeBox("bench", {0, 0}, {40, 20});
    Body& guest = MakeWalker("guest", {5, 8}, 10);
    // The guest lies 12 units deep in the bench, whose top is at y = 10. Asleep it must not be
    // pushed at all, hence the exact comparison. MoveTo wakes it, and it comes to rest at 10 + 10.
    guest.Sleep();
    for (int i = 0; i < 10; ++i) Physics::Step();
    EXPECT_EQ(guest.position(), glm::vec2(5, 8));
    guest.MoveTo({5, 9});
    for (int i = 0; i < 60; ++i) Physics::Step();
    EXPECT_NEAR(guest.position().y, 20, 1) << "awake, it is pushed out";
}

TEST(Physics, FormsOfAnyKindAreSolid) {
    // A cup with walls of 20 and a gap from x -10 to 10 whose floor is at y = -10. The ball of
    // radius 8 fits in and stops at -2. If the hollow were filled in, it would stay on the rim.
    const glm::vec2 hollow[] = {{-30, -30}, {30, -30},  {30, 30},  {10, 30},
                                {10, -10},  {-10, -10}, {-10, 30}, {-30, 30}};
    for (const bool mirrored : {false, true}) {
        TestGame game;
        SceneObject& object = SceneObject::Create("cup");
        // Mirroring reverses the direction in which the corners run round the outline. The inside
        // must stay the inside.
        if (mirrored) object.SetLocalScale({-1, 1, 1});
        object.AddComponent<PolygonCollider>().SetPoints({std::begin(hollow), std::end(hollow)});
        Body& ball = MakeWalker("ball", {0, 60}, 8);
        ball.MoveTo({0, -60});
        Physics::Step();
        EXPECT_NEAR(ball.position().y, -2, 1) << "it drops to the bottom of the cup";

        SceneObject& log = SceneObject::Create("log");
        log.SetXY({200, 0});
        log.SetAngle(90);
        log.AddComponent<CapsuleCollider>().SetSize({100, 20});
        // The ball is placed through its object, not its body, and the next step has to start from
        // there. The turned log reaches up to y = 50, so the ball stops at 58.
        ball.object().SetXY({200, 100});
        ball.MoveTo({200, 0});
        Physics::Step();
        EXPECT_NEAR(ball.position().y, 58, 1) << "the round end of a standing log";
    }
}

// What pops up grows from nothing, and a direction without length is no number.
TEST(Physics, BearsWhatHasNoSizeAndNoPlace) {
    TestGame game;
    BoxCollider& crate = MakeBox("crate", {100, 0}, {20, 20});
    crate.object().SetLocalScale({0, 0, 1});
    Body& lost = MakeWalker("lost", {0, 0}, 10);
    // Normalizing a zero vector divides by zero and gives NaN. Such a speed must not get into the
    // position, as every later sum with it would be NaN too.
    lost.SetVelocity(glm::normalize(glm::vec2(0)));
    Body& nowhere = MakeWalker("nowhere", {NAN, 0}, 10);
    nowhere.object().AddComponent<BoxCollider>();
    Physics::Step();
    EXPECT_EQ(lost.position(), glm::vec2(0, 0));
    crate.object().SetLocalScale({1, 1, 1});
    lost.MoveTo({200, 0});
    // The crate has its size again and begins at x = 90, so the walker stops at 80. It can do so
    // only if the earlier step left both usable, with the body at NaN still in the scene.
    Physics::Step();
    EXPECT_NEAR(lost.position().x, 80, 1);
}

// Writes down whom its object and what it carries meet.
class Guest : public Component, public TriggerListener {
public:
    void OnTriggerEnter(Collider& other) override { Note("+", other); }
    void OnTriggerStay(Collider& other) override { Note("=", other); }
    void OnTriggerExit(Collider& other) override { Note("-", other); }

    std::string met;
    // When set, the guest destroys the other object from inside the call, while the step is still
    // telling listeners.
    bool leaves = false;

    FIELDS(Guest, met, leaves)

private:
    void Note(const char* sign, Collider& other) {
        met += sign + other.object().name();
        if (leaves) Destroy(&other.object());
    }
};
TYPE(Guest, Component);

// Goes through all 16 pairs of body kinds, with one trigger and with two. One body on either side
// is enough for both to be told, even if both are static; two colliders without a body tell
// nothing.
TEST(Physics, TriggersTellBothSidesOfEachPair) {
    constexpr int NO_BODY = -1;
    const int types[] = {NO_BODY, int(BodyType::Static), int(BodyType::Kinematic), int(BodyType::Dynamic)};
    for (int type_a : types) {
        for (int type_b : types) {
            for (bool both : {false, true}) {
                TestGame game;
                CircleCollider* colliders[2];
                Guest* guests[2];
                const int pair[] = {type_a, type_b};
                for (int i : {0, 1}) {
                    SceneObject& object = SceneObject::Create(i ? "b" : "a");
                    object.SetXY({i * 100, 0});
                    guests[i] = &object.AddComponent<Guest>();
                    colliders[i] = &object.AddComponent<CircleCollider>();
                    colliders[i]->SetRadius(10);
                    colliders[i]->SetTrigger(i == 0 || both);
                    if (pair[i] != NO_BODY) object.AddComponent<Body>().SetBodyType(BodyType(pair[i]));
                }
                const bool told = type_a != NO_BODY || type_b != NO_BODY;
                Physics::Step();
                EXPECT_EQ(guests[0]->met, "");
                // 15 apart is less than the two radii of 10 together, so they overlap. The three
                // steps from here give one enter and two stays; the first step after parting gives
                // the exit and the second gives nothing.
                colliders[1]->object().SetXY({15, 0});
                Physics::Step();
                Physics::Step();
                if (type_b != NO_BODY) {
                    // Another type of body is no reason to part.
                    colliders[1]->object().GetComponent<Body>()->SetBodyType(BodyType::Static);
                }
                Physics::Step();
                colliders[1]->object().SetXY({100, 0});
                Physics::Step();
                Physics::Step();
                EXPECT_EQ(guests[0]->met, told ? "+b=b=b-b" : "") << type_a << " and " << type_b;
                EXPECT_EQ(guests[1]->met, told ? "+a=a=a-a" : "") << type_a << " and " << type_b;
            }
        }
    }
}

TEST(Physics, TriggersReachTheBodyAndSurviveWhatListenersDo) {
    TestGame game;
    Body& body = MakeWalker("body", {0, 0}, 10);
    auto& on_body = body.object().AddComponent<Guest>();
    // The hand is a child without a body of its own, so it counts for the body above. What it
    // meets is told to the guest on the hand and also to the one on the body.
    BoxCollider& hand = MakeBox("hand", {30, 0}, {10, 10}, &body.object());
    auto& on_hand = hand.object().AddComponent<Guest>();
    hand.SetTrigger(true);
    BoxCollider& zone = MakeBox("zone", {30, 0}, {4, 4});
    zone.SetEnabled(false);
    Physics::Step();
    EXPECT_EQ(on_body.met, "") << "its own colliders don't count";
    zone.SetEnabled(true);
    Physics::Step();
    EXPECT_EQ(on_body.met, "+zone") << "switched on inside another";
    EXPECT_EQ(on_hand.met, "+zone");

    // Whoever ends the other one in its call hears no more of it.
    auto& host = zone.object().AddComponent<Guest>();
    // The host joins when the pair has already met, so its first call is a stay. It destroys the
    // hand in that call, and afterwards not even an exit may come for it. The body itself lives
    // on.
    host.leaves = true;
    Physics::Step();
    EXPECT_EQ(host.met, "=hand");
    game.Step();
    Physics::Step();
    EXPECT_EQ(host.met, "=hand");
    EXPECT_TRUE(Ref<Body>(&body));
}

TEST(Physics, WhoChangesZonesLeavesBeforeEntering) {
    TestGame game;
    Body& walker = MakeWalker("walker", {0, 0}, 10);
    const auto& guest = walker.object().AddComponent<Guest>();
    MakeBox("yard", {0, 0}, {100, 100}).SetTrigger(true);
    MakeBox("road", {150, 0}, {100, 100}).SetTrigger(true);
    // The jump from 0 to 150 leaves one zone and enters the other in the same step. The exit has
    // to come first in both directions, whichever zone was made first.
    for (const float x : {0.0f, 150.0f, 0.0f}) {
        walker.MoveTo({x, 0});
        Physics::Step();
    }
    EXPECT_EQ(guest.met, "+yard-yard+road-road+yard");
}

TEST(Physics, BodiesGiveTheirCollidersToTheNextOne) {
    TestGame game;
    Body& cart = MakeWalker("cart", {0, 0}, 10);
    Body& load = MakeWalker("load", {0, 30}, 10);
    // A collider belongs to the nearest body at or above it. While the load has a body, its
    // collider is the load's; once that is gone it becomes part of the cart.
    load.object().SetParent(&cart.object());
    EXPECT_EQ(load.object().GetComponent<Collider>()->body(), &load);
    DestroyNow(load);
    EXPECT_EQ(load.object().GetComponent<Collider>()->body(), &cart);
    // The wall begins at y = 30, above the cart, which reaches up to 10. It is the load at y = 30
    // that hits it, at x = 50 - 10.
    MakeBox("wall", {60, 40}, {20, 20});
    for (int i = 0; i < 10; ++i) {
        cart.MoveTo(cart.position() + glm::vec2(10, 0));
        Physics::Step();
    }
    EXPECT_NEAR(cart.position().x, 40, 3) << "the load catches on the wall";
}

// Everything that touches the simulation shows in this number. When a change is meant to, take the new one.
TEST(Physics, TheSameSceneEndsTheSame) {
    const auto run = [] {
        TestGame game;
        std::vector<Body*> bodies;
        for (int i = 0; i < 300; ++i) {
            const glm::vec2 place(i % 20 * 40, i / 20 * 40);
            if (i % 7 == 0) {
                MakeBox("wall", place, {30, 20});
                continue;
            }
            // Differing radii and drags keep the crowd from being symmetric. All of them are drawn
            // to the middle, half by forces and half by targets, so many contacts have to be
            // solved at once.
            bodies.push_back(&MakeWalker("walker", place, float(8 + i % 5)));
            bodies.back()->SetDrag(float(i % 3));
        }
        for (int step = 0; step < 500; ++step) {
            for (std::size_t i = 0; i < bodies.size(); ++i) {
                const glm::vec2 middle = glm::vec2(400, 300) - bodies[i]->position();
                if (i % 2) {
                    bodies[i]->AddForce(middle);
                } else {
                    bodies[i]->MoveTo(bodies[i]->position() + middle * 0.01f);
                }
            }
            Physics::Step();
        }
        double sum = 0;
        for (std::size_t i = 0; i < bodies.size(); ++i) {
            // The weight i + 1 makes the sum change when two bodies swap places, which a plain sum
            // would miss.
            sum += double(bodies[i]->position().x) * double(i + 1) + double(bodies[i]->position().y);
        }
        return sum;
    };
    const double first = run();
    EXPECT_EQ(run(), first);
    // 17 digits are enough to write a double without loss, so the number printed on failure can be
    // pasted here as it is.
    EXPECT_EQ(first, 13304151.400066376) << std::setprecision(17) << first;
}

}  // namespace
