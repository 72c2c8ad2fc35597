#pragma once

#include <cstdint>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Body;
}
class BaseCharacterComponent;
class ComponentsManager;
class WorldGameObject;
enum class ObjType : int;

// Something that a world object can do. These are no components of the scene: the object's ComponentsManager
// owns them, switches them by the object's kind, and calls those that are enabled.
class WorldGameObjectComponentBase : public engine::Tracked {
public:
    WorldGameObjectComponentBase();
    WorldGameObjectComponentBase(const WorldGameObjectComponentBase&) = delete;
    virtual ~WorldGameObjectComponentBase() = default;

    bool started = false;

    // Links it to its world object, and enables it.
    virtual void Init(Ref<WorldGameObject> wobj);
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}

    bool enabled() const { return _enabled; }
    void set_enabled(bool value);
    const Ref<WorldGameObject>& wgo() const { return _wgo; }
    // The scene object that it moves: its world object's, unless it serves something else.
    const Ref<engine::SceneObject>& go() const { return _go; }
    ComponentsManager& components() const;
    std::int64_t GetInstanceID() const { return _unique_id; }
    // Without a scene object it takes the world object's.
    void ForceSetGameObjectLinks(Ref<WorldGameObject> wgo, Ref<engine::SceneObject> go);

private:
    bool _enabled = false;
    Ref<WorldGameObject> _wgo;
    Ref<engine::SceneObject> _go;
    std::int64_t _unique_id;
};

// One of the nine parts of a world object.
class WorldGameObjectComponent : public WorldGameObjectComponentBase {
public:
    // Switches it by the kind of its object. Unless that is overridden it is always on.
    virtual void UpdateEnableState(ObjType) { set_enabled(true); }
    // May come several times in the life of an object.
    virtual void StartComponent();
    // At every redraw.
    virtual void InitComponent() {}

    // It is asked once which of the three steps it takes part in.
    virtual bool HasFixedUpdate() const { return false; }
    virtual bool HasUpdate() const { return false; }
    virtual bool HasLateUpdate() const { return false; }
    virtual void FixedUpdateComponent(float /*delta_time*/) {}
    virtual void UpdateComponent(float /*delta_time*/) {}
    virtual void LateUpdateComponent() {}

    // Somebody works on the object for so many seconds. True when that has finished something.
    virtual bool DoAction(Ref<WorldGameObject> /*other_obj*/, float /*delta_time*/) { return false; }
    virtual bool Interact(Ref<WorldGameObject> /*other_obj*/, float /*delta_time*/) { return false; }
    virtual void PrepareForInteraction(Ref<BaseCharacterComponent> /*for_whom*/) {}
    virtual void UnprepareForInteraction() {}
    // Puts its own entries into the object's bubble.
    virtual void RefreshComponentBubbleData(bool /*show_interaction_buttons*/) {}

    // For comparing two of them. Nothing is sorted by it: the ComponentsManager has an order of its own.
    virtual int GetExecutionOrder() const { return 0; }
    int CompareTo(const WorldGameObjectComponent& other) const;

    // The body of its scene object, or nullptr.
    engine::Body* body() const;
    // What its world object stands before.
    Ref<WorldGameObject> FindObjectForInteraction() const;
    void RedrawCurrentInteractiveHint() const;

protected:
    // Whether this update is to be skipped, for one that wants only every so many sixtieths of a second.
    bool DelayedUpdate(float delta_time);

    int _update_every_frame = 1;

private:
    float _update_delay = 0;
    float _left_update_delay = 0;
    mutable Ref<engine::Body> _body;
};
