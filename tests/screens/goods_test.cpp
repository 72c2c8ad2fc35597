/*
 * Moves goods through the chest, trade, inventory and picker windows the way a player would, and
 * checks where they end up. Each test fills a fresh FurnishedWorld, opens a window, steps the game
 * and then acts mostly through TestPlayer, often once per device. The larger tests are tables of
 * cases, each with an action and the expected result. Around a move or a trade the sum of all
 * goods, and for trades of all money, is taken before and after, so that nothing can get lost or
 * doubled unnoticed.
 */
#include <set>

#include "data/trading.h"
#include "data/vendor.h"
#include "foundation/text/kwl.h"
#include "furnished_world.h"
#include "gui/bubbles/tooltip.h"
#include "gui/dialog_gui.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "screens/chest_gui.h"
#include "screens/craft_resources_select_gui.h"
#include "screens/game_gui.h"
#include "screens/inventory_panel_gui.h"
#include "screens/inventory_widget.h"
#include "screens/item_count_gui.h"
#include "screens/vendor_gui.h"
#include "story/quest_system.h"

namespace {

using World = FurnishedWorld;
using engine::Key;

int NutsOf(const WorldGameObject& holder) { return holder.data()->GetItemsCount("t_nut"); }

// Asks for several of them, as the device does it.
void AskFor(World& world, const char* id, const char* panel) {
    world.you.ChooseItem(id, panel);
    // With the mouse or the gamepad, choosing a cell already brings up the question of how many. A
    // finger only selects with it and needs a button as well, whose name depends on the side that
    // the goods leave.
    if (world.you.device() != Device::Fingers) return;
    world.you.Choose(std::string_view(panel) == "player_panel" ? "_btn_to_chest_multiple"
                                                               : "_btn_to_inventory_multiple");
}

// The heading of the open card.
std::string CardIn(const World& world) {
    const auto cards = world.gui().object().GetComponentsInChildren<TooltipBubbleGUI>();
    // Gives an empty text when no card is open, which tests use to see that a card has gone.
    return cards.empty() ? "" : cards.at(0)->object().GetComponentInChildren<engine::Label>()->text();
}

// One Shift click takes every nut and not just the stack under the mouse: all 25 go into an empty
// chest at once. In a trade it takes those in the storage along.
void Sell(World& world) { world.you.ShiftClick(world.you.FindCell("t_nut", "player_panel")); }

TEST(ChestWindow, MovesOneSomeOrAll) {
    const struct {
        const char* what;
        void (*act)(World&);
        // Nuts in the chest afterwards, out of the 25 that the player starts with.
        int in_chest;
        int rocks_in_chest = 0;  // of its 3 slots
        Device device = Device::KeyboardAndMouse;
    } cases[] = {
        {"a right click", [](World& w) { w.you.RightClick(w.you.FindCell("t_nut")); }, 1},
        {"Shift with a click", Sell, 25},
        {"as many as fit", Sell, 10, 2},
        {"none fit", Sell, 0, 3},
        {"none fit, and the player insists", [](World& w) { w.you.ChooseItem("t_nut") && w.you.Confirm(); },
         0, 3},
        {"two less than all",
         [](World& w) {
             w.you.ChooseItem("t_nut");
             // The question starts at all 25, as the cases that confirm at once show, so two steps
             // down leave 23.
             for (int i = 0; i < 2; ++i) w.you.Press(GameKey::SliderDec);
             w.you.Confirm();
         },
         23},
        {"Return says yes", [](World& w) { w.you.ChooseItem("t_nut"), w.you.Type(Key::Return); }, 25},
        {"thought better of", [](World& w) { w.you.ChooseItem("t_nut") && w.you.CloseWindow(); }, 0},
        {"a click behind the question",
         [](World& w) {
             // The question is still open here, so the click on the cell behind it must not move
             // anything.
             w.you.ChooseItem("t_nut") && w.you.RightClick(w.you.FindCell("t_nut", "player_panel"));
         },
         0},
        {"what lies in another storage", [](World& w) { w.you.RightClick(w.you.FindCell("t_gem")); }, 0},
        {"there and back",
         [](World& w) {
             // All 25 go in and a single right click takes one back, which leaves 24.
             Sell(w);
             w.you.RightClick(w.you.FindCell("t_nut", "chest_panel"));
         },
         24},
        {"one by gamepad",
         [](World& w) { w.you.PointAt(w.you.FindCell("t_nut")) && w.you.Press(GameKey::Option1); }, 1, 0,
         Device::Gamepad},
        {"all by gamepad", [](World& w) { w.you.ChooseItem("t_nut") && w.you.Confirm(); }, 25, 0,
         Device::Gamepad},
        {"a tap only selects", [](World& w) { w.you.ChooseItem("t_nut") && w.you.Choose("_btn_to_chest_1"); },
         1, 0, Device::Fingers},
    };
    for (const Device opened_by : TestPlayer::DEVICES) {
        for (const auto& one : cases) {
            // Moving one is enough to see that the window follows a change of the device.
            if (opened_by != one.device && one.in_chest != 1) continue;
            SCOPED_TRACE(engine::Join(one.what, ", opened by ", opened_by));
            World world(opened_by);
            world.Give("t_nut", 25);
            world.store->AddToInventory("t_gem", 4);
            // Each rock blocks one slot of the 3. With two of them there is room for one stack of
            // 10 nuts, with three for none.
            for (int i = 0; i < one.rocks_in_chest; ++i) world.chest->AddToInventory("t_rock", 1);
            // Counted once everything is in place and before the window opens, so that any
            // difference later comes from the action.
            const auto goods = world.CountAll();
            world.gui().chest->Open(world.chest);
            world.Step();
            // The switch comes after the window has opened, since the window has to adapt while it
            // is on the screen.
            if (one.device != opened_by) world.you.Use(one.device);
            one.act(world);
            EXPECT_EQ(NutsOf(*world.chest), one.in_chest);
            // The gems lie in the other chest, which this window shows too. No case may move them,
            // not even the one that clicks on them.
            EXPECT_EQ(world.store->data()->GetItemsCount("t_gem"), 4);
            EXPECT_EQ(world.CountAll(), goods);
        }
    }
}

TEST(ChestWindow, WhoseBagIsFullIsTold) {
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        World world(device);
        world.FillUp(world.bag());
        world.chest->AddToInventory("t_nut", 3);
        world.gui().chest->Open(world.chest);
        world.Step();
        // The bag is full of rocks, so a message has to come up in place of the question of how
        // many.
        AskFor(world, "t_nut", "chest_panel");
        ASSERT_TRUE(world.gui().dialog->is_shown_and_top());
        EXPECT_EQ(world.gui().dialog->label_1->text(), KwL::L("full_bag_bubble"));
        // Confirming closes just the message: the chest must be on top again, with its 3 nuts
        // untouched.
        world.you.Confirm();
        EXPECT_TRUE(world.gui().chest->is_shown_and_top());
        EXPECT_EQ(NutsOf(*world.chest), 3);
        world.you.CloseWindow();
        world.ExpectFreedom();
    }
}

