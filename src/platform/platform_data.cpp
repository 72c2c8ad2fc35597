/*
 * Loads the platform's data at first use and looks up the game service's names for achievements in
 * it.
 */
#include "platform/platform_data.h"

#include <algorithm>

#include "engine/core/per_run.h"

TYPE(PlatformData::AchievementId);
TYPE(PlatformData, engine::Asset);

namespace {

engine::PerRun<engine::Shared<PlatformData>> loaded;

}  // namespace

PlatformData& PlatformData::me() {
    if (!*loaded) loaded = engine::LoadAsset<PlatformData>("platform");
    // An empty object stands in when nothing was loaded, so the reference holds and later calls
    // don't try again.
    if (!*loaded) loaded = engine::Shared<PlatformData>(new PlatformData);
    return **loaded;
}

std::string PlatformData::ServiceIdOf(const std::string& achievement_id) const {
    const auto found = std::ranges::find(achievements, achievement_id, &AchievementId::id);
    return found == achievements.end() ? "" : found->service_id;
}
