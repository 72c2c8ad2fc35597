// What the game tells the player while he walks about.

#include "characters/player_character.h"
#include "crafting/buff_definition.h"
#include "data/definitions/game_balance.h"
#include "data/game_res.h"
#include "data/item.h"
#include "engine/render/camera.h"
#include "expressions/smart_res.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/bubbles/interaction_bubble.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/corner_talk_gui.h"
#include "gui/hud/drop_collect_gui.h"
#include "gui/hud/flying_object.h"
#include "gui/hud/hud.h"
#include "gui/hud/overhead_gui.h"
#include "gui/hud/relation_gui.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/key_bindings.h"
#include "screens/chest_gui.h"
#include "screens/sleep_gui.h"
#include "story/answer_data.h"
#include "story/gs.h"
#include "story/known_npc_list.h"
#include "story/quest_list_gui.h"
#include "story/quest_system.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

using Device = TestPlayer::Device;
using Answers = std::vector<Shared<AnswerVisualData>>;

namespace {

const TestWorld::Content CONTENT{
    {"objects", R"([{"id": "t_post", "hp": "10"},
                    {"id": "t_ann", "type": "NPC", "npc_in_list": true}, {"id": "t_bob", "type": "NPC", "npc_in_list": true}])"},
    {"templates/mobs/t_ann", R"({"template": "mobs/villager"})"},
    {"templates/mobs/t_bob", R"({"template": "mobs/villager"})"},
    {"buffs", R"([{"id": "t_glad", "length": "5", "custom_icon": "i_bread"}])"},
};

Shared<AnswerVisualData> Answer(const std::string& id) {
    return Shared<AnswerVisualData>::Make(AnswerVisualData{.id = id});
}

Shared<SmartRes> Goods(const std::string& id, int count) {
    const auto goods = Shared<SmartRes>::Make();
    goods->res_type = SmartRes::ResType::Item;
    goods->item = Item::Make(id, count);
    return goods;
}

// Two planks for a loaf.
Shared<AnswerVisualData> Deal(const std::string& id) {
    const auto answer = Answer(id);
    answer->link_to_answer_data = Shared<AnswerData>::Make(AnswerData{
        .d_lock = Shared<SmartRes>::Make(), .d_price = Goods("plank", 2), .d_reward = Goods("bread", 1)});
    answer->link_to_answer_data->FillVisualData(*answer, nullptr);
    return answer;
}

DropCollectGUI& PickUps() {
    return *TestWorld::gui().object().GetComponentInChildren<DropCollectGUI>(engine::Among::All);
}

TEST(Bubbles, GrowToWhereThereIsRoom) {
    TestWorld world;
    engine::SceneObject& speaker = engine::SceneObject::Create("speaker");
    const struct {
        glm::vec2 on_screen;
        bool to_left;
        int corner;
    } cases[] = {
        {{640, 360}, false, BaseBubbleGUI::LD},  {{640, 360}, true, BaseBubbleGUI::RD},
        {{1260, 360}, false, BaseBubbleGUI::RD}, {{20, 360}, true, BaseBubbleGUI::LD},
        {{640, 710}, false, BaseBubbleGUI::LU},  {{1260, 710}, false, BaseBubbleGUI::RU},
    };
    for (const auto& c : cases) {
        speaker.SetXY(MainGame::me->world_cam->ScreenToWorld(c.on_screen));
        SpeechBubbleGUI::ShowMessage(1, "Some words to say", &speaker, nullptr, c.to_left);
        world.Step();
        const Ref<SpeechBubbleGUI> line = SpeechBubbleGUI::Of(1);
        EXPECT_EQ(line->corner(), c.corner);
        const engine::Rect box = line->back_spr->BoxIn(world.gui().object());
        const engine::Rect screen = engine::Rect::Around({0, 0}, {640, 360});
        EXPECT_TRUE(screen.Contains(box.min) && screen.Contains(box.max)) << c.on_screen.x;
    }
}

