// The stack of windows, the dialog, menus, cells and what opens over them.

#include "data/inventory.h"
#include "foundation/prefabs.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/bubble_widgets.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/bubbles/tooltip.h"
#include "gui/button_tips.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/menus.h"
#include "gui/smart_slider.h"
#include "gui/text_windows.h"
#include "gui/universal_object_info_gui.h"
#include "gui/widgets.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

using engine::SceneObject;
using Device = TestPlayer::Device;

namespace {

// Definitions for the tests that pass them to TestWorld. t_twig comes apart by two recipes, into a
// powder and into a fluid, and t_saw by none. The two jams differ only in quality; plain t_jam is
// not defined here and is made by AnyJam. In t_menu the entry called hidden is inactive, so last
// is the end of the list that the gamepad walks.
const TestWorld::Content CONTENT{
    {"items", R"([
        {"id": "t_twig", "icon": "i_stick", "stack_count": 50},
        {"id": "t_saw", "icon": "i_axe_1", "type": "Axe", "stack_count": 1, "has_durability": true},
        {"id": "t_trunk", "icon": "i_wood", "item_size": 2, "stack_count": 1},
        {"id": "t_jam:1", "icon": "i_honey", "stack_count": 9, "quality_type": "Stars", "quality": 1},
        {"id": "t_jam:2", "icon": "i_honey", "stack_count": 9, "quality_type": "Stars", "quality": 2},
        {"id": "t_dust", "alch_type": "Powder"}, {"id": "t_sap", "alch_type": "Fluid"}])"},
    {"alchemy_ingr", R"([
        {"id": "t_grind", "craft_type": "AlchemyDecompose", "needs": ["t_twig"], "output": ["t_dust"]},
        {"id": "t_press", "craft_type": "AlchemyDecompose", "needs": ["t_twig"], "output": ["t_sap"]}])"},
    {"templates/t_window", R"({"template": "gui/window", "BaseGUI": {}, "children": {
        "frame": {"children": {"head": {"template": "gui/object_info", "at": [0, 66], "Widget": {"width": 264}}}},
        "cells": {"Grid": {"cell_width": 36, "cell_height": 32, "pivot": "Center", "cell_pivot": "Center"}}}})"},
    {"templates/t_menu", R"({"template": "gui/window", "BaseMenuGUI": {}, "children": {
        "frame": {"SpriteWidget": {"width": 320, "height": 120}},
        "list": {"Panel": {"depth": 101, "clips": true, "clip_size": [290, 84]}, "ScrollView": {}, "children": {
            "rows": {"at": [0, 40], "SimpleUITable": {"alignment": "Top", "offset": 3}, "children": {
                "slider": {"template": "gui/menu_slider", "MenuItemGUI": {"locale_token": "select"}},
                "choice": {"template": "gui/menu_switcher", "MenuItemGUI": {"locale_token": "destroy"}},
                "third": {"template": "gui/menu_item", "MenuItemGUI": {"locale_token": "yes"}},
                "fourth": {"template": "gui/menu_item", "MenuItemGUI": {"locale_token": "no"}},
                "last": {"template": "gui/menu_item", "MenuItemGUI": {"locale_token": "back"}},
                "hidden": {"template": "gui/menu_item", "active": false, "MenuItemGUI": {"locale_token": "ok"}}}}}}}})"},
};

// Clones a template under the root object of the gui and runs Init, but leaves opening to the
// test. T cannot be deduced from the name, and the root of the template has to carry that
// component, since the link is dereferenced at once: BaseGUI for t_window, BaseMenuGUI for t_menu.
template <class T>
T& MakeWindow(const std::string& name) {
    T& window = *engine::Resources::LoadTemplate(name)->Clone(&TestWorld::gui().object()).GetLink<T>();
    window.Init();
    return window;
}

// Puts copies of the item cell prefab under the child called cells, which the template of the
// window must have. A count of 0 gives an empty vector, so tests that call front() ask for at
// least 1.
std::vector<Ref<BaseItemCellGUI>> MakeCells(BaseGUI& window, int count) {
    std::vector<Ref<BaseItemCellGUI>> cells;
    SceneObject* grid = window.object().FindChild("cells");
    while (count-- > 0) cells.push_back(ExtentionTools::Copy(Prefabs::item_cell(), grid));
    // Laid out once, after the last copy: the tests click cells by their places, and in a centred
    // grid these depend on how many cells there are.
    RepositionTableOn(*grid);
    return cells;
}

