/*
 * Builds the item for a body from its definition and lets BodyData answer which parts it has. The
 * parts live in the inventory of that item, so a change there shows in the next answer.
 */
#include "data/definitions/body_definition.h"

#include "data/body_data.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "engine/core/random.h"

TYPE(BodyDefinition, BalanceBaseObject);
TYPE(BodyData);

ItemPtr BodyDefinition::GenerateBodyItem() const {
    const ItemPtr body = Item::Make(linked_item_id);
    body->SetInventorySize(99);
    // An empty id is only reported; the body is still made and filled.
    if (linked_item_id.empty()) LogError("linked_item_id is empty for body definition: ", id);
    for (const std::string& part : parts_ids) body->inventory.push_back(Item::Make(part));
    LogInfo("Created body ", id);
    return body;
}

// Starting with the empty item lets the questions about parts use _data without a test for null.
BodyData::BodyData() : _data(Item::empty()) {}

BodyData::BodyData(const std::string& definition_id) : BodyData() {
    // Drawn from the whole int range, so an id may be negative.
    _id = engine::RandomInt(INT32_MIN, INT32_MAX);
    SetItemByDefinition(definition_id);
}

Def<BodyDefinition> BodyData::definition() const {
    return GameBalance::me()->GetData<BodyDefinition>(_definition_id);
}

void BodyData::SetItemByDefinition(const std::string& definition_id) {
    const auto found = GameBalance::me()->GetData<BodyDefinition>(definition_id);
    if (!found) return;
    _definition_id = definition_id;
    _data = found->GenerateBodyItem();
}

std::vector<ItemType> BodyData::GetExistingBodyParts() const {
    std::vector<ItemType> types;
    for (const ItemPtr& part : _data->inventory) {
        // Parts without a definition are left out, and two of one type are listed twice.
        if (part->definition()) types.push_back(part->definition()->type);
    }
    return types;
}

ItemPtr BodyData::GetPartItem(ItemType type) const { return _data->GetItemOfType(type); }
