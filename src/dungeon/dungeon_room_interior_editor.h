#pragma once

#include <span>
#include <string>
#include <vector>

#include "dungeon/dungeon_room_interior.h"
#include "engine/scene/component.h"

class WorldSimpleObject;

// For those who make rooms: with the objects of an interior below it, one unit to a cell, it finds where
// corridors can meet the room. The game itself doesn't use it.
class DungeonRoomInteriorEditor : public engine::Component {
public:
    // How many cells behind a doorway have to be free; more at the bottom, where the wall hides the floor.
    static constexpr float CHECK_COLLIDER_DEPTH = 0.5f;
    static constexpr float DOWN_CHECK_COLLIDER_DEPTH = 1.25f;

    using Enters = DungeonRoomInterior::Enters;
    using Walls = std::vector<std::vector<bool>>;  // by x, then y

    std::string interior_name = "interior_name";
    DungeonRoomInterior::BiomType biom_type = DungeonRoomInterior::BiomType::Unknown;
    std::string room_type;
    DungeonRoomInterior::RoomSize room_size = DungeonRoomInterior::RoomSize::Unknown;
    int room_width = 1;
    int room_height = 1;
    std::string possible_enters_log;

    // Where straight walls stand.
    Walls GenerateInteriorMatrix(std::span<WorldSimpleObject* const> simple_objects) const;
    // Every stretch of straight wall, between the corners, that nothing blocks. No lists at all for a width
    // that doesn't fit.
    Enters FindPossibleEnters(const Walls& walls, int corridor_width) const;
    // Takes out those with something right behind them.
    void CheckPossibleEntersWithColliders(Enters& enters, int corridor_width) const;
    // No world object lies left of the room or below it.
    bool IsCorrectCoords() const;
    // Adds a line to the log for each width at which a side has no entrance.
    void PreparePossibleEntersLog(const DungeonRoomInterior& asset);

private:
    bool IsBlocked(DungeonSide side, IntVector2 enter, int corridor_width) const;

    FIELDS(DungeonRoomInteriorEditor, interior_name, biom_type, room_type, room_size, room_width, room_height)
};

// Beside an object of a room that is being made: how likely it is to be there.
class DungeonObjectChanceInspector : public engine::Component {
public:
    DungeonObjectChance dungeon_object_chance;

    FIELDS(DungeonObjectChanceInspector, dungeon_object_chance)
};
