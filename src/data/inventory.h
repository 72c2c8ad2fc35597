#pragma once

#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/item.h"
#include "data/player_multi_inventory.h"

// What lies in one item, under a name, as windows and recipes see it.
class Inventory {
public:
    // What the window of a vendor tells about goods that are locked for now.
    struct VendorTierInfo {
        int tier_1 = 0;  // the vendor's
        int tier_2 = 0;  // that of the goods
        float progress = 0;
        bool progressbar_visible = false;
    };

    explicit Inventory(ItemPtr data, std::string name = {}, std::string preset = {});
    explicit Inventory(WorldGameObject& obj);
    // The toolbelt of this item itself, not a copy of it.
    static Shared<Inventory> OfToolbelt(Item& wearer, std::string name = {});

    bool is_locked = false;
    Shared<VendorTierInfo> vendor_tier_info;

    const ItemPtr& data() const { return _data; }
    int size() const { return _data->inventory_size(); }
    // The layout of its panel; "" for the usual grid.
    const std::string& preset() const { return _preset; }
    bool is_player() const { return _is_player; }
    const std::string& obj_id() const { return _obj_id; }
    // Its title, in the player's language.
    std::string name() const;
    void ClearName() { _name.clear(); }

private:
    ItemPtr _data;
    std::string _name;  // the id of the text
    std::string _preset;
    bool _is_player = false;
    std::string _obj_id;
};

// Several inventories used as one: the player's bag and the chests around, the stock of a vendor. Things go
// into the first one. Counting and taking walk them in an order that the caller chooses.
class MultiInventory {
public:
    enum class DestinationType : int { OnlyFirst, AllFromFirst, AllFromLast };
    using enum DestinationType;
    using Inventories = std::vector<Shared<Inventory>>;

    MultiInventory() = default;
    // Leaves out those that are none.
    explicit MultiInventory(const Shared<Inventory>& inventory1,
                            const Shared<Inventory>& inventory2 = nullptr,
                            const Shared<Inventory>& inventory3 = nullptr);
    explicit MultiInventory(Inventories inventories) : _inventories(std::move(inventories)) {}

    Inventories& all() { return _inventories; }
    const Inventories& all() const { return _inventories; }
    void AddInventory(const Shared<Inventory>& inventory);
    void SetInventories(Inventories inventories) { _inventories = std::move(inventories); }
    bool IsEmpty(bool print_log = true) const;
    float money() const;

    // ---- Adding: all or nothing ----

    bool CanAddItem(const ItemPtr& item) const;
    bool CanAddItems(std::span<const ItemPtr> items) const;
    int CanAddCount(const std::string& item_id) const;
    bool AddItem(const ItemPtr& item);
    bool AddItem(const std::string& id, int count) { return AddItem(Item::Make(id, count)); }
    bool AddItems(std::span<const ItemPtr> items);
    // Answers whether it did fit after all.
    bool AddItemNoCheck(const ItemPtr& item);

    // ---- Counting and finding ----

    int GetTotalCount(std::string_view item_id, DestinationType destination = AllFromFirst) const;
    bool IsEnoughItem(const ItemPtr& item, DestinationType destination = AllFromFirst,
                      const std::string& multiquality_id = {}, int used_items = 0, int multiplier = 1) const;
    // Whether there is enough for all of them together. Where the player has chosen a quality, its id stands
    // at the place of the item in the second list.
    bool IsEnoughItems(std::span<const ItemPtr> items, DestinationType destination = AllFromFirst,
                       std::span<const std::string> multiquality_ids = {}, int multiplier = 1) const;
    ItemPtr GetItem(std::string_view item_id, Item::ItemFindLogics item_find_logics = {}) const;

    // ---- Taking: all or nothing. A count of 0 means the item's own. ----

    bool RemoveItem(const ItemPtr& item, int count = 0, DestinationType destination = AllFromLast);
    bool RemoveItem(const std::string& item_id, int item_value, DestinationType destination = AllFromLast) {
        return RemoveItem(Item::Make(item_id, item_value), item_value, destination);
    }
    // Without a list of chosen qualities, a need of any quality is paid inventory by inventory; with one,
    // even an empty one, quality by quality.
    bool RemoveItems(std::span<const ItemPtr> items, DestinationType destination = AllFromLast,
                     const std::vector<std::string>* multiquality_ids = nullptr,
                     std::vector<ItemPtr>* out_really_removed_items = nullptr);
    // Takes out exactly this one, wherever it is.
    bool TryRemoveSpecificItemNoCheck(const ItemPtr& item, DestinationType destination = AllFromLast);

    // ---- Moving: all or nothing, with the parameters of the item. Nobody wears it any more. ----

    bool MoveItemTo(MultiInventory& another_inventory, const ItemPtr& item, int count = 0,
                    bool use_only_first_from_inventory = false);
    bool MoveItemTo(Item& another_inventory, const ItemPtr& item, int count = 0);

private:
    // The inventories in the order of the walk. Of two views on the same goods only the first one counts.
    std::vector<Item*> Walk(DestinationType destination) const;
    int RemoveItemNoCheck(ItemPtr item, int count, DestinationType destination,
                          const std::string& multiquality_id = {},
                          std::vector<ItemPtr>* out_really_removed_items = nullptr);
    bool Move(Item& to, ItemPtr item, int count);

    Inventories _inventories;
};
