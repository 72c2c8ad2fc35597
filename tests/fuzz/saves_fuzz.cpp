// Looks for bytes that a save can't be read from without harm. Run it with tests/fuzz/run_saves.

#include <fstream>
#include <iomanip>
#include <set>
#include <stdexcept>

#include "engine/core/log.h"
#include "game/saves/game_save.h"
#include "game/saves/smart_serializer.h"

using engine::Kind;

namespace {

// Puts something into a value, as deep as told.
void Fill(void* value, const engine::ValueType& type, int depth) {
    if (type.kind == Kind::Int) *static_cast<std::int32_t*>(value) = 7;
    if (type.kind == Kind::Float) *static_cast<float*>(value) = 0.5f;
    if (type.kind == Kind::Text) *static_cast<std::string*>(value) = "text";
    if (depth == 0) return;
    if (type.kind == Kind::List) {
        type.resize(value, 1);
        Fill(type.at(value, 0), *type.element, depth - 1);
    }
    if (type.kind == Kind::Pointer) {
        type.adopt(value, type.record().create());
        value = type.target(value);
    }
    if (type.kind == Kind::Pointer || type.kind == Kind::Record) {
        for (const engine::Field& field : type.record().fields) {
            Fill(field.In(value), *field.type, depth - 1);
        }
    }
}

// Writes down how saves call the fields of a class, and of all that it holds.
void ListNames(const engine::RecordType& type, std::set<const engine::RecordType*>& listed,
               std::ofstream& names) {
    if (!listed.insert(&type).second) return;
    for (const engine::Field& field : type.fields) {
        const auto hash = static_cast<std::uint32_t>(engine::NameHash(field.name));
        names << '"' << std::hex;
        for (int shift = 0; shift < 32; shift += 8) names << "\\x" << std::setw(2) << (hash >> shift & 0xFF);
        names << "\"\n";
        const engine::ValueType* held = field.type;
        while (held->element) held = held->element;
        if (held->record) ListNames(held->record(), listed, names);
    }
}

}  // namespace

// The search begins with a save for each field of a game, in which that field holds something.
extern "C" int LLVMFuzzerInitialize(int*, char***) {
    for (const engine::Field& filled : GameSave::Type().fields) {
        GameSave save;
        for (const engine::Field& field : GameSave::Type().fields) {
            if (field.type->kind == Kind::Pointer) field.type->adopt(field.In(&save), nullptr);
        }
        Fill(filled.In(&save), *filled.type, 5);
        std::ofstream("new/" + std::string(filled.name)) << SmartSerializer::Serialize(&save);
    }
    std::ofstream names("names");
    names << std::setfill('0');
    std::set<const engine::RecordType*> listed;
    ListNames(GameSave::Type(), listed, names);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const engine::Log::Sink quiet;
    Shared<GameSave> save;
    try {
        save = GameSave::FromBinary({reinterpret_cast<const char*>(data), size});
    } catch (const std::runtime_error&) {
        return 0;
    }
    // What was read can be written, and from then on it stays the same.
    const std::string written = SmartSerializer::Serialize(save.get());
    const auto again = GameSave::FromBinary(written);
    if (SmartSerializer::Serialize(again.get()) != written) __builtin_trap();
    return 0;
}
