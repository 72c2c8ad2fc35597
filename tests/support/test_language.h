#pragma once

#include <memory>
#include <string>

#include "expressions/language/expression.h"
#include "expressions/language/zelvic_exception.h"
#include "expressions/smart_expression.h"

// The language of formulas as the tests and the search for weak places know it.

inline std::string Repeated(std::string_view text, std::size_t count) {
    std::string result;
    while (count-- > 0) result += text;
    return result;
}

template <ValueKind kind>
Value TestConversion(Arguments& arguments) {
    return arguments.Evaluate(0).To(kind);
}

inline Value TestList(Arguments& arguments) {
    std::vector<Value> elements;
    for (int i = 0; i < arguments.count(); ++i) elements.push_back(arguments.Evaluate(i));
    return elements;
}

// A value of the player is 0.4 for each letter of its name.
inline Value TestParameter(Arguments& arguments) { return 0.4f * arguments.EvaluateAsString(0).size(); }

// Functions that give values of the kinds which no literal has.
inline constexpr ExpressionFunction TEST_FUNCTIONS[] = {
    {"SByte", TestConversion<ValueKind::Int8>},
    {"Byte", TestConversion<ValueKind::UInt8>},
    {"Short", TestConversion<ValueKind::Int16>},
    {"UShort", TestConversion<ValueKind::UInt16>},
    {"UInt", TestConversion<ValueKind::UInt32>},
    {"Long", TestConversion<ValueKind::Int64>},
    {"ULong", TestConversion<ValueKind::UInt64>},
    {"Single", [](Arguments& arguments) -> Value { return arguments.EvaluateAsFloat(0); }},
    {"List", TestList},
    {"Ppar", TestParameter},
    {"WGOpar", TestParameter},
};

inline std::shared_ptr<const ExpressionParser> TestLanguage(ZelvicOptions options = ZelvicOptions::None) {
    auto parser = std::make_shared<ExpressionParser>(options);
    for (const ExpressionFunction& function : TEST_FUNCTIONS) parser->RegisterFunction(function);
    return parser;
}

// Evaluates a text as it stands in the data, and again as written by hand, with all options and with
// variables. Throws only when the language lets out something other than its own error.
inline void EvaluateInEveryWay(const std::string& text) {
    static const auto usual = TestLanguage();
    static const auto lenient = TestLanguage(ZelvicOptions::All);
    static const Variables variables{{"a", 2},
                                     {"b", std::make_shared<Expression>("[a] + 0.5", usual)},
                                     {"c", std::make_shared<Expression>("[c]", lenient)}};
    try {
        Expression(text, usual).Evaluate();
    } catch (const ZelvicException&) {
    }
    try {
        Expression(SmartExpression::ParseRegex(text), lenient).Evaluate(variables);
    } catch (const ZelvicException&) {
    }
}
