/*
 * Lets scene objects and animations make sound: WorldSound keeps the voice it gets on enabling,
 * fades it in each Update and stops it on disabling, while AnimEvents goes straight to the audio
 * engine, past the once-a-frame limit of Sounds.
 */
#include "environment/sound/world_sounds.h"

#include "engine/audio/audio.h"
#include "engine/audio/playlist.h"
#include "engine/audio/voice.h"
#include "environment/sound/sounds.h"
#include "game/main_game.h"

TYPE(WorldSound, engine::Component);
TYPE(AmbientSound2D, engine::SoundEmitter);
TYPE(AnimEvents, engine::Component);
METHODS(AnimEvents, PlayMusic, PlaySound, EnableGameObject, DisableGameObject);

void WorldSound::OnEnable() {
    *_ps = Sounds::PlayOwnSound(sound);
    _pos = object().position();
    // PlayOwnSound knows no position, so the volume for the distance is set at once and not a
    // frame later.
    Update();
}

void WorldSound::Update() {
    if (*_ps) (*_ps)->SetVolume(Sounds::CalcSoundVolume(_pos));
}

void WorldSound::OnDisable() {
    if (const auto voice = std::exchange(*_ps, nullptr)) voice->Stop();
}

void AmbientSound2D::OnEnable() {
    object().SetPosition({glm::vec2(object().position()), *MainGame::camera_z});
    SoundEmitter::OnEnable();
}

void AnimEvents::PlayMusic(const std::string& sound) { engine::Audio::GetPlaylist("music").Play(sound); }

void AnimEvents::PlaySound(const std::string& sound) {
    for (const std::string& group : engine::SplitNonEmpty(sound, ',')) engine::Audio::Play(group);
}

void AnimEvents::Switch(int i, bool on) {
    if (i >= 0 && i < std::ssize(game_objects) && game_objects[i]) game_objects[i]->SetActive(on);
}
