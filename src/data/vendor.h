#pragma once

#include <string>
#include <vector>

#include "data/definitions/vendor_definition.h"
#include "data/item_ptr.h"
#include "foundation/text/engine_words.h"

class ItemDefinition;
class MultiInventory;

// The shop behind a person: what it trades, at which prices, and how it grows. A thing costs more the fewer
// are in stock. Each night the shop trades with the world outside, and rises by a tier when it is rich
// enough. Nothing of it is saved: stock, money and tier are the goods and parameters of the person's own
// item.
class Vendor : public engine::Tracked {
public:
    static constexpr int HIGHEST_TIER = 3;
    // The share of the usual stock that is no reason to trade, and that is traded in a day; the most that is
    // sold and bought in one.
    static constexpr float TRADING_WITH_BANK_COEFF = 0.05f;
    static constexpr float TRADING_WITH_BANK_MAX_BASE_COUNT_PART_SALE = 0.25f;
    static constexpr float TRADING_WITH_BANK_MAX_BASE_COUNT_PART_BUY = 0.15f;
    // What a tier without a cost of its own asks on top of its goods.
    static constexpr float ADDITIONAL_SUM_COEFF = 0.1f;
    static constexpr const char* VENDOR_INITED = "vendor_inited";
    static constexpr const char* MONEY = "money";
    static constexpr const char* VENDOR_TIER = "vendor_tier";
    static constexpr const char* LEVELUP_BAR = "levelup_bar_";

    std::string id;
    Shared<MultiInventory> inventory;  // the stock
    // The same for the window, a page for each tier: single things themselves, all stacks of a kind as one.
    Shared<MultiInventory> drawing_inventory;
    ItemPtr vendor_data;
    ItemPtr cur_offer;  // what the player has taken from the stock and not yet paid
    int max_tier = 1;   // the number of pages

    // The first one that is made for a person fills the stock.
    Vendor(Shared<MultiInventory> vendor_inventories, Def<VendorDefinition> vendor_definition, ItemPtr data);

    const Def<VendorDefinition>& definition() const { return _definition; }
    float cur_money() const;
    void set_cur_money(float value);
    int cur_tier() const;
    void set_cur_tier(int value);

    // ---- What it trades (vendor.cpp). It sells to the player and buys from him. ----

    bool CanTradeItemType(const std::vector<Id<Named::Goods>>& item_types) const;
    bool CanTradeItem(const Def<ItemDefinition>& item_def) const;
    bool CanSellItem(const Def<ItemDefinition>& item_def, bool check_tier) const;
    bool CanSellItem(const ItemPtr& item, bool check_tier) const;
    bool CanBuyItem(const Def<ItemDefinition>& item_def, bool check_tier) const;
    bool CanBuyItem(const ItemPtr& item, bool check_tier) const;
    bool CanBuyOrSellItem(const Def<ItemDefinition>& item_def, bool check_tier) const;

    // The stock at which the thing costs its base price.
    int GetModifiedBaseCount(const Def<ItemDefinition>& item_def) const;
    int GetItemsCount(const std::string& item_id) const;
    // The price of one unit when so many are in stock; 0 stands for as many as there are.
    float GetSingleItemPrice(const Def<ItemDefinition>& item_def, int items_count = 0) const;
    float GetSingleItemPrice(const ItemPtr& item, int items_count = 0) const;

    void FillVendorInventory();
    // Makes the pages anew.
    void FillDrawingMultiInventory();
    // Shows on them what is in stock now. Nothing is ever put there or taken from there by itself.
    void ArrangePages();

    // ---- How it grows (vendor_economy.cpp) ----

    void OnEndOfDay();
    // The day's income, then sales and purchases towards the usual stock.
    void TradeWithBank();
    // How many it wants to buy today; below 0 it sells.
    int CalcPurchaseAtTheEndOfDay(const Def<ItemDefinition>& item_def) const;
    bool TryLevelUpVendor();
    // What its money and stock are worth, and what they must be worth for the next tier.
    float GetTotalGoods() const;
    float GetTotalGoodsOnNextTier() const;
    // The sum that the bar of the window stands for, fixed when it is first needed.
    float GetLevelUpBar();
    void CalculateLevelUpBar();
    // Above 1 the next tier is reached.
    float GetVendorLevelupProgress();
    float GetMoneyNeededForVendorLevelUp() const;

private:
    using Exclusions = std::vector<VendorDefinition::ItemModificator>;
    using Kinds = std::vector<Def<ItemDefinition>>;

    bool Trades(const Def<ItemDefinition>& item_def, bool check_tier, const Exclusions& exclusions) const;
    int BaseCountAt(const ItemDefinition& item_def, int tier) const;
    // The kinds that it would buy or sell at a tier; with the flag without those that belong to a higher one.
    Kinds TradedAt(int tier, bool check_tier = true) const;
    float LevelUpCost() const;

    Def<VendorDefinition> _definition;
    Kinds _kinds;  // all of its product types, in the order of the table
};

// An amount of money in whole bronze coins; halves go to the even one.
float RoundToHundredths(float money);
