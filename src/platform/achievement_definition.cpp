/*
 * Declares AchievementDefinition to the engine as a type derived from QuestDefinition.
 */
#include "platform/achievement_definition.h"

TYPE(AchievementDefinition, QuestDefinition);