TEST(Bubbles, KeepClearOfThePanelOfWhomThePlayerTalksTo) {
    TestWorld world(CONTENT);
    engine::SceneObject& speaker = engine::SceneObject::Create("speaker");
    speaker.SetXY(MainGame::me->world_cam->ScreenToWorld({800, 580}));
    SpeechBubbleGUI::ShowMessage(1, "Some more words to say", &speaker, nullptr, false);
    world.Step();
    EXPECT_EQ(SpeechBubbleGUI::Of(1)->corner(), BaseBubbleGUI::LD);
    world.gui().relation->Open(world.Put("t_ann", {4, 0}));
    world.Step(2);
    EXPECT_EQ(SpeechBubbleGUI::Of(1)->corner(), BaseBubbleGUI::RD);
}

TEST(Bubbles, OverAnObjectKeepTheirRowsInOrderAndFollowTheCamera) {
    TestWorld world(CONTENT);
    TestPlayer player(world);
    const auto post = world.Put("t_post", {3, 2});
    post->SetBubbleWidgetData("work", BubbleWidgetID::Work);
    post->SetBubbleWidgetData(Shared<BubbleWidgetProgressData>::Make([] { return 0.5f; }),
                              BubbleWidgetID::CraftingProgress);
    const Ref<InteractionBubbleGUI> bubble = post->bubble().GetBubbleGUI();
    ASSERT_EQ(bubble->widgets().size(), 2u);
    const Ref<BubbleWidgetBase> text = bubble->widgets()[1];
    post->SetBubbleWidgetData("more work", BubbleWidgetID::Work);
    EXPECT_EQ(text->object().GetLink<engine::Label>()->text(), "more work")
        << "the same widget is drawn again";

    player.Steer({-1, -0.4f});
    for (int frame = 0; frame < 20; ++frame) {
        world.Step();
        const glm::vec2 wanted = glm::roundEven(MainGame::me->world_cam->WorldToScreen(post->bubble_pos()));
        const glm::vec2 place = MainGame::me->gui_cam->WorldToScreen(bubble->object().position());
        EXPECT_LT(glm::distance(place, wanted), 0.01f);
    }
    post->Say("hm");
    world.Step();
    EXPECT_EQ(bubble->widget()->alpha(), 0);

    // Removed and wanted again within a frame.
    InteractionBubbleGUI::RemoveBubble(*post);
    post->bubble().Redraw();
    world.Step();
    EXPECT_FALSE(bubble);
    EXPECT_TRUE(InteractionBubbleGUI::GetBubble(post->unique_id));
}

TEST(Bubbles, ShowTheHintOfWhatThePlayerStandsBefore) {
    TestWorld world(
        TestWorld::Content{{"objects", R"([{"id": "t_box", "interaction_type": "Chest", "inventory_size": 4,
                                                        "interaction_1": {"hint": "open"}}])"}});
    TestPlayer player(world);
    const auto box = world.Put("t_box", {3, 0});
    const auto shown = [&] { return box->bubble().GetBubbleGUI() && box->bubble().GetBubbleGUI()->active(); };
    EXPECT_FALSE(shown());
    player.Approach(box);
    world.Step(2);
    EXPECT_TRUE(shown());
    player.WalkTo({-200, 0});
    EXPECT_FALSE(shown());
}

TEST(Bubbles, OverWhatHeStandsAtMakeRoomForHisHatAndWhatHeCarries) {
    TestWorld world;
    const auto at = [&](glm::vec2 cell, glm::vec2 looks) {
        world.MovePlayerTo(cell);
        world.character().LookAt(looks);
        world.Wait(0.5f);
    };
    const auto chest = world.Put("chest", {0, 0});
    const auto over_him = [&] {
        const InteractionBubbleGUI& prompt = *chest->bubble().GetBubbleGUI();
        return prompt.linked_tf->position().y + prompt.lift - world.player().pos().y;
    };
    at({0, 0.7f}, {0, -1});
    EXPECT_FLOAT_EQ(over_him(), 150);
    world.character().SetOverheadItem(Item::Make("body"));
    world.Wait(0.5f);
    EXPECT_FLOAT_EQ(over_him(), 192);
    world.character().SetOverheadItem(nullptr);
    at({0, -1}, {0, 1});
    EXPECT_GT(over_him(), 200) << "before a thing it stands over that";

    at({0, 0.7f}, {0, -1});
    const glm::vec3 behind(0, 100, 0), face(960, 100, 0);
    EXPECT_TRUE(OverHisHat::Hides(behind, 90)) << "nothing else is written there";
    at({10, 0}, {0, -1});
    EXPECT_TRUE(OverHisHat::Hides(face, 90));
    EXPECT_FALSE(OverHisHat::Hides(face + glm::vec3(0, 60, 0), 90)) << "he stands at nothing";
    OverHisHat text;
    const float top = OverHisHat::Top();
    EXPECT_EQ(text.Lift(face, true, top), 50);
    EXPECT_EQ(text.Lift(face, false, top), 50) << "he is still behind it";
    world.MovePlayerTo({12, 0});
    const float next = text.Lift(face, false, top);
    EXPECT_TRUE(next > 20 && next < 50) << "it comes down without a jump, but " << next;
}

