// The functions by which formulas read and change the object that they concern: its parameters, what is put
// into it and taken out, its zombie and its windows.

#include <algorithm>
#include <glm/geometric.hpp>

#include "characters/player_character.h"
#include "characters/worker.h"
#include "characters/worker_definition.h"
#include "crafting/craft_component.h"
#include "crafting/give_back.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "expressions/game_function.h"
#include "expressions/smart_expression.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"
#include "world/zombie_stations.h"

namespace {

constexpr int BUCKET = 10;  // units of water

// The game and its player character must exist before any function that uses the hands is called.
PlayerCharacter& Hands() { return *MainGame::me->player_char; }

// What the player holds over his head, or none.
ItemPtr Carried() {
    const ItemPtr item = Hands().GetOverheadItem();
    return item && item->IsNotEmpty() ? item : nullptr;
}

// Compares only the beginning of the id, so whatever follows this prefix still counts as a zombie.
bool CarriesZombie() { return Carried() && Carried()->id.starts_with("working_zombie_pseudoitem"); }

// For making room in the hands. Where the item has gone into an object or become a worker,
// SetOverheadItem(nullptr) is used instead, since nothing should be dropped then.
void EmptyHands() {
    if (Carried()) Hands().DropOverheadItem();
}

// Logs the text of the formula, so it is for functions that can't do without an object. Those for
// which a missing object is an ordinary "no", such as CanLinkZombie, test wgo() themselves.
bool HasObject(const Arguments& arguments) {
    if (!arguments.wgo()) LogError("WGO is null while evaluating expression: ", arguments.text());
    return static_cast<bool>(arguments.wgo());
}

// Needs an object, so callers check for one first.
bool Holds(const Arguments& arguments, std::string_view id) {
    return arguments.wgo()->data()->HasItemInInventory(id);
}

// One of the ids is enough, but the player's hands must be empty, whatever the size of the item.
Value CanTake(const Arguments& arguments, std::initializer_list<std::string_view> ids) {
    return HasObject(arguments) && !Carried() &&
           std::ranges::any_of(ids, [&](auto id) { return Holds(arguments, id); });
}

// Call it after the inventory has changed, so that both the picture and the hint at the player are
// made from the new contents.
void ShowChange(WorldGameObject& wgo) {
    wgo.Redraw();
    SmartExpression::player()->components().interaction().UpdateNearestHint();
}

// The window's opener is a template argument, so each window gets a plain function of the form
// that the table below takes.
template <void (GUIElements::*open)(Ref<WorldGameObject>)>
Value OpenWindow(Arguments& arguments) {
    if (!HasObject(arguments)) return false;
    (*GUIElements::me.*open)(arguments.wgo());
    return true;
}

// ---- Goods ----

Value HasItem(Arguments& arguments) {
    if (!HasObject(arguments)) return false;
    if (arguments.count() == 0) LogError("Function \"HasItemInWGO\" need parameters!");
    // The ids are alternatives, and the first one found ends the search, so later arguments are
    // not evaluated. An empty id ends it too, with false: for "wood", "", "stone" an object that
    // holds only stone gives false.
    for (int i = 0; i < arguments.count(); ++i) {
        const std::string& id = arguments.EvaluateAsString(i);
        if (id.empty()) {
            LogError("Function \"HasItemInWGO\" parameter is null!");
            return false;
        }
        if (Holds(arguments, id)) return true;
    }
    return false;
}

// Takes one unit from the last stack, whatever it is, since the function is given no id.
Value TakeItem(Arguments& arguments) {
    if (!HasObject(arguments)) return false;
    WorldGameObject& wgo = *arguments.wgo();
    if (wgo.data()->inventory.empty()) {
        LogError("Can not take smth from WGO: WGO inventory is empty!");
        return false;
    }
    const ItemPtr stack = wgo.data()->inventory.back();
    // The copy keeps the id and the other data of the stack, and then stands for a single unit. A
    // stack of 3 stays behind with 2; a stack of 1 falls to 0 and is removed, so no empty stack is
    // left in the inventory.
    const ItemPtr unit = ItemPtr::Make(*stack);
    unit->value = 1;
    if (--stack->value < 1) wgo.data()->RemoveThisItem(stack);
    // Items of size 2 are carried overhead, so what the player holds is dropped first instead of
    // being replaced. Other items leave the hands alone.
    if (unit->definition() && unit->definition()->item_size == 2) {
        EmptyHands();
        Hands().SetOverheadItem(unit);
    } else {
        GiveBack::ToBag(unit, *SmartExpression::player(), *SmartExpression::player());
    }
    ShowChange(wgo);
    return true;
}

Value PutCarried(Arguments& arguments) {
    const ItemPtr item = Carried();
    if (!item || !HasObject(arguments)) return false;
    WorldGameObject& wgo = *arguments.wgo();
    if (!wgo.CanInsertItem(item)) {
        LogError("Coudln't insert overhead item into WGO");
        return false;
    }
    // The hands are cleared only after the object has accepted the item, so a refusal leaves it
    // with the player.
    if (!wgo.AddToInventory(item)) return false;
    Hands().SetOverheadItem(nullptr);
    ShowChange(wgo);
    return true;
}

Value TakeWater(Arguments& arguments) {
    WorldGameObject& pump = *arguments.wgo();
    // A pump with 25 units gives 10 and keeps 15; one with 4 gives all 4. With none nothing drops,
    // yet the function still answers true.
    const int count = std::min(pump.data()->GetItemsCount("water"), BUCKET);
    // The water is dropped only if it could be removed, so the total stays the same.
    if (count > 0 && pump.data()->RemoveItem("water", count))
        pump.DropItem(Item::Make("water", count), Direction::ToPlayer);
    return true;
}

// ---- The dead ----

bool IsBody(const ItemPtr& item) { return item->definition() && item->definition()->type == ItemType::Body; }

// Whoever was dug up has had his rest, and is wanted for something else.
bool IsUnburied(const ItemPtr& item) { return IsBody(item) && item->GetParam("dug_up") < 1; }

// `fits` is asked only about drops that exist and have not been collected, so it needn't check for
// that.
template <class Fits>
int CountOnGround(const Fits& fits) {
    return static_cast<int>(std::ranges::count_if(
        DropsList::me()->drops,
        [&](const Ref<DropResGameObject>& drop) { return drop && !drop->is_collected && fits(*drop); }));
}

// How many lie around the objects with this tag.
Value CountBodiesNear(Arguments& arguments) {
    constexpr float REACH = 4 * VornConsts::GRID_SIZE;
    const WorldMap::Objects places = WorldMap::GetWorldGameObjectsByCustomTag(arguments.EvaluateAsString(0));
    return CountOnGround([&](const DropResGameObject& drop) {
        // A body counts once even if it lies near several of the places. The distance is taken in
        // the plane, without depth, and exactly REACH is already too far.
        return IsBody(drop.res) && std::ranges::any_of(places, [&](const auto& place) {
                   return glm::distance(glm::vec2(drop.pos()), place->pos()) < REACH;
               });
    });
}

// How many are not in a grave yet, but on the ground, in the player's hands or on a table.
Value CountUnburied(Arguments&) {
    // The three places are added up: two bodies on the ground, one in the hands and one on a table
    // give 4.
    int count = CountOnGround([](const DropResGameObject& drop) { return IsUnburied(drop.res); });
    if (Carried() && IsUnburied(Carried())) ++count;
    for (const Ref<WorldGameObject>& object : WorldMap::objs()) {
        // Bodies inside "grave_ground" are the buried ones. Every other object that is not removed
        // counts, not just tables.
        if (object && !object->is_removed() && object->obj_id != "grave_ground")
            count += static_cast<int>(std::ranges::count_if(object->data()->inventory, IsUnburied));
    }
    return count;
}

// ---- Zombies ----

bool HasWorkingZombie(const Arguments& arguments) {
    // A linked zombie that isn't crafting doesn't count, so TakeZombie refuses it as well.
    const Ref<WorldGameObject>& station = arguments.wgo();
    return station && station->has_linked_worker() && station->components().craft().is_crafting();
}

// Asks without logging, as a full station or empty hands are ordinary here. A station without a
// free dock point is refused too.
Value CanLinkZombie(Arguments& arguments) {
    const Ref<WorldGameObject>& station = arguments.wgo();
    return CarriesZombie() && station && !station->has_linked_worker() &&
           station->GetAvailableDockPointForZombie();
}

bool LinkZombie(const Arguments& arguments) {
    if (!CarriesZombie()) return false;
    const Ref<WorldGameObject>& station = arguments.wgo();
    Ref<WorldGameObject> zombie;
    bool linked = false;
    // `linked` decides whether to go on; the text is only logged. Until it is true the zombie
    // stays in the player's hands.
    const std::string problem = WorldMap::SpawnZombieWorkerFromStock(station, Carried(), zombie, linked);
    if (!problem.empty()) LogError(problem);
    if (!linked) return false;
    Hands().SetOverheadItem(nullptr);

    // Empty if the station is crafting already or StandingCraftOf has no craft for it. Then
    // nothing is started, and the linking still counts as done.
    const std::string craft =
        station && !station->components().craft().is_crafting() ? StandingCraftOf(*station) : "";
    if (!craft.empty()) {
        LogError("FATAL ERROR: ", station->obj_id, " has no craft!");
        station->TryStartCraft(craft);
    }
    return true;
}

bool TakeZombie(const Arguments& arguments) {
    if (!HasWorkingZombie(arguments)) return false;
    const Ref<WorldGameObject> zombie = arguments.wgo()->linked_worker();
    // Fetched before the zombie is removed, because its overhead item is asked for afterwards. An
    // undefined overhead item stops everything here, while the zombie is still at its place.
    const Shared<Worker> worker = zombie->worker();
    if (!worker || !worker->definition() || worker->definition()->item_overhead.empty()) {
        LogError("FATAL ERROR: can not take worker from workbench: worker_item_id is NULL!");
        return false;
    }
    if (const std::string problem = WorldMap::RemoveZombieWorkerToStock(zombie); !problem.empty()) {
        LogError(problem);
        return false;
    }
    // Only now is it certain that the zombie comes along, so a failure above leaves what the
    // player carries untouched.
    EmptyHands();
    Hands().SetOverheadItem(worker->GetOverheadItem());
    return true;
}

// Answers true, for the functions that end with it.
bool CountInMine(float zombies) {
    // The parameter is a running sum, with 1 added for a zombie linked and -1 for one taken. The
    // table calls this behind &&, so a failed link or take doesn't alter it.
    if (const Ref<WorldGameObject> mine = WorldMap::GetWorldGameObjectByCustomTag("mine_zombie")) {
        mine->AddToParams("zombies_inside", zombies);
    } else {
        LogError("FATAL ERROR: mine_zombie not found on map!");
    }
    return true;
}

// Each entry pairs a name with its function. CHANGES marks those that alter the world or open a
// window, TAKES_CARRIED the two that ask whether the object would accept what the player carries;
// plain questions have no flag.
const GameFunction OBJECT_FUNCTIONS[] = {
    {"WGOpar",
     [](Arguments& a) { return HasObject(a) ? Value(a.wgo()->GetParam(a.EvaluateAsString(0))) : Value(0); }},
    {"IsNotCraftingNow",
     [](Arguments& a) -> Value {
         // A disabled craft component counts as not crafting, whatever its own state says.
         const CraftComponent& craft = a.wgo()->components().craft();
         return !craft.enabled() || !craft.is_crafting();
     }},

    {"HasOverheadBody",
     [](Arguments&) -> Value {
         return Carried() && Carried()->definition() && Carried()->definition()->type == ItemType::Body;
     }},
    {"HasBodyInWGO", [](Arguments& a) -> Value { return HasObject(a) && a.wgo()->GetBodyFromInventory(); }},
    {"CountBodiesNear", CountBodiesNear},
    {"CountUnburied", CountUnburied},
    {"HasItemInWGO", HasItem},
    {"CanTakeWoodFromWGO", [](Arguments& a) { return CanTake(a, {"wood"}); }},
    {"CanTakeStoneFromWGO",
     [](Arguments& a) {
         return CanTake(a, {"stone", "marble"});
     }},
    {"CanTakeOreMetalFromWGO", [](Arguments& a) { return CanTake(a, {"ore_metal"}); }},
    {"TakeItemFromWGO", TakeItem, GameFunction::CHANGES},
    {"CanPutOverheadToWGO",
     [](Arguments& a) -> Value { return Carried() && HasObject(a) && a.wgo()->CanInsertItem(Carried()); },
     GameFunction::TAKES_CARRIED},
    {"PutOverheadToWGO", PutCarried, GameFunction::CHANGES},
    {"CanTakeWaterFromPump", [](Arguments& a) -> Value { return a.wgo() && Holds(a, "water"); }},
    {"TakeWaterFromPump", TakeWater, GameFunction::CHANGES},

    {"CanLinkOverheadZombieWorker", CanLinkZombie, GameFunction::TAKES_CARRIED},
    {"LinkOverheadZombieWorker", [](Arguments& a) -> Value { return LinkZombie(a); }, GameFunction::CHANGES},
    {"HasLinkedZombieWorker", [](Arguments& a) -> Value { return HasWorkingZombie(a); }},
    {"TakeLinkedZombieWorker", [](Arguments& a) -> Value { return TakeZombie(a); }, GameFunction::CHANGES},
    {"LinkOverheadWorkerToMine", [](Arguments& a) -> Value { return LinkZombie(a) && CountInMine(1); },
     GameFunction::CHANGES},
    {"TakeLinkedWorkerFromMine", [](Arguments& a) -> Value { return TakeZombie(a) && CountInMine(-1); },
     GameFunction::CHANGES},

    {"OpenCraft", OpenWindow<&GUIElements::OpenCraftGUI>, GameFunction::CHANGES},
    {"OpenPorterStationGUI", OpenWindow<&GUIElements::OpenPorterStationGUI>, GameFunction::CHANGES},
    {"OpenResurrectionGUI", OpenWindow<&GUIElements::OpenResurrectionGUI>, GameFunction::CHANGES},
};

}  // namespace

// Gives the craft that a zombie station runs by itself, chosen by the object's id, or an empty
// string for objects that have none. LinkZombie relies on the empty string to start nothing.
std::string StandingCraftOf(WorldGameObject& station) {
    const std::string& id = station.obj_id;
    if (id == "zombie_sawmill_completed") return "zombie_sawmill_wood_production";
    if (id == "mine_zombie_bench") return "mine_zombie_bench_iron_production";
    if (id != "zombie_mine_fence_left_front" && id != "zombie_mine_fence_front") return "";
    // Of the front fences only one stands before plain stone.
    const glm::vec2 way = glm::vec2(station.object().position()) - glm::vec2(-3932, 6622);
    // Compares the squared distance, so the fence must stand within about 3.16 units of that
    // point. An offset of (1, 2) gives 5 and means stone; (3, 1) gives exactly 10 and means
    // marble. The left front fence is stone wherever it stands.
    const bool stone = id == "zombie_mine_fence_left_front" || glm::dot(way, way) < 10;
    return stone ? "zombie_mine_stone_production" : "zombie_mine_marble_production";
}
