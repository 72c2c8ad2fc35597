#pragma once

#include <cstdint>
#include <glm/ext/quaternion_float.hpp>
#include <glm/mat3x3.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/tracked.h"
#include "engine/scene/component.h"

namespace engine {

class Copying;
class Scene;

// Which objects a search looks at. `Shown` are those that would be active if the object at which the search
// begins were, and that are not being destroyed.
enum class Among { Active, All, Shown };

// What stays when an object gets another parent.
enum class Keep { LocalPlace, WorldPlace };

// A thing in a scene: a name, a place, children that move with it, and the components that make it what it
// is. World units are pixels, x goes right, y up, z is the depth (bigger is farther back). Objects live until
// Destroy; hold them by Ref.
class SceneObject final : public Tracked {
public:
    // A new active object without components; without a parent it lies at the root of the active scene.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    // A copy of this object and all below it, with all values, run-time and private ones included. References
    // within the tree lead into the copy, others stay. It keeps name and local place. An inactive original
    // gives an inactive copy. Throws when a component can't be copied.
    SceneObject& Clone(SceneObject* parent) const;

    const std::string& name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    // Unique in this run and negative.
    std::int64_t id() const { return id_; }
    int layer() const { return layer_; }  // 0 to 31
    void SetLayer(int layer) { layer_ = layer; }
    void SetLayerBelow(int layer);  // its own and that of all below
    // The scene of its topmost ancestor, or nullptr for templates and what is still being loaded.
    Scene* scene() const;

    // ---- The tree ----

    SceneObject* parent() const { return parent_; }
    // Works at once. No parent: the root of its scene.
    void SetParent(SceneObject* parent, Keep keep = Keep::LocalPlace);
    // The children as they are now: safe to walk in this frame, whatever happens to them meanwhile.
    std::vector<SceneObject*> children() const { return children_; }
    // The list itself, for walks that add, move and reorder nothing.
    std::span<SceneObject* const> live_children() const { return children_; }
    int sibling_index() const;
    void SetSiblingIndex(int index);               // beyond the end: last
    SceneObject& root() const;                     // the topmost ancestor, or itself
    bool IsBelow(const SceneObject& other) const;  // itself counts
    // The nearest object below of this name; of equally near ones the first. "a/b" looks for b below that a.
    SceneObject* FindChild(std::string_view name) const;

    // ---- Place ----

    glm::vec3 position() const;
    void SetPosition(const glm::vec3& position);
    void SetXY(const glm::vec2& position);  // keeps z
    const glm::vec3& local_position() const { return local_position_; }
    void SetLocalPosition(const glm::vec3& position);

    glm::quat rotation() const;
    void SetRotation(const glm::quat& rotation);
    const glm::quat& local_rotation() const { return local_rotation_; }
    void SetLocalRotation(const glm::quat& rotation);
    float angle() const;  // around z, in degrees from 0 to 360
    void SetAngle(float degrees);
    glm::vec3 local_angles() const;  // in degrees
    void SetLocalAngles(const glm::vec3& degrees);

    // The scale in the world, with its sign: a negative x mirrors.
    glm::vec3 scale() const;
    const glm::vec3& local_scale() const { return local_scale_; }
    void SetLocalScale(const glm::vec3& scale);

    glm::vec3 ToWorld(const glm::vec3& local_point) const;
    glm::vec3 ToLocal(const glm::vec3& world_point) const;
    // Its x, y and z axes in the world, scaled.
    const glm::mat3& axes() const;

    // Set by any change of place of this object or one above, until somebody clears it.
    bool moved() const { return moved_; }
    void ClearMoved();

    // ---- Activity ----

    bool active_self() const { return active_self_; }  // its own switch
    bool active() const { return active_; }            // its own and all above
    void SetActive(bool active);
    // How often it has become active. Tells whether it was switched off meanwhile.
    std::uint32_t activations() const { return activations_; }
    bool destroying() const { return destroying_; }

    // ---- Components ----

    const std::vector<Component*>& components() const { return components_; }

    template <class T>
    T& AddComponent() {
        static_assert(HasFields<T>, "a component needs a field list of its own");
        auto* component = new T();
        Attach(component, T::Type());
        return *component;
    }
    // By class, as content does it. Throws for a class that is no component.
    Component& AddComponent(const RecordType& type);

