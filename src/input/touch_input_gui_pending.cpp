// What is declared and not built yet.
// clang-format off
#include "input/touch_input_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(TouchButtonGUI);
TYPE(StickUI);
TYPE(TouchInputGUI);
TYPE(MouseCursorAutoHide);
auto TouchButtonGUI::OnPress(bool down) -> void { PENDING("TouchButtonGUI::OnPress"); }
auto StickUI::Listen(Callback<float> x, Callback<float> y) -> void { PENDING("StickUI::Listen"); }
auto StickUI::Refresh() -> void { PENDING("StickUI::Refresh"); }
auto StickUI::OnPress(bool down) -> void { PENDING("StickUI::OnPress"); }
auto StickUI::OnDrag() -> void { PENDING("StickUI::OnDrag"); }
auto StickUI::LateUpdate() -> void { PENDING("StickUI::LateUpdate"); }
// The one function here with a result, so it needs a return after the marker; `{}` makes a zero
// vector.
auto StickUI::Finger() const -> glm::vec2 { PENDING("StickUI::Finger"); return {}; }
auto TouchInputGUI::ChangeTouchControlsVisible(bool visible) -> void { PENDING("TouchInputGUI::ChangeTouchControlsVisible"); }
auto TouchInputGUI::ChangeBuildControlsVisible(bool visible, bool buildMode ) -> void { PENDING("TouchInputGUI::ChangeBuildControlsVisible"); }
auto TouchInputGUI::ChangeFishingControlsVisible(bool distance_visible , bool cancel_visible , bool pull_visible , bool mini_game_visible ) -> void { PENDING("TouchInputGUI::ChangeFishingControlsVisible"); }
auto TouchInputGUI::OnButtonCheatPressed() -> void { PENDING("TouchInputGUI::OnButtonCheatPressed"); }
auto TouchInputGUI::Update() -> void { PENDING("TouchInputGUI::Update"); }
