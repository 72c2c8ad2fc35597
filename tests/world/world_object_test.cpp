// The rules of a world object: its numbers, its goods, its events and the formulas that work on it.

#include <gmock/gmock.h>

#include "characters/player_character.h"
#include "crafting/buffs_logics.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "engine/animation/animator.h"
#include "environment/time_of_day.h"
#include "expressions/smart_res.h"
#include "game/saves/game_save.h"
#include "map/build_mode_logics.h"
#include "map/world_map.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/timed_components.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

using testing::ElementsAre;

namespace {

constexpr const char* GOODS = R"([
    {"id": "t_peg", "stack_count": 5, "icon": "i_nail"},
    {"id": "t_pin", "stack_count": 5, "icon": "i_nail"},
    {"id": "t_filler", "stack_count": 1, "icon": "i_nail"},
    {"id": "t_log", "stack_count": 5, "item_size": 2, "icon": "i_wood", "custom_ovr_icon": "i_wood"},
    {"id": "t_axe", "type": "Axe", "stack_count": 1, "has_durability": true, "icon": "i_nail"},
    {"id": "t_tonic", "stack_count": 5, "can_be_used": true, "stay_on_use": false, "cooldown": 30,
     "drop_on_use": ["t_pin"], "icon": "i_nail"},
    {"id": "t_vase", "stack_count": 5, "quality": 2, "quality_multiplyer": 1.5, "icon": "i_nail"},
    {"id": "t_slab", "type": "GraveStone", "stack_count": 1, "quality": 5.7, "icon": "i_nail"},
    {"id": "t_sin", "type": "BodyUniversalPart", "stack_count": 1, "q_minus": 1, "icon": "i_nail"},
    {"id": "t_virtue", "type": "BodyUniversalPart", "stack_count": 1, "q_plus": 1, "icon": "i_nail"}])";

constexpr const char* THINGS = R"([
    {"id": "t_box", "inventory_size": 4, "drop_inventory_after_remove": true},
    {"id": "t_rack", "inventory_size": 4, "can_insert_items": ["t_peg", "t_pin", "t_log"],
     "can_insert_items_limit": 5},
    {"id": "t_shrine", "inventory_size": 4, "quality": 1},
    {"id": "t_tomb", "inventory_size": 4, "quality_type": "Grave"},
    {"id": "t_hut_place", "has_craft": true},
    {"id": "t_hut", "has_craft": true},
    {"id": "t_clock", "attached_script": "t_clock", "interaction_type": "RunScript",
     "interaction_1": {"hint": "open", "script": ":$used += 1"}}])";

constexpr const char* BUILDING = R"([
    {"id": "p:t_hut", "out_obj": "t_hut_place", "builder_ids": ["builder_desk"], "needs": ["t_peg", "t_pin"]},
    {"id": "r:t_hut", "build_type": "Remove", "out_obj": "t_hut_place", "craft_time": 1}])";

// It notes the last event that it has heard, and "tick" sends itself again.
constexpr const char* CLOCK = R"json({
    "a": {"node": "OnEvent", "in": {"Event": "one"}, "then": "note_a"},
    "note_a": {"node": "Flow_SetWGOParam", "in": {"Param name": "last", "Value": 1}},
    "b": {"node": "OnEvent", "in": {"Event": "two"}, "then": "note_b"},
    "note_b": {"node": "Flow_SetWGOParam", "in": {"Param name": "last", "Value": 2}},
    "c": {"node": "OnEvent", "in": {"Event": "interaction"}, "then": "note_c"},
    "note_c": {"node": "Flow_SetWGOParam", "in": {"Param name": "last", "Value": 3}},
    "tick": {"node": "OnEvent", "in": {"Event": "tick"}, "then": "count"},
    "count": {"node": "Flow_AddWGOParam", "in": {"Param name": "ticks", "Value": 1}, "then": "again"},
    "again": {"node": "Flow_FireEvent", "in": {"event": "tick", "delay (s)": 0.1}}})json";

class WorldObjects : public testing::Test, protected TestWorld {
protected:
    WorldObjects()
        : TestWorld({{"items", GOODS},
                     {"objects", THINGS},
                     {"put_remove", BUILDING},
                     {"graphs/FlowScripts/WGO Scripts/t_clock", CLOCK}}) {
        player().data()->inventory.clear();
        player().data()->secondary_inventory.clear();
    }

