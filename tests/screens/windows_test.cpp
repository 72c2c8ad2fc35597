/*
 * Opens the game's windows in a furnished test world, leaves them again as a player would, and
 * checks what remains. Tables of windows pair a name with an opener and the way out, and the tests
 * run through these tables with keyboard, gamepad or fingers. An opener acts on the world and on
 * the interface found through a global pointer, so the world has to exist first and has to be in
 * the state the table asks for, in play or at the title. Other checks look at an open window:
 * whether its texts are translated and lie apart, how much room a finger has, and how it scales
 * with the screen.
 */
#include "characters/player_character.h"
#include "crafting/buffs_logics.h"
#include "crafting/craft_component.h"
#include "crafting/object_craft_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "engine/app/app.h"
#include "engine/app/window.h"
#include "engine/gui/gui_root.h"
#include "engine/render/screen.h"
#include "fishing/fishing_gui.h"
#include "foundation/text/kwl.h"
#include "furnished_world.h"
#include "game/game_session.h"
#include "game/game_settings.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/tooltip.h"
#include "gui/dialog_gui.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/item_cell.h"
#include "gui/localized_label.h"
#include "gui/text_windows.h"
#include "gui/widgets.h"
#include "input/touch_input_gui.h"
#include "map/build_mode_logics.h"
#include "screens/chest_gui.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/grave_gui.h"
#include "screens/crafting/pray_craft_gui.h"
#include "screens/dungeon_window_gui.h"
#include "screens/game_gui.h"
#include "screens/inventory_gui.h"
#include "screens/item_count_gui.h"
#include "screens/menus/credits_gui.h"
#include "screens/menus/in_game_menu_gui.h"
#include "screens/menus/live_streaming_gui.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/menus/options_menu_gui.h"
#include "screens/menus/rate_us_gui.h"
#include "screens/sleep_gui.h"
#include "screens/tech_tree_items.h"
#include "screens/tech_unlock_dialog_gui.h"
#include "screens/vendor_gui.h"
#include "story/answer_data.h"
#include "story/gs.h"
#include "story/known_npc_list.h"
#include "world/components_manager.h"

