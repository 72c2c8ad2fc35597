/*
 * Works out from the size of the window how large the art and the GUI are drawn. The constructor
 * derives the pixel sizes from the height alone; GetResolutionConfigOrNull adds the shrinking of
 * large windows and keeps the last result, so that asking again for the same size costs only a
 * comparison.
 */
#include "foundation/resolution_config.h"

#include <optional>

#include "engine/core/per_run.h"
#include "engine/core/text.h"
#include "game/vorn_consts.h"

namespace {

// Above this height the art is drawn larger, below the next smaller; below the last the large windows shrink.
constexpr int LARGE_SCREEN = 1000;
constexpr int SMALL_SCREEN = 540;
constexpr int MIN_MOBILE_DEVICE_HEIGHT_BEFORE_GUI_SCALE = 750;

engine::PerRun<std::optional<ResolutionConfig>> cached_resolution_config;
engine::PerRun<std::vector<ResolutionConfig>> available_resolutions;

}  // namespace

ResolutionConfig::ResolutionConfig(int w, int h) : x(w), y(h) {
    // A height of 1080 gives 3, 1000 and 540 both give 2, and 539 gives 1.
    pixel_size = h > LARGE_SCREEN ? 3 : h < SMALL_SCREEN ? 1 : 2;
    world_per_pixel = static_cast<float>(VornConsts::ART_PIXEL) / static_cast<float>(pixel_size);
    ui_camera_size = pixel_size == 3 ? 0.3333f : 1.0f / static_cast<float>(pixel_size);
}

const ResolutionConfig& ResolutionConfig::GetResolutionConfigOrNull(int width, int height) {
    const std::optional<ResolutionConfig>& cached = *cached_resolution_config;
    if (!cached || cached->x != width || cached->y != height) {
        ResolutionConfig config(width, height);
        // At a height of 600 the scale is 600 / 750 = 0.8; from 750 on it stays 1.
        if (height < MIN_MOBILE_DEVICE_HEIGHT_BEFORE_GUI_SCALE) {
            config.large_gui_scale =
                static_cast<float>(height) / static_cast<float>(MIN_MOBILE_DEVICE_HEIGHT_BEFORE_GUI_SCALE);
        }
        cached_resolution_config = config;
    }
    return **cached_resolution_config;
}

void ResolutionConfig::InitResolutions() { available_resolutions->clear(); }

std::vector<std::string> ResolutionConfig::GetResolutionsStringArray() {
    std::vector<std::string> names;
    for (const ResolutionConfig& config : *available_resolutions) names.push_back(config.GetResolutionName());
    return names;
}

const ResolutionConfig& ResolutionConfig::GetResolutionByIndex(std::size_t i) {
    // `at` checks the index and throws for one outside the list.
    return available_resolutions->at(i);
}

std::string ResolutionConfig::ToString() const {
    return engine::Join("ResolutionConfig [", x, "x", y, ", pixel_size=", pixel_size, "]");
}

std::string ResolutionConfig::GetResolutionName() const {
    const std::string name = engine::Join(x, "x", y);
    // The margin below 1 leaves tiny shrinking unmarked: 743 / 750 is about 0.991 and stays plain,
    // 742 / 750 is about 0.989 and turns red.
    return large_gui_scale < 0.99f ? engine::Join("[ff5050]", name, "[/c]") : name;
}
