#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <memory>
#include <vector>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// Copies of one template that wait for their use. Making a copy takes time, so it is done ahead, a few in
// each frame, and whoever is done with one gives it back.
class Pool {
public:
    Pool(engine::Component& prefab, int pool_size, engine::SceneObject& pool_go);

    // How many are made in a frame while fewer than the pool's size wait, and whether one is active when it
    // is taken.
    void ConfigurePool(int objects_per_frame, bool activate_on_creation);
    bool paused = false;  // makes none ahead

    // Takes one; when none waits, it is made now. The caller gives it a place.
    engine::Component& CreateObject();
    void DestroyObject(engine::Component& member);
    void AddObjectToPool();
    // Makes some ahead when there is need; once a frame.
    void TopUp();
    std::size_t idle_count();

private:
    std::vector<Ref<engine::Component>> members;  // the last one back is the first to go
    Ref<engine::Component> prefab;
    Ref<engine::SceneObject> pool_go;
    glm::vec3 prefab_local_scale;
    int max_pool_size;
    int max_objects_per_frame = 5;
    bool activate_on_creation = true;
};

// The pools of the game, one for each class of components. What they hold outlasts the loading of scenes.
class SmartPooler : public engine::Component {
public:
    static Ref<SmartPooler> me();

    // None when the class has its pool already.
    template <class T>
    static Pool* CreatePool(T& prefab, int pool_size = 0) {
        return me()->Create(T::Type(), prefab, pool_size);
    }
    // None, with an error, when there is no pool for the class. So it is with all below.
    template <class T>
    static Pool* GetPoolByType() {
        return me()->Find(T::Type());
    }
    template <class T>
    static Ref<T> CreateObject() {
        Pool* pool = GetPoolByType<T>();
        return pool ? static_cast<T*>(&pool->CreateObject()) : nullptr;
    }
    template <class T>
    static void DestroyObject(T& member) {
        if (Pool* pool = GetPoolByType<T>()) pool->DestroyObject(member);
    }
    template <class T>
    static void PausePool() {
        if (Pool* pool = GetPoolByType<T>()) pool->paused = true;
    }
    template <class T>
    static void ResumePool() {
        if (Pool* pool = GetPoolByType<T>()) pool->paused = false;
    }

    void Update() override;

private:
    Pool* Create(const engine::RecordType& type, engine::Component& prefab, int pool_size);
    Pool* Find(const engine::RecordType& type);

    Fresh<std::map<const engine::RecordType*, std::unique_ptr<Pool>>> _pools;

    FIELDS(SmartPooler)
};
