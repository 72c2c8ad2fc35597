#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "story/quest_definition.h"

// A quest that the player has begun. It goes on by its own copy of the definition.
class QuestState {
public:
    enum class State : int { Failed = -1, InProgress, Succeeded };

    QuestDefinition definition;
    std::int64_t start_time = 0;
    State state = State::InProgress;

    // Draws the chance to fail, then the chance to succeed.
    State CheckQuestProgress();

    std::string ToKwCode() const { return {}; }
    void FromKwCode(const std::string&) {}
    void OnDeserialize() {}

private:
    bool _checking = false;  // a trigger that changes the player leads to another check

    FIELDS(QuestState, definition, start_time, state)
};
ENUM(QuestState::State, Failed, InProgress, Succeeded);

// The quests of a game: those that run and those that have ended. Whatever happens in the game is told to it
// as a key, such as "use_item_bread", and it starts and ends the quests that wait for that. Of several, the
// first starts first and the last ends first. Triggers, rewards and formulas may call it again.
class QuestSystem {
public:
    // Looks up which key starts which quests. Until then no key starts any.
    void InitQuestSystem();

    // Tells the achievements, starts the quests of this key and checks those that run. Answers whether one
    // has started.
    bool CheckKeyQuests(const std::string& key);
    // Ends the quests whose triggers hold.
    void CheckQuestsState();

    // Whatever its trigger says, and even when it runs already.
    void StartQuest(const QuestDefinition& quest);
    void ForceQuestEnd(const std::string& quest_id, bool succesfull_finish);

    bool IsQuestCurrent(const std::string& quest_id) const;
    bool IsQuestSucced(const std::string& quest_id) const;
    bool IsQuestFaild(const std::string& quest_id) const;
    // Whether it has ever started.
    bool CheckIfQuestWasExecuted(const std::string& quest_id) const;
    // Whether it runs, or has had its one time.
    bool IsQuestInUse(const QuestDefinition& quest) const;
    bool QuestScriptInProgress() const { return starting_quests_in_progress && ending_quests_in_progress; }
    // In the order of their starts.
    const std::vector<Shared<QuestState>>& GetCurrentQuests() const { return _currnet_quests; }

    // A start or an end is through, and the next one that waits may follow.
    void OnStartScriptFinished();
    void OnEndScriptFinished();

private:
    void FillQuestCheckDic();
    void ProcessNextStartingQuest();
    void ProcessNextEndingQuest();
    void EndQuest(const QuestState& quest);

    std::vector<std::string> _failed_quests;
    std::vector<std::string> _succed_quests;
    std::vector<Shared<QuestState>> _currnet_quests;
    std::vector<std::string> _executed_quests;
    bool ending_quests_in_progress = false;
    bool starting_quests_in_progress = false;

    std::unordered_map<std::string, std::vector<Def<QuestDefinition>>> _quests_by_staring_key;
    std::unordered_map<std::string, const char*> _stays_because;  // what the log has told of a quest
    std::vector<Shared<QuestState>> _ending_quests;
    std::vector<Def<QuestDefinition>> _quest_ready_to_start;

    FIELDS(QuestSystem, _failed_quests, _succed_quests, _currnet_quests, _executed_quests,
           ending_quests_in_progress, starting_quests_in_progress)
};
