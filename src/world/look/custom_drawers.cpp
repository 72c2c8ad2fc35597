/*
 * Chooses by the id of an object's definition how to complete its picture from its data. Graves
 * and autopsy tables get further parts, which are listed in the object's additional_wops and
 * destroyed before new ones are made. Gardens and stockpiles instead have a component on their
 * part that switches existing pieces on and off. OnObjectRedraw is the way in; it also finds the
 * garden drawer that FastRedraw uses afterwards, and until then FastRedraw does nothing. A
 * stockpile's drawer also redraws by itself from time to time.
 */
#include "world/look/custom_drawers.h"

#include <algorithm>
#include <cmath>

#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "engine/resources/resources.h"
#include "foundation/extention_tools.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

namespace {

// These are compared with the whole id, not as beginnings, so a further garden or growth variant
// needs its own entry here to be drawn as a garden.
constexpr std::string_view GARDENS[] = {"garden_wheat",
                                        "garden_cannabis",
                                        "garden_cabbage",
                                        "garden_carrot",
                                        "garden_beet",
                                        "garden_grapes",
                                        "garden_lentils",
                                        "garden_pumpkin",
                                        "garden_onion",
                                        "garden_hop",
                                        "bush_berry_garden",
                                        "tree_apple_garden_empty",
                                        "tree_apple_garden",
                                        "zombie_garden_desk_wheat",
                                        "zombie_garden_desk_cabbage",
                                        "zombie_garden_desk_carrot",
                                        "zombie_garden_desk_beet",
                                        "zombie_garden_desk_lentils",
                                        "zombie_garden_desk_pumpkin",
                                        "zombie_garden_desk_onion",
                                        "zombie_garden_desk_0",
                                        "zombie_garden_desk_1",
                                        "zombie_garden_desk_2"};
constexpr std::string_view STOCKPILE = "mf_stones_1";

// Gives null both when the object has no part and when the part has no such drawer; the log tells
// which. Callers have to test the result.
template <class Drawer>
Drawer* FindDrawer(WorldGameObject& wgo, const char* without_part, const char* without_drawer) {
    const Ref<WorldObjectPart> part = wgo.GetWOP();
    auto* drawer = part ? part->object().GetComponentInChildren<Drawer>(engine::Among::Shown) : nullptr;
    if (!drawer) LogError(part ? without_drawer : without_part);
    return drawer;
}

void RemoveParts(WorldGameObject& wgo) {
    // The list is emptied before the first part is destroyed, so the object no longer refers to
    // parts that are on their way out.
    for (const Ref<WorldObjectPart>& part : std::exchange(wgo.additional_wops, {})) {
        if (part) engine::Destroy(&part->object());
    }
}

}  // namespace

TYPE(GardenCustomDrawer, engine::Component);
TYPE(StoneStockpileCustomDrawer, engine::Component);

std::string WOPPrefabName::GetName() const {
    // With "a_stg_", stage 2 and "_b" the name is "a_stg_2_b"; with stage 0 it is "a_stg_" and the
    // second part is ignored.
    return part_1.empty() || stage < 1 ? part_1 : engine::Join(part_1, stage, part_2);
}

void CustomDrawers::OnObjectRedraw(bool force_redraw) {
    // An object can turn from a garden into something else. A drawer kept from before would still
    // be run by FastRedraw.
    _garden_drawer = nullptr;
    if (!_wobj.obj_def) return LogError("OnObjectRedraw: no obj definition for id = ", _wobj.obj_id);
    const std::string& id = _wobj.obj_def->id;
    // Graves leave before the parts are removed, because DrawGrave may find that nothing changed
    // and keep them.
    if (id == "grave_ground") return DrawGrave(force_redraw);
    // What it was before may have left parts.
    RemoveParts(_wobj);
    // The names have to go together with the parts. Otherwise an object that becomes the same
    // grave again would match the old list and be left without its parts.
    _wop_prefabs_names.clear();
    if (id == "autopsi_table") {
        DrawBodies();
    } else if (std::ranges::count(GARDENS, id)) {
        _garden_drawer = FindDrawer<GardenCustomDrawer>(_wobj, "OnDrawGarden: WOP to draw is null!",
                                                        "GardenCastomDrawer is null!");
        FastRedraw();
    } else if (id == STOCKPILE) {
        auto* drawer = FindDrawer<StoneStockpileCustomDrawer>(
            _wobj, "OnDrawStoneStockpile: WOP to draw is null!", "StoneStockpileCustomDrawer is null!");
        if (drawer) drawer->Redraw(_wobj);
    }
}

