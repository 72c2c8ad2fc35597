#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "data/game_res.h"
#include "data/item_list.h"
#include "data/item_types.h"
#include "expressions/smart_expression.h"

class CraftDefinition;
class ItemDefinition;
class MultiInventory;
class Worker;
class WorldZoneDefinition;

// An amount of one kind of thing, which can hold other items. A stack of wood, a sword, a body with its
// parts, a need of a recipe and an entry of a drop table are items; so is what each world object holds: the
// contents are its inventory, the parameters its own numbers.
//
// Things have an identity, so lists hold ItemPtr and a worn sword stays that very sword. A C++ copy is exact,
// with contents of its own; `Copy` is the game's copy, which leaves some fields behind.
class Item {
public:
    static constexpr const char* TAKEN_FROM_PLAYER_INV = "taken_from_player_inventory";
    static constexpr const char* INVENTORY_SIZE = "inventory_size";
    static constexpr int TOOLBELT_INVENTORY_SIZE = 7;

    enum class DurabilityState : int { Broken, PreBroken, Used, Full };
    enum class ItemFindLogics : int { FirstFound, WithLowestDurability, LastFound };

    std::string id = "empty";           // of its definition; change it with SetItemID
    int value = -1;                     // how many
    Shared<SmartExpression> min_value;  // in drop tables: the least and the greatest count
    Shared<SmartExpression> max_value;
    int linked_id = -1;
    SmartExpression self_chance;    // in drop tables: of an entry that is rolled on its own
    SmartExpression common_chance;  // the weight of an entry of which one in the table is drawn
    int chance_group = -1;          // -1: rolled on its own
    bool is_unique = false;
    std::vector<std::string> multiquality_items;  // of a thing "of any quality": the ids it stands for
    EquipmentType equipped_as = EquipmentType::None;
    std::string drop_zone_id;            // the zone it lies in
    std::int64_t worker_unique_id = -1;  // above 0 it is a zombie worker
    ItemList inventory;
    ItemList secondary_inventory;  // the player's toolbelt
    std::string sub_name;          // shown in the place of its name

    // ---- What it is (item.cpp) ----

    Item();
    explicit Item(std::string item_id, int item_value = 1);
    static ItemPtr Make(std::string item_id, int item_value = 1);
    static ItemPtr empty() { return ItemPtr::Make(); }

    // The game's copy, with contents of its own. Chances, quality ids, the zone and the toolbelt stay behind.
    ItemPtr Copy() const { return Copy(value); }
    ItemPtr Copy(int count) const;
    // In content: "wood", "3 wood", "2-4 wood", "wood 25%".
    void FromText(const std::string& text);

    bool IsEmpty() const { return value < 1 || id.empty() || id == "empty"; }
    bool IsNotEmpty() const { return !IsEmpty(); }
    // None for an unknown id; also that is remembered until the id is set anew.
    const Def<ItemDefinition>& definition() const;
    void SetItemID(std::string new_id);
    // Takes the id that its definition has ready for later.
    void ReplaceItemIfNeeded();
    std::string ToString() const;

    bool is_tech_point() const;
    bool is_worker() const { return worker_unique_id > 0; }
    Shared<Worker> worker() const;
    bool is_equipped() const { return equipped_as != EquipmentType::None; }
    // The slot of the toolbar that holds its id, or -1.
    int toolbar_index() const;
    bool is_equipped_to_toolbar() const { return toolbar_index() != -1; }
    // Whether it stands for all qualities of a thing.
    bool is_multiquality() const { return !multiquality_items.empty(); }
    // Finds the qualities of an id that has no definition itself. Answers what went wrong, or "".
    std::string InitMultiqualityItems();

    // ---- Parameters ----

