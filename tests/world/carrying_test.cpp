// What the player can carry, offered to all that stands in the world.

#include <map>
#include <set>

#include "characters/player_character.h"
#include "data/drops/drop_res_game_object.h"
#include "game/main_game.h"
#include "support/workshop.h"
#include "world/interaction_component.h"

namespace {

// What is brought to be buried, burned, given to the water, or sold.
const std::map<std::string, std::set<std::string>> MEANT_TO_STAY{
    {"grave_empty", {"body"}},
    {"pyre", {"body"}},
    {"deep_water", {"body"}},
    {"market_pallet", {"box_goods", "box_vegetables_silver", "box_vegetables_gold"}}};

class Carrying : public Workshop {
protected:
    static PlayerCharacter& hands() { return TestWorld::character(); }
    static std::string Carried() { return hands().has_overhead() ? hands().GetOverheadItem()->id : ""; }

    static std::vector<std::string> BigThings() {
        std::vector<std::string> ids{"wood", "stone"};
        for (const auto& item : GameBalance::me()->items_data) {
            if (item->is_big()) ids.push_back(item->id);
        }
        return ids;
    }
    void Lift(const std::string& id) {
        // A body and a worker need more than an id: the one is generated, the other has to be
        // registered with the save first.
        hands().SetOverheadItem(id == "body"                        ? save().GenerateBody(1, 3)
                                : id == "working_zombie_pseudoitem" ? RaiseWorker()
                                                                    : Item::Make(id));
    }
    void Use(const Ref<WorldGameObject>& thing) {
        // A failed ASSERT leaves this helper, not the test that called it.
        ASSERT_TRUE(person.Interact(thing));
        person.Wait(0.5f);
    }
    // In the station's window; a worker who stands beside it, by the hand.
    void TakeBack(const Ref<WorldGameObject>& station, const std::string& id) {
        const Ref<WorldGameObject> worker = station->linked_worker();
        if (worker && !station->obj_def->IsPorterStation()) {
            Use(worker);
        } else {
            Use(station);
            person.Choose("btn_remove_body");
            person.Wait(0.5f);
        }
        EXPECT_EQ(Carried(), id);
    }

    // The world is a member of the base class and so exists before the player's hands are set up
    // on it.
    TestPlayer person{world};
};

// Tries each big thing on each kind of object that is no character. What is taken must come back
// at once, and again after a save and a load.
TEST_F(Carrying, WhatAStationTakesItGivesBackAlsoAfterLoading) {
    world.ExpectError("Destination WorldZone is null!");
    std::vector<std::pair<std::int64_t, std::string>> laid;
    // Moves on by 4 cells just when a station stays; one that is destroyed leaves its place to the
    // next.
    float x = -18;
    for (const auto& kind : GameBalance::me()->objs_data) {
        if (kind->IsCharacter()) continue;
        for (const std::string& thing : BigThings()) {
            SCOPED_TRACE(kind->id + " and " + thing);
            const Ref<WorldGameObject> station = world.Put(kind->id, {x, 6});
            // Asked with empty hands and again with the load. If the answer is another
            // interaction, the load made the difference, which counts as taking it.
            const auto* with_empty_hands = kind->GetValidInteraction(station);
            Lift(thing);
            const auto* offered = kind->GetValidInteraction(station);
            const bool takes_it = offered != with_empty_hands;
            // What the water gets is gone, so it never comes first.
            if (kind->id != "deep_water") EXPECT_EQ(offered && offered->condition.TakesCarried(), takes_it);
            const auto last_place = MEANT_TO_STAY.find(kind->id);
            const bool for_good = last_place != MEANT_TO_STAY.end();
            // These places must take what is listed for them and nothing else from the list of big
            // things.
            if (for_good) EXPECT_EQ(takes_it, last_place->second.contains(thing));
            if (for_good || !takes_it) {
                hands().SetOverheadItem(nullptr);
                station->DestroyMe();
                continue;
            }
            // Two cells below the station, which stands at y 6.
            world.MovePlayerTo({x, 4});
            Use(station);
            EXPECT_EQ(Carried(), "") << "it is offered to take it";
            TakeBack(station, thing);
            // The thing just taken back is laid down a second time, so that the save below holds a
            // filled station and the hands are empty for the next round.
            Use(station);
            laid.emplace_back(station->unique_id, thing);
            x += 4;
        }
    }
    // Without this the test would pass even if no station took anything.
    EXPECT_GE(laid.size(), 6u);

    world.Save();
    world.Load();
    for (const auto& [id, thing] : laid) {
        const Ref<WorldGameObject> station = WorldMap::GetWorldGameObjectByUniqueId(id);
        SCOPED_TRACE(station->obj_id + " and " + thing);
        // The round before ended with its thing overhead, and the hands must be free to take the
        // next.
        hands().SetOverheadItem(nullptr);
        world.MovePlayerTo(station->grid_pos() - glm::vec2(0, 2));
        TakeBack(station, thing);
    }
}

// An occupied grave and a loose body lie close by, yet the open grave must be the one chosen,
// whichever way the player looks.
TEST_F(Carrying, WhomHeBringsToAGraveHeLaysThereWhoeverElseLiesBesideIt) {
    float x = 40;
    for (const Direction look : {Direction::Down, Direction::Up, Direction::Right}) {
        x += 20;
        world.MovePlayerTo({x, 0});
        // The occupied grave is nearer by plain distance: 1.15 and 1.3 cells off make about 1.74,
        // while the open one is 2 away. Distance alone would choose wrongly.
        world.Put("grave_ground", {x - 1.15f, -1.3f});
        const auto open = world.Put("grave_empty", {x, -2});
        DropResGameObject::Restore(player().object().position() - glm::vec3(0, 40, 0),
                                   save().GenerateBody(1, 3), MainGame::me->world_root);
        Lift("body");
        hands().LookAt(look);
        person.Wait(0.5f);
        EXPECT_EQ(player().components().interaction().nearest(), open);
        person.Press(GameKey::Interaction);
        person.Wait(0.5f);
        EXPECT_EQ(Carried(), "");
        // The loose body is still there, so it was the carried one that went into the grave.
        EXPECT_EQ(OnTheGround().size(), 1u);
        // Takes away the loose body, or the next round would count two.
        ClearGoods();
    }
}

// Older games let one be laid there, and kept him.
TEST_F(Carrying, AWorkerOnAnAutopsyTableComesOffItWithTheNextLoad) {
    Ref<WorldGameObject> table = Spawn("autopsi_table");
    const ItemPtr worker = RaiseWorker();
    // Pushed straight into the inventory, past the checks of a normal insertion, to get the state
    // that loading has to mend.
    table->data()->inventory.push_back(worker);
    SaveAndLoad(&table);
    ASSERT_EQ(OnTheGround().size(), 1u);
    EXPECT_EQ(OnTheGround()[0]->worker_unique_id, worker->worker_unique_id);
    EXPECT_TRUE(table->data()->inventory.empty());
    // The second round shows that the worker on the ground is neither lost nor doubled by a
    // further save.
    SaveAndLoad(&table);
    EXPECT_EQ(OnTheGround().size(), 1u);
}

}  // namespace
