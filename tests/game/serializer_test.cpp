/*
 * Checks the binary form of saves from the single byte up to a whole game. Small record types come
 * first, and One wraps any value as the only field of a record, so that helpers can cut out its
 * bytes or read it back as another type. The tests then pin the exact layout, the round trip,
 * reading under changed classes, and the errors for damaged data. Their offsets rest on a header
 * of 80 bytes, whose first eight tell where the table of short texts begins. The GameSave tests
 * send real game state the same way.
 */
#include "game/saves/smart_serializer.h"

#include <gmock/gmock.h>

#include <array>
#include <cmath>
#include <limits>

#include "data/item.h"
#include "engine/core/files.h"
#include "engine/core/json.h"
#include "engine/render/texture.h"
#include "environment/environment_engine_data.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "support/save_folder.h"
#include "support/test_game.h"

using engine::Shared;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

// Bad is negative, so the enum case below also shows a number that needs its sign and all four
// bytes.
enum class Mood : int { Bad = -1, Plain, Good };
ENUM(Mood, Bad, Plain, Good);

// The record of a designer's point, as the format's description shows it.
struct Point {
    std::string gd_tag;
    bool enabled = false;
    FIELDS(Point, gd_tag, enabled)
};
TYPE(Point);

// A thing can hold others of its kind, which gives the tests nested records and, when one holds
// itself, an endless one.
struct Thing {
    std::string name;
    std::vector<Shared<Thing>> inside;
    FIELDS(Thing, name, inside)
};
TYPE(Thing);

// As the base of Everything it also plays the class of another version, which knows one field and
// none of the rest.
struct Base {
    std::string id = "base";
    FIELDS(Base, id)
};
TYPE(Base);

// One field of each kind.
struct Everything : Base {
    bool truth = true;
    std::uint8_t byte = 200;
    char16_t letter = u'ß';
    int number = -7;
    std::int64_t large = 1;
    float real = 0.25f;
    double precise = 0.1;
    std::string short_text = "Friedhof für Zwerge";
    std::string long_text = "this text is longer than thirty characters, so it stands alone";
    glm::vec2 flat{1, 2};
    glm::vec3 place{1, 1, 1};
    glm::vec4 four{1, 2, 3, 4};
    glm::quat turn{1, 0, 0, 0};
    Mood mood = Mood::Bad;
    Point point{"gate", true};
    Shared<Thing> thing = Shared<Thing>::Make("chest", std::vector{Shared<Thing>::Make("wood")});
    Shared<Thing> nothing;
    std::vector<Point> points{{"a", false}, {"b", true}};
    std::vector<std::uint8_t> bytes{0, 255, 7};
    std::array<std::string, 4> slots{"axe", "", "gate", ""};
    int only_in_json = 0;
    // The last field is marked for JSON alone and doesn't go into the binary form. That leaves 20
    // fields of this class in a save, a number that a test below counts on. As slots is the last
    // one written, it shows whether everything before it was read to its right length.
    FIELDS(Everything, truth, byte, letter, number, large, real, precise, short_text, long_text, flat, place,
           four, turn, mood, point, thing, nothing, points, bytes, slots, (only_in_json, JSON))
};
TYPE(Everything, Base);

// A record with a single field, whose name is the same for every T. What was written as One of one
// type can therefore be read as One of another, and only the value has to be converted.
template <class T>
struct One {
    T value{};
    FIELDS(One, value)
};
// The type is built on first use, once for each T.
template <class T>
const engine::RecordType& One<T>::Type() {
    static const engine::RecordType type = engine::RecordType::Make<One<T>, void>("One");
    return type;
}

// Where the outermost record begins: 20 bytes of numbers and 60 zero bytes come before it.
constexpr std::size_t RECORD = 80;

std::string Hex(std::string_view bytes) {
    std::string text;
    // The bytes must be unsigned here. A negative char would be widened with its sign and printed
    // with more than two digits.
    for (const unsigned char byte : bytes) {
        // Room for two digits, the space and the closing zero.
        char buffer[4];
        std::snprintf(buffer, sizeof buffer, "%02X ", byte);
        text += buffer;
    }
    // Drops the space behind the last byte. An empty text has none, and pop_back on it would be
    // undefined.
    if (!text.empty()) text.pop_back();
    return text;
}

