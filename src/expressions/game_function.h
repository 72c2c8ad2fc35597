#pragma once

#include <memory>

#include "expressions/language/expression_parser.h"

// A function of the game that formulas call by name. One line in any .cpp of the game adds it to the language
// of all expression fields:
//
//     const GameFunction get_day("GetDay", [](Arguments&) -> Value { return SmartExpression::save()->day; });
//
// One that changes the game says so with GameFunction::CHANGES, so that a tooltip never calls it, and one
// that tells whether an object takes what the player carries with GameFunction::TAKES_CARRIED.
class GameFunction {
public:
    enum Kind : unsigned { READS = 0, CHANGES = 1, TAKES_CARRIED = 2 };

    GameFunction(const char* name, Value (*invocation)(Arguments& arguments), Kind kind = READS);

    // The language of the expression fields: all built-in functions and those of the game.
    static const std::shared_ptr<const ExpressionParser>& Language();
};
