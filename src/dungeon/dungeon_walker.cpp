/*
 * Moves a brush over the dungeon's grid, one action per tick, leaving corridor cells behind it and
 * stamping rooms in front of it. A tick checks the position, chooses an action, carries it out and
 * remembers whether it was a turn; the new position and direction are what the next tick judges.
 * Walkers share the grid, its statistics and the dormant sub walkers, which wake when a turn or a
 * placed room gives them a position. Placing the last room is the only way to end as correct.
 */
#include "dungeon/dungeon_walker.h"

#include <algorithm>

#include "dungeon/dungeon.h"
#include "dungeon/dungeon_pattern.h"
#include "dungeon/dungeon_random.h"

namespace {

constexpr float BRANCH_AT_TURN = 0.25f, BRANCH_AT_ROOM = 0.15f;
constexpr int TRIES_FOR_A_ROOM = 3;

}  // namespace

TYPE(SerializedWalker);

// Members are set up in the order of their declaration, so _thickness is ready when the pattern is
// looked up with it. Widths 4 and 5 both give a _thickness of 3 and a brush of 2 * 3 - 1 = 5
// cells. The settings are held by reference and have to outlive the walker.
DungeonWalker::DungeonWalker(bool is_main, Dungeon& dunge, std::vector<DungeonRoom> rooms, int corridor_width,
                             const SerializedWalker& settings)
    : is_main_walker(is_main),
      real_thickness(corridor_width),
      _dunge(dunge),
      _settings(settings),
      _thickness(corridor_width / 2 + 1),
      _pattern(DungeonPattern::GetPattern(_thickness)),
      _chances(settings.action_chances.Copy()),
      _rooms(std::move(rooms)) {
    if (is_main) cur_position = dunge.enter_to_dunge;
}

bool DungeonWalker::IsWrongWalker() const {
    return std::ranges::any_of(_rooms, [&](const DungeonRoom& room) {
        return std::min(room.size().x, room.size().y) < 2 * _thickness;
    });
}

bool DungeonWalker::GiveUp(int& reason) {
    ++reason;
    is_finished = true;
    is_correct = false;
    return false;
}

// ---- A tick ----

void DungeonWalker::CalculateTick() {
    if (IsWrongPosition()) {
        is_finished = true;
        return;
    }
    // A sub walker begins with a step away from the turn or doorway where it was woken. If that
    // way is blocked it gives up at once instead of turning.
    const bool sets_out = !is_main_walker && _placed == 0 && _cur_path == 0;
    if (sets_out && IsWrongDirection()) {
        GiveUp(_dunge.statistics.is_wrong_direction);
        return;
    }
    const ActionType action = sets_out ? ActionType::DoStep : ChooseAction();
    switch (action) {
        case ActionType::DoStep:
            if (TryDoStep()) {
                ++_cur_path;
                ++_steps_after_placed_room;
            } else {
                LogError("Can not do step!");
            }
            break;
        case ActionType::TurnLeft:
            Turn(-1);
            break;
        case ActionType::TurnRight:
            Turn(1);
            break;
        case ActionType::PlaceRoom:
            PlaceRoomOnTheWay();
            break;
        case ActionType::Finish:
            Finish();
            break;
    }
    _last_action = action;
    // A ring of the last 20 actions, in which the 21st overwrites the first. A turn that was taken
    // back counts too, so a walker stuck on blocked turns is caught by IsDeadlock.
    _turns[_actions++ % REMEMBERED] = action == ActionType::TurnLeft || action == ActionType::TurnRight;
}

ActionChances::ActionType DungeonWalker::ChooseAction() {
    if (is_main_walker && _placed == 0) return ActionType::PlaceRoom;
    // The order matters: a walk that is too long or shut in ends before anything else is weighed,
    // and a blocked way forces a turn, so the choices below start with a free way ahead.
    if (_cur_path > _settings.max_length || IsDeadlock()) return ActionType::Finish;
    if (IsWrongDirection()) return _chances.GetTurn();
    // max_steps_between_rooms acts as a lower limit here: at 3, the next room falls due after
    // three steps. Until then a turn or a room is followed by a step, and only after a step is the
    // action drawn.
    if (rooms_left() == 0 || _steps_after_placed_room < _settings.max_steps_between_rooms) {
        if (_last_action != ActionType::DoStep) return ActionType::DoStep;
        return _chances.GetAction(_cur_path > _settings.min_length);
    }
    return rooms_left() == 1 ? ActionType::Finish : ActionType::PlaceRoom;
}

