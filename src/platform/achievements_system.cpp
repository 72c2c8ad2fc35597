/*
 * Counts successes of achievements when a story key comes by and tells the platform when one is
 * complete. CheckKeyQuests asks an index for the achievements that start with the key, raises
 * their counts and records those that reach their goal. The counts lie in two parallel lists,
 * which are part of the saved fields.
 */
#include "platform/achievements_system.h"

#include <algorithm>
#include <unordered_map>

#include "data/definitions/game_balance.h"
#include "data/definitions/parallel_lists.h"
#include "foundation/lists.h"
#include "platform/achievement_definition.h"
#include "platform/platform_specific.h"

TYPE(AchievementDefinition, QuestDefinition);
TYPE(AchievementsSystem);

namespace {

// Every key of the story comes by here, and few concern an achievement.
class Listeners {
public:
    // The index is built at the first call that finds a filled table, and again when the table's
    // size changes. The answer is a copy, so the caller's loop doesn't depend on the index.
    std::vector<Def<AchievementDefinition>> Of(const std::string& key) {
        const auto& table = GameBalance::me()->achievements_data;
        if (table.size() != _indexed) {
            _by_key.clear();
            for (const Def<AchievementDefinition>& achievement : table) Add(achievement);
            _indexed = table.size();
        }
        const auto found = _by_key.find(key);
        return found == _by_key.end() ? std::vector<Def<AchievementDefinition>>() : found->second;
    }

private:
    void Add(const Def<AchievementDefinition>& achievement) {
        for (const std::string& key : achievement->start_key) {
            auto& listeners = _by_key[key];
            // One achievement adds its keys in a row, so a look at the last entry is enough to
            // drop a key that it names twice.
            if (listeners.empty() || listeners.back() != achievement) listeners.push_back(achievement);
        }
    }

    std::unordered_map<std::string, std::vector<Def<AchievementDefinition>>> _by_key;
    std::size_t _indexed = 0;
};

engine::PerRun<Listeners> listeners;

}  // namespace

void AchievementsSystem::CheckKeyQuests(const std::string& key, int increment) {
    for (const Def<AchievementDefinition>& achievement : listeners->Of(key)) {
        if (IsCompleted(achievement->id) || !achievement->IsSucceed()) continue;
        // With a counter of 3 and steps of 1, the counts 1 and 2 go on and 3 completes it.
        if ((CountOf(achievement->id) += increment) < achievement->counter) continue;
        _completed_fully.push_back(achievement->id);
        PlatformSpecific::OnAchievementComplete(*achievement);
    }
}

bool AchievementsSystem::IsCompleted(const std::string& id) const { return Contains(_completed_fully, id); }

// The reference holds until the next new id, which may move the numbers in memory.
int& AchievementsSystem::CountOf(const std::string& id) {
    CutToShorter(_completed, _completed_n, "Achievements");
    const auto known = std::ranges::find(_completed, id);
    if (known != _completed.end()) return _completed_n[known - _completed.begin()];
    _completed.push_back(id);
    return _completed_n.emplace_back(0);
}
