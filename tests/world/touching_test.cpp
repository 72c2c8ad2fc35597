// What the player sees and does when he stands before a thing, works on it and brings it down.

#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/vendor_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/gui/text/label.h"
#include "engine/physics/body.h"
#include "engine/render/sprite_renderer.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "map/world_map.h"
#include "screens/chest_gui.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/grave_gui.h"
#include "story/gs.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"
#include "world/interaction_component.h"
#include "world/look/custom_drawers.h"
#include "world/tools/tool_component.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

constexpr const char* TOOLS_AND_LOOT = R"([
    {"id": "t_loot", "stack_count": 20, "icon": "i_wood"},
    {"id": "t_hatchet", "type": "Axe", "stack_count": 1, "has_durability": true, "efficiency": 1,
     "icon": "i_nail", "durability_decrease_on_use": true, "durability_decrease_on_use_speed": 0.02,
     "params_on_use": {"energy": -2}}])";

constexpr const char* MORTALS = R"([
    {"id": "garden_beet"},
    {"id": "garden_hop"},
    {"id": "t_door", "interaction_type": "Chest"},
    {"id": "t_stump", "hp": 1, "tool_actions": {"Axe": 1}},
    {"id": "t_wide", "hp": 1, "tool_actions": {"Axe": 1}},
    {"id": "t_pot", "hp": 1, "drop_items": ["2 t_loot"]},
    {"id": "t_bush", "hp": 1, "drop_items": ["2 t_loot"], "after_hp_0": "t_stump"},
    {"id": "t_tree", "hp": 3, "tool_actions": {"Axe": 1}, "drop_items": ["2 t_loot"], "after_hp_0": "t_stump"},
    {"id": "t_rat", "type": "Mob", "hp": 1, "mass": 10, "drop_items": ["2 t_loot"]},
    {"id": "t_slow_rat", "type": "Mob", "hp": 1, "mass": 10, "drop_items": ["2 t_loot"],
     "do_drop_after_dying_anim_finished": true},
    {"id": "t_old_rat", "type": "Mob", "hp": 1, "mass": 10, "drop_items": ["2 t_loot"], "after_hp_0": "t_stump"},
    {"id": "t_were_rat", "type": "Mob", "hp": 1, "mass": 10, "drop_items": ["2 t_loot"], "after_hp_0": "t_rat"}])";

class Touching : public testing::Test, protected TestWorld {
protected:
    static constexpr const char* RAT = R"({"template": "mobs/rat"})";
    static constexpr const char* GARDEN = R"({"WorldObjectPart": {}, "children": {"a": {}, "b": {}, "c": {}},
        "GardenCustomDrawer": {"garden_stages": ["a", "b", "c"], "stage_costs": [0, 10, 25]}})";

    TestPlayer keeper{*this};

    Touching()
        : TestWorld({{"items", TOOLS_AND_LOOT},
                     {"objects", MORTALS},
                     {"templates/objects/t_door", R"({"template": "objects/door"})"},
                     {"templates/objects/t_tree", R"({"template": "objects/tree_full"})"},
                     {"templates/objects/t_stump", R"({"template": "objects/stump"})"},
                     {"templates/objects/t_wide", R"({"template": "objects/waking_table"})"},
                     {"templates/objects/garden_beet", GARDEN},
                     {"templates/objects/garden_hop", GARDEN},
                     {"templates/mobs/t_rat", RAT},
                     {"templates/mobs/t_slow_rat", RAT},
                     {"templates/mobs/t_old_rat", RAT},
                     {"templates/mobs/t_were_rat", RAT}}) {}

    // All texts of its bubble.
    static std::string PromptOf(const Ref<WorldGameObject>& thing) {
        std::string texts;
        for (const auto& entry : thing->bubble().data_list) {
            if (const auto* text = dynamic_cast<const BubbleWidgetTextData*>(entry.get()))
                texts += text->text;
        }
        return texts;
    }
    static engine::SceneObject& CrownOf(const Ref<WorldGameObject>& tree) {
        return *tree->wop->object().FindChild("crown");
    }
    static std::vector<std::string> PartsOf(const Ref<WorldGameObject>& thing) {
        std::vector<std::string> names;
        for (const Ref<WorldObjectPart>& part : thing->additional_wops)
            names.push_back(part->object().name());
        return names;
    }
};

}  // namespace

