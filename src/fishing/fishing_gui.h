#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "engine/animation/state_behaviour.h"
#include "fishing/fish_odds.h"
#include "fishing/pulling.h"
#include "gui/base_gui.h"

namespace engine {
class ProgressBar;
}

class BaseItemCellGUI;
class FishingDistanceChoosingBarGUI;
class WorldGameObject;

// Fishing, from the choice of a bait to the fish in the bag. The player holds the key to swing the rod and
// lets go to cast, waits, strikes in time, and keeps the fish in the bar until it is landed. A cast costs
// energy, and taking the line out the bait. He can leave at any moment.
class FishingGUI : public BaseGUI {
public:
    // The player's animator is told these numbers.
    enum class FishingState : int {
        None,
        BaitChoosing,
        DistanceChoosing,  // the marker swings
        WaitingForBite,
        WaitingForPulling,  // it has bitten
        Pulling,
        TakingOut  // with or without a fish
    };

    static constexpr float THROWING_DISTANCE_BAR_FILLING_TIME = 2;
    static constexpr float THROWING_ENERGY_COST_MODIFICATOR = 2;
    static constexpr float MOBILE_PULL_TIME_MULTIPLIER = 5;
    // Parameters of the player's animator.
    static constexpr const char* FISHING_STATE = "fishing_state";
    static constexpr const char* FISHING_DIST = "fishing_distance";
    static constexpr const char* START_FISHING_TRIGGER = "start_fishing";
    static constexpr const char* START_THROWING_TRIGGER = "on_fishing_throw";
    // Parameters of the player, which buffs set.
    static constexpr const char* FISH_CATCH_TIME_MLTPLR = "buff_fish_catch_time_mltplr";
    static constexpr const char* PULLING_FISH_MLTPLR = "buff_pulling_fish_mltplr";

    Ref<engine::SceneObject> bait_choosing_go, distance_choosing_go, pulling_go;
    Ref<FishingDistanceChoosingBarGUI> distance_choosing_bar;
    Ref<engine::Label> txt_casting_hint, txt_pull_hint;
    Ref<engine::Label> bait_name, bait_decription;
    Ref<engine::SceneObject> bait_text_container;
    Ref<BaseItemCellGUI> bait_cell_gui;
    Ref<engine::Widget> process_back;  // the track of the pull
    Ref<engine::Widget> fishing_rod;   // the bar on it
    Ref<engine::SceneObject> fish_tf;
    Ref<engine::ProgressBar> progress_bar;
    int pull_pos_x_left = -90, pull_pos_x_right = 90;  // the track stands on the side that he faces

    // ---- The course of it (fishing_gui.cpp) ----

    Def<ReservoirsDefinition> reservoir_data;
    bool is_to_right = false;
    bool can_take_out = false;  // the line has landed
    bool taking_out_animation_finished = false;
    bool is_success_fishing = false;

    // It stays closed when the player has no rod, or the spot's id names no reservoir.
    void Open(Ref<WorldGameObject> fishing_spot);
    // A fish that is landed already goes into the bag.
    void Hide(bool play_hide_sound = true) override;
    bool OnPressedBack() override { return CloseByKey(); }
    void OnInputSourceChanged() override;
    void Update() override;

    FishingState state() const { return _state; }
    // Closes the window when that state can't begin.
    void ChangeState(FishingState target_state);
    void DrawCanHookFishHint();
    static void StopReelSound();

    // ---- Baits (fishing_baits.cpp) ----

    // None is selected afterwards.
    void RecalcAvaliableBaits();
    // Both go round through the baits in the bag and "no bait".
    void OnNextBait() { CycleBait(1); }
    void OnPrevBait() { CycleBait(-1); }
    void RedrawSelectedBait();
    // The save knows the last bait for each reservoir.
    void LoadLastBait();
    void SaveLastBait();
    // Wears it, or takes one out of the bag.
    void RemoveBait(ItemPtr bait);
    ItemPtr selected_bait() const;

    // ---- Fish (fishing_catch.cpp) ----

    FishOdds::Lists fishes_with_weights;

    void UpdateFishesWithWeights(bool update_gui);
    // One of those at the distance thrown to, with the seconds until it bites; or none.
    Def<FishDefinition> GetRandomFish(float& waiting_time);

private:
    static constexpr int NO_BAIT = -1;

    void FaceTheWater(WorldGameObject& fishing_spot);
    void ShowPartsOfState();
    void LetPlayerGo();

    // False when the state can't begin.
    bool EnterState();
    bool CastLine();
    void StartPulling();
    void TakeOut();

    void UpdateBaitChoosing();
    void UpdateDistanceChoosing();
    void UpdateWaitingForBite();
    void UpdateWaitingForPulling();
    void UpdatePulling();

    void CycleBait(int step);
    std::string selected_bait_id() const;
    void GiveCatch();

    FishingState _state = FishingState::None;
    ItemPtr _equipped_fishing_rod;
    std::vector<ItemPtr> _avaliable_baits;
    int _cur_bait_num = NO_BAIT;

    float _throwing_distance = 0;  // of the marker, 0 to 1
    bool _throwing_dist_bar_increasing = true;
    int _throwing_distance_int = 0;  // 1 to 3
    float _waiting_for_bite_delay = 0;
    float _waiting_for_pulling_time = 0;

    Def<FishDefinition> _fish_def;
    ItemPtr _fish;
    Shared<FishPreset> _fish_preset;
    std::optional<FishingRodLogic> _fishing_rod_logic;
    std::optional<FishLogic> _fish_logic;
    float _screen_k = 1;  // pixels to one place of the track

    FIELDS(FishingGUI, bait_choosing_go, distance_choosing_go, pulling_go, distance_choosing_bar,
           txt_casting_hint, txt_pull_hint, bait_name, bait_decription, bait_text_container, bait_cell_gui,
           process_back, fishing_rod, fish_tf, progress_bar, pull_pos_x_left, pull_pos_x_right)
};
ENUM(FishingGUI::FishingState, None, BaitChoosing, DistanceChoosing, WaitingForBite, WaitingForPulling,
     Pulling, TakingOut);

// On the animator's state in which the player casts: at its end the line lies in the water.
class FishingThrowingAnim : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(FishingThrowingAnim)
};

// On the state in which he takes the line out: at its end fishing is over.
class EndOfAnimEvent : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(EndOfAnimEvent)
};
