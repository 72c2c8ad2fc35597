/*
 * Turns records into bytes and back, led by the field descriptions of their types. Writer puts
 * down a header, then the fields, each as the hash of its name, a tag and a value, and at the end
 * a table of short texts. Reader checks the header and the seal, loads the table first because
 * fields point into it, and then fills the record. Fields are matched by hash, so a class may
 * gain, lose or reorder fields and still read older bytes. Both sides share the tags, the limits
 * and Layouts, and must change together.
 */
#include "game/saves/smart_serializer.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <deque>
#include <initializer_list>
#include <istream>
#include <iterator>
#include <ostream>
#include <set>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/log.h"

using engine::Join;
using engine::Kind;
using engine::RecordType;
using engine::TypeOf;
using engine::ValueType;

namespace {

static_assert(std::endian::native == std::endian::little, "saves hold numbers as they lie in memory");
// Quaternions are copied as raw memory. If GLM were set to keep w first, x would land where the
// save has w.
static_assert(offsetof(glm::quat, x) == 0 && offsetof(glm::quat, w) == 12);

// The tag before each value.
enum class FieldType : std::uint8_t {
    // These numbers stand in the saves. Changing one makes existing saves unreadable or, worse,
    // read as something else.
    NullValue = 0,
    Bool_True = 1,
    Bool_False = 2,
    Int32 = 3,
    Int64 = 4,
    Single = 5,
    Double = 6,
    Byte = 7,
    Char = 8,
    String = 9,
    String_Indexed = 10,
    String_Empty = 11,
    Json = 12,
    Vector2 = 13,
    Vector3 = 14,
    Quaternion = 15,
    // The tags from here to Quaternion_0001 carry their value in themselves, and no bytes follow
    // them.
    Int32_0 = 16,
    Int32_1 = 17,
    Single_0 = 18,
    Single_1 = 19,
    Vector2_00 = 20,
    Vector2_11 = 21,
    Vector3_000 = 22,
    Vector3_111 = 23,
    Quaternion_0001 = 24,
    GenericList = 100,
    Array = 101,
    ByteArray = 102,
    SmartSerialized = 250
};
ENUM(FieldType, NullValue, Bool_True, Bool_False, Int32, Int64, Single, Double, Byte, Char, String,
     String_Indexed, String_Empty, Json, Vector2, Vector3, Quaternion, Int32_0, Int32_1, Single_0, Single_1,
     Vector2_00, Vector2_11, Vector3_000, Vector3_111, Quaternion_0001, GenericList, Array, ByteArray,
     SmartSerialized);

// The header starts with the place of the text table in 8 bytes. The version follows at 16 and the
// seal at 20, and the fields begin at 80. The bytes between stay zero.
constexpr std::size_t HEADER_SIZE = 80;
constexpr std::size_t VERSION_PLACE = 16;
constexpr std::size_t SEAL_PLACE = 20;
// Texts up to this length in UTF-16 units stand once in a table at the end.
constexpr std::size_t LONGEST_IN_TABLE = 30;
// What a save becomes in memory is rarely ten times as large as its file.
constexpr std::size_t MOST_GROWTH = 40;
// Lets tiny saves through, whose records are large compared with their bytes. With 1000 bytes, 40
// * 1000 + 1048576 = 1088576 bytes may be asked for.
constexpr std::size_t ALWAYS_ALLOWED = 1 << 20;

// The texts in the table can't be read at a glance. Doing it twice gives the character back.
constexpr char32_t Scrambled(char32_t character) {
    constexpr char32_t VALUE = 0x1D;
    // 'A' is 0x41 and becomes 0x5C, which becomes 0x41 again. 0x1D is left alone because it would
    // turn into 0, and 0 because it would turn into 0x1D. Results stay within 0xFF, so the way
    // back takes the same branch.
    return character == 0 || character == VALUE || character > 0xFF ? character : character ^ VALUE;
}

// 0 stands for none.
using Checksum = std::uint32_t;

Checksum SealOf(std::string_view bytes) {
    Checksum seal;
    // Needs at least 24 bytes, which Reader makes sure of before it calls this. The copy avoids
    // reading a number from an unaligned address.
    std::memcpy(&seal, bytes.data() + SEAL_PLACE, sizeof seal);
    return seal;
}

// Of all bytes but the seal itself. One that differs always changes it, for each step can be undone.
Checksum ChecksumOf(std::string_view bytes) {
    // FNV-1a in 32 bits. The cast to an unsigned byte matters: where char is signed, 0xFF would
    // otherwise flip all 32 bits instead of the lowest 8.
    Checksum sum = 2166136261;
    const auto add = [&sum](std::string_view part) {
        for (const char byte : part) sum = (sum ^ static_cast<std::uint8_t>(byte)) * 16777619;
    };
    add(bytes.substr(0, SEAL_PLACE));
    // Skips the 4 bytes of the seal, so the sum is the same before and after sealing.
    add(bytes.substr(SEAL_PLACE + sizeof sum));
    return sum;
}

template <class T>
bool IsFinite(const T& value) {
    if constexpr (std::is_arithmetic_v<T>) {
        return std::isfinite(value);
    } else if constexpr (requires { T::length(); }) {
        // Vectors and quaternions are usable only when each part is. A std::string has a length
        // too, but no static one, so it passes as finite below.
        for (int i = 0; i < T::length(); ++i) {
            if (!std::isfinite(value[i])) return false;
        }
    }
    return true;
}

// The saved fields of a class, in their order.
struct Layout {
    struct Entry {
        // The hash of the name is all that a save keeps of it. After a field is renamed, its old
        // values are read as those of an unknown field and dropped.
        Entry(std::string_view field, const ValueType& field_type, std::size_t place)
            : hash(engine::NameHash(field)), offset(place), type(&field_type), name(field) {}

