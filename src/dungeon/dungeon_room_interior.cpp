/*
 * Loads a hand-made interior by the path its record spells out, and answers where corridors may
 * enter it. The entrances lie in one member for each corridor width, and EntersFor picks the
 * member for reading and writing alike. Within it, the side's number is the index of the list. The
 * size of a room is worked out from its objects and classed by its longer side.
 */
#include "dungeon/dungeon_room_interior.h"

#include <algorithm>
#include <cmath>

#include "data/item.h"
#include "dungeon/dungeon_room.h"
#include "engine/resources/resources.h"

namespace {

using Interior = DungeonRoomInterior;

// The lists for such corridors, or nullptr.
Interior::Enters Interior::*EntersFor(int corridor_width) {
    // The index is the width less NARROWEST, so 5 picks the third, possible_enters_5. A change of
    // NARROWEST or WIDEST needs the same change here.
    constexpr Interior::Enters Interior::*LISTS[] = {
        &Interior::possible_enters_3, &Interior::possible_enters_4, &Interior::possible_enters_5,
        &Interior::possible_enters_6, &Interior::possible_enters_7};
    const bool known = corridor_width >= Interior::NARROWEST && corridor_width <= Interior::WIDEST;
    return known ? LISTS[corridor_width - Interior::NARROWEST] : nullptr;
}

}  // namespace

TYPE(DungeonObjectChance);
TYPE(SerializedWGO);
TYPE(DungeonRoomInterior, engine::Asset);

Shared<DungeonRoomInterior> DungeonRoomInterior::GetRoomInterior(const SerializedRoom& room) {
    const auto interior = engine::Resources::Load<DungeonRoomInterior>(engine::Join(
        "Dungeon/Rooms/", room.biom_type, "/", room.room_type, "/", room.room_size, "/", room.preset_name));
    if (!interior) {
        LogError("Failed to load room: {biom: ", room.biom_type, ", type: ", room.room_type,
                 ", size: ", room.room_size, ", name: ", room.preset_name, "}");
    }
    return interior;
}

DungeonRoomInterior::RoomSize DungeonRoomInterior::GetRoomSize(int width, int height) {
    // The number of limits reached is the value of the size: 12 by 9 reaches 8 and 11, which makes
    // 2, Medium. Below 8 it is Tiny, from 17 on Huge. This relies on the sizes being numbered from
    // 0 in rising order.
    const int limits[] = {TINY_ROOM, SMALL_ROOM, MEDIUM_ROOM, BIG_ROOM};
    return static_cast<RoomSize>(
        std::ranges::count_if(limits, [&](int limit) { return std::max(width, height) >= limit; }));
}

// An unknown width and a side without a list both give an empty span. The span points into this
// interior, so replacing the lists of that width invalidates it.
std::span<const IntVector2> DungeonRoomInterior::GetPossibleEnters(DungeonSide side,
                                                                   int corridor_width) const {
    const auto lists = EntersFor(corridor_width);
    const auto index = static_cast<std::size_t>(side);
    if (!lists || index >= (this->*lists).size()) return {};
    return (this->*lists)[index].list;
}

void DungeonRoomInterior::SetPossibleEnters(Enters enters, int corridor_width) {
    // Brings the lists to one for each side, adding empty ones or dropping extra ones. For a width
    // outside 3 to 7 nothing is stored.
    enters.resize(DUNGEON_SIDES.size());
    if (const auto lists = EntersFor(corridor_width)) this->*lists = std::move(enters);
}

bool DungeonRoomInterior::HaveAnyPossibleEnter() const {
    for (int width = NARROWEST; width <= WIDEST; ++width) {
        if (HaveAnyPossibleEnter(width)) return true;
    }
    return false;
}

bool DungeonRoomInterior::HaveAnyPossibleEnter(int corridor_width) const {
    // An unknown width is answered as if it were the narrowest, whereas GetPossibleEnters gives
    // nothing for it.
    if (!EntersFor(corridor_width)) {
        LogError("Rooms have no entrances for a corridor width of ", corridor_width);
        corridor_width = NARROWEST;
    }
    return std::ranges::any_of(
        DUNGEON_SIDES, [&](DungeonSide side) { return !GetPossibleEnters(side, corridor_width).empty(); });
}

void DungeonRoomInterior::RecalcHeightAndWidth() {
    room_width = room_height = 0;
    for (const SerializedWGO& entry : interior_objects) {
        // An object at 4.5 makes the room 6 wide, one at 4 makes it 5. Without objects the size is
        // 0 by 0.
        room_width = std::max(room_width, engine::ToInt(std::ceil(entry.coordinates.x) + 1));
        room_height = std::max(room_height, engine::ToInt(std::ceil(entry.coordinates.y) + 1));
    }
}
