#pragma once

#include <string>

class Road;

// What goes wrong for a careless player when a task comes up, and how he gets on by his own hands. The
// chapter then has to be playable to its end. Only wear, weariness and an empty purse are set from outside.
namespace Mishaps {

// Loses, sells, breaks or eats what this task needs, and gets it again. Most tasks have no mishap.
void Suffer(Road& road, const std::string& quest_id);
// Goes to bed there and then, leaves the game, loads it, and comes back.
void SleepOnIt(Road& road, const std::string& quest_id);

}  // namespace Mishaps
