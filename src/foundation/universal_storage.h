#pragma once

#include <any>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Named values of any type: the variables of a running script.
class UniversalStorage {
public:
    template <class T>
    void Set(std::string_view name, T val) {
        At(name) = std::move(val);
    }
    // Throws for a name that was never set, and for a value of another type.
    template <class T>
    T Get(std::string_view name) const {
        return std::any_cast<T>(At(name));
    }

private:
    std::any& At(std::string_view name);
    const std::any& At(std::string_view name) const;

    std::vector<std::pair<std::string, std::any>> _values;
};
