/*
 * Tests the easing curves and then the animators, whose controllers are read from JSON text
 * written in the tests. WithAnimator builds an object with a sprite on a child, a Voice that clips
 * can set and call, and an Animator that gets its controller before the object is switched on. The
 * tests set parameters, run frames of fixed length and compare sprites, values and log lines.
 * Teller and Voice write to the log, so the order of calls can be checked line by line.
 */
#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/animation/easing.h"
#include "engine/render/sprite_renderer.h"
#include "test_game.h"

namespace engine {
namespace {

TEST(Easing, RunsFromStartToEndWithoutJumps) {
    // Goes by the enum's own description, so a new Ease is tested without a change here.
    for (const EnumValue& value : DescribeEnum(Ease{}).values) {
        const Ease ease = static_cast<Ease>(value.value);
        // Times outside 0 to 1 are clamped, and both ends are exact, not merely near.
        EXPECT_EQ(Eased(ease, -1), 0) << value.name;
        EXPECT_EQ(Eased(ease, 0), 0) << value.name;
        EXPECT_EQ(Eased(ease, 1), 1) << value.name;
        EXPECT_EQ(Eased(ease, 5), 1) << value.name;
        float last = 0;
        for (int i = 1; i <= 1000; ++i) {
            const float now = Eased(ease, i / 1000.0f);
            // A change of 0.03 in a thousandth of the time allows a slope of 30, enough for the
            // steep curves, while a real jump fails.
            EXPECT_NEAR(now, last, 0.03f) << value.name << " at " << i;
            last = now;
        }
    }
}

TEST(Easing, HasItsShape) {
    // Points worked out by hand: OutQuad gives 1 - 0.5 * 0.5 = 0.75, InOutCubic at 0.25 gives 4 *
    // 0.25^3 = 0.0625 and at 0.75 its mirror, 0.9375. OutBounce first touches the end at 1 / 2.75.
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
    // This curve overshoots, so callers can't count on values up to 1 before the end.
    EXPECT_GT(Eased(Ease::OutElastic, 0.15f), 1.2f);
}

// ---- Animators ----

using Lines = std::vector<std::string>;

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
    // Not among the FIELDS, so unlike the name it can't come from the controller's text. Its
    // number in the log shows whether calls were missed or a new Teller began.
    int calls_ = 0;

    FIELDS(Teller, name)
};
TYPE(Teller, StateBehaviour);

// The clips' target: tracks set volume, and events call the methods with a text, a number or
// nothing.
class Voice : public Component {
public:
    float volume = 1;

    void Speak(const std::string& text) { LogInfo("\"", text, "\""); }
    void Count(int number) { LogInfo(number); }
    void Leave() { object().SetActive(false); }

