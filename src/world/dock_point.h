#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <limits>

#include "engine/scene/scene_object.h"
#include "foundation/direction.h"
#include "foundation/text/engine_words.h"

class CraftComponent;
class PlayerCharacter;
class WorldGameObject;

// A spot beside a world object where somebody stands to work on it. One character at a time takes it.
class DockPoint : public engine::Component {
public:
    static constexpr float DROP_OFFSET_FORWARD = 19.2f, DROP_OFFSET_RIGHT = 24;  // pixels
    static constexpr float EPS = 0.002f;                                         // cells

    Direction action_dir = Direction::None;  // where he looks; None: towards the object
    bool can_place_worker = true;
    bool shouldnt_be_used = false;

    // What CheckIfReached has found.
    bool reached = false;      // he stands on it and looks the right way
    bool just_rotate = false;  // he is near enough, and only has to turn
    glm::vec2 reach_dir{0};    // where to turn or walk

    void StartDocks(Ref<WorldGameObject> parent);
    // Sets the flag, and sends away who has taken it.
    void Reset(bool shouldnt_be_used_now);
    Ref<WorldGameObject> parent_wgo() const;
    Ref<CraftComponent> craft() const;

    void ReFindActionDir();
    // Mirrored with its object.
    Direction GetActionDir() const;
    // Something solid that is not its object's stands on it. The radius is in pixels.
    bool IsUnreachable(float player_radius) const;
    // The player can stand on it and work.
    bool IsFreeForPlayer() const;
    glm::vec3 GetDropPos() const;

    bool is_busy() const { return static_cast<bool>(_target); }
    const Ref<PlayerCharacter>& target() const { return _target; }
    void SetTarget(Ref<PlayerCharacter> target);
    // From the spot half a cell before that character, or before its own; in pixels.
    float CalcDistToTarget(Ref<PlayerCharacter> target = nullptr);
    void CheckIfReached();
    // By the distance that was measured last.
    int CompareTo(const DockPoint& other) const;

private:
    mutable Ref<WorldGameObject> _parent_wgo;
    Ref<PlayerCharacter> _target;
    float _dist_to_target = std::numeric_limits<float>::max();

    FIELDS(DockPoint, action_dir, can_place_worker, shouldnt_be_used)
};

// The four arrows that show the dock points of what is being placed.
class DockPointMarker : public engine::Component {
public:
    Ref<engine::SceneObject> right, left, down, up;

    // That of the side on which somebody stands who looks this way. Throws for what is no direction.
    Ref<engine::SceneObject> GetMarker(Direction dir) const;

    FIELDS(DockPointMarker, right, left, down, up)
};
