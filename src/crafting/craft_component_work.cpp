/*
 * Moves running crafts on, update by update. UpdateAllCrafts walks a shared list that components
 * enter by Join and quit by Leave; *_place holds a component's position plus one, or 0 if it is
 * not listed. ReallyUpdateComponent then starts a follow-up, works on the run, or lets a linked
 * worker try the queue. Work by time and by a worker both end in DoAction, which turns time into
 * progress and calls FinishCurrentCraft at 1.
 */
#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/player_component.h"
#include "characters/worker.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "world/components_manager.h"
#include "world/look/custom_drawers.h"

namespace {

constexpr float INSTANT_CRAFT_PERIOD = 0.01f;
// A craft time up to this is done in one step, which also keeps DoAction from dividing by zero.
constexpr float INSTANT_CRAFT_TIME = 0.001f;

// In the order of their coming, which decides who gets scarce goods. One that leaves is only blanked, so the
// list may change while it is walked.
engine::PerRun<std::vector<Ref<CraftComponent>>> all_crafts;

float CraftTime(const CraftDefinition& craft, const Ref<WorldGameObject>& station) {
    return craft.craft_time.EvaluateFloat(station);
}

// The part of a whole craft that a step of the player pays for. One that takes no time is free.
float ShareOfStep(const CraftDefinition& craft, const Ref<WorldGameObject>& station, float delta_time) {
    const float time = CraftTime(craft, station);
    // A step of 0.5 in a craft time of 10 gives 0.05, so the shares of all steps add up to about
    // one full price.
    return ExtentionTools::EqualsTo(time, 0) ? 0 : delta_time / time;
}

Def<ItemDefinition> WorkToolOf(WorldGameObject& player) {
    const ItemPtr tool = player.GetEquippedTool();
    return tool ? tool->definition() : nullptr;
}

// With an energy of 20, a tool factor of 0.8 and a share of 0.05 the step costs 0.8. Without a
// tool the factor is 1.
float EnergyOfStep(const CraftDefinition& craft, const Ref<WorldGameObject>& station,
                   const Ref<WorldGameObject>& player, float delta_time) {
    const float share = ShareOfStep(craft, station, delta_time);
    if (share == 0 && delta_time > 0) LogWarning("Time = 0 in craft id = ", craft.id);
    const Def<ItemDefinition> tool = WorkToolOf(*player);
    const float factor = tool ? tool->tool_energy_k.EvaluateFloat(station) : 1;
    return factor * craft.energy.EvaluateFloat(station) * share;
}

ItemType BestTool(const ToolActions& actions) {
    // action_k and action_tools run in parallel, so the index of the largest coefficient names the
    // tool. The first wins a tie, and a list without a positive value gives the bare hand.
    const auto best = std::ranges::max_element(actions.action_k);
    if (best == actions.action_k.end() || *best <= 0) return ItemType::Hand;
    return actions.action_tools.at(best - actions.action_k.begin());
}

// The object must have a PlayerComponent, as the result is dereferenced at once.
PlayerComponent& PlayerOf(const Ref<WorldGameObject>& player_wgo) {
    return *Ref<PlayerComponent>(player_wgo->object().GetComponent<PlayerComponent>());
}

}  // namespace

// ---- All crafts ----

void CraftComponent::Join() {
    // A component that has a place is listed already. A second entry would have it updated twice
    // in a pass.
    if (*_place) return;
    all_crafts->push_back(this);
    *_place = all_crafts->size();
}

void CraftComponent::Leave() {
    const std::size_t place = std::exchange(*_place, 0);
    // Erasing the slot would shift those behind it and make their places wrong. The bound covers a
    // list that has become shorter since this one joined.
    if (place && place <= all_crafts->size()) (*all_crafts)[place - 1] = nullptr;
}

