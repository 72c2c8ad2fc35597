// A player who presses everything, at any moment, on every device. Whatever he has done, the game has logged
// no error, and once he has calmed down the keeper walks. He comes after the road, whose saves he begins
// from:
//
//     TOMBREL_ROAD=<seed> playthrough --gtest_filter='*Restless*/3'     from the save of chapter 3; 0 is a
//     new game

#include <gtest/gtest-spi.h>

#include <glm/geometric.hpp>
#include <iostream>
#include <random>
#include <set>

#include "characters/combat/character_attack.h"
#include "characters/player_character.h"
#include "crafting/craft_definition.h"
#include "data/definitions/object_definition.h"
#include "dungeon/texture_drawer.h"
#include "engine/app/system.h"
#include "engine/core/time.h"
#include "engine/gui/gui_collider.h"
#include "engine/render/screen.h"
#include "fishing/fishing_gui.h"
#include "game/dungeon_visit.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/loading_gui.h"
#include "input/key_bindings.h"
#include "map/floating_world_game_object.h"
#include "map/world_map.h"
#include "play/kept_saves.h"
#include "play/road.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/craft_item_gui.h"
#include "screens/dungeon_window_gui.h"
#include "screens/menus/main_menu_gui.h"
#include "story/gs.h"
#include "world/world_game_object.h"

namespace {

// Acts at random on a Road and keeps track of what he has come upon. The main test alternates
// three moves for twelve rounds: Fidget throws raw input at the game, CalmDown has to bring the
// keeper back to walking, and Stray begins something longer for the next Fidget to break into. All
// choices come from one seeded generator, so their order must stay as it is for a seed to repeat
// its run. Outside the crypt the test ends by saving, loading and comparing the goods. A second
// test holds the keeper fast in several ways and expects CalmDown to say so.
class RestlessPlayer {
public:
    // Road and player are kept by reference, so the road has to outlive him.
    RestlessPlayer(Road& road, std::uint64_t seed) : _road(road), _you(road.you), _dice(seed) {}

    // Begins something, if he can get there. Chance alone would seldom lead him into the longer things.
    void Stray() {
        _you.Use(Device::KeyboardAndMouse);
        Try([&] {
            // Being in the crypt is asked again on the next line, so one who has just gone down
            // takes the stairs or looks for a fight in the same call.
            if (!DungeonVisit::IsOn() && Road::Param("crypt_is_open") > 0 && OneIn(2)) GoDownToTheCrypt();
            if (DungeonVisit::IsOn()) return OneIn(4) ? TakeTheStairs() : PickAFight();
            // Numbers 4 to 9 fall to the default, so six times in ten he uses whatever comes, and
            // also on a 2 without a rod.
            switch (Below(10)) {
                case 0:
                    return TakeUpAPlan();
                case 1:
                    return _road.Talk(OneOf(std::array{"osk", "brenna"}), {"answer_trade"});
                case 2:
                    return Road::Has("fishing_rod_1") > 0 ? Cast() : UseAnything();
                case 3:
                    Chop();  // or he isn't tired
                    return _road.Use(Road::Tagged("home_bed"));
                default:
                    return UseAnything();
            }
        });
    }

    void GoDownToTheCrypt() {
        _you.Use(Device::KeyboardAndMouse);
        // The last chapter need not have gone to bed since she has opened it.
        if (Road::Param("crypt_is_open") == 0) _road.Talk("marrit");
        _road.Use(Road::Tagged("crypt_entrance"));
        auto levels =
            TestWorld::gui().dungeon_window->object().GetComponentsInChildren<DungeonLevelGUIItem>();
        // Only levels whose button is active can be chosen. If none is left, Must fails before
        // OneOf is asked to pick from nothing.
        std::erase_if(levels,
                      [](auto* level) { return level->state != DungeonLevelGUIItem::ButtonState::Active; });
        Road::Must(!levels.empty() && _you.Choose(&OneOf(levels)->object()), "the crypt is open");
        // Being on the level is not enough: he must also have control of himself, or the next deed
        // would begin in the middle of the arrival.
        _road.Await("the level", [] { return DungeonVisit::IsOn() && Road::IsFree(); });
    }

