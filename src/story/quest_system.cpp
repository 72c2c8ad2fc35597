/*
 * Turns keys and triggers into starts and ends of quests. A key is looked up in a table built from
 * the balance data; quests that may start are queued, and each start finishes by taking the next
 * from the queue. Running quests are then asked for their progress, and finished ones move to a
 * second list that is emptied in the same chained way. Rewards, expressions and scripts can lead
 * back into these methods, so a quest enters or leaves the running list before its own scripts
 * run. InitQuestSystem must come before the first key, or the table is empty.
 */
#include "story/quest_system.h"

#include <algorithm>
#include <utility>

#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/drop_collect_gui.h"
#include "platform/achievements_system.h"
#include "story/quest_list_gui.h"
#include "world/world_game_object.h"

TYPE(QuestState);
TYPE(QuestSystem);

namespace {

// Dereferences the entries it looks at, so the list must hold no null; InitQuestSystem removes
// them from the running quests.
auto FindQuest(const std::vector<Shared<QuestState>>& quests, const std::string& id) {
    return std::ranges::find_if(quests, [&](const auto& quest) { return quest->definition.id == id; });
}

void RedrawQuestList() {
    if (GUIElements::me && GUIElements::me->quest_list) GUIElements::me->quest_list->Redraw();
}

void Pay(const GameRes& reward) {
    MainGame::me->player->AddToParams(reward);
    // AddToParams has already been given the whole reward; the loop only passes money and tech
    // points on to DropCollectGUI as well.
    for (const GameResAtom& atom : reward.ToAtomList()) {
        if (atom.type == "money") DropCollectGUI::OnMoneyCollected(atom.value);
        if (TechDefinition::IsTechPoint(atom.type))
            DropCollectGUI::OnDropCollected(Item::Make(atom.type, engine::ToInt(atom.value)));
    }
}

}  // namespace

QuestState::State QuestState::CheckQuestProgress() {
    // A check that comes in while the triggers below are being asked gets InProgress at once,
    // which stops endless recursion and leaves the verdict to the outer check.
    if (std::exchange(_checking, true)) return State::InProgress;
    // Failure is asked first: a quest for which both would hold ends as Failed, and IsSucceed is
    // not called.
    const State progress = definition.IsFailed()    ? State::Failed
                           : definition.IsSucceed() ? State::Succeeded
                                                    : State::InProgress;
    _checking = false;
    return progress;
}

void QuestSystem::InitQuestSystem() {
    std::erase(_currnet_quests, nullptr);  // of a damaged save
    FillQuestCheckDic();
}

void QuestSystem::FillQuestCheckDic() {
    _quests_by_staring_key.clear();
    for (const Def<QuestDefinition>& quest : GameBalance::me()->quests_data) {
        for (const std::string& key : quest->start_key) {
            auto& quests = _quests_by_staring_key[key];
            // A quest's keys are handled in one go, so a repeated key can only find the same quest
            // at the back. With the keys "a", "a" it is listed once under "a".
            if (quests.empty() || quests.back() != quest) quests.push_back(quest);
        }
    }
}

// ---- Starting ----

bool QuestSystem::CheckKeyQuests(const std::string& key) {
    MainGame::me->save->achievements->CheckKeyQuests(key);
    bool any_started = false;
    if (const auto waiting = _quests_by_staring_key.find(key); waiting != _quests_by_staring_key.end()) {
        for (const Def<QuestDefinition>& quest : waiting->second) {
            const char* reason = IsQuestInUse(*quest)            ? "it is under way or done"
                                 : !quest->IsReadyToStart(*this) ? "its start_trigger says no"
                                                                 : nullptr;
            // Logs a reason only when it differs from the last one for this quest. A null reason
            // is stored too, so a quest that could start and later stays again is logged anew.
            if (std::exchange(_stays_because[quest->id], reason) != reason && reason)
                LogInfo("quest ", quest->id, " stays: ", reason);
            if (reason) continue;
            LogInfo("quest added to starting list id = ", quest->id);
            _quest_ready_to_start.push_back(quest);
            any_started = true;
        }
        // Starting waits until the loop is over, so the quests of this key are all judged before
        // the first of them runs its scripts.
        ProcessNextStartingQuest();
    }
    // Runs even when no quest waits for the key, because what happened may have fulfilled a
    // running one.
    CheckQuestsState();
    return any_started;
}

void QuestSystem::ProcessNextStartingQuest() {
    // Holds back only while a start and an end are both marked as under way; the queue is then
    // taken up again by OnStartScriptFinished.
    if (_quest_ready_to_start.empty() || QuestScriptInProgress()) return;
    starting_quests_in_progress = true;
    const Def<QuestDefinition> quest = _quest_ready_to_start.front();
    _quest_ready_to_start.erase(_quest_ready_to_start.begin());
    StartQuest(*quest);
}

