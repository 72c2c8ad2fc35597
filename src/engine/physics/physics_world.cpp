/*
 * Ties colliders and bodies to the library's world and finds out which triggers meet. Changed
 * colliders gather in waiting_; TakeInChanges brings their boxes and bodies up to date before any
 * question is answered, but their fixtures wait in solids_due_ for the next step. A step fires
 * stepping, takes in changes, makes fixtures, moves the bodies, takes in what that moved, and then
 * tells the listeners. Two trees hold the boxes, one for colliders that a body carries and one for
 * those that stand.
 */
#include "engine/physics/physics_world.h"

#include <box2d/b2_fixture.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <iterator>
#include <memory>
#include <utility>

#include "engine/core/guard.h"
#include "engine/core/per_run.h"
#include "engine/physics/fixtures.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

PerRun<std::unique_ptr<PhysicsWorld>> current;

// In pixels. Rounding moves a form around its body by less.
constexpr float SAME_PLACE = 0.05f;
// Into how many parts a step is divided at most: a body comes 192,000 pixels far in one.
constexpr float MOST_PARTS = 1000;

b2AABB ToCells(const Rect& rect) {
    return {b2Vec2(rect.min.x / PIXELS, rect.min.y / PIXELS),
            b2Vec2(rect.max.x / PIXELS, rect.max.y / PIXELS)};
}

// Calls visit(collider) for all whose box may overlap the rectangle.
template <class Visit>
void Search(const b2DynamicTree& tree, const Rect& area, Visit visit) {
    struct {
        const b2DynamicTree& tree;
        Visit& visit;
        // The library calls this for each box it finds, and true lets it go on. The user data is
        // the collider that TakeIn gave to CreateProxy.
        bool QueryCallback(int proxy) {
            visit(*static_cast<Collider*>(tree.GetUserData(proxy)));
            return true;
        }
    } callback{tree, visit};
    tree.Query(&callback, ToCells(area));
}

bool SameForm(const Shape& a, const Shape& b) {
    // Outlines with different numbers of points are never the same, since std::equal knows both
    // ends.
    return std::abs(a.radius() - b.radius()) < SAME_PLACE &&
           std::equal(a.outline().begin(), a.outline().end(), b.outline().begin(), b.outline().end(),
                      [](glm::vec2 p, glm::vec2 q) { return glm::distance(p, q) < SAME_PLACE; });
}

}  // namespace

PhysicsWorld& PhysicsWorld::Now() {
    if (!*current) *current = std::make_unique<PhysicsWorld>();
    return **current;
}

// ---- Colliders ----

void PhysicsWorld::Add(Collider& collider) {
    // Remove leaves the number alone, so a collider that is switched off and on keeps its place in
    // the results of Find.
    if (!collider.state_->number) collider.state_->number = ++last_number_;
    Note(collider);
}

void PhysicsWorld::Remove(Collider& collider) {
    Collider::State& state = *collider.state_;
    // The slot is emptied, not erased, because the others remember their places in the list by
    // index.
    if (state.waiting >= 0) waiting_[std::size_t(state.waiting)] = nullptr;
    state.waiting = -1;
    LeaveTree(state);
    ClearSolid(collider);
    Attach(collider, nullptr);
}

void PhysicsWorld::LeaveTree(Collider::State& state) {
    if (state.tree) state.tree->DestroyProxy(state.proxy);
    state.tree = nullptr;
}

void PhysicsWorld::Note(Collider& collider) {
    // However often a collider changes, it waits only once.
    if (collider.state_->waiting >= 0) return;
    collider.state_->waiting = int(waiting_.size());
    waiting_.push_back(&collider);
}

void PhysicsWorld::TakeInChanges() {
    // Nothing that TakeIn calls may note a collider, or waiting_ would grow under this loop.
    for (Collider* collider : waiting_) {
        if (collider) TakeIn(*collider);
    }
    waiting_.clear();
}

void PhysicsWorld::TakeIn(Collider& collider) {
    Collider::State& state = *collider.state_;
    state.waiting = -1;
    const Shape& shape = collider.shape();
    Body* body = collider.body();
    b2DynamicTree* tree = body ? &carried_ : &standing_;
    // A collider that gains or loses its body changes trees, and one that covers nothing is in
    // neither.
    if (shape.empty() || state.tree != tree) LeaveTree(state);
    if (state.tree) {
        tree->MoveProxy(state.proxy, ToCells(shape.bounds()), b2Vec2(0, 0));
    } else if (!shape.empty()) {
        state.tree = tree;
        state.proxy = tree->CreateProxy(ToCells(shape.bounds()), &collider);
    }
    // The fixtures hang on the old body, so they must go before Attach forgets it.
    if (state.body != body) ClearSolid(collider);
    Attach(collider, body);
    if (!std::exchange(state.solid_due, true)) solids_due_.emplace_back(&collider);
}

