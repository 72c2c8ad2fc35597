#pragma once

#include <iosfwd>
#include <string>
#include <string_view>

#include "engine/core/fields.h"
#include "engine/core/shared.h"

// The binary format of saves: a record with all that hangs on it as bytes, and back. Fields go by a hash of
// their name. So an old save stays readable: a field that it lacks keeps the value of a new record, and one
// that the class has lost is passed over.
//
// A save can come from anywhere. Whatever is wrong with the bytes, reading ends in one std::runtime_error,
// and nothing that was there before has changed.
class SmartSerializer {
public:
    static constexpr int VERSION = 1;
    // How deep records and lists may lie in one another.
    static constexpr int DEEPEST = 200;

    template <engine::HasFields T>
    static std::string Serialize(const T* object) {
        return Write(object, T::Type());
    }
    // None when none was written.
    template <engine::HasFields T>
    static engine::Shared<T> Deserialize(std::string_view bytes) {
        auto object = engine::Shared<T>::Make();
        return Read(bytes, object.get(), T::Type()) ? object : nullptr;
    }
    // The same into a stream, and from all that is left in one. A stream that fails is an error.
    template <engine::HasFields T>
    static void Serialize(const T* object, std::ostream& stream) {
        Put(Serialize(object), stream);
    }
    template <engine::HasFields T>
    static engine::Shared<T> Deserialize(std::istream& stream) {
        return Deserialize<T>(TakeAll(stream));
    }
    // What the bytes don't hold stays as it is.
    template <engine::HasFields T>
    static void DeserializeInto(T& object, std::string_view bytes) {
        T fresh = object;
        if (Read(bytes, &fresh, T::Type())) object = std::move(fresh);
    }
    // Puts a checksum into the header, where there is room that no version looks at. From then on a single
    // changed bit makes the bytes unreadable, while those without a seal are read as ever.
    static void Seal(std::string& bytes);

private:
    static void Put(std::string_view bytes, std::ostream& stream);
    static std::string TakeAll(std::istream& stream);
    static std::string Write(const void* record, const engine::RecordType& type);
    static bool Read(std::string_view bytes, void* record, const engine::RecordType& type);
};
