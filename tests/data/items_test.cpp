/*
 * Checks how items are stacked, moved, paid, copied, saved, worn and dropped. A bag is itself an
 * item whose inventory holds others; Inventory wraps one bag, and MultiInventory treats several as
 * one purse in a fixed order. The tests fill bags directly, run one operation, then compare the
 * contents as text in slot order, so a wrong stack or a changed order shows up as well as a wrong
 * sum. Operations that fail are checked for leaving the bags as they were, except where a partial
 * result is asked for. The definitions come from the "items" content, which has to be in place
 * before the game starts.
 */
#include <gmock/gmock.h>

#include <functional>
#include <map>
#include <sstream>

#include "crafting/craft_definition.h"
#include "data/body_data.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/inventory.h"
#include "data/res_modificator.h"
#include "data/res_tools.h"
#include "engine/core/json.h"
#include "game/saves/smart_serializer.h"
#include "support/test_game.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Goods = std::vector<ItemPtr>;

// A small world of wood, stone, swords and wine.
class Items : public testing::Test {
protected:
    // Members are built in the order of their declaration and destroyed in reverse, so the content
    // is there before the game starts and outlives it. Swapping the two lines would break that.
    OtherContent content{"items"};
    TestGame game;

    // An item with so many slots and these contents.
    static ItemPtr Bag(int slots, const std::vector<std::pair<std::string, int>>& contents = {}) {
        const ItemPtr bag = Item::empty();
        bag->SetInventorySize(slots);
        // Pushes past AddItem, so neither the slots nor the stack sizes are enforced. Some tests
        // need this to build bags that hold too much.
        for (const auto& [id, count] : contents) bag->inventory.push_back(Item::Make(id, count));
        return bag;
    }
    // The view works on the bag itself, so what is done through it can be read from the bag
    // afterwards.
    static Shared<Inventory> View(const ItemPtr& bag) { return Shared<Inventory>::Make(bag); }
    static void CountAll(const Item& item, std::map<std::string, int>& goods) {
        for (const ItemPtr& inner : item.inventory) {
            // Adds the stack's count, then goes into the stack's own contents, so goods inside a
            // body are counted too. The secondary inventory is not visited.
            goods[inner->id] += inner->value;
            CountAll(*inner, goods);
        }
    }
    // Wine without a quality stands for "wine:1" as well as "wine:2", but not before its list of
    // qualities has been filled.
    static ItemPtr AnyWine(int count) {
        const ItemPtr wine = Item::Make("wine", count);
        wine->InitMultiqualityItems();
        wine->InitMultiqualityItems();  // finds nothing new
        return wine;
    }
    static std::string Show(const ItemPtr& bag) {
        std::string text;
        for (const ItemPtr& item : bag->inventory) text += engine::Join(item->id, " ", item->value, ", ");
        return text;
    }
};

TEST_F(Items, FillStacksThenSlots) {
    struct Case {
        std::vector<std::pair<std::string, int>> contents;
        const char* id;
        // The room in stacks already there, then the same with the free slots added.
        int room, room_with_slots;
        int added;
        std::string after;  // empty when it does not fit
    };
    // All the bags have 3 slots. Wood 8 and stone 10 leave 2 in the wood stack and 10 in the free
    // slot, so 12 fit and 13 do not. An overfull stack of 12 counts as -2, and two free slots make
    // that 18. Four stacks of 1 are more than the slots: their free slots count as 0 and not -1,
    // so both numbers are 4 * 9 = 36, and 20 more fill them from the front with 9, 9 and 2.
    const Case cases[] = {
        {{{"wood", 8}, {"stone", 10}}, "wood", 2, 12, 12, "wood 10, stone 10, wood 10, "},
        {{{"wood", 8}, {"stone", 10}}, "wood", 2, 12, 13, ""},
        {{}, "sword", 0, 3, 3, "sword 1, sword 1, sword 1, "},
        {{{"wood", 1}}, "sword", 0, 2, 3, ""},
        {{{"wood", 12}}, "wood", -2, 18, 5, "wood 10, wood 7, "},  // an overfull stack gives away
        {{{"wood", 1}, {"wood", 1}, {"wood", 1}, {"wood", 1}},
         "wood",
         36,
         36,
         20,
         "wood 10, wood 10, wood 3, wood 1, "},
    };
    for (const Case& c : cases) {
        const ItemPtr bag = Bag(3, c.contents);
        SCOPED_TRACE(Show(bag) + c.id);
        EXPECT_EQ(bag->CanAddCount(c.id, false), c.room);
        EXPECT_EQ(bag->CanAddCount(c.id, true), c.room_with_slots);
        // A refused item must change nothing, not even fill up the stack that had room for a part
        // of it.
        const std::string before = Show(bag);
        EXPECT_EQ(bag->AddItem(c.id, c.added), !c.after.empty());
        EXPECT_EQ(Show(bag), c.after.empty() ? before : c.after);
    }
    EXPECT_TRUE(game.Logged("Can not add item [wood:13]"));
    // A null item and an unknown id are refused with false, not with a crash or an exception.
    EXPECT_FALSE(Bag(3)->AddItem(nullptr));
    EXPECT_FALSE(Bag(3)->AddItem("unheard_of", 1));
    // The bag is empty, so it is not for lack of a slot that the anvil stays out.
    EXPECT_FALSE(Bag(3)->CanCollectItemAsDrop(Item::Make("anvil")));
}

