#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "data/item_ptr.h"

// The goods in an item, an entry for each slot. The list itself can be held by two: a window shows the
// player's toolbelt as if it were the inside of another item. A C++ copy has entries of its own.
class ItemList {
public:
    using Entries = std::vector<ItemPtr>;

    ItemList() = default;
    ItemList(const ItemList& other);
    ItemList(ItemList&& other) noexcept = default;
    ItemList& operator=(ItemList other) {
        _entries.swap(other._entries);
        return *this;
    }
    explicit ItemList(Entries entries) : _entries(std::make_shared<Entries>(std::move(entries))) {}

    // The same list once more.
    ItemList Share() { return ItemList(shared()); }

    const Entries& entries() const;
    Entries& entries() { return *shared(); }

    bool empty() const { return entries().empty(); }
    std::size_t size() const { return entries().size(); }
    auto begin() const { return entries().begin(); }
    auto end() const { return entries().end(); }
    const ItemPtr& operator[](std::size_t index) const { return entries().at(index); }
    const ItemPtr& front() const { return entries().at(0); }
    const ItemPtr& back() const { return entries().at(size() - 1); }
    void push_back(ItemPtr item) { entries().push_back(std::move(item)); }
    void clear() { entries().clear(); }

private:
    explicit ItemList(std::shared_ptr<Entries> entries) : _entries(std::move(entries)) {}
    const std::shared_ptr<Entries>& shared() {
        if (!_entries) _entries = std::make_shared<Entries>();
        return _entries;
    }

    std::shared_ptr<Entries> _entries;  // made when the first thing comes in
};

template <>
struct engine::Describe<ItemList> {
    static const ValueType type;
};
