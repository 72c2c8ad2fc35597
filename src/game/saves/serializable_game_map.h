#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

struct SerializableSpawner;
struct SerializableWGO;
struct SerializedTechPointDrop;

// A picture of the world, from which its scene can be built again: every world object but the player, the
// places where mobs come from, and the orbs that lie around.
class SerializableGameMap {
public:
    SerializableGameMap();
    SerializableGameMap(const SerializableGameMap& other);
    SerializableGameMap& operator=(const SerializableGameMap& other);
    ~SerializableGameMap();

    const std::vector<SerializableWGO>& wgos() const { return _wgos; }

    // Takes the scene as it is now. At the start of the program objects forget their hit points, so that a
    // new game takes them from the definitions.
    void SaveSceneToMe(bool at_game_start);
    // The same, as bytes or as JSON.
    std::string ToBinary(bool at_game_start);
    std::string ToJSON(bool at_game_start);
    // Throws a std::runtime_error when the bytes are no map.
    void FromBinary(std::string_view data);
    void FromJSON(const std::string& json);

    // Builds the world anew. The orbs come later, with the start of play.
    void RestoreScene();
    void RestoreSceneToInitialState();
    void DeserializeTechPoints();
    // Takes the world objects out of the scene.
    void ClearSceneMap();

private:
    std::vector<SerializableWGO> _wgos;
    std::vector<SerializableSpawner> _spawners;
    std::vector<SerializedTechPointDrop> _tech_drops;

    FIELDS(SerializableGameMap, _wgos, _spawners, _tech_drops)
};
