/*
 * Builds, shares and converts the values that formulas work with. A Value pairs its kind with a
 * union, so the kind alone tells which member may be read. Texts and collections point to a
 * counted Content that their copies share. Whole numbers are reached through a double or a
 * Decimal, which is then checked against the range of the target, and To turns the C++ type of
 * each result back into a kind.
 */
#include "expressions/language/value.h"

#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "expressions/language/spelling.h"

std::string_view NameOf(ValueKind kind) {
    // Indexed by the number of the kind, so the order has to follow ValueKind.
    constexpr std::string_view NAMES[] = {"null", "sbyte", "byte",  "short", "ushort",    "int",
                                          "uint", "long",  "ulong", "float", "double",    "decimal",
                                          "bool", "char",  "date",  "text",  "collection"};
    return NAMES[static_cast<int>(kind)];
}

// A new Content starts with users at 1, this value's own share. The half that isn't used stays
// empty, which lets ContentSize add up both.
Value::Value(std::string text) : _kind(ValueKind::Text) { _data.content = new Content{std::move(text), {}}; }

Value::Value(std::vector<Value> elements) : _kind(ValueKind::Collection) {
    _data.content = new Content{{}, std::move(elements)};
}

void Value::Release() {
    // Only for shared kinds. The counter is atomic, so of several threads letting go at once just
    // one sees it reach 0 and deletes.
    if (--_data.content->users == 0) delete _data.content;
}

std::vector<Value> Value::Elements() const {
    // Other kinds have no Content behind the union, so IsCollection has to hold before this call.
    if (_kind != ValueKind::Text) return _data.content->elements;
    std::vector<Value> characters;
    // One element per UTF-16 unit, so a character beyond 0xFFFF gives two.
    for (const char16_t unit : engine::ToUtf16(text())) characters.emplace_back(unit);
    return characters;
}

void Value::FailToBecome(ValueKind kind) const {
    const std::string value =
        _kind == ValueKind::Text ? "'" + text() + "'" : engine::Join("A ", NameOf(_kind));
    throw std::invalid_argument(engine::Join(value, " can't be read as ", NameOf(kind), "."));
}

bool Value::ToBoolean() const {
    if (IsInteger(_kind) || _kind == ValueKind::Boolean) return _data.integer != 0;
    switch (_kind) {
        case ValueKind::Null:
            return false;
        case ValueKind::Single:
            return _data.single != 0;
        case ValueKind::Double:
            return _data.real != 0;
        case ValueKind::Decimal:
            return _data.decimal != 0;
        case ValueKind::Text:
            // A number in a text is no truth value: " TRUE " is read, but "1" falls through to the
            // failure.
            if (SameIgnoringCase(Trimmed(text()), "true")) return true;
            if (SameIgnoringCase(Trimmed(text()), "false")) return false;
            [[fallthrough]];
        default:
            FailToBecome(ValueKind::Boolean);
    }
}

double Value::ToDouble() const {
    switch (_kind) {
        case ValueKind::Single:
            return _data.single;
        case ValueKind::Double:
            return _data.real;
        case ValueKind::Decimal:
            return _data.decimal.ToDouble();
        case ValueKind::UInt64:
            // Held as the same bits in a signed integer: the largest value, 2^64 - 1, lies there
            // as -1 and needs the cast back.
            return static_cast<double>(static_cast<std::uint64_t>(_data.integer));
        case ValueKind::Text:
            if (const std::optional<double> number = ReadDouble(text())) return *number;
            [[fallthrough]];
        case ValueKind::Character:
        case ValueKind::DateTime:
        case ValueKind::Collection:
            FailToBecome(ValueKind::Double);
        default:
            return static_cast<double>(_data.integer);
    }
}

float Value::ToSingle() const {
    return _kind == ValueKind::Single ? _data.single : static_cast<float>(ToDouble());
}

Decimal Value::ToDecimal() const {
    switch (_kind) {
        case ValueKind::Single:
            return Decimal::FromFloat(_data.single);
        case ValueKind::Double:
            return Decimal::FromDouble(_data.real);
        case ValueKind::Decimal:
            return _data.decimal;
        case ValueKind::UInt64:
            return static_cast<std::uint64_t>(_data.integer);
        case ValueKind::Text:
            if (const std::optional<Decimal> number = ReadDecimal(text())) return *number;
            [[fallthrough]];
        case ValueKind::Character:
        case ValueKind::DateTime:
        case ValueKind::Collection:
            FailToBecome(ValueKind::Decimal);
        default:
            return _data.integer;
    }
}

