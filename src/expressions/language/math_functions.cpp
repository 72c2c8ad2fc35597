/*
 * Offers mathematical functions to formulas as a table of names, function pointers and argument
 * counts. Each function evaluates its own arguments and returns a new value, keeping no state.
 * Plain functions of doubles are wrapped by two templates, while those that depend on the kind of
 * their argument look at it themselves.
 */
#include <cmath>
#include <stdexcept>

#include "engine/core/numbers.h"
#include "expressions/language/built_in_functions.h"

namespace {

// The wrapped function is a template parameter, so each instance is an ordinary function that fits
// the table. Input outside its domain doesn't throw: Sqrt of -1 gives NaN.
template <double (*calculate)(double)>
Value OfOne(Arguments& arguments) {
    return calculate(arguments.Evaluate(0).ToDouble());
}

template <double (*calculate)(double, double)>
Value OfTwo(Arguments& arguments) {
    // C++ leaves the order of evaluating call arguments open. Storing the first one makes sure
    // that it is evaluated, and fails, before the second.
    const double first = arguments.Evaluate(0).ToDouble();
    return calculate(first, arguments.Evaluate(1).ToDouble());
}

double LogarithmTo(double number, double base) { return std::log(number) / std::log(base); }

// The smallest whole number has no positive counterpart and stays as it is.
template <class Result>
Value Magnitude(std::int64_t number) {
    // Negating without a sign avoids signed overflow. For 8 bits, -5 gives 5, while -128 gives
    // 128, which the cast wraps back to -128.
    return static_cast<Result>(number < 0 ? 0 - static_cast<std::uint64_t>(number) : number);
}

Value Abs(Arguments& arguments) {
    const Value value = arguments.Evaluate(0);
    switch (value.kind()) {
        case ValueKind::Int8:
            return Magnitude<std::int8_t>(value.integer());
        case ValueKind::Int16:
            return Magnitude<std::int16_t>(value.integer());
        // Unsigned kinds move to the next wider signed one, which holds all their values.
        case ValueKind::UInt16:
        case ValueKind::Int32:
            return Magnitude<std::int32_t>(value.integer());
        case ValueKind::UInt32:
        case ValueKind::Int64:
            return Magnitude<std::int64_t>(value.integer());
        case ValueKind::Single:
            return std::abs(value.single());
        case ValueKind::Double:
            return std::abs(value.real());
        case ValueKind::Decimal:
            return value.decimal().Abs();
        default:
            return nullptr;
    }
}

Value Sign(Arguments& arguments) {
    const Value value = arguments.Evaluate(0);
    const bool has_none = value.kind() == ValueKind::UInt8 || value.kind() == ValueKind::UInt64;
    if (!IsNumber(value.kind()) || has_none) return nullptr;
    if (value.kind() == ValueKind::Decimal) return value.decimal() > 0 ? 1 : value.decimal() < 0 ? -1 : 0;
    const double number = value.ToDouble();
    // NaN is neither above nor below 0 and would otherwise pass for 0.
    if (std::isnan(number)) throw std::domain_error("What is no number has no sign.");
    return number > 0 ? 1 : number < 0 ? -1 : 0;
}

Value Ceiling(Arguments& arguments) {
    const Value value = arguments.Evaluate(0);
    // Decimals stay decimals; whole numbers come back as doubles.
    if (value.kind() == ValueKind::Decimal) return value.decimal().Ceiling();
    return std::ceil(value.ToDouble());
}

Value Round(Arguments& arguments) {
    const double number = arguments.Evaluate(0).ToDouble();
    const int digits = arguments.EvaluateAsInt(1);
    if (digits < 0 || digits > 15) throw std::out_of_range("Round takes 0 to 15 digits.");
    // Written as a negation so that NaN, for which every such comparison is false, also returns
    // here.
    if (!(std::abs(number) < 1e16)) return number;  // has no fraction
    const double scale = std::pow(10.0, digits);
    // 1.26 with 1 digit becomes 12.6, rounds to 13 and returns as 1.3.
    return engine::RoundEven(number * scale) / scale;
}

// The two numbers are the least and most arguments. FunctionExpression checks them before the
// call, so Round can count on its second argument.
constexpr ExpressionFunction MATH_FUNCTIONS[] = {
    {"Abs", Abs, 1, 1},
    {"Acos", OfOne<std::acos>, 1, 1},
    {"Asin", OfOne<std::asin>, 1, 1},
    {"Atan", OfOne<std::atan>, 1, 1},
    {"Ceiling", Ceiling, 1, 1},
    {"Cos", OfOne<std::cos>, 1, 1},
    {"Exp", OfOne<std::exp>, 1, 1},
    {"Floor", OfOne<std::floor>, 1, 1},
    {"IEEERemainder", OfTwo<std::remainder>, 2, 2},
    {"Log10", OfOne<std::log10>, 1, 1},
    {"Log", OfTwo<LogarithmTo>, 2, 2},
    {"Pow", OfTwo<std::pow>, 2, 2},
    {"Round", Round, 2, 2},
    {"Sign", Sign, 1, 1},
    {"Sin", OfOne<std::sin>, 1, 1},
    {"Sqrt", OfOne<std::sqrt>, 1, 1},
    {"Tan", OfOne<std::tan>, 1, 1},
    {"Truncate", OfOne<std::trunc>, 1, 1},
};

}  // namespace

std::span<const ExpressionFunction> MathFunctions() { return MATH_FUNCTIONS; }
