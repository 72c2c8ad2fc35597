// Zombies at benches, in the player's hands, and on the road.

#include "characters/porter_station.h"
#include "characters/worker.h"
#include "characters/yard.h"
#include "crafting/craft_component.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/physics/box_collider.h"
#include "game/saves/game_save.h"
#include "game/saves/saved_workers_list.h"
#include "game/vorn_consts.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "world/world_object_part.h"

namespace {

using glm::vec2;

constexpr const char* PORTERS_CRATE =
    R"({"id": "crate", "type": "Crate", "stack_count": 1, "item_size": 2, "icon": "i_box_goods"})";

// A quarry with a porter's post and a chest, and a road to the chest of the yard where goods are kept. Stone
// stacks to 20, and only stone and crates may be carried.
struct Quarry : Yard {
    // The order matters: definitions come before the zones that use them, and zones are
    // recalculated once post and chests stand in them. Each test then starts with the zombie in
    // stock and his item over the player's head.
    Quarry() {
        Define<ItemDefinition>(PORTERS_CRATE);
        Change<ItemDefinition>("stone").stack_count = 20;
        Change<ObjectDefinition>("chest").inventory_size = 20;
        Define<WorldZoneDefinition>(R"({"id": "pit", "transport_items": ["stone", "crate"]})");
        // Define expects AddData to report no error, so the zone is defined only where the game's
        // data lacks it.
        if (!GameBalance::me()->GetDataOrNull<WorldZoneDefinition>("mf_wood"))
            Define<WorldZoneDefinition>(R"({"id": "mf_wood"})");
        Zone("pit", {-300, 200});
        Zone("mf_wood", {300, 200});
        WorldZone::InitZonesSystem();
        // The road's ends are tagged with the zone's id and "_d", the names by which the tests
        // further down look them up.
        Road({Point("pit_d", {-150, 100}), Point("mf_wood_d", {150, 100})});
        Spawn("porter_post", {-400, 100});
        Spawn("chest", {-300, 300})->custom_tag = "here";
        Spawn("chest", {300, 300})->custom_tag = "there";
        WorldZone::RecalculateAllZones();

        // The worker is made from a body with two parts, which tests can follow through each of
        // his forms.
        const ItemPtr body = Item::Make("body");
        for (const char* part : {"skull", "heart"}) body->inventory.push_back(Item::Make(part));
        const Ref<WorldGameObject> risen = Spawn("zombie", {0, -100});
        const Shared<Worker> worker = MainGame::me->save->workers->CreateNewWorker(risen, "zombie", body);
        EXPECT_EQ(WorldMap::RemoveZombieWorkerToStock(risen), "");
        keeper().SetOverheadItem(worker->GetOverheadItem());
    }

    void Zone(const std::string& id, vec2 center) {
        engine::SceneObject& object = Place(id, center);
        object.SetLayer(VornConsts::ZONES_LAYER);
        auto& area = object.AddComponent<engine::BoxCollider>();
        // As a trigger the area marks the zone without standing in anybody's way, unlike the solid
        // boxes of Yard::Wall.
        area.SetTrigger(true);
        // The size is in cells: 5 of 96 pixels make 480, so the pit reaches from x = -540 to -60
        // and holds both the post and the first chest.
        area.SetSize({5, 5});
        object.AddComponent<WorldZone>().id = id;
    }
    void SetToWork() {
        Ref<WorldGameObject> placed;
        // Starts as false, so that a true afterwards must come from the call.
        bool done = false;
        EXPECT_EQ(WorldMap::SpawnZombieWorkerFromStock(Find("porter_post"), keeper().GetOverheadItem(),
                                                       placed, done),
                  "");
        EXPECT_TRUE(done);
        // The hands are emptied here, or the player would still hold the worker who now stands at
        // the post.
        keeper().SetOverheadItem(nullptr);
    }

