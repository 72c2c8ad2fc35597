/*
 * Checks single conditions, lists of them, and the controller that asks them at set periods and
 * passes the answer to a boolean of the animator. A condition with a fixed answer and a counter
 * stands in for real ones, so the tests can tell how often it was asked as well as what came of
 * it. Time moves only through TestGame::Step.
 */
#include "engine/animation/animator.h"
#include "expressions/smart_animation_controller_2.h"
#include "support/test_game.h"

using engine::SceneObject;

namespace {

// Says what it is told to, and counts how often it was asked.
class SmartCondition_Told : public SmartCondition {
public:
    // The comma operator counts first and then yields the answer, so a "no" is counted too.
    bool CheckCondition() override { return ++asked, answer; }

    bool answer = true;
    int asked = 0;

    FIELDS(SmartCondition_Told, answer)
};
TYPE(SmartCondition_Told, SmartCondition);

TEST(SmartCondition, ListsAskUpToTheFirstNo) {
    TestGame game;
    SceneObject& object = SceneObject::Create("lamp");
    auto& first = object.AddComponent<SmartCondition_Told>();
    auto& second = object.AddComponent<SmartCondition_Told>();
    SmartConditionsList list;
    // An empty list holds, so an activator without conditions would count as fulfilled.
    EXPECT_TRUE(list.CheckCondition());
    list.conditions = {&first, &second};
    EXPECT_TRUE(list.CheckCondition());
    first.answer = false;
    EXPECT_FALSE(list.CheckCondition());
    // The one question comes from the earlier check; after the first "no" the second condition is
    // not asked.
    EXPECT_EQ(second.asked, 1);
}

TEST(SmartCondition, KnowsItsNameAndItsChance) {
    TestGame game;
    SceneObject& object = SceneObject::Create("lamp");
    EXPECT_EQ(object.AddComponent<SmartCondition_Told>().GetName(), "Told");
    auto& random = object.AddComponent<SmartCondition_Random>();
    EXPECT_EQ(random.GetName(), "Random (50)");
    // Near its ends the chance is no longer random: 1 does not come up once in 1000 tries, and
    // 99.5 comes up each time.
    for (const auto& [chance, answer] : {std::pair(1.0f, false), std::pair(99.5f, true)}) {
        random.chance = chance;
        for (int i = 0; i < 1000; ++i) ASSERT_EQ(random.CheckCondition(), answer);
    }
}

TEST(SmartAnimationController2, ChecksEachConditionAtItsOwnPace) {
    using Period = SmartAnimationController2::CheckPeriod;
    TestGame game;
    SceneObject& object = SceneObject::Create("lamp");
    auto& animator = object.AddComponent<engine::Animator>();
    animator.controller = engine::AnimatorController::Read(
        R"({"parameters": ["lit = false"], "states": {"off": {}}})", "test animator");
    auto& controller = object.AddComponent<SmartAnimationController2>();
    // The counts are for ten seconds of 64 frames: 640 / 10 = 64 checks for Every10Frames.
    // EverySec stands here twice, with another period between, to show that activators do not
    // disturb each other's timing.
    const std::pair<Period, int> paces[] = {{Period::EveryFrame, 640},   {Period::EverySec, 10},
                                            {Period::Every10Frames, 64}, {Period::EverySec, 10},
                                            {Period::Every10Sec, 1},     {Period::Manual, 0}};
    std::vector<SmartCondition_Told*> conditions;
    for (const auto& [period, checks] : paces) {
        conditions.push_back(&object.AddComponent<SmartCondition_Told>());
        auto& activator = controller.conditions.emplace_back();
        activator.boolean = "lit";
        activator.period = period;
        activator.conditions.conditions = {conditions.back()};
    }
    game.Step();  // the first update comes in the next frame
    // The first update may ask as well, so the counting starts after it.
    for (SmartCondition_Told* condition : conditions) condition->asked = 0;
    // 1/64 has an exact binary form, so 64 frames add up to exactly one second and no check slips
    // into a neighbouring frame.
    game.Step(640, 1 / 64.0f);
    for (std::size_t i = 0; i < conditions.size(); ++i) EXPECT_EQ(conditions[i]->asked, paces[i].second) << i;
    EXPECT_TRUE(animator.GetBool("lit"));
}

TEST(SmartAnimationController2, SwitchesItselfOffWithoutAnAnimator) {
    TestGame game;
    // The error has to be announced before the step that logs it.
    game.ExpectError("Animator not found on SmartAnimationController2, obj = lamp");
    auto& controller = SceneObject::Create("lamp").AddComponent<SmartAnimationController2>();
    game.Step(3);
    EXPECT_FALSE(controller.enabled());
}

}  // namespace