        std::int32_t hash;
        std::size_t offset;
        const ValueType* type;
        std::string_view name;
    };
    std::string_view name;
    std::vector<Entry> fields;
    // Hooks of the class, either of which may be missing: one runs before the fields are written,
    // the other after they are read.
    void (*before)(void* record) = nullptr;
    void (*after)(void* record) = nullptr;
};

// The layouts of the classes that a save has met.
class Layouts {
public:
    const Layout& Of(const RecordType& type) {
        // References to the layouts stay good while the map grows, since an unordered_map doesn't
        // move its elements. Reader relies on this when it keeps pointers to layouts and their
        // fields.
        const auto [place, is_new] = _layouts.try_emplace(&type);
        if (is_new) place->second = Make(type);
        return place->second;
    }

    // Some values are records only in the save.
    const Layout& Of(const ValueType& type) {
        static const ValueType& number = TypeOf<float>();
        // An enum is saved as a record with one Int32 field at offset 0, so it has to be as wide
        // as an int in memory.
        static const Layout enumeration{"Enum", {{"value__", TypeOf<std::int32_t>(), 0}}};
        static const Layout vector4{
            "Vector4", {{"x", number, 0}, {"y", number, 4}, {"z", number, 8}, {"w", number, 12}}};
        if (type.kind == Kind::Enum) return enumeration;
        // For a pointer this is the layout of what it points to.
        return type.kind == Kind::Vector4 ? vector4 : Of(type.record());
    }

private:
    static Layout Make(const RecordType& type) {
        Layout layout{type.name, {}, type.before_binary, type.after_binary};
        if (type.component) return layout;  // what stands in the scene is saved by records of its own
        for (const engine::Field& field : type.fields) {
            // Fields without the BINARY flag are neither written nor found when reading.
            if (!(field.use & engine::BINARY)) continue;
            const Layout::Entry entry(field.name, *field.type, field.offset);
            // Two names with the same hash would make one field take the other's value. This shows
            // when the class is first used, in writing as in reading, and is cured by renaming one
            // of the fields.
            for (const Layout::Entry& other : layout.fields) {
                if (entry.hash != other.hash) continue;
                throw std::logic_error(Join(type.name, " has two fields that saves can't tell apart: ",
                                            other.name, ", ", entry.name));
            }
            layout.fields.push_back(entry);
        }
        return layout;
    }

