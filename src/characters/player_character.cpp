/*
 * Adds the player's own behaviour to the base character: the toolbar, steering, prayer, travel
 * behind a black screen and speech bubbles. A teleport runs over callbacks, from the fade through
 * ArriveBehindFade to the end of the unfade, and the object's dont_update flag is held all that
 * time. The bubbles use flags of their own, so that repeated calls don't repeat the words.
 */
#include "characters/player_character.h"

#include "characters/player_component.h"
#include "crafting/church_pulpit.h"
#include "data/definitions/object_definition.h"
#include "engine/animation/animator.h"
#include "engine/core/guard.h"
#include "engine/scene/scene_object.h"
#include "environment/camera_tools.h"
#include "game/main_game.h"
#include "gui/bubbles/speech_bubble.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/hud/toolbar_gui.h"
#include "map/floating_world_game_object.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/world_game_object.h"

void PlayerCharacter::StartComponent() {
    if (started) return;
    BaseCharacterComponent::StartComponent();
    // When a game is running, a character that is not its player gets the base start alone and
    // must not take over the toolbar.
    if (MainGame::me && MainGame::me->player != wgo()) return;
    wgo()->SetCurrentItem(ItemType::None);
    SetToolGraphics(0);
    if (GUIElements::me && GUIElements::me->hud)
        GUIElements::me->hud->toolbar->keyboard->SetClickCallback(
            {this, &PlayerCharacter::UseItemFromToolbar});
}

void PlayerCharacter::UpdateComponent(float delta_time) {
    // A script in control replaces only the steering; the base update still runs.
    if (!player_controlled_by_script) UpdatePlayer();
    BaseCharacterComponent::UpdateComponent(delta_time);
}

void PlayerCharacter::OnChangeDir(glm::vec2 dir) {
    BaseCharacterComponent::OnChangeDir(dir);
    // No direction means standing still, which keeps the docked object; a real step lets go of it.
    if (dir == glm::vec2(0)) return;
    _docked_obj = nullptr;
    if (control_enabled()) FloatingWorldGameObject::MoveCurrentFloatingObject(go()->local_position(), false);
}

void PlayerCharacter::StartPrayAnimation(bool success) {
    StopActing();
    SendGlobalState(PREACHING_STATE);
    components().animator().SetTrigger("start_pray");
    const Ref<ChurchPulpit> pulpit = WorldMap::GetChurchPulpit();
    // The pulpit is optional, and the player's own animation starts without it.
    if (pulpit && pulpit->animator) pulpit->animator->SetBool("success", success);
}

// ---- Travelling ----

void PlayerCharacter::TeleportTo(glm::vec2 position, Callback<> middle_delegate,
                                 Callback<> finished_delegate) {
    // Also keeps a second teleport from starting during the first. Such a call is dropped, and
    // neither of its callbacks runs.
    if (wgo()->dont_update()) return;
    wgo()->set_dont_update(true);
    // The fade ends after this call has returned, so the position and the callbacks are captured
    // by value.
    CameraTools::Fade({this, [=](PlayerCharacter& self) {
                           self.ArriveBehindFade(position, middle_delegate, finished_delegate);
                       }});
}

void PlayerCharacter::ArriveBehindFade(glm::vec2 position, Callback<> middle_delegate,
                                       Callback<> finished_delegate) {
    // Gives the player free only once the picture is back, and before the caller's callback, which
    // may therefore start another teleport.
    const Callback<> arrived(wgo(), [finished_delegate](WorldGameObject& player) {
        player.set_dont_update(false);
        finished_delegate();
    });
    BaseCharacterComponent::TeleportTo(position, nullptr, nullptr);
    // Has to happen before UnFade, or the jump of the camera would be seen.
    CameraTools::MoveToPos(position);
    // Whatever it does, the screen must not stay black.
    engine::Guarded("teleport", [&] { middle_delegate(); });
    CameraTools::UnFade(arrived);
}

// ---- Speech ----

void PlayerCharacter::ShowCustomNeedBubble(const std::string& text) {
    // The exchange sets the flag and gives its old value, so further calls stay silent as long as
    // it is set.
    if (!std::exchange(_needed_tool_bubble_shown, true)) wgo()->Say(text);
}

void PlayerCharacter::ShowNeededToolBubble(bool show_tech_lock) {
    const Ref<WorldGameObject> nearest = FindObjectForInteraction();
    // Without tool actions there is no first tool to name below.
    if (!nearest || !nearest->obj_def || nearest->obj_def->tool_actions.no_actions()) return;
    const std::string tool = engine::Join(nearest->obj_def->tool_actions.action_tools.front());
    // A tool called Axe leads to "no_axe_bubble"; the tech lock has one text for all tools.
    ShowCustomNeedBubble(show_tech_lock ? "no_tech_bubble" : "no_" + engine::ToLower(tool) + "_bubble");
}

void PlayerCharacter::ShowDisabledInteractionBubble() {
    // The flag falls only in the callback of Say, so calls until then add no second bubble.
    if (std::exchange(_disabled_interaction_shown, true)) return;
    wgo()->Say("disabled_interactions",
               {this, [](PlayerCharacter& self) { self._disabled_interaction_shown = false; }});
}

bool PlayerCharacter::ShowFullBagBubble() {
    // Asked first, so that the player's own full bag bubble is not taken for a foreign one below.
    // True means that this bubble is up or was just started, false that control is disabled or
    // another bubble is in the way.
    if (_full_bag_shown) return true;
    if (PlayerControlIsDisabled() || SpeechBubbleGUI::Of(wgo()->unique_id)) return false;
    _full_bag_shown = true;
    wgo()->Say("full_bag_bubble", {this, [](PlayerCharacter& self) { self._full_bag_shown = false; }});
    return true;
}