// An ingredient that either quality can fill. The ids that exist go into its list, and
// DrawIngredients adds up what is owned of both: 1 of t_jam:1 and 2 of t_jam:2 meet a need of 3.
ItemPtr AnyJam(int count) {
    ItemPtr jam = Item::Make("t_jam", count);
    jam->multiquality_items = {"t_jam:1", "t_jam:2"};
    return jam;
}

TEST(Windows, LieOnOneStackAndOnlyTheTopOneHears) {
    TestWorld world(CONTENT);
    TestPlayer player(world);
    std::string told;
    BaseGUI::on_window_opened().Add([&](BaseGUI& window) { told += "+" + window.object().name() + " "; });
    BaseGUI& lowest = MakeWindow<BaseGUI>("t_window");
    // Joins after the window is made, so a closing during MakeWindow would not get into told.
    BaseGUI::on_window_closed().Add([&](BaseGUI& window) { told += "-" + window.object().name() + " "; });
    const Ref<BaseItemCellGUI> cell = MakeCells(lowest, 8).front();
    cell->SetCallbacks(nullptr, nullptr, Callback<>([&] { told += "cell "; }));
    lowest.SetOnHide([&] { told += "hidden "; });

    lowest.Open();
    world.gui().text_window->Open("a note", [&] { told += "read "; });
    world.gui().dialog->OpenYesNo(
        "sure?", [&] { told += "yes "; }, [&] { told += "no "; }, [&] { told += "answered "; });
    world.Step();
    // Two windows lie over the cell, so this click must leave no word in told. Once both are gone,
    // Choose on the same cell adds its word.
    player.ClickAt(TestPlayer::PlaceOf(cell->object()));
    player.Press(GameKey::Back);
    EXPECT_TRUE(world.gui().text_window->is_shown_and_top()) << "one key closes one window";
    player.Press(GameKey::Back);
    player.Choose(cell->x1.container);
    player.CloseWindow();
    // The window is hidden already. The closing event is sent again, hence the second -t_window,
    // but the callback from SetOnHide is used up and tells hidden only once.
    lowest.Hide();
    // Within one closing the event comes first, then the callback for any answer, then the one of
    // the option. Back counts as no for the dialog and as having read for the text window.
    EXPECT_EQ(told,
              "+t_window +text_window +dialog -dialog answered no -text_window read cell -t_window hidden "
              "-t_window ");
    EXPECT_TRUE(BaseGUI::all_guis_closed());
}

TEST(Windows, WordsThatFillTheScreenSayHowToGoOn) {
    TestWorld world;
    // One world serves the devices in turn, so each round has to leave the words closed for the
    // next.
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        TestPlayer player(world, device);
        CinematicTextGUI& words = *world.gui().cinematic_text;
        words.Open("ending_words");
        world.Step(3);
        // Some prompt has to stand here on each device, unlike the tips of t_window in the next
        // test, which stay empty for the mouse.
        EXPECT_NE(words.button_tips()->label->text(), "");
        // The key that hurried the talk before. Fingers tap anywhere.
        device == Device::Fingers ? player.CloseWindow() : player.Press(GameKey::Interaction);
        EXPECT_FALSE(words.is_shown());
    }
}

TEST(Windows, ShowTheirPromptsOnlyOnTopAndOnlyToTheGamepad) {
    TestWorld world(CONTENT);
    TestPlayer player(world);
    BaseGUI& window = MakeWindow<BaseGUI>("t_window");
    // Two things are told apart through this label: it is enabled while its window is on top, and
    // it has text if PrintSelectTips ran for the gamepad.
    const engine::Label& line = *window.button_tips()->label;
    player.Use(Device::Gamepad);
    window.Open();
    window.PrintSelectTips();
    const std::string prompts = line.text();
    EXPECT_NE(prompts, "");

    world.gui().dialog->OpenOK("a note");
    EXPECT_FALSE(line.enabled());
    world.gui().dialog->Hide();
    // The same words come back with the label, with no new call of PrintSelectTips.
    EXPECT_TRUE(line.enabled());
    EXPECT_EQ(line.text(), prompts);

    // It hides below another window, and comes back for the mouse.
    world.gui().dialog->OpenOK("a note");
    // Closes the window while the dialog still covers it and its label is off. Opening has to turn
    // the label on again, and printing for the mouse has to empty what the gamepad left there.
    BaseGUI::HideAll();
    player.Use(Device::KeyboardAndMouse);
    window.Open();
    window.PrintSelectTips();
    EXPECT_TRUE(line.enabled());
    EXPECT_EQ(line.text(), "");
}

