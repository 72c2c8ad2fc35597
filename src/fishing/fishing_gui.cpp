/*
 * Runs the fishing window as a chain of states. ChangeState stores the new state, tells the
 * player's animator, runs the entry step through EnterState and then shows the widgets of that
 * state; Update hands the frame to the method of the current state, which decides when to go on.
 * Two flags come from the animator: FishingThrowingAnim raises can_take_out, without which no bite
 * comes, and EndOfAnimEvent raises taking_out_animation_finished, after which Update closes the
 * window. The fish is given in Hide, and only if the window closes out of TakingOut with a
 * success.
 */
#include "fishing/fishing_gui.h"

#include <algorithm>
#include <cmath>

#include "characters/player_character.h"
#include "characters/player_component.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/small_definitions.h"
#include "data/item.h"
#include "engine/audio/audio.h"
#include "engine/core/time.h"
#include "engine/render/sprite_renderer.h"
#include "environment/sound/sounds.h"
#include "fishing/distance_bar.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/touch_input_gui.h"
#include "input/vorn_input.h"
#include "map/gd_point.h"
#include "platform/platform_specific.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/look/animator_sync.h"
#include "world/world_game_object.h"

using engine::Time;
using State = FishingGUI::FishingState;

TYPE(FishingGUI, BaseGUI);
METHODS(FishingGUI, OnNextBait, OnPrevBait);
TYPE(FishingThrowingAnim, engine::StateBehaviour);
TYPE(EndOfAnimEvent, engine::StateBehaviour);

namespace {

constexpr const char* REEL_SOUND = "fishing_reel_long";

struct TouchButtons {
    bool distance = false, cancel = false, pull = false, mini_game = false;
};

// What is on the screen in one state.
struct Parts {
    bool bait = false, bar = false, track = false;
    const char* casting_hint = nullptr;
    std::optional<TouchButtons> buttons = {};  // without any, those of the state before stay
};

// DistanceChoosing names no buttons, so those of BaitChoosing stay while the marker swings.
// TakingOut falls to the default and keeps the buttons of the wait or the pull, but loses bait,
// bar and track.
Parts PartsOf(State state) {
    switch (state) {
        case State::BaitChoosing:
            return {.bait = true,
                    .bar = true,
                    .casting_hint = "fish_casting_hint",
                    .buttons = TouchButtons{.distance = true, .cancel = true}};
        case State::DistanceChoosing:
            return {.bar = true, .casting_hint = "fish_casting_hint_2"};
        case State::WaitingForBite:
        case State::WaitingForPulling:
            return {.buttons = TouchButtons{.pull = true}};
        case State::Pulling:
            return {.track = true, .buttons = TouchButtons{.mini_game = true}};
        default:
            return {};
    }
}

void Show(TouchButtons buttons) {
    if (const Ref<TouchInputGUI> touch = GUIElements::me->touch_gui)
        touch->ChangeFishingControlsVisible(buttons.distance, buttons.cancel, buttons.pull,
                                            buttons.mini_game);
}

WorldGameObject& Player() { return *MainGame::me->player; }
CustomNetworkAnimatorSync& PlayerAnimator() { return Player().components().animator(); }
void ClearBubble() { Player().DrawFishingPullBubble(""); }

// What to press, as a word of a text. For fingers it is the sign on their button.
std::string KeyHint(GameKey key) {
    // The gamepad is asked first and has one sign for both keys. On touch the pull key has no
    // sign, so txt_pull_hint becomes empty.
    if (BaseGUI::for_gamepad()) return PlatformSpecific::GetInteractionButtonHint(true);
    if (VornInput::touch_active()) return key == GameKey::Interaction ? "(hook)" : "";
    return GameKeyTip::GetSign(key);
}

template <class Preset>
Shared<Preset> LoadPreset(const std::string& name) {
    return engine::Resources::Load<Preset>(FISHING_PRESETS_PATH + name);
}

// The window, while somebody fishes.
Ref<FishingGUI> ShownWindow() {
    const Ref<FishingGUI> window = GUIElements::me ? GUIElements::me->fishing : nullptr;
    return window && window->is_shown() ? window : nullptr;
}

}  // namespace

// ---- Opening and closing ----

