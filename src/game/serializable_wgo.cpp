/*
 * Gives the record of a world object in a save, and the smaller records for its craft, movement,
 * chunk and idling, a TYPE line each. The conversions to and from a live object stop at PENDING
 * and copy nothing.
 */
#include "game/serializable_wgo.h"

#include "data/item.h"

TYPE(SerializableWGO);
TYPE(SerializableWGO::SerializableCraft);
TYPE(SerializableWGO::SerializebleMovementComponent);
TYPE(SerializableWGO::SerializableChunk);
TYPE(SerializableWGO::SerializableCharacterIdle);
TYPE(SerializableWGO::SerializeblePorterStation);
TYPE(CraftQueueItem);
TYPE(MultiqualityCraftResult);

SerializableWGO SerializableWGO::FromWGO(WorldGameObject&) {
    PENDING("world objects in a save");
    return {};
}

void SerializableWGO::ToWGO(WorldGameObject&) const { PENDING("world objects in a save"); }

void SerializableWGO::ToWGOAfterSetID(WorldGameObject&) const { PENDING("world objects in a save"); }
