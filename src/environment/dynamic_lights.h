#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/curve.h"
#include "engine/core/per_run.h"
#include "engine/resources/asset.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

class ObjectDynamicShadow;

// How much of something shows, from noon at 0 to midnight at 1.
class DynamicSpritePreset : public engine::Asset {
public:
    engine::Curve daytime_alpha;

    // Now; 1 without a curve.
    float EvaluateAlpha() const;

    FIELDS(DynamicSpritePreset, daytime_alpha)
};

// Marks a light of a world object. Once active, it goes, and takes a light on its own object along.
class DynamicLight : public engine::Component {
public:
    Ref<engine::SceneObject> light_zero_point;  // where it shines from, if not from its object
    float intensity_k = 1;
    Shared<DynamicSpritePreset> intensity_preset;
    // As of the last CustomUpdate.
    glm::vec3 pos{0};
    bool active_in_hierarchy = true;

    void CustomUpdate();
    bool DoesLightBelongsToTheSameObjectAsShadow(const ObjectDynamicShadow& shadow) const;

    void Awake() override;

    FIELDS(DynamicLight, light_zero_point, intensity_k, intensity_preset)
};

// Marks a light that lies on the ground. Once active, it goes with its whole object.
class GroundLight : public engine::Component {
public:
    float z_shift = -1;
    float intensity_k = 1;
    Shared<DynamicSpritePreset> intensity_preset;

    void Awake() override;

    FIELDS(GroundLight, z_shift, intensity_k, intensity_preset)
};

// Keeps the lights of world objects as strong as the time of day wants them, and tells shadows of the lights
// near them.
class DynamicLights : public engine::Component {
public:
    static constexpr float MIN_INTENSITY = 0.2f;

    // The lights that cast shadows.
    static inline engine::PerRun<std::vector<Ref<DynamicLight>>> dyn_lights;

    static void Init();
    // Takes up, or forgets, all lights on an object and below. One without a marker near it is an error.
    static void SearchForLightsInNewObject(engine::SceneObject& go);
    static void SearchForLightsInDestroyedObject(engine::SceneObject& go);
    // Gives the active lights of one kind this share of their strength.
    static void AdjustDefaultLightsIntensity(float k);
    static void AdjustGroundLightsIntensity(float k);
    // The id of the thing of the world that an object is part of, or -1.
    static std::int64_t OwnerOf(const engine::SceneObject& object);

    void Update() override;

    FIELDS(DynamicLights)
};