    GameRes& GetParams() { return _params; }
    const GameRes& GetParams() const { return _params; }
    float GetParam(std::string_view param_name, float default_value = 0) const {
        return _params.Get(param_name, default_value);
    }
    int GetParamInt(std::string_view param_name) const { return _params.GetInt(param_name); }
    std::string GetParamAsString(std::string_view param_name) const;
    bool HasParam(std::string_view param_name) const { return _params.Has(param_name); }
    // With what all items of the kind have.
    float GetCalculatedParam(std::string_view param_name) const;
    void SetParam(std::string_view param_name, float v) { _params.Set(param_name, v); }
    void SetParam(const GameResAtom& atom) { _params.Set(atom.type, atom.value); }
    void SetParam(const GameRes& res);
    void AddToParams(std::string_view param_name, float v) { _params.Add(param_name, v); }
    void AddToParams(const GameResAtom& atom) { _params.Add(atom); }
    void AddToParams(const GameRes& res);
    void SubFromParams(std::string_view param_name, float v) { _params.Sub(param_name, v); }
    void SubFromParams(const GameResAtom& atom) { _params.Sub(atom); }
    void SubFromParams(const GameRes& res);
    void RemoveZeroParams() { _params.RemoveZeroValues(); }
    bool ParsIsEmpty() { return _params.IsEmpty(); }
    // Nothing asked for is always enough.
    bool IsEnoughParams(const GameRes& pars) const {
        return _params.IsEnough(pars) || GameRes(pars).IsEmpty();
    }
    bool IsEnoughParam(const GameResAtom& par) const { return par.IsEmpty() || _params.IsEnough(par); }

    float hp() const { return _params.hp(); }
    void set_hp(float v) { _params.set_hp(v); }
    float progress() const { return _params.progress(); }
    void set_progress(float v) { _params.set_progress(v); }
    float money() const { return _params.money(); }
    void set_money(float v) { _params.set_money(v); }
    // From 0, broken, to 1, new.
    float durability() const { return _params.durability(); }
    void set_durability(float v);
    DurabilityState durability_state() const;
    // The number of its slots.
    int inventory_size() const { return _params.GetInt(INVENTORY_SIZE); }
    void SetInventorySize(int size) { _params.Set(INVENTORY_SIZE, static_cast<float>(size)); }

    // ---- Contents: adding (item_contents.cpp). No item, or an empty one, is never added. ----

    // How many more fit; with count_empty also into empty slots.
    int CanAddCount(const std::string& item_id, bool count_empty) const;
    int CanAddCount(const ItemPtr& item, bool count_empty) const;
    bool CanAddItem(const ItemPtr& item, bool count_empty = true) const;
    // What fills both hands is not picked up into an inventory.
    bool CanCollectItemAsDrop(const ItemPtr& item) const;
    // Whether all of them fit together.
    bool CanAddItems(std::span<const ItemPtr> items_to_add) const;

    // Adds all of it or nothing. Units that join a stack take on that stack's parameters.
    bool AddItem(ItemPtr item);
    bool AddItem(const std::string& item_id, int item_value) { return AddItem(Make(item_id, item_value)); }
    // Adds its id and count only.
    bool AddNotFoldedItem(const ItemPtr& item) { return AddItem(item->id, item->value); }
    // With the flag it adds all or nothing, else what fits. Answers whether all were added.
    bool AddItems(std::span<const ItemPtr> items, bool return_false_if_cannot_add_all);
    bool AddNotFoldedItemsWithoutCheck(std::span<const ItemPtr> items);

    // ---- Contents: taking out. A count of 0 means the item's own. ----

    // Takes as many as there are, the last ones first, and answers how many. An unstackable item goes first
    // if it is in here itself. What was taken is noted in the list.
    int RemoveItemNoCheck(ItemPtr item, int count = 0, const std::string& multiquality_id = {},
                          std::vector<ItemPtr>* out_really_removed_items = nullptr);
    // The same, but answers how many are still missing.
    int RemoveItemOrReturnLeftCount(ItemPtr item, int count = 0, const std::string& multiquality_id = {},
                                    std::vector<ItemPtr>* out_really_removed_items = nullptr);
    // Takes all or nothing. A thing "of any quality" is refused.
    bool RemoveItem(ItemPtr item, int count = 0);
    bool RemoveItem(const std::string& item_id, int item_value) {
        return RemoveItem(Make(item_id, item_value));
    }
    bool RemoveNotFoldedItem(const ItemPtr& i) { return RemoveItem(i->id, i->value); }
    bool RemoveItems(std::span<const ItemPtr> items, int multiplier = 1);
    // Takes out exactly this one; false when it is not in here.
    bool RemoveThisItem(const ItemPtr& item);

    // ---- Contents: counting, finding, moving ----

    // All units of an id, the item's own too.
    int GetTotalCount(std::string_view item_id) const;
    // Those in it.
    int GetItemsCount(std::string_view item_id, bool count_secondary_inventory = false) const;
    bool HasItemInInventory(std::string_view item_id) const { return GetItemsCount(item_id) > 0; }
    // `used_items` are already promised to somebody else.
    bool IsEnoughItems(const ItemPtr& item, const std::string& multiquality_id = {}, int used_items = 0,
                       int multiplier = 1) const;
    bool IsEnoughItems(std::span<const ItemPtr> items, int multiplier = 1) const;

