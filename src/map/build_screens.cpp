#include "map/build_screens.h"

#include "gui/universal_object_info_gui.h"
#include "gui/widgets.h"

TYPE(BuildItemGUI, engine::Component);
TYPE(BuildsGUI, BaseGameGUI);