    std::unordered_map<const RecordType*, Layout> _layouts;
};

// One step deeper into what is nested. Things that hold themselves end here, too.
class Level {
public:
    explicit Level(int& depth) : _depth(depth) {
        // Thrown before the count goes up. The destructor doesn't run for a Level that failed to
        // be made, so the count stays right.
        if (_depth >= SmartSerializer::DEEPEST) throw std::runtime_error("a save is nested too deeply");
        ++_depth;
    }
    ~Level() { --_depth; }
    Level(const Level&) = delete;
    Level& operator=(const Level&) = delete;

private:
    int& _depth;
};

// Builds the whole save in memory. One Writer serves for one Run, which moves its bytes out and
// leaves the table filled.
class Writer {
public:
    std::string Run(const void* record, const RecordType& type) {
        // Fills the header with zeros, so a save counts as unsealed until Seal is called.
        _bytes.resize(HEADER_SIZE);
        PutAt(VERSION_PLACE, std::int32_t{SmartSerializer::VERSION});
        if (record) {
            Record(record, _layouts.Of(type));
        } else {
            // Stands where the count of fields would be and means that there is no record.
            Put(std::int32_t{-1});
        }
        // The place is known only now, when the fields are written and the table hasn't begun.
        // Without a record it is 80 + 4 = 84, and with an empty table the save ends at 88.
        PutAt(0, static_cast<std::int64_t>(_bytes.size()));
        Put(static_cast<std::int32_t>(_table.size()));
        for (const std::string& text : _table) Text(text, Scrambled);
        return std::move(_bytes);
    }

private:
    template <class T>
    void Put(const T& value) {
        _bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    template <class T>
    void PutAt(std::size_t place, const T& value) {
        std::memcpy(_bytes.data() + place, &value, sizeof value);
    }
    void Tag(FieldType tag) { _bytes += static_cast<char>(tag); }

    void Record(const void* record, const Layout& layout) {
        const Level level(_depth);
        // May still change the record, which is why the const is cast away and why it comes before
        // the first field is written.
        if (layout.before) layout.before(const_cast<void*>(record));
        Put(static_cast<std::int32_t>(layout.fields.size()));
        for (const Layout::Entry& field : layout.fields) {
            Put(field.hash);
            Value(static_cast<const char*>(record) + field.offset, *field.type);
        }
    }

    void Value(const void* value, const ValueType& type) {
        using enum FieldType;
        switch (type.kind) {
            case Kind::Bool:
                return Tag(*static_cast<const bool*>(value) ? Bool_True : Bool_False);
            case Kind::Byte:
                return Number<std::uint8_t>(value, Byte);
            case Kind::Char: {
                Tag(Char);
                const char16_t unit = *static_cast<const char16_t*>(value);
                // Half of a surrogate pair has no UTF-8 form of its own. It is replaced by U+FFFD
                // and reads back as that.
                const bool half = unit >= 0xD800 && unit <= 0xDFFF;
                return engine::AppendCharacter(_bytes, half ? 0xFFFD : unit);
            }
            case Kind::Int:
                return Number<std::int32_t>(value, Int32, {{0, Int32_0}, {1, Int32_1}});
            case Kind::Long:
                return Number<std::int64_t>(value, Int64);
            case Kind::Float:
                // The comparison is exact. A negative zero equals 0 and comes back as a positive
                // one, while a value that is no number equals nothing and is written in full.
                return Number<float>(value, Single, {{0, Single_0}, {1, Single_1}});
            case Kind::Double:
                return Number<double>(value, Double);
            case Kind::Vector2:
                // Both parts have to match: (0, 0) takes one byte, but (0, 1) takes the tag and 8
                // bytes.
                return Number<glm::vec2>(value, Vector2,
                                         {{glm::vec2(0), Vector2_00}, {glm::vec2(1), Vector2_11}});
            case Kind::Vector3:
                return Number<glm::vec3>(value, Vector3,
                                         {{glm::vec3(0), Vector3_000}, {glm::vec3(1), Vector3_111}});
            case Kind::Quaternion:
                return Number<glm::quat>(value, Quaternion, {{glm::quat(1, 0, 0, 0), Quaternion_0001}});
            case Kind::Text:
                return Text(*static_cast<const std::string*>(value));
            case Kind::Pointer:
                // From here on value is the object itself, so the cases below treat it like a
                // record that lies in place. The type remains that of the pointer.
                value = type.target(value);
                if (!value) return Tag(NullValue);
                [[fallthrough]];
            case Kind::Record:
            case Kind::Enum:
            case Kind::Vector4:
                Tag(SmartSerialized);
                return Record(value, _layouts.Of(type));
            case Kind::List:
            case Kind::Array:
                return List(value, type);
            case Kind::Link:
            case Kind::Asset:  // a picture can't be found again by what is in a save
                // The field is still written, as the count of fields includes it. Reader leaves
                // such a field as it is.
                return Tag(NullValue);
        }
    }

    // Common values are but a tag.
    template <class T>
    void Number(const void* value, FieldType tag,
                std::initializer_list<std::pair<T, FieldType>> short_forms = {}) {
        const T& number = *static_cast<const T*>(value);
        for (const auto& [common, its_tag] : short_forms) {
            if (number == common) return Tag(its_tag);
        }
        Tag(tag);
        Put(number);
    }

    void List(const void* list, const ValueType& type) {
        const Level level(_depth);
        const std::size_t count = type.count(list);
        // Bytes go without a tag each: ten of them take 1 + 4 + 10 = 15 bytes instead of 25.
        // Reader has a method of its own for this form.
        const bool bytes = type.element->kind == Kind::Byte;
        Tag(bytes                     ? FieldType::ByteArray
            : type.kind == Kind::List ? FieldType::GenericList
                                      : FieldType::Array);
        Put(static_cast<std::int32_t>(count));
        for (std::size_t i = 0; i < count; ++i) {
            // The const is cast away only because at() wants a changeable list. Nothing is changed
            // here.
            const void* element = type.at(const_cast<void*>(list), i);
            if (bytes) {
                Put(*static_cast<const std::uint8_t*>(element));
            } else {
                Value(element, *type.element);
            }
        }
    }

    void Text(const std::string& text) {
        if (text.empty()) return Tag(FieldType::String_Empty);
        // UTF-8 never has fewer bytes than UTF-16 has units, so a text of up to 30 bytes needn't
        // be counted. Twenty Cyrillic letters take 40 bytes but only 20 units, and go into the
        // table. Reader refuses longer texts there, so both must use the same limit.
        if (text.size() > LONGEST_IN_TABLE && engine::Utf16Length(text) > LONGEST_IN_TABLE) {
            Tag(FieldType::String);
            return Text(text, [](char32_t character) { return character; });
        }
        auto known = _places.find(text);
        if (known == _places.end()) {
            _table.push_back(text);
            // The key has to view the copy in the table, not the caller's text, which may be gone
            // later. The number of known texts before this one is its index in the table.
            known = _places.emplace(_table.back(), static_cast<std::int32_t>(_places.size())).first;
        }
        Tag(FieldType::String_Indexed);
        Put(known->second);
    }

    // The length in UTF-16 units, then the text in sound UTF-8, so that it always reads back.
    template <class Change>
    void Text(std::string_view text, Change change) {
        const std::size_t place = _bytes.size();
        std::int32_t length = 0;
        // Holds the place for the length, which is known only when the text has been walked
        // through.
        Put(length);
        while (!text.empty()) {
            const char32_t character = engine::NextCharacter(text);
            length += character > 0xFFFF ? 2 : 1;
            engine::AppendCharacter(_bytes, change(character));
        }
        PutAt(place, length);
    }

    std::string _bytes;
    // A deque, since its strings stay where they are when more are added. _places holds views of
    // them, which a growing vector would leave dangling.
    std::deque<std::string> _table;
    std::unordered_map<std::string_view, std::int32_t> _places;
    Layouts _layouts;
    int _depth = 0;
};

// Fills one record from bytes that it only views, so they must outlive it. It keeps the limits on
// depth and memory for the whole of one Run.
class Reader {
public:
    explicit Reader(std::string_view bytes) : _bytes(bytes), _rest(bytes) {}

