/*
 * Feeds short scripts to QuorCode and conditions built from JSON to QuorLogicExpression, then
 * checks the values, calls and log lines that come out. A script changes the GameRes handed to Run
 * or an object from the Objects map, while its calls go to a delegate. Failures show up as text in
 * an engine::Log::Sink, which has to exist before the code that logs.
 */
#include "expressions/quor_code.h"

#include <gmock/gmock.h>

#include "data/game_res.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "expressions/quor_logic_expression.h"

namespace {

using testing::ElementsAre;

std::vector<std::string> Texts(const engine::Log::Sink& log) {
    std::vector<std::string> texts;
    for (const engine::LogLine& line : log.lines) texts.push_back(line.text);
    return texts;
}

TEST(QuorCode, ChangesValuesAndPassesCallsOn) {
    // Line ends, tabs, blank lines and extra spaces make no difference. Energy goes 10, 15, 14, 28
    // and at last 7.
    const QuorCode code(
        "energy = 10\r\n\t energy  +=   5\n\nenergy -= 1\nenergy *= 2\nenergy /= 4\n"
        "porter.speed += 2.5\nbench.Repair(wood, 2)\nWakeUp()\nsleep well\n");
    GameRes player;
    GameRes porter("speed", 1);
    const QuorCode::Objects objects{{"porter", &porter}};
    // The record is flat: object and name joined by a bar, then the parameters. WakeUp() has no
    // object and brings one empty parameter, and "sleep well" leaves no entry.
    auto calls = std::make_shared<std::vector<std::string>>();
    code.Run(
        player,
        [calls](const std::string& obj, const std::string& name, const std::vector<std::string>& pars) {
            calls->push_back(obj + "|" + name);
            calls->insert(calls->end(), pars.begin(), pars.end());
        },
        &objects);
    EXPECT_EQ(player.Get("energy"), 7);
    EXPECT_EQ(porter.Get("speed"), 3.5f);
    EXPECT_THAT(*calls, ElementsAre("bench|Repair", "wood", "2", "|WakeUp", ""));
}

TEST(QuorCode, LeavesOutWhatItCanNotCarryOut) {
    const QuorCode code("a == 5\na = b\nx.y.z = 1\nhere.a = 1\nCall()\na = 3");
    GameRes res;
    engine::Log::Sink log;
    code.Run(res);
    // An empty map differs from none: the first run reports null objects, this one that "here" is
    // missing. Each run logs five lines, so index 8 is the fourth line of the second run.
    const QuorCode::Objects no_objects;
    code.Run(res, nullptr, &no_objects);
    EXPECT_EQ(res.Get("a"), 3);
    const char* const first[] = {"Syntax error in: a Equal = 5", "Syntax error in: a Equal b",
                                 "Syntax error at variable name: x.y.z", "Objects is null",
                                 "Delegate is null"};
    const auto texts = Texts(log);
    ASSERT_EQ(texts.size(), 10u);
    EXPECT_THAT(std::vector(texts.begin(), texts.begin() + 5), testing::ElementsAreArray(first));
    EXPECT_EQ(texts[8], "Object \"here\" not found!");
}

TEST(QuorLogicExpression, ReadsFromLeftToRight) {
    const GameRes globals("yes", 0.1f);
    const GameRes subject("hurt", 1);
    struct Case {
        const char* parts;  // in the form of the data
        bool result;
        const char* message;
    };
    // No operator binds tighter: yes|no&no is (yes|no)&no, thus false, where yes|(no&no) would be
    // true. A value of 0.1 counts as true, a missing one as false. Target 2 reads from the third
    // argument of Evaluate.
    const Case cases[] = {
        {R"([])", true, "Eval logic expr :  = True"},
        {R"([{"expr":"no"}])", false, "Eval logic expr : no = False"},
        {R"([{"expr":"yes"},{"expr":"|"},{"expr":"no"},{"expr":"&"},{"expr":"no"}])", false,
         "Eval logic expr : yes|no&no = False"},
        {R"([{"expr":"&"},{"expr":""},{"expr":"hurt","target":2}])", true, "Eval logic expr : &hurt = True"},
        {R"([{"expr":"no"},{"expr":"yes"}])", true, "Eval logic expr : noyes = True"},
        {R"([{"expr":"yes"},{"expr":"&"},{"expr":"|"}])", false,
         "Error evaluating logical expression: yes&|"},
    };
    for (const Case& c : cases) {
        QuorLogicExpression condition;
        ASSERT_TRUE(engine::FromJson(std::string(R"({"_s":)") + c.parts + "}", condition, "test"));
        // Opened after the parsing, so that it holds just what Evaluate logs.
        engine::Log::Sink log;
        EXPECT_EQ(condition.Evaluate(globals, GameRes(), subject), c.result) << c.parts;
        EXPECT_THAT(Texts(log), ElementsAre(c.message));
    }
}

}  // namespace
