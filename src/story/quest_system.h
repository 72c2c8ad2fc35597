#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "story/quest_definition.h"

// A quest that the player has begun. It goes on by its own copy of the definition.
class QuestState {
public:
    enum class State : int { Failed = -1, InProgress, Succeeded };

    QuestDefinition definition;
    std::int64_t start_time = 0;
    State state = State::InProgress;

    FIELDS(QuestState, definition, start_time, state)
};
ENUM(QuestState::State, Failed, InProgress, Succeeded);

// The quests of a game: those that run and those that have ended. Whatever happens in the game is told to it
// as a key, such as "use_item_bread", and it starts and ends the quests that wait for that.
class QuestSystem {
public:
    void CheckKeyQuests(const std::string& key);

private:
    std::vector<std::string> _failed_quests;
    std::vector<std::string> _succed_quests;
    std::vector<QuestState> _currnet_quests;
    std::vector<std::string> _executed_quests;
    bool ending_quests_in_progress = false;
    bool starting_quests_in_progress = false;

    FIELDS(QuestSystem, _failed_quests, _succed_quests, _currnet_quests, _executed_quests,
           ending_quests_in_progress, starting_quests_in_progress)
};