TEST_F(Items, ListsFitTogetherOrNotAtAll) {
    const ItemPtr bag = Bag(2, {{"wood", 5}});
    // One slot is free: neither 25 nails nor two swords are one slot.
    EXPECT_FALSE(bag->AddItems(Goods{Item::Make("nail", 25)}, true));
    EXPECT_FALSE(bag->AddItems(Goods{Item::Make("sword", 2)}, true));
    // Either would fit alone. Checking the entries one by one against the same free slot would
    // wrongly accept both.
    EXPECT_FALSE(bag->AddItems(Goods{Item::Make("stone"), Item::Make("nail")}, true));
    EXPECT_EQ(Show(bag), "wood 5, ");
    // The stones of 4 and 6 share one slot although they are separate entries, and the zero iron
    // needs none.
    EXPECT_TRUE(bag->AddItems(
        Goods{Item::Make("wood", 3), Item::Make("stone", 4), Item::Make("iron", 0), Item::Make("stone", 6)},
        true));
    EXPECT_EQ(Show(bag), "wood 8, stone 10, ");
    // Without the last flag the list goes in as far as it can: the 2 wood stay in the bag even
    // though the nail finds no slot and the answer is false.
    EXPECT_FALSE(bag->AddItems(Goods{Item::Make("wood", 2), Item::Make("nail")}, false));
    EXPECT_EQ(Show(bag), "wood 10, stone 10, ");
}

TEST_F(Items, LeaveFromTheEnd) {
    const ItemPtr bag = Bag(9, {{"wood", 10}, {"stone", 4}, {"wood", 3}});
    Goods removed;
    // The last stack gives its 3 and vanishes, then the first gives 2 and falls to 8. That makes
    // two pieces in the list of removed items.
    EXPECT_EQ(bag->RemoveItemNoCheck(Item::Make("wood", 5), 0, "", &removed), 5);
    EXPECT_EQ(Show(bag), "wood 8, stone 4, ");
    EXPECT_EQ(removed.size(), 2u);
    // Takes the 4 stones there are and returns the 2 that were missing, unlike RemoveItem below,
    // which takes nothing when it can't take all.
    EXPECT_EQ(bag->RemoveItemOrReturnLeftCount(Item::Make("stone", 6)), 2);
    EXPECT_FALSE(bag->RemoveItem("wood", 9));
    // Two needs of one thing are one need, and a failed list takes nothing.
    EXPECT_FALSE(bag->IsEnoughItems(Goods{Item::Make("wood", 5), Item::Make("wood", 5)}));
    EXPECT_FALSE(bag->RemoveItems(Goods{Item::Make("wood", 5), Item::Make("wood", 5)}));
    EXPECT_FALSE(bag->RemoveItems(Goods{Item::Make("wood", 5), Item::Make("stone", 1)}));
    EXPECT_EQ(Show(bag), "wood 8, ");

    // A stack that is taken out whole can be put down elsewhere.
    const ItemPtr stack = bag->inventory[0];
    EXPECT_TRUE(bag->RemoveItem(stack));
    EXPECT_EQ(stack->value, 8);

    for (int i = 0; i < 3; ++i) bag->AddItem("sword", 1);
    // Kept to tell which of three equal swords has left. The count alone would also be right if
    // another one had gone.
    const ItemPtr mine = bag->inventory[2];
    EXPECT_TRUE(bag->RemoveItem(bag->inventory[2]));
    EXPECT_THAT(bag->inventory.entries(), testing::Not(testing::Contains(mine)));
    EXPECT_EQ(bag->GetItemsCount("sword"), 2);
}

