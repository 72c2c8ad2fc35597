/*
 * Completes a repetition: hands out what was made, changes the station, gives back what was merely
 * borrowed, and then lets scripts and quests react. FinishCurrentCraft is the way in; a study goes
 * through a dialog first, and its answer leads to ProcessFinishedCraft like all the rest. The
 * goods come first, because a zombie without room stops everything there and the repetition is
 * tried again later. The steps share the run in _run, which must stay in place until the scripts
 * begin.
 */
#include <algorithm>

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/give_back.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "data/res_modificator.h"
#include "engine/core/time.h"
#include "foundation/direction.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/game_key.h"
#include "story/gs.h"
#include "world/components_manager.h"

namespace {

// Just short of 1, so a repetition that waits for room looks nearly done but still counts as
// unfinished.
constexpr float WAITING_PROGRESS = 0.999999f;
constexpr double FOLLOW_UP_DELAY = 0.1;

// A study that tells what it has found, and leaves the thing whole.
bool IsStudy(const CraftDefinition& craft) {
    // A survey for science points is no study: it completes without a dialog, and
    // ReturnBorrowedItems doesn't bring its item back by way of ReturnSurveyedItem.
    return craft.craft_type == CraftType::Survey && craft.sub_type != CraftSubType::SurveySciencePoints;
}

// Of a thing in several qualities, the first.
Def<ItemDefinition> SurveyedItem(const std::string& id) {
    // The id is tried as it stands and then as a base name. Null means that neither is known, and
    // the caller gives up the craft.
    if (auto item = GameBalance::me()->GetDataOrNull<ItemDefinition>(id)) return item;
    const auto& qualities = GameBalance::me()->GetItemsOfBaseName(id);
    return qualities.empty() ? nullptr : GameBalance::me()->GetDataOrNull<ItemDefinition>(qualities[0]);
}

std::string DecompositionText(const ItemDefinition& item) {
    const auto alchemy = item.GetItemDetails().alchemy;
    if (!alchemy || alchemy->details_type != ItemDefinition::ItemDetailsAlchemy::DetailsType::Decompose)
        return {};
    std::string parts;
    for (const ItemDefinition::AlchemyType part : alchemy->decomposes) {
        // The enum's number is part of both the icon's name and the text key: value 3 gives
        // "(alcd3)" and "alc_ingr_3". Renumbering the enum would break both.
        const std::string n = std::to_string(static_cast<int>(part));
        parts = ExtentionTools::ConcatWithSeparator(parts, "(alcd" + n + ")" + KwL::L("alc_ingr_" + n), ", ");
    }
    // An item that decomposes into nothing shows a dash, while one that can't be decomposed has
    // returned an empty text above.
    return engine::Join('\n', KwL::L("alch_decompose_full"), KwL::L(":"), "\n[AAAEBBFF]",
                        parts.empty() ? "-" : parts, "[-]");
}

// From the best down, each with a lot of its own.
float DrawStars(const MultiqualityCraftResult& chances) {
    // The second lot is drawn after the first has failed. If the first wins in 20 of 100 cases and
    // the second in 50, three stars come in 20, two in 0.8 * 50 = 40, and one in the remaining 40.
    if (engine::Chance(chances.qp_3)) return 3;
    return engine::Chance(chances.qp_2) ? 2 : 1;
}

ItemPtr InQuality(const Item& output, float stars) {
    for (const std::string& id : output.multiquality_items) {
        const auto variant = GameBalance::me()->GetDataOrNull<ItemDefinition>(id);
        // Qualities are floats, hence the tolerance. If no variant has the drawn quality, the
        // output is given as the recipe names it.
        if (variant && ExtentionTools::EqualsTo(variant->quality, stars, 0.01f))
            return Item::Make(id, output.value);
    }
    return output.Copy();
}

// What is taken out of the station and dropped is the same thing, as worn as it was.
void CarryWearOver(const CraftDefinition& craft, const Item& station, const std::vector<ItemPtr>& produced) {
    for (const ItemPtr& change : craft.output_to_wgo) {
        // Just a change of exactly -1 means that one piece leaves the station, so that its wear
        // can pass to the piece of the same id among the outputs.
        if (change->value != -1 || !change->definition() || !change->definition()->has_durability) continue;
        const ItemPtr old = station.GetLastItem(change->id);
        const ItemPtr made = Item::GetItemFromList(produced, change->id);
        if (old && made) made->set_durability(old->durability());
    }
}

void RunEndScript(const std::string& script, WorldGameObject& station) {
    if (script.starts_with("g:")) {
        GS::RunFlowScript(script.substr(2));
    } else if (!script.empty()) {
        station.AttachFlowScript(script);
    }
}

}  // namespace

// Needs a run in progress, since the recipe is used unchecked.
void CraftComponent::FinishCurrentCraft() {
    const Def<CraftDefinition> craft = current_craft();
    if (IsStudy(*craft)) {
        ShowSurveyCompleteWindow(*craft);
    } else {
        ProcessFinishedCraft();
    }
}