TEST(Windows, EachOptionOfTheDialogCallsBackOnceAndMayAskAgain) {
    TestWorld world(CONTENT);
    TestPlayer player(world);
    DialogGUI& dialog = *world.gui().dialog;
    for (const Device device : TestPlayer::DEVICES) {
        player.Use(device);
        // The callbacks hold told by reference and it lives for one round, so both questions must
        // be answered before the loop goes on.
        std::string told;
        // The answer opens the very dialog that is being answered. The dialog has to be done with
        // the first question before it calls back; if it closed itself afterwards, the second
        // question would vanish with it.
        dialog.OpenYesNo("first", [&] {
            told += "yes ";
            dialog.OpenYesNo(
                "second", [&] { told += "yes again"; }, [&] { told += "no"; });
        });
        world.Step();
        player.Confirm();
        EXPECT_EQ(dialog.label_1->text(), "second") << device;
        player.Decline();
        EXPECT_EQ(told, "yes no") << device;
        EXPECT_FALSE(dialog.is_shown());
    }
    player.Use(Device::KeyboardAndMouse);
    int closed = 0;
    dialog.OpenOK("known", [&] { ++closed; });
    world.Step();
    // A dialog with a single option takes Back as its answer, so its callback runs and closed
    // becomes 1.
    player.Press(GameKey::Back);
    EXPECT_EQ(closed, 1);
    dialog.OpenOK("covered", [&] { ++closed; });
    // Opening the dialog anew while covered still waits runs the callback of covered, which makes
    // 2. The newer question has no callback of its own.
    dialog.OpenOK("newer");
    EXPECT_EQ(closed, 2) << "nobody can answer it any more";
}

TEST(Windows, AMenuIsUsedByGamepadAlone) {
    TestWorld world(CONTENT);
    TestPlayer player(world, Device::Gamepad);
    BaseMenuGUI& menu = MakeWindow<BaseMenuGUI>("t_menu");
    const auto entry = [&](const char* name) {
        return menu.object().FindChild(name)->GetLink<MenuItemGUI>();
    };
    const auto focused = [&] { return menu.gamepad_controller()->focused_item()->object().name(); };
    int volume = 50, choice = 0;
    // From 0 to 100 in steps of 5 there are 21 places, both ends counted. One SliderInc takes 50
    // to 55.
    entry("slider")->SetupSlider(
        volume, 0, 100, [&](int value) { volume = value; }, 5, 21);
    // The 2 works as the last index and not as a count: one step back from 0 wraps round to 2.
    entry("choice")->SetupOptions(choice, 2, "none", [&](int index, engine::Label&) { choice = index; });
    entry("last")->on_pressed.Add([&] { world.gui().dialog->OpenOK("over it"); });
    menu.Open();
    world.Step();

    player.Press(GameKey::SliderInc);
    player.Press(GameKey::Down);
    player.Press(GameKey::SliderDec);
    EXPECT_EQ(volume, 55);
    EXPECT_EQ(choice, 2);
    // The first Up goes from choice to slider, the second wraps from the top to last and passes
    // over the inactive entry.
    player.Press(GameKey::Up);
    player.Press(GameKey::Up);
    EXPECT_EQ(focused(), "last");
    // Gives the list time to scroll; by then the position of last must lie inside the clipped area
    // of the panel.
    world.Wait(0.5f);
    EXPECT_TRUE(menu.object().FindChild("list")->GetLink<engine::Panel>()->WorldClip().Contains(
        entry("last")->object().position()));

    // Select on last opens the dialog, and the menu has no focused item while it is covered. The
    // second Select answers the dialog and must not reach last as well, or the dialog would open
    // again and the menu would not be on top.
    player.Press(GameKey::Select);
    EXPECT_FALSE(menu.gamepad_controller()->focused_item());
    player.Press(GameKey::Select);
    EXPECT_TRUE(menu.is_shown_and_top());
    EXPECT_EQ(focused(), "last");
    player.Press(GameKey::Down);
    EXPECT_EQ(focused(), "slider");

    // Opened for somebody else, a slider tells the one before nothing.
    SmartSlider& slider = *entry("slider")->object().GetComponentInChildren<SmartSlider>();
    slider.auto_steps = true;
    // Only 1 and 2 are passed, so if the callback from SetupSlider were still called, volume would
    // no longer be 55.
    slider.Open(1, 1, 2, nullptr);
    EXPECT_EQ(volume, 55);
}

