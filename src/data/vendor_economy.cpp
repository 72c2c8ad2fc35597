/*
 * Runs a vendor's day: trades stock with the bank, then raises the vendor's tier if it has grown
 * enough. OnEndOfDay calls TradeWithBank first, so the day's income, sales and purchases already
 * count when TryLevelUpVendor measures progress. Progress compares money plus stock with the value
 * of a full stock at the next tier, from a starting point given by the bar. That bar is worked out
 * once per tier and kept in vendor_data, so asking for progress can write to it.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "data/vendor.h"
#include "platform/stats.h"

namespace {

// A bar below this was never worked out.
constexpr float LEAST_BAR = 0.1f;

bool IsNoMoney(float money) { return std::abs(money) < 0.01f; }

// How many units to buy in a day when so many are usual and so many in stock; below 0, to sell.
int DailyQuantity(int usual, int in_stock, float price, float base_price) {
    // Floats avoid integer division in the shares below. With usual 10 and stock 4, a price at or
    // above base gives 10 * (10 / 5) * SHARE, that is 20 * SHARE, rounded up; the + 1 keeps an
    // empty shelf from dividing by zero. When selling, base cancels out, so the amount is SHARE of
    // the stock, rounded to the larger sale.
    const auto base = static_cast<float>(usual), have = static_cast<float>(in_stock);
    constexpr float SHARE = Vendor::TRADING_WITH_BANK_COEFF;
    // Where nothing is usual these are no numbers, which makes them 0.
    int n = price < base_price ? engine::ToInt(std::floor(-(base * (have / base) * SHARE)))
                               : engine::ToInt(std::ceil(base * (base / (have + 1)) * SHARE));
    // At the base price the stock moves one unit towards the usual count: usual 10 and stock 7
    // give 1, stock 12 gives -1. This replaces the amount computed above.
    if (IsNoMoney(price - base_price)) n = (usual > in_stock) - (usual < in_stock);

    // Both limits scale with the usual count, so a usual count of 0 makes them 0 and nothing is
    // traded, whatever is in stock. They round away from zero: a limit of 2.4 lets 3 units
    // through.
    const float most = base * Vendor::TRADING_WITH_BANK_MAX_BASE_COUNT_PART_BUY;
    const float least = -base * Vendor::TRADING_WITH_BANK_MAX_BASE_COUNT_PART_SALE;
    if (static_cast<float>(n) > most) return engine::ToInt(std::ceil(most));
    if (static_cast<float>(n) < least) return engine::ToInt(std::floor(least));
    return n;
}

}  // namespace

void Vendor::OnEndOfDay() {
    if (id.empty()) return LogWarning("Found vendor with null id");
    TradeWithBank();
    // The top tier has to be caught here, because GetLevelUpBar logs an error when asked about it.
    // At most one tier is gained a day.
    if (cur_tier() >= HIGHEST_TIER) {
        LogInfo("Vendor \"", id, "\" already max tier.");
    } else if (TryLevelUpVendor()) {
        LogInfo("Vendor \"", id, "\" level up. Cur tier = ", cur_tier());
    }
}

void Vendor::TradeWithBank() {
    set_cur_money(cur_money() + _definition->daily_money_income);

    struct Wish {
        Def<ItemDefinition> kind;
        int count;
    };
    // Sales are carried out during this pass while purchases are only noted, so the money from all
    // sales is there before the first unit is bought.
    std::vector<Wish> wishes;
    for (const Def<ItemDefinition>& kind : TradedAt(cur_tier())) {
        const int n = CalcPurchaseAtTheEndOfDay(kind);
        if (n > 0) wishes.push_back({kind, n});
        // n is negative for a sale, hence -n as the amount. Money is credited only when RemoveItem
        // reports success.
        if (n < 0 && inventory->RemoveItem(kind->id, -n)) {
            set_cur_money(cur_money() +
                          static_cast<float>(-n) * kind->base_price * kind->custom_sell_price_koeff);
        }
    }

    // One of each in turn, so that little money is spread over all shelves.
    for (bool bought = true; bought;) {
        bought = false;
        for (Wish& wish : wishes) {
            if (wish.count < 1 || wish.kind->base_price > cur_money()) continue;
            // A unit that can't be added costs nothing and keeps its count, so it is tried again
            // if another purchase leads to a further pass.
            if (!inventory->AddItem(wish.kind->id, 1)) continue;
            --wish.count;
            set_cur_money(cur_money() - wish.kind->base_price);
            bought = true;
        }
    }
}

int Vendor::CalcPurchaseAtTheEndOfDay(const Def<ItemDefinition>& item_def) const {
    const int base = GetModifiedBaseCount(item_def);
    const int have = GetItemsCount(item_def->id);
    // Small deviations from the base count are left alone, which avoids trading back and forth
    // around it. The test for base > 0 also guards the division.
    if (base > 0 &&
        std::abs(static_cast<float>(have - base) / static_cast<float>(base)) < TRADING_WITH_BANK_COEFF) {
        return 0;
    }
    const float price = GetSingleItemPrice(item_def, have);
    // Static-cost items close the whole gap at once, without the daily limits: base 10 and stock 4
    // give 6. Others depend on how the price at the present stock compares with the base price.
    const int n =
        item_def->is_static_cost ? base - have : DailyQuantity(base, have, price, item_def->base_price);
    if ((base < have && n > 0) || (base > have && n < 0)) {
        LogError("Something wrong with item {", item_def->id, "} while vendor [", id, "] trading with bank #",
                 n > 0 ? 1 : 2, ". {", have, "/", base, "; ", price, "/", item_def->base_price, "}");
    }
    return n;
}

bool Vendor::TryLevelUpVendor() {
    // Progress of exactly 1 is not enough. The negated comparison also turns down a NaN.
    if (!(GetVendorLevelupProgress() > 1)) return false;
    // The tier is raised before the event is sent, so the event carries the new tier.
    set_cur_tier(cur_tier() + 1);
    Stats::DesignEvent(engine::Join("VendorLevel:", id, ":", cur_tier()));
    return true;
}

float Vendor::LevelUpCost() const {
    // Tier 1 reads the first cost. A tier of 0 wraps to a huge index, which fails the size check
    // and yields 0 like a tier beyond the list.
    const auto place = static_cast<std::size_t>(cur_tier() - 1);
    return place < _definition->levelup_costs.size() ? _definition->levelup_costs[place] : 0;
}

float Vendor::GetTotalGoods() const {
    float sum = cur_money();
    for (const Def<ItemDefinition>& kind : TradedAt(cur_tier())) {
        // A sell coefficient below 1 counts as 1 here, so stock is never valued under its base
        // price.
        sum += static_cast<float>(GetItemsCount(kind->id)) * kind->base_price *
               std::max(kind->custom_sell_price_koeff, 1.0f);
    }
    return sum;
}

float Vendor::GetTotalGoodsOnNextTier() const {
    const int next = cur_tier() + 1;
    if (next > HIGHEST_TIER) return 0;
    float sum = 0;
    for (const Def<ItemDefinition>& kind : TradedAt(next)) {
        sum += static_cast<float>(BaseCountAt(*kind, next)) * kind->base_price;
    }
    // A tier without a cost of its own gets a surcharge proportional to the goods instead. With
    // goods worth 200 and a cost of 50 the result is 250.
    return IsNoMoney(LevelUpCost()) ? sum * (1 + ADDITIONAL_SUM_COEFF) : sum + LevelUpCost();
}

void Vendor::CalculateLevelUpBar() {
    if (cur_tier() >= HIGHEST_TIER) return LogError("Wrong tier #2!");
    const float next = GetTotalGoodsOnNextTier();
    // Money is taken out again, so the bar is measured from the goods alone and money in hand
    // counts as progress. If the next tier is worth 1000 and the stock 400, the bar is 600.
    const float stock = GetTotalGoods() - cur_money();
    float bar = next - stock;
    if (bar < LEAST_BAR) {
        LogError("Wrong bar for vendor \"", id, "\": ", bar, " = ", next, " - ", stock);
        // Stock already worth about as much as the next tier leaves no usable distance, so the
        // full value becomes the bar and progress is then counted from 0.
        bar = next;
    }
    vendor_data->SetParam(engine::Join(LEVELUP_BAR, cur_tier()), bar);
}

float Vendor::GetLevelUpBar() {
    if (!vendor_data) return 0;
    if (cur_tier() >= HIGHEST_TIER) {
        LogError("Wrong tier!");
        return 0;
    }
    const std::string name = engine::Join(LEVELUP_BAR, cur_tier());
    // The stored bar is reused while the tier lasts. Recomputing it each time would move the
    // starting point along with the stock.
    if (vendor_data->GetParam(name) < LEAST_BAR) CalculateLevelUpBar();
    return vendor_data->GetParam(name);
}

float Vendor::GetVendorLevelupProgress() {
    const float bar = GetLevelUpBar();
    // Also covers a vendor without data or at the top tier, and keeps the division below from a
    // bar of 0.
    if (bar <= 0) return 0;
    const float goods = GetTotalGoods();
    const float next = GetTotalGoodsOnNextTier();
    LogInfo("Vendor \"", id, "\" real level up progress: ", goods, "/", next);
    // The value at which progress is 0. With next 1000 and bar 600 it is 400, so goods of 700 give
    // 300 / 600 = 0.5.
    const float start = next - bar;
    return std::max((goods - start) / (next - start), 0.0f);
}

float Vendor::GetMoneyNeededForVendorLevelUp() const {
    const int next = cur_tier() + 1;
    if (next > HIGHEST_TIER) return std::numeric_limits<float>::infinity();
    float sum = 0, surcharge = 0;
    for (const Def<ItemDefinition>& kind : TradedAt(next)) {
        const int usual = BaseCountAt(*kind, next);
        // Negative for a surplus, which then offsets the cost of other goods at its sale value.
        // Three missing at 10 and two surplus at 10 with coefficient 0.5 give 30 - 10 = 20.
        const int missing = usual - GetItemsCount(kind->id);
        sum += static_cast<float>(missing) * kind->base_price *
               (missing < 0 ? kind->custom_sell_price_koeff : 1);
        surcharge += static_cast<float>(usual) * kind->base_price * ADDITIONAL_SUM_COEFF;
    }
    // A surplus that outweighs what is missing gives a token amount, and neither cost nor
    // surcharge is added.
    if (sum < 0) return 0.01f;
    return sum + (IsNoMoney(LevelUpCost()) ? surcharge : LevelUpCost());
}
