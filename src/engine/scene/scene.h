#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/scene/scene_object.h"

namespace engine {

// A set of root objects that was loaded together.
class Scene : public Tracked {
public:
    const std::string& name() const { return name_; }
    const std::vector<SceneObject*>& roots() const { return roots_; }

private:
    friend class SceneObject;
    friend class Scenes;

    explicit Scene(std::string name) : name_(std::move(name)) {}

    std::string name_;
    std::vector<SceneObject*> roots_;
};

// Makes the objects of a scene, a few at a time. The resources module knows how.
class SceneSource {
public:
    virtual ~SceneSource() = default;
    // Goes on for about this many seconds, putting inactive objects below the holder. True when done.
    virtual bool Build(SceneObject& holder, double seconds) = 0;
    virtual float progress() const = 0;  // 0 to 1
};

// A scene on its way.
struct SceneLoad {
    std::string name;
    float progress = 0;
    bool done = false;
};

// How a loaded scene joins the others.
enum class LoadMode { Beside, InPlace };

// All scenes of the running game, and the searches through them. Objects come in the order of scenes and, in
// each, depth first.
class Scenes {
public:
    // Begins to load a scene in the background. It arrives at the start of a later frame, whole: its objects
    // wake up and are enabled, `loaded` fires, and only then they start. InPlace destroys all objects of the
    // other scenes first, but for those that are kept.
    static std::shared_ptr<const SceneLoad> Load(const std::string& name, LoadMode mode = LoadMode::Beside);
    static void SetLowPriority(bool low);
    static Event<const std::string&>& loaded();

    static Scene& active();
    static std::vector<Scene*> all();
    static Scene* Find(std::string_view name);

    // Moves an object with all below it to the scene that no load destroys.
    static void KeepAcrossLoads(SceneObject& object);

    // An active object of this name, or nullptr.
    static SceneObject* FindObject(std::string_view name);
    template <class T>
    static T* FindComponent(Among among = Among::Active) {
        for (Scene* scene : all()) {
            for (SceneObject* root : scene->roots()) {
                if (T* found = root->GetComponentInChildren<T>(among)) return found;
            }
        }
        return nullptr;
    }
    template <class T>
    static std::vector<T*> FindComponents(Among among = Among::Active) {
        std::vector<T*> found;
        for (Scene* scene : all()) {
            for (SceneObject* root : scene->roots()) root->CollectBelow(found, among);
        }
        return found;
    }

    // The parent of loaded templates. It is never active and lies outside of all scenes, so no search finds
    // them.
    static SceneObject& templates();

    // Who opens scenes by name; none for an unknown name.
    using Opener = std::unique_ptr<SceneSource> (*)(const std::string& name);
    static void SetOpener(Opener opener);

    // For the frame: goes on with what is loading, and lets finished scenes arrive.
    static void Proceed();
    // For the start and the end of a game: destroys everything at once.
    static void Clear();

private:
    friend class SceneObject;

    static Scene& AddScene(std::string name);
    static void Arrive(SceneObject& holder, SceneLoad& load, LoadMode mode);
    static void DestroyOthers(const Scene& scene);

    static inline bool ending_ = false;  // the game ends, and what is made now stays inactive
};

}  // namespace engine
