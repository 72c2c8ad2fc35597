/*
 * Plays whole rounds of fishing in a small test world through key presses, and checks the window,
 * the bag, the energy and the save afterwards. A round runs from the choice of a bait over the
 * choice of a distance to the wait for a bite, the moment to strike, the pulling and the taking
 * out, after which the window closes. The fixture opens the window with full supplies of energy,
 * plays up to a wanted state, and checks that the player can walk again.
 */
#include "characters/base_character_component.h"
#include "data/item.h"
#include "engine/audio/audio.h"
#include "fishing/distance_bar.h"
#include "fishing/fishing_gui.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/widgets.h"
#include "map/gd_point.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

using State = FishingGUI::FishingState;
using Device = TestPlayer::Device;
using Texts = std::vector<std::string>;

// Taken when the cast lands: leaving while the distance is still being chosen costs nothing.
constexpr float CAST = 4;  // energy

// Near the bank there are only perch, farther out minnows too, and nobody can cast beyond those.
const TestWorld::Content POND{
    {"objects",
     R"([{"id": "pond", "interaction_type": "RunScript", "interaction_1": {"hint": "go_fishing", "script": "fish"}}])"},
    {"reservoirs", R"([{"id": "pond", "dist_avaliables": [true, true, false]}])"},
    {"items", R"([{"id": "perch", "type": "Item", "stack_count": 5, "icon": "i_fish"},
                  {"id": "grub", "type": "Bait", "stack_count": 5, "icon": "i_bait"},
                  {"id": "fly", "type": "Bait", "stack_count": 1, "icon": "i_bait", "has_durability": true,
                   "durability_decrease_on_use_speed": 0.5},
                  {"id": "fishing_rod_0", "type": "FishingRod", "stack_count": 1, "icon": "i_fishing_rod_1",
                   "params_on_use": {"energy": -2}}])"},
    {"craft",
     R"([{"id": "perch_fillet", "needs": ["perch"], "output": ["fillet_fish"], "needs_unlock": true}])"},
    {"fishes", R"([
        {"id": "perch", "item_id": "perch", "fish_preset": "perch", "base_weight": [{"data_name": "pond", "weight": 1}],
         "time_of_day_mods": [1, 1], "distance_mods": [1, 1, 1], "rod_mods": [1], "no_bait_mod": {"weight_k": 1, "wait_time": 0.5},
         "baits_mod": [{"bait_name": "grub", "weight_k": 3, "wait_time": 0.5}]},
        {"id": "minnow", "item_id": "fish", "fish_preset": "perch", "base_weight": [{"data_name": "pond", "weight": 1}],
         "time_of_day_mods": [1, 1], "distance_mods": [0, 1, 1], "rod_mods": [1], "no_bait_mod": {"weight_k": 1, "wait_time": 0.5}}])"},
    {"data/MiniGames/Fishing/perch",
     R"({"type": "FishPreset", "amplitude": 0, "progress_k_in_zone": 1, "catch_time": 0.5})"},
    {"data/MiniGames/Fishing/fishing_rod_0",
     R"({"type": "FishingRodPreset", "rect_size": 60, "gravity": 90, "force": 220, "impulse": 15})"},
    {"templates/objects/pond", R"({"template": "objects/mere"})"},
};

// The content above keeps rounds short and certain. Bites come after half a second, and the perch
// preset has no amplitude, so one key press to strike is enough to land the fish without steering
// the bar.
class Fishing : public testing::Test {
protected:
    Fishing() {
        world.Equip("fishing_rod_0");
        world.Give("grub", 3);
    }

    static FishingGUI& window() { return *TestWorld::gui().fishing; }

    void Open() {
        // Each opening starts from 50, so the energy checks need not add up earlier rounds.
        world.player().set_energy(50);
        world.Step();  // the window may be closing
        // A failed ASSERT leaves this helper only; the test that called it goes on.
        ASSERT_TRUE(player.Interact(pond));
        WaitFor(State::BaitChoosing);
        world.Step(2);
    }
    bool WaitFor(State state) {
        return world.WaitUntil(engine::Join(state), [&] { return window().state() == state; });
    }
    // From the choice of a bait on.
    void PlayUntil(State state) {
        // The comparisons rely on FishingState being declared in the order of play. Each line adds
        // the input that leads one stage further, and for BaitChoosing no key is touched. For
        // DistanceChoosing the key stays held, and the caller has to release it.
        if (state >= State::DistanceChoosing) player.Hold(GameKey::Interaction);
        // Holding for just these few frames casts to the nearest zone.
        world.Step(5);
        if (state >= State::WaitingForBite) player.Release(GameKey::Interaction);
        if (state >= State::WaitingForPulling) WaitFor(State::WaitingForPulling);
        world.Step(2);
        // The strike must fall within the short WaitingForPulling state. If it is missed, the
        // window goes back to waiting for a bite.
        if (state >= State::Pulling) player.Press(GameKey::MiniGameAction);
        ASSERT_TRUE(WaitFor(state));
    }
    void Catch() {
        PlayUntil(State::TakingOut);
        WaitFor(State::None);
    }

