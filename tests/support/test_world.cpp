/*
 * Starts the game inside a test on supplied files, and lets the test arrange and inspect the
 * running world. The constructor puts the files in place, loads the first scene, steps until the
 * main menu is there and, unless the test wants the menu, begins a new game. New and loaded games
 * take the same path: menus hidden, loading screen shown, the session given a callback, then a
 * wait for the log to tell that play has begun. Failures to start throw, while later ones are
 * reported to the test and let it go on.
 */
#include "support/test_world.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/render/screen.h"
#include "engine/resources/supplied_files.h"
#include "engine/scene/scene.h"
#include "environment/camera_tools.h"
#include "game/game_loader.h"
#include "game/game_session.h"
#include "game/game_settings.h"
#include "game/intro.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/save_slot_data.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "gui/loading_gui.h"
#include "map/world_map.h"
#include "platform/platform_specific.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/menus/save_slots_menu_gui.h"
#include "screens/menus/title_screen.h"
#include "support/save_folder.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

using engine::SupplyFile;

namespace {

// Frames of the loading are long ones, so that its waits take few.
constexpr float LONG_FRAME = 0.1f;

// Stops inside the children of "World", so that more of them can be added. Whoever uses it has to
// close three braces.
constexpr const char* BARE_WORLD = R"({
    "World description": {"SceneDescription": {"main_camera": "World stand-in"}},
    "World stand-in": {"MainGame": {"player": "Player"}},
    "Permanent scripts": {"FlowScriptEngine": {}},
    "World": {"template": "world_root", "children": {
        "respawn": {"GDPoint": {"gd_tag": "gd_player_respawn"}},
        "nowhere": {"at": [-60, 60], "GDPoint": {"gd_tag": "default_destroy_point"}},
        "graveyard": {"at": [60, 0], "layer": 19, "WorldZone": {"id": "graveyard"},
                      "BoxCollider": {"size": [16, 16], "is_trigger": true}},
        "church": {"at": [60, 40], "layer": 19, "WorldZone": {"id": "church"},
                   "BoxCollider": {"size": [16, 16], "is_trigger": true}})";

// The look for objects that have none: a sprite, a collider and four dock points. The text stays
// open after "bubble", so each dock begins with a comma, and the two braces at the end close the
// children and the whole.
std::string PlainLook() {
    std::string look = R"({"WorldObjectPart": {}, "Animator": {}, "SpriteRenderer": {"sprite": "crate"},
        "BoxCollider": {"size": [0.6, 0.5]},
        "children": {"bubble": {"at": [0, 1], "BubbleCornerPoint": {}})";
    // A dock lies on the side opposite to where one looks from it: "Up" is at y -0.5, below the
    // thing, and "Right" is to the left of it.
    for (const auto& [facing, place] : {std::pair("Up", "0, -0.5"), std::pair("Down", "0, 0.5"),
                                        std::pair("Right", "-0.6, 0"), std::pair("Left", "0.6, 0")}) {
        look += engine::Join(R"(, "dock )", facing, R"(": {"at": [)", place,
                             R"(], "layer": 11, "DockPoint": {"action_dir": ")", facing,
                             R"("}, "CircleCollider": {"radius": 0.05, "is_trigger": true}})");
    }
    return look + "}}";
}

