#pragma once

#include <box2d/b2_dynamic_tree.h>
#include <box2d/b2_world.h>

#include <cstdint>
#include <vector>

#include "engine/core/callback.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/trigger_listener.h"

namespace engine {

// What stands behind Physics. A tree of boxes around all colliders answers questions; it takes in what has
// changed just before it is asked. The physics library moves bodies, and knows only what is solid. Triggers
// are neither's business: after each step those who overlap are compared with those who did before.
class PhysicsWorld {
public:
    static PhysicsWorld& Now();

    void Add(Collider& collider);
    void Remove(Collider& collider);
    // Something about the collider has changed.
    void Note(Collider& collider);

    void Add(Body& body);
    void Remove(Body& body);

    std::vector<Collider*> Find(const Shape& shape, std::uint32_t layers);
    void Step(float seconds);

    Event<float> stepping;

private:
    // A trigger and a collider that overlap, the one that came first into the world in front.
    struct Meeting {
        std::uint64_t numbers;
        Ref<Collider> first, second;

        bool operator==(const Meeting& other) const { return numbers == other.numbers; }
        bool operator<(const Meeting& other) const { return numbers < other.numbers; }
    };
    using Call = void (TriggerListener::*)(Collider& other);

    void TakeInChanges();
    void TakeIn(Collider& collider);
    static void LeaveTree(Collider::State& state);
    void Attach(Collider& collider, Body* body);
    void MakeSolids();
    void MakeSolid(Collider& collider, Body* body);
    void ClearSolid(Collider& collider);
    b2Body& Ground();

    void MoveBodies(float seconds);
    // Whether anybody would hear of what the collider meets.
    bool HasListener(const Collider& collider) const;
    std::vector<Meeting> FindMeetings();
    void TellMeetings();
    static void Tell(const std::vector<Meeting>& meetings, Call call);
    static void TellSide(const Ref<Collider>& side, const Ref<Collider>& other, Call call);

    b2World world_{b2Vec2(0, 0)};
    b2DynamicTree standing_, carried_;  // all colliders without and with a body
    std::vector<Collider*> waiting_;    // with holes
    std::vector<Ref<Collider>> solids_due_;
    std::vector<Body*> bodies_;
    std::vector<Meeting> meetings_;
    b2Body* ground_ = nullptr;
    int ground_room_ = 0;
    std::uint32_t steps_ = 0;
    std::uint32_t last_number_ = 0;
};

}  // namespace engine