TEST(Speech, EveryLineCallsBackOnce) {
    TestWorld world;
    TestPlayer player(world);
    int calls = 0;
    const Callback<> count = [&] { ++calls; };
    const auto say = [&] { world.player().Say("Привет, <сторож> (skull)", count); };
    const auto corner = [&] { world.gui().corner_talk->Say("Hello?", count); };
    const std::tuple<const char*, std::function<void()>, float, int> ways[] = {
        {"read out", say, 6.5f, 1},
        {"hurried",
         [&] {
             say(), player.ClickAt({9, 9}), player.ClickAt({9, 9});
         },
         0.3f, 1},
        {"replaced", [&] { say(), world.player().Say("x"); }, 0.3f, 1},
        {"swept away", [&] { say(), world.gui().dialog->OpenOK("!"), world.gui().dialog->Hide(); }, 0, 1},
        {"cut short in the corner", [&] { corner(), world.gui().corner_talk->Hide(); }, 0.5f, 1},
        {"twice from the corner", [&] { corner(), corner(); }, 3.2f, 2},
    };
    for (const auto& [name, act, seconds, expected] : ways) {
        calls = 0;
        act();
        world.Wait(seconds);
        EXPECT_EQ(calls, expected) << name;
        for (const auto& line : SpeechBubbleGUI::all()) line->ForceHide(true);
        world.Wait(0.3f);
        EXPECT_EQ(calls, expected) << name;
    }

    // Sixteen letters, whatever their bytes and their colours.
    say();
    world.Step(18);
    EXPECT_TRUE(SpeechBubbleGUI::Of(world.player().unique_id)->is_writing());
    world.Step(2);
    EXPECT_FALSE(SpeechBubbleGUI::Of(world.player().unique_id)->is_writing());
}

TEST(Speech, FromTheCornerWaitsForASleeperToWakeUp) {
    TestWorld world;
    TestPlayer player(world);
    const auto speaks = [] { return !SpeechBubbleGUI::all().empty(); };
    world.player().set_energy(10);
    world.gui().sleep_gui->Open(nullptr, nullptr, nullptr, nullptr);
    world.Wait(1);
    world.gui().corner_talk->Say("Sleep well?", nullptr);
    world.Wait(1);
    EXPECT_FALSE(speaks());
    ASSERT_TRUE(player.Press(GameKey::Interaction));
    EXPECT_TRUE(world.WaitUntil("the line", speaks));
}

TEST(Speech, EscapeHurriesALineInSightAndOnlyOtherwiseOpensTheMenu) {
    TestWorld world(CONTENT);
    TestPlayer player(world);
    world.player().Say("A line that takes its time to be written.");
    world.Step(2);
    player.Type(engine::Key::Escape);
    EXPECT_TRUE(BaseGUI::all_guis_closed());
    ASSERT_EQ(SpeechBubbleGUI::all().size(), 1u);
    EXPECT_FALSE(SpeechBubbleGUI::all()[0]->is_writing());
    player.Type(engine::Key::Escape);
    EXPECT_TRUE(BaseGUI::all_guis_closed());

    world.Put("t_post", {30, 0})->Say("Nobody sees this.");
    world.Step(2);
    player.Type(engine::Key::Escape);
    EXPECT_FALSE(BaseGUI::all_guis_closed());
}

