/*
 * Tests how scene objects and their components live through frames: the order of calls, copying,
 * places in the tree, routines, scene loads and many games in one process. Small components record
 * what happens to them, as strings, counters or log lines, and the tests compare those records
 * after moving time on with Step. A TestGame is set up before the first object is created, and
 * errors that a test provokes are announced with ExpectError beforehand.
 */
#include "engine/scene/scene.h"

#include <gmock/gmock.h>

#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/scene/routine.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Writes down each call that it gets.
class Diary : public Component {
public:
    void Awake() override { Note("awake"); }
    void OnEnable() override { Note("enable"); }
    void Start() override { Note("start"); }
    void Update() override { Note("update"); }
    void LateUpdate() override { Note("late"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }

    std::vector<std::string> calls;
    Ref<Diary> book;  // notes go there when set

    // The name of the object that got the call goes in front, so a shared book can tell its
    // writers apart: with book set, object "a" leaves "a awake" there and nothing in its own list.
    void Note(std::string call) { (book ? book.get() : this)->calls.push_back(object().name() + " " + call); }

    FIELDS(Diary, calls)
};
TYPE(Diary, Component);

// Knows others, by reference and by callback, as components do.
class Friend : public Component {
public:
    void Greet(int number) { greeted += number; }

    Ref<SceneObject> neighbour;
    Ref<Friend> best;
    std::vector<Ref<Friend>> all;
    Event<int> greetings;
    Own<std::vector<int>> diary;
    Fresh<int> ticket = 0;
    int greeted = 0;

    FIELDS(Friend, neighbour, best, greeted)
};
TYPE(Friend, Component);

// Its routine passes through four kinds of wait and notes a step after each, so the last entry of
// steps tells how far it has come.
class Sleeper : public Component {
public:
    Routine Nap() {
        steps.push_back("lies down");
        co_await NextFrame();
        steps.push_back("next frame");
        co_await Seconds(0.1);
        steps.push_back("time");
        co_await WaitUntil({this, [](Sleeper& self) { return self.called; }});
        steps.push_back("called");
        for (int i = 0; i < 3; ++i) co_await FrameEnd();
        steps.push_back("up");
    }
    std::vector<std::string> steps;
    bool called = false;

    FIELDS(Sleeper, steps, called)
};
TYPE(Sleeper, Component);

// Falls and rises again in its flight, and leaves ashes from which the next one comes.
class Phoenix : public Component {
public:
    // Switches its own object off and on during the round of late updates. Two steps must give two
    // flights, so being enabled again may not earn a second call in the same frame.
    void LateUpdate() override {
        ++flights;
        object().SetActive(false);
        object().SetActive(true);
    }
    // Creates an object and starts a routine while its own component is being destroyed. The new
    // phoenix does the same in its turn.
    void OnDestroy() override {
        SceneObject::Create("ashes").AddComponent<Phoenix>();
        StartRoutine(Sing());
    }
    Routine Sing() {
        struct Feather {
            Ref<Phoenix> from;
            // Runs when the routine's frame is dropped, because feather is a local of the
            // coroutine. The log then shows which went first: "a feather" if the phoenix can still
            // be found, "dust" if not.
            ~Feather() { LogInfo(from ? "a feather" : "dust"); }
        };
        const Feather feather{this};
        co_await WaitUntil([]() -> bool { throw std::runtime_error("out of tune"); });
    }
    int flights = 0;

    FIELDS(Phoenix, flights)
};
TYPE(Phoenix, Component);

// A scene of two objects that comes in three steps.
class TwoGhosts : public SceneSource {
public:
    bool Build(SceneObject& holder, double) override {
        // The count rises before the check: the first two calls make a ghost each, the third makes
        // none and returns true. After them progress reads 1/3, 2/3 and 1.
        if (++built_ < 3) SceneObject::Create("ghost", &holder).AddComponent<Diary>();
        return built_ == 3;
    }
    float progress() const override { return built_ / 3.0f; }

private:
    int built_ = 0;
};

}  // namespace

