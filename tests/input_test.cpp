#include <gmock/gmock.h>

#include "engine/input/input.h"
#include "test_game.h"

using namespace engine;

namespace {

// What a component sees of the devices while it is updated, frame by frame.
class Hand : public Component {
public:
    std::string seen;
    void Update() override {
        const auto note = [&](bool down, bool went_down) { seen += went_down ? 'P' : down ? 'h' : '.'; };
        note(Input::IsDown(Key::E), Input::WentDown(Key::E));
        note(Input::IsDown(Key::Mouse0), Input::WentDown(Key::Mouse0));
        if (const Gamepad* gamepad = Input::gamepad()) {
            note(gamepad->IsDown(Gamepad::A), gamepad->WentDown(Gamepad::A));
        }
        for (const Touch& touch : Input::touches()) seen += "BMSEC"[static_cast<int>(touch.phase)];
        seen += ' ';
    }
    FIELDS(Hand, seen)
};
TYPE(Hand, Component);

class InputTest : public testing::Test {
protected:
    InputTest() : hand(SceneObject::Create("hand").AddComponent<Hand>()) {
        game.Step();
        hand.seen.clear();
    }
    TestGame game;
    Hand& hand;
};

TEST_F(InputTest, AKeyGoesDownInOneFrameAndIsHeldAfterwards) {
    Input::SetKey(Key::E, true);
    EXPECT_TRUE(Input::AnyWentDown());
    game.Step();
    Input::SetKey(Key::E, true);  // the system repeats it
    game.Step(2);
    Input::SetKey(Key::E, false);
    game.Step();
    EXPECT_EQ(hand.seen, "P. h. h. .. ");
}

TEST_F(InputTest, ATapWithinAFrameIsStillAPressAndARelease) {
    Input::SetKey(Key::Mouse0, true);
    Input::SetKey(Key::Mouse0, false);
    Input::SetTouch(7, Touch::Phase::Began, {10, 10});
    Input::SetTouch(7, Touch::Phase::Ended, {10, 10});
    game.Step(3);
    EXPECT_EQ(hand.seen, ".PB ..E .. ");
}

TEST_F(InputTest, AFingerKeepsItsNumberWhileItMoves) {
    Input::SetTouch(3, Touch::Phase::Began, {1, 1});
    game.Step();
    Input::SetTouch(3, Touch::Phase::Moved, {5, 6});
    Input::SetTouch(4, Touch::Phase::Moved, {9, 9});  // never came down
    game.Step(2);
    EXPECT_EQ(Input::touches().at(0).position, glm::vec2(5, 6));
    Input::SetTouch(3, Touch::Phase::Cancelled, {5, 6});
    game.Step(2);
    EXPECT_EQ(hand.seen, "..B ..M ..S ..C .. ");
}

TEST_F(InputTest, AGamepadMayComeAndGo) {
    Input::ConnectGamepad(true);
    Input::SetGamepad(Gamepad::A, true);
    Input::SetGamepad(99, true);
    Input::SetGamepadAxis(Gamepad::Vertical, 3);
    EXPECT_EQ(Input::gamepad()->Axis(Gamepad::Vertical), 1);
    game.Step(2);
    Input::ConnectGamepad(false);
    game.Step();
    EXPECT_EQ(hand.seen, "..P ..h .. ");
}

TEST(Keys, AreKnownByTheirNames) {
    for (const auto& [key, name] : {std::pair(Key::Space, "Space"),
                                    {Key::Alpha1, "Alpha1"},
                                    {Key::LeftShift, "LeftShift"},
                                    {Key::Mouse1, "Mouse1"}}) {
        EXPECT_EQ(EnumName(key), name);
    }
    EXPECT_EQ(DescribeEnum(Key()).values.size(), KEYS);
}

}  // namespace
