/*
 * Sets up a small yard of test content for the window tests, together with a player who acts
 * through one chosen device. The constructor loads the content, places two chests and a vendor,
 * and lets the game run for a moment before a test takes over. Both chests are of the same kind
 * and open to shared storage, so goods in the one also turn up in windows opened at the other.
 * Tests end with ExpectFreedom where closing a window must give the game back to the player.
 */
#pragma once

#include "characters/base_character_component.h"
#include "data/inventory.h"
#include "engine/core/time.h"
#include "environment/environment_engine.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

using Device = TestPlayer::Device;

// A yard with two chests and a vendor, and goods, techs and a player for them.
class FurnishedWorld : public TestWorld {
public:
    explicit FurnishedWorld(Device device = Device::KeyboardAndMouse, const Setup& setup = {})
        : TestWorld(Things(), setup), you(*this, device) {
        chest = Put("t_chest", {2, 2});
        store = Put("t_chest", {-2, 2});
        vendor = Put("t_vendor", {0, 3});
        Wait(0.6f);
    }

    static Item& bag() { return *player().data(); }
    static void FillUp(Item& holder) {
        // Ends when AddItem returns false, so the holder must have a limit. A rock does not share
        // its slot, so no slot is left for anything else.
        while (holder.AddItem("t_rock", 1)) {
        }
    }

    // No window is open, nothing is paused, the clock runs and the player walks.
    void ExpectFreedom() {
        // A failed ASSERT leaves only this method; the test that called it goes on.
        ASSERT_TRUE(WaitUntil("all windows are closed", BaseGUI::all_guis_closed, 3));
        EXPECT_FALSE(MainGame::paused());
        EXPECT_EQ(engine::Time::scale(), 1);
        const glm::vec2 place = player().pos();
        const float time = MainGame::game_time();
        Step(2);
        // Walks towards y = 0 from either side, so the player does not drift further out when this
        // is called repeatedly.
        you.Steer({0, place.y < 0 ? 1 : -1});
        Wait(0.3f);
        you.Steer({0, 0});
        Step(2);
        EXPECT_GT(std::abs(player().pos().y - place.y), 20);
        EXPECT_GT(MainGame::game_time(), time);
        EXPECT_TRUE(BaseGUI::all_guis_closed());
    }

    TestPlayer you;
    Ref<WorldGameObject> chest, store, vendor;

private:
    // Static, because it is called for the base class's constructor, before this object exists.
    static Content Things() {
        // The tests rely on these numbers. A chest has 3 slots and nuts stack by 10, so 25 nuts
        // fill it as 10, 10 and 5. Gems are of tier 2, which is still locked for the vendor. The
        // quest wants more than 2 nuts, so it is done with the third. A bun gives 10 energy.
        return {
            {"items", R"([
                {"id": "t_nut", "icon": "i_apple", "type": "Item", "stack_count": 10, "base_price": 0.5, "base_count": 30,
                 "product_tier": 1, "product_types": ["t_wares"]},
                {"id": "t_gem", "icon": "i_coal", "type": "Item", "stack_count": 10, "base_price": 2, "base_count": 5,
                 "product_tier": 2, "product_types": ["t_wares"]},
                {"id": "t_rock", "icon": "i_stone", "type": "Item"},
                {"id": "t_axe", "icon": "i_axe_1", "type": "Axe", "has_durability": true, "base_price": 1,
                 "product_tier": 1, "product_types": ["t_wares"]},
                {"id": "t_bun", "icon": "i_bread", "type": "Item", "stack_count": 5, "can_be_used": true,
                 "stay_on_use": false, "params_on_use": {"energy": 10}}])"},
            {"product_types", R"([{"id": "t_wares"}])"},
            {"vendors",
             R"([{"id": "t_vendor", "product_types": ["t_wares"], "start_money": 20, "levelup_costs": [90, 90]}])"},
            {"objects", R"([
                {"id": "t_chest", "interaction_type": "Chest", "inventory_size": 3, "open_in_multiinventory": true},
                {"id": "t_pile", "inventory_size": 9, "inventory_preset": "stock_pile", "open_in_multiinventory": true},
                {"id": "t_vendor", "inventory_size": 20},
                {"id": "t_desk", "interaction_type": "Builder", "zone_id": "t_yard", "custom_icon": "i_wood"},
                {"id": "t_friend", "type": "NPC", "npc_in_list": true, "npc_alias": "marrit"}])"},
            {"put_remove",
             R"([{"id": "t_desk:p:t_chest", "out_obj": "t_chest", "builder_ids": ["t_desk"], "icon": "i_wood"}])"},
            {"techs", R"([
                {"id": "t_root", "branch_type": 1, "x": 5, "price": {"r": 3}, "perks": ["t_perk"]},
                {"id": "t_leaf", "branch_type": 1, "x": 6, "y": 1.5, "price": {"r": 1}, "_parents": ["t_root"]},
                {"id": "t_secret", "branch_type": 1, "x": 5, "y": 5, "price": {"r": 1}, "hidden": true}])"},
            {"perks", R"([{"id": "t_perk", "icon": "i_lantern"}])"},
            {"quests",
             R"([{"id": "t_fetch_nuts", "start_key": ["game_start"], "start_trigger": 1,
                  "success_trigger": "CountInBag(\"t_nut\") > 2"}])"},
            {"world_zones", R"([{"id": "t_yard"}])"},
            {"world", R"("yard": {"layer": 19, "WorldZone": {"id": "t_yard"},
                                  "BoxCollider": {"size": [16, 16], "is_trigger": true}})"},
        };
    }
};