// Only just before a step: the library searches through all that is new to it whenever something leaves.
void PhysicsWorld::MakeSolids() {
    // The list is taken out whole, and a new one begins for the next step. Colliders may have
    // ended or been switched off since they were entered; the flag is cleared for the latter so
    // that they can be entered again.
    for (const Ref<Collider>& collider : std::exchange(solids_due_, {})) {
        if (!collider) continue;
        collider->state_->solid_due = false;
        if (collider->active()) MakeSolid(*collider, collider->state_->body.get());
    }
}

// Keeps both sides in agreement: the collider's reference to its body and the body's list of
// colliders. A body that is already attached is left as it is, so no collider is listed twice.
void PhysicsWorld::Attach(Collider& collider, Body* body) {
    Ref<Body>& attached = collider.state_->body;
    if (attached == body) return;
    if (attached) std::erase(attached->state_->colliders, &collider);
    if (body) body->state_->colliders.push_back(&collider);
    attached = body;
}

void PhysicsWorld::MakeSolid(Collider& collider, Body* body) {
    Collider::State& state = *collider.state_;
    Shape form;
    if (!collider.trigger()) {
        // Fixtures are placed relative to their body. With the body at (100, 50), a point at (110,
        // 50) becomes (10, 0); as bodies never turn, subtracting is enough. A trigger keeps the
        // empty form and gets no fixtures.
        const glm::vec2 origin = body ? body->position() : glm::vec2(0);
        std::vector<glm::vec2> outline = state.shape.outline();
        for (glm::vec2& point : outline) point -= origin;
        form = Shape(std::move(outline), state.shape.radius());
    }
    b2Body* wanted = body ? body->state_->body : nullptr;
    b2Body* held = state.fixtures.empty() ? nullptr : state.fixtures[0]->GetBody();
    // Bodies that carry have their Body as user data and ground bodies have none, so any ground
    // body will do for a collider that stands.
    const bool same_body = wanted ? held == wanted : held && !held->GetUserData().pointer;
    // A form that only travelled along with its body is the same when measured from there, and its
    // fixtures stay.
    if (same_body && SameForm(form, state.solid)) return;
    ClearSolid(collider);
    if (form.empty()) return;
    state.fixtures = AddFixtures(wanted ? *wanted : Ground(), form);
    state.solid = std::move(form);
}

void PhysicsWorld::ClearSolid(Collider& collider) {
    Collider::State& state = *collider.state_;
    if (state.fixtures.empty()) return;
    b2Body* body = state.fixtures[0]->GetBody();
    for (b2Fixture* fixture : state.fixtures) body->DestroyFixture(fixture);
    if (auto* owner = reinterpret_cast<Body*>(body->GetUserData().pointer)) {
        // Taking away fixtures makes the library work out the mass again, which would lose the one
        // that was set.
        owner->ApplyMass();
    } else if (!body->GetFixtureList() && body != ground_) {
        // A ground body goes with its last fixture, except for ground_, which still takes new
        // forms.
        world_.DestroyBody(body);
    }
    state.fixtures.clear();
    state.solid = Shape();
}

// What stands is spread over many bodies of the library, since one body takes long to find one of many parts.
b2Body& PhysicsWorld::Ground() {
    // Each ground body is handed out for 64 colliders, and places that become free are not counted
    // again. If ground_ is empty by then, it is used once more instead of a new one.
    if (ground_room_ == 0) {
        const b2BodyDef definition;
        if (!ground_ || ground_->GetFixtureList()) ground_ = world_.CreateBody(&definition);
        ground_room_ = 64;
    }
    --ground_room_;
    return *ground_;
}

