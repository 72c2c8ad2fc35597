#include "gui/loading_gui.h"

#include "engine/core/log.h"

TYPE(LoadingGUI, engine::Component);

void LoadingGUI::HideImmediate() { PENDING("the loading screen"); }

void LoadingGUI::ShowBlackBackground(bool, bool) { PENDING("the loading screen"); }
