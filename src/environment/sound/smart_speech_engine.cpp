/*
 * Plays short voice clips on the audio sources found below this object. PlayVoiceSound finds the
 * voice, lets its least period turn the request down, picks a clip and takes the source that was
 * started longest ago. A series asks for the same voice on each Update until its time is over, and
 * the least period spaces the clips. Timing uses the unscaled clock.
 */
#include "environment/sound/smart_speech_engine.h"

#include <algorithm>

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/scene.h"

using engine::Time;

TYPE(SmartSpeechEngine::AudioClipDefinition);
TYPE(SmartSpeechEngine::VoiceDefinition);
TYPE(SmartSpeechEngine, engine::Component);

bool SmartSpeechEngine::VoiceDefinition::IsAvailableToPlay() {
    // A higher pitch shortens the wait: a period of 0.2 at pitch 2 gives 0.1. A yes also books the
    // moment, so ask only when a clip is about to play.
    if (Time::unscaled_now() <= _last_time_played + min_period / pitch) return false;
    _last_time_played = Time::unscaled_now();
    return true;
}

const SmartSpeechEngine::AudioClipDefinition& SmartSpeechEngine::VoiceDefinition::PickClip() {
    const int count = static_cast<int>(sounds.size());
    // Adding less than a full round avoids the last clip when there are two or more: with 4 clips,
    // 3 plus 2 wraps to 1. `sounds` must not be empty.
    prev_random =
        prev_random < 0 ? engine::RandomInt(0, count) : (prev_random + engine::RandomInt(1, count)) % count;
    return sounds.at(prev_random);
}

Ref<SmartSpeechEngine> SmartSpeechEngine::me() {
    static Ref<SmartSpeechEngine> known;
    if (!known) known = engine::Scenes::FindComponent<SmartSpeechEngine>(engine::Among::All);
    return known;
}

void SmartSpeechEngine::Init() {
    const auto sources = object().GetComponentsInChildren<engine::AudioSource>(engine::Among::All);
    _audio_sources.assign(sources.begin(), sources.end());
    // One entry for each source, at the same index; 0 means not used yet.
    _audio_queue.assign(sources.size(), 0);
    _cur_audio_qn = 0;
}

void SmartSpeechEngine::PlayVoiceSound(VoiceID voice_id, float volume) {
    if (_audio_sources.empty()) Init();
    const auto voice = std::ranges::find(voices, voice_id, &VoiceDefinition::id);
    // IsAvailableToPlay comes last because it books the time, which a voice without clips
    // shouldn't do.
    if (voice == voices.end() || voice->sounds.empty() || !voice->IsAvailableToPlay()) return;
    // The lowest number was started longest ago. That source is taken even if it still plays.
    const auto longest_unused = std::ranges::min_element(_audio_queue) - _audio_queue.begin();
    PlaySound(static_cast<int>(longest_unused), voice->PickClip(), voice->volume * volume, voice->pitch);
}

void SmartSpeechEngine::PlaySound(int channel_number, const AudioClipDefinition& sound, float voice_volume,
                                  float pitch) {
    _audio_queue.at(channel_number) = ++_cur_audio_qn;
    engine::AudioSource& source = *_audio_sources.at(channel_number);
    source.sound = sound.audio;
    source.volume = sound.volume * voice_volume;
    source.pitch = pitch;
    source.Play();
}

void SmartSpeechEngine::PlayVoiceSeries(VoiceID voice_id, float length, Callback<> on_series_finished) {
    _playing_series = true;
    _playing_series_id = voice_id;
    _playing_series_end_time = Time::unscaled_now() + length;
    _on_series_finished = std::move(on_series_finished);
    PlayVoiceSound(voice_id);
}

void SmartSpeechEngine::Update() {
    if (!_playing_series) return;
    PlayVoiceSound(_playing_series_id);
    if (_playing_series_end_time >= Time::unscaled_now()) return;
    _playing_series = false;
    // The callback is taken out and the flag cleared before the call, so it can start a new series
    // that nothing here wipes afterwards.
    std::exchange(_on_series_finished, nullptr)();
}
