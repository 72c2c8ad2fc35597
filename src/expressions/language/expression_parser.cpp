/*
 * Turns the text of a formula into a tree in two passes. Tokenise cuts the text into functions,
 * operators, literals and runs that nothing recognises; CompileExpression then counts the
 * parentheses and hands the tokens to an ExpressionCompiler. That one takes them from the front of
 * a shared span, calls itself for operands, brackets and arguments, and notes variables and
 * function marks on the way. Tokens only point into the text and into the parser's name tables, so
 * both must stay unchanged until the tree is built.
 */
#include "expressions/language/expression_parser.h"

#include <limits>
#include <set>

#include "engine/core/text.h"
#include "expressions/language/built_in_functions.h"
#include "expressions/language/zelvic_exception.h"

namespace {

// Deeper formulas would need too much of the stack.
constexpr int MAX_NESTING = 200;
// Limits the tree rather than the recursion: 1 + 1 + 1 is compiled in a loop without nesting, yet
// each sign puts all that came before it one level deeper.
constexpr int MAX_HEIGHT = 1000;

// The text from its first character up to the sign that closes it; one after a backslash doesn't. Throws when
// there is none.
std::string_view Enclosed(std::string_view text, char closing) {
    // Starts at 1 because the first character is the opening sign, which for quotes and dates is
    // the same as the closing one.
    for (std::size_t i = 1; i < text.size(); ++i) {
        if (text[i] == closing && text[i - 1] != '\\') return text.substr(0, i + 1);
    }
    throw MissingTokenException(closing);
}

// Whether the text begins with this word, in letters of any size.
bool StartsWithWord(std::string_view text, std::string_view word) {
    // The second condition keeps "nullable" from being read as null. A text shorter than the word
    // already fails the first one, so the index stays in range.
    return SameIgnoringCase(text.substr(0, word.size()), word) &&
           (text.size() == word.size() || !IsLetterOrDigit(text[word.size()]));
}

// Measures the literals, variables and commas of one formula, from its front to its end.
class LiteralReader {
public:
    // How long the one at the front of the text is; 0 for anything else.
    std::size_t Size(std::string_view text);

private:
    // A variable or a date ends at its first closing sign, even after a backslash, as long as one without a
    // backslash follows somewhere. That one is remembered, so that it isn't looked for again and again.
    struct Ending {
        char sign;
        // Points into the formula's text, so one reader must only see views of the same text that
        // move forward.
        const char* found = nullptr;

        std::size_t Size(std::string_view text) {
            // Looks again once the remembered sign is at the front or behind it, where it can't
            // close anything. Afterwards one lies ahead, so the find below succeeds. In [a\]b] the
            // remembered sign is the last one, but the variable ends at the first: its size is 4.
            if (!found || found <= text.data()) found = &Enclosed(text, sign).back();
            return text.find(sign, 1) + 1;
        }
    };

    Ending _variable{']'};
    Ending _date{'#'};
};

std::size_t LiteralReader::Size(std::string_view text) {
    switch (text[0]) {
        case '\'':
        case '"':
            return Enclosed(text, text[0]).size();
        case '[':
            return _variable.Size(text);
        case '#':
            return _date.Size(text);
        case ',':
            return 1;
        // A capital N isn't measured here. NULL can still reach CompileOperand as a run of unknown
        // characters, and there it counts as null.
        case 'n':
            return StartsWithWord(text, "null") ? 4 : 0;
        case 't':
        case 'T':
            return StartsWithWord(text, "true") ? 4 : 0;
        case 'f':
        case 'F':
            return StartsWithWord(text, "false") ? 5 : 0;
    }
    // A number has to begin with a digit and takes one point at most: "1.2.3" gives 3 for "1.2",
    // "5." gives 2 and ".5" gives 0. A minus is never part of it.
    if (!IsDigit(text[0])) return 0;
    std::size_t size = 0;
    bool has_point = false;
    while (size < text.size() && (IsDigit(text[size]) || (text[size] == '.' && !has_point))) {
        has_point |= text[size++] == '.';
    }
    return size;
}

// The text between quotes. An apostrophe is the only quote that a backslash keeps.
std::string Unquoted(std::string_view quoted) {
    // Enclosed has found both quotes, so there are at least two characters to take away.
    const std::string_view text = quoted.substr(1, quoted.size() - 2);
    std::string result;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::string_view pair = text.substr(i, 2);
        // 0 stands for a pair without a meaning of its own. Then only the first character is
        // copied, so a backslash before any other letter stays in the text.
        const char meant = pair == "\\n"   ? '\n'
                           : pair == "\\r" ? '\r'
                           : pair == "\\t" ? '\t'
                           : pair == "\\'" ? '\''
                                           : 0;
        result += meant ? meant : text[i];
        if (meant) ++i;
    }
    return result;
}

