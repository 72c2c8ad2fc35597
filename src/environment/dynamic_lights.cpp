/*
 * Scales the point lights by the time of day and hands the dynamic lights to the shadows.
 * SearchForLightsInNewObject enters an object's lights in known_lights with their full strength,
 * sorted by the marker found above or below them, and Update rescales them from there before it
 * turns to the shadows. Lights that are gone drop out in Adjust or through
 * SearchForLightsInDestroyedObject.
 */
#include "environment/dynamic_lights.h"

#include <algorithm>
#include <cmath>

#include "engine/render/point_light.h"
#include "environment/shadows.h"
#include "environment/time_of_day.h"
#include "foundation/singleton_game_objects.h"
#include "world/world_game_object.h"
#include "world/world_simple_object.h"

using engine::Among;
using engine::PointLight;
using engine::SceneObject;

TYPE(DynamicSpritePreset, engine::Asset);
TYPE(DynamicLight, engine::Component);
TYPE(GroundLight, engine::Component);
TYPE(DynamicLights, engine::Component);

namespace {

constexpr float GROUND_INTENSITY = 2.3f;
constexpr float DEFAULT_INTENSITY = 2.6f;

// One light with its strength before scaling. A ground light's preset is held here because
// GroundLight destroys its object on Awake; a DynamicLight is asked for its preset through marker.
struct KnownLight {
    Ref<PointLight> light;
    float intensity;  // at full strength
    bool is_on_ground;
    Shared<DynamicSpritePreset> ground_preset;
    Ref<DynamicLight> marker;
};
engine::PerRun<std::vector<KnownLight>> known_lights;

template <class Marker>
Marker* MarkerOf(const PointLight& light) {
    Marker* above = light.object().GetComponentInParent<Marker>(Among::All);
    return above ? above : light.object().GetComponentInChildren<Marker>(Among::All);
}

void Adjust(bool on_ground, float k) {
    std::erase_if(*known_lights, [](const KnownLight& known) { return !known.light; });
    for (const KnownLight& known : *known_lights) {
        if (known.is_on_ground != on_ground || !known.light->object().active()) continue;
        const auto& preset = known.marker ? known.marker->intensity_preset : known.ground_preset;
        // Worked out from the full strength each time, so that factors don't pile up over the
        // frames: a ground light of 2.3 with its preset at 0.5 and k at 0.8 gets 0.5 * 2.3 * 0.8 =
        // 0.92.
        known.light->intensity = (preset ? preset->EvaluateAlpha() : 1) * known.intensity * k;
    }
}

}  // namespace

float DynamicSpritePreset::EvaluateAlpha() const {
    if (daytime_alpha.keys.empty()) return 1;
    // The sign of the time is dropped, so -0.25 reads the curve at 0.25; without a TimeOfDay it is
    // read at 0.
    return daytime_alpha.Evaluate(TimeOfDay::me ? std::abs(TimeOfDay::me->time_of_day) : 0);
}

void DynamicLight::Awake() {
    engine::Destroy(this);
    if (auto* light = object().GetComponent<PointLight>()) engine::Destroy(light);
}

void DynamicLight::CustomUpdate() {
    pos = (light_zero_point ? *light_zero_point : object()).position();
    active_in_hierarchy = object().active();
}

bool DynamicLight::DoesLightBelongsToTheSameObjectAsShadow(const ObjectDynamicShadow& shadow) const {
    return DynamicLights::OwnerOf(object()) == DynamicLights::OwnerOf(shadow.object());
}

// SearchForLightsInNewObject has to read the marker before it is deleted, or the light isn't known
// as a ground light.
void GroundLight::Awake() { engine::Destroy(&object()); }

void DynamicLights::Init() { SingletonGameObjects::FindOrCreate<DynamicLights>(); }

// A WorldGameObject above wins even over a nearer WorldSimpleObject. Objects with neither share
// -1, so they compare as equal.
std::int64_t DynamicLights::OwnerOf(const SceneObject& object) {
    const engine::Component* owner = object.GetComponentInParent<WorldGameObject>(Among::All);
    if (!owner) owner = object.GetComponentInParent<WorldSimpleObject>(Among::All);
    return owner ? owner->object().id() : -1;
}

void DynamicLights::SearchForLightsInNewObject(SceneObject& go) {
    for (PointLight* light : go.GetComponentsInChildren<PointLight>(Among::All)) {
        // The ground marker is asked for first, so a light with both kinds counts as a ground
        // light.
        if (const auto* ground = MarkerOf<GroundLight>(*light)) {
            known_lights->push_back(
                {light, GROUND_INTENSITY * ground->intensity_k, true, ground->intensity_preset});
        } else if (auto* marker = MarkerOf<DynamicLight>(*light)) {
            known_lights->push_back({light, DEFAULT_INTENSITY * marker->intensity_k, false, nullptr, marker});
        } else {
            LogError("Strange light, skipping. Name = ", light->object().name());
        }
    }
}

void DynamicLights::SearchForLightsInDestroyedObject(SceneObject& go) {
    for (const PointLight* light : go.GetComponentsInChildren<PointLight>(Among::All)) {
        std::erase_if(*known_lights, [&](const KnownLight& known) { return known.light == light; });
    }
}

void DynamicLights::AdjustDefaultLightsIntensity(float k) { Adjust(false, k); }

void DynamicLights::AdjustGroundLightsIntensity(float k) { Adjust(true, k); }

void DynamicLights::Update() {
    const float k = std::clamp(*TimeOfDay::light_intensity_k, MIN_INTENSITY, 1.0f);
    AdjustDefaultLightsIntensity(k);
    AdjustGroundLightsIntensity(k);

    auto& shadows = ObjectDynamicShadow::all();
    shadows.Tidy();
    if (dyn_lights->empty()) return;
    engine::RemoveGone(*dyn_lights);
    // Comes after the gone lights are out, as the rest are dereferenced here, and before the
    // shadows get the list, so that they see this frame's positions.
    for (const auto& light : *dyn_lights) light->CustomUpdate();
    for (int i = 0; i < shadows.size(); ++i) {
        if (shadows[i]) shadows[i]->CheckLightsRange(dyn_lights);
    }
}