void FishingGUI::Open(Ref<WorldGameObject> fishing_spot) {
    _equipped_fishing_rod = Player().GetEquippedItem(EquipmentType::FishingRod);
    if (!_equipped_fishing_rod) {
        LogWarning("No fishing rod!");
        return Player().Say("no_fishing_rod");
    }
    if (!fishing_spot) return LogError("Fishing spot is null!");
    reservoir_data = GameBalance::me()->GetData<ReservoirsDefinition>(fishing_spot->obj_id);
    if (!reservoir_data) return;

    // RecalcAvaliableBaits leaves no bait selected, so the last one has to be looked up after it.
    RecalcAvaliableBaits();
    LoadLastBait();
    GUIElements::me->hud->ToolbarSetEnabled(false);
    BaseGUI::Open(false);
    FaceTheWater(*fishing_spot);
    is_success_fishing = false;
    LogInfo("#fishing# Started fishing on [", fishing_spot->obj_id, "] with rod \"",
            _equipped_fishing_rod->id, "\", is_to_right = ", is_to_right);
    RedrawSelectedBait();
    // Comes last, since entering BaitChoosing hands is_to_right and the reservoir to the distance
    // bar.
    ChangeState(State::BaitChoosing);
}

// The animator shows him fishing to the left; the spot's point says whether he is to be mirrored.
void FishingGUI::FaceTheWater(WorldGameObject& fishing_spot) {
    MainGame::me->player_char->SetAnimationState(CharAnimState::Fishing);
    PlayerAnimator().SetTrigger(START_FISHING_TRIGGER);
    PlayerAnimator().SetFloat(FISHING_DIST, 0);
    PlayerAnimator().SetInteger(FISHING_STATE, 0);
    const GDPoint* point = fishing_spot.object().GetComponentInChildren<GDPoint>();
    // Without a point he faces left. Facing right mirrors him by a scale of -1 in x and puts the
    // track at pull_pos_x_right, 90 by default, instead of -90.
    is_to_right = point && point->direction == Direction::Right;
    if (is_to_right) Player().object().SetLocalScale({-1, 1, 1});
    pulling_go->SetLocalPosition(
        {is_to_right ? pull_pos_x_right : pull_pos_x_left, pulling_go->local_position().y, 0});
}

void FishingGUI::Hide(bool) {
    // The state is read and cleared in one step, so a second Hide finds None and gives no second
    // fish. Leaving in Pulling gives nothing, even if the progress was almost full.
    const bool landed = std::exchange(_state, State::None) == State::TakingOut && is_success_fishing;
    // Must be asked before BaseGUI::Hide closes the window; without this test, hiding a closed one
    // would set the player idle.
    if (is_shown()) LetPlayerGo();
    BaseGUI::Hide(false);
    if (landed) GiveCatch();
}

void FishingGUI::LetPlayerGo() {
    StopReelSound();
    GUIElements::me->hud->ToolbarSetEnabled(true);
    Show({});
    if (!MainGame::me->player) return;
    Player().object().SetLocalScale({1, 1, 1});
    MainGame::me->player_char->SetAnimationState(CharAnimState::Idle);
    ClearBubble();
}

void FishingGUI::StopReelSound() { engine::Audio::StopGroup(REEL_SOUND); }

void FishingGUI::DrawCanHookFishHint() { Player().DrawFishingPullBubble("pull_fish"); }

// ---- Entering a state ----

void FishingGUI::ChangeState(FishingState target_state) {
    LogInfo("#fishing# Changing state: \"", _state, "\" => \"", target_state, "\"");
    _state = target_state;
    // The animator gets the place in the enum, 1 for BaitChoosing up to 6 for TakingOut, so
    // reordering the enum changes what it is told.
    PlayerAnimator().SetInteger(FISHING_STATE, static_cast<int>(_state));
    Player().components().interaction().RedrawCurrentInteractiveHint();
    // StartPulling may move on to TakingOut inside EnterState. ShowPartsOfState still fits after
    // that, because it reads _state and not target_state.
    if (EnterState()) {
        ShowPartsOfState();
    } else {
        OnPressedBack();
    }
}

void FishingGUI::ShowPartsOfState() {
    Parts parts = PartsOf(_state);
    // Such a pull would never end by itself.
    if (_state == State::Pulling && !_fishing_rod_logic) parts.buttons->cancel = true;
    if (parts.buttons) Show(*parts.buttons);
    bait_choosing_go->SetActive(parts.bait);
    distance_choosing_go->SetActive(parts.bar);
    pulling_go->SetActive(parts.track);
    txt_casting_hint->SetText(parts.casting_hint ? KwL::L(parts.casting_hint, KeyHint(GameKey::Interaction))
                                                 : "");
    txt_pull_hint->SetText(KeyHint(GameKey::MiniGameAction));
}

void FishingGUI::OnInputSourceChanged() {
    ShowPartsOfState();
    BaseGUI::OnInputSourceChanged();
}

