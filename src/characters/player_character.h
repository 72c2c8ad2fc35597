#pragma once

#include "characters/base_character_component.h"

// The player's character: on top of what everybody can do he is moved by the keys, carries big things over
// his head, shows the tool in his hands, and goes to the place where he works.
class PlayerCharacter : public BaseCharacterComponent {
public:
    static constexpr float AUTO_DOCK_DIST = 144;    // how far he goes to a place of work
    static constexpr float PLAYER_RADIUS = 15.36f;  // the room that he needs there
    static constexpr float RE_ACTION = 0.25f;       // seconds for which a press of the attack key counts

    enum class WalkAnimationType : int { Standard, OverheadItem, WithTool };

    bool can_be_locally_controlled = false;
    bool dont_work_anymore = false;  // until the work key is let go

    // ---- His keys (player_controls.cpp) ----

    // Not while somebody holds him, nor while he builds, has to answer, preaches or throws a body into the
    // river.
    bool control_enabled() const override;
    // Stands still and puts the tool away.
    void StopActing();
    // Also while a window is open or he is building.
    bool PlayerControlIsDisabled() const;
    void SetLocalPlayerState(bool is_local_player);
    void UseItemFromToolbar(int index);
    // Whether the attack key was pressed a moment ago.
    bool repeat_action() const;

    // ---- His hands (player_hands.cpp) ----

    bool has_overhead() const;
    // How high he reaches in the world, with what he carries.
    float top();
    ItemPtr GetOverheadItem() const;
    // What he held before is gone, unless the caller has taken it.
    void SetOverheadItem(const ItemPtr& item);
    void DropOverheadItem(bool to_right = false);
    // Lifts the big thing on the ground that is highlighted; answers whether he did.
    bool TryOtherInteractions();
    // What he holds for this item type; 0 is nothing.
    void SetToolGraphics(int tool_n);
    void SetWeaponGraphics(int tool_n);
    void SwitchTorch();

    // ---- Places of work (player_docking.cpp) ----

    Ref<DockPoint> GetNearestDockPoint();
    void RefindDocks() { _nearest_dock_point = GetNearestDockPoint(); }
    // Takes the nearest one for himself, and gives it up.
    void FindDockPoint();
    void ResetDockPoints();
    const Ref<DockPoint>& current_dock_point() const { return _current_dp; }

    // ---- Speech. Each line comes once until the key is let go, or the bubble is gone. ----

    void ShowCustomNeedBubble(const std::string& text);
    void ShowNeededToolBubble(bool show_tech_lock);
    void ShowDisabledInteractionBubble();
    // False when it has to wait: he neither cuts himself short nor speaks up in a scene.
    bool ShowFullBagBubble();

    void StartPrayAnimation(bool success);

    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    void UpdateEnableState(ObjType) override { set_enabled(true); }

private:
    void OnChangeDir(glm::vec2 dir) override;
    void TeleportTo(glm::vec2 position, Callback<> middle_delegate, Callback<> finished_delegate) override;
    void ArriveBehindFade(glm::vec2 position, Callback<> middle_delegate, Callback<> finished_delegate);
    void SetWalkAnimationType(WalkAnimationType a);

    // Each of these steps answers whether it has used up the frame.
    void UpdatePlayer();
    bool ProcessWindowKeys();
    void ProcessToolbar();
    bool ProcessAttack();
    bool ProcessWork();
    bool ProcessInteraction();
    bool CheckEnegryForPlayerAtack();
    bool Strike();
    void OnPlayersAttackPerformed(bool success);
    void DropIfCarrying(bool to_right);

    bool IsKeptFromWork();
    // One frame on the way to work; false when there is none.
    bool DoDockCheck();
    bool DockIsOk();

    static constexpr int PREACHING_STATE = -12;

    ItemPtr _overhead_item;
    Ref<WorldGameObject> _docked_obj;
    Ref<DockPoint> _current_dp;
    Ref<DockPoint> _nearest_dock_point;
    double _last_pressed_attack_time = -1;
    bool _needed_tool_bubble_shown = false;
    bool _disabled_interaction_shown = false;
    bool _full_bag_shown = false;
};
ENUM(PlayerCharacter::WalkAnimationType, Standard, OverheadItem, WithTool);
