/*
 * Plays the dungeon inside a whole game world: going in and out, clearing and saving a level, its
 * window, its stairs and its room interiors. Tests typically enter a level, change something, and
 * look at what stands under the dungeon root or in the level's record. The root holds the loaded
 * level, while the record in the save outlives it with the seed and whether the level is
 * completed. A level has to be saved before its tiles are destroyed.
 */
#include <glm/geometric.hpp>
#include <set>

#include "characters/player_character.h"
#include "crafting/tech_points.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "dungeon/dungeon.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/dungeon_room_interior_editor.h"
#include "dungeon/saved_dungeons_list.h"
#include "dungeon/texture_drawer.h"
#include "engine/core/time.h"
#include "engine/gui/gui_rect.h"
#include "engine/gui/scroll_view.h"
#include "engine/physics/collider.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/gui_elements.h"
#include "map/world_map.h"
#include "screens/dungeon_window_gui.h"
#include "support/test_player.h"
#include "support/test_world.h"
#include "world/world_game_object.h"
#include "world/world_simple_object.h"

using engine::Among;

namespace {

using ButtonState = DungeonLevelGUIItem::ButtonState;
using Things = std::multiset<std::string>;

class Crypt : public testing::Test {
protected:
    explicit Crypt(const TestWorld::Content& content = {}) : world(content) {}

    static TextureDrawer& root() { return *MainGame::me->dungeon_root(); }
    static SavedDungeon& Record(int level) { return *TestWorld::save().dungeons->GetSavedDungeon(level); }

    void Enter(int level) {
        MainGame::me->TeleportToDungeonLevel(level);
        world.Step(3);
    }
    void Leave() {
        // Saving comes first, since it records what still stands in the level; after DestroyTiles
        // there would be nothing to record.
        EXPECT_TRUE(root().TrySaveDungeon());
        root().DestroyTiles();
        world.MovePlayerTo({0, 0});
    }
    // All but the last so many.
    void KillMobs(std::size_t spared = 0) {
        // A copy, so that a mob leaving the root's list as it is destroyed can't disturb the loop.
        const auto mobs = root().spawned_mobs;
        // With spared = 2 the mobs at index 0 and 1 live on and those from index 2 are destroyed.
        for (std::size_t i = spared; i < mobs.size(); ++i) {
            if (mobs[i]) mobs[i]->DestroyMe();
        }
        world.Step();
    }

    // Tiles and things with their places. Mobs move, so they are only counted.
    static Things Level() {
        // Being sorted, two levels compare equal whatever the order of their children, and as
        // duplicates are kept, the number of mobs counts too. Other children are left out.
        Things things;
        for (const engine::SceneObject* child : root().object().children()) {
            const auto* wgo = child->GetComponent<WorldGameObject>();
            if (wgo && wgo->obj_def->type == ObjectDefinition::ObjType::Mob) {
                things.insert("mob");
            } else if (wgo || child->GetComponent<WorldSimpleObject>()) {
                things.insert(NameOf(*child));
            }
        }
        return things;
    }
    static Ref<DropResGameObject> CarriedDown() {
        for (const auto& drop : DropsList::me()->drops) {
            if (drop && !drop->is_collected && drop->res->id == "body") return drop;
        }
        return nullptr;
    }
    static std::string NameOf(const engine::SceneObject& thing) {
        const auto* wgo = thing.GetComponent<WorldGameObject>();
        std::string name = wgo ? wgo->obj_id : thing.name();
        // At the southern edge walls have another picture, and are the same walls.
        if (name.ends_with("_low")) name.resize(name.size() - 4);
        // Rounding to whole cells keeps small differences out of the comparison. At one place
        // crypt_wall_low and crypt_wall give the same text.
        return engine::Join(name, IntVector2::Nearest(thing.local_position()).ToString());
    }

    static std::vector<DungeonLevelGUIItem*> Buttons() {
        return TestWorld::gui().dungeon_window->object().GetComponentsInChildren<DungeonLevelGUIItem>();
    }
    // Gives one character for each button. The value of the state is the index into the text: 0
    // gives o, 1 gives * and 2 gives -, so a new state would need a new character here.
    static std::string ButtonStates() {
        TestWorld::gui().dungeon_window->Open();
        std::string states;
        for (const DungeonLevelGUIItem* button : Buttons()) states += "o*-"[static_cast<int>(button->state)];
        TestWorld::gui().dungeon_window->OnClosePressed();
        return states;
    }

