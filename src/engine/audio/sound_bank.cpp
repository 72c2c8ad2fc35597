#include "engine/audio/sound_bank.h"

#include <algorithm>
#include <map>

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/random.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

PerRun<std::map<std::string, SoundGroup>> known;

SoundGroup MakeGroup(const std::string& id) {
    if (const auto bank = Resources::Load<SoundBank>("sounds")) {
        for (const SoundGroup& group : bank->groups) {
            if (group.id == id) return group;
        }
    }
    SoundGroup group{.id = id};
    if (Resources::Load<Sound>(id)) group.sounds.push_back(id);
    for (int i = 0; Resources::Load<Sound>(Join(id, "_", i)); ++i) group.sounds.push_back(Join(id, "_", i));
    if (group.sounds.empty()) LogWarning("there is no sound \"", id, "\"");
    return group;
}

}  // namespace

TYPE(SoundGroup);
TYPE(PlaylistSettings);
TYPE(SoundBank, Asset);

bool SoundGroup::Exists(const std::string& id) {
    const auto bank = Resources::Load<SoundBank>("sounds");
    return (bank && std::ranges::find(bank->groups, id, &SoundGroup::id) != bank->groups.end()) ||
           Resources::Exists<Sound>(id) || Resources::Exists<Sound>(id + "_0");
}

const SoundGroup& SoundGroup::Find(const std::string& id) {
    const auto [entry, added] = known->try_emplace(id);
    if (added) entry->second = MakeGroup(id);
    return entry->second;
}

Shared<Sound> SoundGroup::Pick(const std::string& wanted) const {
    if (sounds.empty()) return nullptr;
    const bool has_it = std::ranges::find(sounds, wanted) != sounds.end();
    return Resources::Load<Sound>(has_it ? wanted : RandomOf(sounds));
}

}  // namespace engine