TEST(Scene, CallsComeInOrder) {
    TestGame game;
    auto& book = SceneObject::Create("book").AddComponent<Diary>();
    // The book gets its own first calls over with here. Disabling it notes one more, hence the
    // second clear; from then on the list holds just what "a" writes.
    game.Step();
    book.calls.clear();
    book.SetEnabled(false);
    book.calls.clear();

    SceneObject& object = SceneObject::Create("a");
    // Inactive before the component is added, so that awake and enable hold off until book is set.
    // Otherwise they would land in the diary's own list.
    object.SetActive(false);
    auto& diary = object.AddComponent<Diary>();
    diary.book = &book;
    game.Step();
    EXPECT_THAT(book.calls, ElementsAre());
    object.SetActive(true);
    EXPECT_THAT(book.calls, ElementsAre("a awake", "a enable"));
    diary.EnsureStarted();
    EXPECT_EQ(book.calls.back(), "a start") << "by hand it comes early, but only once";
    game.Step(2);
    EXPECT_THAT(book.calls,
                ElementsAre("a awake", "a enable", "a start", "a update", "a late", "a update", "a late"));
    book.calls.clear();
    // Destruction is put off: the reference still finds the object, which gets one more update and
    // late update before it is disabled and destroyed.
    Destroy(&object);
    EXPECT_TRUE(Ref<SceneObject>(&object));
    game.Step();
    EXPECT_THAT(book.calls, ElementsAre("a update", "a late", "a disable", "a destroy"));
}

TEST(Scene, FirstUpdateWaitsForTheNextFrameAndFirstLateUpdateDoesNot) {
    TestGame game;
    SceneObject& window = SceneObject::Create("window");
    window.SetActive(false);
    auto& diary = window.AddComponent<Diary>();
    auto& door = SceneObject::Create("door").AddComponent<Sleeper>();
    game.Step();
    // The window comes in as a parameter, which is copied into the coroutine's frame. A capture
    // would live in the temporary lambda, which is gone by the time the routine resumes.
    door.StartRoutine([](Ref<SceneObject> opened) -> Routine {
        co_await NextFrame();
        opened->SetActive(true);
    }(&window));
    game.Step();
    EXPECT_THAT(diary.calls, ElementsAre("window awake", "window enable", "window start", "window late"));
}

TEST(Scene, CopiesStandOnTheirOwn) {
    TestGame game;
    SceneObject& outside = SceneObject::Create("outside");
    SceneObject& original = SceneObject::Create("original");
    SceneObject& child = SceneObject::Create("child", &original);
    child.SetLocalPosition({1, 2, 3});
    auto& first = original.AddComponent<Friend>();
    auto& second = child.AddComponent<Friend>();
    first.neighbour = &outside;
    first.best = &second;
    first.all = {&first, &second};
    first.diary->push_back(1);
    first.ticket = 7;
    second.neighbour = &original;
    // Two listeners owned by second: a member function, and a lambda that also holds a reference
    // to first. The copy has to redirect both owners and the captured reference.
    first.greetings.Add({&second, &Friend::Greet});
    first.greetings.Add(
        {&second, [extra = Ref<Friend>(&first)](Friend&, int number) { extra->greeted += number; }});

    // References within the copied tree must turn to the copies, also inside vectors and
    // callbacks, while those that lead out of it, such as neighbour to outside, stay as they are.
    SceneObject& copy = original.Clone(nullptr);
    auto& copied_first = *copy.GetComponent<Friend>();
    auto& copied_second = *copy.FindChild("child")->GetComponent<Friend>();
    EXPECT_EQ(copied_first.neighbour, &outside);
    EXPECT_EQ(copied_first.best, &copied_second);
    EXPECT_EQ(copied_first.all[1], &copied_second);
    EXPECT_EQ(copied_second.neighbour, &copy);
    EXPECT_EQ(*copied_first.ticket, 0);
    copied_first.diary->push_back(2);
    EXPECT_EQ(first.diary->size(), 1u);
    EXPECT_EQ(copied_second.object().local_position(), glm::vec3(1, 2, 3));

    copied_first.greetings.Fire(5);
    EXPECT_EQ(copied_first.greeted, 5);
    EXPECT_EQ(copied_second.greeted, 5);
    EXPECT_EQ(first.greeted + second.greeted, 0);
    Destroy(&copied_second.object());
    game.Step();
    // Both listeners belonged to the destroyed component, so neither is called and the lambda adds
    // nothing to copied_first.
    copied_first.greetings.Fire(1);
    EXPECT_EQ(copied_first.greeted, 5);
}

