/*
 * Steps a small game by frames of known length and checks what curves, animators and two kinds of
 * tween have made of their values. Tweens of game objects follow the scale of game time, while
 * widget tweens ignore it. Callbacks and events write to the game's log, where their order and
 * number can be read. An animator or a Tween spends no time in its first frame, so three frames of
 * 0.1 seconds bring it to 0.2; a widget tween counts from the first.
 */
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/animation/easing.h"
#include "engine/animation/tween.h"
#include "engine/animation/widget_tween.h"
#include "engine/core/time.h"
#include "engine/gui/panel.h"
#include "engine/gui/widget.h"
#include "engine/render/sprite_renderer.h"
#include "support/test_game.h"

namespace engine {
namespace {

TEST(Easing, RunsFromStartToEndWithoutJumps) {
    for (const EnumValue& value : DescribeEnum(Ease{}).values) {
        const Ease ease = static_cast<Ease>(value.value);
        EXPECT_EQ(Eased(ease, -1), 0) << value.name;
        EXPECT_EQ(Eased(ease, 0), 0) << value.name;
        EXPECT_EQ(Eased(ease, 1), 1) << value.name;
        EXPECT_EQ(Eased(ease, 5), 1) << value.name;
        float last = 0;
        for (int i = 1; i <= 1000; ++i) {
            const float now = Eased(ease, i / 1000.0f);
            // A thousandth of the time moves the value by 0.001 on average. A steep curve may go
            // thirty times as fast, but a jump fails.
            EXPECT_NEAR(now, last, 0.03f) << value.name << " at " << i;
            last = now;
        }
    }
}

TEST(Easing, HasItsShape) {
    // The values follow from the formulas: OutQuad at 0.5 is 1 - 0.5 * 0.5 = 0.75, and OutBounce
    // first touches its end at 1 / 2.75.
    const struct {
        Ease ease;
        float time, done;
    } cases[] = {
        {Ease::Linear, 0.3f, 0.3f},         {Ease::OutQuad, 0.5f, 0.75f},
        {Ease::InCubic, 0.5f, 0.125f},      {Ease::OutCubic, 0.5f, 0.875f},
        {Ease::InOutCubic, 0.25f, 0.0625f}, {Ease::InOutCubic, 0.5f, 0.5f},
        {Ease::InOutCubic, 0.75f, 0.9375f}, {Ease::OutBounce, 1 / 2.75f, 1},
    };
    for (const auto& [ease, time, done] : cases)
        EXPECT_NEAR(Eased(ease, time), done, 1e-4f) << EnumName(ease);
    EXPECT_GT(Eased(Ease::OutElastic, 0.15f), 1.2f);
}

// ---- Animators ----

using Lines = std::vector<std::string>;

// Writes each call it gets into the log with a running number. The count is not among the FIELDS,
// so a cloned behaviour starts at 1 again, which shows that it is a copy of its own.
class Teller : public StateBehaviour {
public:
    std::string name;

    void OnStateEnter(Animator&, const AnimatorStateInfo& info) override { Tell("enter", info); }
    void OnStateUpdate(Animator&, const AnimatorStateInfo& info) override { Tell("update", info); }
    void OnStateExit(Animator&, const AnimatorStateInfo& info) override { Tell("exit", info); }

private:
    void Tell(const char* what, const AnimatorStateInfo& info) {
        ++calls_;
        LogInfo(name, calls_, " ", what, " ", info.name, " ", info.normalized_time, " of ", info.length);
    }
    int calls_ = 0;

    FIELDS(Teller, name)
};
TYPE(Teller, StateBehaviour);

// Gives clips something to work on: a track sets the volume by the name Voice.volume, and events
// call the methods by theirs, for which they are listed in METHODS.
class Voice : public Component {
public:
    float volume = 1;

    void Speak(const std::string& text) { LogInfo("\"", text, "\""); }
    void Count(int number) { LogInfo(number); }
    void Leave() { object().SetActive(false); }