    // Mostly on one device, now and then on another. What he holds down stays so until he comes back to it.
    void Fidget(int frames) {
        const Device favourite = OneOf(TestPlayer::DEVICES);
        _you.Use(favourite);
        // The end is set in frames of the engine and not in rounds, because Flick steps the world
        // as well, and a round may step it not at all.
        for (const auto end = engine::Time::frame() + frames; engine::Time::frame() < end;) {
            switch (OneIn(12) ? OneOf(TestPlayer::DEVICES) : favourite) {
                case Device::KeyboardAndMouse:
                    OneIn(2) ? HitKey() : UseMouse();
                    break;
                case Device::Gamepad:
                    UseGamepad();
                    break;
                case Device::Fingers:
                    UseFinger();
                    break;
            }
            // With no frame in between, the inputs of two rounds meet in the same one. The long
            // frames show what breaks when much time passes at once.
            _road.world.Step(Below(4), OneIn(6) ? LONG_FRAME : 1 / 60.0f);
            NoteWhatGoesOn();
        }
        // Touch takes the finger out of the set, so the loop needs a copy. Keys and buttons are
        // left as they are, and whatever comes next has to cope with them.
        for (const int finger : std::set(_fingers)) Touch(finger, Phase::Ended, {});
    }

    // Closes windows, clicks through what is said and comes back from the title, until the keeper walks.
    bool CalmDown(int patience = 150) {
        _you.Use(Device::Gamepad);
        for (int tries = 0; tries < patience; ++tries) {
            // Each try lets at least 0.4 seconds pass, so the usual patience of 150 is a minute or
            // more of game time.
            _road.world.Step(4, LONG_FRAME);
            if (LoadingGUI::is_shown()) continue;
            // He may have left for the title. If the folder holds the save 1.dat he goes on from
            // it, otherwise he starts anew.
            if (!MainGame::game_started && TestWorld::gui().main_menu->is_shown_and_top()) {
                _road.world.folder().Read().contains("1.dat") ? _road.world.Load() : _road.world.NewGame();
            } else if (MainGame::game_started && Road::IsFree() && Walks()) {
                // Walks stands last in the condition because it really steers him, which makes
                // sense only once the game has started and he is free.
                return true;
            } else if (!BaseGUI::all_guis_closed() && !BaseGUI::for_gamepad() && OneIn(2)) {
                // A window stays with the device that has opened it.
                _you.Use(Device::KeyboardAndMouse);
                Try([&] { _you.CloseWindow(); });
                _you.Use(Device::Gamepad);
            } else if (const auto talk = MultiAnswerGUI::current(); talk && !talk->is_chosen() && OneIn(2)) {
                _you.Use(BaseGUI::for_gamepad() ? Device::Gamepad : Device::KeyboardAndMouse);
                Try([&] {
                    _you.Choose(talk ? &talk->answers().back()->object() : nullptr);
                });  // the farewell
                _you.Use(Device::Gamepad);
            } else {
                // Back is pressed twice as often as Select, so that on the whole windows are left
                // rather than gone into.
                _you.Press(OneIn(3) ? GameKey::Select : GameKey::Back);
            }
        }
        return false;
    }

    std::set<std::string> seen;  // windows and deeds

private:
    using Device = TestPlayer::Device;
    using Input = engine::Input;
    using Key = engine::Key;
    using Phase = engine::Touch::Phase;
    static constexpr float LONG_FRAME = 0.1f;

    // The remainder is used instead of a standard distribution, whose results differ between
    // libraries, while the generator's own numbers are fixed by the standard. The count must not
    // be 0.
    int Below(std::size_t count) { return static_cast<int>(_dice() % count); }
    bool OneIn(int count) { return Below(count) == 0; }
    // Gives a copy of the element. The range must not be empty, or Below would divide by zero.
    template <class Range>
    std::ranges::range_value_t<Range> OneOf(const Range& all) {
        return *std::next(std::begin(all), Below(std::size(all)));
    }

    // That he can't do it is no failure.
    static void Try(const std::function<void()>& deed) {
        testing::TestPartResultArray mishaps;
        // Failures that the deed reports in this thread go into the array and not into the test.
        // Only Road::Stuck is caught, so another exception still ends the test.
        const testing::ScopedFakeTestPartResultReporter no_matter(&mishaps);
        try {
            deed();
        } catch (const Road::Stuck&) {
        }
    }

