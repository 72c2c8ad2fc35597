#pragma once

#include <string>
#include <vector>

#include "engine/audio/mixer.h"
#include "engine/audio/sound.h"

namespace engine {

// Sounds that are played by one name.
struct SoundGroup {
    std::string id;
    std::vector<std::string> sounds;
    Channel channel = Channel::Sfx;
    float volume = 1;
    // Repeats until it is stopped; started again it goes on as it is, but each place has its own.
    bool loop = false;
    // One more than these ends the oldest.
    std::int32_t at_once = 8;

    // The group of this name: from the table, or made of the files that are named so, "chop" or "chop_0",
    // "chop_1" and on. When there is neither it is empty, and the log says so once.
    static const SoundGroup& Find(const std::string& id);
    // Whether there is one.
    static bool Exists(const std::string& id);

    // The wanted one of its sounds, or any; none when it is empty.
    Shared<Sound> Pick(const std::string& wanted = "") const;

    FIELDS(SoundGroup, id, sounds, channel, volume, loop, at_once)
};

// What a player for long sounds starts with: the name of a group, and a volume.
struct PlaylistSettings {
    std::string id;
    std::string sound;
    float volume = 1;
    FIELDS(PlaylistSettings, id, sound, volume)
};

// The table "sounds", content/data/sounds.json: the groups whose files don't say it all, and the playlists.
class SoundBank : public Asset {
public:
    std::vector<SoundGroup> groups;
    std::vector<PlaylistSettings> playlists;
    FIELDS(SoundBank, groups, playlists)
};

}  // namespace engine
