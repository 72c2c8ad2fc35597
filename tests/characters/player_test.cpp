// What the player does with his keys and his hands.

#include "characters/combat/character_attack.h"
#include "characters/combat/projectile_object.h"
#include "characters/player_component.h"
#include "characters/yard.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "engine/render/sprite_renderer.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "screens/game_gui.h"
#include "screens/menus/in_game_menu_gui.h"
#include "world/dock_point.h"

namespace {

using glm::vec2;

// Runs each TEST_P below once per input device, with GetParam naming the device.
class PlayerWith : public testing::TestWithParam<TestPlayer::Device> {};
INSTANTIATE_TEST_SUITE_P(Devices, PlayerWith, testing::ValuesIn(TestPlayer::DEVICES));

TEST_P(PlayerWith, WalksRoundAWallAndFellsATree) {
    Yard yard;
    yard.keys.Use(GetParam());
    yard.Equip("axe_1");
    // The wall reaches 150 units to either side of the straight line to the tree, so he has to go
    // round it, and round it again on the way back.
    yard.Wall({150, 0}, {30, 300});
    const Ref<WorldGameObject> tree = yard.Spawn("tree_full", {400, 0});
    const float energy = yard.player()->energy();
    // A felled tree is recognised by its changed obj_id; the reference to it stays in use.
    EXPECT_TRUE(yard.keys.WorkUntil(tree, [&] { return tree->obj_id != "tree_full"; }));
    EXPECT_LT(yard.player()->energy(), energy);
    EXPECT_TRUE(yard.keys.WalkTo({0, 0}));
}

TEST(Player, GoesToTheDockPointTurnsAndWorks) {
    Yard yard;
    yard.Equip("axe_1");
    const Ref<WorldGameObject> tree = yard.Spawn("tree_full", {300, 0});
    const Ref<DockPoint> dock = tree->dock_points().at(0);
    const vec2 place = dock->object().position();
    // He starts 70 units further out than the dock point, on the line from the tree through it, so
    // that he has some way to go.
    yard.keys.WalkTo(place + glm::normalize(place - At(tree)) * 70.f);
    const float hp = tree->hp();
    // Counted after the walk above, so that the difference below holds only the scan made for
    // reaching the dock point.
    const int scans = yard.TimesLogged("A* scan");

    // The key stays down until the first blow lowers hp. The dock point is checked while he still
    // works, since it is busy only for that time.
    yard.keys.Hold(GameKey::Work);
    yard.Until([&] { return tree->hp() < hp; });
    EXPECT_LT(glm::distance(At(yard.player()), place), 0.01f);
    EXPECT_EQ(yard.keeper().anim_direction(), dock->GetActionDir());
    EXPECT_EQ(yard.TimesLogged("A* scan"), scans + 1);
    EXPECT_TRUE(dock->is_busy());

    yard.keys.Release(GameKey::Work);
    // Releasing the key does not end the work at once; the dock point is checked once he is idle.
    yard.Until([&] { return yard.keeper().anim_state() == CharAnimState::Idle; });
    EXPECT_FALSE(dock->is_busy());
}

TEST(Player, GivesUpADockPointThatHeCannotGetTo) {
    Yard yard;
    yard.Equip("axe_1");
    const Ref<WorldGameObject> tree = yard.Spawn("tree_full", {300, 0});
    const Ref<DockPoint> dock = tree->dock_points().at(0);
    const vec2 place = dock->object().position(), away = glm::normalize(place - At(tree));
    yard.keys.WalkTo(place + away * 110.f);
    // The wall stands half way between him and the dock point, with its 900 units laid across his
    // path whichever way the dock point faces. It comes after the walk, as it might otherwise bar
    // him from his starting place.
    yard.Wall(place + away * 55.f, std::abs(away.x) > std::abs(away.y) ? vec2(20, 900) : vec2(900, 20));

    yard.keys.Hold(GameKey::Work);
    yard.Run(1);
    // Exactly one failure although the key stays held: he must not search again in every frame.
    EXPECT_EQ(yard.TimesLogged("Failed pathfinding"), 1);
    EXPECT_FALSE(dock->is_busy());
    // The goal is on his own side of the wall, so reaching it shows that giving up leaves him free
    // to move.
    EXPECT_TRUE(yard.keys.WalkTo(place + away * 250.f));
}

TEST(Player, OfKeysInOneFrameTheEarlierOneCounts) {
    using enum GameKey;
    // A key that uses up the frame hides the second one. Eating does not hinder a blow, hence
    // "berry blow", and Interaction with nothing near lets the step through.
    const struct {
        GameKey first, second;
        std::string happens;
    } cases[] = {{GameGUI, IngameMenu, "game window"}, {GameGUI, Attack, "game window"},
                 {IngameMenu, Toolbar1, "menu"},       {Toolbar1, Toolbar2, "apple"},
                 {Toolbar2, Attack, "berry blow"},     {Attack, Right, "blow"},
                 {Interaction, Right, "step"}};
    for (const auto& test : cases) {
        Yard yard;
        yard.Equip("sword_1");
        yard.Equip("apple", 0);
        yard.Equip("berry", 1);
        yard.player()->set_energy(50);
        // The second key goes down first, so a pass cannot come from the order of pressing.
        yard.keys.Hold(test.second);
        yard.keys.Hold(test.first);
        yard.game.Step(3);

        // Gathers all effects in the fixed order of the notes below, which the expected strings
        // must follow. An unwanted extra effect changes the string and fails the case.
        std::string happened;
        const auto note = [&](bool has, const char* what) {
            happened += has ? (happened.empty() ? "" : " ") + std::string(what) : "";
        };
        note(GUIElements::me->game_gui->is_shown(), "game window");
        note(GUIElements::me->ingame_menu->is_shown(), "menu");
        // Food counts as eaten once it has left the inventory.
        for (const char* food : {"apple", "berry"})
            note(!yard.player()->data()->HasItemInInventory(food), food);
        note(yard.keeper().attack()->performing_attack(), "blow");
        note(At(yard.player()) != vec2(0), "step");
        EXPECT_EQ(happened, test.happens);
    }
}

TEST(Player, CarriesABodyDropsItAndFindsItOnceAfterLoading) {
    Yard yard;
    const Ref<PlayerComponent> hands = yard.keeper().player();
    DropResGameObject::Drop({200, 0, 0}, Item::Make("body"), MainGame::me->world_root);
    yard.Run(1.5f);
    // The first round puts the body down by key, the second by saving and loading, and the second
    // lifts the body left by the first. Loading comes last because hands was fetched before it.
    for (const bool saves : {false, true}) {
        ASSERT_TRUE(yard.keys.Lift(DropsList::me()->drops.at(0)));
        yard.keys.WalkTo({-100, saves ? 100 : -100});
        EXPECT_TRUE(hands->spr_overhead_obj->active() && hands->spr_overhead_obj->sprite);
        // While carried, the body must not also lie on the ground.
        EXPECT_EQ(yard.OnTheGround("body"), 0);
        if (saves) {
            yard.SaveAndLoad();
        } else {
            yard.keys.Press(GameKey::Interaction);
        }
        yard.Run(1.5f);
        EXPECT_FALSE(yard.keeper().has_overhead());
        // Exactly one: loading turns the carried body into a drop, neither losing nor doubling it.
        EXPECT_EQ(yard.OnTheGround("body"), 1);
    }
}

TEST(Player, ThrowsABodyIntoTheRiver) {
    Yard yard;
    // Starts as true so that the call can be seen to clear it. With empty hands nothing is thrown
    // and he keeps control.
    bool was_worker = true;
    yard.keeper().player()->ThrowBodyInRiver(was_worker);
    EXPECT_FALSE(was_worker);
    EXPECT_TRUE(yard.keeper().control_enabled());

    yard.keeper().SetOverheadItem(Item::Make("body"));
    yard.keeper().player()->ThrowBodyInRiver(was_worker);
    // Control and the body are both gone as soon as the call returns.
    EXPECT_FALSE(yard.keeper().control_enabled() || yard.keeper().has_overhead());
    yard.Until([&] { return yard.keeper().control_enabled(); });
    // Control comes back while the body is still in flight, so the projectile is awaited
    // separately.
    EXPECT_EQ(yard.All<ProjectileObject>().size(), 1u);
    yard.Until([&] { return yard.All<ProjectileObject>().empty(); });
    EXPECT_TRUE(yard.keys.WalkTo({100, 0}));
}

TEST(Player, HisLightBurnsOnlyWithTheTorchInHisHand) {
    Yard yard;
    const engine::SceneObject& light = *yard.keeper().player()->light_go;
    // SwitchTorch toggles. The third round leaves the torch lit, so that taking the axe has a
    // light to put out.
    for (const bool burns : {true, false, true}) {
        yard.keeper().SwitchTorch();
        yard.game.Step(2);
        EXPECT_EQ(light.active(), burns);
    }
    yard.keeper().SetToolGraphics(static_cast<int>(ItemType::Axe));
    EXPECT_FALSE(light.active());
}

TEST(Player, SpendsWhatHeHasAndNoMore) {
    Yard yard;
    PlayerComponent& player = *yard.keeper().player();
    yard.player()->set_energy(5);
    // A refusal takes nothing: the full 5 are still there to be spent two lines on, and a cost
    // equal to the balance is allowed.
    EXPECT_FALSE(player.TrySpendEnergy(5.01f));
    EXPECT_TRUE(yard.keeper().dont_work_anymore);
    EXPECT_TRUE(player.TrySpendEnergy(5));
    EXPECT_EQ(yard.player()->energy(), 0);
    yard.player()->set_sanity(2);
    // Unlike energy, sanity is not refused when short: 2 - 3 stops at 0.
    player.SpendSanity(3);
    EXPECT_EQ(yard.player()->sanity(), 0);

    yard.player()->SetParam("r", 3);
    yard.player()->SetParam("b", 12);
    // "g" was never set and reads as 0.
    EXPECT_EQ(PlayerComponent::GetTechPointsString(" "), "(r)3 (g)0 (b)12");
}

TEST(Player, IsTeleportedBehindAFadeAndOthersAtOnce) {
    Yard yard;
    Counter middle, finished;
    yard.keeper().TeleportWithFade(vec2(20, 10), middle, finished);
    // Asked for while the first teleport is under way, this one is dropped: he ends at the first
    // place, and its callbacks are not called.
    yard.keeper().TeleportWithFade(vec2(-5, 0), middle, finished);
    // The call only starts the fade; he has not moved yet.
    EXPECT_EQ(At(yard.player()), vec2(0));
    const Ref<WorldGameObject> villager = yard.Spawn("villager", {100, 100});
    yard.Until([&] { return finished.count() > 0; });
    EXPECT_EQ(At(yard.player()), vec2(20, 10) * CELL);

    // The villager goes inactive once the player is far off. Sent to the cell next to him, he
    // wakes again.
    yard.Until([&] { return !villager->object().active(); });
    CharacterOf(villager).TeleportWithFade(vec2(21, 10), middle, finished);
    yard.Until([&] { return villager->object().active(); });
    // One call each, both from the player's first teleport; the villager's adds none.
    EXPECT_EQ(std::pair(middle.count(), finished.count()), std::pair(1, 1));
}

}  // namespace
