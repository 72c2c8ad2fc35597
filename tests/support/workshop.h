#pragma once

#include <string>
#include <vector>

#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "game/saves/game_save.h"
#include "map/world_map.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

// A started game for tests of crafts. The player stands with empty hands in the zone "yard". It knows goods
// of its own: "ore", "bar" and "pin" that stack, "gem" in three qualities, a "saw" that wears and a "rib".
class Workshop : public testing::Test {
protected:
    using Goods = TestWorld::Goods;

    explicit Workshop(const TestWorld::Setup& setup = {});

    static WorldGameObject& player() { return TestWorld::player(); }
    static Item& bag() { return *player().data(); }
    static GameSave& save() { return TestWorld::save(); }

    // One more definition, from its fields as content has them, without the braces.
    template <class T>
    static Def<T> Define(const std::string& fields) {
        const auto definition = Shared<T>::Make();
        Read(fields, definition.get(), T::Type());
        EXPECT_EQ(GameBalance::me()->AddData(Def<T>(definition)), "");
        return definition;
    }
    // A recipe that these stations offer from now on. Asked for again, it is the same one.
    static Def<CraftDefinition> Recipe(const std::string& fields,
                                       const std::string& station = "working_table");

    // Each at the next free place of the yard.
    Ref<WorldGameObject> Spawn(const std::string& obj_id, const std::string& tag = {});
    static engine::SceneObject& AddPoint(const std::string& tag);
    void StandAt(WorldGameObject& station);
    // As the player would carry him.
    ItemPtr RaiseWorker();
    void SetZombieToWork(WorldGameObject& station);
    // The objects are other ones afterwards.
    void SaveAndLoad(Ref<WorldGameObject>* to_find_again = nullptr);

    static void Give(const Goods& goods);
    static Goods CountIn(const Item& holder);
    static Goods AllGoods() { return TestWorld::CountAll(); }
    static std::vector<ItemPtr> OnTheGround();
    static void ClearGoods();

    TestWorld world;

private:
    static void Read(const std::string& fields, void* record, const engine::RecordType& type);

    int _spawned = 0;
};
