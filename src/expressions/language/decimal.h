#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A number that counts in tenths, as prices and chances are written: 0.1 + 0.2 is 0.3.
// It has 96 bits and a decimal point before up to 28 of its digits. Results are rounded to the nearest such
// number, halves to the even one; what is too large for it throws std::overflow_error.
class Decimal {
public:
    Decimal() = default;
    template <std::integral Integer>
    Decimal(Integer value)
        : _low(value < 0 ? 0 - static_cast<std::uint64_t>(value) : static_cast<std::uint64_t>(value)),
          _negative(value < 0) {}

    // The first 7 digits of a number, so that a float that has summed up to 0.70000005 is 0.7 here.
    static Decimal FromFloat(float value);
    // The first 15 digits of a number.
    static Decimal FromDouble(double value);
    // A number written as an optional "-", digits and an optional point; none when it is too large.
    static std::optional<Decimal> FromText(std::string_view digits);

    double ToDouble() const;
    // All its digits, with the zeros at the end that it was written with.
    std::string ToText() const;
    // The nearest whole number, halves to the even one.
    Decimal Round() const;
    // The smallest whole number that is not below this one.
    Decimal Ceiling() const;
    Decimal Abs() const { return _negative ? -*this : *this; }
    // The bits of the nearest whole number, when it lies between the two.
    std::optional<std::int64_t> ToInteger(const Decimal& least, const Decimal& greatest) const;

    Decimal operator-() const;
    friend Decimal operator+(const Decimal& a, const Decimal& b);
    friend Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }
    friend Decimal operator*(const Decimal& a, const Decimal& b);
    // Dividing by zero throws std::domain_error, here and for the remainder.
    friend Decimal operator/(const Decimal& a, const Decimal& b);
    // What a division to whole numbers leaves; it has the sign of `a`.
    friend Decimal operator%(const Decimal& a, const Decimal& b);
    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);
    friend bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }

private:
    friend class LongNumber;

    Decimal(std::uint64_t digits, int scale, bool negative)
        : _low(digits), _scale(static_cast<std::uint8_t>(scale)), _negative(negative && digits != 0) {}
    static Decimal FromReal(double value, int digits);
    // Most numbers are short. Gives their digits with the same scale when these have room in 64 bits.
    static bool AlignShort(const Decimal& a, const Decimal& b, std::uint64_t& x, std::uint64_t& y);

    std::uint64_t _low = 0;
    std::uint32_t _high = 0;
    std::uint8_t _scale = 0;  // how many of the digits stand after the point
    bool _negative = false;
};
