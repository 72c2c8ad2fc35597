#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/core/fields.h"
#include "engine/core/shared.h"

namespace engine {

// Base of everything that is loaded by its path and shared by all who use it: pictures, sounds, tables,
// templates. A change to one shows everywhere, as long as the game runs.
//
// A table of the game is a class with a field list and TYPE(Class, Asset); its files lie in content/data.
class Asset {
public:
    virtual ~Asset() = default;

    // The last part of its path, as it was asked for.
    std::string name;

    FIELDS(Asset)
};

template <class T>
concept AnAsset = std::derived_from<std::remove_const_t<T>, Asset>;

// The asset at a path, see Resources::Load.
Shared<Asset> LoadAsset(std::string_view path, const std::type_info& made, const RecordType* wanted);
template <AnAsset T>
Shared<T> LoadAsset(std::string_view path) {
    const RecordType* wanted = nullptr;
    if constexpr (HasFields<T> && !std::is_same_v<T, Asset>) wanted = &T::Type();
    return LoadAsset(path, typeid(T), wanted).template As<T>();
}

// In content, an asset is named by its path.
template <AnAsset T>
struct Describe<Shared<T>> {
    static constexpr ValueType type{
        .kind = Kind::Asset,
        .size = sizeof(Shared<T>),
        .load = [](void* asset, const std::string& path) -> bool {
            auto& held = *static_cast<Shared<T>*>(asset);
            held = LoadAsset<T>(path);
            return path.empty() || held;
        },
        .path = [](const void* asset) -> std::string {
            const auto& held = *static_cast<const Shared<T>*>(asset);
            return held ? held->name : std::string();
        },
    };
};

}  // namespace engine