TEST(ChestWindow, ATaskIsDoneWithWhatIsTakenOut) {
    World world;
    world.chest->AddToInventory("t_nut", 3);
    world.gui().chest->Open(world.chest);
    world.Step();
    const auto is_done = [&] { return world.save().quests->IsQuestSucced("t_fetch_nuts"); };
    // The quest asks for more than 2 nuts in the bag. One is too few; the Shift click then brings
    // the other two, which makes 3.
    world.you.RightClick(world.you.FindCell("t_nut", "chest_panel"));
    EXPECT_FALSE(is_done());
    world.you.ShiftClick(world.you.FindCell("t_nut", "chest_panel"));
    EXPECT_TRUE(is_done());
}

TEST(ChestWindow, AToolThatIsTakenIsWornAndTabOnlyCloses) {
    World world;
    world.chest->AddToInventory("t_axe", 1);
    world.gui().chest->Open(world.chest);
    world.Step();
    world.you.ChooseItem("t_axe");
    EXPECT_TRUE(world.player().GetItemFromToolbelt(EquipmentType::Axe));
    // Still one axe in all: it was moved to the belt and not copied.
    EXPECT_EQ(world.Count("t_axe"), 1);
    // Tab must close the chest without opening another window in its place, which ExpectFreedom
    // would notice.
    world.you.Type(Key::Tab);
    world.ExpectFreedom();
}

