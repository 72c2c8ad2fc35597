#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A day and a time of day between the years 1 and 9999. What would leave that range throws std::out_of_range.
class DateTime {
public:
    struct Parts {
        int year, month, day;
        int hour = 0, minute = 0, second = 0, millisecond = 0;
    };

    DateTime() = default;
    explicit DateTime(const Parts& parts);
    // The local time now, and the start of its day.
    static DateTime Now();
    static DateTime Today();
    // Reads "2026-12-31" and "12/31/2026", either with a time like "18:05" or "18:05:09" after it.
    static std::optional<DateTime> FromText(std::string_view text);

    // "12/31/2026 18:05:09"
    std::string ToText() const;
    Parts ToParts() const;

    DateTime PlusMilliseconds(double amount) const;
    // Keeps the day of the month, or takes the last one of a month that is too short.
    DateTime PlusMonths(std::int64_t amount) const;
    double MillisecondsSince(const DateTime& start) const;

    friend auto operator<=>(const DateTime&, const DateTime&) = default;

private:
    static DateTime Checked(std::int64_t ticks);

    std::int64_t _ticks = 0;  // of 100 nanoseconds, since the year 1
};
