#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "dungeon/dungeon_room_interior.h"

class DungeonRoom;

// Names an interior, or only the kind of one: from the first class that is left open, any will do.
struct SerializedRoom {
    std::string room_type;
    DungeonRoomInterior::RoomSize room_size = DungeonRoomInterior::RoomSize::Unknown;
    DungeonRoomInterior::BiomType biom_type = DungeonRoomInterior::BiomType::Unknown;
    std::string preset_name;

    // Whether it leaves nothing open.
    bool is_exact() const;
    // A room of this kind; what is left open takes one counted draw. None when there is no such room.
    std::optional<DungeonRoom> GetRoom() const;

    FIELDS(SerializedRoom, room_type, room_size, biom_type, preset_name)
};

// The catalogue of all interiors.
class DungeonRoomsContainer : public engine::Asset {
public:
    // An interior of the catalogue, which is loaded when it is first wanted.
    struct Entry {
        SerializedRoom room;
        const Shared<DungeonRoomInterior>& interior() const;

        mutable Shared<DungeonRoomInterior> loaded;
    };

    std::vector<SerializedRoom> rooms_list;

    // None when the game has no catalogue.
    static Shared<DungeonRoomsContainer> me();
    static bool NeedFillDictionary();
    // Groups the rooms by their classes, each in the order of its first appearance.
    static void FillRoomsDict();

    // Those of this biome, type and size, as far as they are given; nothing without a biome.
    std::span<const Entry> GetRooms(const SerializedRoom& kind) const;
    // What a draw for this kind chooses from: without a biome, all of the list.
    std::span<const Entry> GetChoices(const SerializedRoom& kind) const;
    // Takes one counted draw; nullptr, without a draw, when there is no choice.
    const Entry* GetRandomRoomName(const SerializedRoom& kind) const;

private:
    std::vector<Entry> _listed;
    std::optional<std::vector<Entry>> _rooms_dictionary;

    FIELDS(DungeonRoomsContainer, rooms_list)
};

// A room of one try: it may change its interior until it is placed, and gets its doorways then.
class DungeonRoom {
public:
    // What it was made from has to outlive it.
    DungeonRoom(Shared<DungeonRoomInterior> interior, const SerializedRoom& given);

    Shared<DungeonRoomInterior> room_interior;
    bool is_placed = false;
    IntVector2 coords;                      // of its lower left cell, once it is placed
    std::vector<IntVector2> enters_coords;  // the entrances in use, counted from there

    IntVector2 size() const { return {room_interior->room_width, room_interior->room_height}; }
    bool IsCorrectRoom() const { return room_interior && size().x >= 3 && size().y >= 3; }
    // Whether a doorway there would keep a wall between itself and those in use.
    bool IsFreeEnter(IntVector2 enter, int corridor_width) const;
    // Draws another interior of its kind that has an entrance on this side, and that neither it nor one of
    // those rooms has had.
    bool TryChangeRoomInterior(DungeonSide direction, int corridor_width,
                               std::span<const DungeonRoom> blacklist);

private:
    const SerializedRoom* _given;
    std::vector<Shared<DungeonRoomInterior>> _wrong_room_interiors;
};
