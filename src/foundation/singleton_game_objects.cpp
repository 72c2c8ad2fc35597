/*
 * Makes the objects that FindOrCreate puts its components on, all below one holder that is kept
 * across loads.
 */
#include "foundation/singleton_game_objects.h"

engine::SceneObject& SingletonGameObjects::MakeObject(const char* name) {
    static Ref<engine::SceneObject> holder;
    if (!holder) {
        holder = &engine::SceneObject::Create("~ Singletons");
        engine::Scenes::KeepAcrossLoads(*holder);
    }
    return engine::SceneObject::Create(name, holder.get());
}
