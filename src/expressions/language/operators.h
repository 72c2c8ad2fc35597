#pragma once

#include <span>
#include <string_view>

#include "expressions/language/value.h"

// One way to write an operator of formulas.
struct Operator {
    std::string_view name;
    int level;  // the higher, the tighter it binds; equal levels group from the left
    Value (*of_two)(const Value& left, const Value& right) = nullptr;
    Value (*of_one)(const Value& operand) = nullptr;
    bool stops_at_null = false;  // null on the left is the result, and the right side is left alone
    // Of a bracket: its other half. What stands between the two is a formula of its own, and the operand.
    std::string_view closing = {};

    // The level of "+" and "-" as the sign of a number.
    static constexpr int SIGN_LEVEL = 21;
    static constexpr int CLOSING_LEVEL = 24;  // of the other half of a bracket

    static std::span<const Operator> All();
};
