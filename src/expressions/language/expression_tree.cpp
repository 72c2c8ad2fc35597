/*
 * Evaluates a formula's tree from the root down: each node asks the children it needs for their
 * values, passing on its own scope, and combines them through function pointers that it copied
 * from an operator or function entry. Constructors take over finished children and derive the
 * node's height from them, so a tree is built from the leaves up. The scope collects the work
 * done, also across formulas reached through variables, and too much of it ends the evaluation
 * with an exception.
 */
#include "expressions/language/expression_tree.h"

#include "engine/core/text.h"
#include "expressions/language/expression.h"
#include "expressions/language/spelling.h"
#include "expressions/language/zelvic_exception.h"

namespace {

constexpr int MAX_DEPTH = 8;
constexpr std::uint64_t MAX_EFFORT = 250'000;

}  // namespace

// Adds before it tests: exactly 250,000 still passes, 250,001 throws.
void Scope::Spend(std::uint64_t amount) const {
    effort += amount;
    if (effort > MAX_EFFORT) throw ZelvicException("The expression takes too much work.");
}

const IExpression& Arguments::At(int index) const {
    if (index >= count())
        throw ParameterCountMismatchException(engine::Join("Argument ", index + 1, " is missing."));
    return *_expressions[index];
}

const std::string& Arguments::EvaluateAsString(int index) {
    const IExpression& argument = At(index);
    const Value* literal = argument.Literal();
    if (literal && literal->kind() == ValueKind::Text) return literal->text();
    // A list never moves its elements, so texts handed out earlier stay valid when the function
    // asks for another.
    return _texts.emplace_front(argument.Evaluate(_scope).ToText());
}

Value VariableExpression::Evaluate(const Scope& scope) const {
    if (scope.variables) {
        for (const auto& [name, variable] : *scope.variables) {
            if (name != _name && !(_ignore_case && SameIgnoringCase(name, _name))) continue;
            if (const Value* value = std::get_if<Value>(&variable)) return *value;
            // The outermost formula has depth 0, so one at depth 8 may still read plain values but
            // not open another formula. That ends a circle such as a variable that refers to
            // itself.
            if (scope.depth == MAX_DEPTH)
                throw std::invalid_argument("The variable '" + _name + "' leads in circles.");
            Scope inner = scope;
            ++inner.depth;
            Value result = std::get<std::shared_ptr<Expression>>(variable)->Evaluate(inner);
            // The copy began with the effort spent so far. Without taking its sum back, work done
            // inside variables would go uncounted.
            scope.effort = inner.effort;
            return result;
        }
    }
    throw std::invalid_argument("The variable '" + _name + "' has not been supplied.");
}

FunctionExpression::FunctionExpression(const ExpressionFunction& function,
                                       std::vector<ExpressionPtr> parameters)
    : _function(function), _parameters(std::move(parameters)) {
    for (const ExpressionPtr& parameter : _parameters) Above(*parameter);
}

Value FunctionExpression::Evaluate(const Scope& scope) const {
    Arguments arguments(_parameters, scope);
    if (arguments.count() < _function.least_count || arguments.count() > _function.most_count) {
        const bool exact = _function.most_count != INT_MAX;
        throw ParameterCountMismatchException(engine::Join(_function.name,
                                                           exact ? "() takes only " : "() expects at least ",
                                                           _function.least_count, " argument(s)"));
    }
    Value result = _function.invocation(arguments);
    if (result.IsCollection()) scope.Spend(result.ContentSize());
    return result;
}

UnaryExpression::UnaryExpression(const Operator& sign, ExpressionPtr operand)
    : _of_one(sign.of_one), _operand(std::move(operand)) {
    // The parameter is empty after the move, so the height must come from the member.
    Above(*_operand);
}

BinaryExpression::BinaryExpression(const Operator& sign, ExpressionPtr left, ExpressionPtr right)
    : _of_two(sign.of_two),
      _stops_at_null(sign.stops_at_null),
      _left(std::move(left)),
      _right(std::move(right)) {
    Above(*_left);
    Above(*_right);
}

Value BinaryExpression::Evaluate(const Scope& scope) const {
    const Value left = _left->Evaluate(scope);
    // With a null on the left, a comparison gives null and never evaluates its right side. Other
    // operators evaluate both sides, even when the left one settles the result.
    Value result = _stops_at_null && left.IsNull() ? Value() : _of_two(left, _right->Evaluate(scope));
    if (result.IsCollection()) scope.Spend(result.ContentSize());
    return result;
}

// Thrown only when this place is reached: the branch that If3 doesn't choose may be missing.
Value MissingExpression::Evaluate(const Scope&) const { throw MissingParticipantException(_message); }
