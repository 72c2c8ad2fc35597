#pragma once

#include "expressions/language/value.h"

// Arithmetic over values of any two kinds. The pair decides the kind of the result: whole numbers stay whole
// and wrap around in their width, decimals stay decimals. Null on either side gives null, texts count as the
// numbers they spell, and what can't be calculated gives null or throws.
namespace Numbers {

Value Add(const Value& a, const Value& b);
Value Subtract(const Value& a, const Value& b);
Value Multiply(const Value& a, const Value& b);
Value Divide(const Value& a, const Value& b);
Value Modulus(const Value& a, const Value& b);

// The larger and the smaller of two, in the kind of the first. Null beats any other maximum, but no minimum.
Value Max(const Value& a, const Value& b);
Value Min(const Value& a, const Value& b);

}  // namespace Numbers

namespace Comparison {

// Negative, 0 or positive, for two values that are not null. Both are read as the kind that comes first in a
// fixed list, or else as the kind of `a`: so 2 equals a float of 2.4, while that float is greater than 2.
int CompareUsingMostPreciseType(const Value& a, const Value& b);

// The same question for any two values; null equals only null.
bool AreEqual(const Value& a, const Value& b);

}  // namespace Comparison
