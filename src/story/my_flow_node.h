#pragma once

#include <string>

#include "data/definitions/id.h"
#include "engine/graphs/flow_node.h"
#include "story/custom_flow_script.h"
#include "world/world_game_object.h"

class GameSave;

using engine::FlowOutput;
using engine::SceneObject;
using engine::ValueInput;
using engine::ValueOutput;

using WGOList = engine::ObjectList<WorldGameObject>;
using GOList = engine::ObjectList<SceneObject>;

// Scene objects that graphs pass on as one value.
struct GOsList {
    std::vector<Ref<SceneObject>> list;
};

// Something has happened to the player: a value without contents.
struct PalyerEvent {};

// An input for a world object. One that has left the world counts as none.
class WGOInput {
public:
    explicit WGOInput(ValueInput<WorldGameObject> port) : _port(std::move(port)) {}

    Ref<WorldGameObject> operator()() const;
    const engine::FlowNode& node() const { return _port.node(); }

private:
    ValueInput<WorldGameObject> _port;
};

// Base of the game's nodes; engine/graphs/flow_node.h shows how ports are declared. It knows the world object
// and the script that a graph runs for, and has the shapes that most nodes take:
//
//     NODE(Flow_Knock, MyFlowNode) {
//         auto times = Input<int>("times");
//         DoWithWGO([=](WorldGameObject& door) { door.AddToParams("knocks", times()); });
//     }
class MyFlowNode : public engine::FlowNode {
public:
    // The world object whose own graph this is, or on which the script runs. Global scripts have none.
    static Ref<WorldGameObject> GetWGOFromNode(const FlowNode& node);
    Ref<WorldGameObject> wgo() const { return GetWGOFromNode(*this); }
    // The object of the input, or else that of the graph; none, with an error, when there is neither.
    static Ref<WorldGameObject> WGOParamOrSelf(const WGOInput& input);
    // The same, with a second error of the node's own.
    static Ref<WorldGameObject> WGOParamOrSelf(const WGOInput& input, const char* error);

    // The running script. An object's own graph and the permanent ones have none.
    Ref<CustomFlowScript> cfs() const;
    // Its variables. Throws without a script, and for a name that was never set.
    template <class T>
    T GetVariable(std::string_view name) const {
        return cfs()->storage.Get<T>(name);
    }
    template <class T>
    void SetVariable(std::string_view name, T value) const {
        cfs()->storage.Set(name, std::move(value));
    }

    // ---- What the functions of nodes share ----

    // The errors by which nodes say that they have no object. Each node has its own wording.
    static constexpr const char* NO_WGO = "WGO is null";
    static constexpr const char* NO_WGO_AT_ALL = "WGO is null!";
    static constexpr const char* NO_OWNER = "FollowWGO error: WGO is null";
    static constexpr const char* NO_FOLLOWER = "FollowWGO error: WGO #1 is null";
    static constexpr const char* NO_MOVER = "WGO GoTo error: WGO #1 is null";

    static Ref<WorldGameObject> Player();
    static GameSave& Save();
    static bool IsLive(const Ref<WorldGameObject>& object) { return object && !object->is_removed(); }
    // For each member that is still in the world, whatever the calls do to the list.
    static void ForEachLive(const WGOList& list, const Callback<WorldGameObject&>& call);
    // Logs an error and answers false.
    template <class... Parts>
    static bool Fail(const Parts&... parts) {
        LogError(parts...);
        return false;
    }

protected:
    WGOInput InputWGO(std::string name = "WGO") { return WGOInput(Input<WorldGameObject>(std::move(name))); }
    ValueInput<std::string> InputText(std::string name, std::string id = {});
    // A text that is the id of something.
    template <Named kind>
    ValueInput<Id<kind>> InputId(std::string name, std::string id = {}) {
        return Input<Id<kind>>(std::move(name), std::move(id));
    }

    // ---- Shapes. Each declares "In" and "Out". ----

    // Does it and goes on.
    void Do(Callback<> action);
    // Goes on only when it answers true.
    void DoIf(Function<bool()> action);
    // With the object of the input, or else that of the graph. With neither it logs the error and stops.
    void DoWithWGO(Callback<WorldGameObject&> action, const char* error = nullptr, std::string input = "WGO");
    // The same, but only with the object of the input.
    void DoWithGivenWGO(Callback<WorldGameObject&> action, const char* error, std::string input = "WGO");
    // With each live member of "WGOs List". Without a list it logs the error, if it has one, and stops.
    void DoWithWGOsList(Callback<WorldGameObject&> action, const char* error = nullptr);

    // Declares "In" and two outputs, of which the test chooses one.
    void Decide(std::string yes, std::string no, Function<bool()> test);

    FIELDS(MyFlowNode)
};