// How the value of a field is written, without its name.
template <class T>
std::string BytesOf(const T& value) {
    const One<T> record{value};
    const std::string bytes = SmartSerializer::Serialize(&record);
    std::int64_t table;
    // The first eight bytes of the header hold the place of the table of texts, which is also
    // where the record ends.
    std::memcpy(&table, bytes.data(), sizeof table);
    // Skips the count of fields and the hash of the name, four bytes each. For the number 1 the
    // table begins at 89, so one byte is left from 88 on, "11". A short text shows only its index
    // here, because its characters are in the table.
    return Hex(std::string_view(bytes).substr(RECORD + 8, table - RECORD - 8));
}

// The same value, read as another type.
template <class To, class From>
To ReadAs(const From& value) {
    const One<From> record{value};
    // The value is copied out before the temporary record that holds it goes away.
    return SmartSerializer::Deserialize<One<To>>(SmartSerializer::Serialize(&record))->value;
}

// Puts in as many bytes as it takes out, so everything behind keeps its offset. A replacement with
// a zero byte in it needs an explicit length, or it would end there.
std::string Replaced(std::string bytes, std::size_t place, std::string_view by) {
    return bytes.replace(place, by.size(), by);
}

}  // namespace

TEST(Serializer, WritesTheFormatToTheByte) {
    const Point point{"gd_lantern_2", true};
    const std::string bytes = SmartSerializer::Serialize(&point);
    const std::string header = "62 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 01 00 00 00";
    EXPECT_EQ(Hex(bytes.substr(0, 20)), header);
    EXPECT_EQ(bytes.substr(20, 60), std::string(60, '\0'));
    // The count of fields, then for each field the hash of its name, a byte for the form and the
    // value. The text is form 0A with index 0 in the table, and true is the single byte 01. These
    // 18 bytes end at 98, which is the 62 at the start of the header.
    EXPECT_EQ(Hex(bytes.substr(RECORD, 18)), "02 00 00 00 F6 7F 93 DC 0A 00 00 00 00 E5 97 BF 25 01");
    // One text of 12 units, which nobody reads at a glance.
    EXPECT_EQ(Hex(bytes.substr(98, 8)), "01 00 00 00 0C 00 00 00");
    // The table takes four bytes for its count and four for the length before the 12 units of the
    // text.
    EXPECT_EQ(bytes.size(), 106u + 12u);
    EXPECT_EQ(bytes.find("lantern"), std::string::npos);

    // A record that is null has -1 where its count of fields would stand.
    EXPECT_EQ(Hex(SmartSerializer::Serialize<Point>(nullptr).substr(RECORD, 4)), "FF FF FF FF");
    EXPECT_FALSE(SmartSerializer::Deserialize<Point>(SmartSerializer::Serialize<Point>(nullptr)));
}

TEST(Serializer, GivesEachValueItsShortestForm) {
    // Zero and one have forms of a single byte as int and float, but 1 as a 64-bit integer or a
    // double takes nine bytes. Minus zero equals zero, so it is written as zero and loses its
    // sign. A text of up to 30 units goes to the table and leaves an index; from 31 on it stands
    // in place behind its length.
    const std::pair<std::string, std::string> cases[] = {
        {BytesOf(0), "10"},
        {BytesOf(1), "11"},
        {BytesOf(-1), "03 FF FF FF FF"},
        {BytesOf(std::int64_t{1}), "04 01 00 00 00 00 00 00 00"},
        {BytesOf(0.0f), "12"},
        {BytesOf(-0.0f), "12"},
        {BytesOf(1.0f), "13"},
        {BytesOf(0.5f), "05 00 00 00 3F"},
        {BytesOf(std::numeric_limits<float>::quiet_NaN()), "05 00 00 C0 7F"},
        {BytesOf(1.0), "06 00 00 00 00 00 00 F0 3F"},
        {BytesOf(std::uint8_t{7}), "07 07"},
        {BytesOf(u'ß'), "08 C3 9F"},
        {BytesOf(std::string()), "0B"},
        {BytesOf(std::string(30, 'x')), "0A 00 00 00 00"},
        {BytesOf(std::string(31, 'x')).substr(0, 20), "09 1F 00 00 00 78 78"},
        {BytesOf(glm::vec2(0)), "14"},
        {BytesOf(glm::vec2(1)), "15"},
        {BytesOf(glm::vec2(1, 0)), "0D 00 00 80 3F 00 00 00 00"},
        {BytesOf(glm::vec3(0)), "16"},
        {BytesOf(glm::vec3(1)), "17"},
        {BytesOf(glm::quat(1, 0, 0, 0)), "18"},
        {BytesOf(glm::quat(0, 1, 0, 0)), "0F 00 00 80 3F 00 00 00 00 00 00 00 00 00 00 00 00"},
        {BytesOf(Mood::Bad), "FA 01 00 00 00 4B 2B E2 6C 03 FF FF FF FF"},
        {BytesOf(Shared<Thing>()), "00"},
        {BytesOf(std::vector<int>{0, 1}), "64 02 00 00 00 10 11"},
        {BytesOf(std::array<int, 2>{1, 0}), "65 02 00 00 00 11 10"},
        {BytesOf(std::vector<std::uint8_t>{1, 2}), "66 02 00 00 00 01 02"},
    };
    for (const auto& [written, expected] : cases) EXPECT_EQ(written, expected);
    // Thirty characters in another script, and signs that count twice.
    std::string graves;
    // Two of these make 30 characters but 90 bytes, and still count as short. The limit is
    // therefore not measured in bytes.
    for (int i = 0; i < 15; ++i) graves += "墓";
    EXPECT_EQ(BytesOf(graves + graves), "0A 00 00 00 00");
    graves.clear();
    // Each sign takes two UTF-16 units, so 16 of them have the length 32, written as 20 in hex,
    // and pass the limit of 30.
    for (int i = 0; i < 16; ++i) graves += "🪦";
    EXPECT_EQ(BytesOf(graves).substr(0, 14), "09 20 00 00 00");
}

