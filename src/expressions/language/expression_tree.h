#pragma once

#include <algorithm>
#include <climits>
#include <forward_list>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/tracked.h"
#include "expressions/language/operators.h"
#include "expressions/language/value.h"

class Expression;
class WorldGameObject;

// Named values that a formula may refer to as [name]. A variable may be a formula itself.
using Variables = std::map<std::string, std::variant<Value, std::shared_ptr<Expression>>, std::less<>>;

// What a formula is evaluated for. Each evaluation has its own.
struct Scope {
    const Variables* variables = nullptr;
    engine::Ref<WorldGameObject> wgo;  // the object that the formula concerns, or none
    std::string_view text;             // the formula
    int depth = 0;                     // how many formulas led here through their variables
    mutable std::uint64_t effort = 0;  // what has been spent so far

    // A short formula can make long texts and go through them again and again. That is counted, about one for
    // each character or element, and throws before the game would stand still.
    void Spend(std::uint64_t amount) const;
};

// A node of a compiled formula. It never changes, so one tree serves any number of evaluations.
class IExpression {
public:
    virtual ~IExpression() = default;
    virtual Value Evaluate(const Scope& scope) const = 0;
    // The value of a literal; nullptr for all else.
    virtual const Value* Literal() const { return nullptr; }

    // How many nodes lie between this one and its farthest leaf.
    int height() const { return _height; }

protected:
    void Above(const IExpression& child) { _height = std::max(_height, child._height + 1); }

private:
    int _height = 0;
};
using ExpressionPtr = std::unique_ptr<const IExpression>;

// What the compiler makes of a formula.
struct CompiledExpression {
    std::shared_ptr<const IExpression> root;  // none when the formula holds nothing to evaluate
    std::vector<std::string> variables;       // to which it refers, in the order of their first appearance
    unsigned marks = 0;                       // of all functions that it calls
};

// The arguments of a call, none of them evaluated yet: the function decides which ones it needs, and when.
// Evaluating one that the formula doesn't give throws.
class Arguments {
public:
    Arguments(std::span<const ExpressionPtr> expressions, const Scope& scope)
        : _expressions(expressions), _scope(scope) {}

    int count() const { return static_cast<int>(_expressions.size()); }
    Value Evaluate(int index) const { return At(index).Evaluate(_scope); }
    // The text lives as long as the call.
    const std::string& EvaluateAsString(int index);
    int EvaluateAsInt(int index) const { return Evaluate(index).ToInt32(); }
    bool EvaluateAsBoolean(int index) const { return Evaluate(index).ToBoolean(); }
    float EvaluateAsFloat(int index) const { return Evaluate(index).ToSingle(); }

    // The object that the formula concerns, or none, and the formula.
    const engine::Ref<WorldGameObject>& wgo() const { return _scope.wgo; }
    std::string_view text() const { return _scope.text; }
    // For a function that takes longer than reading its arguments and making its result.
    void Spend(std::uint64_t amount) const { _scope.Spend(amount); }

private:
    const IExpression& At(int index) const;

    std::span<const ExpressionPtr> _expressions;
    const Scope& _scope;
    std::forward_list<std::string> _texts;
};

// A function that formulas can call by name.
struct ExpressionFunction {
    std::string_view name;
    Value (*invocation)(Arguments& arguments);
    int least_count = 0;
    int most_count = INT_MAX;
    unsigned marks = 0;  // bits by which the host knows its kind
};

class ConstantValueExpression : public IExpression {
public:
    explicit ConstantValueExpression(Value value) : _value(std::move(value)) {}
    Value Evaluate(const Scope&) const override { return _value; }
    const Value* Literal() const override { return &_value; }

private:
    Value _value;
};

class VariableExpression : public IExpression {
public:
    VariableExpression(std::string name, bool ignore_case)
        : _name(std::move(name)), _ignore_case(ignore_case) {}
    Value Evaluate(const Scope& scope) const override;

private:
    std::string _name;
    bool _ignore_case;
};

class FunctionExpression : public IExpression {
public:
    FunctionExpression(const ExpressionFunction& function, std::vector<ExpressionPtr> parameters);
    Value Evaluate(const Scope& scope) const override;

private:
    ExpressionFunction _function;
    std::vector<ExpressionPtr> _parameters;
};

class UnaryExpression : public IExpression {
public:
    UnaryExpression(const Operator& sign, ExpressionPtr operand);
    Value Evaluate(const Scope& scope) const override { return _of_one(_operand->Evaluate(scope)); }

private:
    Value (*_of_one)(const Value&);
    ExpressionPtr _operand;
};

class BinaryExpression : public IExpression {
public:
    BinaryExpression(const Operator& sign, ExpressionPtr left, ExpressionPtr right);
    Value Evaluate(const Scope& scope) const override;

private:
    Value (*_of_two)(const Value&, const Value&);
    bool _stops_at_null;
    ExpressionPtr _left;
    ExpressionPtr _right;
};

// Stands where the formula lacks something, and says so when it is evaluated.
class MissingExpression : public IExpression {
public:
    explicit MissingExpression(const char* message) : _message(message) {}
    Value Evaluate(const Scope& scope) const override;

private:
    const char* _message;
};
