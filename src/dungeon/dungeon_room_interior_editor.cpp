/*
 * Works out where corridors of a given width can meet a room that is being made.
 * GenerateInteriorMatrix marks the cells with straight walls, FindPossibleEnters looks for long
 * enough runs of them on each side, and the colliders behind each run then decide whether it
 * stays. Cells are counted from this object's position, and the physics queries scale them to the
 * grid of the world. The matrix and the search both use room_width and room_height, so these must
 * not change in between.
 */
#include "dungeon/dungeon_room_interior_editor.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/vorn_consts.h"
#include "world/optimized_collider.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"
#include "world/world_simple_object.h"

using engine::Among;
using engine::SceneObject;
using WSOType = WorldSimpleObject::WSOType;

TYPE(DungeonRoomInteriorEditor, engine::Component);
TYPE(DungeonObjectChanceInspector, engine::Component);

namespace {

// The thing that this collider belongs to, if that would stand in a doorway's way.
const SceneObject* BlockerOf(const engine::Collider& collider) {
    // Simple objects are looked for first: walls and floor never block, any other kind does. A
    // collider under neither a simple object nor a WorldObjectPart is ignored.
    if (const auto* simple = collider.object().GetComponentInParent<WorldSimpleObject>()) {
        const WSOType type = simple->wso_type;
        const bool of_the_shell =
            type == WSOType::WallStraight || type == WSOType::WallCorner || type == WSOType::Floor;
        return of_the_shell ? nullptr : &simple->object();
    }
    const auto* part = collider.object().GetComponentInParent<WorldObjectPart>();
    return part ? &part->object() : nullptr;
}

}  // namespace

DungeonRoomInteriorEditor::Walls DungeonRoomInteriorEditor::GenerateInteriorMatrix(
    std::span<WorldSimpleObject* const> simple_objects) const {
    // A negative size would turn into a huge count, so it is raised to 0.
    Walls walls(std::max(room_width, 0), std::vector<bool>(std::max(room_height, 0)));
    for (const WorldSimpleObject* simple : simple_objects) {
        // Rounds down, so that a piece at 3.5 marks cell 3.
        const auto [x, y] = IntVector2::Nearest(glm::floor(glm::vec2(simple->object().local_position())));
        const bool inside = x >= 0 && x < room_width && y >= 0 && y < room_height;
        // Corners and floors leave their cell false, which breaks a run of wall in
        // FindPossibleEnters.
        if (inside && simple->wso_type == WSOType::WallStraight) walls[x][y] = true;
    }
    return walls;
}

DungeonRoomInteriorEditor::Enters DungeonRoomInteriorEditor::FindPossibleEnters(const Walls& walls,
                                                                                int corridor_width) const {
    if (corridor_width < 1) return LogError("Corridor width can not be less than 1!"), Enters();
    // A side needs a corner at each end besides the doorway, so a width of 3 takes 5 cells. The
    // longer side decides here; a shorter one that is too small just ends up with an empty list.
    if (std::max(room_width, room_height) < corridor_width + 2)
        return LogError("Corridor width can not be more than (room_height/2 - 1)! ", corridor_width),
               Enters();
    Enters enters;
    for (const DungeonSide side : DUNGEON_SIDES) {
        // The end of this side with the lowest coordinates; the walk goes up or to the right from
        // there.
        const IntVector2 corner{side == DungeonSide::Right ? room_width - 1 : 0,
                                side == DungeonSide::Up ? room_height - 1 : 0};
        std::vector<IntVector2>& found = enters.emplace_back().list;
        int straight = 0;
        // Leaves out the first and the last cell, which are the corners of the room.
        for (int i = 1; i < Along({room_width, room_height}, Across(side)) - 1; ++i) {
            const IntVector2 cell = corner + Across(side) * i;
            straight = walls.at(cell.x).at(cell.y) ? straight + 1 : 0;
            // Each cell that completes a long enough run adds the doorway that ends there, so
            // doorways may overlap. With a width of 3 and walls at 1 to 5, cells 3, 4 and 5 add
            // entrances at 1, 2 and 3.
            if (straight >= corridor_width) found.push_back(cell - Across(side) * (corridor_width - 1));
        }
    }
    CheckPossibleEntersWithColliders(enters, corridor_width);
    return enters;
}

