#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "expressions/language/expression_tree.h"
#include "expressions/language/name_table.h"

// How a formula is read; values can be combined.
enum class ZelvicOptions : std::uint32_t {
    None = 1,
    IgnoreCase = 2,         // in the names of operators, functions and variables
    NoCache = 4,            // compile at each evaluation
    RoundAwayFromZero = 8,  // for functions of the host
    All = 14,
};
inline bool IsSet(ZelvicOptions options, ZelvicOptions flag) {
    return (static_cast<std::uint32_t>(options) & static_cast<std::uint32_t>(flag)) ==
           static_cast<std::uint32_t>(flag);
}

// Turns the text of a formula into a tree. It knows the operators, the built-in functions and those that the
// host adds; any number of formulas share one parser.
class ExpressionParser {
public:
    explicit ExpressionParser(ZelvicOptions options = ZelvicOptions::None);

    ZelvicOptions options() const { return _options; }

    // Throws when its name is taken. A bracket brings its other half along. The names must live as long as
    // the parser.
    void RegisterOperator(const Operator& op);
    // Throws FunctionNameAlreadyRegisteredException. The name must live as long as the parser.
    void RegisterFunction(const ExpressionFunction& function);
    void UnregisterFunction(std::string_view name);

    // Throws what zelvic_exception.h lists.
    CompiledExpression CompileExpression(std::string_view text) const;

private:
    friend class ExpressionCompiler;

    struct Token {
        std::string_view text;
        std::size_t start_index;
        const ExpressionFunction* function = nullptr;
        const Operator* sign = nullptr;
    };
    std::vector<Token> Tokenise(std::string_view text) const;

    ZelvicOptions _options;
    NameTable<Operator> _operators;
    NameTable<ExpressionFunction> _functions;
};
