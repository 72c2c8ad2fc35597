#pragma once

#include <algorithm>

// Whether some entry of a list equals this one.
template <class List, class Entry>
bool Contains(const List& list, const Entry& entry) {
    return std::ranges::find(list, entry) != std::ranges::end(list);
}

// Takes the first such entry off the list, if there is one.
template <class List, class Entry>
void EraseFirst(List& list, const Entry& entry) {
    if (const auto found = std::ranges::find(list, entry); found != list.end()) list.erase(found);
}
