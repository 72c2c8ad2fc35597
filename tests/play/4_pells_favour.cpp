// Chapter 4: a body for the deep water, a rod for that, three kinds of fish, and the pyre.

#include "crafting/craft_component.h"
#include "engine/gui/widget.h"
#include "environment/time_of_day.h"
#include "fishing/fishing_gui.h"
#include "gui/gui_elements.h"
#include "play/habits.h"
#include "play/road.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

using Fishing = FishingGUI::FishingState;

// Seconds for which the rod is swung.
constexpr float NEAR_CAST = 0.2f, FAR_CAST = 1.7f;

// Presses whenever the middle of the bar is about to sink below the fish.
void KeepTheFishInTheBar(Road& road, const FishingGUI& window) {
    // Read anew at each call, since the bar moves with every step of the world.
    const auto bar = [&] { return window.fishing_rod->object().local_position().y; };
    bool held = false;
    for (float before = bar(); window.state() == Fishing::Pulling; road.world.Step()) {
        // Looks 15 steps ahead at the present speed. If the bar sank from 100 to 98, it is
        // expected at 98 - 30 = 68. With a height of 40 its middle would be at 88, so a fish at 90
        // makes him press. In the first round the speed is 0.
        const float soon = bar() + 15 * (bar() - before);
        before = bar();
        const bool too_low = soon + window.fishing_rod->height() / 2.0f < window.fish_tf->local_position().y;
        // The key is touched only when the answer changes, so it is held down over many steps and
        // not pressed again in each.
        if (too_low && !held) road.you.Hold(GameKey::MiniGameAction);
        if (!too_low && held) road.you.Release(GameKey::MiniGameAction);
        held = too_low;
    }
    // The pulling may end while the key is down, so it is let go here in either case, or it would
    // stay held for what follows.
    road.you.Release(GameKey::MiniGameAction);
}

void Cast(Road& road, float swing) {
    const FishingGUI& window = *road.world.gui().fishing;
    road.Use(Road::Tagged("mere"));
    Road::Must(window.state() == Fishing::BaitChoosing, "he holds the rod");
    // Bait is put on only if none is chosen yet and he has some. Without bait he casts all the
    // same.
    if (!window.selected_bait() && Road::Has("bait") > 0) {
        Road::Must(road.has_gamepad() ? road.you.Press(GameKey::NextTab) : road.you.Choose("next_bait"));
    }
    road.Look("fishing");
    // How long the key is held decides the swing, so the wait must stand between the press and the
    // release.
    road.you.Hold(GameKey::Interaction);
    road.you.Wait(swing);
    road.you.Release(GameKey::Interaction);
    road.Await("a bite", [&] { return window.state() == Fishing::WaitingForPulling; });
    road.you.Wait(0.2f);
    road.you.Press(GameKey::MiniGameAction);
    road.Look("pulling", 0.2f);
    // Returns at once if the fish is not being pulled, and the wait below then covers the rest of
    // the cast.
    KeepTheFishInTheBar(road, window);
    road.Await("the end of the cast", Road::IsFree);
}

void FishFor(Road& road, const std::string& fish, float swing) {
    // Casts nothing if he already has the fish. Otherwise casts 0 to 9 are allowed, and the check
    // fails before an eleventh.
    for (int casts = 0; Road::Has(fish) == 0; ++casts) {
        Road::Must(casts < 10, "a few casts land a " + fish);
        Cast(road, swing);
    }
}

// A long day by the water wants a warm meal, and the garden is ripe.
void PutAStewOn(Road& road) {
    road.Clear(Road::Nearest("garden_carrot_ready"));
    road.Clear(Road::Nearest("garden_cabbage_ready"));
    road.Learn("tech_masonry");
    road.Learn("tech_cooking");
    road.Harvest("rock_small", "stone", 4);
    const Road::Thing pot = road.Build(Road::Tagged("yard_desk"), "builder_desk:p:cooking_pot", {19, 16});
    road.Use(pot);
    road.Pick("cell_1", "carrot");
    road.Pick("cell_2", "cabbage");
    road.Look("pot");
    Road::Must(road.you.Choose("craft_button"));
    road.Look("cooking");
    // The pot returned by Build is kept, so the wait watches this very pot and not merely the
    // nearest one.
    road.Await("the stew", [&] { return !pot->components().craft().is_crafting(); });
    road.Gather();
    Road::Must(Road::Has("stew") > 0, "the two make a stew");
}

// The stew cheers him up, which shows beside his bars.
void HaveLunch(Road& road) {
    Habits::Eat(road, "stew");
    road.Use(Road::Tagged("jetty_seat"));
    road.Look("resting", 1.5f);
    Habits::GetUp(road);
}

bool HasTheNightBeforeHim() {
    // The time runs over from its end to its start at night, hence the "or": 0.95 and 0.05 both
    // pass, while 0.2 does not, even if it is still dark. This leaves enough of the night for
    // several casts.
    return TimeOfDay::me->is_night() &&
           (TimeOfDay::me->GetTimeK() > 0.5f || TimeOfDay::me->GetTimeK() < 0.1f);
}

bool IsDaylight() { return !TimeOfDay::me->is_night(); }

void SitUntil(Road& road, bool (*is_time)()) {
    // If the hour is already right, he does not sit down, and so need not get up either.
    if (is_time()) return;
    road.Use(Road::Tagged("jetty_seat"));
    road.Await("the right hour", is_time, 60);
    Habits::GetUp(road);
}

// The other way to see somebody off: whoever the cart has brought meanwhile.
void BurnTheNextBody(Road& road) {
    road.Harvest("tree_pine", "wood", 4);
    road.Lift("body");
    Habits::LightThePyre(road);
    road.Look("pyre");
    // Exactly two: the drowned one given to the deep water and the one burnt here.
    Road::Must(Road::Param("bodies_seen_off") == 2, "the pyre would have done for Pell");
}

}  // namespace

// The stew is cooked before the visit and eaten once he has the rod. The fishing then follows the
// hours, carp by daylight with a far cast and eel at night with a near one.
void PlayPellsFavour(Road& road) {
    road.Task("visit_pell");
    PutAStewOn(road);
    Habits::EmptyPockets(road);
    road.Talk("pell");
    road.Task("see_off_the_drowned");
    road.Look("drowned");
    road.Lift("body");
    road.Use(Road::Nearest("deep_water"));
    // A short wait puts the look in the middle of the throw, and his turn is awaited after that.
    road.you.Wait(0.8f);
    road.Look("deep_water");
    road.Await("the end of the throw", Road::IsFree);

    road.Task("fetch_the_rod");
    road.Talk("pell");
    road.Gather();
    Habits::Equip(road, "fishing_rod_1");
    HaveLunch(road);
    road.Task("catch_a_fish");
    Cast(road, NEAR_CAST);
    road.Task("catch_a_carp");
    SitUntil(road, IsDaylight);
    FishFor(road, "carp", FAR_CAST);
    road.Done("catch_a_carp");
    // The earlier casts may have landed an eel by chance. Then there is no need to wait for night,
    // and FishFor returns without a cast.
    if (Road::Has("eel") == 0) SitUntil(road, HasTheNightBeforeHim);
    FishFor(road, "eel", NEAR_CAST);

    road.Task("bring_pell_the_eel");
    road.Talk("pell", {"@answer_eel"});
    road.Gather();
    road.Talk("pell", {"@answer_fishing", "answer_tackle"});
    road.Trade({{"carp", 1}}, {{"bait", 1}});
    road.Task("visit_crake");
    BurnTheNextBody(road);
    road.Sleep();
}
