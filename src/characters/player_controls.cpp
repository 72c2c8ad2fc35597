/*
 * Turns the keys into what the player does, one frame at a time. UpdatePlayer() asks in a fixed
 * order: windows, toolbar, attack, work, interaction and last walking; a step that answers true
 * ends the frame, so he doesn't walk while he strikes or works. Attack presses are remembered in
 * _last_pressed_attack_time, which lets one blow follow another. Work relies on the docking
 * methods, sharing _current_dp, _docked_obj and dont_work_anymore with them.
 */
#include "characters/combat/character_attack.h"
#include "characters/player_character.h"
#include "characters/player_component.h"
#include "characters/player_holds.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/dungeon_visit.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/base_gui.h"
#include "gui/bubbles/multi_answer.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/gui_elements.h"
#include "gui/loading_gui.h"
#include "input/vorn_input.h"
#include "map/build_mode_logics.h"
#include "map/chunked_game_object.h"
#include "screens/game_gui.h"
#include "screens/menus/in_game_menu_gui.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/tools/tool_component.h"
#include "world/world_game_object.h"

// ---- Who has the keys ----

bool PlayerCharacter::control_enabled() const {
    const Ref<MultiAnswerGUI> answers = MultiAnswerGUI::current();
    return can_be_locally_controlled && !wgo()->is_dead() && !PlayerHolds::IsHeld() &&
           anim_state() != CharAnimState::ThrowBody && global_state() != PREACHING_STATE &&
           MainGame::me->game_mode == MainGame::GameMode::Normal && (!answers || answers->is_chosen());
}

void PlayerCharacter::StopActing() {
    if (anim_state() == CharAnimState::Idle && !playing_animation()) return;
    SetMovementDir(glm::vec2(0));
    components().tool().TryStop();
}

bool PlayerCharacter::PlayerControlIsDisabled() const {
    const Shared<BuildModeLogics>& building = MainGame::me->build_mode_logics;
    return !control_enabled() || !BaseGUI::all_guis_closed() || (building && building->IsBuilding());
}

void PlayerCharacter::SetLocalPlayerState(bool is_local_player) {
    LogInfo("SetLocalPlayerState, is_local = ", is_local_player);
    can_be_locally_controlled = is_local_player;
    if (is_local_player) MainGame::me->SetMainPlayer(player());
    if (auto* chunk = go()->GetComponent<ChunkedGameObject>()) chunk->always_active = true;
}

// ---- One frame of keys ----

void PlayerCharacter::UpdatePlayer() {
    if (PlayerControlIsDisabled()) {
        // Once he stands still there is nothing left to stop, so later frames without control end
        // here.
        if (movement_state() == MovementState::None && movement_dir == glm::vec2(0)) return;
        StopMovement();
        return CheckPossibleStopWalking();
    }
    if (ProcessWindowKeys()) return CheckPossibleStopWalking();
    ProcessToolbar();
    if (ProcessAttack() || ProcessWork()) return;
    // The place found now is the one FindDockPoint() takes when the work key goes down in a later
    // frame.
    RefindDocks();
    if (!LoadingGUI::is_shown() && ProcessInteraction()) return;
    OnChangeDir(VornInput::GetDirection());
}

bool PlayerCharacter::ProcessWindowKeys() {
    if (VornInput::GetKeyDown(GameKey::GameGUI)) {
        GUIElements::me->game_gui->Open();
        return true;
    }
    // One key may stand for both, and a line that is being read comes first.
    const bool hurries = VornInput::GetKeyDown(GameKey::Back) && SpeechBubbleGUI::IsAnyInSight();
    if (VornInput::GetKeyDown(GameKey::IngameMenu) && !hurries) {
        GUIElements::me->ingame_menu->Open();
        return true;
    }
    for (const auto& [key, tab] : GameGUI::TAB_KEYS) {
        if (VornInput::GetKeyDown(key)) GUIElements::me->game_gui->OpenAtTab(tab);
    }
    return false;
}

void PlayerCharacter::ProcessToolbar() {
    for (int slot = 0; const GameKey key : VornInput::toolbar_keys) {
        if (VornInput::GetKeyDown(key)) {
            // Slots count from 0, so the third key uses slot 2. The press is then cleared, or a
            // later step in this frame could use it again.
            UseItemFromToolbar(slot);
            return VornInput::ClearKeyDown(key);
        }
        ++slot;
    }
}

void PlayerCharacter::UseItemFromToolbar(int index) {
    if (const ItemPtr item = wgo()->GetItemById(MainGame::me->save->GetEquippedItem(index)))
        wgo()->UseItemFromInventory(item);
}

// ---- Attacking ----

bool PlayerCharacter::repeat_action() const {
    return engine::Time::now() - _last_pressed_attack_time < RE_ACTION;
}