TEST(ChestWindow, APileIsListedByKindAndOnlyShown) {
    World world(Device::Gamepad);
    // The pile belongs to the shared storage, so the chest window lists it next to the chest. Its
    // 45 pieces have to show as one entry with the sum.
    world.Put("t_pile", {3, -3})->AddToInventory("wood", 45);
    world.gui().chest->Open(world.chest);
    world.Step();
    const auto entries = world.you.Find("stock_pile")->GetComponentsInChildren<CustomInventoryItem>();
    ASSERT_EQ(entries.size(), 1);
    EXPECT_EQ(entries[0]->total_count, 45);
    // On an ordinary cell this key moves one piece. On the pile it must do nothing: the window
    // stays open and the chest empty.
    world.you.Choose(&entries[0]->object()) && world.you.Press(GameKey::Option1);
    EXPECT_TRUE(world.gui().chest->is_shown_and_top());
    EXPECT_TRUE(world.chest->data()->inventory.empty());
}

TEST(VendorWindow, KeepsGoodsAndMoney) {
    const struct {
        const char* what;
        void (*act)(World&);
        // By how many nuts the vendor's stock changes: above zero when he was sold some, below
        // zero when the player bought.
        int vendor_gains;
        bool full_bag = false;
    } cases[] = {
        {"sold, those of the storage too", [](World& w) { Sell(w), w.you.Choose("btn_confirm"); }, 18},
        {"one bought",
         [](World& w) {
             w.you.RightClick(w.you.FindCell("t_nut", "vendor_panel")) && w.you.Choose("btn_confirm");
         },
         -1},
        {"too dear",
         [](World& w) {
             // The Shift click asks for all the nuts that the vendor has, more than the player's
             // money of 2 can pay, so confirming must not trade at all.
             w.you.ShiftClick(w.you.FindCell("t_nut", "vendor_panel")) && w.you.Choose("btn_confirm");
         },
         0},
        {"no room for it",
         [](World& w) {
             w.you.RightClick(w.you.FindCell("t_nut", "vendor_panel")) && w.you.Choose("btn_confirm");
         },
         0, true},
        {"of a locked tier",
         [](World& w) {
             // Gems do not show in the count of nuts. That none was bought is seen from the money,
             // which must still be 2.
             w.you.RightClick(w.you.FindCell("t_gem", "vendor_panel")) && w.you.Choose("btn_confirm");
         },
         0},
        {"put back", [](World& w) { Sell(w), w.you.Choose("btn_cancel"); }, 0},
        {"put back into a full bag", [](World& w) { Sell(w), w.you.Choose("btn_cancel"); }, 0, true},
        {"no room anywhere",
         [](World& w) {
             Sell(w);
             for (Item* holder : {&w.bag(), w.store->data().get(), w.chest->data().get()}) {
                 // Shrinks each holder to the stacks that it has now, while the nuts are on offer.
                 // They then have no slot to return to, and must be neither lost nor sold when the
                 // window closes.
                 holder->SetInventorySize(static_cast<int>(holder->inventory.size()));
             }
         },
         0},
        {"a passing mouse takes nothing out",
         [](World& w) {
             Sell(w);
             // Only points at the offered nuts without a click, so all 18 must still be sold.
             w.you.PointAt(w.you.FindCell("t_nut", "player_offer_widget")) && w.you.Choose("btn_confirm");
         },
         18},
        {"one taken out again",
         [](World& w) {
             Sell(w);
             // One of the 18 offered nuts goes back, so 17 are sold.
             w.you.RightClick(w.you.FindCell("t_nut", "player_offer_widget")) && w.you.Choose("btn_confirm");
         },
         17},
        {"one given back to the vendor",
         [](World& w) {
             // Two nuts are asked for one by one and one is given back, so the player buys a
             // single one.
             for (const char* place : {"vendor_panel", "vendor_panel", "vendor_offer_widget"})
                 w.you.RightClick(w.you.FindCell("t_nut", place));
             w.you.Choose("btn_confirm");
         },
         -1},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.what);
        World world;
        world.Give("t_nut", 10);
        // With the 10 that the player was given this makes 18, the number that a full sale brings
        // the vendor.
        world.store->AddToInventory("t_nut", 8);
        world.bag().set_money(2);
        // The nuts come first, so that they have their slots; the rocks take what is left. It also
        // has to happen before the goods are counted, as the rocks are among them.
        if (one.full_bag) world.FillUp(world.bag());
        const Shared<Vendor> shop = world.vendor->vendor();
        const auto goods = world.CountAll();
        const int stock = NutsOf(*world.vendor);
        // The 2 is the player's own money. Trading may only shift money between the two purses, so
        // their sum has to stay the same.
        const float money = shop->cur_money() + 2;

        world.gui().vendor->Open(world.vendor);
        world.Step();
        one.act(world);
        world.you.CloseWindow();
        // Closing may bring up a message, which would otherwise count as an open window below.
        if (world.gui().dialog->is_shown()) world.you.Confirm();
        EXPECT_TRUE(BaseGUI::all_guis_closed());
        EXPECT_EQ(NutsOf(*world.vendor) - stock, one.vendor_gains);
        EXPECT_EQ(world.CountAll(), goods);
        EXPECT_NEAR(shop->cur_money() + world.bag().money(), money, 0.001);
        // Both sides are yes or no: the player's money must have changed exactly when nuts changed
        // hands.
        EXPECT_EQ(world.bag().money() != 2, one.vendor_gains != 0);
    }
}

