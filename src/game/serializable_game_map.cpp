#include "game/serializable_game_map.h"

#include "engine/core/log.h"

TYPE(SerializableGameMap);

void SerializableGameMap::SaveSceneToMe(bool) { PENDING("the world in a save"); }