TEST_F(Items, StandForAllTheirQualities) {
    const ItemPtr bag = Bag(9, {{"wine:1", 1}, {"wine:2", 2}});
    // 1 of the first quality and 2 of the second add up to 3.
    EXPECT_TRUE(bag->IsEnoughItems(AnyWine(3)));
    EXPECT_FALSE(bag->IsEnoughItems(AnyWine(3), "", 1));
    // Narrowed to "wine:2" there are just 2, which is too few.
    EXPECT_FALSE(bag->IsEnoughItems(AnyWine(3), "wine:2"));
    EXPECT_FALSE(bag->RemoveItem(AnyWine(1)));
    EXPECT_EQ(bag->RemoveItemNoCheck(AnyWine(2)), 2);
    EXPECT_EQ(Show(bag), "wine:2 1, ");
    // The result is a text that names the trouble, not an exception.
    EXPECT_EQ(Item::Make("cider")->InitMultiqualityItems(),
              "Not found multiquality items for group \"cider\"");
}

// Whatever is done to the goods, none are lost and none are made.
TEST_F(Items, KeepTheirSum) {
    const ItemPtr player = Bag(6, {{"wood", 8}, {"sword", 1}, {"wine:1", 2}});
    // Four entries in three slots, so the chest starts out overfull as well.
    const ItemPtr chest = Bag(3, {{"wood", 10}, {"wine:2", 4}, {"sword", 1}, {"body", 1}});
    // Goods inside goods: the bones must travel with the body when it is moved, or the sum
    // changes.
    chest->inventory[3]->inventory.push_back(Item::Make("bone", 3));
    const ItemPtr cart = Bag(2, {{"wood", 12}});  // more than fits
    chest->inventory[2]->set_durability(0.5f);
    chest->inventory[2]->equipped_as = EquipmentType::Sword;
    MultiInventory all(View(player), View(chest));
    MultiInventory other(View(cart));

    // Adds up all three bags whatever the slots look like. The map sorts by id, so the text stays
    // the same when goods merely change places.
    const auto sum = [&] {
        std::map<std::string, int> goods;
        for (const ItemPtr& bag : {player, chest, cart}) CountAll(*bag, goods);
        std::string text;
        for (const auto& [id, count] : goods) text += engine::Join(id, " ", count, ", ");
        return text;
    };
    const std::string start = "body 1, bone 3, sword 2, wine:1 2, wine:2 4, wood 30, ";
    ASSERT_EQ(sum(), start);
    // Held by pointer, because the steps before it shift the slots of the chest.
    const ItemPtr worn = chest->inventory[2];
    struct Step {
        const char* what;
        std::function<bool()> run;
        bool done;
        std::string after;
    };
    // The steps share their bags and run in this order, so each one meets what the last has left.
    // The lambdas look up their slots when they run, not when the table is built. A failed step
    // and a move both have to keep the sum; just the last two steps that take something may lower
    // it. The chest that is seen twice must not count its 4 "wine:2" as 8.
    const Step steps[] = {
        {"move", [&] { return all.MoveItemTo(other, player->inventory[0], 5); }, true, start},
        {"move too much", [&] { return all.MoveItemTo(other, Item::Make("wood", 99)); }, false, start},
        {"move what doesn't fit", [&] { return all.MoveItemTo(other, player->inventory[1]); }, false, start},
        {"move from the first", [&] { return all.MoveItemTo(other, Item::Make("wood", 9), 0, true); }, false,
         start},
        {"move back", [&] { return other.MoveItemTo(all, cart->inventory[0], 3); }, true, start},
        {"move within a bag that holds too much",
         [&] {
             // The cart holds 12 + 5 - 3 = 14 wood by now, two stacks in a bag cut to one slot.
             // There is no room by the numbers, yet moving a stack to where it already is
             // succeeds.
             cart->SetInventorySize(1);
             return other.MoveItemTo(other, cart->inventory[1]);
         },
         true, start},
        {"move a worn sword", [&] { return all.MoveItemTo(*player, worn); }, true, start},
        {"move a body with its bones", [&] { return all.MoveItemTo(*player, chest->GetItemWithID("body")); },
         true, start},
        {"move out of an item", [&] { return player->MoveItemTo(all, player->inventory[0], 2); }, true,
         start},
        {"move out too much", [&] { return chest->MoveItemTo(all, Item::Make("wood", 99)); }, false, start},
        {"add too much",
         [&] {
             // The wood would fit, but the nails don't, so the wood has to stay out too.
             return all.AddItems(Goods{Item::Make("wood"), Item::Make("nail", 40)});
         },
         false, start},
        {"take too much", [&] { return all.RemoveItem("wood", 40); }, false, start},
        {"take more than the item", [&] { return all.RemoveItem(Item::Make("wood"), 40); }, false, start},
        {"take one thing twice",
         [&] {
             // Each need could be met alone, out of 6 wines and out of 4 "wine:2". Together they
             // ask for 8 of the same 6.
             return all.RemoveItems(Goods{AnyWine(4), Item::Make("wine:2", 4)});
         },
         false, start},
        {"take from a chest that is seen twice",
         [&] { return MultiInventory(View(chest), View(chest)).RemoveItem("wine:2", 8); }, false, start},
        {"take nothing", [&] { return chest->RemoveItems(Goods{Item::Make("wine:2")}, 0); }, true, start},
        {"take both",
         [&] {
             // This takes exactly the 6 wines there are. It works only if the open need is paid
             // with the two "wine:1", because the second need claims all four "wine:2".
             return all.RemoveItems(Goods{AnyWine(2), Item::Make("wine:2", 4)});
         },
         true, "body 1, bone 3, sword 2, wood 30, "},
        {"take the rest", [&] { return all.RemoveItem("sword", 2); }, true, "body 1, bone 3, wood 30, "},
    };
    for (const Step& step : steps) {
        SCOPED_TRACE(step.what);
        EXPECT_EQ(step.run(), step.done);
        EXPECT_EQ(sum(), step.after);
    }
}

