/*
 * Plays the real game by presses and clicks, and stops a chapter with `Stuck` at the first step
 * that fails. A step acts through `you`, lets time pass in `world`, and then reads the game's own
 * state through Must or Await. Large steps are built from small ones: Build leans on Use, Order
 * and MovePlanTo, and Use on GoTo, which passes the doors and lets Listen clear any talk on the
 * way. The game carries its state from call to call, so order matters: Begin comes first, and
 * Order or Trade needs the window that a Use or Talk has opened.
 */
#include "play/road.h"

#include <glm/geometric.hpp>

#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "engine/gui/button.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/bubbles/tooltip.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/loading_gui.h"
#include "gui/window_parts.h"
#include "map/door.h"
#include "map/floating_world_game_object.h"
#include "map/world_map.h"
#include "screens/crafting/craft_gui.h"
#include "screens/crafting/craft_item_gui.h"
#include "screens/game_gui.h"
#include "screens/sleep_gui.h"
#include "screens/tech_tree_gui.h"
#include "screens/tech_tree_items.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

using Floating = FloatingWorldGameObject;
using glm::vec2;

// Positions are in world units, so a distance given in cells is multiplied by CELL. Steps of
// LONG_FRAME count tenths of a second: `Step(12, LONG_FRAME)` lets 1.2 seconds pass.
constexpr float CELL = VornConsts::GRID_SIZE, LONG_FRAME = 0.1f;

vec2 PlaceOf(const engine::Component& thing) { return thing.object().position(); }
// The straight line, with no regard to walls or doors. What is nearest by this measure may lie in
// another room.
float WayTo(const engine::Component& thing) {
    return glm::distance(PlaceOf(thing), PlaceOf(TestWorld::player()));
}

// Empty in the open air.
std::string RoomAt(vec2 place) {
    // The first door within 14 cells decides, not the nearest one. The answer is clear only where
    // no door of another room is that close to the place.
    for (const Road::Thing& door : WorldMap::GetWorldGameObjectsByObjId("door")) {
        if (DoorTag::IsInRoom(door->custom_tag) && glm::distance(PlaceOf(*door), place) < 14 * CELL)
            return DoorTag::Parts(door->custom_tag).at(1);
    }
    return {};
}

// Null when nothing fits. The distance is measured from where the player stands at the call, so a
// second call after a walk may choose differently.
Ref<DropResGameObject> NearestDrop(const std::function<bool(const DropResGameObject&)>& fits) {
    Ref<DropResGameObject> nearest;
    for (const auto& drop : DropsList::me()->drops) {
        // The order of the tests matters: an empty entry is dropped before `fits` reads it, and
        // the first drop that fits is taken before there is a `nearest` to compare with.
        if (drop && !drop->is_collected && fits(*drop) && (!nearest || WayTo(*drop) < WayTo(*nearest)))
            nearest = drop;
    }
    return nearest;
}

glm::ivec2 ScreenAskedFor() {
    glm::ivec2 size(0);
    const char* asked = std::getenv("TOMBREL_SCREENS");
    // Both numbers must be read. "1920x1080" gives that size, while "1" fills in x alone, so a
    // fresh zero is returned instead of the half-filled `size`.
    return asked && std::sscanf(asked, "%dx%d", &size.x, &size.y) == 2 ? size : glm::ivec2(0);
}

}  // namespace

// `world` is declared before `you` and so exists when `you` is built on it. The `seed` handed to
// it is the parameter, since the member of that name is not set yet at that point. The saves are
// written in the body because the folder belongs to `world`; they must be there before Begin opens
// the list of slots.
Road::Road(const Files& saves, TestPlayer::Device device, std::uint64_t seed)
    : world({}, {.real_world = true, .at_main_menu = true, .window = ScreenAskedFor(), .seed = seed}),
      you(world, device),
      seed(seed),
      _has_save(!saves.empty()) {
    world.folder().Write(saves);
}

void Road::Begin() {
    you.Wait(0.5f);
    if (const char* language = std::getenv("TOMBREL_LANGUAGE")) ChooseLanguage(language);
    if (!_has_save) {
        Look("title");
        Must(you.ChooseText("menu_credits"));
        Glance("makers");
    }
    Must(you.ChooseText("menu_play"));
    Look("slots");
    Must(you.Choose(_has_save ? "slot 1" : "new game"));
    // The loading screen must be seen to come before anyone waits for it to go. Otherwise "not
    // shown" would be true at once, before loading has begun.
    Await("the loading screen", LoadingGUI::is_shown);
    if (!_has_save) {
        Look("loading", 0.3f);
        Await("the intro", [] { return !LoadingGUI::is_shown(); });
        Look("intro", 3);
    }
    // A hidden loading screen is not enough, as it is hidden during the intro too; `game_started`
    // tells the two apart.
    Await(
        "play", [] { return MainGame::game_started && !LoadingGUI::is_shown(); }, 60);
    you.Wait(1);
}

