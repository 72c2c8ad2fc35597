/*
 * Gives formulas their functions over lists of values. ListFunctions hands out a table of names
 * and handlers, and a handler evaluates its arguments one by one, so what it doesn't ask for is
 * not evaluated. The statistics get collections unpacked through ForEachValue, the extremes reduce
 * an argument with ExtremeOf before comparing it with the next, and If3 and In take arguments
 * whole.
 */
#include <algorithm>
#include <stdexcept>

#include "expressions/built_in_functions.h"
#include "expressions/numbers.h"

namespace {

// Goes through all values that the arguments contribute: the elements of collections, others themselves.
template <class Use>
void ForEachValue(Arguments& arguments, Use use) {
    for (int i = 0; i < arguments.count(); ++i) {
        const Value value = arguments.Evaluate(i);
        if (value.IsCollection()) {
            // Only one level is unpacked. The algorithm takes its function by value, so a caller
            // has to keep its totals outside and capture them by reference.
            std::ranges::for_each(value.Elements(), use);
        } else {
            use(value);
        }
    }
}

Value Count(Arguments& arguments) {
    int count = 0;
    ForEachValue(arguments, [&](const Value&) { ++count; });
    return count;
}

Value Sum(Arguments& arguments) {
    // Null counts as 0 here, in the running total too: 1, null and 2 give 3.
    const auto or_zero = [](const Value& value) { return value.IsNull() ? Value(0) : value; };
    Value total = 0;
    ForEachValue(arguments,
                 [&](const Value& value) { total = Numbers::Add(or_zero(total), or_zero(value)); });
    return total;
}

// A value that is null makes the total null, which counts as 0.
Value Average(Arguments& arguments) {
    Value total = 0;
    int count = 0;
    ForEachValue(arguments, [&](const Value& value) {
        total = Numbers::Add(total, value);
        ++count;
    });
    // Elements weigh the same wherever they come from: [1, 2] and 6 give 9 / 3 = 3.
    return total.ToDouble() / count;
}

using Choice = Value (*)(const Value& a, const Value& b);

// The extreme of a collection, or the value itself. Null among the elements makes it null.
template <Choice choose>
Value ExtremeOf(const Value& value) {
    if (!value.IsCollection()) return value;
    Value extreme;
    for (const Value& element : value.Elements()) {
        if (element.IsNull()) return nullptr;
        // Null stands for "nothing seen yet", which works because a null element has already ended
        // the loop. An empty collection therefore gives null.
        extreme = extreme.IsNull() ? element : choose(extreme, element);
    }
    return extreme;
}

template <Choice choose>
Value Extreme(Arguments& arguments) {
    Value extreme = ExtremeOf<choose>(arguments.Evaluate(0));
    // Once the result is null it stays so, and the remaining arguments are not evaluated.
    for (int i = 1; i < arguments.count() && !extreme.IsNull(); ++i) {
        extreme = choose(extreme, ExtremeOf<choose>(arguments.Evaluate(i)));
    }
    return extreme;
}

Value Median(Arguments& arguments) {
    std::vector<Decimal> values;
    ForEachValue(arguments, [&](const Value& value) { values.push_back(value.ToDecimal()); });
    if (values.empty()) throw std::out_of_range("There is no median of nothing.");
    std::ranges::sort(values);
    // The two middle positions coincide for an odd count: 5 values take index 2 twice, 4 values
    // take 1 and 2.
    return (values[(values.size() - 1) / 2] + values[values.size() / 2]) / 2;
}

// Values of different kinds are different here, 1 and 1.0 too.
Value Mode(Arguments& arguments) {
    std::vector<std::pair<Value, int>> groups;
    ForEachValue(arguments, [&](const Value& value) {
        const auto group = std::ranges::find_if(groups, [&](const auto& known) {
            return known.first.kind() == value.kind() && Comparison::AreEqual(known.first, value);
        });
        if (group == groups.end()) {
            groups.emplace_back(value, 1);
        } else {
            ++group->second;
        }
    });
    if (groups.empty()) throw std::out_of_range("There is no most frequent value of nothing.");
    // The first of equal maxima wins, so on a tie the value met first is the answer.
    return std::ranges::max_element(groups, {}, &std::pair<Value, int>::second)->first;
}

// Only the chosen branch is evaluated, so the other one has no effects and can't fail.
Value If3(Arguments& arguments) { return arguments.Evaluate(arguments.EvaluateAsBoolean(0) ? 1 : 2); }

Value In(Arguments& arguments) {
    const Value value = arguments.Evaluate(0);
    for (int i = 1; i < arguments.count(); ++i) {
        if (Comparison::AreEqual(value, arguments.Evaluate(i))) return true;
    }
    return false;
}

constexpr ExpressionFunction FUNCTIONS[] = {
    {"Count", Count, 1},
    {"Max", Extreme<Numbers::Max>, 1},
    {"Min", Extreme<Numbers::Min>, 1},
    {"Sum", Sum, 1},
    {"If3", If3, 3, 3},
    {"In", In, 2},
    {"Average", Average, 1},
    {"Mean", Average, 1},
    {"Median", Median, 1},
    {"Mode", Mode, 1},
};

}  // namespace

std::span<const ExpressionFunction> ListFunctions() { return FUNCTIONS; }
