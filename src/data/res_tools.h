#pragma once

#include <string>
#include <vector>

#include "data/game_res.h"

// Reads a value set as a bag of things: the names as item ids, the values as counts.
namespace ResTools {

// "wood 3, stone 2" from what a set writes into the log.
std::string ParseResForCraft(std::string res_srt);
// The slots that an amount fills, with the size of a stack; 0 and 0 for what is no item.
int CellsUsedForRes(const GameResAtom& res_atom, int& stack_count);
int UsedInventoryCellCount(const GameRes& res);
// The same amounts in stacks.
std::vector<GameResAtom> ToUnstackedAtomList(const GameRes& res);
// What the last stack of each lacks.
std::vector<GameResAtom> ListOfResAtomsUntilFullStack(const GameRes& res);

}  // namespace ResTools
