// What is declared and not built yet.
// clang-format off
#include "screens/title_screen.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto TitleScreen::Show() -> void { PENDING("TitleScreen::Show"); }
auto TitleScreen::Hide() -> void { PENDING("TitleScreen::Hide"); }
auto TitleScreen::Awake() -> void { PENDING("TitleScreen::Awake"); }
auto TitleScreenCamera::Update() -> void { PENDING("TitleScreenCamera::Update"); }
