#pragma once

#include <optional>
#include <string>

#include "engine/audio/mixer.h"
#include "engine/audio/sound_bank.h"
#include "engine/audio/sound_feed.h"
#include "engine/core/glide.h"

namespace engine {

// Plays long sounds, one at a time: music, or the ambience of a place. A sound repeats until another one is
// played.
class Playlist {
public:
    explicit Playlist(PlaylistSettings settings);
    ~Playlist();
    Playlist(const Playlist&) = delete;
    Playlist& operator=(const Playlist&) = delete;

    // Plays the group that it played last, at first its own.
    void Start() { Play(sound_); }
    void Play(const std::string& group);
    bool playing() const { return feed_.has_value(); }
    const std::string& sound() const { return sound_; }

    void FadeTo(float volume, float seconds) { volume_.To(volume, seconds); }
    // It then has the volume again that it began with.
    void Stop();

    // For the frame: goes on by these seconds.
    void Update(float seconds, const Mixer& mixer);

private:
    PlaylistSettings settings_;
    std::string sound_;
    Glide volume_;
    unsigned source_ = 0;
    unsigned filter_ = 0;
    std::optional<SoundFeed> feed_;
};

}  // namespace engine
