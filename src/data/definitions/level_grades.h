#pragma once

#include <vector>

#include "data/definitions/balance_base_object.h"

// Rising thresholds that part a value into levels.
class LevelGrades : public BalanceBaseObject {
public:
    // The place of the first threshold above the value; the last one when there is none, -1 without any.
    int GetLevel(double value) const;
    // The threshold of a level, the last one for those beyond it; 0 below level 0.
    int GetValueOfLevel(int level) const;
    int GetValueToNextLevel(int value) const { return GetValueOfLevel(GetLevel(value)) - value; }
    void AddLevel(int value) { _values.push_back(value); }

private:
    std::vector<int> _values;

    FIELDS(LevelGrades, _values)
};
