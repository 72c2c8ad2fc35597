#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "story/npc_task_state.h"

// Somebody whom the player has met, with the tasks from him.
struct KnownNPC {
    struct TaskState {
        NPCTaskState state = NPCTaskState::Visible;
        std::string id;
        FIELDS(TaskState, state, id)
    };

    std::string npc_id;
    std::vector<TaskState> tasks;
    FIELDS(KnownNPC, npc_id, tasks)
};

// Everybody whom the player has met.
class KnownNPCList {
public:
    std::vector<KnownNPC> npcs;

    FIELDS(KnownNPCList, npcs)
};