    TestWorld world;
};

// When this fails, the levels in existing saves have changed.
TEST_F(Crypt, OneSeedBuildsOneLevel) {
    // The record must not count as empty, or a first visit could replace this seed with one of the
    // preset's own.
    Record(2).seed = 4711;
    Record(2).is_empty = false;
    Enter(2);
    std::string text;
    for (const std::string& thing : Level()) text += thing == "mob" ? "" : thing;
    EXPECT_EQ(engine::NameHash(text), 1279672556);
}

TEST_F(Crypt, TheButtonsOfItsLevelsAreSeenWholeWithAnyDevice) {
    for (const auto device : {TestPlayer::Device::KeyboardAndMouse, TestPlayer::Device::Gamepad}) {
        TestPlayer you(world, device);
        you.Press(GameKey::Left);
        DungeonWindowGUI& window = *TestWorld::gui().dungeon_window;
        window.Open();
        you.Wait(1);
        const engine::SceneObject& list = window.scroll->object();
        const engine::Rect seen = window.scroll->panel().box();
        for (const DungeonLevelGUIItem* button : Buttons()) {
            // The button is measured in the space of the scroll view's object, to be comparable
            // with the visible box.
            const engine::Rect box = engine::GuiRect::BoundsBelow(button->object(), list);
            EXPECT_LE(seen.min.y, box.min.y);
            EXPECT_GE(seen.max.y, box.max.y);
        }
        window.OnClosePressed();
        you.Wait(0.5f);
    }
}

TEST_F(Crypt, WhatIsFarFromThePlayerSleepsButForTheWalls) {
    Enter(2);
    MainGame::me->DungeonFix(nullptr);
    world.Wait(1);
    int sleepers = 0;
    for (const engine::SceneObject* child : root().object().children()) {
        if (child->active()) continue;
        ++sleepers;
        // A cell is 96 units wide, so a sleeper is more than four cells away.
        EXPECT_GT(glm::distance(glm::vec2(child->position()), TestWorld::player().pos()), 400)
            << NameOf(*child);
        // Among::All is needed because the thing is asleep, and a search among active ones would
        // miss its collider. A simple object with a solid collider has to stay awake; a trigger
        // may sleep.
        const auto* collider = child->GetComponentInChildren<engine::Collider>(Among::All);
        EXPECT_FALSE(child->GetComponent<WorldSimpleObject>() && collider && !collider->trigger())
            << NameOf(*child);
    }
    // Without a lower bound the loop would pass even if nothing slept.
    EXPECT_GT(sleepers, 100);
    EXPECT_TRUE(std::ranges::any_of(root().spawned_mobs, [](const auto& mob) { return !mob->active(); }));
}

TEST_F(Crypt, AHalfClearedLevelComesBackAsItWasLeft) {
    Enter(1);
    const Ref<WorldGameObject> urn = world.Find("crypt_urn");
    ASSERT_TRUE(urn);
    Things left = Level();
    ASSERT_GT(left.count("mob"), 2u);
    // The list becomes what is expected after the return. Erasing a name from a multiset removes
    // all its copies, so the two mobs that will be spared are put back afterwards.
    left.erase(NameOf(urn->object()));
    left.erase("mob");
    left.insert({"mob", "mob"});
    // Several things are left lying about to see what becomes of them: the bone vanishes with the
    // level, the body comes up with the player, the points in the parish stay and those at the
    // stairs go.
    urn->DropItem(Item::Make("bone"));
    world.character().SetOverheadItem(Item::Make("body"));
    world.character().DropOverheadItem();
    TechPointsDrop::Drop({900, 0, 0}, 1, 0, 0);  // in the parish
    TechPointsDrop::Drop(world.Find("dungeon_exit2")->object().position(), 0, 0, 20);
    urn->DestroyMe();
    world.Wait(0.5f);
    KillMobs(2);
    Leave();
    world.Step(10);
    EXPECT_LT(glm::distance(CarriedDown()->pos(), glm::vec3(0)), 60) << "where he went in";
    ASSERT_EQ(TechPointDrop::all().size(), 1u);
    EXPECT_EQ(TechPointDrop::all()[0]->letter(), "r");
    EXPECT_FALSE(Record(1).is_completed);
    EXPECT_EQ(world.Count("bone"), 0);

    world.Save();
    world.Load();
    // The first visit has logged generator lines of its own, which mustn't be counted.
    const std::size_t lines = world.log().size();
    Enter(1);
    EXPECT_EQ(Level(), left);
    const std::vector<std::string> log = world.log();
    // One iteration means that the record, read back from the save, led to the level at once and
    // not through failed tries.
    EXPECT_EQ(std::count(log.begin() + lines, log.end(), "#dgen# Finished Dungeon Generator. Iterations = 1"),
              1);
    KillMobs();
    Leave();
    EXPECT_TRUE(Record(1).is_completed);
}

TEST_F(Crypt, NoLevelIsOfferedBelowTheLast) {
    for (int level = 1; level <= 3; ++level) Record(level).is_completed = true;
    EXPECT_EQ(ButtonStates(), "ooo");
}

class DeepCrypt : public Crypt {
protected:
    // MoreLevels is static because its result is needed before the base class and its world exist.
    DeepCrypt() : Crypt(MoreLevels()) {}

