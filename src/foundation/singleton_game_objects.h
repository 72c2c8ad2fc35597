#pragma once

#include "engine/scene/scene.h"
#include "foundation/text/engine_words.h"

// Gives each class its one component, for managers that no scene brings: `FindOrCreate<ChunkManager>()`. They
// live on objects of their own below "~ Singletons" and outlast the loading of scenes.
class SingletonGameObjects {
public:
    template <class T>
    static Ref<T> FindOrCreate() {
        static Ref<T> known;
        if (!known) known = &MakeObject(T::Type().name).template AddComponent<T>();
        return known;
    }

private:
    static engine::SceneObject& MakeObject(const char* name);
};
