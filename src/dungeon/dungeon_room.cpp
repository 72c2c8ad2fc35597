/*
 * Turns a SerializedRoom, which may leave classes open, into a DungeonRoom with a loaded interior.
 * The container keeps two forms of its rooms_list: _listed in the given order, and
 * _rooms_dictionary, grouped so that any kind is one unbroken stretch. GetRoom and
 * TryChangeRoomInterior reach it through Catalogue, which loads and fills it first, since GetRooms
 * answers nothing until then. Open classes are settled by DungeonRandom, so the order of both
 * lists and the number of draws decide which level a seed gives.
 */
#include "dungeon/dungeon_room.h"

#include <algorithm>
#include <cstdlib>

#include "dungeon/dungeon_random.h"
#include "engine/core/per_run.h"
#include "engine/resources/resources.h"
#include "foundation/lists.h"

namespace {

using Entry = DungeonRoomsContainer::Entry;

// Every try costs a counted draw, so another limit can shift all draws that come after a search
// that runs to its end.
constexpr int DRAWS_FOR_ANOTHER_INTERIOR = 25;
// Biome, type, size and name, each within the one before.
constexpr int ALL_CLASSES = 4;

engine::PerRun<Shared<DungeonRoomsContainer>> catalogue;

// Counting stops at the first open class and ignores what follows: a kind with a biome, no type
// and a size of Small gives 1.
int GivenClasses(const SerializedRoom& kind) {
    if (kind.biom_type == DungeonRoomInterior::BiomType::Unknown) return 0;
    if (kind.room_type.empty()) return 1;
    if (kind.room_size == DungeonRoomInterior::RoomSize::Unknown) return 2;
    return kind.preset_name.empty() ? 3 : ALL_CLASSES;
}

// Only the shared beginning counts. Two rooms of one size but of different types have 1 in common,
// not 2.
int CommonClasses(const SerializedRoom& a, const SerializedRoom& b) {
    if (a.biom_type != b.biom_type) return 0;
    if (a.room_type != b.room_type) return 1;
    if (a.room_size != b.room_size) return 2;
    return a.preset_name != b.preset_name ? 3 : ALL_CLASSES;
}

// The catalogue, ready to be asked.
const DungeonRoomsContainer* Catalogue() {
    // Has to come before NeedFillDictionary, which also answers true when there is no container.
    if (!DungeonRoomsContainer::me()) {
        LogError("Rooms Container is null!");
        return nullptr;
    }
    if (DungeonRoomsContainer::NeedFillDictionary()) DungeonRoomsContainer::FillRoomsDict();
    return catalogue->get();
}

}  // namespace

TYPE(SerializedRoom);
TYPE(DungeonRoomsContainer, engine::Asset);

bool SerializedRoom::is_exact() const { return GivenClasses(*this) == ALL_CLASSES; }

std::optional<DungeonRoom> SerializedRoom::GetRoom() const {
    const DungeonRoomsContainer* rooms = Catalogue();
    if (!rooms) return {};
    Shared<DungeonRoomInterior> interior;
    if (!is_exact()) {
        if (const Entry* drawn = rooms->GetRandomRoomName(*this)) interior = drawn->interior();
    } else {
        // GetRooms ignores the name, so it yields all rooms of this biome, type and size, and the
        // name is sought among them. A listed room shares the interior its entry has loaded; an
        // unlisted one is loaded straight from its path. Neither takes a draw.
        const std::span<const Entry> alike = rooms->GetRooms(*this);
        const auto listed = std::ranges::find(
            alike, preset_name, [](const Entry& entry) -> auto& { return entry.room.preset_name; });
        interior = listed != alike.end() ? listed->interior() : DungeonRoomInterior::GetRoomInterior(*this);
    }
    if (interior) return DungeonRoom(std::move(interior), *this);
    LogError("Can not create DungeonRoom: Room interor is null!");
    return {};
}

// ---- The catalogue ----

const Shared<DungeonRoomInterior>& DungeonRoomsContainer::Entry::interior() const {
    // A failed load leaves this null, so the next call tries again. The entries of _listed and of
    // the dictionary are copies, and each remembers its own interior.
    if (!loaded) loaded = DungeonRoomInterior::GetRoomInterior(room);
    return loaded;
}

Shared<DungeonRoomsContainer> DungeonRoomsContainer::me() {
    // A load that fails leaves the catalogue null and is tried again at the next call.
    if (!*catalogue)
        catalogue = engine::Resources::Load<DungeonRoomsContainer>("Dungeon/Rooms/DungeonRoomsContainer");
    return *catalogue;
}

// An empty dictionary counts as filled; it is the optional that tells. True can also mean that
// there is no container.
bool DungeonRoomsContainer::NeedFillDictionary() {
    if (me()) return !(*catalogue)->_rooms_dictionary;
    LogError("Can not fill rooms dictionary: Container is null!!!");
    return true;
}