void Road::ChooseLanguage(const std::string& code) {
    Must(you.ChooseText("menu_options"));
    // The language is compared before each press, so one that is already set costs none, and one
    // up to ten steps away is still found.
    for (int i = 0; KwL::GetCurLng() != code; ++i) {
        Must(i < 10, "the game speaks " + code);
        you.Wait(0.2f);
        Must(has_gamepad() ? you.PointAt(you.Find("language_switcher")) && you.Press(GameKey::SliderInc)
                           : you.Choose("language_switcher/next"));
    }
    Must(you.CloseWindow());
    you.Wait(0.2f);
}

// ---- Looking ----

Road::Thing Road::Tagged(const std::string& custom_tag) {
    const Thing thing = WorldMap::GetWorldGameObjectByCustomTag(custom_tag);
    Must(bool(thing), "something is tagged " + custom_tag);
    return thing;
}

Road::Thing Road::Nearest(const std::string& obj_id) {
    const WorldMap::Objects all = WorldMap::GetWorldGameObjectsByObjId(obj_id);
    // This must come before the search for the minimum, which is undefined for an empty range.
    Must(!all.empty(), "there is a " + obj_id);
    return std::ranges::min(all, {}, [](const Thing& thing) { return WayTo(*thing); });
}

int Road::Has(const std::string& item_id) {
    const Item& bag = *TestWorld::player().data();
    int count = 0;
    for (const auto* items : {&bag.inventory, &bag.secondary_inventory}) {
        for (const ItemPtr& item : *items) {
            // The colon keeps longer names out: "story" counts "story:1" and "story:3", but not
            // "storybook". The sum is of pieces, not of stacks, so a stack of 5 and one of 2 make
            // 7.
            if (item && (item->id == item_id || item->id.starts_with(item_id + ':'))) count += item->value;
        }
    }
    return count;
}

float Road::Param(const std::string& name) { return TestWorld::player().GetParam(name); }

bool Road::IsFree() {
    return BaseGUI::all_guis_closed() && !MultiAnswerGUI::current() &&
           TestWorld::character().control_enabled();
}

void Road::Look(const std::string& name, float after_seconds) {
    you.Wait(after_seconds);
    sights.Note();
    // A name enters `_pictures` only when pictures are asked for, and `insert` reports true just
    // the first time, so later looks of the same name take none. With the album "road", the look
    // "title" is saved as "road_title".
    if (std::getenv("TOMBREL_SCREENS") && _pictures.insert(name).second) world.Screenshot(album + '_' + name);
}

// Either way a failed step throws; `what` only decides whether a failure is reported here as well.
// It is worded as the thing that should be true, since it follows "It is not so:".
void Road::Must(bool done, const std::string& what) {
    if (done) return;
    if (!what.empty()) ADD_FAILURE() << "It is not so: " << what;
    throw Stuck();
}

void Road::Task(const std::string& quest_id) {
    Await(
        "the task " + quest_id, [&] { return world.save().quests->IsQuestCurrent(quest_id); }, 5);
    // Runs once the task is current, not before. A detour that calls Task itself is entered again
    // unless it clears `detour` first.
    if (detour) detour(*this, quest_id);
}

void Road::Done(const std::string& quest_id) {
    Await(
        "the end of " + quest_id, [&] { return world.save().quests->IsQuestSucced(quest_id); }, 5);
}

void Road::Await(const std::string& what, const Condition& has_come, float limit_seconds) {
    // The condition is tried before any time passes, so what is already there costs nothing. It is
    // tried again after the last step, before the limit can fail it. The limit counts game time: 5
    // seconds are about 50 steps.
    for (float waited = 0; !has_come(); waited += LONG_FRAME) {
        Must(waited < limit_seconds, what + " comes");
        world.Step(1, LONG_FRAME);
    }
}

// ---- The world ----

