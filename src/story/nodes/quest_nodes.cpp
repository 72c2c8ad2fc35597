// Nodes for the story around the dialogues: windows with text, phrases, tasks, quests and the ending.

#include <algorithm>

#include "data/definitions/game_balance.h"
#include "engine/audio/audio.h"
#include "foundation/lists.h"
#include "game/game_session.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/text_windows.h"
#include "screens/menus/credits_gui.h"
#include "screens/menus/rate_us_gui.h"
#include "screens/menus/title_screen.h"
#include "story/my_flow_node.h"
#include "story/npc_task_state.h"
#include "story/quest_system.h"

// ---- Windows ----

NODE(Flow_ShowTextWindow, MyFlowNode) {
    Do([text = InputId<Named::Text>("Text"), cinematic = Input<bool>("Cinematic"),
        closed = FlowOut("On Closed")] {
        cinematic() ? GUIElements::me->cinematic_text->Open(text(), closed)
                    : GUIElements::me->text_window->Open(text(), closed);
    });
}

NODE(Flow_TutorialWindow, MyFlowNode) {
    FlowIn("In", [id = InputText("id"), closed = FlowOut("   On Closed", "On Closed")] {
        GUIElements::me->tutorial->Open(id(), closed);
    });
}

NODE(Flow_BodyArrivedNotify, MyFlowNode) {
    Do([] {
        engine::Audio::Play("donkey_bell");
        GUIElements::me->body_arrived_gui->Display();
    });
}

// The game ends here, unsaved, and this graph with it. What is left is the picture of the title, with the
// last words and then the credits before it.
NODE(Flow_ShowEndingTitles, MyFlowNode) {
    Do([last_words = InputText("Last words")] {
        const std::string words = last_words();
        const GUIElements& gui = *GUIElements::me;
        GameSession::StopPlayingGame();
        MainGame::me->world_root->SetActive(false);
        TitleScreen::Show();
        const Callback<> roll(gui.credits, &CreditsGUI::OpenScrolling);
        words.empty() ? roll() : gui.cinematic_text->Open(words, roll);
    });
}

NODE(Flow_ShowRateUsWindow, MyFlowNode) {
    Do([] { GUIElements::me->rate_us_gui->Open(); });
}

// ---- Phrases. An answer on the black list is never offered, one with "@" only when it is unlocked. ----

NODE(Flow_AddPhraseToBlacklist, MyFlowNode) {
    Do([given = InputId<Named::Text>("Phrase ID"), remove = Input<bool>("remove")] {
        const std::string phrase = given();
        if (phrase.empty()) return LogError("Phrase ID is null or empty!");
        remove() ? EraseFirst(Save().black_list_of_phrases, phrase) : Save().AddPhraseToBlackList(phrase);
    });
}

NODE(Flow_BlackListPhrase, MyFlowNode) {
    Do([phrase = InputId<Named::Text>("Phrase")] { Save().AddPhraseToBlackList(phrase()); });
}

NODE(Flow_UnlockPhrase, MyFlowNode) {
    Do([phrase = InputId<Named::Text>("Phrase")] { Save().UnlockPhrase(phrase()); });
}

// ---- Tasks and quests ----

// "On Finished" comes when the task's mark has reached the list. A journalist gets a story out of it.
NODE(Flow_SetTaskState, MyFlowNode) {
    auto given_npc = InputId<Named::Object>("NPC id (\"\" if self)", "NPC id");
    auto task = InputText("Task");
    auto state = Input<NPCTaskState>("State");
    auto bronze = Input<float>("Story brnz");
    auto silver = Input<float>("Story silv");
    auto gold = Input<float>("Story gold");
    auto finished = FlowOut("On Finished");
    Do([=, this] {
        const Ref<WorldGameObject> self = wgo();
        const std::string npc_id = given_npc();
        if (!self && npc_id.empty()) return LogError("A task needs an NPC id in a graph without a WGO");
        if (self && Player()->GetParam("p_journalist") > 0) self->DropStory(bronze(), silver(), gold());
        Save().SetTaskState(npc_id.empty() ? self->obj_id : npc_id, task(), state(), finished);
    });
}

NODE(Flow_StartQuest, MyFlowNode) {
    Do([quest_id = InputId<Named::Quest>("Quest ID")] {
        const std::string id = quest_id();
        const Def<QuestDefinition> quest = GameBalance::me()->GetData<QuestDefinition>(id);
        quest ? Save().quests->StartQuest(*quest) : LogError("Couldn't add quest id = ", id);
    });
}

NODE(Flow_FinishQuest, MyFlowNode) {
    Do([quest_id = InputId<Named::Quest>("Quest ID"), success = Input<bool>("T-Success\nF-Fail")] {
        Save().quests->ForceQuestEnd(quest_id(), success());
    });
}

NODE(Flow_CheckKeyQuest, MyFlowNode) {
    Do([key = InputText("Quest Key")] { Save().quests->CheckKeyQuests(key()); });
}
