/*
 * Parses JSON text and writes its values into records through their field tables. ReadRecord and
 * ReadValue call each other down the tree and carry the place along, so that Report can say where
 * a problem is; reading then goes on with the next value, and failed_ remembers it. Strict names
 * add checks for unknown keys, ids and the numbers of enumerations. Subclasses can step in at
 * CheckId and ReadLink. Parse has to come first, since it refuses the depth that this recursion
 * couldn't bear.
 */
#include "engine/core/json_reader.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/log.h"

namespace engine {
namespace {

using std::string_view_literals::operator""sv;

// Whoever reads a file goes down into it by calling itself, and the stack of a phone is small.
constexpr int DEEPEST = 200;

// Asked of the text, since the parser itself calls itself when it copies what it has read so far.
bool IsTooDeep(std::string_view text) {
    // Counts the brackets that are open, passing over strings and comments, in which brackets mean
    // nothing.
    int depth = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char sign = text[i];
        if (sign == '[' || sign == '{') {
            // 200 open brackets pass, the 201st is refused.
            if (++depth > DEEPEST) return true;
        } else if (sign == ']' || sign == '}') {
            --depth;
        } else if (sign == '"') {
            // A backslash moves one step further, so an escaped quote doesn't end the string: in
            // "a\"[" the bracket is still text. The loop stops on the closing quote, and the outer
            // one steps past it.
            for (++i; i < text.size() && text[i] != '"'; ++i) i += text[i] == '\\';
        } else if (sign == '/') {
            const bool is_block = text.substr(i).starts_with("/*");
            const std::size_t end = is_block ? text.find("*/", i + 2) : text.find_first_of("\n\r\0"sv, i);
            // A comment without an end reaches to the end of the text, so no bracket can follow.
            if (end == std::string_view::npos) break;
            // For a block this lands on its last slash, which would otherwise be taken for the
            // start of another comment.
            i = end + is_block;
        }
    }
    return false;
}

// Whether this is a list of numbers for the first fields of the class, which take just that.
bool FitsNumbers(const JsonReader::Json& from, const RecordType& type) {
    // The list may be shorter than the class: [1, 2] fits one with four floats and leaves the last
    // two alone. An empty one is turned down, so that it can still stand for a class that begins
    // with a list.
    if (!from.is_array() || from.empty() || from.size() > type.fields.size()) return false;
    for (std::size_t i = 0; i < from.size(); ++i) {
        if (!from[i].is_number() || type.fields[i].type->kind != Kind::Float) return false;
    }
    return true;
}

}  // namespace

void JsonReader::Report(const std::string& place, std::string_view problem) {
    // Nothing sets it back, so failed() speaks for all that this reader has read.
    failed_ = true;
    LogError(FullPlace(place), ": ", problem);
}

std::string JsonReader::FullPlace(const std::string& place) const {
    return place.empty() ? source_ : Join(source_, " at ", place);
}

bool JsonReader::CheckId(const std::string& id, const ValueType& type, const std::string& place) {
    // Answers with the word for what the id should have named, or with an empty text when it is
    // there. Not every type has this function, so callers test for it first.
    const std::string missing = type.missing(id);
    if (!missing.empty()) Report(place, Join("there is no ", missing, " \"", id, "\""));
    return missing.empty();
}

bool JsonReader::Parse(std::string_view text, Json& result) {
    if (IsTooDeep(text)) {
        Report("", "nested too deeply");
        return false;
    }
    try {
        // The last two arguments let the parser throw on errors and skip comments.
        result = Json::parse(text, nullptr, true, true);
        return true;
    } catch (const Json::parse_error& error) {
        const std::string_view before = text.substr(0, error.byte);
        const auto line = 1 + std::count(before.begin(), before.end(), '\n');
        // Its own text begins with a code and the place, which are said already.
        std::string_view reason = error.what();
        if (const auto colon = reason.find(": "); colon != std::string_view::npos)
            reason.remove_prefix(colon + 2);
        Report("", Join("line ", line, ": ", reason));
    } catch (const Json::out_of_range&) {
        // The library throws this instead of a parse_error for a number beyond the range of a
        // double, such as 1e999.
        Report("", "a number is too large");
    }
    return false;
}

