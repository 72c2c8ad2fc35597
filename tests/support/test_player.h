#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <map>
#include <ostream>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "foundation/direction.h"
#include "foundation/text/engine_words.h"
#include "input/game_key.h"
#include "support/test_game.h"

class DropResGameObject;
class WorldGameObject;

// Plays as a person does: with keyboard and mouse, with a gamepad or with fingers, and only through
// engine::Input. It may look at the game to know where things are, and changes nothing by itself. What can't
// be done fails the test with a message, and answers false.
class TestPlayer {
public:
    enum class Device { KeyboardAndMouse, Gamepad, Fingers };
    static constexpr Device DEVICES[] = {Device::KeyboardAndMouse, Device::Gamepad, Device::Fingers};

    explicit TestPlayer(TestGame& game, Device device = Device::KeyboardAndMouse);

    Device device() const { return _device; }
    // Lets go of all, and touches the other device so that the game notices.
    void Use(Device device);

    // ---- Waiting ----

    void Wait(float seconds);
    bool WaitUntil(std::string_view what, const std::function<bool()>& has_come, float limit_seconds = 10);

    // ---- Keys: whatever stands for them on the device. Fingers have those of the touch panel. ----

    // Down for a frame, up for a frame.
    bool Press(GameKey key);
    // These last until they are ended.
    bool Hold(GameKey key);
    void Release(GameKey key);
    // Keeps walking this way; zero stops. The keyboard takes the nearest of its eight directions.
    void Steer(glm::vec2 direction);
    // A key of the keyboard itself.
    void Type(engine::Key key);

    // ---- The world, in its pixels (test_player_world.cpp) ----

    // Walks round whatever is in the way, until he is this near.
    bool WalkTo(glm::vec2 place, float within = 10);
    bool Face(Direction direction);
    // Goes to a side of it from which it is the thing before him.
    bool Approach(const Ref<WorldGameObject>& thing);
    // Like WalkTo and Approach, but not getting there is no failure.
    bool TryWalkTo(glm::vec2 place, float within);
    bool TryApproach(const Ref<WorldGameObject>& thing);
    bool Interact(const Ref<WorldGameObject>& thing);
    // Holds the work key there, and lets the last swing end.
    bool WorkUntil(const Ref<WorldGameObject>& thing, const std::function<bool()>& is_done,
                   float limit_seconds = 60);
    // Takes a big thing on the ground into his hands.
    bool Lift(const Ref<DropResGameObject>& drop);

    // ---- Windows. Things are looked for in the top window, then in all of the GUI. ----

    // The active object of this name or path, "slot" or "rows/slot".
    Ref<engine::SceneObject> Find(std::string_view name) const;
    // The button or answer that shows the text of this id.
    Ref<engine::SceneObject> FindText(std::string_view text_id) const;
    // The first cell that shows such an item, anywhere or below the object of this name.
    Ref<engine::SceneObject> FindCell(std::string_view item_id, std::string_view below = {}) const;

    // Scrolls to it, and rests the mouse or the focus on it. A finger only scrolls.
    bool PointAt(const Ref<engine::SceneObject>& thing);
    // With the keys that walk, or the gamepad's.
    bool MoveFocusTo(const Ref<engine::SceneObject>& thing);
    // Clicks it, taps it, or moves the focus there and presses Select.
    bool Choose(const Ref<engine::SceneObject>& thing);
    bool Choose(std::string_view name) { return Choose(Find(name)); }
    bool ChooseText(std::string_view text_id) { return Choose(FindText(text_id)); }
    bool ChooseItem(std::string_view item_id, std::string_view below = {}) {
        return Choose(FindCell(item_id, below));
    }
    // With the mouse, whatever the device is.
    bool RightClick(const Ref<engine::SceneObject>& thing);
    bool ShiftClick(const Ref<engine::SceneObject>& thing);

    // The first and the second option of the dialog on top.
    bool Confirm() { return ChooseOption(0); }
    bool Decline() { return ChooseOption(1); }
    // By its button "close" or "back_button", or with the gamepad's Back.
    bool CloseWindow();

    // ---- The screen, in its pixels ----

    static glm::vec2 PlaceOf(const engine::SceneObject& thing);
    // A click of this mouse button; with fingers a tap.
    void ClickAt(glm::vec2 place, engine::Key button = engine::Key::Mouse0);
    // Presses, moves and lets go.
    void Drag(glm::vec2 from, glm::vec2 to);

private:
    // A finger has its number; the mouse has none.
    void Touch(int finger, engine::Touch::Phase phase, glm::vec2 place);
    void PressAt(glm::vec2 place, bool down, engine::Key button = engine::Key::Mouse0);
    void SteerByFinger(glm::vec2 direction);
    bool ScrollTo(const Ref<engine::SceneObject>& thing);
    bool ChooseOption(int index);
    bool FollowWay(const std::vector<glm::vec2>& way, float within);
    bool TryApproach(const Ref<engine::SceneObject>& thing, const std::function<bool()>& is_before_him);

    TestGame& _game;
    Device _device;
    std::map<int, glm::vec2> _fingers;  // those that are down
    int _first_finger = -1;             // which moves the mouse too
};

std::ostream& operator<<(std::ostream& out, TestPlayer::Device device);
