#include "story/quest_definition.h"

TYPE(QuestDefinition, BalanceBaseObject);