    // Looked up on each call, so it also finds the zombie of a world that was loaded in between.
    Ref<WorldGameObject> zombie() { return Find("zombie"); }
    PorterStation& station() { return *Find("porter_post")->porter_station(); }
    // Both chests have the same id, so only the custom tag tells them apart.
    static Item& Chest(const char* tag) { return *WorldMap::GetWorldGameObjectByCustomTag(tag)->data(); }
    Item& backpack() { return *zombie()->worker()->GetBackpack(); }
    void UntilState(PorterState state) {
        Until([&] { return station().state == state; });
    }
    // In the quarry, in the yard, in the backpack, and dropped.
    std::array<int, 4> Stones() {
        // Stones on the ground and in the player's bag are one number, because he may pick up what
        // was dropped while the test goes on.
        return {Chest("here").GetItemsCount("stone"), Chest("there").GetItemsCount("stone"),
                backpack().GetItemsCount("stone"),
                OnTheGround("stone") + player()->data()->GetItemsCount("stone")};
    }
};

// Follows one worker from stock to the hands, the ground, the bench and back to stock. The skull
// is compared as a pointer, so the very same item has to be passed on, not a copy.
TEST(Workers, KeepTheirPartsAndOneBackpackInEveryForm) {
    Quarry quarry;
    const ItemPtr skull = quarry.zombie()->data()->inventory[0];
    const ItemPtr carried = quarry.keeper().GetOverheadItem();
    EXPECT_EQ(carried->inventory[0], skull);

    // Twice there is no bench for him; then he is put down, lifted and set to work.
    for (int tries = 0; tries < 2; ++tries) {
        Ref<WorldGameObject> placed;
        // Starts as true, so the failing call itself has to set it to false. The second try shows
        // that the first left the item usable.
        bool done = true;
        EXPECT_EQ(WorldMap::SpawnZombieWorkerFromStock(nullptr, carried, placed, done),
                  "FATAL ERROR: workbench is null!");
        EXPECT_FALSE(done);
    }
    quarry.keeper().DropOverheadItem();
    // The dropped item is given time to land before it is lifted.
    quarry.Run(1.5f);
    ASSERT_TRUE(quarry.keys.Lift(quarry.All<DropResGameObject>().at(0)));
    ASSERT_TRUE(quarry.keys.Interact(quarry.Find("porter_post")));
    quarry.game.Step(3);
    EXPECT_FALSE(quarry.keeper().has_overhead());
    EXPECT_EQ(quarry.Find("porter_post")->linked_worker(), quarry.zombie());
    EXPECT_EQ(quarry.station().state, PorterState::Waiting);

    EXPECT_EQ(WorldMap::RemoveZombieWorkerToStock(quarry.zombie(), ""), "");
    // In stock the zombie still exists as an object; it is parked at this point.
    EXPECT_EQ(At(quarry.zombie()), vec2(WorldMap::GetGDPointByGDTag("default_destroy_point")->pos()));
    EXPECT_FALSE(quarry.Find("porter_post")->has_linked_worker());
    std::string held;
    for (const ItemPtr& item : quarry.zombie()->data()->inventory) held += item->id + " ";
    // The backpack came when he was set to work and must be there once, behind his own two parts,
    // however many tries there were.
    EXPECT_EQ(held, "skull heart porter_backpack ");
}

// The zombie whom the player carries at the start is put to the saw pit, given an order and lifted
// off again, all through keys and windows.
TEST(Workers, ASawyerIsSetToWorkAndTakenAwayByThePlayersKeys) {
    Quarry quarry;
    const Ref<WorldGameObject> pit = quarry.Spawn("saw_pit", {0, -250});
    quarry.keys.Interact(pit);
    quarry.Until([&] { return pit->has_linked_worker(); });
    quarry.game.Give("wood");
    quarry.keys.Interact(pit);
    quarry.keys.Choose("btn_craft");
    quarry.Until([&] { return pit->components().craft().is_crafting(); });

    // His orders can be changed while he saws.
    quarry.keys.Interact(pit);
    EXPECT_TRUE(quarry.keys.Find("btn_craft"));
    quarry.keys.CloseWindow();

    // Interacting with the worker, not with the pit, takes him away.
    quarry.keys.Interact(pit->linked_worker());
    quarry.Until([&] { return quarry.keeper().has_overhead(); });
    EXPECT_FALSE(pit->has_linked_worker());
    // Only skull and heart: a sawyer gets no backpack, unlike the porter above.
    EXPECT_EQ(quarry.keeper().GetOverheadItem()->inventory.size(), 2u);
}

// The numbers fit a backpack of ten places. Empty, it takes 10 x 20 stones. A body fills four
// places, which leaves 6 x 20 = 120. Beside one stone, one wood and one coal there are 19 stones
// left on the begun stack and 7 x 20 in free places, 159 in all. A crate goes only into an empty
// backpack and then leaves no room.
TEST(Porters, KnowHowMuchFitsIntoTheBackpack) {
    TestGame game;
    Yard::Define<ItemDefinition>(PORTERS_CRATE);
    Yard::Change<ItemDefinition>("stone").stack_count = 20;
    const struct {
        std::vector<const char*> holds;
        std::array<int, 3> stones_bodies_crates;
    } cases[] = {{{}, {200, 2, 1}},
                 {{"body"}, {120, 1, 0}},
                 {{"stone", "wood", "coal"}, {159, 1, 0}},
                 {{"body", "body", "wood", "coal"}, {0, 0, 0}},
                 {{"crate"}, {0, 0, 0}}};
    for (const auto& test : cases) {
        const ItemPtr backpack = Item::Make(Worker::BACKPACK_ID);
        for (const char* id : test.holds) backpack->inventory.push_back(Item::Make(id));
        const auto room = [&](const char* id) {
            return PorterStation::CanAddToBackPackCount(backpack, Item::Make(id));
        };
        EXPECT_EQ((std::array{room("stone"), room("body"), room("crate")}), test.stones_bodies_crates);
    }
}

// There are 210 stones and the backpack holds 200, so an undisturbed porter goes twice. Each case
// strikes half a second into the named leg, and its last column says where the stones must be in
// the end.
TEST(Porters, LoseNothingWhateverHappens) {
    using enum PorterState;
    // A chest of size 0 takes nothing, so the porter keeps his 200 and the last 10 stay in the
    // quarry.
    const auto fill_destination = [](Quarry& quarry) { quarry.Chest("there").SetInventorySize(0); };
    const struct {
        const char* what;
        PorterState leg;
        std::function<void(Quarry&)> happen;
        std::array<int, 4> stones;
    } cases[] = {
        {"nothing", GoingToDestination, [](Quarry&) {}, {0, 210, 0, 0}},
        {"saved on the way there", GoingToDestination, &Quarry::SaveAndLoad, {0, 210, 0, 0}},
        {"saved on the way back", GoingToSource, &Quarry::SaveAndLoad, {0, 210, 0, 0}},
        {"no room there", GoingToDestination, fill_destination, {10, 0, 200, 0}},
        {"no room, and no longer wanted",
         GoingToDestination,
         [&](Quarry& quarry) {
             fill_destination(quarry);
             quarry.station().blacklist = {"stone"};
             // With six places, one of them held by the wood, the chest has room for 5 x 20 = 100
             // stones. Of the 210 the other 110 must drop to the ground.
             quarry.Chest("here").SetInventorySize(6);
         },
         {100, 0, 0, 110}},
        {"the walk breaks off",
         GoingToDestination,
         [](Quarry& quarry) {
             CharacterOf(quarry.zombie()).StopMovement();
             // Stops half a second short of the delay, so he must still be waiting with his full
             // load. The steps of the main loop then take him past it, and everything is
             // delivered.
             quarry.Run(PorterStation::RETRY_DELAY - 0.5f);
             EXPECT_EQ(quarry.station().state, Waiting);
             EXPECT_EQ(quarry.Stones()[2], 200);
         },
         {0, 210, 0, 0}},
        {"taken away",
         GoingToDestination,
         [](Quarry& quarry) { WorldMap::RemoveZombieWorkerToStock(quarry.zombie()); },
         {10, 0, 0, 200}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.what);
        Quarry quarry;
        quarry.Chest("here").AddItem("wood", 3);
        quarry.Chest("here").AddItem("stone", 210);
        quarry.SetToWork();
        quarry.UntilState(test.leg);
        quarry.Run(0.5f);
        test.happen(quarry);
        // 240 steps of 0.05 s are 12 seconds. The sum is checked after each step, so stones may
        // not be missing or counted twice even for one frame during a transfer.
        for (int frame = 0; frame < 240; ++frame) {
            quarry.game.Step(1, 0.05f);
            const auto [here, there, carried, dropped] = quarry.Stones();
            ASSERT_EQ(here + there + carried + dropped, 210);
        }
        EXPECT_EQ(quarry.Stones(), test.stones);
        // Wood is not among the pit's transport_items and has to stay where it is.
        EXPECT_EQ(quarry.Chest("here").GetItemsCount("wood"), 3);
    }
}

// 120 stones fill six stacks of 20 and still look like half a load; one more begins a seventh
// stack and looks full. The empty backpack shows on the way back, and the plain worker's skin
// while he waits.
TEST(Porters, ShowTheirLoadRestInAPauseAndGoRoundTheBlockage) {
    Quarry quarry;
    quarry.SetToWork();
    const auto skin = [&] { return quarry.zombie()->GetWOP()->skin_id; };
    for (const auto& [count, worn] :
         {std::pair(120, Worker::SKIN_CARRIER_BACKPACK_HALF), {121, Worker::SKIN_CARRIER_BACKPACK_FULL}}) {
        // The goods are laid in during a pause, and the porter must not set out until it ends.
        MainGame::SetPausedMode(true);
        quarry.Chest("here").AddItem("stone", count);
        quarry.game.Step(3);
        EXPECT_EQ(quarry.station().state, PorterState::Waiting);
        MainGame::SetPausedMode(false);
        quarry.UntilState(PorterState::GoingToDestination);
        EXPECT_EQ(skin(), worn);
        quarry.UntilState(PorterState::GoingToSource);
        EXPECT_EQ(skin(), Worker::SKIN_CARRIER_BACKPACK_EMPTY);
        quarry.UntilState(PorterState::Waiting);
        EXPECT_EQ(skin(), Worker::SKIN_ZOMBIE_WORKER);
    }

    // This quarry has no second entrance. That is said once, and the goods stay.
    const Ref<WorldGameObject> blockage = quarry.Spawn("rock_big", {2208, 2112});
    // The rock is given the blockage's id after it has been spawned, at the place where a blockage
    // counts.
    blockage->obj_id = "steep_yellow_blockage";
    quarry.Chest("here").AddItem("crate", 1);
    quarry.game.ExpectError("mf_wood_2_d");
    quarry.game.Step(5);
    // Five steps pass with the entrance missing, yet the error may be logged only once and not on
    // every frame.
    EXPECT_EQ(quarry.TimesLogged("mf_wood_2_d"), 1);
    EXPECT_EQ(quarry.Chest("here").GetItemsCount("crate"), 1);
    // With the blockage gone the ordinary entrance serves again, and the crate is fetched after
    // all.
    blockage->DestroyMe();
    quarry.UntilState(PorterState::GoingToDestination);
    EXPECT_EQ(skin(), Worker::SKIN_CARRIER_BOX);
}

// The blockage counts only in its place: at x = 2208 the porter uses the second entrance, but two
// pixels further on, at 2210, the first.
TEST(Porters, DeliverByTheSecondEntranceWhileTheBlockageLiesInItsPlace) {
    for (const auto& [x, entrance] : {std::pair(2208.f, "mf_wood_2_d"), {2210, "mf_wood_d"}}) {
        Quarry quarry;
        quarry.Road({WorldMap::GetGDPointByGDTag("pit_d"), quarry.Point("mf_wood_2_d", {150, 350})});
        quarry.Spawn("rock_big", {x, 2112})->obj_id = "steep_yellow_blockage";
        quarry.Chest("here").AddItem("stone", 5);
        quarry.SetToWork();
        quarry.UntilState(PorterState::GoingToSource);
        // The state changes to GoingToSource at the moment of delivery, so he is still standing at
        // the entrance he used.
        EXPECT_LT(glm::distance(At(quarry.zombie()), vec2(WorldMap::GetGDPointByGDTag(entrance)->pos())), 10);
        quarry.UntilState(PorterState::Waiting);
        EXPECT_EQ(quarry.Stones(), (std::array{0, 5, 0, 0}));
    }
}

}  // namespace
