// Nodes that get hold of world objects and lists of them. Those without "In" search at each reading.

#include "characters/base_character_component.h"
#include "foundation/extention_tools.h"
#include "foundation/vec_tools.h"
#include "map/world_map.h"
#include "story/my_flow_node.h"
#include "world/components_manager.h"

namespace {

// Passing true makes RandomElement take the entry out of the list itself, so everybody who holds
// the same list loses it too. Only a null list is caught here; an empty one goes on to
// RandomElement.
template <class T>
Ref<T> PopRandom(const engine::ObjectList<T>& list) {
    if (list) return ExtentionTools::RandomElement(*list, true);
    LogError("Can not pop from a list that is null");
    return nullptr;
}

}  // namespace

NODE(Flow_FindWGO, MyFlowNode) {
    auto obj_id = InputId<Named::Object>("Obj ID", "obj_id");
    auto tag = InputText("Custom tag", "custom_tag");
    auto quiet = Input<bool>("Ignore not found err", "ignore_error");
    // The object ID goes before the tag: with both given, the tag is ignored. "ignore_error" is
    // passed to the search only, so a node with neither input still logs its error.
    Output<WorldGameObject>("WGO", [=]() -> Ref<WorldGameObject> {
        if (obj_id.HasValue()) return WorldMap::GetWorldGameObjectByObjId(obj_id(), quiet());
        if (tag.HasValue()) return WorldMap::GetWorldGameObjectByCustomTag(tag(), quiet());
        LogError("Flow_FindWGO: no input parameters set");
        return nullptr;
    });
}

NODE(Flow_FindWGOsList, MyFlowNode) {
    auto obj_id = InputId<Named::Object>("WGO obj ID", "wgo_obj_id");
    auto tag = InputText("Custom tag", "custom_tag");
    // As in Flow_FindWGO, the ID goes before the tag. Each reading searches again and makes a new
    // list. With neither input the answer is null, not an empty list, which Flow_IsWGOsListNotNull
    // can tell apart.
    Output<WGOList>("List<WGO>", [=]() -> WGOList {
        if (!obj_id.IsDefault()) return WGOList::Make(WorldMap::GetWorldGameObjectsByObjId(obj_id()));
        if (!tag.IsDefault()) return WGOList::Make(WorldMap::GetWorldGameObjectsByCustomTag(tag()));
        LogError("Flow_FindWGOsList: no input parameters set");
        return nullptr;
    });
}

NODE(Flow_FilterWGOsList, MyFlowNode) {
    auto list = Input<WGOList>("WGOs List");
    auto obj_id = InputId<Named::Object>("Obj ID", "wgo_name");
    auto custom_tag = InputText("Custom Tag", "custom_tag");
    auto filtered = Output<WGOList>("WGOs List");
    Do([=] {
        // Both filters are read once, before the loop, so all members are measured by the same
        // values.
        const std::string id = obj_id(), tag = custom_tag();
        const WGOList found = WGOList::Make();
        // The output is set before the list is filled. Both names share one list, so the entries
        // pushed below show up in the output, and leaving early gives an empty list instead of the
        // result of an earlier run.
        filtered = found;
        if (id.empty() && tag.empty()) return;
        ForEachLive(list(), [=](WorldGameObject& member) {
            // An empty filter lets everything through, and two filters must both match. ID "ghost"
            // with no tag keeps all ghosts; with tag "a" as well it keeps only the ghosts tagged
            // "a".
            if ((id.empty() || member.obj_id == id) && (tag.empty() || member.custom_tag == tag)) {
                found->push_back(&member);
            }
        });
    });
}

NODE(Flow_CreateWGOsList, MyFlowNode) {
    auto list = Output<WGOList>("list");
    // Made already when the node is built, so the output can be read before the node has run.
    // Later runs put a new list in its place and do not empty the old one, which others may still
    // hold.
    list = WGOList::Make();
    Do([=] { list = WGOList::Make(); });
}