void JsonReader::ReadRecord(const Json& from, void* record, const RecordType& type,
                            const std::string& place) {
    // A lone value goes to from_text as text, so the number 5 arrives as "5". This way ends
    // without after_json.
    if (type.from_text && from.is_primitive()) {
        type.from_text(record, from.is_string() ? from.get<std::string>() : from.dump());
        for (const Field& field : type.fields) {
            // from_text has filled the fields past ReadValue, so their ids are checked here. A
            // field whose type has `missing` must therefore be a std::string.
            if (field.type->missing && names_ == Names::Strict)
                CheckId(*static_cast<std::string*>(field.In(record)), *field.type, place);
        }
        return;
    }
    if (FitsNumbers(from, type)) {
        for (std::size_t i = 0; i < from.size(); ++i) {
            ReadValue(from[i], type.fields[i].In(record), *type.fields[i].type, place);
        }
        if (type.after_json) type.after_json(record);
        return;
    }
    // A class that begins with a list may be written as that list.
    if (from.is_array() && !type.fields.empty() && type.fields[0].type->kind == Kind::List) {
        ReadValue(from, type.fields[0].In(record), *type.fields[0].type, place);
        if (type.after_json) type.after_json(record);
        return;
    }
    // The record is left as it was, and after_json isn't called.
    if (!from.is_object()) return Report(place, Join("a ", type.name, " is expected"));
    for (const auto& [name, value] : from.items()) {
        const Field* field = type.FindField(name);
        // Fields marked BY_HAND alone are open to strict reading only; to a lenient reader such a
        // name counts as unknown.
        if (field && (field->use & (names_ == Names::Strict ? JSON | BY_HAND : JSON))) {
            ReadValue(value, field->In(record), *field->type, place.empty() ? name : place + "/" + name);
        } else if (type.from_number && !value.is_number()) {
            // A class with from_number may take names that aren't in its table, but only with
            // numbers. This is reported in lenient reading too.
            Report(place.empty() ? name : place + "/" + name, "a number is expected");
        } else if (type.from_number && type.from_number(record, name, value.get<float>())) {
            // When from_number answers false, it doesn't know the name either, and the strict
            // check below has its turn.
            continue;
        } else if (names_ == Names::Strict) {
            Report(place, Join("a ", type.name, " has no \"", name, "\""));
        }
    }
    // Runs after the last key, also when some values were reported, so it can't count on a
    // complete record.
    if (type.after_json) type.after_json(record);
}