void Road::GoToRoomOf(vec2 place) {
    const std::string goal = RoomAt(place);
    // Each pass goes through one door, and the place is then read afresh. From room x to room y he
    // first takes "tp_x_b" out into the open, where `here` is empty, and then "tp_y_a" in.
    for (std::string here; (here = RoomAt(PlaceOf(world.player()))) != goal;) {
        Must(you.Interact(Tagged(here.empty() ? "tp_" + goal + "_a" : "tp_" + here + "_b")));
        // Without this wait the next pass could still find him in the old room and send him to the
        // same door again.
        Await(
            "the other side of the door", [&] { return RoomAt(PlaceOf(world.player())) != here; }, 5);
        world.Step(10, LONG_FRAME);
        Listen();
    }
}

void Road::GoTo(const Thing& thing) {
    // Both places are read at each call, because he and the thing may both have moved. Another try
    // is made only if they are now in different rooms; a failure within one room goes on to the
    // Must below.
    const auto has_left = [&] { return RoomAt(PlaceOf(*thing)) != RoomAt(PlaceOf(world.player())); };
    // Marrit goes in at dusk and out at dawn, even if he is on his way to her.
    do {
        GoToRoomOf(PlaceOf(*thing));
    } while (!you.TryApproach(thing) && has_left());
    Must(you.Approach(thing));
}

void Road::Use(const Thing& thing) {
    GoTo(thing);
    you.Wait(0.1f);
    // Close to a worker, his station is offered at first, and then he.
    GoTo(thing);
    Must(you.Press(GameKey::Interaction));
    you.Wait(0.3f);
}

void Road::Work(const Thing& thing, const Condition& is_done) {
    GoTo(thing);
    Must(you.WorkUntil(thing, is_done));
}

void Road::Clear(const Thing& thing) {
    const std::string id = thing->obj_id;
    // The id is copied beforehand because the object itself may turn into something else under the
    // work. The handle is tested first, as it may be empty by the time the others would read it.
    Work(thing, [&] { return !thing || thing->is_removed() || thing->obj_id != id; });
    Gather();
}

void Road::Harvest(const std::string& obj_id, const std::string& item_id, int count) {
    // `count` is a total, not an addition: with 3 in the bag and 2 asked for, nothing is cleared.
    for (int cleared = 0; Has(item_id) < count; ++cleared) {
        Must(cleared < 5, "a few " + obj_id + " give enough " + item_id);
        Clear(Nearest(obj_id));
    }
}

void Road::Gather() {
    // Gives what was just knocked loose time to appear and fall before the first search.
    world.Step(12, LONG_FRAME);
    std::vector<const DropResGameObject*> tried;
    // The six cells are measured from where he stands now, so he can work his way outwards from
    // one drop to the next. `tried` keeps the loop finite: a drop that stays on the ground, say
    // because the bag is full, is not walked to twice.
    const auto is_wanted = [&](const DropResGameObject& drop) {
        return drop.res->definition()->is_small() && WayTo(drop) < 6 * CELL &&
               !std::ranges::count(tried, &drop);
    };
    while (const Ref<DropResGameObject> drop = NearestDrop(is_wanted)) {
        tried.push_back(drop.get());
        Must(you.WalkTo(PlaceOf(*drop), 0.9f * CELL));
        world.Step(6, LONG_FRAME);
    }
}

void Road::Lift(const std::string& item_id) {
    // The id must match exactly, unlike in Has: "story" does not find "story:2". The search covers
    // other rooms too, hence the way through the doors afterwards.
    const auto drop = NearestDrop([&](const DropResGameObject& one) { return one.res->id == item_id; });
    Must(bool(drop), "a " + item_id + " lies somewhere");
    GoToRoomOf(PlaceOf(*drop));
    Must(you.Lift(drop));
    you.Wait(0.5f);
}

void Road::Sleep() {
    // Counts the log's lines about finished saves. Earlier nights have left theirs, so only a
    // higher count than before going to bed proves that this night was saved.
    const auto savings = [&] {
        return std::ranges::count_if(
            world.log(), [](const std::string& line) { return line.find("Autosave: done") != line.npos; });
    };
    const auto savings_before = savings();
    Use(Tagged("home_bed"));
    Await(
        "sleep", [&] { return world.gui().sleep_gui->is_shown(); }, 3);
    Look("sleep", 1.5f);
    // Await calls this after each long frame, which is how the short-lived disk sign gets noticed.
    // The look rests 0 seconds so as not to hold up the watch.
    const auto is_up = [&] {
        if (world.gui().disk_indicator->active()) Look("saving", 0);
        return !world.gui().sleep_gui->is_shown();
    };
    Await("morning", is_up, 90);
    Must(savings() > savings_before, "the game is saved");
    Listen();
}

