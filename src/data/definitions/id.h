#pragma once

#include <string>
#include <utility>

#include "engine/core/fields.h"

// What an id can name.
enum class Named {
    Object,
    Group,  // of objects
    Item,
    Goods,  // a product type
    Recipe,
    Work,
    Tech,
    Perk,
    Buff,
    Quest,
    Zone,
    Reservoir,
    Sermon,
    Script,
    Picture,
    Sound,
    Text
};
ENUM(Named, Object, Group, Item, Goods, Recipe, Work, Tech, Perk, Buff, Quest, Zone, Reservoir, Sermon,
     Script, Picture, Sound, Text);

// The id of something that is described elsewhere. In the code, in files and in saves it is a text. When a
// file is read, each id in it that names nothing is reported with its place.
//
//     Id<Named::Object> change_wgo;
template <Named kind>
class Id : public std::string {
public:
    Id() = default;
    Id(std::string id) : std::string(std::move(id)) {}
    Id(const char* id) : std::string(id) {}

    // The id, or this text while it is empty.
    std::string Or(std::string other) const { return empty() ? other : std::string(*this); }
};

// The word for what there is none of with this id; empty when it leads somewhere.
std::string WhatIsMissing(Named kind, const std::string& id);

template <Named kind>
struct engine::Describe<Id<kind>> {
    static constexpr ValueType type{.kind = Kind::Text,
                                    .size = sizeof(Id<kind>),
                                    .missing = [](const std::string& id) { return WhatIsMissing(kind, id); }};
};
