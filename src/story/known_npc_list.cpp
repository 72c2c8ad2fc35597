/*
 * Keeps a record for each person met, with the state of his tasks. GetOrCreateNPC leads an id
 * through its aliases, then finds or adds the record, and quest states are set and read on the
 * record it returns. Records are stored under the id at the end of the aliases, so a search of
 * npcs by a raw id can miss them.
 */
#include "story/known_npc_list.h"

#include <algorithm>

#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/localized_label.h"
#include "platform/achievements_system.h"
#include "platform/stats.h"

TYPE(KnownNPC);
TYPE(KnownNPC::TaskState);
TYPE(KnownNPCList);

namespace {

constexpr std::string_view PLAYER = "player";
constexpr int LAST_IN_ORDER = 999999;

Def<ObjectDefinition> DefinitionOf(const std::string& npc_id) {
    return GameBalance::me()->GetDataOrNull<ObjectDefinition>(npc_id);
}

std::string FollowAliases(const std::string& npc_id) {
    std::vector<std::string> way{npc_id};
    while (const Def<ObjectDefinition> npc = DefinitionOf(way.back())) {
        if (npc->npc_alias.empty()) break;
        // Without this a circle would never end: with a -> b -> a the way is a, b when a turns up
        // again, and the id asked for is returned unchanged.
        if (Contains(way, npc->npc_alias)) {
            LogError("The aliases of the npc ", npc_id, " go in a circle");
            return npc_id;
        }
        way.push_back(npc->npc_alias);
    }
    return way.back();
}

}  // namespace

std::string KnownNPC::TaskState::GetTaskText() const {
    return LocalizedLabel::ColorizeTags(KwL::L("task_" + id), LocalizedLabel::TextColor::SpeechBubble);
}

int KnownNPC::sort_order() const {
    if (npc_id == PLAYER) return 0;
    const Def<ObjectDefinition> npc = DefinitionOf(npc_id);
    return npc ? npc->sort_n : LAST_IN_ORDER;
}

void KnownNPC::SetQuestState(const std::string& task_id, NPCTaskState state) {
    Stats::DesignEvent(engine::Join("Task:", task_id, ":", state));
    const auto task = std::ranges::find(tasks, task_id, &TaskState::id);
    if (task != tasks.end()) {
        task->state = state;
    } else {
        tasks.push_back({state, task_id});
    }
}

NPCTaskState KnownNPC::GetQuestState(const std::string& task_id) const {
    const auto task = std::ranges::find(tasks, task_id, &TaskState::id);
    return task != tasks.end() ? task->state : NPCTaskState::Unknown;
}

KnownNPC& KnownNPCList::GetOrCreateNPC(const std::string& npc_id) {
    const std::string id = FollowAliases(npc_id);
    // Tested on the end of the way, since an alias may name an id without a definition. The spare
    // record is emptied each time, so nothing written to it earlier comes back.
    if (id != PLAYER && !DefinitionOf(id)) return _nobody = {};
    // Searched anew at the end, because push_back may move the records and make an earlier
    // iterator invalid.
    const auto find = [&] { return std::ranges::find(npcs, id, &KnownNPC::npc_id); };
    if (find() == npcs.end()) {
        LogInfo("Adding new known npc: ", id);
        npcs.push_back({id});
        // "old man" gives the key "meet_old_man"; it is checked only when the record is new.
        std::string key = "meet_" + id;
        std::ranges::replace(key, ' ', '_');
        MainGame::me->save->achievements->CheckKeyQuests(key);
    }
    return *find();
}

// Stable, so people with equal numbers keep the order they had.
void KnownNPCList::Sort() { std::ranges::stable_sort(npcs, {}, &KnownNPC::sort_order); }
