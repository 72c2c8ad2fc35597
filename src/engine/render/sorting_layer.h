#pragma once

#include <cstdint>
#include <string>

#include "engine/core/fields.h"

namespace engine {

// One of the named sheets on which sprites lie: a sprite on a higher one covers all below, whatever their
// depths. content/sorting_layers.json lists the names from back to front; content names a layer by its text.
// Ids stay the same when the list changes, since saves keep them.
struct SortingLayer {
    std::int32_t id = 0;  // 0 is "default"

    static SortingLayer Named(const std::string& name);
    // Takes a name; an unknown one is an error in the log and changes nothing.
    void FromText(const std::string& name);

    // The name, empty for an id that no layer has.
    const std::string& name() const;
    // The place in the list; those without one are drawn like "default".
    int rank() const;

    friend bool operator==(SortingLayer, SortingLayer) = default;

    FIELDS(SortingLayer, id)
};

}  // namespace engine
