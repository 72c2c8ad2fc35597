#pragma once

#include <string>

#include "data/item_filter_result.h"
#include "data/item_ptr.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Label;
}

class MultiInventory;
class Vendor;
class WorldGameObject;

// One trade between the player and a vendor. The window moves goods from each side into its offer; this class
// prices them unit by unit, and lets goods and money change hands when both sides have room and can pay.
class Trading {
public:
    // The share of the vendor's price that the player gets.
    static constexpr float SELLING_PRICE_MODIFICATOR = 0.75f;

    Shared<Vendor> trader;  // none when the object is no vendor; nothing else works then
    Ref<WorldGameObject> player;
    Shared<MultiInventory> player_inventory;
    ItemPtr player_offer;

    explicit Trading(Ref<WorldGameObject> wgo);

    float player_money() const;
    void set_player_money(float value);

    // For the vendor's goods, for the player's goods, and for whatever is of the vendor's product types.
    ItemFilterResult SellableItemsFilter(const ItemPtr& item) const;
    ItemFilterResult BuyableItemsFilter(const ItemPtr& item) const;
    ItemFilterResult FilterItem(const ItemPtr& item) const;
    bool IsUsableItem(const ItemPtr& item) const;

    // What the player pays for one unit, with so many more in stock than there are.
    float GetSingleItemCostInTraderInventory(const ItemPtr& item, int count_modificator = 0) const;
    float GetSingleItemCostInTraderInventory(const std::string& item_id, int count_modificator = 0) const;
    // What he gets for one; those that he offers count as in stock.
    float GetSingleItemCostInPlayerInventory(const ItemPtr& item, int count_modificator = 0) const;
    float GetSingleItemCostInPlayerInventory(const std::string& item_id, int count_modificator = 0) const;
    // The sums of these prices for all modificators from `first` to `last`; 0 when `last` is the smaller one.
    float SumCostsInTraderInventory(const std::string& item_id, int first, int last) const;
    float SumCostsInPlayerInventory(const std::string& item_id, int first, int last) const;

    // What the player gains by both offers; below 0 he pays.
    float GetTotalBalance() const;
    // For all that he would get.
    bool HasRoomInBag() const;
    bool CanAcceptOffer() const;
    // Goods that don't fit stop the trade even without the check.
    void DoAcceptOffer(bool need_check = true);

    // An amount of money, counted in silver, as icons with numbers: "(gld)12 (slv)34 (brz)56".
    static std::string FormatMoney(float value, bool print_zero, bool use_spaces);
    static void DrawMoneyOnLabel(Ref<engine::Label> label, float price, bool print_zero = false);
};
