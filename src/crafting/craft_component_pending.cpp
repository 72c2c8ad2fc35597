// What is declared and not built yet.
// clang-format off
#include "crafting/craft_component.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto CraftComponent::Craft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item , const MultiqualityIds& multiquality_ids , const OverrideNeeds& override_needs , bool ignore_crafts_list , int amount ) -> bool { PENDING("CraftComponent::Craft"); return {}; }
auto CraftComponent::CraftAsPlayer(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item , const MultiqualityIds& multiquality_ids , const OverrideNeeds& override_needs , bool ignore_crafts_list , int amount ) -> bool { PENDING("CraftComponent::CraftAsPlayer"); return {}; }
auto CraftComponent::AddUsedItems(const std::vector<ItemPtr>& items) -> void { PENDING("CraftComponent::AddUsedItems"); }
auto CraftComponent::End() -> void { PENDING("CraftComponent::End"); }
auto CraftComponent::Cancel() -> void { PENDING("CraftComponent::Cancel"); }
auto CraftComponent::StartRemovalCraft(const Def<CraftDefinition>& craft) -> void { PENDING("CraftComponent::StartRemovalCraft"); }
auto CraftComponent::CancelRemovalCraft() -> void { PENDING("CraftComponent::CancelRemovalCraft"); }
auto CraftComponent::FillCraftsList() -> void { PENDING("CraftComponent::FillCraftsList"); }
// The result is 0 and not a negative number, so a caller can't tell it from a real first index.
auto CraftComponent::craft_index() const -> int { PENDING("CraftComponent::craft_index"); return {}; }
// A null handle is not an empty inventory: it has to be tested before it is dereferenced.
auto CraftComponent::used_multi_inventory() const -> Shared<MultiInventory> { PENDING("CraftComponent::used_multi_inventory"); return {}; }
// False keeps ReallyUpdateComponent from trying the queue on its own, and leaves OnWorkAction in
// DoAction to the steps of a player.
auto CraftComponent::HasLinkedWorker() const -> bool { PENDING("CraftComponent::HasLinkedWorker"); return {}; }
auto CraftComponent::GetDropBos(Ref<WorldGameObject> target_obj ) const -> glm::vec2 { PENDING("CraftComponent::GetDropBos"); return {}; }
auto CraftComponent::EnqueueCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids, int amount, bool can_use_player_inventory) -> void { PENDING("CraftComponent::EnqueueCraft"); }
// The zero value of a bool means "not empty" here, so it sends a caller on to look for an entry.
auto CraftComponent::IsCraftQueueEmpty() -> bool { PENDING("CraftComponent::IsCraftQueueEmpty"); return {}; }
// Null stands for "nothing can start now". TryStartCraftFromQueue returns on it before any count
// is lowered.
auto CraftComponent::CanStartCraftFromQueue(bool use_player_inventory) -> Shared<CraftQueueItem> { PENDING("CraftComponent::CanStartCraftFromQueue"); return {}; }
auto CraftComponent::TryStartCraftFromQueue(bool can_use_player_inventory) -> void { PENDING("CraftComponent::TryStartCraftFromQueue"); }
auto CraftComponent::UpdateAllCrafts(float delta_time) -> void { PENDING("CraftComponent::UpdateAllCrafts"); }
auto CraftComponent::ClearCraftsListOnGameStart() -> void { PENDING("CraftComponent::ClearCraftsListOnGameStart"); }
auto CraftComponent::ReallyUpdateComponent(float delta_time) -> void { PENDING("CraftComponent::ReallyUpdateComponent"); }
// False says only that this step did not finish the craft. It does not tell a refused step from
// one that merely moved the progress.
auto CraftComponent::DoAction(Ref<WorldGameObject> crafter, float delta_time) -> bool { PENDING("CraftComponent::DoAction"); return {}; }
// k is left as it came, so a caller has to set it beforehand, as DoAction does with 1.
auto CraftComponent::GetCraftCoeffForPlayer(float& k) const -> bool { PENDING("CraftComponent::GetCraftCoeffForPlayer"); return {}; }
auto CraftComponent::CanSpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time) const -> bool { PENDING("CraftComponent::CanSpendPlayerEnergy"); return {}; }
// DoAction stops on false before sanity is spent or progress moves, so a step that can't be paid
// leaves the progress as it was.
auto CraftComponent::TrySpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time) -> bool { PENDING("CraftComponent::TrySpendPlayerEnergy"); return {}; }
auto CraftComponent::SpendPlayerSanity(Ref<WorldGameObject> player_wgo, float delta_time) -> void { PENDING("CraftComponent::SpendPlayerSanity"); }
// WorkByZombie calls this with false when the wait of a paused worker is over, just before it
// tries to finish the craft again.
auto CraftComponent::SetWorkerPausedMode(bool paused) -> void { PENDING("CraftComponent::SetWorkerPausedMode"); }
auto CraftComponent::FastRedrawWhileInProgress() -> void { PENDING("CraftComponent::FastRedrawWhileInProgress"); }
// DoAction calls this once progress reaches 1 and touches no member afterwards, and WorkByTime
// holds a Ref to the component around the step. Both thus allow for the component being gone when
// this returns.
auto CraftComponent::FinishCurrentCraft() -> void { PENDING("CraftComponent::FinishCurrentCraft"); }
auto CraftComponent::ShowSurveyCompleteWindow(const CraftDefinition& craft) -> void { PENDING("CraftComponent::ShowSurveyCompleteWindow"); }
auto CraftComponent::ProcessFinishedCraft() -> void { PENDING("CraftComponent::ProcessFinishedCraft"); }
// The list is empty whatever do_not_really_drop says, so a loop over it does nothing.
auto CraftComponent::DropMultiqualityOutput(bool do_not_really_drop) -> std::vector<ItemPtr> { PENDING("CraftComponent::DropMultiqualityOutput"); return {}; }
auto CraftComponent::DropDurItem() -> void { PENDING("CraftComponent::DropDurItem"); }
auto CraftComponent::has_visible_crafts() const -> bool { PENDING("CraftComponent::has_visible_crafts"); return {}; }
auto CraftComponent::CanInteractCraft() const -> bool { PENDING("CraftComponent::CanInteractCraft"); return {}; }
auto CraftComponent::PlayerCanWork() -> bool { PENDING("CraftComponent::PlayerCanWork"); return {}; }
auto CraftComponent::GetCraftAnmountCounter() const -> int { PENDING("CraftComponent::GetCraftAnmountCounter"); return {}; }
auto CraftComponent::RemoveBubble() -> void { PENDING("CraftComponent::RemoveBubble"); }
auto CraftComponent::Interact(Ref<WorldGameObject> who, float delta_time) -> bool { PENDING("CraftComponent::Interact"); return {}; }
auto CraftComponent::UnprepareForInteraction() -> void { PENDING("CraftComponent::UnprepareForInteraction"); }
auto CraftComponent::RefreshComponentBubbleData(bool show_interaction_buttons) -> void { PENDING("CraftComponent::RefreshComponentBubbleData"); }
// The record holds what the type's own initialisers give. Nothing of the run or the queue is
// copied into it.
auto CraftComponent::GetSerializedCraftComponent() const -> SerializableWGO::SerializableCraft { PENDING("CraftComponent::GetSerializedCraftComponent"); return {}; }
auto CraftComponent::DeserializeCraftComponent(const SerializableWGO::SerializableCraft& data) -> void { PENDING("CraftComponent::DeserializeCraftComponent"); }
// Null is a result that RestoreRun handles: it then sets up no run.
auto CraftComponent::DeserializeCraftDefinition(const std::string& craft_id) -> Def<CraftDefinition> { PENDING("CraftComponent::DeserializeCraftDefinition"); return {}; }
auto CraftComponent::StartComponent() -> void { PENDING("CraftComponent::StartComponent"); }
auto CraftComponent::UpdateEnableState(ObjectDefinition::ObjType obj_type) -> void { PENDING("CraftComponent::UpdateEnableState"); }
auto CraftComponent::OnEnabled() -> void { PENDING("CraftComponent::OnEnabled"); }
auto CraftComponent::OnDisabled() -> void { PENDING("CraftComponent::OnDisabled"); }
// TryStartCraftFromQueue lowers the count of the entry before this call, so a start that ends at
// once and reads the queue again finds the new count. The supplies it passes were found
// beforehand, against the same inventories.
auto CraftComponent::CraftReally(const CraftSupplies& supplies) -> void { PENDING("CraftComponent::CraftReally"); }
auto CraftComponent::BeginRun(const Def<CraftDefinition>& craft, int amount) -> void { PENDING("CraftComponent::BeginRun"); }
auto CraftComponent::StockStation() -> void { PENDING("CraftComponent::StockStation"); }
auto CraftComponent::PutIntoStation(const std::vector<ItemPtr>& changes) -> void { PENDING("CraftComponent::PutIntoStation"); }
auto CraftComponent::WearTool(float share) -> void { PENDING("CraftComponent::WearTool"); }
auto CraftComponent::GiveUsedItemsBack() -> void { PENDING("CraftComponent::GiveUsedItemsBack"); }
auto CraftComponent::ForgetRun() -> void { PENDING("CraftComponent::ForgetRun"); }
// DeserializeCraftComponent calls this without asking whether the component is listed already, so
// a repeated call has to be harmless.
auto CraftComponent::Join() -> void { PENDING("CraftComponent::Join"); }
auto CraftComponent::Leave() -> void { PENDING("CraftComponent::Leave"); }
auto CraftComponent::WorkByTime(float delta_time) -> void { PENDING("CraftComponent::WorkByTime"); }
auto CraftComponent::WorkByZombie(float delta_time) -> void { PENDING("CraftComponent::WorkByZombie"); }
auto CraftComponent::ShowWorkerWithoutTool() -> void { PENDING("CraftComponent::ShowWorkerWithoutTool"); }
auto CraftComponent::GiveOutputs() -> bool { PENDING("CraftComponent::GiveOutputs"); return {}; }
auto CraftComponent::StoreWorkersOutputs() -> bool { PENDING("CraftComponent::StoreWorkersOutputs"); return {}; }
auto CraftComponent::RollOutputs(Ref<WorldGameObject> character) -> std::vector<ItemPtr> { PENDING("CraftComponent::RollOutputs"); return {}; }
auto CraftComponent::ChangeStation() -> void { PENDING("CraftComponent::ChangeStation"); }
auto CraftComponent::ReturnBorrowedItems() -> void { PENDING("CraftComponent::ReturnBorrowedItems"); }
auto CraftComponent::ReturnSurveyedItem() -> void { PENDING("CraftComponent::ReturnSurveyedItem"); }
auto CraftComponent::StrikeOffRepetition() -> void { PENDING("CraftComponent::StrikeOffRepetition"); }
auto CraftComponent::ChangeFirstItem() -> void { PENDING("CraftComponent::ChangeFirstItem"); }
auto CraftComponent::StartFollowUp(const std::string& craft_id) -> void { PENDING("CraftComponent::StartFollowUp"); }
auto CraftComponent::CraftingItemEntry() const -> Shared<BubbleWidgetItemData> { PENDING("CraftComponent::CraftingItemEntry"); return {}; }
// Not const, unlike CraftingItemEntry: looking at the queue can change it, as IsCraftQueueEmpty
// removes entries while it answers.
auto CraftComponent::QueuedItemEntry() -> Shared<BubbleWidgetItemData> { PENDING("CraftComponent::QueuedItemEntry"); return {}; }
// An empty string is the "no prompt" value, so a caller can test it with empty().
auto CraftComponent::InteractionPrompt() const -> std::string { PENDING("CraftComponent::InteractionPrompt"); return {}; }
// Called only where data.is_crafting is set, and after the old run, follow-up and stray items have
// been cleared, so it need not clear them itself.
auto CraftComponent::RestoreRun(const SerializableWGO::SerializableCraft& data) -> void { PENDING("CraftComponent::RestoreRun"); }
