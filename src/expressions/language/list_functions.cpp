#include <algorithm>
#include <map>
#include <numeric>
#include <stdexcept>

#include "expressions/language/built_in_functions.h"
#include "expressions/language/numbers.h"

namespace {

using Combination = Value (*)(const Value& a, const Value& b);

// Goes through all values that the arguments contribute: the elements of collections, others themselves.
template <class Use>
void ForEachValue(Arguments& arguments, Use use) {
    for (int i = 0; i < arguments.count(); ++i) {
        const Value value = arguments.Evaluate(i);
        if (value.IsCollection()) {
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

struct Total {
    Value sum = 0;
    int count = 0;
};

// Adds up the arguments, the elements of each collection first among themselves.
Total TotalOf(Arguments& arguments, Combination add) {
    Total total;
    for (int i = 0; i < arguments.count(); ++i) {
        Value value = arguments.Evaluate(i);
        if (value.IsCollection()) {
            const std::vector<Value> elements = value.Elements();
            value = std::accumulate(elements.begin(), elements.end(), Value(0), add);
            total.count += static_cast<int>(elements.size());
        } else {
            ++total.count;
        }
        total.sum = add(total.sum, value);
    }
    return total;
}

Value AddWithNullAsZero(const Value& a, const Value& b) {
    return Numbers::Add(a.IsNull() ? 0 : a, b.IsNull() ? 0 : b);
}

Value Sum(Arguments& arguments) { return TotalOf(arguments, AddWithNullAsZero).sum; }

// A value that is null makes the total null, which counts as 0.
Value Average(Arguments& arguments) {
    const Total total = TotalOf(arguments, Numbers::Add);
    return total.sum.ToDouble() / total.count;
}

// The extreme of a collection, or the value itself. Null among the elements makes it null.
template <Combination choose>
Value ExtremeOf(const Value& value) {
    if (!value.IsCollection()) return value;
    Value extreme;
    for (const Value& element : value.Elements()) {
        if (element.IsNull()) return nullptr;
        extreme = extreme.IsNull() ? element : choose(extreme, element);
    }
    return extreme;
}

template <Combination choose>
Value ExtremeOfList(Arguments& arguments) {
    Value extreme = ExtremeOf<choose>(arguments.Evaluate(0));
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
    return (values[(values.size() - 1) / 2] + values[values.size() / 2]) / 2;
}

// An order in which only values of one kind can be the same: 1 and a double of 1 are not.
struct ByKindAndSize {
    bool operator()(const Value& a, const Value& b) const {
        if (a.kind() != b.kind()) return a.kind() < b.kind();
        return !a.IsNull() && Comparison::CompareUsingMostPreciseType(a, b) < 0;
    }
};

// Of values that are equally frequent, the one that came first.
Value Mode(Arguments& arguments) {
    std::vector<Value> values;
    std::map<Value, int, ByKindAndSize> counts;
    ForEachValue(arguments, [&](const Value& value) {
        if (++counts[value] == 1) values.push_back(value);
    });
    if (values.empty()) throw std::out_of_range("There is no most frequent value of nothing.");
    return *std::ranges::max_element(values, {}, [&](const Value& value) { return counts[value]; });
}

Value If3(Arguments& arguments) { return arguments.Evaluate(arguments.EvaluateAsBoolean(0) ? 1 : 2); }

Value In(Arguments& arguments) {
    const Value value = arguments.Evaluate(0);
    for (int i = 1; i < arguments.count(); ++i) {
        if (Comparison::AreEqual(value, arguments.Evaluate(i))) return true;
    }
    return false;
}

constexpr ExpressionFunction LIST_FUNCTIONS[] = {
    {"Count", Count, 1},
    {"Max", ExtremeOfList<Numbers::Max>, 1},
    {"Min", ExtremeOfList<Numbers::Min>, 1},
    {"Sum", Sum, 1},
    {"If3", If3, 3, 3},
    {"In", In, 2},
    {"Average", Average, 1},
    {"Mean", Average, 1},
    {"Median", Median, 1},
    {"Mode", Mode, 1},
};

}  // namespace

std::span<const ExpressionFunction> ListFunctions() { return LIST_FUNCTIONS; }
