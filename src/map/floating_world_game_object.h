#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Collider;
}

class WorldGameObject;

// One cell of the footprint under a building that is being placed.
class FlowGridCell : public engine::Component {
public:
    enum class CellType : int { None, UnderObject, TotemArea };

    // The side of the square in which a cell looks for objects, in cells of the world.
    static constexpr float COLLIDER_RADIUS = 0.9f;

    // A copy of the game's cell; the place counts from the parent, in cells of the world.
    static Ref<FlowGridCell> Create(Ref<engine::SceneObject> parent_tr, glm::vec2 pos, int grid_scale_divider,
                                    CellType cell_type);

    CellType cell_type() const { return _cell_type; }
    void SetRedColorState(bool is_red_color);
    bool IsInsideWorldZone(const std::string& zone_id, const std::string& sub_zone_id) const;
    // Whether nothing solid is near, and the zone is, if one is named.
    bool IsPlaceAvailable(const std::string& build_zone_id) const;

private:
    CellType _cell_type = CellType::None;

    FIELDS(FlowGridCell)
};

// Sits on the world object that follows the pointer while the player chooses its place. The object is a real
// one with its colliders switched off; it and the cells under it are white where it may stand and red where
// it may not. There is one at a time, and the static functions do nothing while there is none.
class FloatingWorldGameObject : public engine::Component {
public:
    // A footprint has at most so many cells to a side.
    static constexpr int MASK_SIZE = 51;

    // Whether the place that was tested last is free.
    static inline engine::PerRun<bool> can_be_built;

    // From the object's position to the middle of its first footprint, in cells of the world.
    glm::vec2 center_offsest{0};

    static Ref<FloatingWorldGameObject> cur_floating() { return _cur_floating; }
    static bool IsFloating() { return static_cast<bool>(_cur_floating); }
    static glm::vec3 cur_floating_pos();
    Ref<WorldGameObject> wobj() const { return _wo; }

    // It begins at the player's feet.
    static Ref<FloatingWorldGameObject> CreateFloatingWorldObjectById(const std::string& obj_id);
    static Ref<FloatingWorldGameObject> CreateFloatingObject(Ref<WorldGameObject> prefab);
    // Leaves it in the world as an object like any other, or destroys it.
    static void StopCurrentFloating(bool leave_on_scene = false);

    // A global position is in pixels. A local one is in cells and takes the middle of the footprint. The
    // shift puts it one cell to the left, the right or below.
    static void MoveCurrentFloatingObject(glm::vec2 pos, bool is_global_pos = true,
                                          std::optional<glm::vec2> direction_shift = std::nullopt);
    // Or turned.
    static void HideUntilMoved();
    // One build cell on, unless that is off the screen.
    static void MoveCurrentByDir(glm::vec2 dir);
    static bool IsObjectRotatable();
    static void RotateCurrentFloatingObject(bool rotate_right = true);
    static Ref<WorldGameObject> GetWGOUnderFloatingCursor();

    // Has the footprint drawn anew in the next frame, or now.
    void UpdateObjSize();
    void RecalculateObjectMask();
    void EnableAllColliders(bool enable = true);

    void Update() override;
    void LateUpdate() override;

private:
    void Show();
    void DrawFlowGrid();
    void DestroyFlowGridCells();
    // Tests the place and shows the result.
    void OnPlaceChanged();
    void RecalculateAvailability();
    void UpdateGridColor();
    void Settle();

    static inline Ref<FloatingWorldGameObject> _cur_floating;

    Ref<WorldGameObject> _wo;
    bool _need_obj_mask_update = true;
    bool _is_hidden = false;
    std::vector<Ref<FlowGridCell>> _cells;
    std::vector<Ref<engine::SceneObject>> _docks;

    FIELDS(FloatingWorldGameObject)
};

// The size of a thing that is carried about, in cells; no thing has one so far.
struct GridUnderMovingObj {
    static constexpr glm::vec2 obj_size{0, 0};

    // Whether one of these solid colliders covers the build cell that is x and y cells from a point.
    static bool DoesObjectStandsOnPoint(std::span<engine::Collider* const> obj_colliders, glm::vec2 pos,
                                        int x, int y);
};
