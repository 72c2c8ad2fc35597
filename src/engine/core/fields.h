#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <glm/ext/quaternion_float.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/macros.h"
#include "engine/core/shared.h"
#include "engine/core/tracked.h"

// One list of fields for each class serves saves, JSON, definitions, scenes, templates and windows:
//
//     struct SavedPoint {                            // point.h
//         std::string tag;
//         bool enabled = false;
//         FIELDS(SavedPoint, tag, enabled)
//     };
//     TYPE(SavedPoint)                               // point.cpp; TYPE(Class, Base) for a derived class
//
// A field may carry a mark, `(tag, BINARY)` or `(tag, JSON)`, when it belongs into one of the two forms only.
// One marked `BY_HAND` is read from the files that people write, and never stored.
// A private field `size_` is called "size" outside.

namespace engine {

class RecordType;
class SceneObject;

enum class Kind : std::uint8_t {
    Bool,
    Byte,
    Char,
    Int,
    Long,
    Float,
    Double,
    Text,
    Vector2,
    Vector3,
    Vector4,
    Quaternion,
    Enum,
    Record,   // a class with a field list, by value
    Pointer,  // Shared, Def or Own of such a class
    List,
    Array,  // a list of fixed length
    Link,   // a Ref to a scene object or component
    Asset,  // something loaded by path: a sprite, a font, a template
};

// What a serializer has to know of a type of values. Only the members that its kind needs are set.
struct ValueType {
    Kind kind;
    std::size_t size;
    const RecordType& (*record)() = nullptr;  // Record, Pointer
    const EnumInfo& (*names)() = nullptr;     // Enum
    const ValueType* element = nullptr;       // List, Array
    std::size_t (*count)(const void* list) = nullptr;
    void (*resize)(void* list, std::size_t count) = nullptr;
    void* (*at)(void* list, std::size_t index) = nullptr;
    void* (*target)(const void* pointer) = nullptr;        // Pointer, Link: what it holds, or nullptr
    void (*adopt)(void* pointer, void* object) = nullptr;  // Pointer: takes a new object, or nullptr for none
    // Link: points it to this object, or to the component of its type there. Asset: to what lies at the path.
    bool (*link)(void* link, SceneObject* object) = nullptr;
    bool (*load)(void* asset, const std::string& path) = nullptr;
    std::string (*path)(const void* asset) = nullptr;
    // Text that is an id: what there is none of with this id, such as "object"; empty when it leads
    // somewhere.
    std::string (*missing)(const std::string& id) = nullptr;
};

// Describes a type of field values. Other modules add theirs (links, assets) by specialising it.
template <class T>
struct Describe;

template <class T>
constexpr const ValueType& TypeOf() {
    return Describe<T>::type;
}

// Where a field is stored.
enum FieldUse : std::uint8_t { BINARY = 1, JSON = 2, EVERYWHERE = 3, BY_HAND = 4 };

struct Field {
    std::string_view name;
    const ValueType* type;
    std::uint32_t offset;
    FieldUse use;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

// What content passes to a method that it calls by name.
struct MethodArgument {
    std::string text;
    int number = 0;
    float real = 0;
};

struct Method {
    const char* name;
    void (*call)(void* object, const MethodArgument& argument);
};

// The run-time description of a class with a field list.
class RecordType {
public:
    const char* name = "";
    const RecordType* base = nullptr;
    std::size_t size = 0;
    std::uint32_t base_offset = 0;

    // The class's own fields, then those of its bases, nearest first.
    std::vector<Field> fields;
    std::size_t own_fields = 0;

    void* (*create)() = nullptr;                    // none for an abstract class
    void* (*copy)(const void* original) = nullptr;  // none when it can't be copied
    void (*destroy)(void* object) = nullptr;

