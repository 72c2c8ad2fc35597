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
    int height() const { return height_; }

protected:
    void Above(const IExpression& child) { height_ = std::max(height_, child.height_ + 1); }

private:
    int height_ = 0;
};
using ExpressionPtr = std::unique_ptr<const IExpression>;

// What the compiler makes of a formula.
struct CompiledExpression {
    std::shared_ptr<const IExpression> root;  // none when the formula holds nothing to evaluate
    std::vector<std::string> variables;       // to which it refers, in the order of their first appearance
    bool has_effects = false;                 // whether it calls a function that changes the game
};

// The arguments of a call, none of them evaluated yet: the function decides which ones it needs, and when.
// Evaluating one that the formula doesn't give throws.
class Arguments {
public:
    Arguments(std::span<const ExpressionPtr> expressions, const Scope& scope)
        : expressions_(expressions), scope_(scope) {}

    int count() const { return static_cast<int>(expressions_.size()); }
    Value Evaluate(int index) const { return At(index).Evaluate(scope_); }
    // The text lives as long as the call.
    const std::string& EvaluateAsString(int index);
    int EvaluateAsInt(int index) const { return Evaluate(index).ToInt32(); }
    bool EvaluateAsBoolean(int index) const { return Evaluate(index).ToBoolean(); }
    float EvaluateAsFloat(int index) const { return Evaluate(index).ToSingle(); }

    // The object that the formula concerns, or none, and the formula.
    const engine::Ref<WorldGameObject>& wgo() const { return scope_.wgo; }
    std::string_view text() const { return scope_.text; }
    // For a function that takes longer than reading its arguments and making its result.
    void Spend(std::uint64_t amount) const { scope_.Spend(amount); }

private:
    const IExpression& At(int index) const;

    std::span<const ExpressionPtr> expressions_;
    const Scope& scope_;
    std::forward_list<std::string> texts_;
};

// A function that formulas can call by name.
struct ExpressionFunction {
    std::string_view name;
    Value (*invocation)(Arguments& arguments);
    int least_count = 0;
    int most_count = INT_MAX;
    bool has_effects = false;  // changes the game
};

class ConstantValueExpression : public IExpression {
public:
    explicit ConstantValueExpression(Value value) : value_(std::move(value)) {}
    Value Evaluate(const Scope&) const override { return value_; }
    const Value* Literal() const override { return &value_; }

private:
    Value value_;
};

class VariableExpression : public IExpression {
public:
    VariableExpression(std::string name, bool ignore_case)
        : name_(std::move(name)), ignore_case_(ignore_case) {}
    Value Evaluate(const Scope& scope) const override;

private:
    std::string name_;
    bool ignore_case_;
};

class FunctionExpression : public IExpression {
public:
    FunctionExpression(const ExpressionFunction& function, std::vector<ExpressionPtr> parameters);
    Value Evaluate(const Scope& scope) const override;

private:
    ExpressionFunction function_;
    std::vector<ExpressionPtr> parameters_;
};

class UnaryExpression : public IExpression {
public:
    UnaryExpression(const Operator& sign, ExpressionPtr operand);
    Value Evaluate(const Scope& scope) const override { return of_one_(operand_->Evaluate(scope)); }

private:
    Value (*of_one_)(const Value&);
    ExpressionPtr operand_;
};

class BinaryExpression : public IExpression {
public:
    BinaryExpression(const Operator& sign, ExpressionPtr left, ExpressionPtr right);
    Value Evaluate(const Scope& scope) const override;

private:
    Value (*of_two_)(const Value&, const Value&);
    bool stops_at_null_;
    ExpressionPtr left_;
    ExpressionPtr right_;
};

// Stands where the formula lacks something, and says so when it is evaluated.
class MissingExpression : public IExpression {
public:
    explicit MissingExpression(const char* message) : message_(message) {}
    Value Evaluate(const Scope& scope) const override;

private:
    const char* message_;
};
