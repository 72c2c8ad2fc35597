/*
 * Checks formulas on their way from text to value, first through Expression and ExpressionParser,
 * then through SmartExpression, the field that wraps them. Answer() turns a value or a
 * ZelvicException into one line of text, so that results and errors can be compared alike. The
 * small functions registered here record which arguments run, or bring about a certain kind of
 * result. Several tests feed in huge or broken texts and ask for an answer in reasonable time. A
 * field, by contrast, lets no exception out: it logs the error and gives 1 or true.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <future>
#include <set>
#include <thread>

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "expressions/game_function.h"
#include "expressions/language/expression.h"
#include "expressions/language/zelvic_exception.h"
#include "expressions/smart_expression.h"
#include "support/test_language.h"
#include "world/world_game_object.h"

namespace {

// "int 7", "text ab", "collection [int 1, null]"
std::string Described(const Value& value) {
    if (value.IsNull()) return "null";
    const std::string kind(NameOf(value.kind()));
    if (value.kind() != ValueKind::Collection) return kind + " " + value.ToText();
    std::string elements;
    // Collections may hold collections, so each element is described in the same way.
    for (const Value& element : value.Elements())
        elements += (elements.empty() ? "" : ", ") + Described(element);
    return kind + " [" + elements + "]";
}

// The caller builds the expression before the try begins, so only what evaluation throws becomes
// text here. A broken formula must therefore report its error on Evaluate(), not in the
// constructor. Exceptions of other types pass through and fail the test.
std::string Answer(Expression expression, const Variables& variables = {}) {
    try {
        return Described(variables.empty() ? expression.Evaluate() : expression.Evaluate(variables));
    } catch (const ZelvicException& error) {
        return engine::Join("error ", error.what());
    }
}

TEST(Expressions, FormulasHaveTheirValueAndKind) {
    std::ifstream table(FIXTURES "expressions/formulas.txt");
    ASSERT_TRUE(table);
    const auto language = TestLanguage();
    int count = 0;
    for (std::string line; std::getline(table, line);) {
        // A comment needs the space after its "#", because a date in a formula begins with a bare
        // "#" and must not be skipped.
        if (line.empty() || line.starts_with("# ")) continue;
        const std::size_t arrow = line.find(" => ");
        ASSERT_NE(arrow, std::string::npos) << line;
        // The line is cut at the first arrow, which is 4 characters long. In "1 + 2 => int 3" it
        // is found at 5, so the formula is "1 + 2" and the answer starts at 9.
        const std::string formula = line.substr(0, arrow);
        EXPECT_EQ(Answer(Expression(formula, language)), line.substr(arrow + 4)) << "for " << formula;
        ++count;
    }
    // A table that has lost its lines would otherwise pass without checking anything.
    EXPECT_GT(count, 200);
}

// What the formulas of a test have called, in this order.
std::string trace;

// The argument runs when the function asks for it, so the trace shows the real order. Null has an
// empty text and leaves no mark.
const GameFunction note("TestNote", [](Arguments& arguments) -> Value {
    const Value value = arguments.Evaluate(0);
    trace += value.ToText();
    return value;
});
// The CHANGES flag lets HasEffects() recognise the function without running it.
const GameFunction change(
    "TestChange", [](Arguments&) -> Value { return 1; }, GameFunction::CHANGES);
// Asks for the type of an object that the tests do not provide, to provoke the error of a missing
// one.
const GameFunction lose("TestLose", [](Arguments& arguments) -> Value {
    arguments.wgo()->type();
    return 1;
});
// Passes its argument through a float, which brings in the rounding noise that the fields have to
// remove.
const GameFunction single("TestSingle",
                          [](Arguments& arguments) -> Value { return arguments.EvaluateAsFloat(0); });

// Functions change the game, so it counts which arguments and operands run, and in which order.
TEST(Expressions, EvaluatesOperandsInAFixedOrder) {
    // "and" and "or" run both sides even when the first decides. If3 runs the condition and one
    // branch: 0 picks the third argument, hence "02". In stops at the first match, so 3 is not
    // reached, and Max stops at a null. Regex runs its pattern before its text. Round with too few
    // arguments runs none.
    const std::pair<const char*, const char*> cases[] = {
        {"TestNote(0) and TestNote(2)", "02"},
        {"TestNote(1) or TestNote(2)", "12"},
        {"TestNote(1) ?? TestNote(2)", "12"},
        {"TestNote(null) < TestNote(2)", ""},
        {"TestNote(null) = TestNote(2)", "2"},
        {"If3(TestNote(0), TestNote(1), TestNote(2))", "02"},
        {"In(TestNote(1), TestNote(2), TestNote(1), TestNote(3))", "121"},
        {"Max(TestNote(1), null, TestNote(2))", "1"},
        {"Regex(TestNote('b'), TestNote('a'))", "ab"},
        {"PadLeft(TestNote(1), null, TestNote(2))", "1"},
        {"Round(TestNote(1))", ""},
    };
    for (const auto& [formula, expected] : cases) {
        // The answer itself does not matter here, as some of these formulas end in an error. The
        // trace is shared and has to be emptied before each.
        trace.clear();
        Answer(Expression(formula, GameFunction::Language()));
        EXPECT_EQ(trace, expected) << "for " << formula;
    }
}

TEST(Expressions, OptionsAndVariables) {
    EXPECT_EQ(Answer(Expression("abs(-1) AND 1 Or max(1, 2)", ZelvicOptions::IgnoreCase)), "bool True");

    Expression sum("[a] + [b] * [a]", ZelvicOptions::IgnoreCase);
    EXPECT_EQ(sum.ReferencedVariables(), (std::vector<std::string>{"a", "b"}));
    // [a] finds "A" because case is ignored, and b is itself a formula: 2 + 1 is 3, so the sum is
    // 2 + 3 * 2 = 8. The name a is listed once although it occurs twice.
    const Variables variables{{"A", 2}, {"b", std::make_shared<Expression>("[A] + 1")}};
    EXPECT_EQ(Described(sum.Evaluate(variables)), "int 8");

    // The variable x is the expression itself. This has to end in an exception before the stack
    // runs out.
    const auto endless = std::make_shared<Expression>("[x] + 1", ZelvicOptions::NoCache);
    EXPECT_THROW(endless->Evaluate(Variables{{"x", endless}}), ZelvicException);

    // The callback may come from another thread, and get() waits for it, which keeps the captured
    // promise alive long enough. The expression is a temporary that is gone after this statement,
    // so the evaluation must not depend on it.
    std::promise<std::string> answer;
    Expression("[x] / 0.5")
        .EvaluateAsync([&](const std::string& error,
                           const Value& result) { answer.set_value(error + Described(result)); },
                       {{"x", 2}});
    EXPECT_EQ(answer.get_future().get(), "decimal 4");

    ExpressionParser parser;
    EXPECT_THROW(parser.RegisterFunction({"Abs", nullptr}), FunctionNameAlreadyRegisteredException);
}

TEST(Expressions, ManyInTheBackgroundShareAFewThreadsAndAnswerOnceEach) {
    constexpr int COUNT = 200;
    struct Answer {
        std::string text;
        std::thread::id thread;
    };
    std::vector<std::promise<Answer>> answers(COUNT);
    std::vector<std::future<Answer>> coming;
    // The futures have to be taken before the promises move into the callbacks, since a promise
    // that was moved from has no state left to ask.
    for (auto& answer : answers) coming.push_back(answer.get_future());
    const Expression formula("100 % [half]");
    const auto half = std::make_shared<Expression>("[x] >> 1", ZelvicOptions::NoCache);
    for (int i = 0; i < COUNT; ++i) {
        // A promise can only be moved, and sharing it makes the callback copyable. One formula
        // serves all the evaluations at once, each with its own x.
        formula.EvaluateAsync(
            [answer = std::make_shared<std::promise<Answer>>(std::move(answers[i]))](const std::string& error,
                                                                                     const Value& result) {
                // The answer is set before the throw. Otherwise the promise would die without a
                // value, and get() would throw instead of returning.
                answer->set_value({error + result.ToText(), std::this_thread::get_id()});
                throw ZelvicException("ends neither the thread nor the game");
            },
            {{"x", i}, {"half", half}});
    }
    std::set<std::thread::id> threads;
    for (int i = 0; i < COUNT; ++i) {
        const Answer answer = coming[i].get();
        // The variable half drops the lowest bit: 0 and 1 both give 0 and so a division by zero,
        // while 7 gives 3 and 100 % 3 = 1.
        EXPECT_EQ(answer.text, i < 2 ? "Division by zero." : std::to_string(100 % (i / 2)));
        threads.insert(answer.thread);
    }
    EXPECT_LE(threads.size(), 2u);
    EXPECT_FALSE(threads.contains(std::this_thread::get_id()));
}

// Whatever the text, there is an answer, and soon.
TEST(Expressions, SurvivesHostileTexts) {
    // Deep nesting tries the recursion, long rows the loops, and nested repeats the size of a
    // pattern: four levels of 999 come to almost a million million repetitions. The last text
    // contains a zero byte, so its length of 7 is given, or it would end there.
    const std::string texts[] = {
        Repeated("(", 20'000) + "1" + Repeated(")", 20'000),
        Repeated("Max(", 20'000) + "1" + Repeated(")", 20'000),
        Repeated("-", 20'000) + "1",
        Repeated("!", 20'000) + "1",
        "1" + Repeated(" + 1", 20'000),
        Repeated("1 ", 20'000),
        Repeated("9", 20'000),
        "0." + Repeated("0", 20'000) + "1",
        "Regex('" + Repeated("a", 1000) + "', '" + Repeated("a*", 100) + "b')",
        "Regex('a', '" + Repeated("(", 5000) + "')",
        "Regex('a', '(((a{999}){999}){999}){999}')",
        "Regex('a', '((){999}){999}')",
        std::string("1 + \0\xFF\xC3", 7),
    };
    for (const std::string& text : texts) {
        SCOPED_TRACE(text.substr(0, 30));
        const std::string answer = Answer(Expression(text));
        // A value will do as well as an error. What fails here is a crash, a foreign exception or
        // an empty answer.
        EXPECT_FALSE(answer.empty());
    }
    // The limits that stop the texts above must leave room for these: 90 nested additions to 1
    // give 91, and a chain of 500 gives 501.
    EXPECT_EQ(Answer(Expression(Repeated("(", 90) + "1" + Repeated(" + 1)", 90))), "int 91");
    EXPECT_EQ(Answer(Expression("1" + Repeated(" + 1", 500))), "int 501");
}

// Each of these would keep the game waiting for seconds or minutes.
TEST(Expressions, GivesUpOnTooMuchWork) {
    const std::string wide = "PadLeft('', 10000, '7')";
    // Each text puts its cost somewhere else: in matching a pattern against 10,000 characters, in
    // adding up 901 such texts, in dividing 900 times, or in a list of 2,000 products.
    const std::string texts[] = {
        "Regex(" + wide + ", PadRight('[^', 10000, 'b') + ']{999}x')",
        "Regex(" + wide + ", '.{999}.{999}x')",
        wide + Repeated(" + " + wide, 900),
        "(1.5 * " + wide + ")" + Repeated(" / 1.1", 900),
        "Median(" + Repeated("1.5 * " + wide + ", ", 2000) + ")",
    };
    for (const std::string& text : texts) {
        EXPECT_EQ(Answer(Expression(text)), "error The expression takes too much work.")
            << text.substr(0, 60);
    }
    // The formula does little by itself. The work lies in the variable, which it names 100 times,
    // so work done inside variables has to count towards the same limit.
    const Variables variables{{"wide", std::make_shared<Expression>(wide)}};
    EXPECT_EQ(Answer(Expression("Count(" + Repeated("[wide], ", 100) + ")"), variables),
              "error The expression takes too much work.");

    // Each evaluation starts afresh.
    Expression allowed("Regex(" + wide + " + 'x', '^[0-9]+x$')");
    // If the work of earlier runs were added up, one of the later rounds would be refused.
    for (int i = 0; i < 30; ++i) EXPECT_EQ(Described(allowed.Evaluate()), "bool True");
}

// Being long is no reason to refuse a formula.
TEST(Expressions, AnswersLongLists) {
    std::string numbers, variables, words;
    for (int i = 0; i < 100'000; ++i) {
        numbers += engine::Join(i, ",");
        variables += engine::Join("[v", i, "],");
        if (i < 200) words += engine::Join("w", i, "|");
    }
    // Each number occurs once in the list, and the 777 at the end makes it the only one to occur
    // twice.
    EXPECT_EQ(Answer(Expression("Mode(" + numbers + "777)")), "int 777");
    // v7 is already among the 100,000 names, so naming it again must not make one more.
    EXPECT_EQ(Expression("Max(" + variables + "[v7])").ReferencedVariables().size(), 100'000u);
    // None of the variables has a value, so the answer 1 shows that the branch not taken is read
    // but not run.
    EXPECT_EQ(Answer(Expression("If3(true, 1, Max(" + Repeated("[\\],", 100'000) + "[x]))")), "int 1");
    // w1 and w17 come earlier in the list and match the beginning of w170, but the closing $ turns
    // them down, so the search has to go on to the full word.
    EXPECT_EQ(Answer(Expression("Regex('w170', '^(" + words + "x)$')")), "bool True");
}

// Texts that a search for weak places has found, each of which leads through the code in its own way.
TEST(Expressions, AnswersAllTextsOfTheCorpus) {
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(FIXTURES "expressions/corpus")) {
        SCOPED_TRACE(entry.path());
        // Binary mode keeps the bytes as they are, where text mode could change line ends on some
        // platforms.
        std::ifstream file(entry.path(), std::ios::binary);
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        EXPECT_NO_THROW(EvaluateInEveryWay(text));
        ++count;
    }
    // An empty folder would otherwise count as a success.
    EXPECT_GT(count, 0);
}

// ---- The expression field ----

SmartExpression Field(std::string_view text) {
    SmartExpression field;
    field.FromString(text);
    return field;
}

TEST(SmartExpression, PlainNumbersNeedNoFormula) {
    struct Case {
        const char* text;
        bool simplified;
        float value;
        bool truth;
    };
    // A plain number is true when it is above 0, a formula when it is not 0. That is why -2 is
    // false but (-5) is true: the brackets make it a formula.
    const Case cases[] = {
        {"3", true, 3, true},        {"-2", true, -2, false},    {"0", true, 0, false},
        {"1,000", true, 1000, true}, {" .5 ", true, 0.5f, true}, {"1.5e3", true, 1500, true},
        {"(5)", false, 5, true},     {"(-5)", false, -5, true},  {"3 - 3", false, 0, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.text);
        const SmartExpression field = Field(c.text);
        // _simplified is the one truth value in the JSON, and none of the texts contains the word,
        // so a search for "true" is enough.
        EXPECT_EQ(engine::ToJson(field).find("true") != std::string::npos, c.simplified);
        EXPECT_EQ(field.EvaluateFloat(), c.value);
        EXPECT_EQ(field.EvaluateBoolean(), c.truth);
    }
    // What a file says is taken as it is.
    SmartExpression loaded;
    // The same "-2" is false when it comes through FromString. Here the file says it is not
    // simplified, so it is evaluated as a formula and is true.
    ASSERT_TRUE(engine::FromJson(R"({"_expression":"-2","_simplified":false})", loaded, "test"));
    EXPECT_TRUE(loaded.EvaluateBoolean());
}

TEST(SmartExpression, ResultsLoseTheNoiseOfFloats) {
    // Makes sure that the noise is there at all: as a float, 0.53 times 100 falls just short of
    // 53. In the same way 0.1f + 0.6f lands one step above 0.7f, yet the field must give these
    // values exactly.
    ASSERT_LT(0.53f * 100, 53);
    EXPECT_EQ(Field("TestSingle(0.53) * 100").EvaluateFloat(), 53);
    EXPECT_EQ(Field("TestSingle(0.1) + TestSingle(0.6)").EvaluateFloat(), 0.7f);
}

TEST(SmartExpression, EmptyFieldsGiveTheirDefault) {
    SmartExpression field;
    EXPECT_EQ(engine::ToJson(field),
              R"({"_expression":"","_simplified":false,"_simpified_float":0.0,"default_value":0.0})");
    // Without a text the default decides: 0 gives no chance, 2.5 a certain one.
    EXPECT_FALSE(field.EvaluateChance());
    field.default_value = 2.5f;
    EXPECT_EQ(field.EvaluateFloat(), 2.5f);
    EXPECT_TRUE(field.EvaluateBoolean());
    EXPECT_TRUE(field.EvaluateChance());
    // Tried just once, so a chance this small has to count as none and must not come true now and
    // then.
    EXPECT_FALSE(Field("0.009").EvaluateChance());
}

TEST(ExpressionParser, TakesOperatorsOfTheHostAndNamesWhatIsMissing) {
    ExpressionParser parser;
    // EXPECT_THROW would not hand over the exception, and its token is needed. ADD_FAILURE is
    // reached only if the unknown word compiles.
    try {
        parser.CompileExpression("1 max 2");
        ADD_FAILURE();
    } catch (const UnrecognisedTokenException& error) {
        EXPECT_EQ(error.Token(), "max");
    }
    const Operator larger{"max", 16,
                          [](const Value& a, const Value& b) { return a.ToDouble() > b.ToDouble() ? a : b; }};
    parser.RegisterOperator(larger);
    // The level of 16 makes max bind more tightly than the plus: 1 + (2 max 5) is 6, whereas (1 +
    // 2) max 5 would be 5.
    EXPECT_EQ(parser.CompileExpression("1 + 2 max 5").root->Evaluate({}).ToDouble(), 6);
    EXPECT_THROW(parser.RegisterOperator(larger), std::invalid_argument);
}

TEST(ExpressionParser, ABracketOfTheHostTakesAllUpToItsOtherHalf) {
    const auto parser = std::make_shared<ExpressionParser>();
    const auto twice = [](const Value& inner) -> Value { return inner.ToInt32() * 2; };
    // The bracket doubles what it encloses and can be nested. In "1 - {{2} - (3)}" the inner one
    // gives 4, 4 - 3 is 1, the outer one doubles it to 2, and 1 - 2 is -1.
    parser->RegisterOperator({.name = "{", .level = 23, .of_one = twice, .closing = "}"});
    for (const auto& [text, value] :
         {std::pair("{1 + 2} * 5", 30), {"1 - {{2} - (3)}", -1}, {"Max({-4}, -9)", -8}})
        EXPECT_EQ(Expression(text, parser).Evaluate().ToInt32(), value) << text;
    // Bracket left open, nothing inside, or closed in the wrong order with a round one: each has
    // to throw.
    for (const char* text : {"{1 + 2", "{", "{}", "({1)}"})
        EXPECT_THROW(Expression(text, parser).Evaluate(), ZelvicException) << text;
}

TEST(SmartExpression, RewritesTheShortForms) {
    // $name reads through Ppar and @name through WGOpar, while an assignment becomes a call that
    // takes the rest of its line as the value. Comparisons such as == and >= must not be taken for
    // assignments. Quoted text stays as it is, and an escaped quote does not end it.
    const std::pair<const char*, const char*> cases[] = {
        {"$energy -= 2", R"(DecPpar("energy", 2))"},
        {"$a = $b * 2", R"(SetPpar("a", Ppar("b") * 2))"},
        {"$a+=1\n$b *= @c / 2\n$c/=3",
         "AddPpar(\"a\", 1)\nMultiplyPpar(\"b\", WGOpar(\"c\") / 2)\nDividePpar(\"c\", 3)"},
        {"$a == 1 and $b >= 2 or @hp != 3", R"(Ppar("a") == 1 and Ppar("b") >= 2 or WGOpar("hp") != 3)"},
        {"$", R"(Ppar(""))"},
        {"$a =\n5", "SetPpar(\"a\", \n5)"},
        {"5 + 5", "5 + 5"},
        {R"(Length("@north") + @hp)", R"(Length("@north") + WGOpar("hp"))"},
        {R"($a = Length('it\'s $b = 1') + $c)", R"(SetPpar("a", Length('it\'s $b = 1') + Ppar("c")))"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(SmartExpression::ParseRegex(text), expected);
    EXPECT_FALSE(SmartExpression::ParseExpression(""));
    // The &quot; becomes a quote sign, while $x stays unchanged because it stands within single
    // quotes.
    EXPECT_EQ(SmartExpression::ParseExpression("'&quot;$x&quot;' + 1")->GetRawExpressionString(),
              R"~('"$x"' + 1)~");
}

TEST(SmartExpression, NothingLeavesAField) {
    const std::pair<const char*, const char*> cases[] = {
        {"TestLose()", "WorldGameObject"},  // a missing object
        {"1 / 0", "no number"},             // a result that is none
        {"0 / 0", "no number"},             //
        {"TestSingle('x')", "'x'"},         // a wrong kind of argument
        {"1,5", "','"},                     // no plain number
        {"Max(", "')'"},                    // no formula at all
        {"#2026-01-01#", "date"},           // nothing that could be a number or a truth
        {"9999999999 * 9999999999 * 9999999999", "too large"},
    };
    for (const auto& [text, reason] : cases) {
        SCOPED_TRACE(text);
        const SmartExpression field = Field(text);
        // The sink opens after the field is built, so it collects what the evaluations log. Both
        // of them fail, yet one line is expected: a field reports its error once and does not
        // flood the log.
        engine::Log::Sink log;
        // The default of this field is 0, so the 1 shows that a failure does not fall back on the
        // default.
        EXPECT_EQ(field.EvaluateFloat(), 1);
        EXPECT_TRUE(field.EvaluateBoolean());
        ASSERT_EQ(log.lines.size(), 1u);
        const engine::LogLine& line = log.lines[0];
        EXPECT_EQ(line.level, engine::LogLevel::Error);
        EXPECT_TRUE(line.text.starts_with("Error in expression: ")) << line.text;
        EXPECT_TRUE(line.text.ends_with(std::string("\n") + text)) << line.text;
        EXPECT_NE(line.text.find(reason), std::string::npos) << line.text;
    }
}

TEST(SmartExpression, FollowsItsText) {
    SmartExpression field = Field("TestSingle(1) + 1");
    EXPECT_EQ(field.EvaluateFloat(), 2);
    // The copy is taken after the first evaluation. It must keep its own formula when the original
    // gets a new text, and the original must not go on with the old one.
    SmartExpression copy = field;
    field.FromString("TestSingle(2) * 0.3");
    EXPECT_FLOAT_EQ(field.EvaluateFloat(), 0.6f);
    EXPECT_EQ(copy.EvaluateFloat(), 2);
    // Loading from JSON replaces the text as well, so a formula prepared earlier must not answer
    // for it.
    ASSERT_TRUE(engine::FromJson(R"({"_expression":"1 + 4"})", copy, "test"));
    EXPECT_EQ(copy.EvaluateFloat(), 5);

    EXPECT_FALSE(copy.HasEffects());
    // The branch with TestChange would not run, but it counts: HasEffects() goes by what the
    // formula contains, not by what one evaluation does.
    EXPECT_TRUE(Field("If3(false, TestChange(), 1)").HasEffects());
}

}  // namespace