TEST(Scene, PlacesFollowTheTree) {
    TestGame game;
    SceneObject& world = SceneObject::Create("world");
    world.SetLocalScale({96, 96, 96});
    SceneObject& house = SceneObject::Create("house", &world);
    house.SetLocalPosition({2, 1, 0});
    house.SetLocalScale({-1, 1, 1});
    SceneObject& door = SceneObject::Create("door", &house);
    door.SetLocalPosition({0.5f, 0, 0});
    // From the inside out: x is (2 - 0.5) * 96 = 144, as the house mirrors x, and y is 1 * 96.
    EXPECT_EQ(door.position(), glm::vec3(144, 96, 0));
    EXPECT_EQ(door.scale().x, -96);
    door.ClearMoved();
    world.SetLocalPosition({10, 0, 0});
    EXPECT_TRUE(door.moved());
    EXPECT_EQ(door.position(), glm::vec3(154, 96, 0));
    door.SetParent(nullptr, Keep::WorldPlace);
    EXPECT_EQ(door.position(), glm::vec3(154, 96, 0));
    EXPECT_EQ(door.scale().x, -96);
    door.SetAngle(90);
    EXPECT_NEAR(door.angle(), 90, 0.001f);
    // One unit up is scaled to 96 and then turned by 90 degrees to the left, which takes 96 from
    // x.
    EXPECT_NEAR(door.ToWorld({0, 1, 0}).x, 154 - 96, 0.01f);
    const glm::vec3 back = door.ToLocal(door.ToWorld({3, 4, 5}));
    // One number checks three coordinates: 3 + 4 * 10 + 5 * 100 = 543.
    EXPECT_NEAR(back.x + back.y * 10 + back.z * 100, 543, 0.01f);
    // Allowed, since door is at the root by now. It makes the next SetParent a circle, which must
    // be refused.
    house.SetParent(&door);
    game.ExpectError("Can't put door below itself");
    door.SetParent(&house);
}

TEST(Scene, SurvivesWhatRisesAgain) {
    // The second run begins after a game with a self-renewing object has ended in the same
    // process.
    for (int run = 0; run < 2; ++run) {
        TestGame game;
        game.ExpectError("phoenix (Phoenix): out of tune");
        auto& phoenix = SceneObject::Create("phoenix").AddComponent<Phoenix>();
        phoenix.StartRoutine(phoenix.Sing());
        game.Step(2);
        EXPECT_EQ(phoenix.flights, 2);
        phoenix.StartRoutine(phoenix.Sing());
        Destroy(Ref<Component>(&phoenix));
        game.Step(2);
        EXPECT_EQ(game.log().back(), "a feather") << "what a routine holds goes before its component";
        EXPECT_TRUE(Scenes::FindObject("ashes"));
    }
}

