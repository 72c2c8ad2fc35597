/*
 * Compiles a formula when it is first needed and evaluates it, at once or on a background thread.
 * Evaluate gets its tree through Compiled, which keeps it for later calls unless NoCache is set.
 * Compiling writes to the formula, so two threads must not use one Expression; the parser behind
 * it is const and may be shared.
 */
#include "expressions/language/expression.h"

#include "engine/core/thread_pool.h"
#include "expressions/language/zelvic_exception.h"

namespace {

// Formulas without options share one parser, because each new one registers all the built-in
// functions again.
std::shared_ptr<const ExpressionParser> ParserFor(ZelvicOptions options) {
    static const auto usual = std::make_shared<const ExpressionParser>();
    return options == ZelvicOptions::None ? usual : std::make_shared<const ExpressionParser>(options);
}

engine::ThreadPool& Background() {
    constexpr int THREADS = 2;
    static engine::ThreadPool pool(THREADS);
    return pool;
}

// A formula compiles itself when it is first needed, so two threads can't share one.
Variables WithOwnFormulas(Variables variables) {
    for (auto& [name, variable] : variables) {
        if (auto* formula = std::get_if<std::shared_ptr<Expression>>(&variable); formula && *formula) {
            *formula = std::make_shared<Expression>(**formula);
        }
    }
    return variables;
}

}  // namespace

Expression::Expression(std::string text, ZelvicOptions options)
    : Expression(std::move(text), ParserFor(options)) {}

// Works on a copy, since other formulas may hold the same parser. A name that is taken throws
// before _parser changes.
void Expression::RegisterFunction(const ExpressionFunction& function) {
    auto own = std::make_shared<ExpressionParser>(*_parser);
    own->RegisterFunction(function);
    _parser = std::move(own);
}

const std::vector<std::string>& Expression::ReferencedVariables() { return Compiled().variables; }

unsigned Expression::FunctionMarks() { return Compiled().marks; }

const CompiledExpression& Expression::Compiled() {
    // When compiling throws, _compiled stays as it was, so a formula without a tree tries again at
    // the next call.
    if (!_compiled.root || IsSet(_parser->options(), ZelvicOptions::NoCache)) {
        _compiled = _parser->CompileExpression(_text);
    }
    return _compiled;
}

Value Expression::Evaluate(const Scope& scope) {
    try {
        const IExpression* root = Compiled().root.get();
        // Without a cache, a formula that leads back to itself compiles anew while it is still at work.
        const bool is_replaced = IsSet(_parser->options(), ZelvicOptions::NoCache);
        const std::shared_ptr<const IExpression> kept = is_replaced ? _compiled.root : nullptr;
        return root ? root->Evaluate(scope) : Value();
    } catch (const std::exception& error) {
        throw ZelvicException(error);
    }
}

void Expression::EvaluateAsync(std::function<void(const std::string&, const Value&)> callback,
                               Variables variables) const {
    if (!callback) throw std::invalid_argument("EvaluateAsync needs a callback.");
    // The captures are filled on the calling thread, so the job shares neither this formula nor
    // those among the variables.
    Background().Queue([expression = *this, callback = std::move(callback),
                        variables = WithOwnFormulas(std::move(variables))]() mutable {
        std::string failure;
        Value result;
        try {
            result = expression.Evaluate(variables);
        } catch (const ZelvicException& error) {
            failure = error.what();
        }
        // Stands outside the try, so that an exception from the callback isn't taken for a failure
        // of the formula.
        callback(failure, result);
    });
}
