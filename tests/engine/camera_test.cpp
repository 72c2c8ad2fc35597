/*
 * Lets one camera object run through following, limits, cinematics, fades, shakes and the
 * letterbox, each done by a component added beside its CameraRig. The tests move targets, advance
 * the game by a counted number of steps, about sixty to a second, and then compare position or
 * progress. Much of the care goes to callbacks: they must come once for each request, even when it
 * is refused, cut short or has nothing to do, because whoever waits for one would otherwise wait
 * for good.
 */
#include "engine/render/camera.h"
#include "engine/camera/camera_boundary.h"
#include "engine/camera/camera_cinematics.h"
#include "engine/camera/camera_fade.h"
#include "engine/camera/camera_letterbox.h"
#include "engine/camera/camera_rig.h"
#include "engine/camera/camera_shake.h"
#include "engine/core/time.h"
#include "engine/resources/resources.h"
#include "support/test_game.h"

using namespace engine;

namespace {

class CameraMoves : public testing::Test {
protected:
    CameraMoves() : object_(SceneObject::Create("camera")), rig_(object_.AddComponent<CameraRig>()) {}

    static SceneObject& Place(const char* name, float x, float y) {
        SceneObject& object = SceneObject::Create(name);
        object.SetXY({x, y});
        return object;
    }
    // How often it was called.
    Callback<> Count(int& calls) {
        // Holds a reference to the caller's counter, which must therefore live as long as a call
        // can still come.
        return [&calls] { ++calls; };
    }
    glm::vec2 position() const { return object_.position(); }

