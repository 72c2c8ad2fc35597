// Everything that game code may do is done from inside of every callback that the engine has, at random. A
// fault shows as something that dangles, or that is left over.

#include "engine/animation/animator.h"
#include "engine/animation/tween.h"
#include "engine/core/guard.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/graphs/behaviour_tree_owner.h"
#include "engine/graphs/flow_script_controller.h"
#include "engine/paths/grid_graph.h"
#include "engine/paths/paths.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene.h"
#include "support/test_game.h"

using namespace engine;

namespace {

// Kept apart from the engine's own random numbers and seeded anew for each game, so its rolls
// depend on the seed and the order of the calls alone. Pick gives 0 up to count - 1, as its use
// for indexes below requires.
SeededRandom dice(0);
int Pick(int count) { return dice.NextInt(0, count); }

void MakeTrouble(SceneObject& here);
void PerhapsMakeTrouble(SceneObject& here) {
    if (Pick(4) == 0) MakeTrouble(here);
}

class Troublemaker : public Component {
public:
    Troublemaker() { ++living; }
    // A copy is made without the default constructor, so it has to count itself; otherwise its
    // destructor would take living below the true number.
    Troublemaker(const Troublemaker& other) : Component(other), event(other.event) { ++living; }
    ~Troublemaker() override { --living; }

    void Awake() override { Act(); }
    void OnEnable() override { Act(); }
    void Start() override { Act(); }
    void EarlyUpdate() override { Act(); }
    // The listeners are the Act of makers, added in MakeTrouble, so they may destroy this one or
    // change the event while it is being fired.
    void Update() override { event.Fire(); }
    void LateUpdate() override { Act(); }
    void OnDisable() override { Act(); }
    void OnDestroy() override { Act(); }

    void Act() { PerhapsMakeTrouble(object()); }
    Routine Wander() {
        struct Farewell {
            Ref<Troublemaker> from;
            // Runs when the routine ends and also when it is destroyed half-way. A destructor that
            // lets an exception out ends the program, and Act can throw, hence Guarded. A Ref is
            // kept because the maker may be gone by then.
            ~Farewell() {
                Guarded("farewell", [&] { from->Act(); });
            }
        };
        const Farewell farewell{this};
        const Function<bool()> may_go_on(this, [](Troublemaker& self) {
            self.Act();
            return Pick(2) == 0;
        });
        // Zero to seven waits. All four kinds are made in each round and one is awaited, the
        // seconds running from 0 to 0.09; the condition may cause trouble itself before it
        // answers.
        for (int steps = Pick(8); steps > 0; --steps) {
            const Wait ways[] = {NextFrame(), FrameEnd(), Seconds(Pick(10) * 0.01), WaitUntil(may_go_on)};
            co_await Wait(ways[Pick(4)]);
            Act();
        }
    }

    Event<> event;
    static inline int living = 0;

