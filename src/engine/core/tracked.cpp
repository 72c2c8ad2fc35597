/*
 * Gives each tracked object a slot in one growing table, where a place holds the object, a
 * generation and a link called copy. Free places are chained through that link, while during a
 * Copying it leads from an original to its copy. The end of the Copying clears those links again,
 * so they never outlast it.
 */
#include "engine/core/tracked.h"

#include <algorithm>
#include <cstdlib>
#include <string>

#include "engine/core/text.h"

namespace engine {
namespace {

constexpr std::uint32_t MAX_SLOTS = 1u << 24;
constexpr std::uint32_t LAST_GENERATION = (1u << 24) - 1;

std::uint32_t used = 1;  // slot 0 stands for "none"
std::uint32_t capacity = 0;
std::uint32_t first_free = 0;

// A pair of slots of the copy in the making, each with the generation it had then.
struct Pair {
    std::uint32_t original, original_generation;
    std::uint32_t copy, copy_generation;
};
std::vector<Pair> pairs;
std::vector<std::uint32_t> not_followed;

}  // namespace

std::uint32_t Tracked::Take(Tracked* object) {
    std::uint32_t slot = first_free;
    if (slot) {
        // In a free place copy is the next free slot, and 0 ends the chain.
        first_free = places_[slot].copy;
    } else {
        if (used >= capacity) {
            if (capacity >= MAX_SLOTS) throw std::length_error("too many tracked objects");
            capacity = capacity ? capacity * 2 : 4096;
            // The table may move here, so a reference to a place must not be kept across a Take.
            places_ = static_cast<Place*>(std::realloc(places_, capacity * sizeof(Place)));
            if (!places_) std::abort();
            if (used == 1) places_[0] = Place{};
        }
        slot = used++;
        places_[slot] = Place{};
    }
    places_[slot].object = object;
    places_[slot].copy = 0;
    return slot;
}

std::uint32_t Tracked::TakeCopy(Tracked* object, const Tracked& original) {
    if (!copying_) return Take(object);
    std::uint32_t slot = places_[original.slot_].copy;
    // Expect has reserved this slot without an object, and the expected copy now moves in.
    if (slot && !places_[slot].object) {
        places_[slot].object = object;
        return slot;
    }
    slot = Take(object);
    Place& from = places_[original.slot_];
    // Only the first copy is linked; a further copy of the same original just gets a slot.
    if (!from.copy) {
        from.copy = slot;
        pairs.push_back({original.slot_, from.generation, slot, places_[slot].generation});
    }
    return slot;
}

void Tracked::Release(std::uint32_t slot) {
    Place& place = places_[slot];
    place.object = nullptr;
    // A slot whose generations are used up is never given out again, so an old reference can't come alive.
    if (place.generation++ == LAST_GENERATION) return;
    place.copy = first_free;
    first_free = slot;
}

void Tracked::NotFollowed(std::uint32_t slot) { not_followed.push_back(slot); }

Copying::Copying() {
    // The pairs are shared by the whole program, so copies can't nest. Throwing before the flag is
    // set leaves the outer one undisturbed.
    if (Tracked::copying_) throw std::logic_error("a copy is made within the making of another one");
    Tracked::copying_ = true;
}

Copying::~Copying() {
    Tracked::copying_ = false;
    for (const Pair& pair : pairs) {
        Tracked::Place& original = Tracked::places_[pair.original];
        // If the original was released meanwhile, its link may belong to the free chain, and
        // clearing it would cut that chain.
        if (original.generation == pair.original_generation) original.copy = 0;
        const Tracked::Place& copy = Tracked::places_[pair.copy];
        // Gives back a slot that was expected but never filled. The generation shows that it was
        // not released already, which would put it into the chain twice.
        if (!copy.object && copy.generation == pair.copy_generation) Tracked::Release(pair.copy);
    }
    pairs.clear();
    not_followed.clear();
}

void Copying::Expect(const Tracked& original) {
    std::uint32_t slot = Tracked::Take(nullptr);
    Tracked::Place& from = Tracked::places_[original.slot_];
    from.copy = slot;
    pairs.push_back({original.slot_, from.generation, slot, Tracked::places_[slot].generation});
}

// Lists, once each, the living objects that were reported as not followed but have a copy by now.
// Ask before the Copying ends, as its destructor clears both the links and the list.
std::vector<const Tracked*> Copying::CopiedTooLate() const {
    std::vector<const Tracked*> late;
    for (const std::uint32_t slot : not_followed) {
        const Tracked::Place& place = Tracked::places_[slot];
        if (!place.object || !place.copy || std::ranges::find(late, place.object) != late.end()) continue;
        late.push_back(place.object);
    }
    return late;
}

Missing::Missing(const char* type) : std::runtime_error("there is no " + ReadableName(type)) {}

}  // namespace engine
