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
    const int pixel_size =
        ResolutionConfig::GetResolutionConfigOrNull(Screen::width(), Screen::height()).pixel_size;
    object().GetComponent<engine::Camera>()->orthographic_size =
        static_cast<float>(Screen::height()) / VornConsts::GRID_SIZE / static_cast<float>(pixel_size);
}