    template <class T>
    T* GetComponent() const {
        for (Component* component : components_) {
            if (T* found = component->As<T>()) return found;
        }
        return nullptr;
    }
    // A reference to a component by an interface that it has.
    template <class T>
    Ref<T> GetLink() const {
        for (Component* component : components_) {
            if (T* found = component->As<T>()) return Ref<T>(*component, *found);
        }
        return nullptr;
    }
    template <class T>
    T& GetOrAddComponent() {
        T* found = GetComponent<T>();
        return found ? *found : AddComponent<T>();
    }
    template <class T>
    std::vector<T*> GetComponents() const {
        std::vector<T*> found;
        Collect(found);
        return found;
    }
    // Itself and all below, depth first, in the order of siblings.
    template <class T>
    T* GetComponentInChildren(Among among = Among::Active) const {
        if (among == Among::Active && !active_) return nullptr;
        if (T* found = GetComponent<T>()) return found;
        for (const SceneObject* child : children_) {
            if (among == Among::Shown && !child->shown()) continue;
            if (T* found = child->GetComponentInChildren<T>(among)) return found;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetComponentsInChildren(Among among = Among::Active) const {
        std::vector<T*> found;
        CollectBelow(found, among);
        return found;
    }
    // Itself or the nearest above.
    template <class T>
    T* GetComponentInParent(Among among = Among::Active) const {
        for (const SceneObject* object = this; object; object = object->parent_) {
            if (among == Among::Active && !object->active_) continue;
            if (T* found = object->GetComponent<T>()) return found;
        }
        return nullptr;
    }
    template <class T>
    void CollectBelow(std::vector<T*>& found, Among among) const {
        if (among == Among::Active && !active_) return;
        Collect(found);
        for (const SceneObject* child : children_) {
            if (among != Among::Shown || child->shown()) child->CollectBelow(found, among);
        }
    }

private:
    friend class Destruction;
    friend class Scenes;
    friend void Destroy(const Ref<SceneObject>& object, float delay);
    friend void DestroyNow(Component& component);

    explicit SceneObject(std::string name);
    SceneObject(const SceneObject& other);
    ~SceneObject();

    template <class T>
    void Collect(std::vector<T*>& found) const {
        for (Component* component : components_) {
            if (T* match = component->As<T>()) found.push_back(match);
        }
    }

    bool shown() const { return active_self_ && !destroying_; }
    void Attach(Component* component, const RecordType& type);
    SceneObject* CopyTree() const;
    void ExpectCopies(Copying& copying) const;
    std::vector<SceneObject*>& Siblings() const;
    void EnterTree(SceneObject* parent, Scene* scene);
    void LeaveTree();
    // Brings the activity of objects and all below them in line, with all that follows from it.
    static void RefreshActivity(std::span<SceneObject* const> objects);
    void GatherChanged(std::vector<Component*>& changed);
    void EndLife();  // the last callbacks of all that is in it
    void Touch();    // its place has changed
    void TellReordered();
    void Place() const;

    std::string name_;
    SceneObject* parent_ = nullptr;
    Scene* scene_ = nullptr;  // of root objects only
    std::vector<SceneObject*> children_;
    std::vector<Component*> components_;
    std::int64_t id_;
    std::uint32_t activations_ = 0;

    glm::vec3 local_position_{0};
    glm::quat local_rotation_{1, 0, 0, 0};
    glm::vec3 local_scale_{1};
    mutable glm::vec3 position_{0};  // valid while placed_
    mutable glm::mat3 axes_{1};

    std::int8_t layer_ = 0;
    mutable bool placed_ = true;
    bool moved_ = true;
    bool tells_moves_ = false;  // to a component that hears them
    bool active_self_ = true;
    bool active_ = false;
    bool destroying_ = false;
    bool ended_ = false;
};

// Takes an object with all below it, or one component, out of the world at the end of this frame, or the
// delay (in scaled seconds) later. Until then it lives on. Destroying nothing is logged.
void Destroy(const Ref<SceneObject>& object, float delay = 0);
void Destroy(const Ref<Component>& component, float delay = 0);
// At once, for what must be gone within this call; the references to it read as none.
void DestroyNow(Component& component);

// A reference in content names an object, or the component of its class there.
template <class T>
struct Describe<Ref<T>> {
    static constexpr ValueType type{
        .kind = Kind::Link,
        .size = sizeof(Ref<T>),
        .target = [](const void* link) -> void* {
            return const_cast<std::remove_const_t<T>*>(static_cast<const Ref<T>*>(link)->get());
        },
        .link =
            [](void* link, SceneObject* object) {
                auto& ref = *static_cast<Ref<T>*>(link);
                if constexpr (std::is_same_v<T, SceneObject>) {
                    ref = object;
                } else {
                    ref = object ? object->GetLink<T>() : nullptr;
                }
                return static_cast<bool>(ref);
            },
    };
};

}  // namespace engine