    // The ids that count for this need: the quality that was chosen, or all it stands for.
    std::vector<std::string> IdsToCount(const std::string& multiquality_id = {}) const;

    ItemPtr GetItemWithID(std::string_view item_id, ItemFindLogics item_find_logics = {}) const;
    // The most worn first; throws for the other ways of finding.
    static void SortItemsListByFindLogics(std::vector<ItemPtr>& items, ItemFindLogics item_find_logics);
    ItemPtr GetItemOfType(ItemType type, bool first = true) const;
    ItemPtr GetLastItem(std::string_view item_id) const {
        return GetItemWithID(item_id, ItemFindLogics::LastFound);
    }
    static ItemPtr GetItemFromList(std::span<const ItemPtr> list, std::string_view item_id);
    static void RemoveItemWithIDFromTheList(std::vector<ItemPtr>& list, std::string_view item_id,
                                            bool dont_remove_but_set_zero = false);

    void Sort();
    // Below 0 when the left one stands first.
    static int CompareItems(const ItemPtr& left, const ItemPtr& right);
    std::vector<ItemPtr> GetInventoryCopy() const;
    // One item for each id, with all its units.
    std::vector<ItemPtr> GetInventoryAsCollapsedStacks() const;
    // Moves all or nothing, and keeps the parameters.
    bool MoveItemTo(MultiInventory& another_inventory, ItemPtr item, int count = 0);

    // ---- Quality, wear and use (item_use.cpp) ----

    // What the whole stack is worth to a grave, a church, a customer.
    float GetItemQuality() const;
    // What it does to the quality of what holds it.
    float GetItemQualityMultiplyer() const;
    float GetInventoryQuality(std::string_view ignore_item_id = {}) const;
    float GetInventoryQualityMultiplier() const;
    // The red and white skulls of a body and its parts, and how many of the white ones its state lets count.
    struct Skulls {
        int negative = 0;
        int positive = 0;
        int positive_avaialble = 0;
    };
    Skulls GetBodySkulls(bool dont_count_self = false) const;

    void UpdateDurability(float delta_time, float parent_modificator = 1);
    // The recipe that repairs it, with what that takes now as the contents of the second; or none.
    Def<CraftDefinition> GetFixCraftAndPrice(ItemPtr& fix_price) const;
    // How much of the time between two uses is left, in per cent.
    int GetGrayedCooldownPercent();
    // Answers what it did to the player.
    GameRes UseItem(Ref<WorldGameObject> wgo = nullptr,
                    std::optional<glm::vec3> effect_bubble_pos = std::nullopt);
    void OnTraded() const;

    // ---- Texts and pictures (item_texts.cpp) ----

    // With the count, if there are more than one.
    std::string GetItemName() const;
    std::string GetItemQualityString() const;
    std::string GetItemConditionString() const;
    static std::string FloatNumberToPercentString(float v);
    std::string GetDurabilityHint() const;
    std::string GetBodyDescription() const;
    std::string GetIcon() const;
    std::string GetOverheadIcon() const;
    // What a thing "of any quality" does: from the worst to the best.
    std::string GetMultiqualityItemDescription() const;

    // ---- As text (item_json.cpp) ----

    // With the contents down to the depth of 4; the toolbelt is left out.
    std::string ToJSON(int ser_depth = 0) const;
    void OnBeforeSerialize();
    void OnAfterDeserialize();
    void OnSmartPostDeserialize();

private:
    float RecalculateTotalCooldown();
    float ZoneDurabilityFactor();

    GameRes _params;
    // The contents as text, and how deep this item lies: filled while it is written and read.
    mutable int _serialize_depth = 0;
    mutable std::string _serialized_data;
    std::vector<ItemPtr> holds_;  // the inventory as content writes it, until it has been read

    // What was looked up.
    mutable Def<ItemDefinition> _definition;
    mutable bool _definition_set = false;
    std::string _cached_drop_zone_id;
    float _cached_zone_dur_k = 1;

    FIELDS(Item, id, value, min_value, max_value, linked_id, self_chance, common_chance, chance_group,
           is_unique, multiquality_items, equipped_as, drop_zone_id, worker_unique_id, _params,
           (inventory, BINARY), (secondary_inventory, BINARY), _serialize_depth, (_serialized_data, JSON),
           sub_name, (holds_, BY_HAND))
};