    static float Work(const std::string& formula, const Ref<WorldGameObject>& wgo = nullptr) {
        return SmartExpression::ParseExpression(formula)->EvaluateFloat(wgo);
    }
    static bool Holds(const std::string& formula, const Ref<WorldGameObject>& wgo = nullptr) {
        return SmartExpression::ParseExpression(formula)->EvaluateBoolean(wgo);
    }
    static void FillTheBag() {
        while (player().AddToInventory("t_filler", 1)) {
        }
    }
};

}  // namespace

TEST(WorldGameObject, ACopyHoldsThingsOfItsOwn) {
    TestGame game;
    engine::SceneObject& object = engine::SceneObject::Create("chest");
    object.SetActive(false);
    auto& chest = object.AddComponent<WorldGameObject>();
    chest.custom_tag = "first";
    chest.data()->SetParam("lock", 1);

    const auto* copy = object.Clone(nullptr).GetComponent<WorldGameObject>();
    EXPECT_EQ(copy->custom_tag, "first");
    EXPECT_EQ(copy->data()->GetParam("lock"), 1);
    chest.data()->SetParam("lock", 0);
    EXPECT_EQ(copy->data()->GetParam("lock"), 1);
}

// ---- Formulas ----

TEST_F(WorldObjects, FormulasReadAndChangeThePlayerWithinHisLimits) {
    save().max_hp = save().max_energy = 100;
    const struct {
        const char *formula, *param;
        float answer, stored;
    } cases[] = {
        {R"(Ppar("nothing"))", "x", 0, 40},
        {R"(AddPpar("x", Ppar("energy")))", "x", 80, 80},
        {R"(AddPpar("energy", -1000))", "energy", 0, 0},
        {R"(AddPpar("energy", 1000))", "energy", 100, 100},
        {R"(AddPpar("hp", 1000))", "hp", 100, 100},
        {R"(DecPpar("hp", 1000))", "hp", -960, -960},
        {R"(SetPpar("hp", 1000))", "hp", 1000, 1000},
        {R"(MultiplyPpar("energy", 3))", "energy", 100, 100},
        {R"(MultiplyPpar("x", 3))", "x", 120, 120},
        {R"(DividePpar("energy", 4))", "energy", 10, 10},
        {R"(DividePpar("energy", 0))", "energy", 40, 40},
        {"$x -= 15", "x", 25, 25},
        {"Ife(1, 1.0005) + Ife(1, 1.002) * 2 + Ifn($x > 1) * 4", "x", 5, 40},
    };
    for (const auto& c : cases) {
        for (const char* name : {"x", "hp", "energy"}) player().SetParam(name, 40);
        EXPECT_EQ(Work(c.formula), c.answer) << c.formula;
        EXPECT_EQ(player().GetParam(c.param), c.stored) << c.formula;
    }
    for (const auto& [time, day] : {std::pair(-0.51f, 0), {-0.5f, 1}, {0.5f, 1}, {0.51f, 0}}) {
        TimeOfDay::me->time_of_day = time;
        EXPECT_EQ(Work("IsDay()"), day) << time;
        EXPECT_EQ(Work("IsNight()"), 1 - day) << time;
    }
}

TEST_F(WorldObjects, FormulasLookIntoTheirObject) {
    const auto box = Put("t_box");
    box->SetParam("lock", 2.9f);
    box->AddToInventory("wood", 1);
    for (const auto& [formula, holds] : {std::pair("@lock > 2.5", true),
                                         {R"(HasItemInWGO("stone", "wood", ""))", true},
                                         {R"(HasItemInWGO("stone"))", false},
                                         {"CanTakeWoodFromWGO()", true},
                                         {"CanTakeStoneFromWGO()", false},
                                         {"CanTakeWaterFromPump()", false},
                                         {"HasBodyInWGO() or HasOverheadBody()", false},
                                         {"CanPutOverheadToWGO()", false},
                                         {"HasLinkedZombieWorker()", false},
                                         {"IsNotCraftingNow()", true}}) {
        EXPECT_EQ(Holds(formula, box), holds) << formula;
        EXPECT_FALSE(SmartExpression::ParseExpression(formula)->HasEffects()) << formula;
    }
    character().SetOverheadItem(Item::Make("body"));
    EXPECT_TRUE(Holds("HasOverheadBody()"));
    EXPECT_FALSE(Holds("CanTakeWoodFromWGO()", box)) << "his hands are full";
    ExpectError("WGO is null while evaluating expression");
    EXPECT_EQ(Work("@lock"), 0);

    box->SetParam("y", -1.5f);
    EXPECT_EQ(box->ReplaceStringParams("a{lock}b{y}c{none}"), "a2b-1c0");

    box->AddToInventory("water", 25);
    EXPECT_TRUE(Holds("TakeWaterFromPump()", box));
    EXPECT_EQ(box->data()->GetItemsCount("water"), 15);
    EXPECT_EQ(Count("water"), 25);
}

