#include "map/world_zone.h"

TYPE(WorldZone, engine::Component);

Ref<WorldZone> WorldZone::GetZoneByID(const std::string&, bool) {
    PENDING("the zones of the world");
    return {};
}

float WorldZone::GetTotalQuality() const {
    PENDING("the zones of the world");
    return {};
}