// When called on a filled catalogue it builds both lists anew, which invalidates the spans and
// Entry pointers handed out before.
void DungeonRoomsContainer::FillRoomsDict() {
    if (NeedFillDictionary() && !me()) return;
    DungeonRoomsContainer& self = **catalogue;
    std::vector<Entry> grouped;
    self._listed.clear();
    for (const SerializedRoom& room : self.rooms_list) {
        // Duplicates stay in this list, so a draw without a biome counts a room listed twice as
        // two choices.
        self._listed.push_back({room});
        // Behind the last of those that are most like it.
        const auto likeness = [&](const Entry& other) { return CommonClasses(room, other.room); };
        // The search runs backwards, so among equals it finds the last one, and base() is the
        // place right behind it. With A/x/Small, A/y/Small, B/x/Small in the list, a new A/x/Big
        // has 2, 1 and 0 in common and goes in second. A new biome has 0 with all of them and goes
        // to the end.
        const auto nearest = std::ranges::max_element(grouped.rbegin(), grouped.rend(), {}, likeness);
        if (nearest != grouped.rend() && likeness(*nearest) == ALL_CLASSES) {
            LogError("Found dublicate room name: ", room.preset_name);
        } else {
            grouped.insert(nearest.base(), {room});
        }
    }
    self._rooms_dictionary = std::move(grouped);
    LogInfo("Filled Rooms Dictionary.");
}

std::span<const Entry> DungeonRoomsContainer::GetRooms(const SerializedRoom& kind) const {
    // The name is left out on purpose of the comparison: a kind with all four classes is treated
    // as one with three.
    const int given = std::min(GivenClasses(kind), ALL_CLASSES - 1);
    if (given == 0 || !_rooms_dictionary) return {};
    const auto fits = [&](const Entry& entry) { return CommonClasses(kind, entry.room) >= given; };
    // The grouping makes the fitting entries neighbours, so the first one and the first misfit
    // after it bound them all. If nothing fits, both are the end and the span is empty.
    const auto first = std::ranges::find_if(*_rooms_dictionary, fits);
    return {first, std::find_if_not(first, _rooms_dictionary->end(), fits)};
}

std::span<const Entry> DungeonRoomsContainer::GetChoices(const SerializedRoom& kind) const {
    return GivenClasses(kind) == 0 ? std::span(_listed) : GetRooms(kind);
}

const Entry* DungeonRoomsContainer::GetRandomRoomName(const SerializedRoom& kind) const {
    const std::span<const Entry> choices = GetChoices(kind);
    if (choices.empty()) return nullptr;
    // The upper bound of RandomInt is exclusive, so the index stays within the choices.
    return &choices[static_cast<std::size_t>(DungeonRandom::RandomInt(0, static_cast<int>(choices.size())))];
}

// ---- A room ----

DungeonRoom::DungeonRoom(Shared<DungeonRoomInterior> interior, const SerializedRoom& given)
    : room_interior(std::move(interior)), _given(&given) {}

bool DungeonRoom::IsFreeEnter(IntVector2 enter, int corridor_width) const {
    return std::ranges::none_of(enters_coords, [&](IntVector2 used) {
        // In a shared row or column one part is 0, so the sum is the distance. For a width of 3, a
        // doorway fills cells 0 to 2: a distance of 3 would touch it and is refused, 4 leaves cell
        // 3 as wall.
        const IntVector2 way = used - enter;
        return (way.x == 0 || way.y == 0) && std::abs(way.x + way.y) <= corridor_width;
    });
}

bool DungeonRoom::TryChangeRoomInterior(DungeonSide direction, int corridor_width,
                                        std::span<const DungeonRoom> blacklist) {
    if (is_placed || !enters_coords.empty()) return false;
    // The present interior is noted as unfit even if no other is found, so later calls won't
    // return to it.
    _wrong_room_interiors.push_back(room_interior);
    const DungeonRoomsContainer* rooms = Catalogue();
    // An empty GetRooms also covers a kind without a biome, which therefore keeps its interior.
    // Past this line GetRandomRoomName has a choice and can't answer nullptr.
    if (!rooms || _given->is_exact() || rooms->GetRooms(*_given).empty()) return false;
    // Draws can repeat, so running out of tries doesn't prove that no other interior would fit.
    // Refused draws are counted too.
    for (int i = 0; i < DRAWS_FOR_ANOTHER_INTERIOR; ++i) {
        const Shared<DungeonRoomInterior>& other = rooms->GetRandomRoomName(*_given)->interior();
        if (!other) return false;
        if (other->GetPossibleEnters(direction, corridor_width).empty() ||
            Contains(_wrong_room_interiors, other) ||
            std::ranges::count(blacklist, other, &DungeonRoom::room_interior)) {
            continue;
        }
        room_interior = other;
        return true;
    }
    return false;
}