    FIELDS(Voice, volume)
};
TYPE(Voice, Component);
METHODS(Voice, Speak, Count, Leave);

// A state machine put on an object, as content would do it.
class WithAnimator : public TestGame {
public:
    explicit WithAnimator(const char* controller) : object(SceneObject::Create("crow")) {
        SceneObject::Create("body", &object).AddComponent<SpriteRenderer>();
        voice = &object.AddComponent<Voice>();
        animator = &object.AddComponent<Animator>();
        animator->controller = AnimatorController::Read(controller, "test animator");
    }
    // Frames of a tenth of a second.
    void Run(int frames) { Step(frames, 0.1f); }
    const std::string& sprite() const {
        return object.GetComponentInChildren<SpriteRenderer>()->sprite->name;
    }

    SceneObject& object;
    Voice* voice;
    Animator* animator;
};

// The form of a parameter gives its kind: a bare name is a trigger, and false, -90.0 and 0 make a
// bool, a float and an integer. The ways under "any" can be taken from other states than standing,
// too.
constexpr const char* CROW = R"({
    "parameters": ["hop", "angry = false", "angle = -90.0", "mood = 0"],
    "clips": {
        "stand": {"seconds": 0.4, "sprites": ["crow_idle_0", "crow_idle_1"]},
        "stand left": {"seconds": 0.4, "sprites": ["crow_peck_0", "crow_peck_1"]},
        "hop": {
            "seconds": 0.4, "loop": false, "sprites": ["crow_hop_0", "crow_hop_1"],
            "tracks": [{"node": "body", "set": "position", "to": [[0, 0], [0, 10], [0, 0]]},
                       {"set": "Voice.volume", "to": [0, 0.5], "times": [0, 0.4], "steps": true}],
            "events": [{"at": 0, "call": "Speak", "with": "up"}, {"at": 0.4, "call": "Speak", "with": "down"}]
        }
    },
    "states": {
        "standing": {"clip": {"by": "angle", "of": {"-90": "stand", "180": "stand left"}},
                     "next": [{"to": "hopping", "if": ["hop", "!angry"]}]},
        "hopping": {"clip": "hop", "next": [{"to": "standing", "after": 1}]},
        "raging": {"clip": "stand", "next": [{"to": "standing", "if": "mood < 5"}]}
    },
    "any": [{"to": "raging", "if": "mood > 4"}]
})";

TEST(Animator, GoesThroughStatesAndLeavesThingsAsTheyWere) {
    WithAnimator game(CROW);
    SceneObject& body = *game.object.FindChild("body");
    body.SetLocalPosition({5, 5, 0});
    game.Run(3);
    // After three frames 0.2 of the 0.4 seconds are over, so the second picture is due.
    EXPECT_EQ(game.sprite(), "crow_idle_1");
    // A change of the clip goes on at the same point.
    game.animator->SetFloat("angle", 170);
    // 170 is nearer to 180 than to -90, so the other clip takes over, at 0.3 of its 0.4 seconds.
    game.Run(1);
    EXPECT_EQ(game.sprite(), "crow_peck_1");
    game.animator->SetBool("angry", true);
    game.animator->SetTrigger("hop");
    game.Run(1);
    EXPECT_EQ(game.sprite(), "crow_peck_0");
    // The trigger waits until a way uses it.
    game.animator->SetBool("angry", false);
    game.Run(1);
    EXPECT_EQ(game.sprite(), "crow_hop_0");
    EXPECT_FALSE(game.animator->GetBool("hop"));
    EXPECT_EQ(game.voice->volume, 0);
    game.Run(2);
    // Halfway through the hop the track stands at 10, which is added to the 5 where the body was.
    EXPECT_NEAR(body.local_position().y, 15, 0.01f);
    // The hop ends at 0.4 and leads back to standing. Its last step has set the volume to 0.5, yet
    // place and volume are then as they were before.
    game.Run(3);
    EXPECT_EQ(game.sprite(), "crow_peck_0");
    EXPECT_EQ(body.local_position(), glm::vec3(5, 5, 0));
    EXPECT_EQ(game.voice->volume, 1);
    EXPECT_EQ(game.log(), (Lines{"\"up\"", "\"down\""}));
}

