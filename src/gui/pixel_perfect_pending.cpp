// What is declared and not built yet.
// clang-format off
#include "gui/pixel_perfect.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These are the same signatures that pixel_perfect.cpp defines, and a program may hold only one
// definition of each. The braces give false, the answer for an object that didn't have to move.
auto SnapToGrid(engine::SceneObject& object, float step) -> bool { PENDING("SnapToGrid"); return {}; }
auto PixelPerfectGUI::DoRound() -> void { PENDING("PixelPerfectGUI::DoRound"); }
auto PixelPerfectGUI::LateUpdate() -> void { PENDING("PixelPerfectGUI::LateUpdate"); }
auto PixelPerfectIntro::DoRound() -> void { PENDING("PixelPerfectIntro::DoRound"); }
auto PixelPerfectIntro::LateUpdate() -> void { PENDING("PixelPerfectIntro::LateUpdate"); }
auto PolygonColliderAutoSize::RecalcColliderSize(bool force) -> void { PENDING("PolygonColliderAutoSize::RecalcColliderSize"); }
