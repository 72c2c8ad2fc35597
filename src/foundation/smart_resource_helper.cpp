#include "foundation/smart_resource_helper.h"

#include <algorithm>
#include <set>

#include "engine/core/per_game.h"
#include "engine/core/time.h"
#include "foundation/singleton_game_objects.h"

TYPE(ResourceFileList, engine::Asset);
TYPE(SmartResourceHelper, engine::Component);

namespace {
engine::PerGame<std::set<std::string>> missing;
}

Ref<SmartResourceHelper> SmartResourceHelper::me() {
    return SingletonGameObjects::FindOrCreate<SmartResourceHelper>();
}

bool SmartResourceHelper::IsOnItsWay(const std::string& res_name) const {
    return std::find(queue.begin(), queue.end(), res_name) != queue.end() ||
           std::any_of(loading.begin(), loading.end(),
                       [&](const auto& load) { return load->path == res_name; });
}

void SmartResourceHelper::LoadAsync(const std::string& res_name) {
    if (IsOnItsWay(res_name)) return;
    queue.push_back(res_name);
    UpdateLoadingQueue();
}

void SmartResourceHelper::LoadListAsync(const std::vector<std::string>& resources) {
    for (const std::string& res_name : resources) LoadAsync(res_name);
}

void SmartResourceHelper::UpdateLoadingQueue() {
    while (!queue.empty() && std::ssize(loading) < max_simultaneous_loading_files) {
        loading.push_back(engine::Resources::LoadInBackground(std::move(queue.front())));
        queue.pop_front();
    }
}

void SmartResourceHelper::Update() {
    constexpr float POLL_TIME = 0.03f;
    _time += engine::Time::delta();
    if (_time < POLL_TIME) return;
    _time = 0;
    std::erase_if(loading, [](const auto& load) {
        if (load->done && !load->asset) LogWarning("Error loading asset \"", load->path, "\"");
        return load->done;
    });
    UpdateLoadingQueue();
}

engine::SceneObject* SmartResourceHelper::GetTemplate(const std::string& res_name) {
    engine::SceneObject* object = engine::Resources::LoadTemplate(res_name);
    if (!object) ReportMissing(res_name);
    return object;
}

void SmartResourceHelper::ReportMissing(const std::string& res_name) {
    if (missing->insert(res_name).second) LogError("Error loading resource \"", res_name, "\"");
}