// Removes the signs wherever they stand, not just at the ends.
std::string Without(std::string_view text, std::string_view signs) {
    std::string result(text);
    std::erase_if(result, [&](char c) { return signs.find(c) != std::string_view::npos; });
    return result;
}

Value DateOf(std::string_view token) {
    const std::string text = Without(token, "#");
    if (const std::optional<DateTime> date = DateTime::FromText(text)) return *date;
    // TODAY and NOW are read from the clock while compiling and end up as constants. A formula
    // that keeps its tree therefore keeps that moment, too.
    if (SameIgnoringCase(text, "TODAY")) return DateTime::Today();
    if (SameIgnoringCase(text, "NOW")) return DateTime::Now();
    throw UnrecognisedTokenException(text);
}

// A whole number is an integer if it has room there, also when it is written as "3.0". Other numbers are
// decimals, and only the largest are doubles.
std::optional<Value> NumberOf(std::string_view token) {
    if (token == "NaN") return std::numeric_limits<double>::quiet_NaN();
    // Words, quotes, variables and dates leave here, and CompileOperand goes on with them.
    if (!IsDigit(token[0])) return std::nullopt;
    if (const std::optional<Decimal> number = Decimal::FromText(token)) {
        if (*number != number->Round()) return *number;
        // 2147483647 becomes an integer and 2147483648 stays a decimal. The minus is a token of
        // its own, so the digits of -2147483648 are a decimal as well.
        const auto whole = number->ToInteger(INT32_MIN, INT32_MAX);
        return whole ? Value(static_cast<std::int32_t>(*whole)) : Value(*number);
    }
    // Reached only when the number is too large for a Decimal.
    if (const std::optional<double> number = ReadDouble(token)) return *number;
    return std::nullopt;
}

}  // namespace

// Builds the tree of one formula from its tokens.
class ExpressionCompiler {
public:
    using Token = ExpressionParser::Token;
    using Tokens = std::span<const Token>;

    // Serves for one formula only: the known names and the nesting are never reset. The result
    // must outlive the compiler, which writes to it.
    ExpressionCompiler(ZelvicOptions options, CompiledExpression& result)
        : _ignore_case(IsSet(options, ZelvicOptions::IgnoreCase)), _result(result) {}

    // Takes tokens up to an operator that doesn't bind tighter than this level. Gives nullptr when there is
    // nothing to compile.
    ExpressionPtr Compile(Tokens& tokens, int least_level, bool in_function);

private:
    // Compiles a part of the formula that stands for itself.
    ExpressionPtr CompilePart(Tokens tokens, bool in_function) { return Compile(tokens, 0, in_function); }
    ExpressionPtr CompileCall(const ExpressionFunction& function, Tokens& tokens);
    ExpressionPtr CompileOperand(std::string_view token);
    static ExpressionPtr Build(const Operator& sign, bool is_first, ExpressionPtr left, ExpressionPtr right);

    bool _ignore_case;
    CompiledExpression& _result;
    // The names that are already in the result, in small letters when case is ignored.
    std::set<std::string> _known_variables;
    // How many calls of Compile are at work. An exception leaves it raised, which does no harm
    // because it ends the whole compilation.
    int _nesting = 0;
};

