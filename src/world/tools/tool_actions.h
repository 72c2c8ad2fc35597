#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "data/item_types.h"
#include "engine/core/fields.h"

// The tools that do something with a thing, the preferred one first, and how fast each works.
class ToolActions {
public:
    std::vector<ItemType> action_tools;
    std::vector<float> action_k;

    bool no_actions() const { return action_tools.empty(); }

    // In content: {"Axe": 1, "Shovel": 0.5}.
    bool FromNumber(std::string_view tool, float k);
    void OnAfterDeserialize();

    // How much work a tool of this type does in a second; none when it does nothing here.
    std::optional<float> GetToolK(ItemType item_type) const;
    bool HasToolK(ItemType item_type) const;

    FIELDS(ToolActions, action_tools, action_k)
};
