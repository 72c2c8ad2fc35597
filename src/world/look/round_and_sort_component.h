#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "game/custom_update_behaviour.h"

namespace engine {
class SpriteRenderer;
}
class WorldObjectPart;

// Lets an object that is being placed snap to parts of a cell.
class SnapToGridComponent : public engine::Component {
public:
    int grid_divider = 1;  // steps to a cell
    int fine_tune_z = 0;   // of what lies on the ground, in hundredths

    void DoRound();

    FIELDS(SnapToGridComponent, grid_divider, fine_tune_z)
};

// Gives its object the depth that goes with its place, so that things cover each other by their foot line.
class RoundAndSortComponent : public SnapToGridComponent,
                              public ICustomUpdateBehaviour,
                              public ICustomLateUpdateBehaviour {
public:
    static constexpr float GROUND_Z_SHIFT = 2000;

    float floor_line = 0;  // how many pixels above its origin its foot line lies
    bool use_late_update = true;

    // Sorts it now, if it has moved.
    void DoUpdateStuff(bool force = false);
    void MarkPositionDirty() { _pos_dirty = true; }
    // Keeps it at this depth; without one it goes by its place again.
    void SetZ(std::optional<float> z = std::nullopt);
    // Its world object has got another look.
    void OnChangedSprite();

    // Switches it off on all that never moves; who moves such a thing sorts it.
    static void DisableComponentOnStaticObjects();
    static bool DoesSpriteBelongToGround(const engine::SpriteRenderer* sprite);
    static int GetSpriteOrderN(float x, float y);

    void OnEnable() override;
    void OnDisable() override;
    void CustomUpdate() override {
        if (!use_late_update) DoUpdateStuff();
    }
    void CustomLateUpdate() override {
        if (use_late_update) DoUpdateStuff();
    }

private:
    std::optional<float> _force_z;
    Ref<WorldObjectPart> _world_part;
    glm::vec3 _prev_pos{0};
    bool _pos_dirty = true;
    bool _high_priority = false;  // characters and drops

    FIELDS(RoundAndSortComponent, floor_line, use_late_update)
};