void DungeonWalker::Turn(int quarters) {
    cur_direction = Turned(cur_direction, quarters);
    // A turn into a blocked way is undone without a draw for a branch. The branch gets the
    // position alone and keeps its own direction.
    if (IsWrongDirection()) {
        cur_direction = Turned(cur_direction, -quarters);
    } else if (DungeonRandom::RandomFloat(0, 1) < BRANCH_AT_TURN) {
        if (DungeonWalker* branch = _dunge.DormantWalker()) branch->cur_position = cur_position;
    }
}

void DungeonWalker::PlaceRoomOnTheWay() {
    for (int tries = 0; tries < TRIES_FOR_A_ROOM; ++tries) {
        if (TryPlaceRoom(false)) return;
        if (rooms_left() == 0 ||
            !_rooms[_placed].TryChangeRoomInterior(cur_direction, brush_width(), placed_rooms()))
            break;
    }
    // Each failure takes a step off the count, so a room that was due waits for one more step.
    // With a max_steps_between_rooms of 3 the limit is 3 / 2 = 1: two failures raise the counter
    // to 2, and the third gives up.
    if (_failed_steps_after_placed_room > _settings.max_steps_between_rooms / 2) {
        GiveUp(_dunge.statistics.wrong_position_while_plasing_room);
    } else {
        --_steps_after_placed_room;
        ++_failed_steps_after_placed_room;
    }
}

// The last room goes ahead, to the left or to the right.
void DungeonWalker::Finish() {
    if (rooms_left() != 1) {
        GiveUp(_dunge.statistics.finish_walker_but_not_placed_all_rooms);
        return;
    }
    // The turns add up: from Up, 0 stays Up, -1 gives Left, and 2 from there gives Right.
    for (const int quarters : {0, -1, 2}) {
        cur_direction = Turned(cur_direction, quarters);
        if (!TryPlaceRoom(true)) continue;
        is_finished = is_correct = true;
        return;
    }
    GiveUp(_dunge.statistics.walker_can_not_place_last_room);
}

// ---- Corridors ----

bool DungeonWalker::TryDoStep() {
    if (IsWrongPosition() || IsWrongDirection()) return false;
    for (int i = 0; i < _settings.step_length; ++i) {
        cur_position = cur_position + Ahead(cur_direction);
        if (!TryMarkStepPattern()) return GiveUp(_dunge.statistics.can_not_mark_step_pattern_after_step);
    }
    return true;
}

bool DungeonWalker::TryMarkStepPattern() {
    if (IsWrongPosition()) return false;
    for (const IntVector2 offset : _pattern.step_pattern) {
        const IntVector2 cell = cur_position + offset;
        if (_dunge.GetCellType(cell) == Dungeon::CellType::Nothing)
            _dunge.TrySetCellType(cell, Dungeon::CellType::Corridor);
    }
    return true;
}

bool DungeonWalker::IsWrongPosition() const {
    const auto [x, y] = cur_position;
    // The brush reaches _thickness - 1 cells to each side of its middle. With a _thickness of 3 on
    // a grid 100 wide, x may run from 2 to 97.
    const bool fits = std::min(x, y) >= _thickness - 1 && x <= _dunge.dungeon_width - _thickness &&
                      y <= _dunge.dungeon_height - _thickness;
    _dunge.statistics.touched_borders_6 += !fits;
    return !fits;
}

