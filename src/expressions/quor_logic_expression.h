#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"

class GameRes;

// One part of a QuorLogicExpression: the name of a value, or an operator.
struct QuorLogicExpressionPart {
    enum class Target : int { None, Object, Subject };

    std::string expr;
    Target target = Target::None;  // whose value it is; None stands for the globals

    FIELDS(QuorLogicExpressionPart, expr, target)
};
ENUM(QuorLogicExpressionPart::Target, None, Object, Subject);

// A condition over three value sets. Its parts are read strictly from left to right: a value is true above 0,
// "&" and "|" join it to what came before.
class QuorLogicExpression {
public:
    bool Evaluate(const GameRes& globals, const GameRes& obj, const GameRes& subj) const;

private:
    std::vector<QuorLogicExpressionPart> _s;

    FIELDS(QuorLogicExpression, _s)
};
