#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"
#include "data/item_ptr.h"
#include "data/item_types.h"
#include "expressions/smart_expression.h"

namespace engine {
class Sprite;
class SpriteWidget;
}  // namespace engine

class BubbleWidgetData;
class CraftDefinition;
class ObjectDefinition;

// One kind of item. Items hold only its id and reach it through the definitions store; windows, vendors and
// the items themselves ask it what they need to know. A thing that comes in several qualities has a
// definition for each, whose id is the common base id, ":" and a number.
class ItemDefinition : public BalanceBaseObject {
public:
    static constexpr int MAX_PRODUCT_TIER = 3;
    static constexpr int MAX_ALCHEMY_TIER = 3;

    enum class QualityType : int { Default, Stars };
    enum class AlchemyType : int { None = 0, Powder = 1, Fluid = 2, Essence = 3, Universal = 9 };

    // Another item in the place of this one, once the player has this parameter.
    struct ItemReplaceData {
        std::string player_flag;
        Id<Named::Item> replace_id;
        FIELDS(ItemReplaceData, player_flag, replace_id)
    };

    // What windows show about the use of an item for alchemy.
    struct ItemDetailsAlchemy {
        enum class DetailsType : int { Decompose, Slots };
        DetailsType details_type = DetailsType::Decompose;
        std::vector<std::vector<bool>> slots;
        std::vector<AlchemyType> decomposes;  // what it can be taken apart into
    };
    struct ItemDetails {
        std::optional<ItemDetailsAlchemy> alchemy;
        std::vector<Def<ObjectDefinition>> crafts_in;  // the stations that make it
    };

    // A definition with an empty id, for where one is needed but there is no item.
    static const Def<ItemDefinition>& none();

    Id<Named::Picture> icon;             // a sprite; "i_" and the id when empty
    Id<Named::Picture> custom_ovr_icon;  // shown over the head of who carries it; the icon when empty
    mutable bool not_used = false;
    ItemType type = ItemType::None;
    std::vector<int> can_be_placed_on;  // not empty: it can be placed in the world
    int stack_count = 1;                // how many lie in one slot
    GameRes parameters;                 // what all items of the kind share, such as "damage"
    int item_size = 1;                  // above 1 it fills both hands
    int base_count = 1;                 // the stock at which it costs the base price
    int product_tier = 0;               // how far a vendor has to be to trade it
    Id<Named::Script> run_script_after_drop;
    bool destroy_after_drop = false;
    float base_price = 1;
    float custom_sell_price_koeff = 1;  // when vendors trade by themselves
    bool is_static_cost = false;        // the price does not depend on the stock
    float quality = 0;                  // the stars of an item with stars
    float quality_multiplyer = 1;       // what it does to the quality of what holds it
    QualityType quality_type = QualityType::Default;
    float durability_decrease = 0;  // in a second
    bool durability_decrease_on_use = false;
    float durability_decrease_on_use_speed = 0;
    float durability_modificator = 1;  // what it does to the wear of what holds it
    bool has_durability = false;       // whether it wears
    float efficiency = 0;              // of a tool; 1 is shown as 100 %
    float armor = 0;
    Id<Named::Script> on_use_script;
    Id<Named::Sound> on_use_snd;
    std::vector<SmartExpression> on_use_expressions;
    std::vector<SmartExpression> on_trade_expressions;
    bool dont_break_on_zero_dur = false;
    std::vector<ItemPtr> drop_on_use;
    int q_plus = 0;      // the white skulls of a part of a body
    int q_minus = 0;     // and its red ones
    std::string q_hint;  // the text that names its quality
    bool player_cant_throw_out = false;
    SmartExpression cooldown;  // seconds between two uses
    bool stay_on_use = true;   // using it does not use it up
    std::vector<Id<Named::Goods>> product_types;
    int product_weight = 0;  // heavier ones stand first in inventories
    bool can_be_used = false;
    bool close_inv_on_use = false;
    bool autouse = false;              // used as soon as one has it
    GameRes params_on_use;             // given to the player; for a tool the energy that its work takes
    SmartExpression tool_energy_k{1};  // a factor on that energy, and on that of crafts
    SmartExpression show_q_hint;
    ItemReplaceData item_replace;
    AlchemyType alch_type = AlchemyType::None;

    // ---- Kinds ----

