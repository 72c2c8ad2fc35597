// Chapter 6: sword and mail, three levels of the crypt with a death on the second, the bell and the credits.

#include <glm/geometric.hpp>

#include "characters/base_character_component.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/texture_drawer.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "gui/hud/corner_talk_gui.h"
#include "play/habits.h"
#include "play/road.h"
#include "screens/dungeon_window_gui.h"
#include "screens/map_gui.h"
#include "screens/menus/credits_gui.h"
#include "world/world_game_object.h"

namespace {

// Both are distances in world units, taken from the grid: a little under one cell for a blow, two
// and a half cells for sight.
constexpr float SWORDS_REACH = 0.95f * VornConsts::GRID_SIZE, IN_SIGHT = 2.5f * VornConsts::GRID_SIZE;

TextureDrawer& Crypt() { return *MainGame::me->dungeon_root(); }
// Points from the player to the mob and is worked out anew at each call, so its length is the
// distance at that moment.
glm::vec2 WayTo(const Road::Thing& mob) { return mob->pos() - TestWorld::player().pos(); }

Road::Thing NearestMob() {
    Road::Thing nearest;
    for (const Road::Thing& mob : Crypt().spawned_mobs) {
        // The list may hold empty handles and dead mobs, and both are passed over. If nobody is
        // left, the result is null, which ClearTheLevel takes as the sign that the level is won.
        if (!mob || mob->is_dead()) continue;
        if (!nearest || glm::length(WayTo(mob)) < glm::length(WayTo(nearest))) nearest = mob;
    }
    return nearest;
}

void ArriveOn(Road& road, int level) {
    road.Await("the level", [&] {
        // Being loaded is not enough, for on the way down the level he is leaving may still be.
        // The number must match too, and he must have his turn.
        return Crypt().dungeon_is_loaded_now && Crypt().cur_dungeon_preset->dungeon_level == level &&
               Road::IsFree();
    });
    road.world.Step(10, 0.1f);
}

void GoDownTo(Road& road, int level) {
    road.Use(Road::Tagged("crypt_entrance"));
    road.Look("crypt_levels");
    const auto buttons =
        road.world.gui().dungeon_window->object().GetComponentsInChildren<DungeonLevelGUIItem>();
    // Levels count from 1 and buttons from 0, so level 2 is the button at index 1. The at() throws
    // if there is no such button.
    Road::Must(road.you.Choose(&buttons.at(level - 1)->object()));
    ArriveOn(road, level);
}

void RunTo(Road& road, const Road::Thing& mob, float within) {
    // A walk that fails is forgiven if he died on the way. The callers look at his health
    // themselves.
    Road::Must(road.you.TryWalkTo(mob->pos(), within) || Road::Param("hp") <= 0, "he gets to it, or dies");
}

void ComeToInTheCottage(Road& road) {
    road.Await("the bad news", [] { return !BaseGUI::all_guis_closed(); });
    road.Look("fallen");
    Road::Must(road.you.Confirm());
    road.Await("his feet", Road::IsFree);
    Habits::RestFor(road, 90);
}

// He lets himself be bitten.
void Fall(Road& road) {
    for (int moves = 0; Road::Param("hp") > 0 && Road::Param("deaths_count") == 0; ++moves) {
        Road::Must(moves < 3000, "the mobs can win");
        const Road::Thing mob = NearestMob();
        // He goes as near as 0.6 * 2.5 = 1.5 cells and then stands still while the world steps on,
        // so the mobs do the rest.
        if (glm::length(WayTo(mob)) > IN_SIGHT) RunTo(road, mob, 0.6f * IN_SIGHT);
        road.world.Step(5, 0.05f);
    }
    ComeToInTheCottage(road);
}

// He neither dodges nor plans: he runs at the nearest, strikes, and eats when it hurts. So he may lose, and
// comes back.
void ClearTheLevel(Road& road, int level) {
    // A loop of small moves: come near, strike, look again. It ends when NearestMob finds nobody,
    // and he then leaves by the exit, which takes him on to the next level. The next call can
    // therefore start with ArriveOn and needs no GoDownTo.
    ArriveOn(road, level);
    int falls = 0;
    for (int moves = 0;; ++moves) {
        Road::Must(moves < 3000, "the mobs can be beaten");
        if (Road::Param("hp") <= 0) {
            // Counted up before the comparison, so two falls are allowed and the third fails the
            // test. The moves are not reset by a fall.
            Road::Must(++falls < 3, "he wins in the end");
            // The stick may still be pushed from the last move, so it is let go before he wakes in
            // the cottage.
            road.you.Steer({0, 0});
            ComeToInTheCottage(road);
            GoDownTo(road, level);
            continue;
        }
        // Must come after the test for a fall, because a fall takes him out of the crypt.
        Road::Must(Crypt().dungeon_is_loaded_now, "he is in the crypt");
        const Road::Thing mob = NearestMob();
        if (!mob) break;
        if (Road::Param("hp") < 40 && Road::Has("stew") > 0) Habits::Eat(road, "stew");
        const glm::vec2 way = WayTo(mob);
        // Besides the mobs out of sight, every fortieth move (39, 79 and so on) goes by the walk
        // to the target instead of a straight push, so he cannot push against an obstacle for
        // ever. From afar he walks to 0.8 * 2.5 = 2 cells, from nearby right up to the sword's
        // reach.
        if (glm::length(way) > IN_SIGHT || moves % 40 == 39) {
            RunTo(road, mob, glm::length(way) > IN_SIGHT ? 0.8f * IN_SIGHT : SWORDS_REACH);
            continue;
        }
        road.you.Steer(glm::normalize(way));
        road.world.Step(3);
        // A bite may have felled him meanwhile.
        if (glm::length(way) > SWORDS_REACH || Road::Param("hp") <= 0) continue;
        // He stands still for the blow, and the short wait lets it land before the next mob is
        // chosen.
        road.you.Steer({0, 0});
        road.you.Press(GameKey::Attack);
        road.you.Wait(0.3f);
    }
    // The loop can end with the stick still pushed, as a move out of reach goes on without letting
    // go.
    road.you.Steer({0, 0});
    road.Look(engine::Join("crypt_", level));
    Road::Must(road.you.Interact(Road::Nearest("dungeon_exit2")));
}

void CollectTheTakings(Road& road) {
    const auto is_sold = [] { return Road::Tagged("market_pallet")->GetParam("total_crates_sold") > 0; };
    // If the crate is sold already, he need not sit. Otherwise he rests on the seat until the
    // pallet counts a sale, and gets up before he goes to collect.
    if (!is_sold()) {
        road.Use(Road::Nearest("seat"));
        road.Await("dawn", is_sold, 60);
        Habits::GetUp(road);
    }
    road.Task("collect_the_takings");
    road.Use(Road::Tagged("market_pallet"));
    road.Look("takings");
    road.CloseWindows();
    road.Done("collect_the_takings");
}

}  // namespace

