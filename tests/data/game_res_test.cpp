/*
 * Checks a set of named amounts by printing the whole of it as one line and comparing that, so
 * order, leftovers and rounding all count. Make fills a set through Set. Contents prints the free
 * names in stored order, then hp, progress, money and durability, which have places of their own
 * and appear even at zero. After steps that move entries the tests also look a name up, since a
 * right list could still hide a stale lookup.
 */
#include "data/game_res.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"

namespace {

GameRes Make(std::initializer_list<std::pair<const char*, float>> values) {
    GameRes res;
    for (const auto& [name, value] : values) res.Set(name, value);
    return res;
}

// All that a set holds, in its order.
std::string Contents(const GameRes& res) {
    std::string text;
    for (std::size_t i = 0; i < res.names().size(); ++i) {
        text += engine::Join(res.names()[i], "=", res.values()[i], " ");
    }
    return text + engine::Join("hp=", res.hp(), " progress=", res.progress(), " money=", res.money(),
                               " durability=", res.durability());
}

TEST(GameRes, ReadsAndWritesByName) {
    GameRes res;
    EXPECT_EQ(res.Get("energy", 7), 7);
    EXPECT_TRUE(res.Has("money"));
    EXPECT_FALSE(res.Has("energy"));

    // The fixed amounts stay out of names(), and Add and Sub start a missing name from 0, which is
    // how Sub arrives at -1.
    res.Set("hp", 5.5f);
    res.Add("durability", 0.25f);
    res.Add("energy", 2.9f);
    res.Sub("a_name_of_many_letters", 1);
    res.Set("a_name_with_many_letters", 0);  // the same length, start and end
    EXPECT_EQ(Contents(res),
              "energy=2.9 a_name_of_many_letters=-1 a_name_with_many_letters=0 hp=5.5 progress=0 money=0 "
              "durability=0.25");
    EXPECT_EQ(res.GetInt("energy"), 2);
    EXPECT_EQ(res.GetInt("a_name_of_many_letters"), -1);
    res.Add(GameResAtom::empty());
    EXPECT_EQ(res.names().size(), 3u);

    // A cleared set has durability 1, whereas a new one starts at 0.
    res.Clear();
    EXPECT_EQ(Contents(res), "hp=0 progress=0 money=0 durability=1");
}

TEST(GameRes, HoldsManyNames) {
    GameRes res;
    for (int i = 0; i < 500; ++i) res.Set("name_" + std::to_string(i), static_cast<float>(i % 3));
    res.RemoveZeroValues();
    const GameRes clone = res.Clone();
    for (int i = 0; i < 500; ++i) {
        const std::string name = "name_" + std::to_string(i);
        // Multiples of three were stored as 0 and removed, so Has denies them while Get still
        // answers its default of 0.
        ASSERT_EQ(res.Has(name), i % 3 != 0);
        ASSERT_EQ(clone.Get(name), static_cast<float>(i % 3));
    }
}

TEST(GameRes, MultiplyRoundsHalvesToEven) {
    GameRes res = Make({{"five", 5}, {"seven", 7}, {"little", 0.00005f}});
    // 2.5 goes to 2 and 3.5 to 4, while 0.00005 keeps its value instead of being rounded away.
    for (const char* name : {"five", "seven", "little"}) res.Multiply(name, 0.5f);
    EXPECT_EQ(Contents(res), "five=2 seven=4 little=0.00005 hp=0 progress=0 money=0 durability=0");
}

TEST(GameRes, CopiesByTheRulesOfTheGame) {
    const GameRes res =
        Make({{"x", 1}, {"tiny", 0.000005f}, {"small", 0.00005f}, {"z", -2}, {"hp", 2.7f}, {"money", 0.3f}});
    // Copy leaves out tiny and cuts hp 2.7 to 2; Clone keeps both but turns the order of the names
    // round.
    EXPECT_EQ(Contents(res.Copy()), "x=1 small=0.00005 z=-2 hp=2 progress=0 money=0.3 durability=0");
    EXPECT_EQ(Contents(res.Clone()),
              "z=-2 small=0.00005 tiny=5E-06 x=1 hp=2.7 progress=0 money=0.3 durability=0");
    EXPECT_EQ(res.Clone().Get("x"), 1);
}

TEST(GameRes, MergesNameByName) {
    const GameRes a = Make({{"x", 1}, {"y", 2}, {"hp", 1.5f}, {"durability", 1}});
    const GameRes b = Make({{"y", -2}, {"new", 3}, {"hp", 1.9f}, {"durability", 0.5f}});
    // A sum takes the whole part of the right-hand hp, 1.5 + 1 = 2.5, and drops y because 2 - 2 is
    // 0. A difference takes all of it: 1.5 - 1.9 = -0.4.
    EXPECT_EQ(Contents(a + b), "x=1 new=3 hp=2.5 progress=0 money=0 durability=1.5");
    EXPECT_EQ(Contents(a - b), "y=4 x=1 new=-3 hp=-0.4 progress=0 money=0 durability=0.5");
    EXPECT_EQ(Contents(a * 2), "x=2 y=4 hp=3 progress=0 money=0 durability=2");
    EXPECT_EQ(Contents(a / 4), "x=0.25 y=0.5 hp=0.375 progress=0 money=0 durability=0.25");

    GameRes kept = a;
    kept.RemoveAllBut(std::vector<std::string>{"y", "hp"});
    EXPECT_EQ(Contents(kept), "y=2 hp=1.5 progress=0 money=0 durability=0");
    EXPECT_EQ(kept.Get("y"), 2);
}

TEST(GameRes, ComparesByWhatCoversWhat) {
    const GameRes stock = Make({{"wood", 5}, {"stone", 1}, {"hp", 2}});
    struct Case {
        GameRes need;
        bool enough, equal;
    };
    const Case cases[] = {
        {Make({{"wood", 5}}), true, false},
        {Make({{"wood", 5.1f}}), false, false},
        {Make({{"iron", 0}}), true, false},
        {Make({{"iron", 1}}), false, false},
        {Make({{"hp", 2.9f}}), true, false},  // only its whole part counts
        {Make({{"stone", 1.00005f}, {"wood", 5}, {"hp", 2.0005f}}), false, true},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(Contents(c.need));
        EXPECT_EQ(stock.IsEnough(c.need), c.enough);
        EXPECT_EQ(c.need < stock, c.enough);
        EXPECT_EQ(stock > c.need, c.enough);
        EXPECT_EQ(stock == c.need, c.equal);
        EXPECT_EQ(c.need <= stock, c.enough || c.equal);
    }
    // A negative holding does not cover a need of 0, though an absent name does.
    EXPECT_FALSE(Make({{"x", -1}}).IsEnough(Make({{"x", 0}})));
    // Less than means "is covered by", so a set is less than itself.
    EXPECT_TRUE(stock < stock);

    GameRes nearly_empty = Make({{"x", 0.00005f}, {"hp", 0.0009f}});
    EXPECT_TRUE(nearly_empty.IsEmpty());
    EXPECT_FALSE(nearly_empty.Has("x"));
}

TEST(GameRes, LoadedListsOfUnequalLengthAreCut) {
    GameRes res = Make({{"old", 1}});
    const engine::RecordType& type = GameRes::Type();
    *static_cast<std::vector<std::string>*>(type.FindField("_res_type")->In(&res)) = {"a", "b", "c"};
    *static_cast<std::vector<float>*>(type.FindField("_res_v")->In(&res)) = {1, 2};
    engine::Log::Sink log;
    // The lists were written directly, past Set, so after_json has to cut three names to two
    // values and renew the lookup that Get("b") uses.
    type.after_json(&res);
    EXPECT_EQ(Contents(res), "a=1 b=2 hp=0 progress=0 money=0 durability=0");
    EXPECT_EQ(res.Get("b"), 2);
    ASSERT_EQ(log.lines.size(), 1u);
}

}  // namespace