TEST(VendorWindow, SaysThatTheBagIsFullUntilThereIsRoom) {
    World world;
    world.FillUp(world.bag());
    world.gui().vendor->Open(world.vendor);
    world.Step();
    const engine::Label& result = *world.gui().vendor->result_money;
    // A full bag alone is no reason for the message; it comes only once something is to be bought.
    EXPECT_EQ(result.text(), "");
    world.you.RightClick(world.you.FindCell("t_nut", "vendor_panel"));
    EXPECT_EQ(result.text(), KwL::L("full_bag_bubble"));
    // Takes the last stack out behind the window's back, so the window has to be redrawn before it
    // can notice the room.
    world.bag().inventory.entries().pop_back();
    world.gui().vendor->Redraw();
    EXPECT_NE(result.text(), KwL::L("full_bag_bubble"));
}

TEST(VendorWindow, AWornToolIsNoNewerWhenItWasOnOffer) {
    World world;
    const auto wear = [&] {
        // A multiset, so that two axes in the same state would still count as two.
        std::multiset<float> states;
        for (const ItemPtr& item : world.vendor->data()->inventory) {
            if (item->id == "t_axe") states.insert(item->durability());
        }
        return states;
    };
    // Called before the clear and with its result unused, so that any stock that comes with the
    // vendor is gone and just the two axes below remain.
    world.vendor->vendor();
    world.vendor->data()->inventory.clear();
    for (const float state : {1.0f, 0.2f}) {
        const ItemPtr axe = Item::Make("t_axe");
        axe->set_durability(state);
        world.vendor->AddToInventory(axe);
    }
    world.gui().vendor->Open(world.vendor);
    world.Step();
    world.you.RightClick(world.you.FindCell("t_axe", "vendor_panel"));
    // The new axe went on offer and the worn one stayed. After it is given back both states must
    // be there again, neither averaged nor renewed.
    EXPECT_EQ(wear(), (std::multiset<float>{0.2f}));
    world.you.RightClick(world.you.FindCell("t_axe", "vendor_offer_widget"));
    EXPECT_EQ(wear(), (std::multiset<float>{0.2f, 1}));
}

