/*
 * Finds a tool's row by the item type's number as text: 7 becomes "7". Without a row, the answer
 * is null.
 */
#include "world/tools/tool_type_definition.h"

#include "data/definitions/game_balance.h"

TYPE(ToolTypeDefinition, BalanceBaseObject);

const ToolTypeDefinition* ToolTypeDefinition::Get(ItemType item_type) {
    return GameBalance::me()
        ->GetDataOrNull<ToolTypeDefinition>(std::to_string(static_cast<int>(item_type)))
        .get();
}
