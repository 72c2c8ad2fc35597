/*
 * Prices the two offers of a trade and carries it out. Every unit has its own price, since the
 * vendor's price depends on the stock, so the total is a sum over stock levels instead of a price
 * times a count. The balance is seen from the player's side: it is added to his money and taken
 * from the vendor's. On acceptance the room is checked first, then money moves, then goods, and at
 * last the vendor's pages are rebuilt.
 */
#include "data/trading.h"

#include <algorithm>
#include <cmath>

#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "data/vendor.h"
#include "engine/gui/text/label.h"
#include "game/main_game.h"
#include "platform/stats.h"
#include "world/world_game_object.h"

namespace {

// Rounds after each addition, so that float errors don't pile up over a long run of units.
template <class Price>
float SumOfPrices(int first, int last, Price price) {
    float sum = 0;
    for (int modificator = first; modificator <= last; ++modificator) {
        sum = RoundToHundredths(sum + price(modificator));
    }
    return sum;
}

ItemFilterResult ActiveIf(bool active) {
    return active ? ItemFilterResult::Active : ItemFilterResult::Inactive;
}

void LogNotGiven(const Item& item) {
    LogError("Can not add vendor's offer's item \"", item.id, "\" to players's inventory");
}

// Says so in the log when one side has no room for what it is to get.
bool HaveRoom(const Trading& trade) {
    if (!trade.trader->inventory->CanAddItems(trade.player_offer->inventory.entries())) {
        LogError("Can not add player's offer to vendor's inventory");
        return false;
    }
    const std::span<const ItemPtr> bought = trade.trader->cur_offer->inventory.entries();
    // Tries the first item, then the first two and so on, because things that fit alone may not
    // fit together. The first group refused tells which item to name in the log.
    for (std::size_t count = 1; count <= bought.size(); ++count) {
        if (trade.player_inventory->CanAddItems(bought.first(count))) continue;
        LogNotGiven(*bought[count - 1]);
        return false;
    }
    return true;
}

}  // namespace

Trading::Trading(Ref<WorldGameObject> wgo) : trader(wgo->vendor()), player_offer(Item::empty()) {
    // Without a vendor the player and his inventory stay unset too.
    if (!trader) return;
    trader->FillDrawingMultiInventory();
    player = MainGame::me->player;
    player_inventory = player->GetMultiInventory();
}

float Trading::player_money() const { return player->data()->money(); }

void Trading::set_player_money(float value) { player->data()->set_money(value); }

ItemFilterResult Trading::SellableItemsFilter(const ItemPtr& item) const {
    return !item || item->IsEmpty() ? ItemFilterResult::Hide : ActiveIf(trader->CanSellItem(item, true));
}

ItemFilterResult Trading::BuyableItemsFilter(const ItemPtr& item) const {
    // A null item comes out as Inactive here, where SellableItemsFilter hides it.
    return ActiveIf(trader->CanBuyItem(item, true));
}

ItemFilterResult Trading::FilterItem(const ItemPtr& item) const { return ActiveIf(IsUsableItem(item)); }

bool Trading::IsUsableItem(const ItemPtr& item) const {
    // Empty slots count as usable, so FilterItem shows them as active.
    return !item || item->IsEmpty() || trader->CanTradeItem(item->definition());
}

float Trading::GetSingleItemCostInTraderInventory(const ItemPtr& item, int count_modificator) const {
    return item ? trader->GetSingleItemPrice(item, trader->GetItemsCount(item->id) + count_modificator) : 0;
}

float Trading::GetSingleItemCostInTraderInventory(const std::string& item_id, int count_modificator) const {
    return GetSingleItemCostInTraderInventory(Item::Make(item_id), count_modificator);
}

float Trading::GetSingleItemCostInPlayerInventory(const ItemPtr& item, int count_modificator) const {
    if (!item || !item->definition()) return 0;
    const int stock = trader->GetItemsCount(item->id) + player_offer->GetTotalCount(item->id);
    const float price =
        trader->GetSingleItemPrice(item, stock + count_modificator) * SELLING_PRICE_MODIFICATOR;
    // The player's share is capped at the base price: with a vendor's price of 2.00 and a base
    // price of 1.20 he gets 1.20, not 1.50.
    return RoundToHundredths(std::min(price, item->definition()->base_price));
}

float Trading::GetSingleItemCostInPlayerInventory(const std::string& item_id, int count_modificator) const {
    return GetSingleItemCostInPlayerInventory(Item::Make(item_id), count_modificator);
}