namespace {

[[noreturn]] void FailTooDeep() { throw ZelvicException("The expression is nested too deeply."); }

// How many tokens belong to a pair of brackets after the first one: all when it isn't closed.
std::size_t GroupSize(ExpressionCompiler::Tokens tokens, std::string_view opening = "(",
                      std::string_view closing = ")") {
    // The opening bracket is already taken, so the depth starts at 1. The size includes the
    // closing one: after the first "(" of (a + (b)) * c it is 6.
    int depth = 1;
    std::size_t size = 0;
    while (size < tokens.size() && depth > 0) {
        const Operator* sign = tokens[size++].sign;
        if (sign) depth += sign->name == closing ? -1 : sign->name == opening ? 1 : 0;
    }
    return size;
}

// For the brackets of the host; parentheses are counted before anything is compiled.
void CheckClosed(const Operator& bracket, ExpressionCompiler::Tokens group) {
    // In "{ { a }" with such brackets, the outer group also ends in "}" and passes. The inner one
    // is then compiled without that token and throws.
    if (!group.empty() && group.back().sign && group.back().sign->name == bracket.closing) return;
    throw MissingTokenException(engine::Join("Missing closing token '", bracket.closing, "'"),
                                bracket.closing[0]);
}

template <class T, class... Parts>
ExpressionPtr Make(Parts&&... parts) {
    // The compiler makes its nodes through this function, so a tree that grows too high is stopped
    // at the first node above the limit.
    auto expression = std::make_unique<T>(std::forward<Parts>(parts)...);
    if (expression->height() > MAX_HEIGHT) FailTooDeep();
    return expression;
}

}  // namespace

// Climbs by level: each operator compiles its right side with its own level as the limit, then
// becomes the new left side. In 10 - 4 - 3 the second minus doesn't exceed that limit, so the
// inner call returns just 4, and the result is (10 - 4) - 3. As the span is a reference, the
// caller goes on where this call stopped.
ExpressionPtr ExpressionCompiler::Compile(Tokens& tokens, int least_level, bool in_function) {
    if (++_nesting > MAX_NESTING) FailTooDeep();
    ExpressionPtr left;
    bool is_first = true;
    while (!tokens.empty()) {
        const Token& token = tokens.front();
        if (const Operator* sign = token.sign) {
            // At the start of a part, a sign that can take one or two operands is the sign of a
            // number. Its right side is compiled with a limit one lower, or the second minus in "-
            // -5" would end the inner call and leave the first without an operand.
            const bool is_sign_of_number = is_first && sign->of_one && sign->of_two;
            const int level = is_sign_of_number ? Operator::SIGN_LEVEL : sign->level;
            // The token stays in the span for the caller, whose limit is lower.
            if (level <= least_level) break;
            tokens = tokens.subspan(1);
            ExpressionPtr right;
            const std::size_t group =
                sign->closing.empty() ? 0 : GroupSize(tokens, sign->name, sign->closing);
            if (sign->of_one && !sign->closing.empty()) CheckClosed(*sign, tokens.first(group));
            if (group > 0) {
                // The closing bracket is left out of the part but skipped with the group. Empty
                // brackets give a null right side, which Build deals with.
                right = CompilePart(tokens.first(group - 1), in_function);
                tokens = tokens.subspan(group);
            } else {
                // A sign may follow a sign.
                right = Compile(tokens, is_sign_of_number ? level - 1 : level, in_function);
            }
            left = Build(*sign, is_first, std::move(left), std::move(right));
        } else if (token.text == ",") {
            // CompileCall leaves the comma at the end of an argument; here it is passed over.
            // Outside a call it has no meaning.
            if (!in_function) throw ZelvicException("Unexpected token ','");
            tokens = tokens.subspan(1);
        } else {
            tokens = tokens.subspan(1);
            // Comes before the checks for a second operand, so in "1 foo" an unknown foo is
            // reported as unrecognised rather than unexpected. The operand is null only for a
            // function, which is compiled once those checks have passed.
            ExpressionPtr operand = token.function ? nullptr : CompileOperand(token.text);
            if (left && in_function) throw MissingTokenException("Missing token, expecting ','.", ',');
            if (left) {
                throw ZelvicException(
                    engine::Join("Unexpected token '", token.text, "' at index ", token.start_index));
            }
            left = operand ? std::move(operand) : CompileCall(*token.function, tokens);
        }
        is_first = false;
    }
    --_nesting;
    return left;
}

