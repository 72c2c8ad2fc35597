#include "data/game_logics.h"

TYPE(LogicData);
TYPE(GameLogics);
