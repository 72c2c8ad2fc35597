#pragma once

#include <glm/geometric.hpp>
#include <memory>

#include "characters/player_character.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "engine/core/json.h"
#include "game/main_game.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

constexpr float CELL = 96;

inline glm::vec2 At(const Ref<WorldGameObject>& wgo) { return wgo->object().position(); }
inline BaseCharacterComponent& CharacterOf(const Ref<WorldGameObject>& wgo) {
    return wgo->components().character();
}

// A callback that counts its calls, and those of its copies.
class Counter {
public:
    void operator()() const { ++*_count; }
    int count() const { return *_count; }

private:
    std::shared_ptr<int> _count = std::make_shared<int>();
};

// Bare ground to put walls, roads and characters on, with somebody at the keys. Places are in pixels.
struct Yard {
    Yard();

    TestWorld game;
    TestPlayer keys{game};

    static Ref<WorldGameObject> player() { return &TestWorld::player(); }
    static PlayerCharacter& keeper() { return TestWorld::character(); }
    static Ref<WorldGameObject> Find(const std::string& obj_id) { return TestWorld::Find(obj_id); }
    template <class T>
    static std::vector<T*> All() {
        return MainGame::me->world_root->GetComponentsInChildren<T>(engine::Among::All);
    }

    // The game's definition, for the test to set what it relies on, and a new one.
    template <class T>
    static T& Change(const std::string& id, std::string_view json = "{}") {
        T& definition = const_cast<T&>(*GameBalance::me()->GetData<T>(id));
        engine::FromJson(json, definition, id);
        return definition;
    }
    template <class T>
    static T& Define(std::string_view json) {
        const auto definition = Shared<T>::Make();
        engine::FromJson(json, *definition, "a definition of the test");
        EXPECT_EQ(GameBalance::me()->AddData<T>(definition), "");
        return *definition;
    }

    Ref<WorldGameObject> Spawn(const std::string& obj_id, glm::vec2 place) {
        return game.Put(obj_id, place / CELL);
    }
    static engine::SceneObject& Place(const std::string& name, glm::vec2 place);
    static void Wall(glm::vec2 center, glm::vec2 size);
    static Ref<GDPoint> Point(const std::string& tag, glm::vec2 place, float depth = 0);
    // Links each point with the next, both ways.
    static void Road(const std::vector<Ref<GDPoint>>& points);
    // A tool into the toolbelt, or something else onto the toolbar.
    static void Equip(const std::string& item_id, int toolbar_index = -1);

    void Run(float seconds) { game.Wait(seconds); }
    void Until(const std::function<bool()>& has_come, float limit_seconds = 10, int line = __builtin_LINE());
    // No search ends meanwhile.
    void SaveAndLoad();

    int TimesLogged(std::string_view part) const;
    // How often the script of a villager has heard the event.
    int Fired(const std::string& event) const { return TimesLogged("has heard " + event); }
    static int OnTheGround(const std::string& item_id);
};