TEST(Animator, KnowsItsParametersOnlyWhileItIsActive) {
    WithAnimator game(CROW);
    Animator& animator = *game.animator;
    animator.SetInteger("mood", -12);
    animator.SetInteger("no such", 7);
    EXPECT_EQ(animator.GetInteger("mood"), -12);
    EXPECT_EQ(animator.GetInteger("no such"), 0);
    EXPECT_TRUE(animator.HasParameter("mood"));
    EXPECT_FALSE(animator.HasParameter("Mood"));
    EXPECT_EQ(animator.parameters()[2].kind, AnimatorParameterKind::Float);
    animator.SetInteger("mood", 9);
    game.Run(1);
    game.object.SetActive(false);
    // While the object is off there are no parameters, so this value is lost, and on return the
    // angle has its first value of -90 again.
    animator.SetFloat("angle", 3);
    EXPECT_TRUE(animator.parameters().empty());
    EXPECT_FALSE(animator.HasParameter("mood"));
    game.object.SetActive(true);
    EXPECT_EQ(animator.GetFloat("angle"), -90);
    EXPECT_EQ(animator.GetInteger("mood"), 0);

    // A pause keeps them, but not when the object was away meanwhile.
    for (const bool away : {false, true}) {
        animator.SetInteger("mood", 2);
        animator.SetEnabled(false);
        // Switching off the component alone keeps the 2; taking the object away as well brings
        // back the first value, 0.
        if (away) game.object.SetActive(false);
        game.object.SetActive(true);
        animator.SetEnabled(true);
        EXPECT_EQ(animator.GetInteger("mood"), away ? 0 : 2);
    }
}

TEST(Animator, TellsItsStateBehaviours) {
    const char* controller = R"({
        "parameters": ["go"],
        "clips": {"turn": {"seconds": 0.2}},
        "states": {
            "a": {"clip": "turn", "speed": 0.5, "next": [{"to": "b", "if": "go"}],
                  "behaviours": [{"type": "Teller", "name": "x"}]},
            "b": {"clip": "turn", "behaviours": ["Teller"]}
        }
    })";
    WithAnimator game(controller);
    game.Run(3);
    // Half speed stretches 0.2 seconds to a length of 0.4. The first frame both enters and updates
    // at 0, and each later one adds 0.1 of 0.4, which is a quarter.
    EXPECT_EQ(game.log(), (Lines{"x1 enter a 0 of 0.4", "x2 update a 0 of 0.4", "x3 update a 0.25 of 0.4",
                                 "x4 update a 0.5 of 0.4"}));
    // A copy has its own and begins anew; deactivation in the middle tells nothing.
    game.object.SetActive(false);
    game.object.Clone(nullptr).SetActive(true);
    game.Run(1);
    EXPECT_EQ(game.log().size(), 6u);
    EXPECT_EQ(game.log().back(), "x2 update a 0 of 0.4");
}

TEST(Animator, SurvivesEventsThatSwitchItOff) {
    // Three events fall on one moment, and the first switches the object off. The others are still
    // called: the 3 is logged and the unknown method reported.
    WithAnimator game(R"({
        "clips": {"c": {"seconds": 0.2, "events": [{"at": 0.1, "call": "Leave"}, {"at": 0.1, "call": "Count", "with": 3},
                                                   {"at": 0.1, "call": "Nothing"}]}},
        "states": {"s": {"clip": "c"}}
    })");
    game.ExpectError("crow has no method Nothing");
    game.Run(5);
    EXPECT_FALSE(game.object.active());
    EXPECT_EQ(game.log().front(), "3");
    game.object.SetActive(true);
    // The clip begins at 0 again, so one frame doesn't reach the event at 0.1 that would switch
    // the object off.
    game.Run(1);
    EXPECT_TRUE(game.object.active());
}

