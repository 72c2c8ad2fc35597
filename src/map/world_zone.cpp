/*
 * Keeps the zones of the world and decides which zone each object belongs to. InitZonesSystem
 * collects the zones and must run before any lookup, since the lookups go through that list.
 * Membership changes as a side effect of asking: GetZoneOfObject tests the zones in order, and the
 * first enabled one that contains the object takes it from the others. Recalculate then drops
 * removed members and rebuilds the totems from those that remain.
 */
#include "map/world_zone.h"

#include <algorithm>

#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "environment/sound/smart_audio_engine.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/gd_point.h"
#include "map/world_zone_definition.h"
#include "world/world_game_object.h"

TYPE(WorldZone, engine::Component);
TYPE(WorldSubZone, engine::Component);

namespace {

// Entries can be null, so each loop over the list tests them.
engine::PerRun<std::vector<Ref<WorldZone>>> all_zones;
// One list shared by all zones: finish PostRefreshZone for one zone before calling PreRefreshZone
// for another, or the first zone's objects are overwritten.
engine::PerRun<WorldZone::Objects> pre_refresh_wgos;

// Where zones overlap, the one earlier in all_zones wins. Null and disabled zones are passed over
// before fits is called.
template <class Fits>
Ref<WorldZone> FirstZone(Fits fits) {
    for (const Ref<WorldZone>& zone : *all_zones) {
        if (zone && !zone->IsDisabled() && fits(*zone)) return zone;
    }
    return nullptr;
}

}  // namespace

void WorldZone::InitZonesSystem() {
    const auto zones = MainGame::me->world_root->GetComponentsInChildren<WorldZone>(engine::Among::All);
    all_zones->assign(zones.begin(), zones.end());
    LogInfo("InitZonesSystem, zones = ", zones.size());
    for (WorldZone* zone : zones) zone->Init();
}

void WorldZone::RecalculateAllZones() {
    LogInfo("RecalculateAllZones, zones = ", all_zones->size());
    for (const Ref<WorldZone>& zone : *all_zones) {
        if (zone) zone->Recalculate();
    }
}

Ref<WorldZone> WorldZone::GetZoneByID(const std::string& zone_id, bool null_is_error) {
    const Ref<WorldZone> found = FirstZone([&](WorldZone& zone) { return zone.id == zone_id; });
    if (!found && null_is_error) LogError("Could't find zone [", zone_id, "]");
    return found;
}

Ref<WorldZone> WorldZone::GetZoneOfPoint(glm::vec2 pos) {
    return FirstZone([&](WorldZone& zone) { return zone.Contains(pos); });
}

// Not a pure query: the zone that matches also takes the object into its list.
Ref<WorldZone> WorldZone::GetZoneOfObject(Ref<WorldGameObject> wgo) {
    return FirstZone([&](WorldZone& zone) { return zone.DoesObjectBelongToZone(wgo); });
}

void WorldZone::MarkZoneAsDirty(const std::string& zone_id) {
    if (const Ref<WorldZone> zone = GetZoneByID(zone_id)) zone->Recalculate();
}

Def<WorldZoneDefinition> WorldZone::definition() const {
    // Looked up on first use and kept; while the lookup gives nothing, each call tries again.
    if (!_definition) _definition = GameBalance::me()->GetData<WorldZoneDefinition>(id);
    return _definition;
}

Ref<engine::SceneObject> WorldZone::center_tf() const {
    return _custom_zone_center ? _custom_zone_center : &object();
}

engine::Rect WorldZone::GetBounds() const {
    // A collider for the whole zone takes precedence over the sum of the single ones.
    if (whole_zone_collider) return whole_zone_collider->shape().bounds();
    engine::Rect bounds;
    for (const Ref<engine::Collider>& collider : _colliders) {
        if (collider) bounds.Add(collider->bounds());
    }
    if (!bounds.empty()) return bounds;
    LogError("Cannot get bounds of zone without colliders");
    return {{0, 0}, {0, 0}};
}