TEST_F(Touching, ThingsShowTheirPromptAndOpenTheirWindow) {
    const std::pair<const char*, Ref<BaseGUI>> cases[] = {{"chest", gui().chest},
                                                          {"working_table", gui().craft},
                                                          {"grave_ground", gui().grave},
                                                          {"builder_desk", gui().craft}};
    MovePlayerTo({60, -2});
    for (const auto& [id, window] : cases) {
        SCOPED_TRACE(id);
        const auto thing = Put(id, {60, 1});
        EXPECT_THAT(PromptOf(thing), Not(HasSubstr("[E]")));
        ASSERT_TRUE(keeper.Approach(thing));
        EXPECT_THAT(PromptOf(thing), HasSubstr("[E]"));
        EXPECT_TRUE(thing->bubble().GetBubbleGUI());
        keeper.Press(GameKey::Interaction);
        WaitUntil("its window", [&window = window] { return window->is_shown(); });
        Wait(0.3f);
        keeper.CloseWindow();
        Wait(0.3f);
        EXPECT_THAT(PromptOf(thing), HasSubstr("[E]")) << "after the window";
        keeper.WalkTo(glm::vec2(60, -2) * 96.0f);
        EXPECT_THAT(PromptOf(thing), Not(HasSubstr("[E]")));
        thing->DestroyMe();
    }
}

TEST_F(Touching, WhatIsBeforeHimAnswersOrElseWhatIsNearest) {
    constexpr glm::vec2 UP{0, 1}, LEFT{-1, 0}, UP_LEFT{-1, 1}, UP_RIGHT{1, 1};
    const struct {
        const char* name;
        glm::vec2 look;
        std::pair<const char*, glm::vec2> meant, other;
    } cases[] = {
        {"ahead, with a nearer one at his side", LEFT, {"chest", {-0.9f, -0.25f}}, {"chest", {0, 0.25f}}},
        {"on one diagonal", UP_LEFT, {"chest", {-0.6f, 0.3f}}, {"chest", {0.6f, 0.3f}}},
        {"on the other", UP_RIGHT, {"chest", {0.6f, 0.3f}}, {"chest", {-0.6f, 0.3f}}},
        {"ahead, with a threshold at his back", UP, {"chest", {0, 0.4f}}, {"t_door", {0, -1.1f}}},
        {"beside him, with nothing ahead", UP, {"osk", {0.85f, 0}}, {"osk", {-3, 0}}},
        {"a step away from him", UP, {"osk", {-1.05f, -0.65f}}, {"osk", {3, 0}}},
        {"the nearer of two at his sides", UP, {"chest", {-0.7f, -0.25f}}, {"chest", {0.9f, -0.25f}}},
        {"the threshold that he stands on", LEFT, {"t_door", {0, 0.3f}}, {"chest", {1, 0}}}};
    MovePlayerTo({60, 0});
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        const auto other = Put(c.other.first, glm::vec2(60, 0) + c.other.second);
        const auto meant = Put(c.meant.first, glm::vec2(60, 0) + c.meant.second);
        character().LookAt(c.look);
        Wait(0.3f);
        EXPECT_EQ(player().components().interaction().nearest(), meant);
        EXPECT_THAT(PromptOf(meant), HasSubstr("[E]"));
        EXPECT_THAT(PromptOf(other), Not(HasSubstr("[E]")));
        for (const auto& thing : {meant, other}) thing->DestroyMe();
        Step(2);
    }
}

