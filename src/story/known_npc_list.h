#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "story/npc_task_state.h"

// Somebody whom the player has met, with the tasks from him.
struct KnownNPC {
    struct TaskState {
        using State = NPCTaskState;

        State state = State::Visible;
        std::string id;

        // In the player's language, coloured for speech bubbles.
        std::string GetTaskText() const;

        FIELDS(TaskState, state, id)
    };

    std::string npc_id;  // of his object, or "player"
    std::vector<TaskState> tasks;

    // His place in the list of acquaintances; the player comes first.
    int sort_order() const;
    void SetQuestState(const std::string& task_id, NPCTaskState state);
    // Unknown for a task that was never set.
    NPCTaskState GetQuestState(const std::string& task_id) const;

    FIELDS(KnownNPC, npc_id, tasks)
};

// Everybody whom the player has met.
class KnownNPCList {
public:
    std::vector<KnownNPC> npcs;

    // The record of this person, or of whom he is an alias; from now on he is known. An id without a
    // definition gives an empty record that is not kept. The reference lasts until the next call.
    KnownNPC& GetOrCreateNPC(const std::string& npc_id);
    void Sort();

private:
    KnownNPC _nobody;

    FIELDS(KnownNPCList, npcs)
};