TEST_F(Items, AnyQualityIsPaidInTheOrderOfTheInventories) {
    // No list at all and an empty list are different cases, as the payments below show.
    const std::vector<std::string> nothing_chosen, the_better{"wine:2"};
    const std::pair<const std::vector<std::string>*, std::string> cases[] = {
        {nullptr, "wine:2 2, wine:1 1, wood 1, "},
        {&nothing_chosen, "wine:1 3, wood 1, "},
        {&the_better, ""},
    };
    // Without a list the last bag pays first, with 2 "wine:2" and then 1 "wine:1". With an empty
    // list all three are "wine:1". A list that names just "wine:2" offers 2 of the 3 needed, so
    // nothing is paid and the wood stays as well.
    for (const auto& [chosen, paid] : cases) {
        // New bags for each case, since the one before has been paid from.
        MultiInventory all(View(Bag(3, {{"wine:1", 3}, {"wood", 1}})), View(Bag(1, {{"wine:2", 2}})));
        Goods removed;
        EXPECT_EQ(all.RemoveItems(Goods{AnyWine(3), Item::Make("wood")}, MultiInventory::AllFromLast, chosen,
                                  &removed),
                  !paid.empty());
        // Has no slots and is filled directly; it serves to print the removed pieces in their
        // order.
        const ItemPtr heap = Bag(0);
        for (const ItemPtr& item : removed) heap->inventory.push_back(item);
        EXPECT_EQ(Show(heap), paid);
    }
}

TEST_F(Items, MoveIntoOneOfTheirSources) {
    const ItemPtr bag = Bag(1, {{"wood", 3}});
    const ItemPtr chest = Bag(1, {{"wood", 2}});
    MultiInventory both(View(bag), View(chest));
    // The stack gives 2 of its 3, and the chest rises from 2 to 4.
    EXPECT_TRUE(both.MoveItemTo(*chest, bag->inventory[0], 2));
    EXPECT_EQ(Show(bag) + Show(chest), "wood 1, wood 4, ");
    // The bag has 1 left, so the other 2 come out of the chest and go back in: 1 + 2 taken, and 4
    // - 2 + 3 = 5 at the end. The target is a source here, and its own wood must be neither lost
    // nor doubled.
    EXPECT_TRUE(both.MoveItemTo(*chest, bag->inventory[0], 3));
    EXPECT_EQ(Show(bag) + Show(chest), "wood 5, ");
}

