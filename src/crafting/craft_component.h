#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "crafting/craft_needs.h"
#include "crafting/craft_queue_item.h"
#include "crafting/craft_run.h"
#include "game/saves/serializable_wgo.h"
#include "world/world_game_object_component.h"

class BubbleWidgetItemData;
class CraftDefinition;
class CraftSupplies;
class MultiInventory;

// The part of a world object that makes things: its recipes, the craft in progress and those that wait. A run
// takes the needs of all its repetitions when it starts and keeps them on a list; each finished repetition
// strikes its share off, and whatever ends the run early gives the rest back. The progress, from 0 to 1, is
// the station's own; it grows by the player's work, a zombie's, or by time.
class CraftComponent : public WorldGameObjectComponent {
public:
    static constexpr float DROP_OFFSET = 48;                          // pixels
    static constexpr float AUTO_CRAFT_RECALC_PERIOD = 0.5f;           // seconds, as the next two
    static constexpr float TIME_BETWEEN_TRIES_TO_START_CRAFT = 1;     // of a zombie whose queue lacks goods
    static constexpr float TIME_BETWEEN_TRIES_TO_CONTINUE_CRAFT = 1;  // of one whose storages are full

    std::vector<Def<CraftDefinition>> crafts;  // what the station offers
    Ref<WorldGameObject> other_obj;            // who works: the player, the zombie, or the station itself
    std::vector<Shared<CraftQueueItem>> craft_queue;

    bool is_crafting() const { return static_cast<bool>(_run); }
    Def<CraftDefinition> current_craft() const { return _run ? _run->craft : nullptr; }
    // Repetitions that are left, with the one in progress.
    int craft_amount() const { return _run ? _run->amount : 0; }

    // ---- Starting and ending (craft_component.cpp). A refused start changes nothing. ----

