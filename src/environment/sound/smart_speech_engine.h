#pragma once

#include <cstdint>
#include <vector>

#include "engine/audio/audio_source.h"
#include "environment/sound/voice_id.h"
#include "foundation/text/engine_words.h"

// Nobody speaks words: while a bubble writes its text, the speaker's voice blips. The blips take turns on the
// audio sources of its object and below.
class SmartSpeechEngine : public engine::Component {
public:
    struct AudioClipDefinition {
        Shared<engine::Sound> audio;
        float volume = 1;

        FIELDS(AudioClipDefinition, audio, volume)
    };

    struct VoiceDefinition {
        VoiceID id = VoiceID::None;
        float min_period = 0.13f;  // between two blips, at pitch 1
        float volume = 1;
        float pitch = 1;
        std::vector<AudioClipDefinition> sounds;

        // Whether the last blip is long enough ago; then this one counts as the last.
        bool IsAvailableToPlay();
        // Any but the last one.
        const AudioClipDefinition& PickClip();

    private:
        double _last_time_played = 0;
        int prev_random = -1;

        FIELDS(VoiceDefinition, id, min_period, volume, pitch, sounds)
    };

    std::vector<VoiceDefinition> voices;

    static Ref<SmartSpeechEngine> me();
    void Init();
    // One blip, if the voice is ready for one.
    void PlayVoiceSound(VoiceID voice_id, float volume = 1);
    // Blips for so many seconds. A new series takes the place of a running one, which never calls back.
    void PlayVoiceSeries(VoiceID voice_id, float length, Callback<> on_series_finished = nullptr);
    void PlaySound(int channel_number, const AudioClipDefinition& sound, float voice_volume, float pitch);

    void Update() override;

private:
    std::vector<Ref<engine::AudioSource>> _audio_sources;
    std::vector<std::uint32_t> _audio_queue;  // the number of the last blip on each
    std::uint32_t _cur_audio_qn = 0;
    bool _playing_series = false;
    VoiceID _playing_series_id = VoiceID::None;
    double _playing_series_end_time = 0;
    Callback<> _on_series_finished;

    FIELDS(SmartSpeechEngine, voices)
};
