#include "story/quest_system.h"

#include "engine/core/log.h"

TYPE(QuestState);
TYPE(QuestSystem);

void QuestSystem::CheckKeyQuests(const std::string&) { PENDING("start and end quests on this key"); }
