// Objects that have rules of their own by their id, and that the parish lacks.

#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "characters/worker.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/inventory.h"
#include "data/item.h"
#include "expressions/smart_expression.h"
#include "foundation/text/kwl.h"
#include "game/saves/game_save.h"
#include "game/saves/saved_workers_list.h"
#include "gui/gui_elements.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/universal_object_info.h"
#include "map/world_map.h"
#include "screens/crafting/craft_gui.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

using testing::ElementsAre;

namespace {

class SpecialObjects : public testing::Test, protected TestWorld {
protected:
    // Adds objects and recipes under the ids that the rules look for. The recipes take 99 seconds,
    // so none is finished while a test looks at the current craft.
    SpecialObjects()
        : TestWorld({{"objects", R"([
              {"id": "mf_ore_1_complete", "inventory_size": 2}, {"id": "witch_pylon"},
              {"id": "mf_pyre", "inventory_size": 2}, {"id": "mf_preparation_2", "inventory_size": 2},
              {"id": "mf_balsamation_1", "interaction_type": "Craft", "custom_icon": "i_wood"},
              {"id": "t_oven", "interaction_type": "Craft", "inventory_size": 2, "additional_header_items": ["wood"]},
              {"id": "mf_wood_builddesk", "interaction_type": "Builder", "zone_id": "graveyard", "custom_icon": "i_wood"},
              {"id": "t_store", "inventory_size": 2, "open_in_multiinventory": true},
              {"id": "mine_zombie"}, {"id": "zombie_sawmill_completed", "has_craft": true},
              {"id": "mine_zombie_bench", "has_craft": true, "additional_worldzone_inventories": ["church", "graveyard"]},
              {"id": "zombie_mine_fence_left_front", "has_craft": true},
              {"id": "zombie_mine_fence_front", "has_craft": true}])"},
                     {"items", R"([{"id": "ore_metal", "stack_count": 5, "icon": "i_stone"}])"},
                     {"craft", R"([
              {"id": "zombie_sawmill_wood_production", "craft_in": ["zombie_sawmill_completed"], "craft_time": 99},
              {"id": "mine_zombie_bench_iron_production", "craft_in": ["mine_zombie_bench"], "craft_time": 99},
              {"id": "zombie_mine_stone_production", "craft_time": 99,
               "craft_in": ["zombie_mine_fence_front", "zombie_mine_fence_left_front"]},
              {"id": "zombie_mine_marble_production", "craft_in": ["zombie_mine_fence_front"], "craft_time": 99}])"}}) {
    }

    // Some formulas passed here act on the world, such as linking a worker, and the result then
    // tells whether it worked. Calling one twice is not harmless.
    static bool Does(const std::string& formula, const Ref<WorldGameObject>& wgo) {
        return SmartExpression::ParseExpression(formula)->EvaluateBoolean(wgo);
    }
    // The zombie goes to the stock and his item into the player's hands. The returned reference
    // stays good: it is the same object that a station later has as its worker.
    Ref<WorldGameObject> CarryAZombie() {
        const auto zombie = Put("zombie", {0, -8});
        const Shared<Worker> worker =
            save().workers->CreateNewWorker(zombie, "zombie", save().GenerateBody(1, 3));
        EXPECT_EQ(WorldMap::RemoveZombieWorkerToStock(zombie), "");
        character().SetOverheadItem(worker->GetOverheadItem());
        return zombie;
    }
};

