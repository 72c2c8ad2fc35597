/*
 * Answers where a named spot lies, whether it is switched off, and which idle kind and number a
 * tag holds. pos() keeps the first position it reads, while Distance and Fetch ask the scene
 * object afresh. StoreGDPointsState has to run before RestoreGDPointsState, since the two share
 * default_enable_state, which starts out false and would switch the points off.
 */
#include "map/gd_point.h"

#include <charconv>
#include <glm/geometric.hpp>

#include "engine/scene/scene_object.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

TYPE(GDPoint, engine::Component);

std::vector<GDPoint*> GDPoint::AllOfWorld() {
    return MainGame::me->world_root->GetComponentsInChildren<GDPoint>(engine::Among::All);
}

glm::vec3 GDPoint::pos() const {
    // A zero _pos means that nothing is kept yet, which is why ResetPos writes zeros. A point at
    // the origin itself is simply read again at each call.
    if (glm::dot(_pos, _pos) < 1e-10f) _pos = object().position();
    return _pos;
}

float GDPoint::Distance(Ref<GDPoint> from, Ref<GDPoint> to) {
    return from && to ? VecTools::DistTo(from->object().position(), to->object().position()) : 0;
}

void GDPoint::Fetch(WorldGameObject& wgo) const {
    wgo.object().SetPosition(object().position());
    wgo.RefreshPositionCache();
}

bool GDPoint::IsDisabled() const { return IsSwitchedOffAt(object().parent()); }

bool GDPoint::IsSwitchedOffAt(const engine::SceneObject* object) {
    // What is active has nothing inactive above it.
    for (; object && !object->active(); object = object->parent()) {
        // An object may be inactive only because of its parent, so its own switch is asked. One
        // that is off but is no point does not count, and the walk goes on upwards.
        if (!object->active_self() && object->GetComponent<GDPoint>()) return true;
    }
    return false;
}

void GDPoint::StoreGDPointsState() {
    // The own switch is stored, not active(), so a point under a parent that is off keeps its own
    // setting.
    for (GDPoint* point : AllOfWorld()) point->default_enable_state = point->object().active_self();
}

void GDPoint::RestoreGDPointsState() {
    for (GDPoint* point : AllOfWorld()) point->object().SetActive(point->default_enable_state);
}

std::string GDPoint::GetIdlePrefix(IdlePointPrefix prefix_enum) {
    // None is -1 and would turn into a huge index, at which at() throws.
    if (prefix_enum == IdlePointPrefix::None) return {};
    return IDLE_POINT_PREFIXES.at(static_cast<std::size_t>(prefix_enum));
}

// With "tavern_idle_3" the prefix is cut off and "3" is read to its end, which gives Tavern, 3 and
// true. With "tavern_idle_3b" the reading stops before the b, so the number goes back to 0 and the
// result is false, though idle_prefix stays Tavern.
bool GDPoint::TryParseIdlePointTag(const std::string& gd_tag, IdlePointPrefix& idle_prefix, int& idle_num,
                                   bool log_errors) {
    idle_prefix = IdlePointPrefix::None;
    idle_num = 0;
    if (gd_tag.empty() && log_errors) LogInfo("#ipm# GD_tag is null!");
    for (const IdlePointPrefix kind : {IdlePointPrefix::Tavern, IdlePointPrefix::Village}) {
        const std::string prefix = GetIdlePrefix(kind);
        if (!gd_tag.starts_with(prefix)) continue;
        idle_prefix = kind;
        const std::string_view rest = std::string_view(gd_tag).substr(prefix.size());
        const auto [end, error] = std::from_chars(rest.begin(), rest.end(), idle_num);
        if (error == std::errc() && end == rest.end()) return true;
        idle_num = 0;
        if (log_errors)
            LogError("Can not parce num of GD_tag \"", gd_tag, "\": prefis=", kind, "; num=", rest);
        break;
    }
    return false;
}
