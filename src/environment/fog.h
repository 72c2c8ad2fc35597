#pragma once

#include "engine/render/material.h"
#include "environment/smart_controller.h"

// The sheet of fog, as a template.
class FogObject : public engine::Component {
public:
    // Builds the fog of the world from it, once.
    static void InitFog(Ref<FogObject> prefab);

    FIELDS(FogObject)
};

// The fog of the weather: one large sheet that stays before the camera, as thick as its channel says.
class Fog : public AbstractControllerComponent {
public:
    static inline Ref<Fog> me;

    // Makes it below the world's root, and gives the parent for its sheets.
    static engine::SceneObject& SpawnNewFog();
    // Tints a sheet and stretches it over the screen. The first one gives the material that all share.
    void OnNewFogObjectCreated(FogObject& tile);
    void Set(float a) override { _target_amount = a; }
    void ApplyCurrentAmount();

    void LateUpdate() override;

private:
    float _cur_amount = 0;
    float _target_amount = 0;
    Shared<engine::Material> _mat;
    Ref<engine::SceneObject> _sub_go;

    FIELDS(Fog)
};