void JsonReader::ReadValue(const Json& from, void* value, const ValueType& type, const std::string& place) {
    // Null keeps what the field holds. That is how a float that was written as null because it
    // wasn't finite comes back as the default of a new record.
    if (from.is_null()) return;
    const auto number = [&]<class T>(T* target, std::int64_t least, std::int64_t most) {
        if (!from.is_number()) return Report(place, "a number is expected");
        // Must come before the conversion to a signed number, in which 18446744073709551615 would
        // turn into -1 and pass for an Int.
        if (from.is_number_unsigned() && from.get<std::uint64_t>() > static_cast<std::uint64_t>(most)) {
            return Report(place, "the number is too large");
        }
        if (from.is_number_float()) {
            const double real = from.get<double>();
            // 3.0 may stand for 3, but 3.5 is refused rather than rounded.
            if (real != std::floor(real)) return Report(place, "a whole number is expected");
            if (!(real >= static_cast<double>(least) && real < static_cast<double>(most))) {
                return Report(place, "the number is too large");
            }
        }
        const auto whole = from.get<std::int64_t>();
        if (whole < least || whole > most) return Report(place, "the number is too large");
        *target = static_cast<T>(whole);
    };
    switch (type.kind) {
        case Kind::Bool:
            if (!from.is_boolean()) return Report(place, "true or false is expected");
            *static_cast<bool*>(value) = from.get<bool>();
            return;
        case Kind::Byte:
            return number(static_cast<std::uint8_t*>(value), 0, 255);
        case Kind::Char:
            return number(static_cast<char16_t*>(value), 0, 0xFFFF);
        case Kind::Int:
            return number(static_cast<std::int32_t*>(value), INT32_MIN, INT32_MAX);
        case Kind::Long:
            return number(static_cast<std::int64_t*>(value), INT64_MIN, INT64_MAX);
        case Kind::Float:
            if (!from.is_number()) return Report(place, "a number is expected");
            // The parser lets through all that fits a double; 1e39 is fine there but infinite as a
            // float.
            if (!std::isfinite(from.get<float>())) return Report(place, "the number is too large");
            *static_cast<float*>(value) = from.get<float>();
            return;
        case Kind::Double:
            if (!from.is_number()) return Report(place, "a number is expected");
            *static_cast<double*>(value) = from.get<double>();
            return;
        case Kind::Text:
            if (!from.is_string()) return Report(place, "a text is expected");
            *static_cast<std::string*>(value) = from.get<std::string>();
            // The text is stored already, so an id that names nothing stays in the record though
            // it is reported.
            if (type.missing && names_ == Names::Strict)
                CheckId(*static_cast<std::string*>(value), type, place);
            return;
        case Kind::Vector2:
            return ReadVector(from, static_cast<float*>(value), 2, place);
        case Kind::Vector3:
            return ReadVector(from, static_cast<float*>(value), 3, place);
        case Kind::Vector4:
        case Kind::Quaternion:
            return ReadVector(from, static_cast<float*>(value), 4, place);
        case Kind::Enum: {
            // Lenient reading takes numbers without a name as they are.
            if (names_ == Names::Strict && from.is_number_integer() &&
                type.names().NameOf(from.get<std::int64_t>()).empty()) {
                return Report(place, Join("there is no ", type.names().name, " ", from.dump()));
            }
            // WriteJson puts out numbers, so both forms are read. Anything else, such as true, is
            // reported by `number`.
            if (!from.is_string()) return number(static_cast<std::int32_t*>(value), INT32_MIN, INT32_MAX);
            const auto& name = from.get_ref<const std::string&>();
            const EnumValue* known = type.names().Find(name);
            if (!known) return Report(place, Join("there is no ", type.names().name, " \"", name, "\""));
            *static_cast<std::int32_t*>(value) = static_cast<std::int32_t>(known->value);
            return;
        }
        case Kind::Record:
            return ReadRecord(from, value, type.record(), place);
        case Kind::Pointer: {
            const RecordType& record = type.record();
            // A record that is there already is read into, so keys that are left out keep its
            // values; a new one is made only for an empty pointer.
            if (!type.target(value)) type.adopt(value, record.create());
            return ReadRecord(from, type.target(value), record, place);
        }
        case Kind::Array:
        case Kind::List:
            if (!from.is_array()) return Report(place, "a list is expected");
            // Emptied first, so that nothing of the old elements shows through where the new ones
            // leave keys out. An array of fixed size has no resize: a shorter list leaves its
            // remaining elements alone, and a longer one is refused as a whole.
            if (type.resize) {
                type.resize(value, 0);
                type.resize(value, from.size());
            } else if (from.size() > type.count(value)) {
                return Report(place, Join("at most ", type.count(value), " values are expected"));
            }
            for (std::size_t i = 0; i < from.size(); ++i) {
                const ValueType& element = *type.element;
                // ReadValue would pass over the null and leave an empty pointer in the list. With
                // a default record in its place each element has a target, as it also does after
                // other wrong values, for which ReadValue creates the record before it looks at
                // the JSON.
                if (from[i].is_null() && element.kind == Kind::Pointer) {
                    Report(Join(place, "/", i), Join("a ", element.record().name, " is expected"));
                    element.adopt(type.at(value, i), element.record().create());
                    continue;
                }
                ReadValue(from[i], type.at(value, i), element, Join(place, "/", i));
            }
            return;
        case Kind::Link:
            return ReadLink(from, value, type, place);
        case Kind::Asset:
            if (!from.is_string()) return Report(place, "a path is expected");
            if (!type.load(value, from.get<std::string>())) {
                Report(place, Join("there is no \"", from.get<std::string>(), "\""));
            }
            return;
    }
}

void JsonReader::ReadVector(const Json& from, float* values, int count, const std::string& place) {
    static constexpr const char* NAMES[] = {"x", "y", "z", "w"};
    // A shorter list sets the first components: [1, 2] for three leaves z as it was. A longer one
    // falls through to the report below.
    if (from.is_array() && static_cast<int>(from.size()) <= count) {
        for (std::size_t i = 0; i < from.size(); ++i) ReadValue(from[i], &values[i], TypeOf<float>(), place);
        return;
    }
    if (!from.is_object()) return Report(place, Join("a vector of ", count, " numbers is expected"));
    for (int i = 0; i < count; ++i) {
        // Going through ReadValue, a component that is null keeps its value, just as one that is
        // left out does.
        if (from.contains(NAMES[i])) ReadValue(from[NAMES[i]], &values[i], TypeOf<float>(), place);
    }
}

void JsonReader::ReadLink(const Json&, void*, const ValueType&, const std::string& place) {
    // A null link never gets this far, since ReadValue returns before it.
    Report(place, "there are no objects here to link to");
}

}  // namespace engine
