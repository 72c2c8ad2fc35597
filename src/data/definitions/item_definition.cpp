/*
 * Answers questions about a kind of item: its slot, its stars, names built from its id, its price
 * and the recipes tied to it. Simple answers are worked out from the fields at each call, while
 * recipes and product types are looked up in GameBalance::me(), so its tables must be filled
 * first. The details and the recipe of a sermon are kept in mutable members after the first
 * successful search, and ResetLanguageCache drops them.
 */
#include "data/definitions/item_definition.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/small_definitions.h"
#include "data/item.h"
#include "engine/gui/sprite_widget.h"
#include "foundation/lists.h"
#include "foundation/sprites/easy_sprites_collection.h"

TYPE(ItemDefinition, BalanceBaseObject);
TYPE(ItemDefinition::ItemReplaceData);

const Def<ItemDefinition>& ItemDefinition::none() {
    static const Def<ItemDefinition> none = Shared<ItemDefinition>::Make();
    return none;
}

EquipmentType ItemDefinition::equipment_type() const {
    // The slots have the numbers of the items that are worn in them.
    const auto slot = static_cast<EquipmentType>(type);
    // A number without a name among the slots is no slot, so a value outside the enum is not
    // handed out.
    return engine::EnumName(slot).empty() ? EquipmentType::None : slot;
}

bool ItemDefinition::IsEquipment() const {
    return equipment_type() != EquipmentType::None && type != ItemType::Sword;
}

// Cuts at the last colon: "apple:2" gives "apple". Without a colon rfind gives npos, and substr
// then takes the whole id.
std::string ItemDefinition::StaticGetNameWithoutQualitySuffix(std::string_view id) {
    return std::string(id.substr(0, id.rfind(':')));
}

std::string ItemDefinition::GetQualityIconName() const {
    if (quality_type == QualityType::Default || quality < 1) return {};
    return "item_star_" + engine::ToText(quality);
}

Shared<engine::Sprite> ItemDefinition::TryGetQualitySprite() const {
    const std::string name = GetQualityIconName();
    return name.empty() ? nullptr : EasySpritesCollection::GetSprite(name);
}

void ItemDefinition::TryDrawQualityOrDisableGameObject(Ref<engine::SpriteWidget> ui_sprite) const {
    if (!ui_sprite) return;
    const Shared<engine::Sprite> stars = TryGetQualitySprite();
    ui_sprite->SetSprite(stars);
    ui_sprite->object().SetActive(static_cast<bool>(stars));
}

// Keeps what follows the last colon, takes off a known prefix and puts "goo_" before the rest:
// "alchemy_2_salt" gives "goo_salt", and so does "powder_salt". A name without such a prefix is
// kept whole.
std::string ItemDefinition::GetGooFromAlchemyIngridient(std::string ingridient) {
    if (ingridient.empty()) return {};
    // Without a colon, npos + 1 wraps round to 0 and nothing is erased.
    ingridient.erase(0, ingridient.rfind(':') + 1);
    if (ingridient.starts_with("alchemy_")) {
        // The prefix has 8 characters, then come the digit at [8] and an underscore, which makes
        // at least 10. "alchemy_1" has 9 and is refused.
        if (ingridient.size() < 10) {
            LogError("Wrong alchemy ingridient: ", ingridient);
            return {};
        }
        const char number = ingridient[8];
        if (number < '1' || number > '3') {
            LogError("Wrong alchemy ingridient number: ", ingridient, "[8]=", number);
            return {};
        }
        engine::ReplaceAll(ingridient, engine::Join("alchemy_", number, "_"), "");
    } else if (ingridient.starts_with("powder_")) {
        engine::ReplaceAll(ingridient, "powder_", "");
    } else if (ingridient.starts_with("drop_")) {
        engine::ReplaceAll(ingridient, "drop_", "");
    }
    return "goo_" + ingridient;
}

float ItemDefinition::GetPrice(int cur_count, int modified_base_count) const {
    if (is_static_cost) return base_price;
    const int base = modified_base_count == 0 ? base_count : modified_base_count;
    // The price falls with the root of the stock: at a base price of 10 and a base count of 4, it
    // is 5 for a stock of 16 and 20 for a stock of 1. An empty stock counts as 1, which avoids a
    // division by 0.
    return base_price * std::sqrt(static_cast<float>(base) / static_cast<float>(std::max(cur_count, 1)));
}