    FIELDS(Voice, volume)
};
TYPE(Voice, Component);
// Events find methods by these names; a name without a method is logged as an error.
METHODS(Voice, Speak, Count, Leave);

// A state machine put on an object, as content would do it.
class WithAnimator : public TestGame {
public:
    explicit WithAnimator(const char* controller) : object(SceneObject::Create("crow")) {
        SceneObject::Create("body", &object).AddComponent<SpriteRenderer>();
        voice = &object.AddComponent<Voice>();
        // The animator is added while the object is off, so that it already has its controller
        // when the last line of the constructor wakes it.
        object.SetActive(false);
        animator = &object.AddComponent<Animator>();
        // Sets the field through the type's description, so the cast below holds only while the
        // field is a Shared<AnimatorController>.
        void* field = Animator::Type().FindField("controller")->In(animator);
        *static_cast<Shared<AnimatorController>*>(field) =
            AnimatorController::Read(controller, "test animator");
        object.SetActive(true);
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

// Two sprites in 0.4 seconds show for 0.2 each, which is two frames of Run. Points without times
// are spread evenly, so the hop is highest at its middle, while "steps" holds a value until the
// next time. "after": 1 leaves a state once its clip has played through.
constexpr const char* CROW = R"({
    "parameters": ["hop", "angry = false", "angle = -90.0", "mood = 0"],
    "clips": {
        "stand": {"seconds": 0.4, "sprites": ["crow_idle_0", "crow_idle_1"]},
        "stand left": {"seconds": 0.4, "sprites": ["crow_peck_0", "crow_peck_1"]},
        "hop": {
            "seconds": 0.4, "loop": false, "sprites": ["crow_hop_0", "crow_hop_1"],
            "tracks": [{"node": "body", "set": "position", "to": [[0, 0], [0, 10], [0, 0]]},
                       {"set": "Voice.volume", "to": [0, 0.5], "times": [0, 1], "steps": true}],
            "events": [{"at": 0, "call": "Speak", "with": "up"}, {"at": 1, "call": "Speak", "with": "down"}]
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
    // The first frame shows time 0, so the third is at 0.2 of 0.4 seconds, where the second sprite
    // begins.
    game.Run(3);
    EXPECT_EQ(game.sprite(), "crow_idle_1");
    // A change of the clip goes on at the same point.
    game.animator->SetFloat("angle", 170);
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
    // At 0.2 seconds the track stands at its middle point, 10, which is added to the body's own 5.
    game.Run(2);
    EXPECT_NEAR(body.local_position().y, 15, 0.01f);
    game.Run(3);
    EXPECT_EQ(game.sprite(), "crow_peck_0");
    // Standing sets neither the position nor the volume, so both go back to what they were before
    // the hop.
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
    // Setting an unknown parameter creates nothing, and reading one gives 0.
    EXPECT_EQ(animator.GetInteger("no such"), 0);
    EXPECT_TRUE(animator.HasParameter("mood"));
    EXPECT_FALSE(animator.HasParameter("Mood"));
    // The third parameter is "angle": its default is written as -90.0, and the fraction makes it a
    // Float.
    EXPECT_EQ(animator.parameters()[2].kind, AnimatorParameterKind::Float);
    animator.SetInteger("mood", 9);
    game.Run(1);
    game.object.SetActive(false);
    // Set while the object is off, so it is lost: activation brings back the defaults, -90 and 0,
    // and not 3 or 9.
    animator.SetFloat("angle", 3);
    EXPECT_TRUE(animator.parameters().empty());
    EXPECT_FALSE(animator.HasParameter("mood"));
    game.object.SetActive(true);
    EXPECT_EQ(animator.GetFloat("angle"), -90);
    EXPECT_EQ(animator.GetInteger("mood"), 0);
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
    // Half speed stretches the 0.2 seconds to 0.4, so a frame of 0.1 moves the time by a quarter.
    // The first frame both enters and updates at 0.
    EXPECT_EQ(game.log(), (Lines{"x1 enter a 0 of 0.4", "x2 update a 0 of 0.4", "x3 update a 0.25 of 0.4",
                                 "x4 update a 0.5 of 0.4"}));
    // A copy has its own and begins anew; deactivation in the middle tells nothing.
    game.object.SetActive(false);
    game.object.Clone(nullptr).SetActive(true);
    game.Run(1);
    // The four lines from before, plus the copy's enter and first update. An exit told on
    // deactivation would make seven.
    EXPECT_EQ(game.log().size(), 6u);
    EXPECT_EQ(game.log().back(), "x2 update a 0 of 0.4");
}

TEST(Animator, SurvivesEventsThatSwitchItOff) {
    WithAnimator game(R"({
        "clips": {"c": {"seconds": 0.2, "events": [{"at": 0.5, "call": "Leave"}, {"at": 0.5, "call": "Count", "with": 3},
                                                   {"at": 0.5, "call": "Nothing"}]}},
        "states": {"s": {"clip": "c"}}
    })");
    game.ExpectError("crow has no method Nothing");
    // Leave switches the object off halfway, yet the other two events of that moment are still
    // called: Count logs 3 and Nothing gives the error.
    game.Run(5);
    EXPECT_FALSE(game.object.active());
    EXPECT_EQ(game.log().front(), "3");
    game.object.SetActive(true);
    // The state starts again at time 0, before the events, so the object stays on.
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
    for (const auto& [part, error] : cases) {
        TestGame game;
        game.ExpectError(error);
        // The part is put before a lone state "s", which is why "t" is unknown and "s" is not.
        // Reading goes on after a mistake and still gives a controller that can be held through a
        // frame.
        const auto controller =
            AnimatorController::Read(Join("{", part, R"(, "states": {"s": {}}})"), "test animator");
        EXPECT_TRUE(game.Logged(error)) << error;
        game.Step();
        EXPECT_TRUE(controller);
    }
}

}  // namespace
}  // namespace engine