    void UseAnything() {
        // The kind is drawn first and then its nearest thing, so a hundred trees are no likelier
        // than a single bed.
        std::set<std::string> kinds;
        for (const auto& thing : WorldMap::objs()) {
            if (thing && thing->obj_def &&
                thing->obj_def->interaction_type != ObjectDefinition::InteractionType::None)
                kinds.insert(thing->obj_id);
        }
        _road.Use(Road::Nearest(OneOf(kinds)));
    }

    void TakeUpAPlan() {
        _road.Use(Road::Tagged(OneOf(std::array{"graveyard_desk", "yard_desk"})));
        _road.world.Step(10, LONG_FRAME);
        const auto& rows = TestWorld::gui().craft->list_items;
        if (!rows.empty()) _road.Order(OneOf(rows)->craft_definition->id);
    }

    void Chop() {
        const float energy = Road::Param("energy");
        // He works until more than 3 energy is gone. From 50, that is once it is below 47.
        _road.Work(Road::Nearest("tree_pine"), [&] { return Road::Param("energy") < energy - 3; });
    }

    void Cast() {
        _road.Use(Road::Tagged("mere"));
        _you.Hold(GameKey::Interaction);
        _you.Wait(0.3f);
        _you.Release(GameKey::Interaction);
        // One time in three he leaves the line in the water, and the next fit begins while he
        // waits for a bite.
        if (OneIn(3)) return;
        const FishingGUI& window = *TestWorld::gui().fishing;
        _road.Await("a bite", [&] { return window.state() == FishingGUI::FishingState::WaitingForPulling; });
        _you.Press(GameKey::MiniGameAction);
    }

    void TakeTheStairs() { _you.Interact(Road::Nearest(OneIn(2) ? "dungeon_exit" : "dungeon_exit2")); }

    void PickAFight() {
        // A copy, since the dead are struck from it and the crypt's own list has to stay whole.
        auto mobs = MainGame::me->dungeon_root()->spawned_mobs;
        std::erase_if(mobs, [](const Road::Thing& mob) { return !mob || mob->is_dead(); });
        if (!mobs.empty()) _you.WalkTo(OneOf(mobs)->pos(), VornConsts::GRID_SIZE);
        // One time in three he stands there until his hp is below 10, so that death may well come
        // during the next fit.
        if (OneIn(3))
            _road.Await(
                "his last breath", [] { return Road::Param("hp") < 10; }, 60);
    }

    void NoteWhatGoesOn() {
        if (const auto window = BaseGUI::active_gui()) seen.insert(window->object().name());
        if (!MainGame::game_started) return;
        const auto attack = TestWorld::character().attack();
        // All of these are worked out at each call. For the bite, std::exchange stores the present
        // hp and gives back the last one noted: after 80, a 73 counts as a bite. As _hp starts at
        // 0, the first look can't be one.
        const std::pair<const char*, bool> deeds[] = {
            {"a plan in hand", FloatingWorldGameObject::IsFloating()},
            {"a fish on the line", TestWorld::gui().fishing->state() == FishingGUI::FishingState::Pulling},
            {"a blow", attack && attack->performing_attack()},
            {"a bite",
             DungeonVisit::IsOn() && TestWorld::player().hp() < std::exchange(_hp, TestWorld::player().hp())},
            {"death", TestWorld::player().is_dead()},
            {"a talk", bool(MultiAnswerGUI::current())},
        };
        for (const auto& [deed, goes_on] : deeds) {
            if (goes_on) seen.insert(deed);
        }
    }

    // Mostly on something that can be pressed.
    glm::vec2 SomePlace() {
        const Ref<BaseGUI> window = BaseGUI::active_gui();
        // Four times in five he keeps to the open window, if there is one. Otherwise the whole
        // interface is open to him, including what lies behind it.
        const engine::SceneObject& part = window && !OneIn(5) ? window->object() : TestWorld::gui().object();
        const auto buttons = part.GetComponentsInChildren<engine::GuiCollider>();
        if (!buttons.empty() && !OneIn(4)) return TestPlayer::PlaceOf(OneOf(buttons)->object());
        // Any pixel will do one time in four, and whenever there is no button.
        return {Below(engine::Screen::width()), Below(engine::Screen::height())};
    }

    // Taps it, holds it down or lets it go.
    void Flick(bool is_down, const std::function<void(bool)>& set) {
        set(!is_down);
        // What was down has just been let go, and that is all. A new press stays down one time in
        // six, until a later Flick of the same thing releases it.
        if (is_down || OneIn(6)) return;
        // With 0 frames in between, press and release fall into the same frame.
        _road.world.Step(Below(3));
        set(false);
    }
    void Flick(Key key) {
        Flick(Input::IsDown(key), [key](bool down) { Input::SetKey(key, down); });
    }