TEST_F(Touching, WhoPassesByDuringATalkIsNotSpokenTo) {
    MovePlayerTo({60, 0});
    const auto smith = Put("brenna", {60.9f, 0}), grocer = Put("osk", {57, 0});
    const auto nearest = [] { return player().components().interaction().nearest(); };
    Wait(0.3f);
    ASSERT_EQ(nearest(), smith);
    GS::SetPlayerEnable(false, false);
    grocer->object().SetXY(player().pos() - glm::vec2(50, 0));
    character().LookAt(Direction::Left);
    Wait(0.3f);
    EXPECT_EQ(nearest(), smith);
    GS::SetPlayerEnable(true, false);
    Wait(0.3f);
    EXPECT_EQ(nearest(), grocer) << "after it";
}

TEST_F(Touching, HisWorkKeyWorksWhereverItIsShown) {
    Equip("shovel_1");
    Put("grave_ground", {-1.667f, 0});
    Put("grave_ground", {1.667f, 0});
    int shown = 0;
    for (const glm::vec2 cell :
         {glm::vec2(0, -0.4f), {0.83f, -0.4f}, {0.83f, 0.7f}, {-0.83f, 1.2f}, {0.2f, 1.8f}}) {
        for (const Direction look : {Direction::Up, Direction::Left, Direction::Right, Direction::Down}) {
            SCOPED_TRACE(engine::Join(cell.x, " ", cell.y, " ", look));
            const auto plot = Put("grave_empty_place", {0, 0});
            player().set_energy(100);
            MovePlayerTo(cell);
            character().LookAt(look);
            Wait(0.2f);
            if (PromptOf(plot).find("[F]") != std::string::npos) {
                ++shown;
                const float hp = plot->hp();
                keeper.Hold(GameKey::Work);
                WaitUntil("a stroke", [&] { return plot->hp() < hp; });
                keeper.Release(GameKey::Work);
                Wait(0.7f);
            }
            plot->DestroyMe();
            Step(2);
        }
    }
    EXPECT_GT(shown, 12);
}

TEST_F(Touching, HeGoesRoundWhateverHeStandsBehindToWorkOnIt) {
    Equip("t_hatchet");
    for (const float x : {-0.9f, 0.0f, 0.9f}) {
        const auto station = Put("t_wide", {0, 0});
        MovePlayerTo({x, 1.3f});
        character().LookAt(Direction::Down);
        Wait(0.2f);
        ASSERT_THAT(PromptOf(station), HasSubstr("[F]"));
        keeper.Hold(GameKey::Work);
        EXPECT_TRUE(WaitUntil("the end of it", [&] { return !station || station->is_removed(); })) << x;
        keeper.Release(GameKey::Work);
        Wait(0.7f);
    }
}

TEST_F(Touching, ThingsCoverEachOtherByTheirFeetAndACrownLetsHimBeSeen) {
    const auto tree = Put("t_tree", {3, 0});
    for (const auto& [cell, behind, alpha] : {std::tuple(glm::vec2(3, -1), false, 1.0f),
                                              {{3.5f, 1}, true, 0.3f},
                                              {{4.2f, 1}, true, 1},
                                              {{3, 3}, true, 1}}) {
        MovePlayerTo(cell);
        Wait(0.7f);
        EXPECT_EQ(player().pos3().z > tree->pos3().z, behind) << cell.x << " " << cell.y;
        EXPECT_EQ(CrownOf(tree).GetComponent<engine::SpriteRenderer>()->color.a, alpha)
            << cell.x << " " << cell.y;
    }
}

