#pragma once

#include <cstdint>
#include <limits>

#include "engine/core/fields.h"
#include "engine/core/tracked.h"

namespace engine {

class Component;
class Routine;
class SceneObject;

// The phases of a frame in which components run, each with a list of its own.
enum class Phase : std::uint8_t { Start, EarlyUpdate, Update, LateUpdate };
constexpr int PHASES = 4;

// Which phases a component class takes part in; the others cost it nothing.
struct ComponentTraits {
    bool runs[PHASES];
    bool hears_moves;
};

// Something that a scene object is or does. The engine calls the functions below in this order:
//
//   Awake        once, when its object is active for the first time, even if the component is disabled
//   OnEnable     whenever it becomes active and enabled, inside the call that makes it so
//   Start        once, before its first update of any kind
//   EarlyUpdate, Update, LateUpdate   every frame while it is active and enabled; the first Update comes in
//                the frame after its activation, the first LateUpdate in the same frame
//   OnDisable    whenever it stops being active or enabled
//   OnDestroy    once, if it was ever awake
//
// A function that throws is logged and called again the next time. Each class has FIELDS and a TYPE, and
// keeps these functions public. A copy of a component takes all of its values and starts its own life.
class Component : public Tracked {
public:
    virtual ~Component() = default;

    virtual void Awake() {}
    virtual void OnEnable() {}
    virtual void Start() {}
    virtual void EarlyUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    // Whenever the place of its object has changed, active or not, but not again before somebody has asked
    // for the new place. It may do no more than take note.
    virtual void OnMoved() {}
    // For those that hear moves: its object, or one above, has another place among its siblings.
    virtual void OnReordered() {}

    SceneObject& object() const { return *object_; }
    const RecordType& type() const { return *type_; }

    bool enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    // Enabled, and all objects above are active.
    bool active() const { return running_; }
    // Whether it is to be destroyed at the end of this frame.
    bool destroying() const { return destroying_; }

    // Runs its Awake or Start now if they are still due.
    void EnsureAwake();
    void EnsureStarted();

    // Starts a routine of this component. It runs at once to its first wait, and ends with the deactivation
    // of the object.
    void StartRoutine(Routine routine);

    // Calls one of its METHODS by name; false when it has no such method.
    bool CallMethod(std::string_view method, const MethodArgument& argument = {}) {
        return type_->Call(dynamic_cast<void*>(this), method, argument);
    }

    // This component as another class or interface that it has, or nullptr.
    template <class T>
    T* As() const;

protected:
    Component() = default;
    // A copy is born like a new component, with the values of the original.
    Component(const Component& other) : Tracked(other), enabled_(other.enabled_) {}
    Component& operator=(const Component&) = delete;

private:
    friend class SceneObject;
    friend class Stage;
    friend void Destroy(const Ref<Component>& component, float delay);
    friend void DestroyNow(Component& component);

    static constexpr std::uint32_t NOWHERE = std::numeric_limits<std::uint32_t>::max();

    // Calls one of the functions above; what it throws is logged with the names of object and class.
    void Call(void (Component::*function)());
    void Refresh();  // brings running_ in line with what it should be
    void End();      // the last callbacks
    void Join(Phase phase);
    void Leave(Phase phase);

    std::uint32_t late_frame_ = 0;  // the last one in which its LateUpdate has run
    SceneObject* object_ = nullptr;
    const RecordType* type_ = nullptr;
    std::uint32_t places_[PHASES] = {NOWHERE, NOWHERE, NOWHERE, NOWHERE};
    bool enabled_ = true;
    bool running_ = false;
    bool awake_ = false;
    bool started_ = false;
    bool destroying_ = false;
    bool ended_ = false;

    FIELDS(Component, enabled_)
};

// The offsets at which a component class holds the classes and interfaces it was asked for.
int NextCastNumber();
template <class T>
int CastNumber() {
    static const int number = NextCastNumber();
    return number;
}

template <class T>
T* Component::As() const {
    constexpr std::int32_t UNKNOWN = std::numeric_limits<std::int32_t>::min(), NONE = UNKNOWN + 1;
    const auto number = static_cast<std::size_t>(CastNumber<T>());
    std::vector<std::int32_t>& casts = type_->casts;
    if (number >= casts.size()) casts.resize(number + 1, UNKNOWN);
    auto* self = const_cast<Component*>(this);
    if (casts[number] == UNKNOWN) {
        T* found = dynamic_cast<T*>(self);
        casts[number] = found ? static_cast<std::int32_t>(reinterpret_cast<std::intptr_t>(found) -
                                                          reinterpret_cast<std::intptr_t>(self))
                              : NONE;
    }
    if (casts[number] == NONE) return nullptr;
    return reinterpret_cast<T*>(reinterpret_cast<std::intptr_t>(self) + casts[number]);
}

template <class T>
const ComponentTraits* TraitsOf(Component*) {
    using Plain = void (Component::*)();
    static constexpr ComponentTraits traits{
        {
            !std::is_same_v<decltype(&T::Start), Plain>,
            !std::is_same_v<decltype(&T::EarlyUpdate), Plain>,
            !std::is_same_v<decltype(&T::Update), Plain>,
            !std::is_same_v<decltype(&T::LateUpdate), Plain>,
        },
        !std::is_same_v<decltype(&T::OnMoved), Plain>,
    };
    return &traits;
}

}  // namespace engine
