#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/audio/playlist.h"
#include "engine/audio/voice.h"

namespace engine {

// All that sounds. Sounds are played by the name of their group, see SoundGroup::Find. One that is missing
// plays nothing.
class Audio {
public:
    // Plays one sound of a group, or the wanted one. Answers none when nothing plays.
    static Ref<Voice> Play(const std::string& group, float volume = 1, const std::string& wanted = "");
    // The same, but a loop that plays already gets a second voice.
    static Ref<Voice> PlayApart(const std::string& group, float volume = 1);
    // The same from a place in the world: softer and to the side, as it lies from the Listener.
    static Ref<Voice> PlayAt(glm::vec2 position, const std::string& group, float volume = 1);
    // Plays a sound that belongs to no group.
    static Ref<Voice> Play(const Shared<Sound>& sound, Channel channel, float volume, float pitch);

    // The volume of a whole group, now and for what is still to come.
    static void SetGroupVolume(const std::string& group, float volume) { FadeGroup(group, volume, 0); }
    static void FadeGroup(const std::string& group, float volume, float seconds);
    static void StopGroup(const std::string& group);

    static Playlist& GetPlaylist(const std::string& name);
    static void StopPlaylists();

    static Mixer& mixer();

    // Where in the world the ears are. Without a place all sounds are near.
    static void HearFrom(std::optional<glm::vec2> place);

    // From here on the player hears it. Until then, and without a sound device, all plays in silence.
    static void OpenDevice();
    // For the frame: goes on by these seconds.
    static void Update(float seconds);
    // What silence would have sounded like in this frame: 44100 pairs a second, for the left and right ear.
    static const std::vector<float>& heard();
};

}  // namespace engine
