/*
 * Checks that game definitions load from JSON, report their faults precisely, and answer lookups
 * and small calculations correctly. One test walks the content the game ships with, while others
 * switch to small prepared sets through OtherContent before the balance is first asked for.
 * Definitions are reached through the shared GameBalance::me(), so the content has to be chosen
 * before anything loads it. The last tests need no content of their own and check plain
 * calculations on prices, old names and levels.
 */
#include <gmock/gmock.h>

#include <set>

#include "crafting/object_craft_definition.h"
#include "data/body_data.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/level_grades.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/object_group_definition.h"
#include "data/definitions/small_definitions.h"
#include "data/item.h"
#include "foundation/text/kwl.h"
#include "support/test_game.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Reduces definitions to their ids, in order, so that a failed match prints readable names rather
// than pointers.
template <class T>
std::vector<std::string> Ids(const std::vector<Def<T>>& definitions) {
    std::vector<std::string> ids;
    for (const auto& definition : definitions) ids.push_back(definition->id);
    return ids;
}

}  // namespace

// An error in the log fails this test.
TEST(Definitions, TheStarterWorldIsComplete) {
    TestGame game;
    // Names are compared with ids below, and a name equal to its id is how an untranslated entry
    // shows itself, so a language must be loaded first.
    KwL::LoadLanguageResource("en");
    std::set<std::string> pictures;
    for (const auto& file : engine::Resources::Files("sprites")) pictures.insert(file.name);
    const auto& balance = GameBalance::me();
    // Guards the loops that follow: over an empty table they would pass without checking anything.
    EXPECT_GE(balance->items_data.size(), 50u);
    for (const auto& item : balance->items_data) {
        SCOPED_TRACE(item->id);
        EXPECT_TRUE(pictures.contains(item->GetIcon()));
        EXPECT_NE(item->GetItemName(), item->id);
        for (const std::string& type : item->product_types)
            EXPECT_TRUE(balance->GetData<ProductTypeDefinition>(type));
    }
    for (const auto& object : balance->objs_data) {
        EXPECT_NE(KwL::L(object->id), object->id);
        // The result is dropped on purpose; resolving the groups is what brings a wrong group id
        // into the log.
        object->object_groups();
    }
    std::vector<std::string> stations;
    for (const auto& craft : balance->craft_obj_data) {
        const bool builds_nothing = craft->build_type == ObjectCraftDefinition::BuildType::None;
        // A recipe that builds nothing may leave out_obj unset; the other kinds must name an
        // existing object.
        EXPECT_TRUE(builds_nothing || balance->GetData<ObjectDefinition>(craft->out_obj));
        if (craft->build_type == ObjectCraftDefinition::BuildType::Remove)
            EXPECT_FALSE(craft->energy.has_expression()) << craft->id << " would keep in who has none left";
        for (const std::string& desk : craft->builder_ids)
            EXPECT_TRUE(balance->GetData<ObjectDefinition>(desk));
    }
    for (const auto& body : balance->bodies_data)
        EXPECT_GT(body->GenerateBodyItem()->GetBodySkulls().positive, 0);
}