TEST_F(Touching, ATreeShakesFallsAndLeavesAStumpForTheSameAxe) {
    player().data()->secondary_inventory.clear();
    const auto tree = Put("t_tree");
    ASSERT_TRUE(keeper.Approach(tree));
    EXPECT_THAT(PromptOf(tree), HasSubstr("(not_equipped)(axe)"));
    Equip("t_hatchet");
    const float energy = player().energy();

    bool shook = false;
    keeper.WorkUntil(tree, [&] {
        shook |= tree->hp() > 0 && CrownOf(tree).angle() != 0;
        return tree->playing_disappearing_anim();
    });
    EXPECT_TRUE(shook);
    EXPECT_LT(player().pos3().z, tree->pos3().z) << "he works before it, so that it is seen";
    EXPECT_LT(player().energy(), energy);
    EXPECT_LT(player().GetEquippedTool(ItemType::Axe)->durability(), 0.95f);
    WaitUntil("the stump", [&] { return tree->obj_id == "t_stump"; });
    EXPECT_EQ(tree->hp(), 1);
    keeper.WorkUntil(tree, [&] { return !tree || tree->is_removed(); });
    Wait(2);
    EXPECT_EQ(Count("t_loot"), 2);
    EXPECT_TRUE(keeper.WalkTo({192, 20})) << "where it stood";
}

TEST_F(Touching, WithTheKeyHeldHeGoesOnFromTreeToStump) {
    Equip("t_hatchet");
    const auto tree = Put("t_tree");
    keeper.WorkUntil(
        tree, [&] { return !tree || tree->is_removed(); }, 15);
}

TEST_F(Touching, ASwingThatIsCutShortDoesNotKeepHimFromWork) {
    Equip("t_hatchet");
    const auto tree = Put("t_tree");
    keeper.Approach(tree);
    keeper.Hold(GameKey::Work);
    // In the frame of its beginning, before the animator has heard of it.
    player().components().tool().UseTool(true);
    character().SetAnimationState(CharAnimState::Idle);
    WaitUntil("a stroke", [&] { return tree->hp() < 3; });
}

TEST_F(Touching, ABrokenToolSaysSoAndGoesIntoTheBag) {
    Equip("t_hatchet");
    player().GetEquippedTool(ItemType::Axe)->set_durability(0.001f);
    const auto tree = Put("t_tree");
    keeper.WorkUntil(tree, [&] { return gui().dialog->is_shown(); });
    EXPECT_EQ(tree->hp(), 3) << "the stroke that breaks it does no work";
    EXPECT_FALSE(player().GetEquippedTool(ItemType::Axe));
    EXPECT_TRUE(player().GetItemById("t_hatchet"));
    Wait(0.3f);
    keeper.Confirm();
    Wait(0.3f);
    EXPECT_THAT(PromptOf(tree), HasSubstr("(not_equipped)"));
    EXPECT_TRUE(keeper.WalkTo({-96, 0}));
}

TEST_F(Touching, WithoutEnergyHeDoesNoWork) {
    Equip("t_hatchet");
    player().SetParam("energy", 1);
    const auto tree = Put("t_tree");
    keeper.Approach(tree);
    keeper.Hold(GameKey::Work);
    Wait(2);
    keeper.Release(GameKey::Work);
    EXPECT_EQ(tree->hp(), 3);
    EXPECT_EQ(player().energy(), 1);
    EXPECT_TRUE(keeper.WalkTo({-96, 0}));
}

TEST_F(Touching, HeSaysOnceOfWhatStaysBehindThatHisBagIsFull) {
    const auto lay = [&](float x) {
        for (int i = 0; i < 3; ++i)
            DropResGameObject::Drop({x, 0, 0}, Item::Make("stone"), player().object().parent());
    };
    const auto lines = [&] {
        return std::ranges::count_if(
            log(), [](const std::string& line) { return line.find("full_bag_bubble") != std::string::npos; });
    };
    while (player().data()->CanAddItem(Item::Make("t_hatchet"))) Give("t_hatchet");
    // In the middle of a line, and in a scene, it has to wait.
    player().Say("no_hand_bubble");
    lay(0);
    Wait(1);
    EXPECT_EQ(lines(), 0);
    Wait(6);
    EXPECT_EQ(lines(), 1);
    for (const float x : {-400, 0}) keeper.WalkTo({x, 0});
    EXPECT_EQ(lines(), 1);
    lay(400);
    keeper.WalkTo({400, 0});
    Wait(6);
    EXPECT_EQ(lines(), 2);
    EXPECT_EQ(Count("stone"), 6);
}