    static TestWorld::Content MoreLevels() {
        TestWorld::Content content;
        for (int level = 4; level <= 16; ++level) {
            content[engine::Join("data/Dungeon/DungeonPresets/", level)] =
                engine::Join(R"({"type": "DungeonPreset", "dungeon_level": )", level,
                             R"(, "main_walker": {"thickness": 5, "step_length": 4, "rooms": [{}, {}]}})");
        }
        return content;
    }
};

TEST_F(DeepCrypt, ALevelOpensWhenTheOneBeforeItIsCompleted) {
    EXPECT_EQ(ButtonStates(), "o--------------");
    for (int level = 1; level <= 10; ++level) Record(level).is_completed = true;
    Enter(3);
    // There are fifteen buttons for sixteen levels, and the star marks the level in which the
    // player is. Level 11 stays closed although level 10 is completed, until the player has the
    // parameter set below.
    EXPECT_EQ(ButtonStates(), "oo*ooooooo-----");
    world.player().SetParam("dungeon_unlocked_11", 1);
    EXPECT_EQ(ButtonStates(), "oo*oooooooo----");
}

TEST_F(Crypt, ThePlayerGoesInDownAndHome) {
    const Ref<WorldGameObject> home = world.Put("seat", {0, 2}, "crypt_entrance");
    const auto arrived_at = [&](int level) {
        return world.WaitUntil("the level", [&] {
            return root().dungeon_is_loaded_now && root().cur_dungeon_preset->dungeon_level == level &&
                   !world.character().PlayerControlIsDisabled();
        });
    };
    for (const TestPlayer::Device device : TestPlayer::DEVICES) {
        SCOPED_TRACE(device);
        TestPlayer player(world, device);
        world.gui().dungeon_window->Open();
        world.Step(2);
        ASSERT_TRUE(player.Choose(&Buttons().at(0)->object()));
        ASSERT_TRUE(arrived_at(1));
        EXPECT_LT(glm::distance(world.player().pos(), world.Find("dungeon_exit")->pos()), 20);
        KillMobs();
        if (device == TestPlayer::Device::KeyboardAndMouse) {
            world.MovePlayerTo(world.Find("dungeon_exit2")->pos() / 96.0f - glm::vec2(0, 1));
            ASSERT_TRUE(player.Interact(world.Find("dungeon_exit2")));
            ASSERT_TRUE(arrived_at(2));
            KillMobs();
            world.Wait(1.5f);
        }
        ASSERT_TRUE(player.Interact(world.Find("dungeon_exit")));
        world.WaitUntil("the way home", [&] {
            return !root().dungeon_is_loaded_now && !world.character().PlayerControlIsDisabled();
        });
        EXPECT_LT(glm::distance(world.player().pos(), home->pos()), 200);
        world.Wait(1);
    }
}

TEST_F(Crypt, WhoStrikesWithoutASwordSaysWhatHeNeeds) {
    const auto line = [&](const char* item) {
        // An empty name leaves the player with what he holds. The result is empty too if he says
        // nothing.
        if (*item) world.Equip(item);
        TestPlayer(world).Press(GameKey::Attack);
        const Ref<SpeechBubbleGUI> said = SpeechBubbleGUI::Of(world.player().unique_id);
        return said ? said->text() : "";
    };
    EXPECT_EQ(line(""), "") << "nobody fights above the ground";
    Enter(1);
    KillMobs();
    EXPECT_EQ(line(""), SpeechBubbleGUI::SpeechText("no_sword_bubble"));
    // Forty more strikes must not start the text over each time, or it would still be writing at
    // the end.
    for (int press = 0; press < 40; ++press) line("");
    EXPECT_FALSE(SpeechBubbleGUI::Of(world.player().unique_id)->is_writing()) << "who hammers can read it";
    // The bubble has to be gone first, or line would return its old text.
    world.Wait(5);
    EXPECT_EQ(line("sword_1"), "");
}

TEST_F(Crypt, WhoHammersOnTheStairsGoesDownOneLevel) {
    Enter(1);
    KillMobs();
    TestPlayer player(world);
    world.MovePlayerTo(world.Find("dungeon_exit2")->pos() / 96.0f - glm::vec2(0, 1));
    ASSERT_TRUE(player.Interact(world.Find("dungeon_exit2")));
    // At first on the same stairs, and then on those by which he has come down.
    for (const float end = engine::Time::now() + 1.2f; engine::Time::now() < end;)
        player.Press(GameKey::Interaction);
    // Time for a second journey to show, if the presses had started one.
    world.Wait(2);
    ASSERT_TRUE(root().dungeon_is_loaded_now);
    EXPECT_EQ(root().cur_dungeon_preset->dungeon_level, 2);
    EXPECT_TRUE(player.WalkTo(world.player().pos() + glm::vec2(0, -60)));
}

TEST_F(Crypt, NothingOfALevelOutlastsDeathOrTheGame) {
    const std::size_t objects = WorldMap::objs().size();
    const auto expect_nothing_left = [&] {
        world.Wait(0.1f);
        EXPECT_EQ(root().object().children(), std::vector{root().enter_to_dunge.get()});
        EXPECT_EQ(WorldMap::objs().size(), objects);
        EXPECT_EQ(engine::Scenes::FindComponent<WorldSimpleObject>(Among::All), nullptr);
    };
    // Each level is entered straight from the one before, so the old tiles have to go without
    // Leave; a second exit would betray them.
    for (const int level : {1, 2, 3}) Enter(level);
    EXPECT_EQ(WorldMap::GetWorldGameObjectsByObjId("dungeon_exit").size(), 1u);
    MainGame::me->OnPlayerDied();
    expect_nothing_left();
    TestPlayer(world).Confirm();
    world.WaitUntil("life", [&] { return !world.player().is_dead(); });

    Enter(1);
    world.LeaveToMenu();
    world.NewGame();
    expect_nothing_left();
    EXPECT_FALSE(root().dungeon_is_loaded_now);
    EXPECT_FALSE(Record(1).is_completed);
}

TEST_F(Crypt, TheRoomsListTheEntrancesThatTheyHave) {
    auto& bench = engine::SceneObject::Create("room", MainGame::me->world_root.get());
    bench.SetLocalPosition({3, 0, 0});
    auto& editor = bench.AddComponent<DungeonRoomInteriorEditor>();
    // Reads the entrances back from the things that really stand in the room, to compare them with
    // what the interior lists.
    const auto found = [&](int width) {
        return editor.FindPossibleEnters(
            editor.GenerateInteriorMatrix(bench.GetComponentsInChildren<WorldSimpleObject>(Among::All)),
            width);
    };
    for (const SerializedRoom& name : DungeonRoomsContainer::me()->rooms_list) {
        SCOPED_TRACE(name.preset_name);
        for (engine::SceneObject* old : bench.children()) engine::Destroy(old);
        // Without this step the destroyed things of the old room could still be read into the next
        // matrix.
        world.Step();
        const auto room = DungeonRoomInterior::GetRoomInterior(name);
        EXPECT_EQ(DungeonRoomInterior::GetRoomSize(room->room_width, room->room_height), name.room_size);
        editor.room_width = room->room_width;
        editor.room_height = room->room_height;
        room->DrawRoom(bench, {});
        for (const int width : {3, 5}) {
            const auto enters = found(width);
            for (const DungeonSide side : DUNGEON_SIDES)
                EXPECT_TRUE(std::ranges::equal(enters.at(static_cast<int>(side)).list,
                                               room->GetPossibleEnters(side, width)));
        }
    }
    // The last room drawn still stands on the bench. A pillar at {1, 1} takes exactly one entrance
    // from the last side's list.
    const std::size_t free = found(3).back().list.size();
    const auto pillar = engine::Resources::Load<engine::Template>("objects/WorldSimpleObjects/crypt_pillar");
    Tileset::Tile{pillar}.PlaceAt(bench, {1, 1});
    EXPECT_EQ(found(3).back().list.size(), free - 1);
}

}  // namespace
