/*
 * Turns a picture of the world into bytes or JSON text, and reads either back into the same
 * object. Both ways of writing call SaveSceneToMe first and then pass on the whole object. Reading
 * fills only the picture; building the scene from it is a separate call to RestoreScene.
 */
#include "game/serializable_game_map.h"

#include "characters/serializable_spawner.h"
#include "data/item.h"
#include "engine/core/json.h"
#include "game/serializable_wgo.h"
#include "game/serialized_tech_point_drop.h"
#include "game/smart_serializer.h"

TYPE(SerializableGameMap);
TYPE(SerializableSpawner);
TYPE(SerializedTechPointDrop);
TYPE(IntVector2);

SerializableGameMap::SerializableGameMap() = default;
// FromBinary depends on copying: DeserializeInto reads into a copy and assigns that back on
// success, so a field that a copy missed would be lost there.
SerializableGameMap::SerializableGameMap(const SerializableGameMap& other) = default;
SerializableGameMap& SerializableGameMap::operator=(const SerializableGameMap& other) = default;
SerializableGameMap::~SerializableGameMap() = default;

void SerializableGameMap::SaveSceneToMe(bool) { PENDING("the world in a save"); }

std::string SerializableGameMap::ToBinary(bool at_game_start) {
    SaveSceneToMe(at_game_start);
    std::string bytes = SmartSerializer::Serialize(this);
    LogInfo("SerializableGameMap length = ", bytes.size());
    return bytes;
}

std::string SerializableGameMap::ToJSON(bool at_game_start) {
    SaveSceneToMe(at_game_start);
    return engine::ToJson(*this, engine::JsonStyle::Indented);
}

// Fields that the bytes lack keep their present value here, not that of a new map. On bad bytes it
// throws and this map stays as it was.
void SerializableGameMap::FromBinary(std::string_view data) { SmartSerializer::DeserializeInto(*this, data); }

void SerializableGameMap::FromJSON(const std::string& json) { engine::FromJson(json, *this, "a map"); }

void SerializableGameMap::RestoreScene() { PENDING("the world in a save"); }

void SerializableGameMap::RestoreSceneToInitialState() { PENDING("the world in a save"); }

void SerializableGameMap::DeserializeTechPoints() { PENDING("the world in a save"); }

void SerializableGameMap::ClearSceneMap() { PENDING("the world in a save"); }
