/*
 * Implements decimal arithmetic on a 96-bit whole number with a sign and a scale, the count of
 * digits after the point. Sums, products and comparisons first try plain 64-bit arithmetic and
 * turn to LongNumber when a value or an aligned operand does not fit; division and remainder use
 * LongNumber directly. Long results return through LongNumber::ToDecimal, which rounds halves to
 * the even digit and gives none when the whole part is too large. The operators turn that into
 * std::overflow_error, while FromText passes it on.
 */
#include "expressions/language/decimal.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <stdexcept>

#include "engine/core/numbers.h"

namespace {

constexpr int MAX_SCALE = 28;
// Ends at 10^19, the last power of ten that fits in 64 bits.
constexpr auto POWERS = [] {
    std::array<std::uint64_t, 20> powers{1};
    for (size_t i = 1; i < powers.size(); ++i) powers[i] = powers[i - 1] * 10;
    return powers;
}();

constexpr std::array<double, MAX_SCALE + 1> REAL_POWERS = {
    1e0,  1e1,  1e2,  1e3,  1e4,  1e5,  1e6,  1e7,  1e8,  1e9,  1e10, 1e11, 1e12, 1e13, 1e14,
    1e15, 1e16, 1e17, 1e18, 1e19, 1e20, 1e21, 1e22, 1e23, 1e24, 1e25, 1e26, 1e27, 1e28};

}

// The digits of a decimal while it is calculated with: a whole number of up to 224 bits without a sign.
class LongNumber {
public:
    explicit LongNumber(std::uint32_t value = 0) : _limbs{value} {}
    explicit LongNumber(const Decimal& value)
        : _limbs{std::uint32_t(value._low), std::uint32_t(value._low >> 32), value._high} {}

    bool IsZero() const { return Size() == 0; }
    bool FitsDecimal() const { return Size() <= 3; }

    // Zero or negative digits change nothing, so callers can align two numbers by passing the
    // scale difference both ways. Steps of nine are used because 10^9 still fits one limb: 20
    // digits go as 9, 9 and 2.
    void MultiplyByTenTo(int digits) {
        for (; digits > 0; digits -= 9) Multiply(std::uint32_t(POWERS[std::min(digits, 9)]));
    }

    void Add(const LongNumber& other) {
        std::uint64_t carry = 0;
        for (int i = 0; i < LIMBS; ++i) {
            carry += std::uint64_t{_limbs[i]} + other._limbs[i];
            _limbs[i] = std::uint32_t(carry);
            carry >>= 32;
        }
    }

    // Takes away a number that is not greater.
    void Subtract(const LongNumber& other) {
        // The carry is signed: it becomes -1 when a limb has to borrow from the next. A borrow out
        // of the top limb would be lost, hence the condition above.
        std::int64_t carry = 0;
        for (int i = 0; i < LIMBS; ++i) {
            carry += std::int64_t{_limbs[i]} - other._limbs[i];
            _limbs[i] = std::uint32_t(carry);
            carry >>= 32;
        }
    }

    // Both factors must fit a decimal, that is three limbs. The fourth step of the inner loop
    // multiplies by an empty limb and only stores the last carry, so the product takes at most six
    // limbs.
    LongNumber Times(const LongNumber& other) const {
        LongNumber product;
        for (int i = 0; i < 3; ++i) {
            std::uint64_t carry = 0;
            for (int j = 0; j < 4; ++j) {
                carry += std::uint64_t{_limbs[i]} * other._limbs[j] + product._limbs[i + j];
                product._limbs[i + j] = std::uint32_t(carry);
                carry >>= 32;
            }
        }
        return product;
    }

    // Divides this and returns the remainder.
    std::uint32_t Divide(std::uint32_t divisor) {
        // The rest stays below the divisor, so each quotient limb fits in 32 bits. The divisor
        // must not be 0.
        std::uint64_t rest = 0;
        for (int i = Size() - 1; i >= 0; --i) {
            rest = rest << 32 | _limbs[i];
            _limbs[i] = std::uint32_t(rest / divisor);
            rest %= divisor;
        }
        return std::uint32_t(rest);
    }