TEST(ItemCell, ShowsCountWearAndQuality) {
    TestWorld world(CONTENT);
    BaseItemCellGUI& cell = *MakeCells(MakeWindow<BaseGUI>("t_window"), 1).front();
    // The counter stays blank for 1 and for 0, the bar shows only for wear below 1, and an id that
    // gives no icon shows no count either, though 5 are asked for.
    const struct {
        const char* id;
        int count;
        float durability;
        const char* counter;
        bool icon, bar, star, big;
    } cases[] = {
        {"t_twig", 2, 1, "2", true, false, false, false},
        {"t_twig", 0, 1, "", true, false, false, false},
        {"t_saw", 1, 0.5f, "", true, true, false, false},
        {"t_saw", 1, 1, "", true, false, false, false},
        {"t_jam:2", 1, 1, "", true, false, true, false},
        {"t_trunk", 1, 1, "", true, false, false, true},
        {"r", 5, 1, "", false, false, false, false},
        {"nothing_known", 5, 1, "", false, false, false, false},
    };
    // One cell draws the cases in turn, so each drawing must also wipe what the one before left:
    // the star of t_jam:2 has to go for t_trunk, and the big container of t_trunk for the next.
    for (const auto& c : cases) {
        SCOPED_TRACE(c.id);
        const ItemPtr item = Item::Make(c.id, c.count);
        item->set_durability(c.durability);
        cell.DrawItem(item);
        // Asked for after each drawing, because the item decides which size of the cell is in use:
        // t_trunk takes x2, the others do not.
        EXPECT_EQ(cell.container().counter->text(), c.counter);
        EXPECT_EQ(bool(cell.container().icon->sprite()), c.icon);
        EXPECT_EQ(cell.container().tooltip->has_info(), c.icon);
        EXPECT_EQ(cell.progress->object().active_self(), c.bar);
        EXPECT_EQ(cell.quality_icon->object().active_self(), c.star);
        EXPECT_EQ(cell.x2.container->active_self(), c.big);
    }
    // Leaves the cell with the small size alone. The trunk, which the loop drew big, must then
    // land in x1.
    cell.x2 = {};
    cell.DrawItem("t_trunk", 1);
    EXPECT_TRUE(cell.x1.icon->sprite()) << "without a big size it takes the small one";
}