float Trading::SumCostsInTraderInventory(const std::string& item_id, int first, int last) const {
    // The item is made once and priced again for each modificator.
    const ItemPtr item = Item::Make(item_id);
    return SumOfPrices(first, last, [&](int m) { return GetSingleItemCostInTraderInventory(item, m); });
}

float Trading::SumCostsInPlayerInventory(const std::string& item_id, int first, int last) const {
    const ItemPtr item = Item::Make(item_id);
    return SumOfPrices(first, last, [&](int m) { return GetSingleItemCostInPlayerInventory(item, m); });
}

float Trading::GetTotalBalance() const {
    float balance = 0;
    for (const ItemPtr& sold : player_offer->GetInventoryAsCollapsedStacks()) {
        // Offered units already count as stock. With 5 at the vendor and 3 offered, the
        // modificators -2 to 0 price them at stocks of 6, 7 and 8.
        balance += SumCostsInPlayerInventory(sold->id, 1 - sold->value, 0);
    }
    for (const ItemPtr& bought : trader->cur_offer->GetInventoryAsCollapsedStacks()) {
        // Units in the vendor's offer have left the stock. With 8 remaining and 2 in the offer,
        // they are priced at stocks of 9 and 10.
        balance -= SumCostsInTraderInventory(bought->id, 1, bought->value);
    }
    // Adding 0 keeps an even trade from showing a minus.
    return RoundToHundredths(balance) + 0.0f;
}

bool Trading::HasRoomInBag() const {
    return player_inventory->CanAddItems(trader->cur_offer->inventory.entries());
}

bool Trading::CanAcceptOffer() const {
    const float balance = GetTotalBalance();
    return HasRoomInBag() && trader->inventory->CanAddItems(player_offer->inventory.entries()) &&
           RoundToHundredths(player_money() + balance) >= 0 &&
           RoundToHundredths(trader->cur_money() - balance) >= 0;
}

void Trading::DoAcceptOffer(bool need_check) {
    // Without the check nobody's money is tested, so it can fall below 0.
    if ((need_check && !CanAcceptOffer()) || !HaveRoom(*this)) return;

    // Must be read before the offers are emptied below, since it is computed from them.
    const float balance = GetTotalBalance();
    set_player_money(RoundToHundredths(player_money() + balance));
    trader->set_cur_money(RoundToHundredths(trader->cur_money() - balance));
    if (balance > 0) {
        Stats::PlayerAddMoney(balance, trader->id);
    } else {
        Stats::PlayerDecMoney(-balance, trader->id);
    }

    std::vector<ItemPtr> traded = std::exchange(player_offer->inventory.entries(), {});
    trader->inventory->AddItems(traded);
    for (const ItemPtr& item : std::exchange(trader->cur_offer->inventory.entries(), {})) {
        // The copy keeps the id and count for the calls of OnTraded, whatever becomes of the item
        // handed over.
        traded.push_back(item->Copy());
        if (!player->AddToInventory(item)) {
            LogNotGiven(*item);
        } else if (item->definition()->equipment_type() != EquipmentType::None) {
            player->TryEquipPickupedDrop(item, true);
        }
    }
    for (const ItemPtr& item : traded) {
        // Called once per unit, so a stack of 5 makes 5 calls.
        for (int unit = 0; unit < item->value; ++unit) item->OnTraded();
    }
    LogInfo("Accepted offer!");
    // Stock and money have changed, and both the pages and the progress shown on them depend on
    // these.
    trader->FillDrawingMultiInventory();
}

void Trading::DrawMoneyOnLabel(Ref<engine::Label> label, float price, bool print_zero) {
    label->SetText(FormatMoney(price, print_zero, true));
}

std::string Trading::FormatMoney(float value, bool print_zero, bool use_spaces) {
    // Counts in whole bronze, a hundredth of a silver. The value is widened first, so the product
    // is not rounded to float precision.
    const double bronze = engine::RoundEven(std::abs(double{value}) * 100);
    std::string text;
    const auto add = [&](const char* icon, double amount) {
        // Empty denominations are left out: 100.05 gives "(gld)1 (brz)5".
        if (amount < 1) return;
        if (!text.empty() && use_spaces) text += ' ';
        text += icon + engine::FormatNumber(amount, "0");
    };
    add("(gld)", std::floor(bronze / 10000));
    add("(slv)", std::floor(std::fmod(bronze, 10000) / 100));
    add("(brz)", std::fmod(bronze, 100));
    if (value < 0) text.insert(0, "-");
    return text.empty() && print_zero ? "(brz)0" : text;
}
