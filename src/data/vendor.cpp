/*
 * Decides what a vendor trades and at which price, gives it its first stock and mirrors the stock
 * onto pages by tier. Money, tier and the mark of a filled stock are parameters of vendor_data, so
 * a later Vendor over the same item goes on from them. The tradable kinds are collected once in
 * the constructor, and filling the stock walks that list. FillDrawingMultiInventory makes empty
 * pages and ArrangePages puts goods on them, so the first must have run before the second is
 * called.
 */
#include "data/vendor.h"

#include <algorithm>
#include <array>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_commons.h"
#include "foundation/text/kwl.h"

namespace {

// More than a page ever needs.
constexpr int SPARE_PAGE_SLOTS = 100;

// An exclusion with a tier of 0 or less holds at every tier, any other only at exactly its own:
// one for tier 2 no longer holds at tier 3.
bool Excludes(const std::vector<VendorDefinition::ItemModificator>& exclusions,
              const ItemDefinition& item_def, int tier) {
    return std::ranges::any_of(exclusions, [&](const VendorDefinition::ItemModificator& exclusion) {
        return exclusion.item_name == item_def.id && (exclusion.tier <= 0 || exclusion.tier == tier);
    });
}

// A kind that is excluded in one direction only can still be traded in the other, so it stays in
// the lists of TradedAt.
bool ExcludesBothWays(const VendorDefinition& vendor, const ItemDefinition& item_def, int tier) {
    return Excludes(vendor.not_buying, item_def, tier) && Excludes(vendor.not_selling, item_def, tier);
}

// The number of the page that shows it; 0 for none.
int PageOf(const Item& item) {
    const int tier = item.definition() ? item.definition()->product_tier : 0;
    // Tiers outside of 1 to HIGHEST_TIER have no page: both -1 and 4 give 0.
    return tier <= Vendor::HIGHEST_TIER ? std::max(tier, 0) : 0;
}

}  // namespace

// 0.125 becomes 0.12 and 0.375 becomes 0.38.
float RoundToHundredths(float money) { return RoundEven(money * 100) / 100; }

void VendorDefinition::AddCountModificator(const CountModificator& count_modificator) {
    // Keeps a sorted list sorted by inserting before the first entry of the same or a higher tier.
    // Among equal tiers the newcomer thus stands first, and BaseCountAt, which takes the last
    // match, prefers the older one.
    const auto is_later = [&](const CountModificator& other) { return other.tier >= count_modificator.tier; };
    count_modificators.insert(std::ranges::find_if(count_modificators, is_later), count_modificator);
}

void VendorDefinition::SortCountModificators() {
    std::ranges::stable_sort(count_modificators, {}, &CountModificator::tier);
}

Vendor::Vendor(Shared<MultiInventory> vendor_inventories, Def<VendorDefinition> vendor_definition,
               ItemPtr data)
    : id(vendor_definition->id),
      inventory(std::move(vendor_inventories)),
      vendor_data(std::move(data)),
      cur_offer(Item::empty()),
      _definition(std::move(vendor_definition)) {
    for (const Def<ItemDefinition>& item_def : GameBalance::me()->items_data) {
        if (CanTradeItem(item_def)) _kinds.push_back(item_def);
    }
    if (!vendor_data) return;
    // Runs for a vendor that is already stocked too, so the level-up sums are cleared each time a
    // Vendor is made with data.
    for (int tier = 1; tier < HIGHEST_TIER; ++tier) vendor_data->SetParam(engine::Join(LEVELUP_BAR, tier), 0);
    if (ExtentionTools::EqualsTo(vendor_data->GetParam(VENDOR_INITED), 1, 0.01f)) return;
    // The tier must be set before the stock is filled, because it decides how many of each kind
    // are added.
    set_cur_tier(_definition->start_tire);
    set_cur_money(_definition->start_money);
    FillVendorInventory();
    vendor_data->SetParam(VENDOR_INITED, 1);
}

float Vendor::cur_money() const { return vendor_data ? vendor_data->GetParam(MONEY) : 0; }

void Vendor::set_cur_money(float value) {
    if (vendor_data) vendor_data->SetParam(MONEY, value);
}

int Vendor::cur_tier() const { return vendor_data ? vendor_data->GetParamInt(VENDOR_TIER) : 0; }

void Vendor::set_cur_tier(int value) {
    if (vendor_data) vendor_data->SetParam(VENDOR_TIER, static_cast<float>(value));
}

bool Vendor::CanTradeItemType(const std::vector<Id<Named::Goods>>& item_types) const {
    return std::ranges::find_first_of(item_types, _definition->product_types) != item_types.end();
}

bool Vendor::CanTradeItem(const Def<ItemDefinition>& item_def) const {
    return item_def && CanTradeItemType(item_def->product_types);
}

bool Vendor::Trades(const Def<ItemDefinition>& item_def, bool check_tier,
                    const Exclusions& exclusions) const {
    // CanTradeItem comes first because it also rejects a null definition, which the later
    // conditions dereference.
    return CanTradeItem(item_def) && !(check_tier && item_def->product_tier > cur_tier()) &&
           !Excludes(exclusions, *item_def, cur_tier());
}

bool Vendor::CanSellItem(const Def<ItemDefinition>& item_def, bool check_tier) const {
    return Trades(item_def, check_tier, _definition->not_selling);
}

bool Vendor::CanSellItem(const ItemPtr& item, bool check_tier) const {
    return item && CanSellItem(item->definition(), check_tier);
}

bool Vendor::CanBuyItem(const Def<ItemDefinition>& item_def, bool check_tier) const {
    return Trades(item_def, check_tier, _definition->not_buying);
}