int ItemDefinition::GetProductTier(const std::string& string_to_parse) {
    std::string text = engine::ToLower(string_to_parse);
    std::erase(text, ' ');
    int tier = 3;
    for (const char* name : {"common", "unusual", "rare", "epic", "legendary"}) {
        // Names become numbers in steps of 3, from common as 3 to legendary as 15, so " Rare" has
        // turned into "9" before it is parsed.
        engine::ReplaceAll(text, name, std::to_string(tier));
        tier += 3;
    }
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), tier);
    // The number has to reach the end of the text, so "12a" is an error although it starts with
    // 12.
    if (error == std::errc() && end == text.data() + text.size()) return tier;
    LogError("Can't parse a product tier: [", string_to_parse, "]");
    return 0;
}

int ItemDefinition::CompareProductTypes(const std::string& left_product_type,
                                        const std::string& right_product_type) {
    const auto left = GameBalance::me()->GetDataOrNull<ProductTypeDefinition>(left_product_type);
    const auto right = GameBalance::me()->GetDataOrNull<ProductTypeDefinition>(right_product_type);
    // A product type without a definition goes behind one that has it: 1 if only the left is
    // missing, -1 if only the right is, 0 if both are.
    if (!left || !right) return static_cast<int>(!left) - static_cast<int>(!right);
    // The heavier one stands first: weights 5 and 2 give 0 - 1 = -1.
    return (left->sort_weight < right->sort_weight) - (left->sort_weight > right->sort_weight);
}

Def<CraftDefinition> ItemDefinition::linked_craft() const {
    // Only a recipe that was found is kept. While there is none, each call searches and logs
    // again.
    if (!_linked_craft) _linked_craft = GameBalance::me()->GetData<CraftDefinition>("pray:" + id);
    if (!_linked_craft) LogError("Craft for sermon not found: ", id);
    return _linked_craft;
}

Def<CraftDefinition> ItemDefinition::GetSurveyCraft() const {
    // The recipe for all qualities goes before that for a single one: "x:2" tries "surv:x", then
    // "surv:x:2".
    const auto craft =
        GameBalance::me()->GetDataOrNull<CraftDefinition>("surv:" + GetNameWithoutQualitySuffix());
    return craft ? craft : GameBalance::me()->GetDataOrNull<CraftDefinition>("surv:" + id);
}

// The reference is good until ResetLanguageCache is called, so callers should not keep it.
const ItemDefinition::ItemDetails& ItemDefinition::GetItemDetails() const {
    if (!_details) _details = FindDetails();
    return *_details;
}

void ItemDefinition::ResetLanguageCache() const {
    _details.reset();
    _linked_craft = nullptr;
}

ItemDefinition::ItemDetails ItemDefinition::FindDetails() const {
    ItemDetails details;
    details.crafts_in = GameBalance::me()->GetItemCraftsIn(id);
    // What already has an alchemy type gets no alchemy part at all. Other items get one, even if
    // its list stays empty.
    if (alch_type != AlchemyType::None) return details;
    std::vector<AlchemyType>& decomposes = details.alchemy.emplace(ItemDetailsAlchemy{}).decomposes;
    for (const auto& craft : GameBalance::me()->craft_data) {
        if (craft->craft_type != CraftType::AlchemyDecompose || craft->needs.empty() || craft->output.empty())
            continue;
        const std::string& need = craft->needs[0]->id;
        // A recipe may need the base id and so fit every quality: the need "fish" fits "fish:2".
        // Only the first need and the first output of a recipe are looked at.
        const bool fits =
            need == id || (id.find(':') != std::string::npos && id.find(need) != std::string::npos);
        const Def<ItemDefinition>& output = craft->output[0]->definition();
        if (!fits || !output || output->alch_type == AlchemyType::None) continue;
        // Several recipes can lead to the same type, which is listed once, where it was first
        // found.
        if (!Contains(decomposes, output->alch_type)) {
            decomposes.push_back(output->alch_type);
        }
    }
    return details;
}
