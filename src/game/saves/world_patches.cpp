/*
 * Edits the placed objects of a running world from fixed tables, and switches a yearly feast on
 * and off by date. Additions go through Add, which fills an item with the row's state and spawns
 * the object with it; removals and moves name an object by id and position. GlobalEventsCheck
 * builds the feast and calls Process, which compares the date with the player's parameter and runs
 * a script when the two disagree. All of it works on MainGame::me and WorldMap, so the main game
 * with its world root and player has to exist before.
 */
#include "game/saves/world_patches.h"

#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/world_map.h"
#include "world/world_game_object.h"

namespace {

using Ids = std::vector<std::string>;

// An object to be put into the world, with what its item says.
struct Addition {
    const char* id;
    glm::vec2 at;
    const char* tag = "";
    // True writes a "damage" parameter of 0 into the item; false doesn't set the parameter at all.
    bool has_damage = false;
    float hp = 0;
    int slots = 0;
    // Text that Item::FromText reads, such as "3 zombie_juise"; null adds no goods. A row that
    // sets it gives slots as well.
    const char* holds = nullptr;
    int linked_id = -1;
};

// What stands at a place, as whichever of these it has become.
struct Removal {
    Ids ids;
    glm::vec2 at;
};

// A tree may have been felled or be growing back by the time the patch runs. Tree("tree_1_3")
// gives tree_1_3, tree_1_3_stump, tree_spawner and tree_micro, so one row covers these states.
Ids Tree(const std::string& id) { return {id, id + "_stump", "tree_spawner", "tree_micro"}; }
Ids Flower(const std::string& id) { return {"flower_spawner", id}; }

// Designated initializers must follow the order of the fields in Addition. What a row leaves out
// takes the default there, so garden_of_stones_place gets hp 0, no slots and linked_id -1.
const Addition ADDED_IN_1100[] = {
    {.id = "garden_of_stones_place", .at = {3984, 288}},
    {.id = "steep_yellow_blockage_R_o", .at = {2352, 2112}, .tag = "steep_yellow_blockage_R_o"},
    {.id = "tree_1_1", .at = {-712, 5832}, .has_damage = true, .hp = 25},
    {.id = "tree_tiny_3", .at = {-608, 5312}, .has_damage = true, .hp = 20},
    {.id = "steep_stone", .at = {-4080, 6672}, .tag = "steep_stone"},
    {.id = "mine_zombie", .at = {-2400, 7008}, .tag = "mine_zombie"},
    {.id = "tree_big_sawmill", .at = {1584, 3936}, .tag = "tree_big_sawmill"},
    {.id = "zombie_sawmill_unfinished_placer", .at = {1820, 3708}, .tag = "zombie_sawmill_unfinished_placer"},
    {.id = "hatch", .at = {17628, -12972}},
    {.id = "teleport_point", .at = {17556, -12972}, .tag = "tp_storage_hatch_2_b", .has_damage = true},
    {.id = "teleport_hatch", .at = {17556, -12960}, .tag = "tp_mortuary_hatch_2_b_"},
    {.id = "blockage_H_high", .at = {10992, -9840}, .has_damage = true},
    {.id = "dungeon_stairs", .at = {13920, -10080}, .has_damage = true},
    {.id = "wall_cellar_1tile", .at = {11808, -10080}, .tag = "cellar_porter_station"},
    {.id = "bookcase_F_broken_custom_zombie",
     .at = {7872, -8064},
     .tag = "bookcase_F_broken_custom_zombie",
     .slots = 5,
     .holds = "3 zombie_juise"},
    {.id = "teleport_point", .at = {13920, -10128}, .tag = "tp_mortuary_hatch_2_b", .has_damage = true},
    {.id = "teleport_inside",
     .at = {13920, -10044},
     .tag = "tp_storage_hatch_2_b_",
     .has_damage = true,
     .linked_id = 0},
    {.id = "zombie_in_mortuary", .at = {8064, -8064}, .tag = "zombie_in_mortuary", .hp = 1},
};

const Removal REMOVED_IN_1100[] = {
    {{"fence_stone_h"}, {5484, -714}},         {{"stone_ore"}, {-3996, 6672}},
    {Tree("tree_1_3"), {5080, -576}},          {{"bush_1_berry"}, {2016, 3864}},
    {{"bush_3_berry"}, {1776, 3672}},          {{"bush_5"}, {-2628, 7104}},
    {Tree("tree_2_6"), {1248, 3360}},          {Tree("tree_2_5"), {1344, 3384}},
    {{"tree_tiny_2"}, {1446, 3396}},           {{"tree_tiny_1"}, {1404, 3288}},
    {{"tree_tiny_3"}, {1530, 3516}},           {Tree("tree_3_3"), {1284, 3576}},
    {Tree("tree_2_4"), {1368, 3780}},          {Tree("tree_1_3"), {1464, 3640}},
    {Flower("flower_small_2"), {2112, 4044}},  {Flower("flower_small_2"), {1560, 3816}},
    {Flower("flower_small_2"), {1632, 3504}},  {Flower("flower_small_9"), {1668, 3876}},
    {Flower("flower_small_6"), {1632, 3804}},  {Flower("flower_small_6"), {1608, 3612}},
    {Flower("flower_small_3"), {1692, 3780}},  {Tree("tree_1_1"), {-808, 5776}},
    {{"tree_tiny_3"}, {-768, 5376}},           {Flower("flower_small_2"), {-784, 5224}},
    {{"steep_coal"}, {-2400, 7104}},           {{"tree_tiny_1"}, {-1672, 5216}},
    {Flower("flower_small_2"), {-1896, 5224}}, {Flower("flower_small_8"), {-1968, 5152}},
    {Flower("flower_small_5"), {-1272, 5184}}, {Flower("flower_small_2"), {-1088, 5208}},
    {Flower("flower_small_3"), {-1040, 5176}}, {Flower("flower_small_9"), {-976, 5200}},
    {Flower("flower_small_3"), {1476, 4464}},  {Flower("flower_small_9"), {912, 4512}},
    {Flower("flower_small_9"), {780, 4536}},   {Flower("flower_small_3"), {720, 4548}},
    {{"tree_tiny_3"}, {1542, 4560}},           {Flower("flower_small_2"), {-712, 5000}},
};

// Read by both feast scripts: one puts these rows up, the other deletes by the same id and
// position. If a row is moved or renamed, a world that was decorated by the old row no longer
// matches it when the feast ends. The values go by position, so id and at must stay the first two
// fields of Addition.
const Addition DECORATIONS[] = {
    {"helloween_lantern_5", {4344, -108}},     {"helloween_lantern_2", {3580, -1720}},
    {"helloween_lantern_3", {3324, -1708}},    {"helloween_gate", {16992, -1364}},
    {"helloween_lantern_3", {17112, -1212}},   {"helloween_ghost_1", {17680, -1224}},
    {"helloween_scarecrow_1", {17592, -1292}}, {"helloween_scarecrow_1", {17964, -1292}},
    {"helloween_decor_1", {19216, -1272}},     {"helloween_scarecrow_1", {16696, -404}},
    {"helloween_scarecrow_3", {14240, -1376}}, {"helloween_ghost_1", {14632, -1476}},
    {"helloween_decor_1", {14968, -960}},      {"helloween_decor_1", {14920, -1728}},
    {"helloween_scarecrow_1", {15100, -3248}}, {"helloween_scarecrow_2", {15360, -3252}},
    {"helloween_lantern_5", {15552, -2296}},   {"helloween_ghost_1", {15512, -2296}},
    {"helloween_decor_1", {14108, 1200}},      {"helloween_lantern_2", {13616, 1292}},
    {"helloween_lantern_4", {16952, -396}},    {"helloween_lantern_3", {18012, -2820}},
    {"helloween_scarecrow_3", {5312, -1416}},  {"helloween_scarecrow_1", {3836, -260}},
    {"helloween_scarecrow_2", {6716, 208}},    {"helloween_lantern_4", {16096, -1464}},
    {"helloween_lantern_2", {15672, -1528}},   {"helloween_lantern_1", {11692, -592}},
    {"helloween_lantern_5", {25344, -1812}},   {"helloween_ghost_1", {25824, -1880}},
    {"helloween_lantern_1", {4368, -700}},     {"helloween_lantern_5", {15240, -2328}},
    {"helloween_lantern_5", {16744, -1304}},   {"helloween_lantern_1", {4944, -1860}},
};

// Skips a row whose id has no definition, so the rest of the table still goes in. The item is
// filled completely first, because RestoreSavedInventory at the end is what carries its values to
// the new object.
void Add(const Addition& row) {
    if (!IHasExecute::CanAdd(row.id)) return;
    const ItemPtr state = Item::Make(row.id, -1);
    state->linked_id = row.linked_id;
    state->SetInventorySize(row.slots);
    if (row.has_damage) state->SetParam("damage", 0);
    state->SetParam("hp_inited", 0);
    state->set_hp(row.hp);
    state->set_durability(1);
    if (row.holds) {
        const ItemPtr goods = ItemPtr::Make();
        goods->FromText(row.holds);
        state->AddItem(goods);
    }
    WorldMap::SpawnWGO(MainGame::me->world_root, row.id, row.at, row.tag)->RestoreSavedInventory(state);
}

// A fixed date wins even in a repeatable run; the device's clock is asked last. The first star
// reaches the optional of this run, the second the date in it.
DateTime Now() {
    if (*GlobalEventBase::fixed_now) return **GlobalEventBase::fixed_now;
    return engine::Time::repeatable() ? DateTime({2020, 6, 1}) : DateTime::Now();
}

// Moves a date by whole years and keeps its month, day and time: 29 October 2018 with year 2020 is
// moved by 24 months to 29 October 2020.
DateTime InYear(const DateTime& moment, int year) {
    return moment.PlusMonths(12 * (year - moment.ToParts().year));
}

}  // namespace

