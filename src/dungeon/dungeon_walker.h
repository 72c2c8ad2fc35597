#pragma once

#include <bitset>
#include <span>
#include <vector>

#include "dungeon/action_chances.h"
#include "dungeon/dungeon_room.h"
#include "dungeon/dungeon_side.h"

class Dungeon;
struct DungeonPattern;

// What a preset says of one walker.
struct SerializedWalker {
    int thickness = 4;  // the width of corridors in cells; the main walker's counts for all
    int step_length = 4;
    int max_steps_between_rooms = 3;
    int min_length = 32;  // in steps
    int max_length = 512;
    std::vector<SerializedRoom> rooms;  // in the order of placing
    ActionChances action_chances;

    FIELDS(SerializedWalker, thickness, step_length, max_steps_between_rooms, min_length, max_length, rooms,
           action_chances)
};

// Carves a corridor through the grid, tick by tick, and places its rooms along it; the last one ends its
// walk. The main walker starts at the entrance, a sub walker waits until another one branches.
class DungeonWalker {
public:
    using Direction = DungeonSide;

    // `corridor_width` may be even: the brush is then one cell wider, which the dungeon takes off in the end.
    DungeonWalker(bool is_main, Dungeon& dunge, std::vector<DungeonRoom> rooms, int corridor_width,
                  const SerializedWalker& settings);

    const bool is_main_walker;
    const int real_thickness;  // the corridor's width as it was asked for
    bool is_finished = false;
    bool is_correct = false;  // it has placed its last room
    Direction cur_direction = Direction::Up;
    IntVector2 cur_position{-1, -1};  // the middle of the brush

    bool dormant() const { return cur_position.x == -1 || cur_position.y == -1; }
    std::span<const DungeonRoom> placed_rooms() const { return {_rooms.data(), _placed}; }
    // Some room is too small for its corridors.
    bool IsWrongWalker() const;

    // Chooses an action and does it.
    void CalculateTick();

    bool TryDoStep();
    void TurnLeft() { cur_direction = Turned(cur_direction, -1); }
    void TurnRight() { cur_direction = Turned(cur_direction, 1); }
    bool TryMarkStepPattern();
    // The brush doesn't fit into the grid.
    bool IsWrongPosition() const;
    // A step would come too near to the edge or to what is carved already.
    bool IsWrongDirection() const;
    // There is no way on, or it only goes round and round.
    bool IsDeadlock();
    // Puts the next room right before it and, unless that is the last, goes out through one of its exits.
    bool TryPlaceRoom(bool last_room);

private:
    using ActionType = ActionChances::ActionType;
    static constexpr std::size_t REMEMBERED = 20;  // actions

    ActionType ChooseAction();
    void Turn(int quarters);
    void PlaceRoomOnTheWay();
    void Finish();
    // Ends it as incorrect, and counts why. Answers false.
    bool GiveUp(int& reason);
    std::size_t rooms_left() const { return _rooms.size() - _placed; }
    int brush_width() const { return 2 * _thickness - 1; }

    IntVector2 PlaceBefore(const DungeonRoom& room, IntVector2 enter) const;
    bool RoomCanBePlaced(const DungeonRoom& room, IntVector2 place) const;
    bool CheckBorders(IntVector2 size, IntVector2 place) const;
    void Occupy(DungeonRoom& room, IntVector2 place);
    bool MayBranchFrom(DungeonRoom& room);
    bool SetNewPositionAfterRoomPlaced(DungeonRoom& room);

    Dungeon& _dunge;
    const SerializedWalker& _settings;
    const int _thickness;
    const DungeonPattern& _pattern;
    ActionChances _chances;
    std::vector<DungeonRoom> _rooms;
    std::size_t _placed = 0;

    int _cur_path = 0;  // steps
    int _steps_after_placed_room = 0;
    int _failed_steps_after_placed_room = 0;
    std::size_t _actions = 0;
    ActionType _last_action = ActionType::Finish;
    std::bitset<REMEMBERED> _turns;  // which of the last actions were turns
};
