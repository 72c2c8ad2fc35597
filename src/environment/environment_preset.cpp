/*
 * Loads the light of a place by its id; an empty id asks for none and is no error.
 */
#include "environment/environment_preset.h"

#include "engine/resources/resources.h"

TYPE(EnvironmentPreset, engine::Asset);

Shared<EnvironmentPreset> EnvironmentPreset::Load(const std::string& id) {
    if (id.empty()) return nullptr;
    const auto preset = engine::Resources::Load<EnvironmentPreset>("Environment presets/" + id);
    if (!preset) LogError("Couldn't load env.preset = ", id);
    return preset;
}
