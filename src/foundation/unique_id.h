#pragma once

#include <cstdint>

// Hands out the ids by which saves know world objects, their parts and spawners: 1 and up. -1 stands for
// "none yet" and 0 for no object.
class UniqueID {
public:
    static std::int64_t GetUniqueID();

    // Goes on from the id that a save holds.
    static void SetIterator(std::int64_t n);
    // No id up to this one is given any more. Restored objects call it with theirs.
    static void RaiseTo(std::int64_t id);
};
