/*
 * Destroys objects and components in two steps, so that code still running in them keeps its
 * memory. Destroy only notes them with a time; DestroyNow gives a component its last callbacks at
 * once but leaves the deletion to Finish. Finish ends all that are due, takes the objects out of
 * their sibling lists, and only then deletes.
 */
#include "engine/scene/destruction.h"

#include <unordered_set>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

struct Leaving {
    Ref<SceneObject> object;
    Ref<Component> component;  // when only one component goes
    double time = 0;
};
std::vector<Leaving> leaving;
std::vector<Component*> ended;  // already out of their objects, still to be deleted

}  // namespace

void Destroy(const Ref<SceneObject>& object, float delay) {
    if (!object) {
        LogError("Can't destroy null obj");
        return;
    }
    if (delay <= 0) object->destroying_ = true;
    // A time of 0 is due at the next Finish; a delay of 2 at time 10 gives 12.
    leaving.push_back({object, nullptr, delay > 0 ? Time::now() + delay : 0});
}

void Destroy(const Ref<Component>& component, float delay) {
    if (!component) {
        LogError("Can't destroy null component");
        return;
    }
    if (delay <= 0) component->destroying_ = true;
    leaving.push_back({nullptr, component, delay > 0 ? Time::now() + delay : 0});
}

void DestroyNow(Component& component) {
    // A component may be noted twice or destroyed from its own last callbacks; only the first call
    // counts.
    if (component.ended_) return;
    component.destroying_ = true;
    component.End();
    component.Vanish();
    std::erase(component.object().components_, &component);
    ended.push_back(&component);
}

void Destruction::Finish() {
    std::vector<SceneObject*> over;
    std::unordered_set<SceneObject*> known;
    std::size_t kept = 0;
    // The list may grow while it is walked.
    for (std::size_t i = 0; i < leaving.size(); ++i) {
        // A copy, because the callbacks below may add to the list and move its memory.
        const Leaving next = leaving[i];
        if (next.time > Time::now()) {
            // Entries that still wait close up at the front: if only the second of three waits, it
            // moves to place 0 and one is left.
            leaving[kept++] = next;
        } else if (SceneObject* object = next.object.get()) {
            object->EndLife();
            // An object that was noted twice is deleted once.
            if (known.insert(object).second) over.push_back(object);
        } else if (next.component) {
            DestroyNow(*next.component);
        }
    }
    leaving.resize(kept);

    // Each list of siblings is gone through once, however many of them leave.
    std::unordered_set<std::vector<SceneObject*>*> lists;
    // All lists are collected and cleared before the first delete, while each object can still be
    // asked for its siblings.
    for (SceneObject* object : over) lists.insert(&object->Siblings());
    for (auto* list : lists)
        std::erase_if(*list, [&](SceneObject* object) { return known.contains(object); });
    for (SceneObject* object : over) delete object;

    // The size is asked anew each time, since a destructor may end further components.
    for (std::size_t i = 0; i < ended.size(); ++i) delete ended[i];
    ended.clear();
}

void Destruction::Forget() { leaving.clear(); }

}  // namespace engine
