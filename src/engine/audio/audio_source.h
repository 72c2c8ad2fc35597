#pragma once

#include "engine/audio/audio.h"
#include "engine/scene/component.h"

namespace engine {

// Plays one sound at a time, of the speech channel unless told otherwise.
class AudioSource : public Component {
public:
    Shared<Sound> sound;
    Channel channel = Channel::Speech;
    float volume = 1;
    float pitch = 1;

    // Starts the sound anew, with the values above.
    void Play();
    void Stop();
    bool playing() const { return *voice_ && (*voice_)->playing(); }

    void OnDisable() override { Stop(); }

private:
    Fresh<Ref<Voice>> voice_;

    FIELDS(AudioSource, sound, channel, volume, pitch)
};

}  // namespace engine
