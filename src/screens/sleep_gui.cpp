/*
 * Runs a rest from fade-in to fade-out, both for sleeping and for waiting. Begin fades the page
 * in, OnAppeared speeds time up, and Update restores energy and health until something calls End.
 * End slows time down, saves if the rules ask for it, and fades out; OnEnded then hides the page,
 * checks the quest key and calls the caller back. _state guards this path: Update and End act only
 * while it is Resting, so one rest can't be ended twice.
 */
#include "screens/sleep_gui.h"

#include "crafting/buffs_logics.h"
#include "data/game_res.h"
#include "engine/core/time.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/save_slot_data.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "network/custom_network_manager.h"
#include "platform/platform_specific.h"
#include "screens/menus/rate_us_gui.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

using engine::Time;
using namespace ExtentionTools;

TYPE(RestGUI, BaseGUI);
TYPE(SleepGUI, RestGUI);
METHODS(SleepGUI, OnWakeUpButtonPressed);
TYPE(WaitingGUI, RestGUI);
METHODS(WaitingGUI, OnStopWaitingButtonPressed);

namespace {

// The scale belongs to the engine's time as a whole, not to this page, so each call with true has
// to be followed by one with false. End and Hide both see to that.
void LetTimeFly(bool flies) { Time::SetScale(flies ? VornConsts::SLEEP_TIME_SCALE : 1); }

// The text for the player, or "".
std::string ProblemOfSaving(const Shared<SaveSlotData>& slot) {
    // A slot can come back and still have lost its header, which the player is told. Without a
    // slot the text depends on whether this game was joined at a host.
    if (slot) return slot->is_header_lost ? "SaveHeaderErrorPrompt" : "";
    return CustomNetworkManager::HasJoinedAHost(MainGame::me->save) ? "network_not_saved" : "SaveErrorPrompt";
}

// As much of the gain as there is room for.
float Room(float gain, float value, int maximum) {
    // With 98 of 100 and a gain of 5 the answer is 2. A value already above the maximum gives 0,
    // not a loss.
    return std::max(0.0f, std::min(gain, static_cast<float>(maximum) - value));
}

void ShowWholePart(const char* name, float& gathered) {
    const float whole = std::floor(gathered);
    if (whole < 1) return;
    gathered -= whole;
    EffectBubblesManager::ShowStacked(MainGame::me->player, GameRes(name, whole));
}

}  // namespace

void RestGUI::Begin(Callback<> on_appeared, Callback<> on_ended, Callback<> on_after_save) {
    _on_appeared = std::move(on_appeared);
    _on_ended = std::move(on_ended);
    _on_after_save = std::move(on_after_save);
    _added_energy = _added_hp = 0;
    _save_problem.clear();
    // Set before the page opens, so that an Update or End during the fade-in does nothing.
    _state = State::PlayingAppearing;

    ui_rect()->SetAlpha(0);
    BaseGUI::Open();
    // Hidden until OnAppeared, because End ignores a press during a fade.
    Deactivate(_stop_button);
    MainGame::me->player->ClearTiredness();
    BuffsLogics::RemoveBuff(WorldGameObject::TIRED_BUFF_NAME);
    WidgetTweenExtensions::ChangeAlpha(*ui_rect(), 0, 1, anim_time, {this, &RestGUI::OnAppeared});
}

void RestGUI::OnAppeared() {
    _state = State::Resting;
    LetTimeFly(true);
    Activate(_stop_button);
    CallOnce(_on_appeared);
}

void RestGUI::Update() {
    BaseGUI::Update();
    if (_state != State::Resting) return;
    const bool rested = Restore();
    // The key counts only while no other window lies over this page.
    const bool gets_up = is_shown_and_top() && VornInput::GetKeyDown(GameKey::Interaction);
    // Full energy and health end a sleep but not a wait, whose rules have wakes_by_itself false.
    // Restore has already run, so the gain of this last frame isn't lost.
    if ((rested && _rules.wakes_by_itself) || gets_up) return End();
    ShowWholePart("hp", _added_hp);
    ShowWholePart("energy", _added_energy);
}