TEST(ItemCell, IngredientsShowWhatTheOnesBeforeLeave) {
    TestWorld world(CONTENT);
    const auto cells = MakeCells(MakeWindow<BaseGUI>("t_window"), 3);
    world.Give("t_twig", 4);
    world.Give("t_jam:1", 1);
    world.Give("t_jam:2", 2);
    const auto twigs = [](int count) { return Item::Make("t_twig", count); };
    // A need shows as owned/needed, where needed is its count times amount, and a cell is left
    // only what those before it do not use. With 4 twigs and two needs of 3, the second has 4 - 3
    // = 1 and shows 1/3!. With amount 2 both need 6, and the second shows 0, not a negative
    // number. A need of 0 has no text and is not short.
    const struct {
        std::vector<ItemPtr> needs;
        // An empty list chooses nothing, and neither does nullopt. An id narrows the count to that
        // quality: with t_jam:2 chosen, 2 are owned and not 3.
        std::vector<std::optional<std::string>> qualities;
        int amount;
        const char* shown;
    } cases[] = {
        {{twigs(3), twigs(3)}, {}, 1, "4/3 1/3! "},
        {{twigs(3), twigs(3)}, {}, 2, "4/6! 0/6! "},
        {{twigs(0)}, {}, 1, " "},
        {{AnyJam(3)}, {}, 1, "3/3 "},
        {{AnyJam(3)}, {""}, 1, "1/3! "},
        {{twigs(1), AnyJam(1)}, {std::nullopt, "t_jam:2"}, 2, "4/2 2/2 "},
    };
    for (const auto& c : cases) {
        BaseItemCellGUI::DrawIngredients(cells, c.needs, world.player().GetMultiInventory().get(),
                                         c.qualities, c.amount);
        std::string shown;
        for (const Ref<BaseItemCellGUI>& cell : cells) {
            // There are three cells and at most two needs. A spare cell that stayed active would
            // add to shown and fail the check.
            if (!cell->object().active_self()) continue;
            // The exclamation mark stands for the colour of a shortage, so text and colour are
            // compared in one string.
            shown += cell->x1.counter->text() +
                     (cell->x1.counter->color() == cell->colors.not_enough_res ? "! " : " ");
        }
        EXPECT_EQ(shown, c.shown);
    }
}

TEST(Tooltip, TellsWhatAThingFallsIntoOnlyOnceItIsStudied) {
    TestWorld world(CONTENT);
    BaseGUI& window = MakeWindow<BaseGUI>("t_window");
    const Ref<BaseItemCellGUI> cell = MakeCells(window, 1).front();
    cell->DrawItem("t_twig", 1);
    window.Open();
    Tooltip& tooltip = *cell->object().GetComponentInChildren<Tooltip>();
    // Takes the old bubble away and gives it 30 frames to go before the next one opens, since the
    // search below goes through the whole gui and could meet the old row. The header is read a
    // frame after Show.
    const auto told_of = [&](const std::string& id) {
        tooltip.Hide();
        world.Step(30);
        tooltip.SetData({Shared<BubbleWidgetAlchemyItemData>::Make(id)});
        tooltip.Show();
        world.Step();
        const auto* row = world.gui().object().GetComponentInChildren<BubbleWidgetAlchemyItem>();
        return row ? row->lbl_header->text() : "no row";
    };
    EXPECT_TRUE(told_of("t_twig").ends_with(KwL::L("alch_not_complete")));
    // A thing counts as studied when surv: with its id is in this list. Both are put in at once:
    // t_twig then shows two marks for its two recipes, and t_saw, which has no recipe, a dash.
    MainGame::me->save->completed_one_time_crafts = {"surv:t_twig", "surv:t_saw"};
    const std::string heading = KwL::L("alch_decompose") + KwL::L(":");
    EXPECT_EQ(told_of("t_twig"), heading + " (alc1)(alc2)");
    EXPECT_EQ(told_of("t_saw"), heading + " -");
}