    // The quotient; this becomes the remainder. Long division with limbs for digits.
    LongNumber Divide(const LongNumber& by) {
        LongNumber quotient;
        // The divisor must not be zero, since its top limb is read below; the operators test for
        // that first.
        int size = by.Size();
        if (size == 1) {
            quotient = *this;
            *this = LongNumber(quotient.Divide(by._limbs[0]));
            return quotient;
        }
        // With the divisor's highest bit set, a digit guessed from two limbs is at most 2 too large.
        int shift = std::countl_zero(by._limbs[size - 1]);
        // Shifting both numbers by the same count leaves the quotient as it is and scales only the
        // remainder, which is shifted back at the end.
        LongNumber divisor = by.ShiftedLeft(shift);
        *this = ShiftedLeft(shift);
        for (int i = LIMBS - size - 1; i >= 0; --i) {
            std::uint64_t top = std::uint64_t{_limbs[i + size]} << 32 | _limbs[i + size - 1];
            // The guess can exceed one limb when the top limbs are equal, so it is capped before
            // it is tried.
            std::uint64_t digit = std::min<std::uint64_t>(top / divisor._limbs[size - 1], UINT32_MAX);
            while (!SubtractAt(i, divisor, size, digit)) --digit;
            quotient._limbs[i] = std::uint32_t(digit);
        }
        *this = ShiftedRight(shift);
        return quotient;
    }

    // Compares from the highest limb down, since they are stored lowest first.
    std::strong_ordering operator<=>(const LongNumber& other) const {
        return std::lexicographical_compare_three_way(_limbs.rbegin(), _limbs.rend(), other._limbs.rbegin(),
                                                      other._limbs.rend());
    }

    // The decimal with these digits, of which `scale` stand after the point. Digits that have no room are
    // rounded away; `more` says that others followed. None when it is too large.
    std::optional<Decimal> ToDecimal(bool negative, int scale, bool more = false, int max_scale = MAX_SCALE) {
        auto drop = [&](int digits) {
            std::uint32_t dropped = Divide(std::uint32_t(POWERS[digits]));
            scale -= digits;
            return dropped;
        };
        // How many digits must go at least: those beyond max_scale, or about 0.3 for each bit over
        // 96. As log10(2) is slightly more than 0.3, the estimate does not ask for too many.
        int surplus = std::max(scale - max_scale, (Bits() - 96) * 3 / 10);
        // Only digits after the point may be dropped; needing more than that means the whole part
        // is too large.
        if (surplus > scale) return std::nullopt;
        // Drops all but the last surplus digit in blocks of up to nine and notes in `more` whether
        // any of them was not zero. The last one is left for the loop below, which rounds by it.
        for (--surplus; surplus > 0; surplus -= 9) more |= drop(std::min(surplus, 9)) != 0;
        while (scale > max_scale || !FitsDecimal()) {
            if (scale == 0) return std::nullopt;
            std::uint32_t last = drop(1);
            // A half goes to the even neighbour unless something followed it: with no places left,
            // 2.5 becomes 2 and 3.5 becomes 4, but 2.51 becomes 3.
            bool round_up = last > 5 || (last == 5 && (more || _limbs[0] % 2 == 1));
            more |= last != 0;
            // Rounds only once enough digits are gone. Should the added 1 push the number past 96
            // bits, the loop drops another digit.
            if (round_up && scale <= max_scale && FitsDecimal()) Add(LongNumber(1));
        }
        Decimal result;
        result._low = std::uint64_t{_limbs[1]} << 32 | _limbs[0];
        result._high = _limbs[2];
        result._scale = std::uint8_t(scale);
        // Zero never gets a minus here, which the comparison of signs in operator<=> needs.
        result._negative = negative && !IsZero();
        return result;
    }

private:
    static constexpr int LIMBS = 7;

    int Size() const {
        int size = LIMBS;
        while (size > 0 && _limbs[size - 1] == 0) --size;
        return size;
    }

