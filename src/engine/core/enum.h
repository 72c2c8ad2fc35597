#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <type_traits>

#include "engine/core/macros.h"

namespace engine {

struct EnumValue {
    std::string_view name;
    std::int64_t value;
};

// The names of an enumeration, in the order of its declaration.
struct EnumInfo {
    std::string_view name;
    std::span<const EnumValue> values;

    // The name of a value, or an empty text.
    std::string_view NameOf(std::int64_t value) const {
        for (const EnumValue& known : values) {
            if (known.value == value) return known.name;
        }
        return {};
    }
    const EnumValue* Find(std::string_view wanted) const {
        for (const EnumValue& known : values) {
            if (known.name == wanted) return &known;
        }
        return nullptr;
    }
};

template <class E>
concept Enumeration = std::is_enum_v<E>;

// An enumeration that ENUM has given names.
template <class E>
concept NamedEnum = Enumeration<E> && requires(E e) {
    { DescribeEnum(e) } -> std::same_as<const EnumInfo&>;
};

template <NamedEnum E>
std::string_view EnumName(E value) {
    return DescribeEnum(value).NameOf(static_cast<std::int64_t>(value));
}

// Gives an enumeration its names: ENUM(Direction, None, Right, Up) after it, in its header and namespace.
#define ENUM(Enum, ...)                                                                      \
    inline const ::engine::EnumInfo& DescribeEnum(Enum) {                                    \
        using Described = Enum;                                                              \
        static constexpr ::engine::EnumValue values[] = {FOR_EACH(ENUM_VALUE, __VA_ARGS__)}; \
        static constexpr ::engine::EnumInfo info{#Enum, values};                             \
        return info;                                                                         \
    }                                                                                        \
    static_assert(true)
#define ENUM_VALUE(name) {#name, static_cast<std::int64_t>(Described::name)},

}  // namespace engine