// Loading goes on past a fault: a bad field costs only that field, so "wrong_kind" and "dead" are
// still in the table, while records without an id or of the wrong shape are skipped. Of two
// records named "good" the first is kept.
TEST(Definitions, FaultsAreNamedAndTheRestLoads) {
    const OtherContent broken("broken_definitions");
    // The sink must exist before the first GameBalance::me(), because that call does the loading
    // and writes the messages.
    engine::Log::Sink log;
    EXPECT_THAT(Ids(GameBalance::me()->items_data),
                ElementsAre("good", "wrong_name", "wrong_kind", "dead", "needy", "last"));
    std::vector<std::string> lines;
    for (const engine::LogLine& line : log.lines) lines.push_back(line.text);
    // The order is part of the check. Faults found while reading come first, file by file, and
    // references and scripts are examined only after all files are in, which is why items.json
    // turns up twice. A record without a usable id is named by its position counted from 0: "at 2"
    // is the third record, "at 7" the eighth.
    EXPECT_THAT(lines,
                ElementsAre("definitions/buffs.json: a number is too large",
                            "definitions/items.json at wrong_name: a ItemDefinition has no \"stak_count\"",
                            "definitions/items.json at 2: it has no id",
                            "definitions/items.json at good: Can't add: same id already exist: good",
                            "definitions/items.json at wrong_kind/icon: a text is expected",
                            "definitions/items.json at wrong_kind/type: there is no ItemType \"Spoon\"",
                            "definitions/items.json at wrong_kind/alch_type: there is no "
                            "ItemDefinition::AlchemyType 7",
                            "definitions/items.json at wrong_kind/cooldown: a SmartExpression is expected",
                            "definitions/items.json at wrong_kind/parameters/damage: a number is expected",
                            "definitions/items.json at dead/stack_count: a number above 0 is expected",
                            "definitions/items.json at needy/drop_on_use/1: a Item is expected",
                            "definitions/items.json at 7: a record is expected",
                            "definitions/itmes.json: there is no table of this name",
                            testing::StartsWith("definitions/objects.json: line 1: "),
                            "definitions/craft.json at lost/craft_after_finish: there is no recipe \"lots\"",
                            "definitions/craft.json at lost/end_script: there is no script \"g:gone\"",
                            "definitions/craft.json at mend/end_script: Unrecognised token 'Mend' in Mend()",
                            "definitions/items.json at needy/drop_on_use/0: Not found multiquality items for "
                            "group \"nothing\"",
                            "definitions/items.json at needy/drop_on_use/1: Not found multiquality items for "
                            "group \"empty\"",
                            "definitions/items.json at last/on_use_expressions/0: Unrecognised token 'f' in "
                            "AddBufff('x')"));
    // Who asks for such a record later is told where its id stands.
    GameBalance::me()->GetData<CraftDefinition>("lots");
    // The place where an id was mentioned is remembered from loading, so a failed lookup later can
    // point back to the faulty field.
    EXPECT_EQ(log.lines.back().text,
              "No data for object [CraftDefinition] with id = \"lots\", which stands in "
              "definitions/craft.json at lost/craft_after_finish");
    // Drops the balance built from the faulty content, so that a later GameBalance::me() does not
    // answer from it.
    GameBalance::Unload();
}

TEST(Definitions, AreFoundByExactlyTheirClassAndId) {
    const OtherContent content("items");
    TestGame game;
    const auto& balance = GameBalance::me();
    EXPECT_EQ(balance->GetData<ItemDefinition>("wood")->stack_count, 10);
    // Ids are case-sensitive, and a definition is found only under its own class: "nail" is a
    // recipe, but not an ObjectCraftDefinition.
    EXPECT_FALSE(balance->GetDataOrNull<ItemDefinition>("Wood"));
    EXPECT_FALSE(balance->GetDataOrNull<ItemDefinition>(""));
    EXPECT_FALSE(balance->GetDataOrNull<ObjectCraftDefinition>("nail"));
    // GetDataOrNull misses silently, whereas GetData reports a miss. This check therefore has to
    // stand before the first failing GetData.
    EXPECT_THAT(game.log(), IsEmpty());
    EXPECT_FALSE(balance->GetData<ItemDefinition>(""));
    EXPECT_TRUE(game.Logged("No data for object [ItemDefinition] with id = \"\""));
    game.ExpectError("Unknown type at GetData: BalanceBaseObject");
    // The common base class has no table of its own, so even an existing id cannot be found
    // through it.
    EXPECT_FALSE(balance->GetDataOrNull<BalanceBaseObject>("wood"));

    const auto added = Shared<ItemDefinition>::Make();
    added->id = "wood";
    // AddData reports through its return value: an error text when the id is taken, an empty
    // string on success.
    EXPECT_EQ(balance->AddData<ItemDefinition>(added), "Can't add: same id already exist: wood");
    added->id = "silk";
    EXPECT_EQ(balance->AddData<ItemDefinition>(added), "");
    // The lookup gives back the very object that was added.
    EXPECT_EQ(balance->GetData<ItemDefinition>("silk"), added);
}

