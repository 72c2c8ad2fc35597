#pragma once

#include <string>

#include "engine/core/fields.h"

// Why the tries of one generation have failed: what a designer reads when a preset takes too many.
struct DungeonStatistics {
    // Why a whole try was given up.
    int finish_main_walker_by_iterator = 0;
    int main_walker_is_not_correct = 0;
    int finish_sub_walker_by_iterator = 0;
    int sub_walker_is_not_correct = 0;

    // What a walker has met with.
    int is_wrong_direction = 0;
    int wrong_position_while_plasing_room = 0;
    int pre_placed_all_rooms = 0;
    int pre_placing_not_last_room = 0;
    int pre_no_possible_enters = 0;
    int pre_not_found_proper_enter = 0;
    int finish_walker_but_not_placed_all_rooms = 0;
    int walker_can_not_place_last_room = 0;
    int not_correctly_placed_sub_walker_after_room_placing = 0;
    int not_enough_exits_from_room = 0;
    int can_not_mark_step_pattern_after_room_placing = 0;
    int walker_is_cycled = 0;
    int can_not_mark_step_pattern_after_step = 0;

    // The edge of the grid was in the way of
    int touched_borders_1 = 0;  // setting a cell
    int touched_borders_2 = 0;  // reading one
    int touched_borders_3 = 0;  // asking whether one is empty
    int touched_borders_4 = 0;  // a room
    int touched_borders_5 = 0;  // the rings around a room
    int touched_borders_6 = 0;  // a walker's brush
    int touched_borders_7 = 0;  // a step

    void SetDefault() { *this = {}; }
    std::string ToString() const;

    // Those of the text, in its order.
    FIELDS(DungeonStatistics, finish_main_walker_by_iterator, main_walker_is_not_correct,
           finish_sub_walker_by_iterator, sub_walker_is_not_correct, is_wrong_direction,
           wrong_position_while_plasing_room, pre_placed_all_rooms, pre_placing_not_last_room,
           pre_no_possible_enters, pre_not_found_proper_enter, finish_walker_but_not_placed_all_rooms,
           walker_can_not_place_last_room, not_correctly_placed_sub_walker_after_room_placing,
           not_enough_exits_from_room, can_not_mark_step_pattern_after_room_placing, walker_is_cycled,
           can_not_mark_step_pattern_after_step)
};
