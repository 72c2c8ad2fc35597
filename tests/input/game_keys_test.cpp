/*
 * Plays short scripts of keys, buttons, sticks and touches and checks what VornInput makes of
 * them. Act turns one word into a change of the engine's input at once, and InputGame::Play lets
 * time pass only at a bar, so the words between two bars fall into one frame. The tables start a
 * fresh game for each case, while the longer tests go on in one game, where held keys, bindings
 * and the active device carry over from one step to the next.
 */
#include <sstream>

#include "engine/core/time.h"
#include "engine/input/input.h"
#include "input/game_key_tip.h"
#include "input/input_sources.h"
#include "input/key_bindings.h"
#include "input/vorn_input.h"
#include "platform/platform_specific.h"
#include "support/test_game.h"

using engine::Gamepad;
using engine::Input;
using engine::Key;

namespace {

// Does what a word says: "+E" and "-E" for keys, "+(A)" and "-(A)" for the gamepad, "stick:0.9:0", "finger",
// "lift", "unplug", and "wait:Left" for a key that has to be let go first.
void Act(const std::string& word) {
    // Finds an enumerator by its name; the first argument only tells the type. The result is
    // dereferenced unchecked, so a script has to spell the names exactly.
    const auto value_of = []<class E>(E, const std::string& name) {
        return static_cast<E>(DescribeEnum(E{}).Find(name)->value);
    };
    // The whole words are tried first, because the last branch takes anything left for a sign and
    // the name of a key.
    if (glm::vec2 push; std::sscanf(word.c_str(), "stick:%f:%f", &push.x, &push.y) == 2) {
        Input::SetGamepadAxis(Gamepad::Horizontal, push.x);
        Input::SetGamepadAxis(Gamepad::Vertical, push.y);
    } else if (word == "finger" || word == "lift") {
        Input::SetTouch(0, word == "lift" ? engine::Touch::Phase::Ended : engine::Touch::Phase::Began,
                        {5, 5});
        // A finger holds the left mouse button too. That is how a case below can show that
        // MiniGameAction ignores a press that comes from a touch.
        Input::SetKey(Key::Mouse0, word == "finger");
    } else if (word == "unplug") {
        Input::ConnectGamepad(false);
    } else if (word.starts_with("wait:")) {
        VornInput::WaitForRelease(value_of(GameKey{}, word.substr(5)));
    } else if (word[1] == '(') {
        // Cuts off the sign and both brackets: "+(LB)" has 5 characters, and 2 of them from index
        // 2 give LB.
        Input::SetGamepad(
            GamePadController::ActionOf(value_of(GamePadButton{}, word.substr(2, word.size() - 3))),
            word[0] == '+');
    } else {
        Input::SetKey(value_of(Key{}, word.substr(1)), word[0] == '+');
    }
}

class InputGame : public TestGame {
public:
    InputGame() {
        // Plugged in from the start, so scripts can use the gamepad at once; a test without one
        // unplugs it again.
        Input::ConnectGamepad(true);
        VornInput::Init();
        Step(1, 1);
    }

