/*
 * Calculates with and compares pairs of values whose kinds may differ. Arithmetic first settles
 * nulls, texts and NaN, then lets a table of rules choose a common kind, converts both operands to
 * it and calculates in the matching C++ type. Comparisons choose their common kind by a different,
 * shorter list, and the maximum and minimum simply use the kind of their first operand. All of
 * them end in the same comparison of two values of one kind. Nothing is remembered between calls.
 */
#include "expressions/language/numbers.h"

#include <cmath>
#include <stdexcept>

#include "engine/core/text.h"
#include "expressions/language/spelling.h"

namespace {

bool HasSign(ValueKind kind) {
    return kind == ValueKind::Int8 || kind == ValueKind::Int16 || kind == ValueKind::Int32 ||
           kind == ValueKind::Int64;
}

// The kind in which two values are calculated, or Null when that gives nothing.
ValueKind ResultKind(char sign, ValueKind a, ValueKind b) {
    using enum ValueKind;
    const auto either = [&](ValueKind kind) { return a == kind || b == kind; };
    // Always throws; the return type only lets it stand in the conditional expressions below.
    const auto fail = [&]() -> ValueKind {
        throw std::invalid_argument(engine::Join("Operator '", sign,
                                                 "' can't be applied to operands of types '", NameOf(a),
                                                 "' and '", NameOf(b), "'"));
    };
    // From here on the first rule that fits wins, so the order of these lines is part of the
    // rules.
    if (!(IsNumber(a) || a == Boolean) || !(IsNumber(b) || b == Boolean)) return Null;
    // A boolean never calculates, but fails in two ways: true * 2 gives null, while true + 2 and 2
    // * true throw.
    if (either(Boolean)) return a == Boolean && sign != '+' && sign != '-' ? Null : fail();
    if (either(Decimal)) {
        if (!either(Single) && !either(Double)) return Decimal;
        if (sign == '%') return fail();
        // The side matters here: a decimal times a double is a decimal, a double times a decimal
        // is a double. A sum is a decimal either way.
        return sign == '+' || a == Decimal ? Decimal : Double;
    }
    if (either(Double)) return Double;
    if (either(Single)) return Single;
    // Only kinds are known here, not values, so UInt64 with a signed kind throws even if the
    // signed number is positive.
    if (either(UInt64)) return HasSign(a) || HasSign(b) ? fail() : UInt64;
    if (either(Int64)) return Int64;
    // UInt32 with Int32 needs Int64 to hold the range of both.
    if (either(UInt32)) return HasSign(a) || HasSign(b) ? Int64 : UInt32;
    // Narrow kinds widen before calculating: two Int8 of 100 add up to 200 instead of wrapping.
    return Int32;
}

template <char sign, class T>
T Calculate(const T& a, const T& b) {
    if constexpr (std::is_integral_v<T>) {
        if constexpr (sign == '/' || sign == '%') {
            // Only whole numbers need this test. A float or double divided by 0 gives an infinity
            // or NaN.
            if (b == 0) throw std::domain_error("Division by zero.");
            // The smallest number divided by -1 doesn't fit its type, which C++ leaves undefined.
            // Subtracting from 0 wraps instead, so -2147483648 / -1 stays -2147483648. Unsigned
            // types are left out because their T(-1) is the largest number.
            if (std::is_signed_v<T> && b == T(-1)) return sign == '/' ? Calculate<'-', T>(0, a) : T(0);
            return sign == '/' ? a / b : a % b;
        }
        // Whole numbers wrap around.
        const auto x = static_cast<std::make_unsigned_t<T>>(a);
        const auto y = static_cast<std::make_unsigned_t<T>>(b);
        // Unsigned arithmetic wraps by definition where signed overflow would be undefined:
        // 2147483647 + 1 gives -2147483648.
        return static_cast<T>(sign == '+' ? x + y : sign == '-' ? x - y : x * y);
    } else if constexpr (sign == '%') {
        // The % operator doesn't compile for float and double. The result of fmod takes the sign
        // of the left operand: -7 % 3 gives -1.
        if constexpr (std::is_floating_point_v<T>)
            return std::fmod(a, b);
        else
            return a % b;
    } else {
        return sign == '+' ? a + b : sign == '-' ? a - b : sign == '*' ? a * b : a / b;
    }
}

// A text or character as the number that it spells.
Value ConvertIfString(const Value& value) {
    // Goes through a text, so that the character '7' is read just like the text "7".
    if (value.kind() == ValueKind::Character) return Value(value.ToText()).ToDecimal();
    return value.kind() == ValueKind::Text ? Value(value.ToDecimal()) : value;
}

bool IsString(const Value& value) {
    return value.kind() == ValueKind::Text || value.kind() == ValueKind::Character;
}

bool IsNaN(const Value& value) { return value.kind() == ValueKind::Double && std::isnan(value.real()); }

template <char sign>
Value Arithmetic(const Value& a, const Value& b) {
    // Most of what formulas calculate: values of the player with each other and with whole numbers.
    if (a.kind() == ValueKind::Single) {
        // A shortcut past the checks below; ResultKind would choose Single for both of these pairs
        // too.
        if (b.kind() == ValueKind::Single) return Calculate<sign>(a.single(), b.single());
        if (b.kind() == ValueKind::Int32) return Calculate<sign>(a.single(), static_cast<float>(b.integer()));
    }
    // Stands before the conversion, so null with a text gives null without the text being read as
    // a number.
    if (a.IsNull() || b.IsNull()) return nullptr;
    // Repeats at most once, because converted operands are decimals. The text "2" times 3 is thus
    // calculated as a decimal.
    if (IsString(a) || IsString(b)) return Arithmetic<sign>(ConvertIfString(a), ConvertIfString(b));
    // Stands before ResultKind, so a double NaN comes back even beside a boolean, which would
    // otherwise throw.
    if (IsNaN(a)) return a;
    if (IsNaN(b)) return b;
    switch (ResultKind(sign, a.kind(), b.kind())) {
        case ValueKind::Int32:
            return Calculate<sign, std::int32_t>(a.integer(), b.integer());
        case ValueKind::UInt32:
            return Calculate<sign, std::uint32_t>(a.integer(), b.integer());
        case ValueKind::Int64:
            return Calculate<sign, std::int64_t>(a.integer(), b.integer());
        case ValueKind::UInt64:
            return Calculate<sign, std::uint64_t>(a.integer(), b.integer());
        case ValueKind::Single:
            return Calculate<sign>(a.ToSingle(), b.ToSingle());
        case ValueKind::Double:
            return Calculate<sign>(a.ToDouble(), b.ToDouble());
        case ValueKind::Decimal:
            return Calculate<sign>(a.ToDecimal(), b.ToDecimal());
        default:
            return nullptr;
    }
}

template <class T>
int Order(const T& a, const T& b) {
    return a < b ? -1 : a > b ? 1 : 0;
}

// No number stands before all others.
int OrderReals(double a, double b) {
    // Plain comparisons with NaN are all false and would make it equal to every number. Here NaN
    // against 5 gives -1 and two NaN give 0, a consistent order that sorted containers can rely
    // on.
    if (std::isnan(a) || std::isnan(b)) return Order(!std::isnan(a), !std::isnan(b));
    return Order(a, b);
}

// As in a dictionary: "apple", "Apple", "Banana".
int OrderTexts(std::string_view a, std::string_view b) {
    const auto order = [&](auto change) {
        for (std::size_t i = 0; i < a.size() && i < b.size(); ++i) {
            const int result = Order(change(a[i]), change(b[i]));
            if (result != 0) return result;
        }
        return Order(a.size(), b.size());
    };
    const int result = order(SmallLetter);
    // Reached only when the texts differ in nothing but case. The sign is turned because 'a' (97)
    // has a higher code than 'A' (65) but should come first. The result is 0 only for identical
    // texts, so equality respects case.
    return result != 0 ? result : -order([](unsigned char c) { return int{c}; });
}

// Both values must have the same kind, since only that of the first is looked at.
int CompareSameKind(const Value& a, const Value& b) {
    switch (a.kind()) {
        case ValueKind::UInt64:
            // As signed numbers, those from 2^63 up would come before 0.
            return Order(static_cast<std::uint64_t>(a.integer()), static_cast<std::uint64_t>(b.integer()));
        case ValueKind::Single:
        case ValueKind::Double:
            return OrderReals(a.ToDouble(), b.ToDouble());
        case ValueKind::Decimal:
            return Order(a.decimal(), b.decimal());
        case ValueKind::DateTime:
            return Order(a.ToDateTime(), b.ToDateTime());
        case ValueKind::Text:
            return OrderTexts(a.text(), b.text());
        case ValueKind::Collection:
            throw std::invalid_argument("Collections can't be compared.");
        default:
            return Order(a.integer(), b.integer());
    }
}

ValueKind MostPreciseType(ValueKind a, ValueKind b) {
    using enum ValueKind;
    // The order of the list decides: Int64 with Double is compared as Int64, Text with Decimal as
    // Text.
    for (ValueKind common : {Int64, Double, Boolean, DateTime, Text, Decimal}) {
        if (a == common || b == common) return common;
    }
    return a;
}

Value Extreme(const Value& a, const Value& b, int wanted) {
    if (!IsNumber(a.kind())) return nullptr;
    Value other = b.To(a.kind());
    // The converted second value wins only if it lies strictly beyond the first, with 1 for a
    // maximum and -1 for a minimum. At a tie the first stays.
    return CompareSameKind(other, a) == wanted ? other : a;
}

}  // namespace

