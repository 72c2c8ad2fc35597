#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/json.h"

// A list as JSON. It stands in an object, {"list":[…]}.
namespace JsonUtilityHelper {

template <class T>
struct JsonList {
    std::vector<T> list;
    FIELDS(JsonList, list)
};
template <class T>
const engine::RecordType& JsonList<T>::Type() {
    static const engine::RecordType type = engine::RecordType::Make<JsonList<T>, void>("JsonList");
    return type;
}

template <class T>
std::string ToJsonList(std::vector<T> list) {
    return engine::ToJson(JsonList<T>{std::move(list)});
}
// Empty, after a line in the log, when the text is no JSON.
template <class T>
std::vector<T> FromJsonList(std::string_view json) {
    JsonList<T> read;
    engine::FromJson(json, read, "a list");
    return std::move(read.list);
}

}  // namespace JsonUtilityHelper