void CraftComponent::ClearCraftsListOnGameStart() {
    LogInfo("ClearCraftsListOnGameStart");
    // The list is emptied in one go, and the places are set back to 0 so that the components still
    // alive can join again.
    for (const Ref<CraftComponent>& craft : std::exchange(*all_crafts, {})) {
        if (craft) *craft->_place = 0;
    }
}

void CraftComponent::UpdateAllCrafts(float delta_time) {
    std::vector<Ref<CraftComponent>>& crafts = *all_crafts;
    bool has_gaps = false;
    // The count is taken once, so a component that joins during the pass waits for the next one.
    // The second bound covers a list that is cleared meanwhile.
    for (std::size_t i = 0, count = crafts.size(); i < count && i < crafts.size(); ++i) {
        CraftComponent* craft = crafts[i].get();
        has_gaps |= !craft;
        try {
            if (craft) craft->ReallyUpdateComponent(delta_time);
        } catch (...) {
            // The slot is read again, not the old pointer, since the component may have left or
            // been destroyed before the exception got here.
            const bool is_there = i < crafts.size() && crafts[i] && crafts[i]->_run;
            const ItemPtr item = is_there ? crafts[i]->_run->particular_item : nullptr;
            engine::LogFailure("Error while updating craft component, item " +
                               (item ? item->ToString() : ""));
        }
    }
    if (!has_gaps) return;
    RemoveGone(crafts);
    // Closing the gaps moves components forward, so each place is written anew: index 0 gets place
    // 1.
    for (std::size_t i = 0; i < crafts.size(); ++i) *crafts[i]->_place = i + 1;
}

void CraftComponent::ReallyUpdateComponent(float delta_time) {
    // Read before the timer is lowered: with 0.01 left and a delta of 0.02 the try comes at the
    // next update, not at this one.
    const bool may_try = _time_worker_tried_to_start_craft <= 0;
    _time_worker_tried_to_start_craft -= delta_time;
    if (destroyed()) return;
    if (!_stray_items.empty()) wgo()->DropItems(std::exchange(_stray_items, {}));
    if (!_follow_up.empty() && engine::Time::now() >= _follow_up_time) return StartFollowUp();
    if (_run) return _run->craft->is_auto ? WorkByTime(delta_time) : WorkByZombie(delta_time);
    if (may_try && !craft_queue.empty() && HasLinkedWorker()) {
        // The timer was lowered before it is set here, so this update's time is taken off again to
        // count towards the wait.
        _time_worker_tried_to_start_craft = TIME_BETWEEN_TRIES_TO_START_CRAFT - delta_time;
        TryStartCraftFromQueue(false);
    }
}

void CraftComponent::WorkByTime(float delta_time) {
    const CraftDefinition& craft = *_run->craft;
    const float step = craft.craft_time_is_zero ? INSTANT_CRAFT_PERIOD : AUTO_CRAFT_RECALC_PERIOD;
    if ((wgo()->auto_craft_time_spent += delta_time) < step || !craft.craft_time.has_expression()) return;
    // Time short of a step stays at the station: with a step of 0.01, a total of 0.025 makes two
    // steps and leaves 0.005. The Ref is tested first in each round, since a finished craft may
    // take the component with it.
    for (const Ref<CraftComponent> self = this;
         self && is_crafting() && wgo()->auto_craft_time_spent >= step;) {
        wgo()->auto_craft_time_spent -= step;
        DoAction(wgo(), step);
    }
}

void CraftComponent::WorkByZombie(float delta_time) {
    const Ref<WorldGameObject> zombie = wgo()->linked_worker();
    if (!zombie || wgo()->is_removing()) return;
    // A paused worker does nothing until its wait falls below 0. Progress is then put to 1, so
    // that the step below leads to FinishCurrentCraft once more.
    if (_run->worker_is_paused) {
        if ((_time_worker_tried_to_continue_craft -= delta_time) >= 0) return;
        _time_worker_tried_to_continue_craft = TIME_BETWEEN_TRIES_TO_CONTINUE_CRAFT;
        SetWorkerPausedMode(false);
        // A step of one frame may be too small to tell on a number so close to 1.
        wgo()->set_progress(1);
    }
    DoAction(zombie, delta_time);
}

