/*
 * Runs flow graphs and behaviour trees inside a small test game and compares what they log.
 * Several of the nodes, tasks and components defined here write a line when they are reached,
 * started or stopped, so the log shows which steps ran and in what order. RunScript and RunTree
 * put a graph or tree, from JSON text or a loaded resource, on a new object. It begins only when
 * game.Step moves the frames on, so the step counts are part of what is checked. Walker calls back
 * in a later frame, which leaves time to destroy or change things in between.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/animation/tween.h"
#include "engine/core/time.h"
#include "engine/graphs/behaviour_tree_owner.h"
#include "engine/graphs/flow_script_controller.h"
#include "engine/graphs/relay.h"
#include "support/test_game.h"

namespace engine {
namespace {

// Something that takes its time and then calls back.
class Walker : public Component {
public:
    // A walker keeps one callback, so a second call before the arrival replaces the first and its
    // callback is lost.
    void GoTo(float distance, Callback<> arrived) {
        left_ = distance;
        arrived_ = std::move(arrived);
    }
    void Update() override {
        // Each update covers a distance of 1, so GoTo(2) arrives on the second update. The check
        // for left_ > 0 makes the callback run once per walk; a distance of zero or less never
        // calls back.
        if (left_ > 0 && (left_ -= 1) <= 0) arrived_();
    }

private:
    float left_ = 0;
    Callback<> arrived_;

    FIELDS(Walker)
};
TYPE(Walker, Component);

// ---- Nodes as a game writes them ----

NODE(Say, FlowNode) {
    auto text = Input<std::string>("Text");
    // The second name is the one JSON uses: a graph sets this port with "n", and the error for an
    // unknown port lists "Text, n".
    auto number = Input<int>("Number", "n");
    auto out = FlowOut("Out");
    // The ports are captured by value because these locals are gone by the time the flow comes in.
    FlowIn("In", [=] {
        LogInfo(text(), number.HasValue() ? ToText(static_cast<float>(number())) : "");
        out();
    });
}

NODE(Go, FlowNode) {
    auto walker = Input<Walker>("Walker");
    auto distance = Input<float>("Distance").Preset(2);
    auto out = FlowOut("Out");
    auto arrived = FlowOut("Arrived");
    FlowIn("In", [=] {
        // The Arrived port itself is handed over as the callback, so Out fires at once and Arrived
        // fires frames later.
        walker.OrOwner()->GoTo(distance(), arrived);
        out();
    });
}

// Reads its text only when the walker has arrived.
NODE(SayLater, FlowNode) {
    auto walker = Input<Walker>("Walker");
    auto text = Input<std::string>("Text");
    auto out = FlowOut("Out");
    FlowIn("In", [=] {
        walker()->GoTo(5, [=] {
            // The text is read here and not before GoTo, so the input must still give its value
            // even if the script has been destroyed during the walk.
            LogInfo("late: ", text());
            out();
        });
    });
}

NODE(Loop, FlowNode) {
    auto loops = Input<int>("Loops");
    auto index = Output<int>("Index");
    auto body = FlowOut("Do");
    auto done = FlowOut("Done");
    FlowIn("In", [=] {
        index = 0;
        body();
    });
    FlowIn("Iterate", [=] {
        // The output doubles as the loop's counter. With Loops at 3 the body runs for 0, 1 and 2,
        // then the index reaches 3 and Done fires. The first body runs unchecked, even with Loops
        // at 0.
        index = index() + 1;
        index() < loops() ? body() : done();
    });
}

NODE(Sum, FlowNode) {
    PureFunction({"a", "b"}, [](int a, int b) { return a + b; });
}

NODE(Half, FlowNode) {
    PureFunction({"x"}, [](float x) { return x / 2; });
}

NODE(Parent, FlowNode) {
    Output<SceneObject>("Value", [this] { return OwnerOf(*this)->parent(); });
}

NODE(AllWalkers, FlowNode) {
    Output<ObjectList<Walker>>("Value", [] {
        auto list = ObjectList<Walker>::Make();
        for (Walker* walker : Scenes::FindComponents<Walker>()) list->push_back(walker);
        return list;
    });
}

// Destroys every walker's neighbour while it goes through the list.
NODE(Thin, FlowNode) {
    auto walkers = Input<ObjectList<Walker>>("Walkers");
    FlowIn("In", [=] {
        // Holding the list in a local keeps it alive while its entries are destroyed and removed.
        const ObjectList<Walker> list = walkers();
        ForEachLive(list, [&](Walker& walker) {
            LogInfo(walker.object().name());
            // Removing dead entries shifts the rest while ForEachLive is still walking. From a to
            // e: a destroys b, the list shrinks to a, c, d, e, then c destroys d, and e has no
            // neighbour left. Hence the log a, c, e.
            RemoveGone(*list);
            for (std::size_t i = 0; i + 1 < list->size(); ++i) {
                if ((*list)[i] == &walker) DestroyNow(*(*list)[i + 1]);
            }
        });
    });
}

NODE(Fail, FlowNode) {
    auto out = FlowOut("Out");
    FlowIn("In", [=] {
        // Using an empty Ref raises an error that leaves this lambda, so out() below is not
        // reached.
        Ref<Walker>()->Update();
        out();
    });
}

NODE(Ask, FlowNode) {
    auto number = Input<int>("Number");
    auto real = Input<float>("Real number", "real");
    auto text = Input<std::string>("Text");
    auto walker = Input<Walker>("Walker");
    auto object = Input<SceneObject>("Object");
    FlowIn("In", [=] {
        LogInfo(number.HasValue(), " ", number.IsDefault(), " ", number(), ", ", real(), ", ",
                text.HasValue(), ", ", walker.HasValue(), " ", static_cast<bool>(walker.OrOwner()), ", ",
                object.HasValue());
    });
}

NODE(EndMe, FlowNode) {
    FlowIn("In", [this] {
        auto controller = FindOwner<FlowScriptController>(*this);
        controller->PauseGraph();
        controller->SetGraph(nullptr);
        Destroy(Ref<SceneObject>(&controller->object()));
        // The node is used once more after its controller has dropped the graph, so a running
        // graph must stay alive until the flow has returned.
        LogInfo("ended ", name());
    });
}

// Its ports come from what it is stored with.
class Choice : public FlowNode {
public:
    std::vector<std::string> answers;
    int chosen = 0;

    void RegisterPorts() override {
        std::vector<FlowOutput> ways;
        // The fields have to be filled before this runs, since each answer makes one port: two
        // answers give out_0 and out_1.
        for (std::size_t i = 0; i < answers.size(); ++i) ways.push_back(FlowOut(answers[i], Join("out_", i)));
        // The ports are copied, but chosen is read through this when the flow arrives. A number
        // outside the answers makes at() throw.
        FlowIn("In", [=, this] { ways.at(chosen)(); });
    }

    FIELDS(Choice, answers, chosen)
};
TYPE(Choice, FlowNode);

RELAY(RelayNumber, int);

// ---- Tests ----

FlowScriptController& RunScript(Shared<FlowGraph> graph, SceneObject* parent = nullptr) {
    auto& controller = SceneObject::Create("script", parent).AddComponent<FlowScriptController>();
    controller.SetGraph(std::move(graph));
    return controller;
}
FlowScriptController& RunScript(std::string_view graph, SceneObject* parent = nullptr) {
    return RunScript(FlowGraph::Read(graph, "test graph"), parent);
}

// A game with the graphs and trees of the fixtures.
struct MindsGame : OtherContent, TestGame {
    // Bases are built from left to right, so the other content is in place before TestGame starts
    // and stays until after it has ended.
    MindsGame() : OtherContent("minds") {}
};

using Lines = std::vector<std::string>;

TEST(FlowGraph, WaitsBranchesAndEndsItselfFromInside) {
    MindsGame game;
    // A Ref is kept instead of a reference because the script destroys its own object, and the
    // last check asks whether it is gone.
    Ref<FlowScriptController> script = &RunScript(Resources::Load<FlowGraph>("greeting"));
    EXPECT_TRUE(game.log().empty()) << "it began within the creating call";
    game.Step();
    EXPECT_TRUE(game.log().empty());
    game.Step();
    EXPECT_EQ(game.log(), Lines{"hello"});
    game.Step(29);
    EXPECT_EQ(game.log(), Lines{"hello"});
    game.Step(2);
    EXPECT_EQ(game.log(), (Lines{"hello", "ended end"}));
    EXPECT_FALSE(script);
}

TEST(FlowGraph, RunsTwiceAtOnceWithItsOwnVariables) {
    MindsGame game;
    for (int i = 0; i < 2; ++i) {
        // Both runs use the same resource, nine steps apart. If they shared a counter, the second
        // run would not log its own turn0 between the turns of the first.
        RunScript(Resources::Load<FlowGraph>("counting"));
        game.Step(9);
    }
    game.Step(30);
    EXPECT_EQ(game.log(), (Lines{"turn0", "turn1", "turn0", "turn2", "done", "turn1", "turn2", "done"}));
}

TEST(FlowGraph, EndsWithItsObjectWhileItWaits) {
    MindsGame game;
    SceneObject& owner = SceneObject::Create("owner");
    RunScript(Resources::Load<FlowGraph>("counting"), &owner);
    game.Step(10);
    EXPECT_EQ(game.log(), Lines{"turn0"});
    // The script sits on a child of this object, so destroying the parent must end the waiting
    // graph as well.
    Destroy(Ref<SceneObject>(&owner));
    game.Step(60);
    EXPECT_EQ(game.log(), Lines{"turn0"});
}

TEST(FlowGraph, CallbackThatComesTooLateStillFindsItsValues) {
    TestGame game;
    auto& walker = SceneObject::Create("walker").AddComponent<Walker>();
    FlowScriptController& script = RunScript(R"({
        "start": {"node": "OnStart", "then": "say"},
        "say": {"node": "SayLater", "in": {"Text": "here", "Walker": {"from": "walker"}}, "then": "never"},
        "walker": {"node": "Parent"},
        "never": {"node": "Say", "in": {"Text": "an ended script went on"}}
    })",
                                             &walker.object());
    // The walk takes five updates, so after three steps the script is destroyed with its callback
    // still pending. The walker is the parent and lives on to call it; the text is logged, but the
    // flow behind Out stays silent.
    game.Step(3);
    Destroy(Ref<SceneObject>(&script.object()));
    game.Step(5);
    EXPECT_EQ(game.log(), Lines{"late: here"});
}

TEST(FlowGraph, StandsStillWhilePausedOrSwitchedOff) {
    MindsGame game;
    FlowScriptController& script = RunScript(Resources::Load<FlowGraph>("counting"));
    game.Step(9);
    const auto expect_nothing = [&] {
        const std::size_t lines = game.log().size();
        game.Step(30);
        EXPECT_EQ(game.log().size(), lines);
    };
    script.PauseGraph();
    expect_nothing();
    // Starting after a pause goes on from where the graph stood: the next line is turn1, not a
    // second turn0.
    script.StartGraph();
    game.Step(6);
    EXPECT_EQ(game.log().back(), "turn1");
    Flows::SetEnabled(false);
    expect_nothing();
    Flows::SetEnabled(true);
    game.Step(10);
    EXPECT_EQ(game.log().back(), "done");
}

TEST(FlowGraph, StartsAgainWhenItIsEnabledAndDoesNotRun) {
    TestGame game;
    FlowScriptController& script = RunScript(R"({
        "start": {"node": "OnStart", "then": "say"},
        "say": {"node": "Say", "in": {"Text": "start"}},
        "once": {"node": "StartDelayedEvent", "then": "say once"},
        "say once": {"node": "Say", "in": {"Text": "once"}},
        "event": {"node": "OnEvent", "in": {"Event": "knock"}, "then": "say event"},
        "say event": {"node": "Say", "in": {"Text": "come in"}}
    })");
    game.Step(3);
    const auto switch_off_and_on = [&] {
        // By default, switching the object off stops the graph, so the knock sent meanwhile is
        // lost. Switching it on runs OnStart again but not StartDelayedEvent, which gives a second
        // "start" and no second "once".
        script.object().SetActive(false);
        script.SendEvent("knock");
        script.object().SetActive(true);
        game.Step(3);
    };
    switch_off_and_on();
    EXPECT_EQ(game.log(), (Lines{"start", "once", "start"}));
    // Now the graph keeps running while its object is off, so it hears the knock, and switching on
    // does not start it again.
    script.when_disabled = WhenDisabled::DoNothing;
    switch_off_and_on();
    // No node listens for this event, so it must add no line.
    script.SendEvent("ring");
    EXPECT_EQ(game.log(), (Lines{"start", "once", "start", "come in"}));
}

TEST(FlowGraph, PassesValuesOnAndTellsWhichAreSet) {
    const struct {
        const char* inputs;
        const char* answer;
    } cases[] = {
        {R"({})", "False True 0, 0, False, False True, False"},
        {R"({"Number": 5, "real": 1.5, "Text": "a"})", "True False 5, 1.5, True, False True, False"},
        // A connection counts as a value for HasValue only.
        {R"({"Number": {"from": "zero"}, "real": {"from": "three"}})",
         "True True 0, 3, False, False True, False"},
        {R"({"Number": {"from": "half"}})", "True True 2, 0, False, False True, False"},
        {R"({"Number": {"from": "relayed"}})", "True True 3, 0, False, False True, False"},
        // An object and its components stand for each other.
        {R"({"Walker": {"from": "parent"}, "Object": {"from": "parent"}})",
         "False True 0, 0, False, True True, True"},
    };
    // The answers follow the order in which Ask logs. Half of 5 is 2.5, which an int input takes
    // as 2; a sum without inputs is 0; and the relay passes on the 3 from "three".
    for (const auto& [inputs, answer] : cases) {
        TestGame game;
        const std::string graph = Join(R"({
            "start": {"node": "OnStart", "then": "ask"},
            "ask": {"node": "Ask", "in": )",
                                       inputs, R"(},
            "zero": {"node": "Sum"},
            "three": {"node": "Sum", "in": {"a": 1, "b": 2}},
            "half": {"node": "Half", "in": {"x": 5}},
            "parent": {"node": "Parent"},
            "relay in": {"node": "RelayNumberInput", "fields": {"identifier": "x"}, "in": {"Value": {"from": "three"}}},
            "relayed": {"node": "RelayNumberOutput", "fields": {"identifier": "x"}}
        })");
        // The script becomes a child of the walker's object, so the Parent node yields an object
        // that can feed both the Walker and the Object input.
        RunScript(graph.c_str(), &SceneObject::Create("walker").AddComponent<Walker>().object());
        game.Step();
        EXPECT_EQ(game.log(), Lines{answer}) << inputs;
    }
}

TEST(FlowGraph, WalksListsWhileTheyChange) {
    TestGame game;
    for (const char* name : {"a", "b", "c", "d", "e"}) SceneObject::Create(name).AddComponent<Walker>();
    RunScript(R"({
        "start": {"node": "OnStart", "then": "thin"},
        "thin": {"node": "Thin", "in": {"Walkers": {"from": "all"}}},
        "all": {"node": "AllWalkers"}
    })");
    game.Step();
    EXPECT_EQ(game.log(), (Lines{"a", "c", "e"}));
}

TEST(FlowGraph, BuildsPortsFromWhatItIsStoredWith) {
    TestGame game;
    // The connection names out_1, a port that exists only because of the stored answers, so fields
    // must be read before connections are made.
    RunScript(R"({
        "start": {"node": "OnStart", "then": "choice"},
        "choice": {"node": "Choice", "fields": {"answers": ["yes", "no"], "chosen": 1}, "then": {"out_1": "say"}},
        "say": {"node": "Say", "in": {"Text": "no"}}
    })");
    game.Step();
    EXPECT_EQ(game.log(), Lines{"no"});
}

// Each graph has one mistake; the rest of it says "works".
TEST(FlowGraph, NamesMistakesAndWorksWithoutThem) {
    const struct {
        const char* node;
        const char* error;
    } cases[] = {
        {R"({"node": "Sya"})", "test graph at odd: there is no node Sya"},
        {R"({"node": "Walker"})", "test graph at odd: there is no node Walker"},
        {R"({"nod": "Say"})", "test graph at odd: a node needs the name of its class"},
        {R"({"node": "Say", "inn": {}})", "test graph at odd: a node has no \"inn\""},
        {R"({"node": "Say", "in": {"Txt": "a"}})",
         "test graph at odd/in/Txt: there is no such port: Text, n"},
        {R"({"node": "Say", "in": {"Text": 3}})", "test graph at odd/in/Text: a text is expected"},
        {R"({"node": "Say", "in": {"Text": {"from": "nobody"}}})",
         "test graph at odd/in/Text: there is no node \"nobody\" here"},
        {R"({"node": "Say", "in": {"Text": {"from": "sum"}}})",
         "test graph at odd/in/Text: what \"sum\" gives is of another type"},
        {R"({"node": "Go", "in": {"Walker": 3}})",
         "test graph at odd/in/Walker: only a connection can give this"},
        {R"({"node": "Go", "then": "say"})", "test graph at odd/then: say which port: Out, Arrived"},
        {R"({"node": "Say", "then": "sum"})", "test graph at odd/then: the node has no such port"},
        {R"({"node": "Sum", "in": {"a": {"from": "even"}}}, "even": {"node": "Sum", "in": {"b": {"from": "odd"}}})",
         "test graph at even/in/b: its value would depend on itself"},
        {R"({"node": "RelayNumberOutput"})", "test graph at odd: there is no relay input \"\""},
    };
    for (const auto& [node, error] : cases) {
        TestGame game;
        game.ExpectError(error);
        // The case is pasted in as the value of "odd", which lets one of them close that node and
        // add "even" to build a circle of two.
        const std::string graph = Join(R"({
            "start": {"node": "OnStart", "then": "say"},
            "odd": )",
                                       node, R"(,
            "sum": {"node": "Sum"},
            "say": {"node": "Say", "in": {"Text": "works"}}
        })");
        RunScript(graph.c_str());
        game.Step();
        EXPECT_TRUE(game.Logged(error)) << error;
        EXPECT_TRUE(game.Logged("works")) << error;
    }
}

TEST(FlowGraph, FailureEndsTheNodeAlone) {
    TestGame game;
    // The graph has two OnStart nodes, so one chain can fail while the other still has to say
    // "works".
    game.ExpectError("test graph, node fail: there is no");
    RunScript(R"({
        "start": {"node": "OnStart", "then": "fail"},
        "fail": {"node": "Fail", "then": "never"},
        "never": {"node": "Say", "in": {"Text": "the failed node went on"}},
        "other": {"node": "OnStart", "then": "say"},
        "say": {"node": "Say", "in": {"Text": "works"}}
    })");
    game.Step();
    EXPECT_TRUE(game.Logged("works"));
    EXPECT_FALSE(game.Logged("went on"));
}

TEST(FlowGraph, LongLoopsWorkAndEndlessOnesAreStopped) {
    TestGame game;
    game.ExpectError("test graph, node loop: the graph goes in a circle without a wait");
    const char* loop = R"({
        "start": {"node": "OnStart", "then": "loop"},
        "loop": {"node": "Loop", "in": {"Loops": %s}, "then": {"Do": "loop.Iterate", "Done": "say"}},
        "say": {"node": "Say", "in": {"Text": "done"}}
    })";
    // The buffer must hold the whole graph with the longest count, as snprintf cuts off what does
    // not fit and the JSON would be broken.
    char graph[400];
    std::snprintf(graph, sizeof graph, loop, "300");
    RunScript(graph);
    game.Step();
    EXPECT_EQ(game.log(), Lines{"done"});
    // This loop is stopped within a single step. The second line in the log is the error, as Done
    // is never reached.
    std::snprintf(graph, sizeof graph, loop, "1000000000");
    RunScript(graph);
    game.Step();
    EXPECT_EQ(game.log().size(), 2u);
}

// ---- Behaviour trees ----

class Near : public ConditionTask {
public:
    Parameter<float> range = 2;

    // Being static, it reaches the tasks inside a running tree, but it also keeps its value from
    // one test to the next, so every test that uses Near sets it first.
    static inline float distance = 0;

    // The limit itself is outside: with a range of 2, a distance of 2 is not near.
    bool OnCheck() override { return distance < range(); }

    FIELDS(Near, range)
};
TYPE(Near, ConditionTask);

// Counts to some number of ticks, or waits for its walker to arrive.
class Busy : public ActionTask {
public:
    Parameter<std::string> name;
    Parameter<int> ticks = 1;
    Parameter<Walker> walker;
    Parameter<Ease> ease;
    bool result = true;

    void OnStart() override {
        LogInfo(name(), " starts ", ease());
        left_ = ticks();
        // With a walker the arrival ends the action, and ticks plays no part.
        if (walker()) walker()->GoTo(2, Callback<>(this, [](Busy& self) { self.EndAction(self.result); }));
    }
    void OnTick() override {
        // One tick ends the action on its first OnTick. A count of 0 would go to -1 and miss the
        // end.
        if (!walker() && --left_ == 0) EndAction(result);
    }
    // This is logged both when the action ends by itself and when something interrupts it.
    void OnStop() override { LogInfo(name(), " stops"); }

private:
    int left_ = 0;

    FIELDS(Busy, name, ticks, walker, ease, result)
};
TYPE(Busy, ActionTask);

class Leave : public ActionTask {
public:
    // It switches off the owner of the very tree that is running it, so the tree has to cope with
    // being stopped from inside a task.
    void OnStart() override { object().GetComponent<BehaviourTreeOwner>()->SetEnabled(false); }

    FIELDS(Leave)
};
TYPE(Leave, ActionTask);

BehaviourTreeOwner& RunTree(Shared<BehaviourTree> tree) {
    auto& owner = SceneObject::Create("mob").AddComponent<BehaviourTreeOwner>();
    owner.SetTree(std::move(tree));
    return owner;
}
BehaviourTreeOwner& RunTree(std::string_view tree) { return RunTree(BehaviourTree::Read(tree, "test tree")); }

TEST(BehaviourTree, ConditionInterruptsWhatRunsBelowIt) {
    MindsGame game;
    Near::distance = 5;
    RunTree(Resources::Load<BehaviourTree>("mob"));
    game.Step(5);
    EXPECT_EQ(game.log(), Lines{"wander starts Linear"});
    Near::distance = 1;
    game.Step(2);
    EXPECT_EQ(game.log(),
              (Lines{"wander starts Linear", "wander stops", "bite starts Linear", "bite stops"}));
    // What has begun is not asked again, and after the end it starts over.
    Near::distance = 5;
    game.Step();
    EXPECT_EQ(game.log().back(), "wander starts Linear");
}

TEST(BehaviourTree, WatchingSequenceNeedsItsConditionsToStayTrue) {
    TestGame game;
    Near::distance = 0;
    RunTree(R"({"task": "Sequence", "watch": true, "children": [
        {"task": "Busy", "name": "roar"}, {"task": "Near"}, {"task": "Busy", "name": "hunt", "ticks": 100}
    ]})");
    game.Step(5);
    // The sequence is already at "hunt", but watch makes it ask Near again. 9 is not below 2, so
    // "hunt" is stopped long before its 100 ticks.
    Near::distance = 9;
    game.Step();
    EXPECT_EQ(game.log(), (Lines{"roar starts Linear", "roar stops", "hunt starts Linear", "hunt stops"}));
}

TEST(BehaviourTree, ReadsParametersFromTheBlackboard) {
    TestGame game;
    auto& walker = SceneObject::Create("walker").AddComponent<Walker>();
    BehaviourTreeOwner& owner = RunTree(R"({"task": "Sequence", "children": [
        {"task": "Busy", "name": {"variable": "who"}, "walker": {"variable": "friend"}, "ease": {"variable": "how"},
         "result": false},
        {"task": "Busy", "name": "never"}
    ]})");
    auto& blackboard = owner.object().AddComponent<Blackboard>();
    blackboard.Set("who", "he");
    blackboard.Set("how", "OutCubic");
    // The variable holds an object while the task wants a Walker, so the component has to be found
    // on it. In the same way the text "OutCubic" has to become an Ease.
    blackboard.Set("friend", Ref<SceneObject>(&walker.object()));
    owner.blackboard = &blackboard;
    game.Step(2);
    EXPECT_EQ(game.log(), Lines{"he starts OutCubic"});
    // Parameters are read at each use, so the action that began as "he" stops as "she". Its result
    // is false, so the sequence fails before "never" and the tree starts over.
    blackboard.Set("who", "she");
    game.Step(2);
    EXPECT_EQ(game.log(), (Lines{"he starts OutCubic", "she stops", "she starts OutCubic"}));
}

TEST(BehaviourTree, StopsFromInsideAndStartsAgainWhenEnabled) {
    TestGame game;
    BehaviourTreeOwner& owner = RunTree(R"({"task": "Selector", "children": [
        {"task": "Sequence", "children": [{"task": "Busy", "name": "a"}, {"task": "Leave"}]}, {"task": "Busy", "name": "b"}
    ]})");
    game.Step(3);
    EXPECT_EQ(game.log(), (Lines{"a starts Linear", "a stops"}));
    EXPECT_EQ(owner.state(), GraphState::Stopped);
    owner.SetEnabled(true);
    // Four lines mean that "a" ran a second time from the root and that "b" did not follow the
    // stop.
    game.Step(3);
    EXPECT_EQ(game.log().size(), 4u);
}

TEST(BehaviourTree, LeavesNothingRunningWhenABetterBranchStopsIt) {
    TestGame game;
    Near::distance = 5;
    BehaviourTreeOwner& owner = RunTree(R"({"task": "Selector", "children": [
        {"task": "Sequence", "children": [{"task": "Near"}, {"task": "Leave"}]},
        {"task": "Busy", "name": "wander", "ticks": 100}
    ]})");
    game.Step();
    // The second round shows that a restarted tree can be interrupted and stopped just like a
    // fresh one.
    for (int i = 0; i < 2; ++i) {
        Near::distance = 0;
        game.Step();
        EXPECT_EQ(owner.state(), GraphState::Stopped);
        EXPECT_EQ(game.log().back(), "wander stops");
        Near::distance = 5;
        owner.SetEnabled(true);
        game.Step();
        EXPECT_EQ(game.log().back(), "wander starts Linear");
    }
}

TEST(BehaviourTree, CopiesRunOnTheirOwn) {
    TestGame game;
    BehaviourTreeOwner& owner = RunTree(R"({"task": "Busy", "name": "busy", "ticks": 3})");
    game.Step();
    // The copy is made while the action runs, yet it starts its own from the beginning. After two
    // more steps the original has had its 3 ticks and stops; the copy has not.
    owner.object().Clone(nullptr);
    game.Step(2);
    EXPECT_EQ(game.log(), (Lines{"busy starts Linear", "busy starts Linear", "busy stops"}));
}

TEST(BehaviourTree, NamesMistakes) {
    const struct {
        const char* tree;
        const char* error;
    } cases[] = {
        {R"({"task": "Bussy"})", "test tree: there is no task Bussy"},
        {R"({"task": "Selector", "children": [{"task": "Busy"}, {"name": "x"}]})",
         "test tree at children/1: a task needs the name of its class"},
        {R"({"task": "Busy", "tick": 1})", "test tree at tick: a Busy has no such field"},
        {R"({"task": "Busy", "ticks": "a"})", "test tree at ticks: a number is expected"},
        {R"({"task": "Busy", "ease": "Out"})", "test tree at ease: there is no Ease \"Out\""},
    };
    // Children are counted from 0 in the path, so children/1 is the second. Unlike plain FromJson,
    // which skips unknown keys, a task rejects a misspelt field such as "tick".
    for (const auto& [tree, error] : cases) {
        TestGame game;
        game.ExpectError(error);
        BehaviourTree::Read(tree, "test tree");
        EXPECT_TRUE(game.Logged(error)) << error;
    }
}

// ---- All together ----

class Watch : public StateBehaviour {
public:
    void OnStateUpdate(Animator&, const AnimatorStateInfo&) override { LogInfo("animator"); }
    FIELDS(Watch)
};
TYPE(Watch, StateBehaviour);

class Witness : public Component {
public:
    void Start() override {
        Tween::MoveY(object(), 5, 1).OnStep([](float) { LogInfo("tween"); });
    }
    void LateUpdate() override { LogInfo("late update"); }
    FIELDS(Witness)
};
TYPE(Witness, Component);

TEST(Minds, RunInTheOrderOfTheFrame) {
    MindsGame game;
    Near::distance = 5;
    Resources::LoadTemplate("guard")->Clone(nullptr);
    game.Step(2);
    Near::distance = 0;
    // The lines up to here belong to the time before the guard's enemy came near; the order is
    // checked from the first line after it.
    const std::size_t before = game.log().size();
    game.Step(8);
    const Lines log = game.log();
    EXPECT_EQ(Lines(log.begin() + before, log.begin() + before + 5),
              (Lines{"wander stops", "bite starts Linear", "tween", "animator", "late update"}));
    // A graph line straight after "late update" is the first of its frame, so flow graphs run
    // ahead of the tree, tween and animator.
    const Lines graphs_come_first{"late update", "turn0"};
    EXPECT_FALSE(std::ranges::search(log, graphs_come_first).empty());
}

}  // namespace
}  // namespace engine
