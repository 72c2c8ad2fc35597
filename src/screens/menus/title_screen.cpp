/*
 * Shows and hides the picture behind the main menu and fits its camera to the screen. Awake
 * registers the picture in `me`, through which the static Show and Hide reach it.
 */
#include "screens/menus/title_screen.h"

#include "engine/render/ambient_light.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "foundation/extention_tools.h"
#include "foundation/resolution_config.h"
#include "game/vorn_consts.h"

using engine::Screen;

TYPE(TitleScreen, engine::Component);
TYPE(TitleScreenCamera, engine::Component);

void TitleScreen::Awake() {
    LogInfo("TitleScreen.Awake");
    me = this;
}

void TitleScreen::Show() {
    LogInfo("TitleScreen.Show");
    ExtentionTools::Activate(me);
    engine::AmbientLight::Set(engine::Color());
}

void TitleScreen::Hide() {
    LogInfo("TitleScreen.Hide");
    ExtentionTools::Deactivate(me);
}

void TitleScreenCamera::Update() {
    const auto& config = ResolutionConfig::GetResolutionConfigOrNull(Screen::width(), Screen::height());
    const float view = config.world_per_pixel * static_cast<float>(Screen::height());
    // The size is half the height of the view, in grid cells. At 1080 pixels and 0.5 world units
    // per pixel the view is 540 high, so 270 is divided by GRID_SIZE.
    object().GetComponent<engine::Camera>()->orthographic_size = view / 2 / VornConsts::GRID_SIZE;
}
