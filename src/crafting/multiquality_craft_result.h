#pragma once

#include <array>

#include "engine/core/fields.h"

// What decides how good a crafted thing becomes, and the chances of one, two and three stars.
struct MultiqualityCraftResult {
    float value_items = 0;
    float value_perks = 0;
    float value_difficulty = 0;
    float qp_1 = 0;
    float qp_2 = 0;
    float qp_3 = 0;

    float value_items_and_perks_sum() const { return value_items + value_perks; }
    float value_result() const { return value_items_and_perks_sum() - value_difficulty; }
    std::array<float, 3> quality_probabilities() const { return {qp_1, qp_2, qp_3}; }
    void SetProbabilities(float p1, float p2, float p3) {
        qp_1 = p1;
        qp_2 = p2;
        qp_3 = p3;
    }

    FIELDS(MultiqualityCraftResult, value_items, value_perks, value_difficulty, qp_1, qp_2, qp_3)
};
