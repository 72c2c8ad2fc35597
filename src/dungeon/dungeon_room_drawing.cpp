// Turns the entries of an interior into the objects of one room of a level.

#include <algorithm>
#include <cmath>
#include <optional>

#include "characters/mob_spawner.h"
#include "dungeon/dungeon_random.h"
#include "dungeon/dungeon_room_interior.h"
#include "dungeon/saved_dungeons_list.h"
#include "dungeon/tileset.h"
#include "foundation/extention_tools.h"
#include "map/world_map.h"
#include "world/look/round_and_sort_component.h"
#include "world/world_game_object.h"

using engine::SceneObject;
using WallType = Tileset::WallType;

namespace {

constexpr const char* SIMPLE_OBJECTS = "objects/WorldSimpleObjects/";
// How far a saved position may be from the entry's place and still count as the same object.
constexpr float SAME_PLACE = 0.1f;

// The corners at the first and the last cell of a doorway, by the side of the room.
constexpr std::pair<WallType, WallType> DOORPOSTS[] = {
    {WallType::CornerInUpRight, WallType::CornerInDownRight},
    {WallType::CornerInDownRight, WallType::CornerInDownLeft},
    {WallType::CornerInUpLeft, WallType::CornerInDownLeft},
    {WallType::CornerInUpRight, WallType::CornerInUpLeft},
};

// An entry with a chance of 1 or more takes no draw. Lowering a chance from 1 to 0.5 therefore
// adds a draw and shifts all later ones of the same seed.
bool IsThereByChance(const SerializedWGO& entry) {
    const float chance = entry.dungeon_object_chance.chance;
    if (chance >= 1) return true;
    // Without a seeded sequence the share comes from the engine, and nothing is counted.
    return (DungeonRandom::RandomIsInitialized() ? DungeonRandom::RandomFloat(0, 1)
                                                 : engine::RandomShare()) <= chance;
}

// Asks the template, before anything is placed. Only straight walls and corners give way to a
// doorway; floors and other simple objects stay as they are.
bool IsWall(const engine::Template& wso) {
    using enum WorldSimpleObject::WSOType;
    const auto* simple = wso.object().GetComponent<WorldSimpleObject>();
    return simple && (simple->wso_type == WallStraight || simple->wso_type == WallCorner);
}

Shared<engine::Template> LoadSimpleObject(const std::string& id) {
    const auto wso = engine::Resources::Load<engine::Template>(SIMPLE_OBJECTS + id);
    if (!wso) LogError("A room of the dungeon has the simple object \"", id, "\", which has no template");
    return wso;
}

void SetSorting(SceneObject& object, const SerializedWGO& entry) {
    auto* sorter = object.GetComponent<RoundAndSortComponent>();
    if (!sorter) return;
    sorter->grid_divider = entry.divider;
    sorter->floor_line = entry.floor_line;
}

// One room while it is drawn.
struct RoomDrawing {
    // All three refer to what one call of DrawRoom holds, so a RoomDrawing must not be kept beyond
    // it.
    const DungeonRoomInterior& interior;
    SceneObject& parent;
    const DungeonRoomInterior::Placing& placing;

    // The place below the parent: with an offset of (10, 4), an entry at (2.5, 1) stands at (12.5,
    // 5).
    glm::vec2 PlaceOf(const SerializedWGO& entry) const { return entry.coordinates + placing.offset; }

    // A missing list and an empty one both let everything be drawn. Otherwise an entry needs a
    // saved world object with its id at its place, offset included. Just DrawWorldObject asks
    // this; simple objects and spawners are drawn whatever was saved.
    bool HasStayed(const SerializedWGO& entry) const {
        if (!placing.saved_objs || placing.saved_objs->empty()) return true;
        return std::ranges::any_of(*placing.saved_objs, [&](const SavedDungeonObject& saved) {
            return saved.type == SavedDungeonObject::SavedDungeonObjectType::WGO && saved.name == entry.id &&
                   ExtentionTools::EqualsTo(saved.local_position, PlaceOf(entry), SAME_PLACE);
        });
    }

    void DrawWorldObject(const SerializedWGO& entry) const {
        std::string id = entry.id;
        // Doors are drawn without asking HasStayed, and their id is made to suit the room,
        // whichever of the two the entry has. In the first room dungeon_exit2 becomes
        // dungeon_exit; in any other room dungeon_exit becomes dungeon_exit2.
        if (id.find(DungeonRoomInterior::DOORS_CONTAINS_THIS_WORDS) != std::string::npos) {
            // The way down has the id of the way out, and a 2.
            if (id.ends_with('2')) id.pop_back();
            if (!placing.is_first_room) id += '2';
            if (placing.is_first_room && placing.enter_to_dunge)
                placing.enter_to_dunge->SetLocalPosition({PlaceOf(entry), 0});
        } else if (!HasStayed(entry)) {
            return;
        }
        // SpawnWGO is given the place in the world; below, the same place is set as a local one.
        const Ref<WorldGameObject> wgo = WorldMap::SpawnWGO(&parent, id, parent.ToWorld({PlaceOf(entry), 0}));
        if (!wgo) return;
        wgo->object().SetLocalPosition({PlaceOf(entry), 0});
        wgo->object().SetLocalScale(entry.local_scale);
        SetSorting(wgo->object(), entry);
        wgo->variation = entry.variation;
        wgo->variation_2 = entry.variation_2;
        // Ids and counts are paired by index, counts are rounded, and a missing count means 1. Two
        // ids with the single count 3 give three of the first and one of the second.
        for (std::size_t i = 0; i < entry.s_params.size(); ++i)
            wgo->AddToInventory(entry.s_params[i],
                                i < entry.f_params.size() ? RoundToInt(entry.f_params[i]) : 1);
        // Comes last, so that it works with the final variations and contents.
        wgo->Redraw();
    }

