#pragma once

#include "engine/render/renderer.h"
#include "engine/scene/component.h"

// Base of things that rest while nobody sees them. It knows whether a camera sees its object, and tells when
// the object leaves the neighbourhood of the main camera or comes back. To spread the work, each object looks
// in every third frame only.
class VisInvisBehaviour : public engine::Component, public engine::SightListener {
public:
    bool outside_camera_calculations = false;   // whether it looks for the neighbourhood at all
    bool ignore_engine_became_visible = false;  // stays "visible" whatever cameras see

    bool IsVisible() const { return visible; }
    bool is_inside_camera() const { return !_outside_camera; }
    // Whether it is more than this many screens away from the middle of what the main camera shows.
    bool IsOutsideCamera(float max_coord) const;

    virtual void OnMovedOutsideCamera() {}
    virtual void OnMovedInsideCamera() {}

    // A derived class that has an Update of its own calls this one.
    void VisInvisUpdate();
    void Update() override { VisInvisUpdate(); }
    void OnBecameVisible() override;
    void OnBecameInvisible() override;

protected:
    bool visible = true;

private:
    static constexpr int UPDATE_GROUPS = 3;

    bool _outside_camera = false;

    FIELDS(VisInvisBehaviour, outside_camera_calculations, ignore_engine_became_visible)
};
