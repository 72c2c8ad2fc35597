#include "platform/achievements_system.h"

TYPE(AchievementsSystem);
