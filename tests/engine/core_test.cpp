/*
 * Checks the engine's basic helpers through their public calls: number and text formatting, UTF-16
 * conversion, JSON, worker threads and seeded random numbers. The small types at the top give the
 * JSON tests nested, inherited and binary-only fields, and their defaults show whether a failed
 * read changed anything. JSON is compared as whole text, so the order of fields and the spelling
 * of numbers count too.
 */
#include <gmock/gmock.h>

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/core/worker.h"
#include "support/test_game.h"

using namespace engine;
using testing::ElementsAre;

namespace {

enum class Mood { Calm, Angry = 7 };
ENUM(Mood, Calm, Angry);

struct Place {
    glm::vec3 at{0};
    FIELDS(Place, at)
};
TYPE(Place);

struct Ghost : Place {
    std::string name = "nobody";
    Mood mood = Mood::Calm;
    float weight = 1;
    std::int64_t id = -1;
    std::vector<Place> haunts;
    Shared<Place> grave;
    int secret = 5;
    // BINARY keeps secret out of JSON both ways: it is not written, and a "secret": 1 in the text
    // leaves it at 5.
    FIELDS(Ghost, name, mood, weight, id, haunts, grave, (secret, BINARY))
};
TYPE(Ghost, Place);

}  // namespace

TEST(Numbers, AreWrittenAlikeEverywhere) {
    // A value halfway between two steps rounds away from zero, so 2.25 gives 2.3. A negative value
    // that rounds to zero loses its sign, so -0.04 gives 0.0.
    const struct {
        double value;
        const char* pattern;
        const char* text;
    } cases[] = {
        {2.25, "0.#", "2.3"},
        {-2.25, "0.0", "-2.3"},
        {-0.04, "0.0", "0.0"},
        {2, "0.#", "2"},
        {0.5, "#.0", ".5"},
        {7, "0##", "007"},
        {1234.5678, "f3", "1234.568"},
        {9.999, "0.0", "10.0"},
        {1.5, "0.000#", "1.500"},
        {1e15, "0", "1000000000000000"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(FormatNumber(c.value, c.pattern), c.text) << c.value << " " << c.pattern;
    EXPECT_EQ(FormatText("{{{0:0.0}}} {1}", {1.25, 2}), "{1.3} 2");
    EXPECT_EQ(Join(0.1f, " ", 1e10f, " ", 1234567.0f, " ", 0.1 + 0.2, " ", true, " ", Mood::Angry),
              "0.1 1E+10 1234567 0.3 True Angry");
}

TEST(Texts, KeepTheirLengthAndHash) {
    EXPECT_EQ(NameHash("day"), 696029164);
    EXPECT_EQ(NameHash("value__"), 1826761547);
    EXPECT_EQ(Utf16Length("añ😀"), 4u);
    EXPECT_EQ(FromUtf16(ToUtf16("añ😀я")), "añ😀я");
    // Bad bytes are replaced one by one: one U+FFFD for C3, one for FF and three for ED A0 80,
    // which would encode a lone surrogate.
    EXPECT_EQ(FromUtf16(ToUtf16("a\xC3(\xFF\xED\xA0\x80")), "a\uFFFD(\uFFFD\uFFFD\uFFFD\uFFFD");
}

TEST(Json, KeepsARecord) {
    Ghost ghost;
    ghost.name = "Anna \"the\" pale\n";
    ghost.mood = Mood::Angry;
    ghost.weight = 0.1f;
    // This is 2^53 + 1, which a double cannot hold, so the id must not pass through one.
    ghost.id = 9007199254740993;
    ghost.at = {1, 2.5f, -3};
    ghost.haunts.resize(2);
    ghost.haunts[1].at.x = 4;
    const std::string text = ToJson(ghost);
    EXPECT_EQ(text, R"({"name":"Anna \"the\" pale\n","mood":7,"weight":0.1,"id":9007199254740993,)"
                    R"("haunts":[{"at":{"x":0.0,"y":0.0,"z":0.0}},{"at":{"x":4.0,"y":0.0,"z":0.0}}],)"
                    R"("grave":{"at":{"x":0.0,"y":0.0,"z":0.0}},"at":{"x":1.0,"y":2.5,"z":-3.0}})");
    Ghost copy;
    ASSERT_TRUE(FromJson(text, copy, "test"));
    EXPECT_EQ(ToJson(copy), text);
    EXPECT_EQ(ToJson(copy, JsonStyle::Indented).substr(0, 12), "{\n    \"name\"");
}

TEST(Json, NamesWhatDoesNotFit) {
    TestGame game;
    const struct {
        const char* text;
        const char* problem;
    } cases[] = {
        {R"({"name": 5})", "ghost at name: a text is expected"},
        {R"({"mood": "Sad"})", "ghost at mood: there is no Mood \"Sad\""},
        {R"({"id": 1e300})", "ghost at id: the number is too large"},
        {R"({"haunts": [{}, {"at": "here"}]})", "ghost at haunts/1/at: a vector of 3 numbers is expected"},
        {"{\n\"name\": \"x\",\n}", "ghost: line 3: "},
        {"", "ghost: line 1: "},
    };
    for (const auto& c : cases) {
        Ghost ghost;
        game.ExpectError(c.problem);
        FromJson(c.text, ghost, "ghost");
        EXPECT_EQ(ghost.name, "nobody");
        EXPECT_EQ(ghost.id, -1);
    }
    Ghost ghost;
    EXPECT_TRUE(FromJson(R"({"mood": "Angry", "secret": 1, "unknown": {}})", ghost, "ghost"));
    EXPECT_EQ(ghost.mood, Mood::Angry);
    EXPECT_EQ(ghost.secret, 5);
}

TEST(Worker, EndsWithItsJobAndCanBeAbandoned) {
    // The jobs own a share of the counter, so a thread that outlives the test does not touch a
    // dead local.
    const auto runs = std::make_shared<std::atomic<int>>(0);
    const auto wait_for = [&](int count) {
        while (*runs < count) std::this_thread::yield();
    };
    // A job that returns is called again: the first run makes 1, the second makes 2 and throws,
    // which ends it.
    Worker failing([runs](const Worker::Cancelled&) {
        if (++*runs == 2) throw std::runtime_error("lost the thread");
    });
    wait_for(2);
    Worker hanging([runs](const Worker::Cancelled& cancelled) {
        ++*runs;
        while (!cancelled) std::this_thread::yield();
        ++*runs;
    });
    wait_for(3);
    hanging.Abandon();
    wait_for(4);
    EXPECT_EQ(*runs, 4);
}

TEST(Random, RepeatsFromItsSeed) {
    SeededRandom random(1234);
    std::vector<int> first;
    for (int i = 0; i < 5; ++i) first.push_back(random.NextInt(0, 100));
    EXPECT_THAT(first, ElementsAre(5, 73, 9, 94, 75));
    SeededRandom again(1234);
    // Skipping three draws makes the next one the fourth, 94.
    again.Skip(3);
    EXPECT_EQ(again.NextInt(0, 100), first[3]);
    for (int i = 0; i < 1000; ++i) {
        EXPECT_TRUE(Chance(1));
        EXPECT_FALSE(Chance(0));
        const int number = RandomInt(-2, 1);
        EXPECT_TRUE(number >= -2 && number < 1);
    }
}