TEST_F(SpecialObjects, TakeWhatTheyAreMadeFor) {
    const ItemPtr risen = Item::Make("body");
    // A worker's id marks the body as a risen one, which the pyre must refuse although it takes
    // other bodies.
    risen->worker_unique_id = 1;
    const struct {
        const char* obj_id;
        std::vector<ItemPtr> held;
        ItemPtr item;
        bool takes;
    } cases[] = {
        {"mf_ore_1_complete", {Item::Make("ore_metal")}, Item::Make("ore_metal"), true},
        {"mf_ore_1_complete", {Item::Make("ore_metal", 2)}, Item::Make("ore_metal"), false},
        {"mf_ore_1_complete", {}, Item::Make("stone"), false},
        {"witch_pylon", {}, Item::Make("wood"), true},
        {"witch_pylon", {}, Item::Make("body"), false},
        {"mf_pyre", {}, Item::Make("body"), true},
        {"mf_pyre", {Item::Make("body")}, Item::Make("body"), false},
        {"mf_pyre", {}, risen, false},
    };
    // The ore store has 2 slots for stacks of 5, room for 10, yet must refuse a third piece: its
    // limit is a rule of its own and not a lack of space.
    for (const auto& c : cases) {
        const auto thing = Put(c.obj_id);
        ASSERT_TRUE(thing->AddToInventory(c.held));
        EXPECT_EQ(thing->CanInsertItem(c.item), c.takes) << c.obj_id << " " << c.item->id;
        // Each case needs an object holding just its own goods.
        thing->DestroyMe();
    }
}

TEST_F(SpecialObjects, IntroduceThemselvesInWindows) {
    const struct {
        const char *obj_id, *held, *icon, *header, *description;
    } cases[] = {
        {"mf_preparation_2", nullptr, "i_b_mf_preparation_2", "hdr_autopsy_empty", nullptr},
        {"mf_preparation_2", "body", "i_b_mf_preparation_2", "hdr_autopsy_body", nullptr},
        {"mf_balsamation_1", nullptr, "i_b_mf_balsamation_1", "mf_balsamation_1", nullptr},
        {"grave_ground", nullptr, "i_b_grave_place", "grave_empty_hdr", nullptr},
        {"t_oven", "wood", "i_b_t_oven", "t_oven", "select_item_craft"},
    };
    // A null in "held" leaves the object empty, and a null description stands for an empty text.
    // The icon goes by the object's id even where the definition names a custom one, as for
    // mf_balsamation_1.
    for (const auto& c : cases) {
        const auto thing = Put(c.obj_id);
        if (c.held) thing->AddToInventory(c.held, 1);
        const UniversalObjectInfo info = thing->GetUniversalObjectInfo();
        EXPECT_EQ(info.icon, c.icon);
        EXPECT_EQ(info.header, KwL::L(c.header));
        EXPECT_EQ(info.descr, c.description ? KwL::L(c.description) : "") << c.obj_id;
    }
    // The oven is still standing from the loop, with the one wood it was given. The extra header
    // item is listed with the amount held.
    EXPECT_THAT(Find("t_oven")->GetUniversalObjectInfo().right_items, ElementsAre(testing::Pair("wood", 1)));
}

TEST_F(SpecialObjects, TheWoodDeskExplainsBuildingOnceBeforeItsMenu) {
    const auto desk = Put("mf_wood_builddesk");
    // While this is 1, the explanation has yet to be shown.
    player().SetParam("tut_build_wndw_not_shown", 1);
    desk->custom_interaction_events = {"first_use", "other"};
    desk->Interact(&player(), true);
    EXPECT_TRUE(gui().tutorial->is_shown());
    EXPECT_FALSE(gui().craft->is_shown());
    // The first use takes its own event and leaves the other one waiting, which must not keep the
    // menu from opening later.
    EXPECT_THAT(desk->custom_interaction_events, ElementsAre("other"));
    gui().tutorial->Hide();
    Wait(1);
    desk->Interact(&player(), true);
    EXPECT_FALSE(gui().tutorial->is_shown());
    EXPECT_TRUE(gui().craft->is_shown());
}