std::vector<Collider*> PhysicsWorld::Find(const Shape& shape, std::uint32_t layers) {
    std::vector<Collider*> found;
    if (shape.empty()) return found;
    // Whatever moved since the last step has to be in the trees, or the search would look in old
    // places.
    TakeInChanges();
    for (const b2DynamicTree* tree : {&standing_, &carried_}) {
        Search(*tree, shape.bounds(), [&](Collider& collider) {
            // The shift comes before the &: layers 4 and layer 2 give 4 >> 2 & 1 = 1. The boxes in
            // the tree are only rough, so the exact forms decide.
            if (layers >> collider.object().layer() & 1 && collider.shape().Overlaps(shape))
                found.push_back(&collider);
        });
    }
    std::sort(found.begin(), found.end(),
              [](Collider* a, Collider* b) { return a->state_->number < b->state_->number; });
    return found;
}

// ---- Bodies ----

void PhysicsWorld::Add(Body& body) {
    Body::State& state = *body.state_;
    // Remembered so that MoveBodies can tell whether someone else has moved the object.
    state.place = body.position();
    b2BodyDef definition;
    definition.type = static_cast<b2BodyType>(body.body_type_);
    definition.position = ToCells(state.place);
    definition.fixedRotation = true;
    definition.awake = !body.starts_asleep_;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&body);
    state.body = world_.CreateBody(&definition);
    state.body->SetLinearDamping(body.drag_);
    body.ApplyMass();
    bodies_.push_back(&body);
    // Colliders on this object and below may now have a nearer body, which TakeIn will find.
    for (Collider* collider : body.object().GetComponentsInChildren<Collider>()) {
        if (collider->active()) Note(*collider);
    }
}

void PhysicsWorld::Remove(Body& body) {
    Body::State& state = *body.state_;
    while (!state.colliders.empty()) {
        Collider& collider = *state.colliders.back();
        // This has to come before DestroyBody, which frees all fixtures of the body and would
        // leave the colliders with dead pointers. Attach shortens the list, so the loop ends, and
        // Note lets each collider look for another body or stand by itself.
        ClearSolid(collider);
        Attach(collider, nullptr);
        Note(collider);
    }
    world_.DestroyBody(state.body);
    state = {};
    std::erase(bodies_, &body);
}

void PhysicsWorld::Step(float seconds) {
    ++steps_;
    // Fired first, so that what its listeners move or push still counts in this step.
    stepping.Fire(seconds);
    TakeInChanges();
    MakeSolids();
    MoveBodies(seconds);
    // The bodies have carried their colliders along, and meetings are judged by the new places.
    TakeInChanges();
    TellMeetings();
}

void PhysicsWorld::MoveBodies(float seconds) {
    int parts = 1;
    for (Body* body : bodies_) {
        Body::State& state = *body->state_;
        const glm::vec2 place = body->position();
        // The object was moved from outside since physics last placed it, so the body jumps after
        // it.
        if (place != state.place) {
            state.place = place;
            state.body->SetTransform(ToCells(place), 0);
        }
        if (!state.target) continue;
        const b2Vec2 way = ToCells(*state.target) - state.body->GetPosition();
        // The library moves a body by at most b2_maxTranslation, 2 cells, at once. A target 480
        // pixels away is 5 cells off and takes 3 parts. The limit comes before the conversion to
        // int, which a huge way would overflow.
        parts = std::max(parts, int(std::min(std::ceil(way.Length() / b2_maxTranslation), MOST_PARTS)));
        // Drag would make it fall short of the target; it is put back after the step.
        state.body->SetLinearDamping(0);
        state.velocity = 1 / seconds * ToPixels(way);
    }

    // The library moves a body by a limited way at once.
    for (int part = 0; part < parts; ++part) {
        for (Body* body : bodies_) {
            Body::State& state = *body->state_;
            // Set again for each part, since a collision in the part before may have changed it.
            // The force is given again too, because the library clears forces after each of its
            // steps. A force of 0 is left out, as it would wake a sleeping body.
            if (state.target) state.body->SetLinearVelocity(ToCells(state.velocity));
            if (state.force != glm::vec2(0)) state.body->ApplyForceToCenter(ToCells(state.force), true);
        }
        world_.Step(seconds / float(parts), 8, 3);
    }

    for (Body* body : bodies_) {
        Body::State& state = *body->state_;
        state.force = glm::vec2(0);
        glm::vec2 place = ToPixels(state.body->GetPosition());
        if (state.target) {
            // Rounding is taken out, so that a body that got there is exactly at its target.
            if (glm::distance(place, *state.target) < SAME_PLACE) place = *state.target;
            state.target.reset();
            state.body->SetLinearDamping(body->drag_);
            state.body->SetLinearVelocity(b2Vec2(0, 0));
        } else if (glm::distance(place, state.place) < SAME_PLACE) {
            // A body at rest leaves its object untouched, and its colliders need not be taken in
            // again. A slow drift isn't lost: it adds up in the library until it is large enough.
            continue;
        }
        body->object().SetXY(place);
        // Read back from the object, because the next step compares the two exactly.
        state.place = body->position();
    }
}

