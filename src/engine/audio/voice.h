#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>

#include "engine/audio/mixer.h"
#include "engine/audio/sound_feed.h"
#include "engine/core/tracked.h"

namespace engine {

// A sound that plays. It is gone once it has ended, so keep it as a Ref.
class Voice : public Tracked {
public:
    // What it plays, and how.
    struct Settings {
        Shared<Sound> sound;
        std::shared_ptr<const SampleBuffer> samples;  // none for a long sound, which is read as it plays
        std::string group;                            // none for a single sound
        Channel channel = Channel::Sfx;
        float volume = 1;
        float pitch = 1;
        bool loop = false;
        std::optional<glm::vec2> position;  // none is heard alike everywhere
    };

    explicit Voice(Settings settings);
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    void SetVolume(float volume) { settings_.volume = volume; }
    void MoveTo(glm::vec2 position) { settings_.position = position; }
    // It is silent at once, and gone a moment later: a sound that is cut off clicks.
    void Stop();
    bool playing() const;
    bool gone() const;

    const std::string& group() const { return settings_.group; }
    Channel channel() const { return settings_.channel; }

    // For the frame: begins to play, reads on, and applies volume and place. `gain` is what group and channel
    // leave of it.
    void Start();
    void Proceed(float seconds, float gain, std::optional<glm::vec2> listener);
    // With a filter of the sound library as it is now.
    void Filter(unsigned filter);

private:
    // A loop that nobody hears rests where it is: it is neither read nor mixed.
    void Rest(bool rests);

    Settings settings_;
    unsigned source_ = 0;
    std::optional<SoundFeed> feed_;
    bool stopped_ = false;
    bool rests_ = false;
    float silence_ = 0;  // seconds of it until now
};

}  // namespace engine