TEST_F(Items, DropAsOftenAsTheirChanceSays) {
    std::vector<float> chances;
    for (const ItemPtr& drop : GameBalance::me()->GetData<ObjectDefinition>("stove")->drop_items)
        chances.push_back(drop->self_chance.EvaluateFloat());
    EXPECT_THAT(chances, ElementsAre(1, 0.25f, 0));

    int ashes = 0;
    const auto stove = GameBalance::me()->GetData<ObjectDefinition>("stove");
    // GetValue draws anew on each call, and the comparison adds 1 for a hit.
    for (int i = 0; i < 100'000; ++i) ashes += stove->after_hp_0.GetValue(nullptr) == "ash";
    // Expects a chance of 0.3. The standard deviation is sqrt(100000 * 0.3 * 0.7), about 145, so
    // 450 is a little over three of them.
    EXPECT_NEAR(ashes, 30'000, 450);
}

TEST_F(Items, TablesAreFilledAndEmptiedByTools) {
    // A store of its own, so that clearing it leaves the tables of the running game alone.
    GameBalance store;
    const auto wood = Shared<ItemDefinition>::Make();
    wood->id = "wood";
    // An empty text means success; otherwise the text says why the entry was not added.
    EXPECT_EQ(store.AddDataUniversal(wood), "");
    EXPECT_EQ(store.AddDataUniversal(wood), "Can't add: same id already exist: wood");
    // Compares addresses: the store hands out the very object it was given, not a copy.
    EXPECT_EQ(store.GetData<ItemDefinition>("wood").get(), wood.get());
    game.ExpectError("Unknown type at AddData: BalanceBaseObject");
    store.AddDataUniversal(Shared<BalanceBaseObject>::Make());
    store.ClearBalance();
    // Both the lookup by id and the list of items have to be emptied, or one would still show what
    // the other has lost.
    EXPECT_FALSE(store.GetDataOrNull<ItemDefinition>("wood"));
    EXPECT_THAT(store.items_data, IsEmpty());
}

TEST_F(Items, GoThroughAStream) {
    std::stringstream stream;
    SmartSerializer::Serialize(Bag(2, {{"wood", 3}}).get(), stream);
    EXPECT_EQ(SmartSerializer::Deserialize<Item>(stream)->GetItemsCount("wood"), 3);
    // The first read has used up the stream, so the second one finds nothing and throws instead of
    // returning an empty item.
    EXPECT_THROW(SmartSerializer::Deserialize<Item>(stream), std::runtime_error);
}

TEST_F(Items, MoveWithTheirWear) {
    const ItemPtr chest = Bag(3, {{"sword", 1}, {"sword", 1}, {"sword", 1}});
    // Gives the swords 0.2, 0.4 and 0.6, so that each can be recognised by its wear after a move.
    for (std::size_t i = 0; i < 3; ++i) chest->inventory[i]->set_durability(0.2f * static_cast<float>(i + 1));
    const ItemPtr worn = chest->inventory[1];
    worn->equipped_as = EquipmentType::Sword;
    const ItemPtr bag = Bag(3);
    MultiInventory from(View(chest));
    // Moves this very sword. Any other of the three would arrive without its 0.4.
    EXPECT_TRUE(from.MoveItemTo(*bag, worn));
    EXPECT_EQ(bag->inventory[0]->durability(), 0.4f);
    // Being worn belongs to the place and does not move along, while the durability does.
    EXPECT_FALSE(bag->inventory[0]->is_equipped());
    // Two are asked for, but the stack given is a single sword, so another of the same id has to
    // follow with its own wear.
    EXPECT_TRUE(from.MoveItemTo(*bag, chest->inventory[0], 2));
    EXPECT_EQ(bag->inventory[1]->durability() + bag->inventory[2]->durability(), 0.2f + 0.6f);
    EXPECT_THAT(chest->inventory, IsEmpty());

    // Only the first inventory gives, also when the sword of another one lies behind.
    MultiInventory two(View(bag), View(Bag(1, {{"sword", 1}})));
    MultiInventory to(View(chest));
    EXPECT_TRUE(two.MoveItemTo(to, bag->inventory[0], 3, true));
    // Adds up to 0.2 + 0.4 + 0.6, in whatever order the swords arrive.
    EXPECT_FLOAT_EQ(chest->inventory[0]->durability() + chest->inventory[1]->durability() +
                        chest->inventory[2]->durability(),
                    1.2f);
}

TEST_F(Items, ManyInventoriesAreWalkedInOrder) {
    const ItemPtr a = Bag(1, {{"wood", 3}});
    const ItemPtr b = Bag(5, {{"wood", 5}});
    // An empty place among the inventories is passed over.
    MultiInventory both(View(a), nullptr, View(b));
    EXPECT_EQ(both.GetTotalCount("wood"), 8);
    EXPECT_EQ(both.GetTotalCount("wood", MultiInventory::OnlyFirst), 3);
    EXPECT_FALSE(both.AddItem("stone", 1));  // only the first one counts
    // Takes from the last inventory by default: its 5 give 4, and the first bag is untouched.
    EXPECT_TRUE(both.RemoveItem("wood", 4));
    EXPECT_EQ(Show(a) + Show(b), "wood 3, wood 1, ");
    b->AddItem("wood", 4);
    // Now the first bag gives its 3 and is empty, and the second gives 1 of its 5.
    EXPECT_TRUE(both.RemoveItem("wood", 4, MultiInventory::AllFromFirst));
    EXPECT_EQ(Show(a) + Show(b), "wood 4, ");
    a->AddItem("wood", 2);
    // Both bags hold wood again, so this tells the last find from the first.
    EXPECT_EQ(both.GetItem("wood", Item::ItemFindLogics::LastFound), b->inventory[0]);

    game.ExpectError("empty MultiInventories");
    EXPECT_FALSE(MultiInventory().AddItem("wood", 1));
}

TEST_F(Items, AreCopiedByTheRulesOfTheGame) {
    const ItemPtr body = Item::Make("body");
    body->SetInventorySize(9);
    body->AddItem("bone", 2);
    body->secondary_inventory.push_back(Item::Make("sword"));
    body->min_value = Shared<SmartExpression>::Make();
    body->set_hp(2.7f);
    body->drop_zone_id = "yard";
    // Copy makes new items for the contents but shares the expression, cuts hp to a whole number,
    // and leaves out the secondary inventory and the drop zone.
    const ItemPtr copy = body->Copy();
    copy->inventory[0]->value = 1;
    EXPECT_EQ(body->inventory[0]->value, 2);
    EXPECT_EQ(copy->min_value, body->min_value);
    EXPECT_EQ(copy->hp(), 2);
    EXPECT_THAT(copy->secondary_inventory, IsEmpty());
    EXPECT_EQ(copy->drop_zone_id, "");

    // The plain C++ copy also has contents of its own, but it keeps hp, secondary inventory and
    // drop zone exactly. The two ways of copying are not interchangeable.
    Item exact = *body;
    exact.inventory[0]->value = 1;
    EXPECT_EQ(body->inventory[0]->value, 2);
    EXPECT_EQ(exact.hp(), 2.7f);
    EXPECT_EQ(exact.secondary_inventory.size(), 1u);
    EXPECT_EQ(exact.drop_zone_id, "yard");

    // A view on the toolbelt is the toolbelt.
    const ItemPtr view = Item::empty();
    // Share hands over the list itself, not its entries, so clearing the view also empties the
    // original.
    view->inventory = body->secondary_inventory.Share();
    view->inventory.clear();
    EXPECT_THAT(body->secondary_inventory, IsEmpty());
}

TEST_F(Items, StandInOrder) {
    const ItemPtr bag =
        Bag(9, {{"unknown", 1}, {"wood", 2}, {"sword", 1}, {"stone", 1}, {"nail", 1}, {"wood", 7}});
    // Of two stacks of one id the larger comes first, and an id without a definition goes last.
    // The stacks are not merged.
    bag->Sort();
    EXPECT_EQ(Show(bag), "sword 1, nail 1, stone 1, wood 7, wood 2, unknown 1, ");
    // Here the two stacks of wood do become one, 7 + 2, in the fourth place.
    EXPECT_EQ(bag->GetInventoryAsCollapsedStacks()[3]->value, 9);
}

TEST_F(Items, RememberWhatTheyAre) {
    const ItemPtr item = Item::Make("unknown");
    EXPECT_FALSE(item->definition());
    // A failed lookup is remembered as well. Writing the field alone does not renew it; SetItemID
    // does.
    item->id = "wood";
    EXPECT_FALSE(item->definition());
    item->SetItemID("wood");
    EXPECT_TRUE(item->definition());
    using State = Item::DurabilityState;
    // Pins the borders: a hair below 1 is still Full, 0.2 is still Used, and 0.19 is not.
    for (const auto& [durability, state] : {std::pair(1.5f, State::Full),
                                            {0.99999f, State::Full},
                                            {0.2f, State::Used},
                                            {0.19f, State::PreBroken},
                                            {-0.2f, State::Broken}}) {
        item->set_durability(durability);
        EXPECT_EQ(item->durability_state(), state) << durability;
    }
}

TEST_F(Items, AreWrittenAndReadAsText) {
    const ItemPtr chest = Bag(9, {{"wood", 3}, {"stone", 2}});
    // The name holds a quote and a backslash, which have to be escaped on writing and restored on
    // reading.
    chest->inventory[0]->SetParam("ripe \"\\", 0.5f);
    ItemPtr deepest = chest;
    // Each body goes into the one before, six levels deep, which is more than the text keeps.
    for (int depth = 1; depth <= 6; ++depth) {
        deepest->inventory.push_back(Item::Make("body", depth));
        deepest = deepest->inventory.back();
    }
    const std::string text = chest->ToJSON();
    EXPECT_EQ(chest->ToJSON(), text);  // nothing sticks to the items
    Item read;
    ASSERT_TRUE(engine::FromJson(text, read, "a test"));
    EXPECT_EQ(read.inventory[0]->value, 3);
    EXPECT_EQ(read.inventory[0]->GetParam("ripe \"\\"), 0.5f);
    EXPECT_EQ(read.inventory[1]->id, "stone");
    int depth = 0;
    // Follows the last entry of each level, since the bodies were added behind the wood and the
    // stone. It ends at 4: the deeper levels are left out when the text is written.
    for (const Item* item = &read; !item->inventory.empty(); item = item->inventory.back().get()) ++depth;
    EXPECT_EQ(depth, 4);
    // What was cut off is already missing from the first text, so a second round changes nothing.
    EXPECT_EQ(read.ToJSON(), text);

    EXPECT_THAT(Item::Make("wood")->ToJSON(), testing::HasSubstr("\"_serialized_data\":\"\""));
    // Fixes the order of the keys and the form of the numbers, such as 0.0 for a float, not just
    // the values.
    EXPECT_THAT(
        Item::Make("wood")->ToJSON(),
        testing::StartsWith(R"({"id":"wood","value":1,"min_value":{"_expression":"","_simplified":false,)"
                            R"("_simpified_float":0.0,"default_value":0.0},"max_value":{)"));
}

TEST_F(Items, AreSavedWhole) {
    const ItemPtr player = Bag(9, {{"wood", 3}, {"sword", 1}});
    player->secondary_inventory.push_back(Item::Make("shovel"));
    player->SetParam("energy", 55);
    const auto read = SmartSerializer::Deserialize<Item>(SmartSerializer::Serialize(player.get()));
    EXPECT_EQ(Show(read), "wood 3, sword 1, ");
    // Unlike Copy, saving keeps the secondary inventory, and the items read back find their
    // definitions.
    EXPECT_EQ(read->secondary_inventory[0]->definition()->type, ItemType::Shovel);
    EXPECT_EQ(read->GetParam("energy"), 55);
    EXPECT_EQ(read->inventory_size(), 9);

    // A null entry is dropped on the way and neither stops the saving nor comes back.
    player->inventory.push_back(nullptr);
    EXPECT_EQ(Show(SmartSerializer::Deserialize<Item>(SmartSerializer::Serialize(player.get()))),
              "wood 3, sword 1, ");
}

TEST_F(Items, HostileTextsDoNoHarm) {
    // Puts a backslash before quotes and backslashes. Those already in the text get one too, so it
    // grows quickly with each turn of the loop below.
    const auto quoted = [](const std::string& text) {
        std::string result;
        for (const char c : text) result += (c == '"' || c == '\\') ? std::string{'\\', c} : std::string{c};
        return result;
    };
    std::string deep = R"({"id":"wood","value":1})";
    for (int i = 0; i < 8; ++i) deep = R"({"id":"body","_serialized_data":"[\")" + quoted(deep) + R"(\"]"})";
    game.ExpectError("The contents of the item \"body\" can't be read");
    Item read;
    // Contents that can't be read are logged as an error, but the item around them still counts as
    // read.
    EXPECT_TRUE(engine::FromJson(deep, read, "a test"));
    // An open list, text behind a list, an object in place of a list, a broken entry, a comma too
    // many and an entry that is no object. The quotes are escaped once here because the text is
    // put inside a JSON string.
    for (const char* contents : {"[", "[]x", "{}", "[\\\"{\\\"]", "[\\\"{}\\\",]", "[\\\"5\\\"]"}) {
        SCOPED_TRACE(contents);
        EXPECT_TRUE(engine::FromJson(engine::Join(R"({"id":"body","_serialized_data":")", contents, "\"}"),
                                     read, "a test"));
        // The same item is read into each time, so it must end up empty even where a part of the
        // list was good.
        EXPECT_THAT(read.inventory, IsEmpty());
    }
}

