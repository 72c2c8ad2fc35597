#pragma once

#include <string>

#include "engine/audio/voice.h"
#include "engine/scene/component.h"

namespace engine {

// Plays a sound group at the place of its object for as long as it is active.
class SoundEmitter : public Component {
public:
    std::string group;
    float volume = 1;

    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

private:
    Fresh<Ref<Voice>> voice_;

    FIELDS(SoundEmitter, group, volume)
};

}  // namespace engine
