// Nodes that start and end scripts, and plain logic that touches nothing of the game.

#include <algorithm>

#include "engine/core/random.h"
#include "foundation/kw_timer.h"
#include "story/gs.h"
#include "story/my_flow_node.h"

// Starts and ends scripts, sends events to objects, and gives graphs loops, choices, random
// numbers and text handling. Results are stored in output ports before the flow moves on, so the
// nodes behind find them ready. The nodes for random numbers test their bounds before they draw.
// Two nodes remember something from one entry to the next: the loop its index, and the picker of
// texts its last pick.
NODE(Flow_RunScript, MyFlowNode) {
    Do([name = InputId<Named::Script>("Script name")] { GS::RunFlowScript(name()); });
}

NODE(Flow_EndScript, MyFlowNode) {
    FlowIn("In", [this] {
        if (const Ref<CustomFlowScript> script = cfs()) script->TerminateMe();
    });
}

// The event reaches the object's own graph a moment later, never in this frame.
NODE(Flow_FireEvent, MyFlowNode) {
    auto given = InputWGO();
    auto event = InputText("event");
    auto delay = Input<float>("delay (s)");
    auto receiver = Output<WorldGameObject>("WGO");
    Do([=] {
        const Ref<WorldGameObject> target = WGOParamOrSelf(given, NO_MOVER);
        // Set at once, for the nodes that follow without waiting for the event.
        receiver = target;
        if (!target || event().empty()) return;
        // The delay is read now, but the text of the event only when the timer fires. A delay of 2
        // is handed to FireEvent after the 0.03 have passed, so it comes on top of them.
        KwTimer::AddTimer(0.03, GS::DuringPlay([=, seconds = delay()] {
                              // Set again, because another entry during the wait may have put a
                              // different object here.
                              receiver = target;
                              // The object may have been destroyed during the wait.
                              if (IsLive(target)) target->FireEvent(event(), seconds);
                          }));
    });
}

// A loop whose body may take its time: it leads back to "Iterate" when it is done.
NODE(Flow_CustomForIterator, engine::FlowNode) {
    auto loops = Input<int>("Loops");
    auto index = Output<int>("Index");
    auto body = FlowOut("Do");
    auto done = FlowOut("Done");
    FlowIn("In", [=] {
        index = 0;
        body();
    });
    FlowIn("Iterate", [=] {
        // The index is raised before the test. With 3 loops the body sees 0, 1 and 2; the next
        // return makes it 3, and "Done" fires.
        index = index() + 1;
        index() < loops() ? body() : done();
    });
}

NODE(Flow_ConditionFloatValue, MyFlowNode) {
    auto condition = Input<bool>("condition");
    auto if_true = Input<float>("if true");
    auto if_false = Input<float>("if false");
    auto result = Output<float>("result");
    // Only the chosen input is read; the other one is not evaluated.
    Do([=] { result = condition() ? if_true() : if_false(); });
}

NODE(Flow_RandomFloat, MyFlowNode) {
    auto min = Input<float>("min");
    auto max = Input<float>("max");
    auto random = Output<float>("random");
    DoIf([=] {
        const float least = min(), most = max();
        // Equal bounds are fine here, as they still leave one number.
        if (least > most) return Fail("Wrong random bounds: min = ", least, ", max = ", most);
        random = engine::RandomFloat(least, most);
        return true;
    });
}

NODE(Flow_RandomInt, MyFlowNode) {
    auto min = Input<int>("min (inclusive)");
    auto max = Input<int>("max (exclusive)");
    auto random = Output<int>("random");
    DoIf([=] {
        const int least = min(), end = max();
        // Equal bounds are refused here because the upper one is excluded: 3 to 4 can give only 3,
        // and 3 to 3 nothing.
        if (least >= end) return Fail("Wrong random bounds: min = ", least, ", max = ", end);
        random = engine::RandomInt(least, end);
        return true;
    });
}

// The chance is a fraction and not a percentage: 0.25 leads to "true" about one time in four, and
// 0 never does.
NODE(Flow_RendomFlow, MyFlowNode) {
    Decide("true", "false",
           [chance = Input<float>("chance")] { return engine::RandomFloat(0, 1) < chance(); });
}

// Picks one of its texts; the exception only when there is no other.
struct Flow_GetRandomString : MyFlowNode {
    std::vector<std::string> strings;
    std::string random_string;  // the last pick

    void RegisterPorts() override {
        auto out = FlowOut("out");
        auto exception = InputText("exeption");
        // Computed on demand from the field, so it repeats the last pick until the next entry.
        Output<std::string>("random string", [this] { return random_string; });
        FlowIn("In", [=, this] {
            Pick(exception());
            out();
        });
    }

    void Pick(const std::string& exception) {
        // The earlier pick stays, and the flow still leaves through "out".
        if (strings.empty()) return LogError("Flow_GetRandomString has no strings");
        std::vector<std::string> choice = strings;
        // A text is dropped when it occurs anywhere within the exception, so one exception can
        // rule out several: "red,blue" removes both "red" and "blue". Only the copy is thinned
        // out.
        std::erase_if(choice, [&](const std::string& one) { return exception.find(one) != exception.npos; });
        // When the exception covers every text the full list is used, so there is always something
        // to draw from.
        random_string = engine::RandomOf(choice.empty() ? strings : choice);
    }

    FIELDS(Flow_GetRandomString, strings, random_string)
};
TYPE(Flow_GetRandomString, MyFlowNode);

NODE(Flow_AddToString, MyFlowNode) {
    auto first = InputText("String 1");
    auto second = InputText("String 2");
    auto sum = Output<std::string>("Sum");
    Do([=] { sum = first() + second(); });
}

// Tells the two sides of a door apart by their tags.
NODE(Flow_LastLetterAorB, MyFlowNode) {
    auto tag = InputText("Custom Tag");
    auto is_a = Output<bool>("Last Letter Is A Bool");
    auto trimmed = Output<std::string>("Changed out string");
    auto on_a = FlowOut("Last Letter Is A");
    auto on_b = FlowOut("Last Letter Is B");
    Do([=] {
        const std::string text = tag();
        // For "__door_a__" these are 2 and 7, which makes the trimmed text "door_a"; underscores
        // between letters stay.
        const std::size_t first = text.find_first_not_of('_'), last = text.find_last_not_of('_');
        // One test is enough for both positions, since a text with nothing but underscores, or
        // with nothing at all, has neither. The outputs keep their earlier values.
        if (first == std::string::npos) return LogError("Flow_LastLetterAorB: the tag has no letter");
        trimmed = text.substr(first, last - first + 1);
        is_a = text[last] == 'a' || text[last] == 'A';
        // Any last letter other than "a" or "A" leads to B, not just a "b".
        is_a() ? on_a() : on_b();
    });
}

// A note for whoever reads the graph.
NODE(Flow_DebugLogWGO, MyFlowNode) {
    InputText("Description");
    InputWGO();
    Do(nullptr);
}