    // Must stay before the other two: the game has to run before the camera object is created in
    // it, and rig_ is made from object_. Both are mere references and own nothing.
    TestGame game_;
    SceneObject& object_;
    CameraRig& rig_;
};

TEST_F(CameraMoves, FollowTheirTargets) {
    SceneObject& player = Place("player", 300, 100);
    SceneObject& grave = Place("grave", 700, 500);
    rig_.AddTarget(player, 1, 1, 0.7f);
    game_.Step();
    EXPECT_GT(position().x, 0);
    EXPECT_LT(position().x, 300) << "it takes its time";
    game_.Step(120);
    EXPECT_NEAR(position().x, 300, 0.1f);
    EXPECT_NEAR(position().y, 100, 0.1f);

    // The weights are separate for x and y. In x this gives (300 * 1 + 700 * 3) / 4 = 600; in y
    // the grave weighs 0, so the player's 100 stays.
    rig_.AddTarget(grave, 3, 0, 0);
    game_.Step(120);
    EXPECT_NEAR(position().x, 600, 0.1f) << "three quarters of the way";
    EXPECT_NEAR(position().y, 100, 0.1f);

    const std::vector<CameraTarget> stored = rig_.targets();
    // The offset is added to the target's place: 500 - 50 = 450 in y.
    rig_.SetTargets({{&grave, 1, 1, {0, -50}}});
    rig_.MoveTo({-1000, 0});
    // No step lies between, so MoveTo jumps at once instead of gliding.
    EXPECT_EQ(position(), glm::vec2(-1000, 0));
    game_.Step(200);
    EXPECT_NEAR(position().y, 450, 0.1f);
    rig_.SetTargets(stored);
    rig_.RemoveTarget(grave, 0.5f);
    // The target leaves the list immediately, although its removal is given half a second.
    EXPECT_EQ(rig_.targets().size(), 1u);
    Destroy(&player);
    game_.Step(120);
    const glm::vec2 last = position();
    game_.Step(10);
    EXPECT_EQ(position(), last) << "without targets it stays";
}

TEST_F(CameraMoves, StayWithinBoundaries) {
    auto& camera = object_.AddComponent<Camera>();
    camera.orthographic_size = 90;  // the picture is 320 by 180
    SceneObject& yard = Place("yard", 500, 500);
    // Position and scale span the area in which the boundary applies, 0 to 1000 both ways. The
    // four sides set below are the limits for the picture and may be narrower than that area.
    yard.SetLocalScale({1000, 1000, 1});
    auto& boundary = yard.AddComponent<CameraBoundary>();
    boundary.left = 0;
    boundary.right = 1000;
    boundary.bottom = 450;
    boundary.top = 550;
    SceneObject& player = Place("player", 10, 10);
    rig_.AddTarget(player, 1, 1);
    game_.Step(200);
    EXPECT_NEAR(camera.view().min.x, 0, 0.1f);
    // The limits are 100 apart but the picture is 180 high, so it can't fit and goes to (450 +
    // 550) / 2.
    EXPECT_NEAR(position().y, 500, 0.1f) << "what is lower than the picture stands in its middle";
    player.SetXY({-400, 10});
    game_.Step(200);
    EXPECT_NEAR(position().x, -400, 0.1f) << "outside of the rectangle it is free";
    rig_.MoveTo({990, 500});
    // The limit holds within MoveTo itself: half the width is 160, so 990 becomes 840 without a
    // step.
    EXPECT_NEAR(camera.view().max.x, 1000, 0.1f);

    // Without smoothing only the boundary's own easing moves the picture, and a linear one makes
    // its middle predictable.
    rig_.smoothness = 0;
    boundary.ease = Ease::Linear;
    player.SetXY({-10, 10});
    game_.Step(61);
    player.SetXY({200, 10});
    game_.Step(31);
    // Between the player's 10 and the boundary's 500 the middle is 255.
    EXPECT_NEAR(position().y, 255, 10) << "half of the way into the boundary";
    game_.Step(31);
    EXPECT_NEAR(position().y, 500, 0.1f);
}

TEST_F(CameraMoves, ShowCinematicsAndEndThemOnce) {
    auto& cinematics = object_.AddComponent<CameraCinematics>();
    rig_.AddTarget(Place("player", 0, 0), 1, 1);
    SceneObject& guest = Place("guest", 600, 0);
    int ended = 0;
    cinematics.finished = Count(ended);
    cinematics.Play();
    EXPECT_EQ(ended, 1) << "there is nothing to show";

    // Half a second to get there and one second to stay. After 45 steps, or 0.75 seconds, it is
    // standing at the guest; after 96 steps, or 1.6 seconds, it is over.
    cinematics.AddTarget(guest, 0.5f, 1);
    cinematics.Play();
    game_.Step(45);
    EXPECT_EQ(position().x, 600);
    guest.SetXY({650, 0});
    game_.Step();
    EXPECT_EQ(position().x, 650) << "it stays with a guest who walks";
    game_.Step(50);
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(cinematics.playing());
    game_.Step(120);
    EXPECT_NEAR(position().x, 0, 0.1f);

    // As the game does it: whoever hears of the end stops it again, and may start the next one.
    cinematics.RemoveTarget(guest);
    // With such a long stay it can't run out during the test, so the end has to come from Stop.
    cinematics.AddTarget(guest, 0, std::numeric_limits<float>::max());
    cinematics.Play();
    game_.Step(200);
    EXPECT_TRUE(cinematics.playing());
    // The Stop inside runs while the outer Stop is still reporting and must not report again, or
    // the count would pass 3. The counter is raised before finished is cleared because clearing
    // may drop what the callback has captured.
    cinematics.finished = Callback<>(&cinematics, [count = &ended](CameraCinematics& self) {
        self.Stop();
        ++*count;
        self.finished = nullptr;
        self.Play();
    });
    cinematics.Stop();
    EXPECT_EQ(ended, 3);
    EXPECT_TRUE(cinematics.playing());
    cinematics.finished = Count(ended);
    Destroy(&guest);
    game_.Step(2);
    EXPECT_EQ(ended, 4) << "the guest is gone";
    object_.SetActive(false);
    // The camera itself serves as a target that still exists, since the guest has been destroyed.
    cinematics.AddTarget(object_, 1, 1);
    cinematics.Play();
    EXPECT_EQ(ended, 5) << "nobody sees it";
}

TEST_F(CameraMoves, FadeAndAlwaysCallBack) {
    auto& fade = object_.AddComponent<CameraFade>();
    int first = 0, refused = 0, back = 0, last = 0;
    fade.Out(Count(first), 0.5f);
    // A refused fade leaves the running one alone, yet its callback comes at once.
    fade.In(Count(refused), 0);
    EXPECT_EQ(refused, 1) << "one is running";
    game_.Step(15);
    EXPECT_NEAR(fade.darkness(), 0.5f, 0.05f);
    EXPECT_EQ(first, 0);
    game_.Step(30);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(fade.darkness(), 1);
    fade.In(Count(back), 0);
    EXPECT_EQ(back, 1) << "without time it is done at once";
    EXPECT_EQ(fade.darkness(), 0);
    Time::SetScale(0);
    fade.Out(Count(last));
    game_.Step(10);
    // Switching it off must finish the fade: full darkness and one call, which the 100 steps
    // afterwards must not repeat.
    fade.SetEnabled(false);
    game_.Step(100);
    EXPECT_EQ(last, 1) << "switched off on the way";
    EXPECT_EQ(fade.darkness(), 1);
    fade.In(Count(last));
    EXPECT_EQ(last, 2) << "nobody would lead it to its end";
    EXPECT_EQ(fade.darkness(), 0);
    // Checks at the end that none of the earlier callbacks was called a second time.
    EXPECT_EQ(first + refused + back, 3);
}

TEST_F(CameraMoves, ShakeAndLetterbox) {
    auto& shake = object_.AddComponent<CameraShake>();
    int calls = 0;
    // Clears itself first and uses its capture afterwards, so the component has to keep the
    // callback alive until it returns.
    shake.completed = Callback<>(&shake, [count = &calls](CameraShake& self) {
        self.completed = nullptr;
        ++*count;
    });
    const auto preset = Resources::Load<ShakePreset>("Shake/shake_small");
    ASSERT_TRUE(preset);
    shake.Shake(preset);
    game_.Step(3);
    EXPECT_NE(position(), glm::vec2(0));
    game_.Step(60);
    // Exactly zero: the shake must take back its whole offset, or the camera would drift a little
    // with each one.
    EXPECT_EQ(position(), glm::vec2(0));
    EXPECT_EQ(calls, 1);
    shake.completed = Count(calls);
    shake.Shake(nullptr);
    EXPECT_EQ(calls, 2) << "an unknown preset";

    auto& letterbox = object_.AddComponent<CameraLetterbox>();
    letterbox.TweenTo(0.1f, 0.5f);
    game_.Step(40);
    EXPECT_EQ(letterbox.amount(), 0.1f);
    letterbox.TweenTo(0, 0.5f);
    // About a third of a second into a move of half a second, so the bars are still closing; the
    // next 20 steps complete it.
    game_.Step(20);
    EXPECT_GT(letterbox.amount(), 0);
    game_.Step(20);
    EXPECT_EQ(letterbox.amount(), 0);
}

}  // namespace
