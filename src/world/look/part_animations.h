#pragma once

#include "engine/core/curve.h"
#include "engine/resources/asset.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// On a piece of a world object: how it answers a stroke of work.
class InteractionAnimation : public engine::Component {
public:
    virtual void DoAction() {}

    FIELDS(InteractionAnimation)
};

// It shakes.
class TreeChopAnimation : public InteractionAnimation {
public:
    float duration = 0.5f;
    float z_rotation = 4;  // degrees

    void DoAction() override;

    FIELDS(TreeChopAnimation, duration, z_rotation)
};

// How a piece falls.
class InteractionAnimationPreset : public engine::Asset {
public:
    float duration = 1;
    float duration_random = 0.15f;  // up to so many seconds more
    engine::Curve alpha_curve;
    float rotation_a = 10;  // by so many degrees it turns away from the player

    FIELDS(InteractionAnimationPreset, duration, duration_random, alpha_curve, rotation_a)
};

// A piece that falls to the height of its target when its tree is felled. There it raises dust, and fades
// only after what remains of the tree stands in its place.
class FallingPart : public engine::Component {
public:
    Ref<engine::SceneObject> target_point;
    Shared<InteractionAnimationPreset> preset;

    // Without target or preset it is done at once.
    void StartAnimation(Callback<> on_complete);

private:
    void Land();

    FIELDS(FallingPart, target_point, preset)
};

// What is shown between the death of a world object and what takes its place.
class DisappearAnimation : public engine::Component {
public:
    virtual void StartAnimation(Callback<> on_done) { on_done(); }
    // Comes to its end at once.
    virtual void Skip() {}

    FIELDS(DisappearAnimation)
};

// All falling pieces below it fall.
class TreeDisappearAnimation : public DisappearAnimation {
public:
    void StartAnimation(Callback<> on_complete) override;
    void Skip() override;
    void Update() override;

private:
    Callback<> _on_complete;
    int _falling = 0;

    FIELDS(TreeDisappearAnimation)
};
