#pragma once

#include <algorithm>

// Whether some entry of a list equals this one.
template <class List, class Entry>
bool Contains(const List& list, const Entry& entry) {
    return std::ranges::find(list, entry) != std::ranges::end(list);
}
