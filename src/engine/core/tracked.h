#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

// Base of everything that a Ref can follow: scene objects, components, the parts they are made of. It takes
// part in a table of places, where a Ref looks up whether the thing it was made for is still there. Main
// thread only.
class Tracked {
public:
    Tracked() : slot_(Take(this)) {}
    Tracked(const Tracked& other) : slot_(TakeCopy(this, other)) {}
    Tracked& operator=(const Tracked&) { return *this; }
    ~Tracked() {
        if (slot_) Release(slot_);
    }

protected:
    // Lets all references to it read as none before it is deleted.
    void Vanish() { Release(std::exchange(slot_, 0)); }

private:
    template <class T>
    friend class Ref;
    friend class Copying;

    struct Place {
        Tracked* object = nullptr;
        std::uint32_t generation = 1;
        std::uint32_t copy = 0;  // the slot of the copy that is being made, or the next free slot
    };

    static std::uint32_t Take(Tracked* object);
    static std::uint32_t TakeCopy(Tracked* object, const Tracked& original);
    static void Release(std::uint32_t slot);
    static void NotFollowed(std::uint32_t slot);  // a Ref to it was copied, and there is no copy of it yet

    static inline constinit Place* places_ = nullptr;
    static inline constinit bool copying_ = false;

    std::uint32_t slot_;
};

// While it stands, copies are being made of things that belong together: a Ref that is copied and points to
// one of them points to its copy afterwards. The copies get their places here first, so the order in which
// the things are copied does not matter.
class Copying {
public:
    Copying();
    ~Copying();
    Copying(const Copying&) = delete;
    Copying& operator=(const Copying&) = delete;

    // Announces that this thing will be copied.
    void Expect(const Tracked& original);
    // What was not announced, and was copied only after a reference to it.
    std::vector<const Tracked*> CopiedTooLate() const;
};

// What `->` throws when a Ref, Def or Shared holds nothing.
class Missing : public std::runtime_error {
public:
    explicit Missing(const char* type);
};

template <class From, class To>
concept LeadsTo = std::is_convertible_v<From*, To*>;

// A weak reference: it reads as none once the thing it points to is gone, and never dangles. It costs as much
// as a pointer and serves every class derived from Tracked, and the interfaces such a class has. It is no key
// of a map; the instance id is.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <LeadsTo<T> U>
    Ref(U* object) {
        if (!object) return;
        auto* tracked = const_cast<Tracked*>(static_cast<const Tracked*>(object));
        slot_ = tracked->slot_;
        generation_ = Tracked::places_[slot_].generation;
        offset_ = Distance(static_cast<T*>(object), tracked);
    }
    // An interface of a tracked thing.
    Ref(const Tracked& whole, T& part)
        : slot_(whole.slot_),
          generation_(Tracked::places_[whole.slot_].generation),
          offset_(Distance(&part, &whole)) {}
    template <LeadsTo<T> U>
    Ref(const Ref<U>& other) : Ref(other.get()) {}
    Ref(const Ref& other) : slot_(other.slot_), generation_(other.generation_), offset_(other.offset_) {
        if (Tracked::copying_) FollowCopy();
    }
    Ref(Ref&& other) noexcept = default;
    Ref& operator=(const Ref& other) { return *this = Ref(other); }
    Ref& operator=(Ref&& other) noexcept = default;

    // The thing, or nullptr when there is none or it is gone.
    T* get() const {
        if (!slot_) return nullptr;
        const Tracked::Place& place = Tracked::places_[slot_];
        if (place.generation != generation_ || !place.object) return nullptr;
        return reinterpret_cast<T*>(reinterpret_cast<std::uintptr_t>(place.object) +
                                    static_cast<std::intptr_t>(offset_));
    }
    explicit operator bool() const { return get() != nullptr; }

    // Throws Missing when there is nothing.
    T* operator->() const {
        if (T* object = get()) return object;
        throw Missing(typeid(T).name());
    }
    T& operator*() const { return *operator->(); }

    // Two references are equal when they lead to the same thing, or both to none.
    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.get(); }

private:
    static std::int16_t Distance(const T* part, const Tracked* whole) {
        return static_cast<std::int16_t>(reinterpret_cast<std::intptr_t>(part) -
                                         reinterpret_cast<std::intptr_t>(whole));
    }
    void FollowCopy() {
        const Tracked::Place& place = Tracked::places_[slot_];
        if (!slot_ || place.generation != generation_) return;
        if (!place.copy) return Tracked::NotFollowed(slot_);
        slot_ = place.copy;
        generation_ = Tracked::places_[slot_].generation;
    }

    std::uint64_t slot_ : 24 = 0;
    std::uint64_t generation_ : 24 = 0;
    std::int64_t offset_ : 16 = 0;
};

// Takes the entries that are gone out of a list of references.
template <class T>
void RemoveGone(std::vector<Ref<T>>& list) {
    std::erase_if(list, [](const Ref<T>& entry) { return !entry; });
}

}  // namespace engine
