#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "crafting/craft_needs.h"
#include "data/needs.h"
#include "foundation/text/engine_words.h"

class CraftDefinition;
class MultiInventory;

// What somebody wants a station to make, and from what.
struct CraftOrder {
    Def<CraftDefinition> craft;
    ItemPtr particular_item = nullptr;
    MultiqualityIds multiquality_ids = {};
    OverrideNeeds override_needs = {};
    int amount = 1;
};

// The goods for an order: found first, with nothing touched, and taken afterwards, which can't fail. So a
// craft either begins with all that it needs or leaves everything as it was.
class CraftSupplies {
public:
    // What has left the inventories. The particular item and the tool are on the list too.
    struct Taken {
        std::vector<ItemPtr> items;
        ItemPtr particular_item;
        ItemPtr tool;
    };

    // None when the inventories, or the station's own item, lack something.
    static std::optional<CraftSupplies> Find(CraftOrder order, const MultiInventory& inventories,
                                             const Item& station);
    const CraftOrder& order() const { return _order; }
    Taken Take(Item& station) const;

    // Takes up to so many units off a list, the last ones first, and hands them over as they are.
    static std::vector<ItemPtr> TakeUnits(std::vector<ItemPtr>& from, std::string_view id, int count);

private:
    bool Holds(const ItemPtr& item) const;
    void FindParticularItem(std::vector<ItemPtr>& needs);
    bool FindTool(std::vector<ItemPtr>& needs);
    bool FindRest(std::vector<ItemPtr> needs);
    void TakeOut(const ItemPtr& item) const;

    CraftOrder _order;
    std::vector<ItemPtr> _inventories;  // in the order in which they are taken from
    ItemPtr _extracted;                 // has left its body already
    ItemPtr _particular;                // these two lie in the inventories
    ItemPtr _tool;
    std::vector<NeedPart> _rest;
};
