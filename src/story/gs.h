#pragma once

#include <string>

#include "foundation/text/engine_words.h"

namespace engine {
class SceneObject;
}

class CustomScript;
class WorldGameObject;

// What scripts can do with the game as a whole.
class GS {
public:
    // The parent of all scripts that belong to no object. It lasts until play stops.
    static Ref<engine::SceneObject> global_scripts();
    // Starts a script that belongs to no object; none when there is no such script. Calls back with its name
    // when it has finished.
    static Ref<CustomScript> RunFlowScript(const std::string& uscript_name,
                                           Callback<const std::string&> on_finished = nullptr);
    // The callback, for as long as this game is played: what was put off never hits the next game.
    static Callback<> DuringPlay(Callback<> callback);
    // Ends all running scripts, wherever they are, without their callbacks.
    static void DestroyAllScripts();

    // A new object where `pos` stands, or at the origin, with its graphs running.
    static Ref<WorldGameObject> Spawn(const std::string& obj_id, Ref<engine::SceneObject> pos,
                                      const std::string& custom_tag = {});

    // Takes control from the player or gives it back. A cinematic change fades and moves the black bars. What
    // is taken comes back by itself when the question is answered with no. Whoever gives it back with his own
    // question leaves alone what others have taken.
    static void SetPlayerEnable(bool player_enabled, bool affect_cinematic,
                                Function<bool()> as_long_as = nullptr);

    // The camera follows this alone.
    static void AddCameraTarget(Ref<engine::SceneObject> target);
    static void RemoveCameraTarget(Ref<engine::SceneObject> target);

    static void GoTo(float /*dest_x*/, float /*dest_y*/) {}

private:
    static inline Ref<engine::SceneObject> _globals_scripts;
};
