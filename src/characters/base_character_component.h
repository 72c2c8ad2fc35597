#pragma once

#include <optional>
#include <string>
#include <vector>

#include "characters/char_anim_state.h"
#include "characters/movement_component.h"
#include "data/item_ptr.h"
#include "data/item_types.h"
#include "foundation/direction.h"

class BaseCharacterAttack;
class BaseCharacterIdle;
class DockPoint;
class MobSpawner;
class PlayerComponent;
enum class GroudType : int;

// Whoever walks in the world: the player, villagers, mobs and zombie workers. On top of moving it knows what
// the character is seen doing, where it looks and what it carries, and tells the animator. For the player it
// also reads the keys and takes him to the place where he works.
class BaseCharacterComponent : public MovementComponent {
public:
    // The parameters of a character's animator.
    static constexpr const char* GLOBAL_STATE = "global_state";
    static constexpr const char* DIRECTION_ANGLE = "direction_angle";
    static constexpr const char* SUB_STATE = "sub_state";
    static constexpr const char* WAS_DAMAGED = "was_damaged";
    static constexpr const char* WAS_DAMAGED_DIRECTION = "was_damaged_direction";
    static constexpr const char* WORK_TOOL_NUM = "work_tool_num";

    static constexpr float ANIM_EPS = 0.1f;         // smaller turns are not shown
    static constexpr float AUTO_DOCK_DIST = 144;    // how far the player goes to a place of work
    static constexpr float PLAYER_RADIUS = 15.36f;  // the room that he needs there
    static constexpr float RE_ACTION = 0.25f;       // seconds for which a press of the attack key counts

    enum class WalkAnimationType : int { Standard, OverheadItem, WithTool };
    enum class Environment : int { Outside, Inside };

    bool can_be_locally_controlled = false;
    glm::vec2 direction{0, -1};  // where it looks, of any length
    std::vector<Ref<WorldGameObject>> chests_in_area;
    Ref<MobSpawner> spawner;      // where a mob came from
    glm::vec2 spawner_coords{0};  // that one's local place, in cells
    bool idle_used = false;       // it has idled, and so has an idle record to save
    Environment cur_environment = Environment::Outside;
    bool dont_work_anymore = false;  // until the work key is let go

    // ---- What it is seen doing ----

    CharAnimState anim_state() const { return _anim_state; }
    // The item type counts only for Tool.
    void SetAnimationState(CharAnimState state, ItemType item_type = ItemType::None);
    void SetWalkAnimationType(WalkAnimationType a);
    void OnStartWalking() { SetAnimationState(CharAnimState::Walking); }
    void OnStopped() { SetAnimationState(CharAnimState::Idle); }
    bool playing_work_animation();
    // Works or attacks, and so does not turn.
    bool playing_animation();
    // Takes note of what a restored animator shows.
    void DeserializeGlobalState(int new_state) { _global_state = new_state; }
    // The saved animator may be in the middle of an attack or a hop, which are not saved.
    void OnAnimatorRestored();
    void StartPrayAnimation(bool success);
    // A zombie's tool at a bench. With one it stays awake out of sight.
    void SetWorkerToolNum(int tool_type);
    void SetNoWorkerTool() { SetWorkerToolNum(0); }

    // ---- Where it looks ----

    Direction anim_direction() const { return _anim_direction; }
    // In degrees, 0 to the right and 90 up: in quarter turns, and exact.
    float anim_dir_angle() const { return _anim_dir_angle; }
    float dir_angle() const { return _dir_angle; }
    void LookAt(glm::vec2 dir);
    void LookAt(Direction dir);
    void LookAt(Ref<engine::SceneObject> target);
    void LookAt(Ref<WorldGameObject> target);
    // Whether something is in one of the view fans of its visual part.
    bool IsInSector(glm::vec3 pos, int sector_index, bool ignore_obstacles);
    bool IsInSector(Ref<WorldGameObject> other, int sector_index, bool ignore_obstacles);
    bool IsInSector(Ref<BaseCharacterComponent> other_char, int sector_index, bool ignore_obstacles);

    // ---- What belongs to it. A missing attack or idle is added to its visual part. ----

    Ref<PlayerComponent> player();
    Ref<BaseCharacterAttack> attack();
    Ref<BaseCharacterIdle> idle();
    // Looks them up anew at their next use.
    void Recache();
    // The record is applied at the next use of the idle.
    void DeserializeIdle(const SerializableWGO::SerializableCharacterIdle& data) {
        _serialized_idle_data = data;
    }

    // ---- Its place in the world ----