// A function without parentheses takes the one token after it: "Abs 5" is a call.
ExpressionPtr ExpressionCompiler::CompileCall(const ExpressionFunction& function, Tokens& tokens) {
    // Gathered while compiling, so a call counts whether or not an evaluation reaches it.
    _result.marks |= function.marks;
    std::vector<ExpressionPtr> parameters;
    // An argument without content gets a node as well, so that those after it keep their
    // positions.
    const auto add = [&](Tokens argument) {
        ExpressionPtr parameter = CompilePart(argument, true);
        parameters.push_back(parameter ? std::move(parameter)
                                       : Make<MissingExpression>("An argument is missing."));
    };
    if (tokens.empty() || tokens.front().text != "(") {
        if (!tokens.empty() && tokens.front().text != ")") add(tokens.first(1));
        // The min is needed for a function at the very end, since a subspan can't start beyond an
        // empty span.
        tokens = tokens.subspan(std::min<std::size_t>(tokens.size(), 1));
        return Make<FunctionExpression>(function, std::move(parameters));
    }
    // Holds the arguments and the closing parenthesis, which ends the last argument in the loop
    // below.
    const Tokens group = tokens.subspan(1, GroupSize(tokens.subspan(1)));
    tokens = tokens.subspan(1 + group.size());
    std::size_t start = 0;
    int depth = 1;
    for (std::size_t i = 0; i < group.size(); ++i) {
        const std::string_view text = group[i].text;
        // Only commas at depth 1 belong to this call; those of a call inside it are left for its
        // own CompileCall.
        depth += text == "(" ? 1 : text == ")" ? -1 : 0;
        const bool ends = depth == 0;
        if (!ends && (text != "," || depth > 1)) continue;
        // An argument keeps its comma, so that an empty one before it counts.
        const Tokens argument = group.subspan(start, i + (ends ? 0 : 1) - start);
        // For f(a, b) the group is "a , b )" and the arguments are "a ," and "b". In f(, b) the
        // first is a lone comma and counts as missing, while f() and the end of f(a,) give nothing
        // and add no argument.
        if (!argument.empty()) add(argument);
        start = i + 1;
    }
    return Make<FunctionExpression>(function, std::move(parameters));
}

ExpressionPtr ExpressionCompiler::CompileOperand(std::string_view token) {
    const char first = token.front();
    if (std::optional<Value> number = NumberOf(token))
        return Make<ConstantValueExpression>(std::move(*number));
    if (first == '[') {
        std::string name = Without(token, "[]");
        // With IgnoreCase, [Price] and [price] share one key and are listed once, as first
        // written.
        const bool is_new = _known_variables.insert(_ignore_case ? engine::ToLower(name) : name).second;
        if (is_new) _result.variables.push_back(name);
        return Make<VariableExpression>(std::move(name), _ignore_case);
    }
    if (SameIgnoringCase(token, "true")) return Make<ConstantValueExpression>(true);
    if (SameIgnoringCase(token, "false")) return Make<ConstantValueExpression>(false);
    if (SameIgnoringCase(token, "null")) return Make<ConstantValueExpression>(nullptr);
    if (first == '#') return Make<ConstantValueExpression>(DateOf(token));
    if (first == '\'' || first == '"') return Make<ConstantValueExpression>(Unquoted(token));
    // Bare words end here, because a variable needs its square brackets.
    throw UnrecognisedTokenException(std::string(token));
}

ExpressionPtr ExpressionCompiler::Build(const Operator& sign, bool is_first, ExpressionPtr left,
                                        ExpressionPtr right) {
    // These signs take a single operand, which may also stand before them: then it is in left.
    if (!sign.of_two || (is_first && sign.of_one)) {
        ExpressionPtr operand = left ? std::move(left) : std::move(right);
        if (!sign.of_one && sign.closing.empty()) return operand;  // the other half of a bracket
        if (sign.name == "(")
            return operand ? std::move(operand) : Make<MissingExpression>("Missing contents inside ().");
        // An incomplete operation becomes a node instead of an exception, so "[a] +" still
        // compiles and lists its variable.
        if (!operand) return Make<MissingExpression>("The operand is missing.");
        return Make<UnaryExpression>(sign, std::move(operand));
    }
    if (!left) return Make<MissingExpression>("The left hand side of the operation is missing.");
    if (!right) return Make<MissingExpression>("The right hand side of the operation is missing.");
    return Make<BinaryExpression>(sign, std::move(left), std::move(right));
}