TEST(VendorWindow, CostsWhatTheQuestionSaidWithEachDevice) {
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        World world(device);
        world.bag().set_money(9);
        world.gui().vendor->Open(world.vendor);
        world.Step();
        // Time stands still during the trade. ExpectFreedom checks at the end that it runs again.
        EXPECT_TRUE(EnvironmentEngine::me->IsTimeStopped());
        AskFor(world, "t_nut", "vendor_panel");
        if (device == Device::Fingers) {
            // A finger touches the slider itself. The exact number does not matter, as long as it
            // is more than one, because the price is checked against the money really spent.
            world.you.ClickAt(TestPlayer::PlaceOf(*world.you.Find("slider/bar")) - glm::vec2(70, 0));
        } else {
            for (int i = 0; i < 2; ++i) world.you.Press(GameKey::SliderInc);
        }
        // Read before confirming, while the question is still open.
        const std::string total = world.gui().item_count->price->text();
        world.you.Confirm();
        device == Device::Gamepad ? world.you.Press(GameKey::Option2) : world.you.Choose("btn_confirm");
        EXPECT_GT(NutsOf(world.player()), 1);
        // The last line of the price must equal what has left the purse, which began with 9.
        EXPECT_TRUE(total.ends_with("\n" + Trading::FormatMoney(9 - world.bag().money(), false, true)))
            << total;
        world.you.CloseWindow();
        world.ExpectFreedom();
    }
}

TEST(VendorWindow, AFingerThatScrollsChoosesNothing) {
    World world(Device::Fingers);
    for (const char* id : {"t_nut", "t_gem", "t_axe"}) world.Give(id, 1);
    world.gui().vendor->Open(world.vendor);
    world.Step(3);
    const auto is_chosen = [&] { return world.gui().vendor->player_panel->selected_item_gui(); };
    const glm::vec2 cell = TestPlayer::PlaceOf(*world.you.FindCell("t_nut", "player_panel"));
    // Starts right on the cell, where a tap would select it. The tap further down proves that this
    // cell can be chosen, so the first check means something.
    world.you.Drag(cell, cell + glm::vec2(0, 60));
    EXPECT_FALSE(is_chosen());
    world.you.ChooseItem("t_nut", "player_panel");
    EXPECT_TRUE(is_chosen());
}

TEST(TransferWindows, AFingerMovesOnlyTheKindThatItHasChosen) {
    World world(Device::Fingers);
    // Both lie in the bag, so that the nut moves up into the cell of the axe once that is gone.
    for (const char* id : {"t_axe", "t_nut"}) World::bag().AddItem(id, 1);
    for (const bool to_vendor : {true, false}) {
        SCOPED_TRACE(to_vendor ? "vendor" : "chest");
        to_vendor ? world.gui().vendor->Open(world.vendor) : world.gui().chest->Open(world.chest);
        world.Step(3);
        world.you.ChooseItem("t_axe", "player_panel");
        const Ref<engine::SceneObject> button = world.you.Find("_btn_to_chest_1");
        world.you.Choose(button);
        // Were the button still active, a second tap would send off the nut, which nobody has
        // chosen.
        EXPECT_FALSE(button->active()) << "the nut lies there now";
        world.you.ChooseItem("t_nut", "player_panel");
        EXPECT_TRUE(button->active());
        // The second round looks for the axe in the bag again, so it counts on the closed trade
        // giving back what was on offer.
        BaseGUI::HideAll();
        world.Step(3);
    }
}

TEST(VendorWindow, MarksOneCellWithEachDevice) {
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        World world(device);
        world.Give("t_nut", 5);
        world.Give("t_axe");
        world.gui().vendor->Open(world.vendor);
        world.Step(3);
        // Goods go over twice and some come back, so the mark has been in both panels before the
        // axe gets it.
        for (int i = 0; i < 2; ++i) AskFor(world, "t_nut", "player_panel"), world.you.Confirm();
        world.you.ChooseItem("t_nut", "player_offer_widget") && world.you.Confirm();
        const Ref<engine::SceneObject> axe = world.you.FindCell("t_axe", "player_panel");
        device == Device::Fingers ? world.you.Choose(axe) : world.you.PointAt(axe);
        // Searches the whole window and not one panel, so that a mark left behind elsewhere makes
        // the count 2.
        const auto cells = world.gui().vendor->object().GetComponentsInChildren<BaseItemCellGUI>();
        EXPECT_EQ(std::ranges::count_if(
                      cells, [](const auto* cell) { return cell->container().gamepad_frame->active(); }),
                  1);
    }
}