    // What its behaviour keeps it near: a designer's point or a world object, which needs a tag.
    Ref<engine::SceneObject> anchor_obj();
    void SetAnchor(Ref<GDPoint> point);
    void SetAnchor(Ref<WorldGameObject> anchor);
    void SetAnchor(Ref<engine::SceneObject> anchor);
    // To a cell. The player goes behind a fade; all others are there at once and call nobody back.
    void TeleportWithFade(glm::vec2 dest, Callback<> middle_delegate = nullptr,
                          Callback<> finished_delegate = nullptr);
    void TeleportWithFade(Ref<WorldGameObject> dest, Callback<> middle_delegate = nullptr,
                          Callback<> finished_delegate = nullptr);
    void TeleportWithFade(Ref<engine::SceneObject> dest, Callback<> middle_delegate = nullptr,
                          Callback<> finished_delegate = nullptr);
    GroudType GetGroundTypeUnderCharacter();
    void OnEnterChestArea(Ref<WorldGameObject> chest);
    void OnExitChestArea(Ref<WorldGameObject> chest);

    // ---- Fighting ----

    // Loses hit points to something at this place, and flinches if it is a character.
    void TakeDamageFrom(float damage, glm::vec2 from);
    // Flinches from a blow out of this direction, in degrees.
    void OnWasDamaged(float damage_direction);
    bool WasDamaged(bool clear_flag);
    // While blows are ignored they leave no flag.
    void ChangeDamageFlagIgnoring(bool ignore);
    void InterruptAttack();

    // ---- Speech. Each line comes once until the key is let go, or the bubble is gone. ----

    bool ShowBubbleToLeft(std::optional<bool> to_left = std::nullopt) const;
    void ShowCustomNeedBubble(const std::string& text);
    void ShowNeededToolBubble(bool show_tech_lock);
    void ShowDisabledInteractionBubble();

    // ---- Its hands (character_hands.cpp) ----

    bool has_overhead() const;
    ItemPtr GetOverheadItem() const;
    // What it held before is gone, unless the caller has taken it.
    void SetOverheadItem(const ItemPtr& item);
    void DropOverheadItem(bool to_right = false);
    // Lifts the big thing on the ground that is highlighted; answers whether it did.
    virtual bool TryOtherInteractions();
    // The crate in a porter's arms.
    void SetCarryingItem(const ItemPtr& item);
    // What the player holds for this item type; 0 is nothing.
    void SetToolGraphics(int tool_n);
    void SetWeaponGraphics(int tool_n);
    void SwitchTorch();

    // ---- Places of work (character_docking.cpp) ----

    Ref<DockPoint> GetNearestDockPoint();
    void RefindDocks() { _nearest_dock_point = GetNearestDockPoint(); }
    // Takes the nearest one for itself, and gives it up.
    void FindDockPoint();
    void ResetDockPoints();
    const Ref<DockPoint>& current_dock_point() const { return _current_dp; }
    // A zombie is there at once, awake and facing its work.
    void StandAt(DockPoint& point);

    // ---- The player's keys (player_controls.cpp) ----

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

    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    void LateUpdateComponent() override;
    bool HasLateUpdate() const override { return true; }
    int GetExecutionOrder() const override { return 5; }
    void UpdateEnableState(ObjType obj_type) override;

private:
    void OnChangeDir(glm::vec2 dir) override;
    void OnPoseTaken() override;
    void ProcessMovement(glm::vec2 dir);
    void CheckPossibleStopWalking();
    void SendGlobalState(int state);
    void CheckAnimator();
    bool IsAttacking();
    void ArriveBehindFade(glm::vec2 position, Callback<> middle_delegate, Callback<> finished_delegate);
    void Anchor(Ref<engine::SceneObject> anchor, const std::string& tag, bool is_wgo);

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

    CharAnimState _anim_state = CharAnimState::Idle;
    int _global_state = 0;
    Direction _anim_direction = Direction::Right;
    glm::vec2 _last_anim_vec_dir{0};
    float _anim_dir_angle = 0;
    float _dir_angle = 0;

    Ref<BaseCharacterAttack> _attack;
    Ref<BaseCharacterIdle> _idle;
    std::optional<SerializableWGO::SerializableCharacterIdle> _serialized_idle_data;
    Ref<engine::SceneObject> _anchor_obj;
    bool _was_damaged = false;
    bool _ignore_was_damaged = false;

    ItemPtr _overhead_item;
    Ref<WorldGameObject> _docked_obj;
    Ref<DockPoint> _current_dp;
    Ref<DockPoint> _nearest_dock_point;
    double _last_pressed_attack_time = -1;
    bool _needed_tool_bubble_shown = false;
    bool _disabled_interaction_shown = false;
};
ENUM(BaseCharacterComponent::WalkAnimationType, Standard, OverheadItem, WithTool);
ENUM(BaseCharacterComponent::Environment, Outside, Inside);