TEST(Speech, TheKeyForInteractingHurriesALineButServesOtherThingsFirst) {
    TestWorld world;
    TestPlayer player(world);
    const auto osk = world.Put("osk", {0.7f, 0});
    world.character().LookAt(Direction::Right);
    osk->Say("A line that takes its time to be written.");
    world.Step(5);
    player.Press(GameKey::Interaction);
    EXPECT_FALSE(SpeechBubbleGUI::all().at(0)->is_writing());
    player.Press(GameKey::Interaction);
    world.Wait(0.5f);
    EXPECT_TRUE(SpeechBubbleGUI::all().empty());

    world.Put("chest", {-0.7f, 0});
    world.character().LookAt(Direction::Left);
    world.player().Say("A thought that takes its time to be written.");
    world.Step(5);
    player.Press(GameKey::Interaction);
    EXPECT_TRUE(world.gui().chest->is_shown());
}

TEST(Answers, OneChoiceTakesOnePriceAndGivesOneReward) {
    TestWorld world;
    TestPlayer player(world);
    for (const auto& [device, by_keys] : {std::pair(Device::KeyboardAndMouse, true),
                                          {Device::KeyboardAndMouse, false},
                                          {Device::Gamepad, true},
                                          {Device::Fingers, false}}) {
        player.Use(device);
        world.Give("plank", 4);
        TestWorld::Goods expected = world.CountAll();
        expected["plank"] -= 2;
        expected["bread"] += 1;
        std::string told;
        world.player().ShowMultianswer(
            {Deal("first"), Answer("@locked"), Deal("second")},
            [&](const std::string& id) { told += id + " "; }, false, [&] { told += "gone"; });
        world.Wait(0.5f);
        const auto answers = MultiAnswerGUI::current()->answers();
        ASSERT_EQ(answers.size(), 2u);
        if (by_keys) {
            for (const GameKey key : {GameKey::Down, GameKey::Interaction, GameKey::Up, GameKey::Select})
                player.Press(key);
        } else {
            const glm::vec2 first = TestPlayer::PlaceOf(answers[0]->back->object());
            player.ClickAt(TestPlayer::PlaceOf(answers[1]->back->object()));
            player.ClickAt(first);
        }
        world.Wait(0.5f);
        EXPECT_EQ(told, "second gone") << device;
        EXPECT_EQ(world.CountAll(), expected) << device;
        EXPECT_TRUE(world.character().control_enabled());
    }
}

TEST(Answers, TheKeysBeginAtTheFirstThatCanBeSaid) {
    TestWorld world;
    TestPlayer player(world);
    const auto dear = Answer("dear");
    dear->can_be_picked = false;
    for (const Device device : {Device::KeyboardAndMouse, Device::Gamepad}) {
        player.Use(device);
        std::string told;
        world.player().ShowMultianswer({dear, Answer("free"), Answer("leave")},
                                       [&](const std::string& id) { told += id; });
        world.Wait(0.5f);
        player.Press(GameKey::Interaction);
        EXPECT_EQ(told, "free") << device;
        world.Wait(0.5f);
    }
}

TEST(Answers, BackTakesLeaveWhereThatIsOffered) {
    TestWorld world;
    TestPlayer player(world);
    for (const Device device : {Device::KeyboardAndMouse, Device::Gamepad}) {
        player.Use(device);
        std::string told;
        const auto ask = [&](const Answers& answers) {
            world.player().ShowMultianswer(answers, [&](const std::string& id) { told += id + " "; });
        };
        ask({Answer("first"), Answer(MultiAnswerGUI::LEAVE)});
        // A press that was meant for the line before only shows them all.
        player.Press(GameKey::Back);
        EXPECT_EQ(told, "") << device;
        player.Press(GameKey::Back);
        world.Wait(0.5f);
        EXPECT_EQ(told, "answer_leave ") << device;
        EXPECT_TRUE(BaseGUI::all_guis_closed() && world.character().control_enabled()) << device;

        ask({Answer("first"), Answer("last")});
        world.Wait(0.5f);
        player.Press(GameKey::Back);
        player.Press(GameKey::Select);
        world.Wait(0.5f);
        EXPECT_EQ(told, "answer_leave first ") << device;
    }
}

