// What is declared and not built yet.
// clang-format off
#include "gui/loading_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These signatures are also defined in loading_gui.cpp, so one program can link either set but not
// both. None of the bodies reads or changes the flags of the overlay.
auto LoadingGUI::Init() -> void { PENDING("LoadingGUI::Init"); }
// False past PENDING, also after Show().
auto LoadingGUI::is_shown() -> bool { PENDING("LoadingGUI::is_shown"); return {}; }
// The default for the callback stands in the class; C++ does not let the definition repeat it.
auto LoadingGUI::Show(Callback<> on_anim_played ) -> void { PENDING("LoadingGUI::Show"); }
auto LoadingGUI::Hide(Callback<> on_anim_played ) -> void { PENDING("LoadingGUI::Hide"); }
auto LoadingGUI::HideImmediate() -> void { PENDING("LoadingGUI::HideImmediate"); }
auto LoadingGUI::ShowBlackBackground(bool vis, bool animated ) -> void { PENDING("LoadingGUI::ShowBlackBackground"); }
auto LoadingGUI::ShowWithProgressBar() -> void { PENDING("LoadingGUI::ShowWithProgressBar"); }
auto LoadingGUI::ShowProgressBar() -> void { PENDING("LoadingGUI::ShowProgressBar"); }
auto LoadingGUI::SetProgressBar(float progress) -> void { PENDING("LoadingGUI::SetProgressBar"); }
auto LoadingGUI::IncreaseProgressBar(float amount) -> void { PENDING("LoadingGUI::IncreaseProgressBar"); }
auto LoadingGUI::LinkAsyncProcess(std::shared_ptr<const engine::SceneLoad> async) -> void { PENDING("LoadingGUI::LinkAsyncProcess"); }
auto LoadingGUI::Update() -> void { PENDING("LoadingGUI::Update"); }
// A reference cannot be made from {}, so this ends in an exception where the others return a
// default value.
auto LoadingGUI::me() -> LoadingGUI& { PENDING("LoadingGUI::me"); throw std::logic_error("not built yet"); }
auto LoadingGUI::SetFill(float progress) -> void { PENDING("LoadingGUI::SetFill"); }