    void HitKey() {
        const Key bound = KeyBindings::KeyboardKey(OneOf(KeyBindings::bindings()).key);
        // A binding without a key gives him any key from 1 to KEYS - 1, so keys that the game has
        // not bound get pressed as well.
        Flick(bound == Key::None ? static_cast<Key>(1 + Below(engine::KEYS - 1)) : bound);
    }

    void UseMouse() {
        Input::SetMouse(SomePlace());
        // From -3 to 3 notches, where 0 is a turn that moves nothing.
        if (OneIn(8)) return Input::TurnWheel(static_cast<float>(Below(7) - 3));
        Flick(OneIn(4) ? Key::Mouse1 : Key::Mouse0);
    }

    void UseGamepad() {
        using Pad = engine::Gamepad;
        // A stands here four times among 17 entries, so it comes up about every fourth time.
        constexpr int BUTTONS[] = {Pad::A,     Pad::A,  Pad::A,    Pad::A,    Pad::B,    Pad::X,
                                   Pad::Y,     Pad::LB, Pad::RB,   Pad::LT,   Pad::RT,   Pad::Back,
                                   Pad::Start, Pad::Up, Pad::Down, Pad::Left, Pad::Right};
        // One use in a hundred finds the gamepad pulled out, and the next most likely plugs it in
        // again. That is why it has to be checked before it is touched.
        Input::ConnectGamepad(!OneIn(100));
        if (!Input::gamepad()) return;
        // One of two axes is set to -1, -0.5, 0, 0.5 or 1 and stays there until it is drawn again.
        if (OneIn(4)) return Input::SetGamepadAxis(Below(2), static_cast<float>(Below(5) - 2) / 2);
        const int button = OneOf(BUTTONS);
        Flick(Input::gamepad()->IsDown(button), [button](bool down) { Input::SetGamepad(button, down); });
    }

    void UseFinger() {
        // The first finger three times in four, otherwise the second or third, so that several can
        // be down together.
        const int finger = OneIn(4) ? 1 + Below(2) : 0;
        const glm::vec2 place = SomePlace();
        if (_fingers.contains(finger) && OneIn(2)) return Touch(finger, Phase::Moved, place);
        Flick(_fingers.contains(finger),
              [&](bool down) { Touch(finger, down ? Phase::Began : Phase::Ended, place); });
    }

    void Touch(int finger, Phase phase, glm::vec2 place) {
        Input::SetTouch(finger, phase, place);
        // The first finger also moves the mouse and holds its left button, so whatever listens to
        // the mouse is touched too.
        if (finger == 0) {
            Input::SetMouse(place);
            Input::SetKey(Key::Mouse0, phase != Phase::Ended);
        }
        _fingers.insert(finger);
        if (phase == Phase::Ended) _fingers.erase(finger);
    }

    // Half a cell by the stick, in any of four directions.
    bool Walks() {
        // One free direction is enough, as he may be standing against a wall or a piece of
        // furniture.
        for (const glm::vec2 way : {glm::vec2(0, -1), {1, 0}, {-1, 0}, {0, 1}}) {
            const glm::vec2 start = TestWorld::player().object().position();
            _you.Steer(way);
            _you.Wait(0.4f);
            _you.Steer({0, 0});
            const glm::vec2 end = TestWorld::player().object().position();
            // Only the part of the way that lies in the steered direction counts, so being pushed
            // aside is no walking. He is asked once more whether he is free, since the steps may
            // have set something off.
            if (glm::dot(end - start, way) > VornConsts::GRID_SIZE / 2.0f) return Road::IsFree();
        }
        return false;
    }