template <std::integral T>
T Value::ToInteger() const {
    using Limits = std::numeric_limits<T>;
    if (_kind == ValueKind::Single || _kind == ValueKind::Double) {
        const double whole = engine::RoundEven(ToDouble());
        // The upper bound is 2^digits, exclusive, since the maximum of a 64-bit type has no exact
        // double and would round up out of range. For int, 2147483647.4 becomes 2147483647 and
        // fits, while 2147483647.5 rounds to the even 2147483648 and doesn't. NaN fails the
        // comparisons and ends in the overflow error.
        if (whole >= static_cast<double>(Limits::min()) && whole < std::ldexp(1.0, Limits::digits)) {
            return static_cast<T>(whole);
        }
    } else {
        // ToDecimal refuses characters, so their code is used directly: 'A' gives 65.
        const Decimal number = _kind == ValueKind::Character ? Decimal(_data.integer) : ToDecimal();
        // A text has to be whole already: "2.0" passes and "2.5" is refused, while a Decimal of
        // 2.5 gets past this check.
        if (_kind == ValueKind::Text && number != number.Round()) FailToBecome(Value(T{}).kind());
        if (const auto whole = number.ToInteger(Decimal(Limits::min()), Decimal(Limits::max()))) {
            return static_cast<T>(*whole);
        }
    }
    throw std::overflow_error(engine::Join(ToText(), " is too large for ", NameOf(Value(T{}).kind()), "."));
}

std::int32_t Value::ToInt32() const {
    return _kind == ValueKind::Int32 ? static_cast<std::int32_t>(_data.integer) : ToInteger<std::int32_t>();
}

std::uint16_t Value::ToUInt16() const { return ToInteger<std::uint16_t>(); }

DateTime Value::ToDateTime() const {
    if (_kind == ValueKind::DateTime) return _data.date;
    if (_kind == ValueKind::Text) {
        if (const std::optional<DateTime> date = DateTime::FromText(text())) return *date;
    }
    FailToBecome(ValueKind::DateTime);
}

std::string Value::ToText() const {
    switch (_kind) {
        case ValueKind::Null:
            return {};
        case ValueKind::Single:
            return engine::ToText(_data.single);
        case ValueKind::Double:
            return engine::ToText(_data.real);
        case ValueKind::Decimal:
            return _data.decimal.ToText();
        case ValueKind::Boolean:
            return _data.integer ? "True" : "False";
        case ValueKind::Character: {
            const char16_t unit = static_cast<char16_t>(_data.integer);
            return engine::FromUtf16({&unit, 1});
        }
        case ValueKind::DateTime:
            return _data.date.ToText();
        case ValueKind::Text:
            return text();
        case ValueKind::UInt64:
            return std::to_string(static_cast<std::uint64_t>(_data.integer));
        case ValueKind::Collection:
            FailToBecome(ValueKind::Text);
        default:
            return std::to_string(_data.integer);
    }
}

Value Value::To(ValueKind kind) const {
    // Also the only way to get null, a character or a collection from this method, as the default
    // below refuses those kinds.
    if (kind == _kind) return *this;
    switch (kind) {
        case ValueKind::Int8:
            // The return type picks the constructor of Value and with it the kind of the result:
            // std::int8_t gives Int8.
            return ToInteger<std::int8_t>();
        case ValueKind::UInt8:
            return ToInteger<std::uint8_t>();
        case ValueKind::Int16:
            return ToInteger<std::int16_t>();
        case ValueKind::UInt16:
            return ToInteger<std::uint16_t>();
        case ValueKind::Int32:
            return ToInteger<std::int32_t>();
        case ValueKind::UInt32:
            return ToInteger<std::uint32_t>();
        case ValueKind::Int64:
            return ToInteger<std::int64_t>();
        case ValueKind::UInt64:
            return ToInteger<std::uint64_t>();
        case ValueKind::Single:
            return ToSingle();
        case ValueKind::Double:
            return ToDouble();
        case ValueKind::Decimal:
            return ToDecimal();
        case ValueKind::Boolean:
            return ToBoolean();
        case ValueKind::DateTime:
            return ToDateTime();
        case ValueKind::Text:
            return ToText();
        default:
            FailToBecome(kind);
    }
}