bool DungeonWalker::IsWrongDirection() const {
    const IntVector2 ahead = Ahead(cur_direction);
    // The front of the brush after a whole step: a _thickness of 3 and a step_length of 4 put it 6
    // cells ahead. On a grid 100 wide it has to stay within 1 and 98.
    const IntVector2 leading = cur_position + ahead * (_thickness + _settings.step_length - 1);
    const int reach = ahead.x ? leading.x : leading.y;
    if (reach < 1 || reach > (ahead.x ? _dunge.dungeon_width : _dunge.dungeon_height) - 2) {
        ++_dunge.statistics.touched_borders_7;
        return true;
    }
    if (!_dunge.IsEmptyCell(leading)) return true;
    for (int moved = 1; moved <= _settings.step_length; ++moved) {
        for (const IntVector2 edge : _pattern.hit_pattern[static_cast<int>(cur_direction)]) {
            if (!_dunge.IsEmptyCell(cur_position + edge + ahead * moved)) return true;
        }
    }
    return false;
}

bool DungeonWalker::IsDeadlock() {
    // Nothing is judged before 20 actions; from then on, 11 turns among them are too many. GiveUp
    // answers false, hence the negation.
    if (_actions >= REMEMBERED && _turns.count() > REMEMBERED / 2)
        return !GiveUp(_dunge.statistics.walker_is_cycled);
    bool shut_in = true;
    // The loop has to make all four turns, even after a free side is found, to bring back the old
    // direction.
    for (int i = 0; i < 4; ++i) {
        TurnLeft();
        shut_in = shut_in && IsWrongDirection();
    }
    return shut_in;
}

// ---- Rooms ----

bool DungeonWalker::TryPlaceRoom(bool last_room) {
    DungeonStatistics& statistics = _dunge.statistics;
    const auto refuse = [](int& reason) { return ++reason, false; };
    if (rooms_left() == 0) return refuse(statistics.pre_placed_all_rooms);
    if (rooms_left() == 1 && !last_room) return refuse(statistics.pre_placing_not_last_room);

    DungeonRoom& room = _rooms[_placed];
    const std::span<const IntVector2> enters =
        room.room_interior->GetPossibleEnters(Turned(cur_direction, 2), brush_width());
    if (enters.empty()) return refuse(statistics.pre_no_possible_enters);
    const auto enter = std::ranges::find_if(
        enters, [&](IntVector2 e) { return RoomCanBePlaced(room, PlaceBefore(room, e)); });
    if (enter == enters.end()) return refuse(statistics.pre_not_found_proper_enter);
    // Nobody comes into the very first room from outside.
    if (!is_main_walker || _placed > 0) room.enters_coords.push_back(*enter);

    const IntVector2 place = PlaceBefore(room, *enter), end = place + room.size();
    if (std::min(place.x, place.y) < 2 || end.x >= _dunge.dungeon_width || end.y >= _dunge.dungeon_height) {
        return refuse(statistics.touched_borders_4);
    }
    // From here on the grid is changed. A branch may take an exit first, and the walker picks from
    // those still free. _placed goes up last, so placed_rooms() leaves out a room whose later
    // steps failed.
    Occupy(room, place);
    if (!MayBranchFrom(room)) return false;
    if (!last_room && !SetNewPositionAfterRoomPlaced(room))
        return refuse(statistics.not_enough_exits_from_room);
    if (!TryMarkStepPattern()) return GiveUp(statistics.can_not_mark_step_pattern_after_room_placing);
    ++_placed;
    return true;
}

// The room's lower left cell when that doorway lines up with the corridor, one cell beyond the brush's
// middle.
IntVector2 DungeonWalker::PlaceBefore(const DungeonRoom& room, IntVector2 enter) const {
    const IntVector2 ahead = Ahead(cur_direction), across = Across(cur_direction);
    // At {50, 20} heading Up with a _thickness of 3, doorway {4, 0} gives {50 - (2 + 4), 21} =
    // {44, 21}, and the doorway spans x 48 to 52. Heading Down, a room 8 high starts at y 12, so
    // that its top row is 19.
    const int depth = ahead.x + ahead.y > 0 ? 1 : -Along(room.size(), ahead);
    return cur_position + ahead * depth - across * (_thickness - 1 + Along(enter, across));
}

