#pragma once

#include <algorithm>

template <class List, class Entry>
bool Contains(const List& list, const Entry& entry) {
    return std::ranges::find(list, entry) != std::ranges::end(list);
}