TEST_F(Touching, EveryDeathEndsDropsOnceAndLeavesSomethingAlive) {
    const struct {
        const char* id;
        int early_loot;
        std::string remains;
    } cases[] = {{"t_pot", 2, ""},          {"t_bush", 2, "t_stump"}, {"t_tree", 0, "t_stump"},
                 {"t_rat", 2, ""},          {"t_slow_rat", 0, ""},    {"t_old_rat", 2, "t_stump"},
                 {"t_were_rat", 2, "t_rat"}};
    for (const bool he_leaves : {false, true}) {
        for (const auto& c : cases) {
            SCOPED_TRACE(std::string(c.id) + (he_leaves ? ", and he leaves" : ""));
            const int before = Count("t_loot");
            const auto mortal = Put(c.id, {5, 0});
            mortal->set_hp(0);
            Step(2);
            EXPECT_EQ(Count("t_loot") - before, c.early_loot);
            if (he_leaves) MovePlayerTo({-60, 0});
            WaitUntil("the end of its death", [&] { return !mortal || mortal->obj_id != c.id; });
            MovePlayerTo({0, 0});
            EXPECT_EQ(Count("t_loot") - before, 2);
            EXPECT_EQ(mortal ? mortal->obj_id : "", c.remains);
            if (!mortal) continue;

            EXPECT_FALSE(mortal->playing_disappearing_anim());
            const auto* body = mortal->object().GetComponent<engine::Body>();
            EXPECT_TRUE(!body || body->body_type() == engine::BodyType::Dynamic);
            mortal->set_hp(0);
            WaitUntil("what remained has died too", [&] { return !mortal; });
        }
    }
}

TEST_F(Touching, ASaveInTheMiddleOfADeathKeepsLootAndRemains) {
    for (const int frames : {0, 5}) {
        const int loot = Count("t_loot");
        const auto stumps = WorldMap::GetWorldGameObjectsByObjId("t_stump").size();
        WorldMap::Objects mortals;
        for (const char* id : {"t_tree", "t_rat", "t_slow_rat", "t_old_rat"})
            mortals.push_back(Put(id, {5 + frames, 2 * mortals.size()}));
        for (const auto& mortal : mortals) mortal->set_hp(0);
        Step(frames);
        Save();
        Load();
        Wait(2);
        EXPECT_EQ(Count("t_loot") - loot, 8) << frames;
        EXPECT_EQ(WorldMap::GetWorldGameObjectsByObjId("t_stump").size() - stumps, 2u) << frames;
        for (const char* id : {"t_tree", "t_rat", "t_slow_rat", "t_old_rat"}) EXPECT_FALSE(Find(id)) << id;
    }
}

TEST_F(Touching, WhatIsReplacedWhileItDiesLivesOn) {
    for (const char* id : {"t_tree", "t_were_rat"}) {
        const auto mortal = Put(id, {8, 0});
        mortal->set_hp(0);
        Step(5);
        mortal->ReplaceWithObject("villager");
        Wait(2);
        EXPECT_EQ(mortal->obj_id, "villager") << id;
        EXPECT_EQ(mortal->object().GetComponent<engine::Body>()->body_type(), engine::BodyType::Dynamic)
            << id;
        EXPECT_EQ(mortal->components().character().anim_state(), CharAnimState::Idle) << id;
        mortal->DestroyMe();
    }
}

