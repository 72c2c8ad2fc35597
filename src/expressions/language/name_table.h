#pragma once

#include <algorithm>
#include <span>
#include <string_view>
#include <vector>

#include "expressions/language/spelling.h"

// Finds which of many named entries a text begins with. The longest name wins, so "AddBuffLen" is never taken
// for "AddBuff".
template <class Entry>
class NameTable {
public:
    NameTable(std::span<const Entry> entries, bool ignore_case)
        : _entries(entries.begin(), entries.end()), _ignore_case(ignore_case) {
        std::ranges::sort(_entries, Before);
    }

    // The entry, or nullptr. It stays where it is until the table changes.
    const Entry* FindAtStart(std::string_view text) const {
        if (text.empty()) return nullptr;
        auto entry =
            std::ranges::lower_bound(_entries, Group(text), {}, [](const Entry& e) { return Group(e.name); });
        for (; entry != _entries.end() && Group(entry->name) == Group(text); ++entry) {
            const std::string_view start = text.substr(0, entry->name.size());
            if (start == entry->name || (_ignore_case && SameIgnoringCase(start, entry->name)))
                return &*entry;
        }
        return nullptr;
    }

    // Answers whether the name was free.
    bool Add(const Entry& entry) {
        if (Find(entry.name)) return false;
        _entries.insert(std::ranges::upper_bound(_entries, entry, Before), entry);
        return true;
    }

    void Remove(std::string_view name) {
        if (const Entry* entry = Find(name)) _entries.erase(_entries.begin() + (entry - _entries.data()));
    }

private:
    const Entry* Find(std::string_view name) const {
        const Entry* entry = FindAtStart(name);
        return entry && entry->name.size() == name.size() ? entry : nullptr;
    }

    // The first letter in lower case.
    static int Group(std::string_view name) { return SmallLetter(name[0]); }
    static bool Before(const Entry& a, const Entry& b) {
        return Group(a.name) != Group(b.name) ? Group(a.name) < Group(b.name) : a.name.size() > b.name.size();
    }

    std::vector<Entry> _entries;  // those of one group together, the longest first
    bool _ignore_case;
};
