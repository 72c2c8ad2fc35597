/*
 * Turns sorting layer names into ids, and ids into places in the list. The lookups walk the list
 * that Layers() reads at the first need of a run; an id comes from the name alone, while the rank
 * is the position.
 */
#include "engine/render/sorting_layer.h"

#include <string>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

struct SortingLayerList : Asset {
    std::vector<std::string> names;
    FIELDS(SortingLayerList, names)
};

struct Known {
    std::int32_t id;
    std::string name;
};

// Set by ReadLayers, so Layers() has to run before it is read, as in rank().
int default_rank = 0;

std::vector<Known> ReadLayers() {
    std::vector<Known> layers;
    const auto list = Resources::Load<SortingLayerList>("sorting_layers");
    for (const std::string& name : list ? list->names : std::vector<std::string>{"default"}) {
        if (name == "default") default_rank = static_cast<int>(layers.size());
        // With ground, default, sky the ranks are 0, 1, 2 and default_rank is 1; default has id 0
        // like a fresh SortingLayer.
        layers.push_back({name == "default" ? 0 : NameHash(name), name});
    }
    return layers;
}

const std::vector<Known>& Layers() {
    static PerRun<std::vector<Known>> layers;
    // Empty means not read yet in this run.
    if (layers->empty()) layers = ReadLayers();
    return *layers;
}

}  // namespace

TYPE(SortingLayer);
TYPE(SortingLayerList, Asset);

SortingLayer SortingLayer::Named(const std::string& name) {
    SortingLayer layer;
    layer.FromText(name);
    return layer;
}

void SortingLayer::FromText(const std::string& name) {
    for (const Known& layer : Layers()) {
        if (layer.name == name) {
            id = layer.id;
            return;
        }
    }
    LogError("no sorting layer: \"", name, "\"");
}

const std::string& SortingLayer::name() const {
    // Static, because the caller gets a reference to it.
    static const std::string none;
    for (const Known& layer : Layers()) {
        if (layer.id == id) return layer.name;
    }
    return none;
}

int SortingLayer::rank() const {
    const std::vector<Known>& layers = Layers();
    for (std::size_t i = 0; i < layers.size(); ++i) {
        if (layers[i].id == id) return static_cast<int>(i);
    }
    return default_rank;
}

}  // namespace engine
