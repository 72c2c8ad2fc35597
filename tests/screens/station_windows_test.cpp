#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "characters/porter_station.h"
#include "crafting/buffs_logics.h"
#include "crafting/craft_component.h"
#include "crafting/crafts_inventory.h"
#include "crafting/tech_points.h"
#include "data/definitions/object_definition.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "map/build_mode_logics.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/autopsy_gui.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/craft_item_gui.h"
#include "screens/crafting/craft_queue_gui.h"
#include "screens/crafting/grave_gui.h"
#include "screens/crafting/mixed_craft_gui.h"
#include "screens/crafting/porter_station_gui.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/crafting/resource_based_craft_gui.h"
#include "screens/crafting/resurrection_gui.h"
#include "story/gs.h"
#include "support/workshop.h"

namespace {

using Device = TestPlayer::Device;

class StationWindowsTest : public Workshop {
protected:
    using Workshop::Workshop;

    static GUIElements& gui() { return TestWorld::gui(); }
    CraftComponent& craft() { return station->components().craft(); }

    void At(const std::string& obj_id) { station = Spawn(obj_id, obj_id); }
    // As the station would by itself.
    void Open() {
        if (station->obj_id == "grave_ground") {
            gui().grave->Open(station);
        } else if (station->obj_id == "waking_table") {
            gui().OpenResurrectionGUI(station);
        } else if (station->obj_id == "porter_post") {
            gui().OpenPorterStationGUI(station);
        } else {
            gui().OpenCraftGUI(station);
        }
        world.Step(3);
    }
    ItemPtr LayBody(const std::vector<std::string>& parts = {"flesh", "bone", "skin", "heart"}) {
        const ItemPtr body = Item::Make("body");
        body->SetInventorySize(99);
        for (const std::string& part : parts) body->AddItem(part, 1);
        station->data()->inventory.push_back(body);
        return body;
    }
    void Finish() {
        ASSERT_TRUE(craft().is_crafting());
        craft().ProcessFinishedCraft();
        world.Step(3);
    }

    static CraftItemGUI& Row(const std::string& craft_id) {
        for (const auto& row : gui().craft->list_items) {
            if (row->craft_definition->id == craft_id) return *row;
        }
        throw std::runtime_error("there is no row " + craft_id);
    }
    static Ref<engine::SceneObject> Part(const engine::Component& of, const char* name) {
        return of.object().FindChild(name);
    }
    bool has_gamepad() const { return person.device() == Device::Gamepad; }
    // The button of an element, or the key that stands for it while the focus is there.
    void Press(const engine::Component& element, const char* button, GameKey key) {
        if (!has_gamepad()) return void(person.Choose(Part(element, button)));
        person.PointAt(&element.object());
        person.Press(key);
    }
    void Order(const std::string& craft_id) { Press(Row(craft_id), "btn_craft", GameKey::Select); }
    void GoToTab(const std::string& id) {
        for (int i = 0; has_gamepad() && i < 9 && station->last_opened_tab != id; ++i)
            person.Press(GameKey::NextTab);
        for (auto* tab : gui().craft->object().GetComponentsInChildren<CraftTabGUI>()) {
            if (tab->tab_id == id && !has_gamepad()) person.Choose(&tab->object());
        }
        EXPECT_EQ(station->last_opened_tab, id);
    }
    void Pick(const Ref<engine::SceneObject>& cell, const std::string& item_id) {
        person.Choose(cell);
        EXPECT_TRUE(gui().resource_picker->is_shown());
        person.ChooseItem(item_id);
    }
    void Pick(const char* cell, const std::string& item_id) { Pick(person.Find(cell), item_id); }