    // What a zone of the bar shows.
    static Texts Shown(const Ref<FishingDistanceChoosingBarSelectionGUI>& zone) {
        // Reads icon and label together, for example "i_fish 100%". A zone that cannot be reached
        // gives an empty list.
        Texts texts;
        for (const auto* fish : zone->object().GetComponentsInChildren<FishingDistanceChoosingBarItemGUI>())
            texts.push_back(fish->icon->sprite()->name + " " + fish->label->text());
        return texts;
    }

    // A closed window alone is not enough: the toolbar must be back, he must not be left mirrored,
    // and steering must really move him.
    void ExpectHeWalks() {
        EXPECT_FALSE(window().is_shown());
        EXPECT_EQ(world.player().object().local_scale().x, 1);
        EXPECT_TRUE(world.gui().hud->toolbar->object().active_self());
        world.Step(2);
        const float before = world.player().pos().x;
        player.Steer({-1, 0});
        world.Wait(0.2f);
        // Stops him again, since the tests with loops open the window once more.
        player.Steer({0, 0});
        EXPECT_LT(world.player().pos().x, before - 20);
    }

    // Members are built in this order: the player and the pond both need the world, so it has to
    // come first.
    TestWorld world{POND};
    TestPlayer player{world};
    Ref<WorldGameObject> pond = world.Put("pond", {2, 0});
};

TEST_F(Fishing, AFishIsCaughtWithEveryDevice) {
    int caught = 0;
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        player.Use(device);
        Open();
        // One choice is enough. The bait stays selected for the later rounds, as the falling
        // number of grubs shows.
        if (caught == 0) player.Choose("next_bait");
        Catch();
        ++caught;
        EXPECT_EQ(world.player().data()->GetItemsCount("perch"), caught);
        EXPECT_EQ(world.Count("grub"), 3 - caught);
        EXPECT_FLOAT_EQ(world.player().energy(), 50 - CAST);
        ExpectHeWalks();
    }
    // Catching the same fish again adds no second entry to the known fishes, nor to the crafts.
    EXPECT_EQ(world.save().known_fishes, Texts{"pond:1:perch"});
    EXPECT_EQ(std::ranges::count(world.save().unlocked_crafts, "perch_fillet"), 1);
}

TEST_F(Fishing, HeCanLeaveInEveryStateAndKeepsWhatHeHasLanded) {
    // The world is not set back between the rounds. TakingOut has to be last, because its perch
    // and its used grub would upset the counts of the others.
    for (const State state : {State::BaitChoosing, State::DistanceChoosing, State::WaitingForBite,
                              State::WaitingForPulling, State::Pulling, State::TakingOut}) {
        SCOPED_TRACE(engine::Join(state));
        Open();
        window().OnNextBait();
        PlayUntil(state);
        EXPECT_FALSE(world.gui().hud->toolbar->object().active_self());
        // The test starts the reel sound itself, so that there is something to silence in every
        // state. The Ref may be empty once the voice has ended, hence the check of both below.
        const Ref<engine::Voice> reel = engine::Audio::Play("fishing_reel_long");
        ASSERT_TRUE(reel && reel->playing());
        player.Press(GameKey::Back);
        EXPECT_FALSE(reel && reel->playing());
        player.Release(GameKey::Interaction);
        world.Wait(1.5f);
        ExpectHeWalks();
        // The energy is gone as soon as the line is in the water, but the grub is used up only
        // when the fish has been landed.
        EXPECT_FLOAT_EQ(world.player().energy(), state >= State::WaitingForBite ? 50 - CAST : 50);
        EXPECT_EQ(world.Count("perch"), state == State::TakingOut ? 1 : 0);
        EXPECT_EQ(world.Count("grub"), state == State::TakingOut ? 2 : 3);
    }
}

