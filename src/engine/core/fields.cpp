#include "engine/core/fields.h"

#include <unordered_map>

namespace engine {
namespace {

using Types = std::unordered_map<std::string_view, const RecordType& (*)()>;

Types& AllTypes() {
    static Types types;
    return types;
}

}  // namespace

RecordType::Registration::Registration(const char* name, const RecordType& (*type)()) {
    AllTypes().emplace(name, type);
}

const RecordType* RecordType::Find(std::string_view name) {
    const auto found = AllTypes().find(name);
    return found == AllTypes().end() ? nullptr : &found->second();
}

const Field* RecordType::FindField(std::string_view wanted) const {
    for (const Field& field : fields) {
        if (field.name == wanted) return &field;
    }
    return nullptr;
}

const Method* RecordType::FindMethod(std::string_view wanted) const {
    for (const RecordType* type = this; type; type = type->base) {
        for (const Method& method : type->methods_) {
            if (wanted == method.name) return &method;
        }
    }
    return nullptr;
}

void RecordType::AddMethods(std::vector<Method> methods) const {
    methods_.insert(methods_.end(), methods.begin(), methods.end());
}

void* RecordType::As(void* object, const RecordType& ancestor) const {
    char* place = static_cast<char*>(object);
    for (const RecordType* type = this; type != &ancestor; type = type->base) {
        if (!type) return nullptr;
        place += type->base_offset;
    }
    return place;
}

void RecordType::TakeBase(const RecordType& type, std::size_t offset) {
    base = &type;
    base_offset = static_cast<std::uint32_t>(offset);
    for (Field field : type.fields) {
        field.offset += base_offset;
        fields.push_back(field);
    }
}

}  // namespace engine