TEST(Animator, NamesMistakesAndWorksWithoutThem) {
    const struct {
        const char* part;
        const char* error;
    } cases[] = {
        {R"("parameters": ["a > 3"])", "parameters/0: \"name\" or \"name = value\" is expected"},
        {R"("clips": {"c": {"sprites": ["no such picture"]}})",
         "clips/c/sprites/to/0: there is no \"no such picture\""},
        {R"("clips": {"c": {"seconds": 0}})", "clips/c: a clip has to last some time"},
        {R"("clips": {"c": {"tracks": [{"set": "Voice.pitch", "to": [1]}]}})",
         "tracks/0: a clip can't set \"Voice.pitch\""},
        {R"("clips": {"c": {"tracks": [{"set": "angle", "to": [1, 2], "times": [0]}]}})",
         "tracks/0/times: there has"},
        {R"("any": [{"to": "t"}])", "any/0: there is no state \"t\""},
        {R"("any": [{"to": "s", "if": "x"}])", "any/0/if: there is no parameter \"x\""},
        {R"("any": [{"to": "s", "if": ["x >= 3"]}])", "any/0/if/0: \"x >= 3\" is no condition"},
        {R"("sates": 3)", "there is no part \"sates\""},
    };
    // Each case puts one mistaken part beside a good state. The error has to say where the mistake
    // is, and reading still has to give a controller.
    for (const auto& [part, error] : cases) {
        TestGame game;
        game.ExpectError(error);
        const auto controller =
            AnimatorController::Read(Join("{", part, R"(, "states": {"s": {}}})"), "test animator");
        EXPECT_TRUE(game.Logged(error)) << error;
        game.Step();
        EXPECT_TRUE(controller);
    }
}

// ---- Tweens ----

TEST(Tween, MovesInGameTimeAndTellsItsEnd) {
    TestGame game;
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetLocalScale(glm::vec3(2));
    SceneObject& object = SceneObject::Create("thing", &parent);
    object.SetActive(false);
    const Tween move = Tween::Move(object, {20, 40, 0}, 0.4f)
                           .With(Ease::Linear)
                           .OnStep([](float share) { LogInfo(share); })
                           .OnDone([] { LogInfo("done"); });
    // The first frame counts for nothing, however long it is. The object is also switched off,
    // which doesn't stop a tween.
    game.Step(1, 5.0f);
    EXPECT_EQ(object.position(), glm::vec3(0)) << "a long frame at the start jumps";
    game.Step(1, 0.1f);
    EXPECT_EQ(object.position(), glm::vec3(5, 10, 0));
    EXPECT_TRUE(Tween::Moves(object));
    Time::SetScale(0);
    game.Step(3, 0.1f);
    EXPECT_EQ(object.position(), glm::vec3(5, 10, 0));
    Time::SetScale(1);
    game.Step(4, 0.1f);
    EXPECT_EQ(object.local_position(), glm::vec3(10, 20, 0));
    EXPECT_FALSE(Tween::Moves(object));
    EXPECT_FALSE(move.running());
    EXPECT_EQ(game.log().back(), "done");
}