TEST(Definitions, KnowWhatIsMadeWhere) {
    const OtherContent content("items");
    TestGame game;
    const auto& balance = GameBalance::me();
    // The second pass repeats the checks after CreateCaches, which must rebuild the indexes rather
    // than append to them; otherwise ids would be listed twice.
    for (int load = 0; load < 2; ++load) {
        EXPECT_THAT(Ids(balance->GetCraftsForObject("stove")), ElementsAre("nail", "secret", "take_out"));
        EXPECT_THAT(Ids(balance->GetItemCraftsIn("nail")), ElementsAre("bench", "stove"));
        // A longer id such as "wine:2:x" still leads to the place where the wine is made.
        EXPECT_THAT(Ids(balance->GetItemCraftsIn("wine:2:x")), ElementsAre("bench"));
        EXPECT_THAT(Ids(balance->GetItemCraftsIn("sword")), IsEmpty());
        EXPECT_THAT(balance->GetItemsOfBaseName("wine"), ElementsAre("wine:1", "wine:2", "wine:3"));
        EXPECT_THAT(Ids(balance->object_groups[0]->objects()), ElementsAre("bench"));
        balance->CreateCaches();
    }
    // Repairing is looked up separately from making, so the sword has a fix recipe although no
    // station is listed as making it.
    EXPECT_EQ(balance->GetFixCraftForItem("sword")->id, "mend");
    EXPECT_FALSE(balance->GetFixCraftForItem("wood"));
    EXPECT_EQ(balance->GetRemoveCraftForItem("stove", "stone")->id, "take_out");
    game.ExpectError("Couldn't find a removal craft for item: stone");
    // The removal recipe belongs to the pair of object and item: stone comes out of the stove, but
    // asking the bench for it logs an error and gives null.
    EXPECT_FALSE(balance->GetRemoveCraftForItem("bench", "stone"));
    EXPECT_EQ(balance->GetToolEfficiencyPercent(*balance->GetData<ItemDefinition>("shovel")), 125);
}

// Compares the parsed tree with the values its compact notation stands for, including those left
// unsaid.
TEST(Definitions, ShortFormsSayTheSame) {
    const OtherContent content("items");
    TestGame game;
    const auto tree = GameBalance::me()->GetData<ObjectDefinition>("tree");
    EXPECT_EQ(tree->hp.EvaluateFloat(), 5);
    EXPECT_THAT(tree->tool_actions.action_tools, ElementsAre(ItemType::Axe, ItemType::Shovel));
    // Runs parallel to action_tools: the axe works at 1, the shovel at 0.5.
    EXPECT_THAT(tree->tool_actions.action_k, ElementsAre(1, 0.5f));
    EXPECT_EQ(tree->after_hp_0.GetValue(nullptr), "stump");
    const auto& drops = tree->drop_items;
    // A range keeps both ends, 2 and 4, while the third drop has the fixed value 3.
    EXPECT_EQ(drops[0]->min_value->EvaluateFloat(), 2);
    EXPECT_EQ(drops[0]->max_value->EvaluateFloat(), 4);
    EXPECT_EQ(drops[1]->self_chance.EvaluateFloat(), 0.025f);
    EXPECT_EQ(drops[2]->value, 3);
    EXPECT_EQ(drops[2]->self_chance.EvaluateFloat(), 1);  // certain
    EXPECT_EQ(drops[2]->durability(), 1);
    // The group name is expanded into the qualities of wine that exist.
    EXPECT_THAT(drops[3]->multiquality_items, ElementsAre("wine:1", "wine:2", "wine:3"));
}