// ---- People ----

void Road::Listen() {
    for (int presses = 0; presses < 400; ++presses) {
        world.Step(2, LONG_FRAME);
        const Ref<MultiAnswerGUI> answers = MultiAnswerGUI::current();
        // An answer list that has been chosen from may still be on the screen; it doesn't end the
        // talk, or the reply would be left unread.
        if (IsFree() || !BaseGUI::all_guis_closed() || (answers && !answers->is_chosen())) return;
        // Pressed only while a bubble is up. In a pause between lines the loop just lets 0.2
        // seconds pass, and 400 rounds make 80 seconds at most.
        if (!SpeechBubbleGUI::all().empty())
            Must(you.Press(has_fingers() ? GameKey::LeftClick : GameKey::Interaction));
    }
    Must(false, "the talk ends");
}

void Road::Answer(const std::string& answer_id) {
    // The last line gets 0.8 seconds to vanish before the check that no bubble is left.
    world.Step(8, LONG_FRAME);
    Must(SpeechBubbleGUI::all().empty(), "nobody's line is left under the answers");
    Must(has_fingers() ? you.ChooseText(answer_id)
                       : you.MoveFocusTo(you.FindText(answer_id)) && you.Press(GameKey::Interaction));
    world.Step(4, LONG_FRAME);
    Listen();
}

void Road::Talk(const std::string& person, std::initializer_list<const char*> answers) {
    const Thing other = Nearest(person);
    // Nobody is stopped in the street.
    for (int tries = 0; tries == 0 || other->components().character().anim_state() == CharAnimState::Walking;
         ++tries) {
        Must(tries < 60, person + " stands still");
        GoToRoomOf(PlaceOf(*other));
        GoToRoomOf(PlaceOf(*other));  // who may have left it meanwhile, as Marrit does at dawn
        Must(you.WalkTo(PlaceOf(*other), 3 * CELL));
        world.Step(5, LONG_FRAME);
    }
    Use(other);
    Look("talk_" + person, 1);
    Listen();
    for (const char* answer : answers) Answer(answer);
}

void Road::Trade(const Goods& sell, const Goods& buy) {
    for (const auto& [goods, panel] : {std::pair{&sell, "player_panel"}, {&buy, "vendor_panel"}}) {
        for (const auto& [id, count] : *goods) {
            for (int i = 0; i < count; ++i) {
                // One press moves one piece, so a count of 3 takes three presses. The cell is
                // looked up again for each, as the panel may have changed after the last.
                const Ref<engine::SceneObject> cell = you.FindCell(id, panel);
                Must(has_gamepad() ? you.PointAt(cell) && you.Press(GameKey::Option1) : you.RightClick(cell));
            }
        }
    }
    Look("trade");
    Goods before;
    for (const auto& [id, count] : buy) before[id] = Has(id);
    Must(has_gamepad() ? you.Press(GameKey::Option2) : you.Choose("btn_confirm"));
    // Pressing the button doesn't prove the deal. Only a bag that has grown by exactly the amount
    // bought does.
    for (const auto& [id, count] : buy) Must(Has(id) == before[id] + count, "he can pay for the " + id);
    CloseWindows();
    Listen();
}

// ---- Windows ----

void Road::CloseWindows() {
    for (int i = 0; !BaseGUI::all_guis_closed(); ++i) {
        // The count is tested first, so at most five windows are closed and no sixth press goes
        // out.
        Must(i < 5 && you.CloseWindow(), "the windows close");
        you.Wait(0.2f);
    }
}

void Road::Glance(const std::string& name) {
    Look(name);
    Must(!BaseGUI::all_guis_closed() && you.CloseWindow(), "a window shows the " + name);
    you.Wait(0.2f);
}

void Road::OpenPage(GameTabType page) {
    const GameGUI& pages = *world.gui().game_gui;
    if (!pages.is_shown()) {
        const bool has_keys = you.device() == TestPlayer::Device::KeyboardAndMouse;
        // With a keyboard the page opens by its own key, so it must be listed in TAB_KEYS: the
        // result is used without a test. The other devices open the window at whatever tab it
        // shows, and the loop below turns to the right one.
        const auto* own = std::ranges::find(GameGUI::TAB_KEYS, page, [](auto& tab) { return tab.second; });
        Must(you.Press(has_keys ? own->first : GameKey::GameGUI));
    }
    you.Wait(0.2f);
    while (pages.current_tab_type() != page) {
        Must(has_gamepad() ? you.Press(GameKey::NextTab) : you.Choose(engine::Join("tab_", page)));
        you.Wait(0.2f);
    }
}