    // The particular item is the very thing to work on: a part of a body, a stone for a grave. A craft in
    // progress makes way and gives its goods back.
    virtual bool Craft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item = nullptr,
                       const MultiqualityIds& multiquality_ids = {}, const OverrideNeeds& override_needs = {},
                       bool ignore_crafts_list = false, int amount = 1);
    // The same from the player's goods, but only at a station that has nothing to do.
    bool CraftAsPlayer(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item = nullptr,
                       const MultiqualityIds& multiquality_ids = {}, const OverrideNeeds& override_needs = {},
                       bool ignore_crafts_list = false, int amount = 1);
    // Logs that the station has no such recipe, and which ones it has.
    void ReportNotOffered(const std::string& craft_id) const;
    // Goods that somebody else has taken for the craft in progress; they come back if it is given up.
    void AddUsedItems(const std::vector<ItemPtr>& items);
    const std::vector<ItemPtr>& used_items() const { return _run ? _run->used_items : _stray_items; }
    // Goes on to the next repetition, or to the queue.
    virtual void End();
    // Gives up the whole run, and drops what it has not used yet.
    virtual void Cancel();

    // Takes the place of all that the station does or waits for, and sends its zombie away.
    void StartRemovalCraft(const Def<CraftDefinition>& craft);
    void CancelRemovalCraft();

    // Whether the station can hold what so many repetitions put into it.
    bool HasRoomFor(const CraftDefinition& craft, int amount = 1) const;
    void FillCraftsList();
    // The place of the craft in progress among the station's recipes, or -1.
    int craft_index() const;
    // What the player has last chosen here.
    const std::string& last_craft_id() const {
        return _cur_last_craft_slot == 1 ? _last_craft_id_2 : _last_craft_id;
    }
    // The inventories that the crafter takes from.
    Shared<MultiInventory> used_multi_inventory() const;
    bool HasLinkedWorker() const;
    // A place beside a character; by default the player.
    glm::vec2 GetDropBos(Ref<WorldGameObject> target_obj = nullptr) const;

    // ---- The queue (craft_component_queue.cpp) ----

    // Adds to the entry of this recipe, if there is one.
    virtual void EnqueueCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids,
                              int amount, bool can_use_player_inventory);
    // Also drops the entries whose recipe no longer exists.
    bool IsCraftQueueEmpty();
    // The first entry for which there is enough and whose condition holds, or none.
    Shared<CraftQueueItem> CanStartCraftFromQueue(bool use_player_inventory);
    void TryStartCraftFromQueue(bool can_use_player_inventory);

    // ---- Work (craft_component_work.cpp) ----

    // Lets zombies and time work at all stations, in the order in which they came.
    static void UpdateAllCrafts(float delta_time);
    static void ClearCraftsListOnGameStart();
    void ReallyUpdateComponent(float delta_time);
    // One step of work. Answers whether it has finished a repetition.
    bool DoAction(Ref<WorldGameObject> crafter, float delta_time) override;
    // How fast the player works here with his tool; false when that does nothing here.
    bool GetCraftCoeffForPlayer(float& k) const;
    bool CanSpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time) const;
    bool TrySpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time);
    void SpendPlayerSanity(Ref<WorldGameObject> player_wgo, float delta_time);
    // A zombie pauses while the storages have no room for what it has made.
    bool worker_is_paused() const { return _run && _run->worker_is_paused; }
    void SetWorkerPausedMode(bool paused);
    void FastRedrawWhileInProgress();

    // ---- Completion (craft_component_finish.cpp) ----

    // A survey first shows what was found, and is completed by the player's answer.
    void FinishCurrentCraft();
    void ShowSurveyCompleteWindow(const CraftDefinition& craft);
    void ProcessFinishedCraft();
    // The outputs in a quality drawn by the craft's chances.
    std::vector<ItemPtr> DropMultiqualityOutput(bool do_not_really_drop);
    // Gives the worn tool back, unless it has broken.
    void DropDurItem();

    // ---- The player at the station (craft_component_bubble.cpp) ----

    bool has_visible_crafts() const;
    bool CanInteractCraft() const;
    bool PlayerCanWork();
    // How many are still to be made, as the bubble shows it.
    int GetCraftAnmountCounter() const;
    void RemoveBubble();
    bool Interact(Ref<WorldGameObject> who, float delta_time) override;
    void UnprepareForInteraction() override;
    void RefreshComponentBubbleData(bool show_interaction_buttons) override;

    // ---- In a save (craft_component_save.cpp) ----

    SerializableWGO::SerializableCraft GetSerializedCraftComponent() const;
    void DeserializeCraftComponent(const SerializableWGO::SerializableCraft& data);
    // A plain recipe or a building recipe.
    static Def<CraftDefinition> DeserializeCraftDefinition(const std::string& craft_id);

    // ---- As one of the parts of a world object ----

    void StartComponent() override;
    void UpdateEnableState(ObjType obj_type) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool destroyed() const { return !wgo() || wgo()->is_removed(); }
    // Takes what was found for a craft and begins it.
    void CraftReally(const CraftSupplies& supplies);
    void BeginRun(CraftRun run);
    void StockStation();
    // Entries with a count below 1 are taken out. What doesn't fit is dropped.
    void PutIntoStation(const std::vector<ItemPtr>& changes);
    // Drops what the run still holds, and takes out of the station what it has put in.
    void GiveUsedItemsBack();

    void Join();
    void Leave();
    void WorkByTime(float delta_time);
    void WorkByZombie(float delta_time);
    void ShowWorkerWithoutTool();

    // False when a zombie has to wait for room.
    bool GiveOutputs();
    bool StoreWorkersOutputs();
    std::vector<ItemPtr> RollOutputs();
    void ChangeStation();
    void ReturnBorrowedItems();
    void ReturnSurveyedItem();
    void ChangeFirstItem();
    void AwaitFollowUp(const std::string& craft_id);
    void StartFollowUp();

    Shared<BubbleWidgetItemData> CraftingItemEntry() const;
    Shared<BubbleWidgetItemData> QueuedItemEntry();
    std::string InteractionPrompt() const;
    void RestoreRun(const SerializableWGO::SerializableCraft& data);

    Shared<CraftRun> _run;              // none when the station is idle
    std::string _follow_up;             // the recipe that begins in a moment, before all others
    double _follow_up_time = 0;         // when it does
    std::vector<ItemPtr> _stray_items;  // of a saved run whose recipe no longer exists

    int _cur_last_craft_slot = 0;
    std::string _last_craft_id;
    std::string _last_craft_id_2;

    int _queue_depth = 0;   // of the calls that start from the queue, one inside the other
    int _queue_starts = 0;  // since the outermost began

    Fresh<std::size_t> _place;  // in the list of all crafts, from 1 on
    float _time_worker_tried_to_start_craft = 0;
    float _time_worker_tried_to_continue_craft = 0;
};
