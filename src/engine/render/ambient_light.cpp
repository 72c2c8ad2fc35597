/*
 * Keeps a single light that all callers share; each Set replaces colour and intensity together, so
 * the component enabled last wins.
 */
#include "engine/render/ambient_light.h"

#include "engine/core/per_run.h"

namespace engine {
namespace {

struct Light {
    Color color;
    float intensity = 1;
};
PerRun<Light> light;

}  // namespace

TYPE(AmbientLight, Component);

Color AmbientLight::color() { return light->color; }
float AmbientLight::intensity() { return light->intensity; }
void AmbientLight::Set(const Color& color, float intensity) { light = Light{color, intensity}; }

}  // namespace engine
