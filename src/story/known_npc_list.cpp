#include "story/known_npc_list.h"

TYPE(KnownNPC);
TYPE(KnownNPC::TaskState);
TYPE(KnownNPCList);