TEST(Definitions, ObjectsOfferOneInteraction) {
    const OtherContent content("items");
    TestGame game;
    const auto bench = GameBalance::me()->GetData<ObjectDefinition>("bench");
    // Addresses are compared, so the result must point into the definition itself and is valid
    // only as long as that lives. With nothing to offer, as for the tree, it is null.
    EXPECT_EQ(bench->GetValidInteraction(nullptr), &bench->interaction_2);
    EXPECT_EQ(bench->Damage(ObjectDefinition::DamageType::Damage_2), 4);
    EXPECT_EQ(bench->object_groups().size(), 2u);
    EXPECT_TRUE(bench->HasObjectGroupWithID("benches"));
    const auto stove = GameBalance::me()->GetData<ObjectDefinition>("stove");
    EXPECT_EQ(stove->GetValidInteraction(nullptr), &stove->pre_interaction_1);
    EXPECT_FALSE(GameBalance::me()->GetData<ObjectDefinition>("tree")->GetValidInteraction(nullptr));
}

// The expected prices follow base_price * sqrt(base_count / stock): a stock of 400 gives 10 *
// sqrt(0.25) = 5, and 25 gives 10 * 2 = 20. An empty stock costs the same as a stock of 1, which
// avoids dividing by zero.
TEST(Definitions, PricesFollowTheStock) {
    ItemDefinition item;
    item.base_price = 10;
    item.base_count = 100;
    for (const auto& [stock, price] : {std::pair(100, 10), {400, 5}, {25, 20}, {0, 100}, {1, 100}}) {
        EXPECT_EQ(item.GetPrice(stock), static_cast<float>(price)) << stock;
    }
    // The second argument takes the place of base_count: 10 * sqrt(400 / 100) = 20.
    EXPECT_EQ(item.GetPrice(100, 400), 20);
    item.is_static_cost = true;
    // A static cost ignores the stock, which would otherwise make this 100.
    EXPECT_EQ(item.GetPrice(1), 10);
}

TEST(Definitions, ReadOldNames) {
    TestGame game;
    // Known prefixes, and whatever stands before a colon, are cut off and "goo_" is put in front:
    // "x:drop_ash" becomes "goo_ash". An id without a prefix, like "herb", is used whole, and an
    // empty one stays empty.
    const std::pair<const char*, const char*> goos[] = {{"alchemy_2_blood", "goo_blood"},
                                                        {"powder_bone", "goo_bone"},
                                                        {"x:drop_ash", "goo_ash"},
                                                        {"herb", "goo_herb"},
                                                        {"", ""},
                                                        {"alchemy_7_x", ""}};
    // The number in brackets is the position of the digit, counted from 0: in "alchemy_7_x" the 7
    // stands at 8.
    game.ExpectError("Wrong alchemy ingridient number: alchemy_7_x[8]=7");
    for (const auto& [id, goo] : goos) EXPECT_EQ(ItemDefinition::GetGooFromAlchemyIngridient(id), goo);
    // A tier may be a word in any of these spellings or a number with spaces around it. Text that
    // is neither gives 0 and an error.
    const std::pair<const char*, int> tiers[] = {{"Rare", 9}, {" 12 ", 12}, {"legendary", 15}, {"", 0}};
    game.ExpectError("Can't parse a product tier: []");
    for (const auto& [text, tier] : tiers) EXPECT_EQ(ItemDefinition::GetProductTier(text), tier);
}

TEST(Definitions, LevelsRiseAtTheirThresholds) {
    LevelGrades grades;
    // Without thresholds there is no level at all, which -1 tells apart from level 0.
    EXPECT_EQ(grades.GetLevel(5), -1);
    for (const int threshold : {0, 10, 30}) grades.AddLevel(threshold);
    // The level counts the thresholds reached, an exact hit included, but stops at the last index:
    // 10 reaches 0 and 10 and gives 2, and 40 reaches all three yet stays at 2. The distance is
    // the threshold at that index minus the value, so it turns negative past the end: 30 - 40 =
    // -10.
    for (const auto& [value, level, to_next] : {std::tuple(-1, 0, 1), {5, 1, 5}, {10, 2, 20}, {40, 2, -10}}) {
        EXPECT_EQ(grades.GetLevel(value), level) << value;
        EXPECT_EQ(grades.GetValueToNextLevel(value), to_next) << value;
    }
    // Levels outside the table are clamped to its last and first threshold.
    EXPECT_EQ(grades.GetValueOfLevel(7), 30);
    EXPECT_EQ(grades.GetValueOfLevel(-2), 0);
}
