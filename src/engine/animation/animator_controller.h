#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/clip.h"
#include "engine/animation/state_behaviour.h"

namespace engine {

// The numbers are saved with the game.
enum class AnimatorParameterKind { Float = 1, Int = 3, Bool = 4, Trigger = 9 };
ENUM(AnimatorParameterKind, Float, Int, Bool, Trigger);

// A value by which the game steers an animator. A trigger stays set until a transition uses it.
struct AnimatorParameter {
    std::string name;
    AnimatorParameterKind kind = AnimatorParameterKind::Trigger;
    float value = 0;  // at the start
};

// A state machine that animates objects, read from content/animators. docs/motion.md tells what stands in the
// files:
//
//     {
//         "parameters": ["hop"],
//         "clips": {
//             "stand": {"seconds": 1, "sprites": ["crow_idle_0", "crow_idle_1"]},
//             "hop": {"seconds": 0.4, "sprites": ["crow_hop_0", "crow_hop_1"]}
//         },
//         "states": {
//             "standing": {"clip": "stand", "next": [{"to": "hopping", "if": "hop"}]},
//             "hopping": {"clip": "hop", "next": [{"to": "standing", "after": 1}]}
//         }
//     }
class AnimatorController : public Asset {
public:
    struct Condition {
        enum class Test { Is, IsNot, Above, Below };
        std::size_t parameter;
        Test test;
        float value;
    };
    struct Transition {
        std::size_t to;
        std::vector<Condition> conditions;
        bool triggered = false;  // one of them is a trigger
        float after = 0;
    };
    // A clip, or the choice between several by a parameter.
    struct Motion {
        std::size_t clip = 0;
        std::size_t parameter = 0;
        std::vector<std::pair<float, Motion>> choices;
    };
    // A behaviour with its fields, from which each animator gets its own.
    struct BehaviourKind {
        const RecordType* type;
        std::shared_ptr<const StateBehaviour> original;

        std::unique_ptr<StateBehaviour> Copy() const;
    };
    struct State {
        std::string name;
        Motion motion;
        float speed = 1;
        std::vector<Transition> next;
        std::vector<BehaviourKind> behaviours;
    };

    std::vector<AnimatorParameter> parameters;
    std::vector<Clip> clips;
    std::vector<State> states;
    std::vector<Transition> any;

    // Mistakes are logged with their place, and what they concern is left out.
    static Shared<AnimatorController> Read(std::string_view text, const std::string& file);
};

}  // namespace engine
