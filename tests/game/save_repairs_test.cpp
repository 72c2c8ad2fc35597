// What saves of older versions get at the start of play.

#include "game/saves/save_repairs.h"

#include <gmock/gmock.h>

#include <glm/geometric.hpp>

#include "crafting/buffs_logics.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/item.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/world_map.h"
#include "story/known_npc_list.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

TEST(SaveRepairs, FollowTheVersion) {
    // The due repairs aren't simply the tail of a list. 13 and 14 are left out below 1.1 but are
    // due at 1.100, and at 1.122 number 18 has dropped out while the older 17 is still due.
    const std::pair<float, std::vector<int>> cases[] = {
        {1.020f, {2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 15, 16, 17, 18, 19, 20, 21, 22}},
        {1.026f, {5, 6, 7, 8, 9, 10, 11, 12, 15, 16, 17, 18, 19, 20, 21, 22}},
        {1.099f, {12, 15, 16, 17, 18, 19, 20, 21, 22}},
        {1.100f, {13, 14, 15, 16, 17, 18, 19, 20, 21, 22}},
        {1.102f, {14, 15, 16, 17, 18, 19, 20, 21, 22}},
        {1.104f, {15, 16, 17, 18, 19, 20, 21, 22}},
        {1.122f, {17, 19, 20, 21, 22}},
        {1.129f, {17, 19, 21, 22}},
    };
    for (const auto& [version, repairs] : cases) EXPECT_EQ(SaveRepairs::DueFor(version), repairs) << version;
}

TEST(SaveRepairs, MendTheOldestSaveInAWorldThatLacksMostThings) {
    TestWorld world({{"objects", R"([{"id": "tree_tiny_3"}, {"id": "lantern_2"}])"}});
    // This world defines two objects only, so the repairs miss much of what they look for. Each of
    // these texts belongs to an error that the test accepts.
    for (const char* error : {"not found donkey", "bush_horizontal_2", "gd_lantern_2", "WGO"})
        world.ExpectError(error);
    // Put takes cells and the position is known in pixels, at 96 to a cell.
    const auto misplaced = world.Put("lantern_2", glm::vec2(15928, -1848) / 96.0f);
    GameSave& save = world.save();
    save.game_version = 1;
    save.unlocked_techs = {"Engineer"};
    // The first of these must become the recipe mix_salt_ash and the second alchemy_1_bone. The
    // third, from the pot, adds no recipe of its own.
    save.completed_one_time_crafts = {"mix:mf_alchemy_craft_02:salt::_:ash", "alch:mf_alchemy_mill:bone",
                                      "alch:pot:bone"};
    save.LateSaveFixer();
    // The test has put no such tree anywhere, so the one found here was set up by the repairs. Its
    // definition has no hit points, and the 20 come from the repairs too.
    EXPECT_EQ(world.Find("tree_tiny_3")->hp(), 20);
    world.Step();

    EXPECT_THAT(save.unlocked_crafts,
                ElementsAre("mf_wood_builddesk::well_pump_place", "mix_salt_ash", "alchemy_1_bone"));
    // The reference turns false once its object is gone, so the lantern found below is another
    // one, and it stands mirrored.
    EXPECT_FALSE(misplaced);
    EXPECT_EQ(world.Find("lantern_2")->object().local_scale().x, -1);
    EXPECT_FALSE(world.Find("hatch"));
}

// As much of the world of those versions as the repairs ask for.
class OldSave : public testing::Test, protected TestWorld {
protected:
    using Ids = std::vector<std::string>;

