#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

namespace engine {

// Things 0, 1, 2, … that are joined into groups, pair by pair, and in the end numbered by group.
class Groups {
public:
    void Clear() { groups_.clear(); }
    // The next thing, in a group of its own.
    std::uint32_t Add() {
        groups_.push_back(static_cast<std::uint32_t>(groups_.size()));
        return groups_.back();
    }
    void Join(std::uint32_t a, std::uint32_t b) {
        a = FirstOf(a);
        b = FirstOf(b);
        groups_[std::max(a, b)] = std::min(a, b);
    }
    // Gives the groups the numbers from 1 on, in the order of their first things. Nothing is joined after it.
    void Number() {
        std::uint32_t count = 0;
        for (std::uint32_t i = 0; i < groups_.size(); ++i) {
            groups_[i] = groups_[i] == i ? ++count : groups_[groups_[i]];
        }
    }
    std::uint32_t operator[](std::size_t thing) const { return groups_[thing]; }

private:
    std::uint32_t FirstOf(std::uint32_t thing) {
        while (groups_[thing] != thing) thing = groups_[thing] = groups_[groups_[thing]];
        return thing;
    }

    // For each thing an earlier one of its group, or itself; in the end the number of its group.
    std::vector<std::uint32_t> groups_;
};

}  // namespace engine
