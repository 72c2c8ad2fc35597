#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "dungeon/dungeon_side.h"
#include "engine/resources/asset.h"
#include "foundation/text/engine_words.h"

class MobSpawner;
class SavedDungeonObject;
class Tileset;
struct SerializedRoom;

struct DungeonObjectChance {
    float chance = 1;  // that it is there
    FIELDS(DungeonObjectChance, chance)
};

// One object of a room: a thing to touch, a piece of wall or floor, or a spawner.
struct SerializedWGO {
    enum class WorldObjectType : int { Unknown, WGO, WSO, MobSpawner };

    std::string id;            // of a world object, or the name of a template
    glm::vec2 coordinates{0};  // in cells of the room
    int divider = 1;
    float floor_line = 0;
    glm::vec3 local_scale{0};
    WorldObjectType obj_type = WorldObjectType::Unknown;
    // Ids and counts of what a world object holds; a spawner's id and its chance to spawn.
    std::vector<std::string> s_params;
    std::vector<float> f_params;
    int variation = 0;
    int variation_2 = 0;
    DungeonObjectChance dungeon_object_chance;
    ItemPtr data;

    FIELDS(SerializedWGO, id, coordinates, divider, floor_line, local_scale, obj_type, s_params, f_params,
           variation, variation_2, dungeon_object_chance, data)
};
ENUM(SerializedWGO::WorldObjectType, Unknown, WGO, WSO, MobSpawner);

// A hand-made room of the dungeon: its objects, and where corridors may meet it. An entrance is the first
// cell of a doorway on its border; the doorway runs on from there, up or to the right.
class DungeonRoomInterior : public engine::Asset {
public:
    enum class BiomType : int { Unknown = -1, Simple, Mine, Cave, Stony };
    enum class RoomSize : int { Unknown = -1, Tiny, Small, Medium, Big, Huge };
    static constexpr int TINY_ROOM = 8, SMALL_ROOM = 11, MEDIUM_ROOM = 14, BIG_ROOM = 17, HUGE_ROOM = 20;
    static constexpr int NARROWEST = 3, WIDEST = 7;  // the corridors that it has entrances for
    static constexpr const char* DOORS_CONTAINS_THIS_WORDS = "dungeon_exit";

    // One list for each side, in the order of DUNGEON_SIDES.
    using Enters = std::vector<IntVectors>;

    std::string preset_name = "RoomInterior";
    int room_height = 5;
    int room_width = 5;
    std::vector<SerializedWGO> interior_objects;
    Enters possible_enters_3, possible_enters_4, possible_enters_5, possible_enters_6, possible_enters_7;

    // The interior that the record names; none, after an error, when there is no such file.
    static Shared<DungeonRoomInterior> GetRoomInterior(const SerializedRoom& room);
    static RoomSize GetRoomSize(int width, int height);

    std::span<const IntVector2> GetPossibleEnters(DungeonSide side, int corridor_width) const;
    void SetPossibleEnters(Enters enters, int corridor_width);
    bool HaveAnyPossibleEnter() const;
    bool HaveAnyPossibleEnter(int corridor_width) const;
    // Takes its size from its objects.
    void RecalcHeightAndWidth();

    // How one room of a level is to be drawn.
    struct Placing {
        glm::vec2 offset{0};
        std::span<const IntVector2> enters_coords;  // the doorways to cut
        int enter_thickness = 0;
        Shared<Tileset> tileset;
        // What has stayed of the level; with none, all is there.
        const std::vector<SavedDungeonObject>* saved_objs = nullptr;
        bool is_first_room = false;               // of its walker: its door is the way out, not the way down
        Ref<engine::SceneObject> enter_to_dunge;  // is moved to the way out
    };
    // Makes its objects below the parent; answers the spawners among them.
    std::vector<Ref<MobSpawner>> DrawRoom(engine::SceneObject& parent, Placing placing) const;

    FIELDS(DungeonRoomInterior, preset_name, room_height, room_width, interior_objects, possible_enters_3,
           possible_enters_4, possible_enters_5, possible_enters_6, possible_enters_7)
};
ENUM(DungeonRoomInterior::BiomType, Unknown, Simple, Mine, Cave, Stony);
ENUM(DungeonRoomInterior::RoomSize, Unknown, Tiny, Small, Medium, Big, Huge);