TEST(Answers, APointerThatRestsWhereTheyAppearPointsAtNone) {
    TestWorld world;
    TestPlayer player(world);
    std::string told;
    for (const bool points : {true, false}) {
        world.player().ShowMultianswer({Answer("first"), Answer("last")},
                                       [&](const std::string& id) { told += id + " "; });
        world.Wait(0.5f);
        if (points) player.PointAt(&MultiAnswerGUI::current()->answers()[1]->back->object());
        player.Press(GameKey::Interaction);
        world.Wait(0.5f);
    }
    EXPECT_EQ(told, "last first ");
}

TEST(Answers, NoneLeaveThePlayerFreeAndTheNextChoiceIsNotForgotten) {
    TestWorld world;
    world.ExpectError("No answers");
    std::string told;
    world.player().ShowMultianswer(
        {Answer("@locked")}, [&](const std::string& id) { told += id; }, false, [&] { told += " gone"; });
    EXPECT_EQ(told, "error gone");
    EXPECT_FALSE(MultiAnswerGUI::current());
    EXPECT_TRUE(world.character().control_enabled());

    world.player().ShowMultianswer(
        {Answer("a")}, [&](const std::string&) { world.player().ShowMultianswer({Answer("b")}, nullptr); });
    MultiAnswerGUI::current()->OnChosen("a");
    world.Wait(0.5f);
    EXPECT_EQ(MultiAnswerGUI::current()->answers().at(0)->answer_id(), "b");
}

TEST(Hud, NamesTheKeysOfTheQuickSlots) {
    TestWorld world(CONTENT);
    TestPlayer you(world);
    const auto signs = [&] {
        std::string text;
        for (const auto& cell : world.gui().hud->toolbar->keyboard->cells)
            text += cell->object().FindChild("key")->GetComponent<engine::Label>()->text() + " ";
        return text;
    };
    EXPECT_EQ(signs(), "1 2 3 4 ");
    KeyBindings::RedefineKey(GameKey::Toolbar1, engine::Key::Q);
    KeyBindings::RedefineKey(GameKey::Toolbar2, engine::Key::Keypad5);
    KeyBindings::RedefineKey(GameKey::Toolbar3, engine::Key::LeftControl);
    you.Press(GameKey::IngameMenu) && you.CloseWindow();
    world.Step(2);
    EXPECT_EQ(signs(), "Q 5 Left… 4 ");
    you.Use(Device::Fingers);
    EXPECT_EQ(signs(), "1 2 3 4 ") << "they have no keys";
}

TEST(Hud, ShowsThePlayerAndHidesBehindWindows) {
    TestWorld world(CONTENT);
    HUD& hud = *world.gui().hud;
    world.save().day = 1;
    world.player().set_energy(world.save().max_energy / 4.0f);
    world.save().SetToolbarEquipped("bread", 2);
    world.gui().dialog->OpenOK("!");
    world.Step();
    EXPECT_FALSE(hud.active());
    world.gui().dialog->Hide();
    world.Step();
    EXPECT_TRUE(hud.active());
    EXPECT_EQ(hud.day_label->text(), "Day 1");
    EXPECT_FLOAT_EQ(hud.bar_energy->value(), 0.25f);
    EXPECT_EQ(static_cast<int>(hud.sin_icons[3]->sin_type()), 6);
    EXPECT_EQ(hud.toolbar->keyboard->cells[2]->x1.counter->text(), "0");

    for (const float money : {0.53f, 2.999f}) DropCollectGUI::OnMoneyCollected(money);
    for (const int count : {3, 2}) DropCollectGUI::OnDropCollected(Item::Make("bread", count));
    ASSERT_EQ(PickUps().items().size(), 2u);
    EXPECT_EQ(PickUps().items()[0]->n, 53 + 299);
    EXPECT_EQ(PickUps().items()[1]->txt_num->text(), "x5");

    const auto post = world.Put("t_post");
    post->set_hp(4);
    EnemiesHPBarsManager::me->AddIfNeeded(&world.player());  // who has a bar of his own
    for (int hit = 0; hit < 10; ++hit) {
        EnemiesHPBarsManager::me->AddIfNeeded(post);
        EffectBubblesManager::ShowStackedHP(post, -1);
        world.Step(2);
    }
    world.Wait(0.3f);
    ASSERT_EQ(EffectBubblesManager::all().size(), 2u);
    EXPECT_NE(EffectBubblesManager::all()[1]->label->text().find("9"), std::string::npos);
    ASSERT_EQ(EnemiesHPBarsManager::me->bars().size(), 1u);
    EXPECT_FLOAT_EQ(EnemiesHPBarsManager::me->bars()[0]->bar->fill(), 0.4f);

    post->set_hp(10);
    world.gui().tutorial_arrow->AttachToWGO(post);
    world.Step();
    post->DestroyMe();
    world.Wait(4);
    EXPECT_FALSE(world.gui().tutorial_arrow->active());
    EXPECT_TRUE(PickUps().items().empty() && EffectBubblesManager::all().empty() &&
                EnemiesHPBarsManager::me->bars().empty());
}