TEST(Windows, TooltipAndContextMenuDoNotOutliveTheirWindow) {
    TestWorld world(CONTENT);
    TestPlayer player(world);
    BaseGUI& window = MakeWindow<BaseGUI>("t_window");
    const auto cells = MakeCells(window, 6);
    for (const auto& cell : cells) cell->DrawItem("t_twig", 3);
    const auto click = [&](int cell, engine::Key button = engine::Key::Mouse0) {
        player.ClickAt(TestPlayer::PlaceOf(cells[cell]->object()), button);
    };
    // Counts through the whole gui, so a tooltip left behind by another cell would show up as 2.
    const auto tooltips = [&] {
        return world.gui().object().GetComponentsInChildren<TooltipBubbleGUI>().size();
    };
    window.Open();
    world.Step();
    // Clicks on one cell open, close and open its tooltip; a click on another cell replaces it, so
    // the count stays 1. The first element is written as std::pair because the braced ones take
    // their type from it.
    for (const auto& [cell, open] : {std::pair(0, 1u), {0, 0u}, {0, 1u}, {1, 1u}}) {
        click(cell);
        EXPECT_EQ(tooltips(), open);
    }
    // The wheel closes the tooltip as well, and the cell must notice: the next click on cell 1
    // opens a new one and does not count as the second click that closes.
    engine::Input::TurnWheel(1);
    world.Step(2);
    EXPECT_EQ(tooltips(), 0u);
    click(1);
    EXPECT_EQ(tooltips(), 1u);
    window.Hide();
    world.Step();
    EXPECT_EQ(tooltips(), 0u);

    window.Open();
    std::string told;
    for (const auto& cell : cells) {
        cell->SetCallbacks(nullptr, nullptr, Callback<>([&] {
                               // The callback runs for either button, so it has to ask which one
                               // it was. The answer holds only during the click: after the first
                               // right click the test already gets false.
                               if (!BaseGUI::IsLastClickRightButton()) return;
                               told += "open ";
                               // The row destroy has no callback. Choosing use runs its own
                               // callback before the one for closing, which also runs when a click
                               // elsewhere ends the menu.
                               ContextMenuBubbleGUI::Show({"use", "destroy"},
                                                          {[&] { told += "use "; }, nullptr},
                                                          [&] { told += "closed "; });
                           }));
    }
    world.Step();
    click(3, engine::Key::Mouse1);
    EXPECT_FALSE(BaseGUI::IsLastClickRightButton());
    // The menu of cell 3 is still open. It has to close before the one of cell 0 opens, which puts
    // closed before the second open in told.
    click(0, engine::Key::Mouse1);
    player.ClickAt(TestPlayer::PlaceOf(*world.gui().context_menu_bubble->object().FindChild("use")));
    EXPECT_EQ(told, "open closed open use closed ");
    EXPECT_EQ(tooltips(), 0u) << "the click on the row is not one on the cell behind it";
    // Opens a menu once more for Hide to take along. It must be gone at once, whereas the tooltip
    // above was given a frame.
    click(0, engine::Key::Mouse1);
    window.Hide();
    EXPECT_FALSE(ContextMenuBubbleGUI::IsOpen());
}

TEST(Windows, EachStationOpensTheWindowOfItsKind) {
    // A definition is spliced into an unfinished JSON object, so one that adds something begins
    // with a comma. The second and third cases differ only by the Survey recipe, the first and
    // last only by the object group, which shows what decides the window.
    const struct {
        const char* definition;
        std::vector<const char*> recipes;
        const char* window;
    } cases[] = {
        {"", {"None"}, "CraftGUI"},
        {"", {"Fixing", "Survey", "MixedCraft"}, "ResourceBasedCraftGUI"},
        {"", {"Fixing", "MixedCraft"}, "MixedCraftGUI"},
        {R"(, "filter_craft_subtype": "Alchemy")", {"MixedCraft"}, "CraftGUI"},
        {R"(, "_object_groups": ["balsamation"])", {"None"}, "BodyCraftGUI"},
    };
    std::string objects, crafts;
    // The JSON has to be complete before the world is made from it. For i = 1 it gets t_station_1
    // with the recipes t_1Fixing, t_1Survey and t_1MixedCraft; craft_in names that station alone,
    // so no case lends its recipes to another.
    for (int i = 0; i < std::ssize(cases); ++i) {
        objects += engine::Join(
            i ? "," : "", R"({"id": "t_station_)", i,
            R"(", "has_craft": true, "inventory_size": 4, "craft_preset": "alchemy", "custom_icon": "i_b_chest", "interaction_type": "Craft")",
            cases[i].definition, "}");
        for (const char* kind : cases[i].recipes) {
            crafts += engine::Join(crafts.empty() ? "" : ",", R"({"id": "t_)", i, kind,
                                   R"(", "craft_type": ")", kind, R"(", "craft_in": ["t_station_)", i,
                                   R"("], "needs": ["wood"], "output": ["stone"]})");
        }
    }
    TestWorld world({{"objects", "[" + objects + "]"}, {"craft", "[" + crafts + "]"}});
    for (int i = 0; i < std::ssize(cases); ++i) {
        world.gui().OpenCraftGUI(world.Put(engine::Join("t_station_", i), {2, i}));
        // Ends the test if nothing opened, since front() must not be called on an empty list.
        ASSERT_FALSE(BaseGUI::all_guis_closed()) << i;
        EXPECT_EQ(std::string(BaseGUI::opened_windows().front()->type().name), cases[i].window);
        // Walks over a copy, because hiding a window changes the list. Nothing may stay open, or
        // the next round could find the wrong window in front.
        for (const Ref<BaseGUI>& window : std::vector(BaseGUI::opened_windows())) window->Hide();
    }
}