    bool Run(void* record, const RecordType& type) {
        const auto table = Take<std::uint64_t>();
        // Also ensures that the whole header is there, which SealOf and ChecksumOf need. The place
        // is read as unsigned, so a negative one is huge and fails here.
        if (table < HEADER_SIZE || table > _bytes.size())
            Fail("the table of texts is not where it should be");
        // Bytes without a seal are read as well, but more strictly: IsUsable then refuses numbers
        // that are not finite instead of skipping them.
        _is_sealed = SealOf(_bytes) != 0;
        if (_is_sealed && SealOf(_bytes) != ChecksumOf(_bytes)) Fail("it has changed since it was written");
        _rest = _bytes.substr(table);
        _table.resize(TakeCount(sizeof(std::int32_t)));
        for (std::string& text : _table) text = TakeText(LONGEST_IN_TABLE, Scrambled);
        // Leaves out the table, so that a field with a wrong length can't run on into it.
        _rest = _bytes.substr(HEADER_SIZE, table - HEADER_SIZE);
        const bool exists = Record(record, &_layouts.Of(type));
        // Zeros in the middle read as empty lists, and then something is left.
        if (!_rest.empty()) Fail("bytes are left after the last field");
        return exists;
    }

private:
    // Values of fields that the class doesn't have are read into nothing: both are nullptr then.
    void Value(void* value, const ValueType* type) {
        using enum FieldType;
        // Can be any byte. One that is no known tag matches no case and ends in the Fail below, as
        // Json does.
        const auto tag = Take<FieldType>();
        switch (tag) {
            case NullValue:
                return None(value, type);
            case Bool_True:
            case Bool_False:
                return Set(value, type, Kind::Bool, tag == Bool_True);
            case Byte:
                return Number(value, type, Take<std::uint8_t>());
            case Char:
                if (_rest.empty()) Fail(CUT_OFF);
                return Number(value, type, static_cast<char16_t>(engine::NextCharacter(_rest)));
            case Int32:
                return Number(value, type, Take<std::int32_t>());
            case Int32_0:
            case Int32_1:
                // The comparison gives the value: 1 for Int32_1 and 0 for Int32_0. The other short
                // forms work the same way.
                return Number<std::int32_t>(value, type, tag == Int32_1);
            case Int64:
                return Number(value, type, Take<std::int64_t>());
            case Single:
                return Number(value, type, Take<float>());
            case Single_0:
            case Single_1:
                return Number<float>(value, type, tag == Single_1);
            case Double:
                return Number(value, type, Take<double>());
            case Vector2:
                return Set(value, type, Kind::Vector2, Take<glm::vec2>());
            case Vector2_00:
            case Vector2_11:
                return Set(value, type, Kind::Vector2, glm::vec2(tag == Vector2_11));
            case Vector3:
                return Set(value, type, Kind::Vector3, Take<glm::vec3>());
            case Vector3_000:
            case Vector3_111:
                return Set(value, type, Kind::Vector3, glm::vec3(tag == Vector3_111));
            case Quaternion:
                return Set(value, type, Kind::Quaternion, Take<glm::quat>());
            case Quaternion_0001:
                return Set(value, type, Kind::Quaternion, glm::quat(1, 0, 0, 0));
            case String:
                return Set(value, type, Kind::Text,
                           TakeText(_rest.size(), [](char32_t character) { return character; }));
            case String_Indexed: {
                // Taken as unsigned, so one comparison also refuses negative places.
                const auto place = Take<std::uint32_t>();
                if (place >= _table.size()) Fail("the table has no such text");
                return Set(value, type, Kind::Text, _table[place]);
            }
            case String_Empty:
                return Set(value, type, Kind::Text, std::string());
            case GenericList:
            case Array:
                return List(value, type);
            case ByteArray:
                return Bytes(value, type);
            case SmartSerialized:
                return Nested(value, type);
            case Json:
                break;
        }
        Fail(Join("Not implemented desearialization of a field type: ", tag));
    }

