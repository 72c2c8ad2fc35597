#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class CellGrid;
class Collider;
class Material;
class Texture;
}  // namespace engine

class WorldGameObject;

// The small cells on which things are built, three to a cell of the world, and the overlay that shows them
// over the zone while the player builds: which are free, which are busy, and where totems reach. The cell
// (x, y) is centred on the point (32 x, 32 y).
class BuildGrid : public engine::Component {
public:
    static constexpr int BUILD_GRID_SIZE = 32;
    static constexpr int HALF_BUILD_GRID_SIZE = 16;
    static constexpr int BUILD_GRID_DIVIDER = 3;
    static constexpr glm::vec2 BUILD_GRID_VECTOR2{32, 32};
    // A cell is covered by what reaches into this box around its centre.
    static constexpr glm::vec2 GRID_CHECK_BOX_SIZE{28.8f, 28.8f};
    static constexpr int TEXTURE_SIZE = 1024;
    static constexpr int HALF_TEXTURE_SIZE = 512;
    static constexpr int SCAN_AREA_SIZE = 100;  // cells to each side of the overlay's middle
    static constexpr float C_TOTEM_MOD = -0.01f;

    using Colliders = std::vector<engine::Collider*>;

    // ---- Who covers which cells (build_cells.cpp) ----

    // Whether something stands on the cell at this point. What is being placed does not count.
    static bool IsCellBusy(glm::vec2 pos);
    // Whether one of these colliders covers it, switched on or not.
    static bool IsCellBusy(glm::vec2 pos, std::span<engine::Collider* const> target_colliders);
    // An object with colliders on the layer for building counts with those alone, any other with its solid
    // ones. Without an owner, the object above the collider is meant.
    static bool SkipCollider(const engine::Collider& collider, Ref<WorldGameObject> owner = nullptr);
    static bool WGOHasBuildCollider(Ref<WorldGameObject> wgo);
    // The colliders that count, as they would if the object were shown: also while it is culled or being
    // placed, and without those of its hidden variations.
    static Colliders CountedColliders(WorldGameObject& wgo);
    // The cells that an object covers, column by column from the left, each from the top. They are counted
    // from the cell that is centred on the origin, by default that of the world.
    static std::vector<glm::ivec2> CellsOf(WorldGameObject& wgo, glm::vec2 origin = glm::vec2(0));
    // The cells that a totem of this radius reaches, counted from its own.
    static std::vector<glm::ivec2> CellsWithin(float radius);
    // Whether the cell at this point lies in the sub-zone or, when that is "", in the zone.
    static bool IsCellInZone(glm::vec2 pos, const std::string& zone_id, const std::string& sub_zone_id);

    // ---- The overlay (build_grid.cpp) ----

    static Ref<BuildGrid> me();
    // With a sub-zone only that is shown. A call that changes nothing is ignored, unless the flag is set.
    static void ShowBuildGrid(bool show, bool ignore_repeating = false,
                              const std::string& custom_sub_zone = {});
    // Looks at the cells again, now and when a new building has settled.
    static void ReshowBuildGrid();
    static std::string GetCurrentSubZoneID();

    void Show(bool show);
    void RefreshGrid();
    void MoveBuildGridTo(glm::vec2 pos);
    // Marks where a totem reaches; the offset is in cells of the world. The marks of a floating totem replace
    // those it made before.
    void RedrawTotemRadius(Ref<WorldGameObject> wobj, glm::vec2 center_offset, bool is_floating_object);
    void ClearPreviousTotemRadius(bool apply_colors);
    // What the shader is told of the cell at this point: 0 outside, 0.5 free, 1 busy, less 0.01 for each
    // totem.
    float ValueAt(glm::vec2 pos) const;

    void Update() override;

private:
    struct Cell {
        bool inside = false;
        bool busy = false;
        std::uint8_t totems = 0;

        float value() const;
    };

    // Lets all that stands in the world, the lanes, or the colliders of a zone cover the cells of a grid.
    static void CoverBusyCells(engine::CellGrid& cells);
    static void CoverLanes(engine::CellGrid& cells);
    static void CoverZoneCells(engine::CellGrid& cells, const std::string& zone_id,
                               const std::string& sub_zone_id);

    glm::ivec2 CellAt(glm::vec2 pos) const;
    void DrawExistingTotemRadiuses();
    void ColorizeTotemCell(int index, bool is_floating_object);
    void ApplyColors();
    engine::Material* CacheMaterials();

    bool _build_grid_shown = false;
    std::string _custom_sub_zone;
    glm::ivec2 _seen_from{0};                    // the camera's chunk at the last refresh
    std::vector<Cell> _cells;                    // row by row from the bottom left
    std::vector<int> _drawn_totem_radius_cells;  // those of the floating totem
    Shared<engine::Texture> _tx;

    FIELDS(BuildGrid)
};
