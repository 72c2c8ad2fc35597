#pragma once

#include <optional>
#include <string_view>

#include "expressions/language/decimal.h"

// How numbers, words and white space are spelt in formulas and in the texts that they read.

// A number as people write it: a sign, digits, also in groups of three ("1,000"), a point and an exponent,
// with white space around it. None for anything else and for what is too large.
std::optional<double> ReadDouble(std::string_view text);
// The same without an exponent.
std::optional<Decimal> ReadDecimal(std::string_view text);

// How many bytes of white space the text begins with, at most one character.
std::size_t WhiteSpace(std::string_view text);
std::string_view Trimmed(std::string_view text);

bool SameIgnoringCase(std::string_view a, std::string_view b);
