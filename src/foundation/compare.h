/*
 * Applies a comparison that is picked by a value at run time. Floats and Integers each settle by
 * their own rule whether the two numbers are equal and hand the answer to Numbers, which picks the
 * result.
 */
#pragma once

#include <stdexcept>

#include "engine/core/enum.h"
#include "foundation/extention_tools.h"

// Compares two numbers in a way that content chooses.
namespace Compare {

enum class CompareType : int { Equal, More, Less, MoreEqual, LessEqual, NotEqual };
ENUM(CompareType, Equal, More, Less, MoreEqual, LessEqual, NotEqual);

// `equal` decides Equal and NotEqual; the other four compare the numbers directly.
template <class Number>
bool Numbers(CompareType comp, Number v1, Number v2, bool equal) {
    switch (comp) {
        case CompareType::Equal:
            return equal;
        case CompareType::More:
            return v1 > v2;
        case CompareType::Less:
            return v1 < v2;
        case CompareType::MoreEqual:
            return v1 >= v2;
        case CompareType::LessEqual:
            return v1 <= v2;
        case CompareType::NotEqual:
            return !equal;
    }
    // Reached by a number outside the enum.
    throw std::invalid_argument(engine::Join("Unknown compare type: ", comp));
}

// Floats that differ by almost nothing are equal.
inline bool Floats(CompareType comp, float v1, float v2) {
    return Numbers(comp, v1, v2, ExtentionTools::EqualsTo(v1, v2));
}
inline bool Integers(CompareType comp, int v1, int v2) { return Numbers(comp, v1, v2, v1 == v2); }

}  // namespace Compare