    // The long craft times keep a started craft running through the short waits of the tests, so
    // that it can still be seen at work. The two tagged points give places that tests use later:
    // the decor is expected at cell (20, 30), and a lantern place is put at (30, 30).
    OldSave()
        : TestWorld(
              {{"objects", R"([
              {"id": "donkey", "type": "NPC"}, {"id": "npc_astrologer", "type": "NPC"},
              {"id": "npc_cultist", "type": "NPC"}, {"id": "npc_merchant", "type": "NPC"},
              {"id": "bush_horizontal_2"}, {"id": "stone_ore"},
              {"id": "teleport_point"}, {"id": "tree_1_3_stump"}, {"id": "steep_stone", "hp": 7},
              {"id": "bookcase_F_broken_custom_zombie", "inventory_size": 5}, {"id": "lantern_place"},
              {"id": "zombie_sawmill_decor_object"}, {"id": "church_candle"}, {"id": "t_heap"},
              {"id": "zombie_sawmill_completed", "has_craft": true}, {"id": "mine_zombie_bench", "has_craft": true},
              {"id": "zombie_mine_fence_front", "has_craft": true}, {"id": "t_pump", "has_craft": true}])"},
               {"craft", R"([
              {"id": "zombie_sawmill_wood_production", "craft_in": ["zombie_sawmill_completed"], "craft_time": 99},
              {"id": "mine_zombie_bench_iron_production", "craft_in": ["mine_zombie_bench"], "craft_time": 99},
              {"id": "zombie_mine_stone_production", "craft_in": ["zombie_mine_fence_front"], "craft_time": 99},
              {"id": "zombie_mine_marble_production", "craft_in": ["zombie_mine_fence_front"], "craft_time": 99},
              {"id": "water_pumping", "craft_in": ["t_pump"], "craft_time": 99, "is_auto": true},
              {"id": "kebab"}])"},
               {"items",
                R"([{"id": "quest_key_astrologer", "icon": "i_nail"}, {"id": "restoration_instrument", "icon": "i_nail"},
                                   {"id": "zombie_juise", "stack_count": 5, "icon": "i_nail"}])"},
               {"techs",
                R"([{"id": "Fish shish kebab", "crafts": ["kebab"]}, {"id": "Zombie alchemy", "hidden": true}])"},
               {"buffs", R"([{"id": "buff_skull", "length": 9, "custom_icon": "i_nail"}])"},
               {"world", R"("lantern": {"at": [30, 30], "GDPoint": {"gd_tag": "gd_lantern_2"}},
                                  "decor": {"at": [20, 30], "GDPoint": {"gd_tag": "gd_zmb_sawmill_decor_place"}})"}}) {
    }

    // Takes pixels, where Put takes cells. It spawns under the root of the running game, so the
    // world of the fixture must exist first.
    static Ref<WorldGameObject> At(const std::string& id, glm::vec2 pixels, const std::string& tag = {}) {
        return WorldMap::SpawnWGO(MainGame::me->world_root, id, pixels, tag);
    }
    static int CountOf(const std::string& id) { return std::ssize(WorldMap::GetWorldGameObjectsByObjId(id)); }

    // Most rows of the patch of the map find nothing here.
    void Repair(float version) {
        // From 1.1 on these errors aren't announced, because the large patch of the map belongs to
        // older versions.
        if (version < 1.1f) ExpectError("WGO error: not ");
        // The version is set on every call, so one test can repair the same world several times,
        // as if it came from different versions.
        save().game_version = version;
        save().LateSaveFixer();
        // A few frames pass, so that what the repairs have set going can take effect before the
        // checks.
        Step(3, 0.1f);
    }
};