// ---- One step ----

bool CraftComponent::DoAction(Ref<WorldGameObject> crafter, float delta_time) {
    if (!_run || _run->output_given || destroyed()) return false;
    const Def<CraftDefinition> craft = _run->craft;
    const bool by_player = crafter->is_player();
    if (by_player && (craft->is_auto || craft->hidden)) return false;
    other_obj = crafter;

    float k = 1;
    if (by_player) {
        // The tool is tested before the energy is taken, so a player with an unsuitable tool pays
        // nothing.
        if (!GetCraftCoeffForPlayer(k) || !TrySpendPlayerEnergy(crafter, delta_time)) return false;
        SpendPlayerSanity(crafter, delta_time);
    } else if (crafter != wgo() && crafter->IsWorker()) {
        k = crafter->GetParam(Worker::WORKING_K);
        crafter->components().character().SetWorkerToolNum(
            static_cast<int>(BestTool(wgo()->obj_def->tool_actions)));
    }
    if (by_player || HasLinkedWorker()) wgo()->OnWorkAction();

    const float time = CraftTime(*craft, wgo());
    // From a progress of 0.3, with k at 2, a delta of 0.5 and a time of 10, this gives 0.4.
    const float progress = time <= INSTANT_CRAFT_TIME ? 1 : wgo()->progress() + k * delta_time / time;
    wgo()->set_progress(progress);
    if (!craft->game_res_to_mirror_name.empty() && craft->game_res_to_mirror_max > 0) {
        wgo()->SetParam(craft->game_res_to_mirror_name, progress * craft->game_res_to_mirror_max);
    }
    if (progress < 1) {
        FastRedrawWhileInProgress();
        return false;
    }
    FinishCurrentCraft();
    return true;
}

bool CraftComponent::GetCraftCoeffForPlayer(float& k) const {
    k = 1;
    // While the station is being removed any tool will do, at a coefficient of 1.
    if (wgo()->is_removing()) return true;
    const Def<ItemDefinition> tool = WorkToolOf(*MainGame::me->player);
    const std::optional<float> suits =
        wgo()->obj_def->tool_actions.GetToolK(tool ? tool->type : ItemType::None);
    // A tool coefficient of 0.5 and an efficiency of 2 give 1. For a tool that doesn't suit, k is
    // 0 and the result is false.
    k = suits.value_or(0) * (tool ? tool->efficiency : 1);
    return suits.has_value();
}

bool CraftComponent::CanSpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time) const {
    return _run && player_wgo->energy() >= EnergyOfStep(*_run->craft, wgo(), player_wgo, delta_time);
}

bool CraftComponent::TrySpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time) {
    // Takes the same price that CanSpendPlayerEnergy compares with, but needs a run to be there,
    // which DoAction has checked.
    return PlayerOf(player_wgo).TrySpendEnergy(EnergyOfStep(*_run->craft, wgo(), player_wgo, delta_time));
}

void CraftComponent::SpendPlayerSanity(Ref<WorldGameObject> player_wgo, float delta_time) {
    const float share = ShareOfStep(*_run->craft, wgo(), delta_time);
    PlayerOf(player_wgo).SpendSanity(_run->craft->sanity.EvaluateFloat(wgo()) * share);
}

void CraftComponent::SetWorkerPausedMode(bool paused) {
    // The bubble is redrawn only if the mode really changes, so repeated calls cost nothing.
    if (_run && std::exchange(_run->worker_is_paused, paused) != paused) wgo()->RedrawBubble();
}

void CraftComponent::ShowWorkerWithoutTool() {
    if (const Ref<WorldGameObject> zombie = wgo()->linked_worker())
        zombie->components().character().SetNoWorkerTool();
}

void CraftComponent::FastRedrawWhileInProgress() { wgo()->custom_drawers().FastRedraw(); }