    // Each "|" ends a frame. Gives a sign for each frame: "P" the key is pressed, "h" only held, "." neither.
    std::string Play(const std::string& script, GameKey key = GameKey::None, float frame_time = 0.1f) {
        std::string seen;
        std::istringstream words(script);
        for (std::string word; words >> word;) {
            if (word[0] != '|') Act(word);
            // Bars written together are one word, so "||" steps two frames. Words after the last
            // bar are set but not seen until a later step.
            for (std::size_t i = 0; word[0] == '|' && i < word.size(); ++i) {
                Step(1, frame_time);
                // GetKeyDown is asked first, since a key that is just pressed is held as well. A
                // repeat shows as another P.
                seen += VornInput::GetKeyDown(key) ? 'P' : VornInput::GetKey(key) ? 'h' : '.';
            }
        }
        return seen;
    }
};

TEST(GameKeys, FollowTheDevices) {
    using enum GameKey;
    const struct {
        const char* what;
        const char* script;
        GameKey key;
        // Fixes when repeats fall. Held for ten frames of 0.08 s, Left is pressed in frames 1, 4,
        // 6, 8 and 10: first after 0.24 s, then every 0.16 s. A tab in frames of 0.125 s repeats
        // after 0.25 s and then every 0.375 s. In frames of 0.25 s Left gives one press a frame
        // and no more.
        float frame_time;
        const char* seen;
    } cases[] = {
        {"a key", "+E || -E |", Interaction, 0.1f, "Ph."},
        {"its second key", "+LeftArrow | -LeftArrow |", Left, 0.1f, "P."},
        {"a button", "+(Y) || -(Y) |", Work, 0.1f, "Ph."},
        {"a direction repeats", "+A ||||||||||", Left, 0.08f, "PhhPhPhPhP"},
        {"once in a long frame", "+A |||", Left, 0.25f, "PPP"},
        {"a tab repeats slowly", "+(LB) |||||||||", PrevTab, 0.125f, "PhPhhPhhP"},
        {"Select never does", "+(A) ||||", Select, 0.5f, "Phhh"},
        {"waiting for release", "+A | wait:Left ||||| -A | +A |", Left, 0.1f, "P......P"},
        {"freed only when all its sources are", "+E +Mouse1 | wait:Interaction -E || -Mouse1 | +E |",
         Interaction, 0.1f, "P...P"},
        {"three clicks", "+Mouse0 | -Mouse0 | +Mouse0 | -Mouse0 | +Mouse0 |", DoubleClick, 0.1f, "..P.."},
        {"two slow clicks", "+Mouse0 | -Mouse0 | +Mouse0 |", DoubleClick, 0.3f, "..."},
        {"Shift with a click", "+LeftShift | +Mouse1 ||", MoveAllStack, 0.1f, ".P."},
        {"the mouse strikes a fish", "+Mouse0 ||", MiniGameAction, 0.1f, "Ph"},
        {"a finger does not", "finger || lift |", MiniGameAction, 0.1f, "..."},
        {"but it clicks", "finger || lift |", LeftClick, 0.1f, "Ph."},
        {"the stick eased and pushed again", "stick:0.9:0 || stick:0.6:0 | stick:0.65:0 | stick:0.75:0 ||",
         Right, 0.01f, "Ph..Ph"},
        {"the stick moves sliders", "stick:-0.3:0 | stick:-0.9:0 |", SliderDec, 0.01f, ".P"},
        {"another axis waits", "stick:0.9:0 | stick:0.2:0.9 ||||", Up, 0.05f, "....P"},
        {"the last press wins", "+(X) | +F || -(X) |", Work, 0.1f, ".Phh"},
        {"and no stick that is worn", "stick:0.6:0 | +F ||", Work, 0.1f, ".Ph"},
    };
    // A new game for each case, so no held key, pending wait or active device reaches the next.
    for (const auto& one : cases) {
        InputGame game;
        EXPECT_EQ(game.Play(one.script, one.key, one.frame_time), one.seen) << one.what;
    }
}

TEST(GameKeys, GiveOneDirection) {
    // Keys add up without being normalized, so W and D give (1, 1), and opposite sources cancel,
    // even a stick against the DLeft button. A push of 0.05 counts as none. 0.5 and -0.25 are
    // exact as floats, so plain equality will do.
    const std::pair<const char*, glm::vec2> cases[] = {
        {"+W +D |", {1, 1}},
        {"+A +D |", {0, 0}},
        {"stick:0.5:-0.25 |", {0.5f, -0.25f}},
        {"stick:0.05:0 |", {0, 0}},
        {"stick:1:0 +(DLeft) |", {0, 0}},
        {"stick:-0.7:-0.7 | stick:0.2:0.2 |", {0, 0}},  // it swings back
        {"stick:1:0 | unplug |", {0, 0}},
        {"stick:1:0 | unplug +S |", {0, -1}},
    };
    for (const auto& [script, direction] : cases) {
        InputGame game;
        game.Play(script, GameKey::None, 0.01f);
        EXPECT_EQ(VornInput::GetDirection(), direction) << script;
    }
}

TEST(GameKeys, PromptsFollowTheDeviceAtOnce) {
    InputGame game;
    const auto changes = std::make_shared<int>();
    // The handler owns a share of the counter, so the counter lives as long as the handler is
    // kept.
    VornInput::on_input_changed().Add([changes] { ++*changes; });
    const auto prompt = [] { return GameKeyTip::Get(GameKey::Toolbar1, "eat", true, false, false); };
    EXPECT_EQ(prompt(), "[1] eat");
    EXPECT_EQ(GameKeyTip::Close().ToString(), "");
    // Without a key to show, the words are dropped too.
    EXPECT_EQ(GameKeyTip::Get(GameKey::Option1, "no key for it"), "");

    game.Play("+(A) || -(A) ||");
    EXPECT_EQ(prompt(), "(DUp) eat");
    EXPECT_EQ(GameKeyTip::Select("take", false, true, false).ToString(), "[ffffff55](A) take[-]");
    EXPECT_EQ(PlatformSpecific::GetInteractionButtonHint(true), "(A)");
    EXPECT_EQ(*changes, 1);

    game.Play("finger | lift ||");
    EXPECT_FALSE(VornInput::gamepad_active());
    EXPECT_TRUE(VornInput::touch_active());
    EXPECT_EQ(GameKeyTip::Get(GameKey::Interaction, "open", true, false, false), "(tap_hand) open");
    game.Play("+E ||");
    EXPECT_FALSE(VornInput::touch_active());
    // Three changes in all: to the gamepad, to touch and back to the keyboard. Holding or letting
    // go on the same device adds none.
    EXPECT_EQ(*changes, 3);
}

TEST(GameKeys, CanBeReboundAndReset) {
    InputGame game;
    KeyBindings::RedefineKey(GameKey::Interaction, Key::Q);
    EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Interaction), "[Q] ");
    // MiniGameAction was not redefined itself but follows the key of Interaction: E does nothing,
    // Q presses.
    EXPECT_EQ(game.Play("+E | -E | +Q | -Q |", GameKey::MiniGameAction), "..P.");

    KeyBindings::RedefineKey(GameKey::Up, Key::Z);
    EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Move), "ZASD");
    KeyBindings::RedefineKey(GameKey::Down, Key::DownArrow);
    // Single letters are run together, but one longer name puts commas between all four.
    EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Move), "Z, A, DownArrow, D");

    game.ExpectError("Couldn't find a GameKey to redefine: Option1");
    // Option1 has no binding to replace, so the call only reports the error and Return stays
    // without effect.
    KeyBindings::RedefineKey(GameKey::Option1, Key::Return);
    EXPECT_EQ(game.Play("+Return |", GameKey::Option1), ".");

    KeyBindings::Reset();
    EXPECT_EQ(game.Play("+Q | +E |", GameKey::Interaction), ".P");
}