void Road::PutAway(const std::string& item_id) {
    const Ref<engine::SceneObject> cell = you.FindCell(item_id, "player_panel");
    const int before = Has(item_id);
    Must(has_gamepad() ? you.Choose(cell) : you.ShiftClick(cell));
    if (has_fingers())
        Must(you.Choose("_btn_to_chest_multiple") && (Has(item_id) < before || you.Confirm()));
    else if (Has(item_id) == before)
        Must(you.Confirm());
}

void Road::Take(const Thing& chest, std::initializer_list<const char*> item_ids) {
    Use(chest);
    Look("chest");
    for (const char* id : item_ids) {
        const int before = Has(id);
        // Read before the choice, while the chest still holds the things. By touch a stack and a
        // single piece have different buttons.
        const bool is_stack = chest->data()->GetItemsCount(id) > 1;
        Must(you.ChooseItem(id, "chest_panel"));
        if (you.device() == TestPlayer::Device::Fingers)
            Must(you.Choose(is_stack ? "_btn_to_inventory_multiple" : "_btn_to_inventory_1"));
        if (Has(id) > before) continue;
        Look("count");
        Must(you.Confirm());
    }
    CloseWindows();
}

void Road::Pick(const std::string& cell, const std::string& item_id) {
    Must(you.Choose(cell));
    Look("picker");
    // With a gamepad the focused thing shows its card, beside the others.
    if (you.device() != TestPlayer::Device::Gamepad)
        Must(!world.gui().object().GetComponentInChildren<TooltipBubbleGUI>(),
             "no tooltip covers the choice");
    Must(you.ChooseItem(item_id));
}

Ref<CraftItemGUI> Road::TurnToRow(const std::string& craft_id) {
    const CraftGUI& window = *world.gui().craft;
    Must(window.is_shown(), "a list of recipes is open");
    // Only active rows count, since the list also holds rows that are not on show.
    const auto find = [&]() -> Ref<CraftItemGUI> {
        for (const auto& row : window.list_items) {
            if (row->object().active() && row->craft_definition->id == craft_id) return row;
        }
        return nullptr;
    };
    // The open tab is searched before any other is chosen. There are as many turns as tabs, and
    // the last one is still searched before the Must can fail; with no tabs it fails at once.
    for (std::size_t i = 0; !find(); ++i) {
        const auto tabs = window.object().GetComponentsInChildren<CraftTabGUI>();
        Must(i < tabs.size(), craft_id + " is offered");
        Must(has_gamepad() ? you.Press(GameKey::NextTab) : you.Choose(&tabs[i]->object()));
    }
    return find();
}

void Road::OrderWithQuality(const std::string& craft_id) {
    const Ref<CraftItemGUI> row = TurnToRow(craft_id);
    Must(you.Choose(row->multi_quality_go));
    you.Wait(0.7f);
    // An ingredient with qualities begins at one that he may not own. Only the mouse has arrows for it; the
    // others ask for it in the picker.
    for (int quality = 3; quality > 0 && !row->CanCraft(); --quality) {
        const std::string story = engine::Join("story:", quality);
        if (!has_gamepad() && !has_fingers())
            Must(you.Choose(row->object().FindChild("button_previous")));
        else if (Has(story) > 0)
            Must(you.Choose(&row->ingredients().at(0)->object()) && you.ChooseItem(story));
    }
    Look("order_" + craft_id);
    Must(you.Choose(&row->multiquality_craft_btn->object()));
    you.Wait(0.2f);
}

void Road::Order(const std::string& craft_id, int amount) {
    const Ref<engine::SceneObject> row = &TurnToRow(craft_id)->object();
    const auto press = [&](const char* button, GameKey key) {
        Must(has_gamepad() ? you.PointAt(row) && you.Press(key) : you.Choose(row->FindChild(button)));
    };
    // The row starts at one piece, so an amount of 3 takes two presses.
    for (int i = 1; i < amount; ++i) press("more", GameKey::Right);
    // Keeps what follows the last colon: "a:b:axe" gives "axe". Without a colon `rfind` returns
    // npos, and npos + 1 wraps to 0, which keeps the whole id.
    Look("order_" + craft_id.substr(craft_id.rfind(':') + 1));
    press("btn_craft", GameKey::Select);
    you.Wait(0.2f);
}

