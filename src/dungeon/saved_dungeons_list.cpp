#include "dungeon/saved_dungeons_list.h"

TYPE(SavedDungeonObject);
TYPE(SavedDungeon);
TYPE(SavedDungeonsList);