// ---- Numbers ----

TEST_F(WorldObjects, QualityComesFromContentsWearAndTotems) {
    const struct {
        int vases;
        float decay, totem_k, quality;
    } cases[] = {{0, 0, 1, 1},        {2, 0, 1, 7},        {2, 50, 1, 4},       {2, 300, 1, 1},
                 {2, 0, 1.5f, 10.5f}, {0, 0, 0.25f, 0.2f}, {0, 0, 0.75f, 0.8f}, {0, 0, 1.25f, 1.2f}};
    const auto shrine = Put("t_shrine");
    for (const auto& c : cases) {
        shrine->data()->inventory.clear();
        if (c.vases) shrine->AddToInventory("t_vase", c.vases);
        shrine->SetParam("decay", c.decay);
        shrine->totem_effect->Set("quality_k", c.totem_k);
        EXPECT_EQ(shrine->quality(), c.quality) << c.vases << " " << c.decay << " " << c.totem_k;
    }
}

TEST_F(WorldObjects, AGraveIsWorthItsPartsLessTheSinsAndNoMoreThanTheVirtues) {
    const auto tomb = Put("t_tomb");
    for (const auto& [sins, virtues, quality] : {std::tuple(2, 4, 3), {2, 1, 1}, {0, 9, 5}, {7, 9, -2}}) {
        tomb->data()->inventory.clear();
        tomb->AddToInventory("t_slab", 1);
        EXPECT_EQ(tomb->quality(), 0) << "without a body";
        const ItemPtr body = Item::Make("body");
        body->SetInventorySize(20);
        for (int i = 0; i < sins + virtues; ++i) body->AddItem(i < sins ? "t_sin" : "t_virtue", 1);
        tomb->AddToInventory(body);
        EXPECT_EQ(tomb->quality(), quality) << sins << " sins, " << virtues << " virtues";
    }
}

TEST_F(WorldObjects, SpentEnergyTires) {
    save().max_energy = 100;
    const struct {
        float wanted, tiredness_before, energy, tiredness;
        bool tired;
    } cases[] = {{20, 0, 20, 30, false},
                 {80, 7, 80, 7, false},
                 {500, 7, 100, 7, false},
                 {40, 290, 40, 300, false},
                 {35, 290, 35, 300, true}};
    for (const auto& c : cases) {
        player().SetParam("energy", 50);
        player().SetParam(WorldGameObject::TIREDNESS, c.tiredness_before);
        player().set_energy(c.wanted);
        EXPECT_EQ(player().energy(), c.energy) << c.wanted;
        EXPECT_EQ(player().GetParam(WorldGameObject::TIREDNESS), c.tiredness) << c.wanted;
        EXPECT_EQ(bool(BuffsLogics::FindBuffByID(WorldGameObject::TIRED_BUFF_NAME)), c.tired) << c.wanted;
    }
}

// ---- Goods ----

TEST_F(WorldObjects, EachKindTakesWhatItIsMadeFor) {
    const struct {
        const char* obj_id;
        std::vector<ItemPtr> held;
        const char* item_id;
        bool takes;
    } cases[] = {
        {"t_box", {}, "t_peg", false},
        {"t_rack", {}, "t_peg", true},
        {"t_rack", {}, "t_vase", false},
        {"t_rack", {Item::Make("t_peg", 3), Item::Make("t_pin", 1)}, "t_peg", true},
        {"t_rack", {Item::Make("t_peg", 3), Item::Make("t_pin", 2)}, "t_peg", false},
        {"autopsi_table", {}, "body", true},
        {"autopsi_table", {}, "t_log", false},
        {"autopsi_table", {Item::Make("body")}, "body", false},
        {"autopsi_table", {}, "working_zombie_pseudoitem", false},
        {"grave_empty", {}, "body", true},
        {"grave_empty", {}, "t_slab", false},
        {"grave_ground", {}, "body", false},
        {"grave_ground", {Item::Make("grave_cross_wood")}, "t_slab", false},
        {"grave_ground", {Item::Make("grave_cross_wood")}, "grave_fence_wood", true},
    };
    for (const auto& c : cases) {
        const auto thing = Put(c.obj_id, {8, 0});
        ASSERT_TRUE(thing->AddToInventory(c.held)) << c.obj_id;
        EXPECT_EQ(thing->CanInsertItem(Item::Make(c.item_id)), c.takes) << c.obj_id << " " << c.item_id;
        thing->set_is_removing(true);
        EXPECT_FALSE(thing->CanInsertItem(Item::Make(c.item_id))) << c.obj_id;
        thing->DestroyMe();
    }
}

