// What is declared and not built yet.
// clang-format off
#include "environment/smart_audio_engine.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "data/object_definition.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the audio methods bodies that pass their own name to PENDING and do nothing else, which
// lets callers link. No stub reads its arguments or touches a sound, a playlist or any kept state,
// so there is no order of calls to keep here. The same names have full bodies in
// environment/sound/smart_audio_engine.cpp, and a program may hold just one definition of each, so
// a stub has to go when its full body is linked in.
TYPE(SmartAudioSound);
TYPE(SmartAudioEngine);
// The text is typed by hand in each stub and the compiler doesn't compare it with the method, so a
// rename has to change both.
auto SmartAudioSound::SetSoundWeight(float weight) -> void { PENDING("SmartAudioSound::SetSoundWeight"); }
auto SmartAudioSound::Play() const -> void { PENDING("SmartAudioSound::Play"); }
auto SmartAudioSound::PlayWithFade() -> void { PENDING("SmartAudioSound::PlayWithFade"); }
auto SmartAudioSound::Stop() -> void { PENDING("SmartAudioSound::Stop"); }
auto SmartAudioSound::CustomUpdate(float delta_time) -> void { PENDING("SmartAudioSound::CustomUpdate"); }
auto SmartAudioSound::OnWeightChanged() const -> void { PENDING("SmartAudioSound::OnWeightChanged"); }
// Past PENDING the caller gets an empty Ref and has to test it before use.
auto SmartAudioEngine::me() -> Ref<SmartAudioEngine> { PENDING("SmartAudioEngine::me"); return {}; }
// Here {} is a null pointer, the same answer that the full GetSoundByID gives for an id it can't
// find.
auto SmartAudioEngine::GetSoundByID(const std::string& id) -> SmartAudioSound* { PENDING("SmartAudioEngine::GetSoundByID"); return {}; }
auto SmartAudioEngine::SetSoundWeight(const std::string& id, float weight) -> void { PENDING("SmartAudioEngine::SetSoundWeight"); }
auto SmartAudioEngine::PlaySoundWithFade(const std::string& sound_group_id) -> void { PENDING("SmartAudioEngine::PlaySoundWithFade"); }
auto SmartAudioEngine::SetSoundVolume(const std::string& sound_group_id, float volume) -> void { PENDING("SmartAudioEngine::SetSoundVolume"); }
auto SmartAudioEngine::StopSoundWithFade(const std::string& sound_group_id) -> void { PENDING("SmartAudioEngine::StopSoundWithFade"); }
auto SmartAudioEngine::PlayOvrMusic(const std::string& music_id) -> void { PENDING("SmartAudioEngine::PlayOvrMusic"); }
auto SmartAudioEngine::StopOvrMusic(std::string music_id, bool force_immediate ) -> void { PENDING("SmartAudioEngine::StopOvrMusic"); }
auto SmartAudioEngine::OnOvrMusicStarted(const std::string& music_id) -> void { PENDING("SmartAudioEngine::OnOvrMusicStarted"); }
auto SmartAudioEngine::OnOvrMusicStopped(const std::string& music_id) -> void { PENDING("SmartAudioEngine::OnOvrMusicStopped"); }
auto SmartAudioEngine::OnStartNPCInteraction(Def<ObjectDefinition> npc) -> void { PENDING("SmartAudioEngine::OnStartNPCInteraction"); }
auto SmartAudioEngine::OnEndNPCInteraction(Def<ObjectDefinition> npc ) -> void { PENDING("SmartAudioEngine::OnEndNPCInteraction"); }
auto SmartAudioEngine::SetDullMusicMode(bool dull_mode) -> void { PENDING("SmartAudioEngine::SetDullMusicMode"); }
auto SmartAudioEngine::ResetStates() -> void { PENDING("SmartAudioEngine::ResetStates"); }
auto SmartAudioEngine::Update() -> void { PENDING("SmartAudioEngine::Update"); }
auto SmartAudioEngine::Trigger(const std::string& music_id) -> void { PENDING("SmartAudioEngine::Trigger"); }
auto SmartAudioEngine::CrossFade(bool to_override) const -> void { PENDING("SmartAudioEngine::CrossFade"); }
