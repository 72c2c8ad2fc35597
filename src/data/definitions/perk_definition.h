#pragma once

#include <string>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"

// A lasting gift of a technology to the player.
class PerkDefinition : public BalanceBaseObject {
public:
    GameRes output_res;  // what the player gains at once
    Id<Named::Picture> icon;
    float stars = 0;  // what it adds to the quality of the crafts that use it
    bool show = true;

    std::string GetIcon() const { return icon.Or("i_" + id); }
    std::string GetDescriptionIfExists() const;

    FIELDS(PerkDefinition, output_res, icon, stars, show)
};
