#pragma once

#include "story/quest_definition.h"

// A quest whose only reward is the honour.
class AchievementDefinition : public QuestDefinition {
public:
    int counter = 1;  // how often it has to succeed

    FIELDS(AchievementDefinition, counter)
};
