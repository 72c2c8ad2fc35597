#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/definitions/body_definition.h"
#include "data/item_types.h"

// A body with its parts and the definition it was made by.
class BodyData {
public:
    std::string name;
    std::int64_t linked_obj_id = 0;
    std::string grave_req_id;

    BodyData();
    explicit BodyData(const std::string& definition_id);

    int id() const { return _id; }
    const ItemPtr& data() const { return _data; }
    Def<BodyDefinition> definition() const;
    // Becomes a new body of this definition; stays as it is when there is none.
    void SetItemByDefinition(const std::string& definition_id);
    void SetItem(const ItemPtr& item) { _data = item; }

    std::vector<ItemType> GetExistingBodyParts() const;
    bool HasBodyPart(ItemType type) const { return GetPartItem(type).get() != nullptr; }
    // The first part of this type, or none.
    ItemPtr GetPartItem(ItemType type) const;

private:
    ItemPtr _data;
    int _id = 0;
    std::string _definition_id;

    FIELDS(BodyData, name, _data, linked_obj_id, grave_req_id, _id, _definition_id)
};
