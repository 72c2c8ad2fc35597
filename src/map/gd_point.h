#pragma once

#include <array>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "foundation/direction.h"
#include "foundation/text/engine_words.h"

class GDPointNode;
class WorldGameObject;

// A spot of the world that a designer has named. People walk to it and take its pose there; its links to the
// next points form the roads of the village. Scripts switch a point off, and with it all that hangs below it.
class GDPoint : public engine::Component {
public:
    // The kinds of points at which people idle; each has tags that begin alike and end in a number.
    enum class IdlePointPrefix : int { None = -1, Tavern, Village };
    static constexpr std::array<const char*, 2> IDLE_POINT_PREFIXES{"tavern_idle_", "village_idle_"};

    // Where the player wakes up, and where those wait who are off stage.
    static constexpr const char* RESPAWN_TAG = "gd_player_respawn";
    static constexpr const char* STOCK_TAG = "default_destroy_point";

    std::string gd_tag;
    std::vector<Ref<GDPoint>> next_gd_points;  // one way each
    bool is_graph_waypoint = false;            // set by the scan of the roads
    // What somebody does who arrives here.
    int idle_animation = 0;
    Direction direction = Direction::None;
    std::string smart_anim_trigger;
    bool default_enable_state = false;  // whether it is on in a new game

    // Where it stood when it was first asked, until ResetPos.
    glm::vec3 pos() const;
    void ResetPos() { _pos = glm::vec3(0); }
    bool IsTPPoint() const { return pos().z > 1000; }
    // On the ground, in pixels; 0 when a point is missing.
    static float Distance(Ref<GDPoint> from, Ref<GDPoint> to);
    float Distance(Ref<GDPoint> to) { return Distance(this, to); }

    // Puts an object here at once, at this depth too. It does not take the pose.
    void Fetch(WorldGameObject& wgo) const;

    // Whether a point above it is switched off. Its own switch does not count.
    bool IsDisabled() const;
    // Whether this object, or one above it, is a point that is switched off.
    static bool IsSwitchedOffAt(const engine::SceneObject* object);
    // On or off, in the order of the scene, which a loaded world has again.
    static std::vector<GDPoint*> AllOfWorld();
    // Notes which points of the world are on, and brings that back for a new game.
    static void StoreGDPointsState();
    static void RestoreGDPointsState();

    static std::string GetIdlePrefix(IdlePointPrefix prefix_enum);
    // Reads "tavern_idle_3" as Tavern and 3.
    static bool TryParseIdlePointTag(const std::string& gd_tag, IdlePointPrefix& idle_prefix, int& idle_num,
                                     bool log_errors = true);

    // Its place in the graph of the roads, from the last scan; none for a point without links.
    const Shared<GDPointNode>& node() const { return *_node; }
    void InitNode();
    void DeInitNode() { *_node = nullptr; }

private:
    mutable glm::vec3 _pos{0};
    Fresh<Shared<GDPointNode>> _node;

    FIELDS(GDPoint, gd_tag, next_gd_points, idle_animation, direction, smart_anim_trigger)
};
ENUM(GDPoint::IdlePointPrefix, None, Tavern, Village);