    FIELDS(Troublemaker)

private:
    using Wait = Routine::Wait;
};
TYPE(Troublemaker, Component);
METHODS(Troublemaker, Act);

class TroubledState : public StateBehaviour {
public:
    void OnStateEnter(Animator& animator, const AnimatorStateInfo&) override {
        MakeTrouble(animator.object());
    }
    void OnStateUpdate(Animator& animator, const AnimatorStateInfo&) override {
        PerhapsMakeTrouble(animator.object());
    }
    void OnStateExit(Animator& animator, const AnimatorStateInfo&) override {
        MakeTrouble(animator.object());
    }
    FIELDS(TroubledState)
};
TYPE(TroubledState, StateBehaviour);

class TroubledAction : public ActionTask {
public:
    void OnStart() override { MakeTrouble(object()); }
    void OnTick() override {
        PerhapsMakeTrouble(object());
        if (Pick(3) == 0) EndAction(Pick(2));
    }
    void OnStop() override { MakeTrouble(object()); }
    FIELDS(TroubledAction)
};
TYPE(TroubledAction, ActionTask);

class TroubledCondition : public ConditionTask {
public:
    bool OnCheck() override {
        PerhapsMakeTrouble(object());
        return Pick(2);
    }
    FIELDS(TroubledCondition)
};
TYPE(TroubledCondition, ConditionTask);

NODE(TroubledNode, FlowNode) {
    auto out = FlowOut("Out");
    // The flow pin is a local of this body and is captured by value, since the lambda runs after
    // the body is left. The flow goes on even without an owner, or with one that the trouble has
    // just destroyed.
    FlowIn("In", [=, this] {
        if (SceneObject* owner = OwnerOf(*this)) MakeTrouble(*owner);
        out();
    });
}

class TroubledScene : public SceneSource {
public:
    bool Build(SceneObject& holder, double) override {
        SceneObject::Create("built", &holder).AddComponent<Troublemaker>();
        return Pick(3) == 0;
    }
    float progress() const override { return 0; }
};

struct Minds {
    // State a is left by the trigger go, which case 20 of MakeTrouble sets, and b by itself after
    // 0.1 seconds, so the two can take turns while the clip calls Act by its name.
    Shared<AnimatorController> animator = AnimatorController::Read(R"({
        "parameters": ["go"],
        "clips": {"c": {"seconds": 0.05, "tracks": [{"set": "position", "to": [[0, 0], [3, 3]]}],
                        "events": [{"at": 0.01, "call": "Act"}]}},
        "states": {
            "a": {"clip": "c", "behaviours": ["TroubledState"], "next": [{"to": "b", "if": "go"}]},
            "b": {"behaviours": ["TroubledState"], "next": [{"to": "a", "after": 0.1}]}
        }
    })",
                                                                   "animator");
    // All three entries lead into a circle of trouble and wait. The 0.03 seconds of Wait keep the
    // circle from running without end inside one call. Case 23 of MakeTrouble sends the x.
    Shared<FlowGraph> graph = FlowGraph::Read(R"({
        "start": {"node": "OnStart", "then": "trouble"},
        "once": {"node": "StartDelayedEvent", "then": "trouble"},
        "event": {"node": "OnEvent", "in": {"Event": "x"}, "then": "trouble"},
        "trouble": {"node": "TroubledNode", "then": "wait"},
        "wait": {"node": "Wait", "in": {"Seconds": 0.03}, "then": "trouble"}
    })",
                                              "graph");
    Shared<BehaviourTree> tree = BehaviourTree::Read(R"({"task": "Selector", "children": [
        {"task": "Sequence", "watch": true, "children": [{"task": "TroubledCondition"}, {"task": "TroubledAction"}]},
        {"task": "TroubledAction"}
    ]})",
                                                     "tree");
};
const Minds* minds = nullptr;

// Goes down from a random root and stops at each level with a chance of one in three. While found
// is still otherwise it goes on for certain, so otherwise comes back only if the scene has no
// roots, or if the walk met it and it has no children.
SceneObject& Anything(SceneObject& otherwise) {
    const std::vector<Scene*> scenes = Scenes::all();
    std::vector<SceneObject*> list = scenes[Pick(static_cast<int>(scenes.size()))]->roots();
    SceneObject* found = &otherwise;
    while (!list.empty() && (found == &otherwise || Pick(3))) {
        found = list.at(Pick(static_cast<int>(list.size())));
        list = found->children();
    }
    return *found;
}