bool DungeonWalker::RoomCanBePlaced(const DungeonRoom& room, IntVector2 place) const {
    const IntVector2 size = room.size();
    if (std::min(size.x, size.y) < brush_width()) {
        LogError("Wrong thickness! room.name=\"", room.room_interior->name,
                 "\"; [width, height]=", size.ToString(), "; thickness=", brush_width());
        return false;
    }
    for (int i = 0; i < _dunge.room_borders; ++i) {
        // For a room of 10 by 8 at {20, 30} the first ring runs from {19, 29} to {30, 38}, the
        // next from {18, 28} to {31, 39}.
        if (!CheckBorders(size + IntVector2{2 * i, 2 * i}, place - IntVector2{i, i})) return false;
    }
    return true;
}

// Whether the ring around this rectangle is empty, but for the walker's own corridor.
bool DungeonWalker::CheckBorders(IntVector2 size, IntVector2 place) const {
    const IntVector2 low = place - IntVector2{1, 1}, high = place + size;
    if (std::min(low.x, low.y) < 0 || high.x >= _dunge.dungeon_width - 1 ||
        high.y >= _dunge.dungeon_height - 1) {
        ++_dunge.statistics.touched_borders_5;
        return false;
    }
    for (const Direction side : DUNGEON_SIDES) {
        const IntVector2 across = Across(side);
        const IntVector2 first{side == Direction::Right ? high.x : low.x,
                               side == Direction::Up ? high.y : low.y};
        const int last = Along(high - low, across);
        for (int i = 0; i <= last; ++i) {
            const IntVector2 cell = first + across * i;
            // The corridor may cross the ring just on the side the walker comes from, over the
            // brush's width and not at a corner: offsets -2 to 2 for a _thickness of 3.
            const bool own = side == Turned(cur_direction, 2) && i != 0 && i != last &&
                             std::abs(Along(cell - cur_position, across)) < _thickness;
            if (!own && !_dunge.IsEmptyCell(cell)) return false;
        }
    }
    return true;
}

void DungeonWalker::Occupy(DungeonRoom& room, IntVector2 place) {
    _steps_after_placed_room = _failed_steps_after_placed_room = 0;
    room.is_placed = true;
    room.coords = place;
    const IntVector2 size = room.size();
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x)
            _dunge.TrySetCellType(place + IntVector2{x, y}, Dungeon::CellType::Room);
    }
}

// Perhaps starts a sub walker at an exit of its own. False when that has spoilt the try.
bool DungeonWalker::MayBranchFrom(DungeonRoom& room) {
    if (DungeonRandom::RandomFloat(0, 1) >= BRANCH_AT_ROOM) return true;
    DungeonWalker* branch = _dunge.DormantWalker();
    // Without a free exit the branch's position is untouched, so it stays dormant and the try goes
    // on.
    if (!branch || !branch->SetNewPositionAfterRoomPlaced(room) || branch->TryMarkStepPattern()) return true;
    LogInfo("Wrong placed sub walker: sub_walker=", branch->cur_position.ToString(),
            "; place_for_room=", room.coords.ToString());
    return GiveUp(_dunge.statistics.not_correctly_placed_sub_walker_after_room_placing);
}

// Draws one of the room's free exits, and stands before it facing away.
bool DungeonWalker::SetNewPositionAfterRoomPlaced(DungeonRoom& room) {
    const auto each_free_exit = [&](auto is_it) {
        for (const Direction side : DUNGEON_SIDES) {
            for (const IntVector2 exit : room.room_interior->GetPossibleEnters(side, brush_width())) {
                if (room.IsFreeEnter(exit, brush_width()) && is_it(side, exit)) return true;
            }
        }
        return false;
    };
    int count = 0;
    each_free_exit([&](Direction, IntVector2) { return ++count, false; });
    if (count == 0) return false;
    // The second pass meets the exits in the order in which they were counted: a draw of 2 lets
    // two go by and takes the third.
    int drawn = DungeonRandom::RandomInt(0, count);
    return each_free_exit([&](Direction side, IntVector2 exit) {
        if (drawn-- > 0) return false;
        cur_direction = side;
        // Exit {9, 2} on the Right side of a room at {44, 21} gives {54, 25}: one cell outside, in
        // the middle of rows 23 to 27.
        cur_position = room.coords + exit + Ahead(side) + Across(side) * (_thickness - 1);
        room.enters_coords.push_back(exit);
        return true;
    });
}