TEST_F(Touching, AGraveShowsItsPartsByTheirWear) {
    const auto grave = Put("grave_ground");
    grave->AddToInventory("grave_cross_wood", 1);
    grave->Redraw();
    EXPECT_THAT(PartsOf(grave), ElementsAre(HasSubstr("grave_top_building_1_stg_1")));
    grave->SetParam("grave_cross_wood", 1);
    for (const auto& [durability, stage] : {std::pair(1.0f, 1), {0.67f, 1}, {0.5f, 2}, {0.2f, 3}, {0, 3}}) {
        GameRes order;
        order.Set("dur_cross", durability);
        grave->SetParam(order);
        EXPECT_THAT(PartsOf(grave), ElementsAre(HasSubstr(engine::Join("grave_cross_wood_stg_", stage))));
    }
    grave->SetParam("vegetation", 1);
    ExpectError("WGO has an item without a definition");
    grave->data()->inventory.push_back(Item::Make("t_forgotten"));
    grave->Redraw();
    EXPECT_THAT(PartsOf(grave), ElementsAre(HasSubstr("stg_3"), HasSubstr("stg_3_herb")));
    EXPECT_TRUE(grave->GetItemById("t_forgotten"));
    grave->data()->inventory.clear();
    grave->ReplaceWithObject("grave_empty");
    EXPECT_THAT(PartsOf(grave), IsEmpty());
}

TEST_F(Touching, AGardenShowsItsGrowthFromTheFrameOfSowing) {
    const auto bed = Put("garden_beet");
    bed->ReplaceWithObject("garden_hop");
    const auto& drawer = *bed->wop->object().GetComponent<GardenCustomDrawer>();
    for (const auto& [growth, stage] : {std::pair(-1.0f, 0u), {9.9f, 0}, {10, 1}, {30, 2}}) {
        bed->SetParam("growing", growth);
        bed->custom_drawers().FastRedraw();
        for (std::size_t i = 0; i < drawer.garden_stages.size(); ++i)
            EXPECT_EQ(drawer.garden_stages[i]->active(), i == stage) << stage << " " << i;
    }
}

TEST_F(Touching, ABodyLightsUpInHisReachAndDoesNotRotInAPause) {
    const auto body = DropResGameObject::Drop({60, 0, 0}, Item::Make("body"), player().object().parent(),
                                              Direction::IgnoreDirection);
    const auto tells_the_key = [this] {
        return std::ranges::any_of(gui().object().GetComponentsInChildren<DropResHint>(), [](auto* hint) {
            return hint->label->text().find("[E]") != std::string::npos;
        });
    };
    Put("chest", {-0.7f, -0.25f});
    for (const Direction facing : {Direction::Right, Direction::Left, Direction::Up}) {
        character().LookAt(facing);
        Wait(0.5f);
        EXPECT_EQ(DropResGameObject::currently_higlighted_obj == body, facing != Direction::Left)
            << engine::EnumName(facing);
        EXPECT_EQ(tells_the_key(), facing != Direction::Left) << engine::EnumName(facing);
    }
    const auto chest = Put("chest", {0.9f, 0.2f});
    const auto chest_tells = [&] {
        return chest->bubble().DoesContainWidgetDataWithID(BubbleWidgetID::Interaction);
    };
    character().LookAt(Direction::Right);
    Wait(0.5f);
    EXPECT_TRUE(character().components().interaction().nearest() == chest);
    EXPECT_TRUE(tells_the_key());
    EXPECT_FALSE(chest_tells()) << "the key lifts the body first";
    body->object().SetPosition({500, 0, 0});
    Wait(0.5f);
    EXPECT_TRUE(chest_tells());
    body->object().SetPosition({60, 0, 0});

    keeper.Press(GameKey::Inventory);
    const float freshness = body->res->durability();
    EXPECT_LT(freshness, 1);
    Wait(2);
    EXPECT_EQ(body->res->durability(), freshness);
}

TEST_F(Touching, NothingWearsOnAVendorsShelves) {
    for (const Def<VendorDefinition>& definition : GameBalance::me()->vendors_data) {
        const auto vendor = Put(definition->id, {5, 0});
        ASSERT_TRUE(vendor->AddToInventory("torch", 1));
        Wait(0.5f);
        EXPECT_EQ(vendor->GetItemById("torch")->durability(), 1) << definition->id;
        vendor->DestroyMe();
    }
}
