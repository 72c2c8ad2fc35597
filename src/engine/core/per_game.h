#pragma once

#include <utility>

namespace engine {

// A static value that belongs to the running game and is as new when another one starts. Besides `static Ref`
// it is the only form of changing static state, so that a test can start a hundred games in one process.
class PerGameBase {
public:
    PerGameBase(const PerGameBase&) = delete;
    PerGameBase& operator=(const PerGameBase&) = delete;

    // Called when an App starts and when it ends.
    static void ResetAll();

protected:
    PerGameBase() : next_(first_) { first_ = this; }
    ~PerGameBase();
    virtual void Reset() = 0;

private:
    static inline constinit PerGameBase* first_ = nullptr;
    PerGameBase* next_;
};

template <class T>
class PerGame final : public PerGameBase {
public:
    PerGame() : PerGame(MakeEmpty) {}
    // The function makes the value that each game starts with.
    explicit PerGame(T (*make)()) : make_(make), value_(make()) {}

    T& operator*() { return value_; }
    T* operator->() { return &value_; }
    operator T&() { return value_; }
    PerGame& operator=(T value) {
        value_ = std::move(value);
        return *this;
    }

protected:
    void Reset() override { value_ = make_(); }

private:
    static T MakeEmpty() { return T{}; }

    T (*make_)();
    T value_;
};

}  // namespace engine