TEST_F(OldSave, GetsThePhrasesAndRecipesThatItsStoryHasEarned) {
    const struct {
        float version;
        // These are the phrases already said, the phrases on offer and the known recipes, before
        // and after the repair. The lists are compared whole and in order, so anything that is
        // added without cause fails as well.
        Ids said, offered, known, offered_after, known_after;
    } cases[] = {
        {1.022f, {"@gypsy_recipe_done_1", "snake_back_12b"}, {}, {}, {}, {"kebab", "pail_blood"}},
        {1.023f, {"snake_back_12b"}, {}, {}, {}, {}},
        {1.026f,
         {"@horadric_2_1h_4b"},
         {},
         {"stamped_meat"},
         {"@actress_2b_1a"},
         {"insert_stamp_into_table"}},
        {1.111f,
         {"@horadric_2_1h_4b"},
         {},
         {"stamped_meat_new", "insert_stamp_into_table"},
         {},
         {"stamped_meat_new"}},
        {1.027f, {"@actor_2_1e", "@actor_2_1d"}, {}, {}, {"@astrologer_2a_1a_1"}, {}},
        {1.027f, {"@actor_2_1e"}, {}, {}, {}, {}},
        // The one repair leads to the next.
        {1.032f,
         {"@merchant_2b"},
         {},
         {},
         {"@merchant_favore", "@merchant_on_deal_done_4a", "@merchant_traide_license"},
         {}},
        {1.032f, {"@merchant_2b"}, {"@merchant_forgive"}, {}, {"@merchant_forgive"}, {}},
        {1.034f, {}, {"@merchant_favore", "@merchant_2e"}, {}, {"@merchant_favore", "@merchant_2e"}, {}},
        {1.037f,
         {},
         {},
         {"garden_builddesk:p:packing_table_place"},
         {},
         {"garden_builddesk:p:packing_table_place", "mf_wood_builddesk::elevator_place"}},
    };
    // The repairs complain when they find no bush of this kind. This one stands away from (872,
    // -984), the place where they take a bush out.
    At("bush_horizontal_2", {0, 500});
    // All rows share one world, and just these three lists are reset between them.
    // "snake_back_12b" earns two recipes at 1.022 and none at 1.023, where that repair is no
    // longer due. At 1.027 both actor phrases are needed, and one alone brings nothing.
    for (const auto& c : cases) {
        save().black_list_of_phrases = c.said;
        save().unlocked_phrases = c.offered;
        save().unlocked_crafts = c.known;
        Repair(c.version);
        EXPECT_EQ(save().unlocked_phrases, c.offered_after) << c.version;
        EXPECT_EQ(save().unlocked_crafts, c.known_after) << c.version;
    }
    // The relation and the task aren't reset between the rows, so they are checked once, after the
    // merchant's rows have run.
    EXPECT_EQ(player().GetParam("_rel_npc_merchant"), 10);
    EXPECT_EQ(save().known_npcs->GetOrCreateNPC("npc_merchant").GetQuestState("merchant_trade"),
              NPCTaskState::Visible);
}

TEST_F(OldSave, GetsWhatItsPeopleOweAndBodiesOfAHigherTier) {
    const auto donkey = At("donkey", {300, 0}, "donkey"), cultist = At("npc_cultist", {300, 300});
    // The bushes stand one pixel apart. The repair must take the one at exactly (872, -984) and
    // leave its neighbour.
    const auto bush = At("bush_horizontal_2", {872, -984}), other_bush = At("bush_horizontal_2", {873, -984});
    donkey->SetParam("donkey_must_wait_at_cemetery", 1);
    donkey->SetParam("strike_completed", 2);
    cultist->SetParam("lock_spawn_and_despawn", 1);
    At("npc_astrologer", {-300, 0})->SetParam("astrologer_2a_check_for_lock", 2);
    save().black_list_of_phrases = {"@snake_magic_100"};
    Repair(1.02f);

    EXPECT_TRUE(Logged("Fixed donkey stuck"));
    EXPECT_EQ(donkey->GetParam("get_carrots_not_locked"), 1);
    EXPECT_EQ(cultist->GetParam("lock_spawn_and_despawn"), 0);
    EXPECT_EQ(Count("quest_key_astrologer"), 1);
    EXPECT_EQ(Count("restoration_instrument"), 1);
    // The list is compared in order, so this also fixes the order in which the repairs add their
    // phrases.
    EXPECT_THAT(save().unlocked_phrases,
                ElementsAre("@astrologer_trade", "@snake_give_key", "@astrologer_diary"));
    EXPECT_TRUE(!bush && other_bush);
    EXPECT_TRUE(WorldMap::GetWorldGameObjectByCustomTag("tp_lighthouse_a"));
    EXPECT_EQ(CountOf("stone_ore"), 0) << "one version has added it, and a later one taken it away";

    // The lower tier is 2 in each row. Without the buff an upper tier of 1 rises to 2, and 2
    // stays. With the buff 1 stays, and 2 becomes 3. The rows without the buff must come first,
    // because nothing here takes it off again.
    for (const auto& [buff, most, most_after] :
         {std::tuple(false, 1, 2), {false, 2, 2}, {true, 1, 1}, {true, 2, 3}}) {
        if (buff) BuffsLogics::AddBuff("buff_skull");
        // The repair before has changed the upper tier, so both values are set anew for each row.
        player().SetParam("body_min", 2);
        player().SetParam("body_max", static_cast<float>(most));
        Repair(1.032f);
        EXPECT_EQ(player().GetParam("body_max"), most_after) << buff << " " << most;
    }
}