bool PlayerCharacter::ProcessAttack() {
    const bool pressed = VornInput::GetKeyDown(GameKey::Attack);
    // Stored before the check for a running blow, so a press during one is remembered for
    // OnPlayersAttackPerformed(). Without enough energy the press is not stored at all.
    if (pressed && CheckEnegryForPlayerAtack()) _last_pressed_attack_time = engine::Time::now();
    if (IsAttacking()) return true;
    if ((!pressed && !repeat_action()) || playing_work_animation()) return false;
    if (wgo()->GetEquippedWeaponType() == ItemType::Sword) {
        // Asked again because a remembered press may come from an earlier frame, and the energy
        // may have gone since.
        if (!CheckEnegryForPlayerAtack()) return false;
        LogInfo("ATTACK!!!");
        SetWeaponGraphics(static_cast<int>(ItemType::Sword));
        if (Strike()) CheckPossibleStopWalking();
    } else if (pressed && DungeonVisit::IsOn() && !SpeechBubbleGUI::Of(wgo()->unique_id)) {
        wgo()->Say("no_sword_bubble");
    }
    DropIfCarrying(IsAttacking());
    return IsAttacking();
}

bool PlayerCharacter::Strike() {
    // He turns first, because anim_direction() on the next line decides where the blow goes.
    LookAt(VornInput::GetDirection());
    return attack()->Perform(anim_direction(), 0, {this, &PlayerCharacter::OnPlayersAttackPerformed}, true);
}

bool PlayerCharacter::CheckEnegryForPlayerAtack() {
    const ItemPtr weapon = wgo()->GetEquippedWeapon();
    if (!weapon || !weapon->definition()) return true;
    // A cost is stored as a negative change of energy: -5 on the weapon means that he needs 5.
    // Nothing is spent here.
    if (player()->CheckEnergy(-weapon->definition()->params_on_use.Get("energy"))) return true;
    player()->ShowNeedEnergyBubble();
    return false;
}

void PlayerCharacter::OnPlayersAttackPerformed(bool) {
    if (!repeat_action() || PlayerControlIsDisabled() || !CheckEnegryForPlayerAtack())
        return SetWeaponGraphics(0);
    // Uses up the press, so it gives no second follow-up. A press at 10.0 leads to another blow if
    // this one ends at 10.2, but at 10.3 it is too old and the weapon is put away.
    _last_pressed_attack_time = -1;
    Strike();
}

// ---- Working and using things ----

bool PlayerCharacter::ProcessWork() {
    if (IsKeptFromWork()) return false;
    const bool wants_to_work = VornInput::GetKey(GameKey::Work) || wgo()->temp_do_work;
    const bool works = wants_to_work && !dont_work_anymore;
    // DoDockCheck() sets this when he can't reach the place; only letting go of the key allows
    // another try.
    if (!wants_to_work) dont_work_anymore = false;

    ToolComponent& tool = components().tool();
    if (!works) {
        _needed_tool_bubble_shown = false;
        tool.TryStop();
        ResetDockPoints();
        if (movement_state() == MovementState::Following || movement_state() == MovementState::GoTo)
            StopMovement();
        // A swing that still plays is not left here but goes on to UseTool(). DockIsOk() is false
        // by then, since ResetDockPoints() has emptied _current_dp.
        if (!playing_animation()) {
            tool.ResetLastActionTime();
            return false;
        }
    } else if (!DoDockCheck()) {
        DropIfCarrying(false);
        return false;
    } else if (_current_dp && !_docked_obj) {
        // He has a place but is still on his way. The frame counts as used, or OnChangeDir() would
        // interfere with the walk.
        DropIfCarrying(true);
        return true;
    }
    if (!tool.UseTool(DockIsOk())) return static_cast<bool>(_current_dp);
    CheckPossibleStopWalking();
    DropIfCarrying(false);
    return true;
}

bool PlayerCharacter::ProcessInteraction() {
    InteractionComponent& interaction = components().interaction();
    if (!VornInput::GetKey(GameKey::Interaction)) interaction.StopInteraction();
    // Control is asked for again because a tab may have been opened earlier in this frame.
    if (PlayerControlIsDisabled() || !VornInput::GetKeyDown(GameKey::Interaction)) return false;
    // Whom he would talk to, he first lets finish; the key hurries that.
    if (interaction.nearest() && SpeechBubbleGUI::Of(interaction.nearest()->unique_id)) return false;
    // Cleared only after the bubble check above, which leaves the press for the bubble. From here
    // on it belongs to this interaction, even if nothing comes of it.
    VornInput::ClearKeyDown(GameKey::Interaction);
    if (TryOtherInteractions()) return true;
    if (interaction.Interact(true)) {
        CheckPossibleStopWalking();
        return true;
    }
    DropIfCarrying(false);
    return false;
}
