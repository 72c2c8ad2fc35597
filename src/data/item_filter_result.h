#pragma once

// How a window shows an item: to be chosen, greyed out, not at all, or as something not yet known.
enum class ItemFilterResult : int { Active, Inactive, Hide, Unknown };
