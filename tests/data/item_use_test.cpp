/*
 * Runs single pieces of game data through a test world or a bare test game and checks what they
 * show or change. Most tests write their own small tables as JSON, so their ids and numbers stand
 * beside the checks that use them. The player's params and the save are the shared state: a test
 * sets them directly, acts on an item, then reads the result from the item, the player or the
 * counts in the world. An error that a call will raise is announced before that call.
 */
#include <gmock/gmock.h>

#include "data/body_data.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/game_map_settings.h"
#include "data/item.h"
#include "engine/core/json.h"
#include "expressions/smart_res.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(ItemUse, TheNextOneWaitsForTheCooldownOfItsKind) {
    TestWorld world({{"items", R"([{"id": "t_bell", "can_be_used": true, "cooldown": 2,
        "params_on_use": {"luck": 1}, "on_use_expressions": ["$energy += 5"], "drop_on_use": ["wood"]}])"}});
    // Three below the maximum, so "+= 5" is cut to a gain of 3. The returned effect has to report
    // those 3 and not the 5 of the expression.
    world.player().SetParam("energy", static_cast<float>(world.save().max_energy - 3));
    const int wood = world.Count("wood");
    const GameRes effect = Item::Make("t_bell")->UseItem();
    EXPECT_EQ(effect.Get("luck"), 1);
    EXPECT_EQ(effect.Get("energy"), 3) << "what he has really gained";

    // A new item, never used itself, yet it is already cooling down: the wait belongs to the id
    // and not to the single item.
    const ItemPtr other = Item::Make("t_bell");
    world.Wait(1);
    // 1 of the 2 has passed, which leaves 50 percent. The margin of 10 points stands for 0.2 of
    // waiting.
    EXPECT_NEAR(other->GetGrayedCooldownPercent(), 50, 10);
    world.ExpectError("Can't use item 't_bell' because of cooldown");
    EXPECT_TRUE(other->UseItem().IsEmpty());
    // 1 + 1.3 is past the cooldown of 2, with some slack for the same margin.
    world.Wait(1.3f);
    other->UseItem();
    // One from the first use and one from the third. The refused use between them gave neither
    // luck nor wood.
    EXPECT_EQ(world.player().GetParam("luck"), 2);
    EXPECT_EQ(world.Count("wood"), wood + 2);
}

TEST(ItemUse, AThingBecomesItsSuccessorOnceThePlayerHasTheFlag) {
    TestWorld world(
        {{"items",
          R"([{"id": "t_ore", "icon": "i_stone", "stack_count": 9}, {"id": "t_rock", "icon": "i_stone", "stack_count": 9,
        "item_replace": {"player_flag": "knows_ore", "replace_id": "t_ore"}}])"}});
    const ItemPtr rocks = Item::Make("t_rock", 7);
    const auto drop = [&] {
        return DropResGameObject::Drop({900, 0, 0}, rocks, MainGame::me->world_root)->res;
    };
    EXPECT_EQ(drop()->id, "t_rock");
    world.player().SetParam("knows_ore", 1);
    EXPECT_EQ(drop()->id, "t_ore");
    // The whole stack of 7 changes its id, not just one piece.
    EXPECT_EQ(world.Count("t_ore"), 7);
    EXPECT_EQ(rocks->id, "t_rock") << "it may be the entry of a recipe";
    // Here the item itself is changed, and its definition has to follow the new id instead of
    // staying with the one looked up before.
    rocks->ReplaceItemIfNeeded();
    EXPECT_EQ(rocks->definition()->id, "t_ore");
}