// Both tables follow the same rule for case. The built-in functions go through RegisterFunction,
// so a name used twice among them throws here.
ExpressionParser::ExpressionParser(ZelvicOptions options)
    : _options(options),
      _operators(Operator::All(), IsSet(options, ZelvicOptions::IgnoreCase)),
      _functions({}, IsSet(options, ZelvicOptions::IgnoreCase)) {
    for (const auto family : {DateFunctions(), MathFunctions(), ListFunctions(), TextFunctions()}) {
        for (const ExpressionFunction& function : family) RegisterFunction(function);
    }
}

void ExpressionParser::RegisterOperator(const Operator& op) {
    if (op.name.empty() || (!op.of_one && !op.of_two))
        throw std::invalid_argument("An operator needs a name and a calculation.");
    if (!_operators.Add(op))
        throw std::invalid_argument(engine::Join("An operator has already been registered '", op.name, "'"));
    // Tokenise has to know the closing sign, or GroupSize would never meet it. The result isn't
    // checked, so a sign that is already registered is no error here.
    if (!op.closing.empty()) _operators.Add({op.closing, Operator::CLOSING_LEVEL});
}

void ExpressionParser::RegisterFunction(const ExpressionFunction& function) {
    if (!_functions.Add(function)) throw FunctionNameAlreadyRegisteredException(std::string(function.name));
}

void ExpressionParser::UnregisterFunction(std::string_view name) { _functions.Remove(name); }

std::vector<ExpressionParser::Token> ExpressionParser::Tokenise(std::string_view text) const {
    std::vector<Token> tokens;
    LiteralReader literals;
    std::size_t unknown = 0;  // where a run of characters begins that nothing recognises
    std::size_t index = 0;
    // Runs once more with an empty rest, so that unknown characters at the very end still become a
    // token.
    while (true) {
        const std::string_view rest = text.substr(index);
        Token token{.text = {}, .start_index = index};
        std::size_t size = 0;
        // The order decides: functions come before operators, and literals are tried only when
        // neither fits.
        if ((token.function = _functions.FindAtStart(rest))) {
            size = token.function->name.size();
        } else if ((token.sign = _operators.FindAtStart(rest))) {
            size = token.sign->name.size();
        } else if (!rest.empty()) {
            size = literals.Size(rest);
        }
        token.text = rest.substr(0, size);
        const std::size_t space = size == 0 ? WhiteSpace(rest) : 0;
        // Moves on by one character and leaves `unknown` where it is, so the run grows until
        // something is recognised, a space comes or the text ends.
        if (size == 0 && space == 0 && !rest.empty()) {
            ++index;
            continue;
        }
        // The run goes in before the token that ended it, which keeps the order of the text:
        // "foo+1" with an unknown foo gives foo, + and 1.
        if (unknown < index) tokens.push_back({text.substr(unknown, index - unknown), unknown});
        if (size > 0) tokens.push_back(token);
        if (rest.empty()) break;
        index += size + space;
        unknown = index;
    }
    return tokens;
}

CompiledExpression ExpressionParser::CompileExpression(std::string_view text) const {
    if (Trimmed(text).empty()) throw ZelvicException("An Expression cannot be empty.");
    const std::vector<Token> tokens = Tokenise(text);
    int opened = 0;
    int closed = 0;
    for (const Token& token : tokens) {
        // Compares whole tokens, so a parenthesis inside quotes doesn't count.
        opened += token.text == "(";
        closed += token.text == ")";
        // Stops deep formulas before the compiler starts to call itself for them.
        if (opened - closed > MAX_NESTING) FailTooDeep();
    }
    if (closed < opened) {
        throw std::invalid_argument(engine::Join("There aren't enough ')' symbols. Expected ", opened,
                                                 " but there is only ", closed));
    }
    if (closed > opened) {
        throw std::invalid_argument(
            engine::Join("There are too many ')' symbols. Expected ", opened, " but there is ", closed));
    }
    CompiledExpression result;
    ExpressionCompiler::Tokens rest(tokens);
    // Variables and marks are written to the result during the call; the root is set when it
    // returns.
    result.root = ExpressionCompiler(_options, result).Compile(rest, 0, false);
    return result;
}