// CastLine alone can answer false. The range test below counts on WaitingForBite,
// WaitingForPulling and Pulling standing side by side in the enum.
bool FishingGUI::EnterState() {
    // One key casts, strikes and pulls, but one press does only one of these.
    if (_state >= State::WaitingForBite && _state <= State::Pulling)
        VornInput::WaitForRelease(GameKey::MiniGameAction);
    switch (_state) {
        case State::None:
            break;
        case State::BaitChoosing:
            UpdateFishesWithWeights(false);
            distance_choosing_bar->Init(reservoir_data->id, is_to_right, fishes_with_weights);
            ClearBubble();
            break;
        case State::DistanceChoosing:
            _throwing_distance = 0;
            _throwing_dist_bar_increasing = true;
            // Lowered here and not on entering WaitingForBite: after a missed strike that state is
            // entered again with the line already in the water, and no throw would raise the flag
            // a second time.
            can_take_out = false;
            PlayerAnimator().SetTrigger(START_THROWING_TRIGGER);
            distance_choosing_bar->SetMarkerActive(true);
            distance_choosing_bar->SetMarkerPos(0);
            ClearBubble();
            break;
        case State::WaitingForBite:
            return CastLine();
        case State::WaitingForPulling: {
            // A product near 0 means no buff and leaves catch_time alone. With a catch_time of 0.8
            // a parameter of 0 gives 0.8 seconds, and one of 0.5 gives 0.8 * 2.5 = 2 seconds.
            const float buff = Player().GetParam(FISH_CATCH_TIME_MLTPLR) * MOBILE_PULL_TIME_MULTIPLIER;
            _waiting_for_pulling_time = _fish_preset->catch_time * (std::abs(buff) > 0.01f ? buff : 1);
            break;
        }
        case State::Pulling:
            StartPulling();
            break;
        case State::TakingOut:
            TakeOut();
            break;
    }
    return true;
}

// Runs at the throw and again after each missed strike, so each time energy is paid and a new fish
// and delay are drawn. The energy goes first and isn't given back here when there is no fish.
bool FishingGUI::CastLine() {
    // The rod's energy is negative when its use costs something: -3 becomes a cost of 6. Zero or a
    // gain costs nothing.
    const float cost =
        -_equipped_fishing_rod->definition()->params_on_use.Get("energy") * THROWING_ENERGY_COST_MODIFICATOR;
    if (cost > 0 && !MainGame::me->player_component()->TrySpendEnergy(cost)) return false;
    _fish_def = GetRandomFish(_waiting_for_bite_delay);
    if (!_fish_def) {
        LogInfo("#fishing# Nothing to bite here.");
        Player().Say("fishing_something_wrong");
        return false;
    }
    ClearBubble();
    return true;
}

void FishingGUI::StartPulling() {
    _fish_logic.emplace(_fish_preset);
    // Drops the rod of the last pull. If this rod has no preset, UpdatePulling then does nothing
    // and ShowPartsOfState offers the cancel button.
    _fishing_rod_logic.reset();
    if (const auto rod = LoadPreset<FishingRodPreset>(_equipped_fishing_rod->id)) {
        // A track 200 pixels high gives 2 pixels to a place, so a bar of 30 places becomes 60
        // pixels high.
        _screen_k = static_cast<float>(process_back->height()) / PULLING_TRACK;
        fishing_rod->SetHeight(RoundToInt(_fishing_rod_logic.emplace(rod).rect_size() * _screen_k));
    }
    fishing_rod->object().SetLocalPosition({0, 0, 0});
    Sounds::PlaySound(REEL_SOUND);
    Player().DrawFishingPullBubble("bump_fish");
    // Last, since this step may end the pull already.
    UpdatePulling();
}

void FishingGUI::TakeOut() {
    StopReelSound();
    ClearBubble();
    // Still raised from the last time the line came out, it would close the window in the next
    // frame.
    taking_out_animation_finished = false;
    // The bait is spent with or without a fish. It is saved first, since RemoveBait may take the
    // last one out of the bag.
    if (const ItemPtr bait = selected_bait()) {
        SaveLastBait();
        RemoveBait(bait);
    }
    const Ref<PlayerComponent> player = MainGame::me->player_component();
    // This reads is_success_fishing, so it must be set before TakingOut is entered. Without a
    // success the picture of an earlier fish is cleared.
    player->fish->sprite = is_success_fishing ? EasySpritesCollection::GetSprite(_fish->GetIcon()) : nullptr;
    player->fishadow->sprite = is_success_fishing ? EasySpritesCollection::GetSprite("fish_shadow") : nullptr;
}

// ---- Each frame ----

