// What is declared and not built yet.
// clang-format off
#include "environment/smart_speech_engine.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the speech methods bodies that pass a name to PENDING and do nothing else: no clip is
// chosen, no source plays and no series is kept.
TYPE(SmartSpeechEngine::AudioClipDefinition);
TYPE(SmartSpeechEngine::VoiceDefinition);
TYPE(SmartSpeechEngine);
auto SmartSpeechEngine::VoiceDefinition::IsAvailableToPlay() -> bool { PENDING("VoiceDefinition::IsAvailableToPlay"); return {}; }
// The result is a reference, and {} would tie it to a temporary that dies on return, so past
// PENDING this throws instead.
auto SmartSpeechEngine::VoiceDefinition::PickClip() -> const AudioClipDefinition& { PENDING("VoiceDefinition::PickClip"); throw std::logic_error("not built yet"); }
auto SmartSpeechEngine::me() -> Ref<SmartSpeechEngine> { PENDING("SmartSpeechEngine::me"); return {}; }
auto SmartSpeechEngine::Init() -> void { PENDING("SmartSpeechEngine::Init"); }
auto SmartSpeechEngine::PlayVoiceSound(VoiceID voice_id, float volume ) -> void { PENDING("SmartSpeechEngine::PlayVoiceSound"); }
// The callback is dropped uncalled, so code that waits for the end of a series isn't told of it
// here.
auto SmartSpeechEngine::PlayVoiceSeries(VoiceID voice_id, float length, Callback<> on_series_finished ) -> void { PENDING("SmartSpeechEngine::PlayVoiceSeries"); }
auto SmartSpeechEngine::PlaySound(int channel_number, const AudioClipDefinition& sound, float voice_volume, float pitch) -> void { PENDING("SmartSpeechEngine::PlaySound"); }
auto SmartSpeechEngine::Update() -> void { PENDING("SmartSpeechEngine::Update"); }