    Road& _road;
    TestPlayer& _you;
    std::mt19937_64 _dice;
    std::set<int> _fingers;  // those that are down
    float _hp = 0;
};

constexpr int LAST_CHAPTER = 6;

class TheRestlessPlayer : public testing::TestWithParam<int> {};

TEST_P(TheRestlessPlayer, BreaksNothingAndWalksOn) {
    constexpr int FITS = 12, FRAMES_OF_A_FIT = 300;
    const char* asked = std::getenv("TOMBREL_ROAD");
    if (!asked) GTEST_SKIP() << "TOMBREL_ROAD is not set";
    const int chapter = GetParam();
    const Files saves = chapter > 0 ? KeptSaves::Of(chapter) : Files();
    if (chapter > 0 && saves.empty()) GTEST_SKIP() << "chapter " << chapter << " has left no save";

    // The chapter becomes the last digit: seed 7 in chapter 3 gives 73. Chapters thus get
    // different dice, and the picture of a failure carries the number.
    const std::uint64_t seed = std::strtoull(asked, nullptr, 10) * 10 + chapter;
    Road road(saves, TestPlayer::Device::KeyboardAndMouse, seed);
    // Reports each address as opened without opening it, so that a stray click on a link starts no
    // browser.
    engine::System::SetAddressOpener([](const std::string&) { return true; });
    road.Begin();
    RestlessPlayer player(road, seed);
    // This is outside Try, so in the last chapter failing to get down does count as a failure.
    if (chapter == LAST_CHAPTER) player.GoDownToTheCrypt();
    for (int fit = 1; fit <= FITS; ++fit) {
        player.Fidget(FRAMES_OF_A_FIT);
        if (!player.CalmDown()) {
            const std::vector<std::string> log = road.world.log();
            // The last 40 lines. The minimum keeps the unsigned subtraction from going below zero:
            // with 25 lines it starts at 0.
            for (std::size_t i = log.size() - std::min<std::size_t>(log.size(), 40); i < log.size(); ++i)
                std::cout << "    " << log[i] << '\n';
            road.world.Screenshot(engine::Join("restless_", seed));
            FAIL() << "the keeper doesn't walk after fit " << fit << ": see build/screens/restless_" << seed
                   << ".png";
        }
        // A keeper who walks is not enough: a slowed clock or a hidden HUD would be left behind by
        // something that never ended properly.
        ASSERT_EQ(engine::Time::scale(), 1) << "after fit " << fit;
        ASSERT_TRUE(TestWorld::gui().hud->object().active()) << "after fit " << fit;
        // Nothing new is begun after the last fit, so the check below starts from a calm keeper.
        if (fit < FITS) player.Stray();
    }
    if (!DungeonVisit::IsOn()) {
        // Who lies in the cart is counted once he is brought. The cart rests beyond the map.
        road.Await(
            "the cart to be away", [&] { return road.world.Find("cart")->pos().x < 0; }, 60);
        road.world.Save();
        // Counted after the save and before the load, so that both counts speak of the same
        // moment.
        const TestWorld::Goods goods = TestWorld::CountAll();
        road.world.Load();
        EXPECT_EQ(TestWorld::CountAll(), goods) << "after saving and loading";
    }
    std::cout << engine::Time::frame() << " frames, with " << testing::PrintToString(player.seen)
              << std::endl;
}

TEST(TheRestlessPlayersVerdict, IsAgainstAKeeperWhoIsHeld) {
    if (!std::getenv("TOMBREL_ROAD")) GTEST_SKIP() << "TOMBREL_ROAD is not set";
    // Each entry holds him when called with true and lets him go with false. The third leaves him
    // a tiny speed, so he does move, but far less than the half cell that Walks asks for.
    constexpr void (*FETTERS[])(bool) = {
        [](bool on) { GS::SetPlayerEnable(!on, false); },
        [](bool on) { TestWorld::player().set_dont_update(on); },
        [](bool on) { TestWorld::player().SetParam("speed", on ? 0.01f : VornConsts::PLAYER_SPEED); },
        [](bool on) { MainGame::SetPausedMode(on); },
    };
    Road road({}, TestPlayer::Device::KeyboardAndMouse, 1);
    road.Begin();
    RestlessPlayer player(road, 1);
    for (const auto& fetter : FETTERS) {
        // The difference of the two addresses is the entry's place in the list, and names it in a
        // failure.
        SCOPED_TRACE(&fetter - FETTERS);
        // He has to walk before each new fetter, which also shows that the last one has come off.
        ASSERT_TRUE(player.CalmDown());
        fetter(true);
        // Five tries will do, since no amount of patience should free him.
        EXPECT_FALSE(player.CalmDown(5));
        fetter(false);
    }
}

// Tests with a parameter run after those without, and so after the road.
INSTANTIATE_TEST_SUITE_P(AfterChapter, TheRestlessPlayer, testing::Range(0, LAST_CHAPTER + 1));

}  // namespace
