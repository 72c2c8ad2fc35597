// Nodes for the named numbers of the player and of objects: progress, flags, money and relations. Setting one
// of the player's checks the quests; adding to it does not.

#include "characters/player_component.h"
#include "data/item.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "gui/hud/drop_collect_gui.h"
#include "story/my_flow_node.h"

using ExtentionTools::EqualsTo;

namespace {

// What the nodes that compare a parameter have in common.
class ParamTestNode : public MyFlowNode {
protected:
    // ComparisonOuts fills these by position, so the order here and the order there must change
    // together.
    struct Comparison {
        FlowOutput equal, unequal, greater, less;

        // ">" or "<" follow "!=".
        void Fire(bool is_equal, float param, float value) const {
            // Returns early, so numbers that count as equal fire "==" alone. With 5 against 3 it
            // is "!=" and then ">".
            if (is_equal) return equal();
            unequal();
            FireOrder(param, value);
        }
        // Fires nothing for exactly equal numbers, so a caller may use it without testing for
        // equality first.
        void FireOrder(float param, float value) const {
            if (param > value) greater();
            if (param < value) less();
        }
    };
    Comparison ComparisonOuts() { return {FlowOut("=="), FlowOut("!="), FlowOut(">"), FlowOut("<")}; }

    // A negative flag is neither set nor clear.
    struct Flag {
        // FlagOuts fills these by position too: the output for 0 comes first.
        FlowOutput clear, set;

        void Fire(int value) const {
            if (value == 0) clear();
            if (value > 0) set();
        }
    };
    Flag FlagOuts() {
        return {FlowOut("<color=red>✘</color>", "== 0"), FlowOut("<color=green>✔</color>", ">= 1")};
    }

    // An empty id is allowed here, since RelationWith puts the graph's own person in its place.
    auto InputNPC() { return InputId<Named::Object>("NPC id (\"\" if self)", "npc_id"); }
    // The parameter that holds the relation with this person, or else with the graph's own. Empty, with an
    // error, when there is neither.
    std::string RelationWith(const std::string& npc_id) const {
        // A given id wins over the graph's own object: "smith" becomes "_rel_smith", and wgo() is
        // not asked.
        if (!npc_id.empty()) return "_rel_" + npc_id;
        if (const Ref<WorldGameObject> self = wgo()) return "_rel_" + self->obj_id;
        LogError("A relation needs an NPC id in a graph without a WGO");
        return {};
    }
    // "_rel" stands for the relation with the graph's own person.
    std::string PlayerParamName(const std::string& param) const {
        // Only the exact text "_rel" is exchanged. "_rel_smith" and "money" come back as they are.
        return param == "_rel" ? RelationWith({}) : param;
    }

    FIELDS(ParamTestNode)
};
TYPE(ParamTestNode, MyFlowNode);

// The redraw comes after the switch so that it works from the new state. The node for one object
// and the node for a list both use this.
void SetState(WorldGameObject& object, bool active) {
    object.object().SetActive(active);
    object.Redraw();
}

}  // namespace

// ---- The player ----

NODE(Flow_GetPlayerParam, MyFlowNode) {
    PureFunction({"param"}, [](const std::string& param) { return Player()->GetParam(param); });
}

NODE(Flow_GetPlayerParamInt, MyFlowNode) {
    PureFunction({"param"}, [](const std::string& param) { return Player()->GetParamInt(param); });
}

NODE(Flow_SetPlayerParam, MyFlowNode) {
    Do([name = InputText("Param name"), value = Input<float>("Value")] {
        Player()->SetParam(name(), value());
    });
}

NODE(Flow_AddPlayerParam, MyFlowNode) {
    Do([name = InputText("Param name"), value = Input<float>("Value")] {
        Player()->AddToParams(name(), value());
    });
}

NODE(Flow_PlayerParamCompare, ParamTestNode) {
    FlowIn("In", [this, name = InputText("param"), value = Input<float>("value"), outs = ComparisonOuts()] {
        // Both numbers are fetched once, so the tests for equality and for order judge the same
        // pair even if an input is computed anew at each reading.
        const float param = Player()->GetParam(PlayerParamName(name())), other = value();
        // Equality is left to EqualsTo because fractions that have been added up may miss each
        // other by a rounding error.
        outs.Fire(EqualsTo(param, other), param, other);
    });
}

NODE(Flow_PlayerParamCompareInt, ParamTestNode) {
    FlowIn("In", [this, name = InputText("param"), value = Input<int>("value"), outs = ComparisonOuts()] {
        const int param = Player()->GetParamInt(PlayerParamName(name())), other = value();
        // Equality is decided on the whole numbers, before the casts, which serve only the outputs
        // for the order.
        outs.Fire(param == other, static_cast<float>(param), static_cast<float>(other));
    });
}

// The name is used as written: the short form "_rel" is not exchanged here, unlike in the two
// nodes that compare.
NODE(Flow_PlayerFlag, ParamTestNode) {
    FlowIn("In",
           [name = InputText("param"), outs = FlagOuts()] { outs.Fire(Player()->GetParamInt(name())); });
}

NODE(Flow_AddMoney, MyFlowNode) {
    Do([value = Input<float>("Value")] {
        // Read once, so that the sum added and the sum shown as collected are the same even when
        // the input is a computed one.
        const float money = value();
        Player()->AddToParams("money", money);
        DropCollectGUI::OnMoneyCollected(money);
    });
}

NODE(Flow_AddRelation, ParamTestNode) {
    Do([this, npc_id = InputNPC(), value = Input<float>("Value")] {
        // Without a person the name is empty, and nothing is added nor is the value read.
        // RelationWith has logged the error by then.
        if (const std::string name = RelationWith(npc_id()); !name.empty())
            Player()->AddToParams(name, value());
    });
}

