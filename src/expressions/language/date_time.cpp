/*
 * Keeps a date as one count of ticks since the start of year 1 and converts it to and from
 * calendar parts and text. Parts are checked by the constructor and sums by Checked, so both ways
 * into the tick count throw when the result would leave the years 1 to 9999. FromText turns that
 * exception into an empty result. Calendar rules such as leap years come from std::chrono.
 */
#include "expressions/language/date_time.h"

#include <charconv>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <stdexcept>

#include "engine/core/numbers.h"
#include "expressions/language/spelling.h"

namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr std::int64_t PER_MILLISECOND = 10'000;
constexpr std::int64_t PER_DAY = 86'400'000 * PER_MILLISECOND;
constexpr sys_days FIRST_DAY = std::chrono::year(1) / 1 / 1;
// The first tick after 9999, about 3.2e18. Two such values still add up within 64 bits, which
// PlusMilliseconds relies on.
constexpr std::int64_t END = (sys_days(std::chrono::year(10'000) / 1 / 1) - FIRST_DAY).count() * PER_DAY;

// Checks nothing: an impossible day such as 30 February comes back as a date whose ok() is false.
year_month_day Date(int year, int month, int day) {
    return std::chrono::year(year) / std::chrono::month(month) / std::chrono::day(day);
}

// Takes numbers and signs off the front of a text.
struct Reader {
    std::string_view text;

    // Takes up to most_digits characters, so a single digit will do as well. std::from_chars would
    // accept a minus, which is refused here. On empty text it reports an error first, so text[0]
    // is not read.
    bool Number(int& number, std::size_t most_digits) {
        const auto [end, error] =
            std::from_chars(text.data(), text.data() + std::min(text.size(), most_digits), number);
        if (error != std::errc() || text[0] == '-') return false;
        text.remove_prefix(end - text.data());
        return true;
    }
    bool Sign(std::string_view sign) { return TakeSign(text, sign); }
};

}  // namespace

DateTime::DateTime(const Parts& parts) {
    const year_month_day date = Date(parts.year, parts.month, parts.day);
    // std::chrono accepts years far outside 1 to 9999, hence the separate test of the year. Hour
    // 24 and second 60 are refused.
    const bool exists = date.ok() && parts.year >= 1 && parts.year <= 9999 && parts.hour >= 0 &&
                        parts.hour < 24 && parts.minute >= 0 && parts.minute < 60 && parts.second >= 0 &&
                        parts.second < 60;
    if (!exists) throw std::out_of_range("There is no such date.");
    const std::int64_t seconds = (parts.hour * 60 + parts.minute) * 60 + parts.second;
    _ticks = (sys_days(date) - FIRST_DAY).count() * PER_DAY +
             (seconds * 1000 + parts.millisecond) * PER_MILLISECOND;
}

DateTime DateTime::Now() {
    const auto now = std::chrono::system_clock::now();
    const std::time_t seconds = std::chrono::system_clock::to_time_t(now);
    // Taken from the same clock reading as the seconds, so that the two belong to the same moment.
    const auto rest = std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()) % 1000;
    std::tm local{};
    localtime_r(&seconds, &local);
    // std::tm counts years from 1900 and months from 0. Its seconds may be 60 in a leap second,
    // which the constructor would refuse.
    return DateTime({local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min,
                     std::min(local.tm_sec, 59), static_cast<int>(rest.count())});
}

DateTime DateTime::Today() {
    const Parts now = Now().ToParts();
    return DateTime({now.year, now.month, now.day});
}

std::optional<DateTime> DateTime::FromText(std::string_view text) {
    Reader reader{text};
    Parts parts{};
    // A dash as the fifth character means year first. In "12/31/2026" that character is a digit,
    // and the month is read first.
    const bool year_first = text.size() > 4 && text[4] == '-';
    // Each part may be shorter than its limit and is taken as it stands: "1/2/26" is 2 January of
    // the year 26.
    const bool date =
        year_first ? reader.Number(parts.year, 4) && reader.Sign("-") && reader.Number(parts.month, 2) &&
                         reader.Sign("-") && reader.Number(parts.day, 2)
                   : reader.Number(parts.month, 2) && reader.Sign("/") && reader.Number(parts.day, 2) &&
                         reader.Sign("/") && reader.Number(parts.year, 4);
    if (!date) return std::nullopt;
    // Once a space or a T is there, hour and minute must follow; only the seconds may be missing.
    if (reader.Sign(" ") || reader.Sign("T")) {
        if (!reader.Number(parts.hour, 2) || !reader.Sign(":") || !reader.Number(parts.minute, 2))
            return std::nullopt;
        if (reader.Sign(":")) {
            if (!reader.Number(parts.second, 2)) return std::nullopt;
        }
    }
    // Whatever is left over, even a space, makes the whole text invalid.
    if (!reader.text.empty()) return std::nullopt;
    try {
        return DateTime(parts);
    } catch (const std::out_of_range&) {
        return std::nullopt;
    }
}

// Milliseconds are not written, so a date read back from this text may be up to 999 of them
// earlier.
std::string DateTime::ToText() const {
    const Parts parts = ToParts();
    char text[64];
    std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", parts.month, parts.day, parts.year,
                  parts.hour, parts.minute, parts.second);
    return text;
}

DateTime::Parts DateTime::ToParts() const {
    const year_month_day date(FIRST_DAY + std::chrono::days(_ticks / PER_DAY));
    // Less than a day in milliseconds, which fits an int. For example 65,109,250 splits into 18
    // hours, 5 minutes, 9 seconds and 250 milliseconds.
    const int rest = static_cast<int>(_ticks % PER_DAY / PER_MILLISECOND);
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            rest / 3'600'000,
            rest / 60'000 % 60,
            rest / 1000 % 60,
            rest % 1000};
}

DateTime DateTime::PlusMilliseconds(double amount) const {
    const double ticks = amount * PER_MILLISECOND;
    // The size is tested before the cast, which is undefined for a double beyond 64 bits. NaN
    // fails the test too, and the -1 makes Checked throw.
    return Checked(std::abs(ticks) < END ? _ticks + static_cast<std::int64_t>(engine::RoundEven(ticks)) : -1);
}

DateTime DateTime::PlusMonths(std::int64_t amount) const {
    // No sum beyond 10,000 years can stay in range; refusing it here also keeps the year within
    // what std::chrono can hold.
    if (amount < -12 * 10'000 || amount > 12 * 10'000) return Checked(-1);
    year_month_day date(FIRST_DAY + std::chrono::days(_ticks / PER_DAY));
    date += std::chrono::months(amount);
    // Adding months leaves the day as it was: 31 January plus one month is 31 February, which
    // becomes the 28th or 29th.
    if (!date.ok()) date = date.year() / date.month() / std::chrono::last;
    // The time of day is not part of the calendar date and is added back unchanged.
    return Checked((sys_days(date) - FIRST_DAY).count() * PER_DAY + _ticks % PER_DAY);
}

double DateTime::MillisecondsSince(const DateTime& start) const {
    return static_cast<double>(_ticks - start._ticks) / PER_MILLISECOND;
}

// Callers pass -1 for a result that they could not calculate, which fails like any other tick
// count out of range.
DateTime DateTime::Checked(std::int64_t ticks) {
    if (ticks < 0 || ticks >= END) throw std::out_of_range("The date leaves the years 1 to 9999.");
    DateTime result;
    result._ticks = ticks;
    return result;
}