    // The corners count to the left and the right side.
    std::optional<DungeonSide> SideOf(IntVector2 cell) const {
        // The order of these checks decides the corners: in a room 10 wide and 8 high, (0, 0) is
        // Left while (4, 0) is Down. A cell off the border has no side.
        if (cell.x == 0) return DungeonSide::Left;
        if (cell.x == interior.room_width - 1) return DungeonSide::Right;
        if (cell.y == 0) return DungeonSide::Down;
        if (cell.y == interior.room_height - 1) return DungeonSide::Up;
        return {};
    }

    // What a doorway makes of the wall at this place: a corner, or Unknown for the opening.
    std::optional<WallType> DoorwayAt(glm::vec2 place) const {
        // Rounding down first puts a wall piece at 3.5 into cell 3; Nearest alone could pick its
        // neighbour.
        const IntVector2 cell = IntVector2::Nearest({std::floor(place.x), std::floor(place.y)});
        const std::optional<DungeonSide> side = SideOf(cell);
        if (!side) return {};
        const int last = placing.enter_thickness - 1;
        for (const IntVector2 enter : placing.enters_coords) {
            // Measures how far the cell is from the doorway's first cell along the wall. With a
            // thickness of 3 and an entrance at (4, 0) on the lower side, cells 4 and 6 become the
            // posts and 5 the opening.
            const int along = Along(cell - enter, Across(*side));
            // A distance in the other direction means that the doorway is on another line, such as
            // the opposite wall.
            if (Along(cell - enter, Ahead(*side)) != 0 || along < 0 || along > last) continue;
            // The side's number is the index, so the rows of DOORPOSTS have to keep the order of
            // DungeonSide.
            const auto [first_post, last_post] = DOORPOSTS[static_cast<int>(*side)];
            return along == 0 ? first_post : along == last ? last_post : WallType::Unknown;
        }
        return {};
    }

    void DrawSimpleObject(const SerializedWGO& entry) const {
        const Shared<engine::Template> wso = LoadSimpleObject(entry.id);
        if (!wso) return;
        // Takes the coordinates without the offset, because entrances are counted in cells of the
        // room too.
        const std::optional<WallType> doorway = IsWall(*wso) ? DoorwayAt(entry.coordinates) : std::nullopt;
        // A doorway is found only where there are entrances, and for those DrawRoom has already
        // replaced a null tileset with the default one.
        const Tileset::Tile tile = doorway ? placing.tileset->GetTileTemplate(*doorway) : Tileset::Tile{wso};
        SceneObject* placed = tile.PlaceAt(parent, PlaceOf(entry));
        if (!placed) return;
        SetSorting(*placed, entry);
        // The scale in the entry was meant for the wall piece, so a tile that replaces it keeps
        // its own.
        if (!doorway) placed->SetLocalScale(entry.local_scale);
    }

    MobSpawner* DrawSpawner(const SerializedWGO& entry) const {
        SceneObject* placed = Tileset::Tile{LoadSimpleObject(entry.id)}.PlaceAt(parent, PlaceOf(entry));
        MobSpawner* spawner = placed ? placed->GetComponent<MobSpawner>() : nullptr;
        // Nothing placed and nothing to spawn with both end in nullptr. Just the second is logged
        // here, since LoadSimpleObject has reported a missing template.
        if (!spawner) {
            if (placed) LogError("Can not Instantiate new MobSpawner!");
            return nullptr;
        }
        SetSorting(*placed, entry);
        // Where the entry gives no chance or id, the values of the template remain.
        if (!entry.f_params.empty()) spawner->chance_to_spawn = entry.f_params.front();
        if (!entry.s_params.empty()) spawner->spawner_id = entry.s_params.front();
        return spawner;
    }
};

}  // namespace

// Goes through the entries in their stored order, and each chance below 1 takes its draw on the
// way. Reordering interior_objects therefore changes what a saved seed builds. The placing is a
// copy, so the default tileset can be put into it without touching the caller's.
std::vector<Ref<MobSpawner>> DungeonRoomInterior::DrawRoom(SceneObject& parent, Placing placing) const {
    LogInfo("#dgen# Drawing room ", name, "[", preset_name, "];\n offset = (", placing.offset.x, ", ",
            placing.offset.y, ");\n enter_coords.Count = ", placing.enters_coords.size(), ";\n",
            placing.saved_objs ? engine::Join(" saved_objs.Count = ", placing.saved_objs->size())
                               : " saved_objs is NULL!");
    if (!placing.tileset && !placing.enters_coords.empty()) {
        LogError("Tileset is null!");
        placing.tileset = Tileset::LoadDefault();
    }
    const RoomDrawing room{*this, parent, placing};
    std::vector<Ref<MobSpawner>> spawners;
    for (const SerializedWGO& entry : interior_objects) {
        // Before anything else, so that what is gone takes its draw too.
        if (!IsThereByChance(entry)) continue;
        switch (entry.obj_type) {
            case SerializedWGO::WorldObjectType::WGO:
                room.DrawWorldObject(entry);
                break;
            case SerializedWGO::WorldObjectType::WSO:
                room.DrawSimpleObject(entry);
                break;
            case SerializedWGO::WorldObjectType::MobSpawner:
                // Spawners that couldn't be made are left out, so the answer holds no null.
                if (MobSpawner* spawner = room.DrawSpawner(entry)) spawners.emplace_back(spawner);
                break;
            default:
                LogError("WorldObjectType of ", entry.id, " is Unknown!");
        }
    }
    return spawners;
}