bool Vendor::CanBuyItem(const ItemPtr& item, bool check_tier) const {
    return item && CanBuyItem(item->definition(), check_tier);
}

bool Vendor::CanBuyOrSellItem(const Def<ItemDefinition>& item_def, bool check_tier) const {
    return CanBuyItem(item_def, check_tier) || CanSellItem(item_def, check_tier);
}

Vendor::Kinds Vendor::TradedAt(int tier, bool check_tier) const {
    Kinds kinds;
    for (const Def<ItemDefinition>& kind : _kinds) {
        if (check_tier && kind->product_tier > tier) continue;
        if (!ExcludesBothWays(*_definition, *kind, tier)) kinds.push_back(kind);
    }
    return kinds;
}

int Vendor::BaseCountAt(const ItemDefinition& item_def, int tier) const {
    int count = item_def.base_count;
    for (const VendorDefinition::CountModificator& modificator : _definition->count_modificators) {
        // The last match wins, which relies on the order by tier. With counts of 10 from tier 1
        // and 20 from tier 3, tier 2 gives 10 and tier 3 gives 20.
        if (modificator.item_name == item_def.id && modificator.tier <= tier) count = modificator.base_count;
    }
    return count;
}

int Vendor::GetModifiedBaseCount(const Def<ItemDefinition>& item_def) const {
    return BaseCountAt(*item_def, cur_tier());
}

int Vendor::GetItemsCount(const std::string& item_id) const {
    return inventory ? inventory->GetTotalCount(item_id) : 0;
}

float Vendor::GetSingleItemPrice(const Def<ItemDefinition>& item_def, int items_count) const {
    if (!CanTradeItem(item_def)) return 0;
    // A caller can't ask for the price at an empty stock by passing 0; it gets the price at the
    // present one.
    if (items_count == 0) items_count = GetItemsCount(item_def->id);
    return RoundToHundredths(item_def->GetPrice(items_count, GetModifiedBaseCount(item_def)));
}

float Vendor::GetSingleItemPrice(const ItemPtr& item, int items_count) const {
    return item ? GetSingleItemPrice(item->definition(), items_count) : 0;
}

void Vendor::FillVendorInventory() {
    for (const Def<ItemDefinition>& kind : TradedAt(cur_tier(), false)) {
        // With the largest int as tier every modificator applies, so a kind whose last count is 0
        // is left out even if that tier is still far off.
        if (BaseCountAt(*kind, std::numeric_limits<int>::max()) == 0) continue;
        // One of each better thing shows the player what is to come.
        inventory->AddItem(kind->id, kind->product_tier <= cur_tier() ? kind->base_count : 1);
    }
}

void Vendor::FillDrawingMultiInventory() {
    std::array<int, HIGHEST_TIER> counts{};
    // Starts at 1, so there is a page even when the stock is empty.
    max_tier = 1;
    for (const ItemPtr& item : inventory->all().at(0)->data()->inventory) {
        const int tier = PageOf(*item);
        if (tier > 0) ++counts[tier - 1];
        max_tier = std::max(max_tier, tier);
    }

    MultiInventory::Inventories pages;
    for (int tier = 1; tier <= max_tier; ++tier) {
        const ItemPtr shelf = Item::empty();
        // Counts entries before stacks are joined, so the page has room for each of them and the
        // spare slots on top.
        shelf->SetInventorySize(counts[tier - 1] + SPARE_PAGE_SLOTS);
        const auto page =
            Shared<Inventory>::Make(shelf, KwL::L("items_tier") + " " + KwCommons::GetRomeNumber(tier));
        // Only the page right after the current tier shows progress. At tier 1, page 2 has the
        // bar, while page 3 is locked without one.
        const bool is_next = tier == cur_tier() + 1;
        page->is_locked = cur_tier() < tier;
        page->vendor_tier_info = Shared<Inventory::VendorTierInfo>::Make(
            Inventory::VendorTierInfo{.tier_1 = cur_tier(),
                                      .tier_2 = tier,
                                      .progress = is_next ? GetVendorLevelupProgress() : 0,
                                      .progressbar_visible = is_next});
        pages.push_back(page);
    }
    // The window holds on to it.
    if (!drawing_inventory) drawing_inventory = Shared<MultiInventory>::Make();
    drawing_inventory->SetInventories(std::move(pages));
    ArrangePages();
}

void Vendor::ArrangePages() {
    const MultiInventory::Inventories& pages = drawing_inventory->all();
    // Clearing first lets this run again after each change of stock without showing anything
    // twice.
    for (const Shared<Inventory>& page : pages) page->data()->inventory.clear();
    for (const ItemPtr& item : inventory->all().at(0)->data()->inventory) {
        const int tier = PageOf(*item);
        // The number of pages is fixed by the last FillDrawingMultiInventory, so goods of a higher
        // tier than that are not shown until it runs again.
        if (tier < 1 || tier > std::ssize(pages)) continue;
        auto& shelf = pages[tier - 1]->data()->inventory.entries();
        // Things with a stack size of 1 keep an entry each. The definition can't be null here,
        // since PageOf gives 0 without one.
        const bool stacks = item->definition()->stack_count != 1;
        const auto same = std::ranges::find_if(
            shelf, [&](const ItemPtr& shown) { return stacks && shown->id == item->id; });
        // The first stack on a page is the stock's own item, so a second one replaces it with a
        // copy instead of raising its value, which would change the stock. Stacks of 4 and 6 show
        // as one of 10.
        if (same == shelf.end()) {
            shelf.push_back(item);
        } else {
            *same = (*same)->Copy((*same)->value + item->value);
        }
    }
}