NODE(Flow_CompareRelation, ParamTestNode) {
    auto npc_id = InputNPC();
    auto value = Input<float>("Value");
    auto equal = FlowOut("rel == value");
    auto greater = FlowOut("rel > value");
    auto less = FlowOut("rel < value");
    FlowIn("In", [=, this] {
        const float relation = Player()->GetParam(RelationWith(npc_id())), other = value();
        // The tolerance is tested first: 10.005 against 10 counts as equal and not as greater.
        // Exactly one of the three outputs fires, whereas the other comparisons add the order to
        // "!=".
        EqualsTo(relation, other, 0.01f) ? equal() : relation > other ? greater() : less();
    });
}

NODE(Flow_ShowWGOQuality, MyFlowNode) {
    Do([enable = Input<bool>("Enable")] {
        // The parameter forbids the display, so the switch is turned round: enabling stores 0 and
        // disabling stores 1.
        Player()->data()->SetParam(PlayerComponent::DO_NOT_SHOW_WGO_QUALITIES, enable() ? 0 : 1);
        // Must follow the change of the parameter, so that the check finds the new value.
        MainGame::me->player_component()->CheckShowWGOQuality();
    });
}

// Only formulas read these two.
NODE(Flow_LockTeleports, MyFlowNode) {
    Do([lock = Input<bool>("Lock"), param = Input<int>("Lock Param")] {
        Player()->data()->SetParam("lock_tp", lock() ? 1 : 0);
        // Written whether the lock goes on or off, so unlocking also replaces the earlier number.
        Player()->data()->SetParam("lock_tp_param", static_cast<float>(param()));
    });
}

NODE(Flow_ResetItemCooldown, MyFlowNode) {
    // The name is put together from the prefix and the id: for "bread" it is "_cooldown_bread"
    // that becomes 0.
    Do([item_id = InputId<Named::Item>("item id")] { Player()->SetParam("_cooldown_" + item_id(), 0); });
}

// ---- Objects. Reading adds what the totems around give; writing does not. ----

NODE(Flow_SetWGOParam, MyFlowNode) {
    auto given = InputWGO();
    auto name = InputText("Param name");
    auto value = Input<float>("Value");
    auto kept = Output<WorldGameObject>("WGO");
    Do([=] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given);
        // Set before the checks, so the output names this run's object even when the parameter's
        // name is empty and nothing is written. A null object replaces the earlier one as well.
        kept = object;
        // The value is read only when there are both an object and a name.
        if (const std::string param = name(); object && !param.empty()) object->SetParam(param, value());
    });
}

NODE(Flow_AddWGOParam, MyFlowNode) {
    Do([given = InputWGO(), name = InputText("Param name"), value = Input<float>("Value")] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given);
        // An empty name or a missing object leaves everything as it was, and the value is not
        // read.
        if (const std::string param = name(); object && !param.empty()) object->AddToParams(param, value());
    });
}

NODE(Flow_GetWGOParam, MyFlowNode) {
    PureFunction({"param", "wgo"}, [](const std::string& param, Ref<WorldGameObject> object) {
        if (IsLive(object)) return object->GetParam(param);
        LogError(NO_WGO);
        // Written as a float because the lambda's two returns must have the same type for its
        // result to be deduced.
        return 0.0f;
    });
}

// Unlike the player's nodes it tells the order also of numbers that count as equal.
NODE(Flow_ParamCompare, ParamTestNode) {
    auto given = InputWGO();
    auto name = InputText("param");
    auto value = Input<float>("value");
    auto kept = Output<WorldGameObject>("WGO");
    FlowIn("In", [=, outs = ComparisonOuts()] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given);
        kept = object;
        // With no object to ask, none of the four outputs fires.
        if (!object) return;
        const float param = object->GetParam(name()), other = value();
        EqualsTo(param, other) ? outs.equal() : outs.unequal();
        // Called whatever the equality test said: two numbers that differ by less than its
        // tolerance fire "==" and then ">" or "<". Only exactly equal ones fire "==" alone.
        outs.FireOrder(param, other);
    });
}

NODE(Flow_ParamFlag, ParamTestNode) {
    FlowIn("In", [given = InputWGO(), name = InputText("param"), outs = FlagOuts()] {
        // The flow ends here when there is no object, just as it does for a negative flag.
        if (const Ref<WorldGameObject> object = WGOParamOrSelf(given)) outs.Fire(object->GetParamInt(name()));
    });
}

NODE(Flow_SetWGOsListParam, MyFlowNode) {
    auto given = Input<WGOList>("WGOs List");
    auto name = InputText("Param name");
    auto value = Input<float>("Value");
    auto redraw = Input<bool>("Need redraw");
    DoIf([=] {
        const WGOList list = given();
        if (!list) return Fail("WGOs list is null!");
        // The name and the number are read once, before the loop, so every member gets the same
        // number even if the input is random. The redraw switch is read again for each member.
        ForEachLive(list, [=, param = name(), number = value()](WorldGameObject& member) {
            // An empty name skips only the writing, so the node can also be used just to redraw a
            // list.
            if (!param.empty()) member.SetParam(param, number);
            if (redraw()) member.Redraw();
        });
        return true;
    });
}

NODE(Flow_SetWGOState, MyFlowNode) {
    DoWithWGO([state = Input<bool>("State")](WorldGameObject& object) { SetState(object, state()); },
              NO_FOLLOWER);
}

NODE(Flow_SetWGOsListState, MyFlowNode) {
    DoWithWGOsList([state = Input<bool>("State")](WorldGameObject& member) { SetState(member, state()); },
                   "FollowWGO error: WGOs List is null");
}