TEST(Scene, RoutinesWaitAndEndWithTheirObject) {
    TestGame game;
    auto& sleeper = SceneObject::Create("bed").AddComponent<Sleeper>();
    // The routine runs to its first wait at once, so one step is noted before a frame has passed.
    sleeper.StartRoutine(sleeper.Nap());
    EXPECT_EQ(sleeper.steps.size(), 1u);
    game.Step();
    EXPECT_EQ(sleeper.steps.back(), "next frame");
    game.Step(7);
    EXPECT_EQ(sleeper.steps.back(), "time");
    sleeper.called = true;
    // Two frames leave the routine inside its loop of three frame ends; the next one brings it
    // out.
    game.Step(2);
    EXPECT_EQ(sleeper.steps.back(), "called");
    game.Step();
    EXPECT_EQ(sleeper.steps.back(), "up");

    sleeper.StartRoutine(sleeper.Nap());
    // Switching the object off ends the routine for good: after it is switched on again, three
    // frames add no step.
    sleeper.object().SetActive(false);
    sleeper.object().SetActive(true);
    game.Step(3);
    EXPECT_EQ(sleeper.steps.back(), "lies down");
}

TEST(Scene, ScenesArriveWhole) {
    TestGame game;
    Scenes::SetOpener([](const std::string& name) -> std::unique_ptr<SceneSource> {
        return name == "crypt" ? std::make_unique<TwoGhosts>() : nullptr;
    });
    SceneObject& kept = SceneObject::Create("kept");
    Scenes::KeepAcrossLoads(kept);
    // Held by reference so that the test can still ask for it after the load has destroyed it.
    Ref<SceneObject> old = &SceneObject::Create("old");
    old->AddComponent<Phoenix>();

    std::vector<std::string> seen;
    auto& listener = kept.AddComponent<Diary>();
    Scenes::loaded().Add({&listener, [](Diary& self, const std::string& name) {
                              // The ghosts have to be awake and enabled before the event fires, or
                              // the last one's list would not end in "enable".
                              const auto ghosts = Scenes::FindComponents<Diary>();
                              self.calls.push_back(name + " after " + ghosts.back()->calls.back());
                          }});
    auto load = Scenes::Load("crypt", LoadMode::InPlace);
    Scenes::Load("crypt");
    // Two of the three build steps are done, yet the old scene still stands and the ghosts can't
    // be found.
    game.Step(2);
    EXPECT_FALSE(load->done);
    EXPECT_TRUE(old);
    EXPECT_FALSE(Scenes::FindObject("ghost"));
    game.Step();
    EXPECT_TRUE(load->done);
    EXPECT_FALSE(old);
    EXPECT_EQ(Scenes::active().name(), "crypt");
    EXPECT_THAT(listener.calls, testing::Contains("crypt after ghost enable"));
    EXPECT_EQ(Scenes::FindComponents<Diary>().size(), 5u) << "of the kept one and two scenes";
    // The old phoenix made its ashes while being destroyed, and they belong to the new scene.
    EXPECT_EQ(Scenes::FindObject("ashes")->scene(), &Scenes::active());

    game.ExpectError("There is no scene attic");
    load = Scenes::Load("attic");
    game.Step();
    // A load that fails is done as well, so done alone doesn't tell that a scene arrived.
    EXPECT_TRUE(load->done);
    Scenes::SetOpener(nullptr);
}

TEST(App, FiftyGamesInOneProcess) {
    static PerRun<int> moves;
    std::vector<std::string> first, last;
    for (int run = 0; run < 50; ++run) {
        TestGame game;
        auto& diary = SceneObject::Create("player").AddComponent<Diary>();
        // This pending destruction, the listener and the time scale are left behind on purpose
        // when the game ends.
        Destroy(&SceneObject::Create("late"), 100);
        Scenes::loaded().Add({&diary, [](Diary&, const std::string&) {}});
        Time::SetScale(10);
        game.Step(3);
        // If the value outlived its game, the last run would note a number 49 higher than the
        // first.
        moves = moves + 1;
        diary.calls.push_back(Join(*moves, " ", Time::frame(), " ", Time::now(), " ", Scenes::all().size()));
        (run ? last : first) = diary.calls;
    }
    EXPECT_EQ(first, last);
}
