/*
 * Looks up described classes by name and walks their chains of bases. Static Registration objects
 * fill one table, which Find reads. A description holds copies of its bases' fields with shifted
 * offsets, so finding a field needs no walk, while methods stay with their own class and Call
 * climbs to them.
 */
#include "engine/core/fields.h"

#include <cstdio>
#include <cstdlib>
#include <unordered_map>

namespace engine {
namespace {

struct Registered {
    const char* file;
    const RecordType& (*type)();
};
using Types = std::unordered_map<std::string_view, Registered>;

// Built on first use, since registrations in other .cpp files may run before the statics of this
// one.
Types& AllTypes() {
    static Types types;
    return types;
}

}  // namespace

RecordType::Registration::Registration(const char* name, const char* file, const RecordType& (*type)()) {
    const auto [known, is_new] = AllTypes().emplace(name, Registered{file, type});
    if (is_new) return;
    // Content would get whichever was linked first. There is no log yet.
    std::fprintf(stderr, "Two classes are named %s: in %s and in %s\n", name, known->second.file, file);
    std::abort();
}

const RecordType* RecordType::Find(std::string_view name) {
    const auto found = AllTypes().find(name);
    return found == AllTypes().end() ? nullptr : &found->second.type();
}

const Field* RecordType::FindField(std::string_view wanted) const {
    for (const Field& field : fields) {
        if (field.name == wanted) return &field;
    }
    return nullptr;
}

bool RecordType::Call(void* object, std::string_view wanted, const MethodArgument& argument) const {
    for (const RecordType* type = this; type; type = type->base) {
        for (const Method& method : type->methods_) {
            if (wanted != method.name) continue;
            method.call(As(object, *type), argument);
            return true;
        }
    }
    return false;
}

void RecordType::AddMethods(std::vector<Method> methods) const {
    methods_.insert(methods_.end(), methods.begin(), methods.end());
}

// Adds up the offsets on the way to the ancestor; nullptr when it is not among the bases.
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
    // The base's list already holds what it took from its own bases, so one pass is enough: a
    // field at 8 in a base at 16 lands at 24.
    for (Field field : type.fields) {
        field.offset += base_offset;
        fields.push_back(field);
    }
}

}  // namespace engine