TEST(GameKeys, AreNamedAsOnThePlayersKeyboard) {
    InputGame game;
    const auto changes = std::make_shared<int>();
    VornInput::on_input_changed().Add([changes] { ++*changes; });
    Input::SetCharacter(Key::W, U'z');
    Input::SetCharacter(Key::A, U'q');
    Input::SetCharacter(Key::Alpha1, U'&');
    Input::SetCharacter(Key::Space, U' ');
    game.Step(3);
    // Four characters were set, yet the change is told once. S and D keep the names of their keys,
    // as do 1 and Space, whose characters are not used.
    EXPECT_EQ(*changes, 1);
    EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Move), "ZQSD");
    EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Toolbar1), "[1] ");
    EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Attack), "[Space] ");

    const std::pair<char32_t, const char*> cases[] = {{U'é', "É"}, {U'ß', "ß"}, {U'-', "−"},
                                                      {U'[', "W"}, {U'ф', "W"}, {0, "W"}};
    for (const auto& [character, name] : cases) {
        // No frame passes before the icon is read, so the name is looked up when it is asked for.
        // Characters that cannot serve as a name fall back to W.
        Input::SetCharacter(Key::W, character);
        EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Up), engine::Join("[", name, "] "));
        EXPECT_EQ(GameKeyTip::GetIcon(GameKey::Move), engine::Join(name, "QSD"));
    }
}

TEST(GameKeys, AnEmulatedPressRunsTheTimeOnlyWhileItLasts) {
    InputGame game;
    Input::ConnectGamepad(false);
    engine::Time::SetScale(0);
    VornInput::EmulateGamepadPress(GamePadButton::Left);
    // The press comes through with the gamepad unplugged and the time scale at 0. It still lasts
    // after 0.15 s and is over by 0.45 s, when the scale must be 0 again.
    EXPECT_EQ(game.Play("|", GameKey::Left, 0.15f), "P");
    EXPECT_EQ(VornInput::GetDirection(), glm::vec2(-1, 0));
    EXPECT_TRUE(VornInput::gamepad_active());
    game.Play("||", GameKey::Left, 0.15f);
    EXPECT_EQ(VornInput::GetDirection(), glm::vec2(0));
    EXPECT_EQ(engine::Time::scale(), 0);
}

}  // namespace
