#pragma once

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/text.h"

// The values of an enumeration that ENUM has given names: `Enum<Direction>::Parse("Up")`.
template <engine::NamedEnum T>
struct Enum {
    // The value of exactly this name. Throws when there is none.
    static T Parse(std::string_view value) {
        const engine::EnumInfo& names = DescribeEnum(T{});
        if (const engine::EnumValue* known = names.Find(value)) return static_cast<T>(known->value);
        throw std::invalid_argument(engine::Join(names.name, " has no value \"", value, "\""));
    }

    // All of them, the smallest first.
    static std::vector<T> GetValues() {
        std::vector<T> values;
        for (const engine::EnumValue& known : DescribeEnum(T{}).values)
            values.push_back(static_cast<T>(known.value));
        std::ranges::sort(values);
        return values;
    }
};
