#pragma once

#include "data/item_types.h"
#include "world/world_game_object_component.h"

// The player's work with a tool on the thing before him. A step of work comes with each hit of the tool's
// animation or, for a kind of tool that has no hits, in every frame.
class ToolComponent : public WorldGameObjectComponent {
public:
    // In every frame in which the player wants to work. Answers whether he does.
    bool UseTool(bool placed_on_dock_point);
    // He wants to stop: bare hands do at once, a tool at the end of its swing.
    void TryStop();
    // With `stop_working_really` the work key has to be pressed anew.
    void StopUsingTool(bool work_holded, bool stop_working_really);
    void ResetLastActionTime() { _action_start_time = -1; }

    // The tool hits, or misses.
    void AnimationEventAction();
    void FailAnimationEventAction();

    bool has_no_target() const { return !_target_obj; }
    bool playing_animation() const { return _playing_animation; }

    void UpdateEnableState(ObjType obj_type) override;
    void StartComponent() override;
    int GetExecutionOrder() const override { return 4; }

private:
    void UseCurrentTool(bool placed_on_dock_point);
    bool MayWorkOn(WorldGameObject& thing);
    bool TakeTarget(bool placed_on_dock_point);
    void GiveUp(bool work_holded);
    void OnItemLoop(ItemType item_type, bool flag);

    Ref<WorldGameObject> _target_obj;
    ItemType _current_tool = ItemType::None;
    int _action_delay = 0;               // calls of UseTool to skip
    double _action_start_time = -1;      // of the last step
    bool _target_state_changed = false;  // the last step has finished something
    bool _is_driven_by_anim_event = false;
    bool _playing_animation = false;
    bool _is_using_tool = false;
    bool _tried_to_stop = false;
    bool _was_using_tool = false;  // since the last wish to stop
};