bool RestGUI::Restore() {
    WorldGameObject& player = *MainGame::me->player;
    const GameSave& save = *MainGame::me->save;
    // The parameter quickens the rest: at 0.5 one second counts as 1.5, and sleep then gives 1.5 *
    // 0.75 = 1.125 energy.
    const float seconds = (1 + player.GetParam("sleep_k_add")) * Time::delta();
    const float energy = Room(seconds * _rules.energy_k, player.energy(), save.max_energy);
    const float hp = Room(seconds * _rules.hp_k, player.hp(), save.max_hp);
    // A value above its maximum is left as it is: Room answers 0 and the setter isn't called.
    if (energy > 0) player.set_energy(player.energy() + energy);
    if (hp > 0) player.set_hp(player.hp() + hp);
    _added_energy += energy;
    _added_hp += hp;
    return EqualsOrMore(player.energy(), static_cast<float>(save.max_energy)) &&
           EqualsOrMore(player.hp(), static_cast<float>(save.max_hp));
}

// Answers true even during a fade, when End does nothing.
bool RestGUI::OnPressedBack() {
    End();
    return true;
}

void RestGUI::End() {
    if (_state != State::Resting) return;
    // Changed before the save starts, so a second press while the save is under way is turned away
    // by the check above.
    _state = State::PlayingDisappearing;
    LetTimeFly(false);
    Deactivate(_stop_button);
    EffectBubblesManager::RemoveAllBubbles();
    if (!_rules.saves) return FadeOut();
    // The fade-out waits for the answer to the save: it is started from OnSaved, whether a slot
    // came back or not.
    PlatformSpecific::SaveGame(MainGame::me->save_slot, MainGame::me->save,
                               {this, [](RestGUI& self, Shared<SaveSlotData> slot) {
                                    // After a failed save the game keeps the slot that it had.
                                    if (slot) MainGame::me->save_slot = slot;
                                    self.OnSaved(slot);
                                }});
}

void RestGUI::OnSaved(const Shared<SaveSlotData>& slot) {
    if (slot) LogInfo("Autosave: done");
    // Kept for the end of the fade, when the dialog can be opened.
    _save_problem = ProblemOfSaving(slot);
    FadeOut();
    // Called after a failed save too; the callback gets no word of the result.
    CallOnce(_on_after_save);
}

void RestGUI::FadeOut() {
    WidgetTweenExtensions::ChangeAlpha(*ui_rect(), ui_rect()->alpha(), 0, anim_time,
                                       {this, [](RestGUI& self) {
                                            // Copied first, because OnEnded calls the caller back,
                                            // and a new rest begun there would clear
                                            // _save_problem.
                                            const std::string problem = self._save_problem;
                                            self.OnEnded();
                                            if (!problem.empty()) GUIElements::me->dialog->OpenOK(problem);
                                        }});
}

void RestGUI::OnEnded() {
    // Hidden before the quests and the caller are told, since Open turns a call down while the
    // page is shown.
    Hide(false);
    MainGame::me->save->quests->CheckKeyQuests(_rules.quest_key);
    CallOnce(_on_ended);
}

// Taken away in this manner, the rest runs neither the save nor the stored callbacks. After End
// the state is no longer Resting, so the time scale isn't set a second time.
void RestGUI::Hide(bool play_hide_sound) {
    // Whoever takes it away in the middle of the night must not leave the time flying.
    if (std::exchange(_state, State::PlayingDisappearing) == State::Resting) LetTimeFly(false);
    BaseGUI::Hide(play_hide_sound);
}

void SleepGUI::Open(Callback<> on_appeared, Callback<> on_wake_up, Callback<> on_doesnt_need_sleep,
                    Callback<> on_after_save) {
    // A call while the page is shown is dropped, and none of its callbacks is called.
    if (is_shown()) return;
    WorldGameObject& player = *MainGame::me->player;
    const GameSave& save = *MainGame::me->save;
    // Health isn't asked about: a player with full energy and sanity but low health can't sleep.
    // Low sanity is reason enough to sleep, though Restore doesn't raise it.
    if (EqualsTo(player.energy(), static_cast<float>(save.max_energy)) &&
        EqualsTo(player.sanity(), static_cast<float>(save.max_sanity))) {
        return on_doesnt_need_sleep();
    }
    Begin(std::move(on_appeared), std::move(on_wake_up), std::move(on_after_save));
}

void SleepGUI::OnEnded() {
    RestGUI::OnEnded();
    // Comes after the wake-up callback, and before the dialog about a failed save, which FadeOut
    // opens when OnEnded has returned.
    if (MainGame::me->player->GetParamInt("rate_us") == 1) GUIElements::me->rate_us_gui->Open();
}

// The third callback is ignored: the rules of waiting don't save, so OnSaved, which would call it,
// isn't reached.
void WaitingGUI::Open(Callback<> on_started_waiting, Callback<> on_ended_waiting, Callback<>) {
    if (!is_shown()) Begin(std::move(on_started_waiting), std::move(on_ended_waiting), nullptr);
}
