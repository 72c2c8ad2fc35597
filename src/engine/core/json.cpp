/*
 * Writes records as JSON and reads them back, led by the field tables of RecordType instead of
 * code for each class. Record hands the fields to Value, which comes back to Record for nested
 * ones, and both append to the one string that WriteJson moves out at the end. Reading is left to
 * JsonReader: the whole text is parsed first, and only then is the record touched.
 */
#include "engine/core/json.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/json_reader.h"

namespace engine {
namespace {

class Writer {
public:
    explicit Writer(JsonStyle style) : indented_(style == JsonStyle::Indented) {}

    void Record(const void* record, const RecordType& type) {
        // Runs ahead of the first field, so whatever it changes in the record is what gets
        // written.
        if (type.before_json) type.before_json(const_cast<void*>(record));
        text += '{';
        ++depth_;
        bool first = true;
        for (const Field& field : type.fields) {
            if (!(field.use & JSON) || field.type->kind == Kind::Link) continue;
            // Skipped fields have already gone on above, so the comma depends on what was written
            // and not on the position in the table.
            if (!std::exchange(first, false)) text += ',';
            NewLine();
            Text(field.name);
            text += indented_ ? ": " : ":";
            Value(field.In(record), *field.type);
        }
        // Lowered before the line break, so that the closing bracket stands under the line that
        // opened it. A record without written fields stays {} on one line.
        --depth_;
        if (!first) NewLine();
        text += '}';
    }

    std::string text;

private:
    void NewLine() {
        if (indented_) text.append(1, '\n').append(4 * depth_, ' ');
    }

    void Text(std::string_view value) {
        // With `replace`, bytes that are no valid UTF-8 become the replacement character; by
        // default the library would throw on them.
        text += nlohmann::json(value).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    }

    template <class T>
    void Real(T value) {
        if (!std::isfinite(value)) {
            text += "null";  // reads back as the default
            return;
        }
        char buffer[40];
        // Without a precision, to_chars gives the shortest digits that read back to the same
        // value, for a double at most 24 characters.
        std::string number(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
        // 5 becomes 5.0 and 1e+20 becomes 1.0e+20: the point goes before the exponent, or to the
        // end where there is none.
        if (number.find('.') == std::string::npos)
            number.insert(std::min(number.find('e'), number.size()), ".0");
        text += number;
    }

    // Takes `count` floats that lie one after the other, at most four, and stays on one line in
    // the indented style too.
    void Vector(const float* values, int count) {
        text += '{';
        for (int i = 0; i < count; ++i) {
            text.append(i ? ",\"" : "\"").append(1, "xyzw"[i]).append("\":");
            Real(values[i]);
        }
        text += '}';
    }

    void Value(const void* value, const ValueType& type) {
        switch (type.kind) {
            case Kind::Bool:
                text += *static_cast<const bool*>(value) ? "true" : "false";
                return;
            case Kind::Byte:
                text += std::to_string(*static_cast<const std::uint8_t*>(value));
                return;
            case Kind::Char:
                text += std::to_string(static_cast<int>(*static_cast<const char16_t*>(value)));
                return;
            case Kind::Enum:
            case Kind::Int:
                text += std::to_string(*static_cast<const std::int32_t*>(value));
                return;
            case Kind::Long:
                text += std::to_string(*static_cast<const std::int64_t*>(value));
                return;
            case Kind::Float:
                return Real(*static_cast<const float*>(value));
            case Kind::Double:
                return Real(*static_cast<const double*>(value));
            case Kind::Text:
                return Text(*static_cast<const std::string*>(value));
            case Kind::Vector2:
                return Vector(static_cast<const float*>(value), 2);
            case Kind::Vector3:
                return Vector(static_cast<const float*>(value), 3);
            case Kind::Vector4:
            case Kind::Quaternion:
                return Vector(static_cast<const float*>(value), 4);
            case Kind::Record:
                return Record(value, type.record());
            case Kind::Pointer: {
                const RecordType& record = type.record();
                if (const void* target = type.target(value)) return Record(target, record);
                void* standard = record.create();
                Record(standard, record);
                record.destroy(standard);
                return;
            }
            case Kind::Array:
            case Kind::List: {
                text += '[';
                const std::size_t count = type.count(value);
                ++depth_;
                for (std::size_t i = 0; i < count; ++i) {
                    if (i) text += ',';
                    NewLine();
                    Value(type.at(const_cast<void*>(value), i), *type.element);
                }
                --depth_;
                if (count) NewLine();
                text += ']';
                return;
            }
            case Kind::Asset:
                return Text(type.path(value));
            case Kind::Link:
                // Record passes over link fields, so only links within an array or a list get
                // here; the null keeps the places of the elements after them.
                text += "null";
                return;
        }
    }

    bool indented_;
    int depth_ = 0;
};

}  // namespace

std::string WriteJson(const void* record, const RecordType& type, JsonStyle style) {
    Writer writer(style);
    writer.Record(record, type);
    return std::move(writer.text);
}

bool ReadJson(std::string_view text, void* record, const RecordType& type, std::string_view source) {
    // Lenient reading passes over unknown names and doesn't ask whether ids exist.
    JsonReader reader(std::string(source), JsonReader::Names::Lenient);
    nlohmann::ordered_json json;
    // The answer is about the parsing alone: values that don't fit are logged by the reader, and
    // it is still true.
    if (!reader.Parse(text, json)) return false;
    reader.ReadRecord(json, record, type, "");
    return true;
}

}  // namespace engine