Value Numbers::Add(const Value& a, const Value& b) { return Arithmetic<'+'>(a, b); }
Value Numbers::Subtract(const Value& a, const Value& b) { return Arithmetic<'-'>(a, b); }
Value Numbers::Multiply(const Value& a, const Value& b) { return Arithmetic<'*'>(a, b); }
Value Numbers::Divide(const Value& a, const Value& b) { return Arithmetic<'/'>(a, b); }
Value Numbers::Modulus(const Value& a, const Value& b) { return Arithmetic<'%'>(a, b); }

Value Numbers::Max(const Value& a, const Value& b) {
    if (a.IsNull() || b.IsNull()) return nullptr;
    return Extreme(ConvertIfString(a), ConvertIfString(b), 1);
}

Value Numbers::Min(const Value& a, const Value& b) {
    // The other value still goes through the conversion, so the minimum of null and the text "5"
    // is the decimal 5. Two nulls give null.
    if (a.IsNull()) return ConvertIfString(b);
    if (b.IsNull()) return ConvertIfString(a);
    return Extreme(ConvertIfString(a), ConvertIfString(b), -1);
}

int Comparison::CompareUsingMostPreciseType(const Value& a, const Value& b) {
    if (a.kind() == b.kind()) return CompareSameKind(a, b);
    // The most frequent comparison: a value of the player with a whole number.
    if (a.kind() == ValueKind::Single && b.kind() == ValueKind::Int32) {
        // Gives what the list would: neither kind is in it, so the kind of the first, Single,
        // applies.
        return OrderReals(a.single(), static_cast<float>(b.integer()));
    }
    const ValueKind kind = MostPreciseType(a.kind(), b.kind());
    return CompareSameKind(a.To(kind), b.To(kind));
}

bool Comparison::AreEqual(const Value& a, const Value& b) {
    // The comparison below needs two values that are not null.
    if (a.IsNull() || b.IsNull()) return a.IsNull() && b.IsNull();
    return CompareUsingMostPreciseType(a, b) == 0;
}