    // Hooks that a class may have, called around its writing and reading.
    void (*before_json)(void* object) = nullptr;                         // OnBeforeSerialize
    void (*after_json)(void* object) = nullptr;                          // OnAfterDeserialize
    void (*before_binary)(void* object) = nullptr;                       // OnSmartPreSerialize
    void (*after_binary)(void* object) = nullptr;                        // OnSmartPostDeserialize
    void (*from_text)(void* object, const std::string& text) = nullptr;  // FromText: a short form in content
    // FromNumber: in content the class also takes names that it knows itself, with numbers: {"wood": 2}.
    bool (*from_number)(void* object, std::string_view name, float number) = nullptr;

    // What the scene knows of a component class, and where its objects hold the types they were asked for.
    const struct ComponentTraits* component = nullptr;
    mutable std::vector<std::int32_t> casts;

    const Field* FindField(std::string_view name) const;
    // Calls a method of such an object, its own before that of a base. False when there is none.
    bool Call(void* object, std::string_view method, const MethodArgument& argument) const;
    bool Is(const RecordType& other) const {
        for (const RecordType* type = this; type; type = type->base) {
            if (type == &other) return true;
        }
        return false;
    }
    // The object seen as one of its bases.
    void* As(void* object, const RecordType& ancestor) const;

    // The class of this name, or nullptr.
    static const RecordType* Find(std::string_view name);

    // For the macros below.
    template <class T, class NamedBase>
    static RecordType Make(const char* name);
    void AddMethods(std::vector<Method> methods) const;
    struct Registration {
        Registration(const char* name, const char* file, const RecordType& (*type)());
    };

private:
    void TakeBase(const RecordType& type, std::size_t offset);

    mutable std::vector<Method> methods_;
};

// Collects the fields while a class is described.
struct FieldList {
    std::vector<Field>& fields;