    // Answers whether there is a record.
    bool Record(void* record, const Layout* layout) {
        const Level level(_depth);
        // These bytes are -1, which Writer puts down for a missing record. They are looked at
        // before the count, because TakeCount would refuse them as far too many.
        if (_rest.starts_with("\xFF\xFF\xFF\xFF")) {
            _rest.remove_prefix(sizeof(std::int32_t));
            return false;
        }
        // A field takes at least 5 bytes: 4 for the hash and 1 for the tag.
        const std::size_t count = TakeCount(sizeof(std::int32_t) + sizeof(FieldType));
        std::size_t next = 0;
        for (std::size_t i = 0; i < count; ++i) {
            const auto hash = Take<std::int32_t>();
            const Layout::Entry* field = layout ? Find(*layout, hash, next) : nullptr;
            if (field) {
                // Remembered so that Fail and IsUsable can name the field. After a nested record
                // it still names the last field inside.
                _reading = {layout, field};
                Value(static_cast<char*>(record) + field->offset, field->type);
            } else {
                if (layout) ReportUnknown(*layout, hash);
                // The value has to be read even though nobody wants it, since only reading it
                // tells where the next field begins.
                Value(nullptr, nullptr);
            }
        }
        // Runs when the record is complete, so nested records have had theirs before. Fields that
        // the save lacks hold what they were made with.
        if (layout && layout->after) layout->after(record);
        return true;
    }