void QuestSystem::StartQuest(const QuestDefinition& quest) {
    LogInfo("Start Quest id = ", quest.id);
    // Listed before its scripts run, so they already find the quest current.
    // CheckIfQuestWasExecuted turns true only after them on a first start.
    _currnet_quests.emplace_back(Shared<QuestState>::Make())->definition = quest;
    quest.StartStartingScripts();
    if (!CheckIfQuestWasExecuted(quest.id)) _executed_quests.push_back(quest.id);
    OnStartScriptFinished();
    RedrawQuestList();
}

void QuestSystem::OnStartScriptFinished() {
    starting_quests_in_progress = false;
    ProcessNextStartingQuest();
}

// ---- Ending ----

void QuestSystem::CheckQuestsState() {
    // While a save is loaded, what they ask about may not be there yet.
    if (!MainGame::game_started) return;
    for (std::size_t i = 0; i < _currnet_quests.size();) {
        // Its triggers may start and end others, so it is held here and looked up again.
        const Shared<QuestState> quest = _currnet_quests[i];
        const QuestState::State progress = quest->CheckQuestProgress();
        if (progress == QuestState::State::InProgress) {
            // Only a quest that stays moves the index on. After B is taken out of A, B, C, index 1
            // already holds C. If erase finds nothing, the triggers have ended this quest
            // themselves, and it must not be ended twice.
            ++i;
        } else if (std::erase(_currnet_quests, quest)) {
            quest->state = progress;
            _ending_quests.push_back(quest);
        }
    }
    ProcessNextEndingQuest();
}

void QuestSystem::ProcessNextEndingQuest() {
    if (_ending_quests.empty() || QuestScriptInProgress()) return;
    ending_quests_in_progress = true;
    // Taken from the back: if A and then C were found finished, C ends first. The local holder
    // keeps the state alive once the list has let go of it.
    const Shared<QuestState> quest = std::move(_ending_quests.back());
    _ending_quests.pop_back();
    EndQuest(*quest);
}

void QuestSystem::ForceQuestEnd(const std::string& quest_id, bool succesfull_finish) {
    LogInfo("Force Quest end id = ", quest_id, ", succesfull_finish = ", succesfull_finish);
    const auto place = FindQuest(_currnet_quests, quest_id);
    if (place == _currnet_quests.end()) return LogInfo("Couldn't find quest to finish");
    // Copied before the erase, which may drop the last other reference while EndQuest still needs
    // the state.
    const Shared<QuestState> quest = *place;
    _currnet_quests.erase(place);
    quest->state = succesfull_finish ? QuestState::State::Succeeded : QuestState::State::Failed;
    EndQuest(*quest);
}

void QuestSystem::EndQuest(const QuestState& quest) {
    const QuestDefinition& definition = quest.definition;
    LogInfo("EndQuest #", definition.id, ", success = ", quest.state);
    if (quest.state == QuestState::State::Succeeded) {
        LogInfo("OnQuestSucceed ", definition.id);
        // Recorded before the reward and scripts, so a check they set off already sees the quest
        // as succeeded. A repeatable quest is added again each time.
        _succed_quests.push_back(definition.id);
        Pay(definition.rew_on_success_params);
        definition.ExpressionsSuccess();
        definition.StartSucceedScript();
    } else {
        LogInfo("OnQuestFailed ", definition.id);
        _failed_quests.push_back(definition.id);
        MainGame::me->player->AddToParams(definition.rew_on_fail_params);
        definition.ExpressionsFail();
        definition.StartFailedScript();
    }
    // Other finished quests that wait are ended inside this call, before this one sends its own
    // "quest_finished".
    OnEndScriptFinished();
    CheckKeyQuests("quest_finished");
    RedrawQuestList();
}

void QuestSystem::OnEndScriptFinished() {
    ending_quests_in_progress = false;
    ProcessNextEndingQuest();
}

// ---- Questions ----

bool QuestSystem::IsQuestCurrent(const std::string& quest_id) const {
    return FindQuest(_currnet_quests, quest_id) != _currnet_quests.end();
}

bool QuestSystem::IsQuestSucced(const std::string& quest_id) const {
    return Contains(_succed_quests, quest_id);
}

bool QuestSystem::IsQuestFaild(const std::string& quest_id) const {
    return Contains(_failed_quests, quest_id);
}

bool QuestSystem::CheckIfQuestWasExecuted(const std::string& quest_id) const {
    return Contains(_executed_quests, quest_id);
}

bool QuestSystem::IsQuestInUse(const QuestDefinition& quest) const {
    // A repeatable quest counts as in use only while it runs, however often it has ended.
    if (quest.one_time_quest && (IsQuestFaild(quest.id) || IsQuestSucced(quest.id))) return true;
    return IsQuestCurrent(quest.id);
}
