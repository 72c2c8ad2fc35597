#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// Gives animations of an object names that scripts and designer points ask for, and plays some of them now
// and then by itself.
class SmartAnimationController : public engine::Component {
public:
    // A character plays them only while it stands idle, and none by itself during a scene.
    enum class ObjectType : int { Character, Object };
    enum class AnimationDirectionLimit : int { Any, Down, Left, Right, Up };

    struct Animation {
        std::string id;
        std::string trigger;  // of the animator
        AnimationDirectionLimit dir = AnimationDirectionLimit::Any;
        bool executed_with_trigger = true;  // only when it is asked for
        int min_period = 10;                // seconds; after them its chance is 1 in `est_period` each second
        int est_period = 30;
        float cur_period = 0;
        FIELDS(Animation, id, trigger, dir, executed_with_trigger, min_period, est_period)
    };
    struct TriggerDefine {
        std::string trigger;
        FIELDS(TriggerDefine, trigger)
    };
    // One of them is fired at the start.
    struct TriggerGroup {
        std::vector<TriggerDefine> triggers;
        FIELDS(TriggerGroup, triggers)
    };

    ObjectType object_type = ObjectType::Character;
    std::vector<Animation> animations;
    std::vector<Ref<SmartAnimationController>> linked_animators;
    std::vector<TriggerGroup> trigger_groups;

    // Plays all of that id that can be played now.
    void TriggerAimation(const std::string& smart_trigger_id);
    // Passes ids, with commas between them, to a linked controller. The numbered forms are for the events of
    // clips.
    void TriggerOtherAnimation(int index, const std::string& triggers);
    void TriggerOtherAnimation0(const std::string& smart_trigger) { TriggerOtherAnimation(0, smart_trigger); }
    void TriggerOtherAnimation1(const std::string& smart_trigger) { TriggerOtherAnimation(1, smart_trigger); }
    void TriggerOtherAnimation2(const std::string& smart_trigger) { TriggerOtherAnimation(2, smart_trigger); }
    void TriggerOtherAnimation3(const std::string& smart_trigger) { TriggerOtherAnimation(3, smart_trigger); }
    void TriggerOtherAnimation4(const std::string& smart_trigger) { TriggerOtherAnimation(4, smart_trigger); }
    bool IsAnimationCanBeTriggered(const Animation& a) const;

    void Start() override;
    void Update() override;

private:
    void Fire(const std::string& trigger) const;

    float _t = 0;  // since the last roll

    FIELDS(SmartAnimationController, object_type, animations, linked_animators, trigger_groups)
};
ENUM(SmartAnimationController::ObjectType, Character, Object);
ENUM(SmartAnimationController::AnimationDirectionLimit, Any, Down, Left, Right, Up);