    template <class T>
    void Add(std::string_view name, std::size_t offset, FieldUse use = EVERYWHERE) {
        if (name.ends_with('_')) name.remove_suffix(1);
        fields.push_back({name, &TypeOf<T>(), static_cast<std::uint32_t>(offset), use});
    }
};

// A class that has a field list, or whose base has one.
template <class T>
concept Listed = requires {
    typename T::FieldsOf;
};
template <class T>
concept HasFields = std::is_same_v<typename T::FieldsOf, T>;

// The nearest base that has a field list, or void. Each FIELDS adds an overload for the classes derived from
// it.
template <class T, class Other>
concept OtherThan = !std::is_same_v<T, Other>;
void* NearestListed(const void*, const void*);
template <class T>
using ListedBase = std::remove_pointer_t<decltype(NearestListed(std::declval<T*>(), std::declval<T*>()))>;

// Stands last in the class; what follows it is public.
#define FIELDS(Class, ...)                                      \
public:                                                         \
    template <::engine::OtherThan<Class> Derived>               \
    friend Class* NearestListed(const Class*, const Derived*) { \
        return nullptr;                                         \
    }                                                           \
    using FieldsOf = Class;                                     \
    static const ::engine::RecordType& Type();                  \
    template <class List>                                       \
    static void ListFields([[maybe_unused]] List list) {        \
        FOR_EACH(FIELDS_ONE, __VA_ARGS__)                       \
    }
#define FIELDS_ONE(field) FIELDS_PICK(FIELDS_PROBE field, FIELDS_MARKED, FIELDS_PLAIN, ~)(field)
#define FIELDS_PROBE(...) ~, ~
#define FIELDS_PICK(...) FIELDS_THIRD(__VA_ARGS__)
#define FIELDS_THIRD(a, b, c, ...) c
#define FIELDS_PLAIN(field) list.template Add<decltype(FieldsOf::field)>(#field, offsetof(FieldsOf, field));
#define FIELDS_MARKED(pair) FIELDS_MARKED_NOW pair
#define FIELDS_MARKED_NOW(field, mark) \
    list.template Add<decltype(FieldsOf::field)>(#field, offsetof(FieldsOf, field), ::engine::mark);

// Builds the table of a class and registers it by name. Stands in the .cpp, outside of functions.
#define TYPE(Class, ...)                                                                             \
    const ::engine::RecordType& Class::Type() {                                                      \
        static const ::engine::RecordType type =                                                     \
            ::engine::RecordType::Make<Class, ::engine::BaseOf<__VA_ARGS__>::type>(#Class);          \
        return type;                                                                                 \
    }                                                                                                \
    [[maybe_unused]] static const ::engine::RecordType::Registration MACRO_JOIN(type_, __COUNTER__)( \
        #Class, __FILE__, &Class::Type)

// Public functions of a class that content may call by name: without argument, or with one text, int or
// float.
#define METHODS(Class, ...)                                                     \
    [[maybe_unused]] static const bool MACRO_JOIN(methods_, __COUNTER__) = [] { \
        using Described = Class;                                                \
        Class::Type().AddMethods({FOR_EACH(METHODS_ONE, __VA_ARGS__)});         \
        return true;                                                            \
    }()
#define METHODS_ONE(method) ::engine::MethodOf<Described, &Described::method>(#method),

template <class... Base>
struct BaseOf {
    using type = void;
};
template <class Base>
struct BaseOf<Base> {
    using type = Base;
};

// ---- How the kinds of values are described ----

template <Enumeration T>
struct Describe<T> {
    static_assert(sizeof(T) == sizeof(std::int32_t), "saved enumerations are 32-bit");
    static constexpr ValueType type{.kind = Kind::Enum, .size = sizeof(T), .names = []() -> const EnumInfo& {
                                        return DescribeEnum(T{});
                                    }};
};

#define DESCRIBE_PLAIN(T, kind_name)                                                 \
    template <>                                                                      \
    struct Describe<T> {                                                             \
        static constexpr ValueType type{.kind = Kind::kind_name, .size = sizeof(T)}; \
    };
DESCRIBE_PLAIN(bool, Bool)
DESCRIBE_PLAIN(std::uint8_t, Byte)
DESCRIBE_PLAIN(char16_t, Char)
DESCRIBE_PLAIN(std::int32_t, Int)
DESCRIBE_PLAIN(std::int64_t, Long)
DESCRIBE_PLAIN(float, Float)
DESCRIBE_PLAIN(double, Double)
DESCRIBE_PLAIN(std::string, Text)
DESCRIBE_PLAIN(glm::vec2, Vector2)
DESCRIBE_PLAIN(glm::vec3, Vector3)
DESCRIBE_PLAIN(glm::vec4, Vector4)
DESCRIBE_PLAIN(glm::quat, Quaternion)
#undef DESCRIBE_PLAIN

template <Listed T>
struct Describe<T> {
    static_assert(HasFields<T>, "a derived class needs a field list of its own");
    static constexpr ValueType type{.kind = Kind::Record, .size = sizeof(T), .record = &T::Type};
};

template <class T>
struct Describe<std::vector<T>> {
    static constexpr ValueType type{
        .kind = Kind::List,
        .size = sizeof(std::vector<T>),
        .element = &Describe<T>::type,
        .count = [](const void* list) { return static_cast<const std::vector<T>*>(list)->size(); },
        .resize = [](void* list, std::size_t count) { static_cast<std::vector<T>*>(list)->resize(count); },
        .at = [](void* list, std::size_t i) -> void* { return &static_cast<std::vector<T>*>(list)->at(i); },
    };
};

template <class T, std::size_t length>
struct Describe<std::array<T, length>> {
    static constexpr ValueType type{
        .kind = Kind::Array,
        .size = sizeof(std::array<T, length>),
        .element = &Describe<T>::type,
        .count = [](const void*) { return length; },
        .at = [](void* array, std::size_t i) -> void* {
            return &static_cast<std::array<T, length>*>(array)->at(i);
        },
    };
};

template <class T>
struct Describe<Shared<T>> {
    using Value = std::remove_const_t<T>;
    static constexpr ValueType type{
        .kind = Kind::Pointer,
        .size = sizeof(Shared<T>),
        .record = &Value::Type,
        .target = [](const void* p) -> void* {
            return const_cast<Value*>(static_cast<const Shared<T>*>(p)->get());
        },
        .adopt = [](void* p,
                    void* object) { *static_cast<Shared<T>*>(p) = Shared<T>(static_cast<Value*>(object)); },
    };
};

template <class T>
struct Describe<Own<T>> {
    static constexpr ValueType type{
        .kind = Kind::Pointer,
        .size = sizeof(Own<T>),
        .record = &T::Type,
        .target = [](const void* p) -> void* { return static_cast<const Own<T>*>(p)->operator->(); },
        .adopt = [](void* p,
                    void* object) { *static_cast<Own<T>*>(p) = Own<T>(Shared<T>(static_cast<T*>(object))); },
    };
};

template <class>
struct MethodParts;
template <class R, class T, class... Args>
struct MethodParts<R (T::*)(Args...)> {
    template <class Described, auto method>
    static void Call(void* object, const MethodArgument& argument) {
        static_assert(sizeof...(Args) <= 1, "content passes one argument at most");
        (static_cast<Described*>(object)->*method)(Pick<std::remove_cvref_t<Args>>(argument)...);
    }
    template <class Arg>
    static Arg Pick(const MethodArgument& argument) {
        if constexpr (std::is_same_v<Arg, std::string>) {
            return argument.text;
        } else if constexpr (std::is_floating_point_v<Arg>) {
            return argument.real;
        } else {
            return static_cast<Arg>(argument.number);
        }
    }
};

template <class Described, auto method>
constexpr Method MethodOf(const char* name) {
    return {name, &MethodParts<decltype(method)>::template Call<Described, method>};
}

// Left to the scene: fills in what it has to know of a component class.
template <class T>
const ComponentTraits* TraitsOf(void*) {
    return nullptr;
}

template <class T, class NamedBase>
RecordType RecordType::Make(const char* name) {
    using Base = ListedBase<T>;
    static_assert(HasFields<T>, "a derived class needs a field list of its own");
    RecordType type;
    type.name = name;
    type.size = sizeof(T);
    T::ListFields(FieldList{type.fields});
    type.own_fields = type.fields.size();
    if constexpr (!std::is_void_v<NamedBase>) {
        static_assert(std::is_same_v<typename NamedBase::FieldsOf, Base>,
                      "TYPE has to name the nearest base");
    }
    if constexpr (!std::is_void_v<Base>) {
        alignas(T) static constinit std::byte space[sizeof(T)]{};
        T* object = reinterpret_cast<T*>(space);
        type.TakeBase(Base::Type(), reinterpret_cast<std::byte*>(static_cast<Base*>(object)) - space);
    }
    if constexpr (std::is_default_constructible_v<T>) {
        type.create = []() -> void* { return new T(); };
    }
    if constexpr (std::is_copy_constructible_v<T>) {
        type.copy = [](const void* original) -> void* { return new T(*static_cast<const T*>(original)); };
    }
    if constexpr (std::is_destructible_v<T>) {
        type.destroy = [](void* object) { delete static_cast<T*>(object); };
    }
    if constexpr (requires(T & t) { t.OnBeforeSerialize(); }) {
        type.before_json = [](void* object) { static_cast<T*>(object)->OnBeforeSerialize(); };
    }
    if constexpr (requires(T & t) { t.OnAfterDeserialize(); }) {
        type.after_json = [](void* object) { static_cast<T*>(object)->OnAfterDeserialize(); };
    }
    if constexpr (requires(T & t) { t.OnSmartPreSerialize(); }) {
        type.before_binary = [](void* object) { static_cast<T*>(object)->OnSmartPreSerialize(); };
    }
    if constexpr (requires(T & t) { t.OnSmartPostDeserialize(); }) {
        type.after_binary = [](void* object) { static_cast<T*>(object)->OnSmartPostDeserialize(); };
    }
    if constexpr (requires(T & t, const std::string& text) { t.FromText(text); }) {
        type.from_text = [](void* object, const std::string& text) {
            static_cast<T*>(object)->FromText(text);
        };
    }
    if constexpr (requires(T & t, std::string_view name) { t.FromNumber(name, 0.0f); }) {
        type.from_number = [](void* object, std::string_view name, float number) -> bool {
            return static_cast<T*>(object)->FromNumber(name, number);
        };
    }
    type.component = TraitsOf<T>(static_cast<T*>(nullptr));
    return type;
}

}  // namespace engine