TEST(Hud, TheArrowStaysInSightAndRestsWhileThePlayerCannotFollowIt) {
    std::string quests;
    for (int i = 0; i < 9; ++i)
        quests += engine::Join(i ? "," : "[", R"({"id": "q)", i,
                               R"(", "start_trigger": 1, "start_key": ["go"], "quest_visible": true})");
    TestWorld world(
        {{"objects", R"([{"id": "t_goal"}, {"id": "t_ann", "type": "NPC"}])"}, {"quests", quests + "]"}});
    TestPlayer you(world);
    TutorialArrowGUI& arrow = *world.gui().tutorial_arrow;
    const auto aim = [&](glm::vec2 cell) {
        arrow.AttachToWGO(world.Put("t_goal", cell));
        world.Step();
        return glm::vec2(arrow.object().local_position());
    };
    EXPECT_GT(aim({8, 0}).x, 220) << "over what is in sight";
    EXPECT_EQ(aim({80, 0}).x, 291) << "at the edge";
    EXPECT_EQ(aim({30, -50}).y, -169);
    EXPECT_GE(aim({0, -30}).y, -140) << "above the toolbar";
    EXPECT_LE(aim({8, 5}).y, 136) << "below the name of the place";
    const auto meet = [&, ann = world.Put("t_ann", {0, 5})](int tasks) {
        for (int i = 0; i < tasks; ++i)
            world.save().known_npcs->GetOrCreateNPC("t_ann").SetQuestState(std::to_string(i),
                                                                           NPCTaskState::Visible);
        world.gui().relation->Open(ann);
        return aim({80, 50});
    };
    EXPECT_LE(meet(3).y, 20) << "below the tasks of a person";
    EXPECT_LE(meet(20).x, 120) << "or beside them";
    world.gui().relation->Hide();
    EXPECT_GE(aim({-5, 5}).x, -140) << "beside the dial";
    EXPECT_LE(aim({-8, 3}).y, 50) << "below it";
    world.save().quests->CheckKeyQuests("go");
    EXPECT_LT(aim({-30, 0}).y, 180 - world.gui().quest_list->lower_end()) << "and below many tasks";
    EXPECT_TRUE(arrow.inside_obj->active());

    you.Press(GameKey::Inventory);
    EXPECT_FALSE(arrow.inside_obj->active());
    you.Press(GameKey::Back);
    aim({2, 0});
    EXPECT_TRUE(arrow.inside_obj->active());
    GS::SetPlayerEnable(false, false);
    world.Step();
    EXPECT_FALSE(arrow.inside_obj->active());
}

