/*
 * Checks the trade of vendors: prices and daily purchases by stock, the goods and limits of each
 * tier, and the rise from one tier to the next. A Vendor joins a definition with a data item that
 * holds its goods and its state, so a second Vendor on the same item carries on where the first
 * stopped. The tests set the stock, ask for prices or let days end, then compare with numbers that
 * follow from the "trade" content.
 */
#include "data/vendor.h"

#include <gmock/gmock.h>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "support/test_game.h"

namespace {

class Vendors : public testing::Test {
protected:
    OtherContent content{"trade"};
    TestGame game;

    static Def<ItemDefinition> Kind(const char* id) { return GameBalance::me()->GetData<ItemDefinition>(id); }
    static Vendor Open(const char* id, const ItemPtr& data) {
        // The same item is the inventory and the vendor's data, so its slots limit what the vendor
        // can hold.
        return {Shared<MultiInventory>::Make(Shared<Inventory>::Make(data)),
                GameBalance::me()->GetData<VendorDefinition>(id), data};
    }
    static Vendor Open(const char* id) {
        const ItemPtr data = Item::empty();
        data->SetInventorySize(20);
        return Open(id, data);
    }
    static void Stock(Vendor& vendor, const char* id, int count) {
        // Empties the old stock first, since a new vendor may already have some. The count is then
        // exact, and 0 leaves none.
        if (const int left = vendor.GetItemsCount(id)) vendor.inventory->RemoveItem(id, left);
        if (count > 0) vendor.inventory->AddItem(id, count);
    }
};

TEST_F(Vendors, PricesAndDailyQuantitiesFollowTheStock) {
    // The bread prices follow sqrt(20 / stock) with a usual stock of 20, rounded to two places: 10
    // gives 1.41 and 40 gives 0.71. A stock of 0 counts as 1, hence 4.47 and no division by zero.
    // The price of the permit stays at 1 whatever the stock.
    const struct {
        const char* id;
        int stock;
        float price;
        // Positive when the vendor buys more, negative when it gives some away. Oats rest at 39
        // and 41 but move at 38 and 42, so small gaps around 40 cause no trade.
        int quantity;
    } cases[] = {{"bread", 0, 4.47f, 3},    {"bread", 10, 1.41f, 2},   {"bread", 19, 1.03f, 1},
                 {"bread", 20, 1, 0},       {"bread", 21, 0.98f, -2},  {"bread", 40, 0.71f, -2},
                 {"bread", 100, 0.45f, -5}, {"bread", 200, 0.32f, -5}, {"ham", 0, 7.91f, 2},
                 {"oats", 38, 1.03f, 3},    {"oats", 39, 1.01f, 0},    {"oats", 41, 0.99f, 0},
                 {"oats", 42, 0.98f, -3},   {"truffle", 0, 9, 1},      {"permit", 0, 1, 5},
                 {"permit", 9, 1, -4}};
    Vendor vendor = Open("farmer");
    for (const auto& c : cases) {
        SCOPED_TRACE(engine::Join(c.stock, " ", c.id));
        Stock(vendor, c.id, c.stock);
        EXPECT_EQ(vendor.GetSingleItemPrice(Kind(c.id)), c.price);
        EXPECT_EQ(vendor.CalcPurchaseAtTheEndOfDay(Kind(c.id)), c.quantity);
    }
    // Not among this vendor's goods, so the price is 0 and not an error.
    EXPECT_EQ(vendor.GetSingleItemPrice(Kind("stone")), 0);
}

TEST_F(Vendors, TheFirstStockIsGivenOnceAndShownByTiers) {
    Vendor first = Open("grocer");
    first.inventory->RemoveItem("bread", 5);
    first.set_cur_money(3);

    Vendor vendor = Open("grocer", first.vendor_data);
    // Still 15 and not filled up again: the data item remembers that the first stock was given.
    EXPECT_EQ(vendor.GetItemsCount("bread"), 15);
    EXPECT_EQ(vendor.GetItemsCount("ham"), 1);
    EXPECT_EQ(vendor.cur_money(), 3);

    // Builds the pages that are read below, one for each tier, so it has to come first.
    vendor.FillDrawingMultiInventory();
    std::string pages;
    for (const auto& page : vendor.drawing_inventory->all()) {
        pages += engine::Join(page->data()->inventory.front()->id, page->is_locked ? " locked" : "",
                              page->vendor_tier_info->progressbar_visible ? " next" : "", ";");
    }
    EXPECT_EQ(pages, "bread;ham locked next;truffle locked;");
}

TEST_F(Vendors, ExclusionsAndUsualCountsDependOnTheTier) {
    Vendor vendor = Open("dealer");
    EXPECT_EQ(vendor.GetItemsCount("bread"), 20);
    EXPECT_EQ(vendor.GetItemsCount("oats"), 0);
    EXPECT_EQ(vendor.GetItemsCount("ham"), 0);
    EXPECT_TRUE(vendor.CanSellItem(Kind("bread"), true));
    EXPECT_FALSE(vendor.CanSellItem(Kind("truffle"), true));
    // The same truffle is refused with true and accepted with false, so the flag must not be
    // dropped by a caller.
    EXPECT_TRUE(vendor.CanSellItem(Kind("truffle"), false));
    // What it has no use for makes no numbers go wild.
    Stock(vendor, "oats", 7);
    EXPECT_EQ(vendor.CalcPurchaseAtTheEndOfDay(Kind("oats")), 0);

    vendor.set_cur_tier(2);
    EXPECT_EQ(vendor.GetModifiedBaseCount(Kind("bread")), 80);
    EXPECT_FALSE(vendor.CanSellItem(Kind("bread"), true));
    // Bread can't be sold on this tier any more but still passes here, so buying has to be what
    // allows it.
    EXPECT_TRUE(vendor.CanBuyOrSellItem(Kind("bread"), true));
    EXPECT_FALSE(vendor.CanBuyOrSellItem(Kind("ham"), true));

    VendorDefinition definition;
    // Sorted by tier, and within a tier the later entry goes in front: d before a, then c, then b.
    for (const auto& [name, tier] : {std::pair("a", 1), {"b", 3}, {"c", 2}, {"d", 1}}) {
        definition.AddCountModificator({name, tier, 0});
    }
    std::string order;
    for (const auto& modificator : definition.count_modificators) order += modificator.item_name;
    EXPECT_EQ(order, "dacb");
}

TEST_F(Vendors, RestockAndRiseOverTheDaysWithoutMakingAnythingButTheirIncome) {
    Vendor vendor = Open("grocer");
    Stock(vendor, "bread", 4);
    // The next tier holds 20 bread and 10 ham, and costs 5 on top.
    EXPECT_EQ(vendor.GetTotalGoodsOnNextTier(), 50);
    // Counts just what is missing: 16 bread, 9 ham at 2.5, and the cost.
    EXPECT_EQ(vendor.GetMoneyNeededForVendorLevelUp(), 16 + 22.5f + 5);
    int days = 0;
    // The limit of 20 ends the loop even if the vendor never rises.
    for (; vendor.cur_tier() == 1 && days < 20; ++days) {
        // Goods and money together grow by the income of 6 a day, however much is bought in
        // between.
        EXPECT_EQ(vendor.GetTotalGoods(), static_cast<float>(14 + 6 * days));
        vendor.OnEndOfDay();
    }
    // 14 + 6 * 6 reaches the needed 50 after six days, and the end of the seventh brings the rise.
    EXPECT_EQ(days, 7);
    EXPECT_GE(vendor.GetItemsCount("bread"), 19);

    // Without a cost of its own, the last tier asks a tenth more than its goods.
    EXPECT_FLOAT_EQ(vendor.GetTotalGoodsOnNextTier(), 54 * 1.1f);
    for (int day = 0; day < 10; ++day) vendor.OnEndOfDay();
    // More days at the top tier are logged and leave the tier as it is.
    EXPECT_EQ(vendor.cur_tier(), 3);
    EXPECT_EQ(vendor.GetItemsCount("ham"), 10);
    EXPECT_TRUE(game.Logged("already max tier"));
}

TEST_F(Vendors, PayNothingForWhatDoesNotFit) {
    Vendor vendor = Open("grocer");
    Stock(vendor, "bread", 0);
    // Cut after the first stock is in, so that the bank has bread to offer and the vendor has no
    // slot for it.
    vendor.vendor_data->SetInventorySize(2);
    vendor.TradeWithBank();
    EXPECT_EQ(vendor.GetItemsCount("bread"), 0);
    // The money must stay whole, because paying comes with goods that were really put down.
    EXPECT_EQ(vendor.cur_money(), 16);
}

}  // namespace
