#pragma once

#include <utility>

namespace engine {

// A static value that lasts as long as the program runs, also from one game that is played to the next.
// Besides `static Ref` it is the only form of changing static state, so that a test can run the program a
// hundred times in one process.
class PerRunBase {
public:
    PerRunBase(const PerRunBase&) = delete;
    PerRunBase& operator=(const PerRunBase&) = delete;

    // Called when an App starts and when it ends.
    static void ResetAll();

protected:
    PerRunBase() : next_(first_) { first_ = this; }
    ~PerRunBase();
    virtual void Reset() = 0;

private:
    static inline constinit PerRunBase* first_ = nullptr;
    PerRunBase* next_;
};

template <class T>
class PerRun final : public PerRunBase {
public:
    PerRun() : PerRun(MakeEmpty) {}
    // The function makes the value that each run starts with.
    explicit PerRun(T (*make)()) : make_(make), value_(make()) {}

    T& operator*() { return value_; }
    T* operator->() { return &value_; }
    operator T&() { return value_; }
    PerRun& operator=(T value) {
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