// Sword and armor come from the trade with brenna, after the takings are collected. The levels
// then follow one another by their exits, apart from the second, which is entered again from above
// after the fall.
void PlayTheClapper(Road& road) {
    road.Task("hear_marrit_out");
    Habits::EmptyPockets(road);
    CollectTheTakings(road);
    road.Talk("marrit");
    road.Gather();
    road.Task("buy_a_sword");
    road.Talk("brenna", {"answer_trade"});
    road.Trade({}, {{"sword_1", 1}, {"armor", 1}});
    Habits::Equip(road, "sword_1");
    Habits::Equip(road, "armor");
    Habits::Unequip(road, "armor");  // by the bag's menu, which he else opens only when hurt
    Habits::Equip(road, "armor");

    road.Task("enter_the_crypt");
    GoDownTo(road, 1);
    road.Task("clear_the_first_level");
    road.Look("first_level");
    road.OpenPage(GameTabType::Map);
    // The marker for the player has to be shown on the map while he is below ground.
    Road::Must(road.world.gui().map->you->active(), "the map knows where he is");
    road.Glance("crypt_map");
    ClearTheLevel(road, 1);
    road.Task("clear_the_second_level");
    ArriveOn(road, 2);
    road.Await("a call from above", [&] { return road.world.gui().corner_talk->is_shown(); });
    road.Look("call", 1.5f);
    // He falls on purpose before the level is cleared, then comes down again by the entrance.
    // ClearTheLevel finds him already there.
    Fall(road);
    GoDownTo(road, 2);
    ClearTheLevel(road, 2);
    road.Task("find_the_sexton");
    ClearTheLevel(road, 3);
    road.you.Wait(1);
    road.Look("sexton");
    road.CloseWindows();
    // The exit of the third level leads out of the crypt, so the wait is for no level to be loaded
    // and for his turn.
    road.Await("the way back", [] { return !Crypt().dungeon_is_loaded_now && Road::IsFree(); });

    road.Task("bring_the_clapper");
    road.Talk("marrit");
    road.Task("ring_the_bell");
    road.Use(Road::Tagged("bell"));
    road.Look("bell", 3);
    // The last words open by themselves some time after the bell. Closing them brings on the
    // credits, so the window must be closed before the credits are awaited.
    road.Await("the last words", [] { return !BaseGUI::all_guis_closed(); });
    road.Look("last_words");
    Road::Must(road.you.CloseWindow());
    road.Await("the credits", [&] { return road.world.gui().credits->is_shown(); });
    road.Look("credits", 11);
}
