#pragma once

#include <string>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"
#include "expressions/smart_expression.h"

// Something that is with the player for a while and changes what the player can do.
class BuffDefinition : public BalanceBaseObject {
public:
    bool is_hidden = false;
    GameRes res;             // given at the start and taken back at the end
    SmartExpression length;  // minutes
    bool do_not_show_timer = false;
    float tick_period = 0;  // seconds; 0 means no ticks
    SmartExpression se_start;
    SmartExpression se_finish;
    SmartExpression se_tick;
    Id<Named::Picture> custom_icon;
    GameRes condition_player_res;  // it comes by itself when the player has all this
    float craft_q = 0;             // what it adds to the quality of the crafts that use it

    std::string GetIconName() const { return custom_icon.Or("b_" + id); }
    std::string GetLocalizedName() const;
    // Empty when nothing is told about it.
    std::string GetDescriptionIfExists() const;

    FIELDS(BuffDefinition, is_hidden, res, length, do_not_show_timer, tick_period, se_start, se_finish,
           se_tick, custom_icon, condition_player_res, craft_q)
};
