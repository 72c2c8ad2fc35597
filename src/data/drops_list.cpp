#include "data/drops_list.h"

#include "engine/gui/label.h"
#include "engine/scene/scene_object.h"

TYPE(DropsList, engine::Component);
TYPE(DropResHint, engine::Component);
