#include "map/world_zone.h"

#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"

TYPE(WorldZone, engine::Component);
TYPE(WorldSubZone, engine::Component);