    int Bits() const {
        int size = Size();
        return size == 0 ? 0 : size * 32 - std::countl_zero(_limbs[size - 1]);
    }

    void Multiply(std::uint32_t factor) {
        std::uint64_t carry = 0;
        for (std::uint32_t& limb : _limbs) {
            carry += std::uint64_t{limb} * factor;
            limb = std::uint32_t(carry);
            carry >>= 32;
        }
    }

    LongNumber ShiftedLeft(int bits) const {
        LongNumber result = *this;
        result.Multiply(std::uint32_t{1} << bits);
        return result;
    }

    LongNumber ShiftedRight(int bits) const {
        LongNumber result = *this;
        result.Divide(std::uint32_t{1} << bits);
        return result;
    }

    // Takes `digit` times the divisor away from the limbs at `index`, or changes nothing when they hold
    // less.
    bool SubtractAt(int index, const LongNumber& divisor, int size, std::uint64_t digit) {
        // Works on a copy, so that a guess that was too large leaves the number untouched for the
        // next try.
        std::array<std::uint32_t, LIMBS> left = _limbs;
        std::uint64_t product = 0;
        std::int64_t carry = 0;
        // One limb beyond the divisor takes the top of the product and the last borrow. If the
        // carry is still negative after it, the digit was too large.
        for (int i = 0; i <= size; ++i) {
            product += digit * (i < size ? divisor._limbs[i] : 0);
            carry += std::int64_t{left[index + i]} - std::uint32_t(product);
            left[index + i] = std::uint32_t(carry);
            carry >>= 32;
            product >>= 32;
        }
        if (carry < 0) return false;
        _limbs = left;
        return true;
    }

    std::array<std::uint32_t, LIMBS> _limbs;  // the lowest first
};

namespace {

Decimal Checked(const std::optional<Decimal>& result) {
    if (!result) throw std::overflow_error("The number is too large for a decimal.");
    return *result;
}

}  // namespace

// Keeps at most `digits` significant digits, which hides the binary error of the input. The float
// 0.1 is really 0.1000000015; seven digits give 1000000 with scale 7, and without its zeros that
// is 0.1.
Decimal Decimal::FromReal(double value, int digits) {
    const double size = std::abs(value);
    // Written as a negation so that NaN is refused along with values from 2^96 on.
    if (!(size < 0x1p96)) throw std::overflow_error("The number is too large for a decimal.");
    if (size < 1e-28) return Decimal();
    // The logarithm is one too small at times; then there is a digit too many.
    int scale = std::min(digits - 1 - static_cast<int>(std::floor(std::ilogb(size) * 0.30103)), MAX_SCALE);
    const auto scaled = [&] { return scale < 0 ? size / REAL_POWERS[-scale] : size * REAL_POWERS[scale]; };
    // For 12.5 and seven digits the scale starts at 6, which gives 12,500,000, one digit too many;
    // with scale 5 it is 1,250,000.
    if (scaled() >= REAL_POWERS[digits]) --scale;
    const double exact = scaled();
    double whole = engine::RoundEven(exact);
    if (std::abs(exact - whole) == 0.5) {
        // Perhaps no half before it was scaled: what that has rounded away decides.
        const double rest = scale < 0 ? std::fma(-exact, REAL_POWERS[-scale], size)
                                      : std::fma(size, REAL_POWERS[scale], -exact);
        if (rest != 0) whole = rest > 0 ? std::ceil(exact) : std::floor(exact);
    }
    std::uint64_t number = static_cast<std::uint64_t>(whole);
    // A negative scale means that zeros are missing before the point, so they are multiplied back
    // in and the result has scale 0.
    if (scale < 0) {
        LongNumber large{Decimal(number)};
        large.MultiplyByTenTo(-scale);
        return Checked(large.ToDecimal(value < 0, 0));
    }
    // The steps of 8, 4, 2 and 1 remove up to 15 trailing zeros with four tests. For 1,250,000
    // with scale 5, the step of 4 leaves 125 with scale 1, and the later ones do not apply.
    for (const int zeros : {8, 4, 2, 1}) {
        if (scale < zeros || number % POWERS[zeros] != 0) continue;
        number /= POWERS[zeros];
        scale -= zeros;
    }
    return Decimal(number, scale, value < 0);
}

