/*
 * Keeps the list of scenes and brings loaded ones into it. Load only queues a request; Proceed
 * lets the sources build below a holder object outside of all scenes and hands what is finished to
 * Arrive, which turns the holder's children into the roots of a new scene and wakes them. The
 * order of the list matters: the first scene that isn't the kept one is the active one, where
 * objects without a parent are made.
 */
#include "engine/scene/scene.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/scene/destruction.h"

namespace engine {
namespace {

constexpr std::string_view KEPT = "kept across loads";

struct Loading {
    std::shared_ptr<SceneLoad> load;
    LoadMode mode;
    std::unique_ptr<SceneSource> source;
    SceneObject* holder = nullptr;  // lies outside of all scenes
};

PerRun<std::vector<std::unique_ptr<Scene>>> scenes;
PerRun<std::vector<Loading>> loading;
PerRun<Event<const std::string&>> loaded_event;
PerRun<bool> low_priority;
PerRun<SceneObject*> template_holder;
Scenes::Opener opener = nullptr;

}  // namespace

std::shared_ptr<const SceneLoad> Scenes::Load(const std::string& name, LoadMode mode) {
    auto load = std::make_shared<SceneLoad>(SceneLoad{name});
    loading->push_back({load, mode, opener ? opener(name) : nullptr});
    return load;
}

void Scenes::SetLowPriority(bool low) { low_priority = low; }

Event<const std::string&>& Scenes::loaded() { return *loaded_event; }

void Scenes::SetOpener(Opener new_opener) {
    // The first one reads the content; none brings it back.
    static const Opener usual = new_opener;
    opener = new_opener ? new_opener : usual;
}

Scene* Scenes::Find(std::string_view name) {
    for (const auto& scene : *scenes) {
        if (scene->name() == name) return scene.get();
    }
    return nullptr;
}

// The list holds pointers, so the reference stays valid when the list grows or is rotated.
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
    if (object.ended_) return;
    Scene* kept = Find(KEPT);
    if (!kept) kept = &AddScene(std::string(KEPT));
    // LeaveTree finds the list to leave through the old parent and scene, so it comes before
    // EnterTree overwrites them. The local place is kept, not the one in the world.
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
        for (SceneObject* child : object->live_children()) {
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
    // In seconds. The first unfinished load gets all of it and those behind it a millisecond each:
    // with three waiting at low priority, 0.003, 0.001 and 0.001.
    double budget = *low_priority ? 0.003 : 0.010;
    for (std::size_t i = 0; i < loading->size();) {
        Loading& next = (*loading)[i];
        if (!next.source) {
            LogError("There is no scene ", next.load->name);
            // The load ends here without a scene: progress stays 0 and the loaded event doesn't
            // fire.
            next.load->done = true;
        } else {
            if (!next.holder) next.holder = new SceneObject("loading " + next.load->name);
            // True beforehand, so if Guarded catches an exception from Build, the load counts as
            // finished and isn't tried again in each frame.
            bool built = true;
            Guarded(next.load->name, [&] { built = next.source->Build(*next.holder, budget); });
            next.load->progress = next.source->progress();
            if (!built) {
                ++i;
                budget = 0.001;
                continue;
            }
        }
        // Taken off the list before it arrives, since callbacks in Arrive may call Load and so
        // move the elements. The index stays, as the next load now has this place.
        const Loading arrived = std::move(next);
        loading->erase(loading->begin() + i);
        if (arrived.source) Arrive(*arrived.holder, *arrived.load, arrived.mode);
    }
}

void Scenes::Arrive(SceneObject& holder, SceneLoad& load, LoadMode mode) {
    Scene& scene = AddScene(load.name);
    // The children are taken out first, or the holder's destructor would delete them.
    for (SceneObject* root : std::exchange(holder.children_, {})) root->EnterTree(nullptr, &scene);
    delete &holder;
    // The old objects have their last callbacks before the new ones wake up in the refresh below.
    if (mode == LoadMode::InPlace) DestroyOthers(scene);
    SceneObject::RefreshActivity(scene.roots_);
    load.progress = 1;
    load.done = true;
    loaded_event->Fire(load.name);
}

// Expects the scene to be the last of the list, where Arrive has just put it. For example [kept,
// a, new] becomes [new, kept, a], then [new, kept] without a, and finally [kept, new].
void Scenes::DestroyOthers(const Scene& scene) {
    // While it is the first one it is the active one, and takes what the last callbacks of the others make.
    std::rotate(scenes->begin(), scenes->end() - 1, scenes->end());
    const auto goes = [&](const auto& old) { return old.get() != &scene && old->name() != KEPT; };
    // A callback may save an object from its parent's end, but not from that of its scene.
    for (bool found = true; std::exchange(found, false);) {
        // Last callbacks may put new roots into a leaving scene, so this repeats until a pass
        // finds those scenes empty.
        for (const auto& old : *scenes) {
            if (!goes(old)) continue;
            for (SceneObject* root : old->roots_) Destroy(root);
            found |= !old->roots_.empty();
        }
        Destruction::Finish();
    }
    std::erase_if(*scenes, goes);
    std::rotate(scenes->begin(), scenes->begin() + 1, scenes->end());
}

void Scenes::Clear() {
    // GatherChanged now takes every root for inactive, so what is made during the last callbacks
    // doesn't wake up.
    ending_ = true;
    for (const auto& scene : *scenes) {
        for (SceneObject* root : scene->roots_) Destroy(root);
    }
    Destruction::Finish();
    Destruction::Forget();
    // What the last callbacks have made was never active.
    for (const auto& scene : *scenes) {
        for (SceneObject* root : std::exchange(scene->roots_, {})) delete root;
    }
    scenes->clear();
    // Half-built scenes hang below their holders, which no scene owns, so they are freed here.
    for (const Loading& next : std::exchange(*loading, {})) delete next.holder;
    delete std::exchange(*template_holder, nullptr);
    ending_ = false;
}

}  // namespace engine