// One zombie passes through all cases: taking him back at the end of a round puts him overhead
// again for the next.
TEST_F(SpecialObjects, AZombieSetsSawmillAndMineGoingAndCanBeTakenBack) {
    const struct {
        const char* obj_id;
        glm::vec2 at;
        const char* craft;
        bool in_mine;
    } cases[] = {
        {"zombie_sawmill_completed", {1920, 3744}, "zombie_sawmill_wood_production", false},
        {"zombie_mine_fence_left_front", {-4128, 6524}, "zombie_mine_stone_production", false},
        {"zombie_mine_fence_front", {-3932, 6622}, "zombie_mine_stone_production", false},
        {"zombie_mine_fence_front", {-3732, 6616}, "zombie_mine_marble_production", false},
        {"mine_zombie_bench", {-2560, 6914}, "mine_zombie_bench_iron_production", true},
    };
    // The mine is also given its tag. Its parameter "zombies_inside" is what the checks below
    // read.
    const auto mine = Put("mine_zombie", {4, 4}, "mine_zombie"), zombie = CarryAZombie();
    ExpectError("has no craft!");
    for (const auto& c : cases) {
        SCOPED_TRACE(c.craft);
        // World units become cells here: (1920, 3744) is cell (20, 39), and the player stands two
        // cells below it.
        MovePlayerTo(c.at / 96.0f + glm::vec2(0, -2));
        const auto station = Put(c.obj_id, c.at / 96.0f);
        ASSERT_TRUE(Does("CanLinkOverheadZombieWorker()", station));
        ASSERT_TRUE(Does(c.in_mine ? "LinkOverheadWorkerToMine()" : "LinkOverheadZombieWorker()", station));
        Wait(0.5f);
        EXPECT_FALSE(character().has_overhead());
        EXPECT_EQ(station->linked_worker(), zombie);
        ASSERT_TRUE(Does("HasLinkedZombieWorker()", station));
        // Two cases use zombie_mine_fence_front, which offers both stone and marble. They differ
        // just in place, so it is the place that decides which craft starts.
        EXPECT_EQ(station->components().craft().current_craft()->id, c.craft);
        // The flag is compared as a number: 1 inside the mine, 0 at the other stations.
        EXPECT_EQ(mine->GetParam("zombies_inside"), c.in_mine);

        ASSERT_TRUE(Does(c.in_mine ? "TakeLinkedWorkerFromMine()" : "TakeLinkedZombieWorker()", station));
        EXPECT_EQ(character().GetOverheadItem()->worker(), zombie->worker());
        // The link must be gone on the zombie's side too, or he could not be put to work cleanly
        // in the next round.
        EXPECT_FALSE(zombie->linked_workbench);
        EXPECT_EQ(mine->GetParam("zombies_inside"), 0);
    }
}

TEST_F(SpecialObjects, AZombieDrawsOnTheZonesOfHisStationAndLeavesItFreeWhenHeIsGone) {
    const auto near = Put("t_store", {62, 0}), far = Put("t_store", {60, 40});
    const auto bench = Put("mine_zombie_bench", {58, 0}), zombie = CarryAZombie();
    // Without a station he has no supplies at all; they come with the link made in the next line.
    EXPECT_TRUE(zombie->GetMultiInventory()->all().empty());
    bench->set_linked_worker(zombie);
    std::vector<ItemPtr> holders;
    // Held in a variable, since the loop below walks a list that belongs to it and a temporary
    // could be gone before the loop ends.
    const Shared<MultiInventory> supplies = zombie->GetMultiInventory();
    for (const Shared<Inventory>& inventory : supplies->all()) holders.push_back(inventory->data());
    EXPECT_THAT(holders, ElementsAre(near->data(), far->data()));

    // The link was set directly, not by handing him over, so his item is still overhead and has to
    // go before he does.
    character().SetOverheadItem(nullptr);
    zombie->DestroyMe();
    Step();
    EXPECT_FALSE(bench->has_linked_worker());
    // No check follows: the point is that a game with the freed station can be saved and loaded.
    Save();
    Load();
}

}  // namespace