void MakeTrouble(SceneObject& here) {
    static int depth = 0;
    // Trouble sets off callbacks that make more trouble. Nine calls may be nested; the tenth
    // returns at once.
    if (depth > 8) return;
    ++depth;
    // The deleter lowers depth on each way out, the exception of case 12 included. Without it nine
    // throws would leave depth at 9 for good, and no trouble would follow.
    const std::unique_ptr<int, void (*)(int*)> leave(&depth, [](int* deep) { --*deep; });

    SceneObject& other = Pick(2) ? here : Anything(here);
    auto* maker = other.GetComponent<Troublemaker>();
    // A soft limit: cases 5, 6 and 16 hold back above 200, but one copy can bring a whole branch
    // of makers, and loaded scenes add theirs.
    const bool crowded = Troublemaker::living > 200;
    switch (Pick(26)) {
        case 0:
            return other.SetActive(false);
        case 1:
            return other.SetActive(true);
        case 2:
            other.SetActive(false);
            return other.SetActive(true);
        case 3:
        case 4:
            return Destroy(&other, Pick(2) * 0.05f);
        case 5:
            if (!crowded) other.Clone(Pick(2) ? &here : nullptr);
            return;
        case 6:
            if (!crowded) SceneObject::Create("new", Pick(2) ? &other : nullptr).AddComponent<Troublemaker>();
            return;
        case 7:
            // Moving an object below one of its own descendants would close a ring in the tree.
            if (!here.IsBelow(other)) other.SetParent(&here, Pick(2) ? Keep::WorldPlace : Keep::LocalPlace);
            return;
        case 8:
            return other.SetParent(nullptr);
        case 9:
            return other.SetSiblingIndex(Pick(5));
        case 10:
            if (Pick(10) == 0) Scenes::KeepAcrossLoads(other);
            return;
        case 11:
            if (Pick(30) == 0) Scenes::Load("trouble", Pick(3) ? LoadMode::Beside : LoadMode::InPlace);
            return;
        case 12:
            throw std::runtime_error("trouble");
        case 13:
            if (maker) maker->SetEnabled(Pick(2));
            return;
        // May destroy the very maker whose Act is running, so Act does nothing after its call.
        case 14:
            if (maker) DestroyNow(*maker);
            return;
        case 15:
            if (maker) Destroy(Ref<Component>(maker), Pick(2) * 0.03f);
            return;
        case 16:
            if (maker && !crowded) maker->StartRoutine(maker->Wander());
            return;
        case 17:
            if (auto* mine = here.GetComponent<Troublemaker>(); mine && maker) {
                Pick(3) ? mine->event.Add({maker, &Troublemaker::Act}) : mine->event.Remove(maker);
            }
            return;
        case 18:
            Tween::MoveLocal(other, {1, 2, 3}, Pick(5) * 0.02f)
                .OnStep(Callback<float>(maker, [](Troublemaker& self, float) { self.Act(); }))
                .OnDone(Callback<>(maker, &Troublemaker::Act))
                .Then(Tween::Turn(here, 90, 0.05f));
            return;
        case 19:
            return Pick(2) ? Tween::CompleteAll(other) : Tween::StopAll(other);
        case 20: {
            auto& animator = other.GetOrAddComponent<Animator>();
            animator.controller = minds->animator;
            return Pick(5) ? animator.SetTrigger("go") : animator.SetEnabled(Pick(2));
        }
        case 21:
            return other.GetOrAddComponent<FlowScriptController>().SetGraph(Pick(4) ? minds->graph : nullptr);
        case 22:
            return other.GetOrAddComponent<BehaviourTreeOwner>().SetTree(Pick(4) ? minds->tree : nullptr);
        case 23:
            for (GraphOwner* owner : other.GetComponentsInChildren<GraphOwner>(Among::All)) {
                Pick(3) ? owner->StartGraph() : Pick(2) ? owner->StopGraph() : owner->SendEvent("x");
            }
            return;
        case 24:
            return other.GetOrAddComponent<Seeker>().StartPath(
                {Pick(20), Pick(20)}, {Pick(20), Pick(20)}, 1,
                Callback<Path&>(maker, [](Troublemaker& self, Path&) { self.Act(); }));
        case 25:
            return Pick(2) ? Paths::me->Scan() : Paths::me->UpdateArea(Rect::Around({5, 5}, {10, 10}));
    }
}

}  // namespace

TEST(Trouble, InEveryCallbackLeavesNothingDangling) {
    Scenes::SetOpener(
        [](const std::string&) -> std::unique_ptr<SceneSource> { return std::make_unique<TroubledScene>(); });
    const Minds known;
    minds = &known;
    for (int seed = 0; seed < 20; ++seed) {
        dice = SeededRandom(seed);
        TestGame game;
        game.ExpectError("");  // whatever goes wrong, the game goes on
        LogError("here comes trouble");
        SceneObject& ground = SceneObject::Create("ground");
        auto& grid = ground.AddComponent<GridGraph>();
        grid.width = grid.depth = 20;
        ground.AddComponent<Paths>();
        // Fifty makers and 150 steps for each seed. Time stands still in round 7 and runs tenfold
        // in round 8, so delays, tweens and waits meet both.
        for (int i = 0; i < 10; ++i) {
            for (int k = 0; k < 5; ++k) SceneObject::Create("root").AddComponent<Troublemaker>();
            Time::SetScale(i == 7 ? 0 : i == 8 ? 10 : 1);
            game.Step(15);
        }
    }
    // Above 0 something was left over, below 0 something was destroyed twice. By now the last game
    // is gone too, and living is not reset between seeds, so one check covers all twenty.
    EXPECT_EQ(Troublemaker::living, 0);
    Scenes::SetOpener(nullptr);
}