    // Fields mostly come in the order of the class.
    static const Layout::Entry* Find(const Layout& layout, std::int32_t hash, std::size_t& next) {
        const std::size_t count = layout.fields.size();
        for (std::size_t i = 0; i < count; ++i) {
            // The search starts behind the last field found and wraps around. With fields A, B, C
            // and a save without B, C is found at the second try, and next becomes 3, which wraps
            // to A. An empty layout never gets to the division.
            const std::size_t place = (next + i) % count;
            if (layout.fields[place].hash != hash) continue;
            next = place + 1;
            return &layout.fields[place];
        }
        return nullptr;
    }

    // Once for each field, not for each of a thousand records.
    void ReportUnknown(const Layout& layout, std::int32_t hash) {
        constexpr std::size_t MOST_REPORTS = 50;
        // The test for an empty rest protects front() below, which looks at the tag without taking
        // it.
        if (_unknown.size() >= MOST_REPORTS || !_unknown.emplace(&layout, hash).second || _rest.empty())
            return;
        engine::LogWarning("Can't find a field to deserialize: ", hash);
        engine::LogError("Couldn't find a field to deserialize, obj_type = ", layout.name,
                         ", field_type = ", static_cast<FieldType>(_rest.front()),
                         ", hash_size = ", layout.fields.size());
    }

    void Nested(void* value, const ValueType* type) {
        // What was saved is read to get past it, and the field keeps its value.
        if (!type || type->kind == Kind::Asset || type->kind == Kind::Link) {
            Record(nullptr, nullptr);
            return;
        }
        if (type->kind == Kind::Pointer) {
            const RecordType& record = type->record();
            if (!record.create) Fail(Join("a ", record.name, " can't be made"));
            // Counted before the object is made, so that the limit holds before the memory is
            // taken.
            Grow(record.size);
            type->adopt(value, record.create());
            // The pointer owns the new object from adopt on, so it isn't lost when reading its
            // fields throws.
            value = type->target(value);
        } else if (type->kind != Kind::Record && type->kind != Kind::Enum && type->kind != Kind::Vector4) {
            Fail(WRONG_KIND);
        }
        Record(value, &_layouts.Of(*type));
    }

    void List(void* list, const ValueType* type) {
        const Level level(_depth);
        // An element takes at least its tag, so a count larger than the bytes left is refused
        // before memory is asked for.
        const std::size_t count = TakeCount(sizeof(FieldType));
        const std::size_t kept = Resize(list, type, count);
        for (std::size_t i = 0; i < count; ++i) {
            // When 5 values were saved for an array of 3, the last two are read and dropped. When
            // only 2 were saved, the third element keeps its value.
            if (i < kept) {
                Value(type->at(list, i), type->element);
            } else {
                Value(nullptr, nullptr);
            }
        }
    }