TEST_F(Fishing, TheHintToStrikeIsSeenUnlessAnotherWindowCoversIt) {
    Open();
    PlayUntil(State::WaitingForPulling);
    // Bubbles are looked up by the id of the one they belong to, here the player.
    const Ref<InteractionBubbleGUI> hint = InteractionBubbleGUI::GetBubble(world.player().unique_id);
    ASSERT_TRUE(hint && hint->active());
    EXPECT_EQ(hint->widget()->alpha(), 1);

    world.gui().dialog->OpenOK("OK");
    world.Step(2);
    EXPECT_EQ(hint->widget()->alpha(), 0);
}

TEST_F(Fishing, TheBarFollowsTheBaitAndRemembersCatches) {
    Open();
    const auto bar = [] { return window().distance_choosing_bar; };
    // Without bait both fish weigh 1, so they share the middle zone equally. The left zone is the
    // nearest, and the right one is closed by the third entry of dist_avaliables.
    EXPECT_EQ(Shown(bar()->selection_center), (Texts{"i_unknown_fish 50%", "i_unknown_fish 50%"}));
    EXPECT_EQ(Shown(bar()->selection_right), Texts());
    // Going back from "no bait" wraps round to the grub, the only other choice.
    player.Choose("prev_bait");
    Catch();

    world.Save();
    world.Load();
    // Loading builds the world anew, so the pond has to be looked up again.
    pond = world.Find("pond");
    Open();
    EXPECT_EQ(Shown(bar()->selection_left), Texts{"i_fish 100%"});
    // The grub triples the perch: 3 of 4 is 75%. The grub is thus still chosen after loading. The
    // perch stays unknown here, because catches are remembered for each distance and this one was
    // made at distance 1.
    EXPECT_EQ(Shown(bar()->selection_center), (Texts{"i_unknown_fish 75%", "i_unknown_fish 25%"}));
}

TEST_F(Fishing, ToTheLeftTheZonesAreMirroredButNotTheDistances) {
    // Facing left, the nearest zone lies on the right of the bar, while the save still counts it
    // as distance 1.
    pond->object().GetComponentInChildren<GDPoint>()->direction = Direction::Left;
    Open();
    const Ref<FishingDistanceChoosingBarGUI> bar = window().distance_choosing_bar;
    EXPECT_EQ(Shown(bar->selection_right), Texts{"i_unknown_fish 100%"});
    EXPECT_EQ(Shown(bar->selection_left), Texts());
    Catch();
    EXPECT_GT(bar->marker->local_position().x, 0);
    EXPECT_TRUE(bar->selection_right->selection_frame->active_self());
    EXPECT_EQ(world.save().known_fishes, Texts{"pond:1:perch"});
}

TEST_F(Fishing, OnlyACastThatLandsCostsAndAMissedStrikeCostsAgain) {
    Open();
    player.Hold(GameKey::Interaction);
    // Held this long, the cast goes past the last zone that can be reached and brings him back to
    // the choice of a bait.
    world.Wait(1.8f);
    player.Release(GameKey::Interaction);
    WaitFor(State::BaitChoosing);
    EXPECT_FLOAT_EQ(world.player().energy(), 50);

    // Of the 9 energy the first cast leaves 5 and the second, after the missed strike, leaves 1.
    // That is too little for a third, so the window closes by itself.
    world.player().set_energy(2 * CAST + 1);
    PlayUntil(State::WaitingForPulling);
    WaitFor(State::WaitingForBite);
    EXPECT_FLOAT_EQ(world.player().energy(), 1);
    WaitFor(State::None);
    ExpectHeWalks();
}

TEST_F(Fishing, ALureWearsOutAndAFullBagDropsTheCatch) {
    const ItemPtr bag = world.player().data();
    bag->RemoveItem("grub", 3);
    world.Give("fly");
    // AddItem returns false once nothing more fits, which ends the loop with a full bag.
    while (bag->AddItem("key", 1)) {
    }
    Open();
    window().OnNextBait();
    Catch();
    EXPECT_EQ(bag->GetItemsCount("perch"), 0);
    // World::Count also finds what lies on the ground, so the catch is dropped, not lost.
    EXPECT_EQ(world.Count("perch"), 1);
    // Each use takes 0.5. The second one, below, brings the fly to 0 and removes it.
    EXPECT_FLOAT_EQ(bag->GetItemWithID("fly")->durability(), 0.5f);

    // Taking the line out early uses the bait as well.
    Open();
    PlayUntil(State::WaitingForBite);
    // The key takes the line out only once this flag is set, so the press has to wait for it.
    world.WaitUntil("the line in the water", [] { return window().can_take_out; });
    player.Press(GameKey::MiniGameAction);
    WaitFor(State::None);
    EXPECT_EQ(world.Count("fly"), 0);
    EXPECT_EQ(world.Count("perch"), 1);
}

}  // namespace
