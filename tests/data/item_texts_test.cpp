/*
 * Compares, letter by letter, the texts made about items and the amounts they give. Value sets and
 * money are turned into text straight from numbers, while the tests of names and descriptions
 * first swap in other content and load the English texts. One test goes the other way and reads
 * from an expression which amounts it would give, without letting it change the game.
 */
#include <gmock/gmock.h>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "data/trading.h"
#include "expressions/game_function.h"
#include "foundation/text/kwl.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "support/test_game.h"

namespace {

GameRes Res(std::initializer_list<std::pair<const char*, float>> values) {
    GameRes res;
    for (const auto& [name, value] : values) res.Set(name, value);
    return res;
}

TEST(ItemTexts, ValueSets) {
    const GameRes res = Res({{"r", 3}, {"energy", -2}, {"wood", 1.5f}, {"none", 0}, {"hp", 5.9f}});
    // ToString keeps the zero and leaves hp out. The other forms drop the zero, and hp appears in
    // ToFormattedString alone, put first and cut from 5.9 to 5.
    EXPECT_EQ(res.ToString(), "[GameRes: r=3, energy=-2, wood=1.5, none=0]");
    EXPECT_EQ(res.ToPrintableString(), "(r)3 energy-2 wood1.5");
    EXPECT_EQ(res.ToPrintableString({.force_parentheses = true, .float_format = true, .skip = {"r"}}),
              "(energy)-2.0 (wood)1.5");
    EXPECT_EQ(res.ToFormattedString(false), "+(hp)5 +(r)3 -(en)2 +(wood)1");
    EXPECT_EQ(Res({{"hp", 5}, {"sanity", 1}}).ToFormattedString(),
              "[c][F4203F]+(hp)5[-][/c] [c][BA00C5]+(sn)1[-][/c]");
    const GameRes more = Res({{"wood", 1.6f}, {"stone", 0.9f}, {"g", 1}});
    // Both sets are cut to whole numbers before they are added: 1 + 1 = 2 wood, not 3 from 3.2,
    // and 0.9 stone vanishes.
    EXPECT_EQ(Res({{"wood", 1.6f}}).ToFormattedString(false, &more), "+(wood)2 +(g)1");

    using Sets = std::vector<GameRes>;
    // Several sets become one range for each name, lowest to highest. A set without the name
    // counts as 0, which gives g the range 0 to 1.
    EXPECT_EQ(GameRes::ToFormattedString(Sets{Res({{"hp", 5}}), Res({{"hp", 2}, {"g", 1}})}, false),
              "+(hp)2 .. +(hp)5 +(g)0 .. +(g)1");
    EXPECT_EQ(GameRes::ToFormattedString(Sets{Res({{"hp", -3}}), Res({{"hp", 2}})}, false),
              "-(hp)3 .. +(hp)2");
    EXPECT_EQ(GameRes::ToFormattedString(Sets{}), "");
}

// Marked as changing the game, so reading an effect must stop short of calling it. The third case
// below nests it inside an effect to find out.
const GameFunction change_something(
    "ChangeSomething",
    [](Arguments&) {
        ADD_FAILURE() << "a text was asked for, and the game was changed";
        return Value(1);
    },
    GameFunction::CHANGES);

TEST(ItemTexts, ReadEffectsWithoutCausingThem) {
    TestGame game;
    const std::tuple<const char*, float, float> cases[] = {
        {"$energy += 5", 5, 0},
        {"AddPpar( \"energy\" , (1 + 2) * 2) + AddPpar(\"hp\", 4)", 6, 4},
        {"AddPpar(\"hp\", ChangeSomething())", 0, 0},
        {"SetPpar(\"energy\", 5)", 0, 0},
        {"AddPpar(\"energy\", 5", 0, 0},
        {"", 0, 0},
    };
    // Amounts are worked out, (1 + 2) * 2 = 6, and joined effects both count. An amount that needs
    // a changing call, a plain setting and an unclosed bracket give nothing.
    for (const auto& [text, energy, hp] : cases) {
        SCOPED_TRACE(text);
        SmartExpression expression;
        expression.FromText(text);
        const GameRes res = GameRes::ParseSmartExpression(expression);
        EXPECT_EQ(res.Get("energy"), energy);
        EXPECT_EQ(res.hp(), hp);
    }
}

TEST(ItemTexts, Money) {
    // A gld is worth 100, a slv 1 and a brz 0.01. The sum is rounded before it is split, so 0.999
    // becomes 100 brz and shows as 1 slv, and 100 shows no zero parts.
    const std::pair<float, const char*> cases[] = {{1234.56f, "(gld)12 (slv)34 (brz)56"},
                                                   {0.5f, "(brz)50"},
                                                   {0.999f, "(slv)1"},
                                                   {100, "(gld)1"},
                                                   {-2.5f, "-(slv)2 (brz)50"},
                                                   {0, "(brz)0"},
                                                   {-0.001f, "-"}};
    for (const auto& [value, text] : cases) EXPECT_EQ(Trading::FormatMoney(value, true, true), text);
    EXPECT_EQ(Trading::FormatMoney(0, false, true), "");
    // An item of money counts in brz, so 1250 stands for 12.50.
    EXPECT_EQ(Item::Make("money", 1250)->GetItemName(), "(slv)12 (brz)50");
}

TEST(ItemTexts, Names) {
    const OtherContent content("items");
    TestGame game;
    KwL::LoadLanguageResource("en");
    EXPECT_EQ(Item::Make("wine:2", 7)->GetItemName(), "Wine (x7)");
    EXPECT_EQ(Item::Make("wood")->GetItemName(), "wood");
    EXPECT_EQ(Item::Make("faith")->GetItemName(), "faith (x1)");
    // Halves go to the even side, 12.5 to 12 and 37.5 to 38, and 1.3 is held at 100%.
    EXPECT_EQ(Item::FloatNumberToPercentString(0.125f), "12%");
    EXPECT_EQ(Item::FloatNumberToPercentString(0.375f), "38%");
    EXPECT_EQ(Item::FloatNumberToPercentString(1.3f), "100%");
    const auto& balance = GameBalance::me();
    const auto wine = balance->GetData<ItemDefinition>("wine:2");
    EXPECT_EQ(wine->GetItemName(false), "wine");
    EXPECT_EQ(wine->GetQualityIconName(), "item_star_2");
    EXPECT_EQ(balance->GetData<ItemDefinition>("bone")->GetItemBodyModificators(),
              "-(rskull), +(skull)(skull)");
    EXPECT_EQ(Item::Make("wine")->GetIcon(), "i_wine:1");
}

TEST(ItemTexts, Descriptions) {
    const OtherContent content("items");
    TestGame game;
    KwL::LoadLanguageResource("en");
    const auto& balance = GameBalance::me();
    const auto description = [&](const char* id) {
        return balance->GetData<ItemDefinition>(id)->GetItemDescription();
    };
    EXPECT_EQ(description("sword"), "7 damage");
    EXPECT_EQ(description("shovel"), "Costs [c][3897FF]-(en)2[-][/c]\n125% fast");
    EXPECT_EQ(description("wine:1"),
              "Effect: [c][F4203F]+(hp)1[-][/c] [c][3897FF]+(en)2[-][/c], [c][C16000]Cheerful[-][/c] (You "
              "dance.)\nA "
              "[c][bb5c1c]good[-][/c] year.");
    const ItemPtr any = Item::Make("wine");
    // Wine without a quality shows ranges over its qualities: wine:1 gives 2 en, all together 0 to
    // 8. The plain text comes before the effects here, not after them.
    any->InitMultiqualityItems();
    EXPECT_EQ(any->GetMultiqualityItemDescription(),
              "A [c][bb5c1c]good[-][/c] year.\n\nEffect: [c][F4203F]+(hp)0 .. +(hp)1[-][/c] "
              "[c][3897FF]+(en)0 .. +(en)8[-][/c], [c][C16000]Cheerful[-][/c] (You dance.)");

    const ItemPtr bone = Item::Make("bone");
    // Gives the 50% row below. Durability belongs to the item, so the tooltip takes the item as
    // well as its definition. Rows that are not text are written as ---, which keeps their place
    // in the order visible.
    bone->set_durability(0.5f);
    std::string rows;
    for (const auto& row : bone->definition()->GetTooltipData(bone.get())) {
        const auto text = row.As<BubbleWidgetTextData>();
        rows += text ? text->text + "|" : "---|";
    }
    EXPECT_EQ(rows, "bone||50%|---|-(rskull), +(skull)(skull)|");
    EXPECT_THAT(bone->definition()->GetItemDetails().alchemy->decomposes,
                testing::ElementsAre(ItemDefinition::AlchemyType::Powder));
}

}  // namespace