    void Bytes(void* list, const ValueType* type) {
        const std::string_view bytes = TakeBytes(TakeCount(1));
        // Only lists of bytes can take this form, as the content is copied in one piece without
        // looking at elements.
        if (type && type->element != &TypeOf<std::uint8_t>()) Fail(WRONG_KIND);
        const std::size_t kept = Resize(list, type, bytes.size());
        // An empty list has no element 0 to ask for.
        if (kept) std::memcpy(type->at(list, 0), bytes.data(), kept);
    }

    // Answers how many of the values find a place in the list.
    std::size_t Resize(void* list, const ValueType* type, std::size_t count) {
        if (!type) return 0;
        // The size of an array belongs to the class, so it isn't changed.
        if (type->kind == Kind::Array) return std::min(count, type->count(list));
        if (type->kind != Kind::List) Fail(WRONG_KIND);
        Grow(count * type->element->size);
        // Emptied first, so that the elements are all made anew. Otherwise old ones would keep
        // their values in fields that the save lacks.
        type->resize(list, 0);
        type->resize(list, count);
        return count;
    }

    void None(void* value, const ValueType* type) {
        // Nothing follows the tag, so there is nothing to skip.
        if (!type) return;
        switch (type->kind) {
            case Kind::Text:
                return static_cast<std::string*>(value)->clear();
            case Kind::List:
                return type->resize(value, 0);
            case Kind::Pointer:
                return type->adopt(value, nullptr);
            case Kind::Record:  // those that are always there stay as they are made
            case Kind::Array:
            case Kind::Link:
            case Kind::Asset:
                return;
            default:
                // A number, truth value, vector or enum can't be absent.
                Fail(WRONG_KIND);
        }
    }

    template <class T>
    void Set(void* value, const ValueType* type, Kind kind, T content) {
        if (!type) return;
        // Unlike numbers, these must match exactly. The kind also vouches that T is the type
        // behind the pointer.
        if (type->kind != kind) Fail(WRONG_KIND);
        if (IsUsable(content)) *static_cast<T*>(value) = std::move(content);
    }

    // What is no number, or endless, would spoil all that is reckoned with it. The game itself may have
    // written it by mistake, and that must not lock the player out: then the field stays as it was made.
    template <class T>
    bool IsUsable(const T& content) const {
        // A sealed save is logged and read on, an unsealed one is refused.
        if (IsFinite(content)) return true;
        if (!_is_sealed) Fail(NOT_FINITE);
        engine::LogError(_reading.layout->name, ", name = ", _reading.field->name, ": ", NOT_FINITE);
        return false;
    }

    // A number also fits into a wider field.
    template <class T>
    void Number(void* value, const ValueType* type, T number) {
        if (!type || !IsUsable(number)) return;
        switch (type->kind) {
            case Kind::Byte:
                return Widen<std::uint8_t>(value, number);
            case Kind::Char:
                return Widen<char16_t>(value, number);
            case Kind::Int:
                return Widen<std::int32_t>(value, number);
            case Kind::Long:
                return Widen<std::int64_t>(value, number);
            case Kind::Float:
                return Widen<float>(value, number);
            case Kind::Double:
                return Widen<double>(value, number);
            default:
                Fail(WRONG_KIND);
        }
    }
    template <class To, class From>
    void Widen(void* value, From number) {
        constexpr bool from_real = std::is_floating_point_v<From>;
        constexpr bool to_real = std::is_floating_point_v<To>;
        // An int fits into a long, a float or a double, and a float into a double. A long into an
        // int, a double into a float or a real number into a whole one is refused, even when the
        // value would fit. Large whole numbers are rounded in a float: 16777217 becomes 16777216.
        if constexpr (std::is_same_v<From, To> || (to_real && !from_real) ||
                      (to_real == from_real && sizeof(To) > sizeof(From))) {
            *static_cast<To*>(value) = static_cast<To>(number);
        } else {
            Fail(WRONG_KIND);
        }
    }

