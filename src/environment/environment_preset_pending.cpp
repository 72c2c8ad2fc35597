// What is declared and not built yet.
// clang-format off
#include "environment/environment_preset.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(EnvironmentPreset);
auto EnvironmentPreset::Load(const std::string& id) -> Shared<EnvironmentPreset> { PENDING("EnvironmentPreset::Load"); return {}; }
