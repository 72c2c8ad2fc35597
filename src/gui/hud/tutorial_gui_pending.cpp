// What is declared and not built yet.
// clang-format off
#include "gui/hud/tutorial_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto TutorialGUI::Init() -> void { PENDING("TutorialGUI::Init"); }
auto TutorialGUI::Open(const std::string& id, Callback<> on_closed ) -> void { PENDING("TutorialGUI::Open"); }
auto TutorialGUI::Hide(bool play_hide_sound ) -> void { PENDING("TutorialGUI::Hide"); }
auto TutorialGUI::OnPressedSelect() -> bool { PENDING("TutorialGUI::OnPressedSelect"); return {}; }
auto TutorialArrowGUI::AttachToWGO(const Ref<WorldGameObject>& wgo) -> void { PENDING("TutorialArrowGUI::AttachToWGO"); }
auto TutorialArrowGUI::LateUpdate() -> void { PENDING("TutorialArrowGUI::LateUpdate"); }
auto NewBodyArrivedGUI::Display() -> void { PENDING("NewBodyArrivedGUI::Display"); }
auto NewBodyArrivedGUI::OnAnimationComplete() -> void { PENDING("NewBodyArrivedGUI::OnAnimationComplete"); }
auto NewBodyArrivedGUI::SlideOut() -> void { PENDING("NewBodyArrivedGUI::SlideOut"); }