TEST_F(Items, HaveQualityByTheirKind) {
    EXPECT_EQ(Item::Make("wood", 4)->GetItemQuality(), 6);
    const ItemPtr cross = Item::Make("cross");
    const ItemPtr fence = Item::Make("fence");
    // Equal wear, different results: how much durability matters depends on the kind of item.
    for (const ItemPtr& part : {cross, fence}) part->set_durability(0.5f);
    EXPECT_FLOAT_EQ(cross->GetItemQuality(), 1.2f);
    EXPECT_FLOAT_EQ(fence->GetItemQuality(), 0.8f);

    const ItemPtr body = Item::Make("body");
    EXPECT_EQ(body->GetItemQualityMultiplyer(), 1);
    body->SetParam(GameRes("min_quality", 2));
    body->SetParam("max_quality", 6);
    body->set_durability(0.25f);
    // The durability picks a point between the two bounds: 2 + (6 - 2) * 0.25 = 3.
    EXPECT_EQ(body->GetItemQuality(), 3);
    EXPECT_EQ(body->GetItemQualityMultiplyer(), 3);
    // Equal bounds are allowed and leave no range, so the durability no longer matters.
    body->SetParam("min_quality", 6);
    EXPECT_EQ(body->GetItemQualityMultiplyer(), 6);
    // A minimum above the maximum is an error and gives 0.
    body->SetParam("min_quality", 7);
    game.ExpectError("Something wrong with body qualities: [body] = {7; 6}");
    EXPECT_EQ(body->GetItemQuality(), 0);

    body->SetInventorySize(9);
    body->inventory.push_back(Item::Make("bone"));
    body->inventory.push_back(Item::Make("bone"));
    // Wear leaves the 5 as they are and lowers how many are available: 5 * 0.905 = 4.525 gives 5,
    // and 5 * 0.5 = 2.5 gives 2.
    for (const auto& [durability, available] : {std::pair(0.905f, 5), {0.5f, 2}}) {
        body->set_durability(durability);
        const Item::Skulls skulls = body->GetBodySkulls();
        EXPECT_EQ(skulls.negative, 0);
        EXPECT_EQ(skulls.positive, 5);
        EXPECT_EQ(skulls.positive_avaialble, available);
    }
}

