/*
 * Turns amounts of named things into inventory slots and stacks. CellsUsedForRes looks up the
 * stack size that the other counting functions build on, and what is no item takes no slot and
 * drops out of their results.
 */
#include "data/res_tools.h"

#include <cmath>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"

// "[GameRes: wood=3]" becomes "wood 3".
std::string ResTools::ParseResForCraft(std::string res_srt) {
    engine::ReplaceAll(res_srt, "[GameRes: ", "");
    engine::ReplaceAll(res_srt, "]", "");
    engine::ReplaceAll(res_srt, "=", " ");
    return res_srt;
}

int ResTools::CellsUsedForRes(const GameResAtom& res_atom, int& stack_count) {
    const auto item = GameBalance::me()->GetDataOrNull<ItemDefinition>(res_atom.type);
    stack_count = item ? item->stack_count : 0;
    // A stack size below 1 must be caught before the division. An amount of 25 in stacks of 10
    // fills 3 slots.
    return stack_count < 1 ? 0 : engine::ToInt(std::ceil(res_atom.value / static_cast<float>(stack_count)));
}

int ResTools::UsedInventoryCellCount(const GameRes& res) {
    int cells = 0;
    int stack_count = 0;
    for (const GameResAtom& atom : res.ToAtomList()) cells += CellsUsedForRes(atom, stack_count);
    return cells;
}

std::vector<GameResAtom> ResTools::ToUnstackedAtomList(const GameRes& res) {
    std::vector<GameResAtom> stacks;
    for (const GameResAtom& atom : res.ToAtomList()) {
        int stack_count = 0;
        const int cells = CellsUsedForRes(atom, stack_count);
        for (int i = 0; i < cells; ++i) {
            const auto full = static_cast<float>(stack_count);
            // Each stack takes what the earlier ones left, up to a full one: 25 becomes 10, 10 and
            // 5.
            stacks.emplace_back(atom.type, std::min(full, atom.value - static_cast<float>(i) * full));
        }
    }
    return stacks;
}

std::vector<GameResAtom> ResTools::ListOfResAtomsUntilFullStack(const GameRes& res) {
    std::vector<GameResAtom> missing;
    for (const GameResAtom& stack : ToUnstackedAtomList(res)) {
        int stack_count = 0;
        CellsUsedForRes(stack, stack_count);
        const float lacks = static_cast<float>(stack_count) - stack.value;
        // Full stacks lack nothing and are skipped, so 25 in stacks of 10 yields one entry of 5.
        if (lacks > 0) missing.emplace_back(stack.type, lacks);
    }
    return missing;
}