TEST_F(OldSave, GetsTheMapOfTheLaterVersionAndKeepsItOverTheNextSave) {
    // Of these two stumps the patch takes one away. The teleport point stays and is moved, and two
    // more join it.
    At("tree_1_3_stump", {5080, -575});
    At("tree_1_3_stump", {1464, 3642});
    At("teleport_point", {17328, -13212}, "tp_storage_b");
    Repair(1.099f);
    // The same checks run on the patched world and again after it was saved and loaded. If the
    // patch were lost on the way, or applied a second time, the counts would differ.
    for (const bool loaded : {false, true}) {
        SCOPED_TRACE(loaded ? "loaded" : "patched");
        if (loaded) Save(), Load();
        EXPECT_EQ(CountOf("tree_1_3_stump"), 1);
        EXPECT_EQ(CountOf("teleport_point"), 3);
        EXPECT_EQ(CountOf("church_candle"), 2);
        // The point started at 17328, so it has moved by 96 pixels, which is one cell.
        EXPECT_NEAR(WorldMap::GetWorldGameObjectByCustomTag("tp_storage_b")->pos().x, 17424, 0.01);
        EXPECT_EQ(Find("bookcase_F_broken_custom_zombie")->data()->GetItemsCount("zombie_juise"), 3);
        // The player is brought within two cells and half a second passes, so the stone has had
        // time to break before the check.
        MovePlayerTo(Find("steep_stone")->grid_pos() + glm::vec2(2, 0));
        Wait(0.5f);
        // This stops the test if the stone is gone, because the next line reads from it.
        ASSERT_TRUE(Find("steep_stone")) << "it came without hit points, and must not die of that";
        EXPECT_EQ(Find("steep_stone")->hp(), 7);
    }
}

TEST_F(OldSave, OfTheFirstZombiesGetsOneHeapAndItsLanternsToBuildAgain) {
    const std::string tag = "steep_yellow_blockage_R_o", network = "mining_builddesk::lantern_network";
    // Both heaps carry one tag, but only the first gets the two parameters below. It is the one
    // that must stay, and its twin must go.
    const auto heap = At("t_heap", {300, 0}, tag), twin = At("t_heap", {300, 300}, tag);
    heap->SetParam("allowed_for_player_interaction", 1);
    heap->SetParam("zombie_was_found", 1);
    const auto grave = Put("grave_ground", {-3, 0});
    grave->AddToInventory("body", 1);
    // The repair must add its tech behind those that are already revealed, so the check below
    // looks at the last entry.
    save().revealed_techs = {"Random text generator"};
    save().completed_one_time_crafts = {network};
    Repair(1.101f);
    EXPECT_FALSE(twin);
    EXPECT_EQ(heap->hp(), 50);
    EXPECT_THAT(heap->custom_interaction_events, ElementsAre("info"));
    EXPECT_EQ(Find("zombie_sawmill_decor_object")->grid_pos(), glm::vec2(20, 30));
    EXPECT_EQ(grave->GetBodyFromInventory()->inventory_size(), 99);
    EXPECT_EQ(save().revealed_techs.back(), "Zombie alchemy");
    // No lantern place stands in this world yet, so the finished network is struck from the list
    // and can be built again.
    EXPECT_THAT(save().completed_one_time_crafts, IsEmpty());

    // Now a lantern place stands on the tagged point, and the save is a later one. The network
    // must stay finished this time, and the candles must not be added twice.
    Put("lantern_place", {30, 30});
    save().completed_one_time_crafts = {network};
    Repair(1.111f);
    EXPECT_THAT(save().completed_one_time_crafts, ElementsAre(network));
    EXPECT_EQ(CountOf("church_candle"), 2);
}

