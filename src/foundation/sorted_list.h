#pragma once

#include <map>

// Values in the order of their keys; among equal keys the one that came first stays first.
template <class T>
using SortedListWithDuplicatableKeys = std::multimap<int, T>;
