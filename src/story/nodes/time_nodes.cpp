// Nodes for the time of day. The clock and the time that is shown run from -1 to 1, with 0 at noon; the day
// coefficient from 0 to 1. A shown time that differs from the clock lasts only while time stands still.

#include <array>

#include "engine/core/time.h"
#include "environment/environment_engine.h"
#include "environment/time_of_day.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "story/gs.h"
#include "story/my_flow_node.h"

namespace {

constexpr float WHOLE_DAY = 2;

enum class TimeOfDayValue : int { Night, Day };
ENUM(TimeOfDayValue, Night, Day);

// What was shown before the last pseudo time. It ends with the scripts of its game.
struct TimeBeforePseudoTime : engine::Component {
    float time = 1;

    FIELDS(TimeBeforePseudoTime)
};
TYPE(TimeBeforePseudoTime, engine::Component);

}  // namespace

NODE(Flow_GetTimeOfDay, MyFlowNode) {
    auto time = Output<float>("Time Of Day");
    auto day = Output<int>("Day");
    const std::array parts{FlowOut("Night"), FlowOut("Morning"), FlowOut("Daytime"), FlowOut("Evening")};
    FlowIn("In", [=] {
        time = TimeOfDay::me->GetTimeK();
        day = Save().day;
        parts.at(static_cast<std::size_t>(TimeOfDay::me->time_of_day_enum()))();
    });
}

// "Night" shows noon and "Day" midnight.
NODE(Flow_ForceTimeOfDay, MyFlowNode) {
    DoIf([given = Input<TimeOfDayValue>("Time")] {
        const TimeOfDayValue time = given();
        if (engine::EnumName(time).empty()) return Fail("Unknown time of day: ", time);
        TimeOfDay::me->time_of_day = time == TimeOfDayValue::Day ? 1 : 0;
        GUIElements::me->hud->Update();
        return true;
    });
}

// Sets the clock to a day coefficient.
NODE(Flow_SetTime, MyFlowNode) {
    Do([time = Input<float>("Time")] {
        TimeOfDay::me->SetTimeK(time());
        GUIElements::me->hud->Update();
        TimeOfDay::me->Update();
    });
}

// Shows another time for a scene. A time below -1 brings back the one before.
NODE(Flow_SetPseudoTime, MyFlowNode) {
    Do([given = Input<float>("Time")] {
        const float time = given();
        float& shown = TimeOfDay::me->time_of_day;
        float& before = GS::global_scripts()->GetOrAddComponent<TimeBeforePseudoTime>().time;
        if (time >= -1) before = shown;
        shown = time >= -1 ? time : before;
        TimeOfDay::me->Update();
    });
}

NODE(Flow_TimeEnable, MyFlowNode) {
    Do([enable = Input<bool>("Time Enable")] { EnvironmentEngine::me->EnableTime(enable()); });
}

// Turns the light through one whole day. The clock stands, also afterwards, until a Flow_TimeEnable.
NODE(Flow_WaitDay, MyFlowNode) {
    auto speed = Input<float>("speed");
    auto immediate = FlowOut("Immediate");
    auto finished = FlowOut("Finished");
    FlowIn("In", [=] {
        EnvironmentEngine::me->EnableTime(false);
        const auto turn_until_done = [=, turned = Shared<float>::Make(0.0f)](SceneObject& scripts) {
            if (scripts.destroying()) return false;
            const float step = engine::Time::delta() * speed();
            float& shown = TimeOfDay::me->time_of_day;
            shown += step;
            if (shown > 1) shown -= WHOLE_DAY;
            *turned += step;
            return *turned >= WHOLE_DAY;
        };
        KwTimer::AddConditionalChecker({GS::global_scripts(), turn_until_done}, nullptr, finished);
        immediate();
    });
}

NODE(Flow_GetDayN, MyFlowNode) {
    Output<int>("day #", [] {
        if (MainGame::me && MainGame::me->save) return Save().day;
        LogError(MainGame::me ? "MainGame.me.save is null!" : "MainGame.me is null!");
        return -1;
    });
}