// Has to run before the first scene loads, so that the game finds these files and not its own.
void Supply(const TestWorld::Content& content, const TestWorld::Setup& setup) {
    const auto text_of = [&](const char* name) { return content.contains(name) ? content.at(name) : ""; };
    // When play begins at once, empty scenes take the place of the title and the intro.
    if (!setup.at_main_menu) {
        SupplyFile("scenes/title_screen.json", "{}");
        SupplyFile("scenes/intro.json", "{}");
        SupplyFile("data/res_wops.json", R"({"type": "ResourceFileList"})");
    }
    if (!setup.real_world) {
        const std::string more = text_of("world");
        // The comma is added only when there is more to follow, since JSON allows none before a
        // closing brace.
        SupplyFile("scenes/scene_graveyard.json", BARE_WORLD + (more.empty() ? "" : "," + more) + "}}}");
        SupplyFile("definitions/quests.json", "[]");
        SupplyFile("definitions/logics.json", "[]");
    }
    const std::string objects = text_of("objects");
    static const std::regex ID(R"re("id"\s*:\s*"([^"]+)")re");
    // Finds each "id" in the text, nested ones too. An object "oak" gets both objects/oak and
    // mobs/oak, unless such a look exists already. The iterator points into objects, which
    // therefore has to be a named string that outlives the loop.
    for (std::sregex_iterator id(objects.begin(), objects.end(), ID), end; id != end; ++id) {
        for (const char* folder : {"objects/", "mobs/"}) {
            const std::string look = folder + id->str(1);
            if (!engine::Resources::Exists(look)) SupplyFile("templates/" + look + ".json", PlainLook());
        }
    }
    // A name with a slash is a path of its own, others go among the definitions: "items" becomes
    // definitions/z_test/items.json. The ending .json is added unless the name ends with .tmj.
    // "world" has no file of its own, as it belongs inside the scene above.
    for (const auto& [name, text] : content) {
        if (name == "world") continue;
        const std::string file = name.ends_with(".tmj") ? name : name + ".json";
        SupplyFile((name.find('/') == std::string::npos ? "definitions/z_test/" : "") + file, text);
    }
}

// A thing that two lists hold counts once.
struct Tally {
    TestWorld::Goods goods;
    std::set<const Item*> seen;

    void Add(const ItemPtr& item) {
        // Items are told apart by address, so two stacks with the same id both count. An item is
        // marked before its contents are walked, so one that is met again inside itself ends
        // there.
        if (!item || item->IsEmpty() || !seen.insert(item.get()).second) return;
        goods[item->id] += item->value;
        if (!item->is_worker()) AddContents(*item);  // those are the zombie's own
    }
    void AddContents(const Item& holder) {
        for (const ItemPtr& item : holder.inventory) Add(item);
        for (const ItemPtr& item : holder.secondary_inventory) Add(item);
    }
};

}  // namespace

TestWorld::TestWorld(const Content& content, const Setup& setup)
    : TestGame(setup.seed), _folder(std::make_unique<SaveFolder>()) {
    if (setup.window.x > 0) engine::Screen::Resize(setup.window.x, setup.window.y);
    Supply(content, setup);
    GameSettings::me().language = "en";
    engine::Scenes::Load(Preloader::SCENE);
    // At most 500 long frames, which is 50 seconds of game time.
    for (int frame = 0; frame < 500 && !GameLoader::camera_initialized; ++frame) Step(1, LONG_FRAME);
    if (!GameLoader::camera_initialized) throw std::runtime_error("the main menu never came");
    Step();
    if (!setup.at_main_menu) NewGame();
}

// Defined here, where SaveFolder is a complete type, as its unique_ptr needs for deleting it.
TestWorld::~TestWorld() = default;

WorldGameObject& TestWorld::player() { return *MainGame::me->player; }
PlayerCharacter& TestWorld::character() { return *MainGame::me->player_char; }
GameSave& TestWorld::save() { return *MainGame::me->save; }
GUIElements& TestWorld::gui() { return *GUIElements::me; }

// Counts 60 frames to the second, so 0.5 makes 30 steps.
void TestWorld::Wait(float seconds) { Step(RoundToInt(seconds * 60)); }

// Asks before the first step, so what has already come costs no frame. A limit of 1 allows 60
// steps and 61 looks; a limit of 0 still allows one look.
bool TestWorld::WaitUntil(std::string_view what, const std::function<bool()>& has_come, float limit_seconds) {
    for (int frames = RoundToInt(limit_seconds * 60); !has_come(); Step()) {
        if (frames-- > 0) continue;
        ADD_FAILURE() << "this never came: " << what;
        return false;
    }
    return true;
}

// Takes grid cells, not pixels. The two steps let the new object live through its first frames
// before the test uses it.
Ref<WorldGameObject> TestWorld::Put(const std::string& obj_id, glm::vec2 cell, const std::string& tag) {
    const auto wgo =
        WorldMap::SpawnWGO(MainGame::me->world_root, obj_id, cell * float(VornConsts::GRID_SIZE), tag);
    Step(2);
    return wgo;
}

void TestWorld::MovePlayerTo(glm::vec2 cell) {
    player().object().SetXY(cell * float(VornConsts::GRID_SIZE));
    // The object was moved directly, so the cached position is renewed before the camera is sent
    // to pos().
    player().RefreshPositionCache();
    CameraTools::MoveToPos(player().pos());
    Step(4);
}

void TestWorld::Give(const std::string& item_id, int count) {
    EXPECT_TRUE(player().AddToInventory(item_id, count)) << "no room for " << item_id;
}

void TestWorld::Equip(const std::string& item_id) {
    // The count with true takes in what is worn as well. With one in the bag and one worn it is 2
    // against 1, so one is worn.
    const auto is_worn = [&] {
        return player().data()->GetItemsCount(item_id, true) > player().data()->GetItemsCount(item_id);
    };
    if (!is_worn() && !player().GetItemById(item_id)) Give(item_id);
    // Asked again, since being given the item may already have put it on.
    if (!is_worn()) player().EquipItem(player().GetItemById(item_id));
}

// The first match wins when several have this id. Removed objects may still be in the list, so
// they are passed over.
Ref<WorldGameObject> TestWorld::Find(const std::string& obj_id) {
    for (const auto& wgo : WorldMap::objs()) {
        if (wgo && wgo->obj_id == obj_id && !wgo->is_removed()) return wgo;
    }
    return nullptr;
}

// Sums the amounts by item id over the contents of world objects, items in use by crafts, the
// thing carried overhead and the drops not yet collected. One tally serves all of these, so an
// item reached by two routes isn't counted twice.
TestWorld::Goods TestWorld::CountAll() {
    Tally tally;
    for (WorldGameObject* wgo :
         MainGame::me->world_root->GetComponentsInChildren<WorldGameObject>(engine::Among::All)) {
        if (wgo->is_removed() || wgo->object().destroying()) continue;
        tally.AddContents(*wgo->data());
        for (const ItemPtr& item : wgo->components().craft().used_items()) tally.Add(item);
    }
    tally.Add(character().GetOverheadItem());
    for (const auto& drop : DropsList::me()->drops) {
        if (drop && !drop->is_collected) tally.Add(drop->res);
    }
    return tally.goods;
}

void TestWorld::WaitForPlay() {
    // Counts the lines instead of looking for one, because an earlier game in the same test has
    // left its own in the log.
    const auto starts = [&] {
        return std::ranges::count_if(log(), [](const std::string& line) {
            return line.starts_with("<color=green>OnGameStartedPlaying");
        });
    };
    const auto before = starts();
    // Long frames last only until the game is marked as started; from there on ordinary ones run
    // until the new log line appears.
    for (int frame = 0; frame < 500 && !MainGame::game_started; ++frame) Step(1, LONG_FRAME);
    for (int frame = 0; frame < 20 && starts() == before; ++frame) Step();
    if (starts() == before) throw std::runtime_error("the game never started");
    LoadingGUI::HideImmediate();
    Step(8);
    LoadingGUI::ShowBlackBackground(false);
}

void TestWorld::NewGame() {
    gui().saves->HideWithMainMenu();
    TitleScreen::Hide();
    LoadingGUI::Show();
    GameSession::OnNewGame([] {
        // Cleared inside the callback, just before play starts, so that nothing OnNewGame did
        // before can have set it again.
        Intro::need_show_first_intro = false;
        GameSession::StartPlayingGame();
    });
    WaitForPlay();
}

void TestWorld::Save() {
    // The callback holds its own share of the flag, so it may still come after a wait that ran
    // out. An empty slot leaves the flag false, and the wait then fails the test.
    const auto saved = Shared<bool>::Make(false);
    PlatformSpecific::SaveGame(MainGame::me->save_slot, MainGame::me->save,
                               [saved](Shared<SaveSlotData> slot) { *saved = bool(slot); });
    WaitUntil(
        "the saving", [&] { return *saved; }, 1);
}

void TestWorld::Load() {
    // WaitForPlay takes a set game_started for the end of the loading, so a running game has to be
    // left first.
    if (MainGame::game_started) LeaveToMenu();
    const auto slot = Shared<Shared<SaveSlotData>>::Make();
    PlatformSpecific::ReadSaveSlots([slot](const PlatformSpecific::Slots& slots) {
        for (const auto& known : slots) {
            // The first slot is taken for want of a better one, then replaced by the one with the
            // current file name. With a, b and c and the current one b, a is taken, b replaces it
            // and c is passed over.
            if (!*slot || known->filename_no_extension == MainGame::me->save_slot->filename_no_extension)
                *slot = known;
        }
    });
    gui().saves->HideWithMainMenu();
    TitleScreen::Hide();
    LoadingGUI::Show();
    // The slot is read at once, so this counts on the callback above having run before
    // ReadSaveSlots returned.
    GameSession::OnLoadSlot(*slot, GameSession::StartPlayingGame);
    WaitForPlay();
}

// Play is stopped before the menu opens, and two frames pass so that both take effect before the
// caller goes on.
void TestWorld::LeaveToMenu() {
    GameSession::StopPlayingGame();
    gui().main_menu->Open(true);
    Step(2);
}
