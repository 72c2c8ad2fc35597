/*
 * Loads assets ahead of their use, a limited number at a time, and remembers which paths are
 * settled. LoadAsync puts a path in the queue, UpdateLoadingQueue starts it when there is room,
 * and Update collects finished loads and refills the free places. Direct requests settle their
 * path through NoteGet, so the background no longer starts it.
 */
#include "foundation/smart_resource_helper.h"

#include <algorithm>
#include <set>

#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "foundation/lists.h"
#include "foundation/singleton_game_objects.h"

TYPE(ResourceFileList, engine::Asset);
TYPE(SmartResourceHelper, engine::Component);

namespace {
engine::PerRun<std::set<std::string>> settled;  // the paths that are loaded, or known to be missing
}

Ref<SmartResourceHelper> SmartResourceHelper::me() {
    return SingletonGameObjects::FindOrCreate<SmartResourceHelper>();
}

bool SmartResourceHelper::IsOnItsWay(const std::string& res_name) const {
    return Contains(queue, res_name) || std::any_of(loading.begin(), loading.end(),
                                                    [&](const auto& load) { return load->path == res_name; });
}

void SmartResourceHelper::LoadAsync(const std::string& res_name) {
    if (settled->contains(res_name) || IsOnItsWay(res_name)) return;
    queue.push_back(res_name);
    UpdateLoadingQueue();
}

void SmartResourceHelper::LoadListAsync(const std::vector<std::string>& resources) {
    for (const std::string& res_name : resources) LoadAsync(res_name);
}

void SmartResourceHelper::UpdateLoadingQueue() {
    while (!queue.empty() && std::ssize(loading) < max_simultaneous_loading_files) {
        // A direct request may have settled the path while it waited; then it is dropped without
        // taking up a place.
        if (!settled->contains(queue.front()))
            loading.push_back(engine::Resources::LoadInBackground(std::move(queue.front())));
        queue.pop_front();
    }
}

void SmartResourceHelper::Update() {
    constexpr float POLL_TIME = 0.03f;
    _time += engine::Time::delta();
    // Finished loads are looked for only every 0.03 seconds: at 60 frames a second, in every
    // second frame.
    if (_time < POLL_TIME) return;
    _time = 0;
    std::erase_if(loading, [](const auto& load) {
        // The insertion succeeds only for a path not settled before, so a missing asset that a
        // direct request already reported is not reported again.
        const bool is_news = load->done && settled->insert(load->path).second;
        if (is_news && !load->asset) LogWarning("Error loading asset \"", load->path, "\"");
        return load->done;
    });
    UpdateLoadingQueue();
}

engine::SceneObject* SmartResourceHelper::GetTemplate(const std::string& res_name) {
    engine::SceneObject* object = engine::Resources::LoadTemplate(res_name);
    NoteGet(res_name, object != nullptr);
    return object;
}

void SmartResourceHelper::NoteGet(const std::string& res_name, bool found) {
    // The path is entered whether it was found or not; only the first failure for a path reaches
    // the log.
    if (settled->insert(res_name).second && !found) LogError("Error loading resource \"", res_name, "\"");
}
