/*
 * Runs flow graphs in a small made-up world and lets a test read back what they did. WithProps
 * adds the content before TestWorld is built from it, Play attaches a graph and steps one frame,
 * and the TestNote nodes of the graph append to one shared list. TakeNotes turns that list into
 * text and empties it.
 */
#include "story/story_stage.h"

#include "data/item.h"
#include "engine/core/per_run.h"
#include "foundation/extention_tools.h"
#include "map/world_map.h"
#include "story/gs.h"
#include "story/my_flow_node.h"

using engine::Join;

namespace {

engine::PerRun<std::vector<std::string>> notes;

NODE(TestNote, MyFlowNode) {
    auto text = InputText("text");
    auto number = Input<float>("number");
    auto object = InputWGO("object");
    auto list = Input<WGOList>("list");
    auto item = Input<ItemPtr>("item");
    Do([=] {
        std::string note = text();
        // A number is asked for its connection, since 0 is a value worth noting; objects, lists
        // and items are left out when null. The text "a" with the number 5 gives "a=5".
        if (number.connected()) note += Join("=", number());
        if (const Ref<WorldGameObject> one = object()) note += one->custom_tag;
        if (const WGOList all = list()) {
            std::vector<std::string> tags;
            for (const auto& member : *all) tags.push_back(member->custom_tag);
            note += Join("[", ExtentionTools::JoinToString(tags, " "), "]");
        }
        if (const ItemPtr thing = item()) note += Join(thing->value, " ", thing->id);
        notes->push_back(note);
    });
}

TestWorld::Content WithProps(TestWorld::Content content) {
    content["objects"] = R"([
        {"id": "test_box", "inventory_size": 5},
        {"id": "test_store", "inventory_size": 1, "open_in_multiinventory": true, "interaction_type": "Chest"},
        {"id": "test_npc", "type": "NPC", "mass": 80, "drag": 50}])";
    content["templates/mobs/test_npc"] = R"({"template": "mobs/person", "SmartAnimationController": {}})";
    content["items"] = R"([
        {"id": "test_wood", "type": "Item", "stack_count": 10, "icon": "i_wood"},
        {"id": "test_cross", "type": "GraveStone", "stack_count": 1, "icon": "i_wood"},
        {"id": "test_body", "type": "Body", "stack_count": 1, "item_size": 2, "icon": "i_body"}])";
    content["world_zones"] = R"([{"id": "test_zone", "calc_method": "Sum"}])";
    // The other entries replace what the caller passed under the same key, while the zone is added
    // to the caller's world, with a comma only if something stands before it. Centre 3 and width 4
    // give the columns 1 to 5.
    content["world"] += Join(content["world"].empty() ? "" : ",", R"("test_zone": {"at": [3, 0], "layer": 19,
        "WorldZone": {"id": "test_zone"}, "BoxCollider": {"size": [4, 2], "is_trigger": true}})");
    return content;
}

}  // namespace

StoryStage::StoryStage(Content more) : TestWorld(WithProps(std::move(more))) {}

Ref<GDPoint> StoryStage::Point(const std::string& tag, glm::vec2 cell) {
    SceneObject& place = SceneObject::Create(tag, MainGame::me->world_root.get());
    place.SetXY(cell * 96.0f);
    auto& point = place.AddComponent<GDPoint>();
    point.gd_tag = tag;
    // Comes after the tag is set, so that the scan meets a finished point.
    WorldMap::RescanGDPoints();
    return &point;
}

Ref<CustomFlowScript> StoryStage::Play(const std::string& graph, Ref<WorldGameObject> owner) {
    const Ref<CustomFlowScript> script =
        CustomFlowScript::Create(owner ? &owner->object() : GS::global_scripts(),
                                 engine::FlowGraph::Read(graph, "test"), !owner, nullptr, "test");
    Step();
    return script;
}

// The exchange leaves an empty list behind, so no note is told twice.
std::string StoryStage::TakeNotes() { return ExtentionTools::JoinToString(std::exchange(*notes, {})); }