void CustomDrawers::FastRedraw() {
    if (_garden_drawer) _garden_drawer->Redraw(_wobj);
}

bool CustomDrawers::AddPart(const std::string& name) {
    Ref<WorldObjectPart> part;
    _wobj.RedrawPart(part, name, GRAVE_PATH_PREFIX, 0);
    // Listing the part is what lets RemoveParts find it later. If RedrawPart leaves it null,
    // nothing is listed and the caller gets false.
    if (part) _wobj.additional_wops.push_back(part);
    return static_cast<bool>(part);
}

void CustomDrawers::DrawBodies() {
    for (const ItemPtr& item : _wobj.data()->inventory) {
        // One part is added for each body, so two bodies give two parts.
        if (item->definition() && item->definition()->type == ItemType::Body) AddPart("body_autopsi");
    }
}

std::vector<WOPPrefabName> CustomDrawers::GravePartNames() {
    std::vector<WOPPrefabName> names;
    for (const ItemPtr& item : _wobj.data()->inventory) {
        if (!item->definition()) {
            // The flag is set at the first such item, so later redraws don't fill the log with the
            // same complaint.
            if (!std::exchange(_told_of_unknown_item, true))
                LogError("WGO has an item without a definition, id = ", item->id);
            continue;
        }
        const ItemType type = item->definition()->type;
        // This relies on the order of ItemType: whatever stands from GraveStone to GraveCover
        // counts as a part of a grave.
        if (type < ItemType::GraveStone || type > ItemType::GraveCover) continue;
        // A part stands once the parameter of its name says so; before that it is being set.
        if (_wobj.GetParam(item->id) >= 1) {
            // Durability 1 gives 4 - 3 = stage 1, 0.5 gives 4 - 2 = 2, and 0.2 gives 4 - 1 = 3. At
            // 0 the sum would be 4, which the limit brings back to 3.
            const int stage = std::min(4 - engine::ToInt(std::ceil(item->durability() * 3)), 3);
            names.push_back({item->id + "_stg_", stage, "", _wobj.GetParamInt("vegetation") != 0});
        } else if (type != ItemType::GraveCover) {
            // A building site has a fixed name and leaves the stage at 0. A cover that is not set
            // yet shows nothing.
            names.push_back(
                {type == ItemType::GraveStone ? "grave_top_building_1_stg_1" : "grave_bot_building_1_stg_1"});
        }
    }
    return names;
}

void CustomDrawers::DrawGrave(bool force_redraw) {
    for (const char* name : {"decay", "vegetation"}) {
        // This writes to the object's own data. Below, any vegetation other than 0 counts as
        // overgrown, so a negative value would bring herbs.
        if (_wobj.GetParamInt(name) < 0) _wobj.SetParam(name, 0);
    }
    const std::vector<WOPPrefabName> names = GravePartNames();
    // The new names are stored in either case. The comparison includes need_herb, so a grave that
    // merely became overgrown is redrawn too.
    if (std::exchange(_wop_prefabs_names, names) == names && !force_redraw) return;
    RemoveParts(_wobj);
    // Each name is a copy whose stage may be lowered; the stored list keeps the stages that were
    // asked for. If stage 3 has no template but stage 2 has, 2 is drawn. Stage 1 is taken without
    // a look.
    for (WOPPrefabName name : names) {
        // A stage that was not drawn looks like the one before.
        while (name.stage > 1 && !engine::Resources::Exists(GRAVE_PATH_PREFIX + name.GetName())) --name.stage;
        // Herbs are named after the stage that was really drawn, and are left out if the part
        // itself could not be made.
        if (AddPart(name.GetName()) && name.need_herb) AddPart(name.GetName() + "_herb");
    }
}

// ---- Gardens ----

int GardenCustomDrawer::GetCurrentGrowStage(float progress) const {
    // The search runs from the last stage down, so the highest one reached wins. Fractions are cut
    // off on both sides: with costs 0, 10.5 and 20, a progress of 10.2 gives 10 <= 10, stage 1,
    // while 9.9 gives stage 0. An empty list also gives 0.
    for (int stage = static_cast<int>(stage_costs.size()) - 1; stage > 0; --stage) {
        if (std::trunc(stage_costs[static_cast<std::size_t>(stage)]) <= std::floor(progress)) return stage;
    }
    return 0;
}

