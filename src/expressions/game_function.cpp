/*
 * Collects the game's functions while their objects are constructed, then builds one shared parser
 * from them on first request.
 */
#include "expressions/game_function.h"

#include <climits>

namespace {

// A local static is created on first use, so constructors in other .cpp files may run in any
// order.
std::vector<ExpressionFunction>& All() {
    static std::vector<ExpressionFunction> functions;
    return functions;
}

}  // namespace

// The range 0 to INT_MAX sets no real limit on the argument count.
GameFunction::GameFunction(const char* name, Value (*invocation)(Arguments&), Kind kind) {
    All().push_back({name, invocation, 0, INT_MAX, kind});
}

const std::shared_ptr<const ExpressionParser>& GameFunction::Language() {
    // Built once: a function constructed after the first call does not reach this parser.
    static const std::shared_ptr<const ExpressionParser> language = [] {
        auto parser = std::make_shared<ExpressionParser>();
        for (const ExpressionFunction& function : All()) parser->RegisterFunction(function);
        return parser;
    }();
    return language;
}
