#pragma once

#include <memory>
#include <new>
#include <utility>

#include "engine/core/guard.h"
#include "engine/core/tracked.h"

namespace engine {

template <class Signature>
class Function;

template <class F, class Result, class... Args>
concept Fits = std::is_invocable_r_v<Result, const F&, Args...>;

// A method is the same one whether a base class or a derived one hands it in.
template <class Owner, class F>
struct OwnerFor {
    using type = Owner;
};
template <class Owner, class Member, std::derived_from<Tracked> Class>
struct OwnerFor<Owner, Member Class::*> {
    using type = Class;
};

// A function to call later, with the object it belongs to: a method, or a lambda that is given the owner.
// Once the owner is gone a call does nothing. In a copied object it calls the copy. A lambda without an owner
// may capture values and Refs, never `this` or a reference. It may replace or clear itself while it runs, and
// is never `mutable`: what changes from call to call belongs to the owner.
template <class Result, class... Args>
class Function<Result(Args...)> {
public:
    Function() = default;
    Function(std::nullptr_t) {}
    template <class Owner, Fits<Result, Owner&, Args...> F>
    Function(Owner* owner, F f) : owner_(owner) {
        if (owner) Hold<typename OwnerFor<Owner, F>::type>(std::move(f));
    }
    template <class Owner, Fits<Result, Owner&, Args...> F>
    Function(const Ref<Owner>& owner, F f) : Function(owner.get(), std::move(f)) {}
    template <Fits<Result, Args...> F>
    Function(F f) {
        Hold<void>(std::move(f));
    }

    Function(const Function& other) : kind_(other.kind_), owner_(other.owner_) {
        if (kind_) kind_->copy(store_, other.store_);
    }
    Function(Function&& other) noexcept : kind_(other.kind_), owner_(other.owner_) {
        if (kind_) kind_->move(store_, other.store_);
        other.kind_ = nullptr;
    }
    Function& operator=(Function other) noexcept {
        this->~Function();
        return *new (this) Function(std::move(other));
    }
    ~Function() {
        if (kind_) kind_->destroy(store_);
    }

    // Whether a call would do something.
    explicit operator bool() const { return kind_ && (!kind_->owned || owner_); }

    // Calls it; does nothing when there is none or its owner is gone.
    Result operator()(Args... args) const {
        Tracked* owner = nullptr;
        if (!kind_ || (kind_->owned && !(owner = owner_.get()))) return Result();
        return kind_->call(store_, owner, std::forward<Args>(args)...);
    }

    bool BelongsTo(const Tracked* owner) const { return owner && owner_ == owner; }

    // The same method of the same owner.
    friend bool operator==(const Function& a, const Function& b) {
        return a.kind_ == b.kind_ && a.owner_ == b.owner_ && (!a.kind_ || a.kind_->same(a.store_, b.store_));
    }

private:
    struct Kind {
        bool owned;
        Result (*call)(void* store, Tracked* owner, Args&&... args);
        void (*copy)(void* to, const void* from);
        void (*move)(void* to, void* from);
        void (*destroy)(void* store);
        bool (*same)(const void* a, const void* b);
    };

    template <class Owner, class F>
    struct KindOf {
        // A call holds on to what is stored, so small and plain things lie in place and others are shared
        // with the call.
        static constexpr bool INSIDE =
            sizeof(F) <= 24 && alignof(F) <= 8 && std::is_trivially_destructible_v<F>;
        using Stored = std::conditional_t<INSIDE, F, std::shared_ptr<const F>>;

