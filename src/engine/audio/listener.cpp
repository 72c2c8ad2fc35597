#include "engine/audio/listener.h"

#include "engine/audio/audio.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(Listener, Component);

void Listener::LateUpdate() { Audio::HearFrom(glm::vec2(object().position())); }

void Listener::OnDisable() { Audio::HearFrom(std::nullopt); }

}  // namespace engine