bool WorldZone::IsDisabled() const { return GDPoint::IsSwitchedOffAt(&object()); }

bool WorldZone::Contains(glm::vec2 pos) const {
    return std::ranges::any_of(_colliders, [&](const Ref<engine::Collider>& collider) {
        // Inactive colliders do not count here, though GetBounds includes them.
        return collider && collider->active() && collider->Contains(pos);
    });
}

// Returns a filtered copy, so a caller can loop over it while _wgos changes.
WorldZone::Objects WorldZone::Members() const {
    Objects members = *_wgos;
    std::erase_if(members, [](const Ref<WorldGameObject>& wgo) { return !wgo || wgo->is_removed(); });
    return members;
}

void WorldZone::Init() {
    const auto colliders = object().GetComponentsInChildren<engine::Collider>(engine::Among::All);
    _colliders.assign(colliders.begin(), colliders.end());
    _wgos->clear();
    _totems.clear();
}

void WorldZone::Recalculate() {
    _totems.clear();
    *_wgos = IsDisabled() ? Objects() : Members();
    // For a disabled zone the list was just emptied, so the loop does nothing and no totems are
    // left.
    for (const Ref<WorldGameObject>& wgo : Members()) {
        if (wgo->obj_def && wgo->obj_def->IsTotem()) _totems.push_back(wgo);
        wgo->RecalculateGridShape();
    }
    if (!IsDisabled()) RecalculateTotems();
}

bool WorldZone::DoesObjectBelongToZone(Ref<WorldGameObject> wgo) {
    // std::erase returns how many null colliders it removed, and each gets its own log line: two
    // removed, two lines.
    for (std::size_t gone = std::erase(_colliders, nullptr); gone > 0; --gone) {
        LogInfo("WorldZone \"", object().name(), "\" has null collider!");
    }
    if (!wgo || !Contains(wgo->object().position())) return false;
    // A member stays where it is, which avoids a duplicate and keeps the order of the list.
    if (std::ranges::find(*_wgos, wgo) != _wgos->end()) return true;
    // Disabled zones are cleared of the object too, so it ends up in this zone's list alone.
    for (const Ref<WorldZone>& zone : *all_zones) {
        if (zone) std::erase(*zone->_wgos, wgo);
    }
    _wgos->push_back(wgo);
    return true;
}

void WorldZone::PreRefreshZone() {
    LogInfo("WorldZone.PreRefreshZone ", id);
    // Empties the zone, so that PostRefreshZone can assign each object afresh.
    pre_refresh_wgos = std::exchange(*_wgos, {});
}

void WorldZone::PostRefreshZone() {
    LogInfo("WorldZone.PostRefreshZone ", id);
    // The shared list is emptied before the loop starts; the loop runs over the old contents.
    for (const Ref<WorldGameObject>& wgo : std::exchange(*pre_refresh_wgos, {})) {
        if (wgo) wgo->RecalculateZoneBelonging();
    }
    // Comes last because it works on the membership the loop has just rebuilt.
    Recalculate();
}

void WorldZone::OnPlayerEnter() {
    // Before the game has started, entering has no effect: no redraw, no sound and no note in the
    // save.
    if (!*MainGame::game_started) return;
    RedrawQualities();
    if (!ovr_music.empty()) SmartAudioEngine::me()->PlayOvrMusic(ovr_music);
    for (const std::string& sound : smart_sounds) SmartAudioEngine::me()->PlaySoundWithFade(sound);
    MainGame::me->save->OnEnteredWorldZone(*this);
}

void WorldZone::OnPlayerExit() {
    RedrawQualities(false);
    if (!ovr_music.empty()) SmartAudioEngine::me()->StopOvrMusic(ovr_music);
    for (const std::string& sound : smart_sounds) SmartAudioEngine::me()->StopSoundWithFade(sound);
}
