#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/state_behaviour.h"
#include "engine/physics/trigger_listener.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Animator;
}

class CombatComponent;
class EventDefinition;
class ProjectileColliderController;
class ProjectileDefinition;
class ProjectileObjectPart;
class WorldGameObject;

// What can happen to a projectile. Its definition says what follows from each.
enum class ProjectileEvent : int { Start, HitCombat, HitNonCombat, OutOfScreen, MaxDistReached };

// Something that flies straight on until it has hit enough, met a wall, run out of range or left the screen.
// From the event that ends it on it lies still and hurts nobody, while its animation plays out.
class ProjectileObject : public engine::Component {
public:
    using Colliders = std::vector<Ref<engine::Collider>>;

    Ref<WorldGameObject> father;  // who threw it, if anybody
    std::string id;
    Def<ProjectileDefinition> definition;
    Ref<ProjectileObjectPart> pop;  // what is seen of it
    glm::vec2 direction{0};
    int damaged_objs = 0;

    // It flies through its thrower and through the colliders that are named.
    static Ref<ProjectileObject> Create(const std::string& id, Ref<engine::SceneObject> parent, glm::vec2 pos,
                                        glm::vec2 direction, Ref<WorldGameObject> father = nullptr,
                                        const Colliders& skip_colliders = {});
    void SetID(const std::string& projectile_id);
    bool is_ending() const { return _is_wrong || _ending; }

    void OnHitCombat(CombatComponent& combat);
    // What it has hit may be no world object.
    void OnHitNonCombat(Ref<WorldGameObject> wgo);
    void OnMaxDistReached();
    void OnOutOfScreen();
    // The animation of an event is over: what has waited for it happens.
    void OnEventAnimationEnded(ProjectileEvent event);
    void DoDestroy();

    void Update() override;

private:
    // An event whose consequences are still to come.
    struct Happening {
        ProjectileEvent event;
        glm::vec2 pos;
        Ref<WorldGameObject> target;
        bool ends;
    };

    const EventDefinition& DefinitionOf(ProjectileEvent event) const;
    void Raise(ProjectileEvent event, bool ends, Ref<WorldGameObject> target = nullptr);
    void Carry(const Happening& happening);
    void CarryAllThatWaits();

    bool _is_wrong = true;  // not set up, or destroyed
    bool _ending = false;
    bool _update_movement = false;
    float _dist_to_cover = 0;  // cells
    std::optional<float> _time_to_live;
    std::vector<Happening> _waiting;

    FIELDS(ProjectileObject)
};

// The look of a kind of projectile: a template below "Projectiles/" with an animator and a trigger.
class ProjectileObjectPart : public engine::Component {
public:
    static constexpr const char* PATH = "Projectiles/";

    Ref<engine::Collider> attack_collider;
    Ref<ProjectileColliderController> collider_controller;
    Ref<engine::Animator> animator;

    static Ref<ProjectileObjectPart> Load(const std::string& filename);
    // Finds the three above, and names what is missing.
    void Init();

    FIELDS(ProjectileObjectPart)
};

// On a projectile's trigger: finds out what it has met.
class ProjectileColliderController : public engine::Component, public engine::TriggerListener {
public:
    Ref<ProjectileObject> father;

    void AddSkipColliders(const ProjectileObject::Colliders& colliders_for_skip);
    void OnTriggerEnter(engine::Collider& other) override;

private:
    void MeetWorldObject(engine::Collider& other, WorldGameObject& wgo);
    void MeetScenery(engine::Collider& other);
    void Trace(const std::string& what) const;

    ProjectileObject::Colliders _skip_colliders;

    FIELDS(ProjectileColliderController)
};

// On the state of a projectile's animator that shows an event. Content names it by one of the five below.
class ProjectileEventState : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

protected:
    explicit ProjectileEventState(ProjectileEvent event) : _event(event) {}

private:
    ProjectileEvent _event;

    FIELDS(ProjectileEventState)
};
