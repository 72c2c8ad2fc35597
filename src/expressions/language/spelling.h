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
// Without white space at its ends.
std::string_view Trimmed(std::string_view text);

// Takes the sign off the front of a text, and answers whether it stood there.
bool TakeSign(std::string_view& text, std::string_view sign);

// These know the letters of ASCII alone, whatever the language of the machine is.
inline bool IsDigit(char c) { return c >= '0' && c <= '9'; }
inline int SmallLetter(unsigned char c) { return c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c; }
inline bool IsLetterOrDigit(char c) { return IsDigit(c) || (SmallLetter(c) >= 'a' && SmallLetter(c) <= 'z'); }
inline bool IsWordCharacter(char c) { return IsLetterOrDigit(c) || c == '_'; }
bool SameIgnoringCase(std::string_view a, std::string_view b);