TEST(VendorWindow, DoesNotBeginWithoutAVendor) {
    World world;
    // Has to be announced before the window is opened, as that is when the error is reported.
    world.ExpectError("Can not open VendorGUI: vendor of t_chest is null!");
    world.gui().vendor->Open(world.chest);
    // The failed opening must not leave time stopped or the player unable to walk.
    world.ExpectFreedom();
}

TEST(InventoryPage, ThingsAreWornUsedAndPutOnTheToolbarWithEachDevice) {
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        World world(device);
        TestPlayer& you = world.you;
        // The mouse has a click and a menu, the gamepad its keys, a finger the buttons of the bubble.
        const auto act = [&](const char* id, const char* word, GameKey key) {
            const auto cell = you.FindCell(id);
            if (device == Device::Gamepad) return you.PointAt(cell) && you.Press(key);
            if (device == Device::Fingers)
                return you.Choose(cell) && you.Choose(engine::Join("_button_", word));
            // For the mouse the key only tells the two ways apart: Option1 means a plain click,
            // and the others go through the menu and its word.
            return key == GameKey::Option1 ? you.Choose(cell) : you.RightClick(cell) && you.ChooseText(word);
        };
        world.Give("t_bun", 3);
        world.bag().AddItem("t_axe", 1);
        world.player().set_energy(10);
        you.Press(GameKey::GameGUI);

        act("t_axe", "equip", GameKey::Option1);
        EXPECT_TRUE(world.player().GetItemFromToolbelt(EquipmentType::Axe));
        act("t_axe", "unequip", GameKey::Option1);
        EXPECT_EQ(world.bag().GetItemsCount("t_axe"), 1);

        act("t_bun", "use", GameKey::Select);
        // Energy was set to 10 and a bun gives 10. One of the three buns is used up.
        EXPECT_EQ(world.player().energy(), 20);
        EXPECT_EQ(world.Count("t_bun"), 2);

        act("t_bun", "equip", GameKey::Option1);
        // A bun can go into several slots, so the window waits for a choice. The third slot has
        // index 2 in the save.
        device == Device::Gamepad ? you.Press(GameKey::Toolbar3) : you.Choose("slot_3");
        EXPECT_EQ(world.save().GetEquippedItem(2), "t_bun");

        act("t_bun", "destroy", GameKey::Option2);
        you.Confirm();
        // Destroying takes both remaining buns and leaves the axe alone.
        EXPECT_EQ(world.Count("t_bun"), 0);
        EXPECT_EQ(world.Count("t_axe"), 1);
        you.CloseWindow();
        world.ExpectFreedom();
    }
}

TEST(InventoryPage, ACardTellsOfWhatHasTheFocusOrWasClickedLast) {
    World world;
    for (const char* id : {"t_nut", "t_gem"}) World::bag().AddItem(id, 1);
    for (const Device device : {Device::Gamepad, Device::KeyboardAndMouse}) {
        world.you.Use(device);
        world.you.Press(GameKey::GameGUI);
        world.you.Wait(0.5f);
        std::string told;
        for (const char* id : {"t_nut", "t_gem"}) {
            world.you.PointAt(world.you.FindCell(id));
            // The mouse has to click, since pointing brings up no card; the focus of the gamepad
            // is enough.
            if (device != Device::Gamepad) world.you.ClickAt(TestPlayer::PlaceOf(*world.you.FindCell(id)));
            world.you.Wait(0.1f);
            told += CardIn(world) + " ";
        }
        EXPECT_EQ(told, "t_nut t_gem ") << device;
        if (device != Device::Gamepad) {
            // The gem was clicked last. Moving on to the nut must close its card without opening
            // one for the nut.
            world.you.PointAt(world.you.FindCell("t_nut"));
            world.you.Wait(0.1f);
            EXPECT_EQ(CardIn(world), "");
        }
        world.you.CloseWindow();
        world.you.Wait(0.5f);
    }
}