TEST_F(WorldObjects, NothingIsLostOrMadeInHandlingGoods) {
    for (const bool full_bag : {false, true}) {
        SCOPED_TRACE(full_bag ? "a full bag" : "a bag with room");
        const glm::vec2 place(full_bag ? 20 : 0, 0);
        MovePlayerTo(place);
        const auto box = Put("t_box", place + glm::vec2(1, 0)), rack = Put("t_rack", place + glm::vec2(0, 2));
        const auto site = Put("t_hut_place", place + glm::vec2(-3, 0));
        player().data()->inventory.clear();
        player().SetParam("_cooldown_t_tonic", 0);
        const ItemPtr worn = Item::Make("t_axe");
        worn->set_durability(0.4f);
        ASSERT_TRUE(box->AddToInventory({Item::Make("t_peg", 2), Item::Make("t_log", 2), worn}));
        Give("t_axe");
        Give("t_axe");
        Give("t_tonic", 2);
        if (full_bag) FillTheBag();
        Goods sum = CountAll();
        const auto check = [&](const char* after) { EXPECT_EQ(CountAll(), sum) << after; };

        for (int i = 0; i < 4; ++i) EXPECT_TRUE(Holds("TakeItemFromWGO()", box));
        check("taking an axe, two logs and a peg");
        EXPECT_EQ(character().GetOverheadItem()->value, 1);
        if (!full_bag) {
            EXPECT_EQ(player().data()->GetLastItem("t_axe")->durability(), 0.4f);
        }
        EXPECT_TRUE(Holds("PutOverheadToWGO()", rack));
        EXPECT_FALSE(Holds("PutOverheadToWGO()", rack));
        check("putting a log away");
        rack->GiveItemToPlayersHands(rack->GetItemById("t_log"));
        character().DropOverheadItem();
        check("taking it back");

        std::vector<ItemPtr> pins{Item::Make("t_pin", 30)}, left;
        rack->TryPutToInventory(pins, left);
        sum["t_pin"] += 30 - left.at(0)->value;
        check("filling the rack");

        for (int i = 0; i < 2; ++i) player().EquipItem(player().GetItemById("t_axe"));
        check("changing axes");
        if (full_bag) FillTheBag();
        sum = CountAll();
        player().UnEquipItem(player().GetEquippedTool(ItemType::Axe));
        EXPECT_LE(std::ssize(player().data()->inventory), player().data()->inventory_size());
        check("taking the axe off");

        for (int i = 0; i < 2; ++i) player().UseItemFromInventory(player().GetItemById("t_tonic"));
        --sum["t_tonic"], ++sum["t_pin"];
        check("one use, and one during its cooldown");

        site->MarkForRemoval();
        ++sum["t_peg"], ++sum["t_pin"];
        check("giving up a site");
        box->DestroyMe();
        Wait(4);
        check("removing the box, and all that lay around has merged or been collected");
    }
    for (const ItemPtr& need : BuildModeLogics::GetObjectPutCraftDefinition("t_hut_place")->needs)
        EXPECT_EQ(need->value, 1) << need->id;
}

TEST_F(WorldObjects, AnAnswerCostsAndRewardsWithoutBeingChanged) {
    const auto giver = Put("t_box");
    SmartRes pegs;
    pegs.res_type = SmartRes::ResType::Item;
    pegs.item = Item::Make("t_peg");
    EXPECT_FALSE(player().IsEnough(&pegs));
    for (int i = 0; i < 2; ++i) player().ReceiveSmartRes(&pegs, giver);
    Wait(4);
    EXPECT_EQ(Count("t_peg"), 2);
    Give("t_peg");
    EXPECT_TRUE(player().IsEnough(&pegs));
    player().RemoveSmartRes(&pegs);
    EXPECT_EQ(Count("t_peg"), 2);
    EXPECT_EQ(pegs.item->value, 1);

    SmartRes liking;
    liking.res_type = SmartRes::ResType::GameRes;
    liking.set_res({"_rel", 130});
    std::string icon, quality;
    int n = 0;
    liking.FillVisualData(icon, n, quality, giver);
    EXPECT_EQ(icon, ":+(positive)130");
    player().ReceiveSmartRes(&liking, giver);
    EXPECT_EQ(WorldGameObject::GetRelation("t_box"), 100);
}

