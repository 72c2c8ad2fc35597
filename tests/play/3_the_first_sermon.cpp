// Chapter 3: pews, candles, a sermon and its alms.

#include "gui/base_gui.h"
#include "play/habits.h"
#include "play/road.h"
#include "world/world_game_object.h"

namespace {

void FurnishTheChurch(Road& road) {
    road.Task("buy_candles");
    road.Talk("osk", {"answer_trade"});
    road.Trade({}, {{"candle", 3}});

    road.Task("furnish_church");
    // The wood is harvested before the bench is used, as the planks are made there, and the
    // building at the desk comes last.
    road.Harvest("tree_pine", "wood", 3);
    const Road::Thing bench = Road::Tagged("working_table");
    road.Craft(bench, "plank", 3);
    road.Craft(bench, "nail");
    const Road::Thing desk = Road::Tagged("church_desk");
    // The two pews stand in one row at y = -44, 6.3 apart in x, so that the second does not
    // overlap the first.
    road.Build(desk, "church_desk:p:pew", {39, -44});
    road.Build(desk, "church_desk:p:pew", {45.3f, -44});
    road.Build(desk, "church_desk:p:candle_stand", {44.7f, -40.7f});
    road.Await(
        "the quest to notice", [] { return Road::Param("done_furnish_church") > 0; }, 6);
}

void Preach(Road& road) {
    // Finds the best sermon he holds. With one of quality 2 and none of quality 3 the values are
    // 1, 2 and 0, so "sermon:2" is picked. With neither, the 1 remains and "sermon:1" is picked.
    const auto quality = std::ranges::max({1, 2 * Road::Has("sermon:2"), 3 * Road::Has("sermon:3")});
    road.Use(Road::Tagged("church_pulpit"));
    road.Pick("main_ingredient", engine::Join("sermon:", quality));
    road.Look("pulpit");
    Road::Must(road.you.Choose("craft_button"));
    // A fixed wait, so that the look falls into the sermon itself, before the report opens and
    // covers it.
    road.you.Wait(7);
    road.Look("sermon");
    road.Await(
        "the report", [] { return !BaseGUI::all_guis_closed(); }, 40);
    road.Look("sermon_report");
    Road::Must(road.you.Confirm());
    road.Gather();
    Road::Must(Road::Has("faith") > 0, "they have left faith");
}

}  // namespace

// The story is written before the sermon, and the alms are counted after the preaching, against a
// purse read just before the box is used.
void PlayTheFirstSermon(Road& road) {
    road.Task("hear_of_sermon");
    road.Talk("marrit");
    road.Gather();
    FurnishTheChurch(road);

    road.Task("write_story");
    Habits::Write(road, "story");
    road.Task("write_sermon");
    Habits::Write(road, "sermon");
    road.Task("preach");
    Preach(road);

    road.Task("count_alms");
    const float purse = Road::Param("money");
    road.Use(Road::Tagged("donat_box_inside"));
    Road::Must(Road::Param("money") > purse, "there are alms");

    road.Task("first_sermon_done");
    road.Sleep();
    road.Done("first_sermon_done");
    // These two are EXPECT checks, so a failure is noted and the test runs on. The rock is found
    // by the tag it had in chapter 1, which shows that the tag outlasts the breaking.
    EXPECT_TRUE(TestWorld::Find("garden_carrot_ready")) << "what was sown has not grown";
    EXPECT_EQ(Road::Tagged("first_rock")->obj_id, "rock_small") << "what was broken has not come back";
}