// What a tween has made of a value after each tenth of a second.
TEST(Tween, ReachesValuesOfAllKinds) {
    TestGame game;
    auto& voice = SceneObject::Create("thing").AddComponent<Voice>();
    SceneObject& object = voice.object();
    auto& renderer = object.AddComponent<SpriteRenderer>();
    // Static, so that the lambdas reach it without a capture; hence it is set anew below.
    static int whole;
    whole = 20;
    Tween::Value<int>([] { return whole; }, [](int value) { whole = value; }, -30, 0.2f).With(Ease::Linear);
    // No ease is named, so the default applies: at half time it has done 0.75, and 0.25 of the
    // white is left.
    Tween::Value(Function<Color()>(&renderer, [](SpriteRenderer& self) { return self.color; }),
                 Callback<Color>(&renderer, [](SpriteRenderer& self, Color color) { self.color = color; }),
                 Color::Hex(0), 0.2f);
    auto& other = object.AddComponent<SpriteRenderer>();
    Tween::Fade(other, 0, 0.2f).With(Ease::Linear);
    object.SetAngle(350);
    // The turn takes the short way through 360: from 350 to 20 are 30 degrees, and halfway is 5.
    Tween::Turn(object, 20, 0.2f).With(Ease::Linear);
    Tween::MoveLocalY(object, 5, 0.2f).With(Ease::Linear).InWholeSteps();
    game.Step(2, 0.1f);
    EXPECT_EQ(whole, -5);
    EXPECT_NEAR(renderer.color.g, 0.25f, 1e-5f);
    EXPECT_EQ(other.color, Color::Hex(0xffffff, 0.5f));
    EXPECT_NEAR(object.angle(), 5, 1e-3f);
    EXPECT_EQ(object.local_position().y, 2);  // 2.5, and halves go to the even number
    game.Step(1, 0.11f);
    EXPECT_EQ(whole, -30);
    EXPECT_EQ(renderer.color, Color::Hex(0));
    EXPECT_NEAR(object.angle(), 20, 1e-3f);
    EXPECT_EQ(object.local_position().y, 5);
}

TEST(Tween, StopsCompletesAndFollows) {
    TestGame game;
    SceneObject& object = SceneObject::Create("thing");
    const auto say = [](const char* text) { return [text] { LogInfo(text); }; };
    // The handle stands for the whole chain, so it still runs when the first part has ended after
    // 1 second. CompleteAll takes what follows to its end too.
    const Tween up =
        Tween::MoveY(object, 10, 1).OnDone(say("up")).Then(Tween::MoveY(object, 2, 1).OnDone(say("down")));
    game.Step(12, 0.1f);
    EXPECT_EQ(game.log(), Lines{"up"});
    EXPECT_TRUE(up.running());
    Tween::CompleteAll(object);
    EXPECT_EQ(object.position().y, 2);
    EXPECT_EQ(game.log(), (Lines{"up", "down"}));

    Tween::MoveY(object, 10, 1).OnDone(say("never")).Then(Tween::MoveY(object, 20, 1));
    game.Step(5, 0.1f);
    const float height = object.position().y;
    // Stopping leaves the object where it is, calls no OnDone and starts nothing that was to
    // follow.
    Tween::StopAll(object);
    game.Step(20, 0.1f);
    EXPECT_EQ(object.position().y, height);

    // One that ends itself, and one whose object goes.
    static Tween own;
    // Completing from within its own step runs the chain to its end, so the height is 7 after two
    // frames, though the second part alone would last a second.
    own = Tween::MoveY(object, 0, 1).OnStep([](float) { own.Complete(); }).Then(Tween::MoveY(object, 7, 1));
    game.Step(2, 0.1f);
    EXPECT_EQ(object.position().y, 7);
    const Tween orphan = Tween::MoveY(object, 0, 1).OnDone(say("never"));
    // A tween whose object is destroyed ends silently, so the log stays at two lines.
    Destroy(Ref<SceneObject>(&object));
    game.Step(3, 0.1f);
    EXPECT_FALSE(orphan.running());
    EXPECT_EQ(game.log().size(), 2u);
}

TEST(Tween, ShakesLessAndLessAndComesToRest) {
    TestGame game;
    SceneObject& tree = SceneObject::Create("tree");
    tree.SetAngle(30);
    Tween::ShakeAngles(tree, {.strength = {0, 0, 4}, .seconds = 1});
    float early = 0, late = 0;
    // Frames 0 to 19 give the early maximum and 41 to 61 the late one. Together the frames have to
    // outlast the shaking, as the tree must stand at 30 again.
    for (int frame = 0; frame < 62; ++frame) {
        game.Step();
        const float away = std::abs(tree.angle() - 30);
        (frame < 20 ? early : late) =
            std::max(frame < 20 ? early : late, frame < 20 || frame > 40 ? away : 0);
    }
    EXPECT_GT(early, 2);
    EXPECT_LE(early, 4.01f);
    EXPECT_GT(late, 0.1f);
    EXPECT_LT(late, early * 0.8f);
    EXPECT_NEAR(tree.angle(), 30, 1e-3f);
}

