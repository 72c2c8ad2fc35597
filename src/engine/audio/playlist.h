#pragma once

#include <list>
#include <string>

#include "engine/audio/mixer.h"
#include "engine/audio/sound_bank.h"
#include "engine/audio/voice.h"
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
    bool playing() const { return !voices_.empty() && voices_.back().playing(); }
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
    unsigned filter_ = 0;
    std::list<Voice> voices_;  // the last one plays, those before it were stopped
};

}  // namespace engine