        static Stored& In(const void* store) {
            return *std::launder(static_cast<Stored*>(const_cast<void*>(store)));
        }
        static const F& Open(const Stored& stored) {
            if constexpr (INSIDE) {
                return stored;
            } else {
                return *stored;
            }
        }
        template <class From>
        static void Make(void* store, From&& from) {
            if constexpr (INSIDE) {
                new (store) F(std::forward<From>(from));
            } else {
                new (store) Stored(new const F(std::forward<From>(from)));
            }
        }
        static Result Call(void* store, [[maybe_unused]] Tracked* owner, Args&&... args) {
            const Stored held = In(store);
            const F& f = Open(held);
            if constexpr (std::is_void_v<Owner>) {
                return static_cast<Result>(f(std::forward<Args>(args)...));
            } else if constexpr (std::is_member_pointer_v<F>) {
                return static_cast<Result>((static_cast<Owner*>(owner)->*f)(std::forward<Args>(args)...));
            } else {
                return static_cast<Result>(f(*static_cast<Owner*>(owner), std::forward<Args>(args)...));
            }
        }
        static void Copy(void* to, const void* from) { Make(to, Open(In(from))); }
        static void Move(void* to, void* from) {
            new (to) Stored(std::move(In(from)));
            Destroy(from);
        }
        static void Destroy(void* store) { In(store).~Stored(); }
        static bool Same([[maybe_unused]] const void* a, [[maybe_unused]] const void* b) {
            if constexpr (std::is_member_pointer_v<F> || std::is_pointer_v<F>) {
                return In(a) == In(b);
            } else {
                return std::is_empty_v<F>;
            }
        }
        static constexpr Kind kind{!std::is_void_v<Owner>, Call, Copy, Move, Destroy, Same};
    };

    template <class Owner, class F>
    void Hold(F&& f) {
        using Held = std::remove_cvref_t<F>;
        KindOf<Owner, Held>::Make(store_, std::forward<F>(f));
        kind_ = &KindOf<Owner, Held>::kind;
    }

    const Kind* kind_ = nullptr;
    Ref<Tracked> owner_;
    alignas(8) mutable unsigned char store_[24];
};

// What is called when something is done: `Callback<>(this, &Door::Open)`,
// `Callback<int>(this, [](Door& self, int key) { … })`.
template <class... Args>
using Callback = Function<void(Args...)>;

// A list of callbacks. Handlers may be added and removed while it fires: a removed one is not called any
// more, an added one from the next time on. A handler that fails is logged and the next one runs.
template <class... Args>
class Event {
public:
    void Add(Callback<Args...> handler) { handlers_.push_back(std::move(handler)); }

    // Removes the handler that was added for this owner and method; without a method, all of the owner.
    void Remove(const Tracked* owner) {
        for (auto& handler : handlers_) {
            if (handler.BelongsTo(owner)) handler = nullptr;
        }
        Tidy();
    }
    template <class Owner, class Method>
    void Remove(Owner* owner, Method method) {
        const Callback<Args...> wanted(owner, method);
        for (auto& handler : handlers_) {
            if (handler == wanted) handler = nullptr;
        }
        Tidy();
    }
    // Removes one handler that is equal to this one.
    void RemoveOne(const Callback<Args...>& wanted) {
        for (auto& handler : handlers_) {
            if (!handler || handler != wanted) continue;
            handler = nullptr;
            break;
        }
        Tidy();
    }
    void Clear() {
        for (auto& handler : handlers_) handler = nullptr;
        Tidy();
    }
    bool empty() const {
        for (const auto& handler : handlers_) {
            if (handler) return false;
        }
        return true;
    }

    void Fire(Args... args) {
        ++firing_.value;
        const std::size_t count = handlers_.size();
        for (std::size_t i = 0; i < count && i < handlers_.size(); ++i) {
            Guarded("event", [&] { handlers_[i](args...); });
        }
        --firing_.value;
        Tidy();
    }

private:
    void Tidy() {
        if (!firing_.value) std::erase_if(handlers_, [](const auto& handler) { return !handler; });
    }

    // A copied event does not fire, whatever the original does.
    struct Depth {
        int value = 0;
        Depth() = default;
        Depth(const Depth&) {}
        Depth& operator=(const Depth&) { return *this; }
    };

    std::vector<Callback<Args...>> handlers_;
    Depth firing_;
};

}  // namespace engine
