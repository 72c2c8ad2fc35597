#pragma once

#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <vector>

#include "foundation/text/engine_words.h"
#include "support/test_game.h"

class PlayerCharacter;
class GameSave;
class GUIElements;
class SaveFolder;
class WorldGameObject;

// A started game: the real windows, the player, and a save in a folder of its own.
//
//     TestWorld world({{"objects", R"([{"id": "crate", "inventory_size": 4}])"}});
//     const auto crate = world.Put("crate", {2, 0});
//     world.Give("wood", 3);
//     world.Wait(1);
//     EXPECT_EQ(world.Count("wood"), 3);
//
// Bare ground has all definitions of the game but its quests and logics, and nothing on it but the player at
// (0, 0). The zones "graveyard" and "church" lie far away. It is noon of the first day.
class TestWorld : public TestGame {
public:
    // What a test brings, by name. A plain name is a table of definitions, "craft", whose records are added
    // to the game's; they need ids of their own. A path is a file of content without its ".json",
    // "graphs/FlowScripts/greet". An object without a look gets a small solid one with a dock on each side.
    // "world" is more children of the bare world's root, as in a scene: R"("yard": {"WorldZone": …})".
    struct Content : std::map<std::string, std::string> {
        Content() = default;
        Content(std::initializer_list<value_type> files) : map(files) {}
    };
    using Goods = std::map<std::string, int>;

    struct Setup {
        bool real_world = false;
        bool at_main_menu = false;  // no game is started, and title and intro are the real ones
        glm::ivec2 window{0};       // the size of the screen, if not the usual one
        std::uint64_t seed = 1;
    };

    explicit TestWorld(const Content& content = {}) : TestWorld(content, Setup()) {}
    TestWorld(const Content& content, const Setup& setup);
    ~TestWorld();

    static WorldGameObject& player();
    static PlayerCharacter& character();
    static GameSave& save();
    static GUIElements& gui();

    // ---- Time ----

    void Wait(float seconds);
    // Fails the test when it doesn't come.
    bool WaitUntil(std::string_view what, const std::function<bool()>& has_come, float limit_seconds = 10);

    // ---- Things. Places are in cells. ----

    // The object has started when this returns.
    Ref<WorldGameObject> Put(const std::string& obj_id, glm::vec2 cell = {2, 0}, const std::string& tag = {});
    // With the camera; what is near wakes up.
    void MovePlayerTo(glm::vec2 cell);
    // Into the bag. What is not there to be equipped is given first.
    static void Give(const std::string& item_id, int count = 1);
    static void Equip(const std::string& item_id);
    // The first one, or none.
    static Ref<WorldGameObject> Find(const std::string& obj_id);

    // All goods by id: in bag, toolbelt and hands, in objects and the crafts they are at, on the ground, and
    // in each other.
    static Goods CountAll();
    static int Count(const std::string& item_id) { return CountAll()[item_id]; }

    // ---- Games. Each returns when it is done; a new game is without its intro. ----

    void NewGame();
    // As when the player wakes up.
    void Save();
    // The game that was played last, or else the first of the list.
    void Load();
    void LeaveToMenu();
    const SaveFolder& folder() const { return *_folder; }

private:
    void WaitForPlay();

    std::unique_ptr<SaveFolder> _folder;
};
