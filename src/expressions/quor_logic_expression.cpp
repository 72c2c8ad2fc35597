/*
 * Evaluates a condition given as a flat list of names and operators, in one pass that carries the
 * result so far and the operator waiting for its right side. Names are looked up in the set that
 * their target selects.
 */
#include "expressions/quor_logic_expression.h"

#include "data/game_res.h"
#include "engine/core/log.h"

TYPE(QuorLogicExpressionPart);
TYPE(QuorLogicExpression);

bool QuorLogicExpression::Evaluate(const GameRes& globals, const GameRes& obj, const GameRes& subj) const {
    using enum QuorLogicExpressionPart::Target;
    // An empty list is true.
    bool result = true;
    std::string pending;
    std::string read;
    for (const auto& [expr, target] : _s) {
        if (expr.empty()) continue;
        read += expr;
        if (expr.find_first_of("&|") != std::string::npos) {
            // Two operators in a row make the whole condition false.
            if (!pending.empty()) {
                engine::LogError("Error evaluating logical expression: ", read);
                return false;
            }
            pending = expr;
            continue;
        }
        const bool value = (target == Object ? obj : target == Subject ? subj : globals).Get(expr) > 0;
        if (pending.empty()) {
            result = value;
        } else if (pending == "&" || pending == "&&") {
            // No operator binds tighter: with a and b true and c false, "a | b & c" is false.
            result = result && value;
        } else if (pending == "|" || pending == "||") {
            result = result || value;
        }
        pending.clear();
    }
    engine::LogInfo("Eval logic expr : ", read, " = ", result);
    return result;
}