TEST(Serializer, ReadsBackWhatItWrote) {
    Everything original;
    // The length is given because the text has a zero byte in the middle, which would otherwise
    // end it.
    original.id = std::string("a\x1D\0b\x7F", 5) + "ÿĀ🪦";
    original.thing->inside[0]->name = std::string(40, 'y') + "🪦";
    const std::string bytes = SmartSerializer::Serialize(&original);
    const auto copy = SmartSerializer::Deserialize<Everything>(bytes);
    // The JSON shows the values of all fields, and the bytes below show that a second writing
    // changes nothing.
    EXPECT_EQ(engine::ToJson(*copy), engine::ToJson(original));
    EXPECT_EQ(SmartSerializer::Serialize(copy.get()), bytes);
    EXPECT_FALSE(copy->nothing);

    // A text that is cut in the middle of a character must not take what follows with it.
    original.id = "cut \xE2\x82";
    // Both texts end before the last byte of a character, one of three bytes and one of four. One
    // is short and one is long, so both ways of storing a text are tried.
    original.long_text = std::string(40, 'z') + "\xF0\x9F\xAA";
    const auto mended = SmartSerializer::Deserialize<Everything>(SmartSerializer::Serialize(&original));
    EXPECT_THAT(mended->id, HasSubstr("cut \uFFFD"));
    // These come last in the data, so they are right only if the length of each cut text was right
    // too.
    EXPECT_EQ(mended->slots, original.slots);
}

TEST(Serializer, ReadsSavesOfOtherVersions) {
    TestGame game;
    // What only the old class had is passed over, what only the new one has keeps its first value.
    Everything old;
    old.id = "graveyard";
    game.ExpectError("Couldn't find a field to deserialize, obj_type = Base");
    // Three records lack the same fields, so reporting once for each record would give 60 lines
    // instead of 20.
    std::vector<Everything> many(3, old);
    const One<std::vector<Everything>> saved{many};
    const auto fewer =
        SmartSerializer::Deserialize<One<std::vector<Base>>>(SmartSerializer::Serialize(&saved));
    ASSERT_EQ(fewer->value.size(), 3u);
    EXPECT_EQ(fewer->value[2].id, "graveyard");
    int reports = 0;
    for (const std::string& line : game.log())
        reports += line.starts_with("Can't find a field to deserialize: ");
    EXPECT_EQ(reports, 20);  // one for each field, not for each record

    // Now the other way round: the save holds only id, and the other fields of the larger class
    // must keep their initial values.
    const Base base{"new"};
    const auto more = SmartSerializer::Deserialize<Everything>(SmartSerializer::Serialize(&base));
    EXPECT_EQ(more->id, "new");
    EXPECT_EQ(more->slots[0], "axe");

    // A number may be read as a wider kind, and null as an empty list or text. Reading a 64-bit
    // integer or a float as int, null as int, or a number as text is refused, even where the value
    // itself would fit.
    EXPECT_EQ(ReadAs<std::int64_t>(-5), -5);
    EXPECT_EQ(ReadAs<float>(1), 1.0f);
    EXPECT_EQ(ReadAs<double>(0.5f), 0.5);
    EXPECT_TRUE(ReadAs<std::vector<int>>(Shared<Thing>()).empty());
    EXPECT_EQ(ReadAs<std::string>(Shared<Thing>()), "");
    EXPECT_THROW(ReadAs<int>(std::int64_t{5}), std::runtime_error);
    EXPECT_THROW(ReadAs<int>(0.5f), std::runtime_error);
    EXPECT_THROW(ReadAs<int>(Shared<Thing>()), std::runtime_error);
    EXPECT_THROW(ReadAs<std::string>(5), std::runtime_error);
}

