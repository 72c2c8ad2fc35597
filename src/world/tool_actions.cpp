/*
 * Fills two lists that belong together by index, the tool and its factor; an unknown tool name
 * adds to neither, so they stay level.
 */
#include "world/tool_actions.h"

#include "data/parallel_lists.h"

TYPE(ToolActions);

bool ToolActions::FromNumber(std::string_view tool, float k) {
    const engine::EnumValue* type = DescribeEnum(ItemType{}).Find(tool);
    if (!type) return false;
    action_tools.push_back(static_cast<ItemType>(type->value));
    action_k.push_back(k);
    return true;
}

void ToolActions::OnAfterDeserialize() { CutToShorter(action_tools, action_k, "The tools for an object"); }