void Road::WorkOff(const Thing& station) {
    const auto is_busy = [&] { return station->components().craft().is_crafting(); };
    // A station where nothing was begun would count as finished at once, so the start is checked
    // first.
    Must(is_busy(), "work has begun at " + station->obj_id);
    Work(station, [&] { return !is_busy(); });
    Gather();
}

void Road::Craft(const Thing& station, const std::string& craft_id, int amount) {
    Use(station);
    Order(craft_id, amount);
    WorkOff(station);
}

bool Road::MovePlanTo(vec2 place) {
    if (!has_gamepad()) {
        const vec2 point = MainGame::me->world_cam->WorldToScreen({place, 0});
        const engine::Rect screen{{0, 0}, {engine::Screen::width(), engine::Screen::height()}};
        if (screen.Contains(point)) you.ClickAt(point);
        return screen.Contains(point);
    }
    for (int steps = 0; steps < 60; ++steps) {
        const vec2 way = place - vec2(Floating::cur_floating_pos());
        // The two limits belong together. If neither axis is more than a sixth of a cell off, the
        // distance is at most 0.24 cells, which is under the quarter that ends the loop; so each
        // round either ends it or moves the plan.
        if (glm::length(way) < CELL / 4) break;
        if (std::abs(way.x) > CELL / 6) you.Press(way.x > 0 ? GameKey::Right : GameKey::Left);
        if (std::abs(way.y) > CELL / 6) you.Press(way.y > 0 ? GameKey::Up : GameKey::Down);
    }
    return true;
}

Road::Thing Road::Build(const Thing& desk, const std::string& craft_id, vec2 cell) {
    Use(desk);
    world.Step(10, LONG_FRAME);
    Order(craft_id);
    Must(Floating::IsFloating(), "he has what " + craft_id + " takes");
    for (int i = 0;; ++i) {
        Must(i < 25, "there is room on the screen for " + craft_id);
        constexpr float AROUND[] = {0, 1, -1, 2, -2};
        // `i % 5` picks the shift in x and `i / 5` the one in y, in steps of two thirds of a cell.
        // At i = 7 these are -1 and 1, so the plan goes two thirds left and two thirds up. The
        // cell itself comes first, then its row, then the rows beside it.
        const vec2 place = (cell + vec2(AROUND[i % 5], AROUND[i / 5]) * (2 / 3.0f)) * CELL;
        if (MovePlanTo(place) && Floating::can_be_built) break;
    }
    Look("plan_" + craft_id.substr(craft_id.rfind(':') + 1));
    // Taken while the plan still floats, because after the press `cur_floating` may be empty or
    // hold another plan.
    const Thing building = Floating::cur_floating()->wobj();
    Must(you.Press(GameKey::Interaction));
    you.Wait(0.2f);
    // A further plan may hang on the pointer after the first is set down; it has to be dropped
    // before the windows can be closed.
    if (Floating::IsFloating()) Must(you.Press(GameKey::Back));
    you.Wait(0.2f);
    CloseWindows();
    world.Step(10, LONG_FRAME);
    return building;
}

void Road::PullDown(const Thing& desk, const Thing& building) {
    Use(desk);
    world.Step(10, LONG_FRAME);
    Order(CraftDefinition::REMOVE_ID);
    you.Wait(0.5f);
    // Aims a third of a cell above the building's own position. `is_removing` then shows that the
    // mark fell on this building and not on a neighbour.
    Must(MovePlanTo(PlaceOf(*building) + vec2(0, CELL / 3)) && building->is_removing(), "it is marked");
    Must(you.Press(GameKey::Back));
    you.Wait(0.2f);
    CloseWindows();
    Clear(building);
}

void Road::Learn(const std::string& tech_id) {
    OpenPage(GameTabType::Techs);
    const int branch = GameBalance::me()->GetData<TechDefinition>(tech_id)->branch_type;
    // The tech can be chosen only from the branch on show. A gamepad steps through the branches in
    // turn, the other devices go straight to the one they need.
    while (world.gui().tech_tree->current_branch() != branch)
        Must(has_gamepad() ? you.Press(GameKey::NextSubTub)
                           : you.ChooseText(engine::Join("tbranch_", branch)));
    Look("techs");
    Must(you.Choose(tech_id));
    Look(tech_id);
    Must(you.Confirm());
    // Confirming doesn't prove that he could pay; the list of unlocked techs does.
    Must(std::ranges::count(world.save().unlocked_techs, tech_id), "he has the points for " + tech_id);
    CloseWindows();
}
