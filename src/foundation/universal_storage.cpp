/*
 * Looks names up one by one in a list of pairs.
 */
#include "foundation/universal_storage.h"

#include <stdexcept>

// An unknown name gets an empty value for Set to fill; adding one may move the others, so don't
// keep the reference.
std::any& UniversalStorage::At(std::string_view name) {
    for (auto& [known, value] : _values) {
        if (known == name) return value;
    }
    return _values.emplace_back(name, std::any()).second;
}

const std::any& UniversalStorage::At(std::string_view name) const {
    for (const auto& [known, value] : _values) {
        if (known == name) return value;
    }
    throw std::out_of_range("Variable not found: " + std::string(name));
}