bool IHasExecute::CanAdd(const std::string& obj_id) {
    if (GameBalance::me()->GetDataOrNull<ObjectDefinition>(obj_id)) return true;
    LogInfo("World patch: there is no object \"", obj_id, "\" in this world");
    return false;
}

void Scene1037_To_Scene1100::Execute() {
    for (const Addition& row : ADDED_IN_1100) Add(row);
    for (const Removal& row : REMOVED_IN_1100) WorldMap::DeleteWGO(row.ids, row.at, "");
    // Both halves of the passage shift by 96 in x, one cell of the grid, and keep their y. They
    // have to move together.
    WorldMap::MoveWGO({"teleport_point"}, {17328, -13212}, "tp_storage_b", {17424, -13212});
    WorldMap::MoveWGO({"teleport_inside"}, {17328, -13236}, "tp_storage_a_", {17424, -13236});
}

void Scene1100_To_SceneHelloween::Execute() {
    for (const Addition& row : DECORATIONS) Add(row);
}

void SceneHelloween_To_Scene1100::Execute() {
    for (const Addition& row : DECORATIONS) {
        // Add has skipped the ids without a definition, so there is nothing of theirs to take
        // down.
        if (CanAdd(row.id)) WorldMap::DeleteWGO({row.id}, row.at, "");
    }
}

