/*
 * Keeps copies of templates ready and hands them out by component class. SmartPooler owns one pool
 * for each class, found by the address of its type record, and tops them all up once a frame. A
 * pool gives away the last of its waiting members, makes one on the spot when none waits, and
 * takes returned ones back switched off.
 */
#include "foundation/smart_pooler.h"

#include "engine/scene/scene.h"
#include "foundation/extention_tools.h"

TYPE(SmartPooler, engine::Component);

Pool::Pool(engine::Component& prefab, int pool_size, engine::SceneObject& pool_go)
    : prefab(&prefab),
      pool_go(&pool_go),
      prefab_local_scale(prefab.object().local_scale()),
      max_pool_size(pool_size) {}

void Pool::ConfigurePool(int objects_per_frame, bool activate) {
    max_objects_per_frame = objects_per_frame;
    activate_on_creation = activate;
}

void Pool::AddObjectToPool() {
    if (const auto copy = ExtentionTools::Copy(prefab, pool_go, false)) members.push_back(copy);
}

engine::Component& Pool::CreateObject() {
    // Members whose objects are gone must leave first, or one of them could be handed out.
    engine::RemoveGone(members);
    if (members.empty()) AddObjectToPool();
    const Ref<engine::Component> member = ExtentionTools::LastElement(members);
    if (member) members.pop_back();
    // The last user may have changed the scale, so each object goes out with that of the template.
    member->object().SetLocalScale(prefab_local_scale);
    if (activate_on_creation) member->object().SetActive(true);
    return *member;
}

void Pool::DestroyObject(engine::Component& member) {
    // An object may be given back just once per use; twice in the list, it would go to two takers.
    members.push_back(&member);
    member.object().SetActive(false);
}

void Pool::TopUp() {
    // The size is tested once, before the loop, so a pool may end above it: with size 12, 10
    // waiting and 5 a frame, it reaches 15. A size of 0 makes none ahead.
    if (paused || static_cast<int>(idle_count()) >= max_pool_size) return;
    for (int i = 0; i < max_objects_per_frame; ++i) AddObjectToPool();
}

std::size_t Pool::idle_count() {
    engine::RemoveGone(members);
    return members.size();
}

Ref<SmartPooler> SmartPooler::me() {
    static Ref<SmartPooler> pooler;
    if (!pooler) {
        engine::SceneObject& object = engine::SceneObject::Create("Smart Pooler");
        engine::Scenes::KeepAcrossLoads(object);
        pooler = &object.AddComponent<SmartPooler>();
    }
    return pooler;
}

void SmartPooler::Update() {
    for (auto& [type, pool] : *_pools) pool->TopUp();
}

Pool* SmartPooler::Create(const engine::RecordType& type, engine::Component& prefab, int pool_size) {
    if (_pools->contains(&type)) {
        LogError("Can't create a second pool of: ", type.name);
        return nullptr;
    }
    LogInfo("Creating pool of objects ", type.name, ", n = ", pool_size);
    auto& place = engine::SceneObject::Create(type.name, &object());
    // The pool lies on the heap under the map's ownership, so the pointer returned here stays
    // valid as other pools are added.
    return (_pools->emplace(&type, std::make_unique<Pool>(prefab, pool_size, place)).first->second).get();
}

Pool* SmartPooler::Find(const engine::RecordType& type) {
    const auto pool = _pools->find(&type);
    if (pool != _pools->end()) return pool->second.get();
    LogError("Pooler for object ", type.name, " was not created");
    return nullptr;
}
