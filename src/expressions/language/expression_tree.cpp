#include "expressions/language/expression_tree.h"

#include "engine/core/text.h"
#include "expressions/language/expression.h"
#include "expressions/language/spelling.h"
#include "expressions/language/zelvic_exception.h"

namespace {

constexpr int MAX_DEPTH = 8;
constexpr std::uint64_t MAX_EFFORT = 250'000;

}  // namespace

void Scope::Spend(std::uint64_t amount) const {
    effort += amount;
    if (effort > MAX_EFFORT) throw ZelvicException("The expression takes too much work.");
}

const IExpression& Arguments::At(int index) const {
    if (index >= count())
        throw ParameterCountMismatchException(engine::Join("Argument ", index + 1, " is missing."));
    return *expressions_[index];
}

const std::string& Arguments::EvaluateAsString(int index) {
    const IExpression& argument = At(index);
    const Value* literal = argument.Literal();
    if (literal && literal->kind() == ValueKind::Text) return literal->text();
    return texts_.emplace_front(argument.Evaluate(scope_).ToText());
}

Value VariableExpression::Evaluate(const Scope& scope) const {
    if (scope.variables) {
        for (const auto& [name, variable] : *scope.variables) {
            if (name != name_ && !(ignore_case_ && SameIgnoringCase(name, name_))) continue;
            if (const Value* value = std::get_if<Value>(&variable)) return *value;
            if (scope.depth == MAX_DEPTH)
                throw std::invalid_argument("The variable '" + name_ + "' leads in circles.");
            Scope inner = scope;
            ++inner.depth;
            Value result = std::get<std::shared_ptr<Expression>>(variable)->Evaluate(inner);
            scope.effort = inner.effort;
            return result;
        }
    }
    throw std::invalid_argument("The variable '" + name_ + "' has not been supplied.");
}

FunctionExpression::FunctionExpression(const ExpressionFunction& function,
                                       std::vector<ExpressionPtr> parameters)
    : function_(function), parameters_(std::move(parameters)) {
    for (const ExpressionPtr& parameter : parameters_) Above(*parameter);
}

Value FunctionExpression::Evaluate(const Scope& scope) const {
    Arguments arguments(parameters_, scope);
    if (arguments.count() < function_.least_count || arguments.count() > function_.most_count) {
        const bool exact = function_.most_count != INT_MAX;
        throw ParameterCountMismatchException(engine::Join(function_.name,
                                                           exact ? "() takes only " : "() expects at least ",
                                                           function_.least_count, " argument(s)"));
    }
    Value result = function_.invocation(arguments);
    if (result.IsCollection()) scope.Spend(result.ContentSize());
    return result;
}

UnaryExpression::UnaryExpression(const Operator& sign, ExpressionPtr operand)
    : of_one_(sign.of_one), operand_(std::move(operand)) {
    Above(*operand_);
}

BinaryExpression::BinaryExpression(const Operator& sign, ExpressionPtr left, ExpressionPtr right)
    : of_two_(sign.of_two),
      stops_at_null_(sign.stops_at_null),
      left_(std::move(left)),
      right_(std::move(right)) {
    Above(*left_);
    Above(*right_);
}

Value BinaryExpression::Evaluate(const Scope& scope) const {
    const Value left = left_->Evaluate(scope);
    Value result = stops_at_null_ && left.IsNull() ? Value() : of_two_(left, right_->Evaluate(scope));
    if (result.IsCollection()) scope.Spend(result.ContentSize());
    return result;
}

Value MissingExpression::Evaluate(const Scope&) const { throw MissingParticipantException(message_); }
