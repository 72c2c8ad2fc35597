#pragma once

namespace engine {

class Collider;

// What a component also derives from to hear when a trigger and another collider overlap. Both sides are
// told: the components on the collider's object and those on the object of its body. At least one of the two
// colliders has a body; its type does not matter.
class TriggerListener {
public:
    virtual ~TriggerListener() = default;

    // Once, in the step in which they meet; then `Stay` in each step, and `Exit` once in the step in which
    // they part. Who goes from one to the next leaves before it enters. When one of them was destroyed there
    // is no exit.
    virtual void OnTriggerEnter(Collider& other) { (void)other; }
    virtual void OnTriggerStay(Collider& other) { (void)other; }
    virtual void OnTriggerExit(Collider& other) { (void)other; }
};

}  // namespace engine