    bool is_small() const { return item_size == 1; }
    bool is_big() const { return item_size > 1; }
    bool is_crate() const { return type == ItemType::Crate; }
    bool is_placeholder() const { return id.find("placeholder") != std::string::npos; }
    bool is_placable() const { return !can_be_placed_on.empty(); }
    bool is_tool() const { return type >= ItemType::Axe && type <= ItemType::Torch; }
    bool is_body() const { return type == ItemType::Body || id == "body"; }
    bool IsWeapon() const { return type == ItemType::Sword; }
    // Whether it is worn in the toolbelt. A sword is worn, but is no equipment.
    bool IsEquipment() const;
    EquipmentType equipment_type() const;

    // ---- Ids and pictures ----

    // The id that all qualities of the thing share.
    std::string GetNameWithoutQualitySuffix() const { return StaticGetNameWithoutQualitySuffix(id); }
    static std::string StaticGetNameWithoutQualitySuffix(std::string_view id);
    std::string GetIcon() const { return icon.Or("i_" + id); }
    std::string GetOverheadIcon() const { return custom_ovr_icon.Or(GetIcon()); }
    // The stars as the name of a sprite; empty for none.
    std::string GetQualityIconName() const;
    Shared<engine::Sprite> TryGetQualitySprite() const;
    // Shows the stars on a widget, or hides it.
    void TryDrawQualityOrDisableGameObject(Ref<engine::SpriteWidget> ui_sprite) const;
    // What the alchemist's mixing table calls an ingredient.
    static std::string GetGooFromAlchemyIngridient(std::string ingridient);

    // ---- Texts (item_definition_texts.cpp) ----

    // The name without its quality when stars show that; or the key of the name.
    std::string GetItemName(bool localized = true) const;
    std::string GetQualityString(const Item* real_item = nullptr) const;
    // The skulls of a part of a body, as icons.
    std::string GetItemBodyModificators() const;
    // What its formulas would add to the player.
    GameRes GetEffectsOnUse() const;
    // The line that tells what using it does, with these effects; for a tool, what working with it costs.
    std::string GetUseText(const std::string& effects) const;
    // What it does, then what is told about it.
    std::string GetItemDescription(const Item* real_item = nullptr) const;
    // The rows of the bubble over an item; full detail adds where it comes from and what study tells.
    std::vector<Shared<BubbleWidgetData>> GetTooltipData(const Item* item = nullptr,
                                                         bool full_detail = true) const;

    // ---- Prices and recipes ----

    // Of one item, when the vendor has this many. A base count of 0 means the item's own.
    float GetPrice(int cur_count, int modified_base_count = 0) const;
    // "Rare" or a number, as a number; 0 with an error for anything else.
    static int GetProductTier(const std::string& string_to_parse);
    // The order of two product types: below 0 when the left one stands first.
    static int CompareProductTypes(const std::string& left_product_type,
                                   const std::string& right_product_type);
    // The recipe of a sermon, or none.
    Def<CraftDefinition> linked_craft() const;
    // The recipe by which it is studied, or none.
    Def<CraftDefinition> GetSurveyCraft() const;
    const ItemDetails& GetItemDetails() const;
    // Forgets the details and the recipe of the sermon, which are looked for only once.
    void ResetLanguageCache() const;

private:
    void AddSurvey(std::vector<Shared<BubbleWidgetData>>& rows) const;
    ItemDetails FindDetails() const;

    mutable std::optional<ItemDetails> _details;
    mutable Def<CraftDefinition> _linked_craft;

    FIELDS(ItemDefinition, icon, custom_ovr_icon, not_used, type, can_be_placed_on, stack_count, parameters,
           item_size, base_count, product_tier, run_script_after_drop, destroy_after_drop, base_price,
           custom_sell_price_koeff, is_static_cost, quality, quality_multiplyer, quality_type,
           durability_decrease, durability_decrease_on_use, durability_decrease_on_use_speed,
           durability_modificator, has_durability, efficiency, armor, on_use_script, on_use_snd,
           on_use_expressions, on_trade_expressions, dont_break_on_zero_dur, drop_on_use, q_plus, q_minus,
           q_hint, player_cant_throw_out, cooldown, stay_on_use, product_types, product_weight, can_be_used,
           close_inv_on_use, autouse, params_on_use, tool_energy_k, show_q_hint, item_replace, alch_type)
};
ENUM(ItemDefinition::QualityType, Default, Stars);
ENUM(ItemDefinition::AlchemyType, None, Powder, Fluid, Essence, Universal);