void CraftComponent::ShowSurveyCompleteWindow(const CraftDefinition& craft) {
    const std::string id = craft.needs.empty() ? std::string() : craft.needs[0]->id;
    const Def<ItemDefinition> item = SurveyedItem(id);
    if (!item) {
        LogError("Couldn't show survey complete window for item id = ", id);
        // Without an item there is nothing to show and no answer to wait for, so the run is given
        // up and its goods go back.
        return Cancel();
    }
    DialogGUI& dialog = *GUIElements::me->dialog;
    if (dialog.is_shown()) return;  // the next step of work asks again
    // The answer may come after the run was given up or another has begun. Holding the run keeps
    // its address from being used again, so the comparison can't mistake a new run for this one.
    const Callback<> complete(this, [run = _run](CraftComponent& self) {
        if (self._run == run) self.ProcessFinishedCraft();
    });
    dialog.OpenDialog(KwL::L("survey_complete_1"), KwL::L("OK"), complete, {}, nullptr, nullptr,
                      GameKey::Select, GameKey::Back, DecompositionText(*item), Item::Make(item->id, 0));
    for (BaseItemCellGUI* cell : dialog.object().GetComponentsInChildren<BaseItemCellGUI>()) {
        ExtentionTools::Deactivate(cell->quality_icon);
    }
}

void CraftComponent::ProcessFinishedCraft() {
    // A reference of its own keeps the run alive when _run is cleared or replaced further down.
    const Shared<CraftRun> run = _run;
    if (!run || run->output_given || destroyed()) return;
    const Def<CraftDefinition> craft = run->craft;
    const Ref<WorldGameObject> station = wgo();
    station->OnBeganObjectModifications();
    if (craft->flag != CraftDefinition::DONT_REALLY_CRAFT_OUTPUT) {
        // A zombie has no room: nothing has been struck off or changed yet, so the whole method
        // can run again later.
        if (!GiveOutputs()) return;
        ChangeStation();
        ReturnBorrowedItems();
    }
    // Follows ReturnBorrowedItems, which still searches the used items for the surveyed one.
    run->StrikeOff();
    ShowWorkerWithoutTool();
    ChangeFirstItem();

    // From here on scripts and quests have their say: they may begin another craft, or do away with the
    // station.
    const Ref<CraftComponent> self = this;
    RunEndScript(craft->end_script, *station);
    // Asked anew before each use, because any of the steps in between may remove the station.
    const auto stands = [&] { return station && !station->is_removed(); };
    if (stands() && !craft->change_wgo.empty())
        station->ReplaceWithObject(craft->change_wgo, craft->puff_when_replaced);
    // The component is fetched from the station again, as the replacement above may have given it
    // another one.
    if (stands() && run->amount < 2) station->components().craft().AwaitFollowUp(craft->craft_after_finish);
    MainGame::me->save->OnFinishedCraft(*craft);
    // If a script has begun another craft, End would act on that one instead.
    if (self && _run == run) End();
    if (stands()) station->Redraw();
}

bool CraftComponent::GiveOutputs() {
    const CraftDefinition& craft = *_run->craft;
    const ItemPtr part = _run->particular_item;
    if (part && (craft.IsBodyPartExtractionCraft() || craft.IsBodyPartInsertionCraft())) {
        const ItemList& table = wgo()->data()->inventory;
        // The part goes into the first item on the table. If there is none, or it doesn't take the
        // part, the part is dropped rather than lost; an extracted part is dropped in any case.
        const bool inserted =
            craft.IsBodyPartInsertionCraft() && !table.empty() && table.front()->AddItem(part);
        if (!inserted) wgo()->DropItem(part);
        return true;
    }
    // An automatic craft drops its goods whoever started it. Otherwise a linked zombie fills the
    // storages, and another character gets them in the bag.
    if (!other_obj || other_obj->is_player() || craft.is_auto) {
        wgo()->DropItems(RollOutputs());
    } else if (HasLinkedWorker()) {
        return StoreWorkersOutputs();
    } else {
        for (const ItemPtr& item : RollOutputs()) {
            GiveBack::ToBag(item, *other_obj, *wgo());
        }
    }
    return true;
}

std::vector<ItemPtr> CraftComponent::RollOutputs() {
    const CraftDefinition& craft = *_run->craft;
    std::vector<ItemPtr> produced = _run->multiquality_result
                                        ? DropMultiqualityOutput(true)
                                        : ResModificator::ProcessItemsListBeforeDrop(craft.output, wgo());
    std::erase_if(produced, [](const ItemPtr& item) { return item->IsEmpty(); });
    // Reads the station's old item, so it must happen before ChangeStation takes that item out.
    CarryWearOver(craft, *wgo()->data(), produced);
    return produced;
}

bool CraftComponent::StoreWorkersOutputs() {
    std::vector<ItemPtr> produced = RollOutputs(), without_room;
    // A zombie's work yields no tech points; they are removed before room is sought, so they can't
    // hold it up.
    std::erase_if(produced, [](const ItemPtr& item) { return item->is_tech_point(); });
    // Goods in a drawn quality are stored without asking for room, so such a craft doesn't make
    // the zombie wait here.
    if (_run->multiquality_result || produced.empty() ||
        wgo()->CanPutToAllPossibleInventories(produced, without_room)) {
        GiveBack::ToStorages(produced, *wgo());
        return true;
    }
    wgo()->set_progress(WAITING_PROGRESS);
    SetWorkerPausedMode(true);
    _time_worker_tried_to_continue_craft = TIME_BETWEEN_TRIES_TO_CONTINUE_CRAFT;
    ShowWorkerWithoutTool();
    return false;
}