NODE(Flow_IsWGONotNull, MyFlowNode) {
    auto given = InputWGO();
    auto kept = Output<WorldGameObject>("WGO");
    Decide("WGO Is Not NULL", "WGO Is NULL", [=] {
        const Ref<WorldGameObject> object = given();
        // Written only when there is an object: after "WGO Is NULL" the output still holds the
        // last object that was found.
        if (object) kept = object;
        return object != nullptr;
    });
}

NODE(Flow_IsWGOsListNotNull, MyFlowNode) {
    auto given = Input<WGOList>("WGO List");
    auto kept = Output<WGOList>("WGO List");
    Decide("WGOs List Is Not NULL", "WGOs List Is NULL", [=] {
        const WGOList list = given();
        // Here too a null input leaves the earlier list in the output.
        if (list) kept = list;
        return list != nullptr;
    });
}

// Each reading takes another entry out of the list.
NODE(Flow_PopRandomWGOFromList, MyFlowNode) {
    Output<WorldGameObject>("WGO", [list = Input<WGOList>("List")] { return PopRandom(list()); });
}

NODE(Flow_PopRandomGOFromList, MyFlowNode) {
    Output<SceneObject>("GameObject", [list = Input<GOList>("List")] { return PopRandom(list()); });
}

// Nothing is ever written to this output.
NODE(Flow_GetNullGameObject, MyFlowNode) { Output<SceneObject>("Value"); }

NODE(Flow_GetCurWGO, MyFlowNode) {
    Output<WorldGameObject>("Value", [this] { return wgo(); });
}

NODE(Flow_GetCurrentWGO, MyFlowNode) {
    // Stores the owner when the node runs, whereas Flow_GetCurWGO asks for it at each reading.
    DoIf([this, current = Output<WorldGameObject>("Current WGO")] {
        current = wgo();
        return current() || Fail(NO_OWNER);
    });
}

NODE(Flow_GetPlayer, MyFlowNode) { Output<WorldGameObject>("Value", &Player); }

NODE(Flow_GetCustomTag, MyFlowNode) {
    auto tag = Output<std::string>("Custom tag");
    DoWithWGO([=](WorldGameObject& object) { tag = object.custom_tag; }, NO_OWNER);
}

NODE(Flow_DoesWGOOnCoordsExist, MyFlowNode) {
    auto found = Output<bool>("Is Found");
    auto obj_id = InputId<Named::Object>("WGO obj_id");
    auto x = Input<float>("'X' coordinate");
    auto y = Input<float>("'Y' coordinate");
    auto yes = FlowOut("True");
    auto no = FlowOut("False");
    Do([=] {
        // Stored before branching, so that what follows "True" or "False" can already read it.
        found = WorldMap::DoesWGOOnCoordsExist(obj_id(), {x(), y()});
        found() ? yes() : no();
    });
}

NODE(Flow_IsWGOInRange, MyFlowNode) {
    auto first = InputWGO("WGO #1");
    auto second = InputWGO("WGO #2");
    auto range = Input<float>("Range");
    auto near = FlowOut("In range");
    auto far = FlowOut("Out of range");
    DoIf([=] {
        // Only the first object falls back on the owner of the graph; the second must be given.
        const Ref<WorldGameObject> object = WGOParamOrSelf(first);
        if (!object) return false;
        const Ref<WorldGameObject> other = second();
        if (!other) return Fail("Flow_IsWGOInRange: WGO #2 is not set");
        // Being out of range is a valid answer, so the node still returns true; false is kept for
        // a missing object.
        object->IsInRange(other, range()) ? near() : far();
        return true;
    });
}

NODE(Flow_GetDirection, MyFlowNode) {
    auto given = InputWGO("Char WGO");
    auto invert = Input<bool>("invert");
    Output<Direction>("Direction", [=] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given);
        // No object or no enabled character gives None without the error below, which is meant for
        // a character whose direction matches no side.
        if (!object || !object->components().character().enabled()) return Direction::None;
        const Direction facing = VecTools::ToDirection(object->components().character().direction);
        if (facing != Direction::None) return invert() ? VecTools::Opposite(facing) : facing;
        LogError("Wrong char direction!");
        return Direction::None;
    });
}
