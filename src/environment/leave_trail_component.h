#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "foundation/text/engine_words.h"

class BaseCharacterComponent;
class TrailDefinition;
class TrailObject;
enum class GroudType : int;

// The steps of one walker: their sound, and the prints that the dirt on the feet leaves.
class LeaveTrailComponent {
public:
    // Squared, between two sounds.
    static constexpr float SOUND_TRAIL_DISTANCE = 7000;

    // The preset lies in data/Trails.
    LeaveTrailComponent(Ref<BaseCharacterComponent> ch, const std::string& preset_id);

    // Once a frame while the game is not paused.
    void CustomUpdate();
    // Whether that has wiped the feet.
    bool SteppedOnANewSurface(GroudType ground_type);
    // One step: the dirt wears off, and leaves a print while there is enough of it.
    void LeaveTrail();
    std::string GetDescriptionString() const;

    static void RemoveAllTrailsFromTheScene();
    static void OnTrailObjectDestroyed(const TrailObject& o);

private:
    Ref<BaseCharacterComponent> _ch;
    glm::vec2 _prev_pos{0};
    glm::vec2 _prev_pos_sound{0};
    GroudType _ground_under{};
    GroudType _trail_type{};  // what the prints show
    GroudType _dirty_type{};  // what was stepped on last
    float _dirty_amount = 0;
    glm::vec2 _dir{0};
    Shared<TrailDefinition> _trail_definition;
    bool _is_left_foot = true;
};
