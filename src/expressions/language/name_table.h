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
        : entries_(entries.begin(), entries.end()), ignore_case_(ignore_case) {
        std::ranges::sort(entries_, Before);
    }

    // The entry, or nullptr. It stays where it is until the table changes.
    const Entry* FindAtStart(std::string_view text) const {
        if (text.empty()) return nullptr;
        auto entry =
            std::ranges::lower_bound(entries_, Group(text), {}, [](const Entry& e) { return Group(e.name); });
        for (; entry != entries_.end() && Group(entry->name) == Group(text); ++entry) {
            const std::string_view start = text.substr(0, entry->name.size());
            if (start == entry->name || (ignore_case_ && SameIgnoringCase(start, entry->name)))
                return &*entry;
        }
        return nullptr;
    }

    // Answers whether the name was free.
    bool Add(const Entry& entry) {
        if (Find(entry.name)) return false;
        entries_.insert(std::ranges::upper_bound(entries_, entry, Before), entry);
        return true;
    }

    void Remove(std::string_view name) {
        if (const Entry* entry = Find(name)) entries_.erase(entries_.begin() + (entry - entries_.data()));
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

    std::vector<Entry> entries_;  // those of one group together, the longest first
    bool ignore_case_;
};