void FishingGUI::Update() {
    BaseGUI::Update();
    // The fish waits for who is asked something.
    if (!is_shown_and_top()) return;
    switch (_state) {
        case State::None:
            return;
        case State::BaitChoosing:
            return UpdateBaitChoosing();
        case State::DistanceChoosing:
            return UpdateDistanceChoosing();
        case State::WaitingForBite:
            return UpdateWaitingForBite();
        case State::WaitingForPulling:
            return UpdateWaitingForPulling();
        case State::Pulling:
            return UpdatePulling();
        case State::TakingOut:
            if (!taking_out_animation_finished) return;
            OnPressedBack();
            return Player().components().interaction().UpdateNearestHint();
    }
}

void FishingGUI::UpdateBaitChoosing() {
    if (VornInput::GetKeyDown(GameKey::NextTab)) OnNextBait();
    if (VornInput::GetKeyDown(GameKey::PrevTab)) OnPrevBait();
    if (VornInput::GetKeyDown(GameKey::Interaction)) ChangeState(State::DistanceChoosing);
}

void FishingGUI::UpdateDistanceChoosing() {
    if (VornInput::GetKey(GameKey::Interaction)) {
        // The marker needs 2 seconds from end to end. A step that leaves the range is cut and
        // turns it round: from 0.98 upwards a step of 0.05 reaches 1.03, so it stays at 1 and then
        // sinks; below 0 it rises again.
        const float way = Time::delta() / THROWING_DISTANCE_BAR_FILLING_TIME;
        const float reached = _throwing_distance + (_throwing_dist_bar_increasing ? way : -way);
        _throwing_distance = std::clamp(reached, 0.0f, 1.0f);
        if (reached != _throwing_distance) _throwing_dist_bar_increasing = reached < 0;
        return distance_choosing_bar->SetMarkerPos(_throwing_distance);
    }
    // The key was let go. Distances count from 1, the lists from 0. A distance without fish costs
    // no energy, since CastLine is not reached.
    const int distance = ThirdOf(_throwing_distance) + 1;
    if (fishes_with_weights[distance - 1].empty()) {
        LogInfo("#fishing# Can not throw to dist ", distance);
        return ChangeState(State::BaitChoosing);
    }
    LogInfo("#fishing# Choosed throwing distance: ", distance);
    _throwing_distance_int = distance;
    PlayerAnimator().SetFloat(FISHING_DIST, static_cast<float>(distance));
    ChangeState(State::WaitingForBite);
}

void FishingGUI::UpdateWaitingForBite() {
    // Until the throw has ended neither the key nor the delay counts.
    if (!can_take_out) return;
    if (VornInput::GetKeyDown(GameKey::MiniGameAction)) {
        is_success_fishing = false;
        return ChangeState(State::TakingOut);
    }
    if ((_waiting_for_bite_delay -= Time::delta()) > 0) return;
    _fish = Item::Make(_fish_def->item_id);
    _fish_preset = LoadPreset<FishPreset>(_fish_def->fish_preset);
    if (_fish_preset) ChangeState(State::WaitingForPulling);
}

void FishingGUI::UpdateWaitingForPulling() {
    // The key comes before the clock, so a strike in the last frame still counts.
    if (VornInput::GetKeyDown(GameKey::MiniGameAction)) return ChangeState(State::Pulling);
    if ((_waiting_for_pulling_time -= Time::delta()) < 0) ChangeState(State::WaitingForBite);
}

void FishingGUI::UpdatePulling() {
    if (!_fishing_rod_logic) return;
    if (VornInput::GetKeyDown(GameKey::MiniGameAction)) Sounds::PlaySound("fishing_reel_short");
    const float rod =
        _fishing_rod_logic->CalculateRodPos(VornInput::GetKey(GameKey::MiniGameAction), Time::delta());
    const FishLogic::Result fish = _fish_logic->CalculateFishPos(
        rod, _fishing_rod_logic->rect_size(), Time::delta(), Player().data()->GetParam(PULLING_FISH_MLTPLR));
    progress_bar->SetValue(fish.progress);
    fishing_rod->object().SetLocalPosition({0, rod * _screen_k, 0});
    fish_tf->SetLocalPosition({0, fish.fish_pos * _screen_k, 0});
    if (!fish.fail && !fish.success) return;
    is_success_fishing = fish.success;
    ChangeState(State::TakingOut);
}

// ---- What the player's animator reports ----

void FishingThrowingAnim::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    // A mirror's animator is passed over, as is a throw that ends after the window was closed.
    if (CustomNetworkAnimatorSync::IsMirror(animator)) return;
    const Ref<FishingGUI> window = ShownWindow();
    if (!window) return;
    window->can_take_out = true;
    window->DrawCanHookFishHint();
}

void EndOfAnimEvent::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    if (CustomNetworkAnimatorSync::IsMirror(animator)) return;
    // This only raises the flag. Update does the closing, and waits with it while another window
    // is on top.
    if (const Ref<FishingGUI> window = ShownWindow()) window->taking_out_animation_finished = true;
}