// The pictures are there to be looked at; what can be checked is that the frame holds all.
TEST(Windows, HoldTheirTextsInLongLanguages) {
    for (const auto& [language, size] : {std::pair("de", glm::ivec2(1280, 720)), {"ru", {1920, 1080}}}) {
        TestWorld world(CONTENT, {.window = size});
        TestPlayer player(world);
        // Comes before the windows are made and KwL::L is called, so that their words are taken
        // from this language.
        KwL::LoadLanguageResource(language);
        const auto shoot = [&](const char* what) {
            world.Step(2);
            // The name holds only the height. The two languages get separate pictures because
            // their windows are 720 and 1080 high.
            world.Screenshot(engine::Join("windows_", what, "_", size.y));
        };
        world.Give("t_twig", 4);
        const ItemPtr needs = Item::Make("t_twig");
        // The item serves as a holder for this list. With 4 twigs given, the need of 3 is met,
        // while no jam or trunk was given.
        needs->inventory = ItemList({Item::Make("t_twig", 3), AnyJam(12), Item::Make("t_trunk")});
        DialogGUI& dialog = *world.gui().dialog;
        dialog.OpenDialog("new_body_arrived", "destroy", nullptr, "no", nullptr, nullptr, GameKey::Select,
                          GameKey::Back, "saving", needs);
        shoot("dialog");
        // Both boxes are measured in the space of the dialog, so they can be compared. If two
        // opposite corners lie in the frame, the whole box does.
        const engine::Rect frame =
            dialog.object().FindChild("frame")->GetLink<engine::Widget>()->BoxIn(dialog.object());
        const engine::Rect contents = engine::GuiRect::BoundsBelow(dialog.table->object(), dialog.object());
        EXPECT_TRUE(frame.Contains(contents.min) && frame.Contains(contents.max));
        player.Decline();

        BaseMenuGUI& menu = MakeWindow<BaseMenuGUI>("t_menu");
        menu.object()
            .GetComponentInChildren<SimpleOptionsSwitcher>(engine::Among::All)
            ->Init(0, 1, KwL::L("yes"), nullptr);
        menu.Open();
        player.PointAt(menu.object().FindChild("choice"));
        shoot("menu");
        menu.Hide();

        BaseGUI& window = MakeWindow<BaseGUI>("t_window");
        const auto cells = MakeCells(window, 6);
        const ItemPtr saw = Item::Make("t_saw");
        saw->set_durability(0.4f);
        saw->equipped_as = EquipmentType::Axe;
        // One entry for each of the six cells, in their order. The loop below runs to the number
        // of cells, so the two must grow together.
        const ItemPtr shown[] = {Item::Make("bread", 24),  saw,
                                 Item::Make("t_jam:2", 3), Item::Make("t_trunk"),
                                 Item::Make("unknown"),    nullptr};
        for (std::size_t i = 0; i < cells.size(); ++i) cells[i]->DrawItem(shown[i]);
        cells[1]->DrawEquippedIcons();
        window.Open();
        window.object().GetComponentInChildren<UniversalObjectInfoGUI>()->Draw(
            {"i_b_chest",
             KwL::L("tut_build_title"),
             KwL::L("saving"),
             "FFFFFFFF",
             {{"t_twig", 0}, {"bread", 5}}});
        world.Step();
        // The click asks for the tooltip of the first cell, then the pointer moves to another cell
        // and a context menu opens, all before the picture is taken.
        player.ClickAt(TestPlayer::PlaceOf(cells[0]->object()));
        engine::Input::SetMouse(TestPlayer::PlaceOf(cells[4]->object()));
        const auto options = Shared<BubbleWidgetDataOptions>::Make("use", nullptr);
        options->AddOption("destroy", nullptr, false);
        ContextMenuBubbleGUI::Show(options);
        shoot("cells");
    }
}

}  // namespace
