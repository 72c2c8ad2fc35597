#pragma once

#include <string>

class Road;

// What a player does between tasks without being told, by mouse.
namespace Habits {

// From the bag to the belt, unless it has gone there by itself.
void Equip(Road& road, const std::string& item_id);
void Unequip(Road& road, const std::string& item_id);
void Eat(Road& road, const std::string& item_id);
// All that he has of it.
void ThrowAway(Road& road, const std::string& item_id);
// Puts all but tools, food and faith into the chest at home.
void EmptyPockets(Road& road);
// Goes to bed when he has less energy than this.
void RestFor(Road& road, float energy);
// From a bench, as soon as he has settled on it.
void GetUp(Road& road);

// At the writing desk, at the alchemy table, and with the body in his hands.
void Write(Road& road, const std::string& craft_id);
void Mix(Road& road, const std::string& powder, const std::string& fluid, const std::string& essence);
void LightThePyre(Road& road);

}  // namespace Habits