TEST(Hud, TellsOfOnePersonAtATimeAndLeavesNothingToTheNextGame) {
    TestWorld world(CONTENT);
    RelationGUI& panel = *world.gui().relation;
    const auto ann = world.Put("t_ann", {4, 0}), bob = world.Put("t_bob", {-4, 0});
    world.player().SetParam("_rel_t_ann", 40);
    panel.Open(bob);
    panel.Hide();
    panel.Open(ann);
    EXPECT_EQ(panel.label_relation->text(), "40");
    EXPECT_TRUE(EffectBubblesManager::all().empty()) << "another person is no change";
    world.player().SetParam("_rel_t_ann", 45);
    world.Step(2);
    EXPECT_EQ(panel.label_relation->text(), "45");
    ASSERT_EQ(EffectBubblesManager::all().size(), 1u);
    EXPECT_EQ(EffectBubblesManager::all()[0]->label->text(), "+(positive)5");

    bool landed = false;
    world.save().SetTaskState("t_ann", "fetch", NPCTaskState::Visible, [&] { landed = true; });
    const auto fly_buff = [&] {
        FlyingObject::CreateBuffFlyingObject(GameBalance::me()->GetData<BuffDefinition>("t_glad"), {0, 0})
            ->StartSmoothFly(&panel.object(), 1);
    };
    GS::SetPlayerEnable(false, false);
    world.Step();
    EXPECT_FALSE(world.gui().buffs_panel->active()) << "the buffs leave a scene with the bars";
    fly_buff();
    EXPECT_TRUE(world.save().buffs.empty());
    world.Wait(2.5f);
    EXPECT_TRUE(landed);
    EXPECT_FALSE(world.gui().buffs_panel->active()) << "even for a new one";
    GS::SetPlayerEnable(true, false);
    world.Wait(1);
    EXPECT_EQ(world.gui().buffs_panel->final_alpha(), 1);
    EXPECT_EQ(world.save().buffs.size(), 1u);
    ASSERT_EQ(panel.npc_tasks->items().size(), 1u);
    EXPECT_EQ(panel.npc_tasks->items()[0]->txt->alpha(), 1);

    bool called = false;
    fly_buff();
    ann->Say("Wait!", [&] { called = true; });
    world.player().ShowMultianswer({Answer("a")}, [&](const std::string&) { called = true; });
    DropCollectGUI::OnMoneyCollected(1);
    world.LeaveToMenu();
    world.NewGame();
    world.Wait(2);
    EXPECT_FALSE(called || panel.active() || MultiAnswerGUI::current());
    EXPECT_TRUE(world.save().buffs.empty() && PickUps().items().empty() && SpeechBubbleGUI::all().empty());
}

// The pictures are there to be looked at; a missing sprite or font fails it.
TEST(Hud, DrawsAllAtOnce) {
    TestWorld world(CONTENT, {.window = {1280, 720}});
    const auto ann = world.Put("t_ann", {2, -2}), post = world.Put("t_post", {-4, -2});
    world.Give("plank", 4);
    world.save().SetToolbarEquipped("plank", 0);
    world.player().set_hp(60);
    world.player().SetParam("_rel_t_ann", 40);
    world.player().SetParam("_sloth", 0);
    world.save().known_npcs->GetOrCreateNPC("t_ann").SetQuestState("a rather long task that needs two lines",
                                                                   NPCTaskState::Visible);
    world.gui().hud->Redraw();
    world.gui().hud->tech_points_bar->Show();
    world.gui().relation->Open(ann);
    world.gui().tutorial_arrow->AttachToWGO(post);
    world.gui().corner_talk->Say("Кто там?", nullptr);
    post->SetBubbleWidgetData("[E] Open", BubbleWidgetID::Interaction);
    post->SetBubbleWidgetData(Shared<BubbleWidgetItemData>::Make("bread", true, false, 3),
                              BubbleWidgetID::CraftingItem);
    post->SetBubbleWidgetData(Shared<BubbleWidgetProgressData>::Make([] { return 0.6f; }),
                              BubbleWidgetID::CraftingProgress);
    ann->Say("A <loaf> for two planks (skull), and nobody needs to know of it.", nullptr, false);
    DropCollectGUI::OnMoneyCollected(1.5f);
    DropCollectGUI::OnDropCollected(Item::Make("bread", 2));
    world.Step(5, 0.2f);
    world.gui().body_arrived_gui->Display();
    EffectBubblesManager::ShowStackedEnergy(&world.player(), -3);
    world.Step(3, 0.15f);
    world.gui().hud->UpdateZoneInfo(KwL::L("zone_graveyard"), "(wr) 12");
    world.Step();
    world.Screenshot("hud");

    const auto dear = Answer("Too dear for you");
    dear->icon_price = ":_(gld)5";
    dear->inside_price_is_red = true;
    dear->can_be_picked = false;
    world.player().ShowMultianswer({Deal("Here are your planks, old woman"), dear, Answer("Leave")}, nullptr,
                                   false);
    ann->Say("What now?", nullptr, true, SpeechBubbleType::Think);
    world.Step(4, 0.2f);
    world.Screenshot("answers");
    world.gui().tutorial->Open("tut_build");
    world.Step();
    world.Screenshot("tutorial");
}

}  // namespace
