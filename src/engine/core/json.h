#pragma once

#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

enum class JsonStyle { Compact, Indented };

// A record as JSON, its fields by name in their order. Enumerations are written as integers, floats always
// with a point and so that they read back to the same value; a missing nested record as one with default
// values.
std::string WriteJson(const void* record, const RecordType& type, JsonStyle style = JsonStyle::Compact);

// Reads a record by field names. Missing keys keep their values, unknown ones are ignored. On a text that is
// no JSON it says so in the log with the source's name, changes nothing and answers false; a value that does
// not fit its field is reported and left out.
bool ReadJson(std::string_view text, void* record, const RecordType& type, std::string_view source);

template <HasFields T>
std::string ToJson(const T& record, JsonStyle style = JsonStyle::Compact) {
    return WriteJson(&record, T::Type(), style);
}
template <HasFields T>
bool FromJson(std::string_view text, T& record, std::string_view source) {
    return ReadJson(text, &record, T::Type(), source);
}

}  // namespace engine
