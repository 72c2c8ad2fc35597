/*
 * Checks the small tools of the foundation folder: timers, unique numbers, singletons, pools,
 * containers, vectors, texts and encodings. Tests that need frames or scene objects build a
 * TestGame, move it on with Step and announce with ExpectError the errors they mean to cause;
 * tests of pure functions call them directly. Timer callbacks write into the shared list of calls
 * through Note, together with the frame they ran in, so one comparison shows what ran, when and in
 * which order.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "foundation/compare.h"
#include "foundation/easy_timer.h"
#include "foundation/enums.h"
#include "foundation/global_singleton_object.h"
#include "foundation/json_utility_helper.h"
#include "foundation/kw_common.h"
#include "foundation/kw_commons.h"
#include "foundation/kw_timer.h"
#include "foundation/singleton_game_objects.h"
#include "foundation/smart_pooler.h"
#include "foundation/sorted_list.h"
#include "foundation/text/garbageless_strings.h"
#include "foundation/unique_id.h"
#include "foundation/universal_storage.h"
#include "foundation/vec_tools.h"
#include "support/test_game.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Declared out of numeric order and with a gap, so that a list by value (-1, 0, 2) differs from a
// list by declaration.
enum class Depth : int { Ground = 0, Attic = 2, Cellar = -1 };
ENUM(Depth, Ground, Attic, Cellar);

class Marker : public engine::Component {
public:
    int value = 0;
    FIELDS(Marker, value)
};
TYPE(Marker, engine::Component);

// What timers have called so far, and in which frame.
engine::PerRun<std::vector<std::string>> calls;

// The frame is read when the callback runs, not when it is made. The text is captured by value, so
// it outlives the argument.
Callback<> Note(std::string text) {
    return [text] { calls->push_back(engine::Join(text, " ", engine::Time::frame())); };
}

}  // namespace

// Frame 1 runs before the scheduling, frames 2 to 5 after it. A plain timer is called in the
// second of these passes at the earliest, so even a delay of zero gives frame 3, and 1.2 seconds
// take three passes, which gives frame 4.
TEST(KwTimer, CallsComeFrameByFrame) {
    // All are scheduled after frame 1. A frame takes half a second.
    struct Case {
        const char* what;
        // A plain function pointer, so the lambdas of the table can't capture anything.
        void (*schedule)();
        std::vector<std::string> expected;
        const char* error = nullptr;
    };
    const Case cases[] = {
        {"no call in the first pass that sees it",
         [] {
             KwTimer::AddTimer(0, [] {
                 Note("first")();
                 // Scheduled during frame 3, first seen in frame 4 and therefore called in frame
                 // 5.
                 KwTimer::AddTimer(0, Note("second"));
             });
         },
         {"first 3", "second 5"}},
        {"a due time that a frame meets exactly", [] { KwTimer::AddTimer(1, Note("due")); }, {"due 3"}},
        {"in the order of their scheduling",
         [] {
             // Both "a" and "c" are due in frame 4, after 1.5 seconds. "a" comes first, though its
             // time is the later one, because it was scheduled first.
             KwTimer::AddTimer(1.2, Note("a"));
             KwTimer::AddTimer(0.1, Note("b"));
             KwTimer::AddTimer(1.1, Note("c"));
         },
         {"b 3", "a 4", "c 4"}},
        {"a failing call is over, and the others come",
         [] {
             KwTimer::AddTimer(0, [] { throw std::runtime_error("broken"); });
             KwTimer::AddTimer(0, Note("other"));
         },
         {"other 3"},
         "broken"},
        {"put off, and stopped",
         [] {
             // Two seconds on top of zero are four frames, counted from frame 1.
             KwTimer::AddTimer(0, Note("late")).AddTime(2);
             KwTimer::AddTimer(0, Note("never")).Stop();
         },
         {"late 5"}},
        {"an old handle does not stop the call that came after it",
         [] {
             // Static, because the inner callback has to reach the handle without a capture and
             // after this function has returned.
             static KwTimer timer;
             timer = KwTimer::AddTimer(0, [] {
                 timer.Stop();
                 KwTimer::AddTimer(0, Note("new"));
                 // The handle still belongs to the call in progress, so stopping it once more must
                 // leave "new" alone.
                 timer.Stop();
             });
         },
         {"new 5"}},
        {"zero seconds pass while the time stands, others don't",
         [] {
             engine::Time::SetScale(0);
             KwTimer::AddTimer(0, Note("zero"));
             KwTimer::AddTimer(0.001, Note("more"));
         },
         {"zero 3"}},
        {"a checker looks at once",
         [] {
             // The condition turns true in frame 3. "look" runs in each pass up to and including
             // that one, and "done" follows in the same pass.
             KwTimer::AddConditionalChecker([] { return engine::Time::frame() == 3; }, Note("look"),
                                            Note("done"));
         },
         {"look 2", "look 3", "done 3"}},
        {"a checker that fails is over",
         [] {
             // "look" is noted in frame 2 although the condition throws in that pass. Neither
             // another "look" nor "done" may follow.
             KwTimer::AddConditionalChecker([]() -> bool { throw std::runtime_error("broken"); },
                                            Note("look"), Note("done"));
         },
         {"look 2"},
         "broken"},
        {"all at once",
         [] {
             KwTimer::AddTimer(5, Note("a"));
             KwTimer::AddTimer(6, Note("b"));
             // Runs both callbacks on the spot, hence frame 1. "c" is added afterwards and stopped
             // before a frame sees it.
             KwTimer::ForceAllTimersComplete();
             KwTimer::AddTimer(0, Note("c"));
             KwTimer::StopAllTimers();
         },
         {"a 1", "b 1"}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        // Made anew for each case: the expected lists hold the calls of one case only and count
        // frames from 1.
        TestGame game;
        if (test.error) game.ExpectError(test.error);
        game.Step(1, 0.5f);
        test.schedule();
        game.Step(4, 0.5f);
        EXPECT_EQ(*calls, test.expected);
    }
}

TEST(KwTimer, WhatBelongsToNobodyAnyMoreEnds) {
    TestGame game;
    Ref<Marker> marker = &engine::SceneObject::Create("marker").AddComponent<Marker>();
    const Callback<> count(marker, [](Marker& self) { ++self.value; });
    // Nothing raises the value, so the condition stays false and the timer outlives the first two
    // frames. Only the end of the marker can end it, and then without "done".
    const KwTimer timer = KwTimer::AddConditionalChecker(
        Function<bool()>(marker, [](Marker& self) { return self.value > 0; }), nullptr, Note("done"));
    game.Step(2);
    EXPECT_TRUE(timer);
    engine::Destroy(&marker->object());
    game.Step(2);
    EXPECT_FALSE(timer);
    EXPECT_THAT(*calls, IsEmpty());
    // The owner is gone already. Two frames are enough for a delay of zero to fall due, and no
    // error is announced, so the call has to lapse silently.
    KwTimer::AddTimer(0, count);  // no mistake of the caller
    game.Step(2);
}

TEST(EasyTimer, CountsRealTimeWhileTheGameStands) {
    TestGame game;
    engine::Time::SetScale(0);
    // With false the timer counts real time: two frames of 0.5 seconds make the full second in
    // frame 2, while the game time stands.
    EasyTimer::Add(1, Note("real"), false);
    const Ref<EasyTimer> other = EasyTimer::Add(1, Note("game"));
    game.Step(3, 0.5f);
    EXPECT_THAT(*calls, ElementsAre("real 2"));
    EasyTimer::ForceAllTimersComplete();
    EXPECT_THAT(*calls, ElementsAre("real 2", "game 3"));
    game.Step();
    EXPECT_FALSE(other);
}

TEST(UniqueID, NeverGoesBack) {
    TestGame game;
    EXPECT_EQ(UniqueID::GetUniqueID(), 1);
    UniqueID::SetIterator(41);
    EXPECT_EQ(UniqueID::GetUniqueID(), 42);
    // A lower number than those already given out changes nothing: 43 follows 42.
    UniqueID::SetIterator(7);
    EXPECT_EQ(UniqueID::GetUniqueID(), 43);
}

TEST(Singletons, OneOfEachClass) {
    TestGame game;
    const Ref<Marker> marker = SingletonGameObjects::FindOrCreate<Marker>();
    EXPECT_EQ(marker, SingletonGameObjects::FindOrCreate<Marker>());
    EXPECT_EQ(marker->object().name(), "Marker");
    EXPECT_EQ(marker->object().root().name(), "~ Singletons");

    const Ref<GlobalSingletonObject> first =
        &engine::SceneObject::Create("a").AddComponent<GlobalSingletonObject>();
    const Ref<GlobalSingletonObject> second =
        &engine::SceneObject::Create("b").AddComponent<GlobalSingletonObject>();
    // The one added later is gone after a frame, the earlier one stays.
    game.Step();
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);
}

TEST(SmartPooler, MakesCopiesAheadAndTakesThemBack) {
    TestGame game;
    game.ExpectError("Can't create a second pool of: Marker");
    engine::SceneObject& prefab = engine::SceneObject::Create("prefab");
    prefab.SetActive(false);
    // Differs from the scale set on the taken copy below, which shows whether the pool puts a
    // returned object back into the state of the prefab.
    prefab.SetLocalScale({2, 2, 2});
    auto& marker = prefab.AddComponent<Marker>();
    marker.value = 5;

    Pool* pool = SmartPooler::CreatePool(marker, 12);
    ASSERT_TRUE(pool);
    EXPECT_FALSE(SmartPooler::CreatePool(marker));
    game.Step(4);
    EXPECT_EQ(pool->idle_count(), 15u);

    const Ref<Marker> taken = SmartPooler::CreateObject<Marker>();
    EXPECT_EQ(taken->value, 5);
    EXPECT_TRUE(taken->object().active());
    taken->object().SetLocalScale({1, 1, 1});
    SmartPooler::DestroyObject(*taken);
    // The object is only switched off, not destroyed, so the Ref still holds.
    EXPECT_FALSE(taken->object().active());
    // What came back last is given out first, though other copies are waiting.
    EXPECT_EQ(SmartPooler::CreateObject<Marker>(), taken);
    EXPECT_EQ(taken->object().local_scale().x, 2);

    // What was destroyed while it waited is never given out.
    SmartPooler::DestroyObject(*taken);
    engine::Destroy(&taken->object());
    game.Step();
    EXPECT_TRUE(SmartPooler::CreateObject<Marker>());
}

TEST(Containers, KeepWhatTheyAreGiven) {
    // Equal keys keep the order of insertion: "b" and "d" under 1, then "a" and "c" under 2.
    SortedListWithDuplicatableKeys<std::string> list;
    for (const auto& [key, value] : {std::pair(2, "a"), {1, "b"}, {2, "c"}, {1, "d"}})
        list.insert({key, value});
    std::string order;
    for (const auto& [key, value] : list) order += value;
    EXPECT_EQ(order, "bdac");

    UniversalStorage storage;
    storage.Set("n", 1);
    storage.Set("n", 2);
    storage.Set("text", std::string("x"));
    EXPECT_EQ(storage.Get<int>("n"), 2);
    EXPECT_EQ(storage.Get<std::string>("text"), "x");
    // The stored type has to match exactly; a wrong type and an unknown name fail with different
    // exceptions.
    EXPECT_THROW(storage.Get<int>("text"), std::bad_any_cast);
    EXPECT_THROW(storage.Get<int>("m"), std::out_of_range);

    const std::vector<glm::vec3> points{{1, 2, 3}, {0.5, 0, 0}};
    const std::string json = JsonUtilityHelper::ToJsonList(points);
    EXPECT_EQ(json, R"({"list":[{"x":1.0,"y":2.0,"z":3.0},{"x":0.5,"y":0.0,"z":0.0}]})");
    EXPECT_EQ(JsonUtilityHelper::FromJsonList<glm::vec3>(json), points);

    std::string name = "123_head";
    // Overwrites three characters from position 0 with the last three digits, so the thousand of
    // 1007 is dropped and "_head" stays.
    GarbagelessStrings::IntToCharsWithLeadingZeros(1007, name, 3, 0);
    EXPECT_EQ(name, "007_head");
}

TEST(Compare, FloatsAreEqualWithinAlmostNothing) {
    using Compare::CompareType;
    // A difference of 0.000001 still counts as equal, one of 0.00002 no longer does.
    EXPECT_TRUE(Compare::Floats(CompareType::Equal, 1, 1.000001f));
    EXPECT_TRUE(Compare::Floats(CompareType::NotEqual, 1, 1.00002f));
    EXPECT_TRUE(Compare::Integers(CompareType::MoreEqual, 2, 2));
    EXPECT_THROW(Compare::Integers(CompareType(9), 2, 2), std::invalid_argument);
}

TEST(VecTools, DirectionsAndDistances) {
    using namespace VecTools;
    EXPECT_EQ(ToDirection({3, -3}), Direction::Down);
    EXPECT_EQ(ToDirection({-3.1f, 3}), Direction::Left);
    EXPECT_EQ(ToDirection({0.000001f, 0}), Direction::None);
    for (const Direction dir : {Direction::Right, Direction::Up, Direction::Left, Direction::Down}) {
        SCOPED_TRACE(engine::EnumName(dir));
        EXPECT_EQ(ToDirection(ToVec(dir)), dir);
        EXPECT_EQ(ToVec(Opposite(dir)), -ToVec(dir));
        EXPECT_EQ(Opposite(ClockwiseDir(ClockwiseDir(dir))), dir);
        // What looks up and is turned by the angle looks that way.
        const float angle = ToRotaionVector(dir).z * 3.1415927f / 180;
        // Turning (0, 1) by an angle gives (-sin, cos). For Left, which is (-1, 0), that takes 90
        // degrees. The tolerance covers the rounding of pi.
        EXPECT_NEAR(-std::sin(angle), ToVec(dir).x, 1e-6);
        EXPECT_NEAR(std::cos(angle), ToVec(dir).y, 1e-6);
    }
    EXPECT_EQ(Opposite(Direction::ToPlayer), Direction::None);
    EXPECT_EQ(GridDistTo({0, 0}, {192, 0}), 2);
    // The result isn't of length one: 0.5 and -1 make about 1.118.
    EXPECT_EQ(DirTo(glm::vec2(0, 0), glm::vec2(48, -96)), glm::vec2(0.5, -1));
    // Only x and y count: 9 + 16 = 25, while the heights 5 and -7 would add 144.
    EXPECT_EQ(DistSqrTo({0, 0, 5}, {3, 4, -7}), 25);
    EXPECT_EQ(DirTo(nullptr, nullptr), glm::vec2(0));
}

TEST(ExtentionTools, RoundsAndWrites) {
    using namespace ExtentionTools;
    // Halves go to the even neighbour, 2.5 to 2. A step of zero in the next line leaves the vector
    // as it is.
    EXPECT_EQ(Round(glm::vec2(2.5, -2.5), 1), glm::vec2(2, -2));
    EXPECT_EQ(Round(glm::vec2(7, 13), 0), glm::vec2(7, 13));
    // In steps of 96, 100 is 1.04 and 50 is 0.52; both round to one step.
    EXPECT_EQ(Round(glm::vec2(100, 50), 96), glm::vec2(96, 96));
    // Parts are cut off, not rounded: 0.999 * 255 is 254.7 and gives FE.
    EXPECT_EQ(ToHex({1, 0, 0.999f, 1}, true), "FF00FEFF");
    EXPECT_EQ(ColorizeText("x", {0, 1, 0, 1}), "[c][00FF00]x[-][/c]");
    EXPECT_EQ(JoinToString(std::vector<std::string>{"", "a", "b"}), "a,b");
    EXPECT_EQ(ConcatWithSeparator("", "b"), "b");
    EXPECT_EQ(ConcatWithSeparator("a", "b"), "a\nb");
    const std::vector<glm::vec2> square{{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    EXPECT_TRUE(PolygonContainsPoint(square, {0.5, 0.5}));
    EXPECT_FALSE(PolygonContainsPoint(square, {1.5, 0.5}));
    EXPECT_FALSE(PolygonContainsPoint({}, {0, 0}));
}

TEST(ExtentionTools, CopiesTemplates) {
    TestGame game;
    game.ExpectError("Null prefab");
    engine::SceneObject& parent = engine::SceneObject::Create("parent");
    engine::SceneObject& prefab = engine::SceneObject::Create("prefab", &parent);
    prefab.SetActive(false);
    prefab.SetLocalPosition({1, 2, 3});
    prefab.AddComponent<Marker>();
    const Ref<Marker> second = &prefab.AddComponent<Marker>();
    second->value = 7;

    // Without a parent given, the copy goes under the parent of its prefab. The value 7 shows that
    // the result matches the second Marker, not the first, which holds 0.
    const Ref<Marker> copy = ExtentionTools::Copy(second, nullptr, true, "copy");
    EXPECT_EQ(copy->value, 7);
    EXPECT_EQ(copy->object().name(), "copy");
    EXPECT_EQ(copy->object().parent(), &parent);
    EXPECT_EQ(copy->object().local_position().z, 3);
    EXPECT_TRUE(copy->object().active());
    EXPECT_FALSE(ExtentionTools::Copy(Ref<Marker>()));
}

TEST(KwCommons, TextsAndNumbers) {
    const char* numerals[] = {"0", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X", "11"};
    // Outside 1 to 10 the number comes out in plain digits.
    for (int n = 0; n < 12; ++n) EXPECT_EQ(KwCommons::GetRomeNumber(n), numerals[n]);
    EXPECT_EQ(KwCommons::GetRomeNumber(4, "i"), "iV");
    EXPECT_EQ(KwCommons::FormatNumber(999), "999");
    EXPECT_EQ(KwCommons::FormatNumber(1000), "'1 000'");
    EXPECT_EQ(KwCommons::FormatNumber(1234567), "'1 234 567'");
    EXPECT_FLOAT_EQ(KwCommons::RoundFloatXX(0.25f), 0.2f);
    // 0.35f lies slightly below 0.35, but ten times that in float is 3.5, which goes to the even
    // 4. In double the product would stay below 3.5.
    EXPECT_FLOAT_EQ(KwCommons::RoundFloatXX(0.35f), 0.4f);
    EXPECT_EQ(KwCommons::MyEscape("a b&ü"), "a%20b%26%C3%BC");
    EXPECT_EQ(KwCommons::RemoveLineDashes("grave- yard key-\nper"), "graveyard keyper");
    EXPECT_EQ(KwCommons::ListToString(std::vector<int>{1, 2}), "[List of <int>: 1, 2]");
}

TEST(Enum, KnowsItsValuesByNameAndInOrder) {
    EXPECT_EQ(Enum<Depth>::Parse("Cellar"), Depth::Cellar);
    EXPECT_THROW(Enum<Depth>::Parse("cellar"), std::invalid_argument);
    EXPECT_THAT(Enum<Depth>::GetValues(), ElementsAre(Depth::Cellar, Depth::Ground, Depth::Attic));
}

TEST(KwCommon, BytesAndValuesOfAnyType) {
    using namespace KwCommon;
    // One byte for each character, the low one of its code: U+20AC leaves 0xAC.
    EXPECT_THAT(StringToByteArray("aé€"), ElementsAre('a', 0xE9, 0xAC))
        << "by characters, not by their encoding";
    EXPECT_THAT(MergeByteArrays(StringToByteArray("ab"), StringToByteArray("c")), ElementsAre('a', 'b', 'c'));
    // 255 + 1: the sum isn't cut to a byte.
    EXPECT_EQ(Checksum(StringToByteArray("ÿ\x01")), 256);

    // The length is given because the text holds a zero byte, at which a plain literal would end.
    std::istringstream stream(std::string("x \0\xFF\n", 5));
    stream.get();
    EXPECT_THAT(ReadBinaryDataFromStream(stream), ElementsAre(' ', 0, 0xFF, '\n'));
    EXPECT_THAT(ReadBinaryDataFromStream(stream), IsEmpty());

    const std::any values[] = {std::string("1"), true, {}, 2.0f, 3.5, std::int64_t{4}, UINT32_MAX};
    // Numbers match across types by value, 2.0f as 2. A text, a bool and an empty value match
    // none, 3.5 isn't 3, and UINT32_MAX isn't -1.
    for (int n = -1; n <= 5; ++n) EXPECT_EQ(ArrayContains(values, n), n == 2 || n == 4) << n;
}

TEST(KwCommon, TextsOfBytesNumbersAndTimes) {
    using namespace KwCommon;
    // The bits 111110 111111 1111(00) are 62, 63 and 60, written "-", "_" and "8" without padding.
    EXPECT_EQ(Base64Encode("\xFB\xFF"), "-_8");
    EXPECT_EQ(Base64Decode("-_8"), "\xFB\xFF");
    EXPECT_EQ(Base64Decode(Base64Encode("grave")), "grave");
    EXPECT_EQ(Base64Encode(""), "");
    // One character left over carries six bits, too few for a byte; the same goes for the fifth
    // one below.
    EXPECT_THROW(Base64Decode("a"), std::invalid_argument);
    EXPECT_THROW(Base64Decode("AAAAA"), std::invalid_argument);
    EXPECT_THROW(Base64Decode("a+bc"), std::invalid_argument);
    EXPECT_EQ(MD5Sum("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(CountTrailingNumbers("item12"), 2);
    EXPECT_EQ(CountTrailingNumbers("abc"), 0);
    EXPECT_EQ(FormatInt(1234567), "1 234 567");
    for (const auto& [bytes, text] : std::map<int, std::string>{
             {1023, "1023 b"}, {1024, "1 Kb"}, {1536, "2 Kb"}, {1048576, "1 Mb"}, {5000000, "5 Mb"}}) {
        EXPECT_EQ(MemoryToString(bytes), text);
    }
    EXPECT_EQ(ToBase62(61), "Z");
    EXPECT_EQ(ToBase62(62), "10");
    for (const int n : {0, 1, 12345, 2147483647}) EXPECT_EQ(FromBase62(ToBase62(n)), n);
    EXPECT_EQ(URLEncode("a b/c:d"), "a%20b%2Fc%3Ad");

    // Hours show up only when there are some, minutes are there even at zero. 90061 seconds are a
    // day, an hour, a minute and a second, of which three parts are written.
    for (const auto& [seconds, text] : std::map<int, std::string>{{3725, "1:02:05"},
                                                                  {65, "01:05"},
                                                                  {5, "00:05"},
                                                                  {0, "00:00"},
                                                                  {90061, "1:1:01"},
                                                                  {3600, "1:00:00"}}) {
        EXPECT_EQ(FormatTime(seconds, ":", ":", ":", ""), text);
    }
    EXPECT_EQ(FormatTime(3725, "d ", "h ", "m ", "s"), "1h 2m 5s");
    EXPECT_EQ(ConvertStringDateToTimestamp("25.12.2015"), 1451001600);
    EXPECT_THROW(ConvertStringDateToTimestamp("2x.12.2015"), std::invalid_argument);
    // Cut to a byte, 257 would pass for day 1, so the range has to be checked before any
    // narrowing.
    EXPECT_THROW(ConvertStringDateToTimestamp("257.12.2015"), std::out_of_range);
    EXPECT_THROW(ConvertStringDateToTimestamp("31.2.2015"), std::out_of_range);
    // The larger size is tried first, though it is listed last. One square of 2 and five of 1
    // cover the nine cells, ordered by the first coordinate, then the second.
    EXPECT_EQ(FillRectWithSquares({1, 2}, 3, 3),
              (std::vector<Square>{{0, 0, 2}, {0, 2, 1}, {1, 2, 1}, {2, 0, 1}, {2, 1, 1}, {2, 2, 1}}));
}
