// Nodes that direct the camera, switch the HUD, and open the screens of sleep, waiting and fishing.

#include <utility>

#include "engine/audio/audio.h"
#include "engine/camera/camera_shake.h"
#include "engine/resources/resources.h"
#include "environment/camera_tools.h"
#include "fishing/fishing_gui.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "input/vorn_input.h"
#include "screens/dungeon_window_gui.h"
#include "screens/sleep_gui.h"
#include "story/my_flow_node.h"

// To black and back; "Middle" comes while the screen is black.
NODE(Flow_CameraFade, MyFlowNode) {
    auto time = Input<float>("Time");
    auto immediate = Input<bool>("immediate");
    auto middle = FlowOut("Middle");
    auto finished = FlowOut("On Finished");
    Do([=] {
        // Read once, so the way back takes the same time that was asked for at the start.
        const float seconds = time();
        // Captures by value, because it may run long after this action has returned.
        const auto when_black = [=] {
            middle();
            CameraTools::UnFade(finished, seconds);
        };
        // "immediate" shortens only the way to black: with a time of 2 the screen turns black in 0
        // and still takes 2 to come back.
        CameraTools::Fade(when_black, immediate() ? 0 : seconds);
    });
}

// Without a target it flies back.
NODE(Flow_CameraFly, MyFlowNode) {
    Do([given = Input<SceneObject>("Target GO"), finished = FlowOut("On Finished")] {
        if (const Ref<SceneObject> target = given()) {
            LogInfo("Call CameraFlyTo \"", target->name(), "\"");
            CameraTools::CameraFlyTo(target, finished);
        } else {
            LogInfo("Call CameraFlyBack");
            CameraTools::CameraFlyBack(finished);
        }
    });
}

NODE(Flow_CameraCinematics, MyFlowNode) {
    DoWithWGO(
        [hold = Input<float>("Hold duration"), finished = FlowOut("On Finished")](WorldGameObject& target) {
            CameraTools::PlayCinematics(&target.object(), 1, hold(), finished);
        });
}

NODE(Flow_CameraLetterbox, MyFlowNode) {
    Do([show = Input<bool>("Show"), finished = FlowOut("On Finished")] {
        CameraTools::TweenLetterbox(show());
        // The end is told by a timer of its own and not by the tween, so "On Finished" comes after
        // the same 1 for showing and for hiding. A change to the tween's length has to be matched
        // here.
        KwTimer::AddTimer(1, finished);
    });
}

NODE(Flow_CameraShake, MyFlowNode) {
    FlowIn("In", [immediate = FlowOut("Immediate"), finished = FlowOut("Finished")] {
        VornInput::Vibrate(1, 0.5f);
        engine::Audio::Play("fall_boulder");
        auto* shake = MainGame::me->object().GetComponent<engine::CameraShake>();
        if (shake) {
            // Attached before the shake starts, so that its end cannot be missed.
            shake->completed = {shake, [finished](engine::CameraShake& self) {
                                    // Cleared before the flow goes on: what follows may start
                                    // another shake with its own handler, which a later clearing
                                    // would wipe out.
                                    self.completed = nullptr;
                                    finished();
                                }};
            shake->Shake(engine::Resources::Load<engine::ShakePreset>("Shake/shake_small"));
        }
        immediate();
        // With no shake to wait for, "Finished" follows right after "Immediate", so a graph that
        // waits for it does not get stuck.
        if (!shake) finished();
    });
}

NODE(Flow_HUDEnable, MyFlowNode) {
    Do([enable = Input<bool>("Enable HUD")] { GUIElements::me->EnableHUD(enable()); });
}

// Waking saves the game; what follows "After save" is not in that save.
NODE(Flow_CharSleep, MyFlowNode) {
    auto not_tired = FlowOut("On Doesnt Need Sleep");
    auto appeared = FlowOut("On Appeared");
    auto saved = FlowOut("After save");
    auto awake = FlowOut("On Wake Up");
    // The outputs are passed by position, and not in the order they are declared in above. All
    // four have the same type, so the compiler would not notice a swap.
    Do([=] { GUIElements::me->sleep_gui->Open(appeared, awake, not_tired, saved); });
}

NODE(Flow_CharWait, MyFlowNode) {
    Do([started = FlowOut("On Started Waiting"), ended = FlowOut("On Ended Waiting")] {
        // The last place is for a callback that this node offers no output for.
        GUIElements::me->waiting_gui->Open(started, ended, nullptr);
    });
}

NODE(Flow_StartFishing, MyFlowNode) {
    DoWithWGO([](WorldGameObject& spot) { GUIElements::me->fishing->Open(&spot); },
              "Can not start fishing: Fishing spot is null!", "Fishing Spot WGO");
}

NODE(Flow_OpenDungeonWindow, MyFlowNode) {
    Do([] { GUIElements::me->dungeon_window->Open(); });
}
