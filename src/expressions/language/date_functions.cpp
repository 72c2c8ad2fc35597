/*
 * Implements the date functions of the formula language as a few templates, which the table at the
 * end instantiates for each unit or part. They evaluate their arguments by position, give null
 * when one of them is null, and leave calendar work and range checks to DateTime, whose
 * std::out_of_range passes through to the caller.
 */
#include "expressions/language/built_in_functions.h"

namespace {

constexpr int SECOND = 1000;
constexpr int MINUTE = 60 * SECOND;
constexpr int HOUR = 60 * MINUTE;
constexpr int DAY = 24 * HOUR;

// The amount may be fractional or negative: 1.5 with DAY adds 129,600,000 milliseconds, a day and
// a half.
template <int milliseconds>
Value AddToDate(Arguments& arguments) {
    const Value date = arguments.Evaluate(0);
    const Value amount = arguments.Evaluate(1);
    if (date.IsNull() || amount.IsNull()) return nullptr;
    return date.ToDateTime().PlusMilliseconds(amount.ToDouble() * milliseconds);
}

template <int months>
Value AddMonths(Arguments& arguments) {
    const Value date = arguments.Evaluate(0);
    const Value amount = arguments.Evaluate(1);
    if (date.IsNull() || amount.IsNull()) return nullptr;
    // Widened before the multiplication, since 200,000,000 years times 12 months no longer fits in
    // 32 bits. PlusMonths then refuses such an amount.
    return date.ToDateTime().PlusMonths(std::int64_t{amount.ToInt32()} * months);
}

template <int DateTime::Parts::*part>
Value PartOf(Arguments& arguments) {
    const Value date = arguments.Evaluate(0);
    return date.IsNull() ? date : Value(date.ToDateTime().ToParts().*part);
}

// The division is in floating point, so 36 hours are 1.5 days, and an end before the start gives a
// negative result.
template <int milliseconds>
Value Between(Arguments& arguments) {
    const Value start = arguments.Evaluate(0);
    const Value end = arguments.Evaluate(1);
    if (start.IsNull() || end.IsNull()) return nullptr;
    return end.ToDateTime().MillisecondsSince(start.ToDateTime()) / milliseconds;
}

// The two numbers are the least and greatest argument counts. The templates do not check the count
// themselves, so these must match the positions they evaluate. AddYears is 12 months, so a year
// after 29 February is 28 February.
constexpr ExpressionFunction DATE_FUNCTIONS[] = {
    {"AddDays", AddToDate<DAY>, 2, 2},
    {"AddHours", AddToDate<HOUR>, 2, 2},
    {"AddMilliseconds", AddToDate<1>, 2, 2},
    {"AddMinutes", AddToDate<MINUTE>, 2, 2},
    {"AddMonths", AddMonths<1>, 2, 2},
    {"AddSeconds", AddToDate<SECOND>, 2, 2},
    {"AddYears", AddMonths<12>, 2, 2},
    {"DayOf", PartOf<&DateTime::Parts::day>, 1, 1},
    {"DaysBetween", Between<DAY>, 2, 2},
    {"HourOf", PartOf<&DateTime::Parts::hour>, 1, 1},
    {"HoursBetween", Between<HOUR>, 2, 2},
    {"MillisecondOf", PartOf<&DateTime::Parts::millisecond>, 1, 1},
    {"MillisecondsBetween", Between<1>, 2, 2},
    {"MinuteOf", PartOf<&DateTime::Parts::minute>, 1, 1},
    {"MinutesBetween", Between<MINUTE>, 2, 2},
    {"MonthOf", PartOf<&DateTime::Parts::month>, 1, 1},
    {"SecondOf", PartOf<&DateTime::Parts::second>, 1, 1},
    {"SecondsBetween", Between<SECOND>, 2, 2},
    {"YearOf", PartOf<&DateTime::Parts::year>, 1, 1},
};

}  // namespace

std::span<const ExpressionFunction> DateFunctions() { return DATE_FUNCTIONS; }
