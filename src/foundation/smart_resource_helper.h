#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/resources/resources.h"
#include "foundation/text/engine_words.h"

// The paths of what is loaded before it is needed.
class ResourceFileList : public engine::Asset {
public:
    std::vector<std::string> files;
    FIELDS(ResourceFileList, files)
};

// Loads templates and other assets by path. What is not needed yet waits in a line and is loaded while the
// game goes on, a few at a time; what is asked for comes at once.
class SmartResourceHelper : public engine::Component {
public:
    int max_simultaneous_loading_files = 4;

    static Ref<SmartResourceHelper> me();

    void LoadAsync(const std::string& res_name);
    void LoadListAsync(const std::vector<std::string>& resources);
    // Starts what waits while there is room.
    void UpdateLoadingQueue();

    // The component of this class on the template at a path, or none.
    template <class T>
    static Ref<T> GetResource(const std::string& res_name) {
        const Ref<engine::SceneObject> object = GetTemplate(res_name);
        const Ref<T> found = object ? object->GetComponent<T>() : nullptr;
        if (object && !found) LogInfo("GetResource is null for res: ", res_name, ", o = ", object->name());
        return found;
    }
    // The asset at a path, or none when it is missing or of another class.
    template <class T>
    static Shared<T> GetResourceAs(const std::string& res_name) {
        const Shared<T> found = engine::Resources::Load<T>(res_name);
        const bool exists = found || engine::Resources::Exists(res_name);
        NoteGet(res_name, exists);
        if (!exists) LogInfo("GetResource is null for res: ", res_name);
        return found;
    }

    void Update() override;

private:
    static engine::SceneObject* GetTemplate(const std::string& res_name);
    // From now on the path is not loaded in the background. That it is missing is told once.
    static void NoteGet(const std::string& res_name, bool found);
    bool IsOnItsWay(const std::string& res_name) const;

    std::deque<std::string> queue;
    std::vector<std::shared_ptr<const engine::AssetLoad>> loading;
    float _time = 0;

    FIELDS(SmartResourceHelper, max_simultaneous_loading_files)
};