std::vector<ItemPtr> CraftComponent::DropMultiqualityOutput(bool do_not_really_drop) {
    // One draw serves all outputs, so a repetition doesn't mix qualities, except where an output
    // lacks the drawn one.
    const float stars = DrawStars(_run->multiquality_result.value_or(MultiqualityCraftResult()));
    std::vector<ItemPtr> produced;
    for (const ItemPtr& output : _run->craft->output) produced.push_back(InQuality(*output, stars));
    if (!do_not_really_drop) wgo()->DropItems(produced);
    return produced;
}

void CraftComponent::ChangeStation() {
    const CraftDefinition& craft = *_run->craft;
    wgo()->AddToParams(craft.output_res_wgo);
    PutIntoStation(craft.output_to_wgo);
    // With the flag set, these values belong to the start of the craft and are not set again here.
    if (!craft.set_out_wgo_params_on_start) wgo()->SetParam(craft.output_set_res_wgo);
}

void CraftComponent::ReturnBorrowedItems() {
    const CraftDefinition& craft = *_run->craft;
    const ItemPtr tool = _run->tool;
    // The surveyed thing is the first need. If the tool is that same need, DropDurItem returns it,
    // and returning it here as well would double it.
    const bool studies_its_tool = tool && craft.dur_needs_item_index == 0;
    if (IsStudy(craft) && !studies_its_tool) ReturnSurveyedItem();
    if (!craft.takes_item_durability()) return;
    if (!tool) return LogError("Can't give back a craft item because it is null");
    tool->set_durability(tool->durability());
    // The amount includes the repetition in progress, so below 2 means the last; until then the
    // tool stays with the run.
    if (_run->amount < 2) DropDurItem();
}

void CraftComponent::ReturnSurveyedItem() {
    if (_run->particular_item) return wgo()->DropItem(_run->particular_item, Direction::ToPlayer);
    const auto ids = _run->craft->needs.at(0)->IdsToCount(_run->multiquality_item_id);
    const std::vector<ItemPtr>& items = _run->used_items;
    const auto taken =
        std::ranges::find_if(items, [&](const ItemPtr& item) { return Contains(ids, item->id); });
    // A single piece goes back, even if the entry holds more. If no used item matches, a new one
    // of the first accepted id is made.
    wgo()->DropItem(taken == items.end() ? Item::Make(ids[0]) : (*taken)->Copy(1));
}

void CraftComponent::DropDurItem() {
    // Emptying the field first makes a second call harmless.
    const ItemPtr tool = std::exchange(_run->tool, nullptr);
    if (!tool) return;
    // Otherwise the run would still hold the tool and could give it back a second time when it is
    // given up.
    std::erase(_run->used_items, tool);
    const bool lasts = tool->definition() && tool->definition()->dont_break_on_zero_dur;
    // A broken tool is gone for good, unless its definition lets it last at zero durability.
    if (!lasts && tool->durability_state() == Item::DurabilityState::Broken) return;
    if (tool->GetParamInt(Item::TAKEN_FROM_PLAYER_INV) == 1 || _run->craft->craft_type == CraftType::Survey) {
        wgo()->DropItem(tool, Direction::ToPlayer);
    } else {
        GiveBack::ToStorages({tool}, *wgo());
    }
}

// Works on the first item inside the station, and does nothing if there is none. Outputs meant for
// that item are dropped if it can't take them.
void CraftComponent::ChangeFirstItem() {
    if (wgo()->data()->inventory.empty()) return;
    const CraftDefinition& craft = *_run->craft;
    const ItemPtr first = wgo()->data()->inventory.front();
    first->AddToParams(craft.itempars_add);
    first->SetParam(craft.itempars_set);
    for (const ItemPtr& item : ResModificator::ProcessItemsListBeforeDrop(craft.item_output, wgo())) {
        if (item->IsNotEmpty() && !first->AddNotFoldedItem(item)) wgo()->DropItem(item);
    }
}

void CraftComponent::AwaitFollowUp(const std::string& craft_id) {
    // A recipe without a follow-up leaves one that already waits untouched.
    if (craft_id.empty()) return;
    _follow_up = craft_id;
    _follow_up_time = engine::Time::now() + FOLLOW_UP_DELAY;
    Join();
}

void CraftComponent::StartFollowUp() {
    // Cleared before the start, so a follow-up that fails is logged once and not tried again.
    const std::string craft_id = std::exchange(_follow_up, {});
    const auto craft = GameBalance::me()->GetDataOrNull<CraftDefinition>(craft_id);
    if (!craft) {
        LogError("Can not start craft: craft [", craft_id, "] is null!");
    } else if (!Craft(craft)) {
        LogError("Failed to start craft!");
    }
}
