#pragma once

#include <string>

class Road;

// What a player does between tasks without being told, by mouse.
namespace Habits {

// From the bag to the belt, unless it has gone there by itself.
void Equip(Road& road, const std::string& item_id);
void Eat(Road& road, const std::string& item_id);
// Puts all but tools, food and faith into the chest at home.
void EmptyPockets(Road& road);
// Goes to bed when he has less energy than this.
void RestFor(Road& road, float energy);

}  // namespace Habits
