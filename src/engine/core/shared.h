#pragma once

#include <memory>
#include <utility>

#include "engine/core/tracked.h"

namespace engine {

// A shared pointer that throws Missing instead of following nothing.
template <class T>
class Shared {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    explicit Shared(T* object) : pointer_(object) {}
    Shared(std::shared_ptr<T> pointer) : pointer_(std::move(pointer)) {}
    template <LeadsTo<T> U>
    Shared(const Shared<U>& other) : pointer_(other.pointer()) {}

    template <class... Args>
    static Shared Make(Args&&... args) {
        return std::make_shared<std::remove_const_t<T>>(std::forward<Args>(args)...);
    }

    T* get() const { return pointer_.get(); }
    explicit operator bool() const { return pointer_ != nullptr; }
    T* operator->() const {
        if (T* object = pointer_.get()) return object;
        throw Missing(typeid(T).name());
    }
    T& operator*() const { return *operator->(); }
    const std::shared_ptr<T>& pointer() const { return pointer_; }

    // The same thing as a class derived from T, or none when it is something else.
    template <class U>
    Shared<U> As() const {
        return std::dynamic_pointer_cast<U>(pointer_);
    }

    friend bool operator==(const Shared& a, const Shared& b) { return a.get() == b.get(); }
    friend bool operator==(const Shared& a, std::nullptr_t) { return !a.get(); }

private:
    std::shared_ptr<T> pointer_;
};

// A definition: read by all, changed by none, alive as long as somebody holds it.
template <class T>
using Def = Shared<const T>;

// The value of one component: others may share it, but a copied component gets a copy of its own. There is
// always a value.
template <class T>
class Own {
public:
    Own() : value_(Shared<T>::Make()) {}
    Own(Shared<T> value) : value_(value ? std::move(value) : Shared<T>::Make()) {}
    Own(const Own& other) : value_(Shared<T>::Make(*other)) {}
    Own(Own&& other) noexcept = default;
    Own& operator=(Own other) {
        std::swap(value_, other.value_);
        return *this;
    }

    T* operator->() const { return value_.get(); }
    T& operator*() const { return *value_; }
    const Shared<T>& share() const { return value_; }

private:
    Shared<T> value_;
};

// A value that starts afresh in a copy: a running routine, a physics body, an id.
template <class T>
class Fresh {
public:
    Fresh() = default;
    Fresh(T value) : value_(std::move(value)) {}
    Fresh(const Fresh&) {}
    Fresh(Fresh&&) = default;
    Fresh& operator=(const Fresh&) { return *this; }
    Fresh& operator=(Fresh&&) = default;

    T& operator*() { return value_; }
    const T& operator*() const { return value_; }
    T* operator->() { return &value_; }
    const T* operator->() const { return &value_; }

private:
    T value_{};
};

}  // namespace engine