TEST(Serializer, AnswersDamagedDataWithOneError) {
    const Point point{"gate", true};
    const std::string good = SmartSerializer::Serialize(&point);
    // Behind the start of the record, byte 9 begins the index of the text and byte 17 is the form
    // of the second field. The first two replacements point the table before the data and into the
    // header, the third claims some two billion fields, and the last case cuts the final text by
    // one byte.
    const std::pair<std::string, const char*> cases[] = {
        {"", "the data ends too early"},
        {Replaced(good, 0, "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF"), "table of texts"},
        {Replaced(good, 0, std::string_view("\x08\0", 2)), "table of texts"},
        {Replaced(good, RECORD, "\xFF\xFF\xFF\x7F"), "the data ends too early"},
        {Replaced(good, RECORD + 9, "\x05"), "Point, name = gd_tag: the table has no such text"},
        {Replaced(good, RECORD + 17, "\x0C"), "Not implemented desearialization of a field type: Json"},
        {Replaced(good, RECORD + 17, "\x63"), "Not implemented desearialization of a field type: 99"},
        {good.substr(0, good.size() - 1), "a text is too long"},
    };
    for (const auto& [bytes, problem] : cases) {
        Point live{"live", false};
        EXPECT_THAT([&] { SmartSerializer::DeserializeInto(live, bytes); },
                    ThrowsMessage<std::runtime_error>(HasSubstr(problem)));
        // The record must stay as it was, even when the error comes at the second field and gd_tag
        // has been passed already.
        EXPECT_EQ(live.gd_tag, "live");
    }
}

TEST(Serializer, DoesNotLetASmallFileFillTheMemory) {
    // A byte for each of them in the file, hundreds in memory.
    const One<std::vector<Shared<Thing>>> nothings{std::vector<Shared<Thing>>(100000)};
    const std::string bytes = SmartSerializer::Serialize(&nothings);
    EXPECT_EQ(SmartSerializer::Deserialize<One<std::vector<Shared<Thing>>>>(bytes)->value.size(), 100000u);
    // The same bytes are fine as a list of pointers, but here each null would become a whole
    // Everything. The reader must refuse before it has built them all.
    EXPECT_THAT([&] { SmartSerializer::Deserialize<One<std::vector<Everything>>>(bytes); },
                ThrowsMessage<std::runtime_error>(HasSubstr("it holds more than its size allows")));
}

TEST(Serializer, EndsWhereThingsHoldThemselves) {
    const auto chest = Shared<Thing>::Make("chest");
    chest->inside.push_back(chest);
    // Writing would follow the chest into itself without end, so it must stop with an error.
    EXPECT_THROW(SmartSerializer::Serialize(chest.get()), std::runtime_error);
    // Breaks the ring, so that the chest no longer keeps itself alive.
    chest->inside.clear();
}

// Inputs that a search for unreadable saves has found worth keeping; see tests/fuzz/run_saves.
TEST(Serializer, HasAnAnswerToAnyFile) {
    const engine::Log::Sink log;
    const std::string folder = FIXTURES "saves/corpus/";
    std::vector<std::string> names;
    EXPECT_TRUE(engine::ListFiles(folder, names));
    // With an empty folder the loop would check nothing and the test would still pass.
    EXPECT_FALSE(names.empty());
    for (const std::string& name : names) {
        SCOPED_TRACE(name);
        std::string bytes;
        ASSERT_TRUE(engine::ReadFile(folder + name, bytes));
        Shared<GameSave> save;
        try {
            save = GameSave::FromBinary(bytes);
        } catch (const std::runtime_error&) {
            // Refusing a file with this error is a valid answer. Any other exception fails the
            // test.
            continue;
        }
        const std::string written = SmartSerializer::Serialize(save.get());
        // The comparison is with the first writing and not with the file, since reading may
        // already have mended or dropped something.
        EXPECT_EQ(SmartSerializer::Serialize(GameSave::FromBinary(written).get()), written);
    }
}

