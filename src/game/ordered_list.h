#pragma once

#include <algorithm>
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "foundation/text/engine_words.h"

// Things in the order of their coming, of which thousands may leave at once, even while the list is walked.
// Who leaves leaves a gap that reads as none, until Tidy closes all gaps in one go.
template <class T>
class OrderedList {
public:
    // What is added twice is there twice.
    void Add(const Ref<T>& thing) {
        if (!thing) return;
        _entries.push_back({thing, thing.get(), ++_last_ticket});
        _tickets.emplace(thing.get(), _last_ticket);
    }

    // Takes out the first place of this thing, if it has one.
    void Remove(const Ref<T>& thing) {
        Entry* first = nullptr;
        for (auto [at, end] = _tickets.equal_range(thing.get()); at != end; ++at) {
            Entry& entry = *std::ranges::lower_bound(_entries, at->second, {}, &Entry::ticket);
            if (entry.thing && (!first || &entry < first)) first = &entry;
        }
        if (!first) return;
        first->thing = nullptr;
        _has_gaps = true;
    }

    // Not during a walk.
    void Tidy() {
        if (!std::exchange(_has_gaps, false)) return;
        std::erase_if(_entries, [&](const Entry& entry) {
            if (entry.thing) return false;
            auto at = _tickets.equal_range(entry.address).first;
            while (at->second != entry.ticket) ++at;
            _tickets.erase(at);
            return true;
        });
    }

    // With the gaps.
    int size() const { return static_cast<int>(_entries.size()); }
    T* operator[](int index) const { return _entries[index].thing.get(); }
    void Reserve(int room) { _entries.reserve(room); }

private:
    struct Entry {
        Ref<T> thing;
        const void* address;
        std::uint64_t ticket;  // they rise along the list
    };

    std::vector<Entry> _entries;
    std::unordered_multimap<const void*, std::uint64_t> _tickets;
    std::uint64_t _last_ticket = 0;
    bool _has_gaps = false;
};