void DungeonRoomInteriorEditor::CheckPossibleEntersWithColliders(Enters& enters, int corridor_width) const {
    OptimizedCollider2D::InitAll(object());
    std::string text = "Removed wrong enter: ";
    for (const DungeonSide side : DUNGEON_SIDES) {
        std::string removed;
        // Needs a list for every side, as at() throws otherwise; FindPossibleEnters has added them
        // all before it calls this.
        std::erase_if(enters.at(static_cast<std::size_t>(side)).list, [&](IntVector2 enter) {
            const bool blocked = IsBlocked(side, enter, corridor_width);
            if (blocked) removed += enter.ToString();
            return blocked;
        });
        text += engine::Join("\n", side, ": ", removed.empty() ? "None" : removed);
    }
    LogInfo(text);
}

bool DungeonRoomInteriorEditor::IsBlocked(DungeonSide side, IntVector2 enter, int corridor_width) const {
    const auto in_world = [&](glm::vec2 cell) {
        return glm::vec2(object().position()) + cell * VornConsts::GRID_SIZE_VECTOR2;
    };
    const float depth = side == DungeonSide::Down ? DOWN_CHECK_COLLIDER_DEPTH : CHECK_COLLIDER_DEPTH;
    const glm::vec2 from = in_world(enter.ToVector2());
    // Spans the doorway's length and reaches into the room, against Ahead. At the bottom, an
    // entrance at (2, 0) with a width of 3 is checked from (2, 0) to (4, 1.25), in cells.
    const glm::vec2 to =
        in_world((enter + Across(side) * (corridor_width - 1)).ToVector2() - Ahead(side).ToVector2() * depth);

    std::string blockers;
    int count = 0;
    // On the right and upper sides the depth leads to smaller coordinates, so the corners of the
    // area have to be sorted.
    const engine::Rect area{glm::min(from, to), glm::max(from, to)};
    for (const engine::Collider* collider :
         engine::Physics::Find(engine::Shape::Box(area), VornConsts::WALLS_MASK)) {
        const SceneObject* blocker = BlockerOf(*collider);
        if (!blocker) continue;
        blockers += engine::Join("\n", blocker->name(), "=>", collider->object().name());
        // Counts colliders, not objects: one object with two of them is counted and named twice.
        ++count;
    }
    if (count > 0) {
        LogInfo("(", from.x, ", ", from.y, ") (", to.x, ", ", to.y, "):: Found ", count,
                " overlaping colliders: ", blockers);
    }
    return count > 0;
}

// Looks at the lower bounds alone; an object beyond the right or upper border passes, and so does
// a room without objects.
bool DungeonRoomInteriorEditor::IsCorrectCoords() const {
    return std::ranges::all_of(
        object().GetComponentsInChildren<WorldGameObject>(Among::All), [](const auto* wgo) {
            return wgo->object().local_position().x >= 0 && wgo->object().local_position().y >= 0;
        });
}

// Appends to the log, so lines of an earlier call stay in front. A width at which all sides have
// an entrance adds nothing.
void DungeonRoomInteriorEditor::PreparePossibleEntersLog(const DungeonRoomInterior& asset) {
    for (int width = DungeonRoomInterior::NARROWEST; width <= DungeonRoomInterior::WIDEST; ++width) {
        std::string shut;
        for (const DungeonSide side : DUNGEON_SIDES) {
            if (asset.GetPossibleEnters(side, width).empty()) shut += engine::Join(" ", side);
        }
        if (!shut.empty()) possible_enters_log += engine::Join(width, ".", shut, ";\n");
    }
}
