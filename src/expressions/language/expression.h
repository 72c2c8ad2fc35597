#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "expressions/language/expression_parser.h"

// One formula: a text that is compiled when it is first needed and can then be evaluated any number of times.
// Whatever goes wrong in it leaves as a ZelvicException.
class Expression {
public:
    explicit Expression(std::string text, ZelvicOptions options = ZelvicOptions::None);
    // A formula that may call all functions of this parser.
    Expression(std::string text, std::shared_ptr<const ExpressionParser> parser)
        : _text(std::move(text)), _parser(std::move(parser)) {}

    // Adds a function for this formula alone.
    void RegisterFunction(const ExpressionFunction& function);

    const std::string& text() const { return _text; }
    // The names of the variables in the formula, in the order of their first appearance.
    const std::vector<std::string>& ReferencedVariables();
    // Those of all functions that it calls, together.
    unsigned FunctionMarks();

    Value Evaluate() { return Evaluate(Scope()); }
    Value Evaluate(const Variables& variables) { return Evaluate(Scope{.variables = &variables}); }
    Value Evaluate(const Scope& scope);
    // Returns at once. A thread in the background evaluates a copy and calls back once, with the message of
    // an error or with the result. Not for formulas that touch the game.
    void EvaluateAsync(std::function<void(const std::string& error, const Value& result)> callback,
                       Variables variables = {}) const;

private:
    const CompiledExpression& Compiled();

    std::string _text;
    std::shared_ptr<const ExpressionParser> _parser;
    CompiledExpression _compiled;
};
