/*
 * Finds levels by a linear scan, which relies on AddLevel having been called in rising order.
 */
#include "data/definitions/level_grades.h"

#include <algorithm>

TYPE(LevelGrades, BalanceBaseObject);

int LevelGrades::GetLevel(double value) const {
    const auto above = std::ranges::find_if(_values, [&](int threshold) { return threshold > value; });
    // Thresholds 10 and 20: 10 gives 1, 25 gives 2 - 1 = 1.
    return static_cast<int>(above - _values.begin()) - (above == _values.end());
}

int LevelGrades::GetValueOfLevel(int level) const {
    const int known = std::min(level, static_cast<int>(_values.size()) - 1);
    return known < 0 ? 0 : _values[static_cast<std::size_t>(known)];
}
