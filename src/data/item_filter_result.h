#pragma once

// How a window shows an item: to be chosen, greyed out, or not at all.
enum class ItemFilterResult : int { Active, Inactive, Hide };
