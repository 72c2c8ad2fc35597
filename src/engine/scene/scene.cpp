#include "engine/scene/scene.h"

#include "engine/core/log.h"
#include "engine/core/per_game.h"
#include "engine/scene/destruction.h"

namespace engine {
namespace {

constexpr std::string_view KEPT = "kept across loads";

struct Loading {
    std::shared_ptr<SceneLoad> load;
    LoadMode mode;
    std::unique_ptr<SceneSource> source;
    Ref<SceneObject> holder;
};

PerGame<std::vector<std::unique_ptr<Scene>>> scenes;
PerGame<std::vector<Loading>> loading;
PerGame<Event<const std::string&>> loaded_event;
PerGame<bool> low_priority;
PerGame<SceneObject*> template_holder;
Scenes::Opener opener = nullptr;

}  // namespace

std::shared_ptr<const SceneLoad> Scenes::Load(const std::string& name, LoadMode mode) {
    auto load = std::make_shared<SceneLoad>(SceneLoad{name});
    loading->push_back({load, mode, opener ? opener(name) : nullptr, nullptr});
    return load;
}

void Scenes::SetLowPriority(bool low) { low_priority = low; }

Event<const std::string&>& Scenes::loaded() { return *loaded_event; }

void Scenes::SetOpener(Opener new_opener) { opener = new_opener; }

Scene* Scenes::Find(std::string_view name) {
    for (const auto& scene : *scenes) {
        if (scene->name() == name) return scene.get();
    }
    return nullptr;
}

Scene& Scenes::AddScene(std::string name) { return *scenes->emplace_back(new Scene(std::move(name))); }

// The first scene that was loaded, but for the one that always stands.
Scene& Scenes::active() {
    for (const auto& scene : *scenes) {
        if (scene->name() != KEPT) return *scene;
    }
    return AddScene("start");
}

std::vector<Scene*> Scenes::all() {
    std::vector<Scene*> list;
    for (const auto& scene : *scenes) list.push_back(scene.get());
    return list;
}

void Scenes::KeepAcrossLoads(SceneObject& object) {
    Scene* kept = Find(KEPT);
    if (!kept) kept = &AddScene(std::string(KEPT));
    object.LeaveTree();
    object.EnterTree(nullptr, kept);
    SceneObject* moved = &object;
    SceneObject::RefreshActivity({&moved, 1});
}

SceneObject& Scenes::templates() {
    if (!*template_holder) template_holder = new SceneObject("templates");
    return **template_holder;
}

SceneObject* Scenes::FindObject(std::string_view name) {
    const auto find = [&](const auto& self, SceneObject* object) -> SceneObject* {
        if (!object->active()) return nullptr;
        if (object->name() == name) return object;
        for (SceneObject* child : object->children()) {
            if (SceneObject* found = self(self, child)) return found;
        }
        return nullptr;
    };
    for (const auto& scene : *scenes) {
        for (SceneObject* root : scene->roots_) {
            if (SceneObject* found = find(find, root)) return found;
        }
    }
    return nullptr;
}

void Scenes::Proceed() {
    double budget = *low_priority ? 0.003 : 0.010;
    for (std::size_t i = 0; i < loading->size();) {
        Loading& next = (*loading)[i];
        if (!next.source) {
            LogError("There is no scene ", next.load->name);
            next.load->done = true;
        } else {
            if (!next.holder) {
                auto* holder = new SceneObject("loading " + next.load->name);
                holder->SetActive(false);
                holder->EnterTree(nullptr, &active());
                next.holder = holder;
            }
            bool built = true;
            Guarded(next.load->name, [&] { built = next.source->Build(*next.holder, budget); });
            next.load->progress = next.source->progress();
            if (!built) {
                ++i;
                budget = 0.001;
                continue;
            }
        }
        const Loading arrived = std::move(next);
        loading->erase(loading->begin() + i);
        if (arrived.source) Arrive(*arrived.holder, *arrived.load, arrived.mode);
    }
}

void Scenes::Arrive(SceneObject& holder, SceneLoad& load, LoadMode mode) {
    if (mode == LoadMode::InPlace) {
        for (const auto& scene : *scenes) {
            if (scene->name() == KEPT) continue;
            const std::vector<SceneObject*> roots = scene->roots_;
            for (SceneObject* root : roots) {
                if (root != &holder) Destroy(root);
            }
        }
        Destruction::Finish();
    }
    std::vector<SceneObject*> roots = holder.children_;
    Scene& scene = AddScene(load.name);
    for (SceneObject* root : roots) root->EnterTree(nullptr, &scene);
    holder.children_.clear();
    SceneObject::Delete(holder);
    if (mode == LoadMode::InPlace) {
        std::erase_if(*scenes, [&](const auto& old) { return old.get() != &scene && old->name() != KEPT; });
    }
    SceneObject::RefreshActivity(roots);
    load.progress = 1;
    load.done = true;
    loaded_event->Fire(load.name);
}

void Scenes::Clear() {
    for (std::size_t i = 0; i < scenes->size(); ++i) {
        const std::vector<SceneObject*> roots = (*scenes)[i]->roots_;
        for (SceneObject* root : roots) Destroy(root);
    }
    Destruction::Finish();
    Destruction::Forget();
    // What the last callbacks have made goes without any.
    for (const auto& scene : *scenes) {
        for (SceneObject* root : std::exchange(scene->roots_, {})) delete root;
    }
    scenes->clear();
    delete std::exchange(*template_holder, nullptr);
}

}  // namespace engine
