// Nodes for the zones of the map and the designer's points.

#include <algorithm>

#include "characters/player_component.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "story/my_flow_node.h"

namespace {

// Script nodes that look up zones and designer's points, and refresh or switch them. Zones are
// found by id; the search nodes for points go by name first and by tag only when no name is given.
// Lookups put what they find into outputs, while the refresh nodes and Flow_DisableGDPoint act on
// the world itself. The nodes keep no state of their own between runs other than what their
// outputs hold.
constexpr const char* NO_POINT_NAMED = "Flow_FindGDPoint: no input parameters set";

}  // namespace

// Without an "obj_id" it gives the zone's own list, not a copy.
NODE(Flow_GetObjectsInZone, MyFlowNode) {
    auto zone_id = InputId<Named::Zone>("zone_id");
    auto obj_id = InputId<Named::Object>("obj_id");
    auto result = Output<WGOList>("WGOs List");
    Do([=] {
        // The output starts as a new empty list, so an early return leaves neither null nor the
        // list of an earlier run.
        result = WGOList::Make();
        const std::string id = zone_id();
        if (id.empty()) return LogError("Zone ID can not be null!");
        const Ref<WorldZone> zone = WorldZone::GetZoneByID(id);
        if (!zone) return LogError("Not found zone with ID \"", id, "\"");
        if (const std::string kind = obj_id(); kind.empty()) {
            // A script that changes this output changes the zone's list with it.
            result = zone->shared_wgos();
        } else {
            // The matches go into the new list made above, so the zone's own list is untouched in
            // this case. Members that are no longer live are passed over.
            ForEachLive(zone->shared_wgos(), [=](WorldGameObject& member) {
                if (member.obj_id == kind) result()->push_back(&member);
            });
        }
        LogInfo("Total found WGOs: ", result()->size());
    });
}

NODE(Flow_IsKnownWorldZone, MyFlowNode) {
    auto zone_id = InputId<Named::Zone>("zone_id");
    auto is_known = Output<bool>("is_known (bool)");
    Decide("Is known", "Is NOT known", [=] {
        const std::string id = zone_id();
        if (id.empty()) return false;
        // The exit is chosen from the output just written, so the two agree.
        is_known = Contains(Save().known_world_zones, id);
        return is_known();
    });
}

NODE(Flow_GetQualityOfZone, MyFlowNode) {
    PureFunction({"zone_id"}, [](const Id<Named::Zone>& zone_id) {
        const Ref<WorldZone> zone = WorldZone::GetZoneByID(zone_id);
        // An unknown zone counts as 0, so a script can not tell it from a zone whose quality is 0.
        return zone ? zone->GetTotalQuality() : 0.0f;
    });
}

// These two stand around a change of a zone's form, so that its members are sorted anew.
NODE(Flow_PreRefreshZone, MyFlowNode) {
    Do([zone_id = InputId<Named::Zone>("zone id")] {
        // An id without a zone is passed over without a message.
        if (const Ref<WorldZone> zone = WorldZone::GetZoneByID(zone_id())) zone->PreRefreshZone();
    });
}

// Runs after Flow_PreRefreshZone and the change of form, with the same zone id.
NODE(Flow_PostRefreshZone, MyFlowNode) {
    Do([zone_id = InputId<Named::Zone>("zone id")] {
        const Ref<WorldZone> zone = WorldZone::GetZoneByID(zone_id());
        if (!zone) return;
        zone->PostRefreshZone();
        // The qualities are redrawn last, so that they show the zone as it is after its refresh.
        MainGame::me->player_component()->RedrawQualities();
    });
}

NODE(Flow_FindGDPoint, MyFlowNode) {
    auto name = InputText("Name");
    auto tag = InputText("GD tag");
    auto quiet = Input<bool>("Not found is OK", "Ignore not\nfound error");
    Output<SceneObject>("GD point", [=]() -> Ref<SceneObject> {
        Ref<GDPoint> point;
        // The name goes first. If it finds no point, the tag is not tried, even when both are
        // given.
        if (name.HasValue()) {
            // The flag is turned round, because the input asks for silence and the lookup takes
            // whether to report.
            point = WorldMap::GetGDPointByName(name(), !quiet());
        } else if (tag.HasValue()) {
            point = WorldMap::GetGDPointByGDTag(tag(), !quiet());
        } else {
            LogError(NO_POINT_NAMED);
        }
        return point ? &point->object() : nullptr;
    });
}

NODE(Flow_FindGDPoints, MyFlowNode) {
    auto name = InputText("Name");
    auto tag = InputText("GD tag");
    const auto find = [=]() -> GOList {
        // As in Flow_FindGDPoint, a given name shuts out the tag.
        if (!name.IsDefault()) return GOList::Make(WorldMap::GetGDPointsByName(name()));
        if (!tag.IsDefault()) return GOList::Make(WorldMap::GetGDPointsByGDTag(tag()));
        LogError(NO_POINT_NAMED);
        // With neither input set the result is null, not an empty list, so whoever reads it must
        // allow for that.
        return nullptr;
    };
    Output<GOList>("List", find, "GD point");
}

NODE(Flow_GetCurGDPoint, MyFlowNode) {
    auto given = InputWGO();
    auto tag = Output<std::string>("GDPoint");
    auto at_point = FlowOut("Not Empty");
    auto nowhere = FlowOut("Empty");
    FlowIn("In", [=] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given, "GetCurGDPoint error: WGO is null");
        // Without an object neither exit fires, and the flow ends here.
        if (!object) return;
        // Written before an exit fires, so the nodes behind it read the tag of this run.
        tag = object->cur_gd_point;
        object->cur_gd_point.empty() ? nowhere() : at_point();
    });
}

// Switches a point with all that hangs below it. Saves keep the switch.
NODE(Flow_DisableGDPoint, MyFlowNode) {
    auto given = Input<GDPoint>("GDPoint");
    auto enable = Input<bool>("enable");
    Do([=] {
        const Ref<GDPoint> point = given();
        point ? point->object().SetActive(enable()) : LogError("GDPoint is null!");
    });
}

NODE(Flow_GetFishingPoint, MyFlowNode) {
    auto point = Output<GDPoint>("GDPoint");
    auto tag = Output<std::string>("GDPoint tag");
    const auto find = [=](WorldGameObject& spot) {
        // For a spot with the obj_id "pond" the tag is "pond_point". It is put out even if the
        // lookup then finds no such point.
        tag = spot.obj_id + "_point";
        point = WorldMap::GetGDPointByGDTag(tag());
    };
    DoWithWGO(find, NO_WGO_AT_ALL);
}