namespace {

// Looked up at call time, because the tables below are built before a test has made its world, and
// many tests make several worlds one after another.
GUIElements& Gui() { return *GUIElements::me; }

// In long frames, since pictures take their time.
void LetFadesEnd(FurnishedWorld& world) { world.Step(4, 0.5f); }

// One row of the tables. The fields with defaults come last, so that a row for a plain window can
// stop after its opener.
struct Window {
    const char* name;
    // A plain function pointer, so an opener can capture nothing. Whatever it needs has to come
    // from the world it is given or from a global.
    void (*open)(FurnishedWorld&);
    // Options, for example, counts 2: the menu lies open beneath it and has to be closed as well.
    // The title screen counts 0, since it stays.
    int depth = 1;            // how many have to be closed
    bool is_asked = false;    // and has no other way out than an answer
    bool is_at_work = false;  // the first goes by the key, or the button for fingers
};

// Tour closes these with Back or the close button and does not look at the two flags, so a window
// that needs an answer, or that starts with work, belongs in the further windows instead.
const Window IN_THE_GAME[] = {
    {"inventory", [](FurnishedWorld&) { Gui().game_gui->OpenAtTab(GameTabType::Inventory); }},
    {"techs", [](FurnishedWorld&) { Gui().game_gui->OpenAtTab(GameTabType::Techs); }},
    {"people", [](FurnishedWorld&) { Gui().game_gui->OpenAtTab(GameTabType::NPCs); }},
    {"map", [](FurnishedWorld&) { Gui().game_gui->OpenAtTab(GameTabType::Map); }},
    {"toolbar",
     [](FurnishedWorld&) {
         Gui().game_gui->OpenAtTab(GameTabType::Inventory);
         // The choice of an item for the toolbar opens over the inventory tab, hence two closings
         // for this row.
         Gui().inventory->StartEquipment(Item::Make("bread"), true);
     },
     2},
    {"chest", [](FurnishedWorld& world) { Gui().chest->Open(world.chest); }},
    {"vendor", [](FurnishedWorld& world) { Gui().vendor->Open(world.vendor); }},
    {"locked", [](FurnishedWorld& world) { Gui().vendor->Open(world.Find("t_vendor")); }},
    {"pile",
     [](FurnishedWorld& world) {
         world.Put("t_pile", {3, -3})->AddToInventory("wood", 40);
         Gui().chest->Open(world.Find("t_pile"));
     }},
    {"count",
     [](FurnishedWorld&) {
         // The function prices a count at 1.25 apiece, so 4 pieces come to 5 and the full 120 to
         // 150.
         Gui().item_count->Open("wood", 1, 120, nullptr, [](int count) { return 1.25f * float(count); });
     }},
    {"picker", [](FurnishedWorld& world) { Gui().resource_picker->Open(&world.player(), nullptr, nullptr); }},
    {"tech",
     [](FurnishedWorld&) {
         // The same tech appears again as "gift" among the further windows. There the last
         // argument is true, and the dialog has to be answered rather than closed.
         Gui().tech_dialog->Open(GameBalance::me()->GetData<TechDefinition>("tech_vital_parts"));
     }},
    {"needs",
     [](FurnishedWorld&) {
         Gui().tech_dialog->OpenAsItemsList("Stew", {Item::Make("bread"), Item::Make("wood")});
     }},
    {"menu", [](FurnishedWorld&) { Gui().ingame_menu->Open(); }},
    {"options",
     [](FurnishedWorld&) {
         Gui().ingame_menu->Open();
         Gui().ingame_menu->OnPressedOptions();
     },
     2},
    {"controls",
     [](FurnishedWorld&) {
         Gui().ingame_menu->Open();
         Gui().ingame_menu->OpenControlsHelpWindow();
     },
     2},
    {"rate", [](FurnishedWorld&) { Gui().rate_us_gui->Open(); }},
    {"sleep",
     [](FurnishedWorld& world) {
         world.player().set_energy(1);
         Gui().sleep_gui->Open(nullptr, nullptr, nullptr, nullptr);
         // The fade is waited out in the opener itself, so that whoever looks at the window
         // afterwards, for its texts or for a picture, does not find it half dark.
         LetFadesEnd(world);
     }},
    {"waiting",
     [](FurnishedWorld& world) {
         Gui().waiting_gui->Open(nullptr, nullptr);
         LetFadesEnd(world);
     }},
};

// These need the title screen, so callers run LeaveToMenu first. The main menu is already up by
// then, which is why its opener does nothing and its depth is 0.
const Window AT_THE_TITLE[] = {
    {"main_menu", [](FurnishedWorld&) {}, 0},
    {"credits", [](FurnishedWorld&) { Gui().main_menu->OnPressedCredits(); }},
    {"streaming", [](FurnishedWorld&) { Gui().main_menu->OnPressedLiveStreaming(); }},
};

// Puts the station in the world and picks its window by id. The grave and the waking table have
// windows of their own, and any other id goes to the common crafting window. The string_view makes
// the comparison one of text; two bare char pointers would be compared by address.
void OpenStation(FurnishedWorld& world, const char* obj_id) {
    const Ref<WorldGameObject> station = world.Put(obj_id, {3, -3});
    if (obj_id == std::string_view("grave_ground")) return Gui().grave->Open(station);
    if (obj_id == std::string_view("waking_table")) return Gui().OpenResurrectionGUI(station);
    Gui().OpenCraftGUI(station);
}

// Windows that need an object placed first, an answer, or work under way. Tour leaves them out,
// while the tests that heed is_asked and is_at_work go through them.
const Window FURTHER_WINDOWS[] = {
    {"bench", [](FurnishedWorld& world) { OpenStation(world, "working_table"); }},
    {"desk", [](FurnishedWorld& world) { OpenStation(world, "writing_desk"); }},
    {"alchemy", [](FurnishedWorld& world) { OpenStation(world, "alchemy_table"); }},
    {"pot", [](FurnishedWorld& world) { OpenStation(world, "cooking_pot"); }},
    {"study", [](FurnishedWorld& world) { OpenStation(world, "study_desk"); }},
    {"embalming", [](FurnishedWorld& world) { OpenStation(world, "embalming_table"); }},
    {"autopsy", [](FurnishedWorld& world) { OpenStation(world, "autopsi_table"); }},
    {"storage", [](FurnishedWorld& world) { OpenStation(world, "corpse_bed"); }},
    {"pulpit", [](FurnishedWorld& world) { OpenStation(world, "church_pulpit"); }},
    {"grave", [](FurnishedWorld& world) { OpenStation(world, "grave_ground"); }},
    {"waking", [](FurnishedWorld& world) { OpenStation(world, "waking_table"); }},
    {"crypt", [](FurnishedWorld&) { Gui().dungeon_window->Open(); }},
    {"letter", [](FurnishedWorld&) { Gui().text_window->Open("a note"); }},
    {"words", [](FurnishedWorld&) { Gui().cinematic_text->Open("a night passes"); }},
    {"question", [](FurnishedWorld&) { Gui().dialog->OpenYesNo("sure?", nullptr); }, 1, true},
    {"report",
     [](FurnishedWorld&) {
         Gui().pray_report->Open({6, 5, 3, 1.25f, 0.5f, true, "", "", 75});
     },
     1, true},
    {"gift",
     [](FurnishedWorld&) {
         Gui().tech_dialog->Open(GameBalance::me()->GetData<TechDefinition>("tech_vital_parts"), nullptr,
                                 true);
     },
     1, true},
    {"porter",
     [](FurnishedWorld& world) {
         Gui().OpenPorterStationGUI(world.Put("porter_post", {3, -3}));
     }},
    {"fishing",
     [](FurnishedWorld& world) {
         // The rod is in hand before the fishing opens, as it would be in play.
         world.Equip("fishing_rod_1");
         Gui().fishing->Open(world.Put("mere", {3, -3}));
     },
     1, false, true},
    {"placing",
     [](FurnishedWorld& world) {
         // Two ways out are needed here: Back gives up the placing, and whatever window is then
         // still open is closed in the usual way.
         MainGame::me->OpenBuildObjectGUI(world.Put("t_desk", {3, -3}));
         MainGame::me->build_mode_logics->CraftBuilding(
             GameBalance::me()->GetData<ObjectCraftDefinition>("t_desk:p:t_chest"));
     },
     2, false, true},
    {"pulling down",
     [](FurnishedWorld& world) {
         MainGame::me->OpenBuildObjectGUI(world.Put("t_desk", {3, -3}));
         // Pulling down is started without its button, so the desk's window has to be put away by
         // hand before build mode begins.
         Gui().craft->Hide();
         MainGame::me->EnterBuildMode(true);
     },
     2, false, true},
    {"a trade with goods on the table",
     [](FurnishedWorld& world) {
         // The nut gives the player something to offer. It goes on the table, and then the opener
         // itself tries to close the trade, so the row ends with a question on top. That is why it
         // counts as asked with a depth of 1.
         world.Give("t_nut");
         Gui().vendor->Open(world.vendor);
         world.Step(3);
         world.you.ChooseItem("t_nut", "player_panel");
         // With fingers, choosing the item does not move it yet; the button has to be pressed as
         // well.
         if (world.you.device() == Device::Fingers) world.you.Choose("_btn_to_chest_1");
         world.you.CloseWindow();
     },
     1, true},
};

// Opens each window, lets the caller look at it, and leaves it.
void Tour(FurnishedWorld& world, bool by_escape, const std::function<void(const char*)>& look) {
    // An ASSERT in here leaves the lambda and not Tour, so after a window that failed to open or
    // close the round goes on with the next one.
    const auto visit = [&](const Window& window) {
        window.open(world);
        world.Step(3);
        look(window.name);
        for (int i = 0; i < window.depth; ++i) {
            // Asked before each closing, so a depth set too high fails. For options with depth 2,
            // the first press may take away the options alone, and the menu must still be there
            // for the second.
            ASSERT_FALSE(BaseGUI::all_guis_closed());
            by_escape ? world.you.Press(GameKey::Back) : world.you.CloseWindow();
        }
    };
    for (const Window& window : IN_THE_GAME) {
        SCOPED_TRACE(window.name);
        visit(window);
        LetFadesEnd(world);
        // This is the engine's Window, not the struct above. The check for the player's freedom is
        // run when the engine has no window open.
        if (!engine::Window::open()) ASSERT_NO_FATAL_FAILURE(world.ExpectFreedom());
    }
    // Has to come between the two tables, since the openers of the second act on the main menu.
    world.LeaveToMenu();
    for (const Window& window : AT_THE_TITLE) {
        SCOPED_TRACE(window.name);
        visit(window);
        // Closing the credits or the streaming window must lead back to the title and not past it.
        EXPECT_TRUE(Gui().main_menu->is_shown_and_top());
    }
}

// As after an hour of play.
void Fill(FurnishedWorld& world, const std::string& language) {
    // Setting the field is not enough; ApplyLanguageChange has to follow. Both come first, so that
    // what is made below already meets the new language.
    GameSettings::me().language = language;
    GameSettings::me().ApplyLanguageChange();
    // The world's own vendor and chest are replaced, so the openers that use world.vendor and
    // world.chest show these two from now on.
    world.vendor = world.Put("osk", {3, 3});
    world.chest = world.Put("chest", {-3, 3});
    world.chest->AddToInventory("stone", 32);
    world.Equip("axe_1");
    // Names that begin with s are given once, the others twelve times: one skull and one shovel_2,
    // but 12 each of wood, bread, candle and plank. A new id in this list falls under the same
    // rule.
    for (const char* id : {"wood", "bread", "candle", "skull", "plank", "shovel_2"})
        world.Give(id, *id == 's' ? 1 : 12);
    world.player().data()->set_money(123.45f);
    world.player().SetParam("r", 9);
    // Comes after the bread was given above, so that the slot refers to something the player has.
    world.save().SetToolbarEquipped("bread", 0);
    for (const char* tech : {"tech_smelting", "tech_fair_hand"}) world.save().UnlockTech(tech);
    for (const char* zone : {"graveyard", "church", "garden", "wood", "village", "mere"})
        world.save().known_world_zones.push_back(zone);
    for (const char* npc : {"player", "osk"}) world.save().known_npcs->GetOrCreateNPC(npc);
    // A task in sight gives the people tab a line of quest text to lay out, besides the bare
    // names.
    world.save().known_npcs->GetOrCreateNPC("marrit").SetQuestState("marrit_sticks", NPCTaskState::Visible);
    BuffsLogics::AddBuff("buff_cheerful");
}

// Every text of the top window is there, lies on the screen, and has its place to itself.
void ExpectReadable(const char* window) {
    // Just the labels below the active window are gathered, so a window has to be open, and texts
    // of windows beneath it do not count as overlaps.
    const engine::SceneObject& top = BaseGUI::active_gui()->object();
    const engine::GuiRoot& root = *top.GetComponentInParent<engine::GuiRoot>();
    const engine::Rect screen = root.screen();
    std::vector<std::pair<const engine::Label*, engine::Rect>> seen;
    for (const engine::Label* label : top.GetComponentsInChildren<engine::Label>()) {
        if (label->text().empty()) continue;
        const std::string where = engine::Join(window, ": \"", label->text(), "\"");
        const auto* localized = label->object().GetComponent<LocalizedLabel>();
        // A label that still shows its own token found no translation in the current language.
        EXPECT_FALSE(localized && localized->token == label->text()) << where << " has no text";
        const engine::Rect box = label->BoxIn(root.object());
        // Text in a scrolling list may run past the edge, since the player can bring it into view.
        // It is still compared with the other labels below.
        const bool scrolls = label->object().GetComponentInParent<engine::ScrollView>();
        EXPECT_TRUE(scrolls || (screen.Contains(box.min) && screen.Contains(box.max)))
            << where << " is cut off";
        for (const auto& [other, taken] : seen) {
            // The size of the overlap, negative on an axis where the boxes are apart. Boxes from x
            // 10 to 60 and from 50 to 90 share 60 - 50 = 10; from y 0 to 20 and from 18 to 40 they
            // share 2.
            const glm::vec2 shared = glm::min(box.max, taken.max) - glm::max(box.min, taken.min);
            // Labels on another panel, or 10 or more apart in depth, are taken as lying in
            // different layers, where one may cover the other.
            const bool same_sheet =
                other->panel() == label->panel() && std::abs(other->depth() - label->depth()) < 10;
            // Both axes have to be over their limit. The boxes in the example share 10 x 2, which
            // passes, because 2 is not more than 3. Touching edges are thus no failure.
            EXPECT_FALSE(same_sheet && shared.x > 2 && shared.y > 3)
                << where << " lies on \"" << other->text() << "\"";
        }
        // Added after the comparison, so a label never meets itself and each pair is looked at
        // once.
        seen.emplace_back(label, box);
    }
}

// A device may die, or be laid down, while any window is open.
TEST(Screens, EachIsLeftWithWhicheverDeviceThePlayerTakes) {
    std::vector<Window> windows(std::begin(IN_THE_GAME), std::end(IN_THE_GAME));
    windows.insert(windows.end(), std::begin(FURTHER_WINDOWS), std::end(FURTHER_WINDOWS));
    for (const Device opens : TestPlayer::DEVICES) {
        for (const Device closes : TestPlayer::DEVICES) {
            // One world serves all windows for a pair of devices, so a window that leaves
            // something behind is noticed by the ones after it. The trace names the window and
            // both devices.
            FurnishedWorld world(opens);
            for (const Window& window : windows) {
                SCOPED_TRACE(engine::Join(window.name, ", opened by ", opens, " and closed by ", closes));
                // The round before ended with the closing device in hand, so the opening one has
                // to be taken up again.
                if (world.you.device() != opens) world.you.Use(opens);
                window.open(world);
                world.Step(3);
                ASSERT_FALSE(BaseGUI::all_guis_closed());
                // The change happens while the window is open, which is the point of the test.
                // When both are the same device, nothing is switched.
                if (closes != opens) world.you.Use(closes);
                // Work is given up with Back, and that counts as the first closing: the loop below
                // starts at 1 because the flag converts to a number. Placing, with depth 2, gets
                // Back and then at most one more.
                if (window.is_at_work) world.you.Press(GameKey::Back);
                // Some go with any tap.
                for (int i = window.is_at_work; i < window.depth && !BaseGUI::all_guis_closed(); ++i)
                    window.is_asked ? world.you.Confirm() : world.you.CloseWindow();
                LetFadesEnd(world);
                ASSERT_NO_FATAL_FAILURE(world.ExpectFreedom());
            }
            world.LeaveToMenu();
            for (const Window& window : AT_THE_TITLE) {
                SCOPED_TRACE(engine::Join(window.name, ", opened by ", opens, " and closed by ", closes));
                if (world.you.device() != opens) world.you.Use(opens);
                window.open(world);
                world.Step(3);
                ASSERT_FALSE(BaseGUI::all_guis_closed());
                if (closes != opens) world.you.Use(closes);
                // The main menu itself has depth 0 and must not be closed.
                if (window.depth) world.you.CloseWindow();
                EXPECT_TRUE(Gui().main_menu->is_shown_and_top());
            }
            // The way into a game is walked with changes of device at each stage: one in the play
            // menu, and another after the new game was chosen.
            world.you.ChooseText("menu_play");
            if (closes != opens) world.you.Use(opens);
            // The steps are chained so that a failed one stops the rest. The result is not looked
            // at here; if the chain broke, the wait below runs out instead.
            world.you.CloseWindow() && world.you.ChooseText("menu_play") && world.you.ChooseText("new game");
            if (closes != opens) world.you.Use(closes);
            // A started game is not enough, as the player may not have control yet. Both have to
            // hold before freedom can be asked for.
            world.WaitUntil(
                "the game begins",
                [] { return MainGame::game_started && TestWorld::character().control_enabled(); }, 30);
            world.Wait(2);
            ASSERT_NO_FATAL_FAILURE(world.ExpectFreedom());
        }
    }
}

// Each way starts inside a scene that has taken control from the player, and has to end with him
// free. Some ways end the scene themselves; the load, the death and the credits never call end, so
// control has to come back by their own path.
TEST(Screens, TheKeeperWalksHoweverASceneEnds) {
    const auto begin = [](FurnishedWorld& world) {
        GS::SetPlayerEnable(false, true);
        world.Wait(1.5f);
    };
    const auto end = [] { GS::SetPlayerEnable(true, true); };
    const std::pair<const char*, std::function<void(FurnishedWorld&)>> ways[] = {
        {"with a report",
         [&](FurnishedWorld& world) {
             end();
             Gui().pray_report->Open({6, 5, 3, 1.25f, 0.5f, true, "", "", 75});
             world.Step(3);
             world.you.Confirm();
         }},
        {"after a window that was closed in it",
         [&](FurnishedWorld& world) {
             Gui().dialog->OpenOK("a note");
             world.Step(3);
             world.you.Confirm();
             world.Step(3);
             // The note is closed but the scene still runs, so closing a window alone must not
             // bring the stick back.
             EXPECT_FALSE(Gui().touch_gui->stick()->active()) << "it would move nobody";
             end();
         }},
        {"with a trade, in which a script lets the day go on",
         [&](FurnishedWorld& world) {
             // Time is stopped before the trade opens and started again while it is open. Closing
             // the trade must then still leave the player free, whatever the script did to the
             // clock meanwhile.
             EnvironmentEngine::me->EnableTime(false);
             end();
             Gui().vendor->Open(world.vendor);
             EnvironmentEngine::me->EnableTime(true);
             world.Step(3);
             world.you.CloseWindow();
         }},
        {"with a load",
         [](FurnishedWorld& world) {
             // Saved with the scene still on, so a load must not bring the player back without
             // control.
             world.Save();
             world.LeaveToMenu();
             world.Load();
         }},
        {"with a death, while he is asked something",
         [](FurnishedWorld& world) {
             const auto answer = Shared<AnswerVisualData>::Make();
             answer->id = "answer_leave";
             world.vendor->ShowMultianswer({answer}, [](const std::string&) {});
             // He dies with the answers still on the screen. The message has to show all the same,
             // and confirming it has to give control back.
             world.player().set_hp(0);
             world.WaitUntil("the message", [] { return Gui().dialog->is_shown(); });
             world.Step(3);
             world.you.Confirm();
             world.WaitUntil("control", [] { return TestWorld::character().control_enabled(); });
             world.Wait(1);
         }},
        {"with the credits, while he builds",
         [](FurnishedWorld& world) {
             // The zone is set before build mode is entered, and the game is then stopped in the
             // middle of building. The new game at the end must not inherit that mode.
             MainGame::me->build_mode_logics->SetCurrentBuildZone("t_yard");
             MainGame::me->EnterBuildMode(true);
             world.Step(3);
             GameSession::StopPlayingGame();
             Gui().credits->OpenScrolling();
             world.Step(3);
             world.you.CloseWindow();
             world.NewGame();
         }},
    };
    for (const Device device : TestPlayer::DEVICES) {
        for (const auto& [name, way] : ways) {
            SCOPED_TRACE(engine::Join(name, ", by ", device));
            // A fresh world for each way, because some of them go through the title or start
            // another game.
            FurnishedWorld world(device);
            begin(world);
            way(world);
            ASSERT_NO_FATAL_FAILURE(world.ExpectFreedom());
        }
    }
}

// The presses have to match the depth exactly: a window must still be open before each one, and
// none after the last. With the note that opens a letter, one press that counted twice would close
// both, and the check before the second press would fail.
TEST(Screens, AWindowWithOneAnswerTakesEachKeyForItOnceForEachPress) {
    std::vector<Window> windows{
        {"page", [](FurnishedWorld&) { Gui().tutorial->Open("tut_build"); }},
        {"note that opens a letter",
         [](FurnishedWorld&) { Gui().dialog->OpenOK("a note", [] { Gui().text_window->Open("a letter"); }); },
         2},
    };
    for (const Window& window : FURTHER_WINDOWS) {
        // These have depth 1 and take any of the three keys as their answer. The comparison is by
        // text, as name is a string_view.
        for (const std::string_view name : {"words", "report", "gift"}) {
            if (window.name == name) windows.push_back(window);
        }
    }
    // Fingers are left out, since the test is about keys.
    for (const Device device : {Device::KeyboardAndMouse, Device::Gamepad}) {
        FurnishedWorld world(device);
        for (const GameKey key : {GameKey::Select, GameKey::Back, GameKey::Interaction}) {
            for (const Window& window : windows) {
                SCOPED_TRACE(engine::Join(window.name, ", answered by ", key, " with ", device));
                window.open(world);
                world.Step(3);
                for (int i = 0; i < window.depth; ++i) {
                    ASSERT_FALSE(BaseGUI::all_guis_closed());
                    world.you.Press(key);
                }
                ASSERT_TRUE(BaseGUI::all_guis_closed());
            }
        }
        world.ExpectFreedom();
    }
}

TEST(Screens, WhatComesAfterATalkIsNotClosedByThePressesThatHurriedIt) {
    FurnishedWorld world;
    GS::SetPlayerEnable(false, false);
    world.Step(3);
    world.vendor->Say("a line", [] { Gui().dialog->OpenOK("a note"); });
    // The condition itself presses the key each time it is asked, so the player is still hammering
    // away when the note appears.
    world.WaitUntil("the note", [&] {
        world.you.Press(GameKey::Interaction);
        return Gui().dialog->is_shown();
    });
    world.Step(3);
    // Three frames after it appeared, the note must ignore a press, as that one was still meant
    // for the talk. After another 0.7 it has to accept one.
    world.you.Press(GameKey::Interaction);
    EXPECT_TRUE(Gui().dialog->is_shown());
    world.Wait(0.7f);
    world.you.Press(GameKey::Interaction);
    EXPECT_FALSE(Gui().dialog->is_shown());
}

// It may come over anything, and nothing below it hears how it is answered.
TEST(Screens, TheQuestionOfLeavingHasTheKeysForItself) {
    std::vector<Window> places{{"a choice of answers", [](FurnishedWorld& world) {
                                    const auto answer = Shared<AnswerVisualData>::Make();
                                    answer->id = "answer_leave";
                                    world.vendor->ShowMultianswer({answer}, [](const std::string&) {});
                                }}};
    for (const Window& window : IN_THE_GAME) {
        if (window.name == std::string_view("count") || window.name == std::string_view("waiting"))
            places.push_back(window);
    }
    // The flag itself is the filter, so fishing, placing and pulling down are taken, and any later
    // row with work joins them by itself.
    std::ranges::copy_if(FURTHER_WINDOWS, std::back_inserter(places), &Window::is_at_work);
    for (const Window& place : places) {
        SCOPED_TRACE(place.name);
        // A new world for each place, since the last step leaves the game for the title.
        FurnishedWorld world;
        place.open(world);
        world.Wait(0.5f);
        // Kept from before the question comes up, to be compared once it is gone. A key that also
        // reached what lies below would change the list of windows or the state of the fishing.
        const auto windows = BaseGUI::opened_windows();
        const auto fishing = Gui().fishing->state();
        // Closing the app here brings up a question instead of ending the run, and it has to lie
        // on top of everything else.
        engine::App::Close();
        world.Wait(0.3f);
        ASSERT_TRUE(Gui().dialog->is_shown_and_top());
        for (const GameKey key : {GameKey::Interaction, GameKey::Back}) {
            world.you.Press(key);
            world.Wait(0.1f);
        }
        EXPECT_EQ(BaseGUI::opened_windows(), windows);
        EXPECT_EQ(Gui().fishing->state(), fishing);
        // There may be no choice on the screen at all, so that is asked first.
        EXPECT_FALSE(MultiAnswerGUI::current() && MultiAnswerGUI::current()->is_chosen());
        // Asked a second time, now to say yes: Select must lead to the title, where Interaction
        // and Back led back to the place.
        engine::App::Close();
        world.Wait(0.3f);
        world.you.Press(GameKey::Select);
        EXPECT_TRUE(world.WaitUntil("the title", [] { return Gui().main_menu->is_shown_and_top(); }));
    }
}

TEST(Screens, EachIsReadableInEachLanguageAndOneEscapeClosesOne) {
    for (const std::string& language : OptionsMenuGUI::Languages()) {
        SCOPED_TRACE(language);
        FurnishedWorld world;
        // The language is set before Tour begins, so the texts of the title screen are read in it
        // as well.
        Fill(world, language);
        Tour(world, true, ExpectReadable);
    }
}

// How far a press still reaches a thing when a finger aims at its middle, in pixels of the screen. None for
// what is out of sight, or full of other things to press.
glm::vec2 RoomFor(const engine::SceneObject& thing) {
    const engine::Rect screen{{0, 0}, {engine::Screen::width(), engine::Screen::height()}};
    // The target has to be this very object. A place where a child or something on top takes the
    // press counts as a miss.
    const auto reaches_it = [&](glm::vec2 place) {
        return screen.Contains(place) &&
               engine::Pointer::FindTarget({0, place, engine::GuiRoot::ToWorld(place)}) == &thing;
    };
    const glm::vec2 middle = TestPlayer::PlaceOf(thing);
    if (!reaches_it(middle)) return glm::vec2(0);
    // Starts at 1 for the middle itself and grows by one for each pixel reached to either side.
    // With 30 to the left and 40 to the right the width is 71. The steps end at 99, so no side is
    // measured beyond 199.
    glm::vec2 room(1);
    for (const glm::vec2 way : {glm::vec2(1, 0), {-1, 0}, {0, 1}, {0, -1}}) {
        for (int i = 1; i < 100 && reaches_it(middle + way * float(i)); ++i) room += glm::abs(way);
    }
    return room;
}

bool CanBePressed(const engine::SceneObject& thing) {
    // An open card covers some of the cells around it.
    const auto* card = Gui().object().GetComponentInChildren<TooltipBubbleGUI>();
    // Cells outside the card are passed over while it is open, but those that belong to the card
    // are still measured.
    if (card && thing.GetComponentInParent<BaseItemCellGUI>() && !thing.IsBelow(card->object())) return false;
    // The end of a list may cut through it. What a tech brings lies on the tech, and is pressed for it.
    const auto* list = thing.GetComponentInParent<engine::ScrollView>();
    // Relies on the thing having a collider, which holds for the caller, as it starts from the
    // colliders.
    const engine::Rect bounds = thing.GetComponent<engine::GuiCollider>()->bounds();
    if (list &&
        !(list->panel().WorldClip().Contains(bounds.min) && list->panel().WorldClip().Contains(bounds.max)))
        return false;
    // Of the sliders, the bars of scrolling lists are not counted as things to hit.
    return (thing.GetComponent<engine::Button>() && !thing.GetComponent<TechTreeGUIUnlockItem>()) ||
           (thing.GetComponent<engine::Slider>() && !engine::ScrollView::IsBar(thing));
}

// Prints the smallest thing that can be pressed now.
void ExpectRoomForFingers(const char* window) {
    std::string smallest = "nothing to press";
    // Larger than RoomFor can return, so the first thing measured takes its place. With nothing to
    // press it stays, and the check at the end passes.
    glm::vec2 least(1000);
    // Searched from the root of the whole interface. Things covered by the open window drop out by
    // themselves, since a press on their middle does not reach them.
    for (const auto* collider : Gui().object().root().GetComponentsInChildren<engine::GuiCollider>()) {
        const engine::SceneObject& thing = collider->object();
        const glm::vec2 room = CanBePressed(thing) ? RoomFor(thing) : glm::vec2(0);
        // Things are ranked by their shorter side: 150 x 110 counts as smaller than 120 x 120. A
        // room of zero means not measured and is skipped.
        if (room == glm::vec2(0) || std::min(room.x, room.y) >= std::min(least.x, least.y)) continue;
        least = room;
        smallest = engine::Join(thing.parent()->name(), '/', thing.name());
    }
    std::printf("%-34s %-34s %3.0f x %3.0f\n", window, smallest.c_str(), least.x, least.y);
    // On the phone named in the test, 2340 x 1080 on 6.5 inches makes about 397 pixels to the
    // inch, so 100 pixels are about a quarter of an inch, or 6.4 mm.
    EXPECT_GE(std::min(least.x, least.y), 100) << smallest << " in " << window;
}

// More buttons come with a touch, or with work.
const Window TOUCHED_WINDOWS[] = {
    {"a thing in the bag",
     [](FurnishedWorld& world) {
         Gui().game_gui->OpenAtTab(GameTabType::Inventory);
         // The bread comes from Fill, as does the stone in the chest below, so these rows need a
         // filled world.
         world.you.ChooseItem("bread");
     }},
    {"a thing in the chest",
     [](FurnishedWorld& world) {
         Gui().chest->Open(world.chest);
         world.you.ChooseItem("stone", "chest_panel");
     }},
    {"a recipe's details",
     [](FurnishedWorld& world) {
         OpenStation(world, "writing_desk");
         world.you.Choose("multi_quality_go");
         world.Wait(0.7f);
     }},
    {"orders that wait",
     [](FurnishedWorld& world) {
         CraftComponent& pit = world.Put("saw_pit", {3, -3})->components().craft();
         // Queued before the window opens, so that it already has orders to show. The station
         // needs at least two recipes, as both are taken by index.
         for (int i : {0, 1}) pit.EnqueueCraft(pit.crafts.at(i), {}, 3, true);
         Gui().OpenCraftGUI(world.Find("saw_pit"));
     }},
};

// With TOMBREL_SCREENS set, it leaves a picture of each window in build/screens.
TEST(Screens, AFingerHitsWhatItIsAimedAt) {
    const auto look = [](const char* name) {
        ExpectRoomForFingers(name);
        if (std::getenv("TOMBREL_SCREENS")) TestGame::Screenshot(engine::Join("fingers_", name));
    };
    std::puts("smallest target for fingers, in pixels of a phone with 2340 x 1080 on 6.5 inches");
    FurnishedWorld world(Device::Fingers, {.window = {2340, 1080}});
    // Closes in the same way as the test with two devices, but the aim here is the look in
    // between, so it does not check for freedom afterwards.
    const auto visit = [&](const Window& window) {
        window.open(world);
        world.Step(30);
        look(window.name);
        if (window.is_at_work) world.you.Press(GameKey::Back);
        for (int i = window.is_at_work; i < window.depth && !BaseGUI::all_guis_closed(); ++i)
            window.is_asked ? world.you.Confirm() : world.you.CloseWindow();
        LetFadesEnd(world);
    };
    for (const Window& window : FURTHER_WINDOWS) visit(window);
    // The further windows were visited in the bare world. The tables after this point need the
    // goods, the vendor and the chest that Fill provides.
    Fill(world, "en");
    look("the world");
    for (const Window& window : IN_THE_GAME) visit(window);
    for (const Window& window : TOUCHED_WINDOWS) visit(window);

    std::vector<Shared<AnswerVisualData>> answers;
    for (const char* id : {"answer_trade", "answer_bell", "answer_leave"})
        answers.emplace_back(Shared<AnswerVisualData>::Make())->id = id;
    // An answer with a price has more to show than a plain one, so the choice is measured with
    // both kinds.
    answers[0]->icon_price = "i_wood";
    answers[0]->n_price = 1;
    world.vendor->ShowMultianswer(answers, [](const std::string&) {});
    world.Wait(1);
    look("a choice of answers");

    // Saved before leaving, so that the list of saves at the end has an entry with its buttons to
    // measure.
    world.Save();
    world.LeaveToMenu();
    for (const Window& window : AT_THE_TITLE) visit(window);
    world.you.ChooseText("menu_play");
    world.Wait(0.5f);
    look("saves");
}

// The flag tells whether the window keeps its full scale of 1. Pixels alone do not decide it: 1280
// x 720 fits, while 1680 x 1050 has more of them and still shrinks.
TEST(Screens, LargeWindowsShrinkOnlyWhereTheyDoNotFit) {
    const std::pair<glm::ivec2, bool> screens[] = {{{1280, 720}, true},
                                                   {{1920, 1080}, true},
                                                   {{1024, 768}, false},
                                                   {{1680, 1050}, false},
                                                   {{960, 540}, false}};
    for (const auto& [size, fits] : screens) {
        SCOPED_TRACE(size.x);
        TestWorld world({}, {.window = size});
        TestPlayer you(world);
        you.Press(GameKey::Inventory);
        EXPECT_EQ(world.gui().game_gui->object().local_scale().x == 1, fits);
        const glm::vec2 close = TestPlayer::PlaceOf(*you.Find("close"));
        EXPECT_TRUE(close.x < size.x && close.y < size.y);
    }
}

// Closes with the gamepad's own way out rather than Back, and at 960 x 540, where the large
// windows are shrunk.
TEST(Screens, NoneIsCutOffOnASmallScreen) {
    FurnishedWorld world(Device::Gamepad, {.window = {960, 540}});
    Fill(world, "en");
    Tour(world, false, ExpectReadable);
}

TEST(Screens, TheInterfaceFollowsAWindowThatIsResized) {
    TestWorld world({}, {.window = {1920, 1080}});
    // Goes down and up again, to see that growing works as well as shrinking. The interface keeps
    // 640 x 360 units, so a unit is 2 pixels wide, then 1, then 2 again.
    for (const glm::ivec2 size : {glm::ivec2(1280, 720), {640, 360}, {1280, 720}}) {
        SCOPED_TRACE(size.x);
        engine::Screen::Resize(size.x, size.y);
        // The new size is taken up in the frames after the change, so they have to pass before the
        // root is read.
        world.Step(2);
        const auto& root = *world.gui().object().GetComponent<engine::GuiRoot>();
        EXPECT_EQ(root.screen().size(), glm::vec2(640, 360));
        EXPECT_EQ(world.gui().screen_size_widget->size(), glm::ivec2(640, 360));
    }
}

// Slow, and for people to look at: --gtest_also_run_disabled_tests
TEST(Screens, DISABLED_Pictures) {
    const struct {
        glm::ivec2 size;
        const char* language;
        Device device;
    } sets[] = {{{1280, 720}, "en", Device::KeyboardAndMouse},
                {{1280, 720}, "ru", Device::Gamepad},
                {{1920, 1080}, "en", Device::Gamepad},
                {{1920, 1080}, "ru", Device::Fingers}};
    for (const auto& [size, language, device] : sets) {
        FurnishedWorld world(device, {.window = size});
        Fill(world, language);
        // Gives names such as walking_720_en. The device is not part of the name, so two sets with
        // the same height and language would write to the same one.
        const std::string suffix = engine::Join("_", size.y, "_", language);
        const auto shoot = [&](const char* name) { TestGame::Screenshot(name + suffix); };
        // Taken before Tour, which ends at the title and leaves no world to walk in.
        shoot("walking");
        Tour(world, false, shoot);
    }
}

}  // namespace
