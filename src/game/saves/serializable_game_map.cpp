/*
 * Carries the world between the scene and lists of records. For a save, SaveSceneToMe gathers
 * objects, spawners and tech point orbs, and ToBinary or ToJSON writes them out. For a load,
 * FromBinary or FromJSON fills the lists first, then RestoreScene empties the world and rebuilds
 * it from them. The orbs come back through a separate call to DeserializeTechPoints.
 */
#include "game/saves/serializable_game_map.h"

#include "characters/mob_spawner.h"
#include "characters/player_component.h"
#include "characters/serializable_spawner.h"
#include "crafting/tech_definition.h"
#include "crafting/tech_points.h"
#include "data/item.h"
#include "engine/core/guard.h"
#include "engine/core/json.h"
#include "game/game_loader.h"
#include "game/game_session.h"
#include "game/main_game.h"
#include "game/saves/serializable_wgo.h"
#include "game/saves/serialized_tech_point_drop.h"
#include "game/saves/simplified_object.h"
#include "game/saves/smart_serializer.h"
#include "gui/gui_elements.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "map/world_map.h"

TYPE(SerializableGameMap);
TYPE(SerializableSpawner);
TYPE(SerializedTechPointDrop);
TYPE(IntVector2);

SerializableGameMap::SerializableGameMap() = default;
SerializableGameMap::SerializableGameMap(const SerializableGameMap& other) = default;
SerializableGameMap& SerializableGameMap::operator=(const SerializableGameMap& other) = default;
SerializableGameMap::~SerializableGameMap() = default;

namespace {

template <class T>
std::vector<T*> AllInWorld() {
    return MainGame::me->world_root->GetComponentsInChildren<T>(engine::Among::All);
}

bool BelongsInSave(const WorldGameObject& wgo) {
    if (wgo.is_player() || wgo.object().name() == "Player" || wgo.obj_id == "0" || wgo.is_removed())
        return false;
    // An object goes down with its parents, so one that sits anywhere below a parent being
    // destroyed is left out as well.
    for (const engine::SceneObject* object = &wgo.object(); object; object = object->parent()) {
        if (object->destroying()) return false;
    }
    return true;
}

SerializedTechPointDrop RecordOf(const TechPointDrop& orb) {
    const auto& letters = TechDefinition::TECH_POINTS;
    const auto letter = std::ranges::find(letters, orb.letter());
    if (letter == letters.end()) LogError("Wrong DropTechPoint type: ", orb.letter());
    return {orb.object().position(),
            static_cast<TechPointType>((letter - letters.begin()) % std::ssize(letters))};
}

}  // namespace

void SerializableGameMap::SaveSceneToMe(bool at_game_start) {
    // Without a world the lists keep what they held before.
    if (!MainGame::me || !MainGame::me->world_root) return;
    const auto objects = AllInWorld<WorldGameObject>();
    LogInfo("SaveSceneToMe, count = ", objects.size());
    _wgos.clear();
    _wgos.reserve(objects.size());
    for (WorldGameObject* wgo : objects) {
        if (!BelongsInSave(*wgo)) continue;
        // Set before the record is made, so that the record carries it; the live object changes
        // too.
        if (at_game_start) wgo->SetParam("hp_inited", 0);
        engine::Guarded(wgo->object().name(), [&] { _wgos.push_back(SerializableWGO::FromWGO(*wgo)); });
    }
    for (const SimplifiedWGO* placeholder : AllInWorld<SimplifiedWGO>()) {
        // A placeholder that isn't restored yet still holds its record, which is saved as it
        // stands. Without this its object would drop out of the save.
        if (!placeholder->restored()) _wgos.push_back(placeholder->swgo);
    }

    _spawners.clear();
    for (MobSpawner* spawner : AllInWorld<MobSpawner>()) _spawners.push_back(spawner->ToSerializable());
    _tech_drops.clear();
    for (const auto& orb : TechPointDrop::all()) {
        if (orb) _tech_drops.push_back(RecordOf(*orb));
    }
}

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

void SerializableGameMap::FromBinary(std::string_view data) { SmartSerializer::DeserializeInto(*this, data); }

void SerializableGameMap::FromJSON(const std::string& json) { engine::FromJson(json, *this, "a map"); }

void SerializableGameMap::RestoreScene() {
    LogInfo("RestoreScene, wgos count = ", _wgos.size());
    // The clearing comes before the rescan, so that points of the former world aren't picked up
    // again.
    ClearSceneMap();
    WorldMap::RescanGDPoints();
    for (const SerializableWGO& record : _wgos) {
        engine::Guarded(record.obj_id, [&] {
            WorldGameObject::InstantiateWGOPrefab()->RestoreFromSerializedObject(record, true);
        });
    }
    for (MobSpawner* spawner : AllInWorld<MobSpawner>()) {
        const glm::vec3 place = spawner->object().position();
        // Spawners aren't created here; those in the scene get their state back by rounded
        // position. One at (10.4, 20.6) looks for the record (10, 21). One without a record stays
        // as it is.
        const auto record = std::ranges::find_if(_spawners, [&](const SerializableSpawner& saved) {
            return saved.coords.x == RoundToInt(place.x) && saved.coords.y == RoundToInt(place.y);
        });
        if (record != _spawners.end()) spawner->FromSerializable(*record);
    }
}

void SerializableGameMap::RestoreSceneToInitialState() {
    LogInfo("RestoreSceneToInitialState");
    // Overwrites the lists of this map with the initial ones, so the initial map must have been
    // loaded before.
    FromBinary(*GameLoader::initial_map_bin);
    RestoreScene();
}

void SerializableGameMap::DeserializeTechPoints() {
    LogInfo("Deserializing tech points, Count = ", _tech_drops.size());
    for (const SerializedTechPointDrop& record : _tech_drops) {
        const auto orb = TechPointDrop::Spawn(GUIElements::me->tech_points_spawner->prefab, record.type);
        // Only the place in the plane comes from the record; the depth is set to 0.
        if (orb) orb->object().SetPosition({record.pos, 0});
    }
}

void SerializableGameMap::ClearSceneMap() {
    GameSession::PrepareScene();
    // They live to the end of the frame, so they leave the world now: nobody is to find them, or their
    // points.
    engine::SceneObject& leaving = engine::SceneObject::Create("the former world");
    leaving.SetActive(false);
    const auto objects = AllInWorld<WorldGameObject>();
    for (auto wgo = objects.rbegin(); wgo != objects.rend(); ++wgo) {
        engine::SceneObject& object = (*wgo)->object();
        // The player stays in the world, known by the component and not by the name. An object
        // that merely has the name is logged below and leaves with the rest.
        if (object.GetComponent<PlayerComponent>()) continue;
        if (object.name().find("Player") != std::string::npos) LogError("Deleting player: ", object.name());
        object.SetParent(&leaving);
    }
    for (SimplifiedWGO* placeholder : AllInWorld<SimplifiedWGO>()) placeholder->object().SetParent(&leaving);
    // Destroying the parent takes along everything that was moved under it.
    engine::Destroy(&leaving);

    WorldMap::ClearWGOsList();
    ChunkManager::ClearChunksList();
    // The search starts at the world root, so it reaches only what stayed; objects moved out above
    // are no longer found.
    for (ChunkedGameObject* chunk : AllInWorld<ChunkedGameObject>()) chunk->ResetAtTheBeginning();
}
