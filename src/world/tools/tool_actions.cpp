/*
 * Keeps tools and their factors in two lists matched by index, and looks a factor up by the tool's
 * place in the first.
 */
#include "world/tools/tool_actions.h"

#include <algorithm>

#include "data/definitions/parallel_lists.h"

TYPE(ToolActions);

bool ToolActions::FromNumber(std::string_view tool, float k) {
    const engine::EnumValue* type = DescribeEnum(ItemType{}).Find(tool);
    if (!type) return false;
    action_tools.push_back(static_cast<ItemType>(type->value));
    action_k.push_back(k);
    return true;
}

std::optional<float> ToolActions::GetToolK(ItemType item_type) const {
    // The first match counts when a tool is listed twice. With Axe and Shovel beside 1 and 0.5,
    // Shovel is found at 1 and gives 0.5.
    const auto found = std::ranges::find(action_tools, item_type);
    if (found == action_tools.end()) return std::nullopt;
    return action_k.at(static_cast<std::size_t>(found - action_tools.begin()));
}

bool ToolActions::HasToolK(ItemType item_type) const { return GetToolK(item_type).has_value(); }

void ToolActions::OnAfterDeserialize() { CutToShorter(action_tools, action_k, "The tools for an object"); }
