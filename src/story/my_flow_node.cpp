/*
 * Supplies what graph nodes share: finding the object that a node works on, and declaring its
 * ports round an action. The Do helpers declare the ports once, when they are called, and put the
 * action behind "In"; inputs are read only when that runs. DoWithWGO and its relatives are built
 * on DoIf, so the bool they answer decides whether the graph goes on.
 */
#include "story/my_flow_node.h"

#include "characters/base_character_component.h"
#include "data/item.h"
#include "engine/graphs/relay.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"

TYPE(MyFlowNode, engine::FlowNode);

RELAY(RelayItem, ItemPtr);
RELAY(RelayWGO, WorldGameObject);
RELAY(RelayWGOsList, WGOList);

namespace {

Ref<WorldGameObject> IfLive(const Ref<WorldGameObject>& object) {
    return MyFlowNode::IsLive(object) ? object : nullptr;
}

}  // namespace

Ref<WorldGameObject> WGOInput::operator()() const { return IfLive(_port()); }

Ref<WorldGameObject> MyFlowNode::GetWGOFromNode(const FlowNode& node) {
    return IfLive(engine::FindOwner<WorldGameObject>(node));
}

Ref<WorldGameObject> MyFlowNode::WGOParamOrSelf(const WGOInput& input) {
    // Both sources leave out objects that have left the world, so a removed one on the input falls
    // back to the graph's own.
    Ref<WorldGameObject> object = input();
    if (!object) object = GetWGOFromNode(input.node());
    if (!object) LogError(NO_WGO);
    return object;
}

Ref<WorldGameObject> MyFlowNode::WGOParamOrSelf(const WGOInput& input, const char* error) {
    const Ref<WorldGameObject> object = WGOParamOrSelf(input);
    // The call above has already logged NO_WGO, so a failure gives two entries when the node has
    // its own wording.
    if (!object && error) LogError(error);
    return object;
}

Ref<CustomFlowScript> MyFlowNode::cfs() const {
    const SceneObject* runner = OwnerOf(*this);
    return runner ? runner->GetComponent<CustomFlowScript>() : nullptr;
}

Ref<WorldGameObject> MyFlowNode::Player() { return MainGame::me->player; }

GameSave& MyFlowNode::Save() { return *MainGame::me->save; }

void MyFlowNode::ForEachLive(const WGOList& list, const Callback<WorldGameObject&>& call) {
    engine::ForEachLive(list, [&](WorldGameObject& member) {
        if (!member.is_removed()) call(member);
    });
}

ValueInput<std::string> MyFlowNode::InputText(std::string name, std::string id) {
    return Input<std::string>(std::move(name), std::move(id));
}

void MyFlowNode::Do(Callback<> action) {
    // Out follows whatever the action did; an action that must be able to stop the graph needs
    // DoIf.
    FlowIn("In", [action = std::move(action), out = FlowOut("Out")] {
        action();
        out();
    });
}

void MyFlowNode::DoIf(Function<bool()> action) {
    FlowIn("In", [action = std::move(action), out = FlowOut("Out")] {
        if (action()) out();
    });
}

void MyFlowNode::DoWithWGO(Callback<WorldGameObject&> action, const char* error, std::string input) {
    // The message is kept as a bare pointer and read at run time, so it must outlive the node, as
    // a string literal does.
    DoIf([action = std::move(action), error, given = InputWGO(std::move(input))] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given, error);
        if (!object) return false;
        action(*object);
        return true;
    });
}

void MyFlowNode::DoWithGivenWGO(Callback<WorldGameObject&> action, const char* error, std::string input) {
    DoIf([action = std::move(action), error, given = InputWGO(std::move(input))] {
        const Ref<WorldGameObject> object = given();
        if (!object) return Fail(error);
        action(*object);
        return true;
    });
}

void MyFlowNode::DoWithWGOsList(Callback<WorldGameObject&> action, const char* error) {
    DoIf([action = std::move(action), error, given = Input<WGOList>("WGOs List")] {
        const WGOList list = given();
        // Without an error text this is false and nothing is logged; with one, Fail answers false.
        // A list without live members still goes on.
        if (!list) return error && Fail(error);
        ForEachLive(list, action);
        return true;
    });
}

void MyFlowNode::Decide(std::string yes, std::string no, Function<bool()> test) {
    FlowIn("In", [test = std::move(test), yes = FlowOut(std::move(yes)), no = FlowOut(std::move(no))] {
        test() ? yes() : no();
    });
}
