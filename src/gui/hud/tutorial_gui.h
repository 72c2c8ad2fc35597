#pragma once

#include <string>
#include <vector>

#include "gui/base_gui.h"
#include "gui/bubbles/over_his_hat.h"

class WorldGameObject;

// Explains one thing on one page. Its children are the pages, named by their ids; those whose names begin
// with "(" are seen on all of them.
class TutorialGUI : public BaseGUI {
public:
    std::string test_tutorial_id;

    void Init() override;
    void Open(const std::string& id, Callback<> on_closed = nullptr);
    void Hide(bool play_hide_sound = true) override;
    void TestTutorialID() { Open(test_tutorial_id); }

    void OnInputSourceChanged() override;
    void Update() override;

private:
    Callback<> _on_closed;
    std::vector<Ref<engine::SceneObject>> _children;

    FIELDS(TutorialGUI, test_tutorial_id)
};

// Points at an object: from above it while that is in sight, else towards it from the edge of the screen.
// It is not seen while he can't follow it: in a talk, in a scene, behind a window.
class TutorialArrowGUI : public engine::Component {
public:
    Ref<engine::SceneObject> inside_obj;  // the picture, which bobs
    float time_k = 7;                     // how fast

    void Init() { AttachToWGO(nullptr); }
    // None hides it.
    void AttachToWGO(const Ref<WorldGameObject>& wgo);
    const Ref<WorldGameObject>& attached_wgo() const { return _attached_wgo; }

    void LateUpdate() override;

private:
    Ref<WorldGameObject> _attached_wgo;
    OverHisHat _over_his_hat;

    FIELDS(TutorialArrowGUI, inside_obj, time_k)
};

// The notice that slides down from the top edge when a body has been delivered.
class NewBodyArrivedGUI : public engine::Component {
public:
    // Nothing happens while it is still in sight.
    void Display();
    void OnAnimationComplete();

private:
    void SlideOut();

    float _appear_time = 0.4f;
    float _display_time = 1;
    float _hide_time = 0.2f;
    float _visible_point_y = 77;
    float _default_point_y = 144;
    Ref<engine::SceneObject> _parent_object;

    FIELDS(NewBodyArrivedGUI, _appear_time, _display_time, _hide_time, _visible_point_y, _default_point_y,
           _parent_object)
};