TEST(Goods, TheCardTellsOfWhatTakesThePlaceOfTheOneThatLeft) {
    for (const bool trades : {false, true}) {
        World world(Device::Gamepad);
        for (const char* id : {"t_nut", "t_axe"}) World::bag().AddItem(id, 1);
        trades ? world.gui().vendor->Open(world.vendor) : world.gui().chest->Open(world.chest);
        world.Step();
        world.you.PointAt(world.you.FindCell("t_axe", "player_panel"));  // the first of them
        std::string told;
        // Points only once, before the loop. Each press sends off the item in focus, so the card
        // goes from the axe to the nut, and the third round finds none.
        for (int i = 0; i < 3; ++i) {
            world.you.Wait(0.1f);
            told += CardIn(world) + "|";
            world.you.Press(GameKey::Select);
        }
        EXPECT_EQ(told, "t_axe|t_nut||") << (trades ? "in a trade" : "at a chest");
    }
}

TEST(InventoryPage, OnlyThatVeryItemIsDestroyed) {
    World world(Device::Gamepad);
    world.Equip("t_axe");
    world.bag().AddItem("t_axe", 1);
    world.Give("t_nut", 13);
    world.store->AddToInventory("t_gem", 1);
    world.you.Press(GameKey::GameGUI);
    const auto destroy = [&](const Ref<engine::SceneObject>& cell) {
        world.you.PointAt(cell) && world.you.Press(GameKey::Option2);
        if (world.gui().dialog->is_shown()) world.you.Confirm();
    };
    // There are two axes, one worn and one in the bag. Only the worn one may go, so the bag must
    // still hold its own.
    destroy(world.you.FindCell("t_axe", "toolbelt_widget"));
    EXPECT_EQ(world.Count("t_axe"), 1);
    EXPECT_EQ(world.bag().GetItemsCount("t_axe"), 1);

    const auto nuts = world.you.FindCell("t_nut");
    // Of 13 nuts, 10 lie in one stack and 3 in another. The size is read before the stack is
    // destroyed, so it does not matter which of them was found.
    const int in_stack = nuts->GetComponent<BaseItemCellGUI>()->item()->value;
    destroy(nuts);
    EXPECT_EQ(world.Count("t_nut"), 13 - in_stack);
    // This gem lies in a chest of the yard and not on the player, so it cannot be destroyed from
    // here.
    destroy(world.you.FindCell("t_gem"));
    EXPECT_EQ(world.Count("t_gem"), 1);
}

TEST(Picker, HandsOutTheStackItselfOrNone) {
    for (const Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        World world(device);
        world.Equip("t_axe");
        world.Give("t_nut", 2);
        // The callback holds a share of its own, so the list lives as long as the picker may still
        // call it.
        const auto answers = Shared<std::vector<ItemPtr>>::Make();
        const auto open = [&] {
            world.gui().resource_picker->Open(
                &world.player(),
                [](const ItemPtr& item) {
                    return item->id == "t_axe" ? ItemFilterResult::Active : ItemFilterResult::Inactive;
                },
                [answers](ItemPtr item) { answers->push_back(item); });
            world.Step();
        };
        open();
        if (device == Device::Gamepad) {
            EXPECT_TRUE(world.gui().resource_picker->current_item_is_selectable());
        }
        // The filter has made the nut inactive, so choosing it must give no answer and leave the
        // picker open for the axe.
        world.you.ChooseItem("t_nut");
        world.you.ChooseItem("t_axe");
        open();
        // Closing without a choice also answers, with null, so whoever opened the picker is not
        // left waiting.
        world.you.CloseWindow();
        EXPECT_EQ(*answers,
                  (std::vector<ItemPtr>{world.player().GetItemFromToolbelt(EquipmentType::Axe), nullptr}));
    }
}

}  // namespace
