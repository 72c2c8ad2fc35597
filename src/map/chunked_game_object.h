#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/rect.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "game/saves/serializable_wgo.h"
#include "map/chunk_extent.h"

namespace engine {
class Collider;
class Routine;
}  // namespace engine

class DynamicLight;
class WorldGameObject;

// Lets its object be switched off while the camera is far away. It knows how far the object's pictures and
// lights reach and in which chunk it stands, and it holds the reasons for which the object must stay awake.
// The ChunkManager decides; this component carries it out.
class ChunkedGameObject : public engine::Component {
public:
    static constexpr int CHUNK_SIZE = 96;

    int chunk_x = 0;
    int chunk_y = 0;
    ChunkExtent extent;
    bool obj_visible = true;  // what the culling wants
    bool always_active = false;
    bool destroy_instead_of_turnong_off = false;  // for projectiles
    bool destroyed = false;                       // has left the culling for good
    bool is_temp = false;                         // a part of a dungeon level
    bool pending_to_remove = false;               // such a part that was destroyed

    // ---- Staying awake. Giving a reason wakes the object at once; taking it back hides nothing. ----

    bool active_now_because_of_movement() const { return _active_now_because_of_movement; }
    bool active_now_because_of_events() const { return _active_now_because_of_events; }
    bool active_now_because_of_work() const { return _active_now_because_of_work; }
    void set_active_now_because_of_movement(bool value) { KeepAwake(_active_now_because_of_movement, value); }
    void set_active_now_because_of_events(bool value) { KeepAwake(_active_now_because_of_events, value); }
    void set_active_now_because_of_work(bool value) { KeepAwake(_active_now_because_of_work, value); }
    bool can_go_inactive() const {
        return !always_active && !_active_now_because_of_movement && !_active_now_because_of_events &&
               !_active_now_because_of_work;
    }
    SerializableWGO::SerializableChunk SerializeChunk() const;
    void DeserializeChunk(const SerializableWGO& data);

    // ---- Its place ----

    // Measures the object, unless that was done before.
    void Init();
    // What its pictures and lights cover, counted from its position.
    engine::Rect bounds();
    static glm::ivec2 GetChunk(glm::vec2 position);
    // Follows a move at once; otherwise that happens with the next step of the culling.
    void RecalculateChunk();
    // For an object with a new look: measures it and files it anew.
    void ForceRecalculateChunk();

    // ---- Showing and hiding ----

    // Switches the object as `obj_visible` says.
    void UpdateVisibility();
    // An object out of a save starts as hidden, until the culling finds it.
    void OnJustSpawnedWGO();
    // Takes the object's own switch as what is wanted.
    void ResetAtTheBeginning();
    // Has the path graphs looked at again where its solid colliders are.
    void RescanAStar(bool need_update_cached_components);
    void SetCachedComponents();
    Ref<DynamicLight> dynamic_light();

    void OnEnable() override;
    // Those who need it earlier may call it; it runs once.
    void Start() override;
    void OnDestroy() override;
    void OnMoved() override;
    // Three frames after it has woken up.
    virtual void LateEnable();

private:
    friend class ChunkManager;

    // What the manager knows of this very object.
    struct Filing {
        int section = -1;
        std::uint32_t place = 0;  // in the list of that section
        std::uint32_t pass = 0;   // the last one that it was part of
        bool moved = false;       // waits among those that have moved
    };

    void KeepAwake(bool& reason, bool value);
    void Measure();
    void OnShown();
    void DestroyOutOfSight();
    engine::Routine WaitForLateEnable();

    bool _obj_really_visible = true;
    bool _active_now_because_of_movement = false;
    bool _active_now_because_of_events = false;
    bool _active_now_because_of_work = false;
    Fresh<Filing> _filing;
    Fresh<bool> _inited;
    Fresh<bool> _started;
    Fresh<bool> _was_shown;
    engine::Rect _bounds{{0, 0}, {0, 0}};
    Ref<WorldGameObject> _cached_wgo_component;
    std::vector<Ref<engine::Collider>> _cached_collider2D_components;
    Ref<DynamicLight> _dyn_light;
    bool _dyn_light_cached = false;

    FIELDS(ChunkedGameObject, always_active, destroy_instead_of_turnong_off)
};
