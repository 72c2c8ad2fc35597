// Nodes that let people speak and the player answer. Every text is an id of content/Locales.

#include <algorithm>

#include "environment/sound/voice_id.h"
#include "expressions/smart_res.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/speech_bubble_type.h"
#include "gui/gui_elements.h"
#include "gui/hud/corner_talk_gui.h"
#include "story/answer_data.h"
#include "story/gs.h"
#include "story/known_npc_list.h"
#include "story/my_flow_node.h"

namespace {

// When the animation of a line plays.
enum class AnimPlayOrder : int { Before, Together, After };
ENUM(AnimPlayOrder, Before, Together, After);

}  // namespace

// "Out" comes when the line is shown, "On Finished" when its bubble has gone.
NODE(Flow_Talk, MyFlowNode) {
    auto given = InputWGO();
    auto text = InputId<Named::Text>("Text");
    auto given_animation = InputText("Anim id", "Anim");
    auto given_order = Input<AnimPlayOrder>("Anim play");
    auto bubble = Input<SpeechBubbleType>("Bubble", "Type");
    auto by_player = Input<bool>("Player?", "Player talk");
    auto finished = FlowOut("On Finished");
    auto shown = FlowOut("Immediate", "Out");
    auto kept = Output<WorldGameObject>("WGO");
    FlowIn("In", [=] {
        const Ref<WorldGameObject> speaker = by_player() ? Player() : WGOParamOrSelf(given);
        if (!speaker) {
            LogError("Trying to talk with a null WGO: ", text());
            // Out keeps the graph moving, but On Finished never comes, because no bubble was
            // shown.
            return shown();
        }
        // Whoever speaks becomes known, if his id has a definition. It happens before the
        // animation and the text, so he stays known even if the line is never said.
        Save().known_npcs->GetOrCreateNPC(speaker->obj_id);
        kept = speaker;

        const auto speak = [=](Callback<> then) {
            // The speaker may have left during an animation that comes first. Then neither Out nor
            // On Finished is reached.
            if (!IsLive(speaker)) return;
            speaker->Say(text(), std::move(then), false, bubble());
            shown();
        };
        // The output is one slot for all runs of the node, so it is set again in case another
        // speaker has used it since.
        const auto finish = [=] {
            kept = speaker;
            finished();
        };
        const std::string animation = given_animation();
        if (animation.empty()) return speak(finish);

        const AnimPlayOrder order = given_order();
        LogInfo("Triggering animation ", animation, " and waiting. WGO = ", speaker->object().name(), ", ",
                order);
        switch (order) {
            case AnimPlayOrder::Before:
                // The line, and with it Out, waits for the animation's callback.
                return speaker->TriggerSmartAnimation(animation, GS::DuringPlay([=] { speak(finish); }));
            case AnimPlayOrder::Together:
                // No callback here: On Finished follows the bubble alone, however long the
                // animation takes.
                speaker->TriggerSmartAnimation(animation);
                return speak(finish);
            case AnimPlayOrder::After:
                // Out comes with the line, the animation when the bubble has gone, and On Finished
                // after that. If the speaker has left by then, the animation is skipped but the
                // graph still goes on.
                return speak(
                    [=] { IsLive(speaker) ? speaker->TriggerSmartAnimation(animation, finish) : finish(); });
        }
    });
}

// Answer number n leads on by "out_n", and takes what it asks and gives from the input "#n".
struct Flow_MultiAnswer : MyFlowNode {
    // The text ids of the answers. The ports are made from this list, so it must be filled before
    // RegisterPorts runs.
    std::vector<Id<Named::Text>> answers;

    struct Answer {
        std::string id;
        FlowOutput chosen;
        ValueInput<Shared<AnswerData>> data;
    };

    void RegisterPorts() override {
        std::vector<Answer> ports;
        // Answers "yes" and "no" give the outputs out_0 and out_1 and the inputs #0 and #1. The
        // numbers follow the position, so reordering the answers changes which ports each one
        // uses.
        for (std::size_t i = 0; i < answers.size(); ++i) {
            ports.push_back({answers[i], FlowOut(answers[i], engine::Join("out_", i)),
                             Input<Shared<AnswerData>>(engine::Join("<color=#A08030>#", i, "</color>"))});
        }
        Do([this, ports, talker = InputWGO("Talker")] { Ask(ports, talker()); });
    }

    void Ask(const std::vector<Answer>& ports, Ref<WorldGameObject> talker) const {
        std::vector<Shared<AnswerVisualData>> shown;
        for (const Answer& answer : ports) {
            AnswerVisualData& visual = *shown.emplace_back(Shared<AnswerVisualData>::Make());
            visual.id = answer.id;
            // Without data the answer has only its id. The data is filled in for the graph's own
            // object, not for the talker.
            if (const Shared<AnswerData> data = answer.data()) data->FillVisualData(visual, wgo());
        }
        // Holds its own copy of the ports, so it can be called after Ask has returned. Answers are
        // told apart by id alone, so ids must differ within a node; an unknown one leads nowhere.
        const auto go_on = [ports](const std::string& id) {
            const auto answer = std::ranges::find(ports, id, &Answer::id);
            if (answer != ports.end()) answer->chosen();
        };
        // Behind his back, so that they don't cover whom he talks to.
        Player()->ShowMultianswer(shown, go_on, std::nullopt, nullptr, talker ? talker : Player());
    }

    FIELDS(Flow_MultiAnswer, answers)
};
TYPE(Flow_MultiAnswer, MyFlowNode);

NODE(Flow_Answer, MyFlowNode) {
    // The names go with the parameters by position. The initialisers below stand in another order
    // because C++ wants them in the order of the fields.
    PureFunction({"price", "lock", "reward"}, [](Shared<SmartRes> price, Shared<SmartRes> lock,
                                                 Shared<SmartRes> reward) {
        return Shared<AnswerData>::Make(AnswerData{.d_lock = lock, .d_price = price, .d_reward = reward});
    });
}

// Somebody who is not there speaks from a corner of the screen, and stays until Flow_CornerTalkHide.
NODE(Flow_CornerTalk, MyFlowNode) {
    auto text = InputId<Named::Text>("Text");
    auto sprite = InputId<Named::Picture>("Sprite");
    auto voice = Input<VoiceID>("Voice");
    auto finished = FlowOut("On Finished");
    // Out comes at once; On Finished is handed to the corner talk.
    Do([=] { GUIElements::me->corner_talk->Say(text(), finished, sprite(), voice()); });
}

NODE(Flow_CornerTalkHide, MyFlowNode) {
    Do([] { GUIElements::me->corner_talk->Hide(); });
}
