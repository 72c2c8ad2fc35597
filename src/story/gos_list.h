#pragma once

#include <utility>
#include <vector>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// Scene objects that graphs pass on as one value.
struct GOsList {
    std::vector<Ref<engine::SceneObject>> list;

    GOsList() = default;
    explicit GOsList(std::vector<Ref<engine::SceneObject>> objects) : list(std::move(objects)) {}
};

// Something has happened to the player: a value without contents.
struct PalyerEvent {};
