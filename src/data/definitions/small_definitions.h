#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/game_res.h"

// What working at an object gives the player.
class WorkDefinition : public BalanceBaseObject {
public:
    GameRes reward;

    FIELDS(WorkDefinition, reward)
};

// A kind of goods, by which vendors choose what they trade. The heavier one is shown first.
class ProductTypeDefinition : public BalanceBaseObject {
public:
    int sort_weight = 0;

    FIELDS(ProductTypeDefinition, sort_weight)
};

// A place to fish, and how far one can cast there: near, middle, far.
class ReservoirsDefinition : public BalanceBaseObject {
public:
    std::array<bool, 3> dist_avaliables{};

    FIELDS(ReservoirsDefinition, dist_avaliables)
};