Decimal Decimal::FromFloat(float value) { return FromReal(value, 7); }
Decimal Decimal::FromDouble(double value) { return FromReal(value, 15); }

// Expects digits with at most a leading minus and a point; other characters are not checked. Text
// without digits gives zero.
std::optional<Decimal> Decimal::FromText(std::string_view digits) {
    bool negative = digits.starts_with('-');
    if (negative) digits.remove_prefix(1);
    LongNumber number;
    int scale = 0;
    bool after_point = false;
    bool more = false;
    for (char c : digits) {
        if (c == '.') {
            after_point = true;
        } else if (number.FitsDecimal()) {
            number.MultiplyByTenTo(1);
            number.Add(LongNumber(std::uint32_t(c - '0')));
            scale += after_point;
        } else if (after_point) {
            more |= c != '0';
        } else {
            return std::nullopt;
        }
    }
    return number.ToDecimal(negative, scale, more);
}

double Decimal::ToDouble() const {
    // The constant is 2^64, the weight of the high part.
    double size = (double(_high) * 18446744073709551616.0 + double(_low)) / REAL_POWERS[_scale];
    return _negative ? -size : size;
}

std::string Decimal::ToText() const {
    std::string text;
    LongNumber rest(*this);
    // Builds the text from the last digit forward and goes on until one digit stands before the
    // point. For 5 with scale 2 it collects "50.0", which reversed is "0.05". Trailing zeros of
    // the scale are kept.
    while (!rest.IsZero() || int(text.size()) <= _scale) {
        if (_scale > 0 && int(text.size()) == _scale) text += '.';
        text += char('0' + rest.Divide(10));
    }
    if (_negative) text += '-';
    std::reverse(text.begin(), text.end());
    return text;
}

Decimal Decimal::Round() const {
    // The optional can be read without a test: dropping the digits after the point makes the
    // number smaller, so it still fits.
    return _scale == 0 ? *this : *LongNumber(*this).ToDecimal(_negative, _scale, false, 0);
}

Decimal Decimal::Ceiling() const {
    // The remainder has the sign of the number: -2.5 leaves -0.5 and gives -2, while 2.5 leaves
    // 0.5 and gives 2 + 1.
    Decimal fraction = *this % 1;
    Decimal whole = (*this - fraction).Round();
    return fraction > 0 ? whole + 1 : whole;
}

std::optional<std::int64_t> Decimal::ToInteger(const Decimal& least, const Decimal& greatest) const {
    const Decimal whole = Round();
    if (whole < least || whole > greatest) return std::nullopt;
    // Reads the low 64 bits alone, so both limits must lie in the range of std::int64_t. Negating
    // without a sign also works for the smallest such integer.
    return static_cast<std::int64_t>(whole._negative ? 0 - whole._low : whole._low);
}

Decimal Decimal::operator-() const {
    Decimal result = *this;
    result._negative = !_negative && (_low != 0 || _high != 0);
    return result;
}

// Brings both numbers to the larger scale in 64 bits. On false, x and y may hold a wrapped product
// and must not be used.
bool Decimal::AlignShort(const Decimal& a, const Decimal& b, std::uint64_t& x, std::uint64_t& y) {
    x = a._low;
    y = b._low;
    const std::size_t difference = std::abs(a._scale - b._scale);
    if (a._high != 0 || b._high != 0 || difference >= POWERS.size()) return false;
    std::uint64_t& shorter = a._scale < b._scale ? x : y;
    return !__builtin_mul_overflow(shorter, POWERS[difference], &shorter);
}