TEST(WidgetTween, RunsInTheTimeOfThePlayer) {
    TestGame game;
    auto& panel = SceneObject::Create("panel").AddComponent<Panel>();
    auto& widget = SceneObject::Create("widget", &panel.object()).AddComponent<Widget>();
    SceneObject& object = widget.object();
    const TweenTiming timing{.duration = 0.4f, .curve = {{{.time = 0, .value = 0}, {.time = 1, .value = 1}}}};
    // If widget tweens followed this scale, a frame of 0.1 would count as a full second and end
    // them at once.
    Time::SetScale(10);
    auto& alpha = Animate<TweenAlpha>(panel.object(), 0, 1, timing);
    alpha.finished.Add([] { LogInfo("shown"); });
    Animate<TweenWidth>(object, 10, 31, timing);
    // The delay takes up the first 0.2 seconds, so the height is still 10 when the others are
    // halfway.
    Animate<TweenHeight>(object, 10, 30, timing).delay = 0.2f;
    Animate<TweenColor>(object, Color::Hex(0), Color::Hex(0xffffff), timing);
    Animate<TweenPosition>(object, {0, 100, 0}, glm::vec3(0), timing);
    EXPECT_EQ(panel.alpha(), 0);
    EXPECT_EQ(object.local_position().y, 100);
    game.Step(2, 0.1f);
    EXPECT_NEAR(panel.alpha(), 0.5f, 1e-5f);
    EXPECT_EQ(widget.width(), 20);  // 20.5, and halves go to the even number
    EXPECT_EQ(widget.height(), 10);
    EXPECT_NEAR(widget.color().g, 0.5f, 1e-5f);
    EXPECT_NEAR(object.local_position().y, 50, 1e-3f);
    // It pauses with its object and goes on with it.
    panel.object().SetActive(false);
    game.Step(10, 0.1f);
    panel.object().SetActive(true);
    game.Step(1, 0.1f);
    EXPECT_NEAR(panel.alpha(), 0.75f, 1e-5f);
    EXPECT_TRUE(game.log().empty());
    // This passes the end at 0.4. The height, which began 0.2 later, is only about halfway from 10
    // to 30.
    game.Step(1, 0.11f);
    EXPECT_EQ(panel.alpha(), 1);
    EXPECT_EQ(game.log(), Lines{"shown"});
    EXPECT_NEAR(widget.height(), 20, 1);
}

TEST(WidgetTween, IsTakenOverByTheNextOfItsKind) {
    TestGame game;
    auto& widget = SceneObject::Create("widget").AddComponent<Widget>();
    SceneObject& object = widget.object();
    Animate<TweenAlpha>(object, 0, 1, {}).finished.Add([] { LogInfo("never"); });
    game.Step(2, 0.1f);
    // Starting from the alpha reached so far avoids a jump. The object keeps a single tween of
    // this kind, and what was to happen at the end of the first is dropped.
    TweenAlpha& fade = Animate<TweenAlpha>(object, widget.alpha(), 0, {.duration = 0.2f});
    fade.finished.Add(Callback<>(&fade, [](TweenAlpha& self) {
        LogInfo("gone");
        DestroyNow(self);
    }));
    EXPECT_EQ(object.GetComponents<WidgetTween>().size(), 1u);
    game.Step(5, 0.1f);
    EXPECT_EQ(widget.alpha(), 0);
    EXPECT_EQ(game.log(), Lines{"gone"});
    EXPECT_TRUE(object.GetComponents<WidgetTween>().empty());
}

}  // namespace
}  // namespace engine