TEST_F(Items, WearAndAreMended) {
    const ItemPtr sword = Item::Make("sword");
    // Starting from 1, 5 * 0.5 costs 0.25, a tenth for each unit.
    sword->UpdateDurability(5, 0.5f);
    EXPECT_FLOAT_EQ(sword->durability(), 0.75f);
    sword->inventory.push_back(Item::Make("bone"));  // keeps it fresh
    // At that rate 10 would cost 1 and use up the sword. With the bone inside it costs half, 0.5,
    // which leaves 0.25.
    sword->UpdateDurability(10);
    EXPECT_FLOAT_EQ(sword->durability(), 0.25f);
    ItemPtr price;
    // The craft is returned and its price comes back through the argument, as a bag with the
    // needed items.
    EXPECT_EQ(sword->GetFixCraftAndPrice(price)->id, "mend");
    EXPECT_EQ(Show(price), "nail 3, wood 1, ");
    game.ExpectError("Couldn't find a fix craft for item wood");
    EXPECT_FALSE(Item::Make("wood")->GetFixCraftAndPrice(price));
}

TEST_F(Items, DropByChanceWeightAndCount) {
    const auto entry = [](const char* text) {
        const ItemPtr item = Item::empty();
        item->FromText(text);
        return item;
    };
    const ItemPtr common = entry("stone");
    const ItemPtr rare = entry("nail");
    common->chance_group = 1;
    rare->chance_group = 2;  // all groups share one draw
    // Weights and not percentages: 3 against 1 gives the nail a quarter of the draws.
    common->common_chance.FromString("3");
    rare->common_chance.FromString("1");
    const Goods table{entry("2-5 wood 50%"), entry("sword 0%"), common, rare};
    std::map<std::string, int> drops;
    for (int i = 0; i < 2000; ++i) {
        for (const ItemPtr& drop : ResModificator::ProcessItemsListBeforeDrop(table, nullptr)) {
            ++drops[drop->id];
            // Counts each amount under a key of its own, beside the plain "wood", to check the
            // range later.
            if (drop->id == "wood") ++drops[engine::Join("wood ", drop->value)];
        }
    }
    // Exactly one of the two in each of the 2000 rounds, never both or none.
    EXPECT_EQ(drops["stone"] + drops["nail"], 2000);
    // A quarter of 2000. The standard deviation is about 19, so the margin of 150 is wide.
    EXPECT_NEAR(drops["nail"], 500, 150);
    EXPECT_NEAR(drops["wood"], 1000, 150);
    EXPECT_EQ(drops["wood 2"] + drops["wood 3"] + drops["wood 4"] + drops["wood 5"], drops["wood"]);
    // Both ends of "2-5" have to turn up.
    EXPECT_GT(std::min(drops["wood 2"], drops["wood 5"]), 0);
    // Uses count, because reading with [] would itself create the entry.
    EXPECT_EQ(drops.count("sword"), 0u);
    // The amounts are drawn on the dropped items, so the entry in the table keeps its lower bound.
    EXPECT_EQ(table[0]->value, 2);
}

TEST_F(Items, AmountsAsStacks) {
    GameRes res("wood", 25);
    res.Set("energy", 7);
    // 25 wood are stacks of 10, 10 and 5. The energy is no item and takes no cell.
    EXPECT_EQ(ResTools::UsedInventoryCellCount(res), 3);
    // The last piece is the rest of 5, not the 7 energy.
    EXPECT_EQ(ResTools::ToUnstackedAtomList(res).back().value, 5);
    EXPECT_EQ(ResTools::ListOfResAtomsUntilFullStack(res).size(), 1u);
    EXPECT_EQ(ResTools::ParseResForCraft(res.ToString()), "wood 25, energy 7");
}

}  // namespace
