#pragma once

#include <string>

class WorldGameObject;

// The recipe that a saw pit or a place in the mine always runs for its zombie; empty for any other object.
std::string StandingCraftOf(WorldGameObject& station);
