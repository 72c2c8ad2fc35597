#pragma once

#include <optional>

#include "engine/core/rect.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

class WorldGameObject;

// A cloud of dust where something appears, changes or goes. It stays where it was made, for two seconds.
class PuffFX : public engine::Component {
public:
    enum class PuffSize : int { Small, Large };

    Ref<engine::SceneObject> small;
    Ref<engine::SceneObject> large;

    // At the object's PuffPoint, else in the middle of the bounds, which are the object's own if left out.
    static Ref<PuffFX> Create(Ref<WorldGameObject> wgo,
                              std::optional<engine::Rect> wgo_bounds = std::nullopt);

    void Start() override;

    FIELDS(PuffFX, small, large)
};
ENUM(PuffFX::PuffSize, Small, Large);

// Where the dust of a thing rises.
class PuffPoint : public engine::Component {
public:
    PuffFX::PuffSize size = PuffFX::PuffSize::Small;

    FIELDS(PuffPoint, size)
};