// ---- Events and time ----

TEST_F(WorldObjects, DelayedEventsKeepTheirOrderAlsoFarAwayAndOverASave) {
    auto clock = WorldMap::SpawnWGO(player().object().parent(), "t_clock", {200, 0}, "");
    clock->FireEvent("two");
    EXPECT_EQ(clock->GetParam("last"), 2) << "in the frame of its making";

    clock->FireEvent("two", 0.1f);
    clock->FireEvent("one", 0.05f);
    Step(1, 0.2f);
    EXPECT_EQ(clock->GetParam("last"), 1) << "what falls due in one frame comes as it was sent";

    Step(5);
    MovePlayerTo({-60, 0});
    WaitUntil("it is culled", [&] { return !clock->object().active(); });
    clock->FireEvent("two");
    Wait(0.5f);
    EXPECT_EQ(clock->GetParam("last"), 2);

    clock->PlaceAtPos({5000, 0});
    clock->FireEvent("two", 8);
    clock->FireEvent("one", 5);
    Save();
    Load();
    clock = Find("t_clock");
    clock->SetParam("last", 0);
    for (const float event : {1, 2})
        WaitUntil("the next event", [&] { return clock->GetParam("last") == event; });
}

TEST_F(WorldObjects, AnEventThatSendsItselfLetsALongFrameEnd) {
    const auto clock = Put("t_clock");
    clock->FireEvent("tick");
    Step(10, 0.2f);
    EXPECT_THAT(clock->GetParam("ticks"), testing::AllOf(testing::Ge(4), testing::Le(11)));
}

TEST_F(WorldObjects, WaitingEventsComeBeforeThePlainInteraction) {
    const auto clock = Put("t_clock");
    clock->AddInteractionEvent("one");
    clock->AddInteractionEvent("two");
    for (const auto& [heard, used] : {std::pair(1, 0), {2, 0}, {3, 1}}) {
        clock->Interact(&player(), true);
        EXPECT_EQ(clock->GetParam("last"), heard);
        EXPECT_EQ(player().GetParam("used"), used);
    }
    clock->SetParam(WorldGameObject::DISABLED_INTERACTIONS, 0.6f);
    clock->Interact(&player(), true);
    EXPECT_EQ(player().GetParam("used"), 1);
}

TEST_F(WorldObjects, TheTimerTellsItsProgressAndThenItsEnd) {
    TimerComponent& timer = Put("t_box")->components().timer();
    const auto told = Shared<std::vector<float>>::Make();
    timer.Play(1);
    timer.SetCallbacks([told](float share) { told->push_back(share); }, [told] { told->push_back(-1); });
    Step(6, 0.25f);
    EXPECT_THAT(*told, ElementsAre(0.25f, 0.5f, 0.75f, -1, 1));
}

TEST_F(WorldObjects, AnAnimatorIsToldAgainAfterCullingAndLoading) {
    const auto facing = [](const Ref<WorldGameObject>& person) {
        return std::abs(person->wop->object().GetComponent<engine::Animator>()->GetFloat("direction_angle"));
    };
    const auto person = Put("villager");
    person->components().character().LookAt(Direction::Left);
    Step(2);
    MovePlayerTo({-60, 0});
    WaitUntil("he is culled", [&] { return !person->object().active(); });
    MovePlayerTo({0, 0});
    WaitUntil("he is back", [&] { return person->object().active(); });
    EXPECT_EQ(facing(person), 180);
    Save();
    Load();
    EXPECT_EQ(facing(Find("villager")), 180);

    ExpectError("unknown kind 7");
    CustomNetworkAnimatorSync& facade = Find("villager")->components().animator();
    facade.DeserializeFromSavedState(R"({"pars": [{"param_name": "x", "param_type": 7},
        {"param_name": "direction_angle", "param_type": 1, "float_v": 90}]})");
    EXPECT_EQ(facing(Find("villager")), 90);
}