// Start and end are each moved into the current year and compared strictly. For 29 October and 14
// days in 2020, the feast is on between 29 October and 12 November. Since both land in the same
// year, the window must not run past New Year.
bool GlobalEventBase::IsProperTimeForEvent() const {
    // A double, so that the product with the days isn't computed in int, which 25 days in
    // milliseconds would overflow.
    constexpr double DAY = 24 * 60 * 60 * 1000;
    // Read once, so that the year and both comparisons belong to the same moment.
    const DateTime now = Now();
    const int year = now.ToParts().year;
    return InYear(event_start_time, year) < now &&
           now < InYear(event_start_time.PlusMilliseconds(event_duration * DAY), year);
}

// Acts only on a change: 0 within the window starts the feast, 1 outside it ends it. Calling it
// again in the same state does nothing, so decorations aren't put up twice. A parameter with
// another value leads to neither.
void GlobalEventBase::Process() const {
    const int state = MainGame::me->player->GetParamInt(game_res);
    const bool is_time = IsProperTimeForEvent();
    if (is_time && state == 0) OnStartEvent();
    if (!is_time && state == 1) OnFinishEvent();
}

// The parameter is set after the script. Should the script throw, it stays 0 and a later Process
// tries the start again.
void GlobalEventBase::OnStartEvent() const {
    if (on_start_script) on_start_script->Execute();
    MainGame::me->player->SetParam(game_res, 1);
    LogInfo("#gevent# Started global event \"", game_res, "\"");
}

void GlobalEventBase::OnFinishEvent() const {
    if (on_finish_script) on_finish_script->Execute();
    MainGame::me->player->SetParam(game_res, 0);
    LogInfo("#gevent# Finished global event \"", game_res, "\"");
}

// The year 2018 has no effect on later years, as only month, day and length count. The name
// "halloween" is the player's parameter, so changing it loses track of a feast that is already on.
void GameSave::GlobalEventsCheck() {
    GlobalEventBase{"halloween", DateTime({2018, 10, 29}), 14, Shared<Scene1100_To_SceneHelloween>::Make(),
                    Shared<SceneHelloween_To_Scene1100>::Make()}
        .Process();
}
