#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"

// What somebody trades, and how a trade grows. The id is that of the person's object.
class VendorDefinition : public BalanceBaseObject {
public:
    // From this tier on, the stock at which a thing costs its base price.
    struct CountModificator {
        Id<Named::Item> item_name;
        int tier = 0;
        int base_count = 0;
        FIELDS(CountModificator, item_name, tier, base_count)
    };
    // A thing left out of the trade, at one tier or, with 0, at every one.
    struct ItemModificator {
        Id<Named::Item> item_name;
        int tier = 0;
        FIELDS(ItemModificator, item_name, tier)
    };

    std::vector<Id<Named::Goods>> product_types;
    int start_tire = 1;
    float start_money = 0;
    float daily_money_income = 0;
    std::vector<float> levelup_costs;  // to leave tier 1 and tier 2
    std::vector<CountModificator> count_modificators;
    std::vector<ItemModificator> not_buying;
    std::vector<ItemModificator> not_selling;

    // Both keep the modificators in the order of their tiers.
    void AddCountModificator(const CountModificator& count_modificator);
    void SortCountModificators();

    FIELDS(VendorDefinition, product_types, start_tire, start_money, daily_money_income, levelup_costs,
           count_modificators, not_buying, not_selling)
};
