#pragma once

class WorldGameObject;
class WorldZone;

// Somebody has to stand at a building to finish it, to work at it and to pull it down.
namespace RoomToWork {

// Whether the player could get to a building that floats over this zone, once it stands there.
bool CanReach(const WorldGameObject& building, const WorldZone& zone);

// Whether it would stand on the last free place at a neighbour.
bool ShutsOffNeighbour(const WorldGameObject& building);

}  // namespace RoomToWork