    std::string_view TakeBytes(std::size_t count) {
        // Take and Bytes get their data through this check, so neither reads past the end of the
        // current part.
        if (_rest.size() < count) Fail(CUT_OFF);
        const std::string_view bytes = _rest.substr(0, count);
        _rest.remove_prefix(count);
        return bytes;
    }
    template <class T>
    T Take() {
        T value;
        std::memcpy(&value, TakeBytes(sizeof value).data(), sizeof value);
        return value;
    }
    // The number of things that follow, each of which takes so many bytes at least.
    std::size_t TakeCount(std::size_t least_size) {
        const auto count = Take<std::uint32_t>();
        // Divides instead of multiplying, which can't overflow. With 12 bytes left and 5 for each
        // thing, at most 2 are accepted.
        if (count > _rest.size() / least_size) Fail(CUT_OFF);
        return count;
    }
    template <class Change>
    std::string TakeText(std::size_t longest, Change change) {
        const auto length = Take<std::int32_t>();
        std::string text;
        if (length == -1) return text;
        // A unit takes at least one byte of UTF-8, so a length above the bytes left can't be
        // right. This also keeps the reserve below small.
        if (length < 0 || static_cast<std::size_t>(length) > std::min(longest, _rest.size())) {
            Fail("a text is too long");
        }
        text.reserve(length);
        // A character above 0xFFFF counts as two units. If it comes when only one is left, the
        // count drops to -1, so the loop must not wait for exactly 0.
        for (std::int32_t left = length; left > 0;) {
            if (_rest.empty()) Fail(CUT_OFF);
            const char32_t character = engine::NextCharacter(_rest);
            left -= character > 0xFFFF ? 2 : 1;
            engine::AppendCharacter(text, change(character));
        }
        return text;
    }

    // A small file must not fill the memory.
    void Grow(std::size_t size) {
        // Adds up over the whole save and never goes down, so many small lists are limited just
        // like one big one.
        _grown += size;
        if (_grown > MOST_GROWTH * _bytes.size() + ALWAYS_ALLOWED) Fail("it holds more than its size allows");
    }

    [[noreturn]] void Fail(std::string_view problem) const {
        // Before the first field there is nothing to name. Later the message names the field begun
        // last, even for bytes left at the end.
        if (!_reading.field) throw std::runtime_error(std::string(problem));
        throw std::runtime_error(Join("Error deserializing object: ", _reading.layout->name,
                                      ", name = ", _reading.field->name, ": ", problem));
    }

    static constexpr std::string_view CUT_OFF = "the data ends too early";
    static constexpr std::string_view WRONG_KIND = "the value is of another kind";

    static constexpr std::string_view NOT_FINITE = "a number is not finite";

    std::string_view _bytes;
    std::string_view _rest;
    bool _is_sealed = false;
    std::vector<std::string> _table;
    Layouts _layouts;
    std::set<std::pair<const Layout*, std::int32_t>> _unknown;
    struct {
        // Both point into layouts that live as long as the Reader or longer.
        const Layout* layout = nullptr;
        const Layout::Entry* field = nullptr;
    } _reading;
    std::size_t _grown = 0;
    int _depth = 0;
};

}  // namespace

std::string SmartSerializer::Write(const void* record, const RecordType& type) {
    // A new Writer for each save, since its table and bytes must start empty.
    return Writer().Run(record, type);
}

bool SmartSerializer::Read(std::string_view bytes, void* record, const RecordType& type) {
    // False means that no record was saved, and then the given one is untouched. When this throws,
    // the record may be partly filled.
    return Reader(bytes).Run(record, type);
}

void SmartSerializer::Seal(std::string& bytes) {
    // Has to be the last change to the bytes, which must hold a whole header. Sealing twice gives
    // the same seal.
    const Checksum sum = ChecksumOf(bytes);
    std::memcpy(bytes.data() + SEAL_PLACE, &sum, sizeof sum);
}

void SmartSerializer::Put(std::string_view bytes, std::ostream& stream) {
    // Flushed here, so that an error in the stream's buffer shows now and not after the save is
    // believed written.
    if (!(stream << bytes).flush()) throw std::runtime_error("the stream can't be written");
}

std::string SmartSerializer::TakeAll(std::istream& stream) {
    if (!stream) throw std::runtime_error("the stream can't be read");
    // Goes past the formatted input, which would skip white space. The stream should be opened as
    // binary where the platform translates line ends.
    return {std::istreambuf_iterator<char>(stream), {}};
}
