/*
 * Follows the player in and out of a trigger area and answers with scripts, environment presets,
 * music and looping sounds. Entering stores the position and starts the sounds; leaving compares
 * positions to tell which way he crossed, then stops them. In between, Update sets the volume from
 * his distance to a band that RecalculateBounds has built around a line.
 */
#include "story/gd_zone.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/graphs/flow_graph.h"
#include "engine/physics/collider.h"
#include "environment/environment_engine.h"
#include "environment/environment_preset.h"
#include "environment/sound/smart_audio_engine.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "story/custom_flow_script.h"
#include "world/world_game_object.h"

TYPE(GDZone::GDZoneEvent);
TYPE(GDZone, engine::Component);

namespace {

constexpr float CELL = VornConsts::GRID_SIZE;

// The player, when the collider is one of his.
WorldGameObject* PlayerOf(const engine::Collider& collider) {
    // The collider may sit on a child object, so the search goes up through the parents.
    auto* object = collider.object().GetComponentInParent<WorldGameObject>(engine::Among::All);
    return object && object->is_player() ? object : nullptr;
}

}  // namespace

void GDZone::ExecuteEvent(const GDZoneEvent& event) {
    // The script hangs on the world root, not on the zone, so leaving the zone doesn't end it.
    if (event.flow_script) CustomFlowScript::Create(MainGame::me->world_root, event.flow_script, true);
    if (event.environment_preset) EnvironmentEngine::me->ApplyEnvironmentPreset(event.environment_preset);
}

void GDZone::OnTriggerEnter(engine::Collider& other) {
    const WorldGameObject* player = PlayerOf(other);
    // With several colliders on the player, the first to enter counts and the rest are ignored.
    if (!player || _is_player_inside) return;
    _is_player_inside = true;
    _enter_point = player->object().position();
    LogInfo("GDZone entered: ", object().name(), ", obj = ", player->object().name());

    ExecuteEvent(on_enter);
    if (!on_enter.ovr_music.empty()) SmartAudioEngine::me()->PlayOvrMusic(on_enter.ovr_music);
    for (const std::string& sound : sound_loops) SmartAudioEngine::me()->PlaySoundWithFade(sound);
}

void GDZone::OnTriggerExit(engine::Collider& other) {
    const WorldGameObject* player = PlayerOf(other);
    // The first collider to leave ends the stay. An exit after OnDisable has cleared the flag is
    // passed over too.
    if (!player || !_is_player_inside) return;
    _is_player_inside = false;
    const glm::vec2 way = glm::vec2(player->object().position()) - _enter_point;
    LogInfo("GDZone left: ", object().name(), ", obj = ", player->object().name(), ", diff_vector = (", way.x,
            ", ", way.y, ")");

    ExecuteEvent(on_exit);
    // Stops the track that entering began, so the name comes from on_enter and not from on_exit.
    if (!on_enter.ovr_music.empty()) SmartAudioEngine::me()->StopOvrMusic(on_enter.ovr_music, false);
    constexpr float CROSSING = COLLIDER_MIN_SIZE / 2;
    // Half of 100 is 50: a way of (80, -60) runs both right and up, while (30, 0) runs neither.
    if (way.x > CROSSING) ExecuteEvent(on_crossed_to_right);
    if (way.x < -CROSSING) ExecuteEvent(on_crossed_to_left);
    if (way.y > CROSSING) ExecuteEvent(on_crossed_to_down);
    if (way.y < -CROSSING) ExecuteEvent(on_crossed_to_up);
    for (const std::string& sound : sound_loops) SmartAudioEngine::me()->StopSoundWithFade(sound);
}

void GDZone::Update() {
    if (!_is_player_inside || distance_counter == DistanceType::None) return;
    if (distance_counter == DistanceType::Point) return LogError("Point not supported");
    const float volume = CalculateDistanceK(MainGame::me->player_pos);
    for (const std::string& sound : sound_loops) SmartAudioEngine::me()->SetSoundVolume(sound, volume);
}

void GDZone::RecalculateBounds() {
    dist_fade_size = std::max(dist_fade_size, 0.0f);
    const glm::vec2 origin = object().position(), p1 = origin + dist_p1 * CELL, p2 = origin + dist_p2 * CELL;
    // Normalizing a zero vector would give NaN, so equal ends get no direction and the band
    // shrinks to a point.
    const glm::vec2 along = p1 == p2 ? glm::vec2(0) : glm::normalize(p2 - p1);
    // At right angles to the line: along (1, 0) gives (0, -1), scaled to dist_size cells on either
    // side.
    const glm::vec2 across = glm::vec2(along.y, -along.x) * dist_size * CELL;
    _inner_poly = {p1 + across, p2 + across, p2 - across, p1 - across};
}

float GDZone::CalculateDistanceK(glm::vec2 point) const {
    if (ExtentionTools::PolygonContainsPoint(_inner_poly, point)) return 1;
    // Measures to the two long sides as endless lines, so the ends of the line play no part in the
    // fading.
    const float distance = std::min(DistanceFromPointToLine(point, _inner_poly.at(0), _inner_poly.at(1)),
                                    DistanceFromPointToLine(point, _inner_poly.at(2), _inner_poly.at(3)));
    const float reach = dist_fade_size * CELL;
    // With a fade of 2 cells, half a cell outside gives 1 - 0.5 / 2 = 0.75. A reach of 0 never
    // gets to the division.
    return distance < reach ? 1 - distance / reach : 0;
}

float GDZone::DistanceFromPointToLine(glm::vec2 point, glm::vec2 l1, glm::vec2 l2) {
    if (l1 == l2) return glm::distance(point, l1);
    const glm::vec2 line = l2 - l1, offset = l1 - point;
    // The cross product divided by the length: from (0, 3) to the line (0, 0)-(4, 0) it is |-3 *
    // 4| / 4 = 3. Equal points would divide by zero, hence the case above.
    return std::abs(offset.y * line.x - offset.x * line.y) / glm::length(line);
}
