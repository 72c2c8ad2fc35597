/*
 * Hands a seeker's request to Paths and later passes the finished path through the modifiers to
 * whoever asked. A second StartPath replaces an open request, whose callback is then not called.
 */
#include "engine/paths/seeker.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/paths/paths.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(PathModifier, Component);
TYPE(Seeker, Component);

void Seeker::StartPath(glm::vec2 start, glm::vec2 end, int graph_mask, Callback<Path&> on_complete) {
    Paths::me->Enqueue(*this);
    *request_ = Request{start, end, graph_mask, std::move(on_complete)};
}

void Seeker::Report(Path path) {
    // The receiver may ask for the next path at once.
    const Callback<Path&> on_complete = std::move((*request_)->on_complete);
    // Emptied before the callback runs, or a request made there would be wiped.
    request_->reset();
    const std::string& name = object().name();
    if (!path.error()) {
        std::vector<PathModifier*> modifiers = object().GetComponentsInChildren<PathModifier>(Among::All);
        std::erase_if(modifiers, [](const PathModifier* modifier) { return !modifier->enabled(); });
        // Stable, so modifiers of equal order run as they were found, each on what the one before
        // it left.
        std::stable_sort(
            modifiers.begin(), modifiers.end(),
            [](const PathModifier* a, const PathModifier* b) { return a->Order() < b->Order(); });
        for (PathModifier* modifier : modifiers) Guarded(name, [&] { modifier->Apply(path); });
    }
    Guarded(name, [&] { on_complete(path); });
}

}  // namespace engine
