#pragma once

#include <atomic>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "expressions/language/date_time.h"
#include "expressions/language/decimal.h"

// What a value of a formula is. The kinds stand in this order: whole numbers, numbers with a fraction,
// others.
enum class ValueKind : std::uint8_t {
    Null,
    Int8,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Single,
    Double,
    Decimal,
    Boolean,
    Character,
    DateTime,
    Text,
    Collection,
};

inline bool IsInteger(ValueKind kind) { return kind >= ValueKind::Int8 && kind <= ValueKind::UInt64; }
inline bool IsReal(ValueKind kind) { return kind >= ValueKind::Single && kind <= ValueKind::Decimal; }
inline bool IsNumber(ValueKind kind) { return kind >= ValueKind::Int8 && kind <= ValueKind::Decimal; }
// "int", "decimal", "bool": how messages call it.
std::string_view NameOf(ValueKind kind);

// A value of a formula: it carries its kind, and the kinds decide what an operator does. Only texts and
// collections take memory of their own; their copies share it.
//
// The conversions take null for 0, false or an empty text, and round to whole numbers with halves to the even
// one. They throw std::invalid_argument for what has no meaning, std::overflow_error for what has no room.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool value) : Value(ValueKind::Boolean, value) {}
    Value(char16_t value) : Value(ValueKind::Character, value) {}
    Value(std::int8_t value) : Value(ValueKind::Int8, value) {}
    Value(std::uint8_t value) : Value(ValueKind::UInt8, value) {}
    Value(std::int16_t value) : Value(ValueKind::Int16, value) {}
    Value(std::uint16_t value) : Value(ValueKind::UInt16, value) {}
    Value(std::int32_t value) : Value(ValueKind::Int32, value) {}
    Value(std::uint32_t value) : Value(ValueKind::UInt32, value) {}
    Value(std::int64_t value) : Value(ValueKind::Int64, value) {}
    Value(std::uint64_t value) : Value(ValueKind::UInt64, static_cast<std::int64_t>(value)) {}
    Value(float value) : _kind(ValueKind::Single) { _data.single = value; }
    Value(double value) : _kind(ValueKind::Double) { _data.real = value; }
    Value(const Decimal& value) : _kind(ValueKind::Decimal) { _data.decimal = value; }
    Value(const DateTime& value) : _kind(ValueKind::DateTime) { _data.date = value; }
    Value(std::string text);
    Value(const char* text) : Value(std::string(text)) {}
    Value(std::vector<Value> elements);
    template <class T>
    Value(T*) = delete;  // would become a truth value

    Value(const Value& other) : _data(other._data), _kind(other._kind) {
        if (IsShared()) ++_data.content->users;
    }
    Value(Value&& other) noexcept : _data(other._data), _kind(other._kind) { other._kind = ValueKind::Null; }
    Value& operator=(Value other) noexcept {
        std::swap(_data, other._data);
        std::swap(_kind, other._kind);
        return *this;
    }
    ~Value() {
        if (IsShared()) Release();
    }

    ValueKind kind() const { return _kind; }
    bool IsNull() const { return _kind == ValueKind::Null; }
    // Whether it has elements: a text has its characters.
    bool IsCollection() const { return IsShared(); }
    std::vector<Value> Elements() const;
    // How many bytes a text holds, or how many elements a collection.
    std::size_t ContentSize() const { return _data.content->text.size() + _data.content->elements.size(); }

    // What it holds, for a value of just this kind. Whole numbers of all sizes are read with integer().
    std::int64_t integer() const { return _data.integer; }
    float single() const { return _data.single; }
    double real() const { return _data.real; }
    const Decimal& decimal() const { return _data.decimal; }
    const std::string& text() const { return _data.content->text; }

    bool ToBoolean() const;
    std::int32_t ToInt32() const;
    std::uint16_t ToUInt16() const;
    float ToSingle() const;
    double ToDouble() const;
    Decimal ToDecimal() const;
    DateTime ToDateTime() const;
    std::string ToText() const;
    Value To(ValueKind kind) const;

private:
    struct Content {
        std::string text;
        std::vector<Value> elements;
        std::atomic<std::uint32_t> users = 1;
    };
    union Data {
        Data() : integer(0) {}
        std::int64_t integer;
        float single;
        double real;
        Decimal decimal;
        DateTime date;
        Content* content;
    };

    Value(ValueKind kind, std::int64_t value) : _kind(kind) { _data.integer = value; }
    bool IsShared() const { return _kind >= ValueKind::Text; }
    void Release();
    template <std::integral T>
    T ToInteger() const;
    [[noreturn]] void FailToBecome(ValueKind kind) const;

    Data _data;
    ValueKind _kind = ValueKind::Null;
};