void GardenCustomDrawer::Redraw(WorldGameObject& wgo) {
    if (wgo.GetParam(GARDEN_GROWING_PARAM_NAME) < 0) wgo.SetParam(GARDEN_GROWING_PARAM_NAME, 0);
    const int stage = GetCurrentGrowStage(wgo.GetParam(GARDEN_GROWING_PARAM_NAME));
    // The stage before the first drawing is -1, which no growth yields, so the first call does
    // switch the pieces.
    if (std::exchange(_prev_stage, stage) == stage) return;
    for (std::size_t i = 0; i < garden_stages.size(); ++i)
        ExtentionTools::SetActive(garden_stages[i], static_cast<int>(i) == stage);
}

bool GardenCustomDrawer::IsCorrectDrawer(std::string& err) const {
    err = garden_stages.empty()                        ? "Wrong garden stages count!\n"
          : stage_costs.empty()                        ? "Wrong stages costs count!\n"
          : garden_stages.size() != stage_costs.size() ? "garden_stages count != stage_costs count!\n"
                                                       : "";
    // The loops below need lists of equal, known length, so a wrong count is told alone. Later
    // faults are gathered into one text.
    if (!err.empty()) return false;
    for (std::size_t i = 0; i < garden_stages.size(); ++i) {
        if (!garden_stages[i]) err += engine::Join("Garden Stage #", i + 1, " is NULL!\n");
    }
    for (std::size_t i = 1; i < stage_costs.size(); ++i) {
        // Costs must rise strictly. With 0, 5, 5 the entry at index 2 is reported: the search from
        // above would pick stage 2 at 5 and never show stage 1.
        if (stage_costs[i - 1] >= stage_costs[i])
            err +=
                engine::Join("Wrong stage_cost ", i, ": ", stage_costs[i - 1], " >= ", stage_costs[i], "!\n");
    }
    return err.empty();
}

// ---- The stockpile ----

void StoneStockpileCustomDrawer::Redraw(WorldGameObject& wobj) {
    const ItemList& stacks = wobj.data()->inventory;
    // A negative limit would become a huge number when made unsigned, so it is raised to 0 first.
    const auto limit = static_cast<std::size_t>(std::max(wobj.obj_def->can_insert_items_limit, 0));
    for (std::size_t slot = 0; slot < std::min({limit, stone_stages.size(), marble_stages.size()}); ++slot) {
        const std::string_view id = slot < stacks.size() ? std::string_view(stacks[slot]->id) : "";
        // A stack of another kind leaves the blocks of its slot as they were.
        if (id != "" && id != "stone" && id != "marble") continue;
        ExtentionTools::SetActive(stone_stages[slot], id == "stone");
        ExtentionTools::SetActive(marble_stages[slot], id == "marble");
    }
}

void StoneStockpileCustomDrawer::Update() {
    _cur_update_time += engine::Time::delta();
    // The period is a least wait, since time beyond it is dropped at the reset. With a period of 0
    // each frame in which time passes redraws.
    if (_cur_update_time <= update_period) return;
    _cur_update_time = 0;
    auto* wgo = object().GetComponentInParent<WorldGameObject>();
    // Redraw reads the definition without a test, so it has to be tested here.
    if (wgo && wgo->obj_def) Redraw(*wgo);
}

bool StoneStockpileCustomDrawer::IsCorrectDrawer(std::string& err_mes) const {
    const auto* wgo = object().GetComponentInParent<WorldGameObject>(engine::Among::All);
    // The limit is compared just when an owner with a definition is found and is this stockpile; a
    // template looked at by itself isn't held to it.
    const bool misfits = wgo && wgo->obj_def && wgo->obj_id == STOCKPILE &&
                         wgo->obj_def->can_insert_items_limit != std::ssize(stone_stages);
    // The first fault that applies is the one told, unlike the garden's check, which gathers
    // several.
    err_mes = stone_stages.empty()    ? "Wrong stone_stages count'\n"
              : marble_stages.empty() ? "Wrong marble_stages count\n"
              : stone_stages.size() != marble_stages.size()
                  ? "Stone and marble stages must be the same size\n"
              : misfits ? "Stages count must be same as WGOs max insert limit\n"
                        : "";
    return err_mes.empty();
}
