/*
 * Defines what each operator of the formula language does, in a table that pairs every spelling
 * with its level and its functions for two operands or one. The nodes of the expression tree copy
 * these function pointers and call them with operands already evaluated. Many entries are wrapped
 * so that they also work through collections element by element; the arithmetic and comparisons
 * themselves are left to Numbers and Comparison.
 */
#include "expressions/language/operators.h"

#include <algorithm>

#include "expressions/language/numbers.h"

namespace {

using Calculation = Value (*)(const Value& left, const Value& right);

// Goes through collections element by element; one value goes with each element of the other side. A text is
// the collection of its characters.
Value ForEachElement(const Value& left, const Value& right, Calculation calculate) {
    const std::vector<Value> lefts = left.IsCollection() ? left.Elements() : std::vector<Value>();
    const std::vector<Value> rights = right.IsCollection() ? right.Elements() : std::vector<Value>();
    // Two collections of different lengths have no pairing, so the whole result is null.
    if (lefts.size() != rights.size() && !lefts.empty() && !rights.empty()) return nullptr;
    std::vector<Value> results(std::max(lefts.size(), rights.size()));
    for (std::size_t i = 0; i < results.size(); ++i) {
        // [1, 2] + 10 gives [11, 12], and [1, 2] + [10, 20] gives [11, 22].
        results[i] = calculate(lefts.empty() ? left : lefts[i], rights.empty() ? right : rights[i]);
    }
    return results;
}

// Makes an element-wise version of a calculation that is still a plain function for the table. It
// goes one level deep.
template <Calculation calculate>
Value Each(const Value& left, const Value& right) {
    if (left.IsCollection() || right.IsCollection()) return ForEachElement(left, right, calculate);
    return calculate(left, right);
}

Value Add(const Value& left, const Value& right) {
    // Only a text on the left joins: "a" + 1 gives "a1". This must come before Each, which would
    // take the text apart.
    if (left.kind() == ValueKind::Text) return left.text() + right.ToText();
    return Each<Numbers::Add>(left, right);
}

// Whole numbers divide into fractions.
Value Divide(const Value& left, const Value& right) {
    if (left.IsNull() || right.IsNull() || IsReal(left.kind()) || IsReal(right.kind())) {
        return Numbers::Divide(left, right);
    }
    // One double is enough to make the calculation real: 7 / 2 gives 3.5, and 1 / 0 gives infinity
    // where whole numbers would throw.
    return Numbers::Divide(left.ToDouble(), right);
}

// Both operands were evaluated before the call, so && here saves no more than a conversion.
Value And(const Value& left, const Value& right) { return left.ToBoolean() && right.ToBoolean(); }
Value Or(const Value& left, const Value& right) { return left.ToBoolean() || right.ToBoolean(); }
Value NullCoalescing(const Value& left, const Value& right) { return left.IsNull() ? right : left; }

// Bits are those of 16-bit numbers.
Value BitwiseAnd(const Value& left, const Value& right) { return left.ToUInt16() & right.ToUInt16(); }
Value BitwiseOr(const Value& left, const Value& right) { return left.ToUInt16() | right.ToUInt16(); }
Value BitwiseXOr(const Value& left, const Value& right) { return left.ToUInt16() ^ right.ToUInt16(); }
Value LeftShift(const Value& left, const Value& right) {
    // The number is widened first, so bits may move beyond the 16th. The mask keeps the distance
    // below 32, as C++ requires: shifting 1 by 33 shifts it by 1 and gives 2.
    return static_cast<std::int32_t>(std::uint32_t{left.ToUInt16()} << (right.ToUInt16() & 31));
}
Value RightShift(const Value& left, const Value& right) { return left.ToUInt16() >> (right.ToUInt16() & 31); }

// Equality answers for null too: null = null is true and null = 5 is false.
Value Equal(const Value& left, const Value& right) { return Comparison::AreEqual(left, right); }
Value NotEqual(const Value& left, const Value& right) { return !Comparison::AreEqual(left, right); }

template <bool (*holds)(int order)>
Value Compare(const Value& left, const Value& right) {
    // A null on the left never arrives, because the entries that use this function set the flag
    // that makes BinaryExpression stop there.
    if (right.IsNull()) return nullptr;
    return holds(Comparison::CompareUsingMostPreciseType(left, right));
}
bool IsLess(int order) { return order < 0; }
bool IsGreater(int order) { return order > 0; }
bool IsLessOrEqual(int order) { return order <= 0; }
bool IsGreaterOrEqual(int order) { return order >= 0; }

Value Plus(const Value& operand) { return Numbers::Add(0, operand); }
// Subtracting from an Int32 0 lets a UInt32 of 5 become -5 as Int64, while a UInt64 throws.
Value Minus(const Value& operand) { return Numbers::Subtract(0, operand); }
// Null stays null instead of becoming true.
Value Not(const Value& operand) { return operand.IsNull() ? operand : Value(!operand.ToBoolean()); }

// A null pointer marks a missing use: "!" has no form with two operands, "*" none with one.
constexpr Operator OPERATORS[] = {
    {"||", 1, Each<Or>},
    {"or", 1, Each<Or>},
    {"&&", 2, Each<And>},
    {"and", 2, Each<And>},
    {"=", 3, Equal},
    {"==", 3, Equal},
    {"!=", 4, NotEqual},
    {"<>", 4, NotEqual},
    {"<", 5, Compare<IsLess>, nullptr, true},
    {">", 6, Compare<IsGreater>, nullptr, true},
    {"<=", 7, Compare<IsLessOrEqual>, nullptr, true},
    {">=", 8, Compare<IsGreaterOrEqual>, nullptr, true},
    {"!", 9, nullptr, Not},
    {"not", 9, nullptr, Not},
    {"|", 10, Each<BitwiseOr>},
    {"^", 11, Each<BitwiseXOr>},
    {"&", 12, Each<BitwiseAnd>},
    {"<<", 13, Each<LeftShift>},
    {">>", 13, Each<RightShift>},
    {"+", 15, Add, Plus},
    {"-", 15, Each<Numbers::Subtract>, Minus},
    {"−", 15, Each<Numbers::Subtract>, Minus},
    {"*", 17, Each<Numbers::Multiply>},
    {"×", 17, Each<Numbers::Multiply>},
    {"%", 18, Each<Numbers::Modulus>},
    {"mod", 18, Each<Numbers::Modulus>},
    {"/", 19, Each<Divide>},
    {"÷", 19, Each<Divide>},
    {"??", 20, Each<NullCoalescing>},
    {.name = "(", .level = 23, .closing = ")"},
    {")", Operator::CLOSING_LEVEL},
};

}  // namespace

// The table lives as long as the program, so the span stays valid.
std::span<const Operator> Operator::All() { return OPERATORS; }
