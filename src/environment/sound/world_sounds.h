#pragma once

#include <string>
#include <vector>

#include "data/definitions/id.h"
#include "engine/audio/sound_emitter.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// A sound of the place where its object was enabled. It grows fainter as the player walks away.
class WorldSound : public engine::Component {
public:
    Id<Named::Sound> sound;

    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    Fresh<Ref<engine::Voice>> _ps;
    glm::vec2 _pos{0};

    FIELDS(WorldSound, sound)
};

// An emitter that lifts itself to the height of the camera.
class AmbientSound2D : public engine::SoundEmitter {
public:
    void OnEnable() override;

    FIELDS(AmbientSound2D)
};

// What the events of an animation can call: music, sounds, and switches for the listed objects.
class AnimEvents : public engine::Component {
public:
    std::vector<Ref<engine::SceneObject>> game_objects;

    void PlayMusic(const std::string& sound);
    // Several may be named, with commas between them.
    void PlaySound(const std::string& sound);
    void EnableGameObject(int i) { Switch(i, true); }
    void DisableGameObject(int i) { Switch(i, false); }

private:
    void Switch(int i, bool on);

    FIELDS(AnimEvents, game_objects)
};