Decimal operator+(const Decimal& a, const Decimal& b) {
    const int scale = std::max(a._scale, b._scale);
    std::uint64_t x, y, sum;
    if (Decimal::AlignShort(a, b, x, y)) {
        // With unlike signs the smaller size is taken from the larger, whose sign the result gets.
        // This keeps the unsigned difference from wrapping.
        if (a._negative != b._negative)
            return x < y ? Decimal(y - x, scale, b._negative) : Decimal(x - y, scale, a._negative);
        if (!__builtin_add_overflow(x, y, &sum)) return Decimal(sum, scale, a._negative);
    }
    LongNumber left(a);
    LongNumber right(b);
    // At most one of these two calls does anything: the number with the smaller scale is extended.
    left.MultiplyByTenTo(b._scale - a._scale);
    right.MultiplyByTenTo(a._scale - b._scale);
    bool negative = a._negative;
    if (a._negative == b._negative) {
        left.Add(right);
    } else if (left < right) {
        right.Subtract(left);
        left = right;
        negative = b._negative;
    } else {
        left.Subtract(right);
    }
    return Checked(left.ToDecimal(negative, scale));
}

Decimal operator*(const Decimal& a, const Decimal& b) {
    std::uint64_t product;
    const bool is_short = a._high == 0 && b._high == 0 && !__builtin_mul_overflow(a._low, b._low, &product);
    // A product with more than 28 places needs rounding, so it goes the long way even when it fits
    // in 64 bits.
    if (is_short && a._scale + b._scale <= MAX_SCALE) {
        return Decimal(product, a._scale + b._scale, a._negative != b._negative);
    }
    return Checked(
        LongNumber(a).Times(LongNumber(b)).ToDecimal(a._negative != b._negative, a._scale + b._scale));
}

Decimal operator/(const Decimal& a, const Decimal& b) {
    LongNumber divisor(b);
    if (divisor.IsZero()) throw std::domain_error("Division by zero.");
    LongNumber rest(a);
    LongNumber quotient = rest.Divide(divisor);
    int scale = a._scale - b._scale;
    // An exact quotient keeps at least this many places: 6.00 / 2 gives 3.00.
    int least_scale = std::max(scale, 0);
    // Continues the long division up to nine digits at a time, until it comes out even or has more
    // digits than a decimal can hold. A negative scale must be brought up to 0 first, even if
    // nothing remains.
    while (scale < 0 || (!rest.IsZero() && scale <= MAX_SCALE && quotient.FitsDecimal())) {
        int digits = scale < 0 ? std::min(-scale, 9) : 9;
        quotient.MultiplyByTenTo(digits);
        rest.MultiplyByTenTo(digits);
        quotient.Add(rest.Divide(divisor));
        scale += digits;
    }
    if (rest.IsZero()) {
        // Removes the zeros that a block of nine brought along: 1 / 8 gives 125,000,000 with scale
        // 9, which shrinks to 0.125.
        for (LongNumber shorter = quotient; scale > least_scale && shorter.Divide(10) == 0; --scale)
            quotient = shorter;
    }
    return Checked(quotient.ToDecimal(a._negative != b._negative, scale, !rest.IsZero()));
}

// Aligns both numbers to one scale, so that the remainder of the whole numbers is the remainder of
// the decimals. It takes the sign of a: -7 % 3 is -1.
Decimal operator%(const Decimal& a, const Decimal& b) {
    LongNumber rest(a);
    LongNumber divisor(b);
    if (divisor.IsZero()) throw std::domain_error("Division by zero.");
    rest.MultiplyByTenTo(b._scale - a._scale);
    divisor.MultiplyByTenTo(a._scale - b._scale);
    rest.Divide(divisor);
    return Checked(rest.ToDecimal(a._negative, std::max(a._scale, b._scale)));
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
    // Different signs decide without a look at the digits, with the operands swapped because true,
    // the minus, has to count as less.
    if (a._negative != b._negative) return b._negative <=> a._negative;
    std::uint64_t x, y;
    if (Decimal::AlignShort(a, b, x, y)) return a._negative ? y <=> x : x <=> y;
    LongNumber left(a);
    LongNumber right(b);
    left.MultiplyByTenTo(b._scale - a._scale);
    right.MultiplyByTenTo(a._scale - b._scale);
    // Of two negative numbers the one with the larger size is less, so the sides are exchanged.
    return a._negative ? right <=> left : left <=> right;
}
