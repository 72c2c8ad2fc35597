#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "data/definitions/id.h"
#include "engine/physics/trigger_listener.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class FlowGraph;
}

class EnvironmentPreset;

// A place that notices the player, by the trigger collider beside it. Entering, leaving and crossing it run
// scripts and change the light; while he is inside, its music and its sounds play. Along a line, such as a
// shore, those sounds grow softer with the distance.
class GDZone : public engine::Component, public engine::TriggerListener {
public:
    static constexpr float COLLIDER_MIN_SIZE = 100;  // half of it makes a crossing

    enum class DistanceType : int { None, Point, Line };

    // What happens; each part may be left out.
    struct GDZoneEvent {
        Shared<engine::FlowGraph> flow_script;
        Shared<EnvironmentPreset> environment_preset;
        std::string ovr_music;  // of `on_enter` only; it plays until he leaves
        FIELDS(GDZoneEvent, flow_script, environment_preset, ovr_music)
    };

    GDZoneEvent on_enter, on_exit;
    GDZoneEvent on_crossed_to_right, on_crossed_to_left;
    GDZoneEvent on_crossed_to_up, on_crossed_to_down;  // "down" is towards a greater y
    std::vector<Id<Named::Sound>> sound_loops;

    // In cells, counted from the zone's position.
    DistanceType distance_counter = DistanceType::None;
    glm::vec2 dist_p1{0}, dist_p2{0};  // the ends of the line
    float dist_size = 1;               // so far from it the sounds are at their loudest,
    float dist_fade_size = 2;          // and so much farther they are gone

    static void ExecuteEvent(const GDZoneEvent& event);
    // How loud the sounds are at a point of the world, 0 to 1.
    float CalculateDistanceK(glm::vec2 point) const;
    // To the endless line through two points.
    static float DistanceFromPointToLine(glm::vec2 point, glm::vec2 l1, glm::vec2 l2);
    // Call it after moving the zone or its line.
    void RecalculateBounds();

    void Awake() override { RecalculateBounds(); }
    void OnDisable() override { _is_player_inside = false; }
    void Update() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    bool _is_player_inside = false;
    glm::vec2 _enter_point{0};
    std::vector<glm::vec2> _inner_poly;  // the band around the line; its long sides are 0-1 and 2-3

    FIELDS(GDZone, on_enter, on_exit, on_crossed_to_right, on_crossed_to_left, on_crossed_to_up,
           on_crossed_to_down, sound_loops, distance_counter, dist_p1, dist_p2, dist_size, dist_fade_size)
};
ENUM(GDZone::DistanceType, None, Point, Line);