TEST(ItemUse, TheTooltipPromisesThePointsOfAStudyUntilItIsDone) {
    // The study is listed without the quality suffix, so "t_moss:1" has to find "surv:t_moss".
    TestWorld world({{"items", R"([{"id": "t_moss:1"}])"},
                     {"survey", R"([{"id": "surv:t_moss", "output": ["2 g", "0 r", "wood"]}])"}});
    const ItemPtr moss = Item::Make("t_moss:1");
    const auto texts = [&](bool full_detail) {
        std::vector<std::string> found;
        for (const auto& row : moss->definition()->GetTooltipData(moss.get(), full_detail)) {
            // Rows of other widget types have no text of this kind and are passed over.
            if (const auto text = row.As<BubbleWidgetTextData>()) found.push_back(text->text);
        }
        return found;
    };
    EXPECT_THAT(texts(true), testing::Contains(HasSubstr("not yet[-][/c] ((g))")));
    EXPECT_THAT(texts(false), Not(testing::Contains(HasSubstr("Study"))));
    world.save().completed_one_time_crafts.push_back("surv:t_moss");
    // A whole row has to match here, not a part of one, so no points may be left behind the word
    // "done".
    EXPECT_THAT(texts(true), testing::Contains("Study: done"));
}

TEST(SmartRes, ShowsItselfAsAnIconOrAsAText) {
    TestGame game;
    // A "_rel" amount shows its sign as an icon and its size without the minus; zero goes with the
    // negative ones. Money splits into coins, so 1.5 reads as 1 and 50, while its count is rounded
    // to 2.
    const std::tuple<GameResAtom, std::string, int> cases[] = {{{"_rel", 0}, ":-(negative)0", 0},
                                                               {{"_rel", -3}, ":-(negative)3", -3},
                                                               {{"_rel", 2.5f}, ":+(positive)2", 2},
                                                               {{"money", 1.5f}, ":+(slv)1(brz)50", 2},
                                                               {{"faith", 3}, "res_faith", 3}};
    // One object serves all the cases, so set_res must leave nothing of the atom before it.
    SmartRes price;
    price.res_type = SmartRes::ResType::GameRes;
    std::string icon, stars;
    int n = 0;
    for (const auto& [atom, shown, count] : cases) {
        price.set_res(atom);
        price.FillVisualData(icon, n, stars, nullptr);
        EXPECT_EQ(icon, shown);
        EXPECT_EQ(n, count);
    }
}

TEST(BodyData, HoldsEachPartApartAndKeepsItsBodyAtAnUnknownId) {
    TestWorld world(
        {{"items", R"([{"id": "t_head", "type": "BodyHead"},
                                   {"id": "t_rib", "type": "BodyBodyPart", "stack_count": 9}])"},
         {"bodies",
          R"([{"id": "t_monk", "linked_item_id": "body", "parts_ids": ["t_rib", "t_head", "t_rib"]}])"}});
    BodyData monk("t_monk");
    monk.SetItemByDefinition("nobody");
    EXPECT_TRUE(world.Logged("No data for object [BodyDefinition] with id = \"nobody\""));
    // The parts keep the order of parts_ids. The two ribs would fit one stack of 9 but stay two
    // entries.
    EXPECT_THAT(monk.GetExistingBodyParts(),
                ElementsAre(ItemType::BodyBodyPart, ItemType::BodyHead, ItemType::BodyBodyPart));
    // With two ribs present, the first one is returned.
    EXPECT_EQ(monk.GetPartItem(ItemType::BodyBodyPart), monk.data()->inventory.front());
    EXPECT_FALSE(monk.HasBodyPart(ItemType::BodyLegL));
    // Two bodies of one definition still have different ids.
    EXPECT_NE(monk.id(), BodyData("t_monk").id());
}

TEST(GameMapSettings, TheFirstColourOfAGroundCountsAndCyanStandsIn) {
    TestGame game;
    GameMapSettings settings;
    engine::FromJson(R"({"zones": [{"zone_type": "Sand", "color": [1, 1, 0, 1]}, {"zone_type": 50}]})",
                     settings, "map");
    using enum GameMapSettings::GameMapZoneType;
    EXPECT_EQ(settings.GetColorOfType(Sand), glm::vec4(1, 1, 0, 1));
    // No colour is given for Water by name, so the answer is opaque cyan instead of an error.
    EXPECT_EQ(settings.GetColorOfType(Water), glm::vec4(0, 1, 1, 1));
}

}  // namespace
