#include "gui/loading_gui.h"

#include "gui/widgets.h"

TYPE(LoadingGUI, engine::Component);
