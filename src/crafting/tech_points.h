#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "engine/animation/state_behaviour.h"
#include "engine/animation/tween.h"
#include "foundation/text/engine_words.h"
#include "game/saves/serialized_tech_point_drop.h"

// The way of a tech point. What is dropped as "r", "g" or "b" becomes a TechPointsSpawner, which throws one
// TechPointDrop after the other. Such an orb drifts to the player and turns into a TechPointsDrop, which
// flies to the HUD. Only there the point counts.

namespace engine {
class Animator;
class Body;
class Collider;
class Label;
}  // namespace engine

class RoundAndSortComponent;

// An orb in the world. It waits a moment, and is then drawn to a player who comes near.
class TechPointDrop : public engine::Component {
public:
    Ref<engine::Body> rigid_body;
    Ref<RoundAndSortComponent> round_and_sort;
    Ref<engine::Animator> animator;
    float collect_radius = 10;
    float magnet_force = 5;

    // A new orb below the root of the world; none, with an error, without a template.
    static Ref<TechPointDrop> Spawn(const Ref<TechPointDrop>& prefab, TechPointType type);
    // All that lie in the world, oldest first.
    static const std::vector<Ref<TechPointDrop>>& all();
    static void DestroyAll();

    // "r", "g" or "b".
    const std::string& letter() const { return _type; }
    void Init(std::string type);
    // Sends its point on to the HUD.
    void Collect();
    void DestroyMe();

    void Update() override;

private:
    std::string _type;
    float _cur_time = 0;
    bool _inited = false;
    Ref<engine::Collider> _collider;

    FIELDS(TechPointDrop, rigid_body, round_and_sort, animator, collect_radius, magnet_force)
};

// Removes an orb when the state in which it fades away is over.
class TechPointDropOnAnimDisappeared : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(TechPointDropOnAnimDisappeared)
};

// Throws orbs towards the player, one in each period, the colours mixed.
class TechPointsSpawner : public engine::Component {
public:
    Ref<TechPointDrop> prefab;
    float period = 0.1f;
    glm::vec2 force{0};     // the weakest and the strongest push
    float delta_angle = 0;  // by how many degrees a throw may miss
    bool destroy_after_spawn = true;

    void Spawn(int r, int g, int b);
    // For trying out a template.
    void TestSpawn() { Spawn(_test_r, _test_g, _test_b); }
    void SpawnTechPoint(TechPointType type);
    void OnDoneSpawning();

    void Update() override;

private:
    int _test_r = 1;
    int _test_g = 1;
    int _test_b = 1;
    std::array<int, 3> _need_spawn{};
    bool _spawning = false;
    float _dt = 0;

    FIELDS(TechPointsSpawner, prefab, period, force, delta_angle, destroy_after_spawn, _test_r, _test_g,
           _test_b)
};

// A point on its way from the player to its counter on the HUD.
class TechPointsDrop : public engine::Component {
public:
    Ref<engine::Label> label;

    // These two let orbs spring up at a place of the world.
    static void Drop(glm::vec3 pos, const ItemPtr& item);
    static void Drop(glm::vec3 pos, int r, int g, int b);
    // Lets one point fly from a place of the world.
    static Ref<TechPointsDrop> Drop(glm::vec3 pos, const std::string& tech_branch_letter,
                                    Callback<> on_reached_destinaion = nullptr);
    // Points that are in the air, or still to be thrown, are lost.
    static void DestroyAllTechspointsBeforeGameExit();

    void Draw(const std::string& tech_branch_letter) { _tech_branch_letter = tech_branch_letter; }
    void StartFly(glm::vec2 to);
    void OnReachedDestination(bool redraw_hud);

private:
    std::string _tech_branch_letter;
    engine::Tween _tweener;
    bool _flying_to_trash_can = false;
    float _delay = 0;  // by which its flight is longer than a second
    Callback<> _on_reached_destination;

    FIELDS(TechPointsDrop, label)
};