TEST_F(OldSave, AndEveryOtherSetsFarStationsGoingThatHaveStopped) {
    const struct {
        const char* id;
        glm::vec2 at;
        const char *tag, *craft;
    } cases[] = {
        {"zombie_sawmill_completed", {1922, 3746}, "a", "zombie_sawmill_wood_production"},
        {"mine_zombie_bench", {-2254, 6872}, "b", "mine_zombie_bench_iron_production"},
        {"mine_zombie_bench", {-2564, 6914}, "too far off", ""},
        {"zombie_mine_fence_front", {-3932, 6622}, "c", "zombie_mine_stone_production"},
        {"zombie_mine_fence_front", {-3732, 6616}, "d", "zombie_mine_marble_production"},
        {"t_pump", {5000, 0}, "well_pump", "water_pumping"},
    };
    // The tags are how the stations are found again later, since loading builds the world anew.
    for (const auto& c : cases) At(c.id, c.at, c.tag);
    // The second bench must stay idle: it is of the right kind, but it stands some 310 pixels from
    // the place of the first.
    ExpectError("has no craft");
    // The first load finds the stations idle and starts them. The second finds them at work and
    // must not start them again. Nobody calls Repair here, since this mending comes with each
    // load.
    for (int load = 0; load < 2; ++load) {
        Save();
        Load();
        Wait(0.3f);
        for (const auto& c : cases) {
            const CraftComponent& craft =
                WorldMap::GetWorldGameObjectByCustomTag(c.tag)->components().craft();
            // The current craft is read only while one is running, and an idle station counts as
            // an empty id.
            EXPECT_EQ(craft.is_crafting() ? craft.current_craft()->id : "", c.craft) << c.id;
        }
    }
    // Five of the six stations get a craft, each with one message on the first load. A restart on
    // the second load would make it ten.
    EXPECT_THAT(log(), testing::Contains(testing::HasSubstr("has no craft")).Times(5))
        << "what runs is left alone";
}

TEST_F(OldSave, AndEveryOtherFreesWhoWasSavedOnAWayThatHeDoesNotWalk) {
    // The donkey goes to cell (3, 0) and the cultist to (-3, 0). Both are marked as on their way,
    // though neither is walking.
    for (const char* id : {"donkey", "npc_cultist"})
        Put(id, {id[0] == 'd' ? 3 : -3, 0})->SetParam("on_the_way_now", 1);
    player().SetParam("donkey_on_scene", 1);
    Save();
    Load();
    // The mark is cleared for both, but only the donkey is moved, to a far cell. The cultist stays
    // where he was. The small tolerance allows for rounding of the positions.
    for (const auto& [id, cell] : {std::pair("donkey", glm::vec2(-60, 60)), {"npc_cultist", {-3, 0}}}) {
        EXPECT_EQ(Find(id)->GetParam("on_the_way_now"), 0) << id;
        EXPECT_LT(glm::distance(Find(id)->grid_pos(), cell), 0.1f) << id;
    }
    // The player's own note about the donkey must be cleared along with it, or the game would
    // still count it as present.
    EXPECT_EQ(player().GetParam("donkey_on_scene"), 0);
}

}  // namespace