TEST(GameSave, KeepsAllThatThePlayerHas) {
    TestGame game;
    GameSave save;
    EXPECT_EQ(save.day, 1);
    EXPECT_EQ(save.game_version, VornConsts::VERSION);
    // This creates the inventory that the next line refers to.
    save.InitPlayersInventory();
    Item& bag = *save._inventory;
    EXPECT_EQ(bag.inventory_size(), 20);
    EXPECT_EQ(bag.GetParam("_sloth"), 250);
    EXPECT_FALSE(bag.HasParam("_greed"));

    // Gold lies both in the chest and beside it. The counts of 30 and 12 below show that the
    // nesting is kept and that a count doesn't look into the chest.
    const auto chest = Item::Make("chest");
    chest->inventory.push_back(Item::Make("gold", 30));
    chest->inventory.push_back(Item::Make("candle", 2));
    bag.inventory.push_back(chest);
    bag.inventory.push_back(Item::Make("gold", 12));
    bag.secondary_inventory.push_back(Item::Make("axe"));
    bag.SetParam("sanity", 33);
    save.drops.push_back({Item::Make("wood", 3), glm::vec3(1, 2, 3), "forest"});
    save.equipped_items[2] = "axe";
    save._environment_engine_data = Shared<EnvironmentEngineData>::Make();
    save._environment_engine_data->lut_line.push_back(
        {Shared<engine::Texture>::Make(1, 1), "colors_evening", 0.5f});

    const auto copy = GameSave::FromBinary(save.ToBinary());
    EXPECT_EQ(copy->_inventory->inventory[0]->GetItemsCount("gold"), 30);
    EXPECT_EQ(copy->_inventory->inventory[0]->GetItemsCount("candle"), 2);
    EXPECT_EQ(copy->_inventory->GetItemsCount("gold"), 12);
    EXPECT_EQ(copy->_inventory->secondary_inventory[0]->id, "axe");
    EXPECT_EQ(copy->_inventory->GetParam("sanity"), 33);
    EXPECT_EQ(copy->drops[0].res->value, 3);
    EXPECT_EQ(copy->GetEquippedIndex("axe"), 2);
    const LUTAtom& colours = copy->_environment_engine_data->lut_line[0];
    // The picture isn't saved, only its name. The two saves can still be equal to the byte,
    // because a picture leaves no trace in either.
    EXPECT_FALSE(colours.lut_texture);
    EXPECT_EQ(colours.lut_name, "colors_evening");
    EXPECT_EQ(SmartSerializer::Serialize(copy.get()), SmartSerializer::Serialize(&save));
}

TEST(GameSave, MendsListsOfOlderVersions) {
    const SaveFolder folder;
    TestGame game;
    game.ExpectError("Wrong known fish: \"pond::carp\"");
    GameSave save;
    save.achievements = nullptr;
    // What follows the second colon is the fish. Carp from two waters is listed once, "eel:gold"
    // keeps its own colon, and the entry with nothing between the colons is reported and left out.
    save.known_fishes = {"pond:1:carp", "sea:2:carp", "sea:3:eel:gold", "pond::carp"};
    // Two baits against one reservoir can't be matched in pairs, and both lists must end up empty.
    save.last_bait_baits = {"worm", "fly"};
    save.last_bait_reservoirs = {"pond"};
    save.PrepareAfterLoad();
    EXPECT_TRUE(save.achievements);
    EXPECT_THAT(save.known_fishes_clear, testing::ElementsAre("carp", "eel:gold"));
    EXPECT_TRUE(save.last_bait_baits.empty() && save.last_bait_reservoirs.empty());
}

// Data of a version that still wrote its pictures holds a record in their place.
TEST(Serializer, ReadsAPictureAsNone) {
    // The list holds a full record where the reader below expects a texture. The record must be
    // passed over, and its place in the list kept with nothing in it.
    const One<std::vector<Thing>> old{{Thing{"picture", {}}}};
    const auto read = SmartSerializer::Deserialize<One<std::vector<Shared<engine::Texture>>>>(
        SmartSerializer::Serialize(&old));
    ASSERT_EQ(read->value.size(), 1u);
    EXPECT_FALSE(read->value[0]);
}