    TestPlayer person{world};
    Ref<WorldGameObject> station;
};

// ---- With each device alone ----

class StationsByHand : public StationWindowsTest, public testing::WithParamInterface<Device> {
protected:
    StationsByHand() { person.Use(GetParam()); }
    void TearDown() override { EXPECT_TRUE(BaseGUI::all_guis_closed()); }
};

TEST_P(StationsByHand, ABenchMakesSoManyOfWhatIsInAnotherTab) {
    At("working_table");
    Recipe(R"("id": "t", "needs": ["2 ore"], "output": ["bar"], "tab_id": "mine")");
    Give({{"ore", 5}});
    Open();
    GoToTab("mine");
    CraftItemGUI& row = Row("t");
    for (int i = 0; i < 2; ++i) Press(row, "more", GameKey::Right);
    EXPECT_EQ(row.ingredients()[0]->container().counter->text(), "5/6");
    EXPECT_EQ(row.label_name->color(), row.c_not_enough);
    Press(row, "fewer", GameKey::Left);
    EXPECT_EQ(row.label_name->color(), row.c_normal);
    Order("t");
    EXPECT_EQ(craft().craft_amount(), 2);
    EXPECT_EQ(bag().GetItemsCount("ore"), 1);
    SaveAndLoad(&station);
    EXPECT_EQ(station->last_opened_tab, "mine");
}

TEST_P(StationsByHand, TheChancesOfAChosenQualityAreThoseOfTheCraft) {
    At("writing_desk");
    Recipe(R"("id": "t", "needs": ["gem"], "output": ["gem"], "difficulty": 0.5)", "writing_desk");
    Give({{"gem:2", 1}, {"gem:3", 1}});
    Open();
    CraftItemGUI& row = Row("t");
    Press(row, "multi_quality_go", GameKey::Select);
    ASSERT_TRUE(row.full_detailed_view);
    world.Wait(0.6f);
    EXPECT_FALSE(row.CanCraft());
    // The arrows are too small for fingers.
    if (GetParam() == Device::Fingers)
        Pick(&row.ingredients()[0]->object(), "gem:2");
    else
        Press(*row.ingredients()[0], "button_previous", GameKey::Up);
    EXPECT_EQ(row.quality_probabilities[1]->text(), "50%");
    Pick(&row.ingredients()[0]->object(), "gem:3");
    EXPECT_EQ(row.quality_probabilities[2]->text(), "50%");
    EXPECT_EQ(row.quality_probabilities[1]->text(), "100%");
    EXPECT_EQ(row.quality_probabilities[0]->text(), "");
    if (has_gamepad()) person.Press(GameKey::Right);
    person.Choose(&row.multiquality_craft_btn->object());
    EXPECT_EQ(craft().GetSerializedCraftComponent().multiquality_craft_result.qp_3, 0.5f);
    EXPECT_EQ(CountIn(bag()), (Goods{{"gem:2", 1}}));
}

TEST_P(StationsByHand, ADeskOffersBuildingAndPullingDown) {
    world.MovePlayerTo({60, -1});
    station = world.Put("builder_desk", {60, 0});
    for (const auto& [row, mode] : {std::pair{"p:grave_place", BuildModeLogics::Mode::Placing},
                                    {"_remove_", BuildModeLogics::Mode::Removing}}) {
        if (!gui().craft->is_shown()) MainGame::me->OpenBuildObjectGUI(station);
        world.Step(3);
        Order(row);
        BuildModeLogics& building = *MainGame::me->build_mode_logics;
        EXPECT_EQ(building.mode(), mode);
        mode == BuildModeLogics::Mode::Placing ? building.CancelPlacing() : building.CancelRemoving();
        world.Step(10);
    }
    person.CloseWindow();
    EXPECT_FALSE(MainGame::me->build_mode_logics->IsBuilding());
}

TEST_P(StationsByHand, AQueueIsEditedInTheStripAndSaved) {
    At("saw_pit");
    Give({{"ore", 1}});
    craft().CraftAsPlayer(
        Recipe(R"("id": "a", "needs": ["ore"], "output": ["bar"], "craft_time": 9)", "saw_pit"));
    Recipe(R"("id": "b", "needs": ["bar"], "output": ["pin"])", "saw_pit");
    Open();
    Order("b");
    const CraftQueueGUI& strip = *gui().craft->queue;
    if (has_gamepad()) person.Press(GameKey::Option1);
    const auto edit = [&](int entry, const char* button, GameKey key) {
        if (!has_gamepad()) person.Choose(Part(*strip.entries().at(entry), "icon"));
        Press(*strip.entries().at(entry), button, key);
        std::string counters;
        for (const auto& shown : strip.entries()) counters += shown->counter->text();
        return counters;
    };
    EXPECT_EQ(edit(0, "plus", GameKey::Right), "x2x1");
    EXPECT_EQ(edit(1, "plus", GameKey::Right), "x2x2");
    EXPECT_EQ(edit(1, "endless", GameKey::Option2), "x2∞");
    EXPECT_EQ(edit(0, "minus", GameKey::Left), "x1∞");
    EXPECT_EQ(edit(0, "minus", GameKey::Left), "∞");
    EXPECT_FALSE(craft().is_crafting());
    if (has_gamepad()) person.Press(GameKey::Back);
    person.CloseWindow();
    SaveAndLoad(&station);
    ASSERT_EQ(craft().craft_queue.size(), 1);
    EXPECT_EQ(*craft().craft_queue[0], (CraftQueueItem{"b", 2, true}));
    EXPECT_EQ(AllGoods(), (Goods{{"ore", 1}}));
}

TEST_P(StationsByHand, AMixtureIsFoundByTryingAndListedFromThenOn) {
    At("alchemy_table");
    Give({{"powder_salt", 2}, {"drop_water", 2}, {"alchemy_3_green", 2}});
    Open();
    Pick("cell_1", "powder_salt");
    Pick("cell_2", "drop_water");
    Pick("cell_3", "alchemy_3_green");
    person.Choose("craft_button");
    const std::string mixture = craft().current_craft()->id;
    Finish();
    EXPECT_EQ(world.Count("potion_green"), 1);

    Open();
    Pick("cell_1", "powder_salt");
    GoToTab("");
    Order(mixture);
    EXPECT_TRUE(craft().is_crafting());
}

TEST_P(StationsByHand, AThingIsStudiedAndKept) {
    At("study_desk");
    Give({{"bone", 1}});
    Open();
    Pick("main_ingredient", "bone");
    person.Choose("craft_button");
    craft().FinishCurrentCraft();
    world.Step(3);
    person.Confirm();
    EXPECT_TRUE(save().IsSurveyComplete("bone"));
    EXPECT_EQ(AllGoods(), (Goods{{"bone", 1}}));
}

TEST_P(StationsByHand, ABodyTakesEachRemedyOnce) {
    At("embalming_table");
    const ItemPtr body = LayBody();
    Give({{"balm", 2}});
    Open();
    Pick("main_ingredient", "balm");
    person.Choose("craft_button");
    Finish();
    EXPECT_EQ(body->GetItemsCount("balm"), 1);
    Open();
    EXPECT_FALSE(gui().body_craft->CanCraft());
    EXPECT_EQ(gui().body_craft->CheckEmbalmAvailability(), KwL::L("embalm_already_applied"));
    person.Choose("btn_remove_body");
    EXPECT_EQ(world.character().GetOverheadItem()->GetItemsCount("balm"), 1);
}

TEST_P(StationsByHand, APartIsCutOutAndAnotherPutIn) {
    At("autopsi_table");
    const ItemPtr body = LayBody({"flesh", "heart"});
    Give({{"bone", 1}});
    const Goods before = AllGoods();
    Open();
    EXPECT_TRUE(person.FindCell("unknown_body_part"));
    person.ChooseItem("flesh");
    EXPECT_THAT(gui().dialog->label_1->text(), testing::EndsWith("\n-(rskull)")) << "what goes with it";
    person.Confirm();
    Finish();
    Open();
    Pick(person.FindCell("insertion_button_pseudoitem"), "bone");
    Finish();
    EXPECT_EQ(CountIn(*body), (Goods{{"heart", 1}, {"bone", 1}}));
    EXPECT_EQ(AllGoods(), before);
}

TEST_P(StationsByHand, AStoneIsSetMendedAndRemovedAndTheBodyDugUp) {
    At("grave_ground");
    LayBody();
    Give({{"grave_cross_wood", 1}, {"plank", 2}, {"exhume_permit", 1}});
    const auto stone_cell = [&] {
        Open();
        return &gui().grave->part_cells().at(0)->object();
    };
    const auto stone = [&] { return station->data()->GetItemOfType(ItemType::GraveStone); };
    Pick(stone_cell(), "grave_cross_wood");
    Finish();
    stone()->set_durability(0.6f);
    const ItemPtr fence = Item::Make("grave_fence_wood");
    fence->set_durability(0.3f);
    station->data()->inventory.push_back(fence);
    person.Choose(stone_cell());
    EXPECT_FALSE(gui().grave->btn_body_extract->usable());
    Order("fix_grave_craft_cross");
    Finish();
    EXPECT_NEAR(stone()->durability(), 1, 0.001);
    EXPECT_NEAR(fence->durability(), 0.3f, 0.01);
    station->data()->RemoveThisItem(fence);
    EXPECT_EQ(bag().GetItemsCount("plank"), 1);

    stone()->set_durability(0.5f);
    person.Choose(stone_cell());
    Order("rem_grave_cross_wood");
    Finish();
    EXPECT_FALSE(stone());
    EXPECT_NEAR(OnTheGround().at(0)->durability(), 0.5f, 0.001);

    Open();
    person.Choose("btn_remove_body");
    person.Confirm();
    Finish();
    EXPECT_EQ(station->obj_id, "grave_empty");
    EXPECT_EQ(world.character().GetOverheadItem()->GetItemsCount("heart"), 1);
}

TEST_P(StationsByHand, ASermonIsPreachedToItsEnd) {
    At("church_pulpit");
    Spawn("alms_box", "donat_box_inside");
    for (const char* point : {"church_entry", "church_plc", "church_plc_2", "faith_drop_point"})
        AddPoint(point);
    const auto pulpit = Shared<ObjectDefinition>::Make(*station->obj_def);
    pulpit->quality = 20;
    station->obj_def = pulpit;
    Give({{"sermon:2", 1}});
    Open();
    const engine::Label& hint = *gui().pray_craft->l_pick_res;
    EXPECT_NE(hint.text(), "");
    Pick("main_ingredient", "sermon:2");
    EXPECT_EQ(hint.text(), "") << "with a sermon chosen";
    EXPECT_EQ(gui().pray_craft->l_button->text(), KwL::L("btn_pray"));
    person.Choose("craft_button");
    ASSERT_TRUE(world.WaitUntil(
        "the report", [] { return gui().pray_report->is_shown(); }, 40));
    EXPECT_TRUE(BuffsLogics::FindBuffByID("buff_inspired"));
    const Goods goods = AllGoods();
    EXPECT_FALSE(goods.contains("sermon:2"));
    EXPECT_EQ(goods.at("faith"),
              PrayLogics::last_pray_result().faith + PrayLogics::last_pray_result().faith_bonus);
    EXPECT_EQ(goods.at("candle"), 1);
    world.Step(3);
    person.Confirm();
}

TEST_P(StationsByHand, ABodyIsTakenFromTheSlabAndAnotherWoken) {
    At("corpse_bed");
    LayBody({"flesh"});
    LayBody({"bone"});
    Open();
    person.Choose("second/btn_remove_body");
    EXPECT_EQ(CountIn(*world.character().GetOverheadItem()), (Goods{{"bone", 1}}));

    At("waking_table");
    save().UnlockCraft("zombie_craft");
    Give({{"faith", 3}, {"potion_violet", 1}});
    const ItemPtr body = LayBody();
    body->set_durability(0.89f);
    Open();
    EXPECT_FALSE(gui().resurrection_gui->CanCraftZombie());
    person.CloseWindow();
    body->set_durability(1);
    Open();
    person.Choose("resurrect_btn");
    EXPECT_FALSE(world.character().control_enabled());
    EXPECT_TRUE(world.WaitUntil("control", [&] { return world.character().control_enabled(); }));
    EXPECT_TRUE(OnTheGround().at(0)->is_worker());
}

TEST_P(StationsByHand, APorterIsToldWhatToLeaveAndTakenBack) {
    At("porter_post");
    station->porter_station()->blacklist = {"wood"};
    Open();
    EXPECT_TRUE(MainGame::paused());
    person.ChooseItem("wood");
    person.ChooseItem("plank");
    person.CloseWindow();
    EXPECT_EQ(station->porter_station()->blacklist, std::vector<std::string>{"plank"});
    EXPECT_FALSE(MainGame::paused());

    SetZombieToWork(*station);
    station->porter_station()->state = PorterState::Waiting;
    gui().OpenPorterStationGUI(station);
    world.Step(3);
    person.Choose("btn_remove_body");
    EXPECT_FALSE(station->has_linked_worker());
    EXPECT_TRUE(world.character().GetOverheadItem()->is_worker());
}

INSTANTIATE_TEST_SUITE_P(, StationsByHand, testing::ValuesIn(TestPlayer::DEVICES),
                         testing::PrintToStringParamName());

// ---- The sum of the goods ----

struct Visit {
    const char* station;
    std::vector<std::pair<const char*, const char*>> picks;  // into which cell, and what
    const char* button;                                      // none: the last pick starts it
};

const Visit VISITS[] = {
    {"writing_desk", {}, "btn_craft"},
    {"cooking_pot", {{"cell_1", "apple"}, {"cell_1", "carrot"}, {"cell_2", "cabbage"}}, "craft_button"},
    {"alchemy_table",
     {{"cell_1", "powder_salt"}, {"cell_2", "drop_oil"}, {"cell_3", "alchemy_3_violet"}},
     "craft_button"},
    {"study_desk", {{"main_ingredient", "bone"}}, "craft_button"},
    {"embalming_table", {{"main_ingredient", "balm"}}, "craft_button"},
    {"autopsi_table", {{"cell_1", "bone"}}, nullptr},
    {"autopsi_table", {}, "cell_2"},
    {"grave_ground", {{"part_cell_prefab", "grave_cross_wood"}}, nullptr},
    {"waking_table", {}, "resurrect_btn"},
};

class StationVisits : public StationWindowsTest, public testing::WithParamInterface<Visit> {};

TEST_P(StationVisits, KeepTheSumOfTheGoods) {
    enum Course { StartedAndCancelled, Busy, ClosedWithAFullBag, StationGone };
    const Visit& visit = GetParam();
    At(visit.station);
    save().UnlockCraft("zombie_craft");
    world.ExpectError("Craft not started");
    for (const Course course : {StartedAndCancelled, Busy, ClosedWithAFullBag, StationGone}) {
        SCOPED_TRACE(course);
        ClearGoods();
        bag().SetInventorySize(20);
        Give({{"skin", 1}, {"faith", 3}, {"potion_violet", 1}});
        for (const auto& [cell, item] : visit.picks) Give({{item, 1}});
        const bool has_body = station->data()->inventory_size() > 0;
        if (has_body && course != StationGone) LayBody({"flesh"});
        if (has_body && course == StationGone) break;
        const Goods before = AllGoods();
        Open();
        if (course == Busy)
            craft().craft_queue.push_back(Shared<CraftQueueItem>::Make(CraftQueueItem{"nail", 1}));
        const bool starts = course == StartedAndCancelled || course == Busy;
        for (const auto& [cell, item] : visit.picks) {
            if (starts || visit.button) Pick(cell, item);
        }
        if (starts && visit.button) person.Choose(visit.button);
        if (gui().dialog->is_shown()) person.Confirm();

        EXPECT_EQ(craft().is_crafting(), course == StartedAndCancelled);
        EXPECT_EQ(BaseGUI::all_guis_closed(), course == StartedAndCancelled);
        craft().craft_queue.clear();
        if (craft().is_crafting()) craft().Cancel();
        if (course == ClosedWithAFullBag) bag().SetInventorySize(0);
        if (course == StationGone) station->DestroyMe();
        if (course == Busy) person.CloseWindow();
        if (course == ClosedWithAFullBag) person.Press(GameKey::Back);
        GS::SetPlayerEnable(true, false);
        world.Step(3);
        EXPECT_TRUE(BaseGUI::all_guis_closed());
        EXPECT_EQ(AllGoods(), before);
    }
}

INSTANTIATE_TEST_SUITE_P(, StationVisits, testing::ValuesIn(VISITS),
                         [](const auto& info) { return engine::Join(info.param.station, '_', info.index); });

TEST_F(StationWindowsTest, TheStripFollowsAStationThatGoesOnBehindTheWindow) {
    At("saw_pit");
    craft().EnqueueCraft(Recipe(R"("id": "a", "output": ["bar"])", "saw_pit"), {}, 1, true);
    craft().EnqueueCraft(Recipe(R"("id": "b", "output": ["pin"])", "saw_pit"), {}, 1, true);
    Open();
    const CraftQueueGUI& strip = *gui().craft->queue;
    craft().ProcessFinishedCraft();
    strip.entries().at(0)->OnDeletePressed();
    EXPECT_EQ(craft().current_craft()->id, "b");
    EXPECT_EQ(strip.entries().size(), 1);
    Finish();
    EXPECT_TRUE(strip.IsEmpty());
}

TEST_F(StationWindowsTest, AWindowIsAsTallAsItsRecipesBelowTabsThatStay) {
    At("working_table");
    Recipe(R"("id": "t_1", "needs": ["ore"], "output": ["bar"], "tab_id": "few")");
    for (const char* id : {"t_2", "t_3", "t_4"}) {
        Recipe(engine::Join(R"("id": ")", id, R"(", "needs": ["ore"], "output": ["bar"], "tab_id": "many")"));
    }
    Open();
    const auto frame = [&](const std::string& tab) {
        GoToTab(tab);
        const engine::SceneObject& window = gui().craft->object();
        return window.FindChild("frame")->GetLink<engine::Widget>()->BoxIn(window);
    };
    const engine::Rect small = frame("few"), large = frame("many");
    EXPECT_EQ(small.max.y, large.max.y);
    EXPECT_NEAR(large.size().y - small.size().y, 2 * 47, 1);
    EXPECT_EQ(frame("few").min, small.min);
}

TEST_F(StationWindowsTest, TheInteractionKeyCraftsOnlyInTheTopWindow) {
    At("study_desk");
    Give({{"bone", 1}});
    Open();
    Pick("main_ingredient", "bone");
    person.RightClick(person.Find("object_info"));
    person.Choose("main_ingredient");
    person.Press(GameKey::Interaction);
    EXPECT_FALSE(craft().is_crafting());
    person.CloseWindow();
    person.Press(GameKey::Interaction);
    EXPECT_TRUE(craft().is_crafting());
}

TEST_F(StationWindowsTest, AFurnaceIsFedInItsOpenWindowAndBurnsWhileThePlayerIsAway) {
    At("furnace");
    Give({{"wood", 2}, {"iron_ore", 2}});
    StandAt(*station);
    person.Use(Device::Gamepad);
    person.Press(GameKey::Interaction);
    EXPECT_FALSE(Row("iron_ingot").CanCraft());
    person.Press(GameKey::Right);
    person.Press(GameKey::Select);  // the focus begins at the first fuel
    world.Step(3);
    EXPECT_EQ(person.FindCell("fire", "object_info")->GetLink<BaseItemCellGUI>()->container().counter->text(),
              "8");
    Order("iron_ingot");
    world.MovePlayerTo({60, 0});
    world.Step(250, 0.1f);
    EXPECT_EQ(AllGoods(), (Goods{{"fire", 4}, {"iron_ingot", 1}}));
}

TEST_F(StationWindowsTest, APyreTakesABodyBurnsDownAndIsReadyAgain) {
    At("pyre");
    Give({{"wood", 4}});
    world.character().SetOverheadItem(save().GenerateBody(1, 3));
    StandAt(*station);
    for (int i = 0; i < 2; ++i) {
        person.Press(GameKey::Interaction);
        world.Wait(0.3f);
    }
    Order("pyre_light");
    person.Hold(GameKey::Work);
    ASSERT_TRUE(world.WaitUntil("the fire",
                                [&] { return station->obj_id == "pyre_burning" && craft().is_crafting(); }));
    person.Release(GameKey::Work);
    SaveAndLoad(&station);
    world.Step(320, 0.1f);
    EXPECT_EQ(station->obj_id, "pyre");
    EXPECT_EQ(world.Count("body"), 0);
    EXPECT_GT(world.Count("powder_ash"), 0);
    EXPECT_TRUE(craft().CanInteractCraft());
}

TEST_F(StationWindowsTest, TheMarketPaysOnce) {
    At("chest");
    station->SetParam("total_money", 12.5f);
    const float before = bag().money();
    for (int i = 0; i < 2; ++i) {
        gui().pray_report->OpenMerchantTraidingResult(station);
        world.Step(3);
        person.CloseWindow();
    }
    EXPECT_EQ(bag().money(), before + 12.5f);
}

// ---- Tables ----

TEST(StationRules, MixedIdsHaveFourPlaces) {
    EXPECT_EQ(MixedCraftGUI::MixedId("s", {"a", "b"}), "mix:s:a:b::");
    EXPECT_EQ(MixedCraftGUI::MixedId("s", {"a", "", "c"}), "mix:s:a::c:");
    EXPECT_EQ(MixedCraftGUI::MixedId("s", {"_", "_", "_"}), "mix:s:_:_:_:");
    EXPECT_EQ(MixedCraftGUI::MixedId("s", {"a", "b", "c", "d"}), "mix:s:a:b:c:d");
}

TEST(StationRules, TabsComeInTheOrderOfTheirRecipes) {
    using Tabs = std::vector<std::string>;
    const struct {
        Tabs of_recipes;
        const char* custom;
        Tabs tabs;
    } cases[] = {
        {{"", ""}, "", {}},
        {{"wood", "", "stone", "wood"}, "", {"", "wood", "stone"}},
        {{"stone", "wood"}, "", {"stone", "wood"}},
        {{}, "alch", {"?alch"}},
        {{""}, "alch", {"?alch", ""}},
        {{"wood"}, "alch", {"?alch", "wood"}},
    };
    for (const auto& [of_recipes, custom, tabs] : cases) {
        std::vector<Def<CraftDefinition>> recipes;
        for (const std::string& tab : of_recipes) {
            const auto recipe = Shared<CraftDefinition>::Make();
            recipe->tab_id = tab;
            recipes.push_back(recipe);
        }
        EXPECT_EQ(CraftGUI::TabsOf(recipes, custom), tabs);
    }
}

TEST_F(StationWindowsTest, TheSkullBarShowsWhatDecayHasCost) {
    const struct {
        int red, white;
        float durability;
        const char* percent;
        int lost;
        bool green;
    } cases[] = {{3, 4, 1, "100%", 0, false},  {0, 5, 0.905f, "91%", 0, true}, {0, 5, 0.9f, "90%", 1, true},
                 {1, 4, 0.8f, "80%", 1, true}, {2, 3, 0, "0%", 3, true},       {2, 0, 0.5f, "50%", 0, false}};
    BodyPanelSkullBarGUI& bar = *gui().autopsy->body_panel->skull_bar;
    for (const auto& [red, white, durability, percent, lost, green] : cases) {
        bar.negative = red;
        bar.positive = white;
        bar.durability = durability;
        bar.Redraw();
        EXPECT_EQ(bar.txt_percent->text(), percent);
        EXPECT_EQ(bar.back->width(), (red + white) * 12 + 3) << percent;
        EXPECT_EQ(bar.green_back->object().active_self() ? bar.green_back->width() : 2, lost * 12 + 2)
            << percent;
        EXPECT_EQ(bar.green_bar->object().active_self(), green) << percent;
    }
}

TEST_F(StationWindowsTest, TheClickThatWakesTheMouseIsForTheRowBelowIt) {
    At("writing_desk");
    person.Use(Device::Gamepad);
    Open();
    Press(Row("story"), "", GameKey::Select);
    ASSERT_TRUE(Row("story").full_detailed_view);
    world.Wait(1);
    person.ClickAt(TestPlayer::PlaceOf(Row("sermon").object()));
    EXPECT_TRUE(Row("sermon").full_detailed_view);
    // With what it has open, the gamepad goes on.
    person.Use(Device::Gamepad);
    person.Press(GameKey::Back);
    EXPECT_FALSE(Row("sermon").full_detailed_view);
    person.Press(GameKey::Up);
    person.Press(GameKey::Select);
    EXPECT_TRUE(Row("story").full_detailed_view);
}

// ---- To look at: tests --gtest_also_run_disabled_tests --gtest_filter='*StationPictures*' ----

class StationPictures : public StationWindowsTest,
                        public testing::WithParamInterface<std::tuple<int, const char*>> {
protected:
    StationPictures() : StationWindowsTest({.window = {height() * 16 / 9, height()}}) {
        KwL::LoadLanguageResource(std::get<1>(GetParam()));
    }
    static int height() { return std::get<0>(GetParam()); }
    void Shoot(const char* name) {
        world.Step(3, 0.2f);
        world.Screenshot(engine::Join("station_", name, '_', std::get<1>(GetParam()), '_', height()));
    }
    void ShootAndClose(const char* name) {
        Shoot(name);
        while (const auto top = BaseGUI::active_gui()) top->OnClosePressed();
    }
    void Visit(const char* obj_id, int bodies = 0) {
        At(obj_id);
        while (bodies-- > 0)
            LayBody({"flesh", "fat", "bone", "skull", "heart"})->set_durability(bodies ? 0.6f : 0.97f);
        Open();
    }
};

TEST_P(StationPictures, DISABLED_OfEveryWindow) {
    Give({{"wood", 12},
          {"plank", 3},
          {"nail", 8},
          {"paper", 4},
          {"story:2", 1},
          {"sermon:2", 1},
          {"bone", 1},
          {"balm", 1},
          {"powder_salt", 1},
          {"faith", 5}});
    Visit("working_table");
    Shoot("bench");
    GoToTab("graves");
    ShootAndClose("bench_graves");
    Visit("furnace");
    ShootAndClose("furnace");
    Visit("writing_desk");
    Row("sermon").OnOver();
    Row("sermon").OnChangeIngredient(0, 1);
    ShootAndClose("quality");
    At("saw_pit");
    craft().EnqueueCraft(craft().crafts[0], {}, 3, true);
    craft().EnqueueCraft(craft().crafts[1], {}, 12, true);
    Open();
    person.PointAt(&gui().craft->queue->entries()[1]->object());
    ShootAndClose("queue");
    BuffsLogics::AddBuff("buff_inspired");
    BuffsLogics::AddBuff("buff_cheerful");
    StandAt(*station);
    station->set_progress(0.4f);
    TechPointsDrop::Drop(player().pos3() + glm::vec3(-330, -100, 0), 3, 2, 2);
    world.Wait(1);
    Shoot("world");
    Visit("alchemy_table");
    Pick("cell_1", "powder_salt");
    ShootAndClose("alchemy");
    Visit("cooking_pot");
    ShootAndClose("pot");
    Visit("study_desk");
    ShootAndClose("study");
    Visit("embalming_table", 1);
    Pick("main_ingredient", "balm");
    ShootAndClose("embalm");
    Visit("autopsi_table", 1);
    ShootAndClose("autopsy");
    Visit("corpse_bed", 2);
    ShootAndClose("storage");
    Visit("waking_table", 1);
    ShootAndClose("waking");
    Visit("porter_post");
    ShootAndClose("porter");
    Visit("church_pulpit");
    Pick("main_ingredient", "sermon:2");
    ShootAndClose("pray");
    gui().pray_report->Open({6, 5, 3, 1.25f, 0.5f, true, "", "", 75});
    ShootAndClose("report");
    At("grave_ground");
    LayBody({"flesh", "bone", "skull", "heart"});
    station->data()->AddItem("grave_cross_stone", 1);
    Open();
    Shoot("grave");
    person.Choose(&gui().grave->part_cells()[0]->object());
    ShootAndClose("grave_part");
    person.Use(Device::Gamepad);
    Visit("writing_desk");
    Press(Row("sermon"), "", GameKey::Select);
    ShootAndClose("gamepad_quality");
    station = world.Find("saw_pit");
    Open();
    person.Press(GameKey::Option1);
    ShootAndClose("gamepad_queue");
    Visit("working_table");
    person.Press(GameKey::Option2);
    Shoot("gamepad_hint");
    person.Confirm();
    ShootAndClose("gamepad_bench");
}

INSTANTIATE_TEST_SUITE_P(, StationPictures,
                         testing::Combine(testing::Values(720, 1080), testing::Values("en", "ru")));

}  // namespace