// ---- Triggers ----

bool PhysicsWorld::HasListener(const Collider& collider) const {
    const auto listens = [](const SceneObject& object) {
        return std::ranges::any_of(object.components(),
                                   [](const Component* part) { return part->As<TriggerListener>(); });
    };
    Collider::State& state = *collider.state_;
    // The components are looked through once a step for each collider; further questions in that
    // step get the stored answer.
    if (std::exchange(state.asked_in, steps_) != steps_) {
        state.has_listener = listens(collider.object()) || (state.body && listens(state.body->object()));
    }
    return state.has_listener;
}

std::vector<PhysicsWorld::Meeting> PhysicsWorld::FindMeetings() {
    std::vector<Meeting> meetings;
    // Only colliders with a body search, so two that stand never meet.
    for (Body* body : bodies_) {
        for (Collider* own : body->state_->colliders) {
            const auto meet = [&](Collider& other) {
                if (!own->trigger() && !other.trigger()) return;
                // Colliders of one body don't meet each other, which also keeps a collider from
                // finding itself.
                if (other.state_->body == body || !(HasListener(*own) || HasListener(other))) return;
                if (!own->shape().Overlaps(other.shape())) return;
                Collider *first = own, *second = &other;
                if (first->state_->number > second->state_->number) std::swap(first, second);
                // The smaller number takes the upper half, so colliders 3 and 7 give the same
                // value whichever found the other.
                const std::uint64_t numbers =
                    std::uint64_t{first->state_->number} << 32 | second->state_->number;
                meetings.push_back({numbers, first, second});
            };
            Search(standing_, own->shape().bounds(), meet);
            // Of two that are carried, the one that listens finds the other: hundreds may lie on one heap.
            if (HasListener(*own)) Search(carried_, own->shape().bounds(), meet);
        }
    }
    // Two listeners find each other twice.
    std::sort(meetings.begin(), meetings.end());
    meetings.erase(std::unique(meetings.begin(), meetings.end()), meetings.end());
    return meetings;
}

void PhysicsWorld::TellMeetings() {
    const std::vector<Meeting> before = std::exchange(meetings_, FindMeetings());
    const std::vector<Meeting> now = meetings_;
    // If A and B were there before and B and C are now, C has met, B stayed and A parted. All
    // three lists are complete before the first listener is called.
    std::vector<Meeting> met, stayed, parted;
    std::set_difference(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(met));
    std::set_intersection(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(stayed));
    std::set_difference(before.begin(), before.end(), now.begin(), now.end(), std::back_inserter(parted));
    Tell(parted, &TriggerListener::OnTriggerExit);
    Tell(met, &TriggerListener::OnTriggerEnter);
    Tell(stayed, &TriggerListener::OnTriggerStay);
}

void PhysicsWorld::Tell(const std::vector<Meeting>& meetings, Call call) {
    for (const Meeting& meeting : meetings) {
        TellSide(meeting.first, meeting.second, call);
        TellSide(meeting.second, meeting.first, call);
    }
}

void PhysicsWorld::TellSide(const Ref<Collider>& side, const Ref<Collider>& other, Call call) {
    if (!side) return;
    SceneObject& own = side->object();
    const Body* body = side->body();
    // With the body on the collider's own object there is no carrier, so its listeners aren't told
    // twice.
    SceneObject* carrier = body && &body->object() != &own ? &body->object() : nullptr;
    for (const SceneObject* object : {&own, carrier}) {
        if (!object) continue;
        // A listener may add and remove components, and end either side.
        for (std::size_t i = 0; i < object->components().size(); ++i) {
            Component* component = object->components()[i];
            auto* listener = component->As<TriggerListener>();
            // Both sides are checked before each call, because other is handed over as a
            // reference; once it has ended, nobody is told about it.
            if (!listener || !component->active() || !side || !other) continue;
            Guarded(object->name(), [&] { (listener->*call)(*other); });
        }
    }
}

}  // namespace engine
