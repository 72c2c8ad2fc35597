#include "engine/audio/sound_emitter.h"

#include "engine/audio/audio.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(SoundEmitter, Component);

void SoundEmitter::OnEnable() { *voice_ = Audio::PlayAt(glm::vec2(object().position()), group, volume); }

void SoundEmitter::OnDisable() {
    if (*voice_) (*voice_)->Stop();
}

void SoundEmitter::LateUpdate() {
    if (*voice_) (*voice_)->MoveTo(glm::vec2(object().position()));
}

}  // namespace engine
