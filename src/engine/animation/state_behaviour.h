#pragma once

#include <string>

#include "engine/core/fields.h"

namespace engine {

class Animator;

// How far an animator is in its state.
struct AnimatorStateInfo {
    const std::string& name;
    float normalized_time;  // finished loops in the whole part
    float length;           // of one loop, in seconds
};

// Game code that a state of an animator calls. Each animator has its own. It isn't told when its object is
// deactivated in the middle of a state.
class StateBehaviour : public Tracked {
public:
    virtual ~StateBehaviour() = default;

    virtual void OnStateEnter(Animator&, const AnimatorStateInfo&) {}
    virtual void OnStateUpdate(Animator&, const AnimatorStateInfo&) {}
    virtual void OnStateExit(Animator&, const AnimatorStateInfo&) {}

    FIELDS(StateBehaviour)
};

}  // namespace engine
